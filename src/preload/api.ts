import { BRIDGE_METHODS, CORE_EVENT_METHODS, type TesslyAiApi } from '#shared/bridge'
import type { LostConnectionPolicy } from './connection'

type SendRequest = (channel: string, args: unknown[], ifLost: LostConnectionPolicy) => Promise<unknown>
type Subscribe = (channel: string, listener: (payload: unknown) => void) => () => void

/**
 * Creates `window.tessly`, with a method for each request in `BRIDGE_METHODS`. The methods send their arguments to the
 * core unchanged.
 */
export function createTesslyApi(sendRequest: SendRequest, subscribe: Subscribe): TesslyAiApi {
  const groups: Record<string, Record<string, unknown>> = {}
  // Requests in `again` are safe to repeat, those in `once` are not.
  for (const [group, { again, once }] of Object.entries(BRIDGE_METHODS)) {
    const createMethod = (name: string, ifLost: LostConnectionPolicy) => {
      return (...args: unknown[]) => sendRequest(`${group}:${name}`, args, ifLost)
    }
    const methods: Record<string, unknown> = {}
    for (const name of again) methods[name] = createMethod(name, 'retry')
    for (const name of once) methods[name] = createMethod(name, 'return a failure')
    groups[group] = methods
  }
  for (const [channel, [group, method]] of Object.entries(CORE_EVENT_METHODS)) {
    const methods = groups[group]
    if (methods) methods[method] = (listener: () => void) => subscribe(channel, listener)
  }

  const { openExternal, ...app } = groups.app ?? {}
  const createWriteMethod = (method: string) => (path: string, body?: unknown) =>
    sendRequest('api:call', [method, path, body], 'return a failure')
  const api = {
    get: (path: string) => sendRequest('api:call', ['GET', path], 'retry'),
    post: createWriteMethod('POST'),
    put: createWriteMethod('PUT'),
    patch: createWriteMethod('PATCH'),
    del: (path: string) => sendRequest('api:call', ['DELETE', path], 'return a failure'),
  }
  return { ...groups, app, openExternal, api } as unknown as TesslyAiApi
}
