import { setTimeout as wait } from 'node:timers/promises'
import type { HiddenPage } from '../../shell/desktop'
import { scriptOf } from '../assistant/preview/preview-bridge'
import type { PageIds } from '../assistant/preview/preview-link'
import { openPage } from '../assistant/preview/store-app.in-page'
import { desktop } from '../base/desktop'
import { openPicture, type Picture } from '../files/pictures'
import { canOpenPages, hasSettled, standsStill } from './settled.in-page'
import type { PlanRow, ShotDevice } from './spec'

const LOAD_MS = 45_000
const ANSWER_MS = 5_000
const CHECK_MS = 500
const READY_CHECKS = 80
const SETTLE_CHECKS = 16
const STILL_CHECKS = 4
/** For the move to another page, and for what still fades in when everything has loaded. */
const MOVE_MS = 1_800
const REST_MS = 900

const NOT_LOADED =
  'The app preview did not load. Check your internet connection and that the store is connected, then try again.'

/** The store's app on one phone, out of sight. */
export interface PreviewCapturer {
  capture(page: PlanRow['page'], ids?: PageIds): Promise<Picture>
  close(): Promise<void>
}

/** The signal closes the app at once. */
export async function openPreview(url: string, { view }: ShotDevice, signal?: AbortSignal): Promise<PreviewCapturer> {
  let page: HiddenPage | undefined
  try {
    page = await desktop().openHiddenPage({ ...view, mobile: true, source: { url }, loadMs: LOAD_MS, signal })
    const isReady = await asked(page, canOpenPages, { checks: READY_CHECKS, ifFailed: false, signal })
    if (!isReady) throw new Error('The app can’t be steered.')
  } catch {
    await page?.close()
    signal?.throwIfAborted()
    throw new Error(NOT_LOADED)
  }
  const app = page
  return {
    async capture(name, ids) {
      // Older builds of the app go there without saying so.
      await app.run(scriptOf(openPage, name, ids), { timeoutMs: ANSWER_MS }).catch(() => {})
      await wait(MOVE_MS, undefined, { signal })
      // A page that is never done is taken as it is.
      await asked(app, hasSettled, { checks: SETTLE_CHECKS, ifFailed: true, signal })
      await wait(REST_MS, undefined, { signal })
      await asked(app, standsStill, { checks: STILL_CHECKS, ifFailed: true, signal })
      return picturePage(app, signal)
    },
    close: app.close,
  }
}

/** What a hidden page shows, pixel by pixel. */
export async function picturePage(page: HiddenPage, signal?: AbortSignal): Promise<Picture> {
  const bytes = await page.capture().catch(() => null)
  signal?.throwIfAborted()
  const picture = bytes && (await openPicture(bytes))
  if (!picture) throw new Error('The screenshot did not answer')
  return picture
}

/** Asks again and again until the page says yes; false when it never did. */
async function asked(
  page: HiddenPage,
  question: () => boolean | Promise<boolean>,
  { checks, ifFailed, signal }: { checks: number; ifFailed: boolean; signal?: AbortSignal },
): Promise<boolean> {
  for (let check = 1; ; check += 1) {
    const answer = await page.run(scriptOf(question), { timeoutMs: ANSWER_MS }).catch(() => ifFailed)
    if (answer || check === checks) return answer === true
    await wait(CHECK_MS, undefined, { signal })
  }
}
