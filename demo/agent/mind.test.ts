import { describe, expect, test, vi } from 'vitest'
import { startTestStore } from '../../src/main/assistant/design/test-store'
import { redesignGates, SCOPE_OPTIONS, SCOPE_QUESTION } from '../../src/main/assistant/gates/redesign-gates'
import { connectAgent } from '../../src/main/assistant/tools/test-agent'
import { starterDesigns } from '../service/shops/designs/starter-designs'
import { STARTER_STORES } from '../service/stores'
import { heardBy } from './hearing'
import { briefMemory } from './memory'
import { friendlyMind } from './mind'
import type { ToolAnswer } from './script'
import { WISHES } from './wishes'

// The preview's lead before each save.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))
const store = await startTestStore()

/** A conversation with the demo's assistant, which has the application's real tools. */
async function conversation() {
  const chat = 's1'
  redesignGates.forget(chat)
  const { call, toolNames } = await connectAgent({ tab: 'simulator', gateKey: chat })
  const mind = friendlyMind(briefMemory())
  return async function say(words: string) {
    redesignGates.onUserMessage(chat, words)
    const turn = mind.reply({ words, tab: 'simulator', files: [] })
    const refused: string[] = []
    let reply = ''
    let answer: ToolAnswer | undefined
    for (let next = await turn.next(); !next.done; next = await turn.next(answer)) {
      const step = next.value
      answer = undefined
      if ('say' in step) reply += [step.say].flat().join('')
      if (!('call' in step)) continue
      const missing = !toolNames.includes(`mcp__tessaly__${step.call}`)
      const { text, isError } = missing ? { text: '', isError: true } : await call(step.call, step.with)
      answer = { text, failed: isError, missing }
      if (isError && !missing) refused.push(`${step.call}: ${text}`)
    }
    redesignGates.endTurn(chat)
    return { reply, refused }
  }
}

test('each sentence is heard by one wish alone', () => {
  const heard = WISHES.flatMap((wish) =>
    wish.like.map((sentence) => ({ sentence, by: heardBy(WISHES, sentence).map((found) => found.wish.like[0]) })),
  )
  expect(heard.filter(({ by }) => by.length !== 1)).toEqual([])
})

describe.each(STARTER_STORES.map((shop) => [shop.storeName, shop] as const))('%s', (_, shop) => {
  test('no tool refuses what a wish asks of it', async () => {
    const refusals: Record<string, string[]> = {}
    for (const sentence of WISHES.flatMap(({ like }) => like)) {
      store.begin(starterDesigns(shop, 'http://127.0.0.1:4781', Date.now())[1] ?? {})
      const say = await conversation()
      const answers = [await say(sentence)]
      if (answers[0]?.reply.startsWith(SCOPE_QUESTION)) answers.push(await say(SCOPE_OPTIONS[0]))
      const refused = answers
        .flatMap((answer) => answer.refused)
        .filter((reason) => !reason.includes('nothing to undo'))
      if (refused.length > 0) refusals[sentence] = refused
    }
    expect(refusals).toEqual({})
  })
})

test('a conversation: wishes together, questions before larger changes, and plain words for what it cannot do', async () => {
  store.begin({
    theme: { colors: { primary: '#111111' } },
    screens: { home: { blocks: [{ id: 'b1', type: 'ImageBanner', data: {} }] } },
    navigation: { bottomTabBar: { tabs: [{ id: 'wishlist', label: 'Wishlist' }] } },
  })
  const say = await conversation()
  const UNKNOWN = /^I don't know how to do that yet, nothing was changed\.\n\nOptions: /
  for (const [words, expected] of [
    ['What can you do?', /^I am the demo assistant.*\n\nOptions: /],
    [
      'make the app dark and add a countdown',
      /^Your app is dark now, on every page\. A countdown .*\n\nUpdated: Dark colours · Countdown\n\nOptions: Undo it$/,
    ],
    ['Change the colours', /Options: Green \(#15803d\)/],
    ['Green (#15803d)', /Updated: Main colour green\n/],
    // Understood by half, each of these would change the wrong thing.
    ['no shouting red', UNKNOWN],
    ['Make it dark and teleport the footer', UNKNOWN],
    ['Our customers say that the green is hard to read, dark, and a bit cold', UNKNOWN],
    ['Hide the banner', /^The banner is hidden\.\n\nUpdated: Banner hidden\n\nOptions: Show the banner again/],
    ['Hide the banner', /^That is hidden already/],
    ['Hide the reviews', /^Your home page has no reviews/],
    ['Rename a tab', /You have Wishlist\.\n\nOptions: Rename Wishlist to Start/],
    ['Rename the wishlist tab to Favourites', /^The Wishlist tab says “Favourites” now/],
    ['A Diwali theme', /Options: All pages, dark, no offer banner/],
    // The tools would refuse it as long as the question is open.
    ['Make it light', /Options: All pages, dark, no offer banner/],
    ['Just the home page', /^Dark, light, or your colours as they are\?\n\nOptions: Home only, keep my colours/],
    ['Home only, keep my colours, no offer banner', /^Your shop is dressed for Diwali/],
    ['Undo it', /^The design is back/],
  ] as const) {
    const { reply, refused } = await say(words)
    expect(reply, words).toMatch(expected)
    expect(refused, words).toEqual([])
  }
})
