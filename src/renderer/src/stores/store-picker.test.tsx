import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { failure, type Result, success } from '#shared/result'
import { leaveKeysToWords } from '../controls/composed-words'
import { DEMO_STORES } from '../fake-core/demo-answers'
import { installFakeTessly } from '../fake-core/fake-tessly'
import { StorePicker } from './store-picker'

leaveKeysToWords()
afterEach(cleanup)

function open() {
  const onChange = vi.fn()
  const onAdded = vi.fn()
  render(<StorePicker stores={DEMO_STORES} error={null} value="1" onChange={onChange} onAdded={onAdded} />)
  const button = screen.getByRole('button', { name: 'Fern & Birch' })
  button.focus()
  fireEvent.click(button)
  return { onChange, onAdded }
}
const field = () => screen.getByRole('dialog').querySelector('input') as HTMLInputElement
const type = (value: string) => fireEvent.change(field(), { target: { value } })
const press = (...keys: string[]) => {
  for (const key of keys) fireEvent.keyDown(field(), { key })
}

test('the keys go round the stores and the row that adds one', () => {
  const { onChange } = open()
  press('ArrowUp', 'ArrowDown', 'ArrowDown', 'Enter')
  expect(onChange.mock.calls).toEqual([['2']])
  expect(screen.queryByRole('dialog')).toBeNull()

  fireEvent.click(screen.getByText('Fern & Birch'))
  type(' HARBOURroasters.ex ')
  expect(screen.getAllByRole('option')).toHaveLength(1)
})

test('an address typed into the search is what gets added, and a refusal leaves it there', async () => {
  let answer: Result<never> | Result<{ store: (typeof DEMO_STORES)[0]; steps: [] }> = failure('That store is taken.')
  const fake = installFakeTessly({ 'stores:add': () => answer as never })
  const { onAdded } = open()
  type(' new-shop.example ')
  press('Enter')
  expect(field().value).toBe('new-shop.example')

  const submit = () => act(async () => void fireEvent.submit(field().form as HTMLFormElement))
  await submit()
  expect(screen.getByRole('alert').textContent).toBe('That store is taken.')
  expect(field().value).toBe('new-shop.example')

  answer = success({ store: DEMO_STORES[1] as (typeof DEMO_STORES)[0], steps: [] })
  await submit()
  expect(fake.callsOf('stores:add')).toEqual([['new-shop.example'], ['new-shop.example']])
  expect(onAdded).toHaveBeenCalledOnce()
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('whoever has no store yet is one press away from adding it', () => {
  render(<StorePicker stores={[]} error={null} value={null} onChange={vi.fn()} onAdded={vi.fn()} />)
  fireEvent.click(screen.getByRole('button', { name: 'Add new store' }))
  expect(document.activeElement).toBe(screen.getByLabelText('Add a store'))
})

test('Escape leaves the form first and then the list, and the focus returns to the button', () => {
  open()
  press('ArrowUp', 'Enter')
  expect(screen.getByText('Add a store')).toBeTruthy()
  press('Escape')
  expect(screen.getByText('Add new store')).toBeTruthy()
  field().blur()
  fireEvent.keyDown(document.body, { key: 'Escape' })
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(document.activeElement?.textContent).toContain('Fern & Birch')
})

test('Enter picks no store while it presses a button or ends a word', () => {
  const { onChange } = open()
  fireEvent.keyDown(screen.getByRole('button', { name: 'Refresh stores' }), { key: 'Enter' })
  fireEvent.keyDown(screen.getByText('Add new store'), { key: 'Enter' })
  fireEvent.keyDown(field(), { key: 'Enter', isComposing: true })
  expect(onChange).not.toHaveBeenCalled()
})

test('an addition goes on while another page is open, and its refusal waits in the form', async () => {
  let refuse = (_: Result<never>) => {}
  installFakeTessly({ 'stores:add': () => new Promise((resolve) => (refuse = resolve)) })
  open()
  type('new-shop.example')
  press('Enter')
  await act(async () => void fireEvent.submit(field().form as HTMLFormElement))
  fireEvent.mouseDown(document.body)
  cleanup()
  open()
  press('ArrowUp', 'Enter')
  expect(screen.getByRole('button', { name: 'Adding…' })).toBeTruthy()
  cleanup()
  await act(async () => refuse(failure('That store is taken.')))
  open()
  press('ArrowUp', 'Enter')
  expect(screen.getByRole('alert').textContent).toBe('That store is taken.')
  expect(document.activeElement).toBe(field())
})
