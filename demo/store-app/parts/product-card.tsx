import { type CSSProperties, createContext, type ReactNode, useContext } from 'react'
import { useApp, useShopper } from '../app-context'
import { type BadgeKind, type CardLayout, type CardLook, cardLook, type Density } from '../look/cards'
import { colorOf } from '../look/saved-values'
import { onlySet } from '../look/typography'
import { useSurface } from '../look/use-surface'
import type { Product } from '../service'
import { discountOf, hasOffer, isNew, isSoldOut, oldPriceOf, swatchesOf } from '../shop/catalogue'
import { AddToCart } from './add-to-cart'
import { stopped } from './button'
import { Icon } from './icon'
import { Picture } from './picture'
import css from './product-card.module.css'
import { Rating } from './rating'

/** Words that lie over the picture need a tall one. */
const OVERLAY_RATIO = 0.72
const MOST_SWATCHES = 4
/** The disc behind a heart, in pixels, and how much of it the heart fills. */
const HEART = { disc: 32, share: 0.53 }

export const CardLookContext = createContext<CardLook>(cardLook({}, {}))

interface ProductCardProps {
  product: Product
  /** A section's own card design, over that of the app. */
  layout?: CardLayout
  density?: Density
  showRating?: boolean
  /** Its place in the row, for cards that come in one after the other. */
  index?: number
}

