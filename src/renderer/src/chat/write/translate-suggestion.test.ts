import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setLanguage, t } from '#i18n/translate'
import type { Suggestion } from '#shared/assistant'
import { translateSuggestion } from './translate-suggestion'

beforeEach(async () => {
  setLanguage('de')
  await vi.waitFor(() => expect(t('Idea')).toBe('Idee'))
})
afterEach(() => setLanguage('en'))

test.each<[Suggestion['kind'], string, string]>([
  ['festival', 'New Year is tomorrow', 'Morgen: Neujahr'],
  ['festival', 'Eid al-Fitr is in 19 days (about)', 'In 19 Tagen: Zuckerfest (ungefähr)'],
  ['festival', 'Black Friday is on now', 'Jetzt: Black Friday'],
  ['idea', 'Light up your top banner', 'Das oberste Banner zum Leuchten bringen'],
  ['fix', 'A countdown with no end date does not count down.', 'Nicht ganz richtig: Warenkorb'],
  ['fix', 'Text "Sale" is #eee on #fff: contrast 1.2 to 1.', 'Schwer zu lesen: Warenkorb'],
])('translates the %s suggestion “%s” into German as “%s”', (kind, title, expected) => {
  const prompt = `Fix this on my app (cart, section b1): ${title}`
  expect(translateSuggestion({ id: '', kind, title, why: 'This would look better.', prompt })).toEqual({
    title: expected,
    why: expect.stringMatching(kind === 'festival' ? /in der ganzen App: Kopf/ : /^So sähe es besser aus\.$/),
  })
})
