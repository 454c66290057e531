import type { ComponentProps } from 'react'
import { Button } from '#window/controls'
import styles from './page-bar-button.module.css'

interface BarActionProps extends Omit<ComponentProps<typeof Button>, 'children'> {
  label: string
}

export function PageBarButton({ label, ...button }: BarActionProps) {
  return (
    <Button variant="quiet" size="small" data-bar-action="" className={styles.action} {...button}>
      <span className={styles.words}>{label}</span>
    </Button>
  )
}
