import { useState } from 'react'
import { useApp, useShopper } from '../../app-context'
import type { Product } from '../../service'
import { isSoldOut } from '../../shop/catalogue'

export type Choice = Record<string, string>

/** The initial choice: the first value of each option. */
const firstChoice = ({ attributes }: Product): Choice =>
  Object.fromEntries(attributes.map(({ name, options }) => [name, options[0] ?? '']))

const variationOf = ({ variations }: Product, choice: Choice) =>
  variations.find(({ attributes }) => Object.entries(attributes).every(([name, value]) => choice[name] === value))

export type Purchase = ReturnType<typeof usePurchase>

/** The shopper's choices for a product, with functions to change them and to add it to the cart. */
export function usePurchase(product: Product) {
  const { catalogue, notify, shopper, texts } = useApp()
  const { cart } = useShopper()
  const [choice, setChoice] = useState(() => firstChoice(product))
  const [wanted, setWanted] = useState(1)
  const [counts, setCounts] = useState<Record<string, number>>({})
  const variation = variationOf(product, choice)
  const line = cart.find((one) => one.productId === product.id && one.variationId === variation?.id)
  const quantity = line?.quantity ?? wanted
  const parts = (catalogue?.named(product.grouped_ids) ?? [])
    .filter((part) => !isSoldOut(part))
    .map((part) => ({ product: part, count: counts[part.id] ?? 1 }))
  const isSet = product.type === 'grouped'
  const { price, regular_price } = variation ?? product
  const amount = isSet
    ? parts.reduce((sum, { product: part, count }) => sum + Number(part.price) * count, 0)
    : Number(price) * quantity

  return {
    choice,
    setChoice,
    quantity,
    /** For a product that is already in the cart, this changes the quantity there: a second number would confuse. */
    setQuantity: (next: number) => (line ? shopper.setQuantity(line, next) : setWanted(next)),
    variation,
    isSet,
    parts,
    setCount: (id: string, count: number) => setCounts((before) => ({ ...before, [id]: count })),
    price: Number(price),
    before: Number(regular_price) > Number(price) ? Number(regular_price) : undefined,
    /** The price of what the buy button adds to the cart. */
    amount,
    isSoldOut: isSoldOut(variation ?? product),
    inCart: line !== undefined,
    add() {
      if (!isSet) shopper.add(product.id, variation?.id, quantity)
      for (const { product: part, count } of parts) {
        if (isSet && count > 0) shopper.add(part.id, part.variations[0]?.id, count)
      }
      notify(texts('cart.added'), { label: texts('cart.viewCart'), place: { page: 'cart' } })
    },
  }
}
