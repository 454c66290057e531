import type { ConnectStep, StoreSummary } from './account'
import type { ChangeTarget } from './theme'

/** Sent with the result of a change if the design already was as requested. */
export const NOTHING_CHANGED_MESSAGE = 'Nothing changed: the design was like this already.'

/** Whether the preview showed a change after saving; `stale` if it still showed the old design. */
export type PreviewOutcome = 'matched' | 'stale' | 'unverified' | 'no-preview'

export type DesignChangeEvent = { type: 'section'; storeId: string; target?: ChangeTarget } & (
  | { phase: 'start' | 'applied' }
  | { phase: 'error'; message: string }
  | { phase: 'shown'; status: PreviewOutcome; ms: number }
)

export type AssistantEvent =
  | { type: 'picked_up'; id: string }
  | { type: 'turn_start'; storeId: string | null }
  | { type: 'text'; delta: string }
  | { type: 'tool'; id: string; name: string; label: string; status: 'start' }
  | { type: 'tool'; id: string; name: ''; label: string; status: 'done' | 'error'; summary: string | null }
  | { type: 'notice'; message: string }
  | { type: 'not_read'; ids: string[] }
  | { type: 'done'; designChanged?: boolean; error?: string }
  | DesignChangeEvent
  | { type: 'store_added'; store: StoreSummary; steps: ConnectStep[] }
  | { type: 'stores_changed' }

/** Label of the assistant's step that starts a build. When this step succeeds, the window opens the Build page. */
export const BUILD_STEP_LABEL = 'Starting a build'

/** Label of the assistant's step that restores an earlier design. When this step succeeds, the Designer reloads. */
export const UNDO_STEP_LABEL = 'Going back to the earlier design'

/** Longer messages are truncated before they reach the assistant. */
export const MAX_MESSAGE_LENGTH = 8_000

/** Returns the key under which a chat is stored: its store's id, or a fixed key if there is no store. */
export function keyOf(storeId: string | null | undefined): string {
  return storeId || 'no-store'
}

/** Context for the assistant: what the merchant sees while writing a message. The core validates every field. */
export interface ViewingContext {
  tab?: string
  page?: string
  route?: string
  title?: string
  params?: Record<string, unknown>
  blockId?: string
  blockType?: string
  device?: { image: string; target: 'ios' | 'android' }
  [more: string]: unknown
}

export interface Suggestion {
  id: string
  kind: 'festival' | 'fix' | 'idea'
  title: string
  why: string
  prompt: string
}
