import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { ALL_TABS } from '#shared/tabs'
import { openTab, settled } from './tabs'
import type { PageDriver } from './view'

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

/** Returns the accessibility problems of the page: the rule, and the element that breaks it. */
export async function findAccessibilityProblems(app: PageDriver, { only }: { only?: string } = {}): Promise<string[]> {
  const options = { iframes: false, resultTypes: ['violations'], ...(only && { runOnly: [only] }) }
  if (!(await app.run('window.axe !== undefined'))) await app.run(`void (0, eval)(${JSON.stringify(axe)})`)
  return app.run(`axe.run(document, ${JSON.stringify(options)}).then(({ violations }) =>
    violations.flatMap(({ id, nodes }) => nodes.map((node) => id + ': ' + node.target + ' ' + (node.any[0]?.message ?? '')))
  )`) as Promise<string[]>
}

/** Returns the accessibility problems of all tabs, by tab. Tabs without problems are left out. */
export async function findAccessibilityProblemsByTab(
  app: PageDriver,
  { alsoDark = false } = {},
): Promise<Record<string, string[]>> {
  const problems: Record<string, string[]> = {}
  let theme: 'light' | 'dark' = 'light'
  for (const tab of ALL_TABS) {
    await openTab(app, tab)
    const list = await findAccessibilityProblems(app)
    if (alsoDark) {
      // Keep this theme for the next tab: repainting the window takes longer than checking it.
      theme = theme === 'light' ? 'dark' : 'light'
      await switchTheme(app, theme)
      // The theme only affects the contrast.
      list.push(
        ...(await findAccessibilityProblems(app, { only: 'color-contrast' })).map((problem) => `${theme}: ${problem}`),
      )
    }
    if (list.length > 0) problems[tab] = list
  }
  if (theme === 'dark') await switchTheme(app, 'light')
  return problems
}

async function switchTheme(app: PageDriver, theme: 'light' | 'dark'): Promise<void> {
  await app.run(`document.documentElement.dataset.theme = '${theme}'`)
  await settled(app)
}
