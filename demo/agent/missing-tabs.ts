import { filterRecords, recordOrEmpty, tryParseJson } from '#shared/records'
import { TAB_TITLES } from '#shared/tabs'
import { type MessageContext, NO_APP_ERROR } from './fulfil'
import type { Fulfilment, Reply } from './intents/intent'

/** Tabs that a store gets with its first finished build. Until then, a button that opens them would do nothing. */
const TABS_AFTER_BUILD = [TAB_TITLES.marketing, TAB_TITLES.updates]

/** Removes options that open tabs which the store doesn't have yet, and adds when those tabs will appear. */
export async function* removeMissingTabOptions(reply: Reply, { hasStore }: MessageContext): Fulfilment {
  const { options = [], text } = reply
  const missing = TABS_AFTER_BUILD.find((title) => options.includes(`Open ${title}`))
  if (!missing || !hasStore) return reply
  const result = yield { call: 'get_publish_status' }
  if (!result || (result.failed && !result.text.includes(NO_APP_ERROR))) return reply
  const { recentBuilds } = recordOrEmpty(tryParseJson(result.text))
  if (filterRecords(recentBuilds).some(({ status }) => status === 'SUCCESS')) return reply
  const others = options.filter((option) => !TABS_AFTER_BUILD.some((title) => option === `Open ${title}`))
  return {
    ...reply,
    text: `${text} The ${missing} tab comes with your first finished build.`,
    options: [...others, `Open ${TAB_TITLES.builds}`],
  }
}
