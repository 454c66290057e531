import type { ButtonHTMLAttributes, Ref } from 'react'
import { Icon, type IconName } from '#window/controls'
import styles from './preview-bar.module.css'

interface BarButtonProps extends Omit<ButtonHTMLAttributes<HTMLButtonElement>, 'children'> {
  icon: IconName
  /** Only for screen readers when the bar is narrow. */
  label: string
  ref?: Ref<HTMLButtonElement>
}

/** A button of the preview's bar. */
export function BarButton({ icon, label, title = label, ...rest }: BarButtonProps) {
  return (
    <button type="button" className={styles.button} title={title} {...rest}>
      <Icon name={icon} size={15} />
      <span className={styles.words}>{label}</span>
    </button>
  )
}
