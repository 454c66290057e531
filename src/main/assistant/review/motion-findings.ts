import { isFiniteNumber } from '#shared/designer/values'
import { filterRecords, isRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { createWarningFinding, type FindingLocation, type ReviewFinding } from '#theme/looks/rules/finding'
import { getPageSectionLists } from './saved-sections'

const LOUD_TEXT_EFFECTS: readonly unknown[] = ['typewriter', 'shimmer', 'pulse']
const RESTLESS_ICON_EFFECTS: readonly unknown[] = ['bounce', 'wiggle', 'pulse']
const RESTLESS_ART_EFFECTS: readonly unknown[] = ['spin', 'pulse']

/** Animations shorter than this look abrupt. */
const MIN_CALM_MS = 500

/** The suggested fix for animated icons in the top bar. `suggestions.ts` uses it to filter out this finding. */
export const ICON_MOTION_FIX = "set_header_search header iconAnimation 'none'."

type Check = [applies: boolean, place: FindingLocation, problem: string, fix: string]

/** Finds animations that are abrupt, too fast or distracting. */
export function motionFindings(theme: StoreTheme): ReviewFinding[] {
  const checks = [...appChecks(theme), ...sectionChecks(theme)]
  return checks.flatMap(([applies, location, problem, fix]) =>
    applies ? [createWarningFinding(location, problem, fix)] : [],
  )
}

function appChecks(theme: StoreTheme): Check[] {
  const design = recordOrEmpty(theme.design)
  const { festive, iconAnimation } = recordOrEmpty(design.header)
  const { entrance, press, stagger } = recordOrEmpty(recordOrEmpty(design.cards).animation)
  const titles = recordOrEmpty(design.textAnimation)
  const { speed, titleAnimation, icons } = recordOrEmpty(festive)
  const restlessCount = filterRecords(icons).filter(({ motion }) => RESTLESS_ART_EFFECTS.includes(motion)).length
  const categoryNav = recordOrEmpty(design.categoryNav)
  const selectors = [categoryNav, ...Object.values(recordOrEmpty(categoryNav.pages))]
  return [
    [
      entrance === 'zoom',
      'all',
      'Product cards zoom in, which reads as a jump.',
      "set_cards animation entrance 'fade-up' (or 'fade').",
    ],
    [
      press === 'scale',
      'all',
      'Product cards shrink when pressed.',
      "set_cards animation press 'lift' for a softer touch.",
    ],
    [
      isFiniteNumber(stagger) && stagger > 0 && stagger < 60,
      'all',
      `Cards appear ${stagger} ms apart, almost all at once.`,
      'set_cards animation stagger 60 to 100 ms.',
    ],
    [
      isRecord(design.textAnimation),
      'all',
      `Every section title in the app is animated (${stringOrEmpty(titles.style)}). Text motion belongs on a few headings only.`,
      "set_text_animation style 'none', then animate the festive headline and one or two key titles (a TextBlock's textAnimation) with fade or slide-up.",
    ],
    [
      isAbrupt(titles.durationMs),
      'all',
      `Section titles animate in ${titles.durationMs} ms, which is abrupt.`,
      'Use 500 to 800 ms.',
    ],
    [
      LOUD_TEXT_EFFECTS.includes(titles.style),
      'all',
      `Section titles use the ${titles.style} effect, which is loud.`,
      'Use fade or slide-up unless the merchant asked for this one by name.',
    ],
    [
      speed === 'fast',
      'home',
      'The festive band moves fast.',
      "set_festive_header speed 'slow' (luxury and jewellery shops) or 'normal'.",
    ],
    [
      LOUD_TEXT_EFFECTS.includes(titleAnimation),
      'home',
      `The festive headline uses ${titleAnimation}.`,
      "set_festive_header titleAnimation 'fade' or 'slide-up'.",
    ],
    [
      restlessCount > 0,
      'home',
      `${restlessCount} festive icon${restlessCount === 1 ? '' : 's'} spin or pulse.`,
      'Use float, sway, swing, hang or flicker for a calm scene.',
    ],
    [RESTLESS_ICON_EFFECTS.includes(iconAnimation), 'all', `The top bar icons ${iconAnimation}.`, ICON_MOTION_FIX],
    [
      selectors.some((selector) => recordOrEmpty(selector).animation === 'spring'),
      'categories',
      'The category selector springs between choices.',
      "set_category_nav animation 'fade'.",
    ],
  ]
}

/** Checks the animations of all sections. Includes hidden ones, since they may be shown again. */
function sectionChecks(theme: StoreTheme): Check[] {
  return getPageSectionLists(theme).flatMap(({ page, sections }) =>
    sections.flatMap(({ id: blockId, data }): Check[] => {
      const { type, durationMs } = recordOrEmpty(recordOrEmpty(data.sectionStyle).animation)
      const location = { page, blockId }
      return [
        [type === 'zoom', location, 'This section zooms in.', "set_section_style animation type 'fade' or 'slide-up'."],
        [
          isAbrupt(durationMs),
          location,
          `This section appears in ${durationMs} ms, which is abrupt.`,
          'Use 500 to 800 ms.',
        ],
      ]
    }),
  )
}

const isAbrupt = (durationMs: unknown) => isFiniteNumber(durationMs) && durationMs < MIN_CALM_MS
