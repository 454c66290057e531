/** Whether a text contains a search term, ignoring case and accents. American spelling matches too: "color". */
export function matchesSearch(text: string, searchTerm: string): boolean {
  const [normalizedText, normalizedTerm] = [normalizeForSearch(text), normalizeForSearch(searchTerm.trim())]
  return normalizedText.includes(normalizedTerm) || normalizedText.replaceAll('our', 'or').includes(normalizedTerm)
}

/**
 * Normalises a text for searching: converts it to lower case, removes accents, Arabic diacritics and the dots below
 * Hindi letters, and replaces the Turkish ı. So "irem" finds "İrem".
 */
export const normalizeForSearch = (text: string): string =>
  text
    .normalize('NFKD')
    .replace(/[\u0300-\u036f\u0640\u064b-\u065f\u093c]/g, '')
    .toLowerCase()
    .replaceAll('ı', 'i')
