/*
 * Answers requests for bolder or thinner headings and texts, and writes the change to the app's
 * typography with set_typography. The intents pick a role and a direction, then hand over to
 * generators that read the present font from the design through loadFont. A font with a single
 * weight can get neither bolder nor thinner, so it leads to another font or to suggestions. When
 * makeThin finds nothing left to do, its undefined passes the turn to offerLighterFonts.
 */
import { numberOr, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { designOf } from './design'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'

/** Fonts with a single weight, which is usually heavy. */
const SINGLE_WEIGHT_FONTS = ['Abril Fatface', 'Bebas Neue', 'Pacifico', 'Lobster', 'Anton']
/** The thinnest font weight that the app has, whatever the font. */
const MIN_FONT_WEIGHT = 400
const SLIM_FONTS = ['Lato', 'Barlow'] as const

export const getHeadingWeight = (font: string) => (SINGLE_WEIGHT_FONTS.includes(font) ? '400' : '700')

const TEXT_ROLES = {
  heading: { name: 'headings', defaultWeight: 700, boldWeight: 800 },
  body: { name: 'texts', defaultWeight: MIN_FONT_WEIGHT, boldWeight: 600 },
} as const
type TextRole = keyof typeof TEXT_ROLES

/** Intents for the font weight of headings and texts. */
export const fontWeightIntents: Intent[] = [
  {
    examples: ['Bolder text', 'Thinner text', 'Make the headings bold', 'Thinner headings'],
    requiredPatterns: ['(bold)(?:er)?|thin(?:ner)?', '(headings)|texts?'],
    async *fulfil(context) {
      // The captures of both patterns stand in one list: the first is set by "bold", the second by
      // "headings". "Thinner text" sets neither, so it means thin body text.
      const role = context.captures[1] ? 'heading' : 'body'
      if (context.captures[0]) return yield* makeBold(context, role)
      return (yield* makeThin(context, role)) ?? (yield* offerLighterFonts(context))
    },
  },
  {
    examples: ['Thin, elegant headings'],
    requiredPatterns: ['thin', 'elegant', 'headings'],
    async *fulfil(context) {
      const { family, weight } = yield* loadFont(context, 'heading')
      // If the headings are already thin in the first font, uses the second.
      const font = SLIM_FONTS.find((one) => one !== family || weight > MIN_FONT_WEIGHT) ?? SLIM_FONTS[0]
      // Lato at 400 moves on to Barlow, while Lato at 700 stays Lato and only loses weight, so the
      // headings change in either case.
      yield* context.callTool('set_typography', {
        patch: { roles: { heading: { family: font, weight: `${MIN_FONT_WEIGHT}` } } },
      })
      return {
        text: `Your headings are thin and elegant now, in ${font}.`,
        updated: 'Thin headings',
      }
    },
  },
]

async function* loadFont(context: IntentContext, role: TextRole) {
  const { fontFamily, roles } = recordOrEmpty((yield* designOf(context)).typography)
  const { family, weight } = recordOrEmpty(recordOrEmpty(roles)[role])
  // A role without a family of its own takes the general one. A missing weight becomes NaN,
  // because Number(null) would give 0 and pass for a very thin font.
  return {
    family: stringOrEmpty(family) || stringOrEmpty(fontFamily),
    weight: numberOr(Number(weight ?? Number.NaN), TEXT_ROLES[role].defaultWeight),
  }
}

/**
 * Makes headings or texts thin, with another font if the current one has no thin weight. Returns undefined if they are
 * already as thin as possible.
 */
async function* makeThin(context: IntentContext, role: TextRole) {
  const { family, weight } = yield* loadFont(context, role)
  const isHeavy = SINGLE_WEIGHT_FONTS.includes(family)
  if (!isHeavy && weight <= MIN_FONT_WEIGHT) return undefined
  const [font] = SLIM_FONTS
  // Replaces a single-weight font together with the weight. For other fonts the spread of false
  // adds nothing, so the patch leaves the family alone.
  const style = { weight: `${MIN_FONT_WEIGHT}`, ...(isHeavy && { family: font }) }
  yield* context.callTool('set_typography', { patch: { roles: { [role]: style } } })
  const { name } = TEXT_ROLES[role]
  return {
    text: `Your ${name} are thin now${isHeavy ? `, in ${font}: ${family} has no thin letters` : ''}.`,
    updated: `Thin ${name}`,
  } satisfies Reply
}

async function* offerLighterFonts(context: IntentContext): Fulfilment {
  const { family } = yield* loadFont(context, 'heading')
  return {
    text: 'Your letters are as thin as they can be. Another font may look lighter:',
    isAlreadyDone: true,
    options: [...SLIM_FONTS, 'PT Sans'].filter((font) => font !== family).map((font) => `Use the font ${font}`),
  }
}

async function* makeBold(context: IntentContext, role: TextRole): Fulfilment {
  const { name, boldWeight } = TEXT_ROLES[role]
  const { family, weight } = yield* loadFont(context, role)
  // PT Sans is at its limit from 700 on: headings at their default of 700 get suggestions, while
  // texts at 400 still go to 600.
  if (SINGLE_WEIGHT_FONTS.includes(family) || (family === 'PT Sans' && weight >= 700))
    return {
      text: `Your ${name} are as bold as ${family} gets. Another font can be bolder:`,
      isAlreadyDone: true,
      options: ['Use the font Poppins', 'Use the font Lato'],
    }
  yield* context.callTool('set_typography', { patch: { roles: { [role]: { weight: `${boldWeight}` } } } })
  return { text: `Your ${name} are bold now.`, updated: `Bold ${name}` }
}
