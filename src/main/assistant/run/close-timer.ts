/** Like `setTimeout`, but returns a function that cancels it. */
export type StartTimer = (ms: number, callback: () => void) => () => void

export const startRealTimer: StartTimer = (ms, callback) => {
  const timer = setTimeout(callback, ms)
  return () => clearTimeout(timer)
}

const ABORT_DELAY_MS = 8_000

export type CloseTimer = ReturnType<typeof createCloseTimer>

/** Closes the agent's input some time after the last turn, and aborts the agent if it hasn't exited 8 seconds later. */
export function createCloseTimer(startTimer: StartTimer, { close, abort }: { close(): void; abort(): void }) {
  let stop = () => {}
  return {
    startGrace(delayMs: number): void {
      stop()
      stop = startTimer(delayMs, () => {
        close()
        stop = startTimer(ABORT_DELAY_MS, abort)
      })
    },
    stop: () => stop(),
  }
}
