import type { StoreSummary } from '#shared/account'
import {
  APP_IMAGE_RULES,
  APP_IMAGE_TYPES,
  type AppDetails,
  type AppImageType,
  type AppImageUploadResult,
} from '#shared/app-details'
import { clamp } from '#shared/designer/values'
import { isRecord, type JsonRecord, numberOr } from '#shared/records'
import type { Result } from '#shared/result'
import { getServiceWebsiteHost } from '#shared/settings'
import { describeError } from '../base/describe-error'
import { settings } from '../base/settings'
import { prepareImage } from '../files/image-uploads'
import { isLocalServiceUrl } from '../files/public-addresses'
import { tessly } from '../service/client'
import { requestChange, sendAndVerify } from '../service/send-and-verify'
import { toResult } from '../service/to-result'
import { uploadStoreImage } from '../service/uploads'
import { myStores, resolveEditableStore, resolveStore } from './access'
import { findAppByStoreId } from './store-list'

/** An error whose message is shown to the merchant as it is. */
class AppDetailsError extends Error {
  override name = 'AppDetailsError'
}

/** Icons are scaled down to this many pixels, but never enlarged. */
const ICON_EDGE = 1_024
const MAX_SPLASH_MS = 15_000
const MAX_NAME_LENGTH = 30

/** Returns the details of the store's app; null if the store has no app. */
export function getAppDetails(storeId: string): Promise<Result<AppDetails | null>> {
  return toAppResult(async () => {
    const store = await resolveStore(storeId, myStores)
    const appId = await findAppId(store)
    if (!appId) return null
    const [app, build] = await Promise.all([
      readApp(appId),
      // Continue if the build can't be loaded, because the other details are still useful.
      latestBuild(appId).catch(() => null),
    ])
    return appDetailsFrom(appId, app, build, store.role !== 'VIEWER')
  })
}

/** Sets one of the app's images from an attachment. Splash images can also be set from a URL. */
export async function setAppImage(
  storeId: string,
  type: string,
  source: { url: string } | { attachmentId: string },
  { signal }: { signal?: AbortSignal } = {},
): Promise<AppImageUploadResult> {
  assertImageType(type)
  const appId = await editable(storeId)
  const { square } = APP_IMAGE_RULES[type]

  if ('url' in source) {
    if (square) {
      throw new AppDetailsError('A url works only for splashScreen and fullScreenSplash; icons need an attached file.')
    }
    if (!/^https:\/\/\S+$/i.test(source.url) && !isLocalServiceUrl(source.url)) {
      throw new AppDetailsError('url must be an https address.')
    }
    await saveImageUrl(appId, type, source.url, signal)
    return {}
  }

  const image = await prepareImage(source.attachmentId, square ? { square, edge: ICON_EDGE } : {})
  const url = await uploadStoreImage(storeId, image.data, image.mime, { signal })
  await saveImageUrl(appId, type, url, signal)
  const { width, height, cropped } = image
  const result = { size: `${width}×${height}`, cropped }
  return square && width < ICON_EDGE ? { ...result, small: width } : result
}

async function saveImageUrl(appId: string, type: AppImageType, url: string, signal?: AbortSignal): Promise<void> {
  signal?.throwIfAborted()
  await sendAndVerify(
    () => requestChange('POST', '/uploads/confirm', { appId, assetType: type, url }),
    async () => ((await readApp(appId))[`${type}Url`] === url ? {} : null),
  )
}

export function setAppImageFromFile(
  storeId: string,
  type: string,
  attachmentId: string,
): Promise<Result<AppImageUploadResult>> {
  return toAppResult(() => setAppImage(storeId, type, { attachmentId }))
}

export function removeAppImage(storeId: string, type: string): Promise<Result<null>> {
  return toAppResult(async () => {
    assertImageType(type)
    const appId = await editable(storeId)
    await requestChange('DELETE', `/uploads/${encodeURIComponent(appId)}/${type}`)
    return null
  })
}

/** Saves the settings in `change`: the app's name, colour and splash screen. Saves nothing if one is invalid. */
export function updateAppSettings(storeId: string, change: JsonRecord): Promise<Result<null>> {
  return toAppResult(async () => {
    const appId = await editable(storeId)
    const appSettings = parseAppSettings(change)
    if (Object.keys(appSettings).length > 0) await requestChange('PATCH', getAppApiPath(appId), appSettings)
    return null
  })
}

