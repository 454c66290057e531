import { useEffect, useEffectEvent, useState } from 'react'
import { t } from '#i18n/translate'
import { toComparableText } from '#shared/records'
import type { CatalogItem } from '#shared/theme'
import { Notice, SearchList } from '#window/controls'
import { useCachedQuery } from '#window/data'
import { RemoteImg } from '../../../../remote-image/remote-image'
import type { ControlProps } from './control-props'
import shared from './fields.module.css'
import styles from './items-picker.module.css'
import { PickerButton } from './picker-button'
import { catalogItemsQuery, getShopSearchKey, type ShopItemKind } from './shop-items'

const TYPING_PAUSE_MS = 300

interface ItemsPickerProps extends ControlProps<unknown> {
  kind: ShopItemKind
  storeId: string
  max?: number
  /** Whether the value is a single id or an empty string, instead of a list. */
  single?: boolean
}

/** Picks products or categories of the store. `onChange` receives their ids, as numbers if the ids are numeric. */
export function ItemsPicker(props: ItemsPickerProps) {
  const { value, onChange, disabled, label, kind, storeId, max, single = false } = props
  const chosen = parseChosenIds(value)
  const maxItems = single ? 1 : max
  /** The names of all items found so far, by id, as saved designs contain only the ids. */
  const [names, setNames] = useState<ReadonlyMap<string, string>>(new Map())
  const [query, setQuery] = useState('')
  const [lastResults, setLastResults] = useState<readonly CatalogItem[] | null>(null)

  function keepResults(items: readonly CatalogItem[]) {
    setLastResults(items)
    setNames(new Map([...names, ...items.map(({ id, name }) => [id, name] as const)]))
  }

  function pick(id: string) {
    const newIds = toggleItem(chosen, id, maxItems)
    if (newIds === chosen) return
    const ids = newIds.map(rawId)
    onChange(single ? (ids[0] ?? '') : ids)
  }

  return (
    <PickerButton
      chosen={getSummary(chosen, kind, names)}
      label={label}
      disabled={disabled}
      isInline
      panelLabel={kind === 'products' ? t('Products') : t('Categories')}
      panelClass={styles.items}
    >
      {() => (
        <>
          <ItemList
            kind={kind}
            storeId={storeId}
            chosen={chosen}
            query={query}
            onQuery={setQuery}
            lastResults={lastResults}
            onFound={keepResults}
            onPick={pick}
          />
          {maxItems !== undefined && maxItems > 1 && <p className={styles.upTo}>{t('Up to {n}', { n: maxItems })}</p>}
        </>
      )}
    </PickerButton>
  )
}

interface ItemListProps {
  kind: ShopItemKind
  storeId: string
  chosen: string[]
  query: string
  onQuery: (query: string) => void
  /** The results of the last search that succeeded. Shown while the next one is loading, or if it fails. */
  lastResults: readonly CatalogItem[] | null
  onFound: (items: readonly CatalogItem[]) => void
  onPick: (id: string) => void
}

function ItemList({ kind, storeId, chosen, query, onQuery, lastResults, onFound, onPick }: ItemListProps) {
  const [debouncedQuery, setDebouncedQuery] = useState('')
  useEffect(() => {
    const timer = setTimeout(() => setDebouncedQuery(query), query === '' ? 0 : TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [query])

  const searchKey = query === debouncedQuery ? getShopSearchKey({ storeId, kind, query }) : null
  const { value, error } = useCachedQuery(catalogItemsQuery, searchKey)
  const items = value ?? lastResults
  const reportFound = useEffectEvent(onFound)
  useEffect(() => {
    if (value !== null) reportFound(value)
  }, [value])

  return (
    <>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <SearchList
        label={kind === 'products' ? t('Products') : t('Categories')}
        searchLabel={t('Search…')}
        query={query}
        onQuery={onQuery}
        items={items ?? []}
        keyOf={({ id }) => id}
        isChosen={({ id }) => chosen.includes(id)}
        rowHeight={46}
        emptyMessage={error === null && (items === null ? t('Loading…') : t('Nothing found'))}
        onPick={({ id }) => onPick(id)}
      >
        {({ name, image, price }) => (
          <>
            <span className={shared.thumb}>{image && <RemoteImg url={image} maxEdge={96} isThumbnail />}</span>
            <span className={shared.itemName} dir="auto">
              {name}
            </span>
            {price && <span className={styles.price}>{price}</span>}
          </>
        )}
      </SearchList>
    </>
  )
}

/**
 * Returns the selection after a click: adds the item, or removes it if already selected. With a maximum of one, a new
 * item replaces the old one; otherwise a full selection stays as it is.
 */
function toggleItem(chosen: string[], id: string, max = Infinity): string[] {
  if (chosen.includes(id)) return max === 1 ? [] : chosen.filter((other) => other !== id)
  if (max === 1) return [id]
  return chosen.length < max ? [...chosen, id] : chosen
}

function parseChosenIds(value: unknown): string[] {
  if (Array.isArray(value)) return value.map(toComparableText)
  return value === undefined || value === null || value === '' ? [] : [toComparableText(value)]
}

/** Converts an id of digits to a number, unless that would change its notation, as with "007". */
const rawId = (id: string): string | number => (/^\d+$/.test(id) && String(Number(id)) === id ? Number(id) : id)

function getSummary(chosen: string[], kind: ShopItemKind, names: ReadonlyMap<string, string>): string {
  if (chosen.length === 0) return kind === 'products' ? t('Any products') : t('Any categories')
  if (chosen.length > 2) return t('{n} chosen', { n: chosen.length })
  return chosen.map((id) => names.get(id) || `#${id}`).join(', ')
}
