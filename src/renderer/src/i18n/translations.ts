import type { LanguageCode } from '#shared/languages'

/** Translations, keyed by their English text. */
export type Translations = Readonly<Record<string, string>>

// One file per language, loaded on demand.
const FILES = import.meta.glob<Translations>('./*.json', { import: 'default' })

export async function loadTranslations(code: LanguageCode): Promise<Translations> {
  if (code === 'en') return {}
  const load = FILES[`./${code}.json`]
  if (!load) throw new Error(`There is no catalogue for ${code}.`)
  return load()
}
