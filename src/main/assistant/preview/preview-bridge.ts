import { isRecord } from '../../../shared/records'
import type { GuestView } from '../../../shell/desktop'
import { desktop } from '../../base/desktop'
import type { PreviewBridge, PreviewReading, PreviewSyncState } from '../design/preview-sync'

/** A page hook that never answers is given up, so that nobody waits for it for ever. */
const ANSWER_TIMEOUT_MS = 10_000

/** Scripts for the page's own hook; an older build of the page has none. */
const IN_PREVIEW = {
  read: hookScript('state'),
  nudge: hookScript('check'),
}

/**
 * Runs a script in the store's draft preview and gives back its plain answer: null when no window shows one, and the
 * error as `{ ok: false, error }` when the script failed in the page.
 */
export async function runInPreview(storeId: string, script: string): Promise<unknown> {
  for (const guest of await draftPreviews(storeId)) {
    const answer = await guest
      .run(script, { timeoutMs: ANSWER_TIMEOUT_MS })
      .catch((error) => ({ ok: false, error: error instanceof Error ? error.message : String(error) }))
    if (answer !== null && answer !== undefined) return answer
  }
  return null
}

/** What the preview sync asks of the draft preview on screen. */
export const previewBridge: PreviewBridge = {
  read: (storeId) => ask(storeId, 'read'),
  nudge: (storeId) => ask(storeId, 'nudge'),
  reload: async (storeId) => {
    const [guest] = await draftPreviews(storeId)
    await guest?.reload()
    return guest !== undefined
  },
}

/** Neither the published app (`version`) nor a backup (`snapshot`) counts: they never show a new save. */
export function isDraftPreview(address: string, storeId: string): boolean {
  if (!URL.canParse(address)) return false
  const query = new URL(address).searchParams
  return query.get('store_id') === storeId && !query.has('version') && !query.has('snapshot')
}

/** One draft preview of each window: the one that shows, since a hidden page stands still. */
async function draftPreviews(storeId: string): Promise<GuestView[]> {
  const windows = desktop()
    .windows()
    .filter((window) => !window.closed)
  const found = await Promise.all(
    windows.map(async (window) => {
      const drafts = window.guests().filter((guest) => isDraftPreview(guest.url, storeId))
      const boxes = await Promise.all(drafts.map((guest) => guest.box().catch(() => null)))
      return drafts.find((_, index) => boxes[index]) ?? drafts[0]
    }),
  )
  return found.filter((guest) => guest !== undefined)
}

async function ask(storeId: string, question: keyof typeof IN_PREVIEW): Promise<PreviewReading> {
  for (const guest of await draftPreviews(storeId)) {
    const answer = await guest.run(IN_PREVIEW[question], { timeoutMs: ANSWER_TIMEOUT_MS }).catch(() => 'unsupported')
    if (answer === 'unsupported') return answer
    if (isRecord(answer)) return answer as unknown as PreviewSyncState
  }
  return null
}

function hookScript(member: 'state' | 'check'): string {
  return `(() => {
    const sync = window.__tslConfigSync
    return sync && typeof sync.${member} === 'function' ? sync.${member}() : 'unsupported'
  })()`
}
