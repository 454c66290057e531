import { recordOrEmpty } from '#shared/records'
import { getWordStems } from '../intent-matching'
import { capitalize, designOf, getHomeSections, listed, type Section } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'

/** Matches the default headings of countdowns, such as "Ends in", which don't say what the countdown is for. */
const SALE_COUNTDOWN_PATTERN = /^(?:(?:the )?(?:sale|offer) )?ends in$/i
const SALE_PATTERN = /\bsale\b|\d ?%|\boff\b|\bdeals?\b/i

/** Intents that hide sections for a season or a sale after its end. */
export const occasionOverIntents: Intent[] = [
  {
    examples: ['Take off what is there for Black Friday', 'Take off what is there for the sale'],
    requiredPatterns: [/^take off what is there for (?:the )?([\p{L}' ]+?)[\s.!]*$/iu],
    fulfil: hideOccasionSections,
  },
]

async function* hideOccasionSections(context: IntentContext): Fulfilment {
  const [occasion = ''] = context.captures
  const isSale = /\bsale$/i.test(occasion)
  const occasionStems = getWordStems(occasion)
  const isForOccasion = ({ type, title, visible }: Section) =>
    visible &&
    ((type === 'CountdownTimer' && (isSale || SALE_COUNTDOWN_PATTERN.test(title))) ||
      (isSale && SALE_PATTERN.test(title)) ||
      (occasionStems.length > 0 && occasionStems.every((stem) => getWordStems(title).includes(stem))))
  const design = yield* designOf(context)
  const outdatedSections = getHomeSections(design).filter(isForOccasion)
  const { festive } = recordOrEmpty(recordOrEmpty(design.bars).header)
  if (outdatedSections.length === 0 && !festive)
    return {
      text: `I find nothing on your home page that was made for ${isSale ? 'a sale' : occasion}, so nothing was changed. What shall go?`,
      options: ['Hide the countdown', 'Hide the announcement', 'Hide the banner'],
    }
  for (const { id } of outdatedSections) yield* context.callTool('update_block', { blockId: id, visible: false })
  if (festive) yield* context.callTool('set_festive_header', { off: true })
  const hiddenNames = outdatedSections.map(({ type, title }) =>
    type === 'CountdownTimer' ? 'the countdown' : `“${title}”`,
  )
  if (festive) hiddenNames.push('the festive band at the top')
  return {
    text: `${capitalize(listed(hiddenNames))} ${hiddenNames.length > 1 ? 'are' : 'is'} gone from your home page. The colours of your app stay as they are.`,
    updated: `${capitalize(occasion)} is over`,
    options: ['Change the colours'],
  }
}
