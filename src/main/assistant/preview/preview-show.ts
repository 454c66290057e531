import type { OverlayAvailability, PreviewOverlay, ShowOverlayResult } from '#shared/bridge'
import { clamp } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import type { GuestView } from '../../../shell/desktop'
import { tessly } from '../../service/client'
import { findAppByStoreId } from '../../stores/store-list'
import { loadTheme } from '../design/saved-theme'
import { createPageScript, findVisiblePreview, isDraftPreview, webPreviewShown } from './preview-bridge'
import { isShowWhat, previewShowLink, type SplashParams } from './preview-link'
import type { PreviewTarget } from './preview-shot'
import { findVisibleDevice } from './shown-device'
import { showOverlay } from './store-app.in-page'

/** Names of the overlays, for use in messages. The store's app normally shows each of them only once per shopper. */
export const SHOW_NAMES = {
  popup: 'pop-up banner',
  dropBanner: 'drop-in offer banner',
  splash: 'splash screen',
} satisfies Record<PreviewOverlay, string>

const MISSING = {
  popup:
    'This store has no pop-up banner yet (none is switched on), so there is nothing to show. Offer to make one: ask the merchant in one short message for the offer text, until when it runs and what it should open; never invent them.',
  dropBanner:
    'This store has no drop-in offer banner yet, so there is nothing to show. Offer to make one: ask the merchant in one short message for the offer text, until when it runs and what it should open; never invent them.',
  splash:
    'This app has no splash screen yet, so there is nothing to show. Offer to make one (a logo on the app colour, or a full-screen picture); it shows in the preview now and reaches customers with the next app build.',
} satisfies Record<PreviewOverlay, string>

interface CachedAvailability {
  loadedAt: number
  value: OverlayAvailability
  splash: SplashParams | null
}

const AVAIL_TTL_MS = 20_000
const SCRIPT_TIMEOUT_MS = 10_000
const MAX_REASON_LENGTH = 300

const availCache = new Map<string, CachedAvailability>()

/** Returns whether the store has a pop-up, a drop-in banner and a splash screen; null for each that is unknown. */
export async function previewAvailability(storeId: string, fresh = false): Promise<OverlayAvailability> {
  const cached = fresh ? undefined : getCachedAvailability(storeId)
  const { value } = cached ?? (await loadAvailability(storeId))
  return value
}

/** Shows a banner or the splash screen on the phone that the merchant is looking at, even if it was shown before. */
export async function showInPreview(storeId: string, overlay: PreviewOverlay): Promise<ShowOverlayResult> {
  if (!isShowWhat(overlay)) return toFailure('Unknown thing to show.')
  const cached = getCachedAvailability(storeId)
  // Check again if the overlay was missing a moment ago, since it may be new.
  const availability = cached && cached.value[overlay] !== false ? cached : await loadAvailability(storeId)
  if (availability.value[overlay] === false) return { ok: false, missing: true, reason: MISSING[overlay] }

  const splash = overlay === 'splash' ? availability.splash : null
  const preview = await findVisiblePreview(storeId)
  if (preview) return readShowAnswer(await showInPage(preview, storeId, overlay, splash), overlay)
  // The merchant is looking at another store.
  if (await webPreviewShown()) return readShowAnswer(null, overlay)
  const link = previewShowLink(storeId, overlay, splash)
  if (!link) return toFailure('No store is open.')
  const device = await findVisibleDevice(storeId)
  if (!device) return toFailure('No preview is open. Open the web preview or the iOS or Android tab first.')
  return device.openLink(link).then(
    () => ({ ok: true, where: device.target }),
    (error: Error) => toFailure(error.message, device.target),
  )
}

/** Returns which overlays a store has. Values are null if the design or the app could not be loaded. */
export function availabilityFrom(theme: StoreTheme | null, app: JsonRecord | null): OverlayAvailability {
  const dropBanner = recordOrEmpty(recordOrEmpty(theme?.design).header).dropBanner
  return {
    popup: theme && recordOrEmpty(theme.screens?.saleBanner).enabled === true,
    dropBanner: theme && isRecord(dropBanner) && dropBanner.enabled !== false && hasText(dropBanner.text),
    splash:
      app &&
      (hasText(app.splashScreenUrl) || (app.fullScreenSplashEnabled === true && hasText(app.fullScreenSplashUrl))),
  }
}

/** Returns the splash screen's settings; null if the app has no valid image for it. */
export function splashParamsFrom(app: JsonRecord | null): SplashParams | null {
  if (!app) return null
  const { fullScreenSplashEnabled, fullScreenSplashUrl, splashScreenUrl, fullScreenSplashMinDurationMs: ms } = app
  const color = stringOrEmpty(app.primaryColor).trim()
  const bg = /^#[0-9a-f]{3,8}$/i.test(color) ? { bg: color } : {}
  if (fullScreenSplashEnabled === true && isPictureUrl(fullScreenSplashUrl)) {
    const duration = typeof ms === 'number' ? { durationMs: clamp(ms, 500, 10_000) } : {}
    return { image: fullScreenSplashUrl, mode: 'full', ...bg, ...duration }
  }
  return isPictureUrl(splashScreenUrl) ? { image: splashScreenUrl, mode: 'logo', ...bg } : null
}

/** Converts the page's response into a result, with a readable reason if it failed. */
function readShowAnswer(response: unknown, overlay: PreviewOverlay): ShowOverlayResult {
  const name = SHOW_NAMES[overlay]
  if (response === 'old') {
    return toFailure(`This preview build cannot show the ${name} on request yet. It needs the Tessaly 2.0 app.`, 'web')
  }
  if (response === null || response === undefined) return toFailure('The web preview for this store is not open.')
  const { ok, reason } = recordOrEmpty(response)
  if (response === true || ok === true) return { ok: true, where: 'web' }
  const text = stringOrEmpty(reason).trim().slice(0, MAX_REASON_LENGTH)
  return toFailure(text || `The preview did not show the ${name}.`, 'web')
}

const toFailure = (reason: string, where?: PreviewTarget): ShowOverlayResult => ({
  ok: false,
  ...(where && { where }),
  reason,
})

const hasText = (value: unknown): boolean => stringOrEmpty(value).trim() !== ''

const isPictureUrl = (url: unknown): url is string =>
  typeof url === 'string' && url.length <= 2_000 && /^https:\/\/\S+$/i.test(url)

function getCachedAvailability(storeId: string): CachedAvailability | undefined {
  const entry = availCache.get(storeId)
  return entry && performance.now() - entry.loadedAt < AVAIL_TTL_MS ? entry : undefined
}

async function loadAvailability(storeId: string): Promise<CachedAvailability> {
  const unknown = () => null
  const [theme, apps] = await Promise.all([loadTheme(storeId).catch(unknown), tessly.get('/apps').catch(unknown)])
  const app = (apps && findAppByStoreId(storeId, apps)) ?? null
  const entry = { loadedAt: performance.now(), value: availabilityFrom(theme, app), splash: splashParamsFrom(app) }
  availCache.set(storeId, entry)
  return entry
}

/** Shows an overlay in the preview. Returns the page's response; null if the preview doesn't show the store's draft. */
async function showInPage(preview: GuestView, storeId: string, overlay: PreviewOverlay, splash: SplashParams | null) {
  if (!isDraftPreview(preview.url, storeId)) return null
  return preview
    .run(createPageScript(showOverlay, overlay, splash, storeId), { timeoutMs: SCRIPT_TIMEOUT_MS })
    .catch(() => ({ ok: false, reason: 'The preview page did not answer.' }))
}
