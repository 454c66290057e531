import { type ReactNode, useState } from 'react'
import type { StoreSummary } from '#shared/account'
import type { Snapshot } from '#shared/backups'
import { type Failure, type Result, success } from '#shared/result'
import { useChat } from '../../chat'
import { message, t, useLanguage } from '../../i18n/translate'
import { ResultLine, useResult, ViewOnly } from '../../page-frame'
import { previewUrls } from '../../phone/preview-url'
import { useReading } from '../../reading'
import { refreshReleaseStatus } from '../../status'
import { sendWindowEvent } from '../../window-events'
import shared from './backup.module.css'
import { BackupDialog, type Question } from './backup-dialog'
import { BackupList } from './backup-list'
import { BackupPhone } from './backup-phone'
import { defaultBackupName, nameOf } from './backup-words'
import { answerTo, type Backups, backups } from './backups'
import { CleanUpCard } from './clean-up-card'
import styles from './store-backups.module.css'

interface StoreBackupsProps {
  store: StoreSummary
  heading: ReactNode
}

export function StoreBackups({ store, heading }: StoreBackupsProps) {
  const { id: storeId, role } = store
  const canChange = role !== 'VIEWER'
  const language = useLanguage()
  const { doneCount, note } = useChat()
  const known = useReading(backups, storeId, { refreshKey: doneCount })
  const url = useReading(previewUrls, storeId).value
  const [question, setQuestion] = useState<Question | null>(null)
  /** A backup is being saved, renamed, deleted or restored. */
  const [isBusy, setBusy] = useState(false)
  const [result, say] = useResult(storeId)
  const [previewedId, setPreviewedId] = useState<string | null>(null)
  const [restores, setRestores] = useState(0)

  const snapshots = known.value?.snapshots ?? []
  const previewed = snapshots.find(({ id }) => id === previewedId) ?? null

  function fail(failed: Failure) {
    say(failed)
    // The backup may be gone, or changed after all.
    void backups.refresh(storeId)
  }

  function forgetFailure() {
    if (result && !result.ok) say(null)
  }

  /** `find` as in `answerTo`. */
  async function run<Value>(asked: Promise<Result<Value>>, find?: (now: Backups) => Value | undefined) {
    setBusy(true)
    say(null)
    const answer = await answerTo(asked, storeId, find)
    setBusy(false)
    setQuestion(null)
    if (!answer.ok) fail(answer)
    return answer
  }

  async function save(typed: string) {
    const name = typed.trim() || defaultBackupName(new Date(), language)
    const isNew = ({ id, kind }: Snapshot) => kind === 'manual' && snapshots.every((earlier) => earlier.id !== id)
    const answer = await run(window.tessly.snapshots.create(storeId, name), (now) => now.snapshots.find(isNew))
    if (!answer.ok) return
    say(success(message('Saved the backup “{name}”.', { name: answer.value.name })))
    await backups.refresh(storeId)
  }

  async function rename({ id, name }: Snapshot, newName: string): Promise<boolean> {
    const answer = await run(window.tessly.snapshots.rename(storeId, id, newName), (now) =>
      now.snapshots.find((other) => other.id === id && other.name !== name),
    )
    if (!answer.ok) return false
    void backups.change(storeId, (last) => ({
      ...last,
      snapshots: last.snapshots.map((other) => (other.id === id ? { ...other, name: answer.value.name } : other)),
    }))
    return true
  }

  async function remove(snapshot: Snapshot) {
    const { id } = snapshot
    const answer = await run(window.tessly.snapshots.remove(storeId, id), (now) =>
      now.snapshots.some((other) => other.id === id) ? undefined : null,
    )
    if (!answer.ok) return
    say(success(message('Deleted the backup “{name}”.', { name: nameOf(snapshot) })))
    await backups.change(storeId, (last) => ({
      ...last,
      snapshots: last.snapshots.filter((other) => other.id !== id),
    }))
  }

  async function restore(snapshot: Snapshot) {
    const answer = await run(window.tessly.snapshots.restore(storeId, snapshot.id))
    if (!answer.ok && !answer.unsettled) return
    if (answer.ok) {
      const done = message('Restored the backup “{name}”. Your earlier design was saved as a backup first.', {
        name: nameOf(snapshot),
      })
      say(success(done))
      note(storeId, { kind: 'notice', message: done }, { designChanged: true })
    }
    // The design may be another one now.
    setPreviewedId(null)
    setRestores((count) => count + 1)
    sendWindowEvent('tsl-design-restored', storeId)
    refreshReleaseStatus(storeId)
    await backups.refresh(storeId)
  }

  return (
    <div className={styles.page}>
      <div className={styles.area}>
        <div className={shared.column}>
          {heading}
          <p className={shared.lead}>
            {t(
              'Your design is saved automatically before every AI change, before you publish and before a restore. Preview any backup in the phone, and restore it if you want it back.',
            )}
          </p>
          <ViewOnly />
          {result && <ResultLine result={result} isKept onClose={() => say(null)} />}
          <BackupList
            known={known}
            canChange={canChange}
            isBusy={isBusy}
            previewedId={previewed?.id ?? null}
            onPreview={url === null ? null : setPreviewedId}
            onAsk={setQuestion}
            onRename={rename}
            onKeepName={forgetFailure}
            onReadAgain={() => backups.refresh(storeId)}
          />
          {known.value?.retention && (
            <CleanUpCard
              storeId={storeId}
              retention={known.value.retention}
              snapshots={snapshots}
              canChange={canChange}
              onAnswer={(answer) => (answer.ok ? say(null) : fail(answer))}
            />
          )}
        </div>
      </div>
      <BackupPhone
        key={restores}
        url={url}
        snapshot={previewed}
        onRestore={canChange ? (snapshot) => setQuestion({ kind: 'restore', snapshot }) : null}
        onClose={() => setPreviewedId(null)}
      />
      {question && (
        <BackupDialog
          question={question}
          isPreviewing={previewed !== null}
          isBusy={isBusy}
          onSave={save}
          onDelete={remove}
          onRestore={restore}
          onClose={() => setQuestion(null)}
        />
      )}
    </div>
  )
}
