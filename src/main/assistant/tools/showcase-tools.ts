import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { isHttpsUrl } from '#shared/designer/values'
import { getOwn } from '#shared/records'
import type { CatalogItem } from '#shared/theme'
import { catalogItems, productImage } from '../../stores/shop-items'
import { showcaseOp } from '../media/showcase'
import {
  getShowcaseLayout,
  SHOWCASE_COMPOSITIONS,
  type ShowcaseComposition,
  type ShowcaseTile,
} from '../media/showcase-layouts'
import { agentTool, catalogItemIdField, storeIdField } from './agent-tool'
import { madePicture } from './made-pictures'

const COMPOSITION_GUIDE = SHOWCASE_COMPOSITIONS.map((name) => {
  const { least, most, about } = getShowcaseLayout(name)
  return `${name} (${least === most ? least : `${least}-${most}`}): ${about}`
}).join('; ')

const SHOWCASE_GUIDE = [
  'Add a "shop by category" section of tappable picture tiles: each tile opens its category (the app\'s tile action), with the category name on it.',
  `Compositions: ${COMPOSITION_GUIDE}.`,
  "Pictures: each category's own picture from the catalog, else its first product's picture; or, when the merchant wants designed art, draw one tile picture per category with create_poster (kind poster or icon) and pass art {categoryId: url}.",
  'Only ids from get_catalog and pictures returned by tools; never invent a product, price or discount.',
  'Colours come from the theme (palette overrides accent, text, surface for a festival).',
  'Each showcase on a page must use a different composition; the section is checked by review_design before it is saved.',
  'When you are not sure which categories or whether photos or drawn art, ASK the merchant first.',
].join(' ')

const colorField = z.string().optional()

export const showcaseTools = [
  agentTool({
    name: 'add_category_showcase',
    description: SHOWCASE_GUIDE,
    input: {
      storeId: storeIdField,
      composition: z.enum(SHOWCASE_COMPOSITIONS),
      categoryIds: z
        .array(catalogItemIdField)
        .max(10)
        .optional()
        .describe(
          'Category ids from get_catalog, in order. Leave out to take the first categories that have a picture.',
        ),
      title: z
        .string()
        .max(60)
        .optional()
        .describe("The heading, in the merchant's words or a plain 'Shop by category'"),
      art: z
        .record(z.string(), z.string())
        .optional()
        .describe('categoryId -> url of a tile picture create_poster made for this store'),
      palette: z
        .strictObject({ accent: colorField, text: colorField, surface: colorField, background: colorField })
        .optional(),
      screen: z.string().optional().describe('The page (home when left out)'),
      position: z.int().optional(),
    },
    run: async ({ storeId, categoryIds = [], ...options }, { resolveStore, applyDesign }) => {
      const { id } = await resolveStore(storeId)
      const tiles = await pickTiles(id, { ...options, categoryIds: categoryIds.map(String) })
      return applyDesign(storeId, (theme) => showcaseOp(theme, tiles, options))
    },
  }),
]

interface TileOptions {
  composition: ShowcaseComposition
  /** If empty, the first categories with an image are used. */
  categoryIds: readonly string[]
  /** URLs of images that the assistant has drawn, by category id. */
  art?: Readonly<Record<string, string>>
}

async function pickTiles(
  storeId: string,
  { composition, categoryIds, art = {} }: TileOptions,
): Promise<ShowcaseTile[]> {
  const { least, most } = getShowcaseLayout(composition)
  const result = await catalogItems(storeId, 'categories')
  if (!result.ok) throw new DesignError(`Could not read the categories: ${result.error}`)
  const categories = result.value
  checkArt(storeId, art, categories)

  const tiles: ShowcaseTile[] = []
  const namesWithoutPicture: string[] = []
  for (const { id, name, image } of chooseCategories(categories, categoryIds)) {
    if (tiles.length === most) break
    const picture = getOwn(art, id) || image || (await productImage(storeId, id).catch(() => null))
    if (isHttpsUrl(picture)) tiles.push({ id, name, image: picture })
    else namesWithoutPicture.push(name)
  }
  if (categoryIds.length > 0 && namesWithoutPicture.length > 0) {
    throw new DesignError(
      `No picture for ${namesWithoutPicture.join(', ')}: neither the category nor its products have one. Ask the merchant for a photo, draw art with create_poster (then pass it in art), or pick other categories.`,
    )
  }
  if (tiles.length < least) {
    throw new DesignError(
      `${composition} needs at least ${least} categories with pictures; this store has ${tiles.length}. Pick another composition (circle-scroll takes 3 to 10, grid-2x2 2 to 4) or draw art with create_poster.`,
    )
  }
  return tiles
}

function checkArt(storeId: string, art: Readonly<Record<string, string>>, categories: readonly CatalogItem[]): void {
  for (const [id, url] of Object.entries(art)) {
    if (!categories.some((category) => category.id === id)) {
      throw new DesignError(`art has category ${id}, which is not one of this store's categories (get_catalog).`)
    }
    if (!madePicture(storeId, url)) {
      throw new DesignError(
        `The art for category ${id} was not made here for this store. Draw it with create_poster first and pass the url it returned.`,
      )
    }
  }
}

function chooseCategories(categories: readonly CatalogItem[], ids: readonly string[]): readonly CatalogItem[] {
  if (ids.length === 0) return categories
  const chosen = ids.map((id) => {
    const category = categories.find((candidate) => candidate.id === id)
    if (category) return category
    throw new DesignError(
      `Category ${id} is not one of this store's categories. Use ids from get_catalog; never invent one.`,
    )
  })
  if (new Set(ids).size < ids.length) throw new DesignError('A category is listed twice.')
  return chosen
}
