import { contrast } from '#shared/colors'
import { DesignError } from '#shared/design-error'
import { isHttpsUrl } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import { truncateWithEllipsis } from '#shared/truncate-text'

/** A tile that opens a category. */
export interface ShowcaseTile {
  id: string
  name: string
  image: string
}

export type ShowcasePalette = Record<'accent' | 'text' | 'surface' | 'background', string>

interface Content {
  tiles: readonly ShowcaseTile[]
  title?: string
  palette: ShowcasePalette
}

interface Layout {
  least: number
  most: number
  /** Describes the layout to the assistant, which chooses one. */
  about: string
  build: (content: Content) => JsonRecord
}

const LAYOUTS = {
  'grid-2x2': {
    least: 2,
    most: 4,
    about: 'two rows of two square photo tiles, the name on a dark fade at the bottom',
    build: buildGrid,
  },
  'mosaic-1-2': {
    least: 3,
    most: 3,
    about: 'one tall tile on the left and two short tiles stacked on the right (exactly 3)',
    build: buildMosaic,
  },
  'circle-scroll': {
    least: 3,
    most: 10,
    about: 'a horizontal strip of round pictures with the name under each (3-10), like story bubbles',
    build: buildCircles,
  },
  'overlap-cards': {
    least: 2,
    most: 3,
    about: 'two or three tilted cards overlapping each other, like photos on a table',
    build: buildCards,
  },
  'caption-bars': {
    least: 2,
    most: 4,
    about: 'full-width photo tiles stacked, each with a solid caption bar at the bottom',
    build: buildBars,
  },
  'diagonal-split': {
    least: 2,
    most: 2,
    about: 'one panel split diagonally in two colours, one category per side with its picture (exactly 2)',
    build: buildSplit,
  },
} satisfies Record<string, Layout>

export type ShowcaseComposition = keyof typeof LAYOUTS
export const SHOWCASE_COMPOSITIONS = Object.keys(LAYOUTS) as [ShowcaseComposition, ...ShowcaseComposition[]]

export const getShowcaseLayout = (composition: ShowcaseComposition): Layout => LAYOUTS[composition]

/** Returns the content of a custom section for the store's app. Throws if the tiles don't fit the layout. */
export function buildShowcase(composition: ShowcaseComposition, content: Content): JsonRecord {
  const { least, most, build } = getShowcaseLayout(composition)
  const { length } = content.tiles
  if (length < least || length > most) {
    const range = least === most ? least : `${least} to ${most}`
    throw new DesignError(`${composition} shows ${range} categories; ${length} were given.`)
  }
  for (const { id, name, image } of content.tiles) {
    if (!isHttpsUrl(image)) throw new DesignError(`Category "${name}" has no https picture.`)
    if (!id || !name) throw new DesignError('Every tile needs a category id and name from get_catalog.')
  }
  return build(content)
}

/**
 * Returns a readable text colour for a background: the preferred one if it has enough contrast, else black or white.
 */
export function readableOn(background: string, preferred?: string): string {
  const getContrast = (color: string) => contrast(color, background) ?? 0
  if (preferred && getContrast(preferred) >= 4.5) return preferred
  return getContrast('#111111') >= getContrast('#ffffff') ? '#111111' : '#ffffff'
}

function buildGrid({ tiles, title }: Content): JsonRecord {
  const rows: (readonly ShowcaseTile[])[] = []
  for (let index = 0; index < tiles.length; index += 2) rows.push(tiles.slice(index, index + 2))
  return section(
    title,
    rows.map((pair) =>
      box({
        direction: 'row',
        gap: 10,
        children: pair.map((tile) => photoTile(tile, { flex: 1, aspectRatio: pair.length === 1 ? 2 : 1 })),
      }),
    ),
    { gap: 10 },
  )
}

function buildMosaic({ tiles: [tall, ...short], title }: Content): JsonRecord {
  const left = tall ? [photoTile(tall, { flex: 1, aspectRatio: 0.62 }, 18)] : []
  const right = short.map((tile) => photoTile(tile, { aspectRatio: 1.3 }, 15))
  const column = box({ direction: 'column', flex: 1, gap: 10, children: right })
  return section(title, [box({ direction: 'row', gap: 10, children: [...left, column] })])
}

function buildCircles({ tiles, title, palette }: Content): JsonRecord {
  const circles = tiles.map((tile) =>
    box({
      direction: 'column',
      align: 'center',
      gap: 6,
      width: 80,
      action: openCategoryAction(tile),
      pressEffect: 'scale',
      children: [
        box({
          radius: 40,
          borderWidth: 2,
          borderColor: palette.accent,
          padding: 3,
          children: [{ type: 'Image', uri: tile.image, width: 70, height: 70, radius: 35, fit: 'cover' }],
        }),
        { type: 'Text', text: truncateWithEllipsis(tile.name, 28), size: 12, weight: '600', align: 'center', lines: 2 },
      ],
    }),
  )
  const strip = box({ direction: 'row', scroll: true, gap: 14, padding: 16, children: circles })
  return box({ direction: 'column', gap: 10, padding: 0, children: [...paddedHeading(title), strip] })
}

