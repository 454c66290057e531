import type { CatalogName } from '../stores'

/** The content of a banner: its text, the background colour, and the names of the products in front. */
interface BannerRow {
  title: string
  line: string
  wall: string
  products: string[]
}

/**
 * The banner images of each store. Its app and its Media library refer to them by number, starting at 1. Banners
 * without a title leave room for text that the app adds.
 */
export const BANNERS: Readonly<Record<CatalogName, readonly BannerRow[]>> = {
  home: [
    {
      title: 'Slow\nmornings',
      line: 'New stoneware',
      wall: '#e6d9c6',
      products: ['Morning mug', 'Sand dune vase', 'Snake plant in sage pot'],
    },
    {
      title: 'Warm light,\nlong evenings',
      line: 'Lamps and candles',
      wall: '#dcbfa9',
      products: ['Fig & cedar candle', 'Pebble table lamp'],
    },
    {
      title: 'Soft things\nfor cold days',
      line: 'Cushions and throws',
      wall: '#c9d1c4',
      products: ['Ribbed wool throw', 'Meadow stripe cushion'],
    },
    {
      title: '',
      line: '',
      wall: '#d9cdb9',
      products: ['Oak milking stool', 'Seagrass basket', 'Fiddle leaf in clay pot'],
    },
  ],
  coffee: [
    {
      title: 'Roasted\non Tuesday',
      line: 'With you by Friday',
      wall: '#e3cfb4',
      products: ['Latte cup', 'Ethiopia Guji', 'Colombia Huila'],
    },
    {
      title: 'The slow\ncup',
      line: 'Everything to brew at home',
      wall: '#b9cbc9',
      products: ['Hand grinder', 'Harbour dripper set', 'Gooseneck kettle'],
    },
    {
      title: 'Sweet\ncompany',
      line: 'Chocolate and cocoa',
      wall: '#e2b995',
      products: ['Drinking cocoa', 'Dark chocolate, orange', 'Taster box'],
    },
    {
      title: '',
      line: '',
      wall: '#cfc0aa',
      products: ['Deck mug', 'French press, 1 litre', 'House blend'],
    },
  ],
  kids: [
    {
      title: 'Ready for\npuddles',
      line: 'Rain or shine',
      wall: '#bcd3da',
      products: ['Puddle boots, sunshine', 'Otter backpack'],
    },
    {
      title: 'Made\nto be loved',
      line: 'Soft and wooden toys',
      wall: '#f0d3b4',
      products: ['Stacking tower', 'Barnaby the bear', 'Juniper the rabbit'],
    },
    {
      title: 'Time\nfor bed',
      line: 'Books and night lights',
      wall: '#c3c8dd',
      products: ['Goodnight, little otter', 'Moon light'],
    },
    { title: '', line: '', wall: '#f2ddc0', products: ['Wooden car', 'Letter blocks', 'Rainbow arches'] },
  ],
  samples: [
    {
      title: 'Hello and\nwelcome',
      line: 'Look around',
      wall: '#9fb0ea',
      products: ['Sample vase', 'Sample gift box', 'Sample candle'],
    },
  ],
}
