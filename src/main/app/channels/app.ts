import { desktop } from '../../base/desktop'
import { logsPath } from '../../base/log'
import { handle } from '../../base/requests'
import { toResult } from '../../service/to-result'
import { appInfo, saveDiagnostics } from '../app-info'
import { acceptUnvalidated, createChoiceParser, isTrue, parseString } from '../arguments'
import { setAnalytics, track } from '../reporting/analytics'
import { setCrashReports } from '../reporting/crash-reports'
import { checkForUpdates, downloadNow, installNow, setAutoUpdate, setChannel, updates } from '../self-update/updater'

/** Creates the handlers for privacy settings, diagnostics and updates of this application. */
export function createAppHandlers() {
  return [
    handle('app:info', [], appInfo),
    handle('app:setCrashReports', [isTrue], (on) => {
      setCrashReports(on)
      return appInfo()
    }),
    handle('app:setAnalytics', [isTrue], (on) => {
      setAnalytics(on)
      return appInfo()
    }),
    handle('app:track', [parseString, acceptUnvalidated], track),
    handle('app:saveDiagnostics', [], () => toResult(saveDiagnostics)),
    handle('app:openLogs', [], async () => {
      await desktop().showInFolder(logsPath())
    }),
    handle('app:openExternal', [parseString], async (url) => {
      if (/^https?:\/\//i.test(url)) await desktop().openExternal(url)
    }),

    handle('updates:state', [], updates),
    handle('updates:check', [], checkForUpdates),
    handle('updates:install', [], installNow),
    handle('updates:download', [], downloadNow),
    handle('updates:setAuto', [isTrue], setAutoUpdate),
    handle('updates:setChannel', [createChoiceParser('latest', 'beta')], setChannel),
  ]
}
