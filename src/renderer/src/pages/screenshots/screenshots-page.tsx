import { useCallback, useEffect, useState } from 'react'
import { message, t, type UiText } from '#i18n/translate'
import { type Result, success } from '#shared/result'
import { Page, PageColumn, ResultLine, StoreBar, ViewOnlyNotice } from '#window/page-frame'
import { useStores } from '../../stores/store-context'
import { CreateScreenshotSetCard } from './create-screenshot-set-card'
import { ScreenshotSetsCard } from './sets-card'
import { useScreenshotGeneration } from './use-set-generation'

/** The Screenshots page: creates screenshots of the store's app for the App Store and Google Play. */
export function ScreenshotsPage() {
  const stores = useStores()
  const { store, storeId } = stores
  /** The result of the last action, keyed by store. */
  const [results, setResults] = useState<Readonly<Record<string, Result<UiText> | null>>>({})
  const putResult = useCallback(
    (targetStoreId: string, result: Result<UiText> | null) =>
      setResults((current) => ({ ...current, [targetStoreId]: result })),
    [],
  )
  const result = storeId === null ? null : results[storeId]
  /** The id of the open set, keyed by store: a late result for one store must not affect another. */
  const [openRunIds, setOpenRunIds] = useState<Readonly<Record<string, string | null>>>({})
  const openRun = (targetStoreId: string, runId: string | null) =>
    setOpenRunIds((current) => ({ ...current, [targetStoreId]: runId }))
  const { generation, generate } = useScreenshotGeneration(storeId, (targetStoreId, response) => {
    if (!response.ok) return putResult(targetStoreId, response)
    openRun(targetStoreId, response.value.id)
    putResult(targetStoreId, success(message('Your screenshots are ready.')))
  })
  // Leaving a store clears its message. Results that arrive later are shown when the merchant returns.
  const showResult = useCallback(
    (outcome: Result<UiText> | null) => {
      if (storeId) putResult(storeId, outcome)
    },
    [storeId, putResult],
  )
  useEffect(() => () => showResult(null), [showResult])

  const canWrite = store !== null && store.role !== 'VIEWER'
  const text = store
    ? t(
        'One click makes the pictures for your App Store and Google Play pages from your own app: the right sizes, a headline under each, in your colours. Every set is kept here with its date, ready to download.',
      )
    : t('Pick a store and its screenshots appear here.')
  return (
    <Page bar={<StoreBar stores={stores} selectsAdded={false} />}>
      <PageColumn label={t('Screenshots')} title={t('App store screenshots')} text={text}>
        {store && (
          <>
            <ViewOnlyNotice />
            {result && <ResultLine result={result} />}
            <CreateScreenshotSetCard
              generation={generation}
              canGenerate={canWrite}
              onGenerate={() => {
                showResult(null)
                void generate()
              }}
            />
            <ScreenshotSetsCard
              key={store.id}
              storeId={store.id}
              canWrite={canWrite}
              openRunId={openRunIds[store.id] ?? null}
              onOpen={(runId) => openRun(store.id, runId)}
              showResult={showResult}
            />
          </>
        )}
      </PageColumn>
    </Page>
  )
}
