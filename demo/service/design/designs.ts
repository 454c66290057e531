import { randomUUID } from 'node:crypto'
import { isDeepStrictEqual } from 'node:util'
import type { StoreTheme } from '#shared/theme'
import { type Account, MERCHANT, nameOf } from '../accounts'
import { Refusal } from '../refusal'
import type { StateFolder } from '../state-folder'
import type { Store } from '../stores'
import { toldChanges } from './change-lines'
import { openVersions, type SavedTheme } from './versions'

interface HistoryEntry {
  id: string
  timestamp: string
  userName: string
  changes: { field: string; description: string }[]
  before: number
  /** The entries that it took back. */
  undid?: string[]
}

interface Snapshot {
  id: string
  name: string
  note: string | null
  kind: SnapshotKind
  createdAt: string
  sizeBytes: number
  version: number
}

type SnapshotKind = 'manual' | 'auto-ai' | 'auto-ota' | 'auto-restore'

export interface Retention {
  enabled: boolean
  days: number
  includeManual: boolean
}

interface Past {
  entries: HistoryEntry[]
  snapshots: Snapshot[]
  retention: Retention
  /** The design that customers have on their phones. */
  published: number
  publishedAt: string
  /** The design that an update on its way carries. */
  leaving: number | null
}

/** Nobody undoes more changes in one step. */
const MOST_UNDONE = 20
/** The saves of one wish follow each other as fast as the assistant works. */
const NEXT_SAVE_MS = 6_000
const DAY_MS = 24 * 60 * 60_000
const AUTOMATIC_NAMES = {
  manual: 'Backup',
  'auto-ai': 'Before AI change',
  'auto-ota': 'Before publish',
  'auto-restore': 'Before restore',
} satisfies Record<SnapshotKind, string>

/** What a store comes with, the newest first. `back`: how many designs before the present one. */
const FIRST_SNAPSHOTS: { kind: SnapshotKind; name?: string; note?: string; daysAgo: number; back: number }[] = [
  { kind: 'auto-ai', note: 'Freshen up my home page', daysAgo: 0.1, back: 1 },
  { kind: 'auto-ota', daysAgo: 6, back: 1 },
  { kind: 'auto-restore', daysAgo: 9, back: 2 },
  {
    kind: 'manual',
    name: 'Calm version, before the season',
    note: 'Everyone liked this one.',
    daysAgo: 16,
    back: 3,
  },
]

export type Designs = ReturnType<typeof openDesigns>

