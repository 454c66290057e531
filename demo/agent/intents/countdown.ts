import { DAY_MS } from '#shared/durations'
import { type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { ToolName } from '../../../src/main/assistant/tool-list/tool-list'
import { capitalize, findSectionByType, loadSectionSettings } from './design'
import { formatMoment, MOMENT_CAPTURE, parseMoment, setTimeOfDay, TIME_PATTERN } from './end-dates'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'

const THREE_DAYS_MS = 3 * DAY_MS
/** A heading that fits any offer, as only the merchant knows what ends. */
const DEFAULT_HEADING = 'Ends in'
const NO_COUNTDOWN_REPLY: Reply = { text: 'Your home page has no countdown yet.', options: ['Add a countdown'] }
const PLACE = 'home|page|top|main|first|flash|sale'

/** Intents for the countdown on the home page. There is at most one, so a new request changes the existing one. */
export const countdownIntents: Intent[] = [
  {
    examples: ['Add a countdown', 'A timer on the home page, please'],
    requiredPatterns: ['countdown|timer'],
    beside: `${PLACE}|another|new`,
    fulfil: addCountdown,
  },
  {
    examples: [
      'Count down to a date I choose',
      'Count down to 24 December',
      'A countdown until Sunday night',
      'Let the countdown end on Friday at 6 pm',
      'Let the countdown end at 6 pm',
    ],
    requiredPatterns: ['count ?down|timer', `${MOMENT_CAPTURE}|(${TIME_PATTERN})|a date (?:that )?I (?:name|choose)`],
    beside: `until|till|til|ends?|ending|stops?|runs?|out|date|${PLACE}`,
    async *fulfil(context) {
      const [end, time] = context.captures
      if (end) return yield* countDownTo(context, parseMoment(end, new Date()))
      if (!time) return { text: 'To which one? For example “24 December”.', completes: 'Count down to …' }
      const countdown = yield* findSectionByType(context, 'CountdownTimer')
      const currentEnd = Date.parse(
        countdown ? stringOrEmpty((yield* loadSectionSettings(context, countdown.id)).targetDate) : '',
      )
      return yield* countDownTo(context, setTimeOfDay(new Date(currentEnd || Date.now()), time))
    },
  },
  {
    examples: ['When is Diwali?', 'When is Easter this year?'],
    requiredPatterns: ["when(?: is|'s) (?:diwali|holi|eid|ramadan|navratri|easter|hanukkah)"],
    beside: 'year',
    answer: {
      text: 'Its date changes from year to year, and I have no calendar for it. Tell me the day, and I count down to it.',
      completes: 'Count down to …',
    },
  },
  {
    examples: ['When does the countdown end?'],
    requiredPatterns: ['when does', 'countdown|timer', 'end'],
    async *fulfil(context) {
      const countdown = yield* findSectionByType(context, 'CountdownTimer')
      if (!countdown) return NO_COUNTDOWN_REPLY
      const { targetDate } = yield* loadSectionSettings(context, countdown.id)
      return {
        text: `On ${formatMoment(new Date(stringOrEmpty(targetDate)))}. When should it end?`,
        completes: 'Let the countdown end …',
      }
    },
  },
  {
    examples: ['Let the countdown say “Sale ends in”'],
    requiredPatterns: ['countdown', /\bsays? ["“]([^"”]{2,40})["”]/i],
    async *fulfil(context) {
      const title = capitalize(context.captures[0] ?? '')
      const countdown = yield* findSectionByType(context, 'CountdownTimer')
      if (!countdown) return NO_COUNTDOWN_REPLY
      yield* context.callTool('update_block', { blockId: countdown.id, data: { title } })
      return { text: `“${title}” stands above the countdown.`, updated: 'Words of the countdown' }
    },
  },
]

/**
 * Asks whether the merchant only wants a countdown; undefined for other tool calls. Tools mistake "how many days until
 * Christmas" for a redesign, as it names a festival, and reject the countdown until the merchant answers.
 */
export function askIfOnlyCountdown(tool: ToolName, { type, data }: JsonRecord): Reply | undefined {
  if (tool !== 'add_block' || type !== 'CountdownTimer') return undefined
  const end = new Date(stringOrEmpty(recordOrEmpty(data).targetDate))
  const day = end.toLocaleDateString('en-GB', { day: 'numeric', month: 'long' })
  const time = end.toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
  return {
    text: 'Only a countdown, and no new look for it?',
    options: [`Add a countdown that ends on ${day} at ${time}`],
  }
}

async function* addCountdown(context: IntentContext): Fulfilment {
  // The end can be anywhere in the message: "the drop is friday 8pm, I need a timer for that".
  const [, end] = new RegExp(`\\b${MOMENT_CAPTURE}`, 'i').exec(context.ownWords) ?? []
  if (end) return yield* countDownTo(context, parseMoment(end, new Date()))
  const countdown = yield* findSectionByType(context, 'CountdownTimer')
  const currentEnd = countdown?.visible
    ? Date.parse(stringOrEmpty((yield* loadSectionSettings(context, countdown.id)).targetDate))
    : 0
  return currentEnd > Date.now()
    ? {
        text: `Your countdown ends on ${formatMoment(new Date(currentEnd))}.`,
        options: ['Let the countdown end on Sunday night', 'Make the countdown navy', 'Hide the countdown'],
        completes: 'Let the countdown end …',
      }
    : yield* countDownTo(context, new Date(Date.now() + THREE_DAYS_MS))
}

async function* countDownTo(context: IntentContext, end: Date): Fulfilment {
  const countdown = yield* findSectionByType(context, 'CountdownTimer')
  const targetDate = end.toISOString()
  const festiveHeader = recordOrEmpty(context.done.set_festive_header)
  if (!countdown && festiveHeader.endsAt && !festiveHeader.off) {
    yield* context.callTool('set_festive_header', { ...festiveHeader, endsAt: targetDate })
    return { text: `The countdown at the top ends on ${formatMoment(end)} now.`, updated: 'Countdown' }
  }
  if (countdown) yield* context.callTool('update_block', { blockId: countdown.id, visible: true, data: { targetDate } })
  else
    yield* context.callTool('add_block', {
      type: 'CountdownTimer',
      position: 1,
      data: { title: DEFAULT_HEADING, targetDate },
    })
  return {
    text: countdown
      ? `Your countdown ends on ${formatMoment(end)} now.`
      : `A countdown runs on your home page. It ends on ${formatMoment(end)}.`,
    updated: 'Countdown',
    options: ['Let the countdown end on Sunday night', 'Let the countdown say “Sale ends in”'],
    completes: 'Let the countdown end …',
  }
}
