import type { LanguageCode } from '#shared/languages'

/** Translations by their English texts. */
export type Translations = Readonly<Record<string, string>>

// One file for each language, loaded when the language is chosen.
const FILES = import.meta.glob<Translations>('./*.json', { import: 'default' })

export async function loadTranslations(code: LanguageCode): Promise<Translations> {
  if (code === 'en') return {}
  const load = FILES[`./${code}.json`]
  if (!load) throw new Error(`There is no catalogue for ${code}.`)
  return load()
}
