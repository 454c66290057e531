import { type JsonRecord, numberOr, recordOr, recordsIn, textOr } from '#shared/records'
import { capital, dataOf, designOf, homeSections, type Section, sectionOf, topOf } from './design'
import { withoutSnow } from './festivals'
import { absent, firstCalled, isKind, KIND, nameOf, sectionNamed } from './section-names'
import type { Asked, Fulfilment, Reply, Wish } from './wish'

const PLACE = 'home|page|section|top|main|first|bar'

const BESTSELLERS = { title: 'Bestsellers', columns: 2 }

/** "First of all, right under the big picture". */
const BELOW_BANNER =
  /\b(?:under|below|beneath|after) (?:the |my )?(?:(?:big|top|first|main|home) )*(?:banner|picture|photo|image|slider|hero)\b/i

/** Shapes of a banner, each taller than the one before. */
const SHAPES = ['4:1', '3:1', '2:1', '16:9', '4:3', '1:1']
const USUAL = SHAPES.indexOf('2:1')

/** The sections of the home page. */
export const sectionWishes: Wish[] = [
  {
    like: ['Make the home banner bigger', 'A taller banner'],
    hears: ['big(?:ger)?|larger?|tall(?:er)?|high(?:er)?', '(banner)s?'],
    beside: PLACE,
    fulfil: (asked) => reshapeBanner(asked, 1),
  },
  {
    like: ['Make the banner smaller', 'A flatter banner'],
    hears: ['small(?:er)?|flat(?:ter)?|lower', '(banner)s?'],
    beside: PLACE,
    fulfil: (asked) => reshapeBanner(asked, -1),
  },
  {
    like: ['Centre the headings on the home page', 'The titles should be in the middle', 'Headings on the left again'],
    hears: ['headings?|titles?', '(cent(?:re|er)(?:ed|d)?|middle|left)'],
    beside: `align(?:ed)?|again|back|sections?|${PLACE}`,
    async *fulfil(asked) {
      const textAlign = /left/i.test(asked.said[0] ?? '') ? 'left' : 'center'
      const headed = headedSections(yield* designOf(asked))
      for (const { id } of headed) {
        yield* asked.use('set_section_style', { blockId: id, style: { titleStyle: { textAlign } } })
      }
      const where = textAlign === 'left' ? 'on the left' : 'in the middle'
      return headed.length > 0
        ? { text: `The headings of your home page stand ${where}.`, updated: `Headings ${where}` }
        : { text: 'No section of your home page has a heading.' }
    },
  },
  {
    like: ['More room between the sections', 'Less space between the sections'],
    hears: ['(?:(less|smaller)|more|bigger) (?:white |empty )?(?:room|space|distance)', 'between', 'sections|parts'],
    beside: PLACE,
    async *fulfil(asked) {
      const isLess = Boolean(asked.said[0])
      const headed = headedSections(yield* designOf(asked))
      for (const { id } of headed) {
        yield* asked.use('set_section_style', { blockId: id, style: { marginTop: isLess ? -10 : 16 } })
      }
      const how = isLess ? 'less' : 'more'
      return headed.length > 0
        ? {
            text: `There is ${how} room above each heading of your home page.`,
            updated: `${capital(how)} room between sections`,
          }
        : { text: 'No section of your home page has a heading.' }
    },
  },
  {
    like: ['Hide the “View all” links', 'Show the “View all” links again'],
    hears: ['hide|remove|delete|without|no|(show|bring)', /["“]?\b(?:view|see|show) all\b["”]?/i],
    beside: 'links?|buttons?|texts?|words?|back|beside|next|headings?|off|away|out|products|categories|sections?',
    async *fulfil(asked) {
      const showViewAll = Boolean(asked.said[0])
      const sections = homeSections(yield* designOf(asked))
      const spokenOf = sections.filter(({ title }) => title && asked.before.includes(`“${title}”`))
      const changed: string[] = []
      for (const section of spokenOf.length > 0 ? spokenOf : sections) {
        const data = yield* dataOf(asked, section.id)
        if (data.showViewAll !== !showViewAll) continue
        yield* asked.use('update_block', { blockId: section.id, data: { showViewAll } })
        changed.push(nameOf(section))
      }
      const names = new Intl.ListFormat('en').format(changed)
      return changed.length > 0
        ? {
            text: `The link “View all” ${showViewAll ? 'stands beside' : 'is gone from'} ${names}.`,
            updated: '“View all”',
          }
        : { text: `I found no “View all” on your home page that I can ${showViewAll ? 'show' : 'hide'}.` }
    },
  },
  {
    like: [
      'Add a section with my bestsellers',
      'Show the bestsellers on the home page',
      'Put my best sellers at the top of the home page',
    ],
    hears: ['best[- ]?sell(?:ers?|ing)(?: products| things| items)?'],
    beside: `show|move|(?:right |just )?(?:below|under) the banner|${PLACE}`,
    async *fulfil(asked) {
      const all = homeSections(yield* designOf(asked))
      const banner = BELOW_BANNER.test(asked.ownWords) ? all.findIndex(({ type }) => isKind(type, 'banner')) : -1
      const isFirst = banner === -1 && /\b(?:top|first)\b(?! page)/i.test(`${asked.words}. ${asked.ownWords}`)
      const there = firstCalled(all, 'bestsellers')
      if (there && !isFirst) return { text: '', comesTo: `Show the “${there.title}” section again` }
      if (there) yield* asked.use('move_block', { blockId: there.id, toPosition: topOf(all) })
      else {
        const position = isFirst ? topOf(all) : banner === -1 ? 2 : banner + 1
        yield* asked.use('add_block', { type: 'HandpickedProducts', position, data: BESTSELLERS })
      }
      return {
        text: isFirst
          ? 'Your home page begins with what sells best.'
          : `What sells best stands ${banner === -1 ? 'near the top of your home page' : 'right below the banner'}.`,
        updated: isFirst ? 'Bestsellers first' : 'Bestsellers',
      }
    },
  },
  {
    like: ['Let the banner fade in', 'The reviews should fade in slowly'],
    // Products come in card by card.
    hears: [`(?!products?\\b)${KIND}`, 'fade|appear|slide', 'in'],
    beside: `slowly|softly|gently|${PLACE}`,
    async *fulfil(asked) {
      const { section, called, isMany } = yield* sectionNamed(asked, asked.said[0] ?? '')
      const style = { animation: { type: 'fade', durationMs: 900 } }
      yield* asked.use('set_section_style', { blockId: section.id, style })
      return {
        text: `${capital(called)} ${isMany ? 'fade' : 'fades'} in as shoppers come to it.`,
        updated: 'Fading in',
      }
    },
  },
  {
    like: ['Make the categories round', 'Round category pictures', 'Make the categories square'],
    hears: ['(square)|round(?:er|ed)?(?: (?:bubbles|circles))?|bubbles|circles', 'categor(?:y|ies)'],
    beside: `pictures|images|${PLACE}`,
    async *fulfil(asked) {
      const grid = yield* sectionOf(asked, 'CategoryGrid')
      if (!grid) return absent('categories')
      const [isSquare] = asked.said
      yield* asked.use('update_block', { blockId: grid.id, data: { imageShape: isSquare ? 'square' : 'circle' } })
      const shape = isSquare ? 'square' : 'round'
      return { text: `Your categories show ${shape} pictures.`, updated: `${capital(shape)} categories` }
    },
  },
  {
    like: ['Hide the prices under the categories', 'Hide the New labels on the categories'],
    hears: ['(hide|remove|show|bring)', '(price|new label)s?', 'categories'],
    beside: `back|under|below|on|from|${PLACE}`,
    async *fulfil(asked) {
      const [verb = '', said = ''] = asked.said.map((one) => one.toLowerCase())
      const grid = yield* sectionOf(asked, 'CategoryGrid')
      if (!grid) return absent('categories')
      const isShown = /show|bring/.test(verb)
      const tileInfo = recordOr((yield* dataOf(asked, grid.id)).tileInfo)
      const [key, name] = said === 'price' ? ['price', 'prices'] : ['new', '“New” labels']
      const text = `Your categories ${isShown ? 'show' : 'do without'} ${name}.`
      if (Boolean(tileInfo[key]) === isShown) return { text, isSo: true }
      yield* asked.use('update_block', { blockId: grid.id, data: { tileInfo: { ...tileInfo, [key]: isShown } } })
      return { text, updated: `${capital(name)} on the categories` }
    },
  },
  {
    like: ['Add a footer with the name of my shop', 'Finish the home page with my name'],
    hears: ['footer|finish|end', 'name'],
    beside: 'home|page|large|big',
    async *fulfil({ use }) {
      const { openStoreId, stores } = yield* use('list_my_stores')
      const store = recordsIn(stores).find(({ id }) => id === openStoreId)
      const line = { type: 'Text', align: 'center', role: 'heading' }
      const children = [
        { ...line, text: textOr(store?.name), size: 34, letterSpacing: 2 },
        { ...line, text: 'Thank you for looking around.', size: 14, opacity: 0.7, role: 'body' },
      ]
      yield* use('add_layout_block', { screen: 'home', root: { type: 'Container', padding: 32, gap: 8, children } })
      return { text: 'Your home page ends with your name in large letters.', updated: 'Footer' }
    },
  },
  {
    like: ['Let it snow', 'Confetti on the banner'],
    hears: ['(snow|confetti|petals|(?<!\\bchange (?:the |my )?)stars)'],
    beside:
      'banner|home|page|back|only|(?:less|fewer|few|lighter|heavier|not (?:so|that|too) (?:much|many)|(?<!\\bno )more)|(?:snow)?flakes|of',
    fulfil: (asked) => letDrift(asked, asked.said[0]?.toLowerCase() ?? ''),
  },
  {
    like: ['Stop the snow', 'Remove the confetti'],
    hears: ['stop|remove|hide|no', '(snow(?: ?flakes)?)|confetti|petals|sparkles|light trail'],
    beside: 'more|banner|falling',
    async *fulfil(asked) {
      // "He says no, but I want snow", "haha, a bit less snow".
      const [kind = ''] = /snow|confetti|petals/i.exec(asked.ownWords) ?? []
      if (kind && (FEWER.test(asked.ownWords) || WANTS_SNOW.test(asked.ownWords)))
        return yield* letDrift(asked, kind.toLowerCase())
      const banner = homeSections(yield* designOf(asked)).find(({ type }) => isKind(type, 'banner'))
      const { sectionStyle } = banner ? yield* dataOf(asked, banner.id) : {}
      const isMoving = Boolean(recordOr(sectionStyle).effects)
      if (isMoving) yield* asked.use('set_section_style', { blockId: banner?.id, style: { effects: null } })
      const festive = recordOr(asked.done.set_festive_header)
      const header = asked.said[0] ? withoutSnow(festive) : undefined
      if (header) {
        yield* asked.use('set_festive_header', header)
        return { text: 'It has stopped snowing. The rest of the festive header stays.', updated: 'No snow' }
      }
      if (isMoving) return { text: 'Nothing moves over your banner any more.', updated: 'Calm banner' }
      return 'off' in festive || festive.particles === false
        ? { text: 'Nothing like that moves in your app now.' }
        : {
            text: 'Nothing moves over your banner. If something drifts at the top, it belongs to a festive header.',
            options: ['Remove the festive header'],
          }
    },
  },
  {
    like: ['Leave more room below the banner', 'Draw a thin line below the categories'],
    hears: ['(room|space|line) (?:below|under)', KIND],
    beside: 'leave|more|draw|thin',
    async *fulfil(asked) {
      const [gap = ''] = asked.said
      const name = (asked.said[1] ?? '').toLowerCase()
      const section = homeSections(yield* designOf(asked)).find(({ type }) => isKind(type, name))
      if (!section) return absent(name)
      const type = gap.toLowerCase() === 'line' ? 'Divider' : 'Spacer'
      yield* asked.use('add_block', { type, afterBlockId: section.id })
      return type === 'Divider'
        ? { text: `A thin line closes off the ${name}.`, updated: 'Line' }
        : { text: `There is more room below the ${name}.`, updated: 'Room' }
    },
  },
  {
    like: [
      'Add a slow gold light trail around my top banner, with a few sparkles, in my brand colours.',
      'A light trail around the banner',
    ],
    hears: ['light trail|lights?', '(banner)s?'],
    beside: `slow|gold|around|round|few|sparkles|colou?rs|brand|${PLACE}`,
    fulfil: (asked) =>
      decorate(
        asked,
        { border: { style: 'trail', colors: ['#f5c451'], width: 2 }, sparkles: true },
        { text: 'A slow golden light runs round your banner, with a few sparkles.', updated: 'Light round the banner' },
      ),
  },
  {
    like: ['Hang string lights around my products'],
    hears: ['string lights', KIND],
    beside: 'hang|around|round',
    fulfil: (asked) =>
      decorate(
        asked,
        { frame: { style: 'lights', motion: 'trail' } },
        { text: 'String lights glow around that section.', updated: 'String lights' },
      ),
  },
  {
    like: [
      'Put an animated frame around my categories section that suits my brand (string lights, a palace arch or gold filigree), and keep it clear of the words.',
      'A frame around the categories',
    ],
    hears: ['frame', '(categories)'],
    beside: `animated|around|round|suits|brand|string lights|palace arch|or gold filigree|keep it clear|words|${PLACE}`,
    fulfil: (asked) =>
      decorate(
        asked,
        { frame: { style: 'lights', motion: 'trail' } },
        { text: 'String lights run round your categories.', updated: 'Lights round the categories' },
      ),
  },
]

