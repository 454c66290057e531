import { recordOr, recordsIn } from '#shared/records'
import { capital, dataOf, designOf, homeSections, type Section, textsIn, topOf } from './design'
import {
  absent,
  firstCalled,
  inShort,
  isSame,
  type Named,
  nameOf,
  piecesOf,
  SECTION,
  sectionNamed,
  sectionsCalled,
} from './section-names'
import { type Asked, type Fulfilment, NotDone, type Reply, type Wish } from './wish'

const STAND = '(?:(?:should|can|could|must) )?(?:come |go |stand |be )?(?:right |directly )?'
const PLACE = 'home|page|home ?page|section|top|main|first|bar'
const MOVED = `move|show|line|${PLACE}`

/** Which sections the home page shows, and in which order. */
export const sectionPlaceWishes: Wish[] = [
  {
    like: ['Remove the “Made by hand” line'],
    hears: ['remove|delete|hide|take', /(["“][^"”]{2,60}["”]) line/i],
    beside: 'off|out|away|text|bar|strip|moving|top|home|page',
    fulfil: (asked) => showOrHide(asked, false),
  },
  {
    like: ['Hide the banner', 'Hide the reviews', 'Hide the last section', 'Take the second part of the home page off'],
    // "Take the plus off the products" leaves these where they are.
    hears: ['hide|off(?! (?:the|my|our|all) (?!home|page|first|front|start|main|app))|take away', SECTION],
    beside: PLACE,
    fulfil: (asked) => showOrHide(asked, false),
  },
  {
    like: ['Remove the countdown', 'Remove the questions from my home page', 'Remove the third section'],
    hears: ['remove|delete|get rid of', SECTION],
    beside: `${PLACE}|bottom|end`,
    fulfil: remove,
  },
  {
    like: ['Show the banner again', 'Bring the products back'],
    hears: ['show|bring', SECTION],
    // "Show the products first" moves them.
    beside: 'home|page|home ?page|section|back',
    fulfil: (asked) => showOrHide(asked, true),
  },
  {
    like: ['Move the products to the top', 'Put the categories first', 'Move the last section to the top'],
    hears: [SECTION, 'to the (?:top|start)|at the (?:top|start)|first(?! (?:page|screen))'],
    beside: MOVED,
    async *fulfil(asked) {
      const named = yield* sectionSeen(asked, asked.said[0] ?? '')
      const isNews = /^(?:AnnouncementBar|MarqueeText)$/.test(named.section.type)
      return yield* moveTo(asked, named, isNews ? 0 : topOf(named.all), {
        text: `Your home page begins with ${named.called} now.`,
        updated: `${capital(named.called.replace(/^the /, ''))} first`,
      })
    },
  },
  {
    like: [
      'Move the banner to the end',
      'Put the reviews at the bottom of the home page',
      'Put the first section last',
    ],
    hears: [SECTION, '(?:to|at|on) the (?:very )?(?:end|bottom)|last'],
    beside: `show|right|${MOVED}`,
    async *fulfil(asked) {
      const named = yield* sectionSeen(asked, asked.said[0] ?? '')
      return yield* moveTo(asked, named, named.all.length - 1, {
        text: `Your home page ends with ${named.called} now.`,
        updated: `${capital(named.called.replace(/^the /, ''))} last`,
      })
    },
  },
  {
    like: ['Put the reviews in second place', 'Put the banner in third place'],
    hears: [SECTION, '(?:in|to|at) (?:the )?(second|third|fourth) place'],
    beside: MOVED,
    async *fulfil(asked) {
      const [said = '', place = ''] = asked.said
      const named = yield* sectionSeen(asked, said)
      const shown = named.all.filter(({ visible }) => visible)
      const goal = shown[['second', 'third', 'fourth'].indexOf(place.toLowerCase()) + 1] ?? named.section
      return yield* moveTo(asked, named, named.all.indexOf(goal), {
        text: `${capital(named.called)} ${stand(named)} in ${place} place now.`,
        updated: 'Order of the sections',
      })
    },
  },
  {
    like: ['Move the countdown up', 'The reviews a little further up', 'Move the second section up'],
    hears: [SECTION, '(?:further |higher )?up|higher|one place higher'],
    beside: `one|place|${MOVED}`,
    fulfil: (asked) => moveByOne(asked, 'up'),
  },
  {
    like: ['Move the countdown down', 'The reviews a little further down'],
    // "Take the reviews down" wants them gone.
    hears: [SECTION, '(?<!\\btake\\b.*)(?:further |lower )?down|lower|one place lower'],
    beside: `one|place|${MOVED}`,
    fulfil: (asked) => moveByOne(asked, 'down'),
  },
  {
    like: ['Put the products above the banner', 'Move the reviews above the products'],
    hears: [`${SECTION}(?: line)? ${STAND}(?:above|before|over) (?:the |my )?${SECTION}`],
    beside: MOVED,
    fulfil: (asked) => moveBeside(asked, 0),
  },
  {
    like: ['Move the banner below the products'],
    hears: [`${SECTION}(?: line)? ${STAND}(?:below|under|after) (?:the |my )?${SECTION}`],
    beside: MOVED,
    fulfil: (asked) => moveBeside(asked, 1),
  },
  {
    like: [
      'Swap the banner and the categories',
      'Let the reviews and the products change places',
      'Swap the first and the second section',
    ],
    hears: [
      'swap|exchange|switch|(?:change|trade)(?= places)',
      `${SECTION}(?: line)? (?:and|with) (?:the |my )?${SECTION}`,
    ],
    beside: `places?|positions?|round|around|${MOVED}`,
    fulfil: swap,
  },
  {
    like: ['Change the order of my home page'],
    hears: ['change|different|other|another', 'order'],
    beside: 'sections?|home|page|first|sort',
    async *fulfil(asked) {
      const shown = homeSections(yield* designOf(asked)).filter(({ visible }) => visible)
      return {
        text: `From the top it is now: ${new Intl.ListFormat('en').format(shown.map(nameOf))}. What should come first? Write for example “reviews, products, banner”.`,
        completes: 'Put my home page in this order: …',
      }
    },
  },
  {
    like: ['Put my home page in this order: banner, categories, products'],
    hears: [
      /^(?:(?:please|put|change|set|this|these|in|into|my|the|our|home|page|homepage|sections?|new|is|of)\W+)*order(?: should be| is)?:? ((?:[\p{L} “”"']+(?:, (?:and )?| and )){1,9}[\p{L} “”"']+?)(?=[.!]*$)/iu,
    ],
    beside: `put|this|change|sections?|${PLACE}`,
    fulfil: arrange,
  },
  {
    like: ['Hide all sections except the banner and the products', 'Hide all sections below the reviews'],
    hears: [/^hide all sections (?:(below)|except) (.+?)[\s.!]*$/i],
    fulfil: hideOthers,
  },
]

const stand = ({ isMany }: Named) => (isMany ? 'stand' : 'stands')

/** One of several questions or promises goes alone. */
async function* removeLine(asked: Asked, section: Section): Fulfilment {
  const line = asked.said[0]?.slice(1, -1) ?? ''
  const items = recordsIn((yield* dataOf(asked, section.id)).items)
  const left = items.filter((item) => !textsIn(item).some((text) => isSame(inShort(text), line)))
  const news = piecesOf(section.title).filter((piece) => !isSame(inShort(piece), line))
  const isNews = news.length < piecesOf(section.title).length && news.length > 0
  const isOne = isNews || (left.length < items.length && left.length > 0)
  const data = isNews ? { [section.titleKey]: news.join(' · ') } : { items: left }
  yield* asked.use('update_block', { blockId: section.id, ...(isOne ? { data } : { visible: false }) })
  if (!isOne) return { text: `The section that says “${line}” is hidden.`, updated: 'One section fewer' }
  return { text: `“${line}” is gone. The others beside it stay.`, updated: `Without “${line}”` }
}

/** "Remove “Ask a barista”" speaks of that line, and not of the whole section where it stands. One of several news always does. */
const isLine = ({ said: [said = ''], words }: Asked, { title }: Section) => {
  const isSaid = (text: string) => isSame(inShort(text), said.slice(1, -1))
  return /^["“]/.test(said) && !isSaid(title) && (piecesOf(title).some(isSaid) || !/[”"] section\b/i.test(words))
}

/** What was removed is no longer there to be shown, and comes back with the design that had it. */
function removedBefore({ changes, said }: Asked): Reply | undefined {
  const name = (said.find(Boolean) ?? '').toLowerCase()
  const at = changes.findLastIndex(({ what }) => what.toLowerCase() === `${name} removed`)
  if (at === -1) return undefined
  return at === changes.length - 1
    ? { text: '', comesTo: 'Undo it' }
    : {
        text: `The ${name} went before the last change. The Backup tab shows the design that had ${name.endsWith('s') ? 'them' : 'it'}, and brings it back.`,
        options: name === 'countdown' ? ['Add a countdown', 'Open Backup'] : ['Open Backup'],
      }
}

async function* showOrHide(asked: Asked, visible: boolean): Fulfilment {
  const isThere = !visible || firstCalled(homeSections(yield* designOf(asked)), asked.said[0] ?? '') !== undefined
  const gone = isThere ? undefined : removedBefore(asked)
  if (gone) return gone
  const named = yield* sectionNamed(asked, asked.said[0] ?? '', (section) => section.visible !== visible)
  const { section, called, all } = named
  if (!visible && isLine(asked, section)) return yield* removeLine(asked, section)
  if (section.visible === visible) {
    const isHidden = `${capital(called)} ${named.isMany ? 'are' : 'is'} hidden already.`
    if (!visible) return { text: isHidden, isSo: true, options: [`Show ${offered(named)} again`] }
    const shown = all.filter((one) => one.visible)
    return {
      text: `Your home page shows ${called} already, at place ${shown.indexOf(section) + 1} of ${shown.length} from the top.`,
      options: [`Move ${offered(named)} to the top`],
    }
  }
  yield* asked.use('update_block', { blockId: section.id, visible })
  const subject = named.isMany ? `The section with your ${called.replace(/^the /, '')}` : capital(called)
  return {
    text: `${subject} ${visible ? 'shows again' : 'is hidden'}.`,
    updated: `${capital(called.replace(/^the /, ''))} ${visible ? 'shown' : 'hidden'}`,
    options: [visible ? `Hide ${offered(named)}` : `Show ${offered(named)} again`],
  }
}

/** As a wish has it. */
const offered = ({ called }: Named) => (called.startsWith('“') ? `the ${called} section` : called)

async function* remove(asked: Asked): Fulfilment {
  const [said = ''] = asked.said
  const { endsAt, off } = recordOr(asked.done.set_festive_header)
  const isFestive = said.toLowerCase() === 'countdown' && endsAt && !off
  if (isFestive && !firstCalled(homeSections(yield* designOf(asked)), said)) {
    return { text: 'It belongs to the festive header, and goes with it.', options: ['Remove the festive header'] }
  }
  const { section, called } = yield* sectionNamed(asked, said)
  if (isLine(asked, section)) return yield* removeLine(asked, section)
  yield* asked.use('remove_block', { blockId: section.id })
  return {
    text: `Your home page does without ${called}.`,
    updated: `${capital(called.replace(/^the /, ''))} removed`,
  }
}

/** Nobody would see where a hidden section has gone. */
async function* sectionSeen(asked: Asked, said: string) {
  const named = yield* sectionNamed(asked, said)
  if (named.section.visible) return named
  const text = `${capital(named.called)} ${named.isMany ? 'are' : 'is'} hidden. Shall I show ${named.isMany ? 'them' : 'it'} again?`
  throw new NotDone({ text, yes: `Show ${offered(named)} again` })
}

async function* moveTo(
  asked: Asked,
  { section, all }: Named,
  toPosition: number,
  reply: { text: string; updated: string },
): Fulfilment {
  if (all.indexOf(section) === toPosition) return { text: reply.text.replace(/ now\.$/, ' already.'), isSo: true }
  yield* asked.use('move_block', { blockId: section.id, toPosition })
  return reply
}

/** "Move the beans up 2 places". */
const PLACES_UP = /\b([2-4]|two|three|four) (?:places|sections|steps|rows|times|spots)\b/i
const NUMBERS = ['', 'one', 'two', 'three', 'four']
const PLACES_MOVED = ['', 'one place', 'two places', 'three places', 'four places']

/** Past the next section that shoppers see. */
async function* moveByOne(asked: Asked, direction: 'up' | 'down'): Fulfilment {
  const named = yield* sectionSeen(asked, asked.said[0] ?? '')
  const { section, called, all } = named
  const shown = all.filter(({ visible }) => visible)
  const [, count = ''] = PLACES_UP.exec(asked.ownWords) ?? []
  const steps = Number(count) || NUMBERS.indexOf(count.toLowerCase()) || 1
  const at = shown.indexOf(section)
  const to = Math.min(Math.max(at + (direction === 'up' ? -steps : steps), 0), shown.length - 1)
  const next = to === at ? undefined : shown[to]
  if (!next) return { text: `Your home page ${direction === 'up' ? 'begins' : 'ends'} with ${called} already.` }
  yield* asked.use('move_block', { blockId: section.id, toPosition: all.indexOf(next) })
  return {
    text: `${capital(called)} ${stand(named)} ${PLACES_MOVED[Math.abs(to - at)] ?? 'some places'} ${direction === 'up' ? 'higher' : 'lower'} now.`,
    updated: `${capital(called.replace(/^the /, ''))} moved ${direction}`,
    options: [
      `Move ${offered(named)} ${direction}`,
      `Move ${offered(named)} to the ${direction === 'up' ? 'top' : 'end'}`,
    ],
  }
}

/** Right above the other section, or one further. */
async function* moveBeside(asked: Asked, further: 0 | 1): Fulfilment {
  const [said = '', besideSaid = ''] = asked.said
  const named = yield* sectionSeen(asked, said)
  const beside = yield* sectionNamed(asked, besideSaid)
  if (beside.section.id === named.section.id)
    throw new NotDone({
      text: `Which other section do you mean? ${capital(named.called)} can’t stand beside itself.`,
    })
  const [from, at] = [named, beside].map(({ section }) => named.all.findIndex(({ id }) => id === section.id)) as [
    number,
    number,
  ]
  if (from === at) return { text: `Where shall ${named.called} stand? Name the section above or below it.` }
  // What is taken out further up lets the others move up by one.
  const toPosition = at + further - (from < at ? 1 : 0)
  const where = `right ${further === 1 ? 'below' : 'above'} ${beside.called}`
  if (from === toPosition) return { text: `${capital(named.called)} ${stand(named)} ${where} already.`, isSo: true }
  yield* asked.use('move_block', { blockId: named.section.id, toPosition })
  return {
    text: `${capital(named.called)} ${stand(named)} ${where} now.`,
    updated: `${capital(named.called.replace(/^the /, ''))} ${where}`,
  }
}

async function* swap(asked: Asked): Fulfilment {
  const one = yield* sectionNamed(asked, asked.said[0] ?? '')
  const other = yield* sectionNamed(asked, asked.said[1] ?? '')
  const places = [one, other].map(({ section }) => one.all.findIndex(({ id }) => id === section.id))
  const [upper = 0, lower = 0] = places.toSorted((a, b) => a - b)
  if (upper === lower) throw new NotDone({ text: 'That is one and the same section. Which two shall change places?' })
  yield* asked.use('move_block', { blockId: one.all[lower]?.id, toPosition: upper })
  yield* asked.use('move_block', { blockId: one.all[upper]?.id, toPosition: lower })
  return {
    text: `${capital(one.called)} and ${other.called} have changed places.`,
    updated: `${capital(one.called.replace(/^the /, ''))} and ${other.called.replace(/^the /, '')} swapped`,
  }
}

/** Those that were named stand at the top, in their order. */
async function* arrange(asked: Asked): Fulfilment {
  const sections = homeSections(yield* designOf(asked))
  const named = allNamed(sections, asked.said[0] ?? '')
  const top = topOf(sections)
  for (const [first] of named.toReversed()) yield* asked.use('move_block', { blockId: first?.id, toPosition: top })
  const others = sections.filter((section) => section.visible && !named.some(([first]) => first === section))
  if (NOTHING_ELSE.test(asked.ownWords) && others.length > 0) {
    const hidden = yield* hideAll(asked, others)
    return { ...hidden, text: `Your home page shows them in this order, and nothing else. ${hidden.text}` }
  }
  return { text: 'Your home page begins with them, in this order.', updated: 'Order of the sections' }
}

/** "Banner, categories, reviews. The rest can go". */
const NOTHING_ELSE =
  /\b(?:nothing (?:else|more)|(?:the )?(?:rest|others?|everything else) (?:away|off|out|can go|must go|hidden)|(?:hide|remove|delete) (?:the )?(?:rest|others?|everything else))\b/i

async function* hideOthers(asked: Asked): Fulfilment {
  const [below, said = ''] = asked.said
  const sections = homeSections(yield* designOf(asked))
  const named = allNamed(sections, said).flat()
  const last = Math.max(...named.map((section) => sections.indexOf(section)))
  const others = sections.filter((section, at) => section.visible && (below ? at > last : !named.includes(section)))
  if (others.length === 0) return { text: 'Your home page shows nothing else.', isSo: true }
  return yield* hideAll(asked, others)
}

async function* hideAll(asked: Asked, others: readonly Section[]) {
  for (const { id } of others) yield* asked.use('update_block', { blockId: id, visible: false })
  const hidden = others.length === 1 ? 'One section is' : `${others.length} sections are`
  return {
    text: `${hidden} hidden: ${new Intl.ListFormat('en').format(others.map(nameOf))}. None is lost.`,
    updated: `${others.length} sections hidden`,
  }
}

/** For each name in a list such as "banner, the products and the beans" the sections that it fits. */
function allNamed(sections: readonly Section[], list: string): Section[][] {
  const names = list.split(/, (?:and )?| and /).map((name) => name.replace(/^(?:the|my|our) | section$|["“”]/gi, ''))
  return names.map((name) => {
    // On a home page that is the one at the top.
    const found = sectionsCalled(sections, /^(?:\w+ )?(?:picture|photo|image)$/i.test(name) ? 'banner' : name)
    if (found.length === 0) throw new NotDone(absent(name))
    return found
  })
}
