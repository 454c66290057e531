import type { Readable } from 'node:stream'

/** Calls `onLine` for each line of a stream. A carriage return also ends a line, since tools print progress with it. */
export function forEachLine(output: Readable, onLine: (line: string) => void): void {
  let incompleteLine = ''
  output.setEncoding('utf8').on('data', (text: string) => {
    const lines = (incompleteLine + text).split(/[\r\n]/)
    incompleteLine = lines.pop() ?? ''
    for (const line of lines) onLine(line)
  })
  output.once('end', () => onLine(incompleteLine))
}
