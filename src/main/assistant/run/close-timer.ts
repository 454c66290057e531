/** Does something after a while; the answer prevents it. */
export type After = (ms: number, act: () => void) => () => void

export const afterRealTime: After = (ms, act) => {
  const timer = setTimeout(act, ms)
  return () => clearTimeout(timer)
}

const GIVE_UP_MS = 8_000

export type CloseTimer = ReturnType<typeof closeTimer>

/** Closes the input some time after the last turn, and ends an agent that does not end by itself then. */
export function closeTimer(after: After, { close, giveUp }: { close(): void; giveUp(): void }) {
  let stop = () => {}
  return {
    start(delayMs: number): void {
      stop()
      stop = after(delayMs, () => {
        close()
        stop = after(GIVE_UP_MS, giveUp)
      })
    },
    stop: () => stop(),
  }
}
