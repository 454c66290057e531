import { useRef } from 'react'
import { Button, Sentence } from '../../../../controls'
import { t } from '../../../../i18n/translate'
import { useUpload } from '../fields'
import styles from './motion.module.css'

interface UploadVideoProps {
  storeId: string
  disabled: boolean
  onUploaded: (url: string) => void
}

export function UploadVideo({ storeId, disabled, onUploaded }: UploadVideoProps) {
  const chooser = useRef<HTMLInputElement>(null)
  const { busy, error, upload } = useUpload('uploadVideo', storeId, onUploaded)
  return (
    <div>
      <Button disabled={disabled} busy={busy} onClick={() => chooser.current?.click()}>
        {busy ? t('Uploading…') : t('Upload an MP4')}
      </Button>
      {error !== null && (
        <p role="alert" className={styles.error}>
          <Sentence>{error}</Sentence>
        </p>
      )}
      <input
        ref={chooser}
        type="file"
        hidden
        accept="video/mp4"
        onChange={({ target }) => {
          const [file] = target.files ?? []
          if (file) void upload(file)
          // The same file can be chosen again.
          target.value = ''
        }}
      />
    </div>
  )
}
