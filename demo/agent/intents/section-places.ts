/*
 * Turns messages about where home page sections stand, and whether they show, into tool calls.
 * Each intent pairs patterns with a generator, and the groups those patterns capture arrive in
 * context.captures by position, so adding or removing a group means changing the generator's
 * destructuring too. A generator first looks up the sections it needs, then compares the wish with
 * the present state, and then yields its tool calls and returns a reply. Names are resolved before
 * the first call, so a name that leads nowhere leaves the page as it was. Positions sent to
 * move_block are indexes in the full list, hidden sections included, whereas places that the
 * merchant counts are places among the visible ones.
 */
import { clamp } from '#shared/designer/values'
import { filterRecords, recordOrEmpty } from '#shared/records'
import {
  capitalize,
  designOf,
  getHomeSections,
  getPositionBelowAnnouncements,
  getVisibleTexts,
  listed,
  loadSectionSettings,
  type Section,
} from './design'
import { type Fulfilment, type Intent, type IntentContext, UnfulfilledError } from './intent'
import { COUNT_PATTERN, getItemAtPosition, parseCount } from './numbers'
import {
  findNamedSection,
  findSectionByName,
  findSectionsByName,
  getHomeSectionName,
  isSameText,
  missingSectionReply,
  type NamedSection,
  SECTION_CAPTURE,
  splitNewsItems,
  truncateLine,
} from './section-names'

/**
 * A bare list of alternatives without a group around it, so that other lists can be joined to it
 * with a bar, as MOVE_WORDS and several intents do. An added entry therefore reaches those intents
 * as well.
 */
const HOME_PAGE_WORDS = 'home|page|home ?page|section|top|main|first|bar|line'
const MOVE_WORDS = `move|show|${HOME_PAGE_WORDS}`

