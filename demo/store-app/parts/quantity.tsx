import type { CSSProperties } from 'react'
import { useApp } from '../app-context'
import { Icon } from './icon'
import css from './quantity.module.css'

interface QuantityControlProps {
  quantity: number
  /** The name of the product, for screen readers. */
  name: string
  onChange: (quantity: number) => void
  kind?: 'stepper' | 'pill' | 'minimal'
  /** Whether going below 1 removes the product from the cart. */
  canRemove?: boolean
  /** The height of the buttons, in CSS pixels. */
  size?: number
  /** Colours, as CSS variables such as `--quantity-fill`. */
  style?: CSSProperties
}

export function QuantityControl({
  quantity,
  name,
  onChange,
  kind = 'pill',
  canRemove,
  size = 38,
  style,
}: QuantityControlProps) {
  const { texts } = useApp()
  const iconSize = Math.round(size * 0.46)
  return (
    <span className={css.quantity} data-kind={kind} style={{ '--size': `${size}px`, ...style } as CSSProperties}>
      <button
        type="button"
        aria-label={texts('product.oneLess', { name })}
        disabled={!canRemove && quantity <= 1}
        onClick={() => onChange(quantity - 1)}
      >
        <Icon name={canRemove && quantity === 1 ? 'trash-outline' : 'remove'} size={iconSize} />
      </button>
      <output aria-label={texts('product.numberOf', { name })}>{quantity}</output>
      <button type="button" aria-label={texts('product.oneMore', { name })} onClick={() => onChange(quantity + 1)}>
        <Icon name="add" size={iconSize} />
      </button>
    </span>
  )
}
