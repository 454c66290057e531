import type { Session } from './devtools'
import type { OpenWindow } from './window'

export interface TestCommand {
  id: number
  method: Parameters<Session['send']>[0]
  params?: object
}
export type TestAnswer = { id: number; result: unknown } | { id: number; error: string }

/**
 * Lets the tests that started this process look into its window and use it. They ask over the line between the two
 * processes, which nobody else can reach, and the application ends with them.
 */
export function letTestsIn(window: () => OpenWindow | null, quit: () => void): void {
  const obey = async ({ method, params }: TestCommand) => {
    const open = window()
    if (!open) throw new Error('There is no window.')
    return (await open.page).send(method, params as never)
  }
  process.on('message', (command: TestCommand) => {
    const tell = (answer: TestAnswer) => process.send?.(answer)
    obey(command).then(
      (result) => tell({ id: command.id, result }),
      (error: Error) => tell({ id: command.id, error: error.message }),
    )
  })
  process.once('disconnect', quit)
}
