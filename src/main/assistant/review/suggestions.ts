import type { Suggestion } from '#shared/assistant'
import { isRecord } from '#shared/records'
import type { Result } from '#shared/result'
import type { StoreTheme } from '#shared/theme'
import { truncateText } from '#shared/truncate-text'
import { call } from '../../service/client'
import { toResult } from '../../service/to-result'
import { myStores, resolveStore } from '../../stores/access'
import { loadTheme } from '../design/saved-theme'
import { FIX_REQUEST_PREFIX } from '../gates/redesign-request'
import { festivalSuggestions, regionsOf } from './festivals'
import { ideaSuggestions } from './ideas'
import { ICON_MOTION_FIX } from './motion-findings'
import { reviewDesign } from './review-design'

/** Returns suggested changes to the store's design, from which the merchant can choose. */
export function suggestFor(storeId: string, locale: string): Promise<Result<Suggestion[]>> {
  return toResult(async () => {
    await resolveStore(storeId, myStores)
    const theme = await loadTheme(storeId)
    return buildSuggestions(theme, { currency: await loadCurrency(storeId), locale })
  })
}

const MAX_SUGGESTIONS = 6
const MAX_FIXES = 3
/** Longer titles are cut to `TRUNCATED_TITLE_LENGTH` characters. */
const MAX_TITLE_LENGTH = 78
const TRUNCATED_TITLE_LENGTH = 75
/** The explanation shown below a suggested fix, by severity. */
const REASONS = { error: 'This hurts how the app reads or works.', warn: 'This would look better.' }

/**
 * Returns suggested festivals, fixes and ideas, in this order. Festivals come first because they are time-sensitive.
 */
export function buildSuggestions(
  theme: StoreTheme,
  { currency, locale, now = new Date() }: { currency: string | null; locale: string | null; now?: Date },
): Suggestion[] {
  return [
    ...festivalSuggestions(regionsOf(currency, locale), now),
    ...fixSuggestions(theme),
    ...ideaSuggestions(theme),
  ].slice(0, MAX_SUGGESTIONS)
}

function fixSuggestions(theme: StoreTheme): Suggestion[] {
  return (
    reviewDesign(theme)
      // Don't suggest removing the animation of the top bar icons: `ideaSuggestions` suggests adding such an animation.
      .filter(({ fix }) => fix !== ICON_MOTION_FIX)
      .slice(0, MAX_FIXES)
      .map(({ severity, page, blockId, problem, fix }, index) => {
        const location = `${page}${blockId === undefined ? '' : `, section ${blockId}`}`
        return {
          id: `fix-${index}-${blockId ?? page}`,
          kind: 'fix',
          title: toTitle(problem),
          why: REASONS[severity],
          // Sent as the merchant's own message. On a single line, so that a title from the store can't pass for a
          // paragraph that the merchant wrote.
          prompt: `${FIX_REQUEST_PREFIX}${location}): ${problem} ${fix}`.replace(/\s*[\r\n\u2028\u2029]\s*/g, ' '),
        }
      })
  )
}

function toTitle(problem: string): string {
  return problem.length > MAX_TITLE_LENGTH ? `${truncateText(problem, TRUNCATED_TITLE_LENGTH)}…` : problem
}

async function loadCurrency(storeId: string): Promise<string | null> {
  const path = `/preview/${encodeURIComponent(storeId)}/settings/general`
  const settings: unknown = await call('GET', path).catch(() => null)
  const currency = Array.isArray(settings) && settings.find((entry) => entry?.id === 'woocommerce_currency')
  return isRecord(currency) && typeof currency.value === 'string' ? currency.value : null
}
