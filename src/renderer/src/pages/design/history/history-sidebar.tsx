import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import { type Result, success } from '#shared/result'
import type { HistoryEntry } from '#shared/theme'
import { Button, Confirmation, IconButton, useFocusReturn } from '#window/controls'
import { catchAsFailure, createCachedQuery, useCachedQuery } from '#window/data'
import { ViewOnlyNotice } from '#window/page-frame'
import { useNow } from '../../../times'
import { sendPendingDesignEdits } from '../designer/document/design-editor'
import { getHistoryEntryTitle, isRevert, when } from './history-entries'
import styles from './history-sidebar.module.css'

/** Polling interval for changes by other people who work on the same design. */
const HISTORY_POLL_MS = 10_000

const historyQuery = createCachedQuery((storeId) => window.tessly.assistant.history(storeId), {
  dropsOnError: true,
})

interface HistorySidebarProps {
  storeId: string
  /** Changes with each saved design change, to reload the history. */
  refreshKey: number
  /** True while the assistant is working on this store, and for merchants with view-only access. */
  disabled: boolean
  onClose: () => void
  /** `result` contains the message to show: a confirmation or an error. */
  onReverted: (storeId: string, result: Result<string>) => void
}

/** Lists all changes to the store's design, newest first. Each has a button that restores the design from before it. */
export function HistorySidebar({ storeId, refreshKey, disabled, onClose, onReverted }: HistorySidebarProps) {
  const sidebar = useRef<HTMLElement>(null)
  useFocusReturn(sidebar)
  const { kind, value: entries } = useCachedQuery(historyQuery, storeId, { refreshKey, everyMs: HISTORY_POLL_MS })
  const now = useNow()
  const [confirmingId, setConfirmingId] = useState<string | null>(null)
  const [busyId, setBusyId] = useState<string | null>(null)

  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    // Ignore an Escape that an open menu has already handled.
    if (event.key === 'Escape' && !event.defaultPrevented) onClose()
  })
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => handleKey(event)
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [])

  useEffect(() => {
    const reload = () => void historyQuery.refresh(storeId)
    window.addEventListener('focus', reload)
    return () => window.removeEventListener('focus', reload)
  }, [storeId])

  async function goBack(entry: HistoryEntry) {
    setBusyId(entry.id)
    sendPendingDesignEdits(storeId)
    const result = await catchAsFailure(window.tessly.assistant.revert(storeId, entry.id))
    setBusyId(null)
    setConfirmingId(null)
    const confirmation = t('Went back to your design from before “{change}”. You can undo this too.', {
      change: getHistoryEntryTitle(entry),
    })
    onReverted(storeId, result.ok ? success(confirmation) : result)
  }

  return (
    <aside ref={sidebar} className={styles.sidebar} aria-label={t('Design history')}>
      <header>
        <h2>{t('Design history')}</h2>
        {/* Focused on opening: in the tab order, the whole app on the phone comes before the sidebar. */}
        <IconButton icon="close" size="small" label={t('Close')} autoFocus onClick={onClose} />
      </header>
      {kind !== 'loading' && !entries?.length && <p className={styles.none}>{t('No changes yet')}</p>}
      <ol className={styles.list}>
        {entries?.map((entry) => (
          <HistoryRow
            key={entry.id}
            entry={entry}
            now={now}
            isConfirming={confirmingId === entry.id}
            isBusy={busyId === entry.id}
            isLocked={busyId !== null}
            disabled={disabled}
            onConfirm={setConfirmingId}
            onGoBack={() => goBack(entry)}
          />
        ))}
      </ol>
      <footer className={styles.foot}>
        <p>{t('Going back takes back that change and everything after it.')}</p>
        <ViewOnlyNotice />
      </footer>
    </aside>
  )
}

interface HistoryRowProps {
  entry: HistoryEntry
  now: number
  isConfirming: boolean
  isBusy: boolean
  /** Whether any entry is being reverted. */
  isLocked: boolean
  disabled: boolean
  onConfirm: (id: string | null) => void
  onGoBack: () => void
}

function HistoryRow({ entry, now, isConfirming, isBusy, isLocked, disabled, onConfirm, onGoBack }: HistoryRowProps) {
  const language = useLanguage()
  const { id, savedAt, userName, changes = [] } = entry
  const explanation = t('Put back the design from just before this change')
  // The confirmation closes when the assistant starts working, but not while this revert is running.
  const showsConfirmation = isConfirming && (isBusy || !disabled)
  return (
    <li className={styles.row}>
      <p dir="auto">{getHistoryEntryTitle(entry)}</p>
      {changes.length > 1 && <p className={styles.more}>{t('+{n} more', { n: changes.length - 1 })}</p>}
      <p className={styles.when}>
        {userName && (
          <>
            <bdi>{userName}</bdi> ·{' '}
          </>
        )}
        {when(savedAt, language, new Date(now))}
      </p>
      {showsConfirmation && (
        <div className={styles.confirm}>
          <Confirmation
            label={explanation}
            yes={isBusy ? t('Going back…') : t('Go back')}
            startsOn="no"
            isBusy={isLocked}
            onYes={onGoBack}
            onNo={() => onConfirm(null)}
          />
        </div>
      )}
      {!showsConfirmation && !isRevert(entry) && (
        <Button
          variant="link"
          size="small"
          className={styles.goBack}
          title={explanation}
          disabled={disabled}
          onClick={() => onConfirm(id)}
        >
          {t('Go back')}
        </Button>
      )}
    </li>
  )
}
