import { type CSSProperties, Fragment, type ReactNode, useEffect, useState } from 'react'
import type { JsonRecord } from '../../../../src/shared/records'
import { useApp, useHidden, usePlace, useScreenLook, useShopper } from '../../app-context'
import { colorOf, firstColor, listOf, numberOf, recordAt, recordOf, recordsOf, textOf } from '../../look/settings'
import { rem, textStyle } from '../../look/typography'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { firstChoice, Options, variationOf } from '../../parts/options'
import { ProductGrid } from '../../parts/product-grid'
import { ProductRow } from '../../parts/product-row'
import { Stars } from '../../parts/rating'
import { Skeleton } from '../../parts/skeleton'
import { PageBlocks, Slot } from '../../parts/slot'
import { frameStyle } from '../../sections/frame-style'
import type { Product, Review } from '../../service'
import { discountOf } from '../../shop/catalogue'
import { BuyBar } from './buy-bar'
import { Content, type ContentPart } from './content'
import { Gallery } from './gallery'
import css from './product-page.module.css'

const USUAL_ORDER = [
  'images',
  'title',
  'saleBadge',
  'rating',
  'price',
  'variations',
  'trustBadges',
  'categories',
  'shortDescription',
  'description',
  'panels',
  'attributes',
  'reviews',
  'relatedProducts',
]

export function ProductPage() {
  const { catalogue, go, texts } = useApp()
  const { id = '' } = usePlace()
  const product = catalogue?.product(id)
  if (!catalogue) return <Skeleton style={{ height: 340, borderRadius: 0 }} />
  if (!product) {
    return (
      <EmptyState
        icon="pricetag-outline"
        title={texts('product.noProductsFound')}
        body="This product is no longer sold. There is more to discover in the store."
        action={{ label: texts('common.continueShopping'), act: () => go({ page: 'home' }) }}
      />
    )
  }
  return <ProductDetails key={product.id} product={product} />
}

function ProductDetails({ product }: { product: Product }) {
  const { catalogue, texts } = useApp()
  const look = useScreenLook()
  const isHidden = useHidden()
  const [choice, setChoice] = useState(() => firstChoice(product))
  const reviews = useReviews(product.id)
  const variation = variationOf(product, choice)
  const text = recordOf(look.text)
  const content = recordOf(look.content)
  const hidden = new Set(listOf(look.hidden))
  const offered = {
    price: variation?.price ?? product.price,
    before: variation?.regular_price ?? product.regular_price,
  }
  const related = catalogue?.products.filter(
    (other) =>
      other.id !== product.id && other.categories.some(({ id }) => product.categories.some((own) => own.id === id)),
  )

  const contentParts: ContentPart[] = [
    { id: 'description', title: texts('product.description'), body: <p>{product.description}</p> },
    ...recordsOf(content.panels).map(({ id, title, body, icon }) => ({
      id: `panel:${textOf(id)}`,
      title: textOf(title),
      icon: textOf(icon),
      body: <p>{textOf(body)}</p>,
    })),
    { id: 'attributes', title: texts('product.additionalDetails'), body: <Details product={product} /> },
    { id: 'reviews', title: texts('product.reviews'), body: <Reviews product={product} reviews={reviews} /> },
  ].filter(({ id }) => !isHidden(id) && !hidden.has(id))

  const sections: Record<string, ReactNode> = {
    images: (
      <Gallery
        images={product.images}
        name={product.name}
        look={{ ...recordOf(look.gallery), ...recordOf(look.images) }}
      />
    ),
    title: (
      <header className={css.title}>
        <h2 className="type-heading" style={textStyle(text.title)}>
          {product.name}
        </h2>
        <WishButton product={product} />
      </header>
    ),
    saleBadge: discountOf(product) > 0 && <SaleBadge product={product} look={recordAt(look, 'badges', 'sale')} />,
    rating: product.rating_count > 0 && (
      <p className={css.rating}>
        <Stars rating={Number(product.average_rating)} />
        {product.average_rating} · {product.rating_count} {texts('product.reviews').toLowerCase()}
      </p>
    ),
    price: (
      <p className={`type-price ${css.price}`} data-stacked={recordOf(look.price).layout === 'stacked' || undefined}>
        <span style={textStyle(text.price)}>{catalogue?.money(offered.price)}</span>
        {Number(offered.before) > Number(offered.price) && (
          <s style={textStyle(text.comparePrice)}>{catalogue?.money(offered.before)}</s>
        )}
      </p>
    ),
    variations: product.attributes.length > 0 && (
      <div className={css.options}>
        <Options product={product} choice={choice} onChange={setChoice} look={recordOf(look.variations)} />
      </div>
    ),
    trustBadges: <TrustBadges look={recordOf(look.trustBadges)} />,
    categories: <Categories product={product} />,
    content: (
      <Content
        parts={contentParts}
        look={content}
        titleStyle={textStyle(text.sectionTitle)}
        bodyStyle={textStyle(text.body)}
      />
    ),
    relatedProducts: related && related.length > 0 && (
      <Related products={related} look={recordOf(look.recommendations)} />
    ),
  }

  return (
    <div className={css.page} style={pageStyle(look)}>
      <Slot name="top" />
      {orderOf(look.order)
        .filter((id) => !isHidden(id) && !hidden.has(id))
        .map((id) => (
          <Fragment key={id}>
            <Slot name={`before:${id}`} />
            {sections[id] && (
              <section className={css.part} data-part={id} style={frameStyle(recordAt(look, 'sections', id, 'style'))}>
                {sections[id]}
              </section>
            )}
            <Slot name={`after:${id}`} />
          </Fragment>
        ))}
      <PageBlocks />
      <Slot name="bottom" />
      <BuyBar product={product} variation={variation} isReady={product.variations.length === 0 || Boolean(variation)} />
    </div>
  )
}

