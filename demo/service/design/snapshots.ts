import { randomUUID } from 'node:crypto'
import { HttpError } from '../http-error'
import type { Store } from '../stores'
import {
  DEFAULT_SNAPSHOT_NAMES,
  type DesignHistories,
  getThemeBytes,
  type Retention,
  type Snapshot,
  type SnapshotKind,
} from './design-histories'
import type { DesignVersions } from './versions'

/** Opens the snapshots of the stores' designs, which merchants know as backups. */
export function openSnapshots(histories: DesignHistories, versions: DesignVersions, now: () => number) {
  const snapshotOf = (store: Store, id: string | undefined) => {
    const snapshot = histories.of(store).value.snapshots.find((entry) => entry.id === id)
    if (snapshot) return snapshot
    throw new HttpError(404, 'This backup no longer exists.', 'SNAPSHOT_NOT_FOUND')
  }

  return {
    snapshotOf,

    snapshots(store: Store) {
      const history = histories.of(store)
      histories.tidy(history.value)
      return { snapshots: history.value.snapshots.map(withoutVersion), retention: history.value.retention }
    },

    takeSnapshot(store: Store, kind: SnapshotKind, { name = '', note = '' } = {}) {
      const history = histories.of(store)
      const { version, theme } = versions.current(store)
      const snapshot: Snapshot = {
        id: randomUUID(),
        name: name || DEFAULT_SNAPSHOT_NAMES[kind],
        note: note || null,
        kind,
        createdAt: new Date(now()).toISOString(),
        sizeBytes: getThemeBytes(theme),
        version,
      }
      history.value.snapshots.unshift(snapshot)
      histories.tidy(history.value)
      history.save()
      return withoutVersion(snapshot)
    },

    snapshotTheme: (store: Store, id: string) => versions.at(store, snapshotOf(store, id).version),

    renameSnapshot(store: Store, id: string | undefined, name: string) {
      const snapshot = snapshotOf(store, id)
      snapshot.name = name
      histories.of(store).save()
      return withoutVersion(snapshot)
    },

    deleteSnapshot(store: Store, id: string | undefined): void {
      const snapshot = snapshotOf(store, id)
      const history = histories.of(store)
      history.value.snapshots = history.value.snapshots.filter((entry) => entry !== snapshot)
      history.save()
    },

    setRetention(store: Store, patch: Partial<Retention>): Retention {
      const history = histories.of(store)
      history.value.retention = { ...history.value.retention, ...patch }
      history.save()
      return history.value.retention
    },
  }
}

const withoutVersion = ({ version, ...snapshot }: Snapshot) => snapshot
