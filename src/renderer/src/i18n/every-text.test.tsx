import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { ALL_TABS } from '../../../shared/tabs'
import { addresses } from '../addresses'
import { App } from '../app/app'
import { DEMO_ANSWERS } from '../testing/demo-answers'
import { installFakeTessly } from '../testing/fake-tessly'
import { sendWindowEvent } from '../window-events'
import { LANGUAGES } from './languages'
import { ready } from './translate'

// A language in which every text there is stands between marks: what is outside them never went through `t`.
vi.mock('./catalogues', () => ({
  loadCatalogue: async () =>
    new Proxy<Record<string, string>>(
      {},
      {
        get: (_, text: string) => `⟦${text}⟧`,
        getOwnPropertyDescriptor: () => ({ configurable: true, enumerable: true }),
      },
    ),
}))
vi.hoisted(() => localStorage.setItem('tsl_ai_lang', 'de'))

vi.mock('../app/pages', async (original) => ({ ...(await original<object>()), preloadPages: () => () => {} }))

/** Names are the same in every language. */
const NAMES = [
  ...['Tessaly-AI', 'Claude Code', 'Corvenna', 'WooCommerce', 'Shopify', 'Chrome', addresses.TSL_SUPPORT_EMAIL],
  'WhatsApp',
  ...LANGUAGES.map(({ native }) => native),
]
const WORD = /\p{L}{2}/u

let data: string[]

beforeAll(async () => {
  await ready
  // A tab whose page is still being fetched would show no text at all.
  await Promise.all(Object.values(import.meta.glob(['../pages/*/*.tsx', '!**/*.test.tsx'])).map((load) => load()))
  data = (await Promise.all(Object.values(DEMO_ANSWERS).map(answered))).flat()
})
afterEach(cleanup)

/** The texts that come from the core: they are data, not texts of the window. */
async function answered(answer: (...args: never[]) => unknown): Promise<string[]> {
  const texts: string[] = []
  JSON.stringify(await answer(), (_, value) => {
    if (typeof value === 'string') texts.push(value)
    return value
  })
  return texts
}

/** What can be read on the page, or heard from it, and did not go through `t`. */
function untranslated(): string[] {
  const texts: string[] = []
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT)
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    if (node instanceof Element) {
      for (const name of ['title', 'aria-label', 'placeholder', 'alt']) texts.push(node.getAttribute(name) ?? '')
    } else if (node.parentElement?.localName !== 'time') texts.push(node.textContent ?? '') // The computer writes dates.
  }
  const known = [...data, ...NAMES].filter((name) => WORD.test(name)).sort((a, b) => b.length - a.length)
  return texts.filter((text) => {
    // A sentence may go on in the next element, so a mark can be missing at either end.
    const outside = text.replace(/⟦[^⟦⟧]*⟧?|^[^⟦⟧]*⟧/g, '')
    return WORD.test(known.reduce((rest, name) => rest.replaceAll(name, ''), outside))
  })
}

const pause = () => act(() => new Promise((resolve) => setTimeout(resolve, 30)))

async function start() {
  installFakeTessly()
  render(<App />)
  await pause()
}

async function click(name: string) {
  fireEvent.click(screen.getByRole('button', { name: `⟦${name}⟧` }))
  await pause()
}

test('every text of the screens before the shell can be translated', async () => {
  localStorage.removeItem('tsl_ai_onboarded')
  await start()
  const found = [untranslated()]
  while (screen.queryByRole('button', { name: '⟦Continue⟧' })) {
    await click('Continue')
    found.push(untranslated())
  }
  expect(found).toHaveLength(7)
  expect(found.flat()).toEqual([])
})

test('every text of every page can be translated', async () => {
  localStorage.setItem('tsl_ai_onboarded', '1')
  await start()
  await click('Continue')
  const found: Record<string, string[]> = {}
  for (const tab of ALL_TABS) {
    await act(async () => sendWindowEvent('tsl-open-tab', tab))
    await pause()
    const texts = untranslated()
    if (texts.length > 0) found[tab] = texts
  }
  expect(found).toEqual({})
})
