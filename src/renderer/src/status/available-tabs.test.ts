import { expect, test } from 'vitest'
import type { TabId } from '#shared/tabs'
import { getTabRedirect, tabShown } from './available-tabs'

const HIDEABLE: TabId[] = ['builds', 'testing', 'updates', 'marketing']

/** Null means unknown: the tab is hidden, but its page stays open. */
for (const [what, hasBuild, uploaded, shown, moves] of [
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
  ['with a build that is on an app store', true, true, HIDEABLE, {}],
] as const) {
  test(`${what}, shows only these optional tabs: ${shown.join(', ')}`, () => {
    expect(HIDEABLE.filter((tab) => tabShown(tab, hasBuild, uploaded))).toEqual(shown)
    const redirects = HIDEABLE.map((tab) => [tab, getTabRedirect(tab, hasBuild, uploaded)]).filter(([, to]) => to)
    expect(Object.fromEntries(redirects)).toEqual(moves)
  })
}
