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
      const visibleSections = getHomeSections(yield* designOf(context)).filter(({ visible }) => visible)
      const dispensableNames = DISPENSABLE_SECTIONS.flatMap(
        (types) => visibleSections.findLast(({ type }) => types.test(type)) ?? [],
      )
        .map((section) => (section.title ? `the ${getHomeSectionName(section)} section` : getHomeSectionName(section)))
        .filter((name) => new RegExp(`^the ${SECTION_CAPTURE}$`, 'i').test(name))
        .slice(0, 2)
      const [first = '', second] = dispensableNames
      return {
        text: `From the top there are ${listed(visibleSections.map(getHomeSectionName))}.${first && ` I would begin with ${dispensableNames.join(' and ')}: shoppers find all your products without. Shall I hide ${second ? 'both' : 'it'}?`}`,
        yes: first && `Hide ${first}${second ? ` and hide ${second}` : ''}`,
        options: dispensableNames.map((name) => `Hide ${name}`),
      }
    },
  },
]
