import { joinWithDots, t, tr, useLanguage } from '#i18n/translate'
import { formatBytes } from '#shared/sizes'
import { Badge, DotSeparatedList, EmptyState, Notice } from '#window/controls'
import { TabIcon } from '../sidebar/tab-icons'
import { formatDateTime } from '../times'
import type { ShowActionResult } from './async-button'
import { DEVICE_LABEL, useShotRuns } from './shot-runs'
import { ImageDimensions, ScreenshotGrid, ScreenshotTile } from './shot-tile'
import { ThumbnailPlaceholder } from './thumb'

interface ScreenshotTilesProps {
  storeId: string
  canWrite: boolean
  showResult: ShowActionResult
}

/** A grid with the store screenshots of all sets, for the Media page. */
export function ScreenshotTiles({ storeId, canWrite, showResult }: ScreenshotTilesProps) {
  const language = useLanguage()
  const { kind, value: runs, error } = useShotRuns(storeId)
  if (kind === 'failed') return <Notice tone="error">{error}</Notice>
  if (kind === 'loading') {
    return (
      <ScreenshotGrid isWide>
        <ThumbnailPlaceholder />
        <ThumbnailPlaceholder />
        <ThumbnailPlaceholder />
      </ScreenshotGrid>
    )
  }
  const pictures = runs.flatMap((run) => run.files.map((file) => ({ run, file })))
  if (pictures.length === 0) {
    return (
      <EmptyState
        icon={<TabIcon tab="screenshots" />}
        title={t('No screenshots yet')}
        text={t('Make a set in the Screenshots tab and its pictures appear here too.')}
      />
    )
  }
  return (
    <ScreenshotGrid isWide>
      {pictures.map(({ run, file }) => (
        <ScreenshotTile
          key={`${run.id} ${file.file}`}
          run={run}
          file={file}
          title={joinWithDots([file.label, file.style === 'marketing' ? t('with headline') : t('plain')])}
          hint={file.file}
          canWrite={canWrite}
          showResult={showResult}
        >
          <Badge>{tr(DEVICE_LABEL[file.device])}</Badge>
          <p>
            <DotSeparatedList
              items={[
                <ImageDimensions key="size" file={file} />,
                formatBytes(file.bytes),
                formatDateTime(run.createdAt, language),
              ]}
            />
          </p>
        </ScreenshotTile>
      ))}
    </ScreenshotGrid>
  )
}
