import { useRef } from 'react'
import { t } from '#i18n/translate'
import { Button } from './button'
import styles from './file-drop.module.css'
import { FileInput } from './file-input'
import { Icon } from './icon'
import { useFileDrop } from './use-file-drop'

interface FileDropProps {
  /** File types that the file picker offers. Dropped files can have any type, so `onFiles` has to validate them. */
  accept: string
  multiple?: boolean
  /** Label of the button that opens the file picker. */
  label: string
  hint?: string
  /** Called with at least one file, and with exactly one unless `multiple` is set. */
  onFiles: (files: File[]) => void
  disabled?: boolean
}

/** A drop zone for files, with a button that opens the file picker. */
export function FileDrop({ accept, multiple = false, label, hint, onFiles, disabled = false }: FileDropProps) {
  const input = useRef<HTMLInputElement>(null)
  // Also disabled within a disabled `fieldset`.
  const { isOver, dropTarget } = useFileDrop(handleFiles, (target) => disabled || target.matches('fieldset:disabled *'))

  function handleFiles(files: File[]) {
    const acceptedFiles = files.slice(0, multiple ? undefined : 1)
    if (acceptedFiles.length > 0) onFiles(acceptedFiles)
  }

  return (
    <div className={styles.drop} data-over={isOver || undefined} {...dropTarget}>
      <Icon name="send" size={18} />
      <Button variant="link" size="small" disabled={disabled} onClick={() => input.current?.click()}>
        {label}
      </Button>
      <FileInput ref={input} accept={accept} multiple={multiple} disabled={disabled} onFiles={handleFiles} />
      <span>{hint ?? t('or drop it here')}</span>
    </div>
  )
}
