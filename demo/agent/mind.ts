import { own } from '#shared/records'
import { TAB_TITLES, type TabId } from '#shared/tabs'
import { SCOPE_OPTIONS } from '../../src/main/assistant/gates/redesign-gates'
import {
  afterQuestion,
  classifyRedesign,
  mentionsScope,
  modeIn,
  wantedIn,
} from '../../src/main/assistant/gates/redesign-request'
import { refuses } from '../../src/main/assistant/gates/yes-and-no'
import { askBack, inOneSentence, isOpinion, isPuzzled, isUnsure } from './asking-back'
import { inPlainWords, isPlain, looksUp } from './certainty'
import { lookAt } from './changed-page'
import { everydayIn, saysYes } from './everyday-words'
import { aboutSection, chosenOf, completed, type Earlier, goingOn, isThereToo, TAKES_AWAY } from './follow-ups'
import { askedIn, fulfilAll, type Talk, wholeWishFor } from './fulfil'
import { type Heard, wishesIn } from './hearing'
import { readSentence } from './learning/traits'
import { type MemoryKeeper, NOTHING } from './memory'
import { withNewOffers } from './offers'
import { inEnglish } from './other-languages'
import { withQuotedWords } from './said-words'
import type { Mind } from './session'
import { doubleQuoted } from './slips'
import { nearlySpelled } from './spelling'
import { toldReview } from './told-reviews'
import { understand } from './understanding'
import { WISHES } from './wishes'
import { linkFor, whatFor } from './wishes/addresses'
import { IDEAS, praiseIn } from './wishes/everyday'
import { isNews, newsIn } from './wishes/notices'
import { WHERE_TO } from './wishes/pictures'
import { answerHowFar, dressUp, greetingIn, howFar, occasionIn } from './wishes/redesign'
import { type Fulfilment, NotDone, type Reply } from './wishes/wish'
import { wishElsewhere } from './wishes-elsewhere'

const UNDO = 'Undo it'
const LEFT: Reply = { text: 'All right, then I leave it as it is.', options: IDEAS }
const MAX_OPTIONS = 4
/** So many can be named when they are taken back. */
const MOST_CHANGES = 20
/** "Dear assistant, please show our opening hours", "ok last one: make the header transparent". */
const SALUTATION =
  /^\W*(?:dear (?:\p{L}+ ?){1,2}|(?:hi|hello|hey|yo|good (?:morning|afternoon|evening|day))(?: (?:there|dear|again))?|(?:(?:ok|okay|and) )?(?:last one|one more thing|another thing|next one|btw|by the way|ps))[,.!:]\s*(?=\S+\s\S+\s\S)/iu
const THANKS = /^(?:thanks|thank you)\b\W*/i
/** "Shall it be dark all the time?" with one offer can be answered with a yes. */
const onlyOffer = ({ text, options = [] }: Reply) =>
  options.length === 1 && (text.endsWith('?') || options[0]?.startsWith('Open ')) ? options[0] : undefined

/** How a reply tells who speaks. */
const DEMO_ASSISTANT = 'demo’s assistant'
/** Whoever finds the logo small wants no smaller one. */
const COMPLAINT =
  /\b(?:is|are|looks?|feels?|seems?) (?:(?:a bit|so|too|way too|quite|pretty|rather|very|still|really) )*(?:small|big|tiny|dark|light|bright|round|square|thin|bold|high|low)\b/i
