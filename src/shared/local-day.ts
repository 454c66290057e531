/** Formats a local date for a date input, such as "2026-05-04". */
export function localDay(time: Date): string {
  const two = (part: number) => String(part).padStart(2, '0')
  return [time.getFullYear(), two(time.getMonth() + 1), two(time.getDate())].join('-')
}

/** Corrects the value of a date input if the year was typed as "26", which the browser reads as the year 0026. */
export const withFullYear = (day: string): string => day.replace(/^00(?=\d\d-)/, '20')
