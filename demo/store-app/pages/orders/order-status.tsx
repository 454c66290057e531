import { useApp } from '../../app-context'
import { keptReadable, themedColor } from '../../look/palette'
import { recordAt, textOf } from '../../look/settings'
import { Icon } from '../../parts/icon'
import type { Order } from '../../shop/shopper'
import css from './order-status.module.css'

export const STATUSES = {
  processing: { label: 'Being packed', icon: 'cube-outline', color: 'var(--accent)' },
  shipped: { label: 'On its way', icon: 'car-outline', color: 'var(--primary)' },
  completed: { label: 'Delivered', icon: 'checkmark-circle-outline', color: 'var(--success)' },
} satisfies Record<Order['status'], { label: string; icon: string; color: string }>

/** An order's status in the colour and with the icon that the design gives it. */
export function useStatusLook(status: Order['status']) {
  const { design, isDark, theme } = useApp()
  const look = recordAt(design, 'orderStatus', status)
  const usual = STATUSES[status]
  const color = themedColor(look.color, isDark)
  return {
    label: usual.label,
    icon: textOf(look.icon) || usual.icon,
    color: color ? keptReadable(color, textOf(recordAt(theme, 'theme', 'colors').card)) : usual.color,
  }
}

export function StatusChip({ status }: { status: Order['status'] }) {
  const { label, icon, color } = useStatusLook(status)
  return (
    <span className={css.chip} style={{ color }}>
      <Icon name={icon} size={14} />
      {label}
    </span>
  )
}
