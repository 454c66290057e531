import { DesignError } from '#shared/design-error'
import { isNonEmptyStringUpTo, isOneOf } from '#shared/designer/values'
import {
  CONTENT_SECTIONS,
  DEFAULT_TRUST_BADGE_ICON,
  MAX_INFO_PANELS,
  MAX_PRODUCT_TEXT_LENGTHS,
  MAX_TRUST_BADGES,
  SECTION_HEADING_RULE,
} from '#shared/looks/product-page'
import { isRecord, type JsonRecord, stringOrEmpty, toComparableText } from '#shared/records'
import { NOT_HIDEABLE, PAGE_SECTIONS } from '../built-in-pages/pages'
import { type CustomValidator, LOCKED_NAME_PATTERN, type ValidationState, validateValue } from '../rules/check'
import { checkSectionStyle } from '../sections/section-style'

/** The sections of the product page, in the app's default order. */
export const PRODUCT_SECTIONS: readonly string[] = [...(PAGE_SECTIONS.productDetails ?? []), 'trustBadges']

const MAX_PAGE_IDS = 40
const MAX_CONTENT_IDS = 20

/** Returns an error message for an invalid section id; null when the id is valid. */
type IdCheck = (id: string, path: string) => string | null

const validateContentIds = idListValidator(MAX_CONTENT_IDS, contentSectionProblem)

/** Validators for the settings of the product page that have a custom rule. */
export const PRODUCT_PAGE_VALIDATORS: Readonly<Record<string, CustomValidator>> = {
  order: idListValidator(MAX_PAGE_IDS, pageSectionProblem),
  hidden: idListValidator(MAX_PAGE_IDS, (id, path) => pageSectionProblem(id, path) ?? requiredSectionProblem(id, path)),
  'content.sections': validateContentIds,
  'readMore.sections': validateContentIds,
  openByDefault: checkOpenByDefault,
  sections: checkSections,
  panels: checkPanels,
  'trustBadges.items': checkBadges,
}

function checkOpenByDefault(value: unknown, path: string, check: ValidationState): unknown {
  if (isOneOf(value, ['first', 'all', 'none'])) return value
  if (Array.isArray(value)) return validateContentIds(value, path, check, '')
  check.problems.push(`${path} must be first, all, none or a list of section ids.`)
  return undefined
}

function checkSections(value: unknown, path: string, check: ValidationState): unknown {
  const { problems } = check
  if (!isRecord(value)) {
    problems.push(`${path} must be { <sectionId>: { style?, title? } }.`)
    return undefined
  }
  const entries = Object.entries(value)
  if (entries.length > MAX_PAGE_IDS) {
    problems.push(`${path} takes at most ${MAX_PAGE_IDS} sections.`)
    return undefined
  }
  const stored: JsonRecord = {}
  for (const [id, setting] of entries) {
    const problem = sectionProblem(id, setting, path)
    if (problem !== null) problems.push(problem)
    else stored[id] = isRecord(setting) ? checkedSection(setting, `${path}.${id}`, check) : null
  }
  return stored
}

function sectionProblem(id: string, setting: unknown, path: string): string | null {
  if (LOCKED_NAME_PATTERN.test(id)) return `${path}.${id}: checkout and payment are locked.`
  const idProblem = pageSectionProblem(id, path)
  if (idProblem !== null) return idProblem
  return setting === null || isRecord(setting) ? null : `${path}.${id} must be { style?, title? }.`
}

function checkPanels(value: unknown, path: string, { problems }: ValidationState): unknown {
  const items = validListItems(value, path, problems, {
    shape: '{ id, title, body, icon? }',
    max: MAX_INFO_PANELS,
    name: 'panels',
  })
  if (!items) return undefined
  const stored: JsonRecord[] = []
  for (const [index, panel] of items.entries()) {
    const panelPath = `${path}[${index}]`
    if (!isRecord(panel)) {
      problems.push(`${panelPath} must be { id, title, body, icon? }.`)
      continue
    }
    const { id, title, body, icon, ...others } = panel
    for (const key of Object.keys(others)) {
      problems.push(`${panelPath}.${key} is not a panel setting (id, title, body, icon).`)
    }
    const problem =
      panelProblem(panel, panelPath) ??
      (stored.some((saved) => saved.id === id) ? `${panelPath}.id "${id}" is used twice.` : null)
    if (problem !== null) problems.push(problem)
    else stored.push({ id, title: trimText(title), body: trimText(body), ...(icon !== undefined && { icon }) })
  }
  return stored
}

function checkBadges(value: unknown, path: string, { problems }: ValidationState): unknown {
  const items = validListItems(value, path, problems, {
    shape: '{ icon?, text }',
    max: MAX_TRUST_BADGES,
    name: 'badges',
  })
  if (!items) return undefined
  const stored: JsonRecord[] = []
  for (const [index, badge] of items.entries()) {
    const badgePath = `${path}[${index}]`
    if (!isRecord(badge)) {
      problems.push(`${badgePath} must be { icon?, text }.`)
      continue
    }
    const { icon = DEFAULT_TRUST_BADGE_ICON, text, ...others } = badge
    for (const key of Object.keys(others)) {
      problems.push(`${badgePath}.${key} is not a trust badge setting (icon, text).`)
    }
    const hasText = isNonEmptyStringUpTo(text, MAX_PRODUCT_TEXT_LENGTHS.badge)
    const hasIcon = isIconName(icon)
    if (!hasText) problems.push(`${badgePath}.text is needed, up to ${MAX_PRODUCT_TEXT_LENGTHS.badge} characters.`)
    if (!hasIcon) problems.push(`${badgePath}.icon must be an icon name like "${DEFAULT_TRUST_BADGE_ICON}".`)
    if (hasText && hasIcon) stored.push({ icon, text: trimText(text) })
  }
  return stored
}

