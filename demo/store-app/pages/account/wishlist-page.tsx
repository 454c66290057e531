/*
 * Renders the shopper's wishlist: the stored ids are turned into products through the catalogue
 * and shown in a grid, with an optional count, a clear button and a panel of stock alerts. A
 * wishlist without products gets an empty state with a link to the categories instead. Both
 * branches show the same panel, which gets its alerts from the shopper state and its candidates
 * for new alerts from the products passed in.
 */
import { useApp, useIsElementHidden, useShopperState } from '../../app-context'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { ProductGrid } from '../../parts/product-grid'
import { PageSections, SectionSlot } from '../../parts/slot'
import type { Product } from '../../service'
import { isSoldOut } from '../../shop/catalogue'
import css from './wishlist-page.module.css'

export function WishlistPage() {
  const { catalogue, go, shopper, texts } = useApp()
  const { wishlist } = useShopperState()
  const isHidden = useIsElementHidden()
  // Stays undefined until the catalogue is there. The length check below then fails, so a wishlist
  // that is still loading reaches the grid as undefined instead of being reported as empty.
  const products = catalogue?.productsById(wishlist)
  if (products?.length === 0) {
    const browseAction = { label: texts('wishlist.browseProducts'), onClick: () => go({ page: 'categories' }) }
    return (
      <>
        <SectionSlot name="top" />
        <EmptyState
          icon="heart-outline"
          title={texts('wishlist.empty')}
          body={texts('wishlist.emptySubtitle')}
          action={isHidden('emptyBrowseButton') ? undefined : browseAction}
        />
        <SectionSlot name="empty" />
        {!isHidden('backInStock') && <StockAlerts wishlistProducts={[]} />}
        <PageSections />
        <SectionSlot name="bottom" />
      </>
    )
  }
  // Counts the stored ids, so the number is available before the catalogue is.
  const count = wishlist.length
  return (
    <>
      <SectionSlot name="top" />
      <div className={css.tools}>
        {!isHidden('itemCount') && (
          <span>{texts(count === 1 ? 'search.productCount' : 'search.productCountPlural', { count })}</span>
        )}
        {!isHidden('clearAll') && (
          <button type="button" onClick={shopper.clearWishlist}>
            {texts('common.clearAll')}
          </button>
        )}
      </div>
      {!isHidden('backInStock') && <StockAlerts wishlistProducts={products ?? []} />}
      <SectionSlot name="aboveItems" />
      <ProductGrid products={products} />
      <PageSections />
      <SectionSlot name="bottom" />
    </>
  )
}

/** Lists the shopper's back-in-stock alerts, and offers alerts for sold-out products on the wishlist. */
function StockAlerts({ wishlistProducts }: { wishlistProducts: readonly Product[] }) {
  const { catalogue, shopper, texts } = useApp()
  const { alerts } = useShopperState()
  const alertProducts = catalogue?.productsById(alerts) ?? []
  // Products that already have an alert are left out. With sold-out products A and B and an alert
  // for A, the button asks for B alone; once both have alerts, the button disappears.
  const soldOut = wishlistProducts.filter((product) => isSoldOut(product) && !alerts.includes(product.id))
  return (
    <section className={css.alerts}>
      <Icon name="notifications-outline" size={20} />
      <span>
        <b>{texts('wishlist.backInStockAlerts')}</b>
        <small>{alertProducts.map(({ name }) => name).join(', ') || texts('product.willNotifyYou')}</small>
      </span>
      {soldOut[0] && (
        <button type="button" onClick={() => shopper.awaitProducts(soldOut.map(({ id }) => id))}>
          {texts('product.notifyMe')}
        </button>
      )}
    </section>
  )
}
