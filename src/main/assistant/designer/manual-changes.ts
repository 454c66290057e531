import type { StoreSummary } from '#shared/account'
import type { DesignChangeEvent } from '#shared/assistant'
import { DesignError } from '#shared/design-error'
import { getOwn, isRecord, recordOrEmpty } from '#shared/records'
import type { Result } from '#shared/result'
import type { DesignChange, DesignResult, ManualChangeResult, StoreTheme } from '#shared/theme'
import { setAppTheme, setColors } from '#theme/looks/app/app-theme'
import { setBackground } from '#theme/looks/app/backgrounds'
import { setTypography } from '#theme/looks/app/typography'
import { setFestiveHeader } from '#theme/looks/bars/festive-header'
import { setHeaderSearch } from '#theme/looks/bars/header-search'
import { setTabBar } from '#theme/looks/bars/tab-bar'
import { setCards } from '#theme/looks/cards/card-layout'
import { backgroundColors, isUnreadable } from '#theme/looks/rules/colors'
import { addBlock, moveBlock, removeBlock, updateBlock } from '#theme/operations/blocks'
import { updateBottomTabs } from '#theme/operations/bottom-tabs'
import { findBlock } from '#theme/operations/places'
import { deletePageBackground, updateScreen } from '#theme/operations/screen-settings'
import { desktop } from '../../base/desktop'
import { sendEventTo } from '../../base/requests'
import { toResult } from '../../service/to-result'
import { myStores, resolveStore } from '../../stores/access'
import { saveBackup } from '../design/backups'
import { toDocument } from '../design/document'
import { applyChange, type DesignOperation } from '../design/save-path'
import { removeKeys } from './feature-writers'
import { featureOp } from './features'

const MANUAL_LEAD_MS = 400
const MANUAL_BACKUP_WINDOW_MS = 60_000

type ChangeKind = DesignChange['kind']
type Operation<Change = DesignChange> = (theme: StoreTheme, change: Change) => DesignResult

/** Saves a change that the merchant made in the Designer panel, and returns the new design. */
export function applyManual(storeId: string, change: DesignChange): Promise<Result<ManualChangeResult>> {
  let store: Promise<StoreSummary> | undefined
  /**
   * Returns the store, which is loaded only once: a second request could fail after the change was saved, and make the
   * change look lost.
   */
  function findStore(): Promise<StoreSummary> {
    store ??= resolveStore(storeId, myStores)
    return store
  }

  const saving = toResult(async () => {
    // Don't await anything before this call, so that the change enters the store's queue before a later Undo.
    const result = await applyChange({
      storeId,
      stores: async () => [await findStore()],
      op: opFor(change),
      emit: emitToWindows,
      leadMs: MANUAL_LEAD_MS,
      backup: backUpBeforeManualChange,
    })
    const { theme, summary, target } = result
    const { role } = await findStore()
    const design = toDocument(theme, role)
    const blockId = result.blockId ?? target.blockId
    const block = design.blocks.find(({ id }) => id === blockId)
    return { summary, ...(blockId && { blockId }), ...(block && { block }), design }
  })
  void saving.then((result) => {
    if (result.ok || result.unknownOutcome) manualChangeCounts.set(storeId, getManualChangeCount(storeId) + 1)
  })
  return saving
}

/** Backs up the design from before a manual change, at most once a minute for each store. */
function backUpBeforeManualChange(storeId: string, before: StoreTheme, summary: string): void {
  if (backupThrottle.shouldBackup(storeId)) saveBackup(storeId, before, `Manual: ${summary || 'design change'}`)
}

const manualChangeCounts = new Map<string, number>()

/**
 * Number of changes that the merchant has made by hand to the store's design since start-up, including changes that may
 * have been saved despite an error.
 */
export function getManualChangeCount(storeId: string): number {
  return manualChangeCounts.get(storeId) ?? 0
}

