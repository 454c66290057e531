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
export function openSnapshots(pasts: DesignHistories, versions: DesignVersions, now: () => number) {
  const snapshotOf = (store: Store, id: string | undefined) => {
    const snapshot = pasts.of(store).value.snapshots.find((entry) => entry.id === id)
    if (snapshot) return snapshot
    throw new HttpError(404, 'This backup no longer exists.', 'SNAPSHOT_NOT_FOUND')
  }

  return {
    snapshotOf,

    snapshots(store: Store) {
      const past = pasts.of(store)
      pasts.tidy(past.value)
      return { snapshots: past.value.snapshots.map(withoutVersion), retention: past.value.retention }
    },

    takeSnapshot(store: Store, kind: SnapshotKind, { name = '', note = '' } = {}) {
      const past = pasts.of(store)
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
      past.value.snapshots.unshift(snapshot)
      pasts.tidy(past.value)
      past.save()
      return withoutVersion(snapshot)
    },

    snapshotTheme: (store: Store, id: string) => versions.at(store, snapshotOf(store, id).version),

    renameSnapshot(store: Store, id: string | undefined, name: string) {
      const snapshot = snapshotOf(store, id)
      snapshot.name = name
      pasts.of(store).save()
      return withoutVersion(snapshot)
    },

    deleteSnapshot(store: Store, id: string | undefined): void {
      const snapshot = snapshotOf(store, id)
      const past = pasts.of(store)
      past.value.snapshots = past.value.snapshots.filter((entry) => entry !== snapshot)
      past.save()
    },

    setRetention(store: Store, patch: Partial<Retention>): Retention {
      const past = pasts.of(store)
      past.value.retention = { ...past.value.retention, ...patch }
      past.save()
      return past.value.retention
    },
  }
}

const withoutVersion = ({ version, ...snapshot }: Snapshot) => snapshot
