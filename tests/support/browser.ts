import { findBrowser } from '../../src/shell/browser'
import { isSnapBrowser } from '../../src/shell/profile'

/**
 * Runs before the tests that need a browser. Exits with an error message if there is no browser, or only a snap, which
 * can't access the tests' folders.
 */
export default function setUp(): void {
  try {
    if (isSnapBrowser(findBrowser()))
      throw new Error("The tests can't use a browser that is installed as a snap. Install Google Chrome, for example.")
  } catch (error) {
    console.error((error as Error).message)
    process.exit(1)
  }
}
