import type { CSSProperties, MouseEvent } from 'react'
import { useApp, useShopperState } from '../app-context'
import type { CardDensity, CardLook } from '../look/cards'
import type { Product } from '../service'
import { isSoldOut } from '../shop/catalogue'
import { Button, withoutPropagation } from './button'
import { Icon } from './icon'
import css from './product-card.module.css'
import { QuantityControl } from './quantity'

interface AddToCartProps {
  product: Product
  look: CardLook
  density: CardDensity
}

/**
 * The cart button of a product card. Once the product is in the cart, a quantity control replaces the button; if the
 * design turns that off, the button opens the cart.
 */
export function AddToCartButton({ product, look, density }: AddToCartProps) {
  const { go, notify, quickView, shopper, texts } = useApp()
  const line = useShopperState().cart.find(({ productId }) => productId === product.id)
  const hasOptions = product.type !== 'simple'
  const isInCart = line !== undefined && !hasOptions
  if (isSoldOut(product)) return null
  const growsIntoQuantity = look.shows('quantity') && look.corner?.grows !== false
  if (isInCart && growsIntoQuantity) {
    return (
      <CartQuantity
        name={product.name}
        look={look}
        density={density}
        quantity={line.quantity}
        onChange={(quantity) => shopper.setQuantity(line, quantity)}
      />
    )
  }
  const onClick = withoutPropagation(() => {
    if (hasOptions) return quickView(product)
    if (line) return go({ page: 'cart' })
    shopper.add(product.id)
    notify(texts('cart.added'), { label: texts('cart.viewCart'), route: { page: 'cart' } })
  })
  if (look.corner) {
    return (
      <CornerButton name={product.name} corner={look.corner} density={density} isInCart={isInCart} onClick={onClick} />
    )
  }
  const buyLabelKey = hasOptions ? 'product.btnSelectOptions' : 'product.addToCart'
  const label = texts(isInCart ? 'product.btnGoToCart' : buyLabelKey)
  // With four cards in a row, the button only has room for an icon.
  return (
    <Button look={look.button} className={css.full} aria-label={`${label}: ${product.name}`} onClick={onClick}>
      {density === 'tight' ? <Icon name="bag-add-outline" size={16} /> : <span className={css.act}>{label}</span>}
    </Button>
  )
}

type CornerButtonLook = NonNullable<CardLook['corner']>

const getCornerProps = (corner: CornerButtonLook, density: CardDensity) => ({
  className: css.corner,
  'data-place': corner.position,
  'data-glass': corner.isGlass || undefined,
  style: { '--add': `min(${corner.size(density)}px, 33cqw)` } as CSSProperties,
})

interface CartQuantityProps extends Omit<AddToCartProps, 'product'> {
  name: string
  quantity: number
  onChange: (quantity: number) => void
}

/** The quantity control that replaces the cart button, in the style of that button. */
function CartQuantity({ look: { corner }, density, ...quantityProps }: CartQuantityProps) {
  if (!corner) {
    return (
      <span className={css.full}>
        <QuantityControl canRemove size={34} {...quantityProps} />
      </span>
    )
  }
  const { backgroundColor, color } = corner.style
  const style = {
    '--quantity-fill': corner.isGlass ? 'transparent' : (backgroundColor ?? 'var(--primary)'),
    '--quantity-text': color ?? (corner.isGlass ? undefined : 'var(--on-primary)'),
    '--quantity-border': 'transparent',
  } as CSSProperties
  const size = corner.size(density) - 2 // without the control's border
  return (
    <span {...getCornerProps(corner, density)}>
      <QuantityControl canRemove size={size} style={style} {...quantityProps} />
    </span>
  )
}

interface CornerButtonProps {
  name: string
  corner: CornerButtonLook
  density: CardDensity
  isInCart: boolean
  onClick: (event: MouseEvent) => void
}

function CornerButton({ name, corner, density, isInCart, onClick }: CornerButtonProps) {
  const { texts } = useApp()
  const label = density === 'tight' ? undefined : corner.label
  return (
    <span {...getCornerProps(corner, density)}>
      <button
        type="button"
        className={css.add}
        data-label={label || undefined}
        style={corner.style}
        aria-label={`${texts('product.addToCart')}: ${name}`}
        onClick={onClick}
      >
        <Icon name={isInCart ? 'checkmark' : corner.icon} size={Math.round(corner.size(density) * 0.52)} />
        {label}
      </button>
    </span>
  )
}
