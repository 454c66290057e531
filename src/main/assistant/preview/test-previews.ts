import sharp from 'sharp'
import type { AppWindow, DesktopShell, GuestView } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'

const SCREEN = { width: 390, height: 844 }
const APP_TEXT = 'Enough words that the page counts as drawn by now.'

interface FakePreview {
  url: string
  /** The preview's size in the window; null while it is hidden. */
  size?: { width: number; height: number } | null
  /** What the app provides on `window` besides `__tslGoTo`, which every build has. */
  hooks?: object
  /** The page's visible text. */
  text?: string
  /** Handles the scripts instead of running them in the fake page. */
  run?: (script: string) => unknown
}

/**
 * Installs fake web previews in the only open window. By default, scripts run in a fake page that has only the app's
 * hooks.
 */
export async function installFakePreviews(...previews: FakePreview[]) {
  const picture = await sharp({ create: { ...SCREEN, channels: 3, background: '#fff' } })
    .png()
    .toBuffer()
  /** The calls to each preview, in order. */
  const calls: string[] = []
  const guests = previews.map(({ url, size = SCREEN, hooks, text = APP_TEXT, run }) => {
    const name = new URL(url).search.replace(/^\?store_id=/, '')
    const page = {
      __tslGoTo: (...args: unknown[]) =>
        calls.push([name, 'opens', ...args.map((part) => JSON.stringify(part))].join(' ')),
      ...hooks,
    }
    const document = {
      readyState: 'complete',
      body: { innerText: text },
      images: [],
    }
    return {
      url,
      run: async (script: string) =>
        run ? run(script) : new Function('window', 'document', `return ${script}`)(page, document),
      getBounds: async () => size,
      async capture() {
        calls.push(`${name} captured`)
        return picture
      },
      reload: async () => void calls.push(`${name} reloads`),
    } as unknown as GuestView
  })
  setDesktop({
    windows: () => [{ closed: false, guests: () => guests, push() {} } as unknown as AppWindow],
  } as DesktopShell)
  return calls
}
