import { filterRecords, isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'

interface NewFeature {
  label: string
  /** Release date of the first app version that can show the feature; null if there is none yet. */
  since: string | null
  isUsed: (theme: StoreTheme) => boolean
}

/** Features that work in the preview, but not yet in the released app on customers' phones. */
const NEEDS_NEW_CODE: readonly NewFeature[] = [
  { label: 'Deal tiles section', since: null, isUsed: (theme) => hasVisibleBlock(theme, 'CategoryDeals') },
  { label: 'Shop by price section', since: null, isUsed: (theme) => hasVisibleBlock(theme, 'PriceBandRows') },
  {
    label: 'Live prices and offers on category tiles',
    since: null,
    isUsed: (theme) =>
      listBlocks(theme).some(({ type, data }) => {
        return type === 'CategoryGrid' && Object.values(recordOrEmpty(recordOrEmpty(data).tileInfo)).some(Boolean)
      }),
  },
  {
    label: 'Cart sections (deals, You may also like, their look)',
    since: null,
    isUsed: ({ design }) => isRecord(recordOrEmpty(recordOrEmpty(recordOrEmpty(design).screens).cart).sections),
  },
]

/** Returns the labels of the features in the design that an app built at `builtAt` can't show yet. */
export function needsNewCode(theme: StoreTheme, builtAt: unknown): string[] {
  const builtAtMs = typeof builtAt === 'string' ? Date.parse(builtAt) : Number.NaN
  return NEEDS_NEW_CODE.filter(({ since, isUsed }) => {
    const isTooOld = since === null || Number.isNaN(builtAtMs) || builtAtMs < Date.parse(since)
    return isTooOld && isUsed(theme)
  }).map(({ label }) => label)
}

const hasVisibleBlock = (theme: StoreTheme, blockType: string) =>
  listBlocks(theme).some(({ type, visible }) => type === blockType && visible !== false)

/** Returns the sections of the home page, and those in the design of other pages. */
function listBlocks(theme: StoreTheme): JsonRecord[] {
  const pages = Object.values(recordOrEmpty(recordOrEmpty(theme.design).pages))
  return [theme.screens?.home, ...pages].flatMap((page) => filterRecords(recordOrEmpty(page).blocks))
}
