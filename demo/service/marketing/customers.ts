import { randomUUID } from 'node:crypto'
import { HttpError } from '../http-error'
import type { StateFolder } from '../state-folder'
import { STARTER_STORES, type Store } from '../stores'

export interface Customer {
  /** ID in the format of the store's platform: a string for Shopify, a number for WooCommerce. */
  id: string | number
  /** The number at the end of `id`. */
  key: string
  name: string
  email: string
  /** Number of phones that are registered for the store's pushes. */
  devices: number
  /** Why the customer receives no pushes; null if they do. */
  hindrance: Hindrance | null
  orders: number
  /** Null if the customer has never ordered. */
  lastOrderDaysAgo: number | null
}

/** Why a customer receives no pushes. With `removed`, the phone is still registered, although the app is gone. */
type Hindrance = keyof typeof NO_PUSH_REASONS

export const NO_PUSH_REASONS = {
  'no-app': 'Has not installed the app.',
  muted: 'Notifications are off on the phone.',
  removed: 'The app was removed from the phone.',
}

/** Rules for customer groups, which are defined by shopping habits. */
export const CUSTOMER_GROUP_RULES = {
  regular: { text: 'Ordered five times or more', fits: ({ orders }: Customer) => orders >= 5 },
  recent: { text: 'Ordered in the last 30 days', fits: (customer: Customer) => daysSinceLastOrder(customer) <= 30 },
  quiet: {
    text: 'Ordered before, but not in the last 120 days',
    fits: (customer: Customer) => customer.orders > 0 && daysSinceLastOrder(customer) > 120,
  },
  newcomer: { text: 'Has not ordered yet', fits: ({ orders }: Customer) => orders === 0 },
}

export type CustomerGroupRule = keyof typeof CUSTOMER_GROUP_RULES

export interface CustomerGroup {
  id: string
  name: string
  habit: CustomerGroupRule
}

const INITIAL_GROUPS: CustomerGroup[] = [
  { id: 'regulars', name: 'Regulars', habit: 'regular' },
  { id: 'this-month', name: 'Bought this month', habit: 'recent' },
  { id: 'miss-you', name: 'We miss you', habit: 'quiet' },
]
const INITIAL_CUSTOMER_COUNT = 3_000
const FIRST_KEY = { SHOPIFY: 7_204_518_339_000, WOOCOMMERCE: 500 } satisfies Record<Store['platform'], number>

const daysSinceLastOrder = ({ lastOrderDaysAgo }: Customer) => lastOrderDaysAgo ?? Number.POSITIVE_INFINITY

export type Customers = ReturnType<typeof openCustomers>

/** Opens the stores' customers. They are generated on demand: only their number and their groups are stored. */
export function openCustomers(folder: StateFolder) {
  const generated = new Map<string, Customer[]>()
  const getSaved = ({ id }: { id: string }) =>
    folder.saved<{ count: number; groups: CustomerGroup[] }>(`stores/${id}/customers`, () => {
      const isStarter = STARTER_STORES.some((store) => store.id === id)
      return { count: isStarter ? INITIAL_CUSTOMER_COUNT : 0, groups: isStarter ? structuredClone(INITIAL_GROUPS) : [] }
    })

  /**
   * Returns the store's first `count` customers; all by default. For a past push, `count` excludes customers who were
   * added later.
   */
  function of(store: Store, count = getSaved(store).value.count): Customer[] {
    const cached = generated.get(store.id) ?? []
    for (let index = cached.length; index < count; index += 1) cached.push(createCustomer(index, store.platform))
    generated.set(store.id, cached)
    return cached.slice(0, count)
  }

  return {
    of,
    count: (store: Store) => getSaved(store).value.count,
    groups: (store: Store) => getSaved(store).value.groups,

    group(store: Store, id: unknown): CustomerGroup {
      const group = getSaved(store).value.groups.find((entry) => entry.id === id)
      if (group) return group
      throw new HttpError(404, 'This customer group does not exist any more.', 'GROUP_NOT_FOUND')
    },

    setCount(storeId: string, count: number): void {
      const saved = getSaved({ id: storeId })
      saved.value.count = count
      saved.save()
    },

    addGroup(store: Store, name: string, habit: CustomerGroupRule): void {
      const saved = getSaved(store)
      saved.value.groups.push({ id: randomUUID(), name, habit })
      saved.save()
    },
  }
}

