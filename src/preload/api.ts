import { PUSH_LISTENERS, REQUEST_METHODS, type TesslyAiApi } from '../shared/bridge'

type Ask = (channel: string, args: unknown[]) => Promise<unknown>
type Listen = (channel: string, listener: (payload: unknown) => void) => () => void

/** `window.tessly`, made from the request list alone: every method hands its arguments on as they are. */
export function createApi(ask: Ask, listen: Listen): TesslyAiApi {
  const groups: Record<string, Record<string, unknown>> = {}
  for (const [group, methods] of Object.entries(REQUEST_METHODS)) {
    groups[group] = Object.fromEntries(
      methods.map((method) => [method, (...args: unknown[]) => ask(`${group}:${method}`, args)]),
    )
  }
  for (const [channel, [group, method]] of Object.entries(PUSH_LISTENERS)) {
    Object.assign(groups[group] ?? {}, { [method]: (listener: () => void) => listen(channel, listener) })
  }

  const { openExternal, ...app } = groups.app ?? {}
  const read = (method: string) => (path: string) => ask('api:call', [method, path])
  const write = (method: string) => (path: string, body?: unknown) => ask('api:call', [method, path, body])
  const api = { get: read('GET'), post: write('POST'), put: write('PUT'), patch: write('PATCH'), del: read('DELETE') }
  return { ...groups, app, openExternal, api } as unknown as TesslyAiApi
}
