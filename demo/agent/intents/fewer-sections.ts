import { designOf, getHomeSections, listed } from './design'
import type { Intent } from './intent'
import { getHomeSectionName, SECTION_CAPTURE } from './section-names'

/** The sections that shoppers need least, the first to hide first: they sell nothing, or repeat other sections. */
const DISPENSABLE_SECTIONS = [
  /^(?:Spacer|Divider|SocialMediaBlock)$/,
  /^(?:PriceBandRows|CategorySections)$/,
  /^(?:TextImageBlock|TextBlock|ImageBanner|MultiBanner)$/,
  /^(?:FAQBlock|SocialProof|InfoStrip)$/,
]

/** Intents for home pages that have become too long. */
export const fewerSectionsIntents: Intent[] = [
  {
    examples: ['What could go from my home page?', 'Which section shall go?', 'Make the home page shorter'],
    requiredPatterns: [
      /^\W*(?:what could go from my home ?page|which section shall go|make (?:the|my) home ?page shorter)\W*$/i,
    ],
    async *fulfil(context) {
      const shown = getHomeSections(yield* designOf(context)).filter(({ visible }) => visible)
      const least = DISPENSABLE_SECTIONS.flatMap((types) => shown.findLast(({ type }) => types.test(type)) ?? [])
        .map((section) => (section.title ? `the ${getHomeSectionName(section)} section` : getHomeSectionName(section)))
        .filter((name) => new RegExp(`^the ${SECTION_CAPTURE}$`, 'i').test(name))
        .slice(0, 2)
      const [one = '', other] = least
      return {
        text: `From the top there are ${listed(shown.map(getHomeSectionName))}.${one && ` I would begin with ${least.join(' and ')}: shoppers find all your products without. Shall I hide ${other ? 'both' : 'it'}?`}`,
        yes: one && `Hide ${one}${other ? ` and hide ${other}` : ''}`,
        options: least.map((name) => `Hide ${name}`),
      }
    },
  },
]
