import { isRecord, listOr, recordOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { catalogItems, MOST_CATEGORIES } from '../../stores/shop-items'

/**
 * What a change tells of categories that the design names for the first time. It goes by their ids: under a name, or the id
 * of a category that is gone, shoppers see nothing and get nowhere.
 */
export async function categoryNotes(storeId: string, before: StoreTheme, after: StoreTheme): Promise<string[]> {
  const known = categoryIdsIn(before)
  const added = categoryIdsIn(after).filter((id) => !known.includes(id))
  if (added.length === 0) return []
  const categories = await catalogItems(storeId, 'categories')
  // A long list is cut, and an empty one is of a shop that is not connected yet.
  if (!categories.ok || categories.value.length === 0 || categories.value.length >= MOST_CATEGORIES) return []
  return added
    .filter((id) => !categories.value.some((category) => category.id === id))
    .map((id) => {
      const meant = categories.value.find(({ name }) => name.toLowerCase() === id.toLowerCase())
      const hint = meant ? `${meant.name} has the id ${meant.id}` : 'get_catalog lists them'
      return `The shop has no category with the id "${id}" (${hint}), so shoppers get nothing from it: put that right or take it back.`
    })
}

/** Single categories have sections, and looks, of their own; sections show some, and taps open them. */
function categoryIdsIn({ screens, design }: StoreTheme): string[] {
  const own = [screens, recordOr(design).screens].flatMap((pages) =>
    Object.keys(recordOr(recordOr(recordOr(pages).category).byCategory)),
  )
  return [...new Set([...own, ...namedIn(screens)])]
}

function namedIn(value: unknown): string[] {
  if (Array.isArray(value)) return value.flatMap(namedIn)
  if (!isRecord(value)) return []
  const { categoryIds, linkType, linkValue } = value
  const named = [...listOr(categoryIds), ...(linkType === 'category' ? [linkValue] : [])]
  return [...named.filter((id) => (id ?? '') !== '').map(String), ...Object.values(value).flatMap(namedIn)]
}
