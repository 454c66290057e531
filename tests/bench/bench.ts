import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Application, startApplication } from '../support/application'
import { type Baseline, startBaseline } from './baseline'
import { createVideoPhone } from './film-phone'
import { startLargeWebsite } from './large-website'

/** The running application and the tools that benchmarks use. */
export interface Bench {
  app: Application
  baseline: Baseline
  /** Request headers of a signed-in merchant. */
  headers: Record<string, string>
  /** The fake Android phone that is connected to this computer. */
  phone: ReturnType<typeof createVideoPhone>
  /** Temporary folder for files of the benchmarks. */
  folder: string
  /** Log file of all messages that the agents receive. */
  agentLog: string
}

export async function startBench(): Promise<Bench & { end: () => Promise<void> }> {
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-bench-'))
  const agentLog = join(folder, 'agent.jsonl')
  const phone = createVideoPhone()
  const website = await startLargeWebsite()
  const baseline = await startBaseline(folder)
  const app = await startApplication({
    // Don't load a company's own certificates: on some computers, this takes Node.js longer than loading the core.
    NODE_EXTRA_CA_CERTS: '',
    TSL_AGENT_LOG: agentLog,
    TSL_WEB_STAND_IN_URL: website.url,
    ...phone.environment,
  })
  await app.signIn()
  return {
    app,
    baseline,
    headers: await merchantHeaders(app.service.url),
    phone,
    folder,
    agentLog,
    async end() {
      await app.end()
      baseline.stop()
      website.stop()
      phone.remove()
      rmSync(folder, { recursive: true, force: true })
    },
  }
}

async function merchantHeaders(serviceUrl: string): Promise<Record<string, string>> {
  const page = await (await fetch(`${serviceUrl}/desktop-auth?port=50000&state=bench&code=1`)).text()
  const token = /name="token" value="([^"]+)"/.exec(page)?.[1]
  return { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' }
}
