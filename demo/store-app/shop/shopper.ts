import { clamp } from '#shared/designer/values'
import { isRecord } from '#shared/records'
import type { OrderRecord, Product } from '../service'
import type { Catalogue } from './catalogue'

interface CartLine {
  productId: string
  /** The id of the selected variation, if the product has variations. */
  variationId?: string
  quantity: number
}

export type Address = OrderRecord['address']

/** A shopper's data, which is stored in the browser. */
export interface ShopperState {
  cart: CartLine[]
  wishlist: string[]
  /** The ids of products for which the shopper wants a back-in-stock alert. */
  alerts: string[]
  orders: OrderRecord[]
  account: { email: string; firstName: string } | null
  searches: string[]
  /** Ids of banners that are shown only once, and of elements that the shopper has closed. */
  seen: string[]
}

const NEW_SHOPPER: ShopperState = {
  cart: [],
  wishlist: [],
  alerts: [],
  orders: [],
  account: null,
  searches: [],
  seen: [],
}
const MAX_QUANTITY = 20

interface CheckoutDetails {
  address: Address
  paidBy: string
  offerDiscount: number
}

export type ShopperStore = ReturnType<typeof createShopperStore>

/** Loads a shopper's data for one store from the browser, and saves every change there. */
export function createShopperStore(storeId: string, storage: Storage | null) {
  const key = `shopper:${storeId}`
  const listeners = new Set<() => void>()
  let state = readState(storage, key)

  function change(patch: Partial<ShopperState>): void {
    state = { ...state, ...patch }
    try {
      storage?.setItem(key, JSON.stringify(state))
    } catch {
      // The storage is full or blocked: the data is only kept until the page is closed.
    }
    for (const listener of listeners) listener()
  }

  return {
    state: () => state,
    subscribe(listener: () => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },

    add(productId: string, variationId?: string, quantity = 1) {
      const line = { productId, ...(variationId && { variationId }), quantity }
      const existingLine = state.cart.find((cartLine) => isSameLine(cartLine, line))
      change({
        cart: existingLine
          ? state.cart.map((cartLine) =>
              cartLine === existingLine ? withQuantity(cartLine, cartLine.quantity + quantity) : cartLine,
            )
          : [...state.cart, withQuantity(line, quantity)],
      })
    },
    setQuantity(line: CartLine, quantity: number) {
      const cart = state.cart.map((cartLine) =>
        isSameLine(cartLine, line) ? withQuantity(cartLine, quantity) : cartLine,
      )
      change({ cart: cart.filter((cartLine) => cartLine.quantity > 0) })
    },
    toggleWish(productId: string) {
      const isOnWishlist = state.wishlist.includes(productId)
      change({
        wishlist: isOnWishlist ? state.wishlist.filter((id) => id !== productId) : [productId, ...state.wishlist],
      })
    },
    clearWishlist: () => change({ wishlist: [] }),
    awaitProducts: (ids: readonly string[]) => change({ alerts: [...new Set([...state.alerts, ...ids])] }),
    /** Creates an order and empties the cart. `offerDiscount` is the total of the store's automatic discounts. */
    placeOrder(lines: readonly PricedCartLine[], { address, paidBy, offerDiscount }: CheckoutDetails): OrderRecord {
      const now = new Date()
      const { total } = getCartTotals(lines, offerDiscount)
      const order: OrderRecord = {
        id: String(now.getTime()).slice(-6),
        status: 'processing',
        placedAt: now.toISOString(),
        paidAt: null,
        lines: lines.map(({ productId, variationId, quantity, price }) => ({
          productId,
          variationId,
          quantity,
          price,
        })),
        subtotal: total + offerDiscount,
        discount: offerDiscount,
        shipping: 0,
        tax: 0,
        total,
        paidBy,
        shippedBy: 'Standard delivery',
        address,
        note: '',
        extras: [],
        delivery: null,
      }
      change({ orders: [order, ...state.orders], cart: [] })
      return order
    },
    signIn: (email: string, firstName: string) => change({ account: { email, firstName } }),
    signOut: () => change({ account: null }),
    /** Deletes the account with its orders, wishlist and alerts. */
    forget: () => change({ account: null, orders: [], wishlist: [], alerts: [] }),
    rememberSearch: (query: string) =>
      change({ searches: [query, ...state.searches.filter((search) => search !== query)].slice(0, 6) }),
    markSeen: (id: string) => change({ seen: [...new Set([...state.seen, id])] }),
  }
}

const isSameLine = (a: CartLine, b: CartLine) => a.productId === b.productId && a.variationId === b.variationId

export interface PricedCartLine extends CartLine {
  product: Product
  /** The selected options as text, such as "M · Blue". */
  choice: string
  price: number
  oldPrice?: number
}

/** Formats the selected options, such as "M · Blue". A bare number gets the name of its option, as in "Size: 38". */
export const formatSelectedOptions = (attributes: Record<string, string> = {}): string =>
  Object.entries(attributes)
    .map(([name, value]) => (/^\d+$/.test(value) ? `${name}: ${value}` : value))
    .join(' · ')

/** Adds the product and its current price to each cart line. Leaves out lines whose product is no longer sold. */
export function getPricedCartLines(lines: readonly CartLine[], catalogue: Catalogue): PricedCartLine[] {
  return lines.flatMap((line) => {
    const product = catalogue.product(line.productId)
    if (!product) return []
    const variation = product.variations.find(({ id }) => id === line.variationId)
    const { price, regular_price } = variation ?? product
    return {
      ...line,
      product,
      choice: formatSelectedOptions(variation?.attributes),
      price: Number(price),
      ...(Number(regular_price) > Number(price) && { oldPrice: Number(regular_price) }),
    }
  })
}

/** Returns the total, savings and item count of a cart. `offerDiscount` is the sum of automatic discounts. */
export function getCartTotals(lines: readonly PricedCartLine[], offerDiscount = 0) {
  const sumLines = (getAmount: (line: PricedCartLine) => number) =>
    lines.reduce((total, line) => total + getAmount(line) * line.quantity, 0)
  const priceReductions = sumLines(({ price, oldPrice }) => (oldPrice ?? price) - price)
  return {
    total: sumLines(({ price }) => price) - offerDiscount,
    saved: priceReductions + offerDiscount,
    count: countCartItems(lines),
  }
}

export const countCartItems = (lines: readonly CartLine[]) => lines.reduce((sum, { quantity }) => sum + quantity, 0)

const withQuantity = (line: CartLine, quantity: number) => ({
  ...line,
  quantity: clamp(quantity, 0, MAX_QUANTITY),
})

function readState(storage: Storage | null, key: string): ShopperState {
  try {
    const saved: unknown = JSON.parse(storage?.getItem(key) ?? 'null')
    if (!isRecord(saved)) return NEW_SHOPPER
    const state = { ...NEW_SHOPPER, ...saved }
    // Leaves out orders saved by an earlier version, which lack data that their pages need.
    return { ...state, orders: state.orders.filter(({ total }) => typeof total === 'number') }
  } catch {
    return NEW_SHOPPER
  }
}