/** A push for Black Friday changes no design. */
const IS_LETTER = /\b(?:push|notification|e-?mail|newsletter)\b/i
/** "Can I plan the sale for Friday?" */
const ASKS_ABOUT = /^\W*(?:(?:can|could|may|should|do|must) (?:i|we)|how|what|where|who|will|does|is|are)\b/i
const ASKS_WHY = /^\W*(?:and |so |but )*(?:why|when(?:'?s| is| are| does)|what (?:can|could|should) (?:i|we) do)\b/i

/** What the demo's agent does when no test told it what to do: it fulfils wishes with the application's real tools. */
export function friendlyMind(memory: MemoryKeeper): Mind {
  return {
    async *reply(message) {
      // "Clear chat" has the conversation shortened.
      if (message.words === '/compact') return memory.write(NOTHING)
      const { waiting, keptColours, yes, options, hasTold, completes, files, isAway, before, done, changes } =
        memory.read()
      const meant = answered({ yes, options }, message.words) ?? completed(completes, message.words) ?? message.words
      const meaning = waiting ? afterQuestion(message.words) : 'answer'
      const hasDeclined = meaning === 'other wish' && refuses(message.words)
      const english = await inPlainEnglish(
        doubleQuoted(hasDeclined ? wantedIn(meant).replace(THANKS, '') : meant.replace(SALUTATION, '')),
      )
      const heard = waiting ? english : yield* withQuotedWords(english)
      const review = wishesIn(WISHES, heard) ? undefined : toldReview(heard)
      const onSection = waiting ? undefined : aboutSection(heard, before.section)
      const said = review?.isSure
        ? review.sentence
        : (onSection ?? (waiting ? undefined : goingOn(heard, before.words)) ?? heard)
      const isHeard = !isOpinion(said) && !COMPLAINT.test(said) && isPlain(said)
      const corrected = isHeard ? said : nearlySpelled(said)
      const isAnswer = waiting !== '' && meaning === 'answer'
      const understood = isHeard || (isAnswer && mayAnswer(said)) ? undefined : understand(corrected, before.words)
      const isSure = understood?.kind === 'sure' && (!isOpinion(said) || understood.sentences.some(looksUp))
      // The tools compare an answer with what the merchant wrote.
      const words = isSure ? inOneSentence(understood.sentences) : isAnswer ? said : corrected
      // "The Easter thing is still on" asks for no new look.
      const isOther =
        (understood?.kind === 'likely' && !understood.sentences.some(classifyRedesign)) ||
        (understood?.kind === 'told' && (ASKS_ABOUT.test(said) || IS_LETTER.test(said)))
      const greeting = waiting ? undefined : greetingIn(message.words)
      const isNew =
        meaning === 'redesign' ||
        (!waiting && !isOther && !greeting && !ASKS_WHY.test(said) && !isOpinion(said) && classifyRedesign(words))
      const talk: Talk = {
        ...message,
        words,
        isPlain: isHeard || isSure,
        understood,
        isFirstMiss: !hasTold,
        files: message.files.length > 0 ? message.files : files,
        waiting: isNew ? (occasionIn(meant) ? meant : words) : meaning === 'answer' ? waiting : '',
        hasDeclined,
        keepsColours: false,
        keptColours,
        ownWords: message.words,
        saves: [],
        done,
        changes,
        isAway,
        before,
      }
      const told = greeting ?? (yield* answer(talk, talk.waiting !== '' && !isNew))
      const reply = yield* withNewOffers(message.files.length > 0 && isUnsure(told) ? WHERE_TO : told, talk.done)
      // Nobody would see beside the home page what was changed on another.
      const { page } = talk
      if (page && (talk.isAway || page !== 'home')) yield* lookAt(page)
      memory.write({
        waiting: talk.waiting,
        keptColours: talk.keptColours,
        yes: reply.yes ?? onlyOffer(reply) ?? '',
        options: reply.options ?? [],
        hasTold: hasTold || reply.text.includes(DEMO_ASSISTANT),
        // The answer may come after words that nobody understood.
        completes: reply.completes ?? (isPuzzled(reply) ? completes : ''),
        files: message.files,
        isAway: page ? page !== 'home' : talk.isAway,
        before:
          talk.saves.length > 0
            ? {
                words: talk.part ? `Add the ${talk.part}` : inPlainWords(words),
                isEverywhere: page === undefined,
                section: talk.section ?? (onSection ? before.section : ''),
              }
            : (spokenOf(words) ?? before),
        done: talk.done,
        changes: reply.updated
          ? [...talk.changes, { what: reply.updated, at: Date.now() }].slice(-MOST_CHANGES)
          : talk.changes,
      })
      if (reply.text) yield { say: written(reply, message.tab) }
    },
    async *goOn(reason) {
      yield { call: 'see_preview', with: { page: reason.includes("page 'home'") ? 'home' : 'all' } }
    },
  }
}

async function* answer(talk: Talk, wasAskedHowFar: boolean): Fulfilment {
  const { words, understood } = talk
  const praise = wasAskedHowFar ? undefined : praiseIn(talk.ownWords)
  if (praise) return praise
  const wishes = talk.isPlain ? allOf(understood?.kind === 'sure' ? understood.sentences : [words]) : null
  try {
    if (wasAskedHowFar && mentionsScope(words) && (!wishes || modeIn(words))) return yield* redesign(talk)
    if (wishes) return yield* fulfilAll(wishes, talk)
  } catch (error) {
    if (error instanceof NotDone) return error.reply
    throw error
  }
  // What is said of a sale stands beside the wish to dress up for it.
  const asksForOccasion = talk.waiting !== '' && !wasAskedHowFar && occasionIn(words) !== ''
  const known =
    isThereToo(talk.ownWords, talk.before) ??
    linkFor(words) ??
    (isNews(talk.ownWords) ? newsIn(talk.ownWords) : undefined) ??
    whatFor(words) ??
    (understood?.kind === 'told' && !asksForOccasion ? understood.reply : undefined)
  if (!talk.waiting) {
    const reply = known ?? (talk.hasDeclined ? LEFT : askBack(talk))
    const whole = wholeWishFor(reply, talk.ownWords)
    return whole ? yield* fulfilAll([whole], talk) : reply
  }
  return withPages(known ?? (mayAnswer(words) ? undefined : askBack(talk))) ?? howFar(talk.waiting)
}

/** The wishes of all sentences, when each of them is one. */
function allOf(sentences: readonly string[]): Heard[] | null {
  const heard = sentences.map((sentence) => wishesIn(WISHES, sentence))
  return heard.every((wishes) => wishes !== null) ? heard.flat() : null
}

/** Whether it may be meant for the question how far a redesign goes. "What is the weather?" is not. */
const mayAnswer = (words: string) =>
  mentionsScope(words) || modeIn(words) !== null || occasionIn(words) !== '' || UNSURE.test(words)

const UNSURE =
  /^\W*\S+(?:\s+\S+)?\W*$|\b(?:not sure|(?:don't|dont|do not) (?:know|mind|care)|no idea|you (?:choose|decide|pick)|up to you|whatever|which one|what do you mean)\b/i

/** While a redesign waits, the tools take new colours only from who says for which pages. */
function withPages(reply: Reply | undefined): Reply | undefined {
  return reply && { ...reply, options: reply.options?.map((option) => own(COLOURS_WITH_PAGES, option) ?? option) }
}

const COLOURS_WITH_PAGES = { 'Make it dark': SCOPE_OPTIONS[0], 'Make it light again': SCOPE_OPTIONS[1] }

/** Only what no wish understands may be in another language. */
async function inPlainEnglish(words: string): Promise<string> {
  if (wishesIn(WISHES, words)) return words
  const english = everydayIn(words) ?? (await inEnglish(words))
  return english === words ? (wishElsewhere(words) ?? words) : english
}

/** "Ok, works now" wants no report any more. */
const WORKS_AGAIN = /\b(?:works?|working|fine)\b.*\b(?:now|again)\b|\b(?:solved|never ?mind)\b/i
const PUTS_THAT =
  /^\W*(?:(?:ok|yes|and|then|please|can you|could you)\W+)*(?:(?:put|write|add|show|make|place|hang)\b(?=.*\b(?:that|it|this)\b).*\b(?:top|sign|bar|banner|line|somewhere|home|first|see)\b|(?:at |on )?(?:the )?(?:top|home ?page|first page|somewhere)\b)[^“"]*$/i

/** What an answer to the last reply means: a bare yes or no, or "the second one". "Annuler" is a no then, and takes nothing back. */
function answered({ yes, options }: { yes: string; options: readonly string[] }, words: string): string | undefined {
  if (yes && WORKS_AGAIN.test(words)) return 'No, leave it'
  if (yes && saysYes(words)) return yes
  if (yes && everydayIn(words) && refuses(words)) return 'No, leave it'
  // "Put a big sign at the top with that" after "We have 20% off until Sunday".
  if (yes.startsWith('Announce ') && PUTS_THAT.test(words)) return yes
  return chosenOf(yes ? [yes, ...options] : options, words)
}

/** The merchant says how far their redesign goes. What they had asked for before is done then. */
async function* redesign(talk: Talk): Fulfilment {
  const asked = askedIn(talk, [])
  const scope = yield* answerHowFar(asked, talk.waiting)
  if ('text' in scope) return scope
  talk.waiting = ''
  talk.keepsColours = scope.mode === 'keep'
  talk.keptColours = talk.keepsColours
  const request = await inPlainEnglish(scope.request)
  const understood = understand(request)
  const isNoLook = understood?.kind === 'sure' && !understood.sentences.some(classifyRedesign)
  const wishes = wishesIn(WISHES, isNoLook ? understood.sentences.join(' and ') : request)
  return wishes ? yield* fulfilAll(wishes, talk) : yield* dressUp(asked, scope)
}

/** "Change the banner" asks for a picture, and "a bit smaller" then means the banner. */
function spokenOf(words: string): Earlier | undefined {
  if (looksUp(words)) return undefined
  const part = readSentence(words).places.find(({ kind }) => kind === 'part')
  return part && { words: TAKES_AWAY.test(words) ? words : `the ${part.value}`, isEverywhere: false, section: '' }
}

/** In pieces, as a reply arrives; its lines for the window in one. */
function written({ text, updated, undone, attach, options = [], yes }: Reply, tab: TabId): string[] {
  const isHere = (option: string) => option === `Open ${TAB_TITLES[tab]}`
  const choices = [...new Set([yes ?? [], ...options].flat())].filter((option) => !isHere(option))
  const shown = updated ? [...choices.slice(0, MAX_OPTIONS - 1), UNDO] : choices.slice(0, MAX_OPTIONS)
  const lines = [
    updated && `Updated: ${updated}`,
    undone && `Updated: Undone: ${undone}`,
    attach && `Attach: ${attach}`,
    shown.length > 0 && `Options: ${shown.join(' | ')}`,
  ]
  return [...text.split(/(?<= )/), ...lines.filter(Boolean).map((line) => `\n\n${line}`)]
}
