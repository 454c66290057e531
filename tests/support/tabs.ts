import type { TabId } from '#shared/tabs'
import { hasNoRunningAnimations, type PageDriver } from './view'

/** Opens a tab, and waits until it has loaded and all animations have ended. */
export async function openTab(app: PageDriver, tab: TabId): Promise<void> {
  await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: '${tab}' }))`)
  await settled(app)
}

export async function settled(app: PageDriver): Promise<void> {
  await app.run(`(${waitUntilStill})(${hasNoRunningAnimations})`)
}

/** Resolves when the text of the page no longer changes and nothing moves. Runs in the page. */
function waitUntilStill(isStill: () => boolean): Promise<void> {
  return new Promise((done) => {
    const check = (previousText: string, idleChecks: number) => {
      const text = document.body.textContent
      const isIdle = text === previousText && isStill() && !document.querySelector('[data-loading]')
      if (idleChecks === 4) done()
      else setTimeout(check, 60, text, isIdle ? idleChecks + 1 : 0)
    }
    check('', 0)
  })
}
