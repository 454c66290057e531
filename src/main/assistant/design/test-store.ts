import type { DesignChangeEvent } from '#shared/assistant'
import type { StoreTheme } from '#shared/theme'
import type { DesktopShell } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'
import { installTestDesktop, startTestService, type TestServiceResponse } from '../../service/test-service'

/**
 * Starts a test service with one store, `s1`, whose saved design is kept as JSON. Import the modules under test
 * afterwards, since they read the service's URL only once.
 */
export async function startTestStore() {
  const service = await startTestService()
  const store = {
    design: '{}',
    role: 'OWNER',
    lock: {},
    /** Overrides responses, keyed by method and path: `GET /stores`. Functions are called when the request arrives. */
    overrides: {} as Record<
      string,
      TestServiceResponse | Promise<TestServiceResponse> | (() => TestServiceResponse) | undefined
    >,
    /** Overrides responses after the request was processed, as if they were lost or garbled. */
    garbled: {} as Record<string, TestServiceResponse | undefined>,
    /** Events sent to the windows. */
    events: [] as DesignChangeEvent[],
    calls: () => service.calls.map(({ method, path }) => `${method} ${path}`),
    bodies: () => service.calls.filter(({ body }) => body).map(({ body }) => JSON.parse(body) as unknown),
    theme: () => JSON.parse(store.design) as StoreTheme,
    begin(theme: StoreTheme) {
      installTestDesktop()
      const push = (_channel: string, event: unknown) => store.events.push(event as DesignChangeEvent)
      setDesktop({ windows: () => [{ closed: false, push }] } as unknown as DesktopShell)
      Object.assign(store, {
        design: JSON.stringify(theme),
        role: 'OWNER',
        lock: {},
        overrides: {},
        garbled: {},
        events: [],
      })
      service.calls = []
    },
  }
  service.respond = ({ method, path, body }) => {
    const call = `${method} ${path}`
    const override = store.overrides[call]
    const response = typeof override === 'function' ? override() : (override ?? respond(call, body))
    return store.garbled[call] ?? response
  }
  return store

  function respond(call: string, body: string): TestServiceResponse {
    if (call === 'GET /stores') return { json: { stores: [{ id: 's1', storeName: 'Fern', role: store.role }] } }
    if (call === 'GET /stores/s1/designer/lock') return { json: store.lock }
    if (call === 'GET /stores/s1/theme') return { text: `{"theme":${store.design}}` }
    if (call === 'GET /stores/s1/theme/changelog') return { json: { entries: [] } }
    if (call !== 'PUT /stores/s1/theme') return { status: 404, json: {} }
    store.design = body.slice('{"theme":'.length, -1)
    return { json: { success: true } }
  }
}
