import { t } from '#i18n/translate'
import type { ClaudeUsageLimit, ClaudeUsageSummary } from '#shared/app-state'
import styles from './claude-usage.module.css'
import { LIMIT_ORDER, limitName, resetsIn, type UsageLimitType } from './usage-rules'

type DisplayedLimit = ClaudeUsageLimit & { type: UsageLimitType }

/** The usage limits of the merchant's Claude plan, and the number of today's replies and tokens. */
export function ClaudeUsage({ id, usage }: { id: string; usage: ClaudeUsageSummary | null }) {
  const limits: DisplayedLimit[] = []
  for (const type of LIMIT_ORDER) {
    const limit = usage?.limits.find((candidate) => candidate.type === type)
    if (limit) limits.push({ ...limit, type })
  }
  return (
    <section id={id} className={styles.usage}>
      <h3 role="presentation">{t('Claude usage')}</h3>
      {limits.map((limit) => (
        <Limit key={limit.type} limit={limit} />
      ))}
      {limits.length === 0 && <p>{t('Shown after the assistant’s first reply.')}</p>}
      {usage && <p className={styles.today}>{todayLine(usage.today)}</p>}
    </section>
  )
}

function Limit({ limit }: { limit: DisplayedLimit }) {
  const percent = Math.round((limit.utilization ?? 0) * 100)
  const resetText = resetsIn(limit.resetsAt)
  return (
    <div className={styles.limit}>
      <div className={styles.row}>
        <span>{limitName(limit.type)}</span>
        <span className={styles.used} data-status={limit.status}>
          {limit.utilization === null ? '—' : `${percent}%`}
        </span>
      </div>
      <div className={styles.bar} data-level={getLevel(percent)}>
        <span style={{ width: `${Math.min(100, percent)}%` }} />
      </div>
      {resetText && <small>{resetText}</small>}
    </div>
  )
}

function getLevel(percent: number): 'full' | 'high' | undefined {
  if (percent >= 90) return 'full'
  return percent >= 70 ? 'high' : undefined
}

function todayLine({ replies, inputTokens, outputTokens }: ClaudeUsageSummary['today']): string {
  const tokens = Math.round((inputTokens + outputTokens) / 1000)
  return replies === 1
    ? t('Today: 1 reply · {tokens}k tokens', { tokens })
    : t('Today: {replies} replies · {tokens}k tokens', { replies, tokens })
}
