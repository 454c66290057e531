import { getOwn, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { hueChroma, mismatchesMode, themeMode, tone } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import { ANY_COLOUR_CAPTURE, formatColourName, getHexCode, getTextColour, isBackgroundColour } from './colour-names'
import { capitalize, designOf, getBarColour, getHomeSections, loadSectionSettings } from './design'
import { COMPOSITIONS, FESTIVAL, getFestiveHeaderIcons } from './festivals'
import type { Fulfilment, Intent, IntentContext } from './intent'

const TOP_BAR = 'header|top bar'
const TAB_BAR = 'tab bar|bottom bar'
const MAX_OFFER_LENGTH = 60

const TAB_BAR_STYLES: Readonly<Record<string, readonly [style: string, reply: string]>> = {
  glass: ['glass', 'The tabs stand on a pill of frosted glass now, and your pages shine through.'],
  float: ['floating', 'The tab bar floats above your pages now.'],
  plain: ['classic', 'The tab bar is flat again, from edge to edge.'],
}

const VOICE_BUTTON_REQUEST = 'Put a separate round voice button beside the home search bar.'
const VOICE_SETTINGS = {
  beside: [
    { enabled: true, animated: true, placement: 'beside' },
    'A round voice button stands beside the search bar.',
  ],
  inside: [
    { enabled: true, animated: true, placement: 'inside' },
    'A microphone in the search bar listens to your shoppers.',
  ],
  away: [{ enabled: false }, 'No microphone stands in the search now.'],
} as const
const getVoiceSettings = (beside: string, away: string) => VOICE_SETTINGS[beside ? 'beside' : away ? 'away' : 'inside']

/** Intents for the header, the search bar, the tab bar, offer banners and pop-ups. */
export const barIntents: Intent[] = [
  {
    examples: ['Glass tab bar', 'Floating tab bar', 'Plain tab bar', 'Let the tab bar float'],
    requiredPatterns: ['(glass|float|plain)(?:ing)?', TAB_BAR],
    beside: 'frosted',
    call: 'set_tab_bar',
    with: (look) => ({ patch: { style: getOwn(TAB_BAR_STYLES, look.toLowerCase())?.[0] } }),
    reply: (look) => getOwn(TAB_BAR_STYLES, look.toLowerCase())?.[1] ?? '',
    updated: (look) => `${capitalize(look.toLowerCase())}${/float/i.test(look) ? 'ing' : ''} tab bar`,
    next: ['Glass tab bar', 'Floating tab bar', 'Plain tab bar'],
  },
  {
    examples: ['Glass header'],
    requiredPatterns: ['glass', TOP_BAR],
    beside: 'frosted',
    call: 'set_header_search',
    with: { header: { glass: true } },
    reply: 'The top bar is frosted glass now.',
    updated: 'Glass top bar',
    next: ['Slimmer header'],
  },
  {
    examples: ['Make the top bar icon buttons animate gently.', 'Animate the icons in the header'],
    requiredPatterns: ['animate', 'icons?(?: buttons)?', TOP_BAR],
    beside: 'gently',
    call: 'set_header_search',
    with: { header: { iconAnimation: 'pulse' } },
    reply: 'The cart and search icons pulse softly now.',
    updated: 'Icons that pulse',
  },
  {
    examples: ['Hide the search bar', 'Show the search bar again'],
    requiredPatterns: ['hide|remove|delete|(show)', 'search bar'],
    async *fulfil(context) {
      const enabled = Boolean(context.captures[0])
      const { search } = recordOrEmpty((yield* designOf(context)).home)
      const state = enabled ? 'showing' : 'hidden'
      if ((recordOrEmpty(search).enabled !== false) === enabled) return { text: `The search bar is ${state} already.` }
      yield* context.callTool('update_screen', { screen: 'home', settings: { search: { enabled } } })
      return {
        text: `The search bar is ${state}.`,
        updated: `Search bar ${enabled ? 'shown' : 'hidden'}`,
        options: [enabled ? 'Hide the search bar' : 'Show the search bar again'],
      }
    },
  },
  {
    examples: [
      'Let shoppers search by voice',
      VOICE_BUTTON_REQUEST,
      'A voice button beside the search',
      'Remove the microphone',
    ],
    requiredPatterns: ['search by voice|voice button (beside)|(remove|hide) the microphone'],
    beside: 'shoppers|separate|round|home|search|bar',
    call: 'set_header_search',
    with: (beside, away) => ({ search: { voiceIcon: getVoiceSettings(beside, away)[0] } }),
    reply: (beside, away) => getVoiceSettings(beside, away)[1],
    updated: 'Voice search',
  },
  {
    examples: ['Offer banner: Free gift wrapping this week'],
    requiredPatterns: [/\b(?:offer|drop) banner:\s*["“]?([^"”]+)["”]?/i],
    async *fulfil({ captures: [text = ''], callTool }) {
      if (text.length > MAX_OFFER_LENGTH) {
        return {
          text: `That is a little long for one line: ${MAX_OFFER_LENGTH} letters fit. How could you say it shorter?`,
        }
      }
      yield* callTool('set_drop_banner', { banner: { text, icon: 'gift' } })
      return {
        text: 'Your offer drops in above the home page for a few seconds each time the app opens.',
        updated: 'Offer banner',
        options: ['Remove the offer banner'],
      }
    },
  },
  {
    examples: [
      'Make a drop-in offer banner for my store',
      'Add an offer banner that drops down from the top bar on the home page for a few seconds and slides back. Ask me for the offer text first.',
    ],
    requiredPatterns: ['(?:drop-in )?offer banner'],
    beside:
      'that drops down from the top bar on the home page for a few seconds and slides back|ask me for the offer text first',
    answer: {
      text: 'What should it say? Only you can make an offer: write “Offer banner:” and your words.',
      options: ['Offer banner: Free gift wrapping this week', 'Offer banner: New things every Friday'],
    },
  },
  {
    examples: ['Pop-up: Welcome to our new app'],
    requiredPatterns: [/\bpop-?up(?: banner)?: ?["“]?([^"”]{3,60})["”]?/i],
    call: 'update_screen',
    with: (title) => ({ screen: 'saleBanner', settings: { enabled: true, title } }),
    reply: 'Your pop-up greets shoppers once when they open the app.',
    updated: 'Pop-up',
  },
  {
    examples: ['Make a pop-up banner for my store', 'Add a pop-up'],
    requiredPatterns: ['pop-?up(?: banner)?'],
    answer: {
      text: 'What should it say?',
      completes: 'Pop-up: “…”',
      options: ['Pop-up: Welcome to our new app'],
    },
  },
  {
    examples: ['Show the pop-up only once'],
    requiredPatterns: ['pop-?up', 'once'],
    beside: 'show|only',
    answer: { text: 'It does already: whoever has seen a pop-up is not shown it again.' },
  },
  {
    examples: ['Remove the offer banner', 'Remove the pop-up'],
    requiredPatterns: ['remove|hide|turn off|no', 'offer banner|(pop-?up)'],
    async *fulfil({ captures: [popUp], callTool }) {
      yield* popUp
        ? callTool('update_screen', { screen: 'saleBanner', settings: { enabled: false } })
        : callTool('set_drop_banner', { off: true })
      const name = popUp ? 'pop-up' : 'offer banner'
      return { text: `No ${name} greets your shoppers now.`, updated: `No ${name}` }
    },
  },
  {
    examples: ['Festive Diwali header', 'A Christmas header', 'Put a Holi band on top'],
    requiredPatterns: [FESTIVAL, `${TOP_BAR}|band`],
    beside: 'festive|festival|top',
    call: 'set_festive_header',
    with: (festival) => ({
      preset: festival.toLowerCase(),
      icons: getFestiveHeaderIcons(festival.toLowerCase()),
      speed: 'slow',
      layout: { composition: getOwn(COMPOSITIONS, festival.toLowerCase()) },
    }),
    reply: (festival) => `${formatFestival(festival)} is on: the top of your home page glows and greets your shoppers.`,
    updated: (festival) => `${formatFestival(festival)} header`,
    next: ['Remove the festive header'],
  },
  {
    examples: ['Remove the festive header', 'Take the Diwali header off'],
    requiredPatterns: [
      'remove|delete|turn off|hide|(?:take|off)',
      'festive|festival|diwali|holi|christmas|xmas|black friday|halloween|easter|valentine',
    ],
    beside: `off|away|down|thing|stuff|everything|all|look|theme|decorations?|${TOP_BAR}|band`,
    call: 'set_festive_header',
    with: { off: true },
    reply: 'The top of your app has no festive band now.',
    updated: 'No festive header',
  },
  {
    examples: ['Colour my app after my banner', 'Take the colours from my banner'],
    requiredPatterns: ['colou?rs?', 'after|from|match', 'banner'],
    beside: 'home|page|my',
    fulfil: takeBannerColours,
  },
  {
    examples: ['Make the tab bar green', 'Make the tab bar darker'],
    requiredPatterns: [`${ANY_COLOUR_CAPTURE}|(dark|light)(?:er)?`, TAB_BAR],
    beside: 'colou?r|background',
    fulfil: colourTabBar,
  },
]

async function* takeBannerColours(context: IntentContext): Fulfilment {
  const { callTool } = context
  const result = yield { call: 'theme_from_banner', with: {} }
  if (result?.failed && result.text.includes('too close to the page colour')) {
    return {
      text: 'Your first banner has almost the colours of your pages: nobody would see a difference, so nothing was changed.',
      options: ['Make it dark', 'Change the background'],
    }
  }
  // Calls the tool again through `callTool`, which reports any other error.
  if (!result || result.failed) yield* callTool('theme_from_banner')
  // Removes the background colour of info strips, which would cover the new panel behind them.
  for (const { id, type } of getHomeSections(yield* designOf(context))) {
    if (type !== 'InfoStrip' || !stringOrEmpty((yield* loadSectionSettings(context, id)).backgroundColor)) continue
    yield* callTool('update_block', { blockId: id, data: { backgroundColor: '', textColor: '', iconColor: '' } })
  }
  return { text: 'Your home page takes its colours from your first banner now.', updated: 'Colours of the banner' }
}

async function* colourTabBar(context: IntentContext): Fulfilment {
  const [colourName = '', step] = context.captures.map((one) => one.toLowerCase())
  const design = yield* designOf(context)
  const appMode = themeMode(recordOrEmpty(design.colors).background)
  const colour = colourName || mixHex(getBarColour(design, 'tabs'), step === 'dark' ? '#000000' : '#ffffff', 0.2)
  // Chooses the darkest shade that suits the pages, as "dark green" may be too dark for a light app.
  const shades = [0.35, 0.25, 0.15, 0.08, 0].map((share) => getHexCode(colour, share))
  const backgroundColor = shades.find((shade) => !mismatchesMode(appMode, tone(shade)))
  if (!backgroundColor) {
    const isHue = (hueChroma(getHexCode(colour))?.chroma ?? 0) > 20 && !/^(?:#|light|dark)/.test(colour)
    return {
      text: `A ${themeMode(getHexCode(colour))} bar can’t stand below ${appMode} pages, so I left it as it is. A ${appMode} one can:`,
      options: [
        `Make the tab bar light ${isHue ? colour : 'grey'}`,
        appMode === 'light' ? 'Make it dark' : 'Make it light again',
        ...(colourName && !isBackgroundColour(colourName) ? [`Make the tab bar icons ${colourName}`] : []),
      ],
    }
  }
  const textColour = getTextColour(backgroundColor)
  const inactiveColor = mixHex(textColour, backgroundColor, 0.25)
  yield* context.callTool('set_tab_bar', { patch: { backgroundColor, activeColor: textColour, inactiveColor } })
  const limitNote = backgroundColor === shades[0] ? '' : `, as far as that goes with ${appMode} pages`
  return {
    text: `The bar at the bottom is ${colourName ? formatColourName(colourName) : `${step}er`} now${limitNote}.`,
    updated: 'Colour of the tab bar',
  }
}

const formatFestival = (festival: string) => capitalize(festival.toLowerCase())
