import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import type { ShotRun } from '#shared/screenshots'
import { truncateText } from '#shared/truncate-text'
import { claudeExecutable, expoSkillsDir } from '../assistant/claude/claude-code'
import { promptClaude } from '../assistant/claude/prompt-claude'
import type { PlanRow, StoreFacts } from './spec'

const TIMEOUT_MS = 75_000
const MAX_HEADLINE = 40
const MAX_SUBHEAD = 70
const MAX_LISTED_NAMES = 8

export interface Caption {
  headline: string
  /** The smaller text below the headline; may be empty. */
  subhead: string
}

/** The captions for all screens, in order, and whether Claude or the template wrote them. */
interface CaptionSet {
  captions: Caption[]
  by: ShotRun['captions']
}

/**
 * Generates the captions for all screens with one request to Claude. Falls back to template captions if the response is
 * missing or unusable.
 */
export async function makeCaptions(plan: PlanRow[], facts: StoreFacts, signal?: AbortSignal): Promise<CaptionSet> {
  const template: CaptionSet = { captions: fallbackCaptions(plan, facts), by: 'template' }
  if (!claudeExecutable()) return template
  try {
    const options = { systemPrompt: skillText(), timeoutMs: TIMEOUT_MS, signal }
    const { answer } = await promptClaude(captionPrompt(plan, facts), options)
    const captions = parseCaptions(answer, plan.length)
    return captions ? { captions, by: 'claude' } : template
  } catch {
    return template
  }
}

/** Returns the assistant's guidelines for captions; empty if the file can't be read. */
function skillText(): string {
  try {
    const text = readFileSync(join(expoSkillsDir(), 'skills', 'store-screenshots', 'SKILL.md'), 'utf8')
    return text.replace(/^---\r?\n[\s\S]*?\r?\n---(?:\r?\n|$)/, '')
  } catch {
    return ''
  }
}

export function captionPrompt(plan: PlanRow[], { name, categories, products }: StoreFacts): string {
  const listNames = (items: { name: string }[]) =>
    items
      .slice(0, MAX_LISTED_NAMES)
      .map((item) => item.name)
      .join(', ') || '(none listed)'
  return [
    `Write the headline and the subhead for ${plan.length} app store screenshots of the shop "${name}".`,
    `Its categories: ${listNames(categories)}.`,
    `Some of its products: ${listNames(products)}.`,
    'The screens, in order:',
    ...plan.map((row, index) => `${index + 1}. ${row.label}${row.name === undefined ? '' : ` (${row.name})`}`),
    'Follow the guidance you were given, use only what is true of this shop, and reply with only the JSON array.',
  ].join('\n')
}

/** Matches claims about the shop that we can't verify, such as "50% off" or "free shipping". */
const CLAIM =
  /\d\s*%|%\s*off|#1|\b(?:free\s+(?:ship|deliver)|discount|guarantee|(?:sale|offers?|deals?|best|awards?|rated|stars?|customers?)\b)/i
const EMOJI = /\p{Extended_Pictographic}/u

/** Parses Claude's response. Returns null if a caption is missing or unusable, for example because it has an emoji. */
export function parseCaptions(text: string, count: number): Caption[] | null {
  const list = tryParseJson(text.slice(text.indexOf('['), text.lastIndexOf(']') + 1))
  if (!Array.isArray(list) || list.length < count) return null
  const toLine = (value: unknown, maxLength: number) =>
    truncateText(stringOrEmpty(value).replace(/\s+/g, ' ').trim(), maxLength)
  const captions = list
    .slice(0, count)
    .map(recordOrEmpty)
    .map(({ headline, subhead }) => ({
      headline: toLine(headline, MAX_HEADLINE),
      subhead: toLine(subhead, MAX_SUBHEAD),
    }))
  const isUsable = ({ headline, subhead }: Caption) =>
    headline !== '' && !EMOJI.test(headline + subhead) && !CLAIM.test(`${headline} ${subhead}`)
  return captions.every(isUsable) ? captions : null
}

/** Returns captions from a template, with the names of the store and its categories. */
export function fallbackCaptions(plan: PlanRow[], { name: shopName }: StoreFacts): Caption[] {
  return plan.map(({ page, label, name }) => {
    const caption = TEMPLATE[page]
    if (page === 'home') return { ...caption, headline: truncateText(`Welcome to ${shopName}`, MAX_HEADLINE) }
    if (page === 'categoryPage' && name) return { ...caption, headline: truncateText(`Explore ${name}`, MAX_HEADLINE) }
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
