import type { ConnectStep, StoreSummary } from './account'
import type { ChangeTarget } from './theme'

/** Ends a step's summary when the design was already as requested. */
export const NOTHING_CHANGED = 'Nothing changed: the design was like this already.'

/** Whether the preview showed a change after it was saved. */
export type PreviewOutcome = 'matched' | 'stale' | 'unverified' | 'no-preview'

export type SectionEvent = { type: 'section'; storeId: string; target: ChangeTarget } & (
  | { phase: 'start' | 'applied' }
  | { phase: 'error'; message: string }
  | { phase: 'shown'; status: PreviewOutcome; ms: number }
)

export type AssistantEvent =
  | { type: 'picked_up'; id: string }
  | { type: 'turn_start'; storeId: string | null }
  | { type: 'text'; delta: string }
  | { type: 'tool'; id: string; name: string; label: string; status: 'start' }
  /** `held`: nothing was done yet, because the merchant has to be asked first. */
  | { type: 'tool'; id: string; name: ''; label: string; status: 'done' | 'error' | 'held'; summary: string | null }
  | { type: 'notice'; message: string }
  | { type: 'not_read'; ids: string[] }
  | { type: 'done'; designChanged?: boolean; error?: string }
  | SectionEvent
  /**
   * The reply was stopped too late: a design change was already being saved, or a build or an update had just been
   * requested (`begun`). Sent after the reply's `done`.
   */
  | { type: 'late_change'; storeId: string; outcome: 'saved' | 'unknown' | 'begun' }
  | { type: 'store_added'; store: StoreSummary; steps: ConnectStep[] }
  | { type: 'stores_changed' }

/** Label of the step that starts a build. When it succeeds, the window opens the Build page. */
export const BUILD_STEP_LABEL = 'Starting a build'

/** Label of the step that restores an earlier design. The window then offers to send that design to customers. */
export const UNDO_STEP_LABEL = 'Going back to the earlier design'

/** Longer messages reach the assistant truncated. */
export const MAX_MESSAGE_LENGTH = 8_000

/** The key of a chat: the id of its store, or a fixed key while there is no store. */
export function chatKeyOf(storeId: string | null | undefined): string {
  return storeId || 'no-store'
}

/** What the merchant sees while writing a message. The core validates each field separately. */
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
  /** For a fix: the page that it is about, or "all". */
  page?: string
}
