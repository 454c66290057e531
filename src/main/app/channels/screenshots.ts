import { SCREENSHOT_DEVICES, SCREENSHOT_STYLES } from '#shared/screenshots'
import { handle, sendEventTo } from '../../base/requests'
import { listRuns, removeRun, thumbnail } from '../../screenshots/history'
import { generateScreenshots } from '../../screenshots/run'
import { addToMedia, saveScreenshotAs, saveZip } from '../../screenshots/save'
import { toFailure, toResult } from '../../service/to-result'
import { createChoiceParser, parseString } from '../arguments'
import { getMainWindow } from '../main-window'

/** Creates the handlers for app store screenshots. */
export function createScreenshotHandlers() {
  return [
    handle('screenshots:list', [parseString], listRuns),
    handle('screenshots:generate', [parseString], (storeId) =>
      toResult(() =>
        generateScreenshots(storeId, (progress) => sendEventTo(getMainWindow(), 'screenshots:progress', progress)),
      ),
    ),
    handle('screenshots:remove', [parseString, parseString], (storeId, runId) =>
      toResult(async () => {
        await removeRun(storeId, runId)
        return null
      }),
    ),
    handle('screenshots:thumbnail', [parseString, parseString, parseString], thumbnail),
    handle('screenshots:saveFile', [parseString, parseString, parseString], (...screenshot) =>
      toResult(() => saveScreenshotAs(...screenshot)),
    ),
    handle(
      'screenshots:saveZip',
      [
        parseString,
        parseString,
        createChoiceParser('all', ...SCREENSHOT_DEVICES),
        createChoiceParser('all', ...SCREENSHOT_STYLES),
      ],
      (...pictures) => toResult(() => saveZip(...pictures)),
    ),
    handle('screenshots:addToMedia', [parseString, parseString, parseString], (...screenshot) =>
      addToMedia(...screenshot).catch(toFailure),
    ),
  ]
}
