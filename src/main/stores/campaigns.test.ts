import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { listEmailCampaigns, saveEmailCampaign } from './campaigns'

const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
vi.stubEnv('TSL_USER_DATA', folder)
afterAll(() => vi.unstubAllEnvs())

test('keeps an email’s recipients for a day, or longer if sending stopped halfway', () => {
  const sale = { subject: 'Sale', body: 'Today', got: ['1'], unsure: [], left: ['4'], hasStopped: true }
  const newsletter = { ...sale, body: 'News', got: [], unsure: ['2'] }
  saveEmailCampaign('s', sale)
  saveEmailCampaign('s', newsletter)
  saveEmailCampaign('s', { ...sale, got: ['1', '3'], hasStopped: false })
  expect(listEmailCampaigns('s')).toEqual([
    { ...newsletter, hasStopped: false },
    { ...sale, got: ['1', '3'], hasStopped: false },
  ])
  expect(listEmailCampaigns('other')).toEqual([])
  saveEmailCampaign('s', { ...newsletter, unsure: [] })
  expect(listEmailCampaigns('s')).toHaveLength(1)
  expect(() => saveEmailCampaign('../s', sale)).toThrow()

  // Nobody knows who already has the email, so none is sent until the file is repaired.
  saveEmailCampaign('damaged', sale)
  writeFileSync(join(folder, 'campaigns', 'damaged.json'), '[{')
  expect(() => listEmailCampaigns('damaged')).toThrow('can’t be read')
  expect(() => saveEmailCampaign('damaged', sale)).toThrow('can’t be read')

  // A day later the email may be sent again, unless it was stopped halfway.
  saveEmailCampaign('s', newsletter)
  vi.useFakeTimers({ now: Date.now() + 25 * 60 * 60_000 })
  expect(listEmailCampaigns('s')).toEqual([newsletter])
  vi.useRealTimers()
})
