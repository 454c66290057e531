import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { buildSync } from 'esbuild'
import { root } from './install.mjs'
import { AREA_NAMES, getTextArea } from './translation-areas.mjs'
import { findWindowTexts, getTabTitles } from './translation-keys.mjs'
import { CATALOGUE_CODES, findMissingRules, findTranslationFaults, getFixedText } from './translation-rules.mjs'

const HELP = `Translations of the window's texts

node scripts/translations.mjs check
  Checks every catalogue against the rules. Part of "npm run check".

node scripts/translations.mjs list LIST [--missing CODE]
  Writes a numbered list of all texts to the file LIST. If the file exists, its texts keep their numbers. With
  --missing, also prints the texts that are not translated into the language CODE.

node scripts/translations.mjs write CODE LIST FILES... [--partly]
  Updates the catalogue of the language CODE with translations from FILES, in lines of the form
  "NUMBER<tab>TRANSLATION". Writes nothing if a translation is missing or breaks a rule. With --partly, writes the valid
  translations anyway, for a preview in the window.
`

const catalogueFile = (code) => join(root, `src/renderer/src/i18n/${code}.json`)
const COMMANDS = { check, list, write }

function check() {
  const { texts, mistakes } = findWindowTexts(coreTexts())
  for (const code of CATALOGUE_CODES) mistakes.push(...languageFaults(code, [...texts.keys()]))
  if (mistakes.length === 0)
    console.log(`The window has ${texts.size} texts in ${CATALOGUE_CODES.length + 1} languages.`)
  report(mistakes)
}

const CORE_TEXTS = `
import { coreTexts } from './core-texts'
setTexts(coreTexts())
`

/**
 * Returns the texts found by `core-texts.ts`. The script has to run, because the core's tables are built from other
 * tables, so their texts can't be read from the source code.
 */
function coreTexts() {
  const stdin = { contents: CORE_TEXTS, resolveDir: import.meta.dirname }
  const { outputFiles } = buildSync({ stdin, bundle: true, write: false, platform: 'node', packages: 'external' })
  // A function created from code can't import or export, so it gets `require`, and passes its result to `setTexts`.
  let texts = []
  const setTexts = (found) => {
    texts = found
  }
  new Function('require', 'setTexts', outputFiles[0].text)(createRequire(import.meta.url), setTexts)
  return texts
}

function languageFaults(code, texts) {
  const missing = findMissingRules(code)
  if (!existsSync(catalogueFile(code))) missing.push(`The language ${code} has no catalogue.`)
  if (missing.length > 0) return missing
  return findCatalogueFaults(code, readFileSync(catalogueFile(code), 'utf8'), texts).map(
    (fault) => `${code}.json: ${fault}.`,
  )
}

/** Returns the faults in a language's catalogue. `texts` are all texts of the window. */
export function findCatalogueFaults(code, json, texts) {
  let catalogue
  try {
    catalogue = JSON.parse(json)
  } catch (error) {
    return [`is not JSON: ${error.message}`]
  }
  if (typeof catalogue !== 'object' || catalogue === null || Array.isArray(catalogue)) return ['is not an object']
  const unused = Object.keys(catalogue).filter((text) => !texts.includes(text))
  const faults = [
    ...texts.flatMap((text) => {
      const textFaults = Object.hasOwn(catalogue, text)
        ? findTranslationFaults(code, text, catalogue[text])
        : ['is missing']
      return textFaults.map((fault) => `${JSON.stringify(text)} ${fault}`)
    }),
    ...unused.map((text) => `${JSON.stringify(text)} is not a text of the window`),
    ...tabFaults(catalogue),
  ]
  // Comparing the whole file also detects texts that it contains twice.
  if (faults.length === 0 && json !== formatCatalogue(catalogue))
    return ['has duplicate texts, or is not formatted as by "translations.mjs write"']
  return faults
}

/** Reports tabs with the same name, because the assistant opens tabs by name. */
function tabFaults(catalogue) {
  const names = getTabTitles().map((title) => catalogue[title])
  return names.filter((name, index) => name && names.indexOf(name) < index).map((name) => `has two tabs named ${name}`)
}

/** Formats a catalogue: one line per text, in the same order for all languages. */
function formatCatalogue(catalogue) {
  const sorted = Object.keys(catalogue).sort((a, b) => (a < b ? -1 : 1))
  return `${JSON.stringify(Object.fromEntries(sorted.map((text) => [text, catalogue[text]])), null, 2)}\n`
}

function list([listFile, option, code]) {
  const isOptionValid = !option || (option === '--missing' && CATALOGUE_CODES.includes(code))
  if (!listFile || !isOptionValid) return console.log(HELP)
  const missingRules = code ? findMissingRules(code) : []
  if (missingRules.length > 0) return report(missingRules)
  const { texts } = findWindowTexts(coreTexts())
  const numbers = existsSync(listFile) ? numbersIn(listFile) : new Map()
  const rows = getRowsByArea(texts)
  let lastNumber = Math.max(0, ...numbers.values())
  for (const { text } of rows) if (!numbers.has(text)) numbers.set(text, ++lastNumber)

  // Texts that the window no longer contains stay at the end of the list, so that their numbers are not reused.
  const removedTexts = [...numbers].filter(([text]) => !texts.has(text))
  const removedLines = removedTexts.map(([text, number]) => `${number}\t${text}`)
  writeFileSync(listFile, `${formatByArea(rows, numbers)}\n# No longer in the window\n\n${removedLines.join('\n')}\n`)
  if (!code) return console.log(`Wrote ${texts.size} texts to ${listFile}.`)

  const catalogue = savedCatalogue(code)
  const untranslated = rows.filter(
    ({ text }) => !Object.hasOwn(catalogue, text) && getFixedText(code, text) === undefined,
  )
  console.log(formatByArea(untranslated, numbers))
}

