import { findBrowser } from '../../src/shell/browser'

/** Before the tests that need a browser. A missing one is said in one sentence. */
export default function setUp(): void {
  try {
    findBrowser()
  } catch (error) {
    console.error((error as Error).message)
    process.exit(1)
  }
}
