import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** One thing that can be meant, as the assistant knows it, and how shop owners say it. */
interface Meant {
  sentence: string
  ways: readonly string[]
}

/**
 * Reads the files of `ways`. After `# ` stands a sentence that the assistant knows: a wish, or a question of `answers`.
 * Each line below is one way to say just that. What changes from one message to the next stands in braces, in the sentence
 * as in its ways:
 *
 * - `{colour}`: "green", "#15803d"
 * - `{part}`: whatever part of the app can be meant there, "banner" or "product pictures"
 * - `{page}`: "cart", "product", "profile"
 * - `{number}`: "3", "three"
 * - `{text}`: words that shall stand in the app as they are
 * - `{occasion}`: "Diwali", "Black Friday"
 */
export const readWays = (folder = WAYS): Meant[] => readFiles(folder)

/** What is said of the last change or answer, by what it asks for: "Make it darker", "The same for another part". */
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
