import { setTimeout as wait } from 'node:timers/promises'
import { isDeepStrictEqual } from 'node:util'
import type { DesignChangeEvent } from '#shared/assistant'
import { DesignError } from '#shared/design-error'
import type { ChangeTarget, DesignResult, StoreTheme } from '#shared/theme'
import { logger } from '../../base/log'
import { resolveEditableStore, type StoreListLoader } from '../../stores/access'
import { assertDesignerUnlocked } from './designer-lock'
import { nudgeAllPreviews, previewSync } from './live-previews'
import { createSaveRequestBody, loadTheme, saveTheme, THEME_CACHE_MS } from './saved-theme'
import { runInStoreQueue } from './store-queue'

/** How long the preview highlights a section before the assistant changes it. */
export const ASSISTANT_LEAD_MS = 1_300

/** Pure function that returns a changed copy of the design. Throws if the change isn't allowed. */
export type DesignOperation = (theme: StoreTheme) => DesignResult

interface ChangeRequest {
  storeId: string
  stores: StoreListLoader
  op: DesignOperation
  emit: (event: DesignChangeEvent) => void
  /** How long the preview highlights the section before it changes. */
  leadMs: number
  /** Backs up the design from before the change. If this fails, the change goes ahead. */
  backup: (storeId: string, before: StoreTheme, summary: string) => unknown
  /** Cancels the change, unless saving has begun. */
  signal?: AbortSignal
}

/**
 * Applies a change to a store's design and saves it. Used for all changes by the assistant and the merchant. Throws if
 * the change isn't allowed, without emitting any event.
 */
export function applyChange(request: ChangeRequest): Promise<DesignResult> {
  return runInStoreQueue(request.storeId, () => changeDesign(request))
}

async function changeDesign({
  storeId,
  stores,
  op,
  emit,
  leadMs,
  backup,
  signal,
}: ChangeRequest): Promise<DesignResult> {
  const throwIfStopped = () => {
    if (signal?.aborted) throw new DesignError('Stopped: the design was not changed.')
  }
  await resolveEditableStore(storeId, stores)
  await assertDesignerUnlocked(storeId)
  const before = await loadTheme(storeId)
  const readAt = performance.now()
  throwIfStopped()
  let result = op(before)

  const { target } = result
  // The async wrapper also catches errors that `backup` throws synchronously.
  const backedUp = (async () => backup(storeId, before, result.summary))().catch((error) => {
    logger.warn('Could not back up the design before a change:', error)
  })
  emit({ type: 'section', phase: 'start', storeId, target })
  const leadTime = wait(leadMs)
  try {
    let body = createSaveRequestBody(result.theme)
    await waitUnlessAborted(Promise.all([leadTime, backedUp]), signal)
    throwIfStopped()
    // Read the design again: it is saved as a whole, which would overwrite changes made on another computer in the
    // meantime.
    const isJustRead = performance.now() - readAt < THEME_CACHE_MS
    const current = isJustRead ? before : await loadTheme(storeId)
    throwIfStopped()
    if (!isDeepStrictEqual(current, before)) {
      result = op(current)
      body = createSaveRequestBody(result.theme)
    }
    await saveTheme(storeId, result.theme, body)
  } catch (error) {
    emit({ type: 'section', phase: 'error', storeId, target, message: (error as Error).message })
    throw error
  }
  reportSave(storeId, result.target, emit)
  return result
}

/** Waits for a task, but only until `signal` is aborted. */
async function waitUnlessAborted(task: Promise<unknown>, signal?: AbortSignal): Promise<void> {
  // Remove the listener afterwards: a run of the assistant uses one signal for many changes.
  const cleanup = new AbortController()
  const aborted = new Promise((resolve) => signal?.addEventListener('abort', resolve, { signal: cleanup.signal }))
  await Promise.race([task, aborted]).finally(() => cleanup.abort())
}

/** Notifies the window and the previews. The change is already saved, so an error here must not make it look failed. */
function reportSave(storeId: string, target: ChangeTarget, emit: ChangeRequest['emit']): void {
  try {
    emit({ type: 'section', phase: 'applied', storeId, target })
    nudgeAllPreviews(storeId)
    previewSync.noteSaved(storeId, Date.now(), emit, target)
  } catch (error) {
    logger.warn('Could not notify the previews of a saved change:', error)
  }
}
