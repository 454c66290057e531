import type { Suggestion } from '#shared/assistant'
import { t } from '../../i18n/translate'

/** Such as "Diwali is in 19 days (about)". */
const FESTIVAL = /^(.+) is (?:(on now)|(tomorrow)|in (\d+) days)( \(about\))?$/

/**
 * What the core suggests, which it says in English, in the window's language. What is wrong with the merchant's own design
 * has no translation.
 */
export function suggestionWords({ kind, title, why }: Suggestion): { title: string; why: string } {
  const [, name, isOn, isTomorrow, days = '', isAbout] = (kind === 'festival' && FESTIVAL.exec(title)) || []
  if (!name) return { title: t(title), why: t(why) }
  const festival = t(name)
  const when = isOn
    ? t('{festival} is on now', { festival })
    : isTomorrow
      ? t('{festival} is tomorrow', { festival })
      : t('{festival} is in {n} days', { festival, n: days })
  return {
    title: isAbout ? t('{when} (about)', { when }) : when,
    why: t('Dress the whole app for {festival}: the home header, colours, banner, cards and tabs, in one go.', {
      festival,
    }),
  }
}
