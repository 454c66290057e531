import { Fragment } from 'react'
import { t } from '#i18n/translate'
import { Button, useCopyToClipboard } from '#window/controls'
import styles from './testing-details.module.css'

/** A labelled value with a Copy button. */
export function Value({ label, value }: { label: string; value: string }) {
  const { state, copy } = useCopyToClipboard(value, 1_400)
  return (
    <div className={styles.value}>
      <span>{label}</span>
      <code dir="ltr" data-selectable="">
        {/* Lets a long email address wrap before the @, where it is easiest to read. */}
        {value.split(/(?=@)/).map((part) => (
          <Fragment key={part}>
            {part}
            <wbr />
          </Fragment>
        ))}
      </code>
      <Button variant="link" size="small" aria-label={`${t('Copy')} ${label}`} onClick={copy}>
        {state === 'copied' ? t('Copied') : t('Copy')}
      </Button>
    </div>
  )
}
