import { OFFER_QUESTION, SCOPE_FIRST, SCOPE_OPTIONS, SCOPE_QUESTION } from '../../src/main/assistant/run/redesign-gates'
import { modeIn } from '../../src/main/assistant/run/redesign-request'
import type { ToolAnswer, Turn } from './script'
import type { Mind } from './session'

/** The first wish that hears its words is fulfilled, with the application's real tools. */
const WISHES: { hears: RegExp; fulfil(words: string): Turn }[] = [
  { hears: /^\/compact$/, fulfil: async function* () {} },
  { hears: /\b(undo|revert|go back|worse|don['’]t like)\b/i, fulfil: undo },
  { hears: /^(all pages|home only),/i, fulfil: redesign },
  { hears: /\b(dark|light|night|bright)\b/i, fulfil: (words) => setMode(modeIn(words) === 'light' ? 'light' : 'dark') },
  { hears: /\b(theme|redesign|festival|sale|diwali|holi|christmas)\b/i, fulfil: askScope },
  { hears: /\b(countdown|timer)\b/i, fulfil: addCountdown },
  { hears: /\b(red|orange|green|blue|purple|pink)\b/i, fulfil: setMainColour },
  { hears: /./s, fulfil: introduce },
]

/** What the demo's agent does when no test told it what to do. */
export const friendlyMind: Mind = {
  reply: (words) => (WISHES.find((wish) => wish.hears.test(words)) ?? { fulfil: introduce }).fulfil(words),
  async *goOn(reason) {
    yield { call: 'see_preview', with: { page: reason.includes("page 'home'") ? 'home' : 'all' } }
  },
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
  const answer = yield { call: 'set_app_theme', with: { colors: MODES[mode] } }
  if (answer?.text.startsWith(SCOPE_FIRST)) return yield* askScope()
  yield* report(answer, `Your app is ${mode} now, on every page.`, `${capital(mode)} colours`, [
    mode === 'dark' ? 'Make it light again' : 'Make it dark',
    'Add a countdown',
  ])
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
  if (mode !== 'keep' && scope === 'all') yield { call: 'set_app_theme', with: { colors: MODES[mode] } }
  let header: ToolAnswer | undefined
  // The band that is there already may have one of these compositions, and the same one is refused.
  for (const composition of ['center-stack', 'split']) {
    header = yield { call: 'set_festive_header', with: { preset, speed: 'slow', layout: { composition } } }
    if (!header?.failed) break
  }
  yield* report(header, 'Your shop is dressed for the occasion.', 'Festive header', ['Undo it', 'Add a countdown'])
}

async function* addCountdown(): Turn {
  const targetDate = new Date(Date.now() + 3 * 86_400_000).toISOString()
  const answer = yield { call: 'add_block', with: { type: 'CountdownTimer', position: 1, data: { targetDate } } }
  yield* report(answer, 'A countdown runs near the top of your home page.', 'Countdown', ['Undo it', 'Make it dark'])
}

const COLOURS: Record<string, string> = {
  red: '#b91c1c',
  orange: '#c2410c',
  green: '#15803d',
  blue: '#1d4ed8',
  purple: '#7e22ce',
  pink: '#be185d',
}

async function* setMainColour(words: string): Turn {
  const name = Object.keys(COLOURS).find((colour) => new RegExp(`\\b${colour}\\b`, 'i').test(words)) ?? 'blue'
  const answer = yield { call: 'set_colors', with: { colors: { primary: COLOURS[name] } } }
  yield* report(answer, `Buttons and links are ${name} now.`, `Main colour ${name}`, ['Undo it', 'Make it dark'])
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
      'Options: Make it dark | Make the buttons green | Add a countdown | Undo it',
    ],
  }
}

async function* report(answer: ToolAnswer | undefined, news: string, change: string, options: string[]): Turn {
  // A tab is offered only its own tools.
  if (answer?.failed && /^MCP error .* not found$/.test(answer.text)) {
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
