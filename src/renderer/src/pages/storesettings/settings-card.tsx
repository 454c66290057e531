import { type ReactNode, useState } from 'react'
import type { Result } from '../../../../shared/result'
import { Card, Notice, Skeleton } from '../../controls'
import { t } from '../../i18n/translate'
import type { Known } from '../../reading'
import { ReadFailure } from '../../release'

interface SettingsCardProps<Value> {
  title: string
  note?: string
  known: Known<Value>
  onTryAgain: () => Promise<void>
  /** How the last action ended. */
  outcome: Result<string> | null
  children: (value: Value) => ReactNode
}

/** One setting of the store: loading, or why it can't be shown, or its controls and what came of the last action. */
export function SettingsCard<Value>({ title, note, known, onTryAgain, outcome, children }: SettingsCardProps<Value>) {
  return (
    <Card title={title} text={note}>
      <div style={{ display: 'grid', gap: 14 }}>
        {known.kind === 'loading' && <Skeleton label={t('Loading…')} />}
        {known.kind === 'failed' && <ReadFailure error={known.error} onTryAgain={onTryAgain} />}
        {known.kind === 'ready' && children(known.value)}
        {outcome && <Notice tone={outcome.ok ? 'ok' : 'error'}>{outcome.ok ? outcome.value : outcome.error}</Notice>}
      </div>
    </Card>
  )
}

/** The actions of a card: one at a time, with the sentence that the last one ended with. */
export function useCardActions() {
  const [isBusy, setBusy] = useState(false)
  const [outcome, setOutcome] = useState<Result<string> | null>(null)

  /** True when it went well. */
  async function run(ask: () => Promise<Result<unknown>>, done: string): Promise<boolean> {
    setBusy(true)
    setOutcome(null)
    const answer = await ask()
    setBusy(false)
    setOutcome(answer.ok ? { ok: true, value: done } : answer)
    return answer.ok
  }
  return { isBusy, outcome, setOutcome, run }
}