export function ProductCard({ product, layout, density = 'normal', showRating = true, index = 0 }: ProductCardProps) {
  const look = useContext(CardLookContext)
  const { go, quickView } = useApp()
  const surface = useSurface()
  const kind = layout ?? look.layout
  const isShort = look.shrinks && density !== 'normal'
  const open = () => go({ page: 'productDetails', id: product.id })
  const [title, label] = [look.word('title'), look.word('label')]
  const [description, rating] = [look.word('description'), look.word('rating')]
  const add = look.shows('addButton') && <AddToCart product={product} look={look} density={density} />
  const isOnPicture = look.corner?.place.startsWith('image') ?? false
  return (
    <article
      className={css.card}
      data-layout={kind}
      data-density={density}
      data-shrinks={look.shrinks || undefined}
      data-entrance={look.entrance}
      data-press={look.press}
      data-foot={(look.corner && !isOnPicture && look.corner.place.split('-').at(-1)) || undefined}
      data-framed={look.isFramed || undefined}
      style={{
        ...(look.fill && surface(look.fill)),
        ...look.style,
        animationDelay: `${Math.min(index, 8) * look.stagger}ms`,
      }}
      onContextMenu={(event) => {
        // A long press, as on every phone: a first look without leaving the page.
        event.preventDefault()
        quickView(product)
      }}
    >
      <div className={css.media} style={{ aspectRatio: kind === 'overlay' ? OVERLAY_RATIO : look.aspectRatio }}>
        <Picture
          src={product.images[0]?.src}
          fit={look.imageFit}
          className={css.picture}
          style={product.images.length === 0 ? look.placeholder : undefined}
        />
        {look.shows('badge') && <Badge product={product} look={look} density={density} />}
        <Wish product={product} look={look} />
        {isOnPicture && add}
      </div>
      <div className={css.words}>
        {label.settings.show === true && !isShort && (
          <span className={css.label} style={label.style}>
            {label.settings.source === 'brand' ? product.brand : product.categories[0]?.name}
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
        {description.settings.show === true && !isShort && (
          <span className={css.description} style={{ ...description.style, WebkitLineClamp: description.lines }}>
            {product.short_description}
          </span>
        )}
        {showRating && look.shows('rating') && !rating.hidden && !isShort && product.rating_count > 0 && (
          <Rating
            average={product.average_rating}
            count={product.rating_count}
            style={{ ...rating.style, color: undefined }}
            color={rating.style.color}
            emptyColor={colorOf(rating.settings.emptyColor)}
          />
        )}
        {look.shows('variations') && !isShort && <Swatches product={product} />}
        {look.shows('price') && <Price product={product} look={look} density={density} />}
        {!look.corner && add}
      </div>
      {look.corner && !isOnPicture && add}
      {title.hidden && <button type="button" className={css.cover} aria-label={product.name} onClick={open} />}
    </article>
  )
}

interface PartProps {
  product: Product
  look: CardLook
  density: Density
}

function Price({ product, look, density }: PartProps) {
  const { catalogue } = useApp()
  const before = oldPriceOf(product)
  const price = look.word(before ? 'salePrice' : 'price')
  const struck = look.word('regularPrice')
  if (!catalogue || price.hidden) return null
  const { strike } = struck.settings
  const panel = before === undefined ? undefined : price.settings.style
  const { textAlign, ...style } = price.style
  return (
    <span className={`type-price ${css.price}`} style={{ justifyContent: textAlign }}>
      <span
        data-sale={before !== undefined || undefined}
        data-panel={panel === 'highlight' || panel === 'pill' ? panel : undefined}
        style={{ ...style, '--panel': colorOf(price.settings.background) } as CSSProperties}
      >
        {catalogue.money(product.price)}
      </span>
      {before !== undefined && strike !== 'hide' && !struck.hidden && (
        <s style={{ ...struck.style, textDecoration: strike === false ? 'none' : undefined }}>
          {catalogue.money(before)}
        </s>
      )}
      {before !== undefined && look.discount.place === 'inline' && density !== 'tight' && look.shows('badge') && (
        <DiscountBadge product={product} look={look} isInline />
      )}
    </span>
  )
}

/** One badge on the picture: what matters most to somebody who looks for something to buy. */
function Badge({ product, look, density }: PartProps) {
  const { catalogue, texts } = useApp()
  const plain = (kind: BadgeKind | 'new', words: string): ReactNode => {
    const badge = look.badge(kind === 'new' ? 'offer' : kind)
    return badge.hidden ? null : (
      <span className={css.badge} data-kind={kind} data-right={badge.right || undefined} style={badge.style}>
        {(kind !== 'new' && badge.text) || words}
      </span>
    )
  }
  if (isSoldOut(product)) return plain('outOfStock', texts('common.outOfStock'))
  if (discountOf(product) > 0) {
    // Four cards in a row have no room beside the price.
    return look.discount.place === 'inline' && density !== 'tight' ? null : (
      <DiscountBadge product={product} look={look} />
    )
  }
  if (catalogue && hasOffer(product, catalogue)) return plain('offer', texts('product.offer'))
  return isNew(product) ? plain('new', texts('product.new')) : null
}

/** The sale badge takes its words from the discount, and its look from both settings. */
function DiscountBadge({ product, look, isInline }: Omit<PartProps, 'density'> & { isInline?: boolean }) {
  const { catalogue, texts } = useApp()
  const badge = look.badge('sale')
  const word = look.word('discountBadge')
  if (badge.hidden || word.hidden) return null
  const saved = (oldPriceOf(product) ?? 0) - Number(product.price)
  const words = {
    percent: texts('product.percentOffBadge', { percent: discountOf(product) }),
    amount: `-${catalogue?.money(saved).replace(/\D00$/, '')}`,
    none: texts('product.sale'),
  }
  const background = colorOf(word.settings.background)
  const isRight = look.discount.place ? look.discount.place === 'right' : badge.right
  return (
    <span
      className={css.badge}
      data-kind="sale"
      data-inline={isInline}
      data-right={isRight || undefined}
      style={{ ...badge.style, ...onlySet(word.style), ...(background && { backgroundColor: background }) }}
    >
      {badge.text || words[look.discount.format]}
    </span>
  )
}

/** The colours that there are, else the first sizes. */
function Swatches({ product }: { product: Product }) {
  const { colors, sizes } = swatchesOf(product)
  if (colors.length > 0) {
    return (
      <span className={css.colors} role="img" aria-label={colors.map(({ name }) => name).join(', ')}>
        {colors.slice(0, MOST_SWATCHES).map(({ name, color }) => (
          <i key={name} style={{ backgroundColor: color }} />
        ))}
        {colors.length > MOST_SWATCHES && `+${colors.length - MOST_SWATCHES}`}
      </span>
    )
  }
  return sizes.length > 0 && <span className={css.sizes}>{sizes.join(' · ')}</span>
}

function Wish({ product, look }: { product: Product; look: CardLook }) {
  const { shopper, texts } = useApp()
  const wished = useShopper().wishlist.includes(product.id)
  if (look.wishlist.hidden) return null
  return (
    <button
      type="button"
      className={css.wish}
      data-position={look.wishlist.place}
      aria-pressed={wished}
      aria-label={texts(wished ? 'product.unwishNamed' : 'product.wishNamed', { name: product.name })}
      style={{ ...look.wishlist.style, ...(wished && look.wishlist.active && { color: look.wishlist.active }) }}
      onClick={stopped(() => shopper.toggleWish(product.id))}
    >
      <Icon
        name={wished ? 'heart' : 'heart-outline'}
        size={Math.round(HEART.share * Number(look.wishlist.style.width ?? HEART.disc))}
      />
    </button>
  )
}
