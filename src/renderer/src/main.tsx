import './appearance/first-fonts.css'
import './appearance/colours.css'
import './appearance/base.css'
import './appearance/languages.css'
import { createRoot } from 'react-dom/client'
import { ready } from '#i18n/translate'
import { App } from './app/app'
import { CrashScreen } from './app/crash-screen'
import { applyTheme, storedTheme } from './appearance/theme'
import { IS_MAC } from './computer'
import { ignoreKeysDuringComposition } from './controls/ime-composition'
import { ignoreDoubleClicks, ignoreKeyRepeats } from './controls/press-once'
import { enableFocusRestoration } from './controls/restore-focus'

// Apply the theme before the first paint, so the page doesn't flash in the wrong colours.
applyTheme(storedTheme())
document.documentElement.toggleAttribute('data-mac', IS_MAC)
enableFocusRestoration()
ignoreKeysDuringComposition()
ignoreKeyRepeats()
ignoreDoubleClicks()

void start()

async function start() {
  // In development, the page also runs in a plain browser, with a fake core.
  if (import.meta.env.DEV && !window.tessly) (await import('./fake-core/fake-tessly')).installFakeTessly()
  await Promise.all([ready, withTimeout(loadFonts())])
  const root = document.getElementById('root')
  if (!root) return
  createRoot(root).render(window.tesslyPage?.keepsCrashing ? <CrashScreen /> : <App />)
}

/** Loads the fonts, since text would shift if they loaded later. They are local, so this takes milliseconds. */
function loadFonts(): Promise<unknown> {
  const fonts = ['14px "Inter Variable"', '30px "Fraunces Variable"']
  return Promise.allSettled(fonts.map((font) => document.fonts.load(font)))
}

function withTimeout<Value>(promise: Promise<Value>): Promise<Value | undefined> {
  return Promise.race([promise, new Promise<undefined>((resolve) => setTimeout(resolve, 300))])
}
