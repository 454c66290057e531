import { listOr, numberOr, own, recordOr, textOr } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import { ANY_COLOUR_SAID, hexOf, inkOn, inWords, PAPERS, seenOn } from './colour-names'
import { capital, dataOf, designOf, type Section } from './design'
import { inShort, type Named, SECTION, sectionNamed } from './section-names'
import type { Asked, Fulfilment, Wish } from './wish'

/** Those of one line wear a strong colour. */
const IS_LINE = /^(?:AnnouncementBar|MarqueeText|CountdownTimer)$/
/** How many products a row shows that sets no number, and how many it can. */
const USUAL_LIMIT = 10
const MOST_PRODUCTS = 20
const NUMBERS = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten']
/** "The “Kind words” section". */
const NAMED = '(["“][^"”]{2,60}["”]) section'
const NAMED_OR_KIND = '(["“][^"”]{2,60}["”](?= section)|announcement|countdown|reviews|questions|promises)(?: section)?'
const WORDS_ON = 'background|colou?r|section|behind'

/** What merchants want of a single section of the home page, most often of the one that has just changed. */
export const oneSectionWishes: Wish[] = [
  {
    like: [
      'Make the “Kind words” section beige',
      'Make the background of the “Kind words” section pink',
      'Make the reviews pink',
      'A red countdown',
    ],
    hears: [ANY_COLOUR_SAID, NAMED_OR_KIND],
    beside: WORDS_ON,
    fulfil: dye,
  },
  {
    like: ['Make the text of the “Kind words” section white', 'White letters on the countdown'],
    hears: [ANY_COLOUR_SAID, '(?:text|words|letters) (?:of|on|in)', NAMED_OR_KIND],
    beside: 'colou?r',
    async *fulfil(asked) {
      const [colour = '', said = ''] = asked.said
      const { section, called } = yield* sectionNamed(asked, said)
      if (!IS_LINE.test(section.type))
        return {
          text: `The words in ${called} have the colour that all texts of your app have.`,
          options: [`Make the text ${colour}`],
        }
      const { backgroundColor } = yield* dataOf(asked, section.id)
      const { primary } = recordOr((yield* designOf(asked)).colors)
      const textColor = seenOn(textOr(backgroundColor) || textOr(primary) || '#ffffff', colour, 4.5)
      if (!textColor) return { text: `Nobody could read ${inWords(colour)} words there, so nothing was changed.` }
      yield* asked.use('update_block', { blockId: section.id, data: { textColor } })
      return { text: `The words in ${called} are ${inWords(colour)} now.`, updated: `Words in ${called}` }
    },
  },
  {
    like: ['Remove the heading of the “Kind words” section', 'Hide the heading of the reviews'],
    hears: [
      new RegExp(
        `^\\W*(?:remove|hide|delete) the (?:heading|title|headline|name) (?:of|over|above|from) (?:the )?${SECTION}(?: section)?\\W*$`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const { section, called } = yield* sectionNamed(asked, asked.said[0] ?? '')
      if (!section.title || section.titleKey === 'text') return { text: `${capital(called)} has no heading.` }
      yield* asked.use('update_block', { blockId: section.id, data: { [section.titleKey]: '' } })
      return { text: `“${inShort(section.title)}” is gone. What stood below it stays.`, updated: 'One heading fewer' }
    },
  },
  {
    like: ['Make the “Kind words” section bold'],
    hears: ['bold(?:er)?', NAMED],
    beside: 'text|words|letters|more',
    fulfil: embolden,
  },
  {
    like: ['Make the “Kind words” section lighter', 'Make the announcement darker'],
    hears: ['(lighter|paler)|darker|stronger', NAMED_OR_KIND],
    beside: WORDS_ON,
    async *fulfil(asked) {
      const [lighter, said = ''] = asked.said
      const named = yield* sectionNamed(asked, said)
      const { background } = recordOr((yield* designOf(asked)).colors)
      const { backgroundColor, sectionStyle } = yield* dataOf(asked, named.section.id)
      const now = [backgroundColor, recordOr(recordOr(sectionStyle).background).color, background]
      // What lies behind the merchant's own words is "transparent".
      const colour = now.map(textOr).find((one) => one.startsWith('#')) ?? '#ffffff'
      yield* colourSection(asked, named, mixHex(colour, lighter ? '#ffffff' : '#000000', lighter ? 0.5 : 0.1))
      const how = lighter ? 'lighter' : 'darker'
      return {
        text: `${capital(named.called)} ${named.isMany ? 'are' : 'is'} ${how} now.`,
        updated: `Colour of ${named.called}`,
      }
    },
  },
  {
    like: ['Centre the “Kind words” section', 'Centre the announcement', 'Align the “Kind words” section left'],
    hears: ['(cent(?:re|er)(?:ed|d)?)|align(?:ed)?(?=.* (?:left|right))', SECTION],
    beside: 'text|words|letters|line|left|right|align(?:ed)?',
    fulfil: align,
  },
  {
    like: ['Show four products in the “Most loved” section', 'Show three products in the products section'],
    // A number in its heading counts nothing.
    hears: [
      `(?<!["“][^"”]*)(${NUMBERS.join('|')}|\\d{1,2})(?: (?:products|things|items|pieces))?`,
      `${NAMED}|(products|bestsellers) section`,
    ],
    beside: 'show|see|only|products',
    async *fulfil(asked) {
      const [count = '', ...names] = asked.said
      const said = names.find(Boolean) ?? ''
      const { section, ...named } = yield* sectionNamed(asked, said)
      const called = section.title ? `“${inShort(section.title)}”` : named.called
      const limit = NUMBERS.indexOf(count.toLowerCase()) + 1 || Number(count)
      const { productIds, ...data } = yield* dataOf(asked, section.id)
      const chosen = listOr(productIds)
      if (section.type === 'ProductGrid' && chosen.length === 0) return yield* setRows(asked, section.id, called, limit)
      if (chosen.length === 0 && !('limit' in data))
        return {
          text: `${capital(called)} chooses by itself what sells best, and how much of it. To pick the products yourself, press “Designer” at the top of the Design tab, and then that section on the phone.`,
        }
      if (chosen.length > 0 && chosen.length < limit)
        return { text: `You picked ${chosen.length} products for ${called}, so it has no more to show.` }
      const fewer = chosen.length > 0 ? { productIds: chosen.slice(0, limit) } : { limit }
      yield* asked.use('update_block', { blockId: section.id, data: fewer })
      const [one, many] = section.type === 'CategoryGrid' ? ['category', 'categories'] : ['product', 'products']
      const shows = `shows ${count.toLowerCase()} ${limit === 1 ? one : many}`
      return {
        text: `${capital(called)} ${shows} now.`,
        unchanged: `${capital(called)} ${shows} already.`,
        updated: `${capital(many)} in ${called}`,
      }
    },
  },
  {
    like: ['Show more products in the “Just arrived” section', 'Add more products to the bestsellers section'],
    hears: ['(?:(fewer|less)|more) products', `${NAMED}|(products|bestsellers) section`],
    beside: 'show|add|put',
    async *fulfil(asked) {
      const [isFewer, ...names] = asked.said
      const { section } = yield* sectionNamed(asked, names.find(Boolean) ?? '')
      const called = section.title ? `“${inShort(section.title)}”` : 'the section with your products'
      const { productIds, limit } = yield* dataOf(asked, section.id)
      const chosen = listOr(productIds)
      if (isFewer) {
        const count = Math.max((chosen.length || Number(limit) || USUAL_LIMIT) - 2, 2)
        const fewer = chosen.length > 0 ? { productIds: chosen.slice(0, count) } : { limit: count }
        yield* asked.use('update_block', { blockId: section.id, data: fewer })
        return { text: `${capital(called)} shows ${count} products now.`, updated: `Products in ${called}` }
      }
      if (chosen.length > 0)
        return {
          text: `${capital(called)} shows the products that were picked for it. The Designer adds others to them.`,
          options: ['Open Designer'],
        }
      const most = Math.min((Number(limit) || USUAL_LIMIT) + 4, MOST_PRODUCTS)
      yield* asked.use('update_block', { blockId: section.id, data: { limit: most } })
      return {
        text: `${capital(called)} shows up to ${most} products now.`,
        unchanged: `${capital(called)} shows as many as it can.`,
        updated: `Products in ${called}`,
      }
    },
  },
  {
    like: ['Turn the row of products into a grid', 'Show the “Just arrived” section as a grid'],
    hears: [SECTION, '(?:in |into |as )?a grid'],
    beside: 'show|turn|change|row of',
    fulfil: inGrid,
  },
  {
    like: ['Turn my categories into a row to swipe', 'Show the “Just arrived” section as a row to swipe'],
    hears: [SECTION, '(?:in |into |as )?a row to swipe'],
    beside: 'show|turn|change',
    fulfil: inRow,
  },
  {
    like: ['Show more categories'],
    hears: ['more categories'],
    beside: 'show|home|page',
    async *fulfil(asked) {
      const { section } = yield* sectionNamed(asked, 'categories')
      const { categories } = yield* asked.use('get_catalog')
      const { categoryIds, limit } = yield* dataOf(asked, section.id)
      const all = listOr(categories).length
      const shown = listOr(categoryIds).length || Number(limit) || 8
      if (shown >= all) return { text: 'Your home page shows all your categories already.' }
      yield* asked.use('update_block', { blockId: section.id, data: { categoryIds: null, limit: all } })
      return { text: 'Your home page shows all your categories now.', updated: 'Number of categories' }
    },
  },
  {
    like: ['Move the reviews to the middle of the page'],
    hears: [SECTION, '(?:to|in|into) the (?:middle|centre|center)'],
    beside: 'move|home|page|of',
    async *fulfil(asked) {
      const { section, called, isMany, all } = yield* sectionNamed(asked, asked.said[0] ?? '')
      yield* asked.use('move_block', { blockId: section.id, toPosition: Math.floor(all.length / 2) })
      return {
        text: `${capital(called)} now ${isMany ? 'have' : 'has'} the middle of your home page.`,
        updated: 'Order of the sections',
      }
    },
  },
]

/** A grid is filled row by row. */
async function* setRows(asked: Asked, blockId: string, called: string, limit: number): Fulfilment {
  const columns = numberOr((yield* dataOf(asked, blockId)).columns, 2)
  const rows = Math.ceil(limit / columns)
  yield* asked.use('update_block', { blockId, data: { rows } })
  const shows = `shows ${NUMBERS[rows * columns - 1] ?? rows * columns} products`
  return {
    text: `${capital(called)} ${shows} now.`,
    unchanged: `${capital(called)} ${shows} already.`,
    updated: `Products in ${called}`,
  }
}

/** A row to swipe and a grid are sections of two kinds. The grid takes the row's place, its heading and its products. */
async function* inGrid(asked: Asked): Fulfilment {
  const isRow = ({ type, visible }: Section) => visible && type === 'ProductCarousel'
  const { section, called } = yield* sectionNamed(asked, asked.said[0] ?? '', isRow)
  const name = section.title ? `“${inShort(section.title)}”` : called
  if (section.type === 'CategoryGrid') return { text: '', comesTo: 'Three categories in a row' }
  if (section.type === 'ProductGrid') return { text: `${capital(name)} shows its products in a grid already.` }
  if (!isRow(section))
    return {
      text: `${capital(name)} stays as it is: only a row with products of all categories can become a grid.`,
      options: ['Show all my products in a grid'],
    }
  const { title, productIds, limit } = yield* dataOf(asked, section.id)
  const data = { title, productIds, columns: 2, rows: Math.ceil(numberOr(limit, USUAL_LIMIT) / 2) }
  yield* asked.use('add_block', { type: 'ProductGrid', afterBlockId: section.id, data })
  yield* asked.use('remove_block', { blockId: section.id })
  return { text: `${capital(name)} shows its products in a grid now, two in a row.`, updated: `${name} in a grid` }
}

async function* inRow(asked: Asked): Fulfilment {
  const isGrid = ({ type, visible }: Section) => visible && type === 'ProductGrid'
  const { section, called } = yield* sectionNamed(asked, asked.said[0] ?? '', isGrid)
  const name = section.title ? `“${inShort(section.title)}”` : called
  const { displayMode, title, productIds, columns, rows } = yield* dataOf(asked, section.id)
  const isRow = /Carousel$/.test(section.type) || displayMode === 'carousel'
  if (isRow)
    return {
      text: `${capital(name)} is a row to swipe already: shoppers push it to the side.`,
      options: section.type === 'CategoryCarousel' ? [] : [`Show ${asWish(section, called)} as a grid`],
    }
  const updated = `${capital(name)} in a row`
  if (section.type === 'CategoryGrid') {
    yield* asked.use('update_block', { blockId: section.id, data: { displayMode: 'carousel' } })
    return { text: `${capital(name)} stands in one row to swipe through.`, updated }
  }
  if (!/^(?:ProductGrid|CustomProductGrid|HandpickedProducts)$/.test(section.type))
    return { text: `${capital(name)} can’t become a row to swipe. Rows of products and your categories can.` }
  const limit = Math.min(numberOr(columns, 2) * numberOr(rows, USUAL_LIMIT), MOST_PRODUCTS)
  const data = { title, productIds: listOr(productIds), limit }
  yield* asked.use('add_block', { type: 'ProductCarousel', afterBlockId: section.id, data })
  yield* asked.use('remove_block', { blockId: section.id })
  return { text: `${capital(name)} is one row to swipe through now.`, updated }
}

const asWish = ({ title }: Section, called: string) => (title ? `the “${inShort(title)}” section` : called)

/** Some set their words themselves; of the others the heading moves. */
async function* align(asked: Asked): Fulfilment {
  const [isCentred, said = ''] = asked.said
  const { section } = yield* sectionNamed(asked, said)
  const place = isCentred ? 'center' : /\bright\b/i.test(asked.words) ? 'right' : 'left'
  const where = isCentred ? 'in the middle' : `on the ${place}`
  const name = `“${inShort(section.title) || said.replace(/["“”]/g, '')}”`
  const hasOwn = /^(?:TextBlock|AnnouncementBar)$/.test(section.type)
  if (hasOwn && ((yield* dataOf(asked, section.id)).align ?? 'center') === place)
    return { text: `${name} stands ${where} already.` }
  if (hasOwn) yield* asked.use('update_block', { blockId: section.id, data: { align: place } })
  else if (section.title)
    yield* asked.use('set_section_style', { blockId: section.id, style: { titleStyle: { textAlign: place } } })
  else return { text: 'What stands in that section keeps its place.' }
  return {
    text: `${name} stands ${where} now.`,
    unchanged: `${name} stands ${where} already.`,
    updated: `${name} ${where}`,
  }
}

/** Of the merchant's own words only a heading can be bold: one line alone becomes that. */
async function* embolden(asked: Asked): Fulfilment {
  const { section, called } = yield* sectionNamed(asked, asked.said[0] ?? '')
  const { heading, paragraphs, bodyFontSize } = yield* dataOf(asked, section.id)
  const [line = '', ...others] = listOr(paragraphs).map(textOr)
  if (section.type !== 'TextBlock' || others.length > 0)
    return {
      text: `The words in ${called} are as bold as all texts of your app.`,
      options: ['Make the text bold', 'Make the headings bold'],
    }
  const asHeading = heading ? {} : { heading: line, paragraphs: [], headingFontSize: numberOr(bodyFontSize, 16) }
  yield* asked.use('update_block', { blockId: section.id, data: { ...asHeading, headingFontWeight: '700' } })
  return { text: `${capital(called)} is bold now.`, updated: `${capital(called)} in bold` }
}

/** Some sections have a colour for themselves and their words; behind others lies a background. */
async function* colourSection({ use }: Asked, { section: { id, type } }: Named, colour: string) {
  const hasOwn = IS_LINE.test(type) || type === 'Testimonials'
  if (hasOwn) yield* use('update_block', { blockId: id, data: { backgroundColor: colour, textColor: inkOn(colour) } })
  else yield* use('set_background', { scope: { blockId: id }, background: { type: 'color', color: colour } })
}

async function* dye(asked: Asked): Fulfilment {
  const [colour = '', said = ''] = asked.said
  const named = yield* sectionNamed(asked, said)
  const paper = own(PAPERS, colour.toLowerCase())
  const { background } = recordOr((yield* designOf(asked)).colors)
  const page = textOr(background) || '#ffffff'
  // Behind many words it has to be soft.
  const isWhole = IS_LINE.test(named.section.type) || (paper && themeMode(page) !== 'dark')
  yield* colourSection(asked, named, mixHex(page, paper ?? hexOf(colour), isWhole ? 1 : 0.15))
  return {
    text: `${capital(named.called)} ${named.isMany ? 'are' : 'is'} ${inWords(colour)} now.`,
    updated: `Colour of ${named.called}`,
  }
}
