import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { listOr, recordOr, recordsIn, textOr } from '#shared/records'
import type { Doings } from '../offers'
import { type Earlier, speakingOf } from './earlier'
import type { Told } from './further-questions'

/** What the agent knows of a conversation beside the message in front of it. */
export interface Memory {
  /** The redesign that waits until the merchant has said how far it goes, in their words. */
  waiting: string
  /** The last redesign left the colours as they were. */
  keptColours: boolean
  /** The sentence that a bare "yes" stands for. */
  yes: string
  /** What the last reply offered. */
  options: readonly string[]
  /** The offer that was taken last, and those that it was chosen from. */
  choice: Choice
  /** It has said what a demo's assistant is. */
  hasTold: boolean
  /** The wish that the words alone complete for which the last reply asked. */
  completes: string
  /** The wish that a picture alone completes for which the last reply asked. */
  sent: string
  /** What came with the last message, by id. */
  files: readonly string[]
  /** The phone was taken to another page than home. */
  isAway: boolean
  before: Earlier
  told: Told
  done: Doings
  /** The last reply changed the design. */
  hasJustChanged: boolean
  /** What was told as changed, and when. */
  changes: readonly Change[]
}

export interface Choice {
  taken: string
  from: readonly string[]
}

export interface Change {
  what: string
  at: number
  /** The section that it changed or added, by its id. */
  section: string
  /** The wish, in words that bring the same change again. */
  words: string
}

export interface MemoryKeeper {
  read(): Memory
  write(memory: Memory): void
}

export const NOTHING: Memory = {
  waiting: '',
  keptColours: false,
  yes: '',
  options: [],
  choice: { taken: '', from: [] },
  hasTold: false,
  completes: '',
  sent: '',
  files: [],
  isAway: false,
  before: speakingOf(''),
  told: { question: '', answer: '' },
  done: {},
  hasJustChanged: false,
  changes: [],
}

/**
 * From one start of the agent to the next, in the folder where it works. The chat still shows its last question after the
 * application was started again, so that can be answered then. Where the phone was, and which answer the tools hold on
 * to, ends with the application.
 */
export function conversationMemory(sessionId: string): MemoryKeeper {
  const file = `demo-${sessionId.replace(/[^\w-]/g, '')}.json`
  const application = process.ppid
  return {
    read() {
      try {
        const saved = recordOr(JSON.parse(readFileSync(file, 'utf8')))
        const before = recordOr(saved.before)
        const choice = recordOr(saved.choice)
        const told = recordOr(saved.told)
        const isSameStart = saved.application === application
        return {
          waiting: textOr(saved.waiting),
          keptColours: isSameStart && saved.keptColours === true,
          yes: textOr(saved.yes),
          options: listOr(saved.options).map(textOr),
          choice: { taken: textOr(choice.taken), from: listOr(choice.from).map(textOr) },
          hasTold: saved.hasTold === true,
          completes: textOr(saved.completes),
          sent: textOr(saved.sent),
          files: listOr(saved.files).map(textOr),
          isAway: isSameStart && saved.isAway === true,
          before: {
            words: textOr(before.words),
            isEverywhere: before.isEverywhere === true,
            section: textOr(before.section),
            wrote: textOr(before.wrote),
            former: textOr(before.former),
          },
          told: { question: textOr(told.question), answer: textOr(told.answer) },
          done: recordOr(saved.done),
          hasJustChanged: saved.hasJustChanged === true,
          changes: recordsIn(saved.changes).map(({ what, at, section, words }) => ({
            what: textOr(what),
            at: Number(at),
            section: textOr(section),
            words: textOr(words),
          })),
        }
      } catch {
        return NOTHING
      }
    },
    write(memory) {
      const isEmpty = JSON.stringify(memory) === JSON.stringify(NOTHING)
      if (isEmpty) rmSync(file, { force: true })
      else writeFileSync(file, JSON.stringify({ ...memory, application }))
    },
  }
}
