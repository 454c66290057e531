/*
 * Reports on the saved look of product cards and category grids: what is stored, which values are
 * allowed, and what a review should point out. The summary validates the app-wide cards, the
 * shared grid and the overrides of each category, and gathers the messages in one list while
 * keeping the values as they were saved. The findings read the same settings, add checks for
 * contrast, dense grids and small text, and then turn the summary's `ignoredByApp` messages into
 * warnings.
 */
import type { DesignError } from '#shared/design-error'
import { isFiniteNumber } from '#shared/designer/values'
import { CARD_RULE, GRID_RULE } from '#shared/looks/card-look'
import { type RuleDoc, ruleDoc } from '#shared/looks/describe'
import type { Rule } from '#shared/looks/rules'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { checkKeepOnPages, DEFAULT_KEEP_ON_PAGES, KEEP_PAGES, MAX_PAGES_WITH_TAB_BAR } from '../bars/keep-on-pages'
import { validateValue } from '../rules/check'
import { createFinding, type ReviewFinding } from '../rules/finding'
import { effectiveCards, getCardSettingsPath, pickCardLookSettings } from './card-look'
import { CARD_ERROR_MESSAGES } from './card-messages'
import { cardLookProblems } from './card-readability'
import { resolveCategoryGrid } from './category-grid'
import { getCategoryOverrides, getCategoryPageSetting } from './category-settings'

/** The saved settings of product cards and product grids. */
interface CardLookSummary {
  /**
   * The settings are typed `unknown` because they are shown as saved, even when they are invalid.
   */
  cards?: unknown
  categoryGrid?: unknown
  /**
   * The keys are category ids. A category without saved cards or grid settings has no entry.
   */
  byCategory?: Record<string, { cards?: unknown; grid?: unknown } | undefined>
  keepOnPages?: unknown
  /** Messages about saved values that the store app ignores. */
  ignoredByApp?: string[]
}

/**
 * Also limits the warnings in `cardLookFindings`, which come from the summary. Messages about
 * `keepOnPages` are added last, so they are the first to be cut.
 */
const MAX_IGNORED = 20

/**
 * Returns the saved settings of cards and grids, and the pages that keep showing the tab bar; undefined when nothing is
 * saved.
 */
export function summarizeCardLook({ design }: StoreTheme): CardLookSummary | undefined {
  const problems: string[] = []
  /** Returns a saved value after adding its problems to the list; undefined when nothing is saved. */
  const validated = (rule: Rule, saved: unknown, path: string) => {
    // Null or {} as a whole counts as not saved. A null inside a record doesn't: `title: { color:
    // null }` goes on to validation and is reported.
    if (saved === null || saved === undefined || isEmpty(saved)) return undefined
    // Called for its messages alone. The returned value is ignored, so the summary shows what is
    // stored and not a corrected copy.
    validateValue(rule, saved, path, { problems, isPatch: false, messages: CARD_ERROR_MESSAGES })
    return saved
  }
  // `design.cards` also holds layout settings such as `columns`, which are not part of this look,
  // so they are removed before validation. The calls from here on add to `problems`, so their
  // order is the order of the messages.
  const appCards = validated(CARD_RULE, pickCardLookSettings(recordOrEmpty(design).cards), 'cards')
  const categoryGrid = validated(GRID_RULE, getCategoryPageSetting(design, undefined, 'grid'), 'screens.category.grid')
  const categories = Object.keys(getCategoryOverrides(design)).map((key) => {
    const cards = validated(CARD_RULE, getCategoryPageSetting(design, key, 'cards'), getCardSettingsPath(key))
    const grid = validated(GRID_RULE, getCategoryPageSetting(design, key, 'grid'), `byCategory.${key}.grid`)
    // For a category such as { blocks: [] } both members are undefined, so its whole entry becomes
    // undefined and is dropped when `byCategory` is built below.
    return [key, withoutUndefined({ cards, grid })]
  })
  const summary: CardLookSummary | undefined = withoutUndefined({
    cards: appCards,
    categoryGrid,
    byCategory: withoutUndefined(Object.fromEntries(categories)),
    keepOnPages: recordOrEmpty(recordOrEmpty(design).tabBar).keepOnPages,
  })
  if (summary?.keepOnPages !== undefined) problems.push(...keepOnPagesProblem(summary.keepOnPages))
  return problems.length > 0 ? { ...summary, ignoredByApp: problems.slice(0, MAX_IGNORED) } : summary
}