/** Intents that hide, show or reorder the sections of the home page. */
export const sectionPlaceIntents: Intent[] = [
  {
    examples: [
      'Hide the banner',
      'Hide the reviews',
      'Hide the last section',
      'Take the second part of the home page off',
    ],
    // Doesn't match "take the plus off the products", which is not about hiding the products.
    requiredPatterns: [
      'hide|off(?! (?:the|my|our|all) (?!home|page|first|front|start|main|app))|take away',
      SECTION_CAPTURE,
    ],
    beside: HOME_PAGE_WORDS,
    fulfil: hide,
  },
  {
    examples: ['Remove the countdown', 'Remove the FAQ from my home page', 'Remove the “Made by hand” line'],
    requiredPatterns: ['remove|delete|get rid of', SECTION_CAPTURE],
    beside: `${HOME_PAGE_WORDS}|bottom|end`,
    fulfil: remove,
  },
  {
    examples: ['Show the banner again', 'Bring the products back'],
    requiredPatterns: ['show|bring', SECTION_CAPTURE],
    // Doesn't include "first", as "show the products first" moves them.
    beside: 'home|page|home ?page|section|back',
    fulfil: show,
  },
  {
    examples: [
      'Move the products to the top',
      'Put the categories first',
      'Move the banner to the end',
      'Put the first section last',
      'Move the reviews to the middle of the page',
      'Put the banner in third place',
    ],
    requiredPatterns: [
      SECTION_CAPTURE,
      '(?:to|at|on) the (?:very )?(?:top|start)|first(?! (?:page|screen))|(?:(?:to|at|on) the (?:very )?)?(end|bottom|last)|(?:to|in|into) the (middle|centre|center)|(?:in|to|at) (?:the )?(second|third|fourth) place',
    ],
    beside: `right|of|${MOVE_WORDS}`,
    fulfil: moveTo,
  },
  {
    examples: ['Move the countdown up', 'The reviews a little further down', 'Move the questions up two places'],
    // Doesn't match "take the reviews down", which asks to remove them.
    requiredPatterns: [
      SECTION_CAPTURE,
      `(?:(${COUNT_PATTERN}) places? )?(?:further )?(?:(higher up|up|higher)|(?<!\\btake\\b.*)(?:lower down|down|lower))(?: (${COUNT_PATTERN}) places?)?`,
    ],
    beside: MOVE_WORDS,
    fulfil: moveBy,
  },
  {
    examples: ['Put the products above the banner', 'Move the banner below the products'],
    requiredPatterns: [
      `${SECTION_CAPTURE}(?: line)? (?:(?:should|can|could|must) )?(?:come |go |stand |be )?(?:right |directly )?(?:(above|before|over)|below|under|after) (?:the |my )?${SECTION_CAPTURE}`,
    ],
    beside: MOVE_WORDS,
    fulfil: moveBeside,
  },
  {
    examples: ['Swap the banner and the categories', 'Let the reviews and the products change places'],
    requiredPatterns: [
      'swap|switch|change(?= places)',
      `${SECTION_CAPTURE}(?: line)? (?:and|with) (?:the |my )?${SECTION_CAPTURE}`,
    ],
    beside: `places?|${MOVE_WORDS}`,
    fulfil: swap,
  },
  {
    examples: ['Change the order of my home page'],
    requiredPatterns: ['change', 'order'],
    beside: 'sections?|home|page',
    // Changes nothing and asks for the order instead. The sentence in completes begins just as the
    // pattern of the next intent requires, so the finished message is handled there. The two
    // wordings must change together.
    async *fulfil(context) {
      const shown = getHomeSections(yield* designOf(context)).filter(({ visible }) => visible)
      return {
        text: `From the top it is now: ${listed(shown.map(getHomeSectionName))}. What should come first? Write for example “reviews, products, banner”.`,
        completes: 'Put my home page in this order: …',
      }
    },
  },
  {
    examples: ['Put my home page in this order: banner, categories, products'],
    requiredPatterns: [/^put my home ?page in this order: (.+?)[.!]*$/i],
    async *fulfil(context) {
      const sections = getHomeSections(yield* designOf(context))
      // Throws if a name matches no section, and does so before the first move, so the page can't
      // end up half sorted.
      const namedSections = findListedSections(sections, context.captures[0] ?? '')
      // Worked out once, so that the sections all go to the same position.
      const toPosition = getPositionBelowAnnouncements(sections)
      // Goes through the names backwards, as each section moved to the position pushes the
      // previous one down. For “banner, categories, products”, the products go there first, then
      // the categories, then the banner, which ends up on top. If a name matches several sections,
      // just the first one moves.
      for (const [first] of namedSections.toReversed())
        yield* context.callTool('move_block', { blockId: first?.id, toPosition })
      return { text: 'Your home page begins with them, in this order.', updated: 'Order of the sections' }
    },
  },
  {
    examples: ['Hide all sections except the banner and the products', 'Hide all sections below the reviews'],
    requiredPatterns: [/^hide all sections (?:(below)|except) (.+?)[\s.!]*$/i],
    async *fulfil(context) {
      // The first capture is set for “below” and undefined for “except”, and so chooses between
      // the two conditions further down.
      const [below, names = ''] = context.captures
      const sections = getHomeSections(yield* designOf(context))
      // Here every match of a name counts, unlike in the intent for the order, which takes the
      // first.
      const namedSections = findListedSections(sections, names).flat()
      // If several names are given, the one lowest on the page counts. Math.max can't get an empty
      // list, which would give -Infinity, because findListedSections throws for a name without a
      // match.
      const lastNamedIndex = Math.max(...namedSections.map((section) => sections.indexOf(section)))
      // With a bar, a banner, products and reviews, “below the banner” gives index 1 and so
      // selects the products and the reviews, while “except the banner and the products” selects
      // the bar and the reviews. Sections hidden before are left out, so the count in the reply is
      // that of real changes. The comparison is by object identity, so the named sections must
      // come from this same array.
      const others = sections.filter(
        (section, index) => section.visible && (below ? index > lastNamedIndex : !namedSections.includes(section)),
      )
      if (others.length === 0) return { text: 'Your home page shows nothing else.', isAlreadyDone: true }
      // Sets visible to false instead of calling remove_block, which is what lets the reply
      // promise that nothing is lost.
      for (const { id } of others) yield* context.callTool('update_block', { blockId: id, visible: false })
      return {
        text: `${others.length === 1 ? 'One section is' : `${others.length} sections are`} hidden: ${listed(others.map(getHomeSectionName))}. None is lost.`,
        updated: `${others.length} sections hidden`,
      }
    },
  },
]

