import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** A sentence that the assistant knows, and other ways in which shop owners say it. */
interface Meant {
  sentence: string
  ways: readonly string[]
}

/**
 * Reads the files in `ways`. A line that begins with `# ` has a sentence that the assistant knows: a wish, or a
 * question of `answers`. Each line below it is another way to say exactly that. Values that differ between messages are
 * placeholders, in the sentence and in its ways:
 *
 * - `{colour}`: "green", "#15803d"
 * - `{part}`: any part of the app that makes sense there, "banner" or "product pictures"
 * - `{page}`: "cart", "product", "profile"
 * - `{number}`: "3", "three"
 * - `{text}`: a text that is shown in the app as it is
 * - `{occasion}`: "Diwali", "Black Friday"
 */
export const readWays = (folder = WAYS): Meant[] => readFiles(folder)

/** Reads the ways to follow up on a change or an answer: "Make it darker", "The same for another part". */
export const readFollowUps = (folder = WAYS): Meant[] => readFiles(join(folder, 'going-on'))

const WAYS = fileURLToPath(new URL('../ways', import.meta.url))

function readFiles(folder: string): Meant[] {
  return readdirSync(folder)
    .filter((name) => name.endsWith('.txt'))
    .toSorted()
    .flatMap((name) => readFileSync(join(folder, name), 'utf8').split(/^# /m).slice(1))
    .map((section) => {
      const [sentence = '', ...ways] = section.split(/\r?\n/).flatMap((line) => line.trim() || [])
      return { sentence, ways }
    })
}
