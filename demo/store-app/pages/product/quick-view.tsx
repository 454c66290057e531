import { useApp, useIsHidden } from '../../app-context'
import { listOr, recordOr } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { Stars } from '../../parts/rating'
import { Sheet } from '../../parts/sheet'
import type { Product } from '../../service'
import { BuyBar } from './buy-bar'
import { cornerOf, Gallery } from './gallery'
import { Name, Price } from './name-and-price'
import { Options } from './options'
import { useQuickViewLook } from './product-look'
import { picturesOf } from './product-parts'
import { usePurchase } from './purchase'
import css from './quick-view.module.css'
import { ReadMore, readMoreOf } from './read-more'
import { WishButton } from './wish-button'

/** A sheet with a product's main details, for choosing options and buying without leaving the page. */
export function QuickView({ product, onClose }: { product: Product; onClose: () => void }) {
  const { go, texts } = useApp()
  const look = useQuickViewLook()
  const isHiddenOnPage = useIsHidden('productDetails')
  const purchase = usePurchase(product)
  const hiddenParts = new Set(listOr(look.hidden))
  const shows = (part: string) => !hiddenParts.has(part) && !isHiddenOnPage(part)
  const images = recordOr(look.images)
  const readMore = readMoreOf(recordOr(look.content))
  const description = <p>{product.short_description}</p>
  return (
    <Sheet title={product.name} isBare onClose={onClose}>
      {shows('images') && (
        <div className={css.gallery}>
          <Gallery
            images={picturesOf(product, purchase.variation)}
            name={product.name}
            look={{ height: 280, ...images }}
            corners={{ [cornerOf(images.wishlist) ?? 'top-right']: <WishButton product={product} isOnPicture /> }}
          />
        </div>
      )}
      <div className={css.words}>
        {shows('title') && <Name product={product} look={look} />}
        {shows('rating') && product.rating_count > 0 && (
          <p className={css.rating}>
            <Stars rating={Number(product.average_rating)} /> ({product.rating_count})
          </p>
        )}
        {shows('price') && <Price product={product} purchase={purchase} look={look} />}
        {shows('shortDescription') && (
          <div className={css.text}>
            {readMore?.includes('shortDescription') ? (
              <ReadMore lines={readMore.lines}>{description}</ReadMore>
            ) : (
              description
            )}
          </div>
        )}
      </div>
      <Options product={product} choice={purchase.choice} onChange={purchase.setChoice} />
      <button
        type="button"
        className={css.more}
        onClick={() => {
          onClose()
          go({ page: 'productDetails', id: product.id })
        }}
      >
        {texts('product.viewProduct')}
        <Icon name="chevron-forward" size={15} />
      </button>
      <BuyBar
        product={product}
        purchase={purchase}
        look={look}
        hasQuantity={shows('quantitySelector')}
        inSheet
        onAdded={onClose}
      />
    </Sheet>
  )
}
