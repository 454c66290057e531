import type { FestivePreset } from '#shared/looks/festive'

/** Curated design advice for a festival, so that the assistant doesn't depend on what a web search finds. */
export interface FestivalGuide {
  id: string
  name: string
  /** Names that merchants use for the festival, in lower case. */
  aliases: readonly string[]
  /** Whether the page background should be light or dark. */
  mode: 'light' | 'dark'
  why: string
  /** Colour palettes, the recommended one first. */
  palettes: readonly FestivalPalette[]
  /** What to draw. Names such as "diwali.diya" are drawings that the store's app already contains. */
  motifs: readonly string[]
  typography: readonly string[]
  /** Ideas for animations, with the settings to use for the festive header and the section effects. */
  motion: readonly string[]
  copy: readonly string[]
  dos: readonly string[]
  donts: readonly string[]
  searchTerms: readonly [string, ...string[]]
  /** The preset of the festive header that suits the festival. */
  preset: FestivePreset
}

interface FestivalPalette {
  name: string
  mode: 'light' | 'dark'
  background: string
  surface: string
  text: string
  muted: string
  primary: string
  accent: string
  extra: readonly string[]
}

/**
 * Returns the guide for the festival that a text mentions; null if there is none. If there are several, the first one
 * in `FESTIVALS` counts.
 */
export function findFestival(text: string): FestivalGuide | null {
  const name = norm(text)
  const isMentioned = (alias: string) => new RegExp(`(?<![a-z0-9])${alias}(?![a-z0-9])`).test(name)
  return FESTIVALS.find(({ id, aliases }) => id === name || aliases.some(isMentioned)) ?? null
}

