import { type CSSProperties, useId, useState } from 'react'
import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import type { CatalogCacheSettings } from '#shared/product-cache'
import { BidiText, Button, Card, Notice, Select, Skeleton } from '#window/controls'
import { createCachedQuery, type QueryState, unwrapResult, useCachedQuery } from '#window/data'
import styles from './store-speed-card.module.css'

type CacheDuration = number | 'max'

/** Options for how long the service may cache a store's catalogue, in seconds. */
const CACHE_CHOICES: readonly (readonly [CacheDuration, TranslatableMessage])[] = [
  [600, message('10 minutes')],
  [3_600, message('1 hour')],
  [86_400, message('1 day')],
  [604_800, message('1 week')],
  ['max', message('As long as possible (30 days)')],
]

const cacheSettingsQuery = createCachedQuery(async (storeId) =>
  unwrapResult(await window.tessly.storeCache.get(storeId)),
)

interface StoreSpeedCardProps {
  style: CSSProperties
  stores: QueryState<StoreSummary[]>
}

export function StoreSpeedCard({ style, stores }: StoreSpeedCardProps) {
  return (
    <Card
      style={style}
      title={t('Store data speed')}
      text={t(
        'Your app keeps products and categories ready so they open instantly. Shopify stores update by themselves when a product changes. After editing products in WooCommerce, tap Refresh store data.',
      )}
    >
      {stores.kind === 'loading' && <Skeleton label={t('Loading…')} />}
      {stores.error !== null && <Notice tone="error">{stores.error}</Notice>}
      {stores.value?.map((store) => (
        <StoreSpeedRow key={store.id} store={store} />
      ))}
    </Card>
  )
}

function StoreSpeedRow({ store: { id, name, role } }: { store: StoreSummary }) {
  const { kind, value: cache, error } = useCachedQuery(cacheSettingsQuery, id)
  const [busy, setBusy] = useState<'length' | 'refresh' | null>(null)
  const [note, setNote] = useState<{ tone: 'ok' | 'error'; text: string } | null>(null)
  const selectId = useId()
  const isViewOnly = role === 'VIEWER'

  async function setLength(length: CacheDuration) {
    setBusy('length')
    setNote(null)
    const response = await window.tessly.storeCache.setLength(id, length)
    setBusy(null)
    if (response.ok) cacheSettingsQuery.put(id, response.value)
    else setNote({ tone: 'error', text: response.error })
  }

  async function refresh() {
    setBusy('refresh')
    setNote(null)
    const response = await window.tessly.storeCache.clear(id)
    setBusy(null)
    setNote(
      response.ok
        ? { tone: 'ok', text: t('Done. The app reads fresh products and categories now.') }
        : { tone: 'error', text: response.error },
    )
  }

  return (
    <div className={styles.row}>
      <strong>
        <bdi>{name}</bdi>
      </strong>
      <div className={styles.controls}>
        {kind === 'loading' && <span role="status">{t('Loading…')}</span>}
        {kind === 'failed' && (
          <span className={styles.failed}>
            <BidiText>{error}</BidiText>
          </span>
        )}
        {cache && (
          <>
            <label htmlFor={selectId}>{t('Keep products for')}</label>
            <Select
              id={selectId}
              value={getCacheDuration(cache)}
              options={getDurationOptions(getCacheDuration(cache))}
              disabled={isViewOnly || busy !== null}
              onChange={setLength}
            />
          </>
        )}
        <Button busy={busy === 'refresh'} disabled={isViewOnly || busy === 'length'} onClick={refresh}>
          {t('Refresh store data')}
        </Button>
      </div>
      {note && <Notice tone={note.tone}>{note.text}</Notice>}
    </div>
  )
}

function getCacheDuration({ ttlSeconds, maxSeconds }: CatalogCacheSettings): CacheDuration {
  return ttlSeconds >= maxSeconds ? 'max' : ttlSeconds
}

/** Returns the options for the select. If the current duration was set elsewhere, it is added at the top. */
function getDurationOptions(length: CacheDuration) {
  const choices = CACHE_CHOICES.map(([value, label]) => ({ value, label: tr(label) }))
  const isOffered = choices.some(({ value }) => value === length)
  return isOffered ? choices : [{ value: length, label: t('{n} seconds', { n: length }) }, ...choices]
}
