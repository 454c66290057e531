import { t, translateOrEmpty } from '#i18n/translate'
import type { Suggestion } from '#shared/assistant'
import { getSettingLabel } from '#shared/setting-labels'

/** Matches titles such as "Diwali is in 19 days (about)". */
const FESTIVAL = /^(.+) is (on now|tomorrow|in (\d+) days)( \(about\))?$/

/** Matches titles of readability problems. These titles are in English, and contain names of settings. */
const READABILITY_PROBLEM = /contrast|\bread\b|invisible|disappear/

/** Translates a suggestion from the core, which is in English. */
export function translateSuggestion({ kind, title, why, page }: Suggestion): { title: string; why: string } {
  if (kind === 'fix' && page && !translateOrEmpty(title)) {
    const pageName = page === 'all' ? t('The whole app') : t(getSettingLabel(page))
    return {
      title: READABILITY_PROBLEM.test(title)
        ? t('Hard to read: {place}', { place: pageName })
        : t('Design issue: {place}', { place: pageName }),
      why: t(why),
    }
  }
  const match = kind === 'festival' ? FESTIVAL.exec(title) : null
  if (!match) return { title: t(title), why: t(why) }
  const [, name = '', date, days = '', isApproximate] = match
  const festival = t(name)
  let when = t('{festival} is in {n} days', { festival, n: days })
  if (date === 'on now') when = t('{festival} is on now', { festival })
  if (date === 'tomorrow') when = t('{festival} is tomorrow', { festival })
  return {
    title: isApproximate ? t('{when} (approximate date)', { when }) : when,
    why: t('Dress the whole app for {festival}: the home header, colours, banner, cards and tabs, in one go.', {
      festival,
    }),
  }
}