function idListValidator(max: number, problemOf: IdCheck): CustomValidator {
  return (value, path, { problems }, doc) => {
    const ids = validListItems(value, path, problems, { shape: `section ids (${doc})`, max, name: 'ids' })
    if (!ids) return undefined
    const validIds = new Set<unknown>()
    for (const id of ids) {
      const problem = sectionIdProblem(id, path) ?? problemOf(toComparableText(id), path)
      if (problem === null) validIds.add(id)
      else problems.push(problem)
    }
    return [...validIds]
  }
}

/** Returns the items of a list. Adds a problem and returns undefined if the value is no list or has too many items. */
function validListItems(
  value: unknown,
  path: string,
  problems: string[],
  { shape, max, name }: { shape: string; max: number; name: string },
): unknown[] | undefined {
  if (!Array.isArray(value)) problems.push(`${path} must be a list of ${shape}.`)
  else if (value.length > max) problems.push(`${path} takes at most ${max} ${name}.`)
  else return value
  return undefined
}

function sectionIdProblem(id: unknown, path: string): string | null {
  if (typeof id !== 'string' || !/^[a-z][\w:.-]{0,59}$/i.test(id))
    return `${path}: "${toComparableText(id)}" is not a section id.`
  return LOCKED_NAME_PATTERN.test(id)
    ? `${path}: checkout and payment are locked; the product page design never touches them.`
    : null
}

function pageSectionProblem(id: string, path: string): string | null {
  if (PRODUCT_SECTIONS.includes(id) || isPanel(id)) return null
  const sections = PRODUCT_SECTIONS.join(', ')
  return `${path}: "${id}" is not a product page section. Sections: ${sections}, or panel:<id> for an info panel.`
}

function requiredSectionProblem(id: string, path: string): string | null {
  if (id !== 'variations' && id !== 'groupedProducts') return null
  return `${path}: "${id}" cannot be hidden: ${NOT_HIDEABLE.productDetails?.[id]}.`
}

function contentSectionProblem(id: string, path: string): string | null {
  if (CONTENT_SECTIONS.includes(id) || isPanel(id)) return null
  const sections = CONTENT_SECTIONS.join(', ')
  return `${path}: "${id}" cannot be a panel or tab. Content sections: ${sections}, or panel:<id>.`
}

/** Validates the settings of a section. Keeps null values in its style, since they clear saved values. */
function checkedSection(setting: JsonRecord, path: string, check: ValidationState): JsonRecord {
  const { problems } = check
  const { style, title, ...others } = setting
  for (const key of Object.keys(others)) {
    problems.push(
      `${path}.${key} is not a section setting: put box settings under ${path}.style and the heading under ${path}.title.`,
    )
  }
  const stored: JsonRecord = {}
  if (style !== undefined) stored.style = checkedStyle(style, `${path}.style`, problems)
  if (title !== undefined) {
    stored.title =
      title === null ? null : validateValue(SECTION_HEADING_RULE, title, `${path}.title`, { ...check, isPatch: true })
  }
  return stored
}

function checkedStyle(input: unknown, path: string, problems: string[]): unknown {
  // Copy the style: `checkSectionStyle` converts gradients in place, and a saved design must not be changed here.
  const style = structuredClone(input)
  if (style === null) return null
  const newSettings = isRecord(style)
    ? Object.fromEntries(Object.entries(style).filter(([, value]) => value !== null))
    : style
  // A style that only clears saved settings has no values to check.
  if (isRecord(newSettings) && Object.keys(newSettings).length === 0) return style
  try {
    checkSectionStyle(newSettings)
  } catch (error) {
    if (!(error instanceof DesignError)) throw error
    problems.push(`${path}: ${error.message}`)
  }
  return style
}

function panelProblem({ id, title, body, icon }: JsonRecord, path: string): string | null {
  const { panelTitle, panelBody } = MAX_PRODUCT_TEXT_LENGTHS
  if (typeof id !== 'string' || !PANEL_ID.test(id)) {
    return `${path}.id must be letters, digits, - or _ (up to 40), e.g. "shipping".`
  }
  if (!isNonEmptyStringUpTo(title, panelTitle)) return `${path}.title is needed, up to ${panelTitle} characters.`
  if (!isNonEmptyStringUpTo(body, panelBody))
    return `${path}.body is needed, up to ${panelBody} characters of plain text.`
  return icon === undefined || isIconName(icon) ? null : `${path}.icon must be an icon name like "car-outline".`
}

const PANEL_ID = /^[\w-]{1,40}$/
const PANEL_PREFIX = 'panel:'

const isPanel = (id: string) => id.startsWith(PANEL_PREFIX) && PANEL_ID.test(id.slice(PANEL_PREFIX.length))

const isIconName = (value: unknown) =>
  typeof value === 'string' && value.length <= 40 && /^[a-z\d]+(?:-[a-z\d]+)*$/.test(value)

const trimText = (value: unknown) => stringOrEmpty(value).trim()
