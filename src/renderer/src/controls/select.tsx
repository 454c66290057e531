import { type KeyboardEvent, useCallback, useId, useRef, useState } from 'react'
import { FloatingPanel, type PanelPlacement } from './floating-panel'
import { Icon } from './icon'
import { OptionList } from './option-list'
import styles from './select.module.css'
import type { KeyHandlers } from './use-keys'

interface SelectOption<Value extends string | number = string> {
  value: Value
  label: string
}

interface SelectProps<Value extends string | number> {
  value: Value
  options: readonly SelectOption<Value>[]
  /** Only called if the value changes. */
  onChange: (value: Value) => void
  disabled?: boolean
  id?: string
  className?: string
  placeholder?: string
  /** The accessible name, unless a `label` element provides it. */
  label?: string
}

const PANEL_PLACEMENT: PanelPlacement = { side: 'below', align: 'start', gap: 4 }
const MAX_LIST_HEIGHT_PX = 260
const OPTION_HEIGHT_PX = 34
const LIST_PADDING_PX = 8

export function Select<Value extends string | number>(props: SelectProps<Value>) {
  const { value, options, onChange, disabled = false, id, className = '', placeholder, label } = props
  const [isOpen, setOpen] = useState(false)
  const [activeIndex, setActiveIndex] = useState(0)
  const button = useRef<HTMLButtonElement>(null)
  const listId = useId()
  const ownId = useId()
  const selectedIndex = options.findIndex((option) => option.value === value)
  const close = useCallback(() => setOpen(false), [])

  function open() {
    setActiveIndex(Math.max(0, selectedIndex))
    setOpen(true)
  }

  function pick(index: number) {
    const option = options[index]
    if (!option) return
    close()
    button.current?.focus()
    if (option.value !== value) onChange(option.value)
  }

  const neededHeight = Math.min(MAX_LIST_HEIGHT_PX, options.length * OPTION_HEIGHT_PX + LIST_PADDING_PX)
  const closedKeyHandlers: KeyHandlers = { ArrowDown: open, ArrowUp: open, Enter: open, ' ': open }
  const lastIndex = options.length - 1
  const openKeyHandlers: KeyHandlers = {
    Escape: close,
    ArrowDown: () => setActiveIndex(Math.min(lastIndex, activeIndex + 1)),
    ArrowUp: () => setActiveIndex(Math.max(0, activeIndex - 1)),
    Home: () => setActiveIndex(0),
    End: () => setActiveIndex(Math.max(0, lastIndex)),
    Enter: () => pick(activeIndex),
    ' ': () => pick(activeIndex),
  }

  function onKeyDown(event: KeyboardEvent) {
    if (disabled) return
    if (isOpen && event.key === 'Tab') return close()
    const handler = (isOpen ? openKeyHandlers : closedKeyHandlers)[event.key]
    if (!handler) return
    event.preventDefault()
    // Escape must only close the list, not the dialog around it.
    event.stopPropagation()
    handler()
  }

  return (
    <>
      <button
        ref={button}
        type="button"
        role="combobox"
        id={id ?? ownId}
        className={`${styles.button} ${className}`}
        disabled={disabled}
        aria-label={label}
        aria-haspopup="listbox"
        aria-expanded={isOpen}
        aria-controls={isOpen ? listId : undefined}
        aria-activedescendant={isOpen ? `${listId}-${activeIndex}` : undefined}
        onClick={() => (isOpen ? close() : open())}
        onKeyDown={onKeyDown}
      >
        <span className={styles.value} data-empty={selectedIndex < 0 || undefined}>
          {options[selectedIndex]?.label ?? placeholder ?? String(value)}
        </span>
        <Icon name="chevron-down" size={14} />
      </button>
      {isOpen && (
        <FloatingPanel
          anchor={button}
          placement={{ ...PANEL_PLACEMENT, neededHeight }}
          className={styles.panel}
          onClose={close}
          onMoved={close}
        >
          <OptionList
            id={listId}
            labelledBy={id ?? ownId}
            className={styles.list}
            items={options}
            keyOf={(option) => option.value}
            isChosen={(option) => option.value === value}
            active={activeIndex}
            onActive={setActiveIndex}
            onPick={pick}
          >
            {(option) => option.label}
          </OptionList>
        </FloatingPanel>
      )}
    </>
  )
}
