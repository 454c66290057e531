/** The day on this computer, as a date field has it: "2026-05-04". */
export function localDay(time: Date): string {
  const two = (part: number) => String(part).padStart(2, '0')
  return [time.getFullYear(), two(time.getMonth() + 1), two(time.getDate())].join('-')
}
