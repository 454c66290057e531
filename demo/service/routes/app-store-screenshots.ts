/*
 * Lists, adds and removes the screenshots that are stored with an app's Apple account data. An
 * upload arrives as a data URL in JSON, is measured from its real bytes, stored as a file and then
 * recorded in the list. The handlers change that list in place and must call `accounts.save`
 * afterwards. No timer runs for the processing state: it is worked out from `sentAt` whenever a
 * screenshot is formatted.
 */
import { randomUUID } from 'node:crypto'
import sharp from 'sharp'
import { HttpError } from '../http-error'
import type { Screenshot } from '../releases/platform-accounts'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

const PROCESSING_MS = 15_000
const MAX_SCREENSHOTS = 10
const MAX_BYTES = 20_000_000
/**
 * Captures the MIME type and the Base64 text. A data URL with another type or with extra
 * parameters doesn't match.
 */
const IMAGE_DATA_URL = /^data:(image\/(?:png|jpeg));base64,([A-Za-z\d+/]+=*)$/

/** Sizes of screenshots from Apple's large iPhones in portrait orientation, in pixels. */
const SIZES = ['1284 × 2778', '1290 × 2796', '1320 × 2868']

/** API routes for the screenshots in the app's App Store listing. */
export function appStoreScreenshotRoutes({ accountsOf, apps, files, now }: Service): Route[] {
  // Returns the stored array itself, since the handlers below use push and splice on it and then
  // save the accounts.
  const getScreenshots = (accounts: ReturnType<typeof accountsOf>) => {
    if (accounts.value.apple.record) return accounts.value.apple.screenshots
    throw new HttpError(409, 'Apple has no record of this app yet.', 'APP_RECORD_MISSING')
  }
  const getEditableAccounts = ({ account, params }: RouteRequest) => accountsOf(apps.change(account, params.appId))

  /** Adds the state to a screenshot. Apple takes a moment to accept or reject it, and until then the state is null. */
  const formatScreenshot = ({ isSeeThrough, sentAt, ...screenshot }: Screenshot) => {
    // A picture sent 14 seconds ago still has the state null; from 15 seconds on, its transparency
    // decides the result.
    const isProcessing = now() - Date.parse(sentAt) < PROCESSING_MS
    const result = isSeeThrough ? 'FAILED' : 'COMPLETE'
    return { ...screenshot, state: isProcessing ? null : result }
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/appstore-screenshots',
      run: ({ account, params }) => ({
        data: { screenshots: getScreenshots(accountsOf(apps.open(account, params.appId))).map(formatScreenshot) },
      }),
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/appstore-screenshots',
      run: async (call) => {
        const accounts = getEditableAccounts(call)
        const screenshots = getScreenshots(accounts)
        // Without a match, the defaults leave an empty buffer. Sharp can't read that, so the
        // request ends in the INVALID_PICTURE error below.
        const [, type = '', data = ''] = IMAGE_DATA_URL.exec(String(call.json.data)) ?? []
        const bytes = Buffer.from(data, 'base64')
        const metadata = await sharp(bytes)
          .metadata()
          .catch(() => null)
        if (!metadata) throw new HttpError(400, 'Apple takes PNG and JPEG pictures only.', 'INVALID_PICTURE')
        // Width comes first, in the same notation as in SIZES. A picture of 1290 × 2796 passes,
        // but the same picture turned to landscape gives 2796 × 1290 and is refused.
        const size = `${metadata.width} × ${metadata.height}`
        if (!SIZES.includes(size)) {
          throw new HttpError(400, `Apple takes no picture of ${size}: it wants ${SIZES.join(' or ')}.`, 'INVALID_SIZE')
        }
        // Checked before the file is saved, so a refused eleventh picture leaves no file behind.
        if (screenshots.length >= MAX_SCREENSHOTS) {
          throw new HttpError(409, `Apple shows ${MAX_SCREENSHOTS} at most. Remove one first.`, 'TOO_MANY')
        }
        const screenshot: Screenshot = {
          id: randomUUID(),
          fileName: String(call.json.fileName ?? ''),
          displayType: 'APP_IPHONE_67',
          url: files.save(bytes, type, MAX_BYTES),
          sentAt: new Date(now()).toISOString(),
          isSeeThrough: metadata.hasAlpha === true,
        }
        screenshots.push(screenshot)
        accounts.save()
        return { data: formatScreenshot(screenshot) }
      },
    },
    {
      method: 'DELETE',
      path: '/api/apps/:appId/appstore-screenshots/:screenshotId',
      run: (call) => {
        const accounts = getEditableAccounts(call)
        const screenshots = getScreenshots(accounts)
        const screenshot = screenshots.find(({ id }) => id === call.params.screenshotId)
        if (!screenshot) throw new HttpError(404, 'This picture is already gone.', 'SCREENSHOT_NOT_FOUND')
        screenshots.splice(screenshots.indexOf(screenshot), 1)
        files.remove(screenshot.url)
        accounts.save()
      },
    },
  ]
}
