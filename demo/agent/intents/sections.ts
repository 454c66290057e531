/*
 * Turns messages about the look and content of the home page into tool calls that style, resize or
 * add blocks. The intents read their choices from optional captures, where a missing capture
 * stands for the other or usual case, such as taller instead of flatter. Most of the work happens
 * inside their own fulfil generators, while styleHeadedSections, addParticles and resizeBanner
 * hold the longer steps. Sections are found through the current design, and the replies are built
 * from what was found and changed. A request for bestsellers that are there already is passed on
 * as a new message about moving or showing them.
 */
import { type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import {
  capitalize,
  designOf,
  findSectionByType,
  findTopBanner,
  getHomeSections,
  getPositionBelowAnnouncements,
  listed,
  loadOpenStore,
  loadSectionSettings,
  type Section,
} from './design'
import { removeSnow } from './festivals'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'
import {
  findNamedSection,
  findSectionByName,
  getHomeSectionName,
  isSectionKind,
  missingSectionReply,
  SECTION_KIND_CAPTURE,
} from './section-names'

/**
 * Unlike the list of the same name in section-places.ts, this one leaves out “line”, which is a
 * capture of its own in the intent for more room below a section.
 */
const HOME_PAGE_WORDS = 'home|page|section|top|main|first|bar'

/** The aspect ratios of a banner, from flat to tall. */
const BANNER_RATIOS = ['4:1', '3:1', '2:1', '16:9', '4:3', '1:1']
/**
 * Has two uses in resizeBanner: it is the starting point if no known ratio is saved, and it
 * divides the flatter ratios before it from the taller ones after it.
 */
const DEFAULT_RATIO_INDEX = BANNER_RATIOS.indexOf('2:1')

/** Intents for adding sections to the home page and changing their look. */
export const sectionIntents: Intent[] = [
  {
    examples: ['Make the home banner bigger', 'A taller banner', 'Make the banner smaller', 'A flatter banner'],
    requiredPatterns: ['big(?:ger)?|larger?|tall(?:er)?|high(?:er)?|(small(?:er)?|flat(?:ter)?|lower)', 'banners?'],
    beside: HOME_PAGE_WORDS,
    // The capture is set for words like “smaller” or “flatter” and gives the step -1, towards the
    // flat end of BANNER_RATIOS. The name “your banner” must stay as it is, as resizeBanner
    // recognises banners by it.
    async *fulfil(context) {
      const banner = findTopBanner(yield* designOf(context))
      return banner
        ? yield* resizeBanner(context, banner, context.captures[0] ? -1 : 1, 'your banner')
        : missingSectionReply('banner')
    },
  },
  {
    examples: [
      'Centre the headings on the home page',
      'The titles should be in the middle',
      'Headings on the left again',
    ],
    requiredPatterns: ['headings?|titles?', 'cent(?:re|er)(?:ed|d)?|middle|(left)'],
    beside: `align(?:ed)?|again|back|sections?|${HOME_PAGE_WORDS}`,
    async *fulfil(context) {
      const [isLeft] = context.captures
      const where = isLeft ? 'on the left' : 'in the middle'
      // The condition does the styling itself and tells whether there was a heading to style, so
      // the reply can't claim a change that didn't happen.
      return (yield* styleHeadedSections(context, { titleStyle: { textAlign: isLeft ? 'left' : 'center' } }))
        ? { text: `The headings of your home page stand ${where}.`, updated: `Headings ${where}` }
        : NO_HEADING_REPLY
    },
  },
  {
    examples: ['More room between the sections', 'Less space between the sections'],
    requiredPatterns: [
      '(?:(less|smaller)|more|bigger) (?:white |empty )?(?:room|space|distance)',
      'between',
      'sections|parts',
    ],
    beside: HOME_PAGE_WORDS,
    async *fulfil(context) {
      const how = context.captures[0] ? 'less' : 'more'
      // Sends a fixed margin, not a step. Asking for more room twice sends 16 both times, and
      // “less” afterwards sends -10.
      return (yield* styleHeadedSections(context, { marginTop: how === 'less' ? -10 : 16 }))
        ? {
            text: `There is ${how} room above each heading of your home page.`,
            updated: `${capitalize(how)} room between sections`,
          }
        : NO_HEADING_REPLY
    },
  },
  {
    examples: ['Hide the “View all” links', 'Show the “View all” links again'],
    requiredPatterns: ['hide|remove|without|no|(show|bring)', /["“]?\b(?:view|see|show) all\b["”]?/i],
    beside: 'links?|buttons?|back',
    async *fulfil(context) {
      // Words like “show” or “bring” are captured and mean true. “Hide”, “remove”, “without” and
      // “no” aren't, and mean false.
      const showViewAll = Boolean(context.captures[0])
      const changedNames: string[] = []
      for (const section of getHomeSections(yield* designOf(context))) {
        // Goes on just for a section whose saved value is the exact opposite of the wish. When
        // hiding, that is true, so a section without this setting has undefined there and is
        // skipped, as it has no such link to change.
        if ((yield* loadSectionSettings(context, section.id)).showViewAll !== !showViewAll) continue
        yield* context.callTool('update_block', { blockId: section.id, data: { showViewAll } })
        changedNames.push(getHomeSectionName(section))
      }
      const text = `The link “View all” ${showViewAll ? 'stands beside' : 'is gone from'} ${listed(changedNames)}.`
      // Without a changed section the list in the text would be empty, so the merchant hears that
      // nothing had to be done.
      return changedNames.length > 0
        ? { text, updated: '“View all”' }
        : { text: 'That is so already.', isAlreadyDone: true }
    },
  },
  {
    examples: [
      'Add a section with my bestsellers',
      'Show the bestsellers on the home page',
      'Put my best sellers at the top of the home page',
    ],
    requiredPatterns: ['best[- ]?sell(?:ers?|ing)(?: products| things| items)?'],
    beside: `show|move|${HOME_PAGE_WORDS}`,
    async *fulfil(context) {
      const sections = getHomeSections(yield* designOf(context))
      // “Top” and “first” ask for the first place, but not in “first page” or “top page”, where
      // they describe the page itself.
      const isFirst = /\b(?:top|first)\b(?! page)/i.test(context.words)
      const existing = findSectionByName(sections, 'bestsellers')
      // Avoids a second section of bestsellers. The new message is worded like the examples for
      // moving or showing a section, and names the section by its own title, which may differ from
      // what the merchant wrote.
      if (existing)
        return {
          text: '',
          redirectsTo: `${isFirst ? 'Move' : 'Show'} the “${existing.title}” section ${isFirst ? 'to the top' : 'again'}`,
        }
      const data = { title: 'Bestsellers', columns: 2 }
      // Without a wish for the top, the section gets the fixed position 2. At the top it still
      // stays below the announcements.
      yield* context.callTool('add_block', {
        type: 'HandpickedProducts',
        position: isFirst ? getPositionBelowAnnouncements(sections) : 2,
        data,
      })
      return {
        text: isFirst
          ? 'Your home page begins with what sells best.'
          : 'What sells best stands near the top of your home page.',
        updated: 'Bestsellers',
      }
    },
  },
  {
    examples: ['Let the banner fade in', 'The reviews should fade in slowly'],
    // Doesn't match products, which have an animation of their own for each card.
    requiredPatterns: [`(?!products?\\b)${SECTION_KIND_CAPTURE}`, 'fade|appear|slide', 'in'],
    beside: `slowly|softly|gently|${HOME_PAGE_WORDS}`,
    async *fulfil(context) {
      const { section, displayName, isPlural } = yield* findNamedSection(context, context.captures[0] ?? '')
      // The verb isn't captured, so “fade”, “appear” and “slide” lead to the same fade of 900
      // milliseconds.
      const style = { animation: { type: 'fade', durationMs: 900 } }
      yield* context.callTool('set_section_style', { blockId: section.id, style })
      return {
        text: `${capitalize(displayName)} ${isPlural ? 'fade' : 'fades'} in as shoppers come to ${isPlural ? 'them' : 'it'}.`,
        updated: 'Fading in',
      }
    },
  },
  {
    examples: ['Make the categories round', 'Round category pictures', 'Make the categories square'],
    requiredPatterns: ['(square)|round(?:er|ed)?(?: (?:bubbles|circles))?|bubbles|circles', 'categor(?:y|ies)'],
    beside: `pictures|images|${HOME_PAGE_WORDS}`,
    async *fulfil(context) {
      const grid = yield* findSectionByType(context, 'CategoryGrid')
      if (!grid) return missingSectionReply('categories')
      // Just “square” is captured. “Round”, “bubbles” and “circles” leave this undefined and give
      // circles.
      const [isSquare] = context.captures
      yield* context.callTool('update_block', {
        blockId: grid.id,
        data: { imageShape: isSquare ? 'square' : 'circle' },
      })
      const shape = isSquare ? 'square' : 'round'
      return { text: `Your categories show ${shape} pictures.`, updated: `${capitalize(shape)} categories` }
    },
  },
  {
    examples: ['Add a footer with the name of my shop', 'Finish the home page with my name'],
    requiredPatterns: ['footer|finish|end', 'name'],
    beside: 'home|page|large|big',
    async *fulfil(context) {
      const store = yield* loadOpenStore(context)
      const line = { type: 'Text', align: 'center', role: 'heading' }
      // The shared properties are spread first, so that the second line can replace the role
      // “heading” with “body”. The other way round, both lines would be headings.
      const children = [
        { ...line, text: stringOrEmpty(store?.name), size: 34, letterSpacing: 2 },
        { ...line, text: 'Thank you for looking around.', size: 14, opacity: 0.7, role: 'body' },
      ]
      // Adds one container that holds both lines, so they form a single block. No position is
      // sent, and the reply relies on the block being placed last.
      yield* context.callTool('add_layout_block', {
        screen: 'home',
        root: { type: 'Container', padding: 32, gap: 8, children },
      })
      return { text: 'Your home page ends with your name in large letters.', updated: 'Footer' }
    },
  },
  {
    examples: ['Let it snow', 'Confetti on the banner', 'Less snow', 'More confetti'],
    requiredPatterns: ['(snow|confetti|petals|(?<!\\bchange (?:the |my )?)stars)'],
    beside:
      'banner|home|page|back|only|less|fewer|few|lighter|heavier|not (?:so|that|too) (?:much|many)|(?<!\\bno )more|(?:snow)?flakes|of',
    // Lower case matters here, as the word is sent on as the kind of particle and also stands in
    // the middle of sentences in the replies.
    fulfil: (context) => addParticles(context, context.captures[0]?.toLowerCase() ?? ''),
  },
  {
    examples: ['Stop the snow', 'Remove the confetti'],
    requiredPatterns: ['stop|remove|hide|no', '(snow(?: ?flakes)?)|confetti|petals|sparkles|light trail'],
    beside: 'more|banner|falling',
    async *fulfil(context) {
      const banner = getHomeSections(yield* designOf(context)).find(({ type }) => isSectionKind(type, 'banner'))
      // Without a banner the settings are an empty object, so hasEffects is false and the call
      // below isn't made with an undefined id.
      const { sectionStyle } = banner ? yield* loadSectionSettings(context, banner.id) : {}
      const hasEffects = Boolean(recordOrEmpty(sectionStyle).effects)
      // Clears the whole effects entry, whichever effect the merchant named. A frame or light
      // trail set by the intent further down goes too, as it is kept in the same entry.
      if (hasEffects) yield* context.callTool('set_section_style', { blockId: banner?.id, style: { effects: null } })
      // Snow can also fall in the festive header, so that is looked at as well, but just if the
      // message says snow. Stopping confetti leaves the header alone.
      const header = context.captures[0] ? removeSnow(recordOrEmpty(context.done.set_festive_header)) : undefined
      // Snow may be stopped in both places by one message. The reply then speaks of the header,
      // whether or not the banner had effects too.
      if (header) {
        yield* context.callTool('set_festive_header', header)
        return { text: 'It has stopped snowing. The rest of the festive header stays.', updated: 'No snow' }
      }
      // If the banner had no effects, the merchant may still see something moving, so the reply
      // points to the header and offers to remove it.
      return hasEffects
        ? { text: 'Nothing moves over your banner any more.', updated: 'Calm banner' }
        : {
            text: 'Nothing moves over your banner. If something drifts at the top, it belongs to a festive header.',
            options: ['Remove the festive header'],
          }
    },
  },
  {
    examples: ['Leave more room below the banner', 'Draw a thin line below the categories'],
    requiredPatterns: ['(?:room|space|(line)) (?:below|under)', SECTION_KIND_CAPTURE],
    beside: 'leave|more|draw|thin',
    async *fulfil(context) {
      const [isLine, sectionName = ''] = context.captures
      const { section, displayName } = yield* findNamedSection(context, sectionName)
      // Passes the id of the section above instead of an index, so hidden sections needn't be
      // counted here.
      yield* context.callTool('add_block', { type: isLine ? 'Divider' : 'Spacer', afterBlockId: section.id })
      return isLine
        ? { text: `A thin line closes off ${displayName}.`, updated: 'Line' }
        : { text: `There is more room below ${displayName}.`, updated: 'Room' }
    },
  },
  {
    examples: [
      'Add a slow gold light trail around my top banner, with a few sparkles, in my brand colours.',
      'Put an animated frame around my categories section that suits my brand (string lights, a palace arch or gold filigree), and keep it clear of the words.',
      'A light trail around the banner',
      'A frame around the categories',
      'Hang string lights around my products',
    ],
    requiredPatterns: [
      '(light trail|lights?(?= (?:around|round) (?:the|my) banner))|frame(?=.* categories)|string lights',
      SECTION_KIND_CAPTURE,
    ],
    beside: `hang|slow|gold|around|round|few|sparkles|colou?rs|brand|animated|suits|string lights|palace arch|or gold filigree|keep it clear|words|${HOME_PAGE_WORDS}`,
    async *fulfil(context) {
      // Set for a light trail, and for “lights around the banner”. A frame or string lights leave
      // it undefined and lead to the frame of lights, so “Hang string lights around my products”
      // gives the frame.
      const [isTrail, sectionName = ''] = context.captures
      const { section, displayName } = yield* findNamedSection(context, sectionName)
      const effects = isTrail
        ? { border: { style: 'trail', colors: ['#f5c451'], width: 2 }, sparkles: true }
        : { frame: { style: 'lights', motion: 'trail' } }
      // The padding goes along with both effects and leaves room between the glowing edge and the
      // content.
      yield* context.callTool('set_section_style', { blockId: section.id, style: { effects, padding: 14 } })
      return isTrail
        ? {
            text: `A slow golden light runs round ${displayName}, with a few sparkles.`,
            updated: `Light round ${displayName}`,
          }
        : { text: `String lights glow around ${displayName}.`, updated: `Lights round ${displayName}` }
    },
  },
]

/**
 * Stands below the intents that use it. That works because their generators read it when they run,
 * after the module has loaded. Reading it while the list is being built would throw.
 */
const NO_HEADING_REPLY: Reply = { text: 'No section of your home page has a heading.' }

/** Styles all sections with a heading, the last one first: the phone scrolls to each change, and so ends at the top. */
async function* styleHeadedSections(context: IntentContext, style: JsonRecord) {
  // Leaves out hidden sections, those with an empty title, and those whose title is kept under the
  // key “text”, which doesn't count as a heading here.
  const headedSections = getHomeSections(yield* designOf(context)).filter(
    ({ title, titleKey, visible }) => title && titleKey !== 'text' && visible,
  )
  // Reversing in place is harmless, as filter has just made a new array and the design's own list
  // keeps its order.
  for (const { id } of headedSections.reverse()) yield* context.callTool('set_section_style', { blockId: id, style })
  // False means that nothing was styled. Callers then answer with NO_HEADING_REPLY.
  return headedSections.length > 0
}

/**
 * Numbers of particles to send, not changes to the present number. “More snow” sends 20 each time,
 * so repeating it doesn't add to the snow.
 */
const PARTICLE_COUNTS = { fewer: 5, usual: 14, more: 20 }
const FEWER_PATTERN =
  /\b(?:less|fewer|few|lighter|(?:not (?:so|that)|too) (?:much|many)|(?:only|just) a (?:little|bit))\b/i
const MORE_PATTERN = /\b(?:more|heavier)\b/i

/**
 * Tests for fewer first, as such a wish can contain “more” too: “no more than a few petals”
 * matches both patterns and must give 5, not 20.
 */
function getParticleAmount(message: string): keyof typeof PARTICLE_COUNTS {
  if (FEWER_PATTERN.test(message)) return 'fewer'
  return MORE_PATTERN.test(message) ? 'more' : 'usual'
}

/** Lets snow, confetti or petals fall over the first banner. */
async function* addParticles(context: IntentContext, kind: string): Fulfilment {
  // Takes the first section of a banner kind in page order. The intent that stops the snow finds
  // its banner in the same way, so both work on the same section.
  const banner = getHomeSections(yield* designOf(context)).find(({ type }) => isSectionKind(type, 'banner'))
  if (!banner) return missingSectionReply('banner')
  const amount = getParticleAmount(context.ownWords)
  const particles = { kind, count: PARTICLE_COUNTS[amount], speed: 'slow' }
  yield* context.callTool('set_section_style', { blockId: banner.id, style: { effects: { particles } } })
  // Chooses the grammar by the last letter. “Petals” and “stars” get “drift”, “are” and “a few”,
  // while “snow” and “confetti” get “drifts”, “is” and “a little”. “Less snow” is thus answered
  // with “There is only a little snow over your banner now.”
  const [drift, are, few, fewer] = kind.endsWith('s')
    ? ['drift', 'are', 'a few', 'Fewer']
    : ['drifts', 'is', 'a little', 'Less']
  return amount === 'usual'
    ? { text: `${capitalize(kind)} ${drift} over your banner.`, updated: capitalize(kind) }
    : {
        text: `There ${are} ${amount === 'fewer' ? `only ${few}` : 'more'} ${kind} over your banner now.`,
        updated: `${amount === 'fewer' ? fewer : 'More'} ${kind}`,
      }
}

/** Makes a banner, or another picture on the home page, larger or smaller. */
export async function* resizeBanner(
  context: IntentContext,
  { id }: Section,
  step: 1 | -1,
  displayName: string,
): Fulfilment {
  const name = capitalize(displayName)
  // Other pictures are resized in the same way, but get a neutral entry in the history and no
  // offer to colour the app after them.
  const isBanner = displayName === 'your banner'
  const { aspectRatio, fullWidth } = yield* loadSectionSettings(context, id)
  // A missing ratio, or one that isn't in the list, gives -1. Used as it is, that would make a
  // step up land on 4:1, the flattest of them, so 2:1 takes its place.
  const savedIndex = BANNER_RATIOS.indexOf(stringOrEmpty(aspectRatio))
  const ratioIndex = savedIndex === -1 ? DEFAULT_RATIO_INDEX : savedIndex
  // A missing fullWidth counts as not full. The banner can then be widened, but not narrowed, so
  // “smaller” goes straight to a flatter ratio.
  const canChangeWidth = step > 0 ? fullWidth !== true : fullWidth === true
  // Starting from a narrow 2:1 banner, “bigger” fills the width, and “bigger” again gives 16:9.
  // “Smaller” then finds index 3 above 2 and goes back to 2:1 first, and the next “smaller” gives
  // up the full width. The steps are thus undone in reverse order.
  const isOppositeRatio = step > 0 ? ratioIndex < DEFAULT_RATIO_INDEX : ratioIndex > DEFAULT_RATIO_INDEX
  // Changes the width if possible, as a taller or flatter banner cuts off a part of its picture. If the merchant has
  // changed the height in the opposite direction before, reverts that first.
  if (canChangeWidth && !isOppositeRatio) {
    yield* context.callTool('update_block', { blockId: id, data: { fullWidth: step > 0 } })
    return {
      text: `${name} ${step > 0 ? 'fills the whole width now' : 'is smaller, with room on both sides'}.`,
      updated: isBanner ? `${step > 0 ? 'Larger' : 'Smaller'} banner` : `Size of ${displayName}`,
      options: [step > 0 ? 'Bigger product pictures' : 'Make the categories bigger'],
    }
  }
  // Beyond either end of the list this is undefined: at index 5 a step up looks for 6, and at
  // index 0 a step down looks for -1. The reply then says that the limit is reached, and nothing
  // is sent.
  const newRatio = BANNER_RATIOS[ratioIndex + step]
  if (!newRatio) return { text: `${name} is as ${step > 0 ? 'tall' : 'flat'} as it can be.` }
  yield* context.callTool('update_block', { blockId: id, data: { aspectRatio: newRatio } })
  return {
    text: `${name} is ${step > 0 ? 'taller now. Where its picture is wider, the sides are cut off' : 'flatter, so shoppers see your products sooner'}.`,
    updated: isBanner ? `${step > 0 ? 'Taller' : 'Flatter'} banner` : `Size of ${displayName}`,
    options: isBanner ? ['Colour my app after my banner'] : [],
  }
}
