/** Whether a text contains a search term, ignoring case and accents. */
export const matchesSearch = (text: string, searchTerm: string): boolean =>
  normalizeForSearch(text).includes(normalizeForSearch(searchTerm.trim()))

/** Normalises a text for searching: "Français" becomes "francais". */
const normalizeForSearch = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFKD')
    .replace(/[\u0300-\u036f]/g, '')
