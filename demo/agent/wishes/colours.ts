import { contrast } from '#shared/colors'
import { own, recordOr, textOr } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import {
  ANY_COLOUR_SAID,
  COLOUR,
  COLOUR_NAME,
  darkerShades,
  firstReadable,
  hexOf,
  inWords,
  isBackgroundColour,
  isColourNamed,
  isNeon,
  shadeFor,
  softer,
  stronger,
} from './colour-names'
import { capital, designOf } from './design'
import {
  applyPalette,
  changeColours,
  colourOnlyButtons,
  keyOf,
  layPages,
  notAmong,
  paletteFor,
  replaceColour,
  setDarkBackground,
  setPagesBackground,
  shadeName,
  shadeRemark,
  shineOnBlack,
  softenDark,
  tint,
} from './painting'
import type { Fulfilment, Wish, WishContext } from './wish'

const EVERYWHERE = 'mode|theme|colou?rs?|everything|everywhere|all|every|whole|pages?'
const IN_MAIN_COLOUR = 'all|everything|whole|buttons?|links?|main|brand|colou?rs?'
const PART_PATTERN = /\b(?:buttons?|links?|colou?rs?|accents?)\b/i

/** The primary and accent colours for a mood. */
const MOOD_COLOURS: Readonly<Record<string, readonly [string, string]>> = {
  calm: ['sage', 'terracotta'],
  warm: ['terracotta', 'gold'],
  playful: ['coral', 'turquoise'],
  fresh: ['emerald', 'amber'],
  romantic: ['rose', 'plum'],
  strong: ['navy', 'amber'],
  cool: ['teal', 'indigo'],
}

const SHADE_CHANGES = {
  darker: (color: string) => mixHex(color, '#000000', 0.15),
  lighter: (color: string) => mixHex(color, '#ffffff', 0.15),
  stronger,
  softer,
}

