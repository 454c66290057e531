import { useState } from 'react'
import { message, t, useLanguage } from '#i18n/translate'
import type { MediaItem } from '#shared/media'
import { failure, type Result, success } from '#shared/result'
import { formatBytes } from '#shared/sizes'
import { Badge, Button, Dialog, DotSeparatedList, RenameForm } from '#window/controls'
import { catchAsFailure } from '#window/data'
import type { ShowActionResult } from '../../screenshots/async-button'
import { formatDateTime } from '../../times'
import { deletePicture, reloadDownloadedPictures, renamePicture } from './library'
import styles from './media.module.css'
import { mediaKindLabel, mediaSourceLabel } from './media-labels'
import { Thumb } from './thumb'

interface PictureTileProps {
  storeId: string
  item: MediaItem
  canWrite: boolean
  isRenaming: boolean
  onRenaming: (isOn: boolean) => void
  showResult: ShowActionResult
}

/** A picture in the Media library, with buttons to download, rename and delete it. */
export function PictureTile({ storeId, item, canWrite, isRenaming, onRenaming, showResult }: PictureTileProps) {
  const { name, url, kind, source } = item
  const [isBusy, setBusy] = useState(false)
  const [isConfirmingDeletion, setConfirmingDeletion] = useState(false)

  async function run<Value>(request: Promise<Result<Value>>): Promise<Result<Value>> {
    setBusy(true)
    showResult(null)
    const response = await catchAsFailure(request)
    setBusy(false)
    if (!response.ok) showResult(response)
    return response
  }

  async function download() {
    const response = await run(window.tessly.media.download(storeId, item.id))
    // The value is null if the merchant cancels.
    if (!response.ok || response.value === null) return
    showResult(success(message('Saved “{name}” to your computer.', { name })))
    await reloadDownloadedPictures()
  }

  async function copyLink() {
    const isCopied = await window.tessly.media.copyLink(url)
    showResult(isCopied ? success(message('Link copied.')) : failure(t('Could not copy the link.')))
  }

  async function rename(newName: string) {
    const response = await run(renamePicture(storeId, item, newName))
    if (response.ok) onRenaming(false)
  }

  async function remove() {
    const response = await run(deletePicture(storeId, item))
    setConfirmingDeletion(false)
    if (response.ok) showResult(success(message('Deleted “{name}” from the Media library.', { name })))
  }

  return (
    <li>
      <Thumb storeId={storeId} item={item} />
      <div className={styles.words}>
        {isRenaming ? (
          <RenameForm name={name} isBusy={isBusy} isCompact onSend={rename} onClose={() => onRenaming(false)} />
        ) : (
          <strong title={name}>
            <bdi>{name}</bdi>
          </strong>
        )}
        <p className={styles.kind}>
          <Badge tone={source === 'ai' ? 'brand' : 'plain'}>{mediaSourceLabel(source)}</Badge>
          {mediaKindLabel(kind)}
        </p>
        <PictureFacts item={item} />
        <div className={styles.actions}>
          <Button variant="link" size="small" disabled={isBusy} onClick={download}>
            {t('Download')}
          </Button>
          <Button variant="link" size="small" onClick={copyLink}>
            {t('Copy link')}
          </Button>
          {canWrite && (
            <>
              <Button variant="link" size="small" disabled={isBusy} onClick={() => onRenaming(true)}>
                {t('Rename')}
              </Button>
              <Button
                variant="link"
                size="small"
                className={styles.delete}
                disabled={isBusy}
                onClick={() => setConfirmingDeletion(true)}
              >
                {t('Delete')}
              </Button>
            </>
          )}
        </div>
      </div>
      {isConfirmingDeletion && (
        <Dialog
          title={t('Delete this picture?')}
          yes={isBusy ? t('Deleting…') : t('Delete')}
          isDanger
          isBusy={isBusy}
          onYes={remove}
          onNo={() => setConfirmingDeletion(false)}
        >
          <p>
            {t('“{name}” is removed from the Media library. Sections of your app that use it may lose the picture.', {
              name,
            })}
          </p>
        </Dialog>
      )}
    </li>
  )
}

/** The dimensions, file size and date of a picture. Unknown values are left out. */
function PictureFacts({ item: { width, height, bytes, createdAt } }: { item: MediaItem }) {
  const language = useLanguage()
  const details = [
    width && height ? `${width} × ${height}` : '',
    formatBytes(bytes),
    // The core returns the Unix epoch for a picture without a date.
    Date.parse(createdAt) > 0 ? formatDateTime(createdAt, language) : '',
  ]
  return (
    <p>
      <DotSeparatedList items={details} />
    </p>
  )
}
