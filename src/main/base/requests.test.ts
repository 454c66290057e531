import { expect, test, vi } from 'vitest'
import { handleRequest, registerHandlers, waitForPendingChanges } from './requests'

test('before quitting, waits for pending requests that change data, but not for pending GET requests', async () => {
  const finishRequests: (() => void)[] = []
  const respond = () => new Promise<void>((resolve) => finishRequests.push(resolve))
  registerHandlers(['api:call', 'screenshots:addToMedia'].map((channel) => ({ channel, respond })) as never)
  const send = (channel: string, ...args: string[]) =>
    handleRequest({ closed: false, push() {}, offer: () => true }, channel, args)

  void send('api:call', 'GET')
  await waitForPendingChanges()
  for (const [channel, argument] of [
    ['api:call', 'PATCH'],
    ['screenshots:addToMedia', 'store'],
  ] as const) {
    void send(channel, argument)
    const onDone = vi.fn()
    const waiting = waitForPendingChanges().then(onDone)
    await new Promise(setImmediate)
    expect(onDone).not.toHaveBeenCalled()
    finishRequests.at(-1)?.()
    await waiting
  }
})
