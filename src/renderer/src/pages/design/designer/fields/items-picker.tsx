import { useEffect, useRef, useState } from 'react'
import { Floating, Icon, Notice, type Place, SearchList } from '../../../../controls'
import { t } from '../../../../i18n/translate'
import { useReading } from '../../../../reading'
import { RemoteImg } from '../../../../remote-image/remote-image'
import type { ControlProps } from './control-props'
import shared from './fields.module.css'
import styles from './items-picker.module.css'
import { useButtonName } from './row'
import { type ItemKind, nameOf, searchId, shopItems } from './shop-items'

const PLACE: Place = { side: 'below', align: 'start', gap: 6 }
const TYPING_PAUSE_MS = 300

interface ItemsPickerProps extends ControlProps<unknown> {
  kind: ItemKind
  storeId: string
  max?: number
  /** The value is one id, or an empty text, in place of a list. */
  single?: boolean
}

/** Products or categories of the store's own. Their ids are told: digits as numbers, as the shops give them. */
export function ItemsPicker(props: ItemsPickerProps) {
  const { value, onChange, disabled, label, kind, storeId, max, single = false } = props
  const button = useRef<HTMLButtonElement>(null)
  const [isOpen, setOpen] = useState(false)
  const chosen = chosenIds(value)
  const isOne = single || max === 1
  const summary = summaryOf(chosen, kind, storeId)
  const name = useButtonName(summary, label)
  // The names of the chosen ones are most likely among the first.
  useReading(shopItems, searchId({ storeId, kind, query: '' }), { paused: chosen.length === 0 })

  function pick(id: string) {
    const isChosen = chosen.includes(id)
    if (isOne) {
      const [one] = isChosen ? [] : [rawId(id)]
      onChange(single ? (one ?? '') : one === undefined ? [] : [one])
      setOpen(false)
      return
    }
    if (!isChosen && max !== undefined && chosen.length >= max) return
    onChange((isChosen ? chosen.filter((other) => other !== id) : [...chosen, id]).map(rawId))
  }

  return (
    <>
      <button
        ref={button}
        type="button"
        {...name}
        className={styles.itemsButton}
        disabled={disabled}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <span>{summary}</span>
        <Icon name="chevron-down" size={14} />
      </button>
      {isOpen && (
        <Floating
          anchor={button}
          place={PLACE}
          role="dialog"
          aria-label={kind === 'products' ? t('Products') : t('Categories')}
          className={styles.items}
          onClose={() => setOpen(false)}
        >
          <ItemList kind={kind} storeId={storeId} chosen={chosen} onPick={pick} onKeep={() => setOpen(false)} />
          {max !== undefined && max > 1 && <p className={styles.upTo}>{t('Up to {n}', { n: max })}</p>}
        </Floating>
      )}
    </>
  )
}

interface ItemListProps {
  kind: ItemKind
  storeId: string
  chosen: string[]
  onPick: (id: string) => void
  onKeep: () => void
}

function ItemList({ kind, storeId, chosen, onPick, onKeep }: ItemListProps) {
  const [query, setQuery] = useState('')
  const [asked, setAsked] = useState('')
  useEffect(() => {
    const timer = setTimeout(() => setAsked(query), query === '' ? 0 : TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [query])

  const { value, error } = useReading(shopItems, searchId({ storeId, kind, query: asked }))
  // What was found before stays while the next answer is on its way, or when there is none.
  const [known, setKnown] = useState(value)
  if (value !== null && value !== known) setKnown(value)
  const items = value ?? known ?? []

  return (
    <>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <SearchList
        label={kind === 'products' ? t('Products') : t('Categories')}
        searchLabel={t('Search…')}
        query={query}
        onQuery={setQuery}
        items={items}
        keyOf={({ id }) => id}
        isChosen={({ id }) => chosen.includes(id)}
        rowHeight={46}
        none={error === null && (value === null ? t('Loading…') : t('Nothing found'))}
        onPick={({ id }) => onPick(id)}
        onKeep={onKeep}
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

function chosenIds(value: unknown): string[] {
  if (Array.isArray(value)) return value.map(String)
  return value === undefined || value === null || value === '' ? [] : [String(value)]
}

/** An id that a number can't hold as it is written stays a text. */
const rawId = (id: string): string | number => (String(Number(id)) === id ? Number(id) : id)

function summaryOf(chosen: string[], kind: ItemKind, storeId: string): string {
  if (chosen.length === 0) return kind === 'products' ? t('Any products') : t('Any categories')
  if (chosen.length > 2) return t('{n} chosen', { n: chosen.length })
  return chosen.map((id) => nameOf({ storeId, kind }, id)).join(', ')
}
