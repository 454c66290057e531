import { type ReactNode, useRef, useState } from 'react'
import { FloatingPanel, Icon, type PanelPlacement } from '#window/controls'
import styles from './picker-button.module.css'
import { useButtonLabelProps } from './row'

const PANEL_PLACEMENT: PanelPlacement = { side: 'below', align: 'start', gap: 6 }

interface PickerButtonProps {
  /** The text on the button, which shows the current choice. */
  chosen: string
  /** Accessible name. Required outside of a `Row`, and for each of several controls in a row. */
  label?: string | undefined
  disabled?: boolean | undefined
  glyph?: ReactNode
  /** Whether the button shows only the icon, without the text. */
  compact?: boolean
  /** Whether the panel is part of the form, below the button. It then closes only with the button. */
  isInline?: boolean
  panelLabel: string
  panelClass?: string | undefined
  children: (close: () => void) => ReactNode
}

/** A button that shows the current choice, and opens a panel to change it. */
export function PickerButton(props: PickerButtonProps) {
  const { chosen, label, disabled, glyph, compact = false, isInline = false, panelLabel, panelClass, children } = props
  const button = useRef<HTMLButtonElement>(null)
  const [isOpen, setOpen] = useState(false)
  const labelProps = useButtonLabelProps(chosen, label)
  const close = () => setOpen(false)
  return (
    <>
      <button
        ref={button}
        type="button"
        {...labelProps}
        className={styles.button}
        title={isInline ? undefined : chosen}
        disabled={disabled}
        data-compact={compact || undefined}
        aria-haspopup={isInline ? undefined : 'dialog'}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {glyph}
        {!compact && <span className={styles.words}>{chosen}</span>}
        <Icon name="chevron-down" size={14} />
      </button>
      {isOpen && isInline && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset would need a legend and other styles
        <div role="group" aria-label={panelLabel} className={panelClass}>
          {children(close)}
        </div>
      )}
      {isOpen && !isInline && (
        <FloatingPanel
          anchor={button}
          placement={PANEL_PLACEMENT}
          role="dialog"
          aria-label={panelLabel}
          className={panelClass}
          onClose={close}
        >
          {children(close)}
        </FloatingPanel>
      )}
    </>
  )
}
