import { isDeepStrictEqual } from 'node:util'
import type { StoreTheme } from '#shared/theme'
import { type Account, getFullName } from '../accounts'
import { HttpError } from '../http-error'
import type { StateFolder } from '../state-folder'
import type { Store } from '../stores'
import { createHistoryEntry, type HistoryEntry, openDesignHistories } from './design-histories'
import { openSnapshots } from './snapshots'
import { openDesignVersions, type SavedTheme } from './versions'

/** An undo is only detected among this many recent changes, as nobody undoes more in one step. */
const MAX_UNDONE_ENTRIES = 20
/** Maximum time between two saves that belong to the same request to the assistant. */
const MAX_SAVE_GAP_MS = 6_000

export type Designs = ReturnType<typeof openDesigns>

/** Opens the stores' designs, with their history, their snapshots and the published version. */
export function openDesigns(folder: StateFolder, now: () => number, initialDesigns: (store: Store) => StoreTheme[]) {
  const versions = openDesignVersions(folder, now, initialDesigns)
  const histories = openDesignHistories(folder, versions, now)
  const snapshots = openSnapshots(histories, versions, now)

  /** Detects an undo: returns the changes reverted by saving this design, newest first. Empty if the design is new. */
  const findUndoneEntries = (store: Store, theme: StoreTheme): HistoryEntry[] => {
    const recentEntries = histories.of(store).value.entries.slice(0, MAX_UNDONE_ENTRIES)
    const oldestUndone = recentEntries.findIndex(
      ({ before, undid }) => !undid && isDeepStrictEqual(versions.at(store, before), theme),
    )
    const entriesSince = recentEntries.slice(0, oldestUndone + 1)
    return entriesSince.filter(({ id, undid }) => !undid && !entriesSince.some((other) => other.undid?.includes(id)))
  }

  /**
   * Returns the history entry that the assistant is still adding to; null when there is none. Such an entry directly
   * follows a snapshot, which the assistant takes before the first save of each request.
   */
  const findEntryInProgress = (store: Store): HistoryEntry | null => {
    const { entries, snapshots } = histories.of(store).value
    const [entry] = entries
    const [snapshot] = snapshots
    if (!entry || entry.undid || snapshot?.kind !== 'auto-ai' || snapshot.version !== entry.before) return null
    return now() - Date.parse(entry.timestamp) < MAX_SAVE_GAP_MS ? entry : null
  }

  const designs = {
    current: versions.current,
    newest: versions.newest,
    ...snapshots,

    /**
     * Saves a design and adds its changes to the history. `reverted` describes the change that a merchant has reverted
     * in the history; empty for any other save.
     */
    save(store: Store, account: Account, theme: StoreTheme, { reverted = '' } = {}): SavedTheme {
      const history = histories.of(store)
      const { version } = versions.current(store)

      // An entry in progress is replaced by one that also contains the new changes. If this save restores the design
      // from before the entry, it is an undo, which gets its own entry.
      const entryInProgress = reverted ? null : findEntryInProgress(store)
      const isContinued =
        entryInProgress !== null && !isDeepStrictEqual(versions.at(store, entryInProgress.before), theme)
      if (isContinued) history.value.entries.shift()
      const fromVersion = isContinued ? entryInProgress.before : version
      const entry: HistoryEntry = {
        ...createHistoryEntry(store, versions.at(store, fromVersion), theme, fromVersion),
        ...(isContinued && { id: entryInProgress.id }),
        timestamp: new Date(now()).toISOString(),
        userName: getFullName(account),
      }

      const undoneEntries = reverted ? [] : findUndoneEntries(store, theme)
      if (reverted) {
        entry.changes = [{ field: 'theme', description: `Reverted to before ${quoteLine(reverted)}` }]
      } else if (undoneEntries.length > 0) {
        entry.undid = undoneEntries.map(({ id }) => id)
        entry.changes = undoneEntries.flatMap(({ changes }) => changes).map(describeUndo)
      }
      if (entry.changes.length > 0) history.value.entries.unshift(entry)
      histories.tidy(history.value)
      history.save()

      const { entries, snapshots, published, leaving } = history.value
      const versionsToKeep = [
        version,
        published,
        leaving ?? version,
        ...entries.map((one) => one.before),
        ...snapshots.map((one) => one.version),
      ]
      return versions.save(store, theme, versionsToKeep)
    },

    history(store: Store) {
      const history = histories.of(store)
      histories.tidy(history.value)
      return history.value.entries.map(({ before, undid, ...entry }) => entry)
    },

    /** Restores the design from before a history entry, and saves it as the current one. */
    goBack(store: Store, account: Account, entryId: unknown): SavedTheme {
      const entry = histories.of(store).value.entries.find(({ id }) => id === entryId)
      if (!entry) throw new HttpError(404, 'This change is no longer in the history.', 'ENTRY_NOT_FOUND')
      const [change] = entry.changes
      return designs.save(store, account, versions.at(store, entry.before), { reverted: change?.description })
    },

    /** Restores the design of a snapshot, after taking a snapshot of the current design. */
    restoreSnapshot(store: Store, account: Account, id: string | undefined) {
      const { version, kind, name, note } = snapshots.snapshotOf(store, id)
      const theme = versions.at(store, version)
      const restoredName = kind === 'auto-ai' && note ? `Before: ${note}` : name
      const snapshot = snapshots.takeSnapshot(store, 'auto-restore', { note: `“${restoredName}” was put back` })
      designs.save(store, account, theme)
      return { snapshot, restoredFrom: id }
    },

    published(store: Store) {
      const { published, publishedAt } = histories.of(store).value
      return { theme: versions.at(store, published), publishedAt }
    },

    /** Takes a snapshot before an update starts. Returns the version of the design that the update will publish. */
    prepareUpdate(store: Store): number {
      snapshots.takeSnapshot(store, 'auto-ota')
      const history = histories.of(store)
      history.value.leaving = versions.newest(store).version
      history.save()
      return history.value.leaving
    },

    /** Marks the current design as published, because the first build of an app contains it. */
    publishNewest(store: Store, at: string): void {
      designs.publish(store, versions.newest(store).version, at)
    },

    /** Marks a version of the design as published: customers have it. */
    publish(store: Store, version: number, publishedAt: string): void {
      const history = histories.of(store)
      history.value.published = version
      history.value.publishedAt = publishedAt
      history.save()
    },
  }
  return designs
}

const describeUndo = ({ field, description }: HistoryEntry['changes'][number]) => {
  return { field, description: `Undone · ${description}` }
}

/** Puts a line in double quotes, and converts quotes inside the line to single ones. */
const quoteLine = (line: string) => `“${line.replaceAll('“', '‘').replaceAll('”', '’')}”`
