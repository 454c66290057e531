import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import { type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { DesignDocument } from '#shared/theme'
import { Button } from '#window/controls'
import { CommitText, FormHeading, Row, Segmented } from '../fields'
import type { DesignerTabProps } from '../tab-props'
import { type Addition, additions, fileName } from './additions'
import { getFestiveBand } from './festive-band'
import { FestiveIconsForm } from './festive-icons'
import styles from './motion.module.css'
import { UploadVideo } from './upload-video'

const VIDEO_TARGETS = [
  { value: 'header', label: 'Top bar' },
  { value: 'app', label: 'App background' },
]

/** The Designer's tab for everything that moves or plays in the app, whether the merchant or the assistant added it. */
export function MotionTab({ doc, editor, context, onAsk }: DesignerTabProps) {
  const { disabled, storeId } = context
  const festive = getFestiveBand(doc.design)
  const movingItems = additions(doc.design)
  const videoUrl = stringOrEmpty(festive?.backgroundVideo)
  const [videoTarget, setVideoTarget] = useState(festive ? 'header' : 'app')

  /**
   * Changes the festive band. The band is saved as one object, so `change` receives the whole current band and returns
   * the changed band, or null to change nothing.
   */
  function changeBand(change: (festive: JsonRecord) => JsonRecord | null) {
    const currentBand = getShownBand(editor.shown())
    const changed = currentBand && change(currentBand)
    if (changed) void editor.apply({ kind: 'setFestiveHeader', festive: changed })
  }

  function addVideo(uri: string) {
    if (videoTarget === 'header' && getShownBand(editor.shown()))
      changeBand((band) => ({ ...band, backgroundVideo: uri }))
    else void editor.apply({ kind: 'setBackground', scope: 'app', background: { type: 'video', uri } })
  }

  return (
    <>
      <p>
        {t(
          'Everything that moves or plays in your app: animations, videos and pictures, whether the assistant or you added them. Change any of it here, ask the assistant, or upload your own.',
        )}
      </p>
      <FormHeading>{t('In your app now')}</FormHeading>
      {movingItems.length === 0 ? (
        <p>{t('Nothing moving yet. Add an animation below, or ask the assistant to design it for you.')}</p>
      ) : (
        <ul className={styles.additions}>
          {movingItems.map((item) => (
            <MovingRow key={item.id} {...item} onAsk={onAsk} />
          ))}
        </ul>
      )}
      <FormHeading>{t('Festive top bar')}</FormHeading>
      {festive ? (
        <FestiveIconsForm festive={festive} disabled={disabled} onChange={changeBand} />
      ) : (
        <>
          <p>{t('No festive top bar yet: a moving scene behind the top of the home page.')}</p>
          <Button
            icon="sparkle"
            className={styles.ask}
            disabled={disabled || onAsk === null}
            onClick={() =>
              onAsk?.(t('Add a festive top bar to my app that suits the season. Ask me anything you need first.'))
            }
          >
            {t('Ask the assistant to design one')}
          </Button>
        </>
      )}
      <FormHeading>{t('Videos')}</FormHeading>
      <p>{t('A short, muted clip loops. Keep it under 4 MB.')}</p>
      <Button
        icon="sparkle"
        className={styles.ask}
        disabled={disabled || onAsk === null}
        onClick={() =>
          onAsk?.(
            t('Make a short looping video banner from my product photos. Ask me which products and what words I want.'),
          )
        }
      >
        {t('Ask the assistant to make a video from my products')}
      </Button>
      {festive && (
        <Row label={t('Use a video on')}>
          <Segmented options={VIDEO_TARGETS} value={videoTarget} disabled={disabled} onChange={setVideoTarget} />
        </Row>
      )}
      <Row label={t('Your own video')}>
        <UploadVideo storeId={storeId} disabled={disabled} onUploaded={addVideo} />
      </Row>
      {videoUrl !== '' && (
        <Row label={t('Top bar video')}>
          <div className={styles.withButton}>
            <CommitText
              type="url"
              label={t('Top bar video')}
              value={videoUrl}
              disabled={disabled}
              onCommit={(url) => changeBand((band) => ({ ...band, backgroundVideo: url }))}
            />
            <Button disabled={disabled} onClick={() => changeBand(({ backgroundVideo: _, ...band }) => band)}>
              {t('Remove')}
            </Button>
          </div>
        </Row>
      )}
    </>
  )
}

function MovingRow({ group, label, detail, url, about, onAsk }: Addition & Pick<DesignerTabProps, 'onAsk'>) {
  const description = detail || fileName(url ?? '')
  return (
    <li data-group={group}>
      <div>
        <b>{tr(label)}</b>
        {description && (
          <span dir="auto" title={description}>
            {description}
          </span>
        )}
      </div>
      <Button
        size="small"
        variant="quiet"
        title={t('The assistant asks what you want, then changes it')}
        disabled={onAsk === null}
        onClick={() =>
          onAsk?.(t('I want to change {what}. Ask me what I would like it to look like.', { what: about }))
        }
      >
        {t('Ask the assistant')}
      </Button>
    </li>
  )
}

const getShownBand = (doc: DesignDocument | null): JsonRecord | null => getFestiveBand(recordOrEmpty(doc?.design))
