/** Layouts for banners and posters. Banners on the same page should have different layouts. */
export const COMPOSITIONS = [
  'centered-stack',
  'full-bleed-headline',
  'split-diagonal',
  'badge-sticker',
  'offset-cards',
  'type-numerals',
  'ribbon-strip',
  'product-collage',
  'photo-caption',
  'countdown-led',
  'text-left-art-right',
  'art-left-text-right',
  'vertical-text',
  'frame-border',
  'icon',
] as const

export type PosterComposition = (typeof COMPOSITIONS)[number]
