import { type ReactNode, useId, useRef, useState } from 'react'
import { ListAction, type ListActionProps } from './list-action'
import { OptionList, type OptionListProps } from './option-list'
import styles from './search-list.module.css'
import { TextField } from './text-field'
import { useKeyboardShortcuts } from './use-keys'

type Options<Item> = Pick<OptionListProps<Item>, 'items' | 'keyOf' | 'isChosen' | 'columns' | 'children'>

interface SearchListProps<Item> extends Options<Item> {
  /** The accessible name of the list. */
  label: string
  /** The placeholder and accessible name of the search field. */
  searchLabel: string
  query: string
  /** Called when the search text changes. The caller then provides the matching items, at once or later. */
  onQuery: (query: string) => void
  onPick: (item: Item) => void
  /**
   * Called instead of `onPick` if Enter is pressed on the selected item before searching. For lists where picking the
   * selected item would deselect it.
   */
  onKeep?: () => void
  /**
   * Number of items at the start of the list that are shown for every search. After a search, the first item after them
   * is highlighted.
   */
  lasting?: number
  rowHeight: number
  /** Shown if there are no items. */
  emptyMessage: ReactNode
  /** An action below the last item. */
  action?: Pick<ListActionProps, 'icon' | 'label' | 'onPick'>
  /** Whether the arrow keys wrap around at the ends. */
  wraps?: boolean
  /** Shown next to the search field. */
  beside?: ReactNode
}

/**
 * A searchable list of any length. The search field keeps the focus; the arrow keys move the highlight, and Enter picks
 * the highlighted item. At first, this is the selected item; after a search, the best match.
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
    emptyMessage,
    action,
    wraps,
    beside,
    ...options
  } = props
  const { items, isChosen, columns = 1 } = options
  /**
   * The index of the highlighted item. Null until the merchant searches or uses the arrow keys: until then, the
   * selected item is highlighted, even if it loads later.
   */
  const [active, setActive] = useState<number | null>(null)
  const container = useRef<HTMLDivElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  const last = items.length - 1 + (action ? 1 : 0)
  const selectedIndex = items.findIndex(isChosen)
  const preferred = active ?? Math.max(0, selectedIndex)
  // -1 if nothing matches or the list has become shorter.
  const current = preferred <= last ? preferred : -1

  function pick(index: number) {
    const item = items[index]
    if (item !== undefined) onPick(item)
    else if (action && index === items.length) action.onPick()
  }

  function move(step: number) {
    if (last < 0) return
    const next = current + step
    if (wraps) setActive((next + last + 1) % (last + 1))
    // Stop at the last item, since the last row of a grid may be incomplete.
    else if (next >= 0) setActive(Math.min(next, last))
  }

  const isRightToLeft = () => container.current !== null && getComputedStyle(container.current).direction === 'rtl'
  const onKeyDown = useKeyboardShortcuts(container, {
    ArrowDown: () => move(columns),
    ArrowUp: () => move(-columns),
    ...(columns > 1 && {
      ArrowRight: () => move(isRightToLeft() ? -1 : 1),
      ArrowLeft: () => move(isRightToLeft() ? 1 : -1),
    }),
    Enter: () => (onKeep && active === null && selectedIndex >= 0 ? onKeep() : pick(current)),
  })

  function search(text: string) {
    onQuery(text)
    setActive(lasting)
    if (list.current) list.current.scrollTop = 0
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys bubble up from the search field
    <div ref={container} onKeyDown={onKeyDown}>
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
        {items.length === 0 && emptyMessage}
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
