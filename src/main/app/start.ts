import type { Desktop } from '../../shell/desktop'
import { registerChannels } from './channels'
import { setDesktop } from './desktop'
import { logger } from './log'
import { applyIcon, createWindow, showWindow } from './main-window'

/** What happens once the desktop is there, in this order. A second copy tidies up and leaves. */
export async function start(desktop: Desktop): Promise<void> {
  setDesktop(desktop)
  applyIcon()
  desktop.onModeChange(applyIcon)
  if (!desktop.primary) return desktop.quit()

  // The channels come before the window, so that its page never asks for one that is not there yet.
  registerChannels()
  const show = () => void showWindow().catch((error) => logger.error('The window could not be shown:', error))
  desktop.onSecondCopy(show)
  await createWindow()
}
