import { t } from '#i18n/translate'
import styles from './option-control.module.css'

interface MissingSettingNoteProps {
  /** The translated name of the setting that is missing. */
  setting: string
  className?: string
}

/** Shows which setting has to be filled in before a change can be saved. */
export function MissingSettingNote({ setting, className = styles.waiting }: MissingSettingNoteProps) {
  return (
    <p role="status" className={className}>
      {t('This will be saved once you fill in “{setting}”.', { setting })}
    </p>
  )
}
