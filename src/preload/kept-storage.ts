import { parseJson, recordOr } from '#shared/records'

/** URL of the core's copy. */
const STORAGE_COPY_URL = '/tessly/storage'

/** A key that is missing once the browser has lost its storage. */
const INTACT_KEY = 'tsl_ai_kept'
const CHECK_INTERVAL_MS = 10_000

/**
 * Sends a copy of the local storage to the core. A browser that can't write its storage, as on a full disk, deletes all
 * of it, and every chat with it. The page then restores the copy before its own scripts run.
 */
export function keepStorage(keep: (items: string) => void): void {
  try {
    if (localStorage.getItem(INTACT_KEY) === null) restoreStorage()
  } catch {
    return // The browser lets this page store nothing.
  }
  let kept = ''
  setInterval(() => {
    const items = JSON.stringify(localStorage)
    if (items !== kept) keep(items)
    kept = items
  }, CHECK_INTERVAL_MS)
}

function restoreStorage(): void {
  const asked = new XMLHttpRequest()
  // Synchronous, so that the page's own scripts wait for it.
  asked.open('GET', STORAGE_COPY_URL, false)
  asked.send()
  // Without a copy, or with a damaged one, the page starts with an empty storage.
  const items = recordOr(asked.status === 200 ? parseJson(asked.responseText) : null)
  for (const [name, value] of Object.entries(items)) localStorage.setItem(name, String(value))
  localStorage.setItem(INTACT_KEY, 'yes')
}
