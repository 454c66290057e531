import { SHOT_DEVICES, SHOT_STYLES } from '#shared/screenshots'
import { handle, handleWithCaller, sendEventTo } from '../../base/requests'
import { createScreenshotThumbnail, listRuns, readScreenshot, removeRun } from '../../screenshots/history'
import { currentScreenshotStep, generateScreenshots } from '../../screenshots/run'
import { addToMedia, saveScreenshotAs, saveZip } from '../../screenshots/save'
import { toFailure, toResult } from '../../service/to-result'
import { choice, text } from '../arguments'
import { mainWindow } from '../main-window'

/** Creates the handlers for app store screenshots. */
export function screenshotHandlers() {
  return [
    handleWithCaller('screenshots:list', [text], (caller, storeId) => {
      // Send the current step at once, in case the page was opened during a run.
      const step = currentScreenshotStep(storeId)
      if (step) sendEventTo(caller, 'screenshots:progress', step)
      return listRuns(storeId)
    }),
    handle('screenshots:generate', [text], (storeId) =>
      toResult(() =>
        generateScreenshots(storeId, {
          onProgress: (progress) => sendEventTo(mainWindow(), 'screenshots:progress', progress),
        }),
      ),
    ),
    handle('screenshots:remove', [text, text], (storeId, runId) =>
      toResult(async () => {
        await removeRun(storeId, runId)
        return null
      }),
    ),
    handle('screenshots:thumbnail', [text, text, text], createScreenshotThumbnail),
    handle('screenshots:picture', [text, text, text], (...screenshot) => toResult(() => readScreenshot(...screenshot))),
    handle('screenshots:saveFile', [text, text, text], (...screenshot) =>
      toResult(() => saveScreenshotAs(...screenshot)),
    ),
    handle(
      'screenshots:saveZip',
      [text, text, choice('all', ...SHOT_DEVICES), choice('all', ...SHOT_STYLES)],
      (...pictures) => toResult(() => saveZip(...pictures)),
    ),
    handle('screenshots:addToMedia', [text, text, text], (...screenshot) => addToMedia(...screenshot).catch(toFailure)),
  ]
}
