import { recordOr, recordsIn } from '#shared/records'
import { capital, dataOf, designOf, homeSections, listed, positionBelowNews, type Section, textsIn } from './design'
import { COUNT, countOf, itemAt } from './numbers'
import {
  firstCalled,
  isSameText,
  missingSectionReply,
  type NamedSection,
  nameOfSection,
  SECTION,
  sectionNamed,
  sectionsCalled,
  shortenLine,
  splitNews,
} from './section-names'
import { type Fulfilment, NotDone, type Wish, type WishContext } from './wish'

const HOME = 'home|page|home ?page|section|top|main|first|bar|line'
const MOVED = `move|show|${HOME}`

/** Intents that hide, show or reorder the sections of the home page. */
export const sectionPlaceWishes: Wish[] = [
  {
    like: ['Hide the banner', 'Hide the reviews', 'Hide the last section', 'Take the second part of the home page off'],
    // Doesn't match "take the plus off the products", which is not about hiding the products.
    hears: ['hide|off(?! (?:the|my|our|all) (?!home|page|first|front|start|main|app))|take away', SECTION],
    beside: HOME,
    fulfil: hide,
  },
  {
    like: ['Remove the countdown', 'Remove the FAQ from my home page', 'Remove the “Made by hand” line'],
    hears: ['remove|delete|get rid of', SECTION],
    beside: `${HOME}|bottom|end`,
    fulfil: remove,
  },
  {
    like: ['Show the banner again', 'Bring the products back'],
    hears: ['show|bring', SECTION],
    // Doesn't include "first", as "show the products first" moves them.
    beside: 'home|page|home ?page|section|back',
    fulfil: show,
  },
  {
    like: [
      'Move the products to the top',
      'Put the categories first',
      'Move the banner to the end',
      'Put the first section last',
      'Move the reviews to the middle of the page',
      'Put the banner in third place',
    ],
    hears: [
      SECTION,
      '(?:to|at|on) the (?:very )?(?:top|start)|first(?! (?:page|screen))|(?:(?:to|at|on) the (?:very )?)?(end|bottom|last)|(?:to|in|into) the (middle|centre|center)|(?:in|to|at) (?:the )?(second|third|fourth) place',
    ],
    beside: `right|of|${MOVED}`,
    fulfil: moveTo,
  },
  {
    like: ['Move the countdown up', 'The reviews a little further down', 'Move the questions up two places'],
    // Doesn't match "take the reviews down", which asks to remove them.
    hears: [
      SECTION,
      `(?:(${COUNT}) places? )?(?:further )?(?:(higher up|up|higher)|(?<!\\btake\\b.*)(?:lower down|down|lower))(?: (${COUNT}) places?)?`,
    ],
    beside: MOVED,
    fulfil: moveBy,
  },
  {
    like: ['Put the products above the banner', 'Move the banner below the products'],
    hears: [
      `${SECTION}(?: line)? (?:(?:should|can|could|must) )?(?:come |go |stand |be )?(?:right |directly )?(?:(above|before|over)|below|under|after) (?:the |my )?${SECTION}`,
    ],
    beside: MOVED,
    fulfil: moveBeside,
  },
  {
    like: ['Swap the banner and the categories', 'Let the reviews and the products change places'],
    hears: ['swap|switch|change(?= places)', `${SECTION}(?: line)? (?:and|with) (?:the |my )?${SECTION}`],
    beside: `places?|${MOVED}`,
    fulfil: swap,
  },
  {
    like: ['Change the order of my home page'],
    hears: ['change', 'order'],
    beside: 'sections?|home|page',
    async *fulfil(context) {
      const shown = homeSections(yield* designOf(context)).filter(({ visible }) => visible)
      return {
        text: `From the top it is now: ${listed(shown.map(nameOfSection))}. What should come first? Write for example “reviews, products, banner”.`,
        completes: 'Put my home page in this order: …',
      }
    },
  },
  {
    like: ['Put my home page in this order: banner, categories, products'],
    hears: [/^put my home ?page in this order: (.+?)[.!]*$/i],
    async *fulfil(context) {
      const sections = homeSections(yield* designOf(context))
      const named = findListedSections(sections, context.said[0] ?? '')
      const toPosition = positionBelowNews(sections)
      for (const [first] of named.toReversed()) yield* context.use('move_block', { blockId: first?.id, toPosition })
      return { text: 'Your home page begins with them, in this order.', updated: 'Order of the sections' }
    },
  },
  {
    like: ['Hide all sections except the banner and the products', 'Hide all sections below the reviews'],
    hears: [/^hide all sections (?:(below)|except) (.+?)[\s.!]*$/i],
    async *fulfil(context) {
      const [below, said = ''] = context.said
      const sections = homeSections(yield* designOf(context))
      const named = findListedSections(sections, said).flat()
      const last = Math.max(...named.map((section) => sections.indexOf(section)))
      const others = sections.filter(
        (section, index) => section.visible && (below ? index > last : !named.includes(section)),
      )
      if (others.length === 0) return { text: 'Your home page shows nothing else.', isSo: true }
      for (const { id } of others) yield* context.use('update_block', { blockId: id, visible: false })
      return {
        text: `${others.length === 1 ? 'One section is' : `${others.length} sections are`} hidden: ${listed(others.map(nameOfSection))}. None is lost.`,
        updated: `${others.length} sections hidden`,
      }
    },
  },
]

