/** Whether a text contains a search term, ignoring case and accents. American spelling matches too: "color". */
export function matchesSearch(text: string, searchTerm: string): boolean {
  const normalizedText = normalizeForSearch(text)
  const normalizedTerm = normalizeForSearch(searchTerm.trim())
  return normalizedText.includes(normalizedTerm) || normalizedText.replaceAll('our', 'or').includes(normalizedTerm)
}

/** Letters that `normalize` keeps, and how people type them on other keyboards. */
const PLAIN_LETTERS: Record<string, string> = { ı: 'i', ß: 'ss', æ: 'ae', œ: 'oe', ø: 'o', ł: 'l', đ: 'd' }

/**
 * Normalises a text for searching: converts it to lower case, removes accents, Arabic diacritics and the dots below
 * Hindi letters, and replaces letters such as the Turkish ı. So "irem" finds "İrem".
 */
const normalizeForSearch = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/[\u0300-\u036f\u0640\u064b-\u065f\u093c]/g, '')
    .toLowerCase()
    .replace(/[ıßæœøłđ]/g, (letter) => PLAIN_LETTERS[letter] ?? letter)
