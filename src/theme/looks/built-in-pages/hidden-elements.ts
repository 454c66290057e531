import { DesignError } from '#shared/design-error'
import { getOwn, isRecord, listOrEmpty, recordOrEmpty, toComparableText } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { copyTheme, done, ensureRecord } from '../writer'
import { assertNotLocked, BLOCK_BASED_PAGES, ELEMENT_ALIASES, NOT_HIDEABLE, PAGE_ELEMENTS } from './pages'

/** Hides built-in elements of a page, or shows them again. */
export function setPageHide(
  theme: StoreTheme,
  { page, ids, hidden }: { page: string; ids: readonly unknown[]; hidden: boolean },
): DesignResult {
  if (!Array.isArray(ids) || ids.length === 0) throw new DesignError('Give ids: the elements to hide or show.')
  if (typeof hidden !== 'boolean') throw new DesignError('hidden must be true (hide) or false (show again).')
  const elements = [...new Set(ids.map((id) => resolveElement(page, id)))]
  const next = copyTheme(theme)
  const saved = ensureRecord(ensureRecord(next, 'screens'), page)
  const hiddenIds = new Set(listOrEmpty(saved.hide).flatMap((id) => resolvePageElementId(page, id) ?? []))
  for (const element of elements) {
    if (hidden) hiddenIds.add(element)
    else hiddenIds.delete(element)
  }
  if (hiddenIds.size > 0) saved.hide = [...hiddenIds]
  else delete saved.hide
  if (!hidden) unhideInDesign(next, page, elements)
  const list = elements.join(', ')
  const remaining = hiddenIds.size > 0 ? `hidden there now: ${[...hiddenIds].join(', ')}` : 'nothing hidden there now'
  return done(
    next,
    `${page}: ${hidden ? 'hidden' : 'shown'} elements`,
    `${hidden ? 'Hid' : 'Showed again'} ${list} on the ${page} page (${remaining})`,
    'screen',
    page,
  )
}

/** Returns the id of a page element from its id or alias; undefined when the page can't hide the element. */
export function resolvePageElementId(page: string, name: unknown): string | undefined {
  const element = toComparableText(name).trim()
  const id = getOwn(getOwn(ELEMENT_ALIASES, page) ?? {}, element) ?? element
  return getOwn(PAGE_ELEMENTS, page)?.includes(id) ? id : undefined
}

function resolveElement(page: string, name: unknown): string {
  assertNotLocked(page)
  const elements = getOwn(PAGE_ELEMENTS, page)?.join(', ')
  if (elements === undefined) {
    const pages = Object.keys(PAGE_ELEMENTS).join(', ')
    const blockHint = BLOCK_BASED_PAGES.includes(page)
      ? ' (it is made of blocks: hide one with update_block visible false, or remove it)'
      : ''
    throw new DesignError(
      `The ${page} page has no built-in elements that can be hidden${blockHint}. Pages with hideable elements: ${pages}.`,
    )
  }
  const id = resolvePageElementId(page, name)
  if (id !== undefined) return id
  const element = toComparableText(name).trim()
  const reason = getOwn(getOwn(NOT_HIDEABLE, page) ?? {}, element)
  throw new DesignError(
    reason === undefined
      ? `The ${page} page has no hideable element "${element}". Hideable on ${page}: ${elements}.`
      : `"${element}" on the ${page} page cannot be hidden: ${reason}. Hideable on ${page}: ${elements}.`,
  )
}

/** Removes shown elements from the list in `design.screens`, in place: the store app reads that list too. */
function unhideInDesign(theme: StoreTheme, page: string, shown: readonly string[]): void {
  const settings = getOwn(recordOrEmpty(recordOrEmpty(theme.design).screens), page)
  if (!isRecord(settings) || !Array.isArray(settings.hide)) return
  const remaining = settings.hide.filter((name) => !shown.includes(resolvePageElementId(page, name) ?? ''))
  if (remaining.length > 0) settings.hide = remaining
  else delete settings.hide
}
