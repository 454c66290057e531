import { useState } from 'react'
import { message, tr, useLanguage } from '#i18n/translate'
import type { Snapshot } from '#shared/backups'
import { type Result, success } from '#shared/result'
import { useChat } from '#window/chat'
import { useActionResult } from '#window/page-frame'
import { sendWindowEvent } from '../../window-events'
import { defaultBackupName } from './backup-labels'
import { type Backups, backupsQuery, changeBackups, verifyBackupChange } from './backups'

interface Options {
  /** Called after each response, even an error. The list may still be reloading. */
  onResponse: () => void
  onRenamed: (id: string, newName: string) => void
  onRemoved: (id: string) => void
  /** Called after a restore that succeeded, or may have succeeded. */
  onRestored: () => void
}

/** Returns functions that save, rename, delete and restore a store's backups, and the result of the last action. */
export function useBackupActions(storeId: string, snapshots: Snapshot[], options: Options) {
  const { onResponse, onRenamed, onRemoved, onRestored } = options
  const language = useLanguage()
  const { note } = useChat()
  const [isBusy, setBusy] = useState(false)
  const [result, showResult] = useActionResult(storeId)

  /** Runs a change, and shows the error if it fails. For `find`, see `verifyBackupChange`. */
  async function run<Value>(request: Promise<Result<Value>>, find?: (backups: Backups) => Value | undefined) {
    setBusy(true)
    const response = await verifyBackupChange(request, storeId, find)
    setBusy(false)
    onResponse()
    if (!response.ok) showResult(response)
    return response
  }

  /**
   * Adds a new backup to the list before the list is reloaded. Otherwise a merchant who restores at once could pick an
   * older backup of the same name.
   */
  async function add(newBackup: Snapshot) {
    await backupsQuery.change(storeId, (last) => {
      if (!newBackup.id || last.snapshots.some(({ id }) => id === newBackup.id)) return last
      return { ...last, snapshots: [newBackup, ...last.snapshots] }
    })
  }

  async function save(input: string) {
    const name = input.trim() || defaultBackupName(new Date(), language)
    const isNew = ({ id, kind }: Snapshot) => kind === 'manual' && snapshots.every((snapshot) => snapshot.id !== id)
    const response = await run(window.tessly.snapshots.create(storeId, name), (backups) =>
      backups.snapshots.find(isNew),
    )
    if (!response.ok) return
    showResult(success(message('Saved the backup “{name}”.', { name: response.value.name })))
    await add(response.value)
  }

  async function rename({ id, name }: Snapshot, newName: string): Promise<boolean> {
    const response = await run(window.tessly.snapshots.rename(storeId, id, newName), (backups) =>
      backups.snapshots.find((other) => other.id === id && other.name !== name),
    )
    if (!response.ok) return false
    changeBackups(storeId, (last) => ({
      snapshots: last.snapshots.map((other) =>
        other.id === id ? { ...other, name: response.value.name || newName } : other,
      ),
    }))
    onRenamed(id, newName)
    return true
  }

  async function remove(snapshot: Snapshot) {
    const { id } = snapshot
    const response = await run(window.tessly.snapshots.remove(storeId, id), (backups) => {
      const isStillListed = backups.snapshots.some((other) => other.id === id)
      return isStillListed ? undefined : null
    })
    if (!response.ok) return
    showResult(success(message('Deleted the backup “{name}”.', { name: snapshot.name })))
    changeBackups(storeId, (last) => ({ snapshots: last.snapshots.filter((other) => other.id !== id) }))
    onRemoved(id)
  }

  async function restore(snapshot: Snapshot) {
    const response = await run(window.tessly.snapshots.restore(storeId, snapshot.id))
    if (!response.ok && !response.unknownOutcome) return
    if (response.ok) {
      const successMessage = message('Restored the backup “{name}”. Your earlier design was saved as a backup first.', {
        name: snapshot.name,
      })
      showResult(success(successMessage))
      note(storeId, { kind: 'notice', message: tr(successMessage) })
    }
    // Also after an unknown outcome, since the design may have been restored.
    onRestored()
    sendWindowEvent('tsl-design-restored', storeId)
    await (response.ok ? add(response.value.snapshot) : backupsQuery.refresh(storeId))
  }

  return { isBusy, result, showResult, save, rename, remove, restore }
}
