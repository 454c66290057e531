import { type DragEvent, useState } from 'react'
import { t } from '../i18n/translate'
import { Button } from './button'
import styles from './file-drop.module.css'
import { Icon } from './icon'
import { pickFiles } from './pick-files'

interface FileDropProps {
  /** Which files the chooser offers. Dropped files can be of any kind: whoever gets them looks. */
  accept: string
  multiple?: boolean
  /** What the button says that opens the chooser. */
  label: string
  hint?: string
  /** At least one file, and one at most without `multiple`. */
  onFiles: (files: File[]) => void
  disabled?: boolean
}

/** Takes files from the chooser, or dropped on it. */
export function FileDrop({ accept, multiple = false, label, hint, onFiles, disabled = false }: FileDropProps) {
  const [isOver, setOver] = useState(false)

  function take(files: Iterable<File>) {
    const taken = [...files].slice(0, multiple ? undefined : 1)
    if (taken.length > 0) onFiles(taken)
  }

  /** A form that rests has its fields rest too. */
  const rests = ({ currentTarget }: DragEvent) => disabled || currentTarget.matches('fieldset:disabled *')

  function onDragOver(event: DragEvent) {
    if (!event.dataTransfer.types.includes('Files')) return
    // Without this the browser opens the file in place of the window.
    event.preventDefault()
    setOver(!rests(event))
  }

  function onDrop(event: DragEvent) {
    event.preventDefault()
    setOver(false)
    if (!rests(event)) take(event.dataTransfer.files)
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the button does the same by hand
    <div
      className={styles.drop}
      data-over={isOver || undefined}
      onDragOver={onDragOver}
      onDragLeave={() => setOver(false)}
      onDrop={onDrop}
    >
      <Icon name="send" size={18} />
      <Button size="small" disabled={disabled} onClick={async () => take(await pickFiles(accept, { multiple }))}>
        {label}
      </Button>
      <span>{hint ?? t('or drop it here')}</span>
    </div>
  )
}
