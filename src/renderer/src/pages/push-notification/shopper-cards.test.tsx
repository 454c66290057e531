import { cleanup, render, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { ChatProvider } from '#window/chat'
import type { QueryState } from '#window/data'
import { installFakeTessly } from '../../fake-core/fake-tessly'
import { BackInStockCard } from './back-in-stock-card'
import { CartsCard } from './carts-card'
import type { AbandonedCarts } from './push-notification-data'

beforeEach(() => void installFakeTessly())
afterEach(cleanup)

const ready = <Value,>(value: Value): QueryState<Value> => ({ kind: 'ready', value, error: null })
const failed = (error: string): QueryState<never> => ({ kind: 'failed', value: null, error })
const show = (card: ReactNode) => render(<ChatProvider onStoresChanged={() => {}}>{card}</ChatProvider>)

const STATS = ready({ openCarts: 12, remindersSent: 0, cartsRecovered: 3, recoveryRate: 50, revenueRecovered: 1234.5 })
const item = (name: string, quantity = 1) => ({ name, quantity })
const cart = { customerId: '1', value: 20, currency: 'EUR', remindersSent: 0, lastActivityAt: null }
const LIVE: AbandonedCarts = {
  notReady: false,
  summary: { currency: null, openValue: 99.6, openCarts: 12 },
  carts: [
    { ...cart, itemCount: 1, items: [item('Mug', 3)] },
    { ...cart, customerId: '2', itemCount: null, items: ['A', '', 'C', 'D', 'E'].map((name) => item(name)) },
  ],
}

test('lists the items of open carts, and uses the first cart’s currency for totals that have none', () => {
  show(<CartsCard stats={STATS} live={ready(LIVE)} />)
  for (const text of ['€100', '€1,235', '3× Mug', 'A, C', '+2 more', 'See all 12 on']) {
    expect(screen.getByText(text, { exact: false })).toBeTruthy()
  }
  expect(screen.queryByText(/of reminded/)).toBeNull()
})

test.each([
  [
    'the totals if only the list of carts failed to load',
    { stats: STATS, live: failed('No carts.'), expected: 'Open now', isFailure: false },
  ],
  [
    'that there are no open carts, even if the totals failed to load',
    {
      stats: failed('No figures.'),
      live: ready({ ...LIVE, carts: [] }),
      expected: 'No open carts right now.',
      isFailure: false,
    },
  ],
  [
    'that cart tracking isn’t set up, even if the totals failed to load',
    {
      stats: failed('No figures.'),
      live: ready({ ...LIVE, notReady: true }),
      expected: /^Cart tracking is not set up/,
      isFailure: false,
    },
  ],
  [
    'an error only if both requests failed',
    { stats: failed('No figures.'), live: failed('No carts.'), expected: 'No figures.', isFailure: true },
  ],
])('the abandoned carts card shows %s', (_, { stats, live, expected, isFailure }) => {
  show(<CartsCard stats={stats} live={live} />)
  expect(screen.getByText(expected)).toBeTruthy()
  expect(screen.queryAllByRole('alert')).toHaveLength(isFailure ? 1 : 0)
  expect(screen.queryByText('3× Mug')).toBeNull()
})

test('says so if the store’s plugin can’t list the customers waiting for a product', () => {
  const waiting = ready({ supported: false, totals: { waiting: 0, notified: 0, products: 0 }, products: [] })
  show(<BackInStockCard waiting={waiting} notifyMe={ready(false)} />)
  expect(screen.getByText(/Update it in WordPress/)).toBeTruthy()
  expect(screen.getByText('Notify me off')).toBeTruthy()
  cleanup()
  show(<BackInStockCard waiting={waiting} notifyMe={failed('Not now.')} />)
  expect(screen.queryByText(/^Notify me o/)).toBeNull()
})
