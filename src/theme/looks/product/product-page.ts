import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import { filterRecords, getOwn, isRecord, type JsonRecord, listOrEmpty, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { failIf, LOCKED_NAME_PATTERN, type ValidationMessage } from '../rules/check'
import { mergePatch } from '../rules/merge-patch'
import { design, done, ensureRecord, setOrDrop } from '../writer'
import {
  checkProductPage,
  ignoredByQuickView,
  PAGE_KEYS,
  PRODUCT_PAGE_TARGETS,
  QUICK_VIEW_HONOURS,
} from './product-rules'

interface ProductPageChange {
  /** `productDetails` for the product page, `productModal` for the quick view. */
  target: string
  /** Settings to merge into the saved design; null clears a setting. */
  patch?: JsonRecord
  /** Whether to restore the app's default design. */
  clear?: boolean
  /** Whether the merchant wrote the texts that make promises to shoppers, such as "Free returns". */
  merchantWords?: boolean
}

/** Changes the design of the product page or its quick view. Keeps the settings that belong to other tools. */
export function setProductPage(
  theme: StoreTheme,
  { target, patch, clear = false, merchantWords = false }: ProductPageChange,
): DesignResult {
  const problem = targetProblem(target) ?? patchProblem(patch, clear)
  if (problem !== null) throw new DesignError(problem)
  const { value, errors } = checkProductPage(clear ? {} : patch)
  failIf(errors)
  if (!merchantWords) assertNoClaims(value)

  const next = design(theme)
  const screens = ensureRecord(next.design, 'screens')
  const saved = getOwn(screens, target)
  const spec = clear ? {} : mergePatch(ownOf(saved), value)
  setOrDrop(screens, target, { ...othersOf(saved), ...spec })

  const isQuickView = target === 'productModal'
  const name = isQuickView ? 'quick view' : 'product page'
  const label = isQuickView ? 'Quick view design' : 'Product page design'
  if (clear) return done(next, label, `Reset the ${name} design to the app's own look`, 'screen', 'productDetails')
  const notes = [...adviceFor(spec), ...(isQuickView ? quickViewNotes(value) : productPageNotes(value))]
  const summary = `Updated the ${name} design (${Object.keys(value).join(', ') || 'nothing'})`
  const fullSummary = notes.length > 0 ? `${summary}. ${notes.join(' ')}` : summary
  return done(next, label, fullSummary, 'screen', 'productDetails')
}

function targetProblem(target: string): ValidationMessage {
  if (LOCKED_NAME_PATTERN.test(target)) {
    return 'Checkout and payment are locked: the product page design never changes them.'
  }
  if (PRODUCT_PAGE_TARGETS.some((allowed) => allowed === target)) return null
  return `target must be productDetails (the product page) or productModal (the quick view sheet), not "${target}".`
}

function patchProblem(patch: unknown, clear: boolean): ValidationMessage {
  if (isRecord(patch)) {
    return Object.hasOwn(patch, 'gallery') ? 'Use images for the gallery (gallery is an old name).' : null
  }
  return clear ? null : `patch must be an object of ${PAGE_KEYS.join(', ')} (null clears a key), or pass clear: true.`
}

/** Returns the designs of the product page and the quick view for the assistant; undefined when neither is saved. */
export function summarizeProductPage(theme: StoreTheme): JsonRecord | undefined {
  const design = [theme.design, recordOrEmpty(theme.theme).design].find(isRecord)
  const screens = recordOrEmpty(design?.screens)
  const page = ownOf(getOwn(screens, 'productDetails'))
  const quickView = ownOf(getOwn(screens, 'productModal'))
  const isSet = (spec: JsonRecord) => Object.keys(spec).length > 0
  if (!isSet(page) && !isSet(quickView)) return undefined
  const problems = [
    ...checkProductPage(page, { patch: false, path: 'productDetails' }).errors,
    ...checkProductPage(quickView, { patch: false, path: 'productModal' }).errors,
  ]
  const ignored = ignoredByQuickView(quickView)
  return {
    ...(isSet(page) && { productDetails: page }),
    ...(isSet(quickView) && { productModal: quickView }),
    quickView: `starts from productDetails, productModal keys win part by part; it draws only ${QUICK_VIEW_HONOURS.join(', ')}`,
    ...(ignored.length > 0 && { ignoredByQuickView: ignored }),
    ...(problems.length > 0 && { ignoredByApp: problems.slice(0, MAX_PROBLEMS) }),
  }
}

const MAX_PROBLEMS = 20

/** Throws for trust badges and info panels, which make promises to shoppers: only the merchant may write them. */
function assertNoClaims({ trustBadges, content }: JsonRecord): void {
  const claims = [
    listOrEmpty(recordOrEmpty(trustBadges).items).length > 0 && 'trustBadges.items',
    listOrEmpty(recordOrEmpty(content).panels).length > 0 && 'content.panels',
  ].filter(Boolean)
  if (claims.length === 0) return
  throw new DesignError(
    `${claims.join(' and ')} show claims to shoppers (shipping, returns, warranty, authenticity). Use ONLY the merchant's own words: ask them for the exact text (never invent "free shipping", "30-day returns" or "100% genuine"), then call again with merchantWords: true.`,
  )
}

/** Returns notes about valid settings that have no effect in combination with the other settings. */
function adviceFor(spec: JsonRecord): string[] {
  const { mode, accordion, tabs } = recordOrEmpty(spec.content)
  const { style: savedStyle, thumbnails, intervalMs, gridGap } = recordOrEmpty(spec.images)
  const style = savedStyle ?? 'slider'
  const hasNoBadges = listOrEmpty(recordOrEmpty(spec.trustBadges).items).length === 0
  const notes = [
    thumbnails !== undefined &&
      style !== 'gallery' &&
      `images.thumbnails only show with images.style "gallery" (it is "${style}").`,
    intervalMs !== undefined &&
      style !== 'autoSlider' &&
      'images.intervalMs only matters for images.style "autoSlider".',
    gridGap !== undefined && style !== 'grid' && 'images.gridGap only matters for images.style "grid".',
    spec.trustBadges !== undefined &&
      hasNoBadges &&
      'trustBadges has no items, so nothing shows: ask the merchant for their badge texts.',
    accordion !== undefined && mode !== 'accordion' && 'content.accordion only matters with content.mode "accordion".',
    tabs !== undefined && mode !== 'tabs' && 'content.tabs only matters with content.mode "tabs".',
  ].filter((note) => note !== false)
  return [...unknownPanelNotes(spec), ...notes]
}

/** Returns notes about info panels that are named in the settings but don't exist. */
function unknownPanelNotes({ order, hidden, content, sections }: JsonRecord): string[] {
  const { sections: contentIds, panels } = recordOrEmpty(content)
  const panelIds = filterRecords(panels).map(({ id }) => `panel:${id}`)
  const namedIds = [order, hidden, contentIds, Object.keys(recordOrEmpty(sections))].flatMap(listOrEmpty)
  const notes: string[] = []
  for (const id of new Set(namedIds)) {
    if (typeof id !== 'string' || !id.startsWith('panel:') || panelIds.includes(id)) continue
    const panel = id.slice('panel:'.length)
    notes.push(`${id} is named but there is no content.panels entry with id "${panel}"; the app skips it.`)
  }
  return notes
}

function quickViewNotes(value: JsonRecord): string[] {
  const ignored = ignoredByQuickView(value)
  if (ignored.length === 0) return []
  return [
    `The quick view does not draw these yet (saved, but shoppers will not see them in the quick view): ${ignored.join(', ')}. It honours ${QUICK_VIEW_HONOURS.join(', ')}.`,
  ]
}

function productPageNotes(value: JsonRecord): string[] {
  const sharedSettings = QUICK_VIEW_HONOURS.filter(
    (entry) => getPath(value, entry.split(' ', 1)[0] ?? '') !== undefined,
  )
  if (sharedSettings.length === 0) return []
  return [
    `The quick view starts from the product page, so it follows ${sharedSettings.join(', ')} too unless productModal sets its own.`,
  ]
}

/** Returns the settings that this tool changes. */
function ownOf(saved: unknown): JsonRecord {
  return Object.fromEntries(Object.entries(recordOrEmpty(saved)).filter(([key]) => PAGE_KEYS.includes(key)))
}

/** Returns the settings that other tools change, such as slots and hidden elements. Drops `gallery`, now `images`. */
function othersOf(saved: unknown): JsonRecord {
  return Object.fromEntries(
    Object.entries(recordOrEmpty(saved)).filter(([key]) => !PAGE_KEYS.includes(key) && key !== 'gallery'),
  )
}
