import { settings } from '../base/settings'

/** Returns the URL of a store's web preview. `options` are query parameters, such as "livePollMs=0". */
export async function getPreviewUrl(storeId: string, options: string): Promise<string> {
  return `${await previewBase()}/?store_id=${encodeURIComponent(storeId)}&${options}`
}

/** Returns the base URL of a local build if that responds, or else of the published preview. */
async function previewBase(): Promise<string> {
  const { TSL_LOCAL_PREVIEW_URL: local, TSL_PREVIEW_URL: deployed } = settings
  if (!local) return deployed
  try {
    await fetch(local, { method: 'HEAD', signal: AbortSignal.timeout(1_000) })
    return local
  } catch {
    return deployed
  }
}
