import { type ReactNode, useEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { useApp } from '../app-context'
import { Icon } from './icon'
import css from './sheet.module.css'

interface SheetProps {
  title: string
  /** Whether the content has a title of its own, with the close button over it. */
  isBare?: boolean
  onClose: () => void
  children: ReactNode
}

/** A panel at the bottom of the screen. Escape or a tap outside closes it. */
export function Sheet({ title, isBare, onClose, children }: SheetProps) {
  const { texts } = useApp()
  const panel = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const before = document.activeElement as HTMLElement | null
    panel.current?.focus({ preventScroll: true })
    return () => before?.focus({ preventScroll: true })
  }, [])
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => event.key === 'Escape' && onClose()
    window.addEventListener('keydown', onKey)
    return () => window.removeEventListener('keydown', onKey)
  }, [onClose])
  return createPortal(
    <div className={css.shade} onPointerDown={(event) => event.target === event.currentTarget && onClose()}>
      <div ref={panel} className={css.sheet} role="dialog" aria-modal="true" aria-label={title} tabIndex={-1}>
        {/* What sticks to an edge of the sheet needs a box as long as all that it holds. */}
        <div className={css.content}>
          <header data-bare={isBare}>
            {!isBare && <h2 className="type-heading">{title}</h2>}
            <button type="button" aria-label={texts('common.close')} onClick={onClose}>
              <Icon name="close" size={22} />
            </button>
          </header>
          {children}
        </div>
      </div>
    </div>,
    document.getElementById('overlays') ?? document.body,
  )
}
