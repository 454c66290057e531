import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'

/** The local date and time, such as "5 Jan 2026, 09:07"; empty when it is invalid. */
export function formatDateTime(time: Date | string | null | undefined, language?: string): string {
  return format(time, language, { hour: '2-digit', minute: '2-digit' })
}

/** Only the date, in the window's language; empty when it is invalid. */
export function formatDate(time: string | null | undefined): string {
  return format(time, document.documentElement.lang || undefined)
}

/** How long ago the time was, in words, or the date after a month; empty when it is invalid. */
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

/** `timeAgo` in short, for lists: minutes, hours and days, or the date after a week. */
export function shortTimeAgo(time: string | null | undefined, now = Date.now()): string {
  const seconds = Math.round((now - Date.parse(time ?? '')) / 1000)
  if (Number.isNaN(seconds)) return ''
  if (seconds < 60) return t('just now')
  if (seconds < 3_600) return t('{n} min ago', { n: Math.round(seconds / 60) })
  if (seconds < 86_400) return t('{n} h ago', { n: Math.round(seconds / 3_600) })
  if (seconds < 604_800) return t('{n} d ago', { n: Math.round(seconds / 86_400) })
  return formatDate(time)
}

/** The current time in milliseconds, updated while the component is mounted. */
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
  clock?: Intl.DateTimeFormatOptions,
): string {
  const date = new Date(time || Number.NaN)
  if (Number.isNaN(date.getTime())) return ''
  return date.toLocaleString(language, { day: 'numeric', month: 'short', year: 'numeric', ...clock })
}
