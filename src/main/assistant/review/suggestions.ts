import type { Suggestion } from '../../../shared/assistant'
import { DesignError } from '../../../shared/design-error'
import { isRecord, type JsonRecord } from '../../../shared/records'
import type { Result } from '../../../shared/result'
import type { StoreTheme } from '../../../shared/theme'
import { call } from '../../service/client'
import { toResult } from '../../service/to-result'
import { myStores, resolveStore } from '../../stores/access'
import { loadTheme } from '../design/saved-theme'

/** What could be done with the store's design, for the merchant to pick from. Nothing is changed. */
export function suggestFor(storeId: string, locale: string): Promise<Result<Suggestion[]>> {
  return toResult(async () => {
    await resolveStore(storeId, myStores)
    const theme = await loadTheme(storeId)
    return buildSuggestions(theme, { currency: await currencyOf(storeId), locale, now: new Date() })
  })
}

/** The design options that the Designer offers by hand: none until they are described. */
export function features(): JsonRecord[] {
  return []
}

// An empty list would say that nothing about the design could be better.
function buildSuggestions(
  _theme: StoreTheme,
  _at: { currency: string | null; locale: string; now: Date },
): Suggestion[] {
  throw new DesignError('Suggestions are not available yet.')
}

async function currencyOf(storeId: string): Promise<string | null> {
  const path = `/preview/${encodeURIComponent(storeId)}/settings/general`
  const settings: unknown = await call('GET', path).catch(() => null)
  const currency = Array.isArray(settings) && settings.find((entry) => entry?.id === 'woocommerce_currency')
  return isRecord(currency) && typeof currency.value === 'string' ? currency.value : null
}
