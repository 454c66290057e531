import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { Floating, type PanelPlacement } from './floating'

interface MenuProps {
  anchor: RefObject<HTMLElement | null>
  place: PanelPlacement
  beyond?: RefObject<HTMLElement | null>
  label: string
  /** The id of the text that is read out when the menu opens. */
  describedBy?: string
  className?: string
  /** Without menu items the panel gets the role `dialog`, since a menu must have some. */
  hasChoices?: boolean
  onClose: () => void
  /** Items have the role `menuitem`; the arrow keys move between them. Anything else counts as text, even headings. */
  children: ReactNode
}

/** A menu of actions, beside the button that opens it. */
export function Menu({ describedBy, label, hasChoices = true, onClose, children, ...floating }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  useEffect(() => menu.current?.focus({ preventScroll: true }), [])
  return (
    <Floating
      {...floating}
      ref={menu}
      role={hasChoices ? 'menu' : 'dialog'}
      aria-label={label}
      aria-describedby={describedBy}
      onClose={onClose}
      keys={{
        ArrowDown: () => focusItem(menu.current, 1),
        ArrowUp: () => focusItem(menu.current, -1),
        Home: () => itemsOf(menu.current)[0]?.focus(),
        End: () => itemsOf(menu.current).at(-1)?.focus(),
      }}
      onKeyDown={(event) => event.key === 'Tab' && onClose()}
    >
      {children}
    </Floating>
  )
}

function itemsOf(menu: HTMLElement | null): HTMLElement[] {
  return [...(menu?.querySelectorAll<HTMLElement>('[role="menuitem"]') ?? [])]
}

/** Moves the focus, and wraps around at the ends. If no item has it yet, down leads to the first and up to the last. */
function focusItem(menu: HTMLElement | null, step: 1 | -1): void {
  const items = itemsOf(menu)
  const current = items.indexOf(document.activeElement as HTMLElement)
  const next = current < 0 && step < 0 ? -1 : (current + step) % items.length
  items.at(next)?.focus()
}
