import { createPageScript, findVisiblePreview, getOpenWindows } from './preview-bridge'
import { isItemIdRequired, type PageItemIds, previewIdLink, previewIdParams, previewPageLink } from './preview-link'
import { findVisibleDevice } from './shown-device'
import { openPage, readFeatures } from './store-app.in-page'

const SCRIPT_TIMEOUT_MS = 5_000

/**
 * Opens a page of the store's app in the visible web preview, or else on a running iOS simulator. Returns false if
 * that failed. An older app on the simulator may ignore the link without an error.
 */
export async function goToPreviewPage(page: string, storeId: string, ids: PageItemIds = {}): Promise<boolean> {
  const params = previewIdParams(page, ids)
  if (isItemIdRequired(page) && !params) return false
  const preview = await findVisiblePreview(storeId)
  if (preview) {
    const script = createPageScript(openPage, page, params ?? undefined)
    return Boolean(await preview.run(script, { timeoutMs: SCRIPT_TIMEOUT_MS }).catch(() => false))
  }
  const link = params ? previewIdLink(storeId, page, params) : previewPageLink(storeId, page)
  const simulator = link && (await findVisibleDevice(storeId, 'ios'))
  if (!simulator) return false
  return simulator.openLink(link).then(
    () => true,
    () => false,
  )
}

/**
 * Returns the features that the store app in the web preview supports; null if there is no preview, or if an older
 * build doesn't list its features.
 */
export async function previewFeatures(): Promise<string[] | null> {
  const [window] = getOpenWindows()
  const requests = (window?.guests() ?? []).map((guest) =>
    guest.run(createPageScript(readFeatures), { timeoutMs: SCRIPT_TIMEOUT_MS }).catch(() => null),
  )
  return (await Promise.all(requests)).find((response) => Array.isArray(response)) ?? null
}
