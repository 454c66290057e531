import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { type SlotChange, setPageSlot } from './page-slots'

const spacer = (id: string) => ({ id, type: 'Spacer', data: {} })
const slotOf = (theme: StoreTheme, page: string, slot: string) =>
  ((theme.screens?.[page]?.slots as JsonRecord | undefined)?.[slot] as { blocks: JsonRecord[] } | undefined)?.blocks
const idsOf = (theme: StoreTheme, page: string, slot: string) => slotOf(theme, page, slot)?.map(({ id }) => id)

const change = (overrides: Partial<SlotChange>): SlotChange => ({
  page: 'cart',
  slot: 'top',
  action: 'add',
  blocks: [{ type: 'Spacer' }],
  ...overrides,
})

test('changing a slot that is saved under two names merges both block lists, so that a removed block doesn’t reappear', () => {
  const theme: StoreTheme = {
    screens: {
      productDetails: { hide: ['tags'], slots: { aboveTitle: [spacer('b'), null, { type: 'Spacer' }], bottom: {} } },
    },
    design: {
      screens: {
        productDetails: { padding: 4, slots: { 'before:title': { blocks: [spacer('b'), spacer('c'), spacer('d')] } } },
      },
    },
  }
  const before = structuredClone(theme)
  const target = { page: 'productDetails', slot: 'aboveTitle' }
  const added = setPageSlot(theme, change({ ...target, position: -3, blocks: [spacer('a')] }))
  expect(theme).toEqual(before)
  expect(idsOf(added.theme, 'productDetails', 'before:title')).toEqual(['a', 'b', 'c', 'd'])
  expect(added.theme.design).toEqual({ screens: { productDetails: { padding: 4 } } })
  expect(added).toMatchObject({
    blockId: 'a',
    target: { screen: 'productDetails', area: 'screen', label: 'productDetails · aboveTitle' },
    summary:
      "Added Spacer to the productDetails page's aboveTitle (stored as before:title) slot (above the product title (= before:title)); it now holds 4 blocks",
  })

  const removed = setPageSlot(added.theme, change({ ...target, action: 'remove', blockIds: ['c', 'c', 'a', 'd'] }))
  expect(removed.summary).toContain('Removed 3 blocks from')
  expect(idsOf(removed.theme, 'productDetails', 'before:title')).toEqual(['b'])
  const cleared = setPageSlot(removed.theme, change({ ...target, action: 'clear' }))
  expect(cleared.theme.screens?.productDetails).toEqual({ hide: ['tags'], slots: { bottom: {} } })
})

test('a section that the assistant sends back without its data keeps the data, but is otherwise replaced', () => {
  const data = { text: 'Gift wrap is free', textColor: '#ffffff' }
  const saved = { id: 'a', type: 'AnnouncementBar', visible: false, data, endAt: '2099-01-01' }
  const theme = { screens: { cart: { slots: { top: { blocks: [saved] } } } } }
  const replace = (block: JsonRecord) => {
    const blocks = [{ id: 'a', type: saved.type, ...block }]
    return slotOf(
      setPageSlot(theme, change({ page: 'cart', slot: 'top', action: 'replace', blocks })).theme,
      'cart',
      'top',
    )
  }
  expect(replace({ endAt: '2098-01-01' })).toMatchObject([{ data, visible: true, endAt: '2098-01-01' }])
  const [replaced] = replace({ data: { text: 'Hi' } }) ?? []
  expect(replaced).toMatchObject({ data: { text: 'Hi' } })
  expect(replaced).not.toHaveProperty('endAt')
  expect(replaced).not.toHaveProperty('data.textColor')
})

