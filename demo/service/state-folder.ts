import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { writeFileAtomically } from '../../src/main/base/atomic-file'

/** Data of a JSON file, which is cached in memory. `save` writes the whole file. */
interface Saved<T> {
  value: T
  save(): void
}

export interface StateFolder {
  readonly path: string
  /** Returns the data that is saved under a name, or else `initial()`. All callers get the same object. */
  saved<T>(name: string, initial: () => T): Saved<T>
  /** `read`, `write` and `remove` access the same files, but without caching them in memory. */
  read(name: string): unknown
  write(name: string, value: unknown): void
  remove(name: string): void
}

/** Placeholder for the service's own URL in saved files, because its port may change between starts. */
const ORIGIN = 'demo-origin:'

export function openStateFolder(path: string, origin: string): StateFolder {
  const open = new Map<string, Saved<unknown>>()
  const fileOf = (name: string) => join(path, `${name}.json`)

  const folder: StateFolder = {
    path,
    saved<T>(name: string, initial: () => T) {
      const cached = open.get(name)
      if (cached) return cached as Saved<T>
      const saved: Saved<T> = {
        value: (folder.read(name) as T | undefined) ?? initial(),
        save: () => folder.write(name, saved.value),
      }
      open.set(name, saved)
      return saved
    },
    read(name) {
      const file = fileOf(name)
      if (!existsSync(file)) return undefined
      try {
        return JSON.parse(readFileSync(file, 'utf8').replaceAll(ORIGIN, origin))
      } catch (error) {
        console.error(`Could not read ${file}, renaming it:`, error)
        renameSync(file, `${file}.unreadable`)
        return undefined
      }
    },
    write(name, value) {
      writeFileAtomically(fileOf(name), JSON.stringify(value).replaceAll(origin, ORIGIN), { mode: 0o600 })
    },
    remove(name) {
      rmSync(fileOf(name), { force: true })
    },
  }
  return folder
}