/** Intents for the colours of the whole app. */
export const colourWishes: Wish[] = [
  {
    like: ['Make it dark', 'Dark mode', 'Can you make my app darker?', 'I want a dark background on all pages'],
    // Doesn't match "a little darker", which is not a request for dark mode.
    hears: [`(?<!^is .*|\\b(?:little|bit|touch) .*|\\b${COLOUR_NAME} )dark(?:er)?|black background`],
    beside: `background|${EVERYWHERE}`,
    goesFirst: true,
    async *fulfil(context) {
      yield* applyPalette(context, yield* paletteFor('dark', context))
      return {
        text: 'Your app is dark now, on every page.',
        updated: 'Dark colours',
        options: ['Make it light again', 'Add a countdown'],
      }
    },
  },
  {
    like: ['Make it light again', 'Light mode', 'Make the app brighter'],
    hears: ['(?<!^is .*|\\b(?:little|bit|touch) .*)(?:light|bright)(?:er)?'],
    beside: `back|${EVERYWHERE}`,
    goesFirst: true,
    async *fulfil(context) {
      const { background } = recordOr((yield* designOf(context)).colors)
      if (themeMode(background) === 'light')
        return {
          text: 'Your app is light, and stays so. What is too dark?',
          options: ['Make the background white', 'Lighter buttons', 'Make the text lighter'],
        }
      yield* applyPalette(context, yield* paletteFor('light', context))
      return {
        text: 'Your app is light now, on every page.',
        updated: 'Light colours',
        options: ['Make it dark', 'Add a countdown'],
      }
    },
  },
  {
    like: ['Make the buttons green', 'Green (#15803d)', 'Change my main colour to #0f766e', 'Make my whole app beige'],
    // Doesn't match "change the orange", which asks for another colour.
    hears: [`(?<!\\b(?:change|replace|lose) (?:the|this|that) )${ANY_COLOUR_SAID}`],
    beside: IN_MAIN_COLOUR,
    fulfil: colourMain,
  },
  {
    like: ['Make only the buttons orange'],
    hears: [COLOUR, 'only the buttons'],
    fulfil: colourOnlyButtons,
  },
  {
    like: ['Make the accents dark green', 'Orange accents'],
    hears: [COLOUR, 'accents?'],
    beside: 'colou?rs?',
    async *fulfil(context) {
      const [colour = ''] = context.said
      const { accent } = yield* changeColours(context, { accent: colour })
      return {
        text: `The accents, such as labels and reduced prices, are ${shadeName(colour, accent)} now.${shadeRemark(colour, accent)}`,
        updated: `Accents ${inWords(colour)}`,
      }
    },
  },
  {
    like: ['Another accent colour'],
    hears: ['accents?'],
    beside: 'colou?rs?|another',
    answer: {
      text: 'Which colour shall the accents have?',
      options: ['Orange accents', 'Make the accents plum'],
      completes: 'Make the accents …',
    },
  },
  {
    like: ['Change the colours to teal and gold', 'Purple and gold', 'Use navy with coral', 'Green and cream'],
    hears: [`${ANY_COLOUR_SAID} (?:and|with) ${ANY_COLOUR_SAID}`],
    beside: IN_MAIN_COLOUR,
    fulfil: colourInTwo,
  },
  {
    like: ['Change the green to terracotta', 'Use terracotta instead of green', 'Change the white to beige'],
    hears: [
      `(?:change|turn|replace) (?:the |my )?${ANY_COLOUR_SAID} (?:to|into|by|with) ${ANY_COLOUR_SAID}|${ANY_COLOUR_SAID} instead of (?:the |my )?${ANY_COLOUR_SAID}`,
    ],
    async *fulfil(context) {
      const [from = '', to = '', wanted = '', unwanted = ''] = context.said
      const [old, next] = [from || unwanted, to || wanted]
      // Changes the background instead, as the app uses such light colours only there.
      return isBackgroundColour(old) || isBackgroundColour(next)
        ? { text: '', comesTo: `Make the background ${next}` }
        : yield* replaceColour(context, old, next)
    },
  },
  {
    like: ['Another colour than the orange', 'Another colour than the white'],
    hears: [`another colour than the ${ANY_COLOUR_SAID}`],
    async *fulfil(context) {
      const [old = ''] = context.said
      if (isBackgroundColour(old)) return { text: '', comesTo: 'Change the background' }
      if (!keyOf(recordOr((yield* designOf(context)).colors), old)) return { text: '', comesTo: 'Change the colours' }
      const others = ['terracotta', 'navy', 'plum', 'green'].filter((name) => !isColourNamed(hexOf(name), old))
      return {
        text: `What shall take the place of the ${old.toLowerCase()}?`,
        options: others.slice(0, 3).map((name) => `Change the ${old} to ${name}`),
        completes: `Change the ${old} to …`,
      }
    },
  },
  {
    like: ['Change the colours', 'Another colour for the buttons'],
    hears: ['colou?rs?'],
    beside: 'other|another|different|new|main|brand|buttons?',
    answer: {
      text: 'Which colour would you like for your buttons and links?',
      options: ['Green', 'Terracotta', 'Navy', 'Plum'].map((name) => `${name} (${hexOf(name)})`),
      completes: 'Make the buttons …',
    },
  },
  {
    like: ['Find colours that feel calm and natural', 'I want warm colours', 'Playful colours', 'A romantic mood'],
    hears: [`(${Object.keys(MOOD_COLOURS).join('|')})`, 'colou?rs|mood'],
    beside: 'find|feel|natural',
    async *fulfil(context) {
      const mood = context.said[0]?.toLowerCase() ?? ''
      const [primary = '', accent = ''] = own(MOOD_COLOURS, mood) ?? []
      yield* changeColours(context, { primary, accent })
      return { text: `${capital(primary)} and ${accent} feel ${mood} together.`, updated: `${capital(mood)} colours` }
    },
  },
  {
    like: ['Make the buttons a little darker', 'Lighter buttons', 'Make the green stronger', 'Make the green softer'],
    hears: [`(?:the |my )${COLOUR}|buttons`, `(${Object.keys(SHADE_CHANGES).join('|')})`],
    fulfil: shade,
  },
  {
    like: ['Make the text black', 'Make the text darker', 'Make the text lighter'],
    hears: [`(dark|light)er|${ANY_COLOUR_SAID}`, 'texts?|letters'],
    beside: 'all|colou?r',
    fulfil: colourText,
  },
  {
    like: ['Make the background green', 'A soft blue background', 'White background'],
    hears: [ANY_COLOUR_SAID, 'background'],
    beside: 'soft|pages?|colou?r',
    goesFirst: true,
    async *fulfil(context) {
      const colour = context.said[0]?.toLowerCase() ?? ''
      if (colour === 'black') return { text: '', comesTo: 'Make it dark' }
      const isDark = /^(?:dark|deep)\b/.test(colour) || (colour.startsWith('#') && themeMode(colour) === 'dark')
      if (isDark) return yield* setDarkBackground(context, colour)
      yield* setPagesBackground(context, tint(colour))
      const called = isBackgroundColour(colour) ? `a ${colour}` : `a soft ${colour.replace(/^soft /, '')}`
      return {
        text: `Your pages have ${colour.startsWith('#') ? 'that colour as their' : called} background now.`,
        updated: `Background ${colour}`,
        options: ['Make it dark'],
      }
    },
  },
  {
    like: ['Make the background a little darker', 'A lighter background'],
    hears: ['(dark|light)er', 'background'],
    fulfil: shadeBackground,
  },
  {
    like: ['A gradient background', 'A soft gradient behind my pages'],
    hears: ['gradient', 'background|pages'],
    beside: 'soft|behind',
    async *fulfil(context) {
      const { background, primary } = recordOr((yield* designOf(context)).colors)
      const page = textOr(background) || '#ffffff'
      const stops = [
        { color: mixHex(page, textOr(primary) || '#3451b2', 0.14), at: 0 },
        { color: page, at: 1 },
      ]
      yield* context.use('set_background', {
        scope: 'app',
        background: { type: 'gradient', gradient: { angle: 180, stops } },
      })
      return { text: 'Your pages fade softly from your main colour into their own.', updated: 'Gradient background' }
    },
  },
  {
    like: ['Change the background', 'Another background colour'],
    hears: ['background'],
    beside: 'another|colou?r',
    answer: {
      text: 'Which background would you like?',
      options: [...['green', 'pink', 'blue'].map((name) => `Make the background ${name}`), 'Make it dark'],
      completes: 'Make the background …',
    },
  },
]

