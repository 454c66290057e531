import { stringOrEmpty } from '#shared/records'
import { capitalize, designOf, getHomeSections } from './design'
import type { Intent, IntentContext } from './intent'
import { capitalizeNamedDays } from './named-days'
import { loadWebsite } from './research'

/** The name of the change in the chat. */
const CHANGE_NAME = 'About your shop'
const ABOUT_US_REQUEST = 'Add a few words about who we are'

/** Intents for a text about the shop, either dictated by the merchant or taken from the shop's website. */
export const aboutUsIntents: Intent[] = [
  {
    examples: [ABOUT_US_REQUEST, 'Say who we are: “We are three sisters and make soap”'],
    requiredPatterns: [/\bwho we are\b(?:: ["“]([^"”]{2,300})["”])?/i],
    beside: 'say|tell|few|words|customers|short|text|about',
    async *fulfil(context) {
      const { description, name } = yield* loadWebsite(context)
      const ownDescription = context.captures[0] || findShopDescription(context.ownWords)
      if (ownDescription) {
        const writtenText = `${capitalize(capitalizeNamedDays(ownDescription.replace(/[.!]+$/, '').replace(/\bi\b/g, 'I')))}.`
        yield* writeAboutSection(context, stringOrEmpty(name), writtenText)
        return { text: 'Your home page says it in your words.', updated: CHANGE_NAME, writtenText }
      }
      const writtenText = stringOrEmpty(description)
      if (!writtenText)
        return { text: `${name} does not say it yet. What should stand there?`, completes: 'Say who we are: “…”' }
      yield* writeAboutSection(context, stringOrEmpty(name), writtenText)
      return {
        text: 'Your home page says it with the words of your website. Write me others, if you like.',
        updated: CHANGE_NAME,
        unchanged: 'Your home page says it already. Write me other words, if you like.',
        writtenText,
      }
    },
  },
]

/** Writes the text into the section about the shop, which is added if it doesn't exist yet. There is only one. */
async function* writeAboutSection(context: IntentContext, heading: string, text: string) {
  const data = { heading, paragraphs: [text] }
  const existing = getHomeSections(yield* designOf(context)).find(
    ({ type, title }) => type === 'TextBlock' && title === heading,
  )
  if (existing) yield* context.callTool('update_block', { blockId: existing.id, data })
  else yield* context.callTool('add_block', { type: 'TextBlock', data })
}

/**
 * Returns a shop's description of itself from a message: "we are a family business since 1985" from "we are a family
 * business since 1985, say that somewhere".
 */
const findShopDescription = (message: string) => SHOP_DESCRIPTION_PATTERN.exec(message)?.[1]
const SHOP_DESCRIPTION_PATTERN =
  /\b(we(?:'re|’re|'ve|’ve)? (?!sell\b.{0,12}$)[^.!?"“”]{14,200}?)(?:,? (?:and )?(?:please|(?:can|could) you|(?:say|put|write|tell|show|mention) (?:that|this|it|people|customers|every\w+))\b.*)?[\s.!]*$/i
