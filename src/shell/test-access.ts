import type { DevToolsSession } from './devtools'

export interface TestDevToolsCommand {
  id: number
  method: Parameters<DevToolsSession['send']>[0]
  params?: object
}
export type TestDevToolsResponse = { id: number; result: unknown } | { id: number; error: string }

/**
 * Lets the tests that started this process control its window. They send DevTools commands over the IPC channel between
 * the two processes, which no other program can access. The application quits when the channel closes.
 */
export function allowTestAccess(page: DevToolsSession, quit: () => void): void {
  const send = (message: TestDevToolsResponse | 'shown') => process.send?.(message)
  process.on('message', ({ id, method, params }: TestDevToolsCommand) => {
    page.send(method, params as never).then(
      (result) => send({ id, result }),
      (error: Error) => send({ id, error: error.message }),
    )
  })
  process.once('disconnect', quit)
  send('shown')
}
