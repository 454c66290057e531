import { useApp, useShopperState } from '../../app-context'
import { Icon } from '../../parts/icon'
import type { Product } from '../../service'
import css from './wish-button.module.css'

/** The wishlist button of a product, beside its name or over its picture. */
export function WishlistButton({ product, isOnPicture }: { product: Product; isOnPicture?: boolean }) {
  const { shopper, texts } = useApp()
  const isOnWishlist = useShopperState().wishlist.includes(product.id)
  return (
    <button
      type="button"
      className={css.wish}
      data-over={isOnPicture}
      aria-pressed={isOnWishlist}
      aria-label={texts(isOnWishlist ? 'product.unwish' : 'product.wish')}
      onClick={() => shopper.toggleWish(product.id)}
    >
      <Icon name={isOnWishlist ? 'heart' : 'heart-outline'} size={isOnPicture ? 21 : 24} />
    </button>
  )
}
