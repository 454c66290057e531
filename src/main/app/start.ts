import type { Desktop } from '../../shell/desktop'
import { connectPreviews } from '../assistant/design/live-previews'
import { previewBridge } from '../assistant/preview/preview-bridge'
import { logger } from '../base/log'
import { installation } from '../base/product'
import { beginAnswers, pushTo } from '../base/requests'
import { closeAll } from '../devices/control'
import { nudgePreviews } from '../devices/preview-nudges'
import { unwatchAll, watched } from '../devices/stream'
import { prune } from '../files/attachments'
import { registerChannels } from './channels'
import { applyIcon, createWindow, mainWindow, showWindow } from './main-window'
import { track } from './reporting/analytics'
import { confirmStarted } from './self-update/installed-versions'
import { createSiteClient } from './self-update/site-client'
import { initUpdater } from './self-update/updater'

/** What happens once the desktop is there, in this order. A second copy tidies up and leaves. */
export async function start(desktop: Desktop): Promise<void> {
  applyIcon()
  track('app_open')
  desktop.onModeChange(applyIcon)
  prune()
  if (!desktop.primary) return desktop.quit()

  const { updateKey } = installation ?? {}
  initUpdater(
    (snapshot) => pushTo(mainWindow(), 'updates:state', snapshot),
    updateKey === undefined ? null : (report) => createSiteClient(updateKey, report),
  )
  connectPreviews({ web: previewBridge, nudgeDevices: () => nudgePreviews(watched()) })
  registerChannels()
  // Started devices go on running; what shows and touches them ends with us.
  desktop.onBeforeQuit(() => {
    unwatchAll()
    closeAll()
  })
  beginAnswers()
  const show = () => void showWindow().catch((error) => logger.error('The window could not be shown:', error))
  desktop.onSecondCopy(show)
  await createWindow()
  if (installation) confirmStarted(installation.version)
}
