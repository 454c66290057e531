import { parseJson, recordOr } from '#shared/records'

/** Where the core gives back what it keeps. */
const KEPT_STORAGE = '/tessly/storage'

/** Stands in every storage that was not lost. */
const MARK = 'tsl_ai_kept'
const LOOK_MS = 10_000

/**
 * A browser that can't write its storage deletes all of it and begins anew: on a full disk that would be the end of every
 * chat. So the core keeps a copy, which a page that finds its storage gone takes back before its own scripts look.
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
  // The page's own scripts wait for it.
  asked.open('GET', KEPT_STORAGE, false)
  asked.send()
  // Without a copy, or with a damaged one, the page begins anew.
  const items = recordOr(asked.status === 200 ? parseJson(asked.responseText) : null)
  for (const [name, value] of Object.entries(items)) localStorage.setItem(name, String(value))
  localStorage.setItem(MARK, 'yes')
}
