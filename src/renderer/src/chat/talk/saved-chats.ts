import { isRecord, own } from '#shared/records'
import { readStored, removeStored, writeStored } from '../../storage'
import { type ChatMessage, endCutOffReply, idsAbove, type Messages, stopSteps } from './messages'

/** Every chat by its key: a store's id, or "no-store". */
export type Chats = Readonly<Record<string, Messages>>

export const CHATS_KEY = 'tsl_ai_chats'
/** Holds the key of the chat with a running reply. */
const RUNNING_KEY = 'tsl_ai_chat_running'

const KEPT_MESSAGES = 80
/** Tried in turn when the window's storage has no room for that many. */
const FEWER_MESSAGES = [30, 10]

/** The saved chats, or none when they can't be read. */
export function loadChats(): Chats {
  try {
    const saved: unknown = JSON.parse(readStored(CHATS_KEY) ?? '{}')
    if (!isRecord(saved)) return {}
    const chats = Object.fromEntries(Object.entries(saved).map(([key, messages]) => [key, readMessages(messages)]))
    const running = readStored(RUNNING_KEY) ?? ''
    const unfinished = own(chats, running)
    return unfinished ? { ...chats, [running]: endCutOffReply(unfinished) } : chats
  } catch {
    return {}
  }
}

/** Whether the page was closed during a reply, as by a reload. */
export const wasReplyCutOff = (): boolean => readStored(RUNNING_KEY) !== null

const OWNER_KEY = 'tsl_ai_chats_owner'

/** Where a merchant's chats are kept while another one is signed in. */
const inactiveChatsKey = (merchantId: string) => `${CHATS_KEY}_${merchantId}`

/**
 * Swaps the saved chats when another merchant signs in: people may share a computer, and even a store. Returns the
 * chats of the previous merchant; null when it is the same one.
 */
export function switchChatOwner(merchantId: string): Chats | null {
  const before = readStored(OWNER_KEY)
  writeStored(OWNER_KEY, merchantId)
  if (before === null || before === merchantId) return null
  const others = loadChats()
  removeStored(RUNNING_KEY)
  writeStored(CHATS_KEY, readStored(inactiveChatsKey(merchantId)) ?? '{}')
  removeStored(inactiveChatsKey(merchantId))
  writeStored(inactiveChatsKey(before), JSON.stringify(others))
  return others
}

/** A reply grows many times a second; the chats are written no more often than this. */
const SAVE_EVERY_MS = 300

/** Saves the current chats: at once, or a moment after the last time. `flush` writes what is still waiting. */
export function createChatSaver(now: () => { chats: Chats; runningKey: string | null }) {
  let savedAt = Number.NEGATIVE_INFINITY
  let timer: ReturnType<typeof setTimeout> | undefined

  function save() {
    clearTimeout(timer)
    timer = undefined
    const { chats, runningKey } = now()
    saveChats(chats)
    if (runningKey === null) removeStored(RUNNING_KEY)
    else writeStored(RUNNING_KEY, runningKey)
    savedAt = performance.now()
  }

  return {
    ask() {
      const wait = savedAt + SAVE_EVERY_MS - performance.now()
      if (wait <= 0) save()
      else timer ??= setTimeout(save, wait)
    },
    flush() {
      if (timer !== undefined) save()
    },
  }
}

function saveChats(chats: Chats): void {
  const save = (count: number) => {
    const latest = Object.entries(chats).map(([key, messages]) => [key, messages.slice(-count)])
    return writeStored(CHATS_KEY, JSON.stringify(Object.fromEntries(latest)))
  }
  if (save(KEPT_MESSAGES) || FEWER_MESSAGES.some(save)) return
  // The storage is full. `writeStored` keeps the last attempt in memory while the window is open, so make that the long
  // one.
  save(KEPT_MESSAGES)
}

function readMessages(saved: unknown): Messages {
  if (!Array.isArray(saved) || !saved.every(isMessage)) throw new Error('This is not a chat.')
  for (const { id } of saved) idsAbove(id)
  return stopSteps(saved)
}

function isMessage(value: unknown): value is ChatMessage {
  return isRecord(value) && Number.isSafeInteger(value.id) && Array.isArray(value.items) && value.items.every(isRecord)
}
