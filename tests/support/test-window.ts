import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'esbuild'
import { expect, vi } from 'vitest'
import { startDesktopShell } from '../../src/shell'
import type { DesktopShell, RequestHandler, WindowOptions } from '../../src/shell/desktop'
import { runScript } from '../../src/shell/pages'
import type { BrowserAppWindow } from '../../src/shell/window'
import { eventually } from './eventually'
import { removeFolder } from './remove-folder'

export interface TestWindow {
  desktop: DesktopShell
  window: BrowserAppWindow
  /** Runs a script in the window's page and returns its result. */
  run(script: string): Promise<unknown>
  end(): Promise<void>
}

/** Opens a window of the real browser with a page of the test, and with its own user-data folder. */
export async function openTestWindow(
  { html, script = '' }: { html: string; script?: string },
  options: Partial<WindowOptions> = {},
): Promise<TestWindow> {
  const folder = mkdtempSync(join(tmpdir(), 'tessaly-trial-'))
  const bridgeScript = join(folder, 'bridge.js')
  writeFileSync(join(folder, 'page.js'), script)
  const head = '<head><script src="page.js"></script></head>'
  writeFileSync(join(folder, 'index.html'), `<!doctype html><html>${head}<body>${html}</body></html>`)
  await build({ entryPoints: ['src/preload/index.ts'], bundle: true, format: 'iife', outfile: bridgeScript })

  const exitSpy = vi.spyOn(process, 'exit').mockImplementation(() => undefined as never)
  const desktop = await startDesktopShell({
    productName: 'Tessaly-AI',
    userDataFolder: join(folder, 'data'),
    pageFolder: folder,
    bridgeScript,
  })
  const rejectRequest: RequestHandler = async (_window, channel) => {
    throw new Error(`No handler for ${channel}.`)
  }
  const window = (await desktop.createWindow({
    title: 'Trial',
    width: 1000,
    height: 700,
    minWidth: 600,
    minHeight: 400,
    backgroundColor: '#ffffff',
    icon: '',
    pageData: {},
    guestBases: [],
    permissions: [],
    onRequest: rejectRequest,
    ...options,
  })) as BrowserAppWindow
  const run = async (script: string) => runScript(await window.page, script, { asPressed: true })
  // Wait for the whole page: its connection to the core opens earlier.
  await eventually(async () => expect(await run('document.readyState')).not.toBe('loading'))
  return {
    desktop,
    window,
    run,
    async end() {
      await desktop.quit()
      exitSpy.mockRestore()
      removeFolder(folder)
    },
  }
}
