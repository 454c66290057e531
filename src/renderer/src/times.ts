import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'

/** Formats a local date and time, such as "5 Jan 2026, 09:07". Returns "" for an invalid time. */
export function formatDateTime(time: Date | string | null | undefined, language?: string): string {
  return format(time, language, { hour: '2-digit', minute: '2-digit' })
}

/** Formats a date in the window's language, such as "5 Jan 2026". Returns "" for an invalid time. */
function formatDate(time: string | null | undefined): string {
  return format(time, document.documentElement.lang || undefined)
}

/** Formats a relative time, such as "3 hours ago", or the date after a month. Returns "" for an invalid time. */
export function timeAgo(time: string | null | undefined, now = Date.now()): string {
  const seconds = Math.max(0, Math.round((now - Date.parse(time ?? '')) / 1000))
  if (Number.isNaN(seconds)) return ''
  if (seconds < 45) return t('just now')
  const minutes = Math.round(seconds / 60)
  if (minutes < 60) return t('{m} min ago', { m: minutes })
  const hours = Math.round(minutes / 60)
  if (hours < 24) return hours === 1 ? t('1 hour ago') : t('{h} hours ago', { h: hours })
  const days = Math.round(hours / 24)
  if (days < 30) return days === 1 ? t('yesterday') : t('{d} days ago', { d: days })
  return formatDate(time)
}

/** Like `timeAgo`, but shorter for lists: "3 h ago", or after a week the date in the computer's locale. */
export function when(time: string | null | undefined, now = Date.now()): string {
  const seconds = Math.round((now - Date.parse(time ?? '')) / 1000)
  if (Number.isNaN(seconds)) return ''
  if (seconds < 60) return t('just now')
  if (seconds < 3_600) return t('{n} min ago', { n: Math.round(seconds / 60) })
  if (seconds < 86_400) return t('{n} h ago', { n: Math.round(seconds / 3_600) })
  if (seconds < 604_800) return t('{n} d ago', { n: Math.round(seconds / 86_400) })
  return format(time, undefined)
}

/** The current time in milliseconds, updated regularly while the component is mounted. */
export function useNow(everyMs = 30_000): number {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), everyMs)
    return () => clearInterval(timer)
  }, [everyMs])
  return now
}

function format(
  time: Date | string | null | undefined,
  language: string | undefined,
  timeOptions?: Intl.DateTimeFormatOptions,
): string {
  const date = new Date(time || Number.NaN)
  if (Number.isNaN(date.getTime())) return ''
  return date.toLocaleString(getDateLocale(language), {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    ...timeOptions,
  })
}

/**
 * Returns the locale for dates in a language: the computer's regional variant, such as "en-US", if there is one.
 * English otherwise means British English, as in the window's texts.
 */
export function getDateLocale(language: string | undefined): string | undefined {
  const regional = navigator.languages.find((locale) => locale.startsWith(`${language}-`))
  return regional ?? (language === 'en' ? 'en-GB' : language)
}
