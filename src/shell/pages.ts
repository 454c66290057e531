import type { Session } from './devtools'

const ANSWER_MS = 30_000

/** The text that calls a function in a page, where it sees its argument and nothing of ours. */
export const callText = (work: (...args: never[]) => void, argument = '') => `;(${work})(${argument});`

interface RunOptions {
  timeoutMs?: number
  /** The script may do what the merchant's presses allow. Only for pages of our own. */
  asPressed?: boolean
}

/** Runs a script in a page and waits for its plain answer. */
export async function runScript(
  page: Pick<Session, 'send'>,
  script: string,
  { timeoutMs = ANSWER_MS, asPressed = false }: RunOptions = {},
): Promise<unknown> {
  const evaluation = { expression: script, awaitPromise: true, returnByValue: true, userGesture: asPressed }
  const { result, exceptionDetails } = await within(page.send('Runtime.evaluate', evaluation), timeoutMs)
  if (!exceptionDetails) return result.value
  const { exception, text } = exceptionDetails
  const [firstLine = text] = (exception?.description ?? String(exception?.value ?? text)).split('\n')
  throw new Error(firstLine.replace(/^(Uncaught )?Error: /, ''))
}

/** Calls a function in the window's page, with one of its frames as `this`. */
export async function onFrame<Answer>(
  page: Session,
  backendNodeId: number,
  work: (this: HTMLIFrameElement) => Answer,
): Promise<Answer> {
  const { object } = await page.send('DOM.resolveNode', { backendNodeId })
  const { result } = await page.send('Runtime.callFunctionOn', {
    objectId: object.objectId,
    functionDeclaration: String(work),
    returnByValue: true,
  })
  return result.value
}

/** A timer that comes so much later than it should was held up, and the answer with it. */
const HELD_UP_MS = 2_000

/** The page has that time for its work. What the computer sleeps meanwhile does not count. */
export async function within<Value>(work: Promise<Value>, timeoutMs: number, onLate?: () => void): Promise<Value> {
  let timer: NodeJS.Timeout | undefined
  const late = new Promise<never>((_, reject) => {
    const begin = () => {
      const end = performance.now() + timeoutMs
      timer = setTimeout(() => {
        if (performance.now() > end + HELD_UP_MS) return begin()
        // First of all: what is ended now fails too, with a reason that says less.
        reject(new Error('The page did not answer.'))
        onLate?.()
      }, timeoutMs)
    }
    begin()
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}
