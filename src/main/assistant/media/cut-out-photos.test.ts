import { beforeEach, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { installTestDesktop, startTestService } from '../../service/test-service'

const service = await startTestService()
const { findPhotosToCutOut } = await import('./cut-out-photos')

beforeEach(() => {
  installTestDesktop()
  service.calls = []
})

const product = (id: string | number, prices: JsonRecord = {}) => ({ id, images: [{ src: `${id}.jpg` }], ...prices })
const sale = (id: string | number, regular_price: unknown, sale_price: unknown, price: unknown = '') =>
  product(id, { regular_price, sale_price, price })

test('for cut-outs, picks a photo of each given category and product, and of the most discounted products', async () => {
  const responses: Record<string, unknown> = {
    'category=a%26b&per_page=4': { products: [{ id: 1, images: [] }, product(2), product(3)] },
    'category=7&per_page=4': { products: [{ id: 4 }] },
    'include=5,6%2C&per_page=2': [product(5), { id: '6,', images: [{}] }],
    'on_sale=true&per_page=20': {
      products: [
        sale(8, '100', '90'),
        sale('5', '100.00', '20.00'),
        sale(9, '40', '', '10'),
        sale(10, '10', '0'),
        sale(11, '10', '12'),
        sale(12, 'free', '1'),
        { ...sale(13, '100', '1'), images: [] },
        sale(14, '200', '100'),
      ],
    },
  }
  service.respond = ({ path }) => ({ json: responses[path.replace('/preview/s1/products?', '')] })
  const photos = await findPhotosToCutOut('s1', { categoryIds: ['a&b', 7], productIds: [5, '6,'], topSale: 3 })
  expect(photos.map(({ kind, id, photo }) => `${kind} ${id} ${photo}`)).toEqual([
    'category a&b 2.jpg',
    'product 5 5.jpg',
    'product 9 9.jpg',
    'product 14 14.jpg',
  ])
  expect(service.calls).toHaveLength(4)
})
