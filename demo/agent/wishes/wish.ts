import type { JsonRecord } from '#shared/records'
import type { TabId } from '#shared/tabs'
import type { ToolName } from '../../../src/main/assistant/tool-list/tool-list'
import type { Step, ToolAnswer } from '../script'

/** One thing that a merchant can ask the demo's assistant for. */
export type Wish = Hearing & (OneCall | Answer | { fulfil(asked: Asked): Fulfilment })

interface Hearing {
  /** How merchants ask for it, whole sentences. A test says each of them, and who came near one is offered it. */
  like: readonly [string, ...string[]]
  /**
   * What a sentence must hold, in any order: phrases such as `glass|frosted`, or patterns whose groups catch a value.
   * Beside them only small words may stand in it ("please make the … of my app"): a wish that is understood by half is
   * not heard.
   */
  hears: readonly (string | RegExp)[]
  /** Further words that may stand beside them and change nothing. */
  beside?: string
  /** Needs no answer of its own where a wish stands beside it. */
  isSmallTalk?: true
  /** Changes so much that it goes before the wishes that stand in one sentence with it. */
  goesFirst?: true
}

/** Most wishes are one call of a tool. */
interface OneCall {
  call: ToolName
  with: Told<JsonRecord>
  /** What is different for a shopper now. */
  says: Told<string>
  /** The change in two or three words, for the history. */
  updated: Told<string>
  /** What the merchant may want next; "Undo it" is always there. */
  next?: readonly string[]
}

/** Some are only answered, or asked back. */
interface Answer {
  answer: Told<Reply>
}

/** A value, or how it follows from what the groups of the patterns caught. */
export type Told<Value> = Value | ((...said: string[]) => Value)

export const toldWith = <Value>(value: Told<Value>, said: readonly string[]) =>
  value instanceof Function ? value(...said) : value

/** A wish that needs more than one call: it looks first, or asks back. */
export type Fulfilment = AsyncGenerator<Step, Reply, ToolAnswer | undefined>

/** What a table knows of a change: the tool that makes it, and how. */
export type Call = readonly [tool: ToolName, args: JsonRecord]

export interface Asked {
  words: string
  /** As the merchant wrote them. */
  ownWords: string
  /** The last wish before this message, or the part of the app that it spoke of. */
  before: string
  /** What the groups of the patterns caught, in the order of `hears`; one that caught nothing is empty. */
  said: readonly string[]
  /** The ids of the files that came with the message, or with the one before it, pictures first. */
  files: readonly string[]
  /** Where it was written: each tab offers its own tools. */
  tab: TabId
  /** What the tools have set in this conversation, by their names. */
  done: JsonRecord
  /** What was told as changed before, and when. */
  changes: readonly { what: string; at: number; section: string; words: string }[]
  /** Whether a wish of one call was fulfilled in this conversation, and still holds. */
  isDone(wish: string): boolean
  /** Calls a tool with `yield*` and gives its answer. When the tool refuses, the wish ends with the tool's reason. */
  use(tool: ToolName, args?: JsonRecord): AsyncGenerator<Step, JsonRecord, ToolAnswer | undefined>
  /** Takes the phone to a page; false when it did not get there. */
  show(page: string): AsyncGenerator<Step, boolean, ToolAnswer | undefined>
}

export interface Reply {
  text: string
  misses?: Miss
  /** What was changed; without it the reply only tells or asks. */
  updated?: string
  /** What it has written where shoppers read it. The next message may mend that. */
  wrote?: string
  /** What to say where nothing had to be changed. */
  unchanged?: string
  /** It was so before. Beside a change that needs no word. */
  isSo?: true
  /** What was taken back. */
  undone?: string
  options?: readonly string[]
  /** Asks for a file: what, its best size, its type. */
  attach?: string
  /** After it asked for a file: the wish that the file alone completes. */
  sent?: string
  /** After a question: the sentence that a bare "yes" stands for. It is the first option too. */
  yes?: string
  /** The wish that this one comes to: it is fulfilled in its place. */
  comesTo?: string
  /** After a question: the wish that the merchant's next words complete, with “…” where they go. */
  completes?: string
}

/**
 * What a reply lacks that neither does nor tells what was asked for: the wish or the answer, or which of several things
 * was meant. A guess asks whether it was this, and a hint tells what comes near.
 */
type Miss = 'wish' | 'answer' | 'choice' | 'guess' | 'hint'

/** Ends a wish that can't be fulfilled as it stands. */
export class NotDone extends Error {
  constructor(readonly reply: Reply) {
    super(reply.text)
  }
}
