import { isRecord } from '#shared/records'
import { getStoredValue, removeStoredValue, setStoredValue } from '../../storage'
import { type ChatMessage, type ChatMessages, failRunningSteps, idsAbove } from './messages'

/** All chats, keyed by store id, or "no-store" for the chat without a store. */
export type ChatsByKey = Readonly<Record<string, ChatMessages>>

export const CHATS_KEY = 'tsl_ai_chats'

const MAX_SAVED_MESSAGES = 80
/** Smaller limits, tried in turn if the window's storage is full. */
const REDUCED_LIMITS = [30, 10]

/** Returns the saved chats, or an empty object if they can't be read. */
export function loadChats(): ChatsByKey {
  try {
    const saved: unknown = JSON.parse(getStoredValue(CHATS_KEY) ?? '{}')
    if (!isRecord(saved)) return {}
    return Object.fromEntries(Object.entries(saved).map(([key, messages]) => [key, parseMessages(messages)]))
  } catch {
    return {}
  }
}

/** Storage key for the id of the merchant whose chats are open. */
const OWNER_KEY = 'tsl_ai_chats_owner'

/** The storage key of a merchant's chats while another merchant is signed in. */
const inactiveChatsKey = (merchantId: string) => `${CHATS_KEY}_${merchantId}`

/**
 * Swaps the saved chats if another merchant has signed in, since people may share a computer, and even a store. Returns
 * the previous merchant's chats; null if the merchant is the same.
 */
export function switchChatOwner(merchantId: string): ChatsByKey | null {
  const previousOwner = getStoredValue(OWNER_KEY)
  setStoredValue(OWNER_KEY, merchantId)
  if (previousOwner === null || previousOwner === merchantId) return null
  const previousChats = loadChats()
  setStoredValue(CHATS_KEY, getStoredValue(inactiveChatsKey(merchantId)) ?? '{}')
  removeStoredValue(inactiveChatsKey(merchantId))
  setStoredValue(inactiveChatsKey(previousOwner), JSON.stringify(previousChats))
  return previousChats
}

/** Saves the latest messages of all chats. */
export function saveChats(chats: ChatsByKey): void {
  const save = (maxMessages: number) => {
    const latest = Object.entries(chats).map(([key, messages]) => [key, messages.slice(-maxMessages)])
    return setStoredValue(CHATS_KEY, JSON.stringify(Object.fromEntries(latest)))
  }
  for (const maxMessages of [MAX_SAVED_MESSAGES, ...REDUCED_LIMITS]) {
    if (save(maxMessages)) return
  }
  // The storage is full. `setStoredValue` keeps its last value in memory while the window is open, so save the full
  // version last.
  save(MAX_SAVED_MESSAGES)
}

function parseMessages(saved: unknown): ChatMessages {
  if (!Array.isArray(saved) || !saved.every(isMessage)) throw new Error('Invalid saved chat.')
  for (const { id } of saved) idsAbove(id)
  return failRunningSteps(saved)
}

function isMessage(value: unknown): value is ChatMessage {
  return isRecord(value) && Number.isSafeInteger(value.id) && Array.isArray(value.items) && value.items.every(isRecord)
}
