import type { ReactNode } from 'react'
import { message, t } from '#i18n/translate'
import { success } from '#shared/result'
import type { ShotFile, ShotRun } from '#shared/screenshots'
import { AsyncButton, type ShowActionResult, showSaveResult } from './async-button'
import styles from './shot-tile.module.css'
import { Thumb } from './thumb'

interface ScreenshotGridProps {
  /** Wider tiles with room for more text. */
  isWide?: boolean
  children: ReactNode
}

export function ScreenshotGrid({ isWide = false, children }: ScreenshotGridProps) {
  return (
    <ul className={styles.grid} data-wide={isWide || undefined}>
      {children}
    </ul>
  )
}

interface ScreenshotTileProps {
  run: ShotRun
  file: ShotFile
  title: string
  /** The tooltip of the title, which may be truncated. */
  hint: string
  canWrite: boolean
  showResult: ShowActionResult
  /** Details below the title, such as the size. */
  children: ReactNode
}

/** A screenshot with buttons to download it, and to add it to the Media library. */
export function ScreenshotTile({ run, file, title, hint, canWrite, showResult, children }: ScreenshotTileProps) {
  const { save, addToMedia } = useFileActions(run.storeId, showResult)
  return (
    <li className={styles.tile}>
      <Thumb run={run} file={file} />
      <strong title={hint}>{title}</strong>
      {children}
      <div className={styles.actions}>
        <AsyncButton variant="link" showResult={showResult} work={() => save(run.id, file.file)}>
          {t('Download')}
        </AsyncButton>
        {canWrite && (
          <AsyncButton variant="link" showResult={showResult} work={() => addToMedia(run.id, file.file)}>
            {t('Add to Media')}
          </AsyncButton>
        )}
      </div>
    </li>
  )
}

/** The size in pixels, with the width first in every language. */
export const ImageDimensions = ({ file: { width, height } }: { file: ShotFile }) => (
  <bdi dir="ltr">{`${width} × ${height}`}</bdi>
)

function useFileActions(storeId: string, showResult: ShowActionResult) {
  return {
    save: async (runId: string, file: string) =>
      showSaveResult(await window.tessly.screenshots.saveFile(storeId, runId, file), showResult),
    async addToMedia(runId: string, file: string) {
      const result = await window.tessly.screenshots.addToMedia(storeId, runId, file)
      if (!result.ok) return showResult(result)
      showResult(success(message('Added “{name}” to your Media library.', { name: result.value.name })))
    },
  }
}
