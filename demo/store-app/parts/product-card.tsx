import { createContext, type MouseEvent, useContext, useState } from 'react'
import { useApp, useShopper } from '../app-context'
import type { CardLayout, CardLook } from '../look/cards'
import { cardLook } from '../look/cards'
import type { Product } from '../service'
import { discountOf, isNew, isSoldOut, oldPriceOf } from '../shop/catalogue'
import { Button } from './button'
import { Icon } from './icon'
import { OptionSheet } from './options'
import { Picture } from './picture'
import css from './product-card.module.css'
import { Quantity } from './quantity'
import { Rating } from './rating'

/** Words that lie over the picture need a tall one. */
const OVERLAY_RATIO = 0.72

export const CardLookContext = createContext<CardLook>(cardLook({}))

interface ProductCardProps {
  product: Product
  /** A section's own card design, over that of the app. */
  layout?: CardLayout
  showRating?: boolean
  /** Its place in the row, for cards that come in one after the other. */
  index?: number
}

export function ProductCard({ product, layout, showRating = true, index = 0 }: ProductCardProps) {
  const look = useContext(CardLookContext)
  const { catalogue, go } = useApp()
  const [isChoosing, setChoosing] = useState(false)
  const isOverlay = (layout ?? look.layout) === 'overlay'
  const open = () => go({ page: 'productDetails', id: product.id })
  const [title, label, description] = [look.word('title'), look.word('label'), look.word('description')]
  const add = look.shows('addButton') && <AddToCart product={product} look={look} onChoose={() => setChoosing(true)} />
  return (
    <article
      className={css.card}
      data-layout={layout ?? look.layout}
      data-entrance={look.entrance}
      data-press={look.press}
      style={{ ...look.style, animationDelay: `${Math.min(index, 8) * look.stagger}ms` }}
    >
      <div className={css.media} style={{ aspectRatio: isOverlay ? OVERLAY_RATIO : look.aspectRatio }}>
        <Picture src={product.images[0]?.src} alt="" fit={look.imageFit} className={css.picture} />
        {look.shows('badge') && <Badge product={product} look={look} />}
        <Wish product={product} look={look} />
        {look.addButton.corner && add}
      </div>
      <div className={css.words}>
        {label.settings.show === true && (
          <span className={css.label} style={label.style}>
            {product.categories[0]?.name}
          </span>
        )}
        {/* The name opens the whole card, so that a card is one stop for the keyboard. */}
        <button
          type="button"
          className={css.title}
          style={{ ...title.style, WebkitLineClamp: title.lines }}
          hidden={title.hidden}
          onClick={open}
        >
          {product.name}
        </button>
        {description.settings.show === true && (
          <span className={css.description} style={description.style}>
            {product.short_description}
          </span>
        )}
        {showRating && look.shows('rating') && !look.word('rating').hidden && product.rating_count > 0 && (
          <Rating average={product.average_rating} count={product.rating_count} />
        )}
        {look.shows('price') && catalogue && <Price product={product} look={look} />}
        {!look.addButton.corner && add}
      </div>
      {isChoosing && <OptionSheet product={product} onClose={() => setChoosing(false)} />}
      {title.hidden && <button type="button" className={css.cover} aria-label={product.name} onClick={open} />}
    </article>
  )
}

export function Price({ product, look }: { product: Product; look?: CardLook }) {
  const { catalogue } = useApp()
  const before = oldPriceOf(product)
  const price = look?.word(before ? 'salePrice' : 'price')
  const struck = look?.word('regularPrice')
  if (!catalogue || price?.hidden) return null
  return (
    <span className={`type-price ${css.price}`}>
      <span data-sale={before !== undefined || undefined} style={price?.style}>
        {catalogue.money(product.price)}
      </span>
      {before !== undefined && struck?.settings.strike !== 'hide' && !struck?.hidden && (
        <s style={struck?.style}>{catalogue.money(before)}</s>
      )}
    </span>
  )
}

function Badge({ product, look }: { product: Product; look: CardLook }) {
  const { texts } = useApp()
  const discount = discountOf(product)
  const kind = isSoldOut(product) ? 'outOfStock' : discount > 0 ? 'sale' : isNew(product) ? 'offer' : null
  if (!kind) return null
  const badge = look.badge(kind)
  const words = {
    outOfStock: texts('common.outOfStock'),
    sale: texts('product.percentOffBadge', { percent: discount }),
    offer: texts('product.new'),
  }
  if (badge.hidden) return null
  return (
    <span className={css.badge} data-kind={kind} data-right={badge.right || undefined} style={badge.style}>
      {badge.text || words[kind]}
    </span>
  )
}

function Wish({ product, look }: { product: Product; look: CardLook }) {
  const { shopper } = useApp()
  const wished = useShopper().wishlist.includes(product.id)
  if (look.wishlist.hidden) return null
  return (
    <button
      type="button"
      className={css.wish}
      data-position={look.wishlist.position}
      aria-pressed={wished}
      aria-label={wished ? `Take ${product.name} off the wishlist` : `Add ${product.name} to the wishlist`}
      style={{ ...look.wishlist.style, ...(wished && look.wishlist.active && { color: look.wishlist.active }) }}
      onClick={stopped(() => shopper.toggleWish(product.id))}
    >
      <Icon name={wished ? 'heart' : 'heart-outline'} size={17} />
    </button>
  )
}

interface AddToCartProps {
  product: Product
  look: CardLook
  onChoose: () => void
}

function AddToCart({ product, look, onChoose }: AddToCartProps) {
  const { go, notify, shopper, texts } = useApp()
  const line = useShopper().cart.find(({ productId }) => productId === product.id)
  const hasOptions = product.variations.length > 0
  if (isSoldOut(product)) return null
  if (line && !hasOptions && look.shows('quantity')) {
    return (
      <span className={look.addButton.corner ? css.corner : css.full} data-position={look.addButton.position}>
        <Quantity
          size="small"
          name={product.name}
          quantity={line.quantity}
          onChange={(quantity) => shopper.setQuantity(line, quantity)}
        />
      </span>
    )
  }
  const add = stopped(() => {
    if (hasOptions) return onChoose()
    if (line) return go({ page: 'cart' })
    shopper.add(product.id)
    notify(texts('cart.added'), { label: texts('cart.viewCart'), place: { page: 'cart' } })
  })
  if (!look.addButton.corner) {
    return (
      <Button look={look.button} className={css.full} onClick={add}>
        {texts(line && !hasOptions ? 'product.btnGoToCart' : 'product.addToCart')}
      </Button>
    )
  }
  return (
    <span className={css.corner} data-position={look.addButton.position}>
      <button
        type="button"
        className={css.add}
        style={look.addButton.style}
        aria-label={`${texts('product.addToCart')}: ${product.name}`}
        onClick={add}
      >
        <Icon name={look.addButton.icon} size={18} />
        {look.addButton.label}
      </button>
    </span>
  )
}

/** The card behind must not open as well. */
const stopped = (act: () => void) => (event: MouseEvent) => {
  event.stopPropagation()
  act()
}
