import sharp from 'sharp'
import { getShop, slugOf } from '../shops/catalogue'
import { parseProductColors } from '../shops/product'
import type { CatalogName } from '../stores'
import { getBannerPlan } from './banners'
import { getCachedImage } from './cached-image'
import { drawBannerScene, drawBrandImage, drawPosterScene, drawProductScene, type ProductView } from './scenes'

const VIEWS: readonly (ProductView | undefined)[] = ['front', 'styled', 'detail']
export const PICTURES_PER_PRODUCT = VIEWS.length

export const BRANDS = {
  home: { name: 'Fern & Loom', ground: '#2f5d50', accent: '#d9b98a' },
  coffee: { name: 'Harbour Roast', ground: '#1f3d4d', accent: '#e0703f' },
  kids: { name: 'Otterling', ground: '#3d6fa5', accent: '#f2c879' },
  samples: { name: 'Your store', ground: '#3f4a63', accent: '#b9c2e8' },
} satisfies Record<CatalogName, { name: string; ground: string; accent: string }>

const pictureCache = new Map<string, Promise<Buffer | null>>()

/** Returns an image of a store by its path, and renders it on the first request; null if there is no such image. */
export function getShopPicture(catalog: string, kind: string, file: string): Promise<Buffer | null> {
  const path = `${catalog}/${kind}/${file}`
  const picture = pictureCache.get(path) ?? renderPicture(catalog, kind, file)
  if (pictureCache.size < 1_000) pictureCache.set(path, picture)
  // Render the image again on the next request after an error.
  picture.catch(() => pictureCache.delete(path))
  return picture
}

async function renderPicture(catalog: string, kind: string, file: string): Promise<Buffer | null> {
  if (!Object.hasOwn(BRANDS, catalog)) return null
  const catalogName = catalog as CatalogName
  const [, subject = '', extension] = /^(.*)\.(\w+)$/.exec(file) ?? []
  // For stores that a merchant has added, the file name contains the store's name: `logo~Reed & Clay`.
  const [, brandImage, storeName] = /^(icon|splash|logo)(?:~(.+))?$/.exec(subject) ?? []
  if (kind === 'brand' && extension === 'png' && brandImage) {
    const { name: brandName, ground, accent } = BRANDS[catalogName]
    const brandSvg = drawBrandImage(brandImage as 'icon' | 'splash' | 'logo', storeName ?? brandName, ground, accent)
    const image = sharp(Buffer.from(brandSvg))
    // Removes the empty margins of a logo, so that it lines up with the text around it.
    return (brandImage === 'logo' ? image.trim() : image).png().toBuffer()
  }
  const svg = extension === 'jpg' ? await drawPhoto(catalogName, kind, subject) : null
  if (!svg) return null
  return getCachedImage(svg, () => sharp(Buffer.from(svg)).jpeg({ quality: 84, mozjpeg: true }).toBuffer())
}

async function drawPhoto(catalog: CatalogName, kind: string, subject: string): Promise<string | null> {
  const { products, categories } = getShop({ catalog })
  if (kind === 'banner' || kind === 'poster') {
    const plan = getBannerPlan(catalog, Number(subject))
    if (!plan) return null
    return kind === 'banner' ? drawBannerScene(plan) : drawPosterScene(plan)
  }
  if (kind === 'category') {
    const category = categories.find(({ slug }) => slug === subject)
    return category ? drawProductScene(category.cover, 'styled') : null
  }
  // After a tilde, the file name can contain one of the product's other colours: `hand-grinder~sea`.
  const [, slug, colorSlug, viewNumber = '1'] = /^([^~]+?)(?:~([a-z\d-]+))?(?:_(\d))?$/.exec(subject) ?? []
  const product = kind === 'product' && products.find((entry) => entry.slug === slug)
  const view = VIEWS[Number(viewNumber) - 1]
  if (!product || !view) return null
  const colors = Object.entries(product.colors ?? {}).find(([name]) => slugOf(name) === colorSlug)?.[1]
  return drawProductScene({ ...product, ...(colors && parseProductColors(colors)) }, view)
}
