import { isDeepStrictEqual } from 'node:util'
import { DEFAULT_RETENTION, isRetentionDays, isSnapshotKind, type Retention, type Snapshot } from '#shared/backups'
import { DesignError } from '#shared/design-error'
import { isRecord, nonEmptyStringOrNull, numberOr, recordOrEmpty } from '#shared/records'
import { type Failure, failure, type Result } from '#shared/result'
import { truncateText } from '#shared/truncate-text'
import { isMissingRouteError } from '../../service/api-error'
import { tessly } from '../../service/client'
import { getServiceTime } from '../../service/http'
import { requestChange, sendAndVerify } from '../../service/send-and-verify'
import { errorText, toResult } from '../../service/to-result'
import {
  getStoreApiPath,
  myStores,
  resolveEditableStore,
  resolveStore,
  type StoreListLoader,
} from '../../stores/access'
import { runRestore } from './going-back'
import { requestRestore } from './saved-theme'
import { waitForDesignChanges } from './store-queue'

const AUTO_SNAPSHOT_WAIT_MS = 4_000
const MAX_NAME_LENGTH = 80
const MAX_NOTE_LENGTH = 300

interface SnapshotRequest {
  kind?: 'manual' | 'auto-ai'
  name?: string
  note?: string
}

/** Returns the store's snapshots, newest first. `retention` is null if the service doesn't support snapshots yet. */
export function listSnapshots(
  storeId: string,
  stores: StoreListLoader = myStores,
): Promise<Result<{ snapshots: Snapshot[]; retention: Retention | null }>> {
  return toSnapshotResult(async () => {
    await resolveStore(storeId, stores)
    const list = await tessly.get(getSnapshotPath(storeId)).catch(nullIfMissingRoute)
    if (!list) return { snapshots: [], retention: null }
    const records = Array.isArray(list.snapshots) ? list.snapshots : []
    const snapshots = records.map(toSnapshot).filter(({ id }) => id)
    return {
      snapshots: snapshots.sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt)),
      retention: toRetention(list.retention),
    }
  })
}

export function createSnapshot(
  storeId: string,
  { kind, name, note }: SnapshotRequest = {},
  stores: StoreListLoader = myStores,
): Promise<Result<Snapshot>> {
  return toSnapshotResult(async () => {
    await resolveEditableStore(storeId, stores)
    const cleanName = normalizeName(name)
    const cleanNote = typeof note === 'string' ? truncateText(note.trim(), MAX_NOTE_LENGTH) : ''
    const request: SnapshotRequest = {
      kind: kind === 'auto-ai' ? kind : 'manual',
      ...(cleanName && { name: cleanName }),
      ...(cleanNote && { note: cleanNote }),
    }
    const requestSnapshot = async () => {
      const { snapshot } = await requestChange('POST', getSnapshotPath(storeId), { ...request })
      return isRecord(snapshot) ? toSnapshot(snapshot) : null
    }
    // The assistant's change waits for this snapshot, but goes ahead if it fails. So don't wait for that change to end,
    // and don't check whether a request without a response has succeeded.
    if (request.kind === 'auto-ai') return (await requestSnapshot()) ?? toSnapshot({})
    // Wait for earlier design changes, so that the snapshot includes them.
    await waitForDesignChanges(storeId)
    const requestedAt = getServiceTime()
    const created = await sendAndVerify(requestSnapshot, () => findSnapshot(storeId, request, requestedAt))
    returnedIds.add(created.id)
    return created
  })
}

/**
 * Ids of snapshots that were already returned, so that `findSnapshot` doesn't mistake one for a newer snapshot with the
 * same name.
 */
const returnedIds = new Set<string>()

/** Finds the snapshot created by a request without a clear response; null if the request has failed. */
async function findSnapshot(
  storeId: string,
  { kind, name, note }: SnapshotRequest,
  requestedAt: number,
): Promise<Snapshot | null> {
  const isRequestedSnapshot = (snapshot: Snapshot) =>
    !returnedIds.has(snapshot.id) &&
    Date.parse(snapshot.createdAt) >= requestedAt &&
    snapshot.kind === kind &&
    snapshot.note === (note ?? null) &&
    (!name || snapshot.name === name)
  return (await readSnapshots(storeId)).find(isRequestedSnapshot) ?? null
}

async function readSnapshots(storeId: string): Promise<Snapshot[]> {
  const { snapshots } = await tessly.get(getSnapshotPath(storeId))
  if (!Array.isArray(snapshots)) throw new Error('The response contains no list of snapshots.')
  return snapshots.map(toSnapshot)
}

export function renameSnapshot(
  storeId: string,
  snapshotId: string,
  name: string,
  stores: StoreListLoader = myStores,
): Promise<Result<Snapshot>> {
  return toSnapshotResult(async () => {
    await resolveEditableStore(storeId, stores)
    const cleanName = normalizeName(name)
    if (!cleanName) throw new DesignError('Give the backup a name.')
    const path = getSnapshotPath(storeId, snapshotId)
    return sendAndVerify(
      async () => {
        const { snapshot } = await requestChange('PATCH', path, { name: cleanName })
        return isRecord(snapshot) ? toSnapshot(snapshot) : null
      },
      async () => {
        const isRenamed = ({ id, name }: Snapshot) => id === snapshotId && name === cleanName
        return (await readSnapshots(storeId)).find(isRenamed) ?? null
      },
    )
  })
}

