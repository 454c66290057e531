import { t, useLanguage } from '#i18n/translate'
import { Button, Card, CardRow } from '#window/controls'
import { SINGLETON_ID, useCachedQuery } from '#window/data'
import { formatDateTime } from '../../times'
import { downloadedPicturesQuery, reloadDownloadedPictures } from './library'
import styles from './media.module.css'

/** Lists the pictures that the merchant has saved to this computer. */
export function DownloadsCard() {
  const language = useLanguage()
  const pictures = useCachedQuery(downloadedPicturesQuery, SINGLETON_ID).value

  async function showInFolder(id: string) {
    if (!(await window.tessly.media.showDownload(id))) await reloadDownloadedPictures()
  }

  return (
    <Card title={t('Downloads')} text={t('Pictures you saved to this computer.')}>
      <div>
        {pictures?.length === 0 && <p className={styles.none}>{t('Nothing downloaded yet.')}</p>}
        {pictures?.map(({ id, name, path, savedAt, exists }) => (
          <CardRow
            key={id}
            label={<strong>{name}</strong>}
            hint={
              <span title={path}>
                {formatDateTime(savedAt, language)}
                {!exists && ` · ${t('Moved or deleted')}`}
              </span>
            }
          >
            <Button variant="link" size="small" disabled={!exists} onClick={() => showInFolder(id)}>
              {t('Show in folder')}
            </Button>
          </CardRow>
        ))}
      </div>
    </Card>
  )
}
