import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { listCampaigns, saveCampaign } from './campaigns'

const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
vi.stubEnv('TSL_USER_DATA', folder)
afterAll(() => vi.unstubAllEnvs())

test('keeps the list of an e-mail’s recipients for a day, or longer if sending stopped halfway', () => {
  const sale = { subject: 'Sale', body: 'Today', got: ['1'], unsure: [], left: ['4'], hasStopped: true }
  const news = { ...sale, body: 'News', got: [], unsure: ['2'] }
  saveCampaign('s', sale)
  saveCampaign('s', news)
  saveCampaign('s', { ...sale, got: ['1', '3'], hasStopped: false })
  expect(listCampaigns('s')).toEqual([
    { ...news, hasStopped: false },
    { ...sale, got: ['1', '3'], hasStopped: false },
  ])
  expect(listCampaigns('other')).toEqual([])
  saveCampaign('s', { ...news, unsure: [] })
  expect(listCampaigns('s')).toHaveLength(1)
  expect(() => saveCampaign('../s', sale)).toThrow()

  // Nobody knows who already has the e-mail, so none is sent until the file is repaired.
  saveCampaign('damaged', sale)
  writeFileSync(join(folder, 'campaigns', 'damaged.json'), '[{')
  expect(() => listCampaigns('damaged')).toThrow('can’t be read')
  expect(() => saveCampaign('damaged', sale)).toThrow('can’t be read')

  // A day later the e-mail may be sent again, unless it was stopped halfway.
  saveCampaign('s', news)
  vi.useFakeTimers({ now: Date.now() + 25 * 60 * 60_000 })
  expect(listCampaigns('s')).toEqual([news])
  vi.useRealTimers()
})
