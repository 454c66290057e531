import { expect, test, vi } from 'vitest'
import { startTestStore } from '../../src/main/assistant/design/test-store'
import { connectAgent } from '../../src/main/assistant/tools/test-agent'
import type { ToolAnswer } from './script'
import { friendlyMind } from './wishes'

// The preview's lead before each save.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))
const store = await startTestStore()

test('each wish is fulfilled with the real tools, one after another', async () => {
  store.begin({
    theme: { colors: { primary: '#111111' } },
    screens: { home: { blocks: [{ id: 'b1', type: 'ImageBanner', data: {} }] } },
    navigation: { bottomTabBar: { tabs: [{ id: 'wishlist', label: 'Wishlist' }] } },
  })
  const { call, toolNames } = await connectAgent({ tab: 'simulator' })
  const ask = async (wish: string) => {
    const turn = friendlyMind.reply(wish)
    let reply = ''
    let answer: ToolAnswer | undefined
    for (let next = await turn.next(); !next.done; next = await turn.next(answer)) {
      const step = next.value
      if ('say' in step) reply += [step.say].flat().join('')
      if (!('call' in step)) continue
      const missing = !toolNames.includes(`mcp__tessaly__${step.call}`)
      const { text, isError } = await call(step.call, step.with)
      answer = { text, failed: isError, missing }
    }
    return reply
  }
  for (const [wish, reply] of [
    ['What can you do?', /^I am the demo assistant.*\n\nOptions: /],
    ['Make it darker', /^Your app is dark now.*\n\nUpdated: Dark colours\n\nOptions: Make it light again/],
    [
      'Change the colours to teal and gold',
      /^Buttons and links are teal now, with gold.*\n\nUpdated: Colours teal and gold/,
    ],
    ['Change the colours', /Options: Green \(#15803d\)/],
    ['Green (#15803d)', /Updated: Main colour green\n/],
    ['Change the background to pink', /^Your pages have a soft pink background now\./],
    ['Hide the banner', /^The banner is hidden\.\n\nUpdated: Banner hidden\n\nOptions: Show the banner again/],
    ['Hide the banner', /^That is hidden already/],
    ['Hide the reviews', /^Your home page has no reviews/],
    ['Add a countdown', /^A countdown runs/],
    ['Rename a tab', /You have Wishlist\.\n\nOptions: Rename Wishlist to Start/],
    ['Rename the wishlist tab to Favourites', /^The Wishlist tab says “Favourites” now/],
    [
      'Add a countdown and make the app light',
      /^Your app is light now, on every page\. A countdown runs .*\n\nUpdated: Light colours, Countdown\n/,
    ],
    ['A Diwali theme', /Options: All pages, dark, no offer banner/],
    ['Home only, keep my colours, no offer banner', /^Your shop is dressed for the occasion/],
  ] as const) {
    expect(await ask(wish), wish).toMatch(reply)
  }
  const { theme, screens, navigation } = store.theme()
  expect(theme?.colors).toMatchObject({ background: '#fafafa', primary: '#3451b2', accent: '#b45309' })
  expect(screens?.home?.blocks).toMatchObject([
    { type: 'AnnouncementBar', data: { text: 'Celebrate with us!' } },
    { type: 'ImageBanner', visible: false },
    { type: 'CountdownTimer' },
    { type: 'CountdownTimer' },
  ])
  expect(navigation?.bottomTabBar).toMatchObject({ tabs: [{ id: 'wishlist', label: 'Favourites' }] })

  expect(await ask('Undo it')).toMatch(/^The design is back/)
  expect(store.theme().theme?.colors).toEqual({ primary: '#111111' })
})
