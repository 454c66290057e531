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
const ORIGIN_PLACEHOLDER = 'demo-origin:'

export function openStateFolder(path: string, origin: string): StateFolder {
  const cachedFiles = new Map<string, Saved<unknown>>()
  const getPath = (name: string) => join(path, `${name}.json`)

  const folder: StateFolder = {
    path,
    saved<T>(name: string, initial: () => T) {
      const cached = cachedFiles.get(name)
      if (cached) return cached as Saved<T>
      const saved: Saved<T> = {
        value: (folder.read(name) as T | undefined) ?? initial(),
        save: () => folder.write(name, saved.value),
      }
      cachedFiles.set(name, saved)
      return saved
    },
    read(name) {
      const filePath = getPath(name)
      if (!existsSync(filePath)) return undefined
      try {
        return JSON.parse(readFileSync(filePath, 'utf8').replaceAll(ORIGIN_PLACEHOLDER, origin))
      } catch (error) {
        console.error(`Could not read ${filePath}, renaming it:`, error)
        renameSync(filePath, `${filePath}.unreadable`)
        return undefined
      }
    },
    write(name, value) {
      writeFileAtomically(getPath(name), JSON.stringify(value).replaceAll(origin, ORIGIN_PLACEHOLDER), { mode: 0o600 })
    },
    remove(name) {
      rmSync(getPath(name), { force: true })
    },
  }
  return folder
}
