import { useState } from 'react'
import { t, useLanguage } from '#i18n/translate'
import type { ShotRun } from '#shared/screenshots'
import { Button, Notice, useConfirm } from '#window/controls'
import { catchAsFailure } from '#window/data'
import { getAppStoreScreenshotSet, getAppStoreScreenshots } from '../../../screenshots/app-store-set'
import { useShotRuns } from '../../../screenshots/shot-runs'
import { useCurrentStoreId } from '../../../stores/store-context'
import { formatDateTime } from '../../../times'
import { countFreeScreenshotSlots, isLargeIphoneScreenshot, type ListingScreenshot } from './listing-pictures'

interface ScreenshotSetOfferProps {
  /** Screenshots that are already in the App Store listing. */
  present: readonly ListingScreenshot[]
  isBusy: boolean
  /** Called with the new screenshots, and the old ones to replace. */
  onFiles: (files: File[], replaced: ListingScreenshot[]) => Promise<void>
}

/** Offers to upload the set from the Screenshots page, until Apple has all of its screenshots. */
export function ScreenshotSetOffer({ present, isBusy, onFiles }: ScreenshotSetOfferProps) {
  const [currentStoreId] = useCurrentStoreId()
  const language = useLanguage()
  const screenshotSet = getAppStoreScreenshotSet(useShotRuns(currentStoreId).value ?? [])
  const pictures = screenshotSet ? getAppStoreScreenshots(screenshotSet) : []
  const missing = pictures.filter(({ name }) => !present.some(({ fileName }) => fileName === name))
  const { confirm, dialog } = useConfirm()
  const [isLoading, setLoading] = useState(false)
  const [error, setError] = useState<string | null>(null)
  if (!screenshotSet || missing.length === 0) return null

  /** Returns the old screenshots to replace: none if there is enough room, null if the merchant declines. */
  async function getPicturesToReplace(): Promise<ListingScreenshot[] | null> {
    if (missing.length <= countFreeScreenshotSlots(present)) return []
    const isInSet = ({ fileName }: ListingScreenshot) => pictures.some(({ name }) => name === fileName)
    const oldPictures = present.filter((picture) => isLargeIphoneScreenshot(picture) && !isInSet(picture))
    const question = t(
      'Replace the {n} existing screenshots? Apple allows up to 10, and there isn’t room for this set as well.',
      { n: oldPictures.length },
    )
    return (await confirm(question, { isDanger: true })) ? oldPictures : null
  }

  async function uploadSet({ storeId, id }: ShotRun) {
    const replaced = await getPicturesToReplace()
    if (!replaced) return
    setLoading(true)
    setError(null)
    const files: File[] = []
    for (const { file, name } of missing) {
      const result = await catchAsFailure(window.tessly.screenshots.picture(storeId, id, file.file))
      if (!result.ok) setError(result.error)
      else files.push(new File([new Uint8Array(result.value)], name, { type: 'image/jpeg' }))
    }
    if (files.length === missing.length) await onFiles(files, replaced)
    setLoading(false)
  }

  return (
    <Notice
      tone={error === null ? 'info' : 'error'}
      action={
        <Button size="small" busy={isLoading} disabled={isBusy} onClick={() => uploadSet(screenshotSet)}>
          {t('Upload this set')}
        </Button>
      }
    >
      {error ??
        t('Your screenshots from {date} are ready for the App Store.', {
          date: formatDateTime(screenshotSet.createdAt, language),
        })}
      {dialog}
    </Notice>
  )
}
