/** Formats a local date for a date input, such as "2026-05-04". */
export function formatLocalDate(time: Date): string {
  const pad = (part: number) => String(part).padStart(2, '0')
  return [time.getFullYear(), pad(time.getMonth() + 1), pad(time.getDate())].join('-')
}

/** Corrects the value of a date input if the year was typed as "26", which the browser reads as the year 0026. */
export const expandTwoDigitYear = (day: string): string => day.replace(/^00(?=\d\d-)/, '20')
