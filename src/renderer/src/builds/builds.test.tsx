import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { failure, success } from '#shared/result'
import { ChatBuildProgress } from '../chat/chat-build-progress'
import { type FakeTessly, installFakeTessly } from '../fake-core/fake-tessly'
import { advanceTime } from '../fake-core/hand'
import { sendWindowEvent } from '../window-events'
import { duration, phaseOf } from './build-phase'
import { LiveBuild } from './live-build'

const START = Date.parse('2026-01-10T12:00:00Z')

let fake: FakeTessly
let responses: Record<string, unknown>

beforeEach(() => {
  vi.useFakeTimers({ now: START })
  responses = { '/apps': [{ id: 'a', storeId: '1' }] }
  fake = installFakeTessly({
    'api:call': (_, path) => (path in responses ? success({ data: responses[path] }) : failure('Not now.')),
  })
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const countRequests = (path: string) => fake.callsOf('api:call').filter(([, called]) => called === path).length

test.each([
  [0, '0s'],
  [59, '59s'],
  [61, '1m 1s'],
  [3599, '59m 59s'],
  [3600, '1h 0m'],
  [90_000, '25h 0m'],
  [-5, '0s'],
])('formats a duration of %i seconds as %s', (seconds, text) => {
  expect(duration(new Date(START).toISOString(), START + seconds * 1000)).toBe(text)
})

test('derives a build’s phase from its final status or, while it is running, from its progress and Expo build', () => {
  const progress = { status: 'in_progress', handedOffToEAS: false, steps: [] }
  expect([
    phaseOf('success', progress, 'e'),
    phaseOf('CANCELLED', null, 'e'),
    phaseOf('BUILDING', null, 'e'),
    phaseOf('PENDING', progress),
    phaseOf('QUEUED', null),
  ]).toEqual(['done', 'failed', 'building', 'preparing', 'queued'])
  expect(duration('soon', START)).toBe('')
})

test('shows GitHub’s log until the Expo build starts, then Expo’s log, and requests a status reload once Expo has finished', async () => {
  const onComplete = vi.fn()
  const onTail = vi.fn()
  const step = (name: string, status: string, conclusion = '') => ({ name, status, conclusion })
  const steps = [
    step('A', 'completed'),
    step('B', 'completed', 'skipped'),
    step('C', 'in_progress'),
    step('D', 'completed'),
  ]
  responses['/builds/b/github-status'] = { status: 'in_progress', steps }
  responses['/builds/b/github-logs'] = { fullLog: 'one\r\n\r\ntwo\n' }
  responses['/builds/b/eas-logs'] = { status: 'finished', logs: ['three'] }
  const build = {
    buildId: 'b',
    status: 'BUILDING',
    triggeredAt: new Date(START).toISOString(),
    onComplete,
    onTail,
  }
  const { rerender } = render(<LiveBuild {...build} />)
  await advanceTime(1)
  expect([screen.getByText('Running: C'), screen.getByText('2/3 · 1s')]).toBeTruthy()
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('67')
  expect([onTail.mock.lastCall, countRequests('/builds/b/eas-logs')]).toEqual([['one\ntwo'], 0])
  rerender(<LiveBuild {...build} easBuildId="e" />)
  await advanceTime(20)
  expect([onTail.mock.lastCall, onComplete.mock.calls.length, countRequests('/builds/b/github-logs')]).toEqual([
    ['three'],
    1,
    1,
  ])
  expect(screen.getByText('Expo: finished')).toBeTruthy()
})

test('shows the store’s running builds in the chat, and polls only while a build is running', async () => {
  const listPath = '/builds?appId=a&limit=5'
  const runningBuild = { id: 1, status: 'pending', platform: 'ios', versionName: '2.1', versionCode: 0 }
  responses[listPath] = { builds: [{ id: 2, status: 'SUCCESS' }] }
  const { container, rerender } = render(<ChatBuildProgress storeId="1" nonce={0} />)
  await advanceTime(30)
  expect([container.textContent, countRequests(listPath)]).toEqual(['', 1])
  responses[listPath] = [runningBuild, { id: 3, status: 'QUEUED' }]
  act(() => sendWindowEvent('tsl-build-started'))
  await advanceTime(1)
  expect(screen.getAllByRole('heading').map((heading) => heading.parentElement?.textContent)).toEqual([
    'iPhone buildv2.1 (0)Open Build tab',
    'Android buildOpen Build tab',
  ])
  delete responses[listPath]
  await advanceTime(8)
  expect(screen.getAllByRole('heading').length).toBe(2)
  rerender(<ChatBuildProgress storeId="2" nonce={0} />)
  await advanceTime(30)
  expect(container.textContent).toBe('')
})