/** The listed parts first, each of the others at its usual place; texts about the product stay together. */
function orderOf(saved: unknown): string[] {
  const listed = listOf(saved).map(textOf).filter(Boolean)
  const inContent = new Set(['shortDescription', 'description', 'panels', 'attributes', 'reviews'])
  const all = [...listed, ...USUAL_ORDER.filter((id) => !listed.includes(id))]
  return [...new Set(all.map((id) => (inContent.has(id) || id.startsWith('panel:') ? 'content' : id)))]
}

const pageStyle = (look: JsonRecord) =>
  ({
    '--edge': `${numberOf(look.padding, 0, 32) ?? 16}px`,
    backgroundColor: colorOf(look.background),
  }) as CSSProperties

function WishButton({ product }: { product: Product }) {
  const { shopper } = useApp()
  const wished = useShopper().wishlist.includes(product.id)
  return (
    <button
      type="button"
      className={css.wish}
      aria-pressed={wished}
      aria-label={wished ? 'Take off the wishlist' : 'Add to the wishlist'}
      onClick={() => shopper.toggleWish(product.id)}
    >
      <Icon name={wished ? 'heart' : 'heart-outline'} size={24} />
    </button>
  )
}

function SaleBadge({ product, look }: { product: Product; look: JsonRecord }) {
  const { texts } = useApp()
  if (look.show === false) return null
  const style = {
    backgroundColor: colorOf(look.backgroundColor),
    color: colorOf(look.textColor),
    borderRadius: numberOf(look.radius, 0, 20),
    fontSize: rem(numberOf(look.fontSize, 8, 18)),
  }
  return (
    <span className={css.badge} style={style}>
      {texts('product.sale')} {texts('product.percentOffBadge', { percent: discountOf(product) })}
    </span>
  )
}

function TrustBadges({ look }: { look: JsonRecord }) {
  const items = recordsOf(look.items).filter(({ text }) => textOf(text))
  if (items.length === 0) return null
  return (
    <ul className={css.trust} data-style={textOf(look.style) || 'row'} style={{ color: colorOf(look.textColor) }}>
      {items.map((item, index) => (
        <li
          key={index}
          style={{ backgroundColor: colorOf(look.backgroundColor), borderRadius: numberOf(look.radius, 0, 24) }}
        >
          <Icon
            name={textOf(item.icon) || 'shield-checkmark-outline'}
            size={numberOf(look.iconSize, 14, 40) ?? 20}
            color={
              firstColor(look.iconColor, 'transparent') === 'transparent' ? 'var(--success)' : colorOf(look.iconColor)
            }
          />
          {textOf(item.text)}
        </li>
      ))}
    </ul>
  )
}

function Categories({ product }: { product: Product }) {
  const { go } = useApp()
  return (
    <div className={css.categories}>
      {product.categories.map(({ id, name }) => (
        <button key={id} type="button" onClick={() => go({ page: 'category', id })}>
          {name}
        </button>
      ))}
    </div>
  )
}

const Details = ({ product }: { product: Product }) => (
  <dl className={css.details}>
    {product.attributes.map(({ name, options }) => (
      <div key={name}>
        <dt>{name}</dt>
        <dd>{options.join(', ')}</dd>
      </div>
    ))}
    <div>
      <dt>Article</dt>
      <dd>{product.id}</dd>
    </div>
    <div>
      <dt>Delivery</dt>
      <dd>Two to four working days</dd>
    </div>
  </dl>
)

function Reviews({ product, reviews }: { product: Product; reviews: Review[] | null }) {
  const { texts } = useApp()
  if (reviews?.length === 0) return <p>{texts('product.noReviewsYet')}</p>
  return (
    <div className={css.reviews}>
      <p className={css.average}>
        <b>{product.average_rating}</b>
        <Stars rating={Number(product.average_rating)} size={18} />
      </p>
      {reviews?.map(({ id, author, rating, text, date }) => (
        <article key={id}>
          <header>
            <b>{author}</b>
            <time dateTime={date}>
              {new Date(date).toLocaleDateString(undefined, { day: 'numeric', month: 'short' })}
            </time>
          </header>
          <Stars rating={rating} size={12} />
          <p>{text}</p>
        </article>
      )) ?? <Skeleton style={{ height: 80 }} />}
    </div>
  )
}

function Related({ products, look }: { products: readonly Product[]; look: JsonRecord }) {
  const { texts } = useApp()
  const shown = products.slice(0, Math.round(numberOf(look.limit, 2, 20) ?? 8))
  return (
    <>
      <h3 className={`type-heading ${css.heading}`}>{texts('product.relatedProducts')}</h3>
      {look.layout === 'grid' ? (
        <ProductGrid products={shown} columns={Math.round(numberOf(look.columns, 2, 3) ?? 2)} />
      ) : (
        <ProductRow products={shown} />
      )}
    </>
  )
}

function useReviews(productId: string): Review[] | null {
  const { service } = useApp()
  const [reviews, setReviews] = useState<Review[] | null>(null)
  useEffect(() => {
    let current = true // an answer for the product shown before must not win
    service.reviews(productId).then(
      (answer) => current && setReviews(answer),
      () => current && setReviews([]),
    )
    return () => {
      current = false
    }
  }, [service, productId])
  return reviews
}
