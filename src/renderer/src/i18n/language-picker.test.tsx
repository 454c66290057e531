import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { LanguagePicker } from './language-picker'
import { setLanguage, t, useLanguage } from './translate'

vi.mock('./translations', () => ({
  loadTranslations: async (code: string) => (code === 'ar' ? { Settings: 'الإعدادات' } : {}),
}))

afterEach(async () => {
  cleanup()
  await act(async () => setLanguage('en'))
})

function Page() {
  useLanguage()
  return (
    <>
      <h1>{t('Settings')}</h1>
      <LanguagePicker />
    </>
  )
}

const rows = () => screen.queryAllByRole('option').map((row) => row.querySelector('[lang]')?.textContent)
const search = (query: string) => fireEvent.change(screen.getByRole('combobox'), { target: { value: query } })

test('finds a language by its name without accents, its English name or its code', () => {
  render(<Page />)
  fireEvent.click(screen.getByTitle('Language'))
  for (const [query, expected] of [
    ['francais', ['Français']],
    [' TURK ', ['Türkçe']],
    ['romana', ['Română']],
    ['ja', ['日本語']],
    ['klingon', []],
  ] as const) {
    search(query)
    expect(rows()).toEqual(expected)
  }
  expect(screen.getByText('No language matches “klingon”.')).toBeTruthy()
  search('  ')
  expect(rows()).toHaveLength(13)
})

test('picking Arabic with the keyboard translates the page and switches it to right-to-left', async () => {
  render(<Page />)
  fireEvent.click(screen.getByTitle('Language'))
  search('a')
  const targetIndex = rows().indexOf('العربية')
  for (let step = 0; step < targetIndex; step++) fireEvent.keyDown(screen.getByRole('combobox'), { key: 'ArrowDown' })
  fireEvent.keyDown(screen.getByRole('combobox'), { key: 'Enter' })
  await waitFor(() => expect(document.documentElement.dir).toBe('rtl'))
  expect(screen.getByRole('heading').textContent).toBe('الإعدادات')
  expect(screen.queryByRole('listbox')).toBeNull()
})

test('Escape closes the list of languages even after Tab has moved the focus out of it', () => {
  render(<Page />)
  const button = screen.getByTitle('Language')
  fireEvent.click(button)
  button.focus()
  fireEvent.keyDown(button, { key: 'Escape' })
  expect(screen.queryByRole('listbox')).toBeNull()
})
