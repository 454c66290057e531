import { t } from '#i18n/translate'
import { Button } from './button'
import styles from './copy-link.module.css'
import { useCopyToClipboard } from './use-copy'

interface CopyLinkProps {
  link: string
  copiedMs?: number
  /** Called with the error message if the link can't be copied. By default, the message is shown below the link. */
  onError?: (message: string) => void
}

/** A link with a copy button, to open on another device or to share. */
export function CopyLink({ link, copiedMs = 1_500, onError }: CopyLinkProps) {
  const { state, copy } = useCopyToClipboard(link, copiedMs)
  const error = t('Could not copy. Select the link and copy it by hand.')
  return (
    <div className={styles.link}>
      <code data-selectable="" dir="ltr" title={link}>
        {link}
      </code>
      <Button
        size="small"
        icon={state === 'copied' ? 'check' : 'copy'}
        onClick={async () => (await copy()) || onError?.(error)}
      >
        {state === 'copied' ? t('Copied') : t('Copy link')}
      </Button>
      {state === 'refused' && !onError && <p role="alert">{error}</p>}
    </div>
  )
}
