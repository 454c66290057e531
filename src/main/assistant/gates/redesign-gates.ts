import { createHash } from 'node:crypto'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import { truncateText } from '#shared/truncate-text'
import { isToolName, type ToolName } from '../tool-list/tool-list'
import { getBareToolName } from '../tool-list/tool-names'
import { isOfferFromMerchant, isQuoteFrom } from './quotes'
import { classifyRedesign, mentionsScope, modeIn, type RequestedColorMode } from './redesign-request'

type Offer = 'none' | { text: string; until?: string; action?: string }

/** The merchant's answer to the scope question: which pages to redesign, with which offer and colour mode. */
export interface RedesignScope {
  answered: true
  scope: 'all' | 'home'
  offer: Offer
  mode?: RequestedColorMode
  /** The message with which the merchant requested the redesign. */
  request?: string
}

interface ScopeAnswer {
  scope: 'all' | 'home'
  offer: Offer
  merchantWords: string
  mode?: RequestedColorMode
}

interface Message {
  id: string
  text: string
}

interface Turn {
  seq: number
  broadWrites: number
  lastWriteSeq: number
  lastCheckSeq: number
  nudges: number
}

interface GateState {
  /** The merchant's answer to the scope question, if there is one. */
  scope: RedesignScope | { answered: false }
  /** Id of the message that requested the redesign. */
  requestMsgId: string | null
  /** Id of the message whose reply asked the scope question; null until that reply has ended. */
  askedAfterMsgId: string | null
  /** Id of the message that answered the scope question. */
  answerMsgId: string | null
  /** The request and the messages after it, but only the latest 20. */
  sinceRequest: Message[]
  latest: Message | null
  /** Whether the assistant has to check all pages before it ends its reply. */
  open: boolean
  turn: Turn
}

const MAX_MESSAGES = 20
const MAX_NUDGES = 2

// The system prompt contains the same texts, so the assistant already knows them when a tool call is rejected.
export const REDESIGN_SCOPE_REQUIRED_ERROR = 'Ask the merchant the scope and offer question first'
export const REDESIGN_SCOPE_QUESTION = 'Should I redesign all banners and every page, or just the home tab?'
export const OFFER_BANNER_QUESTION =
  'And should I show an offer when customers open the app (a banner that drops in at the top)?'

const ALL_DARK = 'All pages, dark, no offer banner'
const ALL_KEEP_COLOURS = 'All pages, keep my colours, no offer banner'

/** The suggested replies to the scope question. */
export const REDESIGN_SCOPE_OPTIONS = [
  ALL_DARK,
  'All pages, light, no offer banner',
  ALL_KEEP_COLOURS,
  'Home only, keep my colours, no offer banner',
] as const

const SCOPE_INSTRUCTION = `${REDESIGN_SCOPE_REQUIRED_ERROR}: "${REDESIGN_SCOPE_QUESTION} ${OFFER_BANNER_QUESTION}"`
const NEXT_STEP = 'After they answer, call record_scope_answer with their words, then design.'
const SCOPE_REFUSAL = `${SCOPE_INSTRUCTION} Nothing was changed. ${NEXT_STEP}`
const SCOPE_MISSING_REFUSAL = `${SCOPE_INSTRUCTION} Their message does not say which pages; ask, don't guess. ${NEXT_STEP}`
const MODE_REFUSAL = `The merchant has not said dark, light or keep their current colours. Ask it in the same short message as the scope question (Options such as "${ALL_DARK}" | "${ALL_KEEP_COLOURS}"), then record their answer with mode. Nothing was changed.`
const KEEP_COLOURS_REFUSAL =
  'The merchant chose to keep their current colours, so the colour mode and palette stay as they are: no set_app_theme. Bring the festival in through the festive header, banners, posters, block effects and accents (set_colors primary or accent only when they read well on the current background). Nothing was changed.'

/**
 * Rejects tools that change the whole app until the merchant has answered the scope question. Also keeps the assistant
 * from ending its reply before it has checked every page. The state is per chat, and not saved.
 */
export class RedesignGates {
  private readonly states = new Map<string, GateState>()
  private messageCount = 0

  get(key: string): GateState | undefined {
    return this.states.get(key)
  }

  forget(key: string): void {
    this.states.delete(key)
  }

  /** Moves the state to the chat in which the conversation continues. */
  moveToStore(key: string, toKey: string): void {
    const state = this.get(key)
    if (state) this.states.set(toKey, state)
    this.forget(key)
  }

