import { own } from '#shared/records'
import { stemsIn } from '../hearing'
import { certainties } from '../learning/model'
import { whatItLearned } from '../learning/taught'
import { type Place, readSentence, traitsOf } from '../learning/traits'
import { type Earlier, TAKES_AWAY } from './earlier'
import { namesOf, OWNED } from './in-full'

/**
 * "My eyes are not what they were, could that be a touch larger" is "make it bigger". What people say around it is as
 * different as they are, and so it is learned from thousands of such messages; what comes of "make it bigger" is known.
 */
export function inFewWords(message: string, before: Earlier): string | undefined {
  // "Finally!" tells of no place.
  if (!/\S\s+\S/.test(message) || ASKS_WHAT.test(message)) return undefined
  const whole = shortened(message, before)
  if (!whole || REFUSES.test(message)) return whole
  const clauses = message.split(CLAUSES)
  const asked = clauses.filter((clause) => !TELLS_WHY.test(clause))
  // "Could that be centred? It looks lost on the left".
  const changes = [...new Set(asked.flatMap((clause) => shortened(clause, before) ?? []))].filter((one) =>
    CHANGES.test(one),
  )
  if (changes.length === 1 && asked.length < clauses.length) return changes[0]
  // "Smaller, and in the middle please".
  return changes.length === 2 ? changes.join(' and ') : whole
}
const TELLS_WHY = /^\W*(?:it|that|this|they|those)(?:['’]?s| is| are|['’]re| looks?| feels?| seems?) /i
/** "What's that round thing?" and "are the headings smaller now?" ask for no change. */
const ASKS_WHAT =
  /^\W*(?:(?:ok|and|so|but|wait)\W+)*(?:what(?:['’]?s| is| are) th\w+ \p{L}+ |are (?:the|my|they) |is (?:the|my|it|that) [^?]* or )/iu
/** "Light? No. Can you make it bigger". */
const REFUSES = /\b(?:no|nah|not)\b/i
const CLAUSES = /[,.;!?]+\s+|\s+(?:and|n|&|but)\s+/i
const CHANGES = /^(?:make|move|put|hide|centre) /

function shortened(message: string, before: Earlier): string | undefined {
  const act = actOf(message)
  if (!act || NAMES_THING.test(message)) return undefined
  const { places, symbols } = readSentence(message)
  const named = valuesOf(places, 'part').filter((part) => part !== 'colours' && !namesOf(before).includes(part))
  const colours = valuesOf(places, 'colour')
  // "Two times the same".
  const tellsMore = places.some(({ kind }) => OTHERS.test(kind) && !(kind === 'number' && act === 'It is there twice'))
  if (named.length > 1 || colours.length > 1 || tellsMore) return undefined
  const [part] = named
  const [colour] = colours
  switch (act) {
    case 'The same for another part':
      return part && hasThat(message, before) ? `the same for the ${part}` : undefined
    case 'Not that but another part':
      return part && `no, the ${part}`
    case 'Put it beside another part': {
      const [where = ''] = WHERE.exec(message) ?? []
      return part && where && `put it ${own(SIDES, where.toLowerCase()) ?? where.toLowerCase()} the ${part}`
    }
    case 'Make it another colour':
      return colour && !part && !REFUSES_COLOUR.test(symbols.join(' ')) ? `make it ${colour}` : undefined
    case 'That is wrong':
      // "Ugh wrong, it's Monday not tomorrow".
      return named.length > 0 || SAYS_MORE.test(message) ? undefined : act
    case 'Where is it?':
      // "Where are my mugs" looks for something else.
      if (NAMES_OWN.test(message)) return undefined
  }
  const said = own(SHORT, act)
  // "The heading is too small" after a section means the heading of that one.
  if (part) return OWNED.test(part) && CHANGES_LOOK.test(act) ? said?.replace(/\bit\b/, `the ${part}`) : undefined
  // "A bit darker, that red" names nothing else.
  return colour && !before.words.includes(colour) ? undefined : said
}
const WHERE = /\b(?:below|under|underneath|beneath|after|above|over|before|next to|beside)(?= (?:the|my|our) )/i
const SIDES = { under: 'below', underneath: 'below', beneath: 'below', after: 'below', over: 'above', before: 'above' }
const valuesOf = (places: readonly Place[], kind: Place['kind']) => [
  ...new Set(places.filter((place) => place.kind === kind).map(({ value }) => value)),
]
const OTHERS = /^(?:number|page|occasion|text)$/
/** "The photo with the whales", "made by hand isn't true" and "put candles first" are said of something else. */
const NAMES_THING =
  /^\W*(?:please )?(?:put|move|bring) (?!(?:it|that|this|th[eo]se|them|the|my|our|an?|all|back|up|down|some\w*|\p{L}+er)\b)\p{L}+ |\b(?:photo|picture|image|pic)s? (?:with|of) |^(?:\S+ ){2,}(?:isn['’]?t|is not|not) true\b/iu
const REFUSES_COLOUR = /\b(?:no|not|less|without|hate|like) (?:\S+ )?\{colour\}/
const SAYS_MORE = /[,.;:] *(?:\S+ ){2,}\S+/
const NAMES_OWN = /\b(?:is|are|find|see) (?:my|our) \p{L}+/iu
const CHANGES_LOOK = /^(?:Make|Move|Put) /

/** What was changed last can be done to another part as well. */
function hasThat(message: string, { words }: Earlier): boolean {
  // "And in the reviews too" after the stars were hidden: the reviews aren't to go.
  if (TAKES_AWAY.test(words) && / (?:in|on|at) (?:the|my) /i.test(message)) return false
  // A smaller logo has no colour to give.
  return !/ colou?r\b/i.test(message) || valuesOf(readSentence(words).places, 'colour').length > 0
}

/** What a message does with what was spoken of, as far as that can be told. */
function actOf(message: string): string | undefined {
  const { acts, model } = whatItLearned().followUps
  const all = certainties(model, traitsOf(message))
  const certainty = Math.max(...all)
  const act = acts[all.indexOf(certainty)] ?? ''
  return certainty >= (ASKS_OR_SCOLDS.test(act) ? SURER : SURE) ? act : undefined
}
/** Surer than that, hardly one of 20 is meant otherwise. Who asks or only scolds may have said more than that. */
const SURE = 0.6
const SURER = 0.85
const ASKS_OR_SCOLDS = /\?$|^That is wrong$/

/** As each is said in the fewest words. */
const SHORT: Readonly<Record<string, string>> = {
  'Undo it': 'Undo it',
  'More of that': 'more',
  'Less of that': 'less',
  'Make it bigger': 'make it bigger',
  'Make it smaller': 'make it smaller',
  'Make it darker': 'make it darker',
  'Make it lighter': 'make it lighter',
  'Make it bold': 'make it bold',
  'Make it thinner': 'make it thinner',
  'Make it rounder': 'make it rounder',
  'Make it less round': 'make it less round',
  'Move it up': 'move it up',
  'Move it down': 'move it down',
  'Move it to the top': 'move it to the top',
  'Move it to the end': 'move it to the end',
  'Put it in the middle': 'centre it',
  'Put it on the left': 'put it on the left',
  'Hide it': 'hide it',
  'Show it again': 'show it again',
  'It is there twice': 'Why is it there twice?',
  'Where is it?': 'Where did you put it?',
  'What does it say?': 'What does it say?',
  'Why did you do that?': 'Why did you do that?',
  'What did you change?': 'What did you change?',
  'Do customers see it already?': 'Do my customers see my changes at once?',
}

/** The answer to a question, in whatever words: "that is what I meant", "yes, it is in the way", "better not". */
export function yesOrNo(message: string): 'yes' | 'no' | undefined {
  const act = actOf(message)
  if (act === 'Yes' || YES_AS.test(message)) return 'yes'
  return act === 'No' && readSentence(message).places.length === 0 ? 'no' : undefined
}
const YES_AS =
  /^\W*(?:(?:oh|ah|well)\W+)?(?:yes|yeah|yep|sure)\b(?: please)?[\s,.!]+(?:do (?:it|that)\b|(?:it|that|they|those)(?:['’]?s| is| are|['’]re| looks?| feels?| seems?) )/i

/** "The thing you just added" is what was spoken of last, and so are "the boots" after a row of hats and boots. */
export function withIt(message: string, { words, section }: Earlier): string {
  if (!words) return message
  const [, thing = ''] = TAKES_AWAY_THE.exec(message) ?? []
  const stems = stemsIn(thing)
  if (stems.length > 0 && stems.every((stem) => stemsIn(section).includes(stem))) return 'hide it'
  return message
    .replace(JUST_MADE, 'it')
    .replace(/^it[.,:]\s+/i, '')
    .replace(NAMED_AND, 'call it “$1”')
}
const TAKES_AWAY_THE =
  /(?:^|[,.;!] )\W*(?:(?:no|ok|please|and|can you|now)\W+)*(?:hide|remove|delete|take|get rid of) (?:the|those|that|these) (\p{L}+)(?: (?:away|off|out|down))?(?: again)?(?: please)?\W*$/iu
/** "Rename it Little Foxes and move it up": the name ends before the next order. */
const NAMED_AND =
  /\b(?:(?:re)?name|call) (?:it|that|this|them) (?:to |as )?["“]?([^"“”,.;]{2,40}?)["”]?(?=[,.;]? (?:and|then) (?:move|put|make|add|hide|show)\b)/i
const JUST_MADE =
  /\b(?:the|that|this) (?:[\p{L}'’]+ ){1,6}?(?:that |which )?you(?:['’]ve| have)? (?:just |only )?(?:added|put|made|wrote|created|inserted)\b(?: (?:just now|just|there|now|in|up|before))*/iu
