import { startScreen } from '../../scripts/screen.mjs'
import { findBrowser } from '../../src/shell/browser'

/** Before the tests that need a browser and a screen. What is missing is said in one sentence. */
export default async function setUp(): Promise<() => void> {
  try {
    findBrowser()
    return await startScreen()
  } catch (error) {
    console.error((error as Error).message)
    process.exit(1)
  }
}
