import { expect, test } from 'vitest'
import type { TabId } from '#shared/tabs'
import { getTabRedirect, tabShown } from './store-tabs'

const HIDEABLE: TabId[] = ['builds', 'testing', 'updates', 'marketing']

/** Null means unknown: the tab is hidden, but its page stays open. */
for (const [hasBuild, uploaded, shown, moves] of [
  [null, null, ['builds'], {}],
  [false, null, ['builds'], { testing: 'simulator', updates: 'simulator', marketing: 'simulator' }],
  [false, false, ['builds'], { testing: 'builds', updates: 'simulator', marketing: 'simulator' }],
  [true, false, ['builds', 'updates', 'marketing'], { testing: 'builds' }],
  [true, true, HIDEABLE, {}],
] as const) {
  test(`with hasBuild: ${hasBuild} and uploaded: ${uploaded}, shows only these optional tabs: ${shown.join(', ')}`, () => {
    expect(HIDEABLE.filter((tab) => tabShown(tab, hasBuild, uploaded))).toEqual(shown)
    const redirects = HIDEABLE.map((tab) => [tab, getTabRedirect(tab, hasBuild, uploaded)]).filter(([, to]) => to)
    expect(Object.fromEntries(redirects)).toEqual(moves)
  })
}
