import { MEANT } from '../asking-back'
import { stemsIn } from '../hearing'
import { everydayIn } from '../languages/everyday-words'
import { partIn, readSentence } from '../learning/traits'
import { comesTo } from '../reading/certainty'
import { headlineIn } from '../wishes/artwork'
import { ANY_COLOUR } from '../wishes/colour-names'
import { capital } from '../wishes/design'
import type { Reply } from '../wishes/wish'
import { chosenOf, oppositeFor } from './chosen-offer'
import { type Earlier, withoutStart } from './earlier'
import { goingOn } from './follow-ups'
import type { Choice, Memory } from './memory'
import { withOtherValue } from './other-values'
import { isHeard } from './other-words'
import { wishedColour } from './wished-colour'

/** What to say to a merchant who objects to what was just changed: "no", or "but not the prices". */
export function objection(memory: Memory, message: string): Reply | undefined {
  const { hasJustChanged, yes, before, changes, choice } = memory
  if (!hasJustChanged) return undefined
  if (OTHER_ONE.test(withoutStart(message))) {
    const others = leftOf(choice)
    if (others.length > 1) return { text: 'Which one would you like instead?', options: others }
    if (others.length === 0) return TAKE_BACK
  }
  if (!yes && isBareNo(message)) return TAKE_BACK
  if (isOnlyThere(before, message)) return { text: 'Yes, it is only there. All else stays as it was.' }
  const part = partLeftOut(message)
  if (part === 'buttons' && changes.at(-1)?.what.startsWith('Primary colour '))
    return {
      text: 'The buttons share the main colour. Which one shall they have instead?',
      options: ['Make only the buttons black', 'Make only the buttons green'],
      completes: 'Make only the buttons …',
    }
  // What was changed alone goes back at once.
  if (!part || part === partIn(before.words)) return undefined
  const opposite = oppositeFor(before.words, part)
  return opposite ? { ...MEANT, yes: capital(opposite) } : { text: 'All right, that stays as it is.' }
}

const leftOf = ({ taken, from }: Choice) => from.filter((option) => option !== taken)
const OTHER_ONE =
  /^(?:(?:i (?:want(?:ed)?|meant?|prefer(?:red)?)|take|try|rather) )?(?:the )?other(?: one| option)?(?: (?:then|please|instead|(?:is|was) (?:better|nicer)))*\W*$/i

/** "No, the other one" and "no, the second" after one of several offers was taken. */
export function otherChoice({ hasJustChanged, choice }: Memory, message: string): string | undefined {
  const said = withoutStart(message)
  const [other, another] = OTHER_ONE.test(said) ? leftOf(choice) : [chosenOf(choice.from, said)]
  const isOther = hasJustChanged && other && !another && other !== choice.taken
  return isOther ? `Undo it and ${other.charAt(0).toLowerCase()}${other.slice(1)}` : undefined
}

