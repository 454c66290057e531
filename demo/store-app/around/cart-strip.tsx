import { type App, useApp, useShopperState } from '../app-context'
import type { AppRoute } from '../app-routes'
import { recordOrEmpty } from '../look/saved-values'
import { Icon } from '../parts/icon'
import { getOfferSavings } from '../shop/offers'
import { getCartTotals, getPricedCartLines, type ShopperState } from '../shop/shopper'
import css from './strips.module.css'

/** The strip is hidden on pages that show the cart themselves or have their own buttons at the bottom. */
const PAGES_WITHOUT_STRIP = ['cart', 'checkout', 'productDetails']

export const hasCartStrip = ({ design }: App, { page }: AppRoute, cart: ShopperState['cart']): boolean =>
  recordOrEmpty(design.tabBar).cartAccessory === true && cart.length > 0 && !PAGES_WITHOUT_STRIP.includes(page)

/** A link to the cart above the tab bar, with the number of items and the total. */
export function CartStrip() {
  const { catalogue, go, texts } = useApp()
  const { cart } = useShopperState()
  if (!catalogue) return null
  const lines = getPricedCartLines(cart, catalogue)
  const { count, total } = getCartTotals(lines, getOfferSavings(lines, catalogue))
  return (
    <button type="button" className={css.strip} onClick={() => go({ page: 'cart' })}>
      <Icon name="bag-outline" size={22} />
      <span>
        <b className="type-price">{catalogue.money(total)}</b>
        <small>{count === 1 ? texts('cart.liveActivity.oneItem') : texts('cart.liveActivity.items', { count })}</small>
      </span>
      <strong>{texts('cart.viewCart')}</strong>
    </button>
  )
}