/** The designs of the stores with their past: history, snapshots, and what customers have. */
export function openDesigns(folder: StateFolder, now: () => number, beginning: (store: Store) => StoreTheme[]) {
  const versions = openVersions(folder, now, beginning)
  const ago = (days: number) => new Date(now() - days * DAY_MS).toISOString()

  const pastOf = (store: Store) =>
    folder.saved<Past>(`stores/${store.id}/design-past`, () => {
      const { version, savedAt, theme } = versions.current(store)
      const before = Math.max(1, version - 1)
      const past: Past = {
        entries: [],
        snapshots: [],
        retention: { enabled: true, days: 30, includeManual: false },
        published: before,
        publishedAt: ago(6),
        leaving: null,
      }
      if (before === version) return past
      const change = entryOf(store, versions.at(store, before), theme, before)
      // Where the merchant may only look on, somebody else has made it.
      const userName = store.roles[MERCHANT.id] === 'OWNER' ? nameOf(MERCHANT) : store.storeName
      past.entries.push({ ...change, timestamp: savedAt, userName })
      past.snapshots = FIRST_SNAPSHOTS.map(({ kind, name = AUTOMATIC_NAMES[kind], note = null, daysAgo, back }) => ({
        id: randomUUID(),
        name,
        note,
        kind,
        createdAt: ago(daysAgo),
        sizeBytes: sizeOf(versions.at(store, version - back)),
        version: version - back,
      }))
      return past
    })

  /** Deletes what the clean-up setting lets go of. */
  const tidy = (past: Past) => {
    past.entries = past.entries.filter(({ timestamp }) => Date.parse(timestamp) > now() - DAY_MS)
    const { enabled, days, includeManual } = past.retention
    past.snapshots = past.snapshots.filter(
      ({ kind, createdAt }) =>
        !enabled || (kind === 'manual' && !includeManual) || Date.parse(createdAt) > now() - days * DAY_MS,
    )
  }

  /** The changes, the newest first, that a design takes back: it is the one from just before them. */
  const undoneBy = (store: Store, theme: StoreTheme): HistoryEntry[] => {
    const latest = pastOf(store).value.entries.slice(0, MOST_UNDONE)
    const first = latest.findIndex(
      ({ before, undid }) => !undid && isDeepStrictEqual(versions.at(store, before), theme),
    )
    const since = latest.slice(0, first + 1)
    return since.filter(({ id, undid }) => !undid && !since.some((other) => other.undid?.includes(id)))
  }

  /** The change that the assistant is in the middle of: it keeps the design before the first save of each wish. */
  const wishUnderWay = (store: Store): HistoryEntry | null => {
    const { entries, snapshots } = pastOf(store).value
    const [entry] = entries
    const [snapshot] = snapshots
    if (!entry || entry.undid || snapshot?.kind !== 'auto-ai' || snapshot.version !== entry.before) return null
    return now() - Date.parse(entry.timestamp) < NEXT_SAVE_MS ? entry : null
  }

  const snapshotOf = (store: Store, id: string | undefined) => {
    const snapshot = pastOf(store).value.snapshots.find((entry) => entry.id === id)
    if (snapshot) return snapshot
    throw new Refusal(404, 'This backup no longer exists.', 'SNAPSHOT_NOT_FOUND')
  }

  const designs = {
    current: versions.current,
    newest: versions.newest,

    save(store: Store, account: Account, theme: StoreTheme, { wentBefore = '' } = {}): SavedTheme {
      const past = pastOf(store)
      const { version } = versions.current(store)
      const wish = wishUnderWay(store)
      const isGoneOn = wish !== null && !wentBefore && !isDeepStrictEqual(versions.at(store, wish.before), theme)
      if (isGoneOn) past.value.entries.shift()
      const from = isGoneOn ? wish.before : version
      const entry: Pick<HistoryEntry, 'id' | 'before' | 'changes' | 'undid'> = {
        ...entryOf(store, versions.at(store, from), theme, from),
        ...(isGoneOn && { id: wish.id }),
      }
      const undone = wentBefore ? [] : undoneBy(store, theme)
      if (undone.length > 0) {
        entry.undid = undone.map(({ id }) => id)
        entry.changes = undone.flatMap(({ changes }) => changes).map(undoing)
      }
      if (wentBefore) entry.changes = [{ field: 'theme', description: `Reverted to before ${quoted(wentBefore)}` }]
      if (entry.changes.length > 0) {
        past.value.entries.unshift({ ...entry, timestamp: new Date(now()).toISOString(), userName: nameOf(account) })
      }
      tidy(past.value)
      past.save()
      const { entries, snapshots, published, leaving } = past.value
      const named = [
        version,
        published,
        leaving ?? version,
        ...entries.map((one) => one.before),
        ...snapshots.map((one) => one.version),
      ]
      return versions.save(store, theme, named)
    },

    history(store: Store) {
      const past = pastOf(store)
      tidy(past.value)
      return past.value.entries.map(({ before, undid, ...entry }) => entry)
    },

    /** Saves the design from just before one line of the history. */
    goBack(store: Store, account: Account, entryId: unknown): SavedTheme {
      const entry = pastOf(store).value.entries.find(({ id }) => id === entryId)
      if (!entry) throw new Refusal(404, 'This change is no longer in the history.', 'ENTRY_NOT_FOUND')
      const [change] = entry.changes
      return designs.save(store, account, versions.at(store, entry.before), { wentBefore: change?.description })
    },

    snapshots(store: Store) {
      const past = pastOf(store)
      tidy(past.value)
      return { snapshots: past.value.snapshots.map(shown), retention: past.value.retention }
    },

    takeSnapshot(store: Store, kind: SnapshotKind, { name = '', note = '' } = {}) {
      const past = pastOf(store)
      const { version, theme } = versions.current(store)
      const snapshot: Snapshot = {
        id: randomUUID(),
        name: name || AUTOMATIC_NAMES[kind],
        note: note || null,
        kind,
        createdAt: new Date(now()).toISOString(),
        sizeBytes: sizeOf(theme),
        version,
      }
      past.value.snapshots.unshift(snapshot)
      tidy(past.value)
      past.save()
      return shown(snapshot)
    },

    snapshotTheme: (store: Store, id: string) => versions.at(store, snapshotOf(store, id).version),

    renameSnapshot(store: Store, id: string | undefined, name: string) {
      const snapshot = snapshotOf(store, id)
      snapshot.name = name
      pastOf(store).save()
      return shown(snapshot)
    },

    deleteSnapshot(store: Store, id: string | undefined): void {
      const snapshot = snapshotOf(store, id)
      const past = pastOf(store)
      past.value.snapshots = past.value.snapshots.filter((entry) => entry !== snapshot)
      past.save()
    },

    /** Puts a snapshot's design back, after keeping the present one. */
    restoreSnapshot(store: Store, account: Account, id: string | undefined) {
      const { version, kind, name, note } = snapshotOf(store, id)
      const theme = versions.at(store, version)
      const restored = kind === 'auto-ai' && note ? `Before: ${note}` : name
      const snapshot = designs.takeSnapshot(store, 'auto-restore', { note: `“${restored}” was put back` })
      designs.save(store, account, theme)
      return { snapshot, restoredFrom: id }
    },

    setRetention(store: Store, patch: Partial<Retention>): Retention {
      const past = pastOf(store)
      past.value.retention = { ...past.value.retention, ...patch }
      past.save()
      return past.value.retention
    },

    published(store: Store) {
      const { published, publishedAt } = pastOf(store).value
      return { theme: versions.at(store, published), publishedAt }
    },

    /** Keeps the newest design for an update that goes out now. */
    prepareUpdate(store: Store): number {
      designs.takeSnapshot(store, 'auto-ota')
      const past = pastOf(store)
      past.value.leaving = versions.newest(store).version
      past.save()
      return past.value.leaving
    },

    /** The first build of an app carries the design as it is. */
    publishNewest(store: Store, at: string): void {
      designs.publish(store, versions.newest(store).version, at)
    },

    /** Customers have this saved design from now on. */
    publish(store: Store, version: number, publishedAt: string): void {
      const past = pastOf(store)
      past.value.published = version
      past.value.publishedAt = publishedAt
      past.save()
    },
  }
  return designs
}

const undoing = ({ field, description }: HistoryEntry['changes'][number]) => {
  return { field, description: `Undone · ${description}` }
}

/** Names within quotes have single ones. */
const quoted = (line: string) => `“${line.replaceAll('“', '‘').replaceAll('”', '’')}”`

const sizeOf = (theme: StoreTheme) => Buffer.byteLength(JSON.stringify(theme))
const shown = ({ version, ...snapshot }: Snapshot) => snapshot

const entryOf = (store: Store, before: StoreTheme, after: StoreTheme, version: number) => ({
  id: randomUUID(),
  before: version,
  changes: toldChanges(store, before, after),
})
