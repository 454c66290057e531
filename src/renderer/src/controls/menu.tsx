import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { FloatingPanel, type PanelPlacement } from './floating-panel'

interface MenuProps {
  anchor: RefObject<HTMLElement | null>
  placement: PanelPlacement
  avoid?: RefObject<HTMLElement | null>
  label: string
  /** The id of a text that screen readers read out when the menu opens. */
  describedBy?: string
  className?: string
  /** Whether the menu has items. If not, the panel gets the role `dialog`, since an empty menu is invalid. */
  hasChoices?: boolean
  onClose: () => void
  /** Elements with the role `menuitem` are items, which the arrow keys move between. Everything else counts as text. */
  children: ReactNode
}

/** A dropdown menu of actions. */
export function Menu({ describedBy, label, hasChoices = true, onClose, children, ...panelProps }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  useEffect(() => menu.current?.focus({ preventScroll: true }), [])
  return (
    <FloatingPanel
      {...panelProps}
      ref={menu}
      role={hasChoices ? 'menu' : 'dialog'}
      aria-label={label}
      aria-describedby={describedBy}
      onClose={onClose}
      keys={{
        ArrowDown: () => focusItem(menu.current, 1),
        ArrowUp: () => focusItem(menu.current, -1),
        Home: () => findItems(menu.current)[0]?.focus(),
        End: () => findItems(menu.current).at(-1)?.focus(),
      }}
      onKeyDown={(event) => event.key === 'Tab' && onClose()}
    >
      {children}
    </FloatingPanel>
  )
}

function findItems(menu: HTMLElement | null): HTMLElement[] {
  return [...(menu?.querySelectorAll<HTMLElement>('[role="menuitem"]') ?? [])]
}

/** Moves the focus to the next or previous item, wrapping around at the ends. Starts with the first or last item. */
function focusItem(menu: HTMLElement | null, step: 1 | -1): void {
  const items = findItems(menu)
  const currentIndex = items.indexOf(document.activeElement as HTMLElement)
  const nextIndex = currentIndex < 0 && step < 0 ? -1 : (currentIndex + step) % items.length
  items.at(nextIndex)?.focus()
}
