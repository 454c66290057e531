import { type ReactNode, useState } from 'react'
import { Badge, Card, Switch } from '../../controls'
import { t } from '../../i18n/translate'
import styles from './app-details.module.css'

interface SectionProps {
  title: string
  badge?: string
  note: string
  /** For what most apps do without. */
  optIn?: {
    /** Names the switch. */
    label: string
    /** Stands in place of the content. */
    whenOff: string
    /** It can't be closed then: no picture is ever hidden from the merchant. */
    holdsSomething: boolean
    onClose?: () => void
  }
  children: ReactNode
}

/** Pictures that belong together. Its switch only opens and closes it here. */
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
