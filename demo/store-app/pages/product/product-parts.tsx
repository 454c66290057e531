import type { ReactNode } from 'react'
import type { JsonRecord } from '#shared/records'
import { type App, useApp } from '../../app-context'
import { filterRecords, parseNumber, parseText, recordOrEmpty } from '../../look/saved-values'
import { lowerCaseForSentence } from '../../look/texts'
import { ProductGrid } from '../../parts/product-grid'
import { ProductRow } from '../../parts/product-row'
import { StarRating } from '../../parts/rating'
import type { Product } from '../../service'
import { ProductPageBadges } from './badges'
import { ProductGallery, parseCorner } from './gallery'
import { ProductName, ProductPagePrice } from './name-and-price'
import { Options } from './options'
import { getPartBackgroundColor } from './product-look'
import css from './product-parts.module.css'
import type { PurchaseState } from './purchase'
import { Reviews } from './reviews'
import { ProductSetItems } from './set-parts'
import { TrustBadges } from './trust-badges'
import { WishlistButton } from './wish-button'

export interface ProductPart {
  body: ReactNode
  title?: string
  icon?: string
  /** Whether the part is text, which can be placed in tabs and shortened with "Read more". */
  isText?: boolean
}

interface ProductPartsOptions {
  product: Product
  purchase: PurchaseState
  look: JsonRecord
  app: App
  canReview: boolean
}

/** Returns all parts of the product page, keyed by the names in designs. A part without content has an empty `body`. */
export function createProductParts({
  product,
  purchase,
  look,
  app,
  canReview,
}: ProductPartsOptions): Record<string, ProductPart> {
  const { catalogue, language, texts } = app
  const images = recordOrEmpty(look.images)
  const badgeCorner = parseCorner(images.badges)
  const wishlistCorner = parseCorner(images.wishlist)
  const badges = <ProductPageBadges product={product} look={recordOrEmpty(look.badges)} />
  const renderRecommendations = (products: readonly Product[] = []) =>
    renderProductList(products, recordOrEmpty(look.recommendations))
  const mainCategoryId = product.categories[0]?.id
  const relatedProducts = catalogue?.products.filter(
    ({ id, categories }) => id !== product.id && categories.some((category) => category.id === mainCategoryId),
  )
  const createTextPart = (body: ReactNode, title?: string, icon?: string): ProductPart => ({
    body,
    title,
    icon,
    isText: true,
  })
  const panels = filterRecords(recordOrEmpty(look.content).panels).map(({ id, title, body, icon }) => [
    `panel:${parseText(id)}`,
    createTextPart(parseText(body) && <p>{parseText(body)}</p>, parseText(title), parseText(icon) || undefined),
  ])

  return {
    ...Object.fromEntries(panels),
    images: {
      body: (
        <ProductGallery
          images={getProductPictureUrls(product, purchase.variation)}
          name={product.name}
          look={images}
          corners={{
            ...(badgeCorner && { [badgeCorner]: badges }),
            ...(wishlistCorner && { [wishlistCorner]: <WishlistButton product={product} isOnPicture /> }),
          }}
        />
      ),
    },
    title: {
      body: (
        <header className={css.title}>
          <ProductName product={product} look={look} />
          {!wishlistCorner && <WishlistButton product={product} />}
        </header>
      ),
    },
    saleBadge: { body: !badgeCorner && badges },
    rating: {
      body: product.rating_count > 0 && (
        <p className={css.rating}>
          <StarRating rating={Number(product.average_rating)} size={15} />
          {product.average_rating} · {product.rating_count} {lowerCaseForSentence(texts('product.reviews'), language)}
        </p>
      ),
    },
    price: { body: <ProductPagePrice product={product} purchase={purchase} look={look} /> },
    shortDescription: createTextPart(product.short_description && <p>{product.short_description}</p>),
    variations: {
      body: product.attributes.length > 0 && (
        <div className={css.options}>
          <Options
            product={product}
            choice={purchase.choice}
            onChange={purchase.setChoice}
            look={recordOrEmpty(look.variations)}
          />
        </div>
      ),
    },
    groupedProducts: {
      body: purchase.isSet && <ProductSetItems purchase={purchase} />,
      title: texts('product.itemsInThisSet'),
    },
    variationDescription: createTextPart(purchase.variation?.description && <p>{purchase.variation.description}</p>),
    trustBadges: {
      body: (
        <TrustBadges
          look={recordOrEmpty(look.trustBadges)}
          surfaceColor={getPartBackgroundColor(look, 'trustBadges') ?? look.background}
        />
      ),
    },
    description: createTextPart(<p>{product.description}</p>, texts('product.description'), 'document-text-outline'),
    attributes: createTextPart(
      <FactTable
        rows={[
          ...product.facts,
          ...product.attributes.map(({ name, options }) => ({ name, value: options.join(', ') })),
        ]}
      />,
      texts('product.additionalDetails'),
      'list-outline',
    ),
    categories: createTextPart(<Categories product={product} />, undefined, 'grid-outline'),
    pluginTabs: createTextPart(
      product.tabs.map(({ id, body }) => <p key={id}>{body}</p>),
      product.tabs[0]?.title,
      'leaf-outline',
    ),
    productMeta: createTextPart(
      <FactTable
        rows={[
          { name: texts('product.brand'), value: product.brand },
          { name: texts('product.sku'), value: product.sku },
          { name: texts('product.weight'), value: product.weight },
          { name: texts('product.dimensions'), value: product.dimensions },
        ]}
      />,
      texts('product.productDetails'),
      'information-circle-outline',
    ),
    tags: createTextPart(
      <span className={css.chips}>
        {product.tags.map(({ id, name }) => (
          <span key={id}>#{name}</span>
        ))}
      </span>,
      undefined,
      'pricetags-outline',
    ),
    reviews: createTextPart(
      <Reviews product={product} canWrite={canReview} />,
      texts('product.customerReviews'),
      'chatbubble-ellipses-outline',
    ),
    purchaseNote: createTextPart(
      product.purchase_note && <p className={css.note}>{product.purchase_note}</p>,
      texts('product.purchaseNote'),
      'receipt-outline',
    ),
    relatedProducts: { body: renderRecommendations(relatedProducts), title: texts('product.relatedProducts') },
    upsellProducts: {
      body: renderRecommendations(catalogue?.productsById(product.upsell_ids)),
      title: texts('product.youMayAlsoLike'),
    },
    crossSellProducts: {
      body: renderRecommendations(catalogue?.productsById(product.cross_sell_ids)),
      title: texts('product.frequentlyBoughtTogether'),
    },
  }
}

