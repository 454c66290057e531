import { type ReactNode, useState } from 'react'
import { t, tr, type UiText } from '#i18n/translate'
import { failure, type Result, success } from '#shared/result'
import { Card, Notice, Skeleton } from '#window/controls'
import { type CachedQuery, createCachedQuery, type QueryState, useCachedQuery, verifyChange } from '#window/data'
import styles from './settings.module.css'

/** Loads the data of a settings card, keyed by store id. */
interface Setting<Value> {
  /** Loads the data from the service, bypassing the cache. Throws if that fails. */
  load: (storeId: string) => Promise<Value>
  query: CachedQuery<Value>
}

/** Defines the setting of a card, for `useStoreSetting`. Call once in the card's module. */
export function defineStoreSetting<Value>(load: (storeId: string) => Promise<Value>): Setting<Value> {
  return { load, query: createCachedQuery(load) }
}

interface SettingChange<Value> {
  /** Whether the loaded setting contains the change. Used if the response was lost. */
  isMade: (current: Value) => boolean
  successMessage: UiText
  /** Keeps the card's controls enabled during the change. */
  keepsControlsEnabled?: boolean
}

export type SettingsCardState<Value> = ReturnType<typeof useStoreSetting<Value>>

/** Returns the state of a settings card, and functions to change it. Only one change can run at a time. */
export function useStoreSetting<Value>({ load, query }: Setting<Value>, storeId: string) {
  const latest = useCachedQuery(query, storeId)
  const [isBusy, setBusy] = useState(false)
  /** The result of the last action, with its success message. */
  const [outcome, setOutcome] = useState<Result<UiText> | null>(null)

  // If loading failed, show only the error: the last value may be outdated.
  const { error } = latest
  const state: QueryState<Value> = error === null ? latest : { kind: 'failed', value: null, error }

  /** Runs an action and shows its result. Resolves to true on success. */
  async function run(
    work: () => Promise<Result<unknown>>,
    { successMessage, keepsControlsEnabled = false }: Omit<SettingChange<Value>, 'isMade'>,
  ): Promise<boolean> {
    if (isBusy) return false
    if (!keepsControlsEnabled) setBusy(true)
    setOutcome(null)
    const result = await work()
    if (!keepsControlsEnabled) setBusy(false)
    setOutcome(result.ok ? success(successMessage) : result)
    return result.ok
  }

  /** Changes the setting, then reloads it. */
  async function change(
    request: () => Promise<Result<unknown>>,
    { isMade, ...options }: SettingChange<Value>,
  ): Promise<boolean> {
    const previousValue = state.value
    // If the setting already had this value, loading it can't confirm a change whose response was lost. The merchant
    // can safely repeat such a change.
    const canVerify = previousValue === null || !isMade(previousValue)
    async function findChangedValue() {
      const current = await load(storeId)
      return isMade(current) ? current : null
    }
    const isDone = await run(() => verifyChange(request(), canVerify ? findChangedValue : null), options)
    if (isDone) void query.refresh(storeId)
    return isDone
  }

  return {
    state,
    isBusy,
    outcome,
    hasError: outcome?.ok === false,
    run,
    change,
    showError: (error: string) => setOutcome(failure(error)),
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
  const { state, outcome } = card
  return (
    <Card title={title} badge={badge} text={note}>
      <div className={styles.card}>
        {state.kind === 'loading' && <Skeleton label={t('Loading…')} />}
        {state.kind === 'failed' && <Notice tone="error">{state.error}</Notice>}
        {state.kind === 'ready' && (
          <>
            {children(state.value)}
            {outcome && (
              <Notice tone={outcome.ok ? 'ok' : 'error'}>{outcome.ok ? tr(outcome.value) : outcome.error}</Notice>
            )}
          </>
        )}
      </div>
    </Card>
  )
}
