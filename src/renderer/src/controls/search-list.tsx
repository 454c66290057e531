import { type ReactNode, useId, useRef, useState } from 'react'
import { ListAction, type ListActionProps } from './list-action'
import { OptionList, type OptionListProps } from './option-list'
import styles from './search-list.module.css'
import { TextField } from './text-field'
import { useKeys } from './use-keys'

type Options<Item> = Pick<OptionListProps<Item>, 'items' | 'keyOf' | 'isChosen' | 'columns' | 'children'>

interface SearchListProps<Item> extends Options<Item> {
  /** The accessible name of the list. */
  label: string
  /** The accessible name of the search field, and its placeholder. */
  searchLabel: string
  query: string
  /** The caller provides the matching items, at once or when they are loaded. */
  onQuery: (query: string) => void
  onPick: (item: Item) => void
  /** Replaces `onPick` when Enter is pressed right away. For lists where picking the chosen item would remove it. */
  onKeep?: () => void
  /** The number of items at the start that are always there, whatever the query. */
  lasting?: number
  rowHeight: number
  /** Shown when there are no items. */
  none: ReactNode
  /** An action in the last row. */
  action?: Pick<ListActionProps, 'icon' | 'label' | 'onPick'>
  /** Whether the arrow keys wrap around at the ends. */
  wraps?: boolean
  /** Shown beside the search field. */
  beside?: ReactNode
}

/**
 * A searchable list of any length. The search field keeps the focus; the arrow keys move the active option, and Enter
 * picks it. The chosen option is active at first, and the best match after a search.
 */
export function SearchList<Item>(props: SearchListProps<Item>) {
  const {
    label,
    searchLabel,
    query,
    onQuery,
    onPick,
    onKeep,
    lasting = 0,
    none,
    action,
    wraps,
    beside,
    ...options
  } = props
  const { items, isChosen, columns = 1 } = options
  /** Null until the merchant searches or moves. Until then the chosen item is active, which may be loaded late. */
  const [active, setActive] = useState<number | null>(null)
  const whole = useRef<HTMLDivElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  const last = items.length - 1 + (action ? 1 : 0)
  const chosen = items.findIndex(isChosen)
  const wanted = active ?? Math.max(0, chosen)
  // There may be no match, or the list has become shorter since.
  const current = wanted <= last ? wanted : -1

  function pick(index: number) {
    const item = items[index]
    if (item !== undefined) onPick(item)
    else if (action && index === items.length) action.onPick()
  }

  function move(step: number) {
    const next = current + step
    if (wraps) setActive((next + last + 1) % (last + 1))
    // The last row of a grid may be incomplete.
    else if (next >= 0) setActive(Math.min(next, last))
  }

  const isRightToLeft = () => whole.current !== null && getComputedStyle(whole.current).direction === 'rtl'
  const onKeyDown = useKeys(whole, {
    ArrowDown: () => move(columns),
    ArrowUp: () => move(-columns),
    ...(columns > 1 && {
      ArrowRight: () => move(isRightToLeft() ? -1 : 1),
      ArrowLeft: () => move(isRightToLeft() ? 1 : -1),
    }),
    Enter: () => (onKeep && active === null && chosen >= 0 ? onKeep() : pick(current)),
  })

  function search(text: string) {
    onQuery(text)
    setActive(lasting)
    if (list.current) list.current.scrollTop = 0
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys bubble up from the search field
    <div ref={whole} onKeyDown={onKeyDown}>
      <div className={styles.head}>
        <TextField
          autoFocus
          icon="search"
          className={styles.search}
          placeholder={searchLabel}
          aria-label={searchLabel}
          role="combobox"
          aria-expanded="true"
          aria-controls={listId}
          aria-activedescendant={current < 0 ? undefined : `${listId}-${current}`}
          spellCheck={false}
          value={query}
          onChange={(event) => search(event.target.value)}
        />
        {beside}
      </div>
      <OptionList
        {...options}
        ref={list}
        id={listId}
        label={label}
        className={styles.list}
        active={current}
        onActive={setActive}
        onPick={pick}
      />
      <div role="status" className={items.length === 0 ? styles.none : undefined}>
        {items.length === 0 && none}
      </div>
      {action && (
        <ListAction
          {...action}
          id={`${listId}-${items.length}`}
          isActive={current === items.length}
          onActive={() => setActive(items.length)}
        />
      )}
    </div>
  )
}