async function* colourMain(context: WishContext): Fulfilment {
  const [colour = ''] = context.said
  // Changes the whole app if the message names no part: "make it black".
  if (!PART_PATTERN.test(context.words)) {
    if (/^black$/i.test(colour)) return { text: '', comesTo: 'Make it dark' }
    if (isBackgroundColour(colour)) return { text: '', comesTo: `Make the background ${colour}` }
  }
  const { background } = recordOr((yield* designOf(context)).colors)
  if (isBackgroundColour(colour) && themeMode(background) !== 'dark')
    return {
      text: `${capital(colour.toLowerCase())} buttons would be lost on your light pages. Outlined ones come close:`,
      options: ['Outlined buttons', 'Make it dark'],
    }
  const { primary } = yield* changeColours(context, { primary: colour })
  const name = shadeName(colour, primary)
  return {
    text: `Buttons and links are ${name} now, and what else has your main colour.${shadeRemark(colour, primary)}`,
    updated: `Primary colour ${colour.toLowerCase()}`,
    options: [
      name !== inWords(colour)
        ? `Change the colours to black and ${colour.toLowerCase()}`
        : /\bbuttons\b/i.test(context.words)
          ? `Make only the buttons ${colour}`
          : 'Make it dark',
    ],
  }
}

async function* colourInTwo(context: WishContext): Fulfilment {
  const colours = context.said.map((colour) => colour.toLowerCase())
  // Makes the whole app black for "black and gold", and always for neon colours, which are only visible on black.
  const shining = colours.includes('black') ? colours.find((colour) => colour !== 'black') : undefined
  if (shining && (isNeon(shining) || !PART_PATTERN.test(context.ownWords))) return yield* shineOnBlack(context, shining)
  const paper = colours.find(isBackgroundColour)
  const [primary = '', accent] = colours.filter((colour) => colour !== paper)
  if (paper) yield* setPagesBackground(context, hexOf(paper))
  const painted = yield* changeColours(context, { primary, ...(accent && { accent }) })
  return {
    text: `Buttons and links are ${inWords(primary)} now, ${paper ? `on ${paper} pages` : `with ${accent} for the accents`}.${shadeRemark(primary, painted.primary) || (accent ? shadeRemark(accent, painted.accent) : '')}`,
    updated: `Colours ${inWords(primary)} and ${paper ?? accent}`,
    options: ['Make it dark'],
  }
}

