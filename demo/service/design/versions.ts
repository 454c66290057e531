import type { StoreTheme } from '#shared/theme'
import { HttpError } from '../http-error'
import type { StateFolder } from '../state-folder'
import type { Store } from '../stores'

interface ThemeVersion {
  version: number
  savedAt: string
}

export interface SavedTheme extends ThemeVersion {
  theme: StoreTheme
}

export type DesignVersions = ReturnType<typeof openDesignVersions>

/**
 * Opens the saved designs of the stores, each in a numbered file. `initialDesigns` returns the versions that a store
 * starts with.
 */
export function openDesignVersions(
  folder: StateFolder,
  now: () => number,
  initialDesigns: (store: Store) => StoreTheme[],
) {
  const cachedDesigns = new Map<string, SavedTheme>()
  const fileOf = (store: Store, version: number) => `stores/${store.id}/designs/${version}`
  const savedVersions = (store: Store) =>
    folder.saved<ThemeVersion & { kept: number[] }>(`stores/${store.id}/design-versions`, () => {
      const kept = initialDesigns(store).map((_, index) => index + 1)
      return { version: kept.length, savedAt: new Date(now() - 2 * 60 * 60_000).toISOString(), kept }
    })

  const at = (store: Store, version: number): StoreTheme => {
    // The versions that a store starts with have no files.
    const theme = folder.read(fileOf(store, version)) ?? initialDesigns(store)[version - 1]
    if (!theme || !savedVersions(store).value.kept.includes(version)) {
      throw new HttpError(404, 'This design is no longer kept.', 'DESIGN_GONE')
    }
    return theme as StoreTheme
  }

  return {
    at,

    current(store: Store): SavedTheme {
      const { version, savedAt } = savedVersions(store).value
      const cached = cachedDesigns.get(store.id)
      if (cached?.version === version) return cached
      const current = { version, savedAt, theme: at(store, version) }
      cachedDesigns.set(store.id, current)
      return current
    },

    newest(store: Store): ThemeVersion {
      const { version, savedAt } = savedVersions(store).value
      return { version, savedAt }
    },

    /** Saves a design as the newest version, and deletes all earlier versions except `versionsToKeep`. */
    save(store: Store, theme: StoreTheme, versionsToKeep: readonly number[]): SavedTheme {
      const saved = savedVersions(store)
      const newVersion = { version: saved.value.version + 1, savedAt: new Date(now()).toISOString() }
      const kept = saved.value.kept.filter((version) => versionsToKeep.includes(version))
      const deletedVersions = saved.value.kept.filter((version) => !versionsToKeep.includes(version))
      folder.write(fileOf(store, newVersion.version), theme)
      // This makes the new version current. After a crash before this line, the old design is still current.
      saved.value = { ...newVersion, kept: [...kept, newVersion.version] }
      saved.save()
      for (const version of deletedVersions) folder.remove(fileOf(store, version))
      const current = { ...newVersion, theme }
      cachedDesigns.set(store.id, current)
      return current
    },
  }
}
