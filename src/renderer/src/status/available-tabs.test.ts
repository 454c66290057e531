import { expect, test } from 'vitest'
import type { TabId } from '#shared/tabs'
import { getTabRedirect, tabShown } from './available-tabs'

const OPTIONAL_TABS: TabId[] = ['builds', 'testing', 'updates', 'marketing']

/** Null means unknown: the tab is hidden, but its page stays open. */
for (const [situation, hasBuild, uploaded, shownTabs, expectedRedirects] of [
  ['while it is unknown whether the store has a build', null, null, ['builds'], {}],
  [
    'without a build, while it is unknown whether an app store has one',
    false,
    null,
    ['builds'],
    { testing: 'simulator', updates: 'simulator', marketing: 'simulator' },
  ],
  [
    'without a build here or on an app store',
    false,
    false,
    ['builds'],
    { testing: 'builds', updates: 'simulator', marketing: 'simulator' },
  ],
  ['with a build that isn’t on an app store', true, false, ['builds', 'updates', 'marketing'], { testing: 'builds' }],
  ['with a build that is on an app store', true, true, OPTIONAL_TABS, {}],
] as const) {
  test(`${situation}, shows only these optional tabs: ${shownTabs.join(', ')}`, () => {
    expect(OPTIONAL_TABS.filter((tab) => tabShown(tab, hasBuild, uploaded))).toEqual(shownTabs)
    const redirects = OPTIONAL_TABS.map((tab) => [tab, getTabRedirect(tab, hasBuild, uploaded)]).filter(([, to]) => to)
    expect(Object.fromEntries(redirects)).toEqual(expectedRedirects)
  })
}
