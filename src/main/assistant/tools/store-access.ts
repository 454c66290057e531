import type { StoreSummary } from '../../../shared/account'
import type { AssistantEvent } from '../../../shared/assistant'
import { DesignError } from '../../../shared/design-error'
import type { TabId } from '../../../shared/tabs'
import type { StoreTheme } from '../../../shared/theme'
import { keptStores, ownStore } from '../../stores/access'
import { files, saveBackup } from '../design/backups'
import { ASSISTANT_LEAD_MS, applyChange, type DesignOperation } from '../design/save-path'
import { autoSnapshot } from '../design/snapshots'

/** What one agent run tells its tools. */
export interface ToolContext {
  /** The store that is open in the window. */
  activeStoreId: string | null
  /** Where the tools send their news. */
  emit: (event: AssistantEvent) => void
  /** The chat whose redesign gates hold; without one nothing is held back. */
  gateKey?: string
  /** The tab on which the message was written; without one every tool is offered. */
  tab?: TabId
}

export type StoreAccess = ReturnType<typeof storeAccess>

const OTHER_STORE =
  'Only the store open in the app can be used here. Ask the merchant to switch to that store first (the store picker at the top), then try again.'

/** The merchant's stores as the tools of one agent run reach them, with every message that joins the run. */
export function storeAccess(context: ToolContext) {
  const { activeStoreId, emit } = context
  /** Read once: a run is short. */
  const myStores = keptStores(Number.POSITIVE_INFINITY)
  /** When the design of each store was last backed up in this run. */
  const backedUpAt = new Map<string, number>()

  return { ...context, myStores, resolveStore, resolveAnyStore, applyDesign }

  /** The store open in the app; without an open one, any store of the merchant's by its id. */
  async function resolveStore(storeId?: string, { changes = false, fresh = false } = {}): Promise<StoreSummary> {
    refuseOtherStore(storeId)
    if (fresh) await myStores({ fresh })
    return resolveAnyStore(storeId, { changes })
  }

  async function resolveAnyStore(storeId?: string, { changes = false } = {}): Promise<StoreSummary> {
    return ownStore(storeId || activeStoreId || '', myStores, changes)
  }

  /** Saves one change of the design and answers what the agent and the chat are told of it. */
  async function applyDesign(storeId: string | undefined, op: DesignOperation) {
    refuseOtherStore(storeId)
    const { summary, blockId } = await applyChange({
      storeId: storeId || activeStoreId || '',
      stores: myStores,
      op,
      emit,
      leadMs: ASSISTANT_LEAD_MS,
      backup: backUpOnce,
    })
    return { ok: true, summary, ...(blockId && { blockId }) }
  }

  function refuseOtherStore(storeId?: string): void {
    if (storeId && activeStoreId && storeId !== activeStoreId) throw new DesignError(OTHER_STORE)
  }

  /** One Undo takes back the whole run, so only the design before its first change is kept. */
  function backUpOnce(storeId: string, before: StoreTheme): Promise<void> | undefined {
    const last = backedUpAt.get(storeId)
    if (last !== undefined && !wasUndoneSince(storeId, last)) return undefined
    const now = Date.now()
    saveBackup(storeId, before)
    // A backup that failed leaves no mark: the next change tries again.
    backedUpAt.set(storeId, now)
    return autoSnapshot(storeId, myStores)
  }
}

/** After an Undo, wherever it was asked for, the next one must lead back to the design that it restored. */
function wasUndoneSince(storeId: string, backedUpAt: number): boolean {
  return files(storeId).some(({ stamp, restored }) => restored && stamp >= backedUpAt)
}
