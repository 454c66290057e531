import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { ValueView } from './value-view'

test('labels a video as “Video”, and shows each picture of a list on its own line', () => {
  const mediaUrl = (name: string) => `https://media.example/${name}`
  const { container } = render(
    <ValueView
      value={{ background: mediaUrl('a.mp4'), pictures: [mediaUrl('b.png'), mediaUrl('c.png')], sizes: [1, 2] }}
    />,
  )
  const lines = [...container.querySelectorAll('p')].map(({ textContent }) => textContent?.replace(/\s/g, ''))
  expect(lines).toEqual(['BackgroundVideo', 'Pictures1', 'Pictures2', 'Sizes1,2'])
})

test('shows font weights as words, and text scales as percentages', () => {
  const { container } = render(<ValueView value={{ fontWeight: 800, price: { weight: '700' }, textScale: 1.12 }} />)
  expect([...container.querySelectorAll('p')].map(({ textContent }) => textContent?.replace(/\s/g, ''))).toEqual([
    'FontweightExtrabold',
    'Price›WeightBold',
    'Textsize112%',
  ])
})

test('strikes through only those lines of the old value that differ in the new one', () => {
  const { container } = render(
    <ValueView value={{ columns: 2, border: 'none' }} newValue={{ columns: 2, border: 'thin' }} />,
  )
  expect([...container.querySelectorAll('[data-goes]')].map(({ textContent }) => textContent)).toEqual(['Bordernone'])
})
