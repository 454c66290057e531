import '@fontsource-variable/fraunces/opsz.css'
import '@fontsource-variable/fraunces/opsz-italic.css'
import '@fontsource-variable/inter/opsz.css'
import './theme/colours.css'
import './theme/base.css'
import { createRoot } from 'react-dom/client'
import { App } from './app/app'
import { ready } from './i18n/translate'
import { applyTheme, storedTheme } from './theme/theme'

applyTheme(storedTheme())

void start()

async function start() {
  // A page opened in a plain browser has no core behind it.
  if (import.meta.env.DEV && !window.tessly) (await import('./testing/fake-tessly')).installFakeTessly()
  await ready
  const root = document.getElementById('root')
  if (root) createRoot(root).render(<App />)
}