/** Returns the section's name for an option, in a form that intents recognise. */
const getOptionName = ({ called: displayName }: NamedSection) =>
  displayName.startsWith('“') ? `the ${displayName} section` : displayName
/** Returns the section's name for the design history. */
const getHistoryName = ({ called: displayName }: NamedSection) => capital(displayName.replace(/^the /, ''))
const getStandVerb = ({ isMany: isPlural }: NamedSection) => (isPlural ? 'stand' : 'stands')
const getReplySubject = ({ called: displayName, isMany: isPlural }: NamedSection) =>
  isPlural ? `The section with your ${displayName.replace(/^the /, '')}` : capital(displayName)

async function* hide(context: WishContext): Fulfilment {
  const named = yield* sectionNamed(context, context.said[0] ?? '')
  if (isAboutLine(context, named.section)) return yield* removeLine(context, named.section)
  const options = [`Show ${getOptionName(named)} again`]
  if (!named.section.visible)
    return { text: `${capital(named.called)} ${named.isMany ? 'are' : 'is'} hidden already.`, isSo: true, options }
  yield* context.use('update_block', { blockId: named.section.id, visible: false })
  return { text: `${getReplySubject(named)} is hidden.`, updated: `${getHistoryName(named)} hidden`, options }
}

async function* show(context: WishContext): Fulfilment {
  const named = yield* sectionNamed(context, context.said[0] ?? '', ({ visible }) => !visible)
  const { section, called: displayName } = named
  if (section.visible) {
    const shown = named.all.filter(({ visible }) => visible)
    return {
      text: `Your home page shows ${displayName} already, at place ${shown.indexOf(section) + 1} of ${shown.length} from the top.`,
      options: [`Move ${getOptionName(named)} to the top`],
    }
  }
  yield* context.use('update_block', { blockId: section.id, visible: true })
  return {
    text: `${getReplySubject(named)} shows again.`,
    updated: `${getHistoryName(named)} shown`,
    options: [`Hide ${getOptionName(named)}`],
  }
}

async function* remove(context: WishContext): Fulfilment {
  const [said = ''] = context.said
  const { endsAt, off } = recordOr(context.done.set_festive_header)
  const isFestive = said.toLowerCase() === 'countdown' && endsAt && !off
  if (isFestive && !firstCalled(homeSections(yield* designOf(context)), said))
    return { text: 'It belongs to the festive header, and goes with it.', options: ['Remove the festive header'] }
  const named = yield* sectionNamed(context, said)
  if (isAboutLine(context, named.section)) return yield* removeLine(context, named.section)
  yield* context.use('remove_block', { blockId: named.section.id })
  return { text: `Your home page does without ${named.called}.`, updated: `${getHistoryName(named)} removed` }
}

