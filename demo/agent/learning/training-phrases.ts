import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** A sentence that the assistant knows, with training phrases that mean the same. */
interface SentencePhrases {
  sentence: string
  ways: readonly string[]
}

/**
 * Reads the training phrases in `ways`. A line that begins with `# ` is a sentence that the assistant knows: an example
 * of an intent, or a question in `answers`. Each line below it is a phrase with the same meaning. Placeholders stand
 * for values that differ between messages:
 *
 * - `{colour}`: "green", "#15803d"
 * - `{part}`: a part of the app for which the sentence makes sense, such as "banner"
 * - `{page}`: "cart", "product", "profile"
 * - `{number}`: "3", "three"
 * - `{text}`: a text that the app shows as it is
 * - `{occasion}`: "Diwali", "Black Friday"
 */
export const readTrainingPhrases = (folder = PHRASES_FOLDER): SentencePhrases[] => readPhraseFiles(folder)

/** Reads the training phrases for follow-ups to a change or an answer, such as "Make it darker". */
export const readFollowUpPhrases = (folder = PHRASES_FOLDER): SentencePhrases[] =>
  readPhraseFiles(join(folder, 'going-on'))

const PHRASES_FOLDER = fileURLToPath(new URL('../ways', import.meta.url))

function readPhraseFiles(folder: string): SentencePhrases[] {
  return readdirSync(folder)
    .filter((name) => name.endsWith('.txt'))
    .toSorted()
    .flatMap((name) => readFileSync(join(folder, name), 'utf8').split(/^# /m).slice(1))
    .map((section) => {
      const [sentence = '', ...ways] = section.split(/\r?\n/).flatMap((line) => line.trim() || [])
      return { sentence, ways }
    })
}