/** Returns the texts, each with its area of the window and the places where it is used, sorted by area. */
function getRowsByArea(texts) {
  const rows = [...texts].map(([text, places]) => {
    const areas = new Set(places.map(({ file }) => getTextArea(file)))
    const where = places.map(({ file, line, use }) => `${use} ${file.replace('src/renderer/src/', '')}:${line}`.trim())
    return { text, area: areas.size > 1 ? 'Several areas' : [...areas][0], where }
  })
  return rows.sort((a, b) => AREA_NAMES.indexOf(a.area) - AREA_NAMES.indexOf(b.area))
}

function formatByArea(rows, numbers) {
  return AREA_NAMES.map((name) => {
    const areaRows = rows.filter(({ area }) => area === name)
    if (areaRows.length === 0) return ''
    const lines = areaRows.map(({ text, where }) => {
      const more = where.length > 2 ? `, and ${where.length - 2} more` : ''
      return `${numbers.get(text)}\t${text}\t${where.slice(0, 2).join(', ')}${more}`
    })
    return `# ${name}\n\n${lines.join('\n')}\n`
  })
    .filter((part) => part !== '')
    .join('\n')
}

/** Reads the list of texts, and maps each text to its number. */
function numbersIn(listFile) {
  const rows = linesOf(listFile).map((line) => line.split('\t'))
  return new Map(rows.map(([number, text]) => [text, Number(number)]))
}

const linesOf = (file) =>
  readFileSync(file, 'utf8')
    .split(/\r?\n/)
    .filter((line) => /^\d+\t/.test(line))

const savedCatalogue = (code) =>
  existsSync(catalogueFile(code)) ? JSON.parse(readFileSync(catalogueFile(code), 'utf8')) : {}

function write(options) {
  const allowsPartial = options.includes('--partly')
  const [code, listFile, ...translationFiles] = options.filter((option) => option !== '--partly')
  if (!CATALOGUE_CODES.includes(code) || !listFile) return console.log(HELP)
  const missingRules = findMissingRules(code)
  if (missingRules.length > 0) return report(missingRules)
  const texts = [...findWindowTexts(coreTexts()).texts.keys()]
  const numbers = numbersIn(listFile)
  const { translations, faults } = parseTranslations(translationFiles)
  const saved = savedCatalogue(code)
  const validTranslations = {}
  const missing = []
  for (const text of texts) {
    const number = numbers.get(text)
    const value = getFixedText(code, text) ?? translations.get(number) ?? saved[text]
    const textFaults = value === undefined ? [] : findTranslationFaults(code, text, value)
    if (value === undefined) missing.push(number)
    else if (textFaults.length === 0) validTranslations[text] = value
    else faults.push(`${number} ${textFaults.join('; ')}\n    ${text}\n    ${value}`)
  }
  faults.push(...tabFaults(validTranslations), ...describeMissing(missing))
  if (faults.length === 0 || allowsPartial) {
    writeFileSync(catalogueFile(code), formatCatalogue(validTranslations))
    console.log(`${code}.json has ${Object.keys(validTranslations).length} of ${texts.length} texts.`)
  }
  report(faults)
}

/** Returns messages about missing translations, with the numbers of the texts. Newer texts have no number yet. */
function describeMissing(missing) {
  if (missing.length === 0) return []
  const numbered = missing.filter((number) => number !== undefined).sort((a, b) => a - b)
  const isOldList = numbered.length < missing.length
  return [
    `${missing.length} translations are missing: ${numbered.join(', ')}`,
    ...(isOldList ? ['Some of these texts are newer than the list. Run "list" again.'] : []),
  ]
}

/** Reads translations from files, by text number. If a number occurs twice, the last translation counts. */
function parseTranslations(files) {
  const translations = new Map()
  const faults = []
  for (const file of files) {
    for (const line of readFileSync(file, 'utf8').split(/\r?\n/)) {
      const [, number, value] = /^(\d+)\t(.+)$/.exec(line) ?? []
      const isNote = line.trim() === '' || line.startsWith('#')
      if (number) translations.set(Number(number), value)
      else if (!isNote) faults.push(`${file}: expected "NUMBER<tab>TRANSLATION", found: ${line}`)
    }
  }
  return { translations, faults }
}

function report(mistakes) {
  for (const mistake of mistakes) console.error(mistake)
  if (mistakes.length > 0) process.exitCode = 1
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [command, ...options] = process.argv.slice(2)
  if (Object.hasOwn(COMMANDS, command)) COMMANDS[command](options)
  else console.log(HELP)
}
