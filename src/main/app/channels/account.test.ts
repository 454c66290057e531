import { expect, test } from 'vitest'
import { startTestStore } from '../../assistant/design/test-store'

const store = await startTestStore()
const { createAccountHandlers } = await import('./account')
const { myStores, resolveEditableStore } = await import('../../stores/access')

test('a merchant who has been given more access can change the store as soon as the window shows the new role', async () => {
  store.begin({})
  store.role = 'VIEWER'
  await expect(resolveEditableStore('s1', myStores)).rejects.toThrow('You can only view this store')
  store.role = 'BUILDER'
  const handler = createAccountHandlers().find(({ channel }) => channel === 'stores:list')
  expect(await handler?.respond({ closed: false } as never, [])).toMatchObject({ value: [{ role: 'BUILDER' }] })
  expect(await resolveEditableStore('s1', myStores)).toMatchObject({ id: 's1' })
  store.overrides['GET /stores'] = { status: 500, json: { error: 'Down for a moment.' } }
  expect(await handler?.respond({ closed: false } as never, [])).toEqual({ ok: false, error: 'Down for a moment.' })
})
