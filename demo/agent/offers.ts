import { isDeepStrictEqual } from 'node:util'
import { type JsonRecord, recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mergePatch } from '#theme/looks/rules/merge-patch'
import { joinRequests } from './asking-back'
import { matchIntents } from './intent-matching'
import { COLOUR_CAPTURE, hasColourName } from './intents/colour-names'
import { bottomTabs, getHomeSections } from './intents/design'
import { HARMLESS_INTENTS } from './intents/index'
import { type Reply, resolveCaptures } from './intents/intent'
import { findSectionByName, SECTION_CAPTURE } from './intents/section-names'
import { isReplyOnly } from './reading/meanings'
import type { AgentStep, ToolResult } from './script'

/** The settings that tools have made in a conversation, keyed by tool name. */
export type ToolSettings = Readonly<JsonRecord>

const hasTab = (design: JsonRecord, name = '') =>
  bottomTabs(design).some(({ id, label, visible }) => visible && [id, label.toLowerCase()].includes(name))
const hasMode = (mode: string) => (design: JsonRecord) => themeMode(recordOrEmpty(design.colors).background) === mode
const hasSection = (design: JsonRecord, name = '') =>
  findSectionByName(
    getHomeSections(design).filter(({ visible }) => visible),
    name,
  ) !== undefined
const hasFont = ({ typography }: JsonRecord, font = '') =>
  stringOrEmpty(recordOrEmpty(typography).fontFamily).toLowerCase() === font

/** Patterns for options, each with a function that checks whether the design already has what the option offers. */
const APPLIED_OPTION_CHECKS: readonly (readonly [
  offer: RegExp,
  isApplied: (design: JsonRecord, name?: string) => boolean,
])[] = [
  [/^(?:make it|all pages,) dark$/i, hasMode('dark')],
  [/^make it light again$/i, hasMode('light')],
  [/^add a (countdown)$/i, hasSection],
  [/^add a section with my (bestsellers)$/i, hasSection],
  [/^(?:hide|remove|move) the (banner|countdown|reviews)\b/i, (design, name) => !hasSection(design, name)],
  [new RegExp(`^show the (?:${SECTION_CAPTURE}) again$`, 'i'), hasSection],
  [/^show the (\w+) tab again$/i, hasTab],
  [/^hide the (\w+) tab$/i, (design, name) => !hasTab(design, name)],
  [/^use the font (.+)$/i, hasFont],
  [/^show the search bar again$/i, ({ home }) => recordOrEmpty(recordOrEmpty(home).search).enabled !== false],
  [
    new RegExp(`^(?:make the buttons )?${COLOUR_CAPTURE}(?: \\(#[\\da-f]{6}\\))?$`, 'i'),
    ({ colors }, colour = '') => hasColourName(stringOrEmpty(recordOrEmpty(colors).primary), colour),
  ],
]

/** Removes options for things that the design already has. A question keeps all its options if none would be left. */
export async function* removeAppliedOptions(
  reply: Reply,
  done: ToolSettings,
): AsyncGenerator<AgentStep, Reply, ToolResult | undefined> {
  const { options = [], text } = reply
  const mayBeApplied = (option: string) =>
    APPLIED_OPTION_CHECKS.some(([offer]) => offer.test(option)) || isOptionApplied(option, done)
  if (!options.some(mayBeApplied)) return reply
  const result = yield { call: 'get_app_design' }
  const design = recordOrEmpty(recordOrEmpty(tryParseJson(result?.failed ? '' : (result?.text ?? ''))).design)
  const isInDesign = (option: string) =>
    APPLIED_OPTION_CHECKS.some(([offer, isApplied]) => {
      const found = offer.exec(option)
      return found !== null && isApplied(design, found[1]?.toLowerCase())
    })
  const remainingOptions = options.filter(
    (option) => !isOptionApplied(option, done) && (!design.home || !isInDesign(option)),
  )
  return remainingOptions.length === 0 && /[?:]$/.test(text) ? reply : { ...reply, options: remainingOptions }
}

const UNDO_REQUEST = 'Undo it'
/** Adds an option that undoes the change and applies the second most likely meaning instead. */
export const addAlternativeOption = (reply: Reply, other: string | undefined): Reply =>
  other && reply.updated && !isReplyOnly(other) && other !== UNDO_REQUEST
    ? { ...reply, options: [joinRequests([UNDO_REQUEST, other]), ...(reply.options ?? [])] }
    : reply

/** Whether this conversation has already applied what an option offers, such as "Glass tab bar". */
export function isOptionApplied(option: string, done: ToolSettings): boolean {
  const [match] = matchIntents(HARMLESS_INTENTS, option)
  if (!match || !('call' in match.intent)) return false
  const { call, with: args } = match.intent
  if (!(call in done)) return false
  // Repeating a tool call that was already made changes none of the settings.
  return isDeepStrictEqual(mergeToolCall(done, call, resolveCaptures(args, match.captures)), done)
}

/** Merges a tool call into the settings. Settings from before something was switched off are dropped. */
export const mergeToolCall = (done: ToolSettings, tool: string, args: JsonRecord): ToolSettings => ({
  ...done,
  [tool]: args.off || recordOrEmpty(done[tool]).off ? args : mergePatch(done[tool], args),
})
