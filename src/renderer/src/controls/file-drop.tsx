import { t } from '../i18n/translate'
import { Button } from './button'
import styles from './file-drop.module.css'
import { Icon } from './icon'
import { pickFiles } from './pick-files'
import { useFileDrop } from './use-file-drop'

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
  // A form that rests has its fields rest too.
  const { isOver, dropTarget } = useFileDrop(take, (target) => disabled || target.matches('fieldset:disabled *'))

  function take(files: Iterable<File>) {
    const taken = [...files].slice(0, multiple ? undefined : 1)
    if (taken.length > 0) onFiles(taken)
  }

  return (
    <div className={styles.drop} data-over={isOver || undefined} {...dropTarget}>
      <Icon name="send" size={18} />
      <Button size="small" disabled={disabled} onClick={async () => take(await pickFiles(accept, { multiple }))}>
        {label}
      </Button>
      <span>{hint ?? t('or drop it here')}</span>
    </div>
  )
}
