import { getOwn, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { Intent, ToolCallTuple } from './intent'

const createButtonStyle = (radius: number): JsonRecord =>
  radius > 20 ? { style: 'pill' } : { style: 'filled', radius }

/** The parts with corners, each with a function that returns the tool call for a radius in points. */
const RADIUS_CALLS: Readonly<Record<string, (radius: number) => ToolCallTuple>> = {
  'buy button': (radius) => [
    'set_product_page',
    { target: 'productDetails', patch: { buyBar: { button: { radius } } } },
  ],
  buttons: (radius) => [
    'set_buttons',
    { patch: { primary: createButtonStyle(radius), secondary: createButtonStyle(radius) } },
  ],
  'search bar': (radius) => ['set_header_search', { search: { radius } }],
  'product cards': (radius) => ['set_cards', { patch: { radius } }],
}
const REPLY_SUBJECTS: Readonly<Record<string, string>> = {
  buttons: 'Your buttons have',
  'product cards': 'The product cards and their pictures have',
}
const ALL_PARTS = ['buttons', 'search bar', 'product cards']
const ROUND_RADIUS = 24
const MAX_RADIUS = 32

/** Intents for the corners of a single part or of all parts. */
export const cornerIntents: Intent[] = [
  {
    examples: [
      'Round buttons',
      'Rounder search bar',
      'Make the product cards rounder',
      'Make the buttons less round',
      'Square buttons',
      'Make everything rounder',
      'Make the corners softer everywhere',
      'Square corners',
    ],
    requiredPatterns: [
      '(less round)|(?<!pictures )(square)(?! product pictures)|round(?:er)?|softer',
      `(${Object.keys(RADIUS_CALLS).join('|')}|product pictures)|corners|everything`,
    ],
    beside: 'corners|everywhere',
    async *fulfil({ done, captures: [less, square, name = ''], callTool }) {
      const part = name.toLowerCase().replace('pictures', 'cards')
      // Makes the cards even rounder if this conversation has already made them round.
      const currentRadius = Number(recordOrEmpty(recordOrEmpty(done.set_cards).patch).radius) || 0
      const roundRadius = part === 'product cards' && currentRadius >= ROUND_RADIUS ? MAX_RADIUS : ROUND_RADIUS
      const radius = square ? 0 : less ? 8 : roundRadius
      for (const partName of part ? [part] : ALL_PARTS) {
        const call = getOwn(RADIUS_CALLS, partName)?.(radius)
        if (call) yield* callTool(...call)
      }
      const subject = part
        ? (getOwn(REPLY_SUBJECTS, part) ?? `The ${part} has`)
        : 'Cards, buttons and the search bar have'
      const shape = square ? 'straight' : less ? 'only slightly round' : 'rounder'
      return { text: `${subject} ${shape} corners.`, updated: `Corners${part && ` of the ${part}`}` }
    },
  },
]