/** The sections that the merchant named, from the end: the phone follows each change, and comes to rest at the top. */
const headedSections = (design: JsonRecord) =>
  homeSections(design)
    .filter(({ title, titleKey, visible }) => title && titleKey !== 'text' && visible)
    .reverse()

const DRIFTING = { fewer: 6, usual: 14, more: 20 }
const LEAST_DRIFTING = 3
const WANTS_SNOW = /\b(?:i|we) (?:(?:do|still|really) )*want (?:(?:some|more|the) )*(?:snow|confetti|petals)\b/i
const FEWER = /\b(?:less|fewer|few|lighter|(?:not (?:so|that)|too) (?:much|many)|(?:only|just) a (?:little|bit))\b/i
const MORE = /\b(?:more|heavier)\b/i

/** Snow, petals and the like over the first banner. */
async function* letDrift(asked: Asked, kind: string): Fulfilment {
  const banner = homeSections(yield* designOf(asked)).find(({ type }) => isKind(type, 'banner'))
  if (!banner) return absent('banner')
  const { sectionStyle } = yield* dataOf(asked, banner.id)
  const { particles } = recordOr(recordOr(sectionStyle).effects)
  const now = numberOr(recordOr(particles).count, 0)
  const step = FEWER.test(asked.ownWords) ? 'fewer' : now > 0 && MORE.test(asked.ownWords) ? 'more' : 'usual'
  const festive = recordOr(asked.done.set_festive_header)
  if (kind === 'snow' && step === 'fewer' && now === 0 && withoutSnow(festive)) {
    yield* asked.use('set_festive_header', { ...festive, density: 'low' })
    return { text: 'Less snow falls in your festive header now.', updated: 'Less snow' }
  }
  const count = step === 'fewer' && now > 0 && now <= DRIFTING.fewer ? LEAST_DRIFTING : DRIFTING[step]
  yield* asked.use('set_section_style', {
    blockId: banner.id,
    style: { effects: { particles: { kind, count, speed: 'slow' } } },
  })
  if (step !== 'usual') {
    const [are, few, fewer] = kind.endsWith('s') ? ['are', 'a few', 'Fewer'] : ['is', 'a little', 'Less']
    return {
      text: `There ${are} ${step === 'fewer' ? `only ${few}` : 'more'} ${kind} over your banner now.`,
      updated: `${step === 'fewer' ? fewer : 'More'} ${kind}`,
    }
  }
  return {
    text: `${capital(kind)} ${kind.endsWith('s') ? 'drift' : 'drifts'} over your banner.`,
    updated: capital(kind),
  }
}