/** Describes all settings of cards and grids for the assistant: allowed values, and where they are stored. */
export function describeCardLook(): Record<string, string | { where: string; keys: RuleDoc }> {
  // The `keys` of cards and grids come from the same rules that the summary validates with. The
  // `where` and `rules` texts are plain prose, so a changed tool name, path or limit such as 4.5:1
  // has to be updated here by hand.
  return {
    cards: {
      where:
        'design.cards (set_card_look), or one category: design.screens.category.byCategory[<id>].cards (set_card_look categoryId; over the app-wide keys)',
      keys: ruleDoc(CARD_RULE),
    },
    categoryGrid: {
      where:
        'design.screens.category.grid, or one category: byCategory[<id>].grid (set_category_grid; most specific wins key by key)',
      keys: ruleDoc(GRID_RULE),
    },
    keepOnPages: {
      where: 'design.tabBar.keepOnPages (set_tab_bar)',
      keys: `a list of page keys (${KEEP_PAGES.join(', ')}; product = productDetails), up to ${MAX_PAGES_WITH_TAB_BAR}; [] for none; null for the default ${JSON.stringify(DEFAULT_KEEP_ON_PAGES)}`,
    },
    rules:
      'Unset keys keep the app as it is today. null clears a key; clear: true resets that scope. Colours are plain (#hex, rgba(), transparent). Text colours must read on the card (4.5:1; 3:1 for the struck regular price and 18+ text), badge and button words on their fills, icons on their backdrops (3:1). Columns, layout, radius, border, background, animation, showFields and imageFit stay with set_cards. Checkout is never changed.',
  }
}

/** Returns design problems of the product cards and grids, such as unreadable text. */
export function cardLookFindings(theme: StoreTheme): ReviewFinding[] {
  const appCards = pickCardLookSettings(recordOrEmpty(theme.design).cards)
  const categories = Object.keys(getCategoryOverrides(theme.design))
  const { textScale } = appCards
  // Colour errors come before grid warnings. The undefined key stands for the shared category
  // grid. Categories inherit from that grid, so a dense shared grid is reported once for itself
  // and again for each category that doesn't override it.
  const findings = [
    ...cardLookProblems(appCards, theme).map((problem) =>
      createFinding(
        'error',
        'all',
        `Product card: ${problem}`,
        'set_card_look with a colour that reads (the app would otherwise change it).',
      ),
    ),
    ...categories.flatMap((key) => categoryFindings(theme, appCards, key)),
    ...[undefined, ...categories].flatMap((key) => gridFindings(theme, key)),
  ]
  // The saved value may be of any type, so it is tested before the comparison. A scale of 0.75
  // gives just this warning, while 0.65 is also below the allowed 0.7 and is reported again as
  // dropped.
  if (isFiniteNumber(textScale) && textScale < 0.8) {
    const fix = 'set_card_look textScale 0.9-1 (autoShrink already shrinks dense rows).'
    findings.push(createFinding('warn', 'all', `Card textScale ${textScale} makes every card text small.`, fix))
  }
  for (const ignored of summarizeCardLook(theme)?.ignoredByApp ?? []) {
    const fix =
      'Set it again with set_card_look, set_category_grid or set_tab_bar (they show the allowed values), or clear it.'
    findings.push(createFinding('warn', 'all', `Saved but dropped by the app: ${ignored}`, fix))
  }
  return findings
}

/** Finds unreadable colours on a category's cards, with the category's settings merged over the app-wide settings. */
function categoryFindings(theme: StoreTheme, appCards: JsonRecord, key: string): ReviewFinding[] {
  const own = getCategoryPageSetting(theme.design, key, 'cards')
  // Without card settings of its own, a category would only repeat the app-wide problems.
  if (!isRecord(own)) return []
  const fix = `set_card_look categoryId ${key} with a colour that reads.`
  // The merge matters because a category may set just one of two colours, such as a text colour on
  // an inherited badge background.
  return cardLookProblems(effectiveCards(appCards, own), theme, getCardSettingsPath(key)).map((problem) =>
    createFinding('error', 'category', `Category ${key} cards: ${problem}`, fix),
  )
}

function gridFindings(theme: StoreTheme, key: string | undefined): ReviewFinding[] {
  const grid = resolveCategoryGrid(theme, key)
  // The resolved grid is null when nothing is saved, which ends here too. The card size is filled
  // in by then: a category that sets 4 columns itself without a size gets compact cards, so it
  // causes no warning.
  if (grid?.columns !== 4 || grid.cardSize !== 'normal') return []
  // For key 5 the fix reads "set_category_grid categoryId 5 cardSize compact (or 3 columns)."
  const [suffix, argument] = key === undefined ? ['', ''] : [` of category ${key}`, ` categoryId ${key}`]
  return [
    createFinding(
      'warn',
      'category',
      `The category grid${suffix} draws normal cards 4 across: titles and prices are cut on a phone.`,
      `set_category_grid${argument} cardSize compact (or 3 columns).`,
    ),
  ]
}

function keepOnPagesProblem(saved: unknown): string[] {
  // `checkKeepOnPages` reports a bad list by throwing, so the error is turned into a message like
  // those from `validateValue`.
  try {
    checkKeepOnPages(saved)
    return []
  } catch (error) {
    // The message is worded for a rejected change. Its opening "Nothing saved." would be wrong for
    // a value that is already stored.
    return [(error as DesignError).message.replace(/^Nothing saved\. /, '')]
  }
}

/** Returns the record without undefined members; undefined when no member is left. */
function withoutUndefined<T extends object>(record: T): T | undefined {
  // Only undefined is removed. Null and empty lists stay, so `keepOnPages: []`, which means no
  // pages, still shows up in the summary.
  const members = Object.entries(record).filter(([, value]) => value !== undefined)
  return members.length > 0 ? (Object.fromEntries(members) as T) : undefined
}

const isEmpty = (value: unknown) => isRecord(value) && Object.keys(value).length === 0
