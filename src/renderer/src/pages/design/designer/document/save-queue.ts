import { type Failure, failure, type Result } from '#shared/result'
import type { DesignChange, DesignDocument, ManualChangeResult } from '#shared/theme'
import { hasSameTarget, isSuperseded, omitPreviousLists, overwritesChange } from './edits'

type SaveResult = Result<ManualChangeResult>

/** A change that was sent to the core, or is queued. */
export interface QueuedChange {
  change: DesignChange
  progress: 'queued' | 'sent' | 'failed'
  /** Whether a newer change that was in flight at the same time has been saved and overwrites this one. */
  isOverwritten?: boolean
  result: Promise<SaveResult>
  resolve: (result: SaveResult) => void
}

interface SaveQueueOptions {
  /** Called when a change was saved. It has to remove the change from the queue. */
  onSaved: (sent: QueuedChange, design: DesignDocument) => void
  /**
   * Called when saving has failed. It has to remove the change or set its `progress` to "failed". The next change is
   * sent only once the returned promise resolves.
   */
  onRejected: (sent: QueuedChange, failure: Failure) => Promise<void>
}

/** Sends design changes to the core, one at a time and in order. Failed changes stay in the queue until removed. */
export function createSaveQueue(storeId: string, { onSaved, onRejected }: SaveQueueOptions) {
  let queue: QueuedChange[] = []

  const pending = () => queue.filter(({ progress }) => progress !== 'failed')

  function add(change: DesignChange): Promise<SaveResult> {
    const last = queue.at(-1)
    // Send only the newer of two changes to the same values.
    if (last?.progress === 'queued' && isSuperseded(last.change, change)) {
      last.change = change
      return last.result
    }
    let resolve: QueuedChange['resolve'] = () => {}
    const result = new Promise<SaveResult>((settle) => {
      resolve = settle
    })
    queue.push({ change, progress: 'queued', result, resolve })
    sendNext()
    return result
  }

  function sendNext(): void {
    const next = queue.find(({ progress }) => progress === 'queued')
    if (next && !queue.some(({ progress }) => progress === 'sent')) void send(next)
  }

  async function send(next: QueuedChange): Promise<void> {
    next.progress = 'sent'
    const result = await window.tessly.design.apply(storeId, next.change).catch(toRequestFailure)
    if (result.ok) {
      // After `sendAll`, earlier changes may still be in flight.
      const earlierChanges = queue.slice(0, queue.indexOf(next))
      for (const earlier of earlierChanges) earlier.isOverwritten ||= overwritesChange(next.change, earlier.change)
      onSaved(next, result.value.design)
    } else await onRejected(next, result)
    next.resolve(result)
    sendNext()
  }

  return {
    add,
    pending,
    changes: () => queue.map(({ change }) => change),
    hasFailed: () => queue.some(({ progress }) => progress === 'failed'),

    /** Whether a later change in the queue overwrites all values of this change. */
    isOverwrittenInQueue: ({ change }: QueuedChange) =>
      queue.some((later) => later.progress === 'queued' && isSuperseded(change, later.change)),

    remove(removed: QueuedChange): void {
      queue = queue.filter((queued) => queued !== removed)
    },
    removeFailed(): void {
      queue = pending()
    },

    /** Sends all queued changes without waiting for responses. The core keeps their order. */
    sendAll(): void {
      for (const queued of queue) if (queued.progress === 'queued') void send(queued)
    },

    /**
     * Removes `before` (the previous lists) from each queued change that follows another pending change to the lists of
     * the same section: `before` includes that earlier change, which may not be saved.
     */
    dropBefore(): void {
      const changes = pending()
      for (const [index, queued] of changes.entries()) {
        const earlierChanges = changes.slice(0, index)
        const isUnreliable = earlierChanges.some(
          ({ change }) => 'before' in change && hasSameTarget(change, queued.change),
        )
        if (isUnreliable && queued.progress === 'queued') queued.change = omitPreviousLists(queued.change)
      }
    },
  }
}

export const toRequestFailure = (reason: unknown): Failure =>
  failure(reason instanceof Error ? reason.message : String(reason))
