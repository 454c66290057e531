import '@fontsource-variable/fraunces/opsz.css'
import '@fontsource-variable/fraunces/opsz-italic.css'
import '@fontsource-variable/inter/opsz.css'
import './theme/colours.css'
import './theme/base.css'
import { createRoot } from 'react-dom/client'
import { App } from './app/app'
import { ready } from './i18n/translate'
import { isMac } from './platform'
import { applyTheme, storedTheme } from './theme/theme'

// Before anything is painted: the page must not be seen in the other colours.
applyTheme(storedTheme())
document.documentElement.toggleAttribute('data-mac', isMac)

void start()

async function start() {
  // A page opened in a plain browser has no core behind it.
  if (import.meta.env.DEV && !window.tessly) (await import('./testing/fake-tessly')).installFakeTessly()
  await Promise.all([ready, fontsReady()])
  const root = document.getElementById('root')
  if (root) createRoot(root).render(<App />)
}

/** Texts drawn before their typeface is in would jump. The files lie beside the page, so this takes a few milliseconds. */
function fontsReady(): Promise<unknown> {
  const faces = ['14px "Inter Variable"', '30px "Fraunces Variable"'].map((face) => document.fonts.load(face))
  const patience = new Promise((resolve) => setTimeout(resolve, 300))
  return Promise.race([Promise.allSettled(faces), patience])
}
