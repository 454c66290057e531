import { message, type TranslatableMessage, t, tr } from '#i18n/translate'

/** Labels for the usage limits of the Claude plan, in display order. Model names are not translated. */
const LIMIT_LABELS = {
  five_hour: message('Current session (5 hours)'),
  seven_day: message('This week'),
  seven_day_opus: message('This week · {model}', { model: 'Opus' }),
  seven_day_sonnet: message('This week · {model}', { model: 'Sonnet' }),
  overage: message('Extra usage'),
} satisfies Record<string, TranslatableMessage>

export type UsageLimitType = keyof typeof LIMIT_LABELS

export const LIMIT_ORDER = Object.keys(LIMIT_LABELS) as UsageLimitType[]

export function limitName(type: UsageLimitType): string {
  return tr(LIMIT_LABELS[type])
}

/** Formats when a usage limit resets, such as "resets in 2 h"; null if the time is unknown or past. */
export function resetsIn(resetsAt: number | null, now = Date.now()): string | null {
  if (!resetsAt) return null
  const resetMs = resetsAt * 1000
  const minutes = Math.round((resetMs - now) / 60_000)
  if (minutes <= 0) return null
  if (minutes < 60) return t('resets in {mins} min', { mins: minutes })
  const hours = Math.round(minutes / 60)
  if (hours < 48) return t('resets in {hours} h', { hours })
  const language = document.documentElement.lang || undefined
  return t('resets {day}', { day: new Intl.DateTimeFormat(language, { weekday: 'short' }).format(resetMs) })
}