test('stores a new block with its schedule and its placement between products', () => {
  const [startAt, endAt] = ['2020-01-01', Date.now() + 60_000]
  const { theme, summary } = setPageSlot(
    {},
    change({
      page: 'search',
      slot: 'betweenProducts',
      blocks: [
        { type: 'BannerBlock', id: 'not an id', startAt, endAt },
        { type: 'LayoutBlock', data: { root: { type: 'Text', text: 'Hi' } }, inline: { afterProducts: 500 } },
      ],
    }),
  )
  expect(summary).toContain('Added ImageBanner, LayoutBlock to')
  expect(slotOf(theme, 'search', 'betweenProducts')).toEqual([
    {
      id: expect.stringMatching(/^image-banner-\w+$/),
      type: 'ImageBanner',
      visible: true,
      data: expect.objectContaining({ aspectRatio: expect.anything() }),
      startAt,
      endAt,
      inline: { every: 6, max: 3 },
    },
    {
      id: expect.any(String),
      type: 'LayoutBlock',
      visible: true,
      data: { root: { type: 'Text', text: 'Hi' } },
      inline: { afterProducts: 500 },
    },
  ])
})

const spacers = (count: number) => Array.from({ length: count }, (_, index) => spacer(`${index}`))
const betweenProducts = (inline: unknown) => ({
  page: 'search',
  slot: 'betweenProducts',
  blocks: [{ type: 'Spacer', inline }],
})
const full: StoreTheme = { screens: { cart: { slots: { top: { blocks: spacers(20) } } } } }

test.each<[Partial<SlotChange>, string]>([
  [{ page: 'payment', action: 'clear' }, 'The checkout page is locked'],
  [{ page: 'home' }, 'The home page has no named slots. The home page takes blocks in any order'],
  [{ page: 'constructor' }, 'Unknown page "constructor". Pages with slots: search, productDetails'],
  [{ slot: '' }, "Give a slot. The cart page's slots: top, aboveItems"],
  [{ slot: 'toString' }, 'The cart page has no slot "toString". Its slots: top,'],
  [{ slot: 'after:price' }, 'The cart page is not built from sections'],
  [{ page: 'productDetails', slot: 'before:Reviews' }, 'The productDetails page has no section "Reviews".'],
  [{ page: 'productDetails', slot: 'After:price' }, 'The productDetails page has no slot "After:price".'],
  [{ blocks: [] }, 'add needs blocks: [{ type, data?, startAt?, endAt? }].'],
  [{ blocks: [{ type: 'Spacer', visible: false }] }, 'blocks[0] has no setting visible: block settings go in data'],
  [{ blocks: [{ type: 'Nothing' }] }, 'blocks[0]: Unknown block type "Nothing".'],
  [{ blocks: [{ type: 'SponsorBanner' }] }, 'A SponsorBanner goes in with add_sponsor_banner'],
  [{ blocks: [{ type: 'LayoutBlock' }] }, 'blocks[0].data.root must be an object.'],
  [{ blocks: [{ type: 'Spacer', startAt: 'soon' }] }, 'blocks[0].startAt must be a date with a time zone'],
  [{ blocks: [{ type: 'Spacer', startAt: 5, endAt: 5 }] }, 'blocks[0].endAt must be after startAt.'],
  [{ blocks: [{ type: 'Spacer', endAt: Date.now() - 60_000 }] }, 'blocks[0].endAt is in the past'],
  [{ blocks: [{ type: 'Spacer', inline: {} }] }, 'the app ignores it in top.'],
  [betweenProducts({ every: 51 }), 'blocks[0].inline.every must be a whole number from 1 to 50'],
  [betweenProducts({ max: 0 }), 'blocks[0].inline.max must be a whole number from 1 to 20'],
  [betweenProducts({ afterProducts: 10, max: 2 }), 'is either { afterProducts } (once) or { every, max } (repeating)'],
  [{ blocks: [spacer('x'), spacer('x')], slot: 'bottom' }, 'Two blocks in this slot have the same id'],
  [{}, 'A slot shows at most 20 blocks (the app drops the rest); this would make 21.'],
  [
    { action: 'remove', blockIds: ['0', 'y', 'z'] },
    "No block y, z in the cart page's top slot. Its blocks: 0 (Spacer)",
  ],
])('rejects the slot change %j with the error “%s”', (invalidChange, error) => {
  expect(() => setPageSlot(full, change(invalidChange))).toThrow(error)
})
