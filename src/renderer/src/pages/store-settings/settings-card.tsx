import { type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import { failure, type Result, success } from '#shared/result'
import { Card, Notice, ReadFailure, Skeleton } from '#window/controls'
import { createReading, createTasks, type Reading, type ReadingState, settleChange, useReading } from '#window/reading'
import styles from './settings.module.css'

/** The data behind one settings card, keyed by the store's id. */
interface Setting<Value> {
  /** Loads the data from the service, never from the cache. Throws when that fails. */
  load: (storeId: string) => Promise<Value>
  reading: Reading<Value>
  /** Changes go on when the merchant leaves the page. */
  useWorks: ReturnType<typeof createTasks<Outcome<Value>>>
}

/** Where a card shows the result of an action: among its controls, at the test message, or at its end. */
type OutcomePlace = 'inside' | 'test' | 'end'

interface Outcome<Value> {
  place: OutcomePlace
  answer: Result<Sentence<Value>>
}

export function createSetting<Value>(load: (storeId: string) => Promise<Value>): Setting<Value> {
  return { load, reading: createReading(load), useWorks: createTasks() }
}

/** Returns the message for a successful change. It gets the reloaded setting, or null when that could not be loaded. */
type Sentence<Value> = (now: Value | null) => string

interface Change<Value> {
  /** Whether the setting shows that the change was made, for when the response is lost. */
  isMade: (now: Value) => boolean
  done: Sentence<Value>
  /** The card stays usable during the change. */
  staysFree?: boolean
  /** Where the result is shown, if not at the card's usual place. */
  saidAt?: OutcomePlace
}

export type CardState<Value> = ReturnType<typeof useSetting<Value>>

/** The state of a settings card, and its changes, one at a time. The result of the last one is shown at `place`. */
export function useSetting<Value>(
  { load, reading, useWorks }: Setting<Value>,
  storeId: string,
  place: Exclude<OutcomePlace, 'test'> = 'end',
) {
  const latest = useReading(reading, storeId)
  const works = useWorks(storeId)
  const isBusy = works.busy.length > 0
  const [changed, setChanged] = useState<Value | null>(null)

  // After a change the old value is no longer shown, even if reloading failed.
  const { error } = latest
  const known: ReadingState<Value> =
    error !== null && latest.value === changed ? { kind: 'failed', value: null, error } : latest

  /** Runs an action and keeps its result. Resolves to true on success. */
  async function run(
    work: () => Promise<Result<Sentence<Value>>>,
    { staysFree = false, saidAt = place }: { staysFree?: boolean; saidAt?: OutcomePlace } = {},
  ): Promise<boolean> {
    if (isBusy) return false
    const { answer } = await works.run(staysFree ? null : 'change', async () => ({
      place: saidAt,
      answer: await work(),
    }))
    return answer.ok
  }

  /** Makes a change, and reloads the setting before it reports success: the card never shows the old value. */
  function change(
    ask: () => Promise<Result<unknown>>,
    { isMade, done, staysFree, saidAt }: Change<Value>,
  ): Promise<boolean> {
    const before = known.value
    // A setting that already had this value can't show whether the change was made. Repeating it does no harm.
    const canTell = before === null || !isMade(before)
    async function find() {
      const now = await load(storeId)
      return isMade(now) ? now : null
    }
    return run(
      async () => {
        const answer = await settleChange(ask(), canTell ? find : null)
        if (!answer.ok) {
          // Reload: somebody else may have changed the setting before.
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
    /** Whether an error is shown at this place. */
    isRefused: (saidAt: OutcomePlace = place) => works.outcome?.place === saidAt && !works.outcome.answer.ok,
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
  /** The merchant has edited the card since the last save, so no success message is shown. */
  isEdited?: boolean
  children: (value: Value) => ReactNode
}

/** A card for one setting of the store: loading, an error, or its controls and the result of the last action. */
export function SettingsCard<Value>(props: SettingsCardProps<Value>) {
  const { title, badge, note, card, isEdited = false, children } = props
  const { known, outcome, readAgain } = card
  return (
    <Card title={title} badge={badge} text={note}>
      <div className={styles.card}>
        {known.kind === 'loading' && <Skeleton label={t('Loading…')} />}
        {known.kind === 'failed' && <ReadFailure error={known.error} onTryAgain={readAgain} />}
        {known.kind === 'ready' && children(known.value)}
        {!(isEdited && outcome?.answer.ok) && (
          <OutcomeNotice card={card} place={known.kind === 'ready' ? 'end' : null} />
        )}
      </div>
    </Card>
  )
}

interface OutcomeNoticeProps<Value> {
  card: CardState<Value>
  /** Null shows the result whatever its place, for when the other places are not rendered. */
  place: OutcomePlace | null
}

/** The result of the last action, if it belongs at this place. */
export function OutcomeNotice<Value>({ card: { known, outcome }, place }: OutcomeNoticeProps<Value>) {
  if (!outcome || (place !== null && place !== outcome.place)) return null
  const { answer } = outcome
  return <Notice tone={answer.ok ? 'ok' : 'error'}>{answer.ok ? answer.value(known.value) : answer.error}</Notice>
}
