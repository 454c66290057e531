import { LANGUAGES } from '#shared/languages'

type Catalogue = Readonly<Record<string, string>>

const PLACE = /\{(\w+)\}/g

let translate: Promise<(message: string) => string> | undefined

/**
 * Translates a message that the window wrote for the merchant into English, such as a button's request or an example
 * from Learn. Returns other messages unchanged.
 */
export async function translateWindowText(message: string): Promise<string> {
  translate ??= readCatalogues().then(createTranslator)
  return (await translate)(message)
}

function readCatalogues(): Promise<Catalogue[]> {
  return Promise.all(
    LANGUAGES.map(async ({ code }) => {
      try {
        return (await import(`../../../src/renderer/src/i18n/${code}.json`)).default
      } catch {
        return {} // English has no catalogue.
      }
    }),
  )
}

export function createTranslator(catalogues: readonly Catalogue[]): (message: string) => string {
  const texts = new Map<string, string>()
  const wordings: { english: string; pattern: RegExp; places: string[] }[] = []
  for (const [english, value] of catalogues.flatMap((catalogue) => Object.entries(catalogue))) {
    const places = [...value.matchAll(PLACE)].map(([, name = '']) => name)
    if (places.length === 0) texts.set(value, english)
    // Skips texts that consist mostly of placeholders, as they would match anything.
    else if (value.replace(PLACE, '').length >= 10)
      wordings.push({ english, places, pattern: createTextPattern(value) })
  }

  function englishOf(part: string): string {
    const text = texts.get(part)
    if (text !== undefined) return text
    for (const { english, pattern, places } of wordings) {
      const found = pattern.exec(part)
      if (found) return english.replace(PLACE, (_, name) => found[places.indexOf(name) + 1] ?? '')
    }
    return part
  }

  // Translates each paragraph by itself, as the window adds facts for the assistant in separate paragraphs.
  return (message) => message.split('\n\n').map(englishOf).join('\n\n')
}

function createTextPattern(value: string): RegExp {
  const written = value.replace(/[.*+?^$()|[\]\\]/g, '\\$&').replace(PLACE, '(.+)')
  return new RegExp(`^${written}$`, 's')
}
