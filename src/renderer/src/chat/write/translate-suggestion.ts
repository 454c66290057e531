import { t, translateOrEmpty } from '#i18n/translate'
import type { Suggestion } from '#shared/assistant'
import { getSettingLabel } from '#shared/setting-labels'

/** Matches titles such as "Diwali is in 19 days (about)". */
const FESTIVAL = /^(.+) is (on now|tomorrow|in (\d+) days)( \(about\))?$/

/** Matches titles of readability problems. These titles are in English, and contain names of settings. */
const READABILITY_PROBLEM = /contrast|\bread\b|invisible|disappear/

/** Matches the page in the prompt of a suggested fix, such as "cart" in "Fix this on my app (cart, section b1)". */
const PAGE_TO_FIX = /^[^(]+\((\w+)/

/** Translates a suggestion from the core, which is in English. */
export function translateSuggestion({ kind, title, why, prompt }: Suggestion): { title: string; why: string } {
  const page = kind === 'fix' && PAGE_TO_FIX.exec(prompt)?.[1]
  // Many titles of design problems have no translation, so name the page instead.
  if (page && !translateOrEmpty(title)) return { title: describeProblem(title, page), why: t(why) }
  const festivalMatch = kind === 'festival' ? FESTIVAL.exec(title) : null
  return festivalMatch ? translateFestival(festivalMatch) : { title: t(title), why: t(why) }
}

function describeProblem(title: string, page: string): string {
  const place = page === 'all' ? t('The whole app') : t(getSettingLabel(page))
  return READABILITY_PROBLEM.test(title) ? t('Hard to read: {place}', { place }) : t('Design issue: {place}', { place })
}

/** Receives a match of `FESTIVAL`. */
function translateFestival([, name = '', date = '', days = '', isApproximate]: RegExpExecArray) {
  const festival = t(name)
  const when = describeFestivalDate(festival, date, days)
  return {
    title: isApproximate ? t('{when} (about)', { when }) : when,
    why: t('Dress the whole app for {festival}: the home header, colours, banner, cards and tabs, in one go.', {
      festival,
    }),
  }
}

function describeFestivalDate(festival: string, date: string, days: string): string {
  if (date === 'on now') return t('{festival} is on now', { festival })
  if (date === 'tomorrow') return t('{festival} is tomorrow', { festival })
  return t('{festival} is in {n} days', { festival, n: days })
}