export function deleteSnapshot(
  storeId: string,
  snapshotId: string,
  stores: StoreListLoader = myStores,
): Promise<Result<null>> {
  return toSnapshotResult(async () => {
    await resolveEditableStore(storeId, stores)
    const path = getSnapshotPath(storeId, snapshotId)
    const checkOutcome = async () => {
      const remaining = await readSnapshots(storeId)
      const isDeleted = !remaining.some(({ id }) => id === snapshotId)
      return isDeleted ? {} : null
    }
    await sendAndVerify(() => requestChange('DELETE', path), checkOutcome)
    return null
  })
}

/**
 * Restores the design of a snapshot. The service first saves the current design as another snapshot, which is returned
 * as `snapshot`. `restoredFrom` is the id of the restored snapshot.
 */
export function restoreSnapshot(
  storeId: string,
  snapshotId: string,
  stores: StoreListLoader = myStores,
): Promise<Result<{ snapshot: Snapshot; restoredFrom: string | null }>> {
  return toSnapshotResult(async () => {
    await resolveEditableStore(storeId, stores)
    const path = `${getSnapshotPath(storeId, snapshotId)}/restore`
    const { snapshot, restoredFrom } = await runRestore(storeId, () => requestRestore(storeId, path, {}))
    const from = isRecord(restoredFrom) ? restoredFrom.id : restoredFrom
    return { snapshot: toSnapshot(snapshot), restoredFrom: typeof from === 'string' && from ? from : null }
  })
}

export function setRetention(
  storeId: string,
  patch: { [Field in keyof Retention]?: unknown },
  stores: StoreListLoader = myStores,
): Promise<Result<Retention>> {
  return toSnapshotResult(async () => {
    await resolveEditableStore(storeId, stores)
    const { enabled, days, includeManual } = patch
    if (days !== undefined && !isRetentionDays(days)) {
      throw new DesignError('Pick 1 week, 2 weeks, 1 month, 2 months, 3 months or 6 months.')
    }
    const request: Partial<Retention> = {
      ...(typeof enabled === 'boolean' && { enabled }),
      ...(days !== undefined && { days }),
      ...(typeof includeManual === 'boolean' && { includeManual }),
    }
    return sendAndVerify(
      async () => {
        const { retention } = await requestChange('PUT', `${getStoreApiPath(storeId)}/snapshot-settings`, request)
        return isRecord(retention) ? toRetention(retention) : null
      },
      async () => {
        const { retention } = await tessly.get(getSnapshotPath(storeId))
        if (!isRecord(retention)) throw new Error('The response contains no retention setting.')
        const current = toRetention(retention)
        const hasRequestedValues = isDeepStrictEqual({ ...current, ...request }, current)
        return hasRequestedValues ? current : null
      },
    )
  })
}

/**
 * Creates a snapshot before the assistant's first change. Delays the change by a few seconds at most: the snapshot may
 * still be created afterwards. Never rejects.
 */
export async function autoSnapshot(storeId: string, stores: StoreListLoader = myStores): Promise<void> {
  const snapshot = createSnapshot(storeId, { kind: 'auto-ai', name: 'Before AI change' }, stores)
  const timeout = new Promise<Failure>((resolve) => {
    setTimeout(resolve, AUTO_SNAPSHOT_WAIT_MS, failure('timed out')).unref()
  })
  const result = await Promise.race([snapshot, timeout])
  if (!result.ok) console.info(`[snapshots] auto backup skipped: ${result.error}`)
}

function toSnapshot(value: unknown): Snapshot {
  const { id, name, kind, createdAt, sizeBytes, note } = recordOrEmpty(value)
  return {
    id: String(id ?? ''),
    name: String(name ?? '') || 'Backup',
    kind: isSnapshotKind(kind) ? kind : 'manual',
    createdAt: nonEmptyStringOrNull(createdAt) ?? '1970-01-01T00:00:00.000Z',
    sizeBytes: numberOr(sizeBytes, null),
    note: nonEmptyStringOrNull(note),
  }
}

function toRetention(value: unknown): Retention {
  const { enabled, days, includeManual } = recordOrEmpty(value)
  return {
    enabled: typeof enabled === 'boolean' ? enabled : DEFAULT_RETENTION.enabled,
    days: isRetentionDays(days) ? days : DEFAULT_RETENTION.days,
    includeManual: typeof includeManual === 'boolean' ? includeManual : DEFAULT_RETENTION.includeManual,
  }
}

function toSnapshotResult<T>(task: () => Promise<T>): Promise<Result<T>> {
  return toResult(task, (error) =>
    isMissingRouteError(error)
      ? 'Backups are still being switched on for this store. Your design is safe; try again in a little while.'
      : errorText(error),
  )
}

function nullIfMissingRoute(error: unknown): null {
  if (isMissingRouteError(error)) return null
  throw error
}

function getSnapshotPath(storeId: string, snapshotId?: string): string {
  const list = `${getStoreApiPath(storeId)}/snapshots`
  if (snapshotId === undefined) return list
  if (!/^[\w-]{1,64}$/.test(snapshotId)) throw new DesignError('That backup was not found.')
  return `${list}/${snapshotId}`
}

const normalizeName = (name: unknown) =>
  typeof name === 'string' ? truncateText(name.replace(/\s+/g, ' ').trim(), MAX_NAME_LENGTH) : ''
