import type { ConnectStep, StoreSummary } from './account'
import type { ChangeTarget } from './theme'

/** Ends what a step tells that found the design as it was to be. */
export const ALREADY_SO = 'Nothing changed: the design was like this already.'

/** How the preview answered a save. */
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
  /** `held`: nothing was done, for the merchant is to be asked first. */
  | { type: 'tool'; id: string; name: ''; label: string; status: 'done' | 'error' | 'held'; summary: string | null }
  | { type: 'notice'; message: string }
  | { type: 'not_read'; ids: string[] }
  | { type: 'done'; designChanged?: boolean; error?: string }
  | SectionEvent
  /**
   * A change was being saved when its reply was stopped, or something else had just been asked for: a build, an update.
   * It comes after the reply's `done`.
   */
  | { type: 'late_change'; storeId: string; outcome: 'saved' | 'unknown' | 'begun' }
  | { type: 'store_added'; store: StoreSummary; steps: ConnectStep[] }
  | { type: 'stores_changed' }

/** The label of the step that starts a build: the window opens the Build page when it ends well. */
export const BUILD_STEP = 'Starting a build'

/** The label of the step that puts an earlier design back: the window offers to send it. */
export const UNDO_STEP = 'Going back to the earlier design'

/** What is longer reaches the assistant cut off. */
export const MAX_MESSAGE_LENGTH = 8_000

/** The name of a chat: the id of its store, or the one for as long as there is no store. */
export function chatKeyOf(storeId: string | null | undefined): string {
  return storeId || 'no-store'
}

/** What the merchant looks at while writing. The core tests every field by itself. */
export interface Viewing {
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
  /** Of a fix: the page that it is on, or "all". */
  page?: string
}
