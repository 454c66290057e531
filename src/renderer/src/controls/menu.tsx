import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import styles from './menu.module.css'
import { useOutsidePress } from './use-outside-press'

interface MenuProps {
  /** What the menu belongs to: it stands beside it, and a press there is the owner's business. */
  anchor: RefObject<HTMLElement | null>
  place: MenuPlace
  label: string
  /** The id of the text that is read out when the menu opens. */
  describedBy?: string
  className?: string
  onClose: () => void
  /** Its choices carry the role `menuitem`; the arrow keys move between them. */
  children: ReactNode
}

interface MenuPlace {
  side: 'above' | 'below'
  /** The edge that lines up with the anchor's, in the direction of the text. */
  align: 'start' | 'end'
  gap: number
}

/** A panel over the whole window, so that no edge of the page cuts it off. A press outside and Escape close it. */
export function Menu({ anchor, place, label, describedBy, className = '', onClose, children }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  const [position, setPosition] = useState<MenuPosition | null>(null)
  const { side, align, gap } = place

  useLayoutEffect(() => {
    const update = () => anchor.current && setPosition(placeMenu(anchor.current, { side, align, gap }))
    update()
    window.addEventListener('resize', update)
    return () => window.removeEventListener('resize', update)
  }, [anchor, side, align, gap])

  useOutsidePress(menu, true, (event) => {
    if (!anchor.current?.contains(event.target as Node)) onClose()
  })

  useEffect(() => {
    const onKey = (event: globalThis.KeyboardEvent) => {
      if (event.key === 'Escape') onClose()
    }
    document.addEventListener('keydown', onKey)
    return () => document.removeEventListener('keydown', onKey)
  }, [onClose])

  useEffect(() => {
    const panel = menu.current
    const before = document.activeElement
    panel?.focus({ preventScroll: true })
    return () => {
      // A press elsewhere has moved the focus already; it stays there.
      const isLost = document.activeElement === document.body || panel?.contains(document.activeElement)
      if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true })
    }
  }, [])

  function onKeyDown(event: KeyboardEvent) {
    if (event.key === 'Tab') onClose()
    const items = [...(menu.current?.querySelectorAll<HTMLElement>('[role="menuitem"]') ?? [])]
    const next = nextItem(event.key, items.indexOf(document.activeElement as HTMLElement), items.length)
    if (next === null) return
    event.preventDefault()
    items[next]?.focus()
  }

  return createPortal(
    <div
      ref={menu}
      role="menu"
      aria-label={label}
      aria-describedby={describedBy}
      tabIndex={-1}
      className={`${styles.menu} ${className}`}
      style={position ?? { opacity: 0 }}
      onKeyDown={onKeyDown}
    >
      {children}
    </div>,
    document.body,
  )
}

type MenuPosition = Partial<Record<'top' | 'bottom' | 'insetInlineStart' | 'insetInlineEnd', number>>

function placeMenu(anchor: HTMLElement, { side, align, gap }: MenuPlace): MenuPosition {
  const { top, bottom, left, right } = anchor.getBoundingClientRect()
  const rightToLeft = getComputedStyle(anchor).direction === 'rtl'
  const toLeft = left
  const toRight = window.innerWidth - right
  return {
    ...(side === 'above' ? { bottom: window.innerHeight - top + gap } : { top: bottom + gap }),
    ...(align === 'start'
      ? { insetInlineStart: rightToLeft ? toRight : toLeft }
      : { insetInlineEnd: rightToLeft ? toLeft : toRight }),
  }
}

/** The choice that a key leads to, round the ends; null for other keys. `current` is -1 before the first move. */
function nextItem(key: string, current: number, count: number): number | null {
  if (count === 0) return null
  if (key === 'ArrowDown') return (current + 1) % count
  if (key === 'ArrowUp') return current <= 0 ? count - 1 : current - 1
  if (key === 'Home') return 0
  return key === 'End' ? count - 1 : null
}
