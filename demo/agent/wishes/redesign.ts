import { OFFER_QUESTION, SCOPE_OPTIONS, SCOPE_QUESTION } from '../../../src/main/assistant/gates/redesign-gates'
import { type ColourMode, modeIn } from '../../../src/main/assistant/gates/redesign-request'
import { textOr } from '../../../src/shared/records'
import type { Step, ToolAnswer } from '../script'
import { MODES } from './colours'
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
  return { scope, mode, request: textOr(request) }
}

/** Each festival has a layout of its own: the tool refuses to repeat the one that is there. */
const OCCASIONS = [
  { name: 'Diwali', words: /diwali|deepavali|dhanteras/i, preset: 'diwali', composition: 'center-over-art' },
  { name: 'Holi', words: /\bholi\b/i, preset: 'holi', composition: 'text-right' },
  { name: 'Christmas', words: /christmas|xmas/i, preset: 'christmas', composition: 'center-stack' },
] as const

/** Colours, a festive band and a greeting for the occasion in the merchant's request. */
export async function* dressUp({ use }: Asked, { scope, mode, request }: Redesign): Fulfilment {
  const occasion = OCCASIONS.find(({ words }) => words.test(request))
  if (mode !== 'keep' && scope === 'all') yield* use('set_app_theme', { colors: MODES[mode] })
  const { preset, composition } = occasion ?? { preset: 'sparkle', composition: 'split' }
  yield* use('set_festive_header', { preset, speed: 'slow', layout: { composition } })
  return {
    text: `Your shop is dressed for ${occasion?.name ?? 'the occasion'}.`,
    updated: 'Festive look',
    options: ['Add a countdown'],
  }
}
