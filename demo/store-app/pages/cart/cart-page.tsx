import type { CSSProperties } from 'react'
import { useApp, useHidden, useScreenLook, useShopper } from '../../app-context'
import { themedColor } from '../../look/palette'
import { numberOf, recordAt, recordOf, textOf } from '../../look/settings'
import { Button } from '../../parts/button'
import { EmptyState } from '../../parts/empty-state'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { Quantity } from '../../parts/quantity'
import { PageBlocks, Slot } from '../../parts/slot'
import { discountOf, isSoldOut } from '../../shop/catalogue'
import { type PricedLine, pricedLines, totalsOf } from '../../shop/shopper'
import css from './cart-page.module.css'

export function CartPage() {
  const { catalogue, go, navigation, texts } = useApp()
  const { cart } = useShopper()
  if (!catalogue) return <ProductRow products={undefined} />
  const lines = pricedLines(cart, catalogue)
  if (lines.length === 0) {
    return (
      <>
        <EmptyState
          icon="bag-outline"
          title={texts('cart.empty')}
          body={texts('cart.addSomeItems')}
          action={{ label: texts('common.continueShopping'), act: () => go({ page: 'home' }) }}
        />
        <Slot name="empty" />
        <Rails inCart={[]} />
        <PageBlocks />
      </>
    )
  }
  const { total, saved } = totalsOf(lines)
  return (
    <div className={css.page}>
      <Slot name="top" />
      <Slot name="aboveItems" />
      <Lines lines={lines} />
      <Slot name="belowItems" />
      <Rails inCart={lines.map(({ productId }) => productId)} />
      <PageBlocks />
      <Slot name="bottom" />
      <footer className={css.total}>
        <Slot name="aboveTotals" />
        {saved > 0 && <p className={css.saved}>{texts('cart.youAreSaving', { amount: catalogue.money(saved) })}</p>}
        <p>
          {texts('cart.total')}
          <b className="type-price">{catalogue.money(total)}</b>
        </p>
        <Button onClick={() => navigation.open({ page: 'checkout' })}>{texts('cart.checkout')}</Button>
      </footer>
    </div>
  )
}

function Lines({ lines }: { lines: PricedLine[] }) {
  const { catalogue, go, isDark, shopper, texts } = useApp()
  const isHidden = useHidden()
  const card = recordOf(useScreenLook().itemCard)
  const style: CSSProperties = {
    borderRadius: numberOf(card.radius, 0, 28),
    borderWidth: numberOf(card.borderWidth, 0, 3),
    borderColor: themedColor(card.borderColor, isDark),
    backgroundColor: themedColor(card.backgroundColor, isDark),
  }
  const size = numberOf(card.imageSize, 44, 120) ?? 84
  return (
    <ul className={css.lines} style={{ gap: numberOf(card.spacing, 0, 24) }}>
      {lines.map((line) => (
        <li key={`${line.productId}-${line.variationId}`} style={style}>
          <button
            type="button"
            aria-label={line.product.name}
            onClick={() => go({ page: 'productDetails', id: line.productId })}
          >
            <Picture
              src={line.product.images[0]?.src}
              style={{ width: size, height: size, borderRadius: numberOf(card.imageRadius, 0, 24) ?? 12 }}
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
                size="small"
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

/** What else might go into the cart. */
function Rails({ inCart }: { inCart: string[] }) {
  const { catalogue, texts } = useApp()
  const { wishlist } = useShopper()
  const isHidden = useHidden()
  const look = recordOf(useScreenLook().sections)
  const open = (catalogue?.products ?? []).filter((product) => !inCart.includes(product.id) && !isSoldOut(product))
  const rails = [
    {
      id: 'deals',
      element: 'offerProducts',
      title: texts('cart.dealsYouMightLike'),
      products: open.filter((product) => discountOf(product) > 0),
    },
    {
      id: 'wishlist',
      element: 'quickBuyWishlist',
      title: texts('cart.fromYourWishlist'),
      products: open.filter((product) => wishlist.includes(product.id)),
    },
  ]
  return rails.map(({ id, element, title, products }) => {
    const rail = recordAt(look, id)
    if (products.length === 0 || rail.show === false || isHidden(element)) return null
    return (
      <section key={id} className={css.rail}>
        <h2 className="type-heading">{textOf(rail.title) || title}</h2>
        <ProductRow products={products.slice(0, Math.round(numberOf(rail.limit, 2, 12) ?? 10))} />
      </section>
    )
  })
}
