import { t } from '#i18n/translate'
import { Button, Card } from '#window/controls'
import styles from './create-screenshot-set-card.module.css'
import type { ScreenshotGenerationProgress } from './use-set-generation'

interface CreateScreenshotSetCardProps {
  generation: ScreenshotGenerationProgress | null
  canGenerate: boolean
  onGenerate: () => void
}

export function CreateScreenshotSetCard({ generation, canGenerate, onGenerate }: CreateScreenshotSetCardProps) {
  const percent = generation ? Math.round((generation.done / Math.max(generation.total, 1)) * 100) : 0
  return (
    <Card
      title={t('Make a new set')}
      text={t('Takes about two minutes. The app preview opens in the background; you can keep working.')}
      action={
        <Button variant="primary" busy={generation !== null} disabled={!canGenerate} onClick={onGenerate}>
          {generation ? t('Working…') : t('Generate screenshots')}
        </Button>
      }
    >
      {generation && (
        <div className={styles.progress} aria-live="polite">
          <div role="progressbar" aria-label={t('Make a new set')} aria-valuenow={percent}>
            <i style={{ width: `${percent}%` }} />
          </div>
          <p>{generation.label}</p>
        </div>
      )}
    </Card>
  )
}
