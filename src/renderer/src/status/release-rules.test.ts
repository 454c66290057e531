import { expect, test } from 'vitest'
import { latestBuildFrom, readChange, releaseStatusFrom } from './release-rules'

test('separates changes that an update can deliver from those that need a new build', () => {
  const status = releaseStatusFrom(
    {
      lastPushedAt: '2026-01-02T03:04:05Z',
      categories: [
        {
          id: 'home',
          label: 'Home',
          changes: [
            { property: 'Banner', type: 'added', deployMethod: 'ota' },
            { label: 'Colour', type: 'new to us', deployMethod: 'BUILD' },
            { path: 'header.logo' },
            { property: 'App icon', deployMethod: 'build' },
            'not a change',
            { property: '  ' },
          ],
        },
        { changes: [{ oldValue: null }, { property: 'App icon', deployMethod: 'build' }] },
      ],
    },
    null,
    'app-1',
  )
  expect(status.ota).toMatchObject({ count: 4, items: [{ label: 'Home', count: 3 }, { label: 'Design' }] })
  expect(status.ota.items[1]).not.toHaveProperty('count')
  expect(status.ota.sections[0]?.changes.map(({ type, property }) => `${type} ${property}`)).toEqual([
    'added Banner',
    'changed Colour',
    'changed header.logo',
  ])
  expect(status.ota.sections[1]).toEqual({
    id: 'Design',
    label: 'Design',
    changes: [{ type: 'changed', property: 'Design', oldValue: null, deployMethod: 'ota' }],
  })
  expect(status.build).toMatchObject({ count: 1, items: [{ label: 'App icon', reason: 'asset' }] })
  expect(status.build.sections).toHaveLength(2)
  expect(status).toMatchObject({ appId: 'app-1', detailFailed: false, lastSentAt: '2026-01-02T03:04:05Z' })
  expect(releaseStatusFrom(null, null, null).detailFailed).toBe(true)
})

test('keeps at most 12 changed properties of a design change', () => {
  const changedProps = ['text', ...Array.from({ length: 15 }, (_, index) => ({ path: `data.${index}` }))]
  const change = readChange({ property: 'Banner', changedProps }, '')
  expect(change?.changedProps).toHaveLength(12)
  expect(change?.changedProps?.[0]).toEqual({ path: 'data.0', type: 'changed' })
})

test('a design change can be reverted only if its revert data contains a scope', () => {
  expect(readChange({ property: 'Banner', revert: { blockId: 'b1' } }, '')).not.toHaveProperty('revert')
  const revert = { scope: 'block', blockId: 'b1' }
  expect(readChange({ property: 'Banner', revert }, '')?.revert).toBe(revert)
})

test('the latest build is the newest successful one', () => {
  const builds = [
    { id: 1, status: 'success', platform: 'IOS' },
    { id: 2, status: 'FAILED', triggeredAt: '2026-03-01T00:00:00Z' },
    { id: 3, status: 'success', createdAt: '2026-02-01T00:00:00Z', versionName: '1.4', versionCode: 12 },
    { id: 4, status: 'SUCCESS', triggeredAt: '2026-01-01T00:00:00Z' },
  ]
  const latest = { id: '3', platform: '', versionName: '1.4', version: '1.4 12', builtAt: '2026-02-01T00:00:00Z' }
  expect(latestBuildFrom({ builds })).toEqual(latest)
  expect(latestBuildFrom(builds.slice(0, 2))).toMatchObject({ id: '1', versionName: null, version: '', builtAt: null })
  expect(latestBuildFrom({ error: 'none' })).toBeNull()
})
