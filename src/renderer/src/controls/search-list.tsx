import { type ReactNode, useId, useRef, useState } from 'react'
import { ListAction, type ListActionProps } from './list-action'
import { OptionList, type OptionListProps } from './option-list'
import styles from './search-list.module.css'
import { TextField } from './text-field'
import { useKeyboardShortcuts } from './use-keys'

type ListProps<Item> = Pick<OptionListProps<Item>, 'items' | 'keyOf' | 'isChosen' | 'columns' | 'children'>

interface SearchListProps<Item> extends ListProps<Item> {
  /** The accessible name of the list. */
  label: string
  /** The placeholder and accessible name of the search field. */
  searchLabel: string
  query: string
  /** Called when the search text changes. The caller then provides the matching items, at once or later. */
  onQuery: (query: string) => void
  onPick: (item: Item) => void
  /**
   * Number of items at the start of the list that are shown for every search. After a search, the first item after them
   * is highlighted.
   */
  pinnedCount?: number
  rowHeight: number
  /** Whether the first item is highlighted at first, instead of the selected item. */
  startsAtFirst?: boolean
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
    pinnedCount = 0,
    startsAtFirst = false,
    emptyMessage,
    action,
    wraps,
    beside,
    ...listProps
  } = props
  const { items, isChosen, columns = 1 } = listProps
  /**
   * The index of the highlighted item. Null until the merchant searches or uses the arrow keys: until then, the
   * selected item is highlighted, even if it loads later.
   */
  const [activeIndex, setActiveIndex] = useState<number | null>(startsAtFirst ? 0 : null)
  const container = useRef<HTMLDivElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  const optionCount = items.length + (action ? 1 : 0)
  const selectedIndex = items.findIndex(isChosen)
  const preferredIndex = activeIndex ?? Math.max(0, selectedIndex)
  // -1 if nothing matches or the list has become shorter.
  const highlightedIndex = preferredIndex < optionCount ? preferredIndex : -1

  function pick(index: number) {
    const item = items[index]
    if (item !== undefined) onPick(item)
    else if (action && index === items.length) action.onPick()
  }

  function move(step: number) {
    if (optionCount === 0) return
    const nextIndex = highlightedIndex + step
    if (wraps) setActiveIndex((nextIndex + optionCount) % optionCount)
    // Stop at the last item, since the last row of a grid may be incomplete.
    else if (nextIndex >= 0) setActiveIndex(Math.min(nextIndex, optionCount - 1))
  }

  const isRightToLeft = () => container.current !== null && getComputedStyle(container.current).direction === 'rtl'
  const onKeyDown = useKeyboardShortcuts(container, {
    ArrowDown: () => move(columns),
    ArrowUp: () => move(-columns),
    ...(columns > 1 && {
      ArrowRight: () => move(isRightToLeft() ? -1 : 1),
      ArrowLeft: () => move(isRightToLeft() ? 1 : -1),
    }),
    Enter: () => pick(highlightedIndex),
  })

  function search(text: string) {
    onQuery(text)
    // Highlight the best match, which follows the items that are shown for every search.
    setActiveIndex(pinnedCount)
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
          aria-activedescendant={highlightedIndex < 0 ? undefined : `${listId}-${highlightedIndex}`}
          spellCheck={false}
          value={query}
          onChange={(event) => search(event.target.value)}
        />
        {beside}
      </div>
      <OptionList
        {...listProps}
        ref={list}
        id={listId}
        label={label}
        className={styles.list}
        active={highlightedIndex}
        onActive={setActiveIndex}
        onPick={pick}
      />
      <div role="status" className={items.length === 0 ? styles.none : undefined}>
        {items.length === 0 && emptyMessage}
      </div>
      {action && (
        <ListAction
          {...action}
          id={`${listId}-${items.length}`}
          isActive={highlightedIndex === items.length}
          onActive={() => setActiveIndex(items.length)}
        />
      )}
    </div>
  )
}
