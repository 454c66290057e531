import type { ViewingContext } from '#shared/assistant'

/** Returns the page and section that the preview shows; null if unknown, or if it shows another store. */
type ViewingReader = (storeId: string) => Promise<ViewingContext | null>

/** Timeout for a preview that doesn't respond, since the merchant's message waits for it. */
const TIMEOUT_MS = 500

let reader: ViewingReader | null = null

/** Registers the function that reads what the preview shows. Returns a function that unregisters it. */
export function setViewingReader(newReader: ViewingReader): () => void {
  reader = newReader
  return () => {
    // Keep the reader of the next page, which may have registered it before this clean-up runs.
    if (reader === newReader) reader = null
  }
}

/** Returns the page and section that the preview shows, as context for a message; null if unknown. */
export async function readViewing(storeId: string | null): Promise<ViewingContext | null> {
  if (!reader || !storeId) return null
  let timer: ReturnType<typeof setTimeout> | undefined
  const timeout = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, TIMEOUT_MS, null)
  })
  try {
    return await Promise.race([reader(storeId), timeout])
  } catch {
    // The message is then sent without this context.
    return null
  } finally {
    clearTimeout(timer)
  }
}
