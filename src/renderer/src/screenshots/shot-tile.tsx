import type { ReactNode } from 'react'
import { message, t } from '#i18n/translate'
import { success } from '#shared/result'
import type { ShotFile, ShotRun } from '#shared/screenshots'
import { AsyncButton, type Say, saySaved } from './async-button'
import styles from './shot-tile.module.css'
import { Thumb } from './thumb'

interface ShotGridProps {
  /** Wider tiles with room for more text. */
  isWide?: boolean
  children: ReactNode
}

export function ShotGrid({ isWide = false, children }: ShotGridProps) {
  return (
    <ul className={styles.grid} data-wide={isWide || undefined}>
      {children}
    </ul>
  )
}

interface ShotTileProps {
  run: ShotRun
  file: ShotFile
  title: string
  /** The tooltip of the title, which may be truncated. */
  hint: string
  canWrite: boolean
  say: Say
  /** Details below the title, such as the size. */
  children: ReactNode
}

/** A screenshot with buttons to download it, and to add it to the Media library. */
export function ShotTile({ run, file, title, hint, canWrite, say, children }: ShotTileProps) {
  const { save, addToMedia } = useFileActions(run.storeId, say)
  return (
    <li className={styles.tile}>
      <Thumb run={run} file={file} />
      <strong title={hint}>{title}</strong>
      {children}
      <div className={styles.actions}>
        <AsyncButton look="link" say={say} work={() => save(run.id, file.file)}>
          {t('Download')}
        </AsyncButton>
        {canWrite && (
          <AsyncButton look="link" say={say} work={() => addToMedia(run.id, file.file)}>
            {t('Add to Media')}
          </AsyncButton>
        )}
      </div>
    </li>
  )
}

/** The size in pixels, with the width first in every language. */
export const PixelSize = ({ file: { width, height } }: { file: ShotFile }) => (
  <bdi dir="ltr">{`${width} × ${height}`}</bdi>
)

function useFileActions(storeId: string, say: Say) {
  return {
    save: async (runId: string, file: string) =>
      saySaved(await window.tessly.screenshots.saveFile(storeId, runId, file), say),
    async addToMedia(runId: string, file: string) {
      const result = await window.tessly.screenshots.addToMedia(storeId, runId, file)
      if (!result.ok) return say(result)
      say(success(message('Added “{name}” to your Media library.', { name: result.value.name })))
    },
  }
}
