import { parseJson, recordOr } from '#shared/records'

/** URL of the core's copy. */
const KEPT_STORAGE = '/tessly/storage'

/** A key that is missing once the browser has lost its storage. */
const MARK = 'tsl_ai_kept'
const LOOK_MS = 10_000

/**
 * Sends a copy of the local storage to the core. A browser that can't write its storage, as on a full disk, deletes all
 * of it, and every chat with it. The page then restores the copy before its own scripts run.
 */
export function keepStorage(keep: (items: string) => void): void {
  try {
    if (localStorage.getItem(MARK) === null) takeBack()
  } catch {
    return // The browser lets this page store nothing.
  }
  let kept = ''
  setInterval(() => {
    const items = JSON.stringify(localStorage)
    if (items !== kept) keep(items)
    kept = items
  }, LOOK_MS)
}

function takeBack(): void {
  const asked = new XMLHttpRequest()
  // Synchronous, so that the page's own scripts wait for it.
  asked.open('GET', KEPT_STORAGE, false)
  asked.send()
  // Without a copy, or with a damaged one, the page starts with an empty storage.
  const items = recordOr(asked.status === 200 ? parseJson(asked.responseText) : null)
  for (const [name, value] of Object.entries(items)) localStorage.setItem(name, String(value))
  localStorage.setItem(MARK, 'yes')
}
