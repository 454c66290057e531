import { type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import { Badge, Card, Switch } from '#window/controls'
import styles from './app-details.module.css'

interface SectionProps {
  title: string
  badge?: string
  note: string
  /** Adds a switch that hides the content, for things that most apps don't need. */
  optIn?: {
    label: string
    /** Shown in place of the content. */
    whenOff: string
    /** Whether there are pictures in the section. It can't be switched off then, which would hide them. */
    holdsSomething: boolean
    onClose?: () => void
  }
  children: ReactNode
}

/** A group of pictures. Its switch only shows or hides them on this page. */
export function Section({ title, badge, note, optIn, children }: SectionProps) {
  const isHeld = optIn?.holdsSomething ?? true
  const [isOpen, setOpen] = useState(isHeld)
  if (isHeld && !isOpen) setOpen(true)

  function turn(on: boolean) {
    setOpen(on)
    if (!on) optIn?.onClose?.()
  }

  return (
    <Card
      title={title}
      badge={badge && <Badge>{badge}</Badge>}
      text={note}
      action={
        optIn && (
          <span title={isHeld ? t('Remove its pictures to turn this off') : undefined}>
            <Switch label={optIn.label} on={isOpen} disabled={isHeld} onChange={turn} />
          </span>
        )
      }
    >
      {isOpen ? <div className={styles.content}>{children}</div> : <p className={styles.help}>{optIn?.whenOff}</p>}
    </Card>
  )
}
