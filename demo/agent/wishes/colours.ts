import { mixHex } from '../../../src/main/assistant/looks/writer'
import { COLOUR, hexOf } from './colour-names'
import type { Wish } from './wish'

export const MODES = {
  dark: {
    background: '#101014',
    card: '#1c1c22',
    text: '#f5f5f7',
    muted: '#b4b4be',
    border: '#2e2e37',
    primary: '#9db8ff',
    accent: '#ffc078',
  },
  light: {
    background: '#fafafa',
    card: '#ffffff',
    text: '#18181b',
    muted: '#5f5f68',
    border: '#e4e4e7',
    primary: '#3451b2',
    accent: '#b45309',
  },
}

const WHOLE_APP = 'mode|theme|colou?rs?|background|everything|everywhere|all|every|whole|entire|pages?|screens?'
const THINGS_IN_MAIN_COLOUR = 'buttons?|links?|main|brand|primary|colou?rs?'

/** The colours of the whole app. */
export const colourWishes: Wish[] = [
  {
    like: ['Make it dark', 'Dark mode', 'Can you make my app darker?', 'I want a dark background on all pages'],
    hears: ['dark(er)?|night|black background'],
    beside: WHOLE_APP,
    goesFirst: true,
    call: 'set_app_theme',
    with: { colors: MODES.dark },
    says: 'Your app is dark now, on every page.',
    updated: 'Dark colours',
    next: ['Make it light again', 'Add a countdown'],
  },
  {
    like: ['Make it light again', 'Light mode', 'Make the app brighter', 'White background'],
    hears: ['light(er)?|bright(er)?|white background'],
    beside: WHOLE_APP,
    goesFirst: true,
    call: 'set_app_theme',
    with: { colors: MODES.light },
    says: 'Your app is light now, on every page.',
    updated: 'Light colours',
    next: ['Make it dark', 'Add a countdown'],
  },
  {
    like: ['Make the buttons green', 'Green (#15803d)', 'Change my main colour to #0f766e', 'Terracotta please'],
    hears: [COLOUR],
    beside: THINGS_IN_MAIN_COLOUR,
    call: 'set_colors',
    with: (colour) => ({ colors: { primary: hexOf(colour) } }),
    says: (colour) => `Buttons and links are ${inWords(colour)} now.`,
    updated: (colour) => `Main colour ${inWords(colour)}`,
    next: ['Make it dark'],
  },
  {
    like: ['Change the colours to teal and gold', 'Purple and gold', 'Use navy with coral'],
    hears: [`${COLOUR} (?:and|with|plus) ${COLOUR}`],
    beside: THINGS_IN_MAIN_COLOUR,
    call: 'set_colors',
    with: (main, accent) => ({ colors: { primary: hexOf(main), accent: hexOf(accent) } }),
    says: (main, accent) => `Buttons and links are ${inWords(main)} now, with ${inWords(accent)} for the accents.`,
    updated: (main, accent) => `Colours ${inWords(main)} and ${inWords(accent)}`,
    next: ['Make it dark'],
  },
  {
    like: ['Change the colours', 'Another brand colour', 'I want different colours'],
    hears: ['colou?rs?'],
    beside: 'other|another|different|new|main|brand|buttons?',
    answer: {
      text: 'Which colour would you like for your buttons and links?',
      options: ['Green', 'Terracotta', 'Navy', 'Plum'].map((name) => `${name} (${hexOf(name)})`),
    },
  },
  {
    like: ['Change the background to pink', 'Make the background green', 'A soft blue background'],
    hears: [COLOUR, 'background'],
    beside: 'soft|pages?|all|colou?r',
    goesFirst: true,
    call: 'set_app_theme',
    with: (colour) => ({ colors: { ...MODES.light, background: mixHex('#ffffff', hexOf(colour), 0.12) } }),
    says: (colour) => `Your pages have a soft ${inWords(colour)} background now.`,
    updated: (colour) => `Background ${inWords(colour)}`,
    next: ['Make it dark'],
  },
  {
    like: ['Change the background', 'Another background colour'],
    hears: ['background'],
    beside: 'other|another|different|new|colou?r',
    answer: {
      text: 'Which background would you like?',
      options: [...['green', 'pink', 'blue'].map((name) => `Make the background ${name}`), 'Make it dark'],
    },
  },
]

const inWords = (colour: string) => (colour.startsWith('#') ? 'in that colour' : colour.toLowerCase())
