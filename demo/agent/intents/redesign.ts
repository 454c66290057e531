import { DAY_MS } from '#shared/durations'
import { filterRecords, getOwn, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { truncateText } from '#shared/truncate-text'
import { mixHex } from '#theme/looks/writer'
import {
  OFFER_BANNER_QUESTION,
  REDESIGN_SCOPE_OPTIONS,
  REDESIGN_SCOPE_QUESTION,
} from '../../../src/main/assistant/gates/redesign-gates'
import type { RequestedColorMode } from '../../../src/main/assistant/gates/redesign-request'
import { findFestival } from '../../../src/main/assistant/research/festival-guide'
import { getContentWords } from '../intent-matching'
import type { AgentStep, ToolResult } from '../script'
import { modeIn } from '../words/redesign-requests'
import { translateWindowText } from '../words/window-texts'
import { ANY_COLOUR_PATTERN, COLOUR_PATTERN, getVisibleColour } from './colour-names'
import { capitalize } from './design'
import { formatMoment, MOMENT_CAPTURE, parseMoment } from './end-dates'
import { COMPOSITIONS, findTranslatedFestival, getFestiveHeaderIcons } from './festivals'
import type { Fulfilment, IntentContext, Reply } from './intent'
import { applyPalette, createPalette } from './painting'
import { getRejectedColours, isRejectedOption } from './refusals'

/** A redesign as requested by the merchant: the pages, the colours and the original message. */
interface Redesign {
  scope: 'all' | 'home'
  mode: RequestedColorMode
  request: string
}

/** Returns the question how much to redesign. Until the merchant answers it, tools reject all larger changes. */
export function createScopeQuestion(request: string): Reply {
  // Shortens the window's suggestions, which are several lines long.
  const shortRequest = request.replace(/(?<=.{30}): .+/s, '')
  // After “not pink everywhere”, only offers to keep the colours, as a festival's palette might be pink.
  const mustKeepColours = modeIn(request) === 'keep' || getRejectedColours(request).length > 0
  return {
    text: `“${shortRequest}”: ${REDESIGN_SCOPE_QUESTION} ${OFFER_BANNER_QUESTION}`,
    options: REDESIGN_SCOPE_OPTIONS.filter((option) =>
      mustKeepColours ? modeIn(option) === 'keep' : !isRejectedOption(option.replace('no offer banner', ''), request),
    ),
  }
}

/** Rephrases the question of `createScopeQuestion` for merchants who didn't understand it or only said yes. */
export const rephraseScopeQuestion = (request: string): Reply => ({
  ...createScopeQuestion(request),
  text: 'All pages, or only the home page? An offer banner drops in at the top when customers open your app.',
})

/**
 * Records how much to redesign, in the merchant's own words, and returns the redesign. Returns a question instead if
 * the answer says nothing about the colours. `request` is the original message.
 */
export async function* recordRedesignScope(
  { words, ownWords, callTool }: IntentContext,
  request: string,
): AsyncGenerator<AgentStep, Redesign | Reply, ToolResult | undefined> {
  const scope = /\bhome\b/i.test(words) ? 'home' : 'all'
  // Colours apply to the whole app, so a redesign of the home page keeps them.
  const mode =
    scope === 'home' || [KEPT_COLOUR_PATTERN, UNDECIDED_ANSWER_PATTERN].some((one) => one.test(words))
      ? 'keep'
      : (modeIn(words) ?? parseModeRequest(request))
  if (!mode) {
    const options = REDESIGN_SCOPE_OPTIONS.filter((option) => option.startsWith('All pages'))
    return { text: 'Dark, light, or your colours as they are?', options }
  }
  yield* callTool('record_scope_answer', { scope, offer: 'none', mode, merchantWords: truncateText(ownWords, 300) })
  return { scope, mode, request: await translateWindowText(request) }
}

/** Returns "dark" or "light" if a request asks for nothing else, as in "dark mode please". Otherwise null. */
export const parseModeRequest = (request: string) =>
  getContentWords(request).every((word) => MODE_WORD.test(word)) ? modeIn(request) : null
const MODE_WORD = /^(?:dark|light|black|white|bright|night|mode|theme|look|design|colou?rs?|background)$/

/** Matches answers that leave the choice to the assistant: "you decide". */
export const UNDECIDED_ANSWER_PATTERN =
  /\b(?:you (?:choose|decide|pick)|up to you|surprise me|whatever|(?:don'?t|do not) (?:mind|care)|as you (?:like|want))\b/i

/** Matches answers that keep one colour: "all pages, but keep our green". */
const KEPT_COLOUR_PATTERN = new RegExp(`\\bkeep(?:ing)? (?:my|our|the) ${ANY_COLOUR_PATTERN}\\b`, 'i')

const CUT_OUT_REQUEST = 'Remove the background from my product photos'
const REMOVE_HEADER_REQUEST = 'Remove the festive header'

/** Gives the app colours and a festive header for the occasion in the request, with its offer and end date. */
export async function* applyRedesign(context: IntentContext, { scope, mode, request }: Redesign): Fulfilment {
  const { callTool } = context
  const occasion = findOccasion(request)
  const guide = occasion ? recordOrEmpty((yield* callTool('research_festival', { festival: occasion })).guide) : {}
  const isRecoloured = mode !== 'keep' && scope === 'all'
  // If there is no occasion, the request may name a colour, as in "a blue theme".
  const colour = occasion ? undefined : new RegExp(`\\b${COLOUR_PATTERN}\\b`, 'i').exec(request)?.[0].toLowerCase()
  if (isRecoloured) {
    const palette = filterRecords(guide.palettes).find((one) => one.mode === mode)
    const primary = colour && { primary: getVisibleColour(mode, colour) }
    yield* applyPalette(context, { ...(yield* createPalette(mode, context)), ...toThemeColours(palette), ...primary })
  }
  if (colour) {
    return isRecoloured
      ? {
          text: `Your app is ${mode} now, on every page, with ${colour} buttons and links.`,
          updated: `${capitalize(mode)} colours with ${colour}`,
        }
      : { text: `Shall your buttons and links be ${colour}?`, yes: `Make the buttons ${colour}` }
  }
  if (!occasion) {
    return {
      text: `${isRecoloured ? `Your app is ${mode} now, on every page. ` : ''}Shall I dress it for an occasion?`,
      ...(isRecoloured && { updated: `${capitalize(mode)} colours` }),
      options: ['A Black Friday theme', 'A Christmas theme', 'Make my app look premium'],
    }
  }
  const preset = stringOrEmpty(guide.preset) || 'sparkle'
  const offerEnd = findOfferEnd(request)
  const createHeader = (composition: string | undefined) => ({
    preset,
    icons: getFestiveHeaderIcons(preset),
    title: Array.isArray(guide.copy) ? guide.copy[0] : occasion,
    subtitle: OFFER_PATTERN.exec(request)?.[0] ?? '',
    // By default, the app would show the year that is ending.
    ...(/^new year/i.test(occasion) && { kicker: `Welcome ${getComingYear()}` }),
    ...(offerEnd && { endsAt: offerEnd.toISOString(), countdownLabel: 'Ends in' }),
    speed: 'slow',
    layout: { composition },
  })
  // The tool rejects a new festive header with the same layout as the previous one. Tries another layout in that case.
  try {
    yield* callTool('set_festive_header', createHeader(getOwn(COMPOSITIONS, preset)))
  } catch {
    yield* callTool('set_festive_header', createHeader('text-right'))
  }
  return {
    text: [
      `Your shop is dressed for ${/(?:sale|spring|summer|autumn|winter)$/i.test(occasion) ? `the ${occasion.toLowerCase()}` : occasion}.`,
      scope === 'home' &&
        /^(?:dark|light)$/.test(modeIn(context.words) ?? '') &&
        'The colours stay: all pages share them.',
      offerEnd && `The countdown ends on ${formatMoment(offerEnd)}.`,
      !offerEnd && /\b(?:countdown|timer)\b/i.test(request) && 'When does it end? Write “Count down to 24 December”.',
    ]
      .filter(Boolean)
      .join(' '),
    updated: 'Festive look',
    options: offerEnd
      ? [REMOVE_HEADER_REQUEST]
      : [request.includes('cut-out') ? CUT_OUT_REQUEST : 'Add a countdown', REMOVE_HEADER_REQUEST],
  }
}

/** Returns the year that "new year" refers to, in spring as well as in December. */
const getComingYear = () => new Date(Date.now() + 180 * DAY_MS).getFullYear()

/** Matches an offer in the merchant's words: "30% off everything". */
const OFFER_PATTERN =
  /\b\d{1,2} ?(?:%|percent) off(?: (?:on )?(?:all|every)\S*(?: (?!until|till|til|with|and|for)\p{L}+)?)?/iu

/** Returns the end of an offer; null if the merchant has not named one. */
function findOfferEnd(request: string): Date | null {
  const endText = new RegExp(`\\b(?:until|till|til|through|ends?(?: on)?) ${MOMENT_CAPTURE}`, 'i').exec(request)?.[1]
  return endText ? parseMoment(endText, new Date()) : null
}

/** Converts a festival's palette to the colour keys of the app's theme. */
function toThemeColours(palette: JsonRecord | undefined): JsonRecord {
  if (!palette) return {}
  const { background, surface, text, muted, primary, accent } = palette
  return {
    background,
    card: surface,
    text,
    muted,
    primary,
    accent,
    border: mixHex(stringOrEmpty(surface), stringOrEmpty(text), 0.14),
  }
}

/**
 * Returns the occasion in a message, or an empty string: "Diwali" for "a Diwali theme", "Winter sale" for "winter sale
 * 30% off", "Midsummer" for "give my app a Midsummer look".
 */
export function findOccasion(message: string): string {
  const request = message.replace(REJECTED_OCCASION_PATTERN, ' ')
  const known = findFestival(request)?.name ?? OCCASION_PATTERN.exec(request)?.[0] ?? findTranslatedFestival(request)
  const named = /\b(?:[Aa]n?|[Tt]he) ((?:\p{Lu}[\p{L}'’-]* ?){1,4})(?:look|theme|design|sale)/u.exec(request)?.[1]
  return capitalize((known ?? named ?? '').trim()).replace(
    /^(mother|father)s day$/i,
    (_, who) => `${capitalize(who.toLowerCase())}'s Day`,
  )
}

/** Returns the reply to a greeting such as "Happy Diwali to you". Undefined for other messages. */
export function replyToGreeting(message: string): Reply | undefined {
  const occasion = GREETING_PATTERN.test(message) ? findOccasion(message) : ''
  return occasion
    ? { text: `Happy ${occasion} to you too! Shall I dress your app for it?`, yes: `Dress my app for ${occasion}` }
    : undefined
}

const GREETING_PATTERN =
  /^\W*(?:(?:hi|hello|hey|and|a|very|have a)\W+)*(?:happy|merry) (?:\p{L}|['’]|\s){3,24}[\s.!]*$/iu

/** Matches an occasion that the merchant rejects: "festive, but not Christmas", "Halloween instead of Christmas". */
const REJECTED_OCCASION_PATTERN = /\b(?:not|no|without|instead of|rather than) (?:for )?(?:an? |the )?[\p{L}'’]+/giu

const OCCASION_PATTERN =
  /\b(?:halloween|easter|thanksgiving|(?:mother|father)'?s'? day|(?:(?:spring|summer|autumn|fall|winter|weekend|flash|clearance|anniversary) )?sale|spring|summer|autumn|winter)\b/i
