import type { CSSProperties } from 'react'
import { useApp, useIsElementHidden, useScreenLook, useShopperState } from '../../app-context'
import { resolveThemedColor } from '../../look/palette'
import { parseNumber, recordOrEmpty } from '../../look/saved-values'
import { Button } from '../../parts/button'
import { EmptyState } from '../../parts/empty-state'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { QuantityControl } from '../../parts/quantity'
import { PageSections, SectionSlot } from '../../parts/slot'
import { getOfferSavings, offerProgress } from '../../shop/offers'
import { getCartTotals, getPricedCartLines, type PricedCartLine } from '../../shop/shopper'
import { findNextOffer, NextOfferProgress, OffersPanel } from './cart-offers'
import css from './cart-page.module.css'
import { CartRecommendations } from './cart-rails'

export function CartPage() {
  const { catalogue, go, navigation, texts } = useApp()
  const { cart } = useShopperState()
  const isHidden = useIsElementHidden()
  const sections = recordOrEmpty(useScreenLook().sections)
  if (!catalogue) return <ProductRow products={undefined} />
  const lines = getPricedCartLines(cart, catalogue)
  if (lines.length === 0) {
    return (
      <>
        <SectionSlot name="top" />
        <EmptyState
          icon="bag-outline"
          title={texts('cart.empty')}
          body={texts('cart.addSomeItems')}
          action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
        />
        <SectionSlot name="empty" />
        <CartRecommendations inCart={[]} />
        <PageSections />
        <SectionSlot name="bottom" />
      </>
    )
  }
  const offers = offerProgress(lines, catalogue)
  const { total, saved } = getCartTotals(lines, getOfferSavings(lines, catalogue))
  const isVisible = (section: string, element: string) => sections[section] !== false && !isHidden(element)
  const nextOffer = isVisible('offerProgress', 'offerProgress') ? findNextOffer(offers) : undefined
  const hasOtherOffers = offers.some((offer) => offer !== nextOffer)
  return (
    <div className={css.page}>
      <SectionSlot name="top" />
      <SectionSlot name="aboveItems" />
      <CartLines lines={lines} />
      <SectionSlot name="belowItems" />
      {nextOffer && <NextOfferProgress next={nextOffer} />}
      {isVisible('offers', 'cartOffers') && hasOtherOffers && <OffersPanel offers={offers} />}
      <CartRecommendations inCart={lines.map(({ product }) => product)} />
      <PageSections />
      <SectionSlot name="bottom" />
      <footer className={css.total}>
        <SectionSlot name="aboveTotals" />
        {saved > 0 && <p className={css.saved}>{texts('cart.youAreSaving', { amount: catalogue.money(saved) })}</p>}
        <p>
          {texts('cart.total')}
          <b className="type-price">{catalogue.money(total)}</b>
        </p>
        <Button isLocked onClick={() => navigation.open({ page: 'checkout' })}>
          {texts('cart.checkout')}
        </Button>
      </footer>
    </div>
  )
}

function CartLines({ lines }: { lines: PricedCartLine[] }) {
  const { catalogue, go, isDark, shopper, texts } = useApp()
  const isHidden = useIsElementHidden()
  const card = recordOrEmpty(useScreenLook().itemCard)
  const style: CSSProperties = {
    borderRadius: parseNumber(card.radius),
    borderWidth: parseNumber(card.borderWidth),
    borderColor: resolveThemedColor(card.borderColor, isDark),
    backgroundColor: resolveThemedColor(card.backgroundColor, isDark),
  }
  const size = parseNumber(card.imageSize) ?? 84
  return (
    <ul className={css.lines} style={{ gap: parseNumber(card.spacing) }}>
      {lines.map((line) => (
        <li key={`${line.productId}-${line.variationId}`} style={style}>
          <button
            type="button"
            aria-label={line.product.name}
            onClick={() => go({ page: 'productDetails', id: line.productId })}
          >
            <Picture
              src={line.product.images[0]?.src}
              style={{ width: size, height: size, borderRadius: parseNumber(card.imageRadius) ?? 12 }}
            />
          </button>
          <div className={css.words}>
            <strong>{line.product.name}</strong>
            {line.choice && <small>{line.choice}</small>}
            <span className="type-price">
              {catalogue?.money(line.price * line.quantity)}
              {line.oldPrice && <s>{catalogue?.money(line.oldPrice * line.quantity)}</s>}
            </span>
            <div className={css.tools}>
              <QuantityControl
                size={30}
                canRemove
                name={line.product.name}
                quantity={line.quantity}
                onChange={(quantity) => shopper.setQuantity(line, quantity)}
              />
              {!isHidden('moveToWishlist') && (
                <button
                  type="button"
                  onClick={() => {
                    if (!shopper.state().wishlist.includes(line.productId)) shopper.toggleWish(line.productId)
                    shopper.setQuantity(line, 0)
                  }}
                >
                  {texts('cart.moveToWishlist')}
                </button>
              )}
            </div>
          </div>
        </li>
      ))}
    </ul>
  )
}