  state(key: string): GateState {
    const state = this.states.get(key) ?? { ...newRequest(null), latest: null, turn: newTurn() }
    this.states.set(key, state)
    return state
  }

  /** Whether the merchant has requested a redesign, but not answered the scope question yet. */
  pending(key: string): boolean {
    const state = this.get(key)
    return state !== undefined && state.requestMsgId !== null && !state.scope.answered
  }

  /** Returns the scope of the latest redesign; undefined until the merchant has answered the scope question. */
  scopeOf(key: string): RedesignScope | undefined {
    const scope = this.get(key)?.scope
    return scope?.answered ? scope : undefined
  }

  /** Starts a turn with the merchant's message. Returns a new id for the message. */
  onUserMessage(key: string, text: string): string {
    const state = this.state(key)
    this.messageCount += 1
    const digest = createHash('sha1').update(text).digest('hex').slice(0, 12)
    const message = { id: `m${this.messageCount}:${digest}`, text }
    state.latest = message
    state.turn = newTurn()
    const answersQuestion = this.pending(key) && state.askedAfterMsgId !== null && mentionsScope(text)
    if (classifyRedesign(text) && !answersQuestion) Object.assign(state, newRequest(message))
    else if (state.requestMsgId !== null) state.sinceRequest = [...state.sinceRequest, message].slice(-MAX_MESSAGES)
    return message.id
  }

  /**
   * Returns an error if a tool has to wait for the scope question, or if it contradicts the merchant's answer; null if
   * it may run.
   */
  beforeTool(key: string, name: string, args: unknown): string | null {
    if (this.scopeOf(key)?.mode === 'keep' && getBareToolName(name) === 'set_app_theme') return KEEP_COLOURS_REFUSAL
    return this.pending(key) && isBroadWrite(name, args) ? SCOPE_REFUSAL : null
  }

  afterTool(key: string, name: string, args: unknown, ok: boolean, isWrite: boolean): void {
    const turn = this.get(key)?.turn
    if (!turn || !ok) return
    turn.seq += 1
    if (isWrite) {
      turn.lastWriteSeq = turn.seq
      if (isBroadWrite(name, args)) turn.broadWrites += 1
    }
    if (isAllPagesCheck(name, args, this.scopeOf(key)?.scope)) turn.lastCheckSeq = turn.seq
  }

  recordAnswer(key: string, answer: ScopeAnswer): { ok: true; scope: RedesignScope } | { ok: false; error: string } {
    const state = this.get(key)
    const { scope, offer, mode } = answer
    if (!state?.latest || state.requestMsgId === null) {
      return { ok: true, scope: { answered: true, scope, offer, ...(mode && { mode }) } }
    }
    const { latest, sinceRequest } = state
    if (state.scope.answered && state.answerMsgId === latest.id) return { ok: true, scope: state.scope }
    const refusal = getAnswerRefusal(state, latest, answer)
    if (refusal) return { ok: false, error: refusal }
    const colorMode =
      sinceRequest.map(({ text }) => modeIn(text)).findLast((requestedMode) => requestedMode !== null) ?? mode
    if (!colorMode) return { ok: false, error: MODE_REFUSAL }
    const request = truncateText(sinceRequest[0]?.text.trim() ?? '', 200)
    state.scope = { answered: true, scope, offer, mode: colorMode, ...(request && { request }) }
    state.answerMsgId = latest.id
    state.open = true
    return { ok: true, scope: state.scope }
  }

  /** Returns an instruction to check the redesigned pages before the reply ends; null if no check is needed. */
  completionNudge(key: string): string | null {
    const state = this.get(key)
    if (!state?.open) return null
    const { turn } = state
    if (turn.broadWrites === 0 || turn.lastCheckSeq > turn.lastWriteSeq || turn.nudges >= MAX_NUDGES) return null
    turn.nudges += 1
    const check =
      this.scopeOf(key)?.scope === 'home'
        ? "see_preview with page 'home' (the scope is the home tab)"
        : "see_preview with page 'all'"
    return `Not finished: this redesign changed the design after your last all-pages check. Call ${check} now, judge every page with the shop-redesign page checklist, fix what fails, then end with one short final reply (do not repeat the text you already wrote; name the pages you could not open).`
  }

