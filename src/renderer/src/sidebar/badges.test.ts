import { expect, test } from 'vitest'
import { message } from '#i18n/translate'
import type { AppHealth, HealthSeverity, ReleaseStatus } from '#window/status'
import { getMostUrgentTone, getTabBadge } from './badges'

const release = (ota: number, builds: string[]) =>
  ({ ota: { count: ota }, build: { count: builds.length, items: builds.map((label) => ({ label })) } }) as ReleaseStatus
const health = (...severities: HealthSeverity[]) =>
  ({ problems: severities.map((severity) => ({ severity, title: message(`Problem ${severity}`) })) }) as AppHealth

test('a tab’s badge counts its pending changes and problems, and lists them in its tooltip', () => {
  const statuses = [release(1, ['App icon', 'App name']), health('blocks-builds', 'degrades')] as const
  expect(getTabBadge('updates', ...statuses)).toMatchObject({
    n: 1,
    tone: 'ota',
    title: expect.stringMatching(/^1 design/),
  })
  expect(getTabBadge('builds', ...statuses)).toEqual({
    n: 3,
    tone: 'block',
    title: 'Needs attention: Problem blocks-builds\nNeeds a new build: App icon, App name',
  })
  expect(getTabBadge('deploy', ...statuses)).toMatchObject({
    n: 1,
    tone: 'warn',
    title: 'Needs attention: Problem degrades',
  })
  expect(getTabBadge('builds', release(0, ['App icon']), null)?.tone).toBe('build')
  expect(getTabBadge('builds', release(5, []), health('degrades'))).toBeNull()
  expect(getTabBadge('updates', null, null)).toBeNull()
  const badges = (['updates', 'deploy', 'builds'] as const).flatMap((tab) => getTabBadge(tab, ...statuses) ?? [])
  expect([getMostUrgentTone(badges), getMostUrgentTone(badges.slice(0, 2)), getMostUrgentTone([])]).toEqual([
    'block',
    'warn',
    undefined,
  ])
})
