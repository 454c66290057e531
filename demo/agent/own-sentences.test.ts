// @vitest-environment happy-dom
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { ALL_TABS } from '#shared/tabs'
import { fixPrompt } from '../../src/renderer/src/chat/talk/help-requests'
import { getReplyToNoise } from '../../src/renderer/src/chat/talk/noise-messages'
import { findIntents } from './intent-matching'
import { guide } from './intents/guides'
import { INTENTS } from './intents/index'
import type { IntentContext } from './intents/intent'

/**
 * Matches the requests in the window's source code: `ask` and `suggestions` in tables, constants that end in REQUEST,
 * and arguments of `onAsk`.
 */
const REQUEST_PATTERN = /\bask: message\((.+)\)|\bsuggestions: \[(.+)\]|_REQUEST =\s+(.+)|\bonAsk\(\s*t\(\s*(.+)/g
const STRING_PATTERN = /'([^']+)'|"([^"]+)"/g

const WINDOW = 'src/renderer/src'
const sources = readdirSync(WINDOW, { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
  .map((file) => readFileSync(join(WINDOW, file), 'utf8'))

test('the assistant understands every request that the window’s buttons and suggestions send', () => {
  const places = sources.flatMap((source) =>
    [...source.matchAll(REQUEST_PATTERN)].map((found) => found.slice(1).join('')),
  )
  const texts = places.flatMap((place) =>
    [...place.matchAll(STRING_PATTERN)].map(([, single, double]) => single ?? double ?? ''),
  )
  expect(texts).toContain('Add my store')

  const options = ALL_TABS.flatMap((tab) => getReplyToNoise(tab).split('Options: ')[1]?.split(' | ') ?? [])
  const sentences = [...texts, ...options, fixPrompt({ platform: 'IOS', version: '1.2.0', reason: 'No icon' })]
  expect(sentences.filter((sentence) => findIntents(INTENTS, sentence)?.length !== 1)).toEqual([])
})

test('the assistant has an answer for every topic of the “Ask the assistant about this” buttons', async () => {
  const topics = sources.flatMap((source) =>
    [...source.matchAll(/<AskAi about="([^"]+)"/g)].map(([, topic = '']) => topic),
  )
  expect(topics).toContain('Sending a push notification to my app users')
  const stub = async function* () {
    yield { say: 'It looks first.' }
    return {} as never
  }
  const firstSteps = topics.map(async (topic) => {
    const context: IntentContext = {
      words: topic,
      ownWords: topic,
      before: '',
      captures: [topic],
      files: [],
      tab: 'marketing',
      done: {},
      changes: [],
      isDone: () => false,
      callTool: stub,
      show: stub,
    }
    const first = await guide(context).next()
    return JSON.stringify(first.value)
  })
  expect((await Promise.all(firstSteps)).filter((step) => step.includes('The real assistant'))).toEqual([])
})
