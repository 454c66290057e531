import type { ButtonHTMLAttributes } from 'react'
import { Icon, type IconName } from '#window/controls'
import styles from './preview-bar.module.css'

interface PreviewBarButtonProps extends Omit<ButtonHTMLAttributes<HTMLButtonElement>, 'children'> {
  icon: IconName
  /** Visible only to screen readers when the toolbar is narrow. */
  label: string
}

export function PreviewBarButton({ icon, label, title = label, ...rest }: PreviewBarButtonProps) {
  return (
    <button type="button" className={styles.button} title={title} {...rest}>
      <Icon name={icon} size={15} />
      <span className={styles.words}>{label}</span>
    </button>
  )
}
