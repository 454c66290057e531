import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import styles from './menu.module.css'
import { useOutsidePress } from './use-outside-press'
import { usePopup } from './use-popup'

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

  usePopup(menu, {
    Escape: onClose,
    ArrowDown: () => focusItem(menu.current, 1),
    ArrowUp: () => focusItem(menu.current, -1),
    Home: () => itemsOf(menu.current)[0]?.focus(),
    End: () => itemsOf(menu.current).at(-1)?.focus(),
  })
  useEffect(() => menu.current?.focus({ preventScroll: true }), [])

  return createPortal(
    <div
      ref={menu}
      role="menu"
      aria-label={label}
      aria-describedby={describedBy}
      tabIndex={-1}
      className={`${styles.menu} ${className}`}
      style={position ?? { opacity: 0 }}
      onKeyDown={(event) => event.key === 'Tab' && onClose()}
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

function itemsOf(menu: HTMLElement | null): HTMLElement[] {
  return [...(menu?.querySelectorAll<HTMLElement>('[role="menuitem"]') ?? [])]
}

/** Goes round the ends. Before the first move no choice has the focus: down leads to the first, up to the last. */
function focusItem(menu: HTMLElement | null, step: 1 | -1): void {
  const items = itemsOf(menu)
  const current = items.indexOf(document.activeElement as HTMLElement)
  const next = current < 0 && step < 0 ? -1 : (current + step) % items.length
  items.at(next)?.focus()
}
