import type { ReactNode } from 'react'
import { t } from '#i18n/translate'
import { failure, type Result, success } from '#shared/result'
import { Card, Notice, Skeleton } from '#window/controls'
import {
  type CachedQuery,
  createCachedQuery,
  createTasksHook,
  type QueryState,
  useCachedQuery,
  verifyChange,
} from '#window/data'
import styles from './settings.module.css'

/** Loads and caches the data of a settings card, keyed by store id. */
interface Setting<Value> {
  /** Loads the data from the service, bypassing the cache. Throws if that fails. */
  load: (storeId: string) => Promise<Value>
  query: CachedQuery<Value>
  /** The running change and the last result. Changes continue when the merchant leaves the page. */
  useTasks: ReturnType<typeof createTasksHook<Outcome<Value>>>
}

/** Where a card shows the result of an action: among its controls, below the test message, or at its end. */
type OutcomePosition = 'inside' | 'test' | 'end'

interface Outcome<Value> {
  position: OutcomePosition
  result: Result<SuccessMessage<Value>>
}

/** Defines the setting of a card, for `useStoreSetting`. Call once in the card's module. */
export function defineStoreSetting<Value>(load: (storeId: string) => Promise<Value>): Setting<Value> {
  return { load, query: createCachedQuery(load), useTasks: createTasksHook() }
}

/** Returns the success message of a change. `current` is the reloaded setting, or null if it could not be loaded. */
type SuccessMessage<Value> = (current: Value | null) => string

interface SettingChange<Value> {
  /** Whether the loaded setting contains the change. Used if the response was lost. */
  isMade: (current: Value) => boolean
  successMessage: SuccessMessage<Value>
  /** Keeps the card's controls enabled during the change. */
  keepsControlsEnabled?: boolean
}

export type SettingsCardState<Value> = ReturnType<typeof useStoreSetting<Value>>

/**
 * Returns the state of a settings card, and functions to change it. Only one change can run at a time. Its result
 * appears at `noticePosition`, unless the change specifies another one.
 */
export function useStoreSetting<Value>(
  { load, query, useTasks }: Setting<Value>,
  storeId: string,
  { noticePosition: defaultPosition = 'end' }: { noticePosition?: Exclude<OutcomePosition, 'test'> } = {},
) {
  const latest = useCachedQuery(query, storeId)
  const tasks = useTasks(storeId)
  const isBusy = tasks.busy.length > 0

  // If loading failed, show only the error: the last value may be outdated.
  const { error } = latest
  const state: QueryState<Value> = error === null ? latest : { kind: 'failed', value: null, error }

  /** Runs an action and stores its result, to show it on the card. Resolves to true on success. */
  async function run(
    work: () => Promise<Result<SuccessMessage<Value>>>,
    {
      keepsControlsEnabled = false,
      noticePosition = defaultPosition,
    }: { keepsControlsEnabled?: boolean; noticePosition?: OutcomePosition } = {},
  ): Promise<boolean> {
    if (isBusy) return false
    // A task without a name doesn't make the card busy.
    const taskName = keepsControlsEnabled ? null : 'change'
    const { result } = await tasks.run(taskName, async () => ({
      position: noticePosition,
      result: await work(),
    }))
    return result.ok
  }

  /** Changes the setting, and reloads it before reporting success, so that the card never shows the old value. */
  function change(
    sendRequest: () => Promise<Result<unknown>>,
    { isMade, successMessage, keepsControlsEnabled }: SettingChange<Value>,
  ): Promise<boolean> {
    const previousValue = state.value
    // If the setting already had this value, loading it can't confirm a change whose response was lost. The merchant
    // can safely repeat such a change.
    const canVerify = previousValue === null || !isMade(previousValue)
    async function findChangedValue() {
      const current = await load(storeId)
      return isMade(current) ? current : null
    }
    async function sendAndReload() {
      const result = await verifyChange(sendRequest(), canVerify ? findChangedValue : null)
      if (!result.ok) return result
      await query.refresh(storeId)
      return success(successMessage)
    }
    return run(sendAndReload, { keepsControlsEnabled })
  }

  return {
    state,
    isBusy,
    outcome: tasks.outcome,
    /** Whether an error is shown at the given position. */
    hasError: (noticePosition: OutcomePosition = defaultPosition) =>
      tasks.outcome?.position === noticePosition && !tasks.outcome.result.ok,
    run,
    change,
    showError: (error: string) => tasks.setOutcome({ position: defaultPosition, result: failure(error) }),
    reload: () => query.refresh(storeId),
  }
}

interface SettingsCardProps<Value> {
  title: string
  badge?: ReactNode
  note: string
  card: SettingsCardState<Value>
  children: (value: Value) => ReactNode
}

/** A card for a setting of the store, with its loading state, its controls, and the result of the last action. */
export function SettingsCard<Value>(props: SettingsCardProps<Value>) {
  const { title, badge, note, card, children } = props
  const { state } = card
  return (
    <Card title={title} badge={badge} text={note}>
      <div className={styles.card}>
        {state.kind === 'loading' && <Skeleton label={t('Loading…')} />}
        {state.kind === 'failed' && <Notice tone="error">{state.error}</Notice>}
        {state.kind === 'ready' && (
          <>
            {children(state.value)}
            <OutcomeNotice card={card} position="end" />
          </>
        )}
      </div>
    </Card>
  )
}

interface OutcomeNoticeProps<Value> {
  card: SettingsCardState<Value>
  position: OutcomePosition
}

/** Shows the result of the last action, if it belongs at this position. */
export function OutcomeNotice<Value>({ card: { state, outcome }, position }: OutcomeNoticeProps<Value>) {
  if (outcome?.position !== position) return null
  const { result } = outcome
  return <Notice tone={result.ok ? 'ok' : 'error'}>{result.ok ? result.value(state.value) : result.error}</Notice>
}
