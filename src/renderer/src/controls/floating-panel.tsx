import {
  type ComponentProps,
  type CSSProperties,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import styles from './floating-panel.module.css'
import { useFocusReturn } from './use-focus-return'
import { type KeyHandlers, useKeyboardShortcuts } from './use-keys'

export interface PanelPlacement {
  /** The preferred side. Without enough room there, the panel opens on the side with more room. */
  side: 'above' | 'below'
  /** The edge of the anchor that the panel is aligned with, in the direction of the text. */
  align: 'start' | 'end'
  gap: number
  /** The height that the panel needs, including the gap. By default, it is measured. */
  neededHeight?: number
}

interface FloatingPanelProps extends ComponentProps<'div'> {
  /** The element next to the panel, usually the button that toggles it. Clicks on the anchor don't close the panel. */
  anchor: RefObject<HTMLElement | null>
  placement: PanelPlacement
  /** An element around the anchor that the panel must not cover. */
  avoid?: RefObject<HTMLElement | null>
  /** Called on Escape and on a click outside. */
  onClose: () => void
  /** Additional keyboard shortcuts. A shortcut for Escape replaces `onClose`. */
  keys?: KeyHandlers
  /** Called on scroll and resize. By default, the panel is repositioned. */
  onMoved?: () => void
  ref?: RefObject<HTMLDivElement | null>
}

/**
 * A popover, rendered in a portal so that no container clips it. In CSS, `--room` is the available height and
 * `--anchor-width` the width of the anchor.
 */
export function FloatingPanel(props: FloatingPanelProps) {
  const { anchor, placement, avoid = anchor, onClose, keys, onMoved, ref, className = '', ...panelProps } = props
  const ownRef = useRef<HTMLDivElement>(null)
  const panel = ref ?? ownRef
  const [position, setPosition] = useState<CSSProperties>({ opacity: 0 })
  const { side, align, gap, neededHeight } = placement

  useFocusReturn(panel)
  const onKeyDown = useKeyboardShortcuts(panel, { Escape: onClose, ...keys })
  useEffect(() => {
    const handleMouseDown = ({ target }: MouseEvent) => {
      const isOutside = [panel, anchor].every(({ current }) => !current?.contains(target as Node))
      if (isOutside) onClose()
    }
    document.addEventListener('mousedown', handleMouseDown, true)
    return () => document.removeEventListener('mousedown', handleMouseDown, true)
  }, [panel, anchor, onClose])

  useLayoutEffect(() => {
    const updatePosition = () => {
      if (!anchor.current || !avoid.current || !panel.current) return
      setPosition(calculatePosition(anchor.current, avoid.current, panel.current, { side, align, gap, neededHeight }))
    }
    const handleMove = (event: Event) => {
      if (event.type === 'scroll' && panel.current?.contains(event.target as Node)) return
      if (onMoved) onMoved()
      else updatePosition()
    }
    updatePosition()
    window.addEventListener('resize', handleMove)
    window.addEventListener('scroll', handleMove, true)
    return () => {
      window.removeEventListener('resize', handleMove)
      window.removeEventListener('scroll', handleMove, true)
    }
  }, [anchor, avoid, panel, side, align, gap, neededHeight, onMoved])

  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys bubble up from the panel's controls
    <div
      ref={panel}
      tabIndex={-1}
      data-floating=""
      {...panelProps}
      className={`${styles.floating} ${className}`}
      style={position}
      onKeyDown={(event) => {
        panelProps.onKeyDown?.(event)
        onKeyDown(event)
      }}
    />,
    // Rendered in `main`, which clips nothing, so that screen readers find the panel there.
    document.querySelector('main') ?? document.body,
  )
}

/** Minimum distance between the panel and the window's edges. */
const WINDOW_MARGIN_PX = 8

/** Places the panel above or below `avoid`, and aligns it with an edge of the anchor. */
function calculatePosition(
  anchor: HTMLElement,
  avoid: HTMLElement,
  panel: HTMLElement,
  { side, align, gap, neededHeight = panel.offsetHeight + gap }: PanelPlacement,
): CSSProperties {
  const { left, right, width } = anchor.getBoundingClientRect()
  const { top, bottom } = avoid.getBoundingClientRect()
  const spaceAbove = top - gap
  const spaceBelow = window.innerHeight - bottom - gap
  let isAbove = side === 'above'
  const [preferredSpace, otherSpace] = isAbove ? [spaceAbove, spaceBelow] : [spaceBelow, spaceAbove]
  if (neededHeight > preferredSpace + gap && otherSpace > preferredSpace) isAbove = !isAbove

  const isRightToLeft = getComputedStyle(anchor).direction === 'rtl'
  const distanceToRight = window.innerWidth - right
  const distanceToStart = isRightToLeft ? distanceToRight : left
  const distanceToEnd = isRightToLeft ? left : distanceToRight
  const clampToWindow = (distance: number) => {
    return Math.max(WINDOW_MARGIN_PX, Math.min(distance, window.innerWidth - panel.offsetWidth - WINDOW_MARGIN_PX))
  }
  const room = (isAbove ? spaceAbove : spaceBelow) - WINDOW_MARGIN_PX
  const sizes = { '--room': `${Math.max(0, room)}px`, '--anchor-width': `${width}px` }
  return {
    ...sizes,
    ...(isAbove ? { bottom: window.innerHeight - top + gap } : { top: bottom + gap }),
    ...(align === 'start'
      ? { insetInlineStart: clampToWindow(distanceToStart) }
      : { insetInlineEnd: clampToWindow(distanceToEnd) }),
  }
}
