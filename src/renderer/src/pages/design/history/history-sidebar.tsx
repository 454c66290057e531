import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type Result, success } from '#shared/result'
import type { HistoryEntry } from '#shared/theme'
import { Button, Confirmation, IconButton, useFocusReturn } from '../../../controls'
import { useOwnQuotes } from '../../../i18n/marks'
import { type Line, message, t, useLanguage } from '../../../i18n/translate'
import { ViewOnly } from '../../../page-frame'
import { answerOf, createReading, useReading, valueIn } from '../../../reading'
import { useNow } from '../../../times'
import { sendEdits } from '../designer/document/design-editor'
import { isRevert, lineOf, quotedLineOf, savedWhen, tellChange } from './history-entries'
import styles from './history-sidebar.module.css'

/** Others may work on the design too. */
const READ_AGAIN_MS = 10_000

const history = createReading(async (storeId) => valueIn(await window.tessly.assistant.history(storeId)))

interface HistorySidebarProps {
  storeId: string
  /** Changes with every change of the design. */
  refreshKey: number
  /** The assistant works on this store, or the merchant may only look at it. */
  disabled: boolean
  onClose: () => void
  /** With what the merchant is told of it. */
  onReverted: (storeId: string, result: Result<Line>) => void
}

/** Every change of the store's design, the newest first, each with the way back to the design before it. */
export function HistorySidebar({ storeId, refreshKey, disabled, onClose, onReverted }: HistorySidebarProps) {
  const sidebar = useRef<HTMLElement>(null)
  useFocusReturn(sidebar)
  const { value: entries, error } = useReading(history, storeId, { refreshKey, everyMs: READ_AGAIN_MS })
  const now = useNow()
  const [confirmedId, setConfirmedId] = useState<string | null>(null)
  const [busyId, setBusyId] = useState<string | null>(null)

  const press = useEffectEvent((event: KeyboardEvent) => {
    // A menu that was open took the key.
    if (event.key === 'Escape' && !event.defaultPrevented) onClose()
  })
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => press(event)
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [])

  useEffect(() => {
    const readAgain = () => void history.refresh(storeId)
    window.addEventListener('focus', readAgain)
    return () => window.removeEventListener('focus', readAgain)
  }, [storeId])

  async function goBack(entry: HistoryEntry) {
    setBusyId(entry.id)
    sendEdits(storeId)
    const answer = await answerOf(window.tessly.assistant.revert(storeId, entry.id))
    setBusyId(null)
    setConfirmedId(null)
    const done = message('Went back to your design from before “{change}”. You can undo this too.', {
      change: quotedLineOf(entry),
    })
    onReverted(storeId, answer.ok ? success(done) : answer)
  }

  return (
    <aside ref={sidebar} className={styles.sidebar} aria-label={t('Design history')}>
      <header>
        <h2>{t('Design history')}</h2>
        {/* For the keyboard the whole app on the phone lies before the sidebar. */}
        <IconButton icon="close" size="small" label={t('Close')} autoFocus onClick={onClose} />
      </header>
      {/* The changes that are known stay while the service is away. */}
      {!entries?.length && <p className={styles.none}>{error ?? (entries && t('No changes yet'))}</p>}
      <ol className={styles.list}>
        {entries?.map((entry) => (
          <HistoryRow
            key={entry.id}
            entry={entry}
            now={now}
            isConfirming={confirmedId === entry.id}
            isBusy={busyId === entry.id}
            isLocked={busyId !== null}
            disabled={disabled}
            onConfirm={setConfirmedId}
            onGoBack={() => goBack(entry)}
          />
        ))}
      </ol>
      <footer className={styles.foot}>
        <p>{t('Going back takes back that change and everything after it.')}</p>
        <ViewOnly />
      </footer>
    </aside>
  )
}

function MoreChanges({ changes }: Pick<HistoryEntry, 'changes'>) {
  const inOwnQuotes = useOwnQuotes()
  return (
    <details className={styles.more}>
      <summary>{t('+{n} more', { n: changes.length })}</summary>
      <ul>
        {changes.map(({ description }, index) => (
          <li key={index}>{inOwnQuotes(tellChange(description))}</li>
        ))}
      </ul>
    </details>
  )
}

interface HistoryRowProps {
  entry: HistoryEntry
  now: number
  isConfirming: boolean
  isBusy: boolean
  /** The way back from some entry is under way. */
  isLocked: boolean
  disabled: boolean
  onConfirm: (id: string | null) => void
  onGoBack: () => void
}

function HistoryRow({ entry, now, isConfirming, isBusy, isLocked, disabled, onConfirm, onGoBack }: HistoryRowProps) {
  const language = useLanguage()
  const inOwnQuotes = useOwnQuotes()
  const { id, savedAt, userName, changes } = entry
  const meaning = t('Put back the design from just before this change')
  return (
    <li className={styles.row}>
      <p>{inOwnQuotes(lineOf(entry))}</p>
      {changes.length > 1 && <MoreChanges changes={changes.slice(1)} />}
      <p className={styles.when}>
        {userName && (
          <>
            <bdi>{userName}</bdi> ·{' '}
          </>
        )}
        {savedWhen(savedAt, language, new Date(now))}
      </p>
      {isConfirming && (isBusy || !disabled) ? (
        <div className={styles.confirm}>
          <Confirmation
            label={meaning}
            yes={isBusy ? t('Going back…') : t('Go back')}
            startsOn="no"
            isBusy={isBusy}
            onYes={onGoBack}
            onNo={() => onConfirm(null)}
          />
        </div>
      ) : (
        !isRevert(entry) && (
          <Button
            look="link"
            size="small"
            className={styles.goBack}
            title={meaning}
            disabled={disabled || isLocked}
            onClick={() => onConfirm(id)}
          >
            {t('Go back')}
          </Button>
        )
      )}
    </li>
  )
}