/** Makes one of the app's colours darker, lighter, stronger or softer. */
async function* shade(context: WishContext): Fulfilment {
  const [colour = '', said = ''] = context.said.map((one) => one.toLowerCase())
  const how = said as keyof typeof SHADE_CHANGES
  const colors = recordOr((yield* designOf(context)).colors)
  const key = colour ? keyOf(colors, colour) : 'primary'
  if (!key) return notAmong(colour)
  const mode = themeMode(colors.background) === 'dark' ? 'dark' : 'light'
  const now = textOr(colors[key]) || '#3451b2'
  const wanted = SHADE_CHANGES[how](now)
  const next = firstReadable(mode, how === 'softer' && mode === 'light' ? darkerShades(wanted) : [wanted])
  const what = colour ? `What is ${colour} is` : 'Buttons and links are'
  if (!next || next === now || shadeFor(mode, next) !== next)
    return {
      text: `Any ${how}, and it would be lost on the page.`,
      options: [colour ? `Another colour than the ${colour}` : 'Another colour for the buttons'],
    }
  yield* changeColours(context, { [key]: next })
  return {
    text: `${what} ${/dark|light/.test(how) ? 'a little ' : ''}${how} now.`,
    updated: `${capital(how)} ${colour || 'buttons'}`,
  }
}

async function* colourText(context: WishContext): Fulfilment {
  const [step = '', colour = ''] = context.said.map((said) => said.toLowerCase())
  const { text, muted = text, background } = recordOr((yield* designOf(context)).colors)
  const ink = step === 'dark' ? '#000000' : '#ffffff'
  const colors = step
    ? { text: mixHex(textOr(text) || '#18181b', ink, 0.5), muted: mixHex(textOr(muted) || '#5f5f68', ink, 0.4) }
    : { text: hexOf(colour) }
  if (Object.values(colors).some((one) => (contrast(one, textOr(background) || '#ffffff') ?? 0) < 4.5))
    return {
      text: 'Nobody could read that on your pages, so nothing was changed. Another background, or a larger text?',
      options: ['Change the background', 'Make the text bigger'],
    }
  yield* context.use('set_colors', { colors })
  return {
    text: `The words of your app are ${step ? `${step}er` : inWords(colour)} now.`,
    updated: 'Colour of the text',
  }
}

async function* shadeBackground(context: WishContext): Fulfilment {
  const how = `${context.said[0]?.toLowerCase()}er`
  const isDarker = how === 'darker'
  const colors = recordOr((yield* designOf(context)).colors)
  const { background, text = '#18181b', muted = text } = colors
  const now = textOr(background) || '#ffffff'
  if (!isDarker && themeMode(now) === 'dark') return yield* softenDark(context, colors)
  const isNear = isDarker === (themeMode(now) === 'dark')
  const next = mixHex(now, isDarker ? '#000000' : '#ffffff', isNear ? 0.4 : 0.06)
  const isReadable = (ink: unknown) => (contrast(ink, next) ?? 21) >= 4.5
  const quiet = [0, 0.15, 0.3, 0.45].map((share) => mixHex(textOr(muted), textOr(text), share)).find(isReadable)
  if (next === now || !isReadable(text) || !quiet)
    return {
      text: `The background is as ${isDarker ? 'dark' : 'light'} as it can be with these colours.`,
      options: [isDarker ? 'Make it dark' : 'Make it light again'],
    }
  yield* layPages(context, { background: next, ...(quiet !== muted && { muted: quiet }) })
  return { text: `The background is a little ${how} now.`, updated: `${capital(how)} background` }
}
