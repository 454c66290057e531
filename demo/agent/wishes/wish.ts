import type { JsonRecord } from '#shared/records'
import type { TabId } from '#shared/tabs'
import type { ToolName } from '../../../src/main/assistant/tool-list/tool-list'
import type { Step, ToolResult } from '../script'

/** One thing that a merchant can ask the demo's assistant for. */
export type Wish = Hearing & (OneCall | Answer | { fulfil(asked: WishContext): Fulfilment })

interface Hearing {
  /**
   * Whole sentences with which merchants ask for it. A test says each of them, and a message that comes close gets one
   * as an option.
   */
  like: readonly [string, ...string[]]
  /**
   * What a sentence must contain, in any order: phrases such as `glass|frosted`, or patterns whose groups capture a
   * value. Apart from that it may only have small words ("please make the … of my app"): a wish must not match a
   * sentence that it understands by half.
   */
  hears: readonly (string | RegExp)[]
  /** Other words that the sentence may contain without a change of meaning. */
  beside?: string
  /** Gets no reply when the message also contains another wish. */
  isSmallTalk?: true
  /** Fulfilled before the other wishes in a message, as it changes so much. */
  goesFirst?: true
}

/** A wish that takes one tool call, as most do. */
interface OneCall {
  call: ToolName
  with: FromCaptures<JsonRecord>
  /** The reply: what is different for a shopper now. */
  says: FromCaptures<string>
  /** The change in two or three words, for the history. */
  updated: FromCaptures<string>
  /** What the merchant may want next; "Undo it" is always there. */
  next?: readonly string[]
}

/** A wish that only gets an answer, or a question back. */
interface Answer {
  answer: FromCaptures<Reply>
}

/** A value, or a function that makes it from the captured groups. */
export type FromCaptures<Value> = Value | ((...said: string[]) => Value)

export const resolveCaptures = <Value>(value: FromCaptures<Value>, said: readonly string[]) =>
  value instanceof Function ? value(...said) : value

/** The steps that fulfil a wish, with any number of tool calls. Returns the reply. */
export type Fulfilment = AsyncGenerator<Step, Reply, ToolResult | undefined>

/** A tool call in a table: the tool and its arguments. */
export type Call = readonly [tool: ToolName, args: JsonRecord]

export interface WishContext {
  words: string
  /** The message as the merchant wrote it; `words` is in English. */
  ownWords: string
  /** The last wish before this message. */
  before: string
  /** The groups that the patterns captured, in the order of `hears`; an empty string for a group without a match. */
  said: readonly string[]
  /** The ids of the files that came with the message, or with the one before it, pictures first. */
  files: readonly string[]
  /** The tab on which the message was written: each offers its own tools. */
  tab: TabId
  /** The settings that tools have made in this conversation, keyed by the tool's name. */
  done: JsonRecord
  /** The changes that were reported earlier in this conversation, with their times. */
  changes: readonly { what: string; at: number; section: string; words: string }[]
  /** Whether a wish of one tool call was fulfilled in this conversation, and nothing has changed that since. */
  isDone(wish: string): boolean
  /** Calls a tool with `yield*` and returns the result. When the tool refuses, the wish ends with this reason. */
  use(tool: ToolName, args?: JsonRecord): AsyncGenerator<Step, JsonRecord, ToolResult | undefined>
  /** Opens a page on the phone. Returns false when that was not possible. */
  show(page: string): AsyncGenerator<Step, boolean, ToolResult | undefined>
}

export interface Reply {
  text: string
  misses?: Miss
  /** What was changed. Without this, the reply only answers or asks. */
  updated?: string
  /** The text that was written into the app. The next message may correct it. */
  wrote?: string
  /** The reply when nothing had to be changed. */
  unchanged?: string
  /** The app was already like that. Left out when another wish in the message has changed something. */
  isSo?: true
  /** What was undone. */
  undone?: string
  options?: readonly string[]
  /** Asks for a file: what, its best size, its type. */
  attach?: string
  /** After a request for a file: the wish that the file completes without any words. */
  sent?: string
  /** After a question: the sentence that a bare "yes" stands for. It is also the first option. */
  yes?: string
  /** The wish that is fulfilled in place of this one, as it means the same. */
  comesTo?: string
  /** After a question: the wish that the merchant's next words complete. “…” marks their place. */
  completes?: string
}

/**
 * Why a reply does not do or tell what was asked for: the assistant knows no such wish or answer, or can't tell which
 * of several was meant. `guess` asks whether it was this one, and `hint` tells something close.
 */
type Miss = 'wish' | 'answer' | 'choice' | 'guess' | 'hint'

/** Thrown when a wish can't be fulfilled, with the reply that says why. */
export class NotDone extends Error {
  constructor(readonly reply: Reply) {
    super(reply.text)
  }
}