async function* reshapeBanner(asked: Asked, step: 1 | -1): Fulfilment {
  const banner = homeSections(yield* designOf(asked)).find(({ type }) => /^(BannerCarousel|ImageBanner)$/.test(type))
  return banner ? yield* reshape(asked, banner, step, 'your banner') : absent('banner')
}

/** A banner, or another picture of the home page. */
export async function* reshape(asked: Asked, { id }: Section, step: 1 | -1, called: string): Fulfilment {
  const name = capital(called)
  const isBanner = called === 'your banner'
  const { aspectRatio, fullWidth } = yield* dataOf(asked, id)
  const shape = SHAPES.indexOf(textOr(aspectRatio))
  const isUsual = shape === -1 || shape === USUAL
  // In the middle between flat and tall it grows in width: nothing of its picture is cut off. The way back is the same.
  if ((fullWidth === true) !== step > 0 && (isUsual || shape > USUAL === step > 0)) {
    yield* asked.use('update_block', { blockId: id, data: { fullWidth: step > 0 } })
    return {
      text: `${name} ${step > 0 ? 'fills the whole width now' : 'is smaller, with room on both sides'}.`,
      updated: isBanner ? `${step > 0 ? 'Larger' : 'Smaller'} banner` : `Size of ${called}`,
      options: [step > 0 ? 'Bigger product pictures' : 'Make the categories bigger'],
    }
  }
  const next = SHAPES[(shape === -1 ? USUAL : shape) + step]
  if (!next) return { text: `${name} is as ${step > 0 ? 'tall' : 'flat'} as it can be.` }
  yield* asked.use('update_block', { blockId: id, data: { aspectRatio: next } })
  return {
    text: `${name} is ${step > 0 ? 'taller now. Where its picture is wider, the sides are cut off' : 'flatter, so shoppers see your products sooner'}.`,
    updated: isBanner ? `${step > 0 ? 'Taller' : 'Flatter'} banner` : `Size of ${called}`,
    options: isBanner ? ['Colour my app after my banner'] : [],
  }
}

async function* decorate(asked: Asked, effects: JsonRecord, reply: Reply): Fulfilment {
  const { section } = yield* sectionNamed(asked, asked.said[0] ?? '')
  yield* asked.use('set_section_style', { blockId: section.id, style: { effects, padding: 14 } })
  return reply
}
