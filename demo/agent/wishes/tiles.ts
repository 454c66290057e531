import { isRecord, type JsonRecord, own, recordsIn, textOr } from '#shared/records'
import { ANY_COLOUR_SAID, hexOf, inkOn, inWords, PAPERS } from './colour-names'
import { dataOf, designOf, homeSections, sectionOf, textsIn } from './design'
import { categoriesShown } from './goods'
import { isSame } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

const TILE = '["“]([^"”]{2,40})["”] tile'

/** The tiles that lead to the categories, wherever the home page has them. */
export const tileWishes: Wish[] = [
  {
    like: ['Put the “Tops” tile first', 'Put the “Wooden toys” tile before the “Tops” tile'],
    hears: [new RegExp(`^\\W*put the ${TILE} (?:first|before the ${TILE})\\W*$`, 'i')],
    fulfil: (asked) =>
      reorder(asked, (names, [name = '', other]) => {
        const others = names.filter((one) => one !== name)
        return others.toSpliced(Math.max(others.indexOf(other ?? ''), 0), 0, name)
      }),
  },
  {
    like: ['Swap the “Tops” tile and the “Wooden toys” tile'],
    hears: [new RegExp(`^\\W*swap the ${TILE} and the ${TILE}\\W*$`, 'i')],
    fulfil: (asked) =>
      reorder(asked, (names, [name, other]) =>
        names.map((one) => (one === name ? (other ?? one) : one === other ? (name ?? one) : one)),
      ),
  },
  {
    like: ['Make the “Tops” tile yellow'],
    hears: [new RegExp(`^\\W*make the ${TILE} ${ANY_COLOUR_SAID}\\W*$`, 'i')],
    async *fulfil(asked) {
      const [name = '', colour = ''] = asked.said
      const found = yield* tilesWith(asked, [name])
      if (!found)
        return {
          text: `“${name}” has no tile with a colour of its own.`,
          options: ['Another colour for the categories'],
        }
      const backgroundColor = own(PAPERS, colour.toLowerCase()) ?? hexOf(colour)
      const painted = [...found.tiles].map(([title, tile]) =>
        isSame(title, name) ? withInk({ ...tile, backgroundColor }, inkOn(backgroundColor)) : tile,
      )
      yield* asked.use('update_block', { blockId: found.id, data: { root: withTiles(found.root, painted) } })
      return { text: `The tile “${name}” is ${inWords(colour)} now.`, updated: `Colour of “${name}”` }
    },
  },
]

/** `order` gets the names of all tiles, and those that the merchant named as they are written there. */
async function* reorder(
  asked: Asked,
  order: (names: readonly string[], named: readonly string[]) => string[],
): Fulfilment {
  const said = asked.said.filter(Boolean)
  const namedOf = (names: readonly string[]) => said.flatMap((name) => names.find((one) => isSame(one, name)) ?? [])
  const found = yield* tilesWith(asked, said)
  if (found) {
    const names = [...found.tiles.keys()]
    const next = order(names, namedOf(names))
    const tiles = next.map((name) => found.tiles.get(name) ?? {})
    yield* asked.use('update_block', { blockId: found.id, data: { root: withTiles(found.root, tiles) } })
    return told(next)
  }
  const grid = yield* sectionOf(asked, 'CategoryGrid')
  const categories = recordsIn((yield* asked.use('get_catalog')).categories)
  const shown = grid ? yield* categoriesShown(asked, grid.id, categories) : []
  const names = shown.map((id) => textOr(categories.find((one) => one.id === id)?.name))
  if (!grid || namedOf(names).length < said.length)
    return { text: `Your home page has no tile “${said.find((name) => !names.some((one) => isSame(one, name)))}”.` }
  const next = order(names, namedOf(names))
  const categoryIds = next.map((name) => shown[names.indexOf(name)])
  yield* asked.use('update_block', { blockId: grid.id, data: { categoryIds } })
  return told(next)
}

const told = (names: readonly string[]) => ({
  text: `They stand in this order now: ${new Intl.ListFormat('en').format(names)}.`,
  updated: 'Order of the tiles',
})

/** The custom section that has a tile for each of these names, and all of its tiles by what they say. */
async function* tilesWith(asked: Asked, names: readonly string[]) {
  for (const { id, type, visible } of homeSections(yield* designOf(asked))) {
    if (!visible || type !== 'LayoutBlock') continue
    const { root } = yield* dataOf(asked, id)
    const tiles = new Map(tilesIn(root).map((tile) => [textsIn(tile)[0] ?? '', tile] as const))
    if (names.every((name) => [...tiles.keys()].some((one) => isSame(one, name)))) return { id, root, tiles }
  }
  return undefined
}

/** In a custom section whatever says something and opens something is a tile. */
const isTile = (node: JsonRecord) => isRecord(node.action) && textsIn(node).length > 0

const tilesIn = (node: unknown): JsonRecord[] =>
  isRecord(node) ? (isTile(node) ? [node] : recordsIn(node.children).flatMap(tilesIn)) : []

/** The same section with these tiles in place of its own, from the first to the last. */
function withTiles(node: unknown, tiles: readonly JsonRecord[]): unknown {
  const left = [...tiles]
  const filled = (part: unknown): unknown => {
    if (!isRecord(part)) return part
    if (isTile(part)) return left.shift()
    return Array.isArray(part.children) ? { ...part, children: part.children.map(filled) } : part
  }
  return filled(node)
}

const withInk = (tile: JsonRecord, color: string): JsonRecord => ({
  ...tile,
  children: recordsIn(tile.children).map((part) => (part.type === 'Text' ? { ...part, color } : part)),
})
