import type { Readable } from 'node:stream'

/** Hands over each line once it ends, be it by a carriage return alone: so tools write their progress. */
export function readLines(output: Readable, onLine: (line: string) => void): void {
  let rest = ''
  output.setEncoding('utf8').on('data', (text: string) => {
    const lines = (rest + text).split(/[\r\n]/)
    rest = lines.pop() ?? ''
    for (const line of lines) onLine(line)
  })
  output.once('end', () => onLine(rest))
}
