import { beforeEach, expect, test, vi } from 'vitest'
import { ERROR_MESSAGES } from '#shared/error-messages'
import type { Translations } from './translations'

interface PendingLoad {
  resolve: (catalogue: Translations) => void
  reject: (error: Error) => void
}

/** Translations that are being loaded, by language. Each test decides when they arrive. */
let pendingLoads: Record<string, PendingLoad>

beforeEach(() => {
  localStorage.clear()
  pendingLoads = {}
  vi.restoreAllMocks()
})

/** Loads the module again, with a saved language and a system language. */
async function start({ saved, system = 'en-GB' }: { saved?: string; system?: string } = {}) {
  if (saved) localStorage.setItem('tsl_ai_lang', saved)
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(system)
  vi.resetModules()
  vi.doMock('./translations', () => ({
    loadTranslations: (code: string) => {
      if (code === 'en') return Promise.resolve({})
      return new Promise<Translations>((resolve, reject) => {
        pendingLoads[code] = { resolve, reject }
      })
    },
  }))
  return import('./translate')
}

const waitForTranslations = () => new Promise((resolve) => setTimeout(resolve))

for (const [saved, system, language] of [
  ['pt-BR', 'en', 'Portuguese'],
  ['EN', 'fr', 'English'],
  // A saved choice always comes before the system's language.
  ['xx', 'fr', 'English'],
  [undefined, 'fr-CA', 'French'],
  [undefined, 'zh_TW', 'Chinese'],
  [undefined, 'sv-SE', 'English'],
] as const) {
  test(`starts in ${language} with the saved language ${saved ?? '(none)'} and the system language ${system}`, async () => {
    expect((await start({ saved, system })).languageName()).toBe(language)
  })
}

test('tr() translates only known error messages, and returns any other string unchanged', async () => {
  const { tr, ready } = await start({ saved: 'de' })
  pendingLoads.de?.resolve({ [ERROR_MESSAGES.unreachable]: 'Tessaly ist nicht erreichbar.', Home: 'Startseite' })
  await ready
  expect([tr(ERROR_MESSAGES.unreachable), tr('Home')]).toEqual(['Tessaly ist nicht erreichbar.', 'Home'])
})

test('t() inserts values literally, and returns the English text if there is no translation', async () => {
  const { t, ready } = await start({ saved: 'de' })
  pendingLoads.de?.resolve({ 'Sent to {store} by {name}': '{name} sandte an {store}, {store}!', 'Not yet': '' })
  await ready
  expect(t('Sent to {store} by {name}', { store: '$& {name}', name: "$'" })).toBe("$' sandte an $& $', $& $'!")
  for (const [text, vars, expected] of [
    ['Not yet', undefined, 'Not yet'],
    ['constructor', undefined, 'constructor'],
    ['{d} days ago', { d: 1234.5 }, '1234.5 days ago'],
    ['Use {product_name}', { other: 1 }, 'Use {product_name}'],
  ] as const) {
    expect(t(text, vars)).toBe(expected)
  }
})

test('joins names into a list without filling in placeholders within the names', async () => {
  const { joinNames, ready } = await start({ saved: 'ja' })
  pendingLoads.ja?.resolve({ '{list}, {name}': '{list}、{name}' })
  await ready
  const names = Array(3).fill('{list}{name}{name}')
  expect([joinNames([]), joinNames(['one']), joinNames(names)]).toEqual(['', 'one', names.join('、')])
})

test('in Arabic, puts direction marks around sizes, dates and versions, and removes the marks before a text is sent', async () => {
  const { t, joinWithDots, message, removeInvisibleCharacters, setLanguage, ready } = await start({
    saved: 'ar',
  })
  pendingLoads.ar?.resolve({
    '{n} of {size}': '{n} من {size}',
    'Square, 1024 × 1024': 'مربعة، 1024 × 1024',
    'It is {w} × {h}': '{w} × {h}',
    Design: 'التصميم',
  })
  await ready
  const isolate = (text: string) => `\u2068${text}\u2069`
  expect(t('{n} of {size}', { n: message('Design'), size: '51 KB' })).toBe(`التصميم من ${isolate('51 KB')}`)
  expect(t('Square, 1024 × 1024')).toBe(`مربعة، ${isolate('1024 × 1024')}`)
  expect(joinWithDots(['v1.4.0 (12)', null, '21 ديسمبر 2026', ''])).toBe(
    `${isolate('v1.4.0 (12)')} · ${isolate('21 ديسمبر 2026')}`,
  )
  expect(removeInvisibleCharacters(t('It is {w} × {h}', { w: 2, h: 3 }))).toBe('2 × 3')

  setLanguage('en')
  await waitForTranslations()
  expect(t('{n} of {size}', { n: 1, size: '51 KB' })).toBe('1 of 51 KB')
})

test('uses the language picked last, even if the translations of an earlier choice load later', async () => {
  const { setLanguage, t, languageName } = await start()
  setLanguage('ar')
  setLanguage('fr')
  pendingLoads.fr?.resolve({ Design: 'Conception' })
  await waitForTranslations()
  pendingLoads.ar?.resolve({ Design: 'التصميم' })
  await waitForTranslations()
  expect([t('Design'), languageName(), document.documentElement.dir]).toEqual(['Conception', 'French', 'ltr'])
})

test('when the translations fail to load, keeps the displayed language but saves the new choice', async () => {
  const { setLanguage, t, languageName, ready } = await start({ saved: 'fr' })
  pendingLoads.fr?.resolve({ Design: 'Conception' })
  await ready
  setLanguage('ar')
  pendingLoads.ar?.reject(new Error('No such file'))
  await waitForTranslations()
  expect([t('Design'), languageName()]).toEqual(['Conception', 'French'])
  expect(localStorage.getItem('tsl_ai_lang')).toBe('ar')

  const next = await start({ saved: 'ar' })
  pendingLoads.ar?.reject(new Error('No such file'))
  await next.ready
  expect(next.t('Design')).toBe('Design')
})
