import { designOf, homeSections } from './design'
import type { Asked, Fulfilment, Wish } from './wish'

const THREE_DAYS_MS = 3 * 86_400_000
const KINDS = '(banner|countdown|announcement|categories|products|reviews)'

/** The sections of the home page. */
export const sectionWishes: Wish[] = [
  {
    like: ['Add a countdown', 'A timer on the home page, please'],
    hears: ['countdown|timer'],
    beside: 'sale|home|page|top',
    call: 'add_block',
    with: () => ({
      type: 'CountdownTimer',
      position: 1,
      data: { targetDate: new Date(Date.now() + THREE_DAYS_MS).toISOString() },
    }),
    says: 'A countdown of three days runs near the top of your home page.',
    updated: 'Countdown',
    next: ['Make it dark'],
  },
  {
    like: ['Hide the banner', 'Hide the reviews', 'Remove the countdown'],
    hears: ['hide|remove|take away|take off', KINDS],
    beside: 'home|page|section',
    fulfil: (asked) => showOrHide(asked, false),
  },
  {
    like: ['Show the banner again', 'Bring the products back'],
    hears: ['show|bring', KINDS],
    beside: 'home|page|section|back',
    fulfil: (asked) => showOrHide(asked, true),
  },
]

async function* showOrHide(asked: Asked, visible: boolean): Fulfilment {
  const name = asked.said[0]?.toLowerCase() ?? ''
  const kind = name.replace(/ies$/, 'y').replace(/s$/, '')
  const meant = homeSections(yield* designOf(asked)).filter(({ type }) => type.toLowerCase().includes(kind))
  const section = meant.find((found) => found.visible !== visible)
  if (!section) {
    const text = meant[0] ? `That is ${visible ? 'showing' : 'hidden'} already.` : `Your home page has no ${name}.`
    return { text, options: ['Add a countdown', 'Make it dark'] }
  }
  yield* asked.use('update_block', { blockId: section.id, visible })
  const subject = name.endsWith('s') ? `The section with your ${name}` : `The ${name}`
  return {
    text: `${subject} ${visible ? 'shows again' : 'is hidden'}.`,
    updated: `${name.charAt(0).toUpperCase()}${name.slice(1)} ${visible ? 'shown' : 'hidden'}`,
    options: [visible ? `Hide the ${name}` : `Show the ${name} again`],
  }
}
