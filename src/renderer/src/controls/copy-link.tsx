import { t } from '#i18n/translate'
import { Button } from './button'
import styles from './copy-link.module.css'
import { useCopyToClipboard } from './use-copy'

/** A link with a copy button, to open on another device or to share. */
export function CopyLink({ link, copiedMs = 1_500 }: { link: string; copiedMs?: number }) {
  const { state, copy } = useCopyToClipboard(link, copiedMs)
  return (
    <div className={styles.link}>
      <code data-selectable="" dir="ltr" title={link}>
        {link}
      </code>
      <Button size="small" icon={state === 'copied' ? 'check' : 'copy'} onClick={copy}>
        {state === 'copied' ? t('Copied') : t('Copy link')}
      </Button>
      {state === 'refused' && <p role="alert">{t('Could not copy. Select the link and copy it by hand.')}</p>}
    </div>
  )
}
