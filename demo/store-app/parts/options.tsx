import { useState } from 'react'
import type { JsonRecord } from '../../../src/shared/records'
import { useApp } from '../app-context'
import { colorOf, numberOf } from '../look/settings'
import { rem } from '../look/typography'
import type { Product } from '../service'
import { isSoldOut } from '../shop/catalogue'
import { Button } from './button'
import css from './options.module.css'
import { Sheet } from './sheet'

type Choice = Record<string, string>

/** The first of everything, as a shopper finds it. */
export const firstChoice = ({ attributes }: Product): Choice =>
  Object.fromEntries(attributes.map(({ name, options }) => [name, options[0] ?? '']))

export const variationOf = ({ variations }: Product, choice: Choice) =>
  variations.find(({ attributes }) => Object.entries(attributes).every(([name, value]) => choice[name] === value))

interface OptionsProps {
  product: Product
  choice: Choice
  onChange: (choice: Choice) => void
  look?: JsonRecord
}

/** One row of chips for each thing to choose. */
export function Options({ product, choice, onChange, look = {} }: OptionsProps) {
  const style = {
    borderRadius: numberOf(look.radius, 0, 30),
    fontSize: rem(numberOf(look.fontSize, 10, 20)),
    backgroundColor: colorOf(look.backgroundColor),
    color: colorOf(look.textColor),
  }
  const chosen = {
    ...style,
    backgroundColor: colorOf(look.selectedBackgroundColor),
    color: colorOf(look.selectedTextColor),
    borderColor: colorOf(look.selectedBorderColor),
  }
  return product.attributes.map(({ name, options }) => (
    <fieldset key={name} className={css.options} data-style={look.style === 'buttons' ? 'buttons' : 'chips'}>
      {look.showLabel !== false && (
        <legend>
          {name} <span>{choice[name]}</span>
        </legend>
      )}
      {options.map((option) => (
        <button
          key={option}
          type="button"
          aria-pressed={choice[name] === option}
          style={choice[name] === option ? chosen : style}
          onClick={() => onChange({ ...choice, [name]: option })}
        >
          {option}
        </button>
      ))}
    </fieldset>
  ))
}

/** Asks for the options of a product that is added from a card. */
export function OptionSheet({ product, onClose }: { product: Product; onClose: () => void }) {
  const { catalogue, notify, shopper, texts } = useApp()
  const [choice, setChoice] = useState(() => firstChoice(product))
  const variation = variationOf(product, choice)
  const add = () => {
    shopper.add(product.id, variation?.id)
    notify(texts('cart.added'), { label: texts('cart.viewCart'), place: { page: 'cart' } })
    onClose()
  }
  return (
    <Sheet title={product.name} onClose={onClose}>
      <Options product={product} choice={choice} onChange={setChoice} />
      <Button disabled={!variation || isSoldOut(variation)} onClick={add}>
        <span>{texts('product.addToCart')}</span>
        <span>{catalogue?.money(variation?.price ?? product.price)}</span>
      </Button>
    </Sheet>
  )
}