/** Returns the section's name for an option, in a form that intents recognise. */
const getOptionName = ({ displayName }: NamedSection) =>
  displayName.startsWith('“') ? `the ${displayName} section` : displayName
/** Returns the section's name for the design history. */
const getHistoryName = ({ displayName }: NamedSection) => capitalize(displayName.replace(/^the /, ''))
const getStandVerb = ({ isPlural }: NamedSection) => (isPlural ? 'stand' : 'stands')
/**
 * Gives a subject that takes a singular verb, as the replies go on with “is hidden” or “shows
 * again”. A plural “the reviews” becomes “The section with your reviews”, while a singular “the
 * banner” just becomes “The banner”.
 */
const getReplySubject = ({ displayName, isPlural }: NamedSection) =>
  isPlural ? `The section with your ${displayName.replace(/^the /, '')}` : capitalize(displayName)

async function* hide(context: IntentContext): Fulfilment {
  const named = yield* findNamedSection(context, context.captures[0] ?? '')
  // A quoted line or news item may be one of several in its section, so this comes before anything
  // that would hide the whole section.
  if (isAboutLine(context, named.section)) return yield* removeLine(context, named.section)
  const options = [`Show ${getOptionName(named)} again`]
  // Answers without a tool call, but still offers to show the section, as the merchant may have
  // meant that.
  if (!named.section.visible)
    return {
      text: `${capitalize(named.displayName)} ${named.isPlural ? 'are' : 'is'} hidden already.`,
      isAlreadyDone: true,
      options,
    }
  yield* context.callTool('update_block', { blockId: named.section.id, visible: false })
  return { text: `${getReplySubject(named)} is hidden.`, updated: `${getHistoryName(named)} hidden`, options }
}

/**
 * The predicate passed to findNamedSection holds for hidden sections, as those are the ones that
 * can be shown again. The result may be visible all the same, which the first branch deals with.
 */
async function* show(context: IntentContext): Fulfilment {
  const named = yield* findNamedSection(context, context.captures[0] ?? '', ({ visible }) => !visible)
  const { section, displayName } = named
  if (section.visible) {
    // Counts places among the visible sections, as the merchant sees them. If a hidden bar comes
    // before the banner and the products, the products are at place 2 of 2, not 3 of 3.
    const shown = named.all.filter(({ visible }) => visible)
    return {
      text: `Your home page shows ${displayName} already, at place ${shown.indexOf(section) + 1} of ${shown.length} from the top.`,
      options: [`Move ${getOptionName(named)} to the top`],
    }
  }
  yield* context.callTool('update_block', { blockId: section.id, visible: true })
  return {
    text: `${getReplySubject(named)} shows again.`,
    updated: `${getHistoryName(named)} shown`,
    options: [`Hide ${getOptionName(named)}`],
  }
}

/**
 * Takes a section off for good with remove_block, so its reply offers no way to show it again,
 * unlike that of hide. A single quoted line goes to removeLine instead.
 */
