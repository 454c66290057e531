import { type CSSProperties, Fragment, type ReactNode } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp, useIsElementHidden, useRoute } from '../../app-context'
import {
  filterRecords,
  getRecordAtPath,
  listOrEmpty,
  parseColorString,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../../look/saved-values'
import { EmptyState } from '../../parts/empty-state'
import { Skeleton } from '../../parts/skeleton'
import { PageSections, SectionSlot } from '../../parts/slot'
import { StyledBox } from '../../sections/styled-box'
import type { Product } from '../../service'
import { BuyBar } from './buy-bar'
import { Content } from './content'
import { getPartBackgroundColor, getProductTextProps, useProductLook } from './product-look'
import css from './product-page.module.css'
import { createProductParts, type ProductPart } from './product-parts'
import { usePurchase } from './purchase'
import { parseReadMoreSetting, ReadMore } from './read-more'

const DEFAULT_PART_ORDER = [
  'images',
  'title',
  'saleBadge',
  'rating',
  'price',
  'shortDescription',
  'variations',
  'groupedProducts',
  'variationDescription',
  'trustBadges',
  'description',
  'panels',
  'attributes',
  'categories',
  'pluginTabs',
  'productMeta',
  'tags',
  'reviews',
  'purchaseNote',
  'relatedProducts',
  'upsellProducts',
  'crossSellProducts',
]
/** The parts that are shown in tabs or in the accordion by default. */
const DEFAULT_CONTENT_PARTS = ['description', 'attributes', 'productMeta', 'reviews']

export function ProductPage() {
  const { catalogue, go, texts } = useApp()
  const { id = '' } = useRoute()
  const product = catalogue?.product(id)
  if (!catalogue) return <Skeleton style={{ height: 340, borderRadius: 0 }} />
  if (!product) {
    return (
      <EmptyState
        icon="pricetag-outline"
        title={texts('product.noProductData')}
        body={texts('product.goneBody')}
        action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
      />
    )
  }
  return <ProductDetails key={product.id} product={product} />
}

function ProductDetails({ product }: { product: Product }) {
  const app = useApp()
  const look = useProductLook()
  const isHidden = useIsElementHidden()
  const purchase = usePurchase(product)
  const hiddenParts = new Set(listOrEmpty(look.hidden))
  const content = recordOrEmpty(look.content)
  const parts = createProductParts({ product, purchase, look, app, canReview: !isHidden('writeReview') })
  const partOrder = getPartOrder(look.order, filterRecords(content.panels))
  const visibleIds = partOrder.filter((id) => parts[id]?.body && !isHidden(id) && !hiddenParts.has(id))
  const contentIds = getContentPartIds(content, visibleIds, parts)
  const style = { '--edge': `${parseNumber(look.padding) ?? 16}px` } as CSSProperties
  return (
    <div className={css.page} style={style}>
      <SectionSlot name="top" />
      {partOrder.map((id) => {
        // The parts in tabs or an accordion are rendered together, in place of the first.
        if (contentIds.slice(1).includes(id)) return null
        return (
          // Renders the slots around a part even when the part itself is empty.
          <Fragment key={id}>
            {renderSlots('before', id, contentIds)}
            {id === contentIds[0] ? (
              <GroupedParts ids={contentIds} parts={parts} look={look} />
            ) : (
              visibleIds.includes(id) && <SinglePart id={id} parts={parts} look={look} />
            )}
            {renderSlots('after', id, contentIds)}
          </Fragment>
        )
      })}
      <PageSections />
      <SectionSlot name="bottom" />
      <BuyBar product={product} purchase={purchase} look={look} hasQuantity={!isHidden('quantitySelector')} />
    </div>
  )
}

/** Returns the slots before or after a part. Parts in tabs or an accordion have their slots around the whole group. */
const renderSlots = (side: 'before' | 'after', id: string, contentIds: string[]): ReactNode =>
  (id === contentIds[0] ? contentIds : [id]).map((partId) => <SectionSlot key={partId} name={`${side}:${partId}`} />)

/** The parts that the design shows in tabs or in an accordion. */
function GroupedParts({ ids, parts, look }: { ids: string[]; parts: Record<string, ProductPart>; look: JsonRecord }) {
  const content = recordOrEmpty(look.content)
  const background =
    content.mode === 'accordion' ? parseColorString(recordOrEmpty(content.accordion).background) : undefined
  return (
    <Content
      look={content}
      titleStyle={getProductTextProps(look, 'sectionTitle').style}
      surfaceColor={parseColorString(look.background)}
      parts={ids.map((id) => ({
        id,
        title: getPartTitle(id, parts, look) || id,
        icon: parts[id]?.icon ?? 'document-text-outline',
        body: <PartBody id={id} part={parts[id] as ProductPart} look={look} surfaceColor={background} />,
      }))}
    />
  )
}

interface SinglePartProps {
  id: string
  parts: Record<string, ProductPart>
  look: JsonRecord
}

function SinglePart({ id, parts, look }: SinglePartProps) {
  const background = getPartBackgroundColor(look, id)
  return (
    <StyledBox
      look={getRecordAtPath(look, 'sections', id, 'style')}
      className={css.part}
      data-part={id}
      data-panel={background && id !== 'images' ? '' : undefined}
    >
      <PartHeading id={id} parts={parts} look={look} />
      <PartBody id={id} part={parts[id] as ProductPart} look={look} surfaceColor={background} />
    </StyledBox>
  )
}

function PartHeading({ id, parts, look }: SinglePartProps) {
  const title = getPartTitle(id, parts, look)
  const { className, style } = getProductTextProps(look, 'sectionTitle', {
    defaultClass: 'type-heading',
    surfaceColor: getPartBackgroundColor(look, id),
  })
  return (
    title && (
      <h3 className={`${className} ${css.heading}`} style={style}>
        {title}
      </h3>
    )
  )
}

/** Returns the heading of a part: the design's own, else the default; an empty string when it is turned off. */
function getPartTitle(id: string, parts: Record<string, ProductPart>, look: JsonRecord): string {
  const titleSettings = getRecordAtPath(look, 'sections', id, 'title')
  return titleSettings.show === false ? '' : parseText(titleSettings.text) || parts[id]?.title || ''
}

interface PartBodyProps {
  id: string
  part: ProductPart
  look: JsonRecord
  /** The background colour of the part, if it has one. */
  surfaceColor?: string
}

function PartBody({ id, part, look, surfaceColor }: PartBodyProps) {
  if (!part.isText) return part.body
  const { className, style } = getProductTextProps(look, 'body', { surfaceColor })
  const readMore = parseReadMoreSetting(recordOrEmpty(look.content))
  return (
    <div className={`${className} ${css.text}`} style={style}>
      {readMore?.includes(id) ? <ReadMore lines={readMore.lines}>{part.body}</ReadMore> : part.body}
    </div>
  )
}

/** Returns the order of the page's parts: those listed in the design first, then the others in their default order. */
function getPartOrder(saved: unknown, panels: JsonRecord[]): string[] {
  const listed = listOrEmpty(saved).map(parseText).filter(Boolean)
  const defaultOrder = DEFAULT_PART_ORDER.flatMap((id) =>
    id === 'panels' ? panels.map((panel) => `panel:${parseText(panel.id)}`) : [id],
  )
  return [...new Set([...listed, ...defaultOrder])]
}

/** Returns the parts that are shown in tabs or in the accordion, in page order. */
function getContentPartIds(
  { mode, sections }: JsonRecord,
  visibleIds: string[],
  parts: Record<string, ProductPart>,
): string[] {
  if (mode !== 'accordion' && mode !== 'tabs') return []
  const chosenParts = listOrEmpty(sections)
  const contentParts = chosenParts.length > 0 ? chosenParts : DEFAULT_CONTENT_PARTS
  return visibleIds.filter((id) => parts[id]?.isText && (contentParts.includes(id) || id.startsWith('panel:')))
}
