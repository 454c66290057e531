import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { cutAtWord } from '#shared/cut-text'
import { parseJson, recordOr, textOr } from '#shared/records'
import type { ShotRun } from '#shared/screenshots'
import { claudeExecutable, expoSkillsDir } from '../assistant/claude/claude-code'
import { promptClaude } from '../assistant/claude/prompt-claude'
import { straightApostrophes } from '../assistant/gates/apostrophes'
import type { PlanRow, StoreFacts } from './spec'

const TIMEOUT_MS = 75_000
const MAX_HEADLINE = 40
const MAX_SUBHEAD = 70
const MAX_NAMED = 8

interface Caption {
  headline: string
  /** May be empty. */
  subhead: string
}

/** One caption for each screen of the plan. */
interface CaptionSet {
  captions: Caption[]
  by: ShotRun['captions']
}

/**
 * Lets Claude write the captions, in one request for all screens. Without a usable response they come from a template
 * with the store's own names.
 */
export async function makeCaptions(plan: PlanRow[], facts: StoreFacts, signal?: AbortSignal): Promise<CaptionSet> {
  const template: CaptionSet = { captions: fallbackCaptions(plan, facts), by: 'template' }
  if (!claudeExecutable()) return template
  try {
    const question = { instructions: skillText(), timeoutMs: TIMEOUT_MS, signal }
    const { text } = await promptClaude(captionPrompt(plan, facts), question)
    const captions = parseCaptions(text, plan.length, facts.name)
    return captions ? { captions, by: 'claude' } : template
  } catch {
    return template
  }
}

/** The guidelines for captions, which the assistant follows too; empty when they can't be read. */
function skillText(): string {
  try {
    const text = readFileSync(join(expoSkillsDir(), 'skills', 'store-screenshots', 'SKILL.md'), 'utf8')
    return text.replace(/^---\r?\n[\s\S]*?\r?\n---(?:\r?\n|$)/, '')
  } catch {
    return ''
  }
}

export function captionPrompt(plan: PlanRow[], { name, categories, products }: StoreFacts): string {
  const named = (items: { name: string }[]) =>
    items
      .slice(0, MAX_NAMED)
      .map((item) => item.name)
      .join(', ') || '(none listed)'
  return [
    `Write the headline and the subhead for ${plan.length} app store screenshots of the shop "${name}".`,
    `Its categories: ${named(categories)}.`,
    `Some of its products: ${named(products)}.`,
    'The screens, in order:',
    ...plan.map((row, at) => `${at + 1}. ${row.label}${row.name === undefined ? '' : ` (${row.name})`}`),
    'Follow the guidance you were given, use only what is true of this shop, and reply with only the JSON array.',
  ].join('\n')
}

/** Claims about the shop that nobody here can verify. */
const CLAIMS =
  /\d\s*%|%\s*off|#1|\b(?:free\s+(?:ship|deliver)|discount|guarantee|(?:sale|offers?|deals?|best|awards?|rated|stars?|customers?)\b)/i
const PICTOGRAPH = /\p{Extended_Pictographic}/u

/** The captions in Claude's response; null when a single one of them can't be used. */
export function parseCaptions(text: string, count: number, shopName = ''): Caption[] | null {
  const list = parseJson(text.slice(text.indexOf('['), text.lastIndexOf(']') + 1))
  if (!Array.isArray(list) || list.length < count) return null
  const captions = list.slice(0, count).map((entry) => {
    const [headline, subhead] = [recordOr(entry).headline, recordOr(entry).subhead].map((value) =>
      textOr(value).replace(/\s+/g, ' ').trim(),
    ) as [string, string]
    return { headline, subhead }
  })
  const shown = captions.map(cutCaption)
  const isUsable =
    shown.every(({ headline, subhead }) => headline !== '' && !PICTOGRAPH.test(headline + subhead)) &&
    captions.every((caption) => !makesClaim(caption, shopName))
  return isUsable ? shown : null
}

function cutCaption({ headline, subhead }: Caption): Caption {
  return { headline: cutAtWord(headline, MAX_HEADLINE), subhead: cutAtWord(subhead, MAX_SUBHEAD) }
}

/**
 * Whether a caption makes such a claim. The shop's own name may say anything: it is blanked before the caption is cut,
 * since the cut may go through it.
 */
function makesClaim({ headline, subhead }: Caption, shopName: string): boolean {
  const name = straightApostrophes(shopName.trim()).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')
  const named = new RegExp(`(?<![\\p{L}\\p{N}])${name}(?![\\p{L}\\p{N}])`, 'giu')
  const blanked = (text: string) => straightApostrophes(text).replace(named, (found) => ' '.repeat(found.length))
  const seen = cutCaption({ headline: blanked(headline), subhead: blanked(subhead) })
  return CLAIMS.test(`${seen.headline} ${seen.subhead}`)
}

/** The captions of the template, with the store's own names. */
export function fallbackCaptions(plan: PlanRow[], { name: shopName }: StoreFacts): Caption[] {
  return plan.map(({ page, label, name }) => {
    const caption = TEMPLATE[page]
    if (page === 'home') return { ...caption, headline: cutAtWord(`Welcome to ${shopName}`, MAX_HEADLINE) }
    if (page === 'categoryPage' && name) return { ...caption, headline: cutAtWord(`Explore ${name}`, MAX_HEADLINE) }
    if (label === 'Another product') return { ...caption, headline: 'See every detail' }
    return caption
  })
}

const TEMPLATE = {
  home: { headline: 'Welcome', subhead: 'Your whole shop in one app' },
  categories: { headline: 'Shop every collection', subhead: 'Browse the full range in one place' },
  categoryPage: { headline: 'Find what you love', subhead: 'Every product, one tap away' },
  productDetails: { headline: 'Look closer', subhead: 'Pictures, options and price at a glance' },
  search: { headline: 'Find it fast', subhead: 'Search the whole shop in seconds' },
} satisfies Record<PlanRow['page'], Caption>
