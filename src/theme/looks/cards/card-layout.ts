import { DesignError } from '#shared/design-error'
import { getPath } from '#shared/designer/schema'
import { isFiniteNumber, isOneOf } from '#shared/designer/values'
import { CARD_FIELDS, CARD_LAYOUT_RULES, CARDS_RULE } from '#shared/looks/card-layout'
import { CARD_RULE } from '#shared/looks/card-look'
import { isRecord, type JsonRecord, mergeRecords, recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { checkDeadDesignKeys } from '../../operations/retired-keys'
import { findValidationError, type ValidationMessage, type ValidationMessages } from '../rules/check'
import { getIgnoredSettingNotes } from '../rules/ignored-settings'
import { appendNotes, copyThemeWithDesign, done, isNonEmptyRecord } from '../writer'
import { getCornerButtonNotes, keepAddButtonLook, SHOW_FIELD_BY_CARD_PART } from './card-look'

/** Merges a patch into the settings that all product cards in the app share. */
export function setCards(theme: StoreTheme, patch: JsonRecord): DesignResult {
  if (!isNonEmptyRecord(patch)) {
    throw new DesignError('patch must be an object of card settings.')
  }
  checkDeadDesignKeys('cards', patch)
  const problem =
    findValidationError(VALIDATED_RULES, patch, 'cards', {
      first: ['columns', 'backgroundColor', 'borderColor', 'imageFit', 'addButton'],
      messages: MESSAGES,
    }) ?? showFieldsProblem(patch.showFields)
  if (problem !== null) throw new DesignError(problem)
  const next = copyThemeWithDesign(theme)
  const cards = mergeRecords(next.design.cards, keepAddButtonLook(next.design.cards, patch))
  next.design.cards = cards
  // Remove settings of single parts that contradict the new settings and would override them.
  for (const [part, field] of Object.entries(SHOW_FIELD_BY_CARD_PART)) {
    const settings = recordOrEmpty(cards[part])
    if (recordOrEmpty(patch.showFields)[field] === true && settings.show === false) delete settings.show
  }
  if (patch.buttonStyle) delete recordOrEmpty(cards.button).style
  const notes = [
    ...getIgnoredSettingNotes(CARDS_RULE, patch, 'cards', { alsoSupported: Object.keys(CARD_RULE.keys) }),
    ...getCornerButtonNotes(patch, cards),
  ]
  const categoryColumns = getPath(next.design, 'screens.category.grid.columns')
  if (isFiniteNumber(patch.columns) && isFiniteNumber(categoryColumns) && categoryColumns !== patch.columns) {
    notes.push(`Category pages keep their own ${categoryColumns} columns (set_category_grid).`)
  }
  return done(next, 'Product cards', appendNotes('Updated the product cards', notes))
}

/** Settings to check with `findValidationError`. `showFields` has its own check; the other three accept any value. */
const { radius, borderWidth, shadow, showFields, ...VALIDATED_RULES } = CARD_LAYOUT_RULES

const MESSAGES: ValidationMessages = {
  settings: {
    columns: '{at} must be a whole number from {min} to {max}.',
    imageFit: '{at} must be {either}.',
    addButton:
      "{at} must be full (the button under the details) or icon (a round + on the image's bottom-right corner).",
    aspectRatio: '{at} must be from {min} to {max} (image width / height).',
    buttonStyle: '{at} must be {either}.',
    animation: '{at} must be an object { entrance?, press?, stagger? }.',
    stagger: '{at} must be between {min} and {max} ms.',
  },
}

/** Returns an error message for the first invalid field, whether its name or its value is wrong. */
function showFieldsProblem(showFields: unknown): ValidationMessage {
  if (showFields === undefined) return null
  const fields = CARD_FIELDS.join(', ')
  if (!isRecord(showFields)) return `cards.showFields must be an object of ${fields} set to true or false.`
  for (const [name, shown] of Object.entries(showFields)) {
    if (!isOneOf(name, CARD_FIELDS)) return `cards.showFields.${name} is not a card field. Fields: ${fields}.`
    if (typeof shown !== 'boolean') return `cards.showFields.${name} must be true or false.`
  }
  return null
}
