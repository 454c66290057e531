import { recordOr, recordsIn, textOr } from '#shared/records'
import { BANNERS } from '../../service/pictures/banner-rows'
import { stemsIn } from '../hearing'
import { readSentence } from '../learning/traits'
import { hasTopic } from '../reading/named-sections'
import { homeSections, textsIn } from '../wishes/design'
import { PLACES } from '../wishes/section-names'
import { barCalled } from '../wishes/seen-bars'
import { type Asking, look, rewordingsIn } from './app-words'
import type { Earlier } from './earlier'

/** "The blue bar" and "the slow mornings picture" are called by what the phone shows. Wishes know them by other names. */
export async function* withSeenParts(message: string): Asking<string> {
  if (/["“”]/.test(message)) return message
  return (
    (yield* withBarOfColour(message)) ??
    (yield* withSectionOfIcon(message)) ??
    (yield* withWordsOfBanner(message)) ??
    (yield* withPictureOfBanner(message)) ??
    message
  )
}

/** "Put just arrived above shop by corner" is said of these two, whatever was spoken of. */
export async function* namesOtherSection(message: string, { section, words }: Earlier): Asking<boolean> {
  const { design } = yield* look('get_app_design')
  const said = message.toLowerCase()
  const sections = homeSections(recordOr(design))
  const lines = sections.map(({ title }) => title)
  // "The roasted weekly thing" is one of the promises.
  if (hasTopic(message))
    for (const { id } of sections) lines.push(...textsIn((yield* look('get_block', { blockId: id })).block))
  return lines
    .map((line) => line.toLowerCase())
    .some((line) => line.includes(' ') && said.includes(line) && !`${section} ${words}`.toLowerCase().includes(line))
}

async function* withBarOfColour(message: string): Asking<string | undefined> {
  const [said = '', looks = ''] = BAR.exec(message) ?? []
  const { places } = readSentence(looks)
  const [colour] = places
  if (colour?.kind !== 'colour' || places.length > 1) return undefined
  const { design } = yield* look('get_app_design')
  const name = barCalled(recordOr(design), colour.value, /\b(?:bottom|below|down)\b/i.test(said))
  // Nobody who names a colour means a bar of another.
  return name ? message.replace(said, () => `the ${name}`) : `Where is the ${colour.value} bar?`
}
const BAR =
  /\b(?:the|that|this|my|our) ((?:\p{L}+ ){1,3}?)(?:(?:text|news) )?(?:bar|strip|stripe|band|ribbon|line)\b(?! (?:with|of|about|that|where)\b)(?: (?:at|on) (?:the )?(?:very )?(?:top|bottom)| up there| down there| below)?/iu

/** "The thing with the leaf on top". */
async function* withSectionOfIcon(message: string): Asking<string | undefined> {
  const [said = '', thing = ''] = WITH_ICON.exec(message) ?? []
  if (!thing) return undefined
  const { design } = yield* look('get_app_design')
  for (const { id, title } of homeSections(recordOr(design)).filter(({ visible }) => visible)) {
    const { icon, items } = recordOr(recordOr((yield* look('get_block', { blockId: id })).block).data)
    const icons = [icon, ...recordsIn(items).map((item) => item.icon)].map(textOr)
    if (icons.some((name) => name.startsWith(`${thing.toLowerCase()}-`)))
      return message.replace(said, () => (title ? `the “${title}” section` : 'the promises'))
  }
  return undefined
}
const WITH_ICON =
  /\b(?:the|that) (?:thing|bar|line|strip|text|one|bit) with (?:the |an? )(?:(?:little|small|tiny|green) )*(\p{L}{3,})(?: icon)?(?: (?:on|at the) top)?/iu

/** "Change slow mornings to cosy evenings": the words on a picture of the banner are drawn, and no setting holds them. */
async function* withWordsOfBanner(message: string): Asking<string | undefined> {
  const rewordings = rewordingsIn(message).filter(({ old }) => stemsIn(old).length > 0)
  const pictures = rewordings.length > 0 ? yield* picturesOfBanner() : []
  const isDrawn = ({ old }: { old: string }) =>
    pictures.some(({ title, line }) => [title, line].some((text) => stemsIn(text).join() === stemsIn(old).join()))
  const drawn = rewordings.find(isDrawn)
  return drawn && `Draw “${drawn.next}” on the banner in place of “${drawn.old}”`
}

/** What stands on the pictures of the banner, from the first to the last. */
async function* picturesOfBanner(): Asking<ReturnType<typeof drawnOn>[]> {
  const { design } = yield* look('get_app_design')
  const banner = homeSections(recordOr(design)).find(({ type }) => type === 'BannerCarousel')
  if (!banner) return []
  const { block } = yield* look('get_block', { blockId: banner.id })
  return recordsIn(recordOr(recordOr(block).data).images).map(({ src }) => drawnOn(textOr(src)))
}

async function* withPictureOfBanner(message: string): Asking<string | undefined> {
  const [said = '', words = '', shown = ''] = PICTURE.exec(message) ?? []
  const stems = stemsIn(words || shown)
  if (stems.length < (words ? 2 : 1)) return undefined
  const at = (yield* picturesOfBanner()).findIndex(({ title, line, products }) => {
    const texts = words ? [title, line] : [title, line, products.join(' ')]
    return texts.some((text) => stems.every((stem) => stemsIn(text).includes(stem)))
  })
  // "The picture with a text" is what such a section is called.
  if (at < 0)
    return shown && !/^(?:text|words|button)$/i.test(shown) ? yield* withPictureBelow(message, said, stems) : undefined
  if (TAKES_OFF.test(message)) return `Take the ${PLACES[at]} picture out of the banner`
  return REPLACES.test(message)
    ? `Replace the ${PLACES[at]} picture of the banner`
    : message.replace(said, 'the banner')
}

/** "Make the photo with the baskets smaller" speaks of the section that shows them, and of no product pictures. */
async function* withPictureBelow(message: string, said: string, stems: readonly string[]): Asking<string> {
  const { design } = yield* look('get_app_design')
  for (const { id, type, title, visible } of homeSections(recordOr(design))) {
    if (!visible || !/^(?:ImageBanner|TextImageBlock|MultiBanner)$/.test(type)) continue
    const data = recordOr(recordOr((yield* look('get_block', { blockId: id })).block).data)
    const { products } = drawnOn(textOr(data.imageUrl))
    const seen = stemsIn([...textsIn(data), ...products].join(' '))
    if (stems.every((stem) => seen.includes(stem)))
      return message.replace(said, () => (title ? `the “${title}” section` : 'the picture with a text'))
  }
  return CHANGES_IT.test(message) ? 'Which picture do you mean?' : message
}
const CHANGES_IT = /\b(?:\p{L}+er|hide|remove|delete|change|replace|swap|away|off|gone)\b/iu
const PICTURE =
  /\b(?:the|that|this|my|our) (?:((?:\p{L}+ ){2,4}?)(?:picture|photo|image|pic|banner|slide)|(?:picture|photo|image|pic|banner|slide) (?:with|of|that says|saying) (?:the |my |our |an? )?(\p{L}+(?: \p{L}+){0,2}?)(?=\W*$| (?:is|to|should|can|has|needs|bigger|smaller|taller|away|off|out|up|down)\b))/iu
const TAKES_OFF =
  /^\W*(?:(?:please|can you|could you|and|also|now|then)\W+)*(?:hide|remove|delete|take|get rid of)\b|\b(?:can|must|should) go\b/i
const REPLACES =
  /^\W*(?:please |can you |could you |i want to )*(?:change|replace|swap|switch|exchange)\b[^,.;]*$|^\W*i (?:do not|don't|dont) like\b[^,.;]*$|\b(?:is|looks) (?:so |very |too |a bit |really )*(?:old|ugly|boring|wrong|sad)\W*$/i

/** What stands on a picture that the demo has drawn. */
function drawnOn(address: string) {
  const [, catalog = '', number] = /\/pictures\/(\w+)\/banner\/(\d+)\.jpg$/.exec(address) ?? []
  const rows = Object.entries(BANNERS).find(([name]) => name === catalog)?.[1]
  return rows?.[Number(number) - 1] ?? { title: '', line: '', products: [] }
}
