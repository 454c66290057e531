/** Like `setTimeout`, but returns a function that cancels it. */
export type StartTimer = (ms: number, act: () => void) => () => void

export const startRealTimer: StartTimer = (ms, act) => {
  const timer = setTimeout(act, ms)
  return () => clearTimeout(timer)
}

const GIVE_UP_MS = 8_000

export type CloseTimer = ReturnType<typeof createCloseTimer>

/** Closes the agent's input some time after the last turn, and aborts the agent if it hasn't exited 8 seconds later. */
export function createCloseTimer(startTimer: StartTimer, { close, giveUp }: { close(): void; giveUp(): void }) {
  let stop = () => {}
  return {
    start(delayMs: number): void {
      stop()
      stop = startTimer(delayMs, () => {
        close()
        stop = startTimer(GIVE_UP_MS, giveUp)
      })
    },
    stop: () => stop(),
  }
}
