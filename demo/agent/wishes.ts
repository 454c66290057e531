import {
  OFFER_QUESTION,
  SCOPE_FIRST,
  SCOPE_OPTIONS,
  SCOPE_QUESTION,
} from '../../src/main/assistant/gates/redesign-gates'
import { modeIn } from '../../src/main/assistant/gates/redesign-request'
import type { Step, ToolAnswer, Turn } from './script'
import type { Mind } from './session'

interface Wish {
  hears: RegExp
  fulfil(words: string): Turn
  /** Can be asked for together with others. What changes all colours goes before what changes one. */
  joins?: 'first' | 'later'
}

/** The first wish that hears its words is fulfilled, with the application's real tools. */
const WISHES: Wish[] = [
  { hears: /^\/compact$/, fulfil: async function* () {} },
  { hears: /\b(undo|revert|go back|worse|don['’]t like)\b/i, fulfil: undo },
  { hears: /^(all pages|home only),/i, fulfil: redesign },
  { hears: /\brename\b/i, fulfil: renameTab, joins: 'later' },
  {
    hears: /\b(hide|show|remove)\b.*\b(banner|countdown|announcement|categories|products|reviews)\b/i,
    fulfil: showOrHide,
    joins: 'later',
  },
  { hears: /\b(redesign|festival|diwali|holi|christmas)\b/i, fulfil: askScope },
  { hears: /\b(countdown|timer)\b/i, fulfil: addCountdown, joins: 'later' },
  { hears: /\bbackground\b/i, fulfil: setBackground, joins: 'first' },
  {
    hears: /\bcolou?rs?\b|#[\da-f]{6}\b|\b(red|orange|gold|green|teal|blue|navy|purple|pink|black)\b/i,
    fulfil: setColours,
    joins: 'later',
  },
  {
    hears: /\b(dark|night|light|bright)(er)?\b/i,
    fulfil: (words) => setMode(/light|bright/i.test(words) ? 'light' : 'dark'),
    joins: 'first',
  },
  { hears: /\b(theme|sale)\b/i, fulfil: askScope },
]

/** What the demo's agent does when no test told it what to do. */
export const friendlyMind: Mind = {
  reply(words) {
    const parts = words.split(/,|\b(?:and|then)\b/i).flatMap((part) => {
      const wish = heard(part)
      return wish ? [{ part, wish }] : []
    })
    // “Purple and gold” is one wish, “dark and a countdown” are two.
    const several = new Set(parts.map(({ wish }) => wish)).size > 1 && parts.every(({ wish }) => wish.joins)
    return several
      ? together(parts.sort((a, b) => rank(a.wish) - rank(b.wish)).map(({ part, wish }) => wish.fulfil(part)))
      : (heard(words)?.fulfil ?? introduce)(words)
  },
  async *goOn(reason) {
    yield { call: 'see_preview', with: { page: reason.includes("page 'home'") ? 'home' : 'all' } }
  },
}

const rank = ({ joins }: Wish) => (joins === 'first' ? 0 : 1)

function heard(words: string) {
  return WISHES.find((wish) => wish.hears.test(words))
}

/** Fulfils one wish after the other and tells of all of them in one reply. */
async function* together(turns: Turn[]): Turn {
  const told: string[] = []
  for (const turn of turns) {
    for (let step = await turn.next(); !step.done; ) {
      if ('say' in step.value) told.push([step.value.say].flat().join(''))
      step = await turn.next('say' in step.value ? undefined : yield step.value)
    }
  }
  const lines = told.flatMap((text) => text.split('\n\n'))
  const news = lines.filter((line) => !/^(Updated|Options):/.test(line)).join(' ')
  const changes = lines.flatMap((line) => /^Updated: (.+)/.exec(line)?.[1] ?? [])
  const updated = changes.length > 0 ? `\n\nUpdated: ${changes.join(', ')}` : ''
  yield { say: [...words(news), updated, '\n\nOptions: Undo it'] }
}

const MODES = {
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

async function* setMode(mode: 'dark' | 'light'): Turn {
  const answer = yield* paint(MODES[mode])
  yield* report(answer, `Your app is ${mode} now, on every page.`, `${capital(mode)} colours`, [
    mode === 'dark' ? 'Make it light again' : 'Make it dark',
    'Add a countdown',
    'Undo it',
  ])
}

async function* paint(
  colors: typeof MODES.light,
): AsyncGenerator<Step, ToolAnswer | undefined, ToolAnswer | undefined> {
  const answer = yield { call: 'set_app_theme', with: { colors } }
  return answer?.missing ? yield { call: 'set_colors', with: { colors } } : answer
}

/** The question of a redesign. Until it is answered, the application refuses all larger changes. */
async function* askScope(): Turn {
  yield { say: [`${SCOPE_QUESTION} `, `${OFFER_QUESTION}\n\n`, `Options: ${SCOPE_OPTIONS.join(' | ')}`] }
}

async function* redesign(words: string): Turn {
  const mode = modeIn(words) ?? 'keep'
  const scope = /^home/i.test(words) ? 'home' : 'all'
  const recorded = yield { call: 'record_scope_answer', with: { scope, offer: 'none', mode, merchantWords: words } }
  if (recorded?.failed) return yield* report(recorded, '', '', [])
  const occasion = /diwali|holi|christmas/i.exec(recorded?.text ?? '')?.[0].toLowerCase()
  const preset = occasion ?? 'sparkle'
  if (mode !== 'keep' && scope === 'all') yield* paint(MODES[mode])
  let header: ToolAnswer | undefined
  // The band that is there already may have one of these compositions, and the same one is refused.
  for (const composition of ['center-stack', 'split']) {
    header = yield { call: 'set_festive_header', with: { preset, speed: 'slow', layout: { composition } } }
    if (!header?.failed) break
  }
  const text = occasion ? `Happy ${capital(occasion)}!` : 'Celebrate with us!'
  const greeting = { type: 'AnnouncementBar', position: 0, data: { text, icon: 'sparkles-outline' } }
  const answer = header?.missing ? yield { call: 'add_block', with: greeting } : header
  yield* report(answer, 'Your shop is dressed for the occasion.', 'Festive look', ['Undo it', 'Add a countdown'])
}

async function* addCountdown(): Turn {
  const targetDate = new Date(Date.now() + 3 * 86_400_000).toISOString()
  const answer = yield { call: 'add_block', with: { type: 'CountdownTimer', position: 1, data: { targetDate } } }
  yield* report(answer, 'A countdown runs near the top of your home page.', 'Countdown', ['Undo it', 'Make it dark'])
}

const COLOURS: Record<string, string> = {
  red: '#b91c1c',
  orange: '#c2410c',
  gold: '#a16207',
  green: '#15803d',
  teal: '#0f766e',
  blue: '#1d4ed8',
  navy: '#1e3a8a',
  purple: '#7e22ce',
  pink: '#be185d',
  black: '#18181b',
}

/** As they were named, or as hex values. */
function coloursIn(wish: string): string[] {
  const words = wish.toLowerCase().match(/#[\da-f]{6}\b|\b[a-z]+\b/g) ?? []
  return words.filter((word) => word.startsWith('#') || Object.hasOwn(COLOURS, word))
}

const hex = (colour: string) => COLOURS[colour] ?? colour

async function* setBackground(wish: string): Turn {
  if (/\b(dark|black|night)/i.test(wish)) return yield* setMode('dark')
  if (/\b(light|white|bright)/i.test(wish)) return yield* setMode('light')
  const [colour] = coloursIn(wish)
  if (!colour) {
    const options = ['green', 'pink'].map((name) => `Make the background ${name}`)
    yield { say: ['Which background would you like?\n\n', `Options: ${options.join(' | ')} | Make it dark`] }
    return
  }
  const answer = yield* paint({ ...MODES.light, background: tint(hex(colour)) })
  yield* report(answer, `Your pages have a soft ${colour} background now.`, `Background ${colour}`, [
    'Undo it',
    'Make it dark',
  ])
}

/** A breath of the colour on white, so that all words on it can still be read. */
function tint(colour: string): string {
  const parts = colour.match(/[\da-f]{2}/g) ?? []
  return `#${parts.map((part) => Math.round(255 - (255 - Number.parseInt(part, 16)) / 8).toString(16)).join('')}`
}

async function* setColours(wish: string): Turn {
  const [main, accent] = coloursIn(wish)
  if (!main) {
    const swatches = ['green', 'blue', 'purple'].map((name) => `${capital(name)} (${COLOURS[name]})`)
    yield { say: ['Which colour would you like for your buttons and links?\n\n', `Options: ${swatches.join(' | ')}`] }
    return
  }
  // A swatch names its colour twice.
  const second = accent && hex(accent) !== hex(main) ? accent : null
  const colors = { primary: hex(main), ...(second && { accent: hex(second) }) }
  const answer = yield { call: 'set_colors', with: { colors } }
  const news = `Buttons and links are ${main} now${second ? `, with ${second} for the accents` : ''}.`
  yield* report(answer, news, second ? `Colours ${main} and ${second}` : `Main colour ${main}`, [
    'Undo it',
    'Make it dark',
  ])
}

async function* showOrHide(wish: string): Turn {
  const visible = /\bshow\b/i.test(wish)
  const [name = ''] = /banner|countdown|announcement|categories|products|reviews/i.exec(wish.toLowerCase()) ?? []
  const kind = name.replace(/ies$/, 'y').replace(/s$/, '')
  const blocks = designIn(yield { call: 'get_app_design' })?.home?.blocks ?? []
  const meant = blocks.filter(({ type }) => type.toLowerCase().includes(kind))
  const block = meant.find((found) => (found.visible !== false) !== visible)
  if (!block) {
    const news =
      meant.length > 0 ? `That is ${visible ? 'showing' : 'hidden'} already.` : `Your home page has no ${name}.`
    yield { say: [`${news}\n\n`, 'Options: Add a countdown | Make it dark'] }
    return
  }
  const answer = yield { call: 'update_block', with: { blockId: block.id, visible } }
  const state = visible ? 'shows again' : 'is hidden'
  const subject = name.endsWith('s') ? `The section with your ${name}` : `The ${name}`
  yield* report(answer, `${subject} ${state}.`, `${capital(name)} ${visible ? 'shown' : 'hidden'}`, [
    visible ? `Hide the ${name}` : `Show the ${name} again`,
    'Make it dark',
  ])
}

async function* renameTab(wish: string): Turn {
  const tabs = designIn(yield { call: 'get_app_design' })?.bottomTabs?.tabs ?? []
  const [, old = '', label = ''] = /rename (?:the )?(.+?)(?: tab)? (?:to|into) ["“]?([^"”.]+)/i.exec(wish) ?? []
  const tab = tabs.find((known) => known.label.toLowerCase() === old.toLowerCase())
  if (!tab) {
    const names = tabs.map((known) => known.label)
    const example = `Rename ${names[0] ?? 'Home'} to Start`
    yield { say: [`Which tab, and what should it say? You have ${names.join(', ')}.\n\n`, `Options: ${example}`] }
    return
  }
  const answer = yield { call: 'update_bottom_tabs', with: { tabs: [{ id: tab.id, label }] } }
  yield* report(answer, `The ${tab.label} tab says “${label}” now.`, `Tab ${label}`, ['Undo it', 'Make it dark'])
}

interface Design {
  home?: { blocks?: { id: string; type: string; visible?: boolean }[] }
  bottomTabs?: { tabs?: { id: string; label: string }[] }
}

function designIn(answer: ToolAnswer | undefined): Design | null {
  try {
    return JSON.parse(answer?.text ?? '').design ?? null
  } catch {
    return null
  }
}

async function* undo(): Turn {
  const answer = yield { call: 'undo_last_changes' }
  yield* report(answer, 'The design is back to how it was before.', '', ['Make it dark', 'Add a countdown'])
}

async function* introduce(): Turn {
  yield {
    say: [
      'I am the demo assistant: I know a few wishes by heart, ',
      'and I change your design with the same tools as the real one.\n\n',
      'Options: Make it dark | Make the buttons green | Add a countdown | Hide the banner',
    ],
  }
}

async function* report(answer: ToolAnswer | undefined, news: string, change: string, options: string[]): Turn {
  if (answer?.missing) {
    yield { say: ['The design is changed from the Design tab.\n\n', 'Options: Open Design'] }
    return
  }
  if (answer?.text.startsWith(SCOPE_FIRST)) return yield* askScope()
  if (answer?.failed) {
    // The chat itself offers to try again.
    yield { say: `That did not work. ${answer.text.replace(/^Failed: /, '')}` }
    return
  }
  const lines = [news, change && `Updated: ${change}`, `Options: ${options.join(' | ')}`]
  yield { say: lines.filter(Boolean).flatMap((line, at) => (at === 0 ? words(line) : `\n\n${line}`)) }
}

function words(text: string): string[] {
  return text.split(/(?<= )/)
}

function capital(word: string): string {
  return word.charAt(0).toUpperCase() + word.slice(1)
}
