import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { listOr, recordOr, textOr } from '#shared/records'

/** What the agent knows of a conversation beside the message in front of it. */
interface Memory {
  /** The redesign that waits until the merchant has said how far it goes, in their words. */
  waiting: string
  /** The last redesign left the colours as they were. */
  keptColours: boolean
  /** The sentence that a bare "yes" stands for. */
  yes: string
  /** What came with the last message, by id. */
  files: readonly string[]
  /** The phone was taken to another page than home. */
  isAway: boolean
}

export interface MemoryKeeper {
  read(): Memory
  write(memory: Memory): void
}

export const NOTHING: Memory = { waiting: '', keptColours: false, yes: '', files: [], isAway: false }

/**
 * From one start of the agent to the next, in the folder where it works. It ends with the application, which forgets the
 * open question of a redesign then too.
 */
export function conversationMemory(sessionId: string): MemoryKeeper {
  const file = `demo-${sessionId.replace(/[^\w-]/g, '')}.json`
  const application = process.ppid
  return {
    read() {
      try {
        const saved = recordOr(JSON.parse(readFileSync(file, 'utf8')))
        if (saved.application !== application) return NOTHING
        return {
          waiting: textOr(saved.waiting),
          keptColours: saved.keptColours === true,
          yes: textOr(saved.yes),
          files: listOr(saved.files).map(textOr),
          isAway: saved.isAway === true,
        }
      } catch {
        return NOTHING
      }
    },
    write(memory) {
      if (memory.waiting || memory.keptColours || memory.yes || memory.files.length > 0 || memory.isAway)
        writeFileSync(file, JSON.stringify({ ...memory, application }))
      else rmSync(file, { force: true })
    },
  }
}