/** "That's a bit much" and "it looks empty now" after a change, where nothing else is meant by it. */
export const isDislike = (message: string) => DISLIKES.test(message)
const DISLIKES =
  /^\W*(?:(?:hm+|no|oh|but|ok)\W+)*(?:(?:(?:that|it|this|everything)(?:'s| is| looks?| feels?)|looks?) )?(?:(?:a bit|a little|way|far|so|very|kind of) )*(?:(?:too )?much|too \p{L}+|not so \p{L}+|empty|weird|strange|odd|off|boring|wrong|naked|cheap|messy)(?: (?:now|like that|like this))*\W*$/iu
export const TAKE_BACK: Reply = { text: 'Shall I take the last change back?', yes: 'Undo it' }

const isBareNo = (message: string) => BAD.test(message) || everydayIn(message) === 'No, leave it'
const BAD =
  /^\W*(?:(?:hm+|no|oh|ugh|omg|god|jeez|eww?|oops|wait|actually),? )*(?:no+|nah|nope|not (?:that|this|those|these)(?: one)?|(?:that's |it's |looks )?(?:not (?:good|nice|great|it)|bad))\W*$/i

/** The part of the app that a message names only to leave it out. */
function partLeftOut(message: string): string | undefined {
  const { symbols, places } = readSentence(message)
  const isAll =
    /^(?:(?:but|and|no|please|just|sorry|oh|oops) )*(?:(?:not|except)(?: for)?(?: the| my| our)? \{part\}(?: please)?|(?:the |my )?\{part\} (?:no|not))$/.test(
      symbols.join(' '),
    )
  return isAll ? places[0]?.value : undefined
}

/** "Only for the headings" after a wish that was for these alone. */
function isOnlyThere(before: Earlier, message: string): boolean {
  const { words } = before
  const [, there = ''] = ONLY_THERE.exec(message) ?? []
  if (/^the one at the bottom$/i.test(there)) return / tab$/i.test(words)
  const meant = there && (goingOn(message, before) ?? goingOn(`and ${there}`, before))
  if (meant) return comesTo(meant) === comesTo(words)
  const [named, spokenOf] = [there, words].map((text) => readSentence(text).places)
  // "Just the top black" names a place of its own.
  return Boolean(
    named?.some(({ kind }) => kind !== 'colour') &&
      named.every(({ value }) => spokenOf?.some((place) => place.value === value)),
  )
}

/** "Back to green": as it was before its last colour, or in the green that it had after that. */
function formerColour({ before, changes }: Memory, message: string): string | undefined {
  const [, colour = ''] = BACK_TO_COLOUR.exec(message) ?? []
  const last = readSentence(before.words).places.find(({ kind }) => kind === 'colour')
  if (!colour || !last) return undefined
  const kinds = changes.map(({ what }) => readSentence(what).symbols.join(' '))
  return kinds.indexOf(kinds.at(-1) ?? '') === kinds.length - 1 ? 'Undo it' : before.words.replace(last.said, colour)
}
const BACK_TO_COLOUR = new RegExp(
  `^\\W*(?:(?:no|ok|oh|hm+|please|can we|let's|actually)\\W+)*(?:go |change it |turn it |make it )?back to (?:the )?(${ANY_COLOUR})(?: (?:again|then|please|one))*\\W*$`,
  'i',
)

/** "Can it be green?" after a poster: it is a picture, and is drawn anew. */
function posterInColour({ hasJustChanged, changes }: Memory, message: string): string | undefined {
  const headline = hasJustChanged ? headlineIn(changes.at(-1)?.what ?? '') : undefined
  const { symbols, places } = readSentence(message)
  const colour = places.find(({ kind }) => kind === 'colour')?.value
  const isOfPoster = places.every(({ kind, value }) => kind === 'colour' || /^(?:banner|background)$/.test(value))
  return headline && colour && isOfPoster && IN_COLOUR.test(symbols.join(' '))
    ? `Draw the poster “${headline}” in ${colour}`
    : undefined
}
const IN_COLOUR =
  /^(?:(?:and|but|ok|no|now|please|can|could|you|i|we|want|like|need|would|make|turn|have|it|that|this|the|poster|{part}|be|in|rather|maybe|with|a|an|bit|more|on) )*\{colour\}(?: (?:please|instead|then|now|{part}|background|one))*$/

/** "I meant the search bar" after the tab called Search was hidden. */
function otherSearch({ before }: Memory, message: string): string | undefined {
  const [, hidden = ''] = /^(?:hide|remove) the search (tab|bar)/i.exec(before.words) ?? []
  const [, named, end] = ONE_SEARCH.exec(message) ?? []
  const meant = named ?? (end && (end === 'top' ? 'bar' : 'tab'))
  return hidden && meant && meant !== hidden ? `Undo it and hide the search ${meant}` : undefined
}
const ONE_SEARCH =
  /^\W*(?:(?:no|not that|sorry|oh|actually|only|just|i meant?)\W+)+(?:the )?(?:(?:search )?(bar|tab)|one (?:at|on) (?:the )?(top|bottom))\W*$/

/** "Undo the header": only the last change goes back by itself. */
function undoneByName({ before, changes, hasJustChanged }: Memory, message: string): string | undefined {
  const [, named = ''] = UNDOES.exec(message) ?? []
  const last = [changes.at(-1)?.what ?? [], hasJustChanged ? before.words : []].flat().join(' ')
  const isLast =
    stemsIn(last).some((stem) => stemsIn(named).includes(stem)) ||
    readSentence(last).places.some(({ value }) => value === partIn(named))
  if (!named) return undefined
  return last && isLast ? 'Undo it' : 'How do I get an older design back?'
}
const UNDOES =
  /^\W*(?:please |can you |now )*(?:undo|revert) (?:the|my|that) ((?!(?:last|first|other|whole|undo|changes?|updates?|push|notification|e-?mail|build)\b)\p{L}+(?: \p{L}+)?)(?: again| please)*\W*$/iu

const UNDOES_ALL = /[,.!;] *(?:please |just )?undo (?:everything|it all|all(?: of (?:it|that))?)\W*$/i

/** "The buttons were nicer before": what was changed since then is made again. */
export function undoneAlone(changes: Memory['changes'], message: string): string {
  const part = partIn(message)
  const at = part ? changes.findLastIndex(({ words, what }) => [words, what].some((text) => partIn(text) === part)) : -1
  const [last = ''] = [changes.at(-1)].map((change) => change && (partIn(change.words) ?? partIn(change.what)))
  // "Keep the headings as they were" after another banner: they are.
  if (part && at < 0 && last && !IN_ALL.test(last)) return 'No, leave it'
  const since = changes.slice(at + 1)
  const isPossible =
    at >= 0 && since.length > 0 && since.length < MOST_REDONE && since.every(({ words }) => isHeard(words))
  return isPossible
    ? [
        `Undo the last ${since.length + 1} changes`,
        ...since.map(({ words }) => words.charAt(0).toLowerCase() + words.slice(1)),
      ].join(' and ')
    : 'Undo it'
}
const MOST_REDONE = 4

/** "No, not the buttons, the header": the last change is taken back, and made where it was meant. */
export function correction(memory: Memory, message: string): string | undefined {
  const { hasJustChanged, before, changes } = memory
  // "Omg forget it, undo everything".
  if (changes.length > 1 && UNDOES_ALL.test(message)) return 'Undo everything'
  const other =
    formerColour(memory, message) ??
    undoneByName(memory, message) ??
    posterInColour(memory, message) ??
    otherSearch(memory, message) ??
    wishedColour(memory, message)
  if (other) return other
  // "Take it off" after a text was mended wants no old mistake back.
  if (AWAY.test(message) && before.wrote && changes.at(-1)?.what === `“${before.wrote}”`) return undefined
  if (hasJustChanged && message.split(/[.!;]+\s+/).some((said) => wantsItBack(said, before.words))) return 'Undo it'
  // "3-4 days actually" after a line on the product page.
  const [, line = ''] = hasJustChanged ? (ON_OTHER_PAGE.exec(before.words) ?? []) : []
  const mended = line && withOtherValue(message, line)
  if (mended) return `Undo it and put “${mended}”${before.words.slice(before.words.indexOf(line) + line.length + 1)}`
  // "No, not just arrived, most loved" after “Just arrived” was hidden.
  const [, done, title = ''] = /^(hide|remove) the “([^”]+)” section/i.exec(before.words) ?? []
  const [old = '', instead] = message.replace(/^\W*(?:no\W+)?not (?:the )?/i, '').split(/[,.;] *(?:but )?/)
  if (hasJustChanged && instead && old.toLowerCase() === title.toLowerCase()) return `Undo it and ${done} ${instead}`
  const rest = message.replace(NOT_THERE, '').replace(I_MEANT, '').replace(ONLY_THERE, '$1')
  const meant = rest === message ? undefined : (goingOn(rest, before) ?? goingOn(`and ${rest}`, before))
  return meant && hasJustChanged && !ALSO.test(message)
    ? `Undo it and ${meant.charAt(0).toLowerCase()}${meant.slice(1)}`
    : meant
}

/** "No wait, bring it back", "actually text back" after the words below the icons went, "go back, I liked mine more". */
function wantsItBack(said: string, words: string): boolean {
  if (BACK.test(said) || AWAY.test(said)) return true
  const parts = readSentence(said).places.filter(({ kind }) => kind === 'part')
  return (
    (BACK_AGAIN.test(said) || AS_BEFORE.test(said)) &&
    parts.every(({ value }) => IN_ALL.test(value) || value === partIn(words))
  )
}

/** "Make the headings their old size again", "the buttons like they were". */
export const AS_BEFORE =
  /\b(?:old|former|previous|original) (?:size|colou?rs?|font|look|shape|place|height|width|style|text)(?: again| back| please)*\W*$|\b(?:as|like|how|the way) (?:it|they) (?:was|were)(?: before)?\W*$/i

const ON_OTHER_PAGE = /^Put ["“]([^"“”]+)["”] at the top of the /i
const BACK =
  /^\W*(?:(?:no+|oh|oops|ups|omg|wait|sorry|stop|actually|please|and|can you|could you|that'?s (?:all )?wrong)\W+)*(?:(?:bring|put|give|get|i want|change) (?:it|that|them|those|this) back|change back)\b(?! (?:in|on|next|for|after|when|to)\b)[\s\w]{0,10}[.!]*$/i
/** "No sorry, I meant the header". */
const I_MEANT = /^\W*(?:(?:no|oh|oops|sorry|wait|hm+)\W+)*i meant? (?=(?:the|my) )/i
export const AWAY =
  /^\W*(?:(?:no|oh|oops|ok|please|and|then)\W+)*(?:away with (?:it|that|them|this)|(?:take|get) (?:it|that|them|this) (?:off|away|out|down)(?: (?:of )?the \p{L}+(?: page)?)?(?: again| at once| please| now)*)\W*$/iu
/** "Back to the top" names a place, and "bring back the countdown" something else. */
const BACK_AGAIN = new RegExp(
  `^\\W*(?:(?:no|nah|nope|oh|oops|ok|hm+|ugh|wait|sorry|actually|please|and|i want|can i have|put|bring|get)\\W+)*(?:(?:go |change |switch )?back(?: to (?:the )?(?:normal|usual|old|previous|regular|other)\\b.*|,? (?:i|it|that|the old)\\b.*(?:like|better|prefer|nicer|more).*)|(?:(?:the|my|normal|old|usual|${ANY_COLOUR}) )*\\p{L}+ back(?: again| please)*)\\W*$`,
  'iu',
)
/** They are in all other parts. */
const IN_ALL = /^(?:text|font|headings|colours|icons|background)$/
/** "Only the headings, the rest as before" after all texts were made bigger. */
const ONLY_THERE =
  /^\W*(?:(?:[^,.;]+[.!] +)?[^,.;]*\bothers?\b[^,.;]*[,.;]+ *)?(?:(?:no|but|actually|oh|ok|sorry|please|i meant?|i wanted)\W+)*(?:only|just) (?:for |on |in )?((?:the|my) [\p{L} ]{3,30}?)(?: please)?(?:[,.;]+ [^,.;]*\b(?:rest|others?|else)\b[^,.;]*)?\W*$/iu
/** "No, I mean the prices also" wants nothing taken back. */
const ALSO = /\b(?:also|too|as well)(?: please)?\W*$/i
const NOT_THERE =
  /^\W*(?:(?:no|oh|oops|shit|sorry|damn)\W+)*(?:(?:i meant? )?not (?:the|my|on the|in the) [\p{L} ]{3,30}|(?:that'?s the |that was the )?wrong (?:one|part|thing|section)|not that one)[,.;!] *(?=(?:but |i meant? )?(?:the|my|only)\b)/iu
