import { openWindows, scriptOf } from './preview-bridge'
import { readFeatures } from './store-app.in-page'

const ANSWER_TIMEOUT_MS = 5_000

/** What the store app in the web preview says it draws; null when no preview can be asked, or it says nothing. */
export async function previewFeatures(): Promise<string[] | null> {
  const [window] = openWindows()
  const asked = (window?.guests() ?? []).map((guest) =>
    guest.run(scriptOf(readFeatures), { timeoutMs: ANSWER_TIMEOUT_MS }).catch(() => null),
  )
  return (await Promise.all(asked)).find((answer) => Array.isArray(answer)) ?? null
}
