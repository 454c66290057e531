/** A moment as the clocks around the merchant show it: "2026-12-31T23:05". Its first ten letters are their day. */
export function localTime(moment: Date): string {
  return new Date(moment.getTime() - moment.getTimezoneOffset() * 60_000).toISOString().slice(0, 16)
}