export const createGroupFilter = (group: CustomerGroup) => CUSTOMER_GROUP_RULES[group.habit].fits

/** Returns the number at the end of a customer's ID, which is the same in every format of the ID. */
export const keyOf = (id: unknown) => /\d+$/.exec(String(id))?.[0] ?? ''

function createCustomer(index: number, platform: Store['platform']): Customer {
  const key = String(FIRST_KEY[platform] + index * 7)
  const orders = seededRandom(index, 'orders') < 0.3 ? 0 : Math.ceil(seededRandom(index, 'orders') ** 3 * 12)
  const hindrance = getHindrance(index)
  const isRegistered = hindrance !== 'no-app' && hindrance !== 'muted'
  const phoneCount = seededRandom(index, 'devices') < 0.12 ? 2 : 1
  return {
    id: platform === 'SHOPIFY' ? `gid://shopify/Customer/${key}` : Number(key),
    key,
    name: createName(index),
    email: seededRandom(index, 'email') < 0.07 ? '' : createEmail(index),
    devices: isRegistered ? phoneCount : 0,
    hindrance,
    orders,
    lastOrderDaysAgo: orders === 0 ? null : Math.round(seededRandom(index, 'last order') ** 2 * 400),
  }
}

function getHindrance(index: number): Hindrance | null {
  const random = seededRandom(index, 'app')
  if (random < 0.44) return 'no-app'
  if (random < 0.51) return 'muted'
  return random < 0.54 ? 'removed' : null
}

/** Unusual names that people type into store forms, by customer index. */
const ODD_NAMES: Record<number, string> = { 6: '', 17: '@noor.bakes', 31: '=Emil=', 58: 'José “Pepe” Álvarez' }

/** Combines a first and a last name. The lengths of both lists are coprime, so no pair repeats before all are used. */
const createName = (index: number) => ODD_NAMES[index] ?? getNamePair(index).join(' ')
const getNamePair = (index: number) => [
  FIRST_NAMES[index % FIRST_NAMES.length] ?? '',
  LAST_NAMES[index % LAST_NAMES.length] ?? '',
]

function createEmail(index: number): string {
  const round = Math.floor(index / (FIRST_NAMES.length * LAST_NAMES.length))
  const localPart = getNamePair(index)
    .join('.')
    .normalize('NFD')
    .replace(/[^\w.]/g, '')
    .toLowerCase()
  return `${localPart}${round || ''}@example.com`
}

/** Returns a pseudo-random number from 0 to 1, which is always the same for the same arguments. */
export function seededRandom(index: number, purpose: string): number {
  let hash = index + 1
  for (const letter of purpose) hash = Math.imul(hash ^ letter.charCodeAt(0), 0x9e3779b1) ^ (hash >>> 15)
  return (hash >>> 0) / 2 ** 32
}

const FIRST_NAMES = `Ines Jonah Amara Matteo Lena Priya Oskar Camille Yusuf Hana Tomasz Freya Kofi Clara Luca Mei Sana
  Hugo Nadia Elias Zofia Ravi Maren Diego Aisha Pieter Noemi Arjun Sofie Mateo Leila Anton Chloé Emre Ida Rafael Thandi
  Björn Carmen Kenji Alma Omar Greta Felix Maya Ivo Selin`.split(/\s+/)

const LAST_NAMES =
  `Pereira Wouters Okafor Ricci Krause Shah Nilsson Dubois Demir Sato Nowak Larsen Mensah Fischer Moretti
  Chen Qureshi Martin Haddad Lindberg Wójcik Iyer Petersen Romero Farah Janssen Rossi Patel Eriksen Vargas Rahimi Novák
  Bernard Yılmaz Holm Silva Dlamini Åkesson Ortega Tanaka Ferrari Khalil Weber Huber Collins Petrov Aydın Murphy Keller
  Santos Berg Laurent Kowalski Hansen Ivanova Brandt Costa Meyer Osei Virtanen Schmid Duarte Lehmann Byrne`.split(/\s+/)
