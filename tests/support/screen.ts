import { afterAll } from 'vitest'
import { startScreen } from '../../scripts/screen.mjs'

// Each file of tests has a screen of its own, so that they run side by side: on one screen only one window has the focus.
afterAll(await startScreen({ own: true }))
