import { type ReactNode, useId, useState } from 'react'
import { t } from '#i18n/translate'
import { Badge, Card, Switch } from '#window/controls'
import styles from './app-details.module.css'

interface SectionProps {
  title: string
  badge?: string
  note: string
  /** Adds a switch that hides the content, for images that most apps don't need. */
  optIn?: {
    label: string
    /** The text that replaces hidden content. */
    whenOff: string
    /** Whether the section has images. If so, the switch is disabled, since it would hide them. */
    hasContent: boolean
  }
  children: ReactNode
}

/** A group of image settings. With `optIn`, a switch shows or hides them on this page, without changing the app. */
export function Section({ title, badge, note, optIn, children }: SectionProps) {
  const switchId = useId()
  const isAlwaysOpen = optIn?.hasContent ?? true
  const [isOpen, setOpen] = useState(isAlwaysOpen)
  // Open the section when it gets an image later. It then stays open if the merchant removes that image.
  if (isAlwaysOpen && !isOpen) setOpen(true)

  return (
    <Card
      title={title}
      badge={badge && <Badge>{badge}</Badge>}
      text={note}
      action={
        optIn && (
          <span className={styles.optIn} title={isAlwaysOpen ? t('Remove its pictures to turn this off') : undefined}>
            <label htmlFor={switchId}>{optIn.label}</label>
            <Switch id={switchId} on={isOpen} disabled={isAlwaysOpen} onChange={setOpen} />
          </span>
        )
      }
    >
      {isOpen ? <div className={styles.content}>{children}</div> : <p className={styles.help}>{optIn?.whenOff}</p>}
    </Card>
  )
}
