import { OFFER_QUESTION, SCOPE_OPTIONS, SCOPE_QUESTION } from '../../../src/main/assistant/gates/redesign-gates'
import { type ColourMode, modeIn } from '../../../src/main/assistant/gates/redesign-request'
import { mixHex } from '../../../src/main/assistant/looks/writer'
import { type JsonRecord, own, recordOr, recordsIn, textOr } from '../../../src/shared/records'
import { inEnglish } from '../other-languages'
import type { Step, ToolAnswer } from '../script'
import { paletteFor } from './colours'
import { COMPOSITIONS, FESTIVAL } from './festivals'
import type { Asked, Fulfilment, Reply } from './wish'

/** Which pages, which colours, and what the merchant had asked for. */
interface Redesign {
  scope: 'all' | 'home'
  mode: ColourMode
  request: string
}

/** Before a redesign the merchant is asked this. Until they have answered, the tools refuse all larger changes. */
export const HOW_FAR: Reply = { text: `${SCOPE_QUESTION} ${OFFER_QUESTION}`, options: SCOPE_OPTIONS }

/** Hands the merchant's answer on in their own words; asks back where it says nothing about the colours. */
export async function* answerHowFar({
  words,
  use,
}: Asked): AsyncGenerator<Step, Redesign | Reply, ToolAnswer | undefined> {
  const scope = /\bhome\b/i.test(words) ? 'home' : 'all'
  const mode = modeIn(words)
  if (!mode) {
    const options = SCOPE_OPTIONS.filter((option) => option.toLowerCase().startsWith(scope))
    return { text: 'Dark, light, or your colours as they are?', options }
  }
  const { request } = yield* use('record_scope_answer', { scope, offer: 'none', mode, merchantWords: words })
  return { scope, mode, request: await inEnglish(textOr(request)) }
}

/** Colours and a festive band for the occasion in the merchant's request, as research recommends them. */
export async function* dressUp(asked: Asked, { scope, mode, request }: Redesign): Fulfilment {
  const { use } = asked
  const occasion = occasionIn(request)
  const guide = occasion ? recordOr((yield* use('research_festival', { festival: occasion })).guide) : {}
  if (mode !== 'keep' && scope === 'all') {
    const palette = recordsIn(guide.palettes).find((one) => one.mode === mode)
    yield* use('set_app_theme', { colors: { ...(yield* paletteFor(mode, asked)), ...coloursOf(palette) } })
  }
  const preset = textOr(guide.preset) || 'sparkle'
  const title = Array.isArray(guide.copy) ? guide.copy[0] : occasion
  const header = (composition: string | undefined) => ({
    preset,
    ...(title && { title }),
    speed: 'slow',
    layout: { composition },
  })
  // The tool refuses the layout that the last festival had.
  const first = yield { call: 'set_festive_header', with: header(own(COMPOSITIONS, preset)) }
  if (!first || first.failed) yield* use('set_festive_header', header('text-right'))
  return {
    text: `Your shop is dressed for ${occasion || 'the occasion'}.`,
    updated: 'Festive look',
    options: [
      request.includes('cut-out') ? 'Remove the background from my product photos' : 'Add a countdown',
      'Remove the festive header',
    ],
  }
}

/** A festival's palette in the words of the app's theme. */
function coloursOf(palette: JsonRecord | undefined): JsonRecord {
  if (!palette) return {}
  const { background, surface, text, muted, primary, accent } = palette
  return {
    background,
    card: surface,
    text,
    muted,
    primary,
    accent,
    border: mixHex(textOr(surface), textOr(text), 0.14),
  }
}

/** "Diwali" in "a Diwali theme", "Black Friday" in "give my app a Black Friday look". */
function occasionIn(request: string): string {
  const known = new RegExp(FESTIVAL, 'i').exec(request)?.[1]
  const named = /\b(?:[Aa]n?|[Tt]he) ((?:\p{Lu}[\p{L}'’-]* ?){1,4})(?:look|theme|design|sale)/u.exec(request)?.[1]
  return (known ? known.charAt(0).toUpperCase() + known.slice(1).toLowerCase() : (named ?? '')).trim()
}
