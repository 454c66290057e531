import { useApp, useShopper } from '../../app-context'
import { EmptyState } from '../../parts/empty-state'
import { ProductGrid } from '../../parts/product-grid'
import { PageBlocks, Slot } from '../../parts/slot'

export function WishlistPage() {
  const { catalogue, go, texts } = useApp()
  const { wishlist } = useShopper()
  const products = catalogue && wishlist.flatMap((id) => catalogue.product(id) ?? [])
  if (products?.length === 0) {
    return (
      <>
        <EmptyState
          icon="heart-outline"
          title={texts('wishlist.empty')}
          body={texts('wishlist.emptySubtitle')}
          action={{ label: texts('wishlist.browseProducts'), act: () => go({ page: 'categories' }) }}
        />
        <Slot name="empty" />
        <PageBlocks />
      </>
    )
  }
  return (
    <>
      <Slot name="top" />
      <Slot name="aboveItems" />
      <div style={{ paddingTop: 8 }}>
        <ProductGrid products={products ?? undefined} />
      </div>
      <PageBlocks />
      <Slot name="bottom" />
    </>
  )
}
