import { success } from '../../../shared/result'
import { desktop } from '../../base/desktop'
import { logsPath } from '../../base/log'
import { handle } from '../../base/requests'
import { appInfo, saveDiagnostics } from '../app-info'
import { isOn } from '../arguments'
import { setAnalytics, track } from '../reporting/analytics'
import { setCrashReports } from '../reporting/crash-reports'
import { checkForUpdates, downloadNow, installNow, setAutoUpdate, setChannel, updates } from '../self-update/updater'

export function registerApp(): void {
  handle('app', 'info', appInfo)
  handle('app', 'setCrashReports', (on) => {
    setCrashReports(isOn(on))
    return appInfo()
  })
  handle('app', 'setAnalytics', (on) => {
    setAnalytics(isOn(on))
    return appInfo()
  })
  handle('app', 'track', (name, params) => track(name, params))
  handle('app', 'saveDiagnostics', async () => success(await saveDiagnostics()))
  handle('app', 'openLogs', async () => {
    await desktop().showInFolder(logsPath())
  })
  handle('app', 'openExternal', async (url) => {
    if (typeof url === 'string' && /^https?:\/\//i.test(url)) await desktop().openExternal(url)
  })

  handle('updates', 'state', updates)
  handle('updates', 'check', checkForUpdates)
  handle('updates', 'install', installNow)
  handle('updates', 'download', downloadNow)
  handle('updates', 'setAuto', (on) => setAutoUpdate(isOn(on)))
  handle('updates', 'setChannel', (channel) => setChannel(channel === 'beta' ? 'beta' : 'latest'))
}
