import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import type { JsonRecord } from '#shared/records'

/** The current topic, which the next message may refer to: "a bit darker", "the header too". */
export interface ConversationTopic {
  /** The last request or question, in the assistant's wording. */
  sentence: string
  /** The part of the app that the conversation is about, such as "header". */
  part: string
  /** The home page section that was mentioned last. */
  section: string
  /** The text that was last written into the app, or the heading of the section. The next message may correct it. */
  wrote: string
}

/** The agent's memory of a conversation, saved after each message. */
export interface ConversationMemory {
  topic: ConversationTopic
  /** The options of the last reply. */
  options: readonly string[]
  /** The options from which the last change was chosen. */
  choice: readonly string[]
  /** The request that the merchant accepts with "yes". */
  yes: string
  /** An incomplete request, which the next message completes. “…” marks the missing words. */
  completes: string
  /** The request that is carried out if the merchant sends a picture without any words. */
  sent: string
  /** The ids of the files attached to the last message. */
  files: readonly string[]
  /** A redesign request in the merchant's words, until they say how much of the app to redesign. */
  waiting: string
  /** Whether the last redesign kept the colours. */
  keptColours: boolean
  /** Whether the assistant has introduced itself as the demo's. */
  hasTold: boolean
  /** Whether the phone shows a page other than the home page. */
  isAway: boolean
  /** Whether the last reply changed the design. */
  hasJustChanged: boolean
  /** The settings that tools have made, keyed by tool name. */
  done: Readonly<JsonRecord>
  /** The changes that were reported to the merchant, oldest first. */
  changes: readonly ReportedChange[]
}

export interface ReportedChange {
  /** A short name of the change, as shown in the chat. */
  what: string
  /** The time of the change, in milliseconds. */
  at: number
  /** The id of the section that was changed or added. */
  section: string
  /** The request that made this change, worded so that it can be repeated. */
  words: string
}

export interface MemoryStore {
  read(): ConversationMemory
  write(memory: ConversationMemory): void
}

export const EMPTY_MEMORY: ConversationMemory = {
  topic: { sentence: '', part: '', section: '', wrote: '' },
  options: [],
  choice: [],
  yes: '',
  completes: '',
  sent: '',
  files: [],
  waiting: '',
  keptColours: false,
  hasTold: false,
  isAway: false,
  hasJustChanged: false,
  done: {},
  changes: [],
}

/**
 * Saves the memory to a file in the agent's working folder, so that the merchant can still answer the last question
 * after a restart of the application. Only the page on the phone and `keptColours` are reset then, as they are only
 * valid until the application exits.
 */
export function createMemoryFile(sessionId: string): MemoryStore {
  const file = `demo-${sessionId.replace(/[^\w-]/g, '')}.json`
  const applicationPid = process.ppid
  return {
    read() {
      try {
        const saved: ConversationMemory & { applicationPid: number } = JSON.parse(readFileSync(file, 'utf8'))
        const isSameRun = saved.applicationPid === applicationPid
        return {
          ...EMPTY_MEMORY,
          ...saved,
          keptColours: isSameRun && saved.keptColours,
          isAway: isSameRun && saved.isAway,
        }
      } catch {
        return EMPTY_MEMORY
      }
    },
    write(memory) {
      const isEmpty = JSON.stringify(memory) === JSON.stringify(EMPTY_MEMORY)
      if (isEmpty) rmSync(file, { force: true })
      else writeFileSync(file, JSON.stringify({ ...memory, applicationPid }))
    },
  }
}
