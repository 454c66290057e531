import { createPageScript, getOpenWindows } from './preview-bridge'
import { readFeatures } from './store-app.in-page'

const SCRIPT_TIMEOUT_MS = 5_000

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
