/*
 * Gives the card settings their own error wording and the checks that a plain rule can't express.
 * Each validator returns the value to store and reports a bad one by adding a message to the
 * `problems` list it is given, so a single validation can gather several messages.
 */
import { ADD_BUTTON_OBJ, CARD_FONT_WEIGHTS, WEIGHT_ALIASES } from '#shared/looks/card-look'
import { getOwn, isRecord, type JsonRecord } from '#shared/records'
import { type CustomValidator, type ValidationMessages, validateValue } from '../rules/check'

const BUTTON_KEYS = Object.keys(ADD_BUTTON_OBJ.keys).join(', ')

/** Error messages and custom validators for the settings of product cards. */
export const CARD_ERROR_MESSAGES: ValidationMessages = {
  locked: 'card looks never change them',
  settings: { 'addButton.position': '{at} must be one of {values}.' },
  validators: {
    weight(value, path, { problems }) {
      // A number becomes text first, so 600 and "600" are looked up in the same way.
      const name = typeof value === 'string' || typeof value === 'number' ? String(value) : ''
      const stored = CARD_FONT_WEIGHTS.includes(name) ? name : getOwn(WEIGHT_ALIASES, name.toLowerCase())
      const names = Object.keys(WEIGHT_ALIASES).join(', ')
      if (stored === undefined) problems.push(`${path} must be one of ${CARD_FONT_WEIGHTS.join(', ')} (or ${names}).`)
      return stored
    },
    strike: oneOf([true, false, 'hide'], 'true, false or "hide"'),
    shadow: oneOf([true, false, 'soft', 'strong'], 'true, false, soft or strong'),
    addButton(value, path, check) {
      if (value === 'full' || value === 'icon') return value
      if (!isRecord(value)) {
        check.problems.push(`${path} must be "full", "icon" or an object of ${BUTTON_KEYS}.`)
        return undefined
      }
      // The nested rule gets the same `check`, so problems inside the object join the same list.
      const stored = validateValue(ADD_BUTTON_OBJ, value, path, check) as JsonRecord
      if (Object.keys(stored).length === 0) check.problems.push(`${path} is empty.`)
      return stored
    },
  },
}

function oneOf(values: readonly unknown[], description: string): CustomValidator {
  return (value, path, { problems }) => {
    // The comparison is strict: the string "true" is not accepted for true.
    if (values.includes(value)) return value
    problems.push(`${path} must be ${description}.`)
  }
}
