/*
 * Turns requests about an app's colours into changes of its design. Each intent pairs patterns
 * with either a fixed answer or a generator that takes the captured words, reads the current
 * colours through `designOf` and writes new ones through the painting helpers or
 * `context.callTool`. A generator that finds the request belongs to another intent changes nothing
 * and returns an empty text with `redirectsTo`, a sentence phrased like a user's message. The
 * shade, text and background steps at the end compute the new colours first and check that they
 * stay readable, so a refusal leaves the design as it was.
 */
import { contrast } from '#shared/colors'
import { getOwn, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import {
  ANY_COLOUR_CAPTURE,
  adaptColourToMode,
  COLOUR_CAPTURE,
  COLOUR_PATTERN,
  findReadableShade,
  formatColourName,
  getDarkerShades,
  getHexCode,
  hasColourName,
  isBackgroundColour,
  isNeonColour,
  muteColour,
  saturateColour,
} from './colour-names'
import { capitalize, designOf } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import {
  applyBlackWithColour,
  applyPalette,
  changeColours,
  colourOnlyButtons,
  createMissingColourReply,
  createPalette,
  formatShadeName,
  getShadeRemark,
  keyOf,
  lightenDarkApp,
  replaceColour,
  savePageColours,
  setDarkBackground,
  setPagesBackground,
  tint,
} from './painting'

const EVERYWHERE = 'mode|theme|colou?rs?|everything|everywhere|all|every|whole|pages?'
/**
 * Shared by the intents for one main colour and for a pair of colours, so a word added here widens
 * both.
 */
const MAIN_COLOUR_WORDS = 'all|everything|whole|buttons?|links?|main|brand|colou?rs?'
/**
 * Decides between a part and the whole app: "make it black" names no part and darkens everything,
 * while "make the buttons black" changes only the main colour. "Main colour" counts as a part too,
 * through the word "colour".
 */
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

/**
 * The keys do three jobs: they form the pattern that captures the word, they select the function
 * in `changeShade`, and they appear in its replies. A new key must therefore read well in "Buttons
 * and links are … now".
 */
const SHADE_CHANGES = {
  darker: (color: string) => mixHex(color, '#000000', 0.15),
  lighter: (color: string) => mixHex(color, '#ffffff', 0.15),
  stronger: saturateColour,
  softer: muteColour,
}

/** Intents for the colours of the whole app. */
export const colourIntents: Intent[] = [
  {
    examples: ['Make it dark', 'Dark mode', 'Can you make my app darker?', 'I want a dark background on all pages'],
    // Doesn't match "a little darker", which is not a request for dark mode.
    requiredPatterns: [`(?<!^is .*|\\b(?:little|bit|touch) .*|\\b${COLOUR_PATTERN} )dark(?:er)?|black background`],
    beside: `background|${EVERYWHERE}`,
    goesFirst: true,
    async *fulfil(context) {
      // The inner `yield*` runs `createPalette` to its end first, and the palette it returns is
      // what `applyPalette` then receives.
      yield* applyPalette(context, yield* createPalette('dark', context))
      return {
        text: 'Your app is dark now, on every page.',
        updated: 'Dark colours',
        options: ['Make it light again', 'Add a countdown'],
      }
    },
  },
  {
    examples: ['Make it light again', 'Light mode', 'Make the app brighter'],
    requiredPatterns: ['(?<!^is .*|\\b(?:little|bit|touch) .*)(?:light|bright)(?:er)?'],
    beside: `back|${EVERYWHERE}`,
    goesFirst: true,
    async *fulfil(context) {
      const { background } = recordOrEmpty((yield* designOf(context)).colors)
      // An app that is already light keeps its colours, since a new palette would replace them for
      // no visible gain. The reply asks for the part that seems too dark instead.
      if (themeMode(background) === 'light')
        return {
          text: 'Your app is light, and stays so. What is too dark?',
          options: ['Make the background white', 'Lighter buttons', 'Make the text lighter'],
        }
      yield* applyPalette(context, yield* createPalette('light', context))
      return {
        text: 'Your app is light now, on every page.',
        updated: 'Light colours',
        options: ['Make it dark', 'Add a countdown'],
      }
    },
  },
  {
    examples: [
      'Make the buttons green',
      'Green (#15803d)',
      'Change my main colour to #0f766e',
      'Make my whole app beige',
    ],
    // Doesn't match "change the orange", which asks for another colour.
    requiredPatterns: [`(?<!\\b(?:change|replace|lose) (?:the|this|that) )${ANY_COLOUR_CAPTURE}`],
    beside: MAIN_COLOUR_WORDS,
    fulfil: changeMainColour,
  },
  {
    examples: ['Make only the buttons orange'],
    requiredPatterns: [COLOUR_CAPTURE, 'only the buttons'],
    fulfil: colourOnlyButtons,
  },
  {
    examples: ['Make the accents dark green', 'Orange accents'],
    requiredPatterns: [COLOUR_CAPTURE, 'accents?'],
    beside: 'colou?rs?',
    async *fulfil(context) {
      const [colour = ''] = context.captures
      // Takes the accent from the result, not from the message, so that the reply can compare the
      // colour that was asked for with the one the app got.
      const { accent } = yield* changeColours(context, { accent: colour })
      return {
        text: `The accents, such as labels and reduced prices, are ${formatShadeName(colour, accent)} now.${getShadeRemark(colour, accent)}`,
        updated: `Accents ${formatColourName(colour)}`,
      }
    },
  },
  {
    examples: ['Another accent colour'],
    requiredPatterns: ['accents?'],
    beside: 'colou?rs?|another',
    answer: {
      text: 'Which colour shall the accents have?',
      options: ['Orange accents', 'Make the accents plum'],
      completes: 'Make the accents …',
    },
  },
  {
    examples: ['Change the colours to teal and gold', 'Purple and gold', 'Use navy with coral', 'Green and cream'],
    requiredPatterns: [`${ANY_COLOUR_CAPTURE} (?:and|with) ${ANY_COLOUR_CAPTURE}`],
    beside: MAIN_COLOUR_WORDS,
    fulfil: applyTwoColours,
  },
  {
    examples: ['Change the green to terracotta', 'Use terracotta instead of green', 'Change the white to beige'],
    requiredPatterns: [
      `(?:change|turn|replace) (?:the |my )?${ANY_COLOUR_CAPTURE} (?:to|into|by|with) ${ANY_COLOUR_CAPTURE}|${ANY_COLOUR_CAPTURE} instead of (?:the |my )?${ANY_COLOUR_CAPTURE}`,
    ],
    async *fulfil(context) {
      // Each half of the pattern fills its own two groups, in opposite order. "Change the green to
      // terracotta" fills `from` and `to`, while "terracotta instead of green" fills `wanted` and
      // `unwanted`.
      const [from = '', to = '', wanted = '', unwanted = ''] = context.captures
      // Whichever pair is filled wins: for "terracotta instead of green", `from` and `to` are
      // empty, so `old` is green and `newColour` is terracotta.
      const [old, newColour] = [from || unwanted, to || wanted]
      // Changes the background instead, as the app uses such light colours only there.
      return isBackgroundColour(old) || isBackgroundColour(newColour)
        ? { text: '', redirectsTo: `Make the background ${newColour}` }
        : yield* replaceColour(context, old, newColour)
    },
  },
  {
    examples: ['Another colour than the orange', 'Another colour than the white'],
    requiredPatterns: [`another colour than the ${ANY_COLOUR_CAPTURE}`],
    async *fulfil(context) {
      const [old = ''] = context.captures
      // Light colours such as white are used for pages, so the question about a replacement
      // belongs to the background.
      if (isBackgroundColour(old)) return { text: '', redirectsTo: 'Change the background' }
      // Without a colour in the design that fits the name there is nothing to replace, so the
      // general question about colours takes over.
      if (!keyOf(recordOrEmpty((yield* designOf(context)).colors), old))
        return { text: '', redirectsTo: 'Change the colours' }
      // Leaves out suggestions that go by the same name as the old colour, so someone who is tired
      // of green isn't offered green. The fourth candidate is a reserve: three are shown at most.
      const others = ['terracotta', 'navy', 'plum', 'green'].filter((name) => !hasColourName(getHexCode(name), old))
      return {
        text: `What shall take the place of the ${old.toLowerCase()}?`,
        options: others.slice(0, 3).map((name) => `Change the ${old} to ${name}`),
        completes: `Change the ${old} to …`,
      }
    },
  },
  {
    examples: ['Change the colours', 'Another colour for the buttons'],
    requiredPatterns: ['colou?rs?'],
    beside: 'other|another|different|new|main|brand|buttons?',
    answer: {
      text: 'Which colour would you like for your buttons and links?',
      options: ['Green', 'Terracotta', 'Navy', 'Plum'].map((name) => `${name} (${getHexCode(name)})`),
      completes: 'Make the buttons …',
    },
  },
  {
    examples: ['Find colours that feel calm and natural', 'I want warm colours', 'Playful colours', 'A romantic mood'],
    requiredPatterns: [`(${Object.keys(MOOD_COLOURS).join('|')})`, 'colou?rs|mood'],
    beside: 'find|feel|natural',
    async *fulfil(context) {
      const mood = context.captures[0]?.toLowerCase() ?? ''
      // The lookup needs the lower-case mood, as the keys are lower case. "Warm" gives terracotta
      // as the primary colour and gold as the accent.
      const [primary = '', accent = ''] = getOwn(MOOD_COLOURS, mood) ?? []
      yield* changeColours(context, { primary, accent })
      return {
        text: `${capitalize(primary)} and ${accent} feel ${mood} together.`,
        updated: `${capitalize(mood)} colours`,
      }
    },
  },
  {
    examples: [
      'Make the buttons a little darker',
      'Lighter buttons',
      'Make the green stronger',
      'Make the green softer',
    ],
    requiredPatterns: [`(?:the |my )${COLOUR_CAPTURE}|buttons`, `(${Object.keys(SHADE_CHANGES).join('|')})`],
    fulfil: changeShade,
  },
  {
    examples: ['Make the text black', 'Make the text darker', 'Make the text lighter'],
    requiredPatterns: [`(dark|light)er|${ANY_COLOUR_CAPTURE}`, 'texts?|letters'],
    beside: 'all|colou?r',
    fulfil: colourText,
  },
  {
    examples: ['Make the background green', 'A soft blue background', 'White background'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, 'background'],
    beside: 'soft|pages?|colou?r',
    goesFirst: true,
    async *fulfil(context) {
      const colour = context.captures[0]?.toLowerCase() ?? ''
      // Must come before the test for dark shades, which looks only for "dark", "deep" or a code:
      // plain "black" would slip through it and be tinted like a light background.
      if (colour === 'black') return { text: '', redirectsTo: 'Make it dark' }
      // A code has no word that tells its shade, so its own brightness decides: "#18181b" counts
      // as dark, "#fdf6e7" doesn't.
      const isDark = /^(?:dark|deep)\b/.test(colour) || (colour.startsWith('#') && themeMode(colour) === 'dark')
      if (isDark) return yield* setDarkBackground(context, colour)
      yield* setPagesBackground(context, tint(colour))
      // Names such as "cream" are already light and stand alone. Others get "soft", after removing
      // one that the user said, so "soft blue" becomes "a soft blue" and not "a soft soft blue".
      const description = isBackgroundColour(colour) ? `a ${colour}` : `a soft ${colour.replace(/^soft /, '')}`
      return {
        text: `Your pages have ${colour.startsWith('#') ? 'that colour as their' : description} background now.`,
        updated: `Background ${colour}`,
        options: ['Make it dark'],
      }
    },
  },
  {
    examples: ['Make the background a little darker', 'A lighter background'],
    requiredPatterns: ['(dark|light)er', 'background'],
    fulfil: changeBackgroundShade,
  },
  {
    examples: ['A gradient background', 'A soft gradient behind my pages'],
    requiredPatterns: ['gradient', 'background|pages'],
    beside: 'soft|behind',
    async *fulfil(context) {
      const { background, primary } = recordOrEmpty((yield* designOf(context)).colors)
      const page = stringOrEmpty(background) || '#ffffff'
      // Only a 0.14 share of the main colour goes into the first stop, and the second is the plain
      // page colour, so the gradient remains close to the page that the text colours were chosen
      // for.
      const stops = [
        { color: mixHex(page, stringOrEmpty(primary) || '#3451b2', 0.14), at: 0 },
        { color: page, at: 1 },
      ]
      yield* context.callTool('set_background', {
        scope: 'app',
        background: { type: 'gradient', gradient: { angle: 180, stops } },
      })
      return { text: 'Your pages fade softly from your main colour into their own.', updated: 'Gradient background' }
    },
  },
  {
    examples: ['Change the background', 'Another background colour'],
    requiredPatterns: ['background'],
    beside: 'another|colou?r',
    answer: {
      text: 'Which background would you like?',
      options: [...['green', 'pink', 'blue'].map((name) => `Make the background ${name}`), 'Make it dark'],
      completes: 'Make the background …',
    },
  },
]

/**
 * Sets the primary colour, unless the message means the whole app or the colour would vanish on
 * the pages.
 */
async function* changeMainColour(context: IntentContext): Fulfilment {
  const [colour = ''] = context.captures
  // Changes the whole app if the message names no part: "make it black".
  if (!PART_PATTERN.test(context.words)) {
    if (/^black$/i.test(colour)) return { text: '', redirectsTo: 'Make it dark' }
    // "Make it cream" names no part, so it becomes "Make the background cream". "Make the buttons
    // cream" stays here and meets the check below.
    if (isBackgroundColour(colour)) return { text: '', redirectsTo: `Make the background ${colour}` }
  }
  const { background } = recordOrEmpty((yield* designOf(context)).colors)
  // Light colours pass on dark pages only. A background whose mode is anything but dark is treated
  // as light, and the reply offers alternatives without changing the design.
  if (isBackgroundColour(colour) && themeMode(background) !== 'dark')
    return {
      text: `${capitalize(colour.toLowerCase())} buttons would be lost on your light pages. Outlined ones come close:`,
      options: ['Outlined buttons', 'Make it dark'],
    }
  const { primary } = yield* changeColours(context, { primary: colour })
  const name = formatShadeName(colour, primary)
  // The option depends on the outcome. If the applied shade has another name than the requested
  // one, black pages are offered with the requested colour. Otherwise a message about buttons
  // leads to the narrower change, and any other to dark mode.
  return {
    text: `Buttons and links are ${name} now, and what else has your main colour.${getShadeRemark(colour, primary)}`,
    updated: `Primary colour ${colour.toLowerCase()}`,
    options: [
      name !== formatColourName(colour)
        ? `Change the colours to black and ${colour.toLowerCase()}`
        : /\bbuttons\b/i.test(context.words)
          ? `Make only the buttons ${colour}`
          : 'Make it dark',
    ],
  }
}

/**
 * Handles a pair in one of three ways: black with a colour, a colour on a light background, or a
 * primary colour with an accent.
 */
async function* applyTwoColours(context: IntentContext): Fulfilment {
  const colours = context.captures.map((colour) => colour.toLowerCase())
  // Makes the whole app black for "black and gold", unless the message names a part such as the buttons. Does so for
  // neon colours in any case, as they are only visible on black.
  const colourOnBlack = colours.includes('black') ? colours.find((colour) => colour !== 'black') : undefined
  // "Black and gold" darkens the app, but "black and gold buttons" doesn't. "Neon green and black"
  // does so even if buttons are named. For "black and black" no second colour is found, so the
  // code below handles it.
  if (colourOnBlack && (isNeonColour(colourOnBlack) || !PART_PATTERN.test(context.ownWords)))
    return yield* applyBlackWithColour(context, colourOnBlack)
  const background = colours.find(isBackgroundColour)
  // Removing the background leaves the rest in spoken order. "Green and cream" gives green as
  // primary and no accent; "purple and gold" gives purple as primary and gold as accent.
  const [primary = '', accent] = colours.filter((colour) => colour !== background)
  if (background) yield* setPagesBackground(context, getHexCode(background))
  // The `accent` key is left out entirely when there is none, so that no undefined value is passed
  // on as a change.
  const applied = yield* changeColours(context, { primary, ...(accent && { accent }) })
  // At most one remark is added: the one about the accent appears only if there is none about the
  // primary colour.
  return {
    text: `Buttons and links are ${formatColourName(primary)} now, ${background ? `on ${background} pages` : `with ${accent} for the accents`}.${getShadeRemark(primary, applied.primary) || (accent ? getShadeRemark(accent, applied.accent) : '')}`,
    updated: `Colours ${formatColourName(primary)} and ${background ?? accent}`,
    options: ['Make it dark'],
  }
}

/** Makes one of the app's colours darker, lighter, stronger or softer. */
async function* changeShade(context: IntentContext): Fulfilment {
  const [colour = '', word = ''] = context.captures.map((one) => one.toLowerCase())
  // The cast holds because the pattern that captures this word is built from the keys of
  // `SHADE_CHANGES`.
  const change = word as keyof typeof SHADE_CHANGES
  const colors = recordOrEmpty((yield* designOf(context)).colors)
  // The colour is empty when the message says just "buttons", which means the primary colour.
  // Otherwise the name is matched to one of the app's own colours, so "the green" changes whatever
  // is green there.
  const key = colour ? keyOf(colors, colour) : 'primary'
  if (!key) return createMissingColourReply(colour)
  const mode = themeMode(colors.background) === 'dark' ? 'dark' : 'light'
  const currentColour = stringOrEmpty(colors[key]) || '#3451b2'
  const wantedColour = SHADE_CHANGES[change](currentColour)
  // Mixing in grey can make a colour too light for a light page. "Softer" therefore tries ever
  // darker versions, from no black to a 0.48 share, and takes the first readable one. The other
  // changes have one candidate, which passes or fails.
  const newColour = findReadableShade(
    mode,
    change === 'softer' && mode === 'light' ? getDarkerShades(wantedColour) : [wantedColour],
  )
  const subject = colour ? `What is ${colour} is` : 'Buttons and links are'
  // Also refuses a change without effect: black can't get darker, so claiming that it did would be
  // untrue.
  if (!newColour || newColour === currentColour || adaptColourToMode(mode, newColour) !== newColour)
    return {
      text: `Any ${change}, and it would be lost on the page.`,
      options: [colour ? `Another colour than the ${colour}` : 'Another colour for the buttons'],
    }
  yield* changeColours(context, { [key]: newColour })
  return {
    text: `${subject} ${/dark|light/.test(change) ? 'a little ' : ''}${change} now.`,
    updated: `${capitalize(change)} ${colour || 'buttons'}`,
  }
}

async function* colourText(context: IntentContext): Fulfilment {
  // One of the two is empty: "darker" gives the step "dark" and no colour, "black" gives a colour
  // and no step. The rest of the function branches on `step`.
  const [step = '', colour = ''] = context.captures.map((capture) => capture.toLowerCase())
  const { text, muted = text, background } = recordOrEmpty((yield* designOf(context)).colors)
  const ink = step === 'dark' ? '#000000' : '#ffffff'
  // A step moves both text colours, the muted one a little less. A named colour replaces only the
  // main text and leaves the muted one alone.
  const colors = step
    ? {
        text: mixHex(stringOrEmpty(text) || '#18181b', ink, 0.5),
        muted: mixHex(stringOrEmpty(muted) || '#5f5f68', ink, 0.4),
      }
    : { text: getHexCode(colour) }
  // One unreadable colour blocks the whole change, and a contrast that can't be computed counts as
  // unreadable. For example, `#18181b` mixed halfway to white is a mid grey below 4.5 on a white
  // page, so "lighter" is refused there.
  if (Object.values(colors).some((one) => (contrast(one, stringOrEmpty(background) || '#ffffff') ?? 0) < 4.5))
    return {
      text: 'Nobody could read that on your pages, so nothing was changed. Another background, or a larger text?',
      options: ['Change the background', 'Make the text bigger'],
    }
  yield* context.callTool('set_colors', { colors })
  return {
    text: `The words of your app are ${step ? `${step}er` : formatColourName(colour)} now.`,
    updated: 'Colour of the text',
  }
}

async function* changeBackgroundShade(context: IntentContext): Fulfilment {
  const how = `${context.captures[0]?.toLowerCase()}er`
  const isDarker = how === 'darker'
  const colors = recordOrEmpty((yield* designOf(context)).colors)
  const { background, text = '#18181b', muted = text } = colors
  const currentBackground = stringOrEmpty(background) || '#ffffff'
  // Must precede the calculation below, which has no case for lightening a dark page and would mix
  // in just 0.06 of white.
  if (!isDarker && themeMode(currentBackground) === 'dark') return yield* lightenDarkApp(context, colors)
  // True when the page is already near the end it moves towards: darker on a dark page or lighter
  // on a light one.
  const isNearLimit = isDarker === (themeMode(currentBackground) === 'dark')
  // Near the limit a small share would hardly show. The blue channel of `#fdf6e7` is 231, just 24
  // below white, so 0.4 of the way is needed for a visible step. A white page that gets darker has
  // the full range ahead, and 0.06 is enough.
  const newBackground = mixHex(currentBackground, isDarker ? '#000000' : '#ffffff', isNearLimit ? 0.4 : 0.06)
  // Here a contrast that can't be computed counts as readable, unlike in `colourText`, so it
  // doesn't block the change.
  const isReadable = (ink: unknown) => (contrast(ink, newBackground) ?? 21) >= 4.5
  // Moves the muted colour towards the text colour in small steps and stops at the first readable
  // one, to keep the two as distinct as possible. The share of 0 comes first, so a colour that
  // still works stays as it is.
  const readableMuted = [0, 0.15, 0.3, 0.45]
    .map((share) => mixHex(stringOrEmpty(muted), stringOrEmpty(text), share))
    .find(isReadable)
  // Only the muted colour may give way. If the main text would become unreadable, or the
  // background can't move, as when white should get lighter, nothing is saved.
  if (newBackground === currentBackground || !isReadable(text) || !readableMuted)
    return {
      text: `The background is as ${isDarker ? 'dark' : 'light'} as it can be with these colours.`,
      options: [isDarker ? 'Make it dark' : 'Make it light again'],
    }
  // The muted colour is saved along with the background only if it had to change.
  yield* savePageColours(context, {
    background: newBackground,
    ...(readableMuted !== muted && { muted: readableMuted }),
  })
  return { text: `The background is a little ${how} now.`, updated: `${capitalize(how)} background` }
}
