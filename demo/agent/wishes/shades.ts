import { recordOr, textOr } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { ANY_COLOUR, COLOUR, cooler, darkerShades, firstRead, nearestTo, softer, warmer } from './colour-names'
import { capital, designOf } from './design'
import { keyOf, notAmong, paint } from './painting'
import type { Wish } from './wish'

const TURNS = { warmer, cooler, softer }

/** Which of many shades a colour has. */
export const shadeWishes: Wish[] = [
  {
    like: ['Make the blue warmer', 'Make the green softer'],
    hears: [`(?:the|my) ${COLOUR} (?:(?:a|little|bit|touch|shade|slightly|much) )*(warm|cool|soft)er`],
    async *fulfil(asked) {
      const [colour = '', to = ''] = asked.said.map((said) => said.toLowerCase())
      const colors = recordOr((yield* designOf(asked)).colors)
      const key = keyOf(colors, colour)
      if (!key) return { ...notAmong(colour), ...(to === 'soft' && { yes: `Make the buttons soft ${colour}` }) }
      const how = `${to}er` as keyof typeof TURNS
      const mode = themeMode(colors.background) === 'dark' ? 'dark' : 'light'
      const turned = TURNS[how](textOr(colors[key]))
      const next = firstRead(mode, mode === 'dark' ? [turned] : darkerShades(turned))
      if (!next || next === colors[key])
        return { text: `That ${colour} is as ${to} as it can be.`, options: [`Another colour than the ${colour}`] }
      yield* paint(asked, { [key]: next })
      return {
        text: `What is ${colour} is ${how} now.`,
        updated: `${capital(how)} ${colour}`,
        options: [`Another colour than the ${colour}`],
      }
    },
  },
  {
    like: ['Which blue would you take?', 'Which brown would you take for the header?'],
    hears: [
      new RegExp(
        `^\\W*(?:(?:then|and|so|ok|well)\\W+)*(?:which|what)(?: (?:kind|shade|tone) of)? (${ANY_COLOUR}) (?:would|do|should|shall|can) (?:you|we|i) \\p{L}+(?: for the ([^.!?]+))?\\?$`,
        'iu',
      ),
    ],
    answer: (colour, part) => {
      const name = part || 'main colour'
      const shades = nearestTo(colour.toLowerCase())
      return {
        text: `I would try ${shades.slice(0, -1).join(', ')} or ${shades.at(-1)}. Which one shall it be?`,
        options: shades.map((shade) => `Make the ${name} ${shade}`),
        completes: `Make the ${name} …`,
      }
    },
  },
  {
    like: ['Red or blue for the prices?'],
    hears: [new RegExp(`^(${ANY_COLOUR}) or (${ANY_COLOUR}) for the ([^?]+)\\?$`, 'i')],
    answer: (one, other, part) => ({
      text: `Both look good, so that is for you to say. Which one shall the ${part} have?`,
      options: [one, other].map((colour = '') => `Make the ${part} ${colour.toLowerCase()}`),
      completes: `Make the ${part} …`,
    }),
  },
]
