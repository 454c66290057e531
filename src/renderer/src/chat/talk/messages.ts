import { t } from '#i18n/translate'
import type { ConnectStep, StoreSummary } from '#shared/account'
import type { AttachmentMeta } from '#shared/files'

/** A tool call of the assistant, described for the merchant. */
export interface ToolStep {
  id: string
  label: string
  status: 'start' | 'done' | 'error'
  /** The result in one line, or the error message. */
  summary?: string | null
}

export type ChatItem =
  | {
      kind: 'text'
      text: string
      /** The application wrote this request, so that it doesn't count as the merchant's own words. */
      isRequest?: true
    }
  | { kind: 'files'; files: readonly AttachmentMeta[] }
  | { kind: 'tool'; step: ToolStep }
  | { kind: 'store'; store: StoreSummary; steps: readonly ConnectStep[] }
  | { kind: 'notice' | 'error'; message: string }
  /** An offer to send the changed design to customers. */
  | { kind: 'update' }
  | { kind: 'ota'; ok: boolean; message: string; reason: string }
  | {
      kind: 'submission'
      ok: boolean
      platform: 'IOS' | 'ANDROID'
      version: string
      reason: string
      submissionId: string
    }

/** One turn of a conversation. System messages also have the role `assistant`. */
export interface ChatMessage {
  id: number
  role: 'user' | 'assistant'
  items: readonly ChatItem[]
}

export type ChatMessages = readonly ChatMessage[]

let nextId = 1

/** Returns an id for a new message, higher than those of all saved messages. */
export function takeId(): number {
  nextId += 1
  return nextId - 1
}

/** Ensures that the ids of new messages are higher than this id of a saved one. */
export function idsAbove(id: number): void {
  nextId = Math.max(nextId, id + 1)
}

export function createUserMessage(items: readonly ChatItem[]): ChatMessage {
  return { id: takeId(), role: 'user', items }
}

export function createAssistantMessage(items: readonly ChatItem[] = []): ChatMessage {
  return { id: takeId(), role: 'assistant', items }
}

/** Returns the text item of a message. A merchant's message has at most one. */
export function findTextItem(items: readonly ChatItem[]) {
  return items.find((item) => item.kind === 'text')
}

export function getAttachedFiles(items: readonly ChatItem[]): readonly AttachmentMeta[] {
  return items.find((item) => item.kind === 'files')?.files ?? []
}

/**
 * Appends the item to the reply with the id `turnId`, by default the last message. If that isn't a reply, adds a new
 * one. Streamed text is joined to the text before it.
 */
export function append(messages: ChatMessages, item: ChatItem, turnId: number | null = null): ChatMessages {
  const turn = findTurn(messages, turnId)
  if (!turn) return [...messages, createAssistantMessage([item])]
  const last = turn.items.at(-1)
  const items =
    item.kind === 'text' && last?.kind === 'text'
      ? [...turn.items.slice(0, -1), { ...last, text: last.text + item.text }]
      : [...turn.items, item]
  return withItems(messages, turn, items)
}

/** Updates a step in the reply with the id `turnId`, by default the last message. A new step is added to the reply. */
export function updateTool(messages: ChatMessages, step: ToolStep, turnId: number | null = null): ChatMessages {
  const newItem: ChatItem = { kind: 'tool', step }
  const isSameStep = (item: ChatItem) => item.kind === 'tool' && item.step.id === step.id
  const turn = findTurn(messages, turnId)
  if (!turn?.items.some(isSameStep)) return append(messages, newItem, turnId)
  const items = turn.items.map((item) => (isSameStep(item) ? newItem : item))
  return withItems(messages, turn, items)
}

/** Returns the id of the reply in which a step is still running. */
export function findTurnOfRunningStep(messages: ChatMessages, stepId: string): number | undefined {
  const isRunning = (item: ChatItem) => item.kind === 'tool' && item.step.id === stepId && item.step.status === 'start'
  return messages.findLast(({ items }) => items.some(isRunning))?.id
}

/** Marks running steps as failed, since no more events will arrive for them. */
export function failRunningSteps(messages: ChatMessages): ChatMessages {
  if (!messages.some(hasRunningStep)) return messages
  const failStep = (item: ChatItem): ChatItem =>
    item.kind === 'tool' && item.step.status === 'start'
      ? { kind: 'tool', step: { ...item.step, status: 'error', summary: t('Stopped') } }
      : item
  return messages.map((message) =>
    hasRunningStep(message) ? { ...message, items: message.items.map(failStep) } : message,
  )
}

/** Adds a queued message that the assistant has just read, and below it an empty reply. */
export function pickUp(messages: ChatMessages, message: ChatMessage, replyId: number): ChatMessages {
  return [...messages, message, { id: replyId, role: 'assistant', items: [] }]
}

function findTurn(messages: ChatMessages, turnId: number | null): ChatMessage | null {
  // Search backwards, since the current turn is near the end.
  const turn = turnId === null ? messages.at(-1) : messages.findLast(({ id }) => id === turnId)
  return turn?.role === 'assistant' ? turn : null
}

function withItems(messages: ChatMessages, turn: ChatMessage, items: readonly ChatItem[]): ChatMessages {
  return messages.with(messages.lastIndexOf(turn), { ...turn, items })
}

function hasRunningStep({ items }: ChatMessage): boolean {
  return items.some((item) => item.kind === 'tool' && item.step.status === 'start')
}
