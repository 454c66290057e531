import { setStoredValue } from '../storage'
import { sendWindowEvent } from '../window-events'

/** The `localStorage` key for the section that was last open on the Build page. */
export const BUILD_TAB_KEY = 'tsl_ai_build_tab'

/** Opens the Build page at its list of builds, even if another section was last open there. */
export function openBuildList(): void {
  setStoredValue(BUILD_TAB_KEY, 'builds')
  sendWindowEvent('tsl-open-builds')
}
