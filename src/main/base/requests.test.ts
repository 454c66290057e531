import { expect, test, vi } from 'vitest'
import { handleRequest, registerHandlers, waitForPendingChanges } from './requests'

test('before quitting, waits for pending requests that change data, but not for pending GET requests', async () => {
  const finish: (() => void)[] = []
  const respond = () => new Promise<void>((resolve) => finish.push(resolve))
  registerHandlers([{ channel: 'api:call', respond }] as never)
  const send = (method: string) => handleRequest({ closed: false, push() {}, offer: () => true }, 'api:call', [method])

  void send('GET')
  await waitForPendingChanges()
  void send('PATCH')
  const onDone = vi.fn()
  const waiting = waitForPendingChanges().then(onDone)
  await vi.waitFor(() => expect(finish).toHaveLength(2))
  expect(onDone).not.toHaveBeenCalled()
  finish[1]?.()
  await waiting
})