/** Whether the message is about a single line or news item, not its section: "remove the “Ask a barista” line". */
function isAboutLine({ said: [said = ''], words }: WishContext, { title }: Section): boolean {
  const isSaid = (text: string) => isSameText(shortenLine(text), said.slice(1, -1))
  if (!/^["“]/.test(said)) return false
  return /[”"] line\b/i.test(words) || (!isSaid(title) && splitNews(title).some(isSaid))
}

/** Removes one of several questions, promises or news items. If there is only one, its section is hidden. */
async function* removeLine(context: WishContext, section: Section): Fulfilment {
  const line = context.said[0]?.slice(1, -1) ?? ''
  const items = recordsIn((yield* dataOf(context, section.id)).items)
  const left = items.filter((item) => !textsIn(item).some((text) => isSameText(shortenLine(text), line)))
  const news = splitNews(section.title).filter((piece) => !isSameText(shortenLine(piece), line))
  const isNews = news.length < splitNews(section.title).length && news.length > 0
  const isOne = isNews || (left.length < items.length && left.length > 0)
  const data = isNews ? { [section.titleKey]: news.join(' · ') } : { items: left }
  yield* context.use('update_block', { blockId: section.id, ...(isOne ? { data } : { visible: false }) })
  if (!isOne) return { text: `The section that says “${line}” is hidden.`, updated: 'One section fewer' }
  return { text: `“${line}” is gone. The others beside it stay.`, updated: `Without “${line}”` }
}

/** Returns the named section. If it is hidden, offers to show it first: the merchant would not see where it moves. */
async function* sectionSeen(context: WishContext) {
  const named = yield* sectionNamed(context, context.said[0] ?? '')
  if (named.section.visible) return named
  const [are, them] = named.isMany ? ['are', 'them'] : ['is', 'it']
  const text = `${capital(named.called)} ${are} hidden. Shall I show ${them} again?`
  throw new NotDone({ text, yes: `Show ${getOptionName(named)} again` })
}

async function* moveTo(context: WishContext): Fulfilment {
  const named = yield* sectionSeen(context)
  const { section, called: displayName, all } = named
  const [, isLast, isMiddle, place = ''] = context.said
  const isNews = /^(?:AnnouncementBar|MarqueeText)$/.test(section.type)
  const shown = all.filter(({ visible }) => visible)
  const order = 'Order of the sections'
  const [toPosition, where, updated] = isLast
    ? [all.length - 1, `Your home page ends with ${displayName}`, `${getHistoryName(named)} last`]
    : isMiddle
      ? [Math.floor(all.length / 2), `${capital(displayName)} ${getStandVerb(named)} in the middle`, order]
      : place
        ? [
            all.indexOf(itemAt(shown, place) ?? section),
            `${capital(displayName)} ${getStandVerb(named)} in ${place} place`,
            order,
          ]
        : [
            isNews ? 0 : positionBelowNews(all),
            `Your home page begins with ${displayName}`,
            `${getHistoryName(named)} first`,
          ]
  if (all.indexOf(section) === toPosition) return { text: `${where} already.`, isSo: true }
  yield* context.use('move_block', { blockId: section.id, toPosition })
  return { text: `${where} now.`, updated }
}

/** Moves a section up or down by a number of visible sections. */
async function* moveBy(context: WishContext): Fulfilment {
  const named = yield* sectionSeen(context)
  const { section, called: displayName, all } = named
  const [, before, isUp, after] = context.said
  const count = before || after || 'one'
  const steps = countOf(count)
  const shown = all.filter(({ visible }) => visible)
  const index = shown.indexOf(section)
  const to = Math.min(Math.max(index + (isUp ? -steps : steps), 0), shown.length - 1)
  const next = to === index ? undefined : shown[to]
  if (!next) return { text: `Your home page ${isUp ? 'begins' : 'ends'} with ${displayName} already.` }
  yield* context.use('move_block', { blockId: section.id, toPosition: all.indexOf(next) })
  const [direction, end] = isUp ? ['up', 'top'] : ['down', 'end']
  const places = steps === 1 ? 'one place' : `${count} places`
  return {
    text: `${capital(displayName)} ${getStandVerb(named)} ${places} ${isUp ? 'higher' : 'lower'} now.`,
    updated: `${getHistoryName(named)} moved ${direction}`,
    options: [`Move ${getOptionName(named)} ${direction}`, `Move ${getOptionName(named)} to the ${end}`],
  }
}

async function* moveBeside(context: WishContext): Fulfilment {
  const [, isAbove, besideSaid = ''] = context.said
  const named = yield* sectionSeen(context)
  const beside = yield* sectionNamed(context, besideSaid)
  const [from, at] = [named, beside].map(({ section }) => named.all.findIndex(({ id }) => id === section.id))
  if (from === undefined || at === undefined || from === at)
    throw new NotDone({ text: `Where shall ${named.called} stand? Name the section above or below it.` })
  // Moving a section down shifts the sections in between up by one position.
  const toPosition = at + (isAbove ? 0 : 1) - (from < at ? 1 : 0)
  const where = `right ${isAbove ? 'above' : 'below'} ${beside.called}`
  if (from === toPosition)
    return { text: `${capital(named.called)} ${getStandVerb(named)} ${where} already.`, isSo: true }
  yield* context.use('move_block', { blockId: named.section.id, toPosition })
  return {
    text: `${capital(named.called)} ${getStandVerb(named)} ${where} now.`,
    updated: `${getHistoryName(named)} ${where}`,
  }
}

async function* swap(context: WishContext): Fulfilment {
  const one = yield* sectionNamed(context, context.said[0] ?? '')
  const other = yield* sectionNamed(context, context.said[1] ?? '')
  const places = [one, other].map(({ section }) => one.all.findIndex(({ id }) => id === section.id))
  const [upper = 0, lower = 0] = places.toSorted((a, b) => a - b)
  if (upper === lower) throw new NotDone({ text: 'That is one and the same section. Which two shall change places?' })
  yield* context.use('move_block', { blockId: one.all[lower]?.id, toPosition: upper })
  yield* context.use('move_block', { blockId: one.all[upper]?.id, toPosition: lower })
  return {
    text: `${capital(one.called)} and ${other.called} have changed places.`,
    updated: `${getHistoryName(one)} and ${other.called.replace(/^the /, '')} swapped`,
  }
}

/** Returns the sections that match each name in a list, such as "banner, the products and the beans". */
function findListedSections(sections: readonly Section[], list: string): Section[][] {
  return list.split(/, (?:and )?| and /).map((name) => {
    const found = sectionsCalled(sections, name)
    if (found.length === 0) throw new NotDone(missingSectionReply(name))
    return found
  })
}
