import { filterRecords, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { mixHex } from '#theme/looks/writer'
import { adaptColourToMode } from './colour-names'
import { listed, loadOpenStore } from './design'
import type { Intent, IntentContext } from './intent'
import { applyPalette, createPalette } from './painting'

const WEBSITE_DESIGN_REQUEST = 'Design my app from my website'
const RESEARCH_SUBJECT_PATTERN =
  /\b(?:research|read up on|find out about) ([\p{L}\p{N}'’ -]{2,50}?)(?: for (?:my|our) (?:shop|store|app))?[.!?]*$/iu

/** Intents for which the assistant researches something on the web. */
export const researchIntents: Intent[] = [
  {
    examples: ['What does my website look like?', 'Look at my website'],
    requiredPatterns: ['what does|look at', 'website'],
    beside: 'look',
    async *fulfil(context) {
      const { name, description, colors, categories } = yield* loadWebsite(context)
      const names = filterRecords(categories).map((one) => stringOrEmpty(one.name))
      const shownNames = names.length > 4 ? [...names.slice(0, 4), 'more'] : names
      return {
        text: [
          `${name} introduces itself like this: “${description}”`,
          `Its strongest colours are ${listed(getHexCodes(colors).slice(0, 3))}.`,
          shownNames.length > 0 && `It leads to ${listed(shownNames)}.`,
        ]
          .filter(Boolean)
          .join(' '),
        options: [WEBSITE_DESIGN_REQUEST],
      }
    },
  },
  {
    examples: [WEBSITE_DESIGN_REQUEST, 'Make the app look like my website'],
    requiredPatterns: ['design|look like|colou?rs', 'website'],
    async *fulfil(context) {
      const { name, colors } = yield* loadWebsite(context)
      const [primary, accent = primary] = getHexCodes(colors)
      if (!primary || !accent) return { text: `I found no colours on ${name} that your app could take over.` }
      // The website only has strong colours, so one is mixed into the background and a dark shade of the other is used
      // for text.
      yield* applyPalette(context, {
        ...(yield* createPalette('light', context)),
        background: mixHex('#ffffff', accent, 0.05),
        border: mixHex('#ffffff', accent, 0.16),
        text: mixHex(primary, '#000000', 0.7),
        primary: adaptColourToMode('light', primary),
        accent: adaptColourToMode('light', accent),
      })
      return {
        text: `Your app has the colours of ${name} now: the pages, the words, the buttons and the accents.`,
        updated: 'Colours of the website',
        options: ['Make my app look premium', 'Add a countdown'],
      }
    },
  },
  {
    examples: ['Which colours suit my brand?', 'What colours go with my logo?'],
    requiredPatterns: ['which|what', 'colou?rs', 'brand|logo|shop'],
    beside: 'suits?|fits?|match(?:es)?|go(?:es)?|best|well',
    async *fulfil(context) {
      const { name, colors } = yield* loadWebsite(context)
      const brandColours = getHexCodes(colors).slice(0, 2)
      return brandColours.length > 0
        ? {
            text: `Those that people know you by: ${name} has ${listed(brandColours)}. Shall I give them to your app?`,
            yes: WEBSITE_DESIGN_REQUEST,
            options: ['Find colours that feel calm and natural'],
          }
        : { text: `${name} shows no colours of its own.`, options: ['Find colours that feel calm and natural'] }
    },
  },
  {
    examples: ['Put my website’s banners on my home page', 'Put the banners of my website on my home page'],
    requiredPatterns: ['banners?', 'website(?:.s)?', 'home page'],
    async *fulfil(context) {
      const { images, name } = yield* loadWebsite(context)
      const banners = listOrEmpty(images).slice(0, 3)
      if (banners.length === 0) return { text: `I found no banners on ${name}.` }
      const data = { images: banners.map((src) => ({ src, linkType: 'none', linkValue: '' })) }
      yield* context.callTool('add_block', { type: 'BannerCarousel', position: 0, data })
      return { text: `Your home page opens with the banners of ${name}.`, updated: 'Banners of the website' }
    },
  },
  {
    examples: ['Research Diwali for my shop', 'Read up on Black Friday', 'Research Halloween for my shop'],
    requiredPatterns: [RESEARCH_SUBJECT_PATTERN],
    async *fulfil({ captures: [festival = ''], callTool }) {
      const { store, sells } = yield* callTool('research_store')
      const { categories } = recordOrEmpty(sells)
      const [storeKind = ''] = Array.isArray(categories) ? categories : []
      const research = yield* callTool('research_festival', {
        festival,
        storeKind: stringOrEmpty(storeKind).slice(0, 40),
      })
      const name = stringOrEmpty(research.festival)
      const guide = recordOrEmpty(research.guide)
      const [palette] = filterRecords(guide.palettes)
      const { summary } = recordOrEmpty(research.web)
      if (!palette) {
        return { text: stringOrEmpty(summary) || `I found nothing about ${name}.`, options: [getThemeRequest(name)] }
      }
      const [first, second] = [guide.motifs].flat().map((motif) => stringOrEmpty(motif).replace(/ \(.*\)/, ''))
      return {
        text: `For ${name} I would make ${store} ${guide.mode}. ${guide.why} The colours: ${palette.primary} and ${palette.accent} on ${palette.background}. I would draw ${first}, and ${second}.`,
        options: [getThemeRequest(name)],
      }
    },
  },
]

const getThemeRequest = (festival: string) => `${/^[aeiou]/i.test(festival) ? 'An' : 'A'} ${festival} theme`

/** Returns the content and colours of the open store's website. */
export async function* loadWebsite(context: IntentContext) {
  return yield* context.callTool('inspect_website', { url: stringOrEmpty((yield* loadOpenStore(context))?.url) })
}

const getHexCodes = (colors: unknown) => filterRecords(colors).map(({ hex }) => stringOrEmpty(hex))
