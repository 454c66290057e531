import { existsSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { homedir, tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { blocksSnapshot, failureReasons, logTurn, type RunLogRecord } from './command-log'

let folder: string
let logFolder: string
const loadTheme = vi.fn(async () => ({
  screens: { home: { blocks: [{ id: 'a', type: 'Text', data: { text: 'x' } }] } },
}))
const send = vi.fn(async () => ({}))

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'command-log-'))
  logFolder = join(folder, 'assistant-logs')
  vi.stubEnv('TSL_USER_DATA', folder)
  vi.clearAllMocks()
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
  rmSync(folder, { recursive: true })
})

const createRecord = (changes: Partial<RunLogRecord> = {}): RunLogRecord => ({
  at: '2026-03-31T10:00:00.000Z',
  ms: 1200,
  storeId: '7',
  tab: 'simulator',
  language: 'English',
  message: 'Make it dark',
  tools: [{ id: 't1', name: 'set_app_theme', input: { colors: {} }, status: 'done', summary: 'Dark' }],
  reply: 'Done.',
  error: null,
  notice: null,
  ...changes,
})

const readLog = () =>
  readFileSync(join(logFolder, '2026-03-31.jsonl'), 'utf8')
    .trimEnd()
    .split('\n')
    .map((line) => JSON.parse(line))

test('logs a successful run only on this computer, and deletes logs older than 30 days', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-31T10:00:00Z') })
  mkdirSync(logFolder)
  for (const name of ['2026-02-28.jsonl', '2026-03-01.jsonl', 'notes.txt']) writeFileSync(join(logFolder, name), '')
  await logTurn(createRecord(), { loadTheme, send })
  expect(readdirSync(logFolder).sort()).toEqual(['2026-03-01.jsonl', '2026-03-31.jsonl', 'notes.txt'])
  expect(readLog()).toEqual([createRecord()])
  expect(send).not.toHaveBeenCalled()
})

test('sends the log of a failed run with the error, the previous messages and the design’s sections', async () => {
  for (let turn = 1; turn <= 7; turn += 1)
    await logTurn(createRecord({ storeId: '8', message: `m${turn}` }), { loadTheme, send })
  await logTurn(createRecord({ storeId: '8', error: 'lost' }), { loadTheme, send })
  const record = readLog().at(-1)
  expect(record).toMatchObject({
    reasons: ['run error: lost'],
    blocks: { pages: { home: [{ id: 'a' }] }, design: null },
  })
  expect(record.history.map((turn: { message: string }) => turn.message)).toEqual(['m3', 'm4', 'm5', 'm6', 'm7'])
  expect(send).toHaveBeenCalledExactlyOnceWith('/stores/8/assistant-logs', { record })

  loadTheme.mockRejectedValueOnce(new Error('offline'))
  await logTurn(createRecord({ storeId: null, notice: 'error_max_turns' }), { loadTheme, send })
  await logTurn(createRecord({ notice: 'error_max_turns' }), { loadTheme, send })
  expect(
    readLog()
      .slice(-2)
      .map((failed) => 'blocks' in failed),
  ).toEqual([false, false])
  expect(send).toHaveBeenCalledTimes(2)
})

test('removes secrets and email addresses from the log of a run before truncating long texts', async () => {
  const token = `Bearer ${'a'.repeat(40)}`
  await logTurn(
    createRecord({
      message: `${'m'.repeat(3990)} ${token}`,
      reply: `Wrote to mina@example.com from ${homedir()}/shop`,
      tools: [
        { id: '1', name: 'a', input: { email: 'mina@example.com', login: { password: 'rosebud' } }, status: 'start' },
        { id: '2', name: 'b', input: { note: '{"token":"abcdefgh"}' }, status: 'done', summary: token },
        { id: '3', name: 'c', input: { text: 'x'.repeat(2489) }, status: 'done', summary: null },
      ],
    }),
    { loadTheme, send },
  )
  const text = readFileSync(join(logFolder, '2026-03-31.jsonl'), 'utf8')
  for (const secret of ['mina@', 'rosebud', 'abcdefgh', 'aaaa', homedir()]) expect(text).not.toContain(secret)
  const [record] = readLog()
  expect(record.message).toMatch(/m Bearer \[r… \(7 more characters\)$/)
  expect(record.tools[0].input).toEqual({ email: '[email]', login: { password: '[removed]' } })
  expect(record.tools[2].input).toMatch(/^\{"text":"x+… \(500 more characters\)$/)
})

test('ignores errors when the log of a run can’t be written or sent', async () => {
  send.mockRejectedValueOnce(new Error('refused'))
  await logTurn(createRecord({ error: 'lost' }), { loadTheme, send })
  writeFileSync(join(folder, 'file'), '')
  vi.stubEnv('TSL_USER_DATA', join(folder, 'file'))
  await logTurn(createRecord(), { loadTheme, send })
  expect(existsSync(join(folder, 'file', 'assistant-logs'))).toBe(false)
})

describe('detecting failed runs', () => {
  const failed = { id: '1', name: 'set_cards', status: 'error' } as const
  for (const [changes, reasons] of [
    [{ reply: "I can't change checkout." }, ['the reply says: "can\'t"']],
    [{ reply: 'It Still Shows the old one' }, ['the reply says: "Still Shows"']],
    [{ reply: 'A cantata, shown everywhere' }, []],
    [{ tools: [{ ...failed, summary: 'no' }, failed] }, ['tool set_cards failed: no', 'tool set_cards failed']],
    [
      { tools: [{ ...failed, name: 'report_to_tessaly', status: 'done' }], reply: 'The Tessaly team knows.' },
      ['the assistant reported a problem to the Tessaly team', 'the reply says: "Tessaly team"'],
    ],
  ] as [Partial<RunLogRecord>, string[]][]) {
    const title =
      reasons.length > 0
        ? `counts a run as failed because ${reasons.join(', ')}`
        : 'counts a run without signs of failure as successful'
    test(title, () => expect(failureReasons(createRecord(changes))).toEqual(reasons))
  }
})

test('a design that is too large for the log is reduced to a list of its sections without their settings', () => {
  const block = { id: 'a', type: 'TextBlock', visible: true, data: { text: 'x'.repeat(70_000) } }
  expect(blocksSnapshot({ screens: { home: { blocks: [block] }, cart: {} }, design: { cards: {} } })).toEqual({
    pages: { home: [{ id: 'a', type: 'TextBlock', visible: true }] },
    design: null,
    note: expect.stringMatching(/^cut: the full snapshot was 70\d{3} characters$/),
  })
})
