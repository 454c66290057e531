import { LANGUAGES } from '#shared/languages'

type Catalogue = Readonly<Record<string, string>>

const PLACEHOLDER = /\{(\w+)\}/g

let translator: Promise<(message: string) => string> | undefined

/**
 * Translates a message that the window wrote for the merchant into English, such as a button's request or an example
 * from Learn. Returns other messages unchanged.
 */
export async function translateWindowText(message: string): Promise<string> {
  translator ??= readCatalogues().then(createTranslator)
  return (await translator)(message)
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
  const templates: { english: string; pattern: RegExp; placeholders: string[] }[] = []
  for (const [english, value] of catalogues.flatMap((catalogue) => Object.entries(catalogue))) {
    const placeholders = [...value.matchAll(PLACEHOLDER)].map(([, name = '']) => name)
    if (placeholders.length === 0) texts.set(value, english)
    // Skips texts that consist mostly of placeholders, as they would match anything.
    else if (value.replace(PLACEHOLDER, '').length >= 10)
      templates.push({ english, placeholders, pattern: createTextPattern(value) })
  }

  function translateParagraph(paragraph: string): string {
    const text = texts.get(paragraph)
    if (text !== undefined) return text
    for (const { english, pattern, placeholders } of templates) {
      const found = pattern.exec(paragraph)
      if (found) return english.replace(PLACEHOLDER, (_, name) => found[placeholders.indexOf(name) + 1] ?? '')
    }
    return paragraph
  }

  // Translates each paragraph by itself, as the window adds facts for the assistant in separate paragraphs.
  return (message) => message.split('\n\n').map(translateParagraph).join('\n\n')
}

function createTextPattern(value: string): RegExp {
  const escapedText = value.replace(/[.*+?^$()|[\]\\]/g, '\\$&').replace(PLACEHOLDER, '(.+)')
  return new RegExp(`^${escapedText}$`, 's')
}