async function* remove(context: IntentContext): Fulfilment {
  const [sectionName = ''] = context.captures
  const { endsAt, off } = recordOrEmpty(context.done.set_festive_header)
  // A countdown can also be part of the festive header, which is no section. That is assumed if
  // the header has an end time and isn't switched off.
  const isFestive = sectionName.toLowerCase() === 'countdown' && endsAt && !off
  // A section that goes by the same name wins over the header. This has to come before
  // findNamedSection, which would look for a section that isn't there.
  if (isFestive && !findSectionByName(getHomeSections(yield* designOf(context)), sectionName))
    return { text: 'It belongs to the festive header, and goes with it.', options: ['Remove the festive header'] }
  const named = yield* findNamedSection(context, sectionName)
  if (isAboutLine(context, named.section)) return yield* removeLine(context, named.section)
  yield* context.callTool('remove_block', { blockId: named.section.id })
  return { text: `Your home page does without ${named.displayName}.`, updated: `${getHistoryName(named)} removed` }
}

/** Whether the message is about a single line or news item, not its section: "remove the “Ask a barista” line". */
function isAboutLine({ captures: [quotedText = ''], words }: IntentContext, { title }: Section): boolean {
  // Cuts the quotation marks off the captured text, and truncates the page's text before
  // comparing, so that a quote of a shortened line still matches.
  const isQuoted = (text: string) => isSameText(truncateLine(text), quotedText.slice(1, -1))
  if (!/^["“]/.test(quotedText)) return false
  // The word “line” straight after the closing quotation mark settles it. Otherwise the quote must
  // equal one news item but not the whole title. In “Free delivery · Open on Sunday”, quoting
  // “Free delivery” means the item, but if that is the entire title, it means the section.
  return /[”"] line\b/i.test(words) || (!isQuoted(title) && splitNewsItems(title).some(isQuoted))
}

/** Removes one of several questions, promises or news items. If there is only one, its section is hidden. */
async function* removeLine(context: IntentContext, section: Section): Fulfilment {
  // Both callers have checked with isAboutLine that the capture begins with a quotation mark, so
  // slicing takes off the marks and no letters.
  const line = context.captures[0]?.slice(1, -1) ?? ''
  const items = filterRecords((yield* loadSectionSettings(context, section.id)).items)
  // An item goes if one of its visible texts equals the line, so quoting a question takes its
  // answer along.
  const remainingItems = items.filter(
    (item) => !getVisibleTexts(item).some((text) => isSameText(truncateLine(text), line)),
  )
  const remainingNews = splitNewsItems(section.title).filter((piece) => !isSameText(truncateLine(piece), line))
  // True if the line was among the news items and at least one other is left. The shorter length
  // is what shows that something matched.
  const hasOtherNews = remainingNews.length < splitNewsItems(section.title).length && remainingNews.length > 0
  const hasOthers = hasOtherNews || (remainingItems.length < items.length && remainingItems.length > 0)
  // A section keeps its news in its title and its questions or promises in items, so just the
  // field that held the line is written. The remaining news items are joined again into one title.
  const data = hasOtherNews ? { [section.titleKey]: remainingNews.join(' · ') } : { items: remainingItems }
  // Hides the section if nothing else would be left in it, or if the line is none of its items,
  // for example its heading. This also applies when remove calls it, so the section isn't deleted
  // then.
  yield* context.callTool('update_block', { blockId: section.id, ...(hasOthers ? { data } : { visible: false }) })
  if (!hasOthers) return { text: `The section that says “${line}” is hidden.`, updated: 'One section fewer' }
  return { text: `“${line}” is gone. The others beside it stay.`, updated: `Without “${line}”` }
}

/** Returns the named section. If it is hidden, offers to show it first: the merchant would not see where it moves. */
async function* findVisibleSection(context: IntentContext) {
  const named = yield* findNamedSection(context, context.captures[0] ?? '')
  if (named.section.visible) return named
  const [are, them] = named.isPlural ? ['are', 'them'] : ['is', 'it']
  const text = `${capitalize(named.displayName)} ${are} hidden. Shall I show ${them} again?`
  // Throwing ends the calling generator before its first tool call, so callers can take the
  // returned section to be visible. The sentence in yes is worded like the examples for showing a
  // section.
  throw new UnfulfilledError({ text, yes: `Show ${getOptionName(named)} again` })
}

async function* moveTo(context: IntentContext): Fulfilment {
  const named = yield* findVisibleSection(context)
  const { section, displayName, all } = named
  // The first capture is the section's name. The top has no capture of its own, so it is the case
  // that remains when the other three are empty.
  const [, isLast, isMiddle, position = ''] = context.captures
  // Announcements may stand at the very top, at position 0. Other sections begin below them, even
  // if the merchant asks for the top.
  const isAnnouncement = /^(?:AnnouncementBar|MarqueeText)$/.test(section.type)
  const shown = all.filter(({ visible }) => visible)
  let toPosition = isAnnouncement ? 0 : getPositionBelowAnnouncements(all)
  let where = `Your home page begins with ${displayName}`
  let updated = `${getHistoryName(named)} first`
  if (isLast) {
    toPosition = all.length - 1
    where = `Your home page ends with ${displayName}`
    updated = `${getHistoryName(named)} last`
  } else if (isMiddle) {
    // With five sections this gives index 2, the third of them. With six it gives 3, the fourth.
    toPosition = Math.floor(all.length / 2)
    where = `${capitalize(displayName)} ${getStandVerb(named)} in the middle`
    updated = 'Order of the sections'
  } else if (position) {
    // Finds the place among the visible sections, then turns it into an index in the full list. If
    // the first of four sections is hidden, “second” means the third in the list, so toPosition is
    // 2.
    toPosition = all.indexOf(getItemAtPosition(shown, position) ?? section)
    where = `${capitalize(displayName)} ${getStandVerb(named)} in ${position} place`
    updated = 'Order of the sections'
  }
  // Compares indexes in the full list, as toPosition is one too, and saves a move that would
  // change nothing.
  if (all.indexOf(section) === toPosition) return { text: `${where} already.`, isAlreadyDone: true }
  yield* context.callTool('move_block', { blockId: section.id, toPosition })
  return { text: `${where} now.`, updated }
}

/** Moves a section up or down by a number of visible sections. */
async function* moveBy(context: IntentContext): Fulfilment {
  const named = yield* findVisibleSection(context)
  const { section, displayName, all } = named
  // The count may come before or after the direction, as in “two places up” or “up two places”, so
  // it has two captures. The capture for up is undefined if the section goes down.
  const [, countBefore, isUp, countAfter] = context.captures
  const count = countBefore || countAfter || 'one'
  const steps = parseCount(count)
  const shown = all.filter(({ visible }) => visible)
  const index = shown.indexOf(section)
  // Stops at the first or last visible section. From index 1, “up two places” would give -1 and
  // becomes 0.
  const newIndex = clamp(index + (isUp ? -steps : steps), 0, shown.length - 1)
  // Undefined means that the section stands at that end already and can't go further.
  const targetSection = newIndex === index ? undefined : shown[newIndex]
  if (!targetSection) return { text: `Your home page ${isUp ? 'begins' : 'ends'} with ${displayName} already.` }
  // Takes the target's index in the full list, so that a step also passes hidden sections. If a
  // hidden one stands between the banner and the products, moving the products up by one puts them
  // at index 0, above the banner. Counting in the full list would swap them with the hidden
  // section, and the merchant would see no change.
  yield* context.callTool('move_block', { blockId: section.id, toPosition: all.indexOf(targetSection) })
  const [direction, end] = isUp ? ['up', 'top'] : ['down', 'end']
  const places = steps === 1 ? 'one place' : `${count} places`
  return {
    text: `${capitalize(displayName)} ${getStandVerb(named)} ${places} ${isUp ? 'higher' : 'lower'} now.`,
    updated: `${getHistoryName(named)} moved ${direction}`,
    options: [`Move ${getOptionName(named)} ${direction}`, `Move ${getOptionName(named)} to the ${end}`],
  }
}

async function* moveBeside(context: IntentContext): Fulfilment {
  const [, isAbove, neighbourName = ''] = context.captures
  // Just the section that moves has to be visible. Its neighbour is looked up without that check.
  const named = yield* findVisibleSection(context)
  const neighbour = yield* findNamedSection(context, neighbourName)
  // Compares ids, as the two sections come from separate lookups and needn't be the same objects
  // as those in named.all.
  const [fromIndex, neighbourIndex] = [named, neighbour].map(({ section }) =>
    named.all.findIndex(({ id }) => id === section.id),
  )
  // Equal indexes mean that both names led to the same section, which can't stand beside itself.
  if (fromIndex === undefined || neighbourIndex === undefined || fromIndex === neighbourIndex)
    throw new UnfulfilledError({ text: `Where shall ${named.displayName} stand? Name the section above or below it.` })
  // Moving a section down shifts the sections in between up by one position.
  const toPosition = neighbourIndex + (isAbove ? 0 : 1) - (fromIndex < neighbourIndex ? 1 : 0)
  const where = `right ${isAbove ? 'above' : 'below'} ${neighbour.displayName}`
  // With the banner at 1 and the products at 2, “banner below the products” gives 2 + 1 - 1 = 2,
  // and “products above the banner” gives 1 + 0 - 0 = 1. “Banner above the products” gives 2 + 0 -
  // 1 = 1, where it stands already.
  if (fromIndex === toPosition)
    return { text: `${capitalize(named.displayName)} ${getStandVerb(named)} ${where} already.`, isAlreadyDone: true }
  yield* context.callTool('move_block', { blockId: named.section.id, toPosition })
  return {
    text: `${capitalize(named.displayName)} ${getStandVerb(named)} ${where} now.`,
    updated: `${getHistoryName(named)} ${where}`,
  }
}

async function* swap(context: IntentContext): Fulfilment {
  const one = yield* findNamedSection(context, context.captures[0] ?? '')
  const other = yield* findNamedSection(context, context.captures[1] ?? '')
  const indexes = [one, other].map(({ section }) => one.all.findIndex(({ id }) => id === section.id))
  // Sorts the indexes, so that the moves below work whichever section the merchant names first.
  const [upperIndex = 0, lowerIndex = 0] = indexes.toSorted((a, b) => a - b)
  if (upperIndex === lowerIndex)
    throw new UnfulfilledError({ text: 'That is one and the same section. Which two shall change places?' })
  // Moves the lower section up first. In A, B, C, D, swapping 1 and 3 gives A, D, B, C, and then
  // moving B to 3 gives A, D, C, B. The sections in between end up where they were.
  yield* context.callTool('move_block', { blockId: one.all[lowerIndex]?.id, toPosition: upperIndex })
  // The ids come from the list read before the first move, so upperIndex still leads to the right
  // section although it has shifted by now.
  yield* context.callTool('move_block', { blockId: one.all[upperIndex]?.id, toPosition: lowerIndex })
  return {
    text: `${capitalize(one.displayName)} and ${other.displayName} have changed places.`,
    updated: `${getHistoryName(one)} and ${other.displayName.replace(/^the /, '')} swapped`,
  }
}

/** Returns the sections that match each name in a list, such as "banner, the products and the beans". */
function findListedSections(sections: readonly Section[], list: string): Section[][] {
  // Splits at a comma, a comma with “and”, or a lone “and”, and keeps the order of the names. The
  // first name without a match throws, so callers use this before they change anything.
  return list.split(/, (?:and )?| and /).map((name) => {
    const found = findSectionsByName(sections, name)
    if (found.length === 0) throw new UnfulfilledError(missingSectionReply(name))
    return found
  })
}
