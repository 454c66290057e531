import { useApp, useShopperState } from '../app-context'
import type { CardLook } from '../look/cards'
import type { Product } from '../service'
import { withoutPropagation } from './button'
import { Icon } from './icon'
import css from './product-card.module.css'

/** The diameter of the disc behind the heart in pixels, and the heart's size as a fraction of the disc. */
const HEART_SIZE = { disc: 32, share: 0.53 }

/** The wishlist button of a product card. */
export function CardWishlistButton({ product, look }: { product: Product; look: CardLook }) {
  const { shopper, texts } = useApp()
  const isOnWishlist = useShopperState().wishlist.includes(product.id)
  const { active: activeColor, hidden, position, style } = look.wishlist
  if (hidden) return null
  const discSize = Number(style.width ?? HEART_SIZE.disc)
  return (
    <button
      type="button"
      className={css.wish}
      data-position={position}
      aria-pressed={isOnWishlist}
      aria-label={texts(isOnWishlist ? 'product.unwishNamed' : 'product.wishNamed', { name: product.name })}
      style={{ ...style, color: (isOnWishlist && activeColor) || style.color }}
      onClick={withoutPropagation(() => shopper.toggleWish(product.id))}
    >
      <Icon name={isOnWishlist ? 'heart' : 'heart-outline'} size={Math.round(HEART_SIZE.share * discSize)} />
    </button>
  )
}
