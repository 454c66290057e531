import type { Viewing } from '#shared/assistant'

/** Tells what the preview of a store shows; null when it shows another store or can't tell. */
type ViewingReader = (storeId: string) => Promise<Viewing | null>

/** No message is held up longer than this by a preview that does not answer. */
const PATIENCE_MS = 500

let reader: ViewingReader | null = null

/** The preview on the page gives its reader to whoever sends a message. The answer takes it back. */
export function setViewingReader(next: ViewingReader): () => void {
  reader = next
  return () => {
    // The clean-up of an earlier page may run after the next one has come.
    if (reader === next) reader = null
  }
}

export async function readViewing(storeId: string | null): Promise<Viewing | null> {
  if (!reader || !storeId) return null
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, PATIENCE_MS, null)
  })
  try {
    return await Promise.race([reader(storeId), late])
  } catch {
    // The message goes out without it.
    return null
  } finally {
    clearTimeout(timer)
  }
}
