import { DesignError } from '#shared/design-error'
import { EMPTY_PAGES, EMPTY_RULE } from '#shared/looks/empty-state'
import { type JsonRecord, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { appendNotes, done } from '../writer'
import { type AppearanceChange, changePagePart, listKeys } from './look-change'
import { hasMarketingClaim, isPlaceholderImageUrl } from './shopper-words'

interface EmptyStateChange extends AppearanceChange {
  page: string
  /** Whether the merchant wrote the text, which may then make promises to shoppers. */
  merchantWords?: boolean
  /** Whether the assistant created the image at this URL for the store. By default, images are not checked. */
  madeHere?: (url: string) => boolean
}

/** Changes the image, text and button that a page shows when it has no items. */
export function setEmptyState(
  theme: StoreTheme,
  { page, merchantWords = false, madeHere, ...request }: EmptyStateChange,
): DesignResult {
  if (/checkout|payment/i.test(page)) {
    throw new DesignError('Checkout and payment are locked: they have no empty state to design.')
  }
  if (!EMPTY_PAGES.includes(page)) {
    throw new DesignError(
      `page must be one of ${EMPTY_PAGES.join(', ')} (the pages with an empty state), not "${page}".`,
    )
  }
  const { next, change, merged } = changePagePart(theme, request, page, 'empty', EMPTY_RULE)
  const { image } = change
  if (typeof image === 'string' && isPlaceholderImageUrl(image)) {
    throw new DesignError(
      "Nothing saved. That picture is a placeholder: use one made with create_poster, one from the Media library (list_media) or the merchant's own https link.",
    )
  }
  if (!merchantWords) refuseClaims([change.title, change.body, recordOrEmpty(change.button).label])
  const isFromOutside = typeof image === 'string' && madeHere?.(image) === false
  const notes = emptyStateNotes(merged, isFromOutside)
  const summary = request.clear
    ? `The ${page} empty state is back to the app's own`
    : appendNotes(`Updated the ${page} empty state (${listKeys(change)})`, notes)
  return done(next, `${page} empty state`, summary, 'screen', page)
}

/** Throws if a text makes a promise to shoppers, such as a discount, which only the merchant may write. */
function refuseClaims(texts: unknown[]): void {
  const claims = texts.filter((text) => typeof text === 'string').filter(hasMarketingClaim)
  if (claims.length === 0) return
  throw new DesignError(
    `Nothing saved. "${claims.join(', ')}" promises something to shoppers (an offer, a price, delivery, returns or a guarantee). Use ONLY the merchant's own words for that: ask them, then call again with merchantWords: true; or use plain words ("Your cart is empty", "Start shopping").`,
  )
}

function emptyStateNotes({ image, imageSize, button }: JsonRecord, isFromOutside: boolean): string[] {
  const { label, show } = recordOrEmpty(button)
  return [
    isFromOutside && 'the picture is a link from outside this chat: check in see_preview that it loads and fits.',
    imageSize !== undefined && !image && 'without an image, imageSize sizes the icon (at most 120).',
    Boolean(label) && show === false && 'the button label is saved but show is false, so no button shows.',
  ].filter((note) => note !== false)
}