/** Lower-cases a text, and replaces everything except letters, digits, apostrophes and hyphens with single spaces. */
const norm = (text: string) =>
  text
    .toLowerCase()
    .replace(/[^a-z0-9'-]+/g, ' ')
    .trim()

const COMMON_DONTS = [
  'no emoji as art, since each phone shows them differently: draw every icon as SVG with create_poster kind icon',
  'no flat default: every hero has depth (layered shapes, a soft gradient, a glow or grain) and at least one motion',
  'never invent an offer, price, date or code',
]

/** The order matters: if a text mentions two festivals, the first one in this list is used. */
export const FESTIVALS: readonly FestivalGuide[] = [
  {
    id: 'holi',
    name: 'Holi',
    aliases: ['holi', 'rangwali holi', 'dhulandi', 'festival of colours', 'festival of colors', 'phagwah'],
    mode: 'light',
    why: 'Coloured powder only glows on a light background. White or cream keeps every hue clean; a dark background turns them to mud.',
    palettes: [
      {
        name: 'Gulal on white',
        mode: 'light',
        background: '#fffaf5',
        surface: '#ffffff',
        text: '#1f1235',
        muted: '#6b5b7b',
        primary: '#e11d74',
        accent: '#f59e0b',
        extra: ['#22c55e', '#3b82f6', '#a855f7', '#fde047'],
      },
      {
        name: 'Pastel abir',
        mode: 'light',
        background: '#fdf4ff',
        surface: '#ffffff',
        text: '#2e1065',
        muted: '#6b5a86',
        primary: '#db2777',
        accent: '#0ea5e9',
        extra: ['#facc15', '#4ade80', '#fb7185'],
      },
    ],
    motifs: [
      'clouds of gulal that burst in from one corner (holi.cloud, tinted)',
      'a pichkari with an arc of coloured water (holi.pichkari)',
      'splashes with uneven edges (holi.splash)',
      'bowls heaped with powder (holi.bowl)',
      'handprints in two overlapping colours',
      'a rangoli, cropped in half (holi.rangoli)',
      'loose petals of the flame tree (holi.petal)',
      'a dhol drum with powder on its skin',
    ],
    typography: [
      'round and playful for the greeting: Pacifico',
      'plain and sturdy for all other text: Poppins',
      'one word of the headline in a second colour, the others in the text colour',
    ],
    motion: [
      'powder clouds grow from 0.8 to 1.05 of their size and fade, 1200 to 1800 ms',
      'splashes appear one after the other, 120 ms apart, then stay still',
      'petals drift 30 to 60 points in 5 to 8 s',
      'the headline comes in with slide-up, 500 ms',
      'festive header: speed normal, particles powder and petals, density normal',
      'section effects: particles confetti (count 12, speed slow) on the hero, border glow in the accent colour on one offer block',
    ],
    copy: [
      'Happy Holi',
      'Let the colours fly',
      'Bura na mano, Holi hai (only for a playful brand)',
      'Made to get messy (only for products that wash out)',
    ],
    dos: [
      'keep words on clean white or cream, with the splashes around them',
      'use three or four hues of equal strength, each in its own place',
      'let one large splash lead and keep the others small',
      "show the shop's own products between the colours",
    ],
    donts: [
      'no dark or brown background behind the powder',
      'no rainbow gradient across a whole page',
      ...COMMON_DONTS,
    ],
    searchTerms: ['holi app banner design'],
    preset: 'holi',
  },
  {
    id: 'diwali',
    name: 'Diwali',
    aliases: ['diwali', 'deepavali', 'deepawali', 'festival of lights', 'dhanteras'],
    mode: 'dark',
    why: 'Lamps need the night: on deep purple every flame and every golden line glows. A premium jewellery shop can use the light ivory palette instead.',
    palettes: [
      {
        name: 'Night of diyas',
        mode: 'dark',
        background: '#1b0a2e',
        surface: '#26123d',
        text: '#fff7ed',
        muted: '#cbb7dc',
        primary: '#f59e0b',
        accent: '#fbbf24',
        extra: ['#f97316', '#db2777', '#fde68a'],
      },
      {
        name: 'Ivory and gold',
        mode: 'light',
        background: '#fffbf2',
        surface: '#ffffff',
        text: '#2a1505',
        muted: '#7a6450',
        primary: '#b45309',
        accent: '#d97706',
        extra: ['#7f1d1d', '#fbbf24'],
      },
    ],
    motifs: [
      'rows of lit clay lamps, a large one in front (diwali.diya)',
      'paper lanterns at two heights (diwali.lantern)',
      'a rangoli seen from above (diwali.rangoli)',
      'a toran of leaves and marigolds along the upper edge (diwali.toran)',
      'fireworks, small and far away (diwali.firework)',
      'strings of little lights (diwali.lights)',
      'gold coins for Dhanteras (diwali.coin)',
    ],
    typography: [
      'thick and thin strokes for the greeting: Abril Fatface',
      'quiet text beside it: Lato',
      'gold for the headline alone, cream for all other words',
    ],
    motion: [
      'flames flicker between 0.75 and 1 opacity, 700 to 1100 ms, each at its own pace',
      'lanterns sway 3 to 5 degrees in 4 to 6 s',
      'sparks rise slowly and fade before they reach the text',
      'festive header: speed slow, particles light and sparkle, density low',
      'section effects: frame mughal in gold and ornaments diwali.toran (placement top, motion sway) on the hero, border trail (7000 ms) on one offer block',
    ],
    copy: ['Happy Diwali', 'Light up every corner', 'Shubh Dhanteras (on Dhanteras, for gold, silver and kitchenware)'],
    dos: [
      'let the light come from the lamps: warm beside them, dark at the edges',
      'keep gold to lines, frames and one headline',
      'leave calm room around the products, as in a shop window at night',
    ],
    donts: ['no fireworks behind words', ...COMMON_DONTS],
    searchTerms: ['diwali app banner design'],
    preset: 'diwali',
  },
  {
    id: 'christmas',
    name: 'Christmas',
    aliases: ['christmas', 'xmas', 'x-mas', 'holiday season', 'noel'],
    mode: 'light',
    why: 'On snow white a little red and green is enough, and products keep their true colours. The dark palette suits evening products: candles, wine, party clothes.',
    palettes: [
      {
        name: 'Snow and holly',
        mode: 'light',
        background: '#fbfaf7',
        surface: '#ffffff',
        text: '#14261a',
        muted: '#5d6b61',
        primary: '#b91c1c',
        accent: '#166534',
        extra: ['#facc15', '#e5e7eb'],
      },
      {
        name: 'Evergreen night',
        mode: 'dark',
        background: '#062016',
        surface: '#0d2e20',
        text: '#f8fafc',
        muted: '#b7c9bd',
        primary: '#ef4444',
        accent: '#facc15',
        extra: ['#22c55e'],
      },
    ],
    motifs: [
      'fir branches that reach in from one corner',
      'baubles with one soft highlight (christmas.bauble)',
      'a tree of simple triangles (christmas.tree)',
      'wrapped presents with a real bow (christmas.gift)',
      'snowflakes with six arms (christmas.snowflake)',
      'a candy cane as a line or as a letter (christmas.candycane)',
      'one star above the headline (christmas.star)',
    ],
    typography: ['warm handwriting for the greeting: Lobster', 'clear text with open letters: Fira Sans'],
    motion: [
      'snow falls 40 to 80 points a second, in two sizes',
      'baubles swing 2 to 4 degrees and come to rest',
      'the star pulses from 0.95 to 1.05 of its size in 2400 ms',
      'festive header: speed slow, particles snow, density low',
      'section effects: frame lights and particles snow (count 10, speed slow) on the hero, sparkles (count 6) on one offer block',
    ],
    copy: [
      'Merry Christmas',
      'Presents they will keep',
      'Arrives before Christmas (only with an order deadline from the merchant)',
    ],
    dos: [
      'use red for one thing on each screen, preferably the button',
      'add one texture, such as wool, wood or paper, to the flat colours',
    ],
    donts: [...COMMON_DONTS],
    searchTerms: ['christmas app banner design'],
    preset: 'christmas',
  },
  {
    id: 'eid',
    name: 'Eid',
    aliases: ['eid', 'eid al-fitr', 'eid ul fitr', 'eid al-adha', 'bakrid', 'ramadan', 'ramzan'],
    mode: 'dark',
    why: 'The new moon is seen in the evening: deep green with thin gold is festive and dignified. The ivory palette suits shops with bright, airy photos.',
    palettes: [
      {
        name: 'Emerald night',
        mode: 'dark',
        background: '#06201b',
        surface: '#0c2f28',
        text: '#fdf8ec',
        muted: '#b9cdc5',
        primary: '#d4a017',
        accent: '#f5d06f',
        extra: ['#14b8a6'],
      },
      {
        name: 'Ivory crescent',
        mode: 'light',
        background: '#fdfbf4',
        surface: '#ffffff',
        text: '#0f2a24',
        muted: '#5f6f69',
        primary: '#047857',
        accent: '#b8860b',
        extra: ['#e7d9b0'],
      },
    ],
    motifs: [
      'a thin golden crescent',
      'hanging lanterns at two depths (diwali.lantern, tinted)',
      'a pointed arch that frames the products',
      'eight-pointed stars as a quiet pattern',
      'domes and minarets along the lower edge',
    ],
    typography: ['elegant strokes for the greeting: Abril Fatface', 'light, open text: Lato'],
    motion: [
      'lanterns hang and sway 2 to 4 degrees in 5 s',
      'stars twinkle one at a time',
      'section effects: frame mughal in gold and a shine (every 8000 ms) on the hero, border glow on one offer block',
    ],
    copy: ['Eid Mubarak', 'Ramadan Kareem (during Ramadan, not at Eid)'],
    dos: ['keep patterns geometric and let them fade towards the words'],
    donts: [...COMMON_DONTS],
    searchTerms: ['eid mubarak app banner design'],
    preset: 'sparkle',
  },
  {
    id: 'navratri',
    name: 'Navratri and Durga Puja',
    aliases: ['navratri', 'navaratri', 'garba', 'dandiya', 'durga puja', 'dussehra', 'dasara', 'vijayadashami'],
    mode: 'light',
    why: 'Nine nights of dancing bring colour enough: on cream, red and orange look like fresh cloth, and mirror work shines.',
    palettes: [
      {
        name: 'Garba',
        mode: 'light',
        background: '#fff8ef',
        surface: '#ffffff',
        text: '#2b0f0f',
        muted: '#7a5a4a',
        primary: '#dc2626',
        accent: '#ea580c',
        extra: ['#db2777', '#16a34a', '#facc15'],
      },
    ],
    motifs: [
      'crossed dandiya sticks with tassels',
      'a turning skirt seen from above',
      'mirror work: small discs with an embroidered rim',
      'a garba pot with light in its holes',
      'marigold garlands along one edge (diwali.marigold)',
    ],
    typography: ['bold and lively for the greeting: Lobster', 'text with even strokes: Poppins'],
    motion: [
      'sticks and skirts turn 6 to 10 degrees and back in 1600 ms',
      'mirror discs flash one after the other, 200 ms apart',
      'section effects: sparkles (count 8) and ornaments diwali.marigold (placement top-corners) on the hero, a strip along the top of one offer block',
    ],
    copy: [
      'Happy Navratri',
      'Nine nights, nine looks (only when the shop shows nine)',
      'Shubho Durga Puja (for shoppers from Bengal)',
    ],
    dos: ['give each day an accent of its own when the merchant plans something for each'],
    donts: [...COMMON_DONTS],
    searchTerms: ['navratri app banner design'],
    preset: 'sparkle',
  },
  {
    id: 'raksha-bandhan',
    name: 'Raksha Bandhan',
    aliases: ['raksha bandhan', 'rakhi', 'rakshabandhan'],
    mode: 'light',
    why: 'A thin thread only shows on a light, quiet background.',
    palettes: [
      {
        name: 'Rakhi thread',
        mode: 'light',
        background: '#fff7f0',
        surface: '#ffffff',
        text: '#2d1406',
        muted: '#7d6252',
        primary: '#ea580c',
        accent: '#e11d48',
        extra: ['#facc15'],
      },
    ],
    motifs: [
      'a rakhi with a round middle and two loose ends',
      'its thread, which continues from section to section',
      'two hands drawn in one line',
      'a small plate with sweets and a lamp (diwali.diya)',
    ],
    typography: ['soft handwriting for the greeting: Pacifico', 'friendly text: Poppins'],
    motion: [
      'the thread draws itself from left to right in 1200 ms',
      'the middle of the rakhi turns 8 degrees and back in 4 s',
    ],
    copy: ['Happy Raksha Bandhan', 'For the brother who has everything (only for a playful brand)'],
    dos: ["lead to presents by person and by budget, with the shop's real prices"],
    donts: [...COMMON_DONTS],
    searchTerms: ['raksha bandhan app banner design'],
    preset: 'sparkle',
  },
  {
    id: 'ganesh-chaturthi',
    name: 'Ganesh Chaturthi',
    aliases: ['ganesh chaturthi', 'ganeshotsav', 'vinayaka chaturthi'],
    mode: 'light',
    why: 'Fresh marigolds and figures of clay are at their best in daylight, on a warm cream.',
    palettes: [
      {
        name: 'Marigold',
        mode: 'light',
        background: '#fff9ee',
        surface: '#ffffff',
        text: '#2a1404',
        muted: '#7a6248',
        primary: '#ea580c',
        accent: '#dc2626',
        extra: ['#facc15', '#16a34a'],
      },
    ],
    motifs: [
      'Ganesha in a few calm lines, whole and upright',
      'garlands of marigolds (diwali.marigold)',
      'modak sweets on a leaf',
      'a toran above the headline (diwali.toran)',
      'a red hibiscus flower',
    ],
    typography: ['firm, festive strokes for the greeting: Abril Fatface', 'unobtrusive text: PT Sans'],
    motion: ['garlands sway 2 degrees in 5 s', 'petals fall one by one, 6 to 9 s each'],
    copy: ['Ganpati Bappa Morya', 'Happy Ganesh Chaturthi'],
    dos: ['put the figure at the top, and nothing over it'],
    donts: [...COMMON_DONTS],
    searchTerms: ['ganesh chaturthi banner design'],
    preset: 'diwali',
  },
  {
    id: 'onam',
    name: 'Onam',
    aliases: ['onam', 'thiruvonam'],
    mode: 'light',
    why: 'The festive cloth of Kerala is off-white with a golden border, and the carpet of flowers needs that calm around it.',
    palettes: [
      {
        name: 'Kasavu',
        mode: 'light',
        background: '#fffdf5',
        surface: '#ffffff',
        text: '#1f2a10',
        muted: '#6b6a4f',
        primary: '#ca8a04',
        accent: '#16a34a',
        extra: ['#ea580c', '#dc2626'],
      },
    ],
    motifs: [
      'a round carpet of flowers in rings (diwali.rangoli, tinted)',
      'a golden border on off-white cloth',
      'a long snake boat with its rowers',
      'a banana leaf as the background for products',
      'the fringed umbrella of King Mahabali',
    ],
    typography: ['thick and thin strokes for the greeting: Abril Fatface', 'text with generous line spacing: Lato'],
    motion: [
      'the carpet grows ring by ring, 250 ms apart',
      'section effects: particles petals (count 8, speed slow) on the hero, a shine on one offer block',
    ],
    copy: ['Happy Onam'],
    dos: ['keep gold to a thin border and let the flowers bring the colour'],
    donts: [...COMMON_DONTS],
    searchTerms: ['onam banner design'],
    preset: 'sparkle',
  },
  {
    id: 'pongal',
    name: 'Pongal and Makar Sankranti',
    aliases: ['pongal', 'makar sankranti', 'sankranti', 'lohri', 'uttarayan', 'bihu'],
    mode: 'light',
    why: 'The harvest is celebrated in full sun: warm, light tones and an open sky leave room for the kites.',
    palettes: [
      {
        name: 'Harvest sun',
        mode: 'light',
        background: '#fffbeb',
        surface: '#ffffff',
        text: '#2a1a05',
        muted: '#776447',
        primary: '#ea580c',
        accent: '#0ea5e9',
        extra: ['#16a34a', '#facc15'],
      },
    ],
    motifs: [
      'a clay pot that boils over, with sugar cane beside it',
      'kites on long, curved lines',
      'a large sun, half behind the horizon',
      'a white kolam of dots and loops',
      'ears of rice tied together',
    ],
    typography: ['broad and simple for the greeting: Anton', 'narrow, friendly text: Barlow'],
    motion: [
      'kites drift 20 to 40 points and tilt 6 degrees in 6 s',
      'the sun rises 24 points when its section comes in, 900 ms',
    ],
    copy: ['Happy Pongal', 'Happy Makar Sankranti (outside Tamil Nadu)', 'Happy Lohri (for shoppers from Punjab)'],
    dos: ['ask which of these names the shoppers use, and use only that one'],
    donts: [...COMMON_DONTS],
    searchTerms: ['makar sankranti kite banner design'],
    preset: 'sparkle',
  },
  {
    id: 'new-year',
    name: 'New Year',
    aliases: ['new year', 'new years', "new year's eve", 'nye'],
    mode: 'dark',
    why: 'It begins at midnight: navy with gold shows fireworks and large numerals best.',
    palettes: [
      {
        name: 'Midnight gold',
        mode: 'dark',
        background: '#0b1026',
        surface: '#151b3a',
        text: '#f8fafc',
        muted: '#b8bfd9',
        primary: '#eab308',
        accent: '#e5e7eb',
        extra: ['#a855f7'],
      },
    ],
    motifs: [
      'the numerals of the year as the largest shape',
      'fireworks in two sizes (diwali.firework, tinted)',
      'a clock whose hands meet at twelve',
      'thin streamers and round confetti',
    ],
    typography: ['tall numerals: Bebas Neue', 'light text under them: Barlow'],
    motion: [
      'fireworks open in 900 ms, fade in 600 ms and rest for 2 s',
      'section effects: particles stars (count 12, speed slow) on the hero, a shine (every 6000 ms) on one offer block',
    ],
    copy: ['Happy New Year'],
    dos: ['show the year once, and take it from the calendar'],
    donts: [...COMMON_DONTS],
    searchTerms: ['new year app banner design'],
    preset: 'sparkle',
  },
  {
    id: 'valentines',
    name: "Valentine's Day",
    aliases: ['valentine', 'valentines', "valentine's day"],
    mode: 'light',
    why: 'Blush and white are tender; on a dark ground the same red turns heavy.',
    palettes: [
      {
        name: 'Blush',
        mode: 'light',
        background: '#fff5f7',
        surface: '#ffffff',
        text: '#3b0a1a',
        muted: '#83596a',
        primary: '#e11d48',
        accent: '#be185d',
        extra: ['#fda4af'],
      },
    ],
    motifs: [
      'two large hearts that overlap, cut off by the edge',
      'an envelope with a seal',
      'a single rose in three flat tones',
      'a small present with a loose ribbon (christmas.gift, tinted)',
    ],
    typography: ['handwriting for one or two words: Pacifico', 'quiet text: Lato'],
    motion: [
      'one heart at a time beats from 1 to 1.06 of its size in 1100 ms',
      'section effects: particles petals (count 6, speed slow) on the hero, border glow on one offer block',
    ],
    copy: ["Happy Valentine's Day", 'For someone you love, yourself included (only for a playful brand)'],
    dos: ['also show presents for friends and for the buyer'],
    donts: [...COMMON_DONTS],
    searchTerms: ['valentines day app banner design'],
    preset: 'sparkle',
  },
  {
    id: 'black-friday',
    name: 'Black Friday',
    aliases: ['black friday', 'cyber monday', 'bfcm', 'big sale', 'mega sale'],
    mode: 'dark',
    why: 'This is a sale, not a festival: on near-black with one loud accent the prices are the brightest thing on the page.',
    palettes: [
      {
        name: 'Black and volt',
        mode: 'dark',
        background: '#0a0a0a',
        surface: '#171717',
        text: '#fafafa',
        muted: '#a3a3a3',
        primary: '#facc15',
        accent: '#ef4444',
        extra: [],
      },
    ],
    motifs: [
      'numerals that fill the width',
      'a price tag with one torn edge',
      'diagonal tape that repeats one word',
      'a hard spotlight on a single product',
    ],
    typography: ['loud and narrow for the headline: Anton', 'figures and short lines: Bebas Neue'],
    motion: [
      'numerals land from 1.15 to 1 of their size in 250 ms, once',
      'tape runs 40 points a second in one direction',
      'a countdown, only to a date that the merchant gave',
      'section effects: border beam (4200 ms) on the hero, border pulse on one offer block, nothing else',
    ],
    copy: ['Black Friday is here', 'The lowest prices of our year (only when the merchant says so)'],
    dos: ["say what is reduced, by how much and until when, all in the merchant's own figures"],
    donts: [...COMMON_DONTS],
    searchTerms: ['black friday app banner design'],
    preset: 'sparkle',
  },
]
