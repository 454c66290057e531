import { ALL_TABS, TAB_TITLES, type TabId } from '#shared/tabs'
import type { Bench } from './bench'
import { createDifferenceRow } from './measure'

/**
 * Finds the tab that takes longest to open for the first time after a start, compared with opening the same tab again.
 */
export async function measurePageVisit({ app }: Bench) {
  const visits = (await app.run(`(async () => {
    const nextFrame = () => new Promise(requestAnimationFrame)
    async function visit(tab) {
      const before = document.querySelector('main header')
      const start = performance.now()
      dispatchEvent(new CustomEvent('tsl-open-tab', { detail: tab }))
      while ([before, null].includes(document.querySelector('main header'))) await nextFrame()
      await nextFrame()
      const duration = performance.now() - start
      // Let the page load its data before the next visit.
      await new Promise((resolve) => setTimeout(resolve, 500))
      return duration
    }
    const tabs = ${JSON.stringify(ALL_TABS.filter((tab) => tab !== 'simulator'))}
    const visits = []
    for (const tab of tabs) visits.push({ tab, first: await visit(tab) })
    for (const [index, tab] of tabs.entries()) visits[index].second = await visit(tab)
    await visit('simulator')
    return visits
  })()`)) as { tab: TabId; first: number; second: number }[]
  const [slowest] = visits.toSorted((a, b) => b.first - a.first)
  const { tab, first, second } = slowest as (typeof visits)[number]
  const row = createDifferenceRow(first, second, { baseline: 'second visit', limit: 80 })
  return { [`first visit of the slowest page, ${TAB_TITLES[tab]}`]: row }
}
