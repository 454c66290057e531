import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { type ComponentProps, useState } from 'react'
import { afterEach, expect, test } from 'vitest'
import { success } from '#shared/result'
import { installFakeTessly } from '../../../../fake-core/fake-tessly'
import { ItemsPicker } from './items-picker'

const ITEMS = ['Mug', 'Lamp', 'Shirt'].map((name, index) => ({ id: String(index + 1), name, image: null, price: null }))

afterEach(cleanup)

async function open(value: unknown, settings: Partial<ComponentProps<typeof ItemsPicker>> = {}) {
  installFakeTessly({ 'design:catalogItems': () => success(ITEMS) })
  const told: unknown[] = []
  function Picker() {
    const [current, setCurrent] = useState(value)
    const onChange = (next: unknown) => {
      told.push(next)
      setCurrent(next)
    }
    return <ItemsPicker storeId="a" kind="products" label="Shown" value={current} {...settings} onChange={onChange} />
  }
  render(<Picker />)
  await press()
  return told
}

const button = () => screen.getByRole('button', { name: /^Shown/ })
const press = () => act(async () => void fireEvent.click(button()))
const pick = (name: string) => act(async () => void fireEvent.click(screen.getByRole('option', { name })))

test('a second pick takes a product back, and no more are taken than may be', async () => {
  const told = await open([1], { max: 2 })
  await pick('Lamp')
  await pick('Shirt')
  await pick('Mug')
  expect(told).toEqual([[1, 2], [2]])
  expect(button().getAttribute('aria-label')).toBe('Shown: Lamp')
})

test('where only one may be, the next takes its place and the list closes', async () => {
  const told = await open([1], { max: 1 })
  await pick('Lamp')
  expect(screen.queryByRole('dialog')).toBeNull()
  await press()
  await pick('Lamp')
  expect(told).toEqual([[2], []])
})

test('a single one is told without a list', async () => {
  const told = await open('', { single: true })
  await pick('Shirt')
  await press()
  await pick('Shirt')
  expect(told).toEqual([3, ''])
})
