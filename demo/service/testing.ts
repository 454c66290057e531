import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { startDemoService } from './server'
import type { Store } from './stores'

/**
 * Starts the demo's service on a free port, and signs the application's own modules in to it. Modules that use the
 * service must be imported after this call, because they read its URL only once.
 */
export async function startSignedInService({ stores, now }: { stores?: Store[]; now?: () => number } = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'demo-service-'))
  if (stores) writeFileSync(join(folder, 'stores.json'), JSON.stringify(stores))
  const service = await startDemoService({ port: 0, stateFolder: folder, now })
  Object.assign(process.env, service.environment)
  const { installTestDesktop } = await import('../../src/main/service/test-service')
  const { opened } = installTestDesktop()
  const { loginInBrowser } = await import('../../src/main/service/sign-in')
  const login = await loginInBrowser(async (code) => {
    while (opened.length === 0) await new Promise((resolve) => setTimeout(resolve, 5))
    await submitSignInCode(opened[0] ?? '', code)
  })
  if (!login.ok) throw new Error(login.error)
  return {
    ...service,
    merchant: login.value,
    async end() {
      await service.stop()
      rmSync(folder, { recursive: true })
    },
  }
}

/** Submits a code on the sign-in page, as a merchant would in the browser. */
export async function submitSignInCode(pageUrl: string, code: string) {
  const page = await (await fetch(pageUrl)).text()
  const field = (name: string) => new RegExp(`name="${name}" value="([^"]*)"`).exec(page)?.[1] ?? ''
  const action = /action="([^"]+)"/.exec(page)?.[1] ?? ''
  await fetch(action, {
    method: 'POST',
    body: new URLSearchParams({ token: field('token'), state: field('state'), code }),
  })
}
