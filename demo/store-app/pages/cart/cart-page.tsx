import type { CSSProperties } from 'react'
import { useApp, useIsHidden, useScreenLook, useShopper } from '../../app-context'
import { themedColor } from '../../look/palette'
import { numberOf, recordOr } from '../../look/saved-values'
import { Button } from '../../parts/button'
import { EmptyState } from '../../parts/empty-state'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { Quantity } from '../../parts/quantity'
import { PageBlocks, Slot } from '../../parts/slot'
import { offerProgress, savedByOffers } from '../../shop/offers'
import { type PricedLine, pricedLines, totalsOf } from '../../shop/shopper'
import { NextOffer, nextOffer, OffersPanel } from './cart-offers'
import css from './cart-page.module.css'
import { CartRails } from './cart-rails'

export function CartPage() {
  const { catalogue, go, navigation, texts } = useApp()
  const { cart } = useShopper()
  const isHidden = useIsHidden()
  const sections = recordOr(useScreenLook().sections)
  if (!catalogue) return <ProductRow products={undefined} />
  const lines = pricedLines(cart, catalogue)
  if (lines.length === 0) {
    return (
      <>
        <Slot name="top" />
        <EmptyState
          icon="bag-outline"
          title={texts('cart.empty')}
          body={texts('cart.addSomeItems')}
          action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
        />
        <Slot name="empty" />
        <CartRails inCart={[]} />
        <PageBlocks />
        <Slot name="bottom" />
      </>
    )
  }
  const offers = offerProgress(lines, catalogue)
  const { total, saved } = totalsOf(lines, savedByOffers(lines, catalogue))
  const shows = (section: string, element: string) => sections[section] !== false && !isHidden(element)
  const next = shows('offerProgress', 'offerProgress') ? nextOffer(offers) : undefined
  return (
    <div className={css.page}>
      <Slot name="top" />
      <Slot name="aboveItems" />
      <CartLines lines={lines} />
      <Slot name="belowItems" />
      {next && <NextOffer next={next} />}
      {shows('offers', 'cartOffers') && offers.length > (next ? 1 : 0) && <OffersPanel offers={offers} />}
      <CartRails inCart={lines.map(({ product }) => product)} />
      <PageBlocks />
      <Slot name="bottom" />
      <footer className={css.total}>
        <Slot name="aboveTotals" />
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

function CartLines({ lines }: { lines: PricedLine[] }) {
  const { catalogue, go, isDark, shopper, texts } = useApp()
  const isHidden = useIsHidden()
  const card = recordOr(useScreenLook().itemCard)
  const style: CSSProperties = {
    borderRadius: numberOf(card.radius),
    borderWidth: numberOf(card.borderWidth),
    borderColor: themedColor(card.borderColor, isDark),
    backgroundColor: themedColor(card.backgroundColor, isDark),
  }
  const size = numberOf(card.imageSize) ?? 84
  return (
    <ul className={css.lines} style={{ gap: numberOf(card.spacing) }}>
      {lines.map((line) => (
        <li key={`${line.productId}-${line.variationId}`} style={style}>
          <button
            type="button"
            aria-label={line.product.name}
            onClick={() => go({ page: 'productDetails', id: line.productId })}
          >
            <Picture
              src={line.product.images[0]?.src}
              style={{ width: size, height: size, borderRadius: numberOf(card.imageRadius) ?? 12 }}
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
              <Quantity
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
