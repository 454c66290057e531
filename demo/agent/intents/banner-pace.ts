import type { JsonRecord } from '#shared/records'
import { findSectionByType, loadSectionSettings } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'

/** How long the banner can show each picture, in milliseconds. The Designer offers the same values. */
const DISPLAY_TIMES_MS = [1_000, 3_000, 5_000]
const STOP_REQUEST = 'Stop the banner from changing'

/** Intents for the speed of the banner carousel and its dots. */
export const bannerPaceIntents: Intent[] = [
  {
    examples: ['Hide the dots below the banner'],
    requiredPatterns: ['(?:hide|remove)', 'dots', 'banner'],
    beside: 'below|under',
    fulfil: (context) => updateCarousel(context, { showDots: false }, 'The banner does without its dots.'),
  },
  {
    examples: ['Let the banner change by itself', STOP_REQUEST],
    requiredPatterns: ['(stop)|let', 'banner', 'chang(?:e|ing)|moving'],
    beside: 'by itself|from',
    fulfil: (context) =>
      context.captures[0]
        ? updateCarousel(context, { autoplay: false }, 'The banner stays on its picture until somebody swipes.')
        : updateCarousel(context, { autoplay: true }, 'The banner goes through its pictures by itself.'),
  },
  {
    examples: ['Let the banner change more slowly', 'Let the banner change faster'],
    requiredPatterns: ['let', 'banner', 'change', '(?:more )?slow(?:ly|er)|(faster|more often)'],
    async *fulfil(context) {
      const banner = yield* findSectionByType(context, 'BannerCarousel')
      const currentMs = banner
        ? Number((yield* loadSectionSettings(context, banner.id)).interval ?? DISPLAY_TIMES_MS[1])
        : 0
      const interval = context.captures[0]
        ? DISPLAY_TIMES_MS.findLast((one) => one < currentMs)
        : DISPLAY_TIMES_MS.find((one) => one > currentMs)
      if (banner && !interval)
        return context.captures[0]
          ? { text: 'Each picture stays for a second, and that is as fast as it goes.' }
          : {
              text: `Each picture stays for ${currentMs / 1_000} seconds, the longest there is. Shall it stay for good?`,
              yes: STOP_REQUEST,
            }
      return yield* updateCarousel(
        context,
        { autoplay: true, interval },
        `Each picture of the banner stays for ${(interval ?? 0) / 1_000} seconds now.`,
      )
    },
  },
]

async function* updateCarousel(context: IntentContext, data: JsonRecord, text: string): Fulfilment {
  const banner = yield* findSectionByType(context, 'BannerCarousel')
  if (!banner) return { text: 'Your home page has no banner with several pictures.', options: ['Use it as a banner'] }
  yield* context.callTool('update_block', { blockId: banner.id, data })
  return { text, updated: 'Pace of the banner' }
}
