import type { ComponentProps } from 'react'
import { Button } from '#window/controls'
import styles from './page-bar-button.module.css'

interface PageBarButtonProps extends Omit<ComponentProps<typeof Button>, 'children'> {
  label: string
}

export function PageBarButton({ label, ...buttonProps }: PageBarButtonProps) {
  return (
    <Button variant="quiet" size="small" data-bar-action="" className={styles.action} {...buttonProps}>
      <span className={styles.words}>{label}</span>
    </Button>
  )
}
