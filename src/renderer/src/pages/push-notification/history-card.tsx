import { useState } from 'react'
import { t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { Badge, Card, Notice, Skeleton, useShortenedList } from '#window/controls'
import type { QueryState } from '#window/data'
import { formatCount, when } from './formats'
import styles from './history-card.module.css'
import { audienceLabel, sourceLabel } from './history-words'
import type { SentPush } from './push-notification-data'
import { PushRecipients } from './push-recipients'

const INITIAL_COUNT = 6

/** Lists the sent push notifications, with the recipients of each. */
export function HistoryCard({ storeId, history }: { storeId: string; history: QueryState<SentPush[]> }) {
  const [openKey, setOpenKey] = useState<string | number | null>(null)
  const { kind, value: pushes, error } = history
  const { visibleItems, moreButton } = useShortenedList(pushes ?? [], INITIAL_COUNT)
  return (
    <Card
      title={t('Sent pushes')}
      text={t('The most recent sends, newest first, with how many phones got them.')}
      guide={<AskAi about="My sent push notifications and how they did" />}
    >
      <div>
        {kind === 'loading' && <Skeleton lines={3} label={t('Loading…')} />}
        {kind === 'failed' && <Notice tone="error">{error}</Notice>}
        {pushes?.length === 0 && (
          <p className={styles.none}>{t('Nothing sent yet. Your first push will show up here with its results.')}</p>
        )}
        <ul className={styles.rows}>
          {visibleItems.map((push, index) => {
            const key = push.id || index
            const isOpen = key === openKey
            return (
              <li key={key}>
                <PushRow push={push} isOpen={isOpen} onToggle={() => setOpenKey(isOpen ? null : key)} />
                {isOpen && <PushRecipients storeId={storeId} logId={push.id} title={push.title} />}
              </li>
            )
          })}
        </ul>
        {moreButton}
      </div>
    </Card>
  )
}

interface PushRowProps {
  push: SentPush
  isOpen: boolean
  onToggle: () => void
}

function PushRow({ push, isOpen, onToggle }: PushRowProps) {
  const { title, body, target, source, sentAt, sent, failed } = push
  return (
    <button type="button" className={styles.row} aria-expanded={isOpen} onClick={onToggle}>
      <span className={styles.arrow} aria-hidden="true">
        {isOpen ? '▾' : '▸'}
      </span>
      <span className={styles.words}>
        <strong dir="auto">{title || t('Untitled')}</strong>
        <span dir="auto">{body}</span>
      </span>
      <span className={styles.facts}>
        <span>
          <Badge>{audienceLabel(target)}</Badge>
          {source && sourceLabel(source)}
        </span>
        <span>
          <span>{when(sentAt)}</span>
          <span>
            {t('{n} sent', { n: formatCount(sent) })}
            {failed > 0 && (
              <>
                {' · '}
                <em>{t('{n} failed', { n: formatCount(failed) })}</em>
              </>
            )}
          </span>
        </span>
      </span>
    </button>
  )
}
