import { settings } from '../base/settings'

/** The address of a store's app in the web preview. `options`: query parameters, such as how often it is updated. */
export async function previewUrl(storeId: string, options: string): Promise<string> {
  return `${await previewBase()}/?store_id=${encodeURIComponent(storeId)}&${options}`
}

/** A local build is preferred while it responds. */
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