/** Returns the URLs of a product's pictures. The picture of the selected variation replaces the first one. */
export function getProductPictureUrls({ images }: Product, variation: PurchaseState['variation']): string[] {
  const variationImage = variation?.image?.src
  const all = images.map(({ src }) => src)
  return variationImage ? [variationImage, ...all.slice(1)] : all
}

function Categories({ product }: { product: Product }) {
  const { go } = useApp()
  return (
    <span className={css.chips}>
      {product.categories.map(({ id, name }) => (
        <button key={id} type="button" onClick={() => go({ page: 'category', id })}>
          {name}
        </button>
      ))}
    </span>
  )
}

const FactTable = ({ rows }: { rows: { name: string; value: string }[] }) => (
  <dl className={css.facts}>
    {rows.map(({ name, value }) => (
      <div key={name}>
        <dt>{name}</dt>
        <dd>{value}</dd>
      </div>
    ))}
  </dl>
)

/** Renders recommended products as a row or a grid; returns null if there are none. */
function renderProductList(products: readonly Product[], look: JsonRecord): ReactNode {
  const shown = products.slice(0, parseNumber(look.limit) ?? 8)
  if (shown.length === 0) return null
  return look.layout === 'grid' ? (
    <ProductGrid products={shown} columns={parseNumber(look.columns) ?? 2} />
  ) : (
    <ProductRow products={shown} />
  )
}
