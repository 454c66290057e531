import type { SectionEvent } from '../../../shared/assistant'
import type { StoreTheme } from '../../../shared/theme'
import type { Desktop } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'
import { startTestService, type TestAnswer, useTestDesktop } from '../../service/test-service'

/**
 * A service with one store, `s1`, whose design is kept as the text that was saved. Import the design's modules after
 * this, since the service's address is read once.
 */
export async function startTestStore() {
  const service = await startTestService()
  const store = {
    design: '{}',
    role: 'OWNER',
    lock: {},
    /** Answers in place of the right ones, by method and path. */
    wrong: {} as Record<string, TestAnswer | Promise<TestAnswer> | undefined>,
    /** What the windows were told. */
    events: [] as SectionEvent[],
    calls: () => service.calls.map(({ method, path }) => `${method} ${path}`),
    bodies: () => service.calls.filter(({ body }) => body).map(({ body }) => JSON.parse(body) as unknown),
    theme: () => JSON.parse(store.design) as StoreTheme,
    begin(theme: StoreTheme) {
      useTestDesktop()
      const push = (_channel: string, event: unknown) => store.events.push(event as SectionEvent)
      setDesktop({ windows: () => [{ closed: false, push }] } as unknown as Desktop)
      Object.assign(store, { design: JSON.stringify(theme), role: 'OWNER', lock: {}, wrong: {}, events: [] })
      service.calls = []
    },
  }
  service.answer = ({ method, path, body }) => {
    const call = `${method} ${path}`
    const wrong = store.wrong[call]
    if (wrong) return wrong
    if (call === 'GET /stores') return { json: { stores: [{ id: 's1', storeName: 'Fern', role: store.role }] } }
    if (call === 'GET /stores/s1/designer/lock') return { json: store.lock }
    if (call === 'GET /stores/s1/theme') return { text: `{"theme":${store.design}}` }
    if (call !== 'PUT /stores/s1/theme') return { status: 404, json: {} }
    store.design = body.slice('{"theme":'.length, -1)
    return { json: { success: true } }
  }
  return store
}
