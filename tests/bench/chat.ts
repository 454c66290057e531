import { spawn } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import type { Bench } from './bench'
import { createDifferenceRow, median, time } from './measure'

const FIRST_MESSAGES = 5
const READINGS = 3
/** The least time that a merchant needs to type a message. */
const WRITING_MS = 1_000

/** A script that resolves when the assistant has completed its next reply. */
const NEXT_REPLY = `new Promise((resolve) => {
  const stop = tessly.assistant.onEvent(({ type }) => {
    if (type === 'done') resolve(stop())
  })
})`

/** Measures the time until the agent reads the first message after a start, compared with an agent on its own. */
export async function measureFirstMessage({ app, agentLog }: Bench) {
  /** Sends a message, and waits until an agent has read it. */
  async function deliver(send: () => unknown): Promise<void> {
    writeFileSync(agentLog, '')
    await send()
    while (!readFileSync(agentLog, 'utf8').includes('"type":"user"')) await wait(2)
  }
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  for (let count = 0; count < FIRST_MESSAGES; count += 1) {
    await app.restart()
    await app.click('Continue')
    await app.type('Ask for a change', 'Which store is open?')
    await wait(WRITING_MS)
    const replied = app.run(NEXT_REPLY)
    appTimes.push(await time(() => deliver(() => app.press('Enter'))))
    await replied

    const environment = { ...process.env, TSL_AGENT_LOG: agentLog }
    const agent = spawn(process.execPath, ['out/agent.js'], { env: environment, stdio: ['pipe', 'ignore', 'inherit'] })
    const message = { type: 'user', message: { role: 'user', content: 'Hello' } }
    baselineTimes.push(await time(() => deliver(() => agent.stdin.write(`${JSON.stringify(message)}\n`))))
    agent.kill()
  }
  const row = createDifferenceRow(median(appTimes), median(baselineTimes), {
    baseline: 'the agent by itself',
    limit: 200,
  })
  return { 'delivery of the first message': row }
}

/** Measures the core's longest response time while the assistant reads a large website, and while it is idle. */
export async function measureWhileReading({ app }: Bench) {
  await app.run(`(async () => {
    for (window.longest = 0; longest >= 0; ) {
      const start = performance.now()
      await tessly.emulator.installStatus()
      longest = Math.max(longest, performance.now() - start)
      await new Promise((resolve) => setTimeout(resolve, 5))
    }
  })() && 0`)
  const longestDuring = async (work: () => Promise<unknown>) => {
    await app.run('longest = 0')
    await work()
    return Number(await app.run('longest'))
  }
  const appTimes: number[] = []
  const baselineTimes: number[] = []
  for (let count = 0; count < READINGS; count += 1) {
    const start = performance.now()
    appTimes.push(
      await longestDuring(async () => {
        await app.type('Ask for a change', 'What does my website look like?')
        const replied = app.run(NEXT_REPLY)
        await app.press('Enter')
        await replied
      }),
    )
    const duration = performance.now() - start
    baselineTimes.push(await longestDuring(() => wait(duration)))
  }
  await app.run('longest = -1')
  const row = createDifferenceRow(median(appTimes), median(baselineTimes), { baseline: 'while idle', limit: 80 })
  return { "the core's longest response time while reading a website": row }
}