  endTurn(key: string, msgId?: string): void {
    const state = this.get(key)
    if (!state?.latest || (msgId !== undefined && msgId !== state.latest.id)) return
    // Assume that the reply to a redesign request has asked the scope question.
    if (this.pending(key)) state.askedAfterMsgId = state.latest.id
    // The assistant has carried out the redesign in this reply, so later replies need no check.
    if (state.turn.lastWriteSeq >= 0) state.open = false
  }
}

export const redesignGates = new RedesignGates()

function newTurn(): Turn {
  return { seq: 0, broadWrites: 0, lastWriteSeq: -1, lastCheckSeq: -1, nudges: 0 }
}

function newRequest(message: Message | null): Omit<GateState, 'latest' | 'turn'> {
  return {
    scope: { answered: false },
    requestMsgId: message?.id ?? null,
    askedAfterMsgId: null,
    answerMsgId: null,
    sinceRequest: message ? [message] : [],
    open: false,
  }
}

/** Returns why `answer` can't be the merchant's answer to the scope question; null if it can. */
function getAnswerRefusal(
  { askedAfterMsgId, sinceRequest }: GateState,
  latest: Message,
  { merchantWords, offer }: ScopeAnswer,
): string | null {
  // The question is in the reply to the latest message.
  if (askedAfterMsgId === latest.id) {
    return 'The merchant has not answered since you asked: end your reply with the scope and offer question and wait for their next message.'
  }
  // The merchant may have said which pages to redesign before the question was asked.
  if (askedAfterMsgId === null && !mentionsScope(latest.text)) return SCOPE_MISSING_REFUSAL
  if (!isQuoteFrom(merchantWords, latest.text)) {
    return "merchantWords must be the merchant's own words, copied from their latest message, that answer the question."
  }
  const merchantMessages = sinceRequest.map(({ text }) => text)
  if (offer !== 'none' && !isOfferFromMerchant(offer.text, merchantMessages)) {
    return "The offer text must be the merchant's own words from this chat; never invent an offer. Ask them for it."
  }
  return null
}

const CARD_LOOK = [
  'layout',
  'columns',
  'radius',
  'shadow',
  'borderWidth',
  'borderColor',
  'backgroundColor',
  'animation',
]

const BANNER_BLOCKS = [
  'BannerCarousel',
  'ImageBanner',
  'MultiBanner',
  'AnnouncementBar',
  'CountdownTimer',
  'MarqueeText',
]

const always = () => true
const isTurnedOn = (args: JsonRecord) => args.off !== true
const isNotCleared = (args: JsonRecord) => args.clear !== true
const addsBanner = (args: JsonRecord) => typeof args.type === 'string' && BANNER_BLOCKS.includes(args.type)

/**
 * Tools that can change the look of the whole app. Each function checks whether a call with these arguments does so.
 * Switching something off never counts.
 */
const BROAD_WRITES: Readonly<Partial<Record<ToolName, (args: JsonRecord) => boolean>>> = {
  set_app_theme: always,
  set_colors: ({ colors }) => isRecord(colors) && Object.keys(colors).length >= 3,
  set_festive_header: isTurnedOn,
  set_drop_banner: isTurnedOn,
  create_poster: always,
  set_background: ({ scope }) => !(isRecord(scope) && 'blockId' in scope),
  set_cards: ({ patch }) => isRecord(patch) && CARD_LOOK.some((key) => key in patch),
  set_tab_bar: always,
  set_typography: always,
  set_header_search: always,
  set_text_animation: always,
  theme_from_banner: always,
  add_block: addsBanner,
  edit_page_blocks: (args) => args.action === 'add' && addsBanner(args),
  set_category_nav: ({ clear, enabled, patch }) =>
    clear !== true && enabled !== false && !(isRecord(patch) && patch.enabled === false),
  set_buttons: isNotCleared,
  set_order_status_look: isNotCleared,
  set_card_look: (args) => isNotCleared(args) && (args.categoryId ?? null) === null,
}

/** Whether a tool call can change the look of the whole app. */
export function isBroadWrite(name: string, args: unknown): boolean {
  const tool = getBareToolName(name)
  const isBroad = isToolName(tool) ? BROAD_WRITES[tool] : undefined
  return isBroad?.(recordOrEmpty(args)) ?? false
}

function isAllPagesCheck(name: string, args: unknown, scope?: 'all' | 'home'): boolean {
  if (getBareToolName(name) !== 'see_preview' || !isRecord(args)) return false
  return args.page === 'all' || (scope === 'home' && args.page === 'home')
}
