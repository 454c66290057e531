import type { Intent } from './intent'

const CAPTIONS_REQUEST_PATTERN =
  /^Write the headline and the subhead for \d+ app store screenshots of the shop "(.*)"\.\nIts categories: (.*)\.\n.*\n.*\n((?:\d+\. .*\n)+)[\s\S]*/

/** Intents for store screenshots and their captions. */
export const storeScreenshotIntents: Intent[] = [
  {
    examples: ['Make store screenshots for my app', 'Take new app store screenshots'],
    requiredPatterns: ['(?:app )?store screenshots'],
    beside: 'new',
    async *fulfil({ callTool }) {
      const { pictures } = yield* callTool('create_store_screenshots')
      return {
        text: `${pictures} pictures for the App Store and Google Play lie on the Screenshots tab. Download them there, and upload them to the stores.`,
      }
    },
  },
  {
    examples: [
      'Write the headline and the subhead for 2 app store screenshots of the shop "Fern".\nIts categories: Vases, Rugs.\nSome of its products: Jug.\nThe screens, in order:\n1. Home\n2. A category (Vases)\nReply.',
    ],
    requiredPatterns: [CAPTIONS_REQUEST_PATTERN],
    answer: (shop = '', categories = '', screens = '') => {
      const captions = screens
        .match(/(?<=^\d+\. ).*/gm)
        ?.map((screen) => createCaption(screen, shop, categories === '(none listed)' ? [] : categories.split(', ')))
      return { text: JSON.stringify(captions) }
    },
  },
]

/** Returns the caption of a screenshot. `screen` is the screen's name and content: "A category (Vases)". */
function createCaption(screen: string, shop: string, categories: string[]) {
  const [, name = screen, content = ''] = /^(.*?)(?: \((.*)\))?$/.exec(screen) ?? []
  const captions: Record<string, { headline: string; subhead: string }> = {
    Home: {
      headline: `${shop} in your pocket`,
      subhead:
        categories.length > 0 ? `${categories.slice(0, 3).join(', ')} and more` : 'The whole shop, wherever you are',
    },
    Categories: {
      headline: 'Everything in its place',
      subhead: categories.length > 1 ? `${categories.length} collections to wander through` : 'Wander through the shop',
    },
    'A category': { headline: `${content}, side by side`, subhead: 'Compare them at a glance' },
    'A product': { headline: 'See it up close', subhead: content },
    'Another product': { headline: 'Find the one for you', subhead: content },
    Search: { headline: 'Type a word, find the piece', subhead: 'The whole shop, one search away' },
  }
  return captions[name]
}
