import { useApp, useIsElementHidden } from '../../app-context'
import { listOrEmpty, recordOrEmpty } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import { StarRating } from '../../parts/rating'
import { BottomSheet } from '../../parts/sheet'
import type { Product } from '../../service'
import { BuyBar } from './buy-bar'
import { ProductGallery, parseCorner } from './gallery'
import { ProductName, ProductPagePrice } from './name-and-price'
import { Options } from './options'
import { useQuickViewLook } from './product-look'
import { getProductPictureUrls } from './product-parts'
import { usePurchase } from './purchase'
import css from './quick-view.module.css'
import { parseReadMoreSetting, ReadMore } from './read-more'
import { WishlistButton } from './wish-button'

/** A sheet with a product's main details, for choosing options and buying without leaving the page. */
export function QuickView({ product, onClose }: { product: Product; onClose: () => void }) {
  const { go, texts } = useApp()
  const look = useQuickViewLook()
  const isHiddenOnPage = useIsElementHidden('productDetails')
  const purchase = usePurchase(product)
  const hiddenParts = new Set(listOrEmpty(look.hidden))
  const isVisible = (part: string) => !hiddenParts.has(part) && !isHiddenOnPage(part)
  const images = recordOrEmpty(look.images)
  const readMore = parseReadMoreSetting(recordOrEmpty(look.content))
  const description = <p>{product.short_description}</p>
  return (
    <BottomSheet title={product.name} isBare onClose={onClose}>
      {isVisible('images') && (
        <div className={css.gallery}>
          <ProductGallery
            images={getProductPictureUrls(product, purchase.variation)}
            name={product.name}
            look={{ height: 280, ...images }}
            corners={{
              [parseCorner(images.wishlist) ?? 'top-right']: <WishlistButton product={product} isOnPicture />,
            }}
          />
        </div>
      )}
      <div className={css.words}>
        {isVisible('title') && <ProductName product={product} look={look} />}
        {isVisible('rating') && product.rating_count > 0 && (
          <p className={css.rating}>
            <StarRating rating={Number(product.average_rating)} /> ({product.rating_count})
          </p>
        )}
        {isVisible('price') && <ProductPagePrice product={product} purchase={purchase} look={look} />}
        {isVisible('shortDescription') && (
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
        hasQuantity={isVisible('quantitySelector')}
        inSheet
        onAdded={onClose}
      />
    </BottomSheet>
  )
}
