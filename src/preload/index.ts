import { PUSH_LISTENERS, REQUEST_METHODS, type TesslyAiApi } from '../shared/bridge'
import { listen, request } from './core'

type Api = Record<string, Record<string, unknown> | unknown>

const groups: Record<string, Record<string, unknown>> = {}
for (const [group, methods] of Object.entries(REQUEST_METHODS)) {
  groups[group] = Object.fromEntries(
    methods.map((method) => [method, (...args: unknown[]) => request(`${group}:${method}`, args)]),
  )
}
for (const [channel, [group, method]] of Object.entries(PUSH_LISTENERS)) {
  Object.assign(groups[group] ?? {}, { [method]: (listener: (payload: unknown) => void) => listen(channel, listener) })
}

const { openExternal, ...app } = groups.app ?? {}
const call = (method: string) => (path: string, body?: unknown) => request('api:call', [method, path, body])
const api: Api = {
  ...groups,
  app,
  openExternal,
  api: { get: call('GET'), post: call('POST'), put: call('PUT'), patch: call('PATCH'), del: call('DELETE') },
}
window.tessly = api as unknown as TesslyAiApi
