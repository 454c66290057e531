import { useState } from 'react'
import { useApp, useShopperState } from '../../app-context'
import type { Product } from '../../service'
import { isSoldOut } from '../../shop/catalogue'

export type SelectedOptions = Record<string, string>

/** Selects the first value of each option. */
const getDefaultOptions = ({ attributes }: Product): SelectedOptions =>
  Object.fromEntries(attributes.map(({ name, options }) => [name, options[0] ?? '']))

const findVariation = ({ variations }: Product, choice: SelectedOptions) =>
  variations.find(({ attributes }) => Object.entries(attributes).every(([name, value]) => choice[name] === value))

export type PurchaseState = ReturnType<typeof usePurchase>

/**
 * Returns the shopper's selection for a product, such as options and quantity, with functions to change it and to add
 * the product to the cart.
 */
export function usePurchase(product: Product) {
  const { catalogue, notify, shopper, texts } = useApp()
  const { cart } = useShopperState()
  const [choice, setChoice] = useState(() => getDefaultOptions(product))
  const [chosenQuantity, setChosenQuantity] = useState(1)
  const [counts, setCounts] = useState<Record<string, number>>({})
  const variation = findVariation(product, choice)
  const line = cart.find((cartLine) => cartLine.productId === product.id && cartLine.variationId === variation?.id)
  const quantity = line?.quantity ?? chosenQuantity
  const parts = (catalogue?.productsById(product.grouped_ids) ?? [])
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
    /** If the product is already in the cart, changes the quantity there: two different numbers would be confusing. */
    setQuantity: (next: number) => (line ? shopper.setQuantity(line, next) : setChosenQuantity(next)),
    variation,
    /** Whether the product is a set of other products. */
    isSet,
    /** The products in the set, with the quantity of each. */
    parts,
    setCount: (id: string, count: number) => setCounts((previous) => ({ ...previous, [id]: count })),
    price: Number(price),
    /** The regular price if `price` is lower, else undefined. */
    before: Number(regular_price) > Number(price) ? Number(regular_price) : undefined,
    /** The total price of the products that the buy button adds. */
    amount,
    isSoldOut: isSoldOut(variation ?? product),
    inCart: line !== undefined,
    add() {
      if (isSet) {
        for (const { product: part, count } of parts) {
          if (count > 0) shopper.add(part.id, part.variations[0]?.id, count)
        }
      } else {
        shopper.add(product.id, variation?.id, quantity)
      }
      notify(texts('cart.added'), { label: texts('cart.viewCart'), route: { page: 'cart' } })
    },
  }
}
