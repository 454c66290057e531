import type { Suggestion } from '#shared/assistant'
import { cutText } from '#shared/cut-text'
import { isRecord } from '#shared/records'
import type { Result } from '#shared/result'
import type { StoreTheme } from '#shared/theme'
import type { ReviewFinding } from '#theme/looks/rules/finding'
import { labelOf } from '#theme/operations/blocks'
import { callService } from '../../service/client'
import { toResult } from '../../service/to-result'
import { myStores, resolveStore } from '../../stores/access'
import { loadTheme } from '../design/saved-theme'
import { FIX_REQUEST } from '../gates/redesign-request'
import { festivalSuggestions, regionsOf } from './festivals'
import { ideaSuggestions } from './ideas'
import { ICON_MOTION_FIX } from './motion-findings'
import { reviewDesign } from './review-design'
import { allSectionLists } from './saved-sections'

/** Suggests changes to the store's design, for the merchant to pick from. Changes nothing itself. */
export function suggestFor(storeId: string, locale: string): Promise<Result<Suggestion[]>> {
  return toResult(async () => {
    await resolveStore(storeId, myStores)
    const theme = await loadTheme(storeId)
    return buildSuggestions(theme, { currency: await currencyOf(storeId), locale, now: new Date() })
  })
}

const MAX_SUGGESTIONS = 6
const MAX_FIXES = 3
/** A longer title is cut to `CUT_TITLE`. */
const MAX_TITLE = 78
const CUT_TITLE = 75
/** Why a fix is suggested. */
const REASONS = { error: 'This hurts how the app reads or works.', other: 'This would look better.' }

/** Festivals come first, since they can't wait. */
export function buildSuggestions(
  theme: StoreTheme,
  { currency, locale, now }: { currency: string | null; locale: string | null; now: Date },
): Suggestion[] {
  return [
    ...festivalSuggestions(regionsOf(currency, locale), now),
    ...fixSuggestions(theme),
    ...ideaSuggestions(theme),
  ].slice(0, MAX_SUGGESTIONS)
}

function fixSuggestions(theme: StoreTheme): Suggestion[] {
  const findings = reviewDesign(theme)
    // One of the ideas is to animate these icons, so the same list must not suggest to stop them.
    .filter(({ fix }) => fix !== ICON_MOTION_FIX)
    .slice(0, MAX_FIXES)
  return findings.map((finding, at) => {
    const { severity, page, blockId, problem, fix } = finding
    const twin = findings.find((other) => other !== finding && titleOf(other.problem) === titleOf(problem))
    const place = `${page}${blockId === undefined ? '' : `, section ${blockId}`}`
    return {
      id: `fix-${at}-${blockId ?? page}`,
      kind: 'fix',
      page,
      title: titleOf(twin ? `${differenceOf(finding, twin, theme)}: ${problem}` : problem),
      why: REASONS[severity === 'error' ? 'error' : 'other'],
      // The assistant gets this as the merchant's own message. All on one line, so that a title in it can't pass for a
      // paragraph that the merchant wrote.
      prompt: `${FIX_REQUEST}${place}): ${problem} ${fix}`.replace(/\s+/g, ' '),
    }
  })
}

function titleOf(problem: string): string {
  return problem.length > MAX_TITLE ? `${cutText(problem, CUT_TITLE)}…` : problem
}

/** What distinguishes a problem from one with the same cut title: a word after the cut, or else its section or page. */
function differenceOf({ page, blockId, problem }: ReviewFinding, twin: ReviewFinding, theme: StoreTheme): string {
  const others = twin.problem.split(' ')
  const word = problem.split(' ').find((one, at) => one !== others[at])
  if (word) return word.replace(/[.,:]$/, '')
  const section = allSectionLists(theme)
    .flatMap(({ sections }) => sections)
    .find(({ id }) => id !== undefined && id === blockId)
  return section ? labelOf(section) : page
}

async function currencyOf(storeId: string): Promise<string | null> {
  const path = `/preview/${encodeURIComponent(storeId)}/settings/general`
  const settings: unknown = await callService('GET', path).catch(() => null)
  const currency = Array.isArray(settings) && settings.find((entry) => entry?.id === 'woocommerce_currency')
  return isRecord(currency) && typeof currency.value === 'string' ? currency.value : null
}
