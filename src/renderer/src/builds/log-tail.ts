/** Returns the last lines of a log, without blank lines. */
export function getLogTail(log: string, maxLines: number): string {
  const lines = log.split(/\r?\n/).filter((line) => line.trim() !== '')
  return lines.slice(-maxLines).join('\n')
}
