import { isRecord, type JsonRecord, recordOr, recordsIn } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { blocksAt, everyPlace } from '#theme/operations/places'

interface NewFeature {
  label: string
  /** The date of the app release that can show it; null while none can. */
  since: string | null
  isUsed: (theme: StoreTheme) => boolean
}

/** Features that the preview shows, but the released app on customers' phones does not yet. */
const NEEDS_NEW_CODE: readonly NewFeature[] = [
  { label: 'Deal tiles section', since: null, isUsed: (theme) => isShown(theme, 'CategoryDeals') },
  { label: 'Shop by price section', since: null, isUsed: (theme) => isShown(theme, 'PriceBandRows') },
  {
    label: 'Live prices and offers on category tiles',
    since: null,
    isUsed: (theme) =>
      blocksIn(theme).some(({ type, data }) => {
        return type === 'CategoryGrid' && Object.values(recordOr(recordOr(data).tileInfo)).some(Boolean)
      }),
  },
  {
    label: 'Cart sections (deals, You may also like, their look)',
    since: null,
    isUsed: ({ design }) => isRecord(recordOr(recordOr(recordOr(design).screens).cart).sections),
  },
]

/** The features in the design that customers don't see before a newer app release, even with a build from `builtAt`. */
export function notInAppYet(theme: StoreTheme, builtAt: unknown): string[] {
  const built = typeof builtAt === 'string' ? Date.parse(builtAt) : Number.NaN
  return NEEDS_NEW_CODE.filter(({ since, isUsed }) => {
    const isTooOld = since === null || Number.isNaN(built) || built < Date.parse(since)
    return isTooOld && isUsed(theme)
  }).map(({ label }) => label)
}

const isShown = (theme: StoreTheme, wanted: string) =>
  blocksIn(theme).some(({ type, visible }) => type === wanted && visible !== false)

/** The sections of every page and category, and those that older designs keep elsewhere. */
function blocksIn(theme: StoreTheme): JsonRecord[] {
  const pages = Object.values(recordOr(recordOr(theme.design).pages))
  return [
    ...everyPlace(theme).flatMap((place) => recordsIn(blocksAt(theme, place))),
    ...pages.flatMap((page) => recordsIn(recordOr(page).blocks)),
  ]
}
