/*
 * Turns one style word in a message, such as "retro", into a set of changes to the app's colours,
 * heading font and product cards. The keys of the style table are joined into the pattern that
 * recognises the word, so a new entry becomes recognisable without further work. The generator
 * looks the captured word up, makes just those changes that the entry holds, one after another,
 * and sums them up in a single reply.
 */
import { getOwn, type JsonRecord } from '#shared/records'
import { capitalize } from './design'
import { getHeadingWeight } from './font-weights'
import type { Intent } from './intent'
import { changeColours } from './painting'

/** A set of changes that together give the app a style. */
interface AppStyle {
  /**
   * Left out where a style works with the existing colours: premium and modern only bring a font
   * and cards.
   */
  colours?: readonly [primary: string, accent: string]
  heading?: string
  /**
   * Goes to set_cards unchanged as its patch, so the keys must be ones that this tool understands.
   */
  cards?: JsonRecord
  /** Completes the sentence "Your app has … now." in the reply. */
  features: string
}

/** Well-known styles by name. */
const APP_STYLES: Readonly<Record<string, AppStyle>> = {
  premium: {
    heading: 'Abril Fatface',
    cards: { layout: 'minimal', shadow: false, borderWidth: 0 },
    features: 'calm cards and headings like in a magazine',
  },
  modern: { heading: 'Poppins', cards: { layout: 'bold', radius: 22 }, features: 'round shapes and clear letters' },
  cosy: {
    colours: ['terracotta', 'mustard'],
    heading: 'Abril Fatface',
    cards: { radius: 18 },
    features: 'warm colours, soft corners and headings like on an old shop sign',
  },
  boho: {
    colours: ['terracotta', 'olive'],
    heading: 'Lobster',
    cards: { radius: 20 },
    features: 'earthy colours, soft corners and drawn headings',
  },
  rustic: {
    colours: ['brown', 'olive'],
    heading: 'Abril Fatface',
    cards: { radius: 8 },
    features: 'brown and olive with headings like on an old shop sign',
  },
  scandinavian: {
    colours: ['sage', 'grey'],
    heading: 'Barlow',
    cards: { radius: 10 },
    features: 'quiet colours and slim letters',
  },
  retro: {
    colours: ['orange', 'mustard'],
    heading: 'Lobster',
    cards: { radius: 16 },
    features: 'orange, mustard and headings like on an old record',
  },
  urban: {
    colours: ['black', 'orange'],
    heading: 'Anton',
    cards: { radius: 0 },
    features: 'black, a dash of orange, heavy headings and straight corners',
  },
  feminine: {
    colours: ['rose', 'plum'],
    heading: 'Pacifico',
    cards: { radius: 24 },
    features: 'rose, plum and handwritten headings',
  },
  maritime: {
    colours: ['navy', 'turquoise'],
    heading: 'Barlow',
    features: 'navy and turquoise, like a day at the sea',
  },
  summer: { colours: ['turquoise', 'coral'], features: 'turquoise and coral, like a summer’s day' },
  autumn: { colours: ['terracotta', 'mustard'], features: 'the colours of autumn leaves' },
  winter: { colours: ['navy', 'turquoise'], features: 'the colours of a clear winter’s day' },
}

/** Intents that change the style of the whole app without a redesign. */
export const wholeLookIntents: Intent[] = [
  {
    examples: [
      'Make my app look premium',
      'Make it look more modern',
      'A retro look',
      'Autumn colours',
      'A summer feeling',
    ],
    requiredPatterns: [`(${Object.keys(APP_STYLES).join('|')})`],
    beside: 'more|something|looks?|feeling|like|style|colours|small|shop',
    async *fulfil(context) {
      // The keys are in lower case but the match may not be, so "Autumn colours" has to become
      // "autumn" before the lookup.
      const { colours, heading, cards, features } = getOwn(APP_STYLES, context.captures[0]?.toLowerCase() ?? '') ?? {
        features: '',
      }
      if (colours) yield* changeColours(context, { primary: colours[0], accent: colours[1] })
      // Stays undefined for a style without a heading font, such as summer, and the typography
      // call is then skipped. The weight is taken from the font, so entries name only the family.
      const font = heading && { family: heading, weight: getHeadingWeight(heading) }
      if (font) yield* context.callTool('set_typography', { patch: { roles: { heading: font } } })
      if (cards) yield* context.callTool('set_cards', { patch: cards })
      // Missing parts leave undefined in the list and are filtered out: autumn yields just the
      // colours, while cosy yields "colours · headings · product cards" before capitalisation.
      const changed = [colours && 'colours', heading && 'headings', cards && 'product cards'].filter(Boolean)
      return {
        text: `Your app has ${features} now.`,
        updated: capitalize(changed.join(' · ')),
        options: ['Change the colours', 'Change the font', 'Glass tab bar'],
      }
    },
  },
]
