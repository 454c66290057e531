import type { ViewingContext } from '#shared/assistant'

/** Gets what the preview of a store shows; null when it shows another store or can't tell. */
type ViewingReader = (storeId: string) => Promise<ViewingContext | null>

/** A preview that doesn't respond delays a message no longer than this. */
const PATIENCE_MS = 500

let reader: ViewingReader | null = null

/** Registers the function that reads what the preview on the page shows. Returns a function that removes it. */
export function setViewingReader(next: ViewingReader): () => void {
  reader = next
  return () => {
    // The clean-up of an earlier page may run after the next page has registered its own.
    if (reader === next) reader = null
  }
}

export async function readViewing(storeId: string | null): Promise<ViewingContext | null> {
  if (!reader || !storeId) return null
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, PATIENCE_MS, null)
  })
  try {
    return await Promise.race([reader(storeId), late])
  } catch {
    // The message is sent without it.
    return null
  } finally {
    clearTimeout(timer)
  }
}
