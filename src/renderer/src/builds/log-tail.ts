/** The last lines of a log, without blank ones. */
export function tailOf(log: string, most: number): string {
  const lines = log.split(/\r?\n/).filter((line) => line.trim() !== '')
  return lines.slice(-most).join('\n')
}
