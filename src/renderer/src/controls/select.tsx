import { type KeyboardEvent, useEffect, useId, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { Icon } from './icon'
import styles from './select.module.css'

export interface SelectOption<Value extends string | number = string> {
  value: Value
  label: string
}

interface SelectProps<Value extends string | number> {
  value: Value
  options: readonly SelectOption<Value>[]
  /** Called only when the pick differs from `value`. */
  onChange: (value: Value) => void
  disabled?: boolean
  id?: string
  className?: string
  placeholder?: string
  /** Its name where no label element names it. */
  label?: string
}

const LIST_HEIGHT = 260
const OPTION_HEIGHT = 34
const GAP = 4

interface Placement {
  left: number
  minWidth: number
  maxWidth: number
  top?: number
  bottom?: number
}

/** A drop-down list in the window's own look. It is drawn above the page, so no scrolling parent cuts it off. */
export function Select<Value extends string | number>(props: SelectProps<Value>) {
  const { value, options, onChange, disabled = false, id, className = '', placeholder, label } = props
  const [placement, setPlacement] = useState<Placement | null>(null)
  const [active, setActive] = useState(0)
  const button = useRef<HTMLButtonElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  const selected = options.findIndex((option) => option.value === value)
  const isOpen = placement !== null

  const close = () => setPlacement(null)

  function open() {
    if (!button.current) return
    setActive(Math.max(0, selected))
    setPlacement(placeList(button.current.getBoundingClientRect(), options.length))
  }

  function pick(index: number) {
    const option = options[index]
    if (!option) return
    close()
    button.current?.focus()
    if (option.value !== value) onChange(option.value)
  }

  function onKeyDown(event: KeyboardEvent) {
    if (disabled) return
    if (isOpen && event.key === 'Tab') return close()
    const act = isOpen ? openKeys[event.key] : CLOSED_KEYS.has(event.key) ? open : undefined
    if (!act) return
    event.preventDefault()
    // The list's Escape must not also close the dialog around it.
    event.stopPropagation()
    act()
  }

  const last = options.length - 1
  const openKeys: Record<string, (() => void) | undefined> = {
    Escape: close,
    ArrowDown: () => setActive((index) => Math.min(last, index + 1)),
    ArrowUp: () => setActive((index) => Math.max(0, index - 1)),
    Home: () => setActive(0),
    End: () => setActive(Math.max(0, last)),
    Enter: () => pick(active),
    ' ': () => pick(active),
  }

  useLayoutEffect(() => {
    if (isOpen) list.current?.children[active]?.scrollIntoView({ block: 'nearest' })
  }, [isOpen, active])

  useEffect(() => {
    if (!isOpen) return
    const shut = () => setPlacement(null)
    const onPress = (event: MouseEvent) => {
      const target = event.target as Node
      if (!button.current?.contains(target) && !list.current?.contains(target)) shut()
    }
    // Whatever else scrolls may move the button away from its list.
    const onScroll = (event: Event) => {
      if (event.target !== list.current) shut()
    }
    document.addEventListener('mousedown', onPress, true)
    window.addEventListener('resize', shut)
    window.addEventListener('scroll', onScroll, true)
    return () => {
      document.removeEventListener('mousedown', onPress, true)
      window.removeEventListener('resize', shut)
      window.removeEventListener('scroll', onScroll, true)
    }
  }, [isOpen])

  return (
    <>
      <button
        ref={button}
        type="button"
        role="combobox"
        id={id}
        className={`${styles.button} ${className}`}
        disabled={disabled}
        aria-label={label}
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        aria-controls={isOpen ? listId : undefined}
        aria-activedescendant={isOpen ? `${listId}-${active}` : undefined}
        onClick={() => (isOpen ? close() : open())}
        onKeyDown={onKeyDown}
      >
        <span className={styles.value} data-empty={selected < 0 || undefined}>
          {options[selected]?.label ?? placeholder ?? String(value)}
        </span>
        <Icon name="chevron-down" size={14} />
      </button>
      {isOpen &&
        createPortal(
          // The focus stays on the button, which names the active option.
          <div ref={list} id={listId} role="listbox" className={styles.list} style={placement}>
            {options.map((option, index) => (
              // biome-ignore lint/a11y/useFocusableInteractive: as above
              // biome-ignore lint/a11y/useKeyWithClickEvents: the button hears the keys
              <div
                key={option.value}
                id={`${listId}-${index}`}
                role="option"
                className={styles.option}
                aria-selected={index === selected}
                data-active={index === active || undefined}
                onMouseDown={(event) => event.preventDefault()}
                onMouseMove={() => setActive(index)}
                onClick={() => pick(index)}
              >
                <span>{option.label}</span>
                {index === selected && <Icon name="check" size={14} />}
              </div>
            ))}
          </div>,
          document.body,
        )}
    </>
  )
}

const CLOSED_KEYS = new Set(['ArrowDown', 'ArrowUp', 'Enter', ' '])

/** Under the button, or above it when there is too little room below and more above. */
function placeList(button: DOMRect, optionCount: number): Placement {
  const below = window.innerHeight - button.bottom
  const wanted = Math.min(LIST_HEIGHT, OPTION_HEIGHT * optionCount + 8)
  // Long labels wrap before they leave the window.
  const across = { left: button.left, minWidth: button.width, maxWidth: window.innerWidth - button.left - 8 }
  return below < wanted && button.top > below
    ? { ...across, bottom: window.innerHeight - button.top + GAP }
    : { ...across, top: button.bottom + GAP }
}
