import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { checkLayout } from './layout'

const uri = 'https://shop.example/a.png'
const box = (settings: JsonRecord = {}) => ({ type: 'Container', ...settings })
const nested = (levels: number): JsonRecord => box({ children: levels > 1 ? [nested(levels - 1)] : [] })
const gradient = (colors: string[], locations: number[]) => box({ gradient: { colors, locations } })
const tile = (action: JsonRecord) => ({ type: 'Image', uri, action })
const button = (action: JsonRecord) => ({ type: 'Button', action })

for (const node of [
  nested(5),
  box({ children: [...Array(20).fill({ type: 'Spacer' }), { type: 'Video' }] }),
  box({ width: '12.5%' }),
  box({ width: 1200, scroll: true, direction: 'row' }),
  gradient(['#000', '#111', '#222', '#333'], [0, 0.5, 0.5, 1]),
  { type: 'Image', uri, overlay: 'rgba(0,0,0,0.35)' },
  { type: 'Text', lines: 2.5 },
  tile({ type: 'url', target: uri }),
  tile({ type: 'category', id: 42 }),
  tile({ type: 'screen', target: 'Wishlist' }),
  button({ type: 'screen', target: 'Checkout' }),
]) {
  test(`accepts the layout ${JSON.stringify(node).slice(0, 120)}`, () => {
    expect(() => checkLayout(node, 1, 'root')).not.toThrow()
  })
}

for (const [node, problem] of [
  ['text', 'root must be an object.'],
  [
    nested(6),
    'A layout can be at most 5 levels deep (at root.children[0].children[0].children[0].children[0].children[0]).',
  ],
  [
    { type: 'Video' },
    'root.type "Video" is not allowed. Types: Container, Text, Image, Button, Spacer, Divider, Icon (no Video).',
  ],
  // The children are checked before the container's own width.
  [box({ width: 7, children: [{ type: 'Image' }] }), 'root.children[0].uri must be an https URL.'],
  [box({ align: 'left' }), 'root.align must be start, center, end or stretch.'],
  [box({ width: '100.5%' }), 'root.width must be 8-1200 points or a percentage such as "48%".'],
  [box({ width: 7 }), 'root.width must be'],
  [box({ scroll: true, direction: 'column' }), 'root.scroll is only for a row'],
  [box({ scroll: false, direction: 'row' }), 'root.scroll is only for a row'],
  [box({ marginLeft: 121 }), 'root.marginLeft must be between -120 and 120.'],
  [gradient(['#000'], [0]), 'root.gradient must be { colors: [2 to 4 colours], angle: 0-360 }.'],
  [gradient(['#000', '#111', '#222'], [0, 1]), 'root.gradient.locations must rise from 0 to 1, one per colour.'],
  [gradient(['#000', '#111'], [1, 0]), 'root.gradient.locations must rise'],
  [{ type: 'Image', uri, overlay: 'dark' }, 'root.overlay must be a colour such as'],
  [{ type: 'Text', pressEffect: 'scale' }, 'root.pressEffect needs an action'],
  [tile({ type: 'screen', target: 'Checkout' }), 'root.action: a tile cannot open "Checkout" (checkout and payment'],
  [tile({ type: 'screen', target: 'ApplePay' }), 'root.action: a tile cannot open "ApplePay"'],
  [tile({ type: 'screen', target: 'OrderConfirmation' }), 'root.action: a tile cannot open'],
  [tile({ type: 'link', target: 'http://shop.example' }), 'root.action.target must be an https link.'],
  [tile({ type: 'product', target: 1, name: 'x'.repeat(81) }), 'root.action.name must be the category name'],
  [button({ type: 'url', target: uri }), 'root.action needs a type (screen, product, category, link) and a target.'],
  [button({ type: 'product', target: 42 }), 'root.action needs a type'],
] as const) {
  test(`rejects the layout ${JSON.stringify(node).slice(0, 120)}: ${problem.slice(0, 40)}`, () => {
    expect(() => checkLayout(node, 1, 'root')).toThrow(problem)
  })
}
