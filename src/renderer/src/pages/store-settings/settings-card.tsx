import { type ReactNode, useState } from 'react'
import { failure, type Result, success } from '#shared/result'
import { Card, Notice, ReadFailure, Skeleton } from '../../controls'
import { t } from '../../i18n/translate'
import { createReading, createWorks, type Known, type Reading, settleStart, useReading } from '../../reading'
import styles from './settings.module.css'

/** What the service keeps for one card of the page, by the store's id. */
interface Setting<Value> {
  /** Asks the service itself, and throws when it can't be read. */
  load: (storeId: string) => Promise<Value>
  reading: Reading<Value>
  /** A change goes on when the merchant looks at another page. */
  useWorks: ReturnType<typeof createWorks<Outcome<Value>>>
}

/** Where a card says what came of an action: among its controls, by the test message, or at its end. */
type Place = 'inside' | 'test' | 'end'

interface Outcome<Value> {
  place: Place
  answer: Result<Sentence<Value>>
}

export function createSetting<Value>(load: (storeId: string) => Promise<Value>): Setting<Value> {
  return { load, reading: createReading(load), useWorks: createWorks() }
}

/** What a card says in the end, in the light of what the service keeps by then; null when that can't be read. */
type Sentence<Value> = (now: Value | null) => string

interface Change<Value> {
  /** Whether it was made, for an answer that was lost. */
  isMade: (now: Value) => boolean
  done: Sentence<Value>
  /** The card can be used meanwhile. */
  staysFree?: boolean
  /** Where its end is said, in place of the card's usual place. */
  saidAt?: Place
}

export type CardState<Value> = ReturnType<typeof useSetting<Value>>

/**
 * What a card knows, and its changes: one at a time, the last one with the sentence that it ended with, which stands in
 * `place`.
 */
export function useSetting<Value>(
  { load, reading, useWorks }: Setting<Value>,
  storeId: string,
  place: Exclude<Place, 'test'> = 'end',
) {
  const latest = useReading(reading, storeId)
  const works = useWorks(storeId)
  const isBusy = works.busy.length > 0
  const [changed, setChanged] = useState<Value | null>(null)

  // What was known before a change is not shown after it, whatever became of the reading.
  const { error } = latest
  const known: Known<Value> =
    error !== null && latest.value === changed ? { kind: 'failed', value: null, error } : latest

  /** True when it went well. */
  async function run(
    work: () => Promise<Result<Sentence<Value>>>,
    { staysFree = false, saidAt = place }: { staysFree?: boolean; saidAt?: Place } = {},
  ): Promise<boolean> {
    if (isBusy) return false
    const { answer } = await works.run(staysFree ? null : 'change', async () => ({
      place: saidAt,
      answer: await work(),
    }))
    return answer.ok
  }

  /** Asks for a change, and reads the setting again before it says so: the card never shows what was. */
  function change(
    ask: () => Promise<Result<unknown>>,
    { isMade, done, staysFree, saidAt }: Change<Value>,
  ): Promise<boolean> {
    const before = known.value
    // What was so before proves nothing. Nobody is harmed by asking for it once more.
    const canTell = before === null || !isMade(before)
    async function find() {
      const now = await load(storeId)
      return isMade(now) ? now : null
    }
    return run(
      async () => {
        const answer = await settleStart(ask(), canTell ? find : null)
        if (!answer.ok) {
          // Somebody else may have changed it before.
          void reading.refresh(storeId)
          return answer
        }
        setChanged(before)
        await reading.refresh(storeId)
        return success(done)
      },
      { staysFree, saidAt },
    )
  }

  return {
    known,
    isBusy,
    outcome: works.outcome,
    /** Whether the card says, where this action does, that something was refused. */
    isRefused: (saidAt: Place = place) => works.outcome?.place === saidAt && !works.outcome.answer.ok,
    run,
    change,
    refuse: (error: string) => works.tell({ place, answer: failure(error) }),
    forgetOutcome: () => works.tell(null),
    readAgain: () => reading.refresh(storeId),
  }
}

interface SettingsCardProps<Value> {
  title: string
  badge?: ReactNode
  note: string
  card: CardState<Value>
  /** The merchant has typed on since the last save: nothing is called saved meanwhile. */
  isEdited?: boolean
  children: (value: Value) => ReactNode
}

/** One setting of the store: loading, or why it can't be shown, or its controls and what came of the last action. */
export function SettingsCard<Value>(props: SettingsCardProps<Value>) {
  const { title, badge, note, card, isEdited = false, children } = props
  const { known, outcome, readAgain } = card
  return (
    <Card title={title} badge={badge} text={note}>
      <div className={styles.card}>
        {known.kind === 'loading' && <Skeleton label={t('Loading…')} />}
        {known.kind === 'failed' && <ReadFailure error={known.error} onTryAgain={readAgain} />}
        {known.kind === 'ready' && children(known.value)}
        {!(isEdited && outcome?.answer.ok) && <OutcomeLine card={card} place={known.kind === 'ready' ? 'end' : null} />}
      </div>
    </Card>
  )
}

interface OutcomeLineProps<Value> {
  card: CardState<Value>
  /** Null where the places of the others are not drawn. */
  place: Place | null
}

/** What came of the last action, for those that say it here. */
export function OutcomeLine<Value>({ card: { known, outcome }, place }: OutcomeLineProps<Value>) {
  if (!outcome || (place !== null && place !== outcome.place)) return null
  const { answer } = outcome
  return <Notice tone={answer.ok ? 'ok' : 'error'}>{answer.ok ? answer.value(known.value) : answer.error}</Notice>
}
