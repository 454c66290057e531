import { type ReactNode, useEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import { useApp } from '../app-context'
import { Icon } from './icon'
import css from './sheet.module.css'

interface BottomSheetProps {
  title: string
  /** Leaves out the title, for content that has its own. The close button is placed over the content. */
  isBare?: boolean
  onClose: () => void
  children: ReactNode
}

/** A bottom sheet, which closes with Escape or a tap outside. */
export function BottomSheet({ title, isBare, onClose, children }: BottomSheetProps) {
  const { texts } = useApp()
  const panel = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const previousFocus = document.activeElement as HTMLElement | null
    panel.current?.focus({ preventScroll: true })
    return () => previousFocus?.focus({ preventScroll: true })
  }, [])
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => event.key === 'Escape' && onClose()
    window.addEventListener('keydown', onKeyDown)
    return () => window.removeEventListener('keydown', onKeyDown)
  }, [onClose])
  return createPortal(
    <div className={css.shade} onPointerDown={(event) => event.target === event.currentTarget && onClose()}>
      <div ref={panel} className={css.sheet} role="dialog" aria-modal="true" aria-label={title} tabIndex={-1}>
        {/* Sticky elements need a container as high as the whole content. */}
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
