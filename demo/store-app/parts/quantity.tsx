import { Icon } from './icon'
import css from './quantity.module.css'

interface QuantityProps {
  quantity: number
  /** What is counted, for those who hear the page. */
  name: string
  onChange: (quantity: number) => void
  size?: 'small' | 'normal'
}

export function Quantity({ quantity, name, onChange, size = 'normal' }: QuantityProps) {
  return (
    <span className={css.quantity} data-size={size}>
      <button type="button" aria-label={`One ${name} less`} onClick={() => onChange(quantity - 1)}>
        <Icon
          name={quantity === 1 && size === 'small' ? 'trash-outline' : 'remove'}
          size={size === 'small' ? 14 : 18}
        />
      </button>
      <output aria-label={`Number of ${name}`}>{quantity}</output>
      <button type="button" aria-label={`One ${name} more`} onClick={() => onChange(quantity + 1)}>
        <Icon name="add" size={size === 'small' ? 14 : 18} />
      </button>
    </span>
  )
}
