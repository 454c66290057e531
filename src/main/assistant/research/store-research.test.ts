import { expect, test } from 'vitest'
import { pickImageUrls, priceRange, sellingProfile } from './store-research'

const priced = (...prices: (string | null)[]) => prices.map((price) => ({ price }))

test.each([
  ['Rs. 499', 499],
  ['Rs.1,299.00', 1299],
  ['₹1,29,900', 129900],
  ['12,50 €', 12.5],
  ['1.299,00 €', 1299],
  ['€ 1.299', 1299],
  ['1 299,90 kr', 1299.9],
  ['CHF 1’299.–', 1299],
  ['Rp 1.250.000', 1250000],
  ['KD 1.250', 1.25],
  ['$.99', 0.99],
  ['€12.00 – €20.00', 12],
  ['7', 7],
])('parses the price “%s” as %d', (price, amount) => expect(priceRange(priced(price))?.min).toBe(amount))

test('returns the lowest, highest and median price, ignoring products without a price', () => {
  expect(priceRange(priced('1,299.00', '499', '0', 'on request', null))).toEqual({ min: 499, max: 1299, median: 1299 })
  expect(priceRange(priced('0', ''))).toBeNull()
})

test('strips markup from the store’s profile, and includes the error if its website can’t be loaded', () => {
  const profile = sellingProfile({
    storeName: 'Reed `& <b>Clay</b>',
    categories: [{ name: ' Bowls\n' }, { name: '<i></i>' }],
    products: [{ id: '1', name: `${'x'.repeat(79)}🌿`, image: null, price: '9.50' }],
    site: null,
    siteError: 'The site answered 503',
  })
  expect(profile).toMatchObject({
    store: 'Reed & Clay',
    sells: { categories: ['Bowls'], sampleProducts: [{ name: 'x'.repeat(79), price: '9.50' }] },
    website: { error: 'The site answered 503' },
  })
})

test('selects up to four different images of a store: first product images, then images from its website', () => {
  const image = (url: string | null) => ({ image: url })
  const site = { images: ['https://a.example/2', 'https://a.example/3', 'https://a.example/4', 'https://a.example/5'] }
  const products = [image(null), image('/1'), image('https://a.example/1'), image('https://a.example/2')]
  expect(pickImageUrls(products, site)).toEqual([1, 2, 3, 4].map((name) => `https://a.example/${name}`))
  expect(pickImageUrls(products, null)).toHaveLength(2)
})
