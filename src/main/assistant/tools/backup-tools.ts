import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { hasBackup } from '../design/backups'
import { restoreLatest } from '../design/going-back'
import { createSnapshot, listSnapshots } from '../design/snapshots'
import { noteRestore } from '../designer/manual-changes'
import { getValueOrThrow, storeTool } from './agent-tool'

const MAX_SHOWN = 30

export const backupTools = [
  storeTool({
    name: 'undo_last_changes',
    description:
      "Go back to the design the store had BEFORE your last reply changed anything (the same as the merchant pressing Undo changes). Use it at once when the merchant says no, undo, revert, go back, I don't like it or that is worse, without asking; then say plainly what was undone. It can only restore this merchant's own store, and only the most recent saved design.",
    input: {},
    changes: true,
    run: async ({ id }, _, { signal }) => {
      if (!hasBackup(id)) throw new DesignError('There is nothing to undo yet: no earlier design was saved.')
      signal?.throwIfAborted()
      const restored = await restoreLatest(id)
      if (!restored.ok) throw new DesignError(restored.error || 'Could not undo.')
      noteRestore(id)
      return {
        ok: true,
        restoredFrom: restored.savedAt ?? '',
        summary: 'Went back to the design from before the last changes.',
      }
    },
  }),
  storeTool({
    name: 'list_snapshots',
    description:
      "The store's backups (copies of the whole design kept on Tessaly), newest first: name, kind (manual = saved by the merchant or you; auto-ai = made automatically before your changes; auto-ota = before publishing; auto-restore = before a restore), date and size, and the automatic clean-up setting. The merchant previews and restores them in the Backup tab; you cannot restore one from here.",
    input: {},
    run: async ({ id, name }, _, { myStores }) => {
      const { snapshots, retention } = getValueOrThrow(await listSnapshots(id, myStores))
      return {
        store: name,
        backups: snapshots.slice(0, MAX_SHOWN),
        total: snapshots.length,
        cleanUp: retention,
        where: 'The Backup tab in the sidebar previews and restores them.',
      }
    },
  }),
  storeTool({
    name: 'save_snapshot',
    description:
      "Save a backup of the store's whole design now (kind manual): when the merchant asks to keep this version, or before a big change they want to come back to. name: short, in the merchant's words (default 'Backup <date time>'); note: optional, one line.",
    input: { name: z.string().max(80).optional(), note: z.string().max(300).optional() },
    changes: true,
    run: async ({ id }, { name, note }, { myStores }) => {
      const request = { kind: 'manual', name: name?.trim() || getDefaultName(new Date()), note } as const
      const backup = getValueOrThrow(await createSnapshot(id, request, myStores))
      return { ok: true, backup, summary: `Saved the backup "${backup.name}"` }
    },
  }),
]

/** Returns a name such as "Backup 2026-11-08 14:30", in UTC. */
const getDefaultName = (now: Date) => `Backup ${now.toISOString().slice(0, 16).replace('T', ' ')}`
