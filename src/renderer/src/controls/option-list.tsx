import { type CSSProperties, type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { Icon } from './icon'
import styles from './option-list.module.css'

export interface OptionListProps<Item> {
  /** The id of the list. Options have this id with their index appended, for `aria-activedescendant`. */
  id: string
  /** The accessible name. Alternatively, `labelledBy` is the id of an element with that name. */
  label?: string
  labelledBy?: string
  items: readonly Item[]
  keyOf: (item: Item) => string | number
  isChosen: (item: Item) => boolean
  /** The index of the highlighted option, which Enter picks. */
  active: number
  onActive: (index: number) => void
  onPick: (index: number) => void
  /** The fixed height of a row in pixels. Enables virtual scrolling, which renders only the visible rows. */
  rowHeight?: number
  /** Number of columns. With more than one column, the list is a grid. */
  columns?: number
  /** Whether the list itself can have the focus, if no search field or button handles its keys. */
  focusable?: boolean
  className?: string
  ref?: RefObject<HTMLDivElement | null>
  /** Renders the content of an option. */
  children: (item: Item) => ReactNode
}

/** Number of extra rows rendered above and below the visible ones, so that fast scrolling shows no gaps. */
const OVERSCAN_ROWS = 6

/** A listbox. Its keys are handled by the focused element: a button, a search field or the surrounding panel. */
export function OptionList<Item>(props: OptionListProps<Item>) {
  const { id, label, items, keyOf, isChosen, active, onActive, onPick, rowHeight, columns = 1, className = '' } = props
  const ownRef = useRef<HTMLDivElement>(null)
  const list = props.ref ?? ownRef
  /** The option that the pointer has just highlighted; -1 if the highlight was moved by other means. */
  const pointedIndex = useRef(-1)
  const [topRow, setTopRow] = useState(0)

  useLayoutEffect(() => {
    // Don't scroll to an option under the pointer: a half-visible row would jump away from the pointer.
    if (active !== pointedIndex.current) scrollTo(list.current, active, columns, rowHeight)
    pointedIndex.current = -1
  }, [list, active, columns, rowHeight])

  const rowCount = Math.ceil(items.length / columns)
  const { firstRow, endRow } = getRenderedRows(rowCount, topRow, rowHeight)
  const isVirtual = endRow - firstRow < rowCount
  // Takes the place of the rows that aren't rendered.
  const padding = rowHeight && { paddingBlock: `${firstRow * rowHeight}px ${(rowCount - endRow) * rowHeight}px` }

  return (
    <div
      ref={list}
      id={id}
      role="listbox"
      aria-label={label}
      aria-labelledby={props.labelledBy}
      tabIndex={props.focusable ? 0 : undefined}
      aria-activedescendant={props.focusable ? `${id}-${active}` : undefined}
      className={`${styles.list} ${className}`}
      onScroll={(event) => rowHeight && setTopRow(Math.floor(event.currentTarget.scrollTop / rowHeight))}
    >
      <div
        role="presentation"
        className={styles.rows}
        data-grid={columns > 1 || undefined}
        style={{ ...padding, '--columns': columns } as CSSProperties}
      >
        {items.slice(firstRow * columns, endRow * columns).map((item, offset) => {
          const index = firstRow * columns + offset
          const chosen = isChosen(item)
          return (
            // biome-ignore lint/a11y/useFocusableInteractive: the focused element refers to the active option
            // biome-ignore lint/a11y/useKeyWithClickEvents: the focused element handles the keys
            <div
              key={keyOf(item)}
              id={`${id}-${index}`}
              role="option"
              className={styles.option}
              style={rowHeight ? { height: rowHeight } : undefined}
              aria-selected={chosen}
              aria-setsize={isVirtual ? items.length : undefined}
              aria-posinset={isVirtual ? index + 1 : undefined}
              data-active={index === active || undefined}
              onMouseDown={(event) => event.preventDefault()}
              onMouseMove={() => {
                if (index === active) return
                pointedIndex.current = index
                onActive(index)
              }}
              onClick={() => onPick(index)}
            >
              {props.children(item)}
              {chosen && columns === 1 && <Icon name="check" size={14} />}
            </div>
          )
        })}
      </div>
    </div>
  )
}

/** Returns the range of rows to render: all rows, or with virtual scrolling only those near the visible part. */
function getRenderedRows(rowCount: number, topRow: number, rowHeight: number | undefined) {
  if (!rowHeight) return { firstRow: 0, endRow: rowCount }
  const firstRow = Math.max(0, Math.min(topRow, rowCount - 1) - OVERSCAN_ROWS)
  const maxRows = Math.ceil(window.innerHeight / rowHeight) + 2 * OVERSCAN_ROWS
  return { firstRow, endRow: Math.min(rowCount, firstRow + maxRows) }
}

/** Scrolls the list just far enough to show the option. */
function scrollTo(list: HTMLElement | null, index: number, columns: number, rowHeight: number | undefined): void {
  if (!list) return
  if (!rowHeight) {
    list.querySelector(`[id="${list.id}-${index}"]`)?.scrollIntoView({ block: 'nearest' })
    return
  }
  const top = Math.floor(index / columns) * rowHeight
  const bottom = top + rowHeight
  if (top < list.scrollTop) list.scrollTop = top
  else if (bottom > list.scrollTop + list.clientHeight) list.scrollTop = bottom - list.clientHeight
}
