import { expect, test, vi } from 'vitest'
import type { HistoryEntry } from '#shared/theme'
import { getHistoryEntryTitle, translateChangeDescription, when } from './history-entries'

const createEntry = (summary: string | null, ...descriptions: string[]): HistoryEntry => ({
  id: '1',
  savedAt: '',
  summary,
  undone: false,
  userName: null,
  changes: descriptions.map((description) => ({ field: 'theme', description })),
})

for (const [rule, entry, title] of [
  [
    'its first change, even if it has a summary',
    createEntry('Updated: Two things', 'Hid the banner', 'Renamed a tab'),
    'Hid the banner',
  ],
  [
    'its summary without “Updated:” if its change has no description',
    createEntry('updated:  New colours', ''),
    'New colours',
  ],
  ['“Design changes” if its summary is only “Updated:”', createEntry('Updated:'), 'Design changes'],
  ['“Design changes” if it has neither changes nor a summary', createEntry(null), 'Design changes'],
] as const) {
  test(`the title of a history entry is ${rule}`, () => {
    expect(getHistoryEntryTitle(entry)).toBe(title)
  })
}

const NOW = new Date(2026, 2, 10, 14, 0)

for (const [savedAt, text] of [
  [new Date(2026, 2, 10, 13, 59, 30), 'just now'],
  [new Date(2026, 2, 10, 13, 59, 29), '1 min ago'],
  [new Date(2026, 2, 10, 13, 58, 30), '2 min ago'],
  [new Date(2026, 2, 10, 13, 0, 40), '59 min ago'],
  [new Date(2026, 2, 10, 13, 0, 20), '1:00 PM'],
  [new Date(2026, 2, 9, 23, 5), 'Mar 9, 11:05 PM'],
] as const) {
  test(`on Mar 10 2026 at 14:00, a change from ${savedAt.toString().slice(4, 24)} is dated “${text}”`, () => {
    expect(when(savedAt.toISOString(), 'en', NOW).replace(/\s/g, ' ')).toBe(text)
  })
}

test('translates change descriptions from the service, but not the merchant’s own text', async () => {
  localStorage.setItem('tsl_ai_lang', 'de')
  vi.resetModules()
  const { ready } = await import('#i18n/translate')
  const { translateChangeDescription: translateToGerman } = await import('./history-entries')
  await ready
  for (const [description, german] of [
    ['Logo: bigger', 'Logo: größer'],
    ['“New section: off” › Show dots: off', '“New section: off” › Punkte anzeigen: aus'],
    ['Cart page › New section: “Logo: bigger”', 'Warenkorbseite › Neuer Abschnitt: “Logo: bigger”'],
    ['Undone · Banner Carousel: hidden', 'Rückgängig · Banner-Karussell: ausgeblendet'],
    ['Reverted to before “Tabs › ‘Saved’: ‘Logo’”', 'Zurück zum Stand vor „Tabs › ‘Saved’: ‘Logo’“'],
    ['Somebody else’s words', 'Somebody else’s words'],
  ] as const) {
    expect(translateToGerman(description)).toBe(german)
    expect(translateChangeDescription(description)).toBe(description)
  }
})
