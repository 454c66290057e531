/** Arabic, Persian and Hindi digits, each from 0 to 9. */
const OTHER_DIGITS = '٠١٢٣٤٥٦٧٨٩۰۱۲۳۴۵۶۷۸۹०१२३४५६७८९'

/** Converts digits from an Arabic, Hindi or Japanese keyboard to ASCII digits. */
export const toAsciiDigits = (text: string): string =>
  text.normalize('NFKC').replace(/[٠-٩۰-۹०-९]/g, (digit) => String(OTHER_DIGITS.indexOf(digit) % 10))

/**
 * Parses a number in the notation of any country, such as "5,50", "1.234,50", "1 299" or "٥"; returns NaN if the text
 * is not a number. "1.250" could be 1250 or 1.25: with `hasCents`, for amounts of money with at most two decimals, it
 * is 1250. Otherwise, the result depends on `point`, the decimal separator of the writer's language, such as a comma in
 * German.
 */
export function parseLocalizedNumber(text: string, { hasCents = false, point = '.' } = {}): number {
  const plain = toAsciiDigits(text)
    .replace('٫', '.')
    .replace('−', '-')
    // Remove thousands separators, currency and percent signs, and the invisible direction marks that browsers put
    // before a minus.
    .replace(/[\s'’٬%٪\p{Sc}\p{Cf}]/gu, '')
  const [, sign, unsigned = ''] = /^([+-]?)([\d.,]*\d)[.,]*$/.exec(plain) ?? []
  if (!unsigned) return Number.NaN
  const decimalSeparator = findDecimalSeparator(unsigned, hasCents, point)
  const [integerPart = '', decimals = ''] = decimalSeparator === null ? [unsigned] : unsigned.split(decimalSeparator)
  // In India, digits are grouped in twos before the last three, as in "1,29,900".
  if (!/^\d*(?:[.,]\d{2,3})*$/.test(integerPart)) return Number.NaN
  return Number(`${sign}${integerPart.replace(/[.,]/g, '')}.${decimals}`)
}

/** Returns the separator before the decimals; null if there is none. See `parseLocalizedNumber` for the options. */
function findDecimalSeparator(unsigned: string, hasCents: boolean, point: string): string | null {
  const separators = unsigned.replace(/\d/g, '')
  const lastSeparator = separators.at(-1)
  if (lastSeparator === undefined) return null
  const isRepeated = separators.indexOf(lastSeparator) < separators.length - 1
  // "1.250" could be 1250 or 1.25.
  const isAmbiguous = /^[1-9]\d{0,2}[.,]\d{3}$/.test(unsigned)
  const separatesThousands = isRepeated || (isAmbiguous && (hasCents || lastSeparator !== point))
  return separatesThousands ? null : lastSeparator
}
