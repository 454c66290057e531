import { settings } from '../base/settings'

/** Where the web preview shows a store's app; `options` tell it how often to look for a newer design, and the like. */
export async function previewAddress(storeId: string, options: string): Promise<string> {
  return `${await previewBase()}/?store_id=${encodeURIComponent(storeId)}&${options}`
}

/** A local build goes first, but only while it answers. */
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
