import type { Intent } from './intent'

const ENTRANCES = {
  slide: { entrance: 'slide-left', how: 'slide in from the side' },
  fade: { entrance: 'fade', how: 'fade in' },
  zoom: { entrance: 'zoom', how: 'grow into their places' },
  rise: { entrance: 'fade-up', how: 'rise into their places' },
} as const
const getEntrance = (verb: string) => ENTRANCES[verb.toLowerCase() as keyof typeof ENTRANCES]

/** Intents for the animations of product cards and headings. */
export const motionIntents: Intent[] = [
  {
    examples: ['Calm the animations', 'Fewer animations', 'Remove the animations of the product cards'],
    requiredPatterns: ['calm(?:er)?|fewer|remove|no|less|not so many|turn off|stop', 'animations?'],
    beside: '(product )?cards?|products?',
    async *fulfil({ callTool }) {
      yield* callTool('set_cards', { patch: { animation: { entrance: 'fade', stagger: 0 } } })
      yield* callTool('set_text_animation', { animation: { style: 'none' } })
      return { text: 'Titles stand still now, and the products only fade in.', updated: 'Calm animations' }
    },
  },
  {
    examples: ['Let the products slide in', 'Let the product cards zoom in', 'The products should fade in'],
    requiredPatterns: [`(${Object.keys(ENTRANCES).join('|')})s?`, '(?:product )?cards?|products?'],
    beside: 'in|up|softly|slowly|while|when|people|shoppers|customers|scroll',
    call: 'set_cards',
    with: (verb) => ({ patch: { animation: { entrance: getEntrance(verb).entrance, stagger: 60 } } }),
    reply: (verb) => `Your products ${getEntrance(verb).how} one after the other.`,
    updated: 'Moving products',
    next: ['Calm the animations'],
  },
]
