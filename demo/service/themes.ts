/*
 * Keeps each version of a store's design in a file of its own, and a small record that says which
 * version is current. Reading goes from that record to the version's file; saving writes the file
 * first and then moves the record on. The last design read or saved per store stays in memory.
 */
import type { StoreTheme } from '../../src/shared/theme'
import { Refusal } from './refusal'
import type { StateFolder } from './state-folder'
import type { Store } from './stores'

export interface ThemeVersion {
  version: number
  savedAt: string
}

export interface SavedTheme extends ThemeVersion {
  theme: StoreTheme
}

export type Themes = ReturnType<typeof openThemes>

/** The designs of the stores. Each save is a version of its own; history and snapshots name versions. */
export function openThemes(folder: StateFolder, now: () => number, beginning: (store: Store) => StoreTheme) {
  const latest = new Map<string, SavedTheme>()
  const file = (store: Store, version: number) => `stores/${store.id}/themes/${version}`
  const newest = (store: Store) =>
    folder.saved<ThemeVersion>(`stores/${store.id}/theme`, () => ({ version: 1, savedAt: store.createdAt }))

  const at = (store: Store, version: number): StoreTheme => {
    // A new store's record starts at version 1 without a file, so that design comes from
    // `beginning`. Any other version without a file is an error.
    const theme = folder.read(file(store, version)) ?? (version === 1 ? beginning(store) : null)
    if (!theme) throw new Refusal(404, 'This design is no longer kept.', 'DESIGN_GONE')
    return theme as StoreTheme
  }

  return {
    at,

    current(store: Store): SavedTheme {
      const { version, savedAt } = newest(store).value
      const known = latest.get(store.id)
      // The number must match the record, or an outdated design would be returned.
      if (known?.version === version) return known
      const current = { version, savedAt, theme: at(store, version) }
      latest.set(store.id, current)
      return current
    },

    version(store: Store): ThemeVersion {
      return newest(store).value
    },

    save(store: Store, theme: StoreTheme): SavedTheme {
      const place = newest(store)
      const next = { version: place.value.version + 1, savedAt: new Date(now()).toISOString() }
      folder.write(file(store, next.version), theme)
      // The new version counts from here on: a crash before this line leaves the old design.
      place.value = next
      place.save()
      const current = { ...next, theme }
      latest.set(store.id, current)
      return current
    },

    forget(store: Store, version: number): void {
      folder.remove(file(store, version))
    },
  }
}
