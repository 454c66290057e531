import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'
import type { JsonRecord } from '../../src/shared/records'
import type { Script } from './script'

/**
 * The scripted agent for tests, built from its sources. `environment` makes the application start it in place of any
 * other; `received` is what it was handed: its flags first, then every message.
 */
export async function scriptedAgent() {
  const folder = mkdtempSync(join(tmpdir(), 'scripted-agent-'))
  const program = join(folder, 'agent.mjs')
  const scriptFile = join(folder, 'script.json')
  const logFile = join(folder, 'received.jsonl')
  await build({
    entryPoints: [join(dirname(fileURLToPath(import.meta.url)), 'index.ts')],
    outfile: program,
    bundle: true,
    platform: 'node',
    format: 'esm',
    target: 'node20',
  })
  const told = {
    environment: { TSL_CLAUDE: program, TSL_AGENT_SCRIPT: scriptFile, TSL_AGENT_LOG: logFile },
    /** What the next process of the agent does; without turns it acts as in the demo. */
    tell(script: Script) {
      writeFileSync(scriptFile, JSON.stringify(script))
      writeFileSync(logFile, '')
    },
    received(): JsonRecord[] {
      return readFileSync(logFile, 'utf8')
        .split('\n')
        .filter(Boolean)
        .map((line) => JSON.parse(line))
    },
    remove: () => rmSync(folder, { recursive: true, force: true }),
  }
  told.tell({})
  return told
}
