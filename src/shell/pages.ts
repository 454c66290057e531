import type { DevToolsSession } from './devtools'

const SCRIPT_TIMEOUT_MS = 30_000

/** Returns source code that calls a self-contained function in a page. `argument` is source code too. */
export const buildCallScript = (callback: (...args: never[]) => void, argument = '') => `;(${callback})(${argument});`

interface RunOptions {
  timeoutMs?: number
  /** Runs the script with a simulated user gesture, as after a click. Only for our own pages. */
  asPressed?: boolean
}

/** Runs a script in a page and resolves to its result, which must be serialisable as JSON. */
export async function runScript(
  page: Pick<DevToolsSession, 'send'>,
  script: string,
  { timeoutMs = SCRIPT_TIMEOUT_MS, asPressed = false }: RunOptions = {},
): Promise<unknown> {
  const evaluation = { expression: script, awaitPromise: true, returnByValue: true, userGesture: asPressed }
  const { result, exceptionDetails } = await within(page.send('Runtime.evaluate', evaluation), timeoutMs)
  if (!exceptionDetails) return result.value
  const { exception, text } = exceptionDetails
  // A script can also throw a value that is not an error, which has no description.
  const description = exception?.description ?? String(exception?.value ?? text)
  const [firstLine = ''] = description.split('\n')
  throw new Error(firstLine.replace(/^(Uncaught )?Error: /, ''))
}

/** Calls a function in the window's page, with one of its iframes as `this`. */
export async function callWithIframe<Result>(
  page: DevToolsSession,
  backendNodeId: number,
  callback: (this: HTMLIFrameElement) => Result,
): Promise<Result> {
  const { object } = await page.send('DOM.resolveNode', { backendNodeId })
  const { result } = await page.send('Runtime.callFunctionOn', {
    objectId: object.objectId,
    functionDeclaration: String(callback),
    returnByValue: true,
  })
  return result.value
}

/** If a timer fires this much too late, the computer was asleep, and the page was suspended as well. */
const SLEEP_DETECTION_MS = 2_000

/** Rejects if the work takes longer than `timeoutMs`. Time in which the computer sleeps doesn't count. */
export async function within<Value>(
  promise: Promise<Value>,
  timeoutMs: number,
  onTimeout?: () => void,
): Promise<Value> {
  let timer: NodeJS.Timeout | undefined
  const timeout = new Promise<never>((_, reject) => {
    const startTimer = () => {
      const deadline = performance.now() + timeoutMs
      timer = setTimeout(() => {
        if (performance.now() > deadline + SLEEP_DETECTION_MS) return startTimer()
        // Reject first: `onTimeout` may close the page, and the promise would then reject with a less helpful error.
        reject(new Error('The page did not respond.'))
        onTimeout?.()
      }, timeoutMs)
    }
    startTimer()
  })
  return Promise.race([promise, timeout]).finally(() => clearTimeout(timer))
}