function buildCards({ tiles, title, palette }: Content): JsonRecord {
  const tilts = tiles.length === 2 ? [-4, 4] : [-5, 0, 5]
  const cards = tiles.map((tile, index) =>
    photoTile(
      tile,
      {
        flex: 1,
        aspectRatio: 0.72,
        rotate: tilts[index],
        shadow: true,
        borderWidth: 3,
        borderColor: palette.surface,
        ...(index > 0 && { marginLeft: -28 }),
        ...(tiles.length === 3 && index === 1 && { marginTop: -16 }),
      },
      15,
    ),
  )
  return section(title, [box({ direction: 'row', padding: 12, align: 'center', children: cards })])
}

function buildBars({ tiles, title, palette }: Content): JsonRecord {
  const { surface, text, accent } = palette
  const bars = tiles.map((tile) =>
    box({
      aspectRatio: 2.3,
      justify: 'end',
      backgroundImage: { uri: tile.image, fit: 'cover' },
      action: openCategoryAction(tile),
      pressEffect: 'dim',
      children: [
        box({
          direction: 'row',
          justify: 'between',
          align: 'center',
          padding: 12,
          backgroundColor: surface,
          children: [
            {
              type: 'Text',
              text: truncateWithEllipsis(tile.name, 40),
              size: 16,
              weight: '700',
              color: readableOn(surface, text),
              lines: 1,
            },
            { type: 'Icon', name: 'arrow-forward', size: 18, color: readableOn(surface, accent) },
          ],
        }),
      ],
    }),
  )
  return box({ direction: 'column', gap: 8, children: [...paddedHeading(title), ...bars] })
}

function buildSplit({ tiles, title, palette: { accent, surface } }: Content): JsonRecord {
  const halves = tiles.map((tile, index) =>
    index === 0
      ? buildHalf(tile, { color: accent, align: 'start', textAlign: 'left' })
      : buildHalf(tile, { color: surface, align: 'end', textAlign: 'right' }),
  )
  const gradient = { colors: [accent, accent, surface, surface], angle: 135, locations: [0, 0.5, 0.5, 1] }
  return section(title, [box({ direction: 'row', radius: 22, minHeight: 260, gradient, children: halves })])
}

function buildHalf(tile: ShowcaseTile, { color, align, textAlign }: Record<'color' | 'align' | 'textAlign', string>) {
  return box({
    flex: 1,
    gap: 10,
    padding: 16,
    align,
    justify: align,
    action: openCategoryAction(tile),
    pressEffect: 'dim',
    children: [
      {
        type: 'Text',
        text: truncateWithEllipsis(tile.name, 32),
        size: 18,
        weight: '800',
        color: readableOn(color),
        align: textAlign,
        lines: 2,
      },
      { type: 'Image', uri: tile.image, width: 120, height: 120, radius: 60, fit: 'cover' },
    ],
  })
}

const DARK_FADE = { colors: ['rgba(0,0,0,0)', 'rgba(0,0,0,0.62)'], angle: 180 }

function photoTile(tile: ShowcaseTile, overrides: JsonRecord, nameSize = 16): JsonRecord {
  return box({
    radius: 18,
    justify: 'end',
    padding: 12,
    backgroundImage: { uri: tile.image, fit: 'cover', overlay: DARK_FADE },
    action: openCategoryAction(tile),
    pressEffect: 'scale',
    children: [
      {
        type: 'Text',
        text: truncateWithEllipsis(tile.name, 40),
        size: nameSize,
        weight: '700',
        color: '#ffffff',
        lines: 2,
      },
    ],
    ...overrides,
  })
}

function section(title: string | undefined, children: JsonRecord[], overrides: JsonRecord = {}): JsonRecord {
  return box({ direction: 'column', gap: 12, padding: 16, children: [...heading(title), ...children], ...overrides })
}

function heading(title?: string): JsonRecord[] {
  return title
    ? [{ type: 'Text', text: truncateWithEllipsis(title, 60), role: 'heading', size: 20, weight: '700' }]
    : []
}

/** Returns the heading for layouts whose images reach the edges of the screen. */
const paddedHeading = (title?: string) => (title ? [box({ padding: 16, children: heading(title) })] : [])

const box = (fields: JsonRecord): JsonRecord => ({ type: 'Container', ...fields })

const openCategoryAction = ({ id, name }: ShowcaseTile) => ({
  type: 'category',
  target: id,
  name: truncateWithEllipsis(name, 80),
})