function parseAppSettings(change: JsonRecord): JsonRecord {
  const appSettings: JsonRecord = {}
  if (typeof change.appName === 'string') {
    const name = change.appName.trim()
    if (!name || name.length > MAX_NAME_LENGTH) throw new AppDetailsError('The app name must be 1 to 30 characters.')
    appSettings.appName = name
  }
  if (typeof change.primaryColor === 'string') {
    if (!/^#[0-9a-f]{6}$/i.test(change.primaryColor)) throw new AppDetailsError('The colour must look like #1a2b3c.')
    appSettings.primaryColor = change.primaryColor
  }
  if (typeof change.fullScreenSplashEnabled === 'boolean') {
    appSettings.fullScreenSplashEnabled = change.fullScreenSplashEnabled
  }
  // Null is a valid value: the app's default duration.
  if ('fullScreenSplashMinDurationMs' in change) {
    appSettings.fullScreenSplashMinDurationMs = clampSplashMs(change.fullScreenSplashMinDurationMs)
  }
  return appSettings
}

function clampSplashMs(value: unknown): number | null {
  if (value === null || value === undefined || value === '') return null
  const ms = Math.round(Number(value))
  return Number.isFinite(ms) ? clamp(ms, 0, MAX_SPLASH_MS) : null
}

function appDetailsFrom(appId: string, app: JsonRecord, build: JsonRecord | null, canEdit: boolean): AppDetails {
  return {
    appId,
    appName: nonBlankOrNull(app.appName) ?? '',
    iosBundleIdentifier: nonBlankOrNull(app.iosBundleIdentifier),
    androidPackageName: nonBlankOrNull(app.androidPackageName),
    primaryColor: nonBlankOrNull(app.primaryColor),
    supportsTablet: typeof app.supportsTablet === 'boolean' ? app.supportsTablet : null,
    fullScreenSplashEnabled: app.fullScreenSplashEnabled === true,
    fullScreenSplashMinDurationMs: numberOr(app.fullScreenSplashMinDurationMs, null),
    // The service returns the URL of `appIcon` as `appIconUrl`, and so on.
    images: Object.fromEntries(
      APP_IMAGE_TYPES.map((type) => [type, nonBlankOrNull(app[`${type}Url`])]),
    ) as AppDetails['images'],
    language: nonBlankOrNull(build?.appLanguage),
    hasBuild: build !== null,
    canEdit,
  }
}

/** Returns the id of the store's app. Throws if there is none, or if the merchant may only view the store. */
async function editable(storeId: string): Promise<string> {
  const appId = await findAppId(await resolveEditableStore(storeId, myStores))
  if (appId) return appId
  throw new AppDetailsError(
    `This store has no app yet. Create it on ${getServiceWebsiteHost(settings)} first (Dashboard › Builds).`,
  )
}

async function findAppId(store: StoreSummary): Promise<string | null> {
  const app = findAppByStoreId(store.id, await tessly.get('/apps'))
  return app ? String(app.id) : null
}

async function readApp(appId: string): Promise<JsonRecord> {
  const app = await tessly.get(getAppApiPath(appId))
  return isRecord(app.data) ? app.data : app
}

async function latestBuild(appId: string): Promise<JsonRecord | null> {
  const { data } = await tessly.get(`/builds?${new URLSearchParams({ appId, status: 'SUCCESS', limit: '1' })}`)
  const list = isRecord(data) ? data.builds : data
  return Array.isArray(list) && isRecord(list[0]) ? list[0] : null
}

function assertImageType(type: string): asserts type is AppImageType {
  if (!(APP_IMAGE_TYPES as string[]).includes(type)) throw new AppDetailsError('Unknown picture.')
}

/** Returns the start of an app's API paths, such as `/apps/7`. */
export const getAppApiPath = (appId: string) => `/apps/${encodeURIComponent(appId)}`

const nonBlankOrNull = (value: unknown) => (typeof value === 'string' && value.trim() ? value : null)

/** Like `toResult`, but never adds "Tessaly said:". */
const toAppResult = <T>(task: () => Promise<T>) => toResult(task, describeError)
