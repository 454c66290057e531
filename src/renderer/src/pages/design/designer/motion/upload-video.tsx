import { t } from '#i18n/translate'
import { BidiText, Button } from '#window/controls'
import { useFileUpload } from '../fields'
import styles from './motion.module.css'

interface UploadVideoProps {
  storeId: string
  disabled: boolean
  onUploaded: (url: string) => void
}

export function UploadVideo({ storeId, disabled, onUploaded }: UploadVideoProps) {
  const { busy, error, choose } = useFileUpload('uploadVideo', storeId, onUploaded)
  return (
    <div>
      <Button disabled={disabled} busy={busy} onClick={choose}>
        {busy ? t('Uploading…') : t('Upload an MP4')}
      </Button>
      {error !== null && (
        <p role="alert" className={styles.error}>
          <BidiText>{error}</BidiText>
        </p>
      )}
    </div>
  )
}
