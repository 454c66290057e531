import type { TabId } from '#shared/tabs'
import { isStill, type View } from './view'

/** Opens a tab, and waits until all of it is there and nothing moves any more. */
export async function openTab(app: View, tab: TabId): Promise<void> {
  await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: '${tab}' }))`)
  await settled(app)
}

export async function settled(app: View): Promise<void> {
  await app.run(`(${waitUntilStill})(${isStill})`)
}

/** Runs in the page. Resolves when its text stays the same and nothing moves. */
function waitUntilStill(isStill: () => boolean): Promise<void> {
  return new Promise((done) => {
    const look = (last: string, times: number) => {
      const now = document.body.textContent
      const isCalm = now === last && isStill() && !document.querySelector('[data-loading]')
      if (times === 4) done()
      else setTimeout(look, 60, now, isCalm ? times + 1 : 0)
    }
    look('', 0)
  })
}