/** Returns the operation for a change in the Designer panel. Throws for an unknown kind of change. */
export function opFor(change: DesignChange): DesignOperation {
  if (isRecord(change) && change.kind === 'feature') return featureOp(change)
  const kind = isRecord(change) && typeof change.kind === 'string' ? change.kind : ''
  const operation = getOwn(OPERATIONS as Record<string, Operation>, kind)
  if (!operation) throw new DesignError('Unknown change.')
  return (theme) => operation(theme, change)
}

const OPERATIONS: { [Name in Exclude<ChangeKind, 'feature'>]: Operation<Extract<DesignChange, { kind: Name }>> } = {
  setColors: (theme, change) => {
    const changed = setColors(theme, change.colors)
    const colors = recordOrEmpty(changed.theme.theme?.colors)
    const surfaces = backgroundColors(changed.theme.design?.background)
    if (!colors.background || !surfaces.some((surface) => isUnreadable(colors.text, surface))) return changed
    // The app has a background of its own, for example since the assistant has made it dark. Adapt it too: the text of
    // a light palette would be invisible on it.
    return { ...changed, theme: setAppTheme(changed.theme, { colors }).theme }
  },
  updateBlock: (theme, { blockId, patch, visible }) => updateBlock(theme, blockId, { data: patch, visible }),
  addBlock: (theme, { type, data, index }) => addBlock(theme, { type, data, position: index }),
  removeBlock: (theme, { blockId }) => removeBlock(theme, blockId),
  moveBlock: (theme, { blockId, to }) => moveBlock(theme, blockId, to),
  toggleVisible: (theme, { blockId }) =>
    updateBlock(theme, blockId, { visible: findBlock(theme, blockId).block.visible === false }),
  updateScreen: (theme, { screen, settings }) => {
    const changed = updateScreen(theme, screen, settings)
    // Remove the top bar colours that the assistant has set for this page. They would override the colour that the
    // merchant has just picked, or the default colour after a reset.
    const topBarColors = Object.keys(recordOrEmpty(recordOrEmpty(settings.header).style))
    const next = removeKeys(changed.theme, [`design.pages.${screen}.header`], topBarColors)
    if (settings.backgroundColor !== undefined) deletePageBackground(next, screen)
    return { ...changed, theme: next }
  },
  updateBottomTabs: (theme, { style, tabs }) => updateBottomTabs(theme, { style, tabs }),
  setBackground: (theme, { scope, background }) => setBackground(theme, { scope, background }),
  setTabBar: (theme, { patch }) => setTabBar(theme, patch),
  setCards: (theme, { patch }) => setCards(theme, patch),
  setTypography: (theme, { patch }) => setTypography(theme, patch),
  setHeaderSearch: (theme, { header, search }) => setHeaderSearch(theme, { header, search }),
  setFestiveHeader: (theme, { festive }) => setFestiveHeader(theme, festive, { manual: true }),
}

/** Limits the backups of manual changes to one per store and minute. */
export class BackupThrottle {
  private readonly last = new Map<string, number>()

  constructor(private readonly windowMs = MANUAL_BACKUP_WINDOW_MS) {}

  shouldBackup(storeId: string, now = Date.now()): boolean {
    const lastBackupTime = this.last.get(storeId)
    // If the clock was set back, the age of the last backup is unknown, so a new backup is due.
    if (lastBackupTime !== undefined && now >= lastBackupTime && now - lastBackupTime < this.windowMs) return false
    this.last.set(storeId, now)
    return true
  }

  /** Makes the next backup due at once: that of one store, or of all stores. */
  reset(storeId?: string): void {
    if (storeId === undefined) this.last.clear()
    else this.last.delete(storeId)
  }
}

const backupThrottle = new BackupThrottle()

/** Call after an assistant's change or a restore, so that the next manual change gets a backup at once. */
export function noteRestore(storeId: string): void {
  backupThrottle.reset(storeId)
}

function emitToWindows(event: DesignChangeEvent): void {
  for (const window of desktop().windows()) sendEventTo(window, 'assistant:event', event)
}
