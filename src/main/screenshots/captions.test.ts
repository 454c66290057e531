import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { buildScriptedAgent } from '../../../demo/agent/testing'
import { captionPrompt, fallbackCaptions, makeCaptions, parseCaptions } from './captions'
import { planFor, type StoreFacts } from './spec'

const FACTS: StoreFacts = {
  name: 'Fern & Loom',
  categories: [{ id: '1', name: 'Vases' }],
  products: [
    { id: '7', name: 'Dune vase' },
    { id: '8', name: 'Fig candle' },
  ],
}
const PLAN = planFor(FACTS)

const toResponse = (headline: unknown, subhead: unknown = '') => JSON.stringify([{ headline, subhead }])
const parseCaption = (text: string) => parseCaptions(text, 1)?.[0] ?? null

test.each([
  [
    'finds the JSON in other text and a code fence',
    `Here:\n\`\`\`json\n${toResponse(' New\n vases ', 'Fresh')}\n\`\`\`.`,
    'New vases',
  ],
  ['cuts a headline after 40 characters', toResponse('a'.repeat(45)), 'a'.repeat(40)],
  ['ignores an advertising word after the length limit', toResponse(`${'a '.repeat(20)}for sale`), 'a '.repeat(20)],
  [
    'accepts words that only contain an advertising word',
    toResponse('Bestow dealt wholesale starlight'),
    'Bestow dealt wholesale starlight',
  ],
  ['rejects an empty headline', toResponse('  ', 'Fresh'), undefined],
  ['rejects a headline that isn’t a string', toResponse(7), undefined],
  ['rejects a list with too few captions', '[]', undefined],
  ['rejects a response without a list', 'Sorry, no.', undefined],
  ['rejects a malformed list', '] [', undefined],
  ...['50 % off', 'Free  shipping', 'BEST vases', '#1 in town', 'Loved by customers', 'Top rated', 'Vases 🪴'].flatMap(
    (text) => [
      [`rejects the headline “${text}”`, toResponse(text), undefined],
      [`rejects the subheading “${text}”`, toResponse('Vases', text), undefined],
    ],
  ),
] as [string, string, string | undefined][])('the caption parser %s', (_, text, headline) => {
  expect(parseCaption(text)?.headline).toBe(headline)
})

test('the fallback captions name the store and a category, and are different for every screenshot', () => {
  const long = { ...FACTS, name: 'The Very Long Name of a Lovely Store' }
  expect(fallbackCaptions(PLAN, long).map(({ headline }) => headline)).toEqual([
    'Welcome to The Very Long Name of a Lovel',
    'Shop every collection',
    'Explore Vases',
    'Look closer',
    'See every detail',
    'Find it fast',
  ])
  const unnamed = planFor({ ...FACTS, categories: [{ id: '1', name: '' }] })
  expect(fallbackCaptions(unnamed, FACTS)[2]?.headline).toBe('Find what you love')
})

let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
beforeAll(async () => {
  agent = await buildScriptedAgent()
  for (const [name, value] of Object.entries(agent.environment)) vi.stubEnv(name, value)
})
afterAll(() => {
  vi.unstubAllEnvs()
  agent.remove()
})

test('writes the captions of all screenshots with one request to Claude, which gets no tools and loads no settings', async () => {
  agent.setScript({})
  const { captions, by } = await makeCaptions(PLAN, FACTS)
  expect([by, captions.length, captions[0]?.headline]).toEqual(['claude', 6, 'Fern & Loom in your pocket'])
  const received = JSON.stringify(agent.received())
  for (const part of ['--tools=', '--setting-sources=', '--max-turns=1', '3. A category (Vases)']) {
    expect(received).toContain(part)
  }
  expect(captionPrompt(PLAN, { ...FACTS, products: [] })).toContain('Some of its products: (none listed).')
})

test('uses the fallback captions when the agent fails, returns an invalid response or is stopped', async () => {
  const fallback = { captions: fallbackCaptions(PLAN, FACTS), by: 'template' }
  for (const turn of [[{ say: 'No.' }], [{ crash: 'out of memory' }]]) {
    agent.setScript({ turns: [turn] })
    expect(await makeCaptions(PLAN, FACTS)).toEqual(fallback)
  }
  agent.setScript({ turns: [[{ waitMs: 600_000 }]] })
  expect(await makeCaptions(PLAN, FACTS, AbortSignal.timeout(300))).toEqual(fallback)
})
