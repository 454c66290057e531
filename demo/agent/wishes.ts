import { OFFER_QUESTION, SCOPE_FIRST, SCOPE_OPTIONS, SCOPE_QUESTION } from '../../src/main/assistant/run/redesign-gates'
import { modeIn } from '../../src/main/assistant/run/redesign-request'
import type { Step, ToolAnswer, Turn } from './script'
import type { Mind } from './session'

interface Wish {
  hears: RegExp
  fulfil(words: string): Turn
  /** Can be asked for together with others. */
  joins?: true
}

/** The first wish that hears its words is fulfilled, with the application's real tools. */
const WISHES: Wish[] = [
  { hears: /^\/compact$/, fulfil: async function* () {} },
  { hears: /\b(undo|revert|go back|worse|don['’]t like)\b/i, fulfil: undo },
  { hears: /^(all pages|home only),/i, fulfil: redesign },
  { hears: /\brename\b/i, fulfil: renameTab, joins: true },
  {
    hears: /\b(hide|show|remove)\b.*\b(banner|countdown|announcement|categories|products|reviews)\b/i,
    fulfil: showOrHide,
    joins: true,
  },
  { hears: /\b(redesign|festival|diwali|holi|christmas)\b/i, fulfil: askScope },
  { hears: /\b(countdown|timer)\b/i, fulfil: addCountdown, joins: true },
  {
    hears: /\bcolou?rs?\b|#[\da-f]{6}\b|\b(red|orange|gold|green|teal|blue|navy|purple|pink|black)\b/i,
    fulfil: setColours,
    joins: true,
  },
  {
    hears: /\b(dark|night|light|bright)(er)?\b/i,
    fulfil: (words) => setMode(/light|bright/i.test(words) ? 'light' : 'dark'),
    joins: true,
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
      ? together(parts.map(({ part, wish }) => wish.fulfil(part)))
      : (heard(words)?.fulfil ?? introduce)(words)
  },
  async *goOn(reason) {
    yield { call: 'see_preview', with: { page: reason.includes("page 'home'") ? 'home' : 'all' } }
  },
}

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
  const answer = yield* paint(mode)
  if (answer?.text.startsWith(SCOPE_FIRST)) return yield* askScope()
  yield* report(answer, `Your app is ${mode} now, on every page.`, `${capital(mode)} colours`, [
    mode === 'dark' ? 'Make it light again' : 'Make it dark',
    'Add a countdown',
    'Undo it',
  ])
}

async function* paint(mode: 'dark' | 'light'): AsyncGenerator<Step, ToolAnswer | undefined, ToolAnswer | undefined> {
  const palette = { colors: MODES[mode] }
  const answer = yield { call: 'set_app_theme', with: palette }
  return answer?.missing ? yield { call: 'set_colors', with: palette } : answer
}

async function* askScope(): Turn {
  yield { say: [`${SCOPE_QUESTION} `, `${OFFER_QUESTION}\n\n`, `Options: ${SCOPE_OPTIONS.join(' | ')}`] }
}

async function* redesign(words: string): Turn {
  const mode = modeIn(words) ?? 'keep'
  const scope = /^home/i.test(words) ? 'home' : 'all'
  const recorded = yield { call: 'record_scope_answer', with: { scope, offer: 'none', mode, merchantWords: words } }
  if (recorded?.failed) return yield* report(recorded, '', '', [])
  const preset = /diwali|holi|christmas/i.exec(recorded?.text ?? '')?.[0].toLowerCase() ?? 'sparkle'
  const painted = mode !== 'keep' && scope === 'all' ? yield* paint(mode) : undefined
  let header: ToolAnswer | undefined
  // The band that is there already may have one of these compositions, and the same one is refused.
  for (const composition of ['center-stack', 'split']) {
    header = yield { call: 'set_festive_header', with: { preset, speed: 'slow', layout: { composition } } }
    if (!header?.failed) break
  }
  const answer = header?.missing && painted ? painted : header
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

async function* setColours(wish: string): Turn {
  const asked = wish.toLowerCase().match(/#[\da-f]{6}\b|\b[a-z]+\b/g) ?? []
  const [main, accent] = asked.filter((word) => word.startsWith('#') || Object.hasOwn(COLOURS, word))
  if (!main) {
    const swatches = ['green', 'blue', 'purple'].map((name) => `${capital(name)} (${COLOURS[name]})`)
    yield { say: ['Which colour would you like for your buttons and links?\n\n', `Options: ${swatches.join(' | ')}`] }
    return
  }
  const hex = (colour: string) => COLOURS[colour] ?? colour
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
  if (answer?.failed) {
    yield { say: [`That did not work. ${answer.text}\n\n`, 'Options: Try again'] }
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
