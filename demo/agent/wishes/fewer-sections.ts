import { designOf, homeSections, type Section } from './design'
import { nameOf, SECTION } from './section-names'
import type { Wish } from './wish'

/** What shoppers miss least, from the first to go: nothing can be bought there, or it can be found further up too. */
const LEAST_MISSED = [
  /^(?:Spacer|Divider)$/,
  /^SocialMediaBlock$/,
  /^PriceBandRows$/,
  /^CategorySections$/,
  /^(?:TextImageBlock|TextBlock)$/,
  /^(?:ImageBanner|MultiBanner)$/,
  /^FAQBlock$/,
  /^(?:SocialProof|InfoStrip)$/,
]
const AT_ONCE = 2
/** A page with fewer is short. */
const SHORT = 4

/** Home pages that have become too long. */
export const fewerSectionsWishes: Wish[] = [
  {
    like: ['What could go from my home page?', 'Make the home page shorter'],
    hears: [/^\W*(?:what could go from|make) (?:the|my) home ?page(?: shorter)?\W*$/i],
    async *fulfil(asked) {
      const shown = homeSections(yield* designOf(asked)).filter(({ visible }) => visible)
      const [one, other] = leastMissed(shown)
      if (shown.length <= SHORT || !one)
        return {
          text: `It has only ${shown.length} sections, and I would keep them all.`,
          options: ['How is my app designed right now?'],
        }
      const both = other && `${hide(one)} and ${lower(hide(other))}`
      return {
        text: `It has ${shown.length} sections. I would begin with ${[one, other].flatMap((section) => (section ? nameOf(section) : [])).join(' and ')}: shoppers find all your products without ${both ? 'them' : 'it'}. Shall I hide ${both ? 'both' : 'it'}?`,
        yes: both || hide(one),
        options: both ? [hide(one), hide(other)] : [],
      }
    },
  },
  {
    like: ['Remove a section', 'Which section shall go?'],
    hears: [/^\W*(?:remove a section|which section shall go)\W*$/i],
    async *fulfil(asked) {
      const shown = homeSections(yield* designOf(asked)).filter(({ visible }) => visible)
      return {
        text: `Which one? From the top there are ${new Intl.ListFormat('en').format(shown.map(nameOf))}.`,
        options: leastMissed(shown).map(hide),
        completes: 'Hide the …',
      }
    },
  },
]

const leastMissed = (shown: readonly Section[]) =>
  LEAST_MISSED.flatMap((types) => shown.findLast(({ type }) => types.test(type)) ?? [])
    .filter((section) => section.title || new RegExp(`^(?:the )?${SECTION}$`, 'i').test(nameOf(section)))
    .slice(0, AT_ONCE)

const hide = (section: Section) => (section.title ? `Hide the ${nameOf(section)} section` : `Hide ${nameOf(section)}`)
const lower = (wish: string) => wish.charAt(0).toLowerCase() + wish.slice(1)
