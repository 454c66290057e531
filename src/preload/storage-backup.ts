import { recordOrEmpty, tryParseJson } from '#shared/records'

/** Path from which the page loads the core's copy of its local storage. */
const STORAGE_COPY_URL = '/tessly/storage'

/** A marker in the local storage. If the marker is missing, the storage is new or was deleted by the browser. */
const INTACT_KEY = 'tsl_ai_kept'
const CHECK_INTERVAL_MS = 10_000

/**
 * Backs up the local storage to the core. A browser that can't write its storage, for example on a full disk, deletes
 * all of it, including the chats. This function then restores the backup, so it must run before the page's own scripts.
 */
export function startLocalStorageBackup(sendItems: (items: string) => void): void {
  try {
    if (localStorage.getItem(INTACT_KEY) === null) restoreStorage()
  } catch {
    return // The browser blocks local storage.
  }
  let lastItems = ''
  setInterval(() => {
    const items = JSON.stringify(localStorage)
    if (items !== lastItems) sendItems(items)
    lastItems = items
  }, CHECK_INTERVAL_MS)
}

function restoreStorage(): void {
  const request = new XMLHttpRequest()
  // Synchronous, so that the page's own scripts only run once the storage is restored.
  request.open('GET', STORAGE_COPY_URL, false)
  request.send()
  // If the copy is missing or damaged, the page starts with an empty storage.
  const items = recordOrEmpty(request.status === 200 ? tryParseJson(request.responseText) : null)
  for (const [name, value] of Object.entries(items)) localStorage.setItem(name, String(value))
  localStorage.setItem(INTACT_KEY, 'yes')
}
