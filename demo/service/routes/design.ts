import { isRecord } from '#shared/records'
import type { Retention } from '../design/design-histories'
import { HttpError } from '../http-error'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

export function designRoutes({ designerHolder, designs, stores }: Service): Route[] {
  const getStore = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  const getEditableStore = ({ account, params }: RouteRequest) => stores.change(account, params.storeId)

  return [
    {
      method: 'GET',
      path: '/api/stores/:storeId/theme',
      run: (call) => ({ ...designs.current(getStore(call)) }),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/theme',
      run: (call) => {
        const store = getEditableStore(call)
        if (!isRecord(call.json.theme)) throw new HttpError(400, 'theme must be an object.', 'INVALID_THEME')
        const { version, savedAt } = designs.save(store, call.account, call.json.theme)
        return { version, savedAt }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/designer/lock',
      run: (call) => {
        const name = designerHolder(getStore(call).id)
        return { locked: Boolean(name), isCurrentUser: false, lockedBy: name ? { name } : null }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/theme/changelog',
      run: (call) => ({ entries: designs.history(getStore(call)) }),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/theme/revert',
      run: (call) => {
        const { version, savedAt } = designs.goBack(getEditableStore(call), call.account, call.json.entryId)
        return { version, savedAt }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/snapshots',
      run: (call) => designs.snapshots(getStore(call)),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/snapshots',
      run: (call) => {
        const { kind, name, note } = call.json
        const options = { name: parseText(name, 80), note: parseText(note, 300) }
        return { snapshot: designs.takeSnapshot(getEditableStore(call), kind === 'auto-ai' ? kind : 'manual', options) }
      },
    },
    {
      method: 'PATCH',
      path: '/api/stores/:storeId/snapshots/:snapshotId',
      run: (call) => {
        const name = parseText(call.json.name, 80)
        if (!name) throw new HttpError(400, 'Give the backup a name.', 'NAME_REQUIRED')
        return { snapshot: designs.renameSnapshot(getEditableStore(call), call.params.snapshotId, name) }
      },
    },
    {
      method: 'DELETE',
      path: '/api/stores/:storeId/snapshots/:snapshotId',
      run: (call) => designs.deleteSnapshot(getEditableStore(call), call.params.snapshotId),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/snapshots/:snapshotId/restore',
      run: (call) => designs.restoreSnapshot(getEditableStore(call), call.account, call.params.snapshotId),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/snapshot-settings',
      run: (call) => ({ retention: designs.setRetention(getEditableStore(call), parseRetention(call.json)) }),
    },
  ]
}

const RETENTION_DAYS = new Set<unknown>([7, 14, 30, 60, 90, 180])

function parseRetention({ enabled, days, includeManual }: Record<string, unknown>): Partial<Retention> {
  if (days !== undefined && !RETENTION_DAYS.has(days)) {
    throw new HttpError(400, 'Backups can be kept for 7, 14, 30, 60, 90 or 180 days.', 'INVALID_DAYS')
  }
  return {
    ...(typeof enabled === 'boolean' && { enabled }),
    ...(typeof days === 'number' && { days }),
    ...(typeof includeManual === 'boolean' && { includeManual }),
  }
}

const parseText = (value: unknown, maxLength: number) =>
  typeof value === 'string' ? value.trim().slice(0, maxLength) : ''
