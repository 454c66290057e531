import { createContext, useContext } from 'react'
import { useApp } from '../app-context'
import { type CardDensity, type CardLayout, type CardLook, cardLook } from '../look/cards'
import { parseColorString } from '../look/saved-values'
import { useSurfaceStyle } from '../look/use-surface'
import type { Product } from '../service'
import { getCardOptions } from '../shop/catalogue'
import { AddToCartButton } from './add-to-cart'
import { CardWishlistButton } from './card-wishlist-button'
import { Picture } from './picture'
import { ProductBadge } from './product-badge'
import css from './product-card.module.css'
import { ProductCardPrice } from './product-price'
import { RatingSummary } from './rating'

const MAX_SWATCHES = 4
/** Width divided by height of a picture with text on it, which has to be tall. */
const OVERLAY_RATIO = 0.72
export const CardLookContext = createContext<CardLook>(cardLook({}, {}, {}))

interface ProductCardProps {
  product: Product
  /** The card layout of the section, which overrides that of the app. */
  layout?: CardLayout
  density?: CardDensity
  showRating?: boolean
  /** The card's position in its list. Later cards start their entrance animation later. */
  index?: number
}

export function ProductCard({ product, layout, density = 'normal', showRating = true, index = 0 }: ProductCardProps) {
  const look = useContext(CardLookContext)
  const { go, quickView } = useApp()
  const getSurfaceStyle = useSurfaceStyle()
  const cardLayout = layout ?? look.layout
  const openProduct = () => go({ page: 'productDetails', id: product.id })
  const addButton = look.shows('addButton') && <AddToCartButton product={product} look={look} density={density} />
  // The cart button is on the picture, in a bottom corner of the card, or by default below the text.
  const buttonPosition = look.corner?.position
  const isButtonOnPicture = buttonPosition?.startsWith('image-')
  const isButtonInCardCorner = buttonPosition?.startsWith('card-')
  return (
    <article
      className={css.card}
      data-layout={cardLayout}
      data-density={density}
      data-shrinks={look.shrinks || undefined}
      data-entrance={look.entrance}
      data-press={look.press}
      data-foot={isButtonInCardCorner ? buttonPosition?.replace('card-bottom-', '') : undefined}
      data-framed={look.isFramed || undefined}
      style={{
        ...(look.fill && getSurfaceStyle(look.fill)),
        ...look.style,
        animationDelay: `${Math.min(index, 8) * look.stagger}ms`,
      }}
      onContextMenu={(event) => {
        // A long press triggers this event, and opens the quick view instead of the context menu.
        event.preventDefault()
        quickView(product)
      }}
    >
      <div className={css.media} style={{ aspectRatio: cardLayout === 'overlay' ? OVERLAY_RATIO : look.aspectRatio }}>
        <Picture
          src={product.images[0]?.src}
          fit={look.imageFit}
          className={css.picture}
          style={product.images.length === 0 ? look.placeholder : undefined}
        />
        {look.shows('badge') && <ProductBadge product={product} look={look} density={density} />}
        <CardWishlistButton product={product} look={look} />
        {isButtonOnPicture && addButton}
      </div>
      <div className={css.words}>
        <CardTexts
          product={product}
          look={look}
          density={density}
          hasRating={showRating}
          isShort={look.shrinks && density !== 'normal'}
          onOpen={openProduct}
        />
        {!buttonPosition && addButton}
      </div>
      {isButtonInCardCorner && addButton}
      {look.word('title').hidden && (
        <button type="button" className={css.cover} aria-label={product.name} onClick={openProduct} />
      )}
    </article>
  )
}

interface CardTextsProps {
  product: Product
  look: CardLook
  density: CardDensity
  hasRating: boolean
  /** Whether there is only room for the name and the price. */
  isShort: boolean
  onOpen: () => void
}

/** The texts of a product card, such as name, description and price. */
function CardTexts({ product, look, density, hasRating, isShort, onOpen }: CardTextsProps) {
  const title = look.word('title')
  const label = look.word('label')
  const description = look.word('description')
  const rating = look.word('rating')
  return (
    <>
      {label.settings.show === true && !isShort && (
        <span className={css.label} style={label.style}>
          {label.settings.source === 'brand' ? product.brand : product.categories[0]?.name}
        </span>
      )}
      {/* The name's button covers the whole card, so a single tab stop opens the product. */}
      <button
        type="button"
        className={css.title}
        style={{ ...title.style, WebkitLineClamp: title.lines }}
        hidden={title.hidden}
        onClick={onOpen}
      >
        {product.name}
      </button>
      {description.settings.show === true && !isShort && (
        <span className={css.description} style={{ ...description.style, WebkitLineClamp: description.lines }}>
          {product.short_description}
        </span>
      )}
      {hasRating && look.shows('rating') && !rating.hidden && !isShort && product.rating_count > 0 && (
        <RatingSummary
          average={product.average_rating}
          count={product.rating_count}
          style={{ ...rating.style, color: undefined }}
          color={rating.style.color}
          emptyColor={parseColorString(rating.settings.emptyColor)}
        />
      )}
      {look.shows('variations') && !isShort && <Swatches product={product} />}
      {look.shows('price') && <ProductCardPrice product={product} look={look} density={density} />}
    </>
  )
}

/** The colours of a product as swatches, or its sizes if it has no colours. */
function Swatches({ product }: { product: Product }) {
  const { colors, sizes } = getCardOptions(product)
  if (colors.length > 0) {
    return (
      <span className={css.colors} role="img" aria-label={colors.map(({ name }) => name).join(', ')}>
        {colors.slice(0, MAX_SWATCHES).map(({ name, color }) => (
          <i key={name} style={{ backgroundColor: color }} />
        ))}
        {colors.length > MAX_SWATCHES && `+${colors.length - MAX_SWATCHES}`}
      </span>
    )
  }
  return sizes.length > 0 && <span className={css.sizes}>{sizes.join(' · ')}</span>
}
