import { isRecord, type JsonRecord, recordsIn, textOr } from '#shared/records'
import { dataOf, designOf, homeSections, sectionOf, textsIn } from './design'
import { categoriesShown } from './goods'
import { isSame } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

const TILE = '["“]([^"”]{2,40})["”] tile'

/** The order of the tiles that lead to the categories, wherever the home page has them. */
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
]

/** `order` gets the names of all tiles, and those that the merchant named as they are written there. */
async function* reorder(
  asked: Asked,
  order: (names: readonly string[], named: readonly string[]) => string[],
): Fulfilment {
  const said = asked.said.filter(Boolean)
  const namedOf = (names: readonly string[]) => said.flatMap((name) => names.find((one) => isSame(one, name)) ?? [])
  for (const { id, type } of homeSections(yield* designOf(asked)).filter(({ visible }) => visible)) {
    if (type !== 'LayoutBlock') continue
    const data = yield* dataOf(asked, id)
    const tiles = new Map(tilesIn(data.root).map((tile) => [textsIn(tile)[0] ?? '', tile] as const))
    const names = [...tiles.keys()]
    if (namedOf(names).length < said.length) continue
    const next = order(names, namedOf(names))
    yield* asked.use('update_block', {
      blockId: id,
      data: {
        root: withTiles(
          data.root,
          next.map((name) => tiles.get(name) ?? {}),
        ),
      },
    })
    return told(next)
  }
  const grid = yield* sectionOf(asked, 'CategoryGrid')
  const categories = recordsIn((yield* asked.use('get_catalog')).categories)
  const shown = grid ? yield* categoriesShown(asked, grid.id, categories) : []
  const names = shown.map((id) => textOr(categories.find((one) => one.id === id)?.name))
  if (!grid || namedOf(names).length < said.length)
    return { text: `Your home page has no tile “${said.find((name) => !names.some((one) => isSame(one, name)))}”.` }
  const next = order(names, namedOf(names))
  yield* asked.use('update_block', {
    blockId: grid.id,
    data: { categoryIds: next.map((name) => shown[names.indexOf(name)]) },
  })
  return told(next)
}

const told = (names: readonly string[]) => ({
  text: `They stand in this order now: ${new Intl.ListFormat('en').format(names)}.`,
  updated: 'Order of the tiles',
})

/** In a custom section whatever says something and opens something is a tile. */
const isTile = (node: JsonRecord) => isRecord(node.action) && textsIn(node).length > 0

const tilesIn = (node: unknown): JsonRecord[] =>
  isRecord(node) ? (isTile(node) ? [node] : recordsIn(node.children).flatMap(tilesIn)) : []

/** The same section with these tiles in place of its own, from the first to the last. */
function withTiles(node: unknown, tiles: readonly JsonRecord[]): unknown {
  const left = [...tiles]
  const filled = (part: unknown): unknown =>
    !isRecord(part)
      ? part
      : isTile(part)
        ? left.shift()
        : Array.isArray(part.children)
          ? { ...part, children: part.children.map(filled) }
          : part
  return filled(node)
}
