import { t } from '#i18n/translate'
import { Notice } from '#window/controls'
import { Page, PageBar } from './index'
import styles from './needs-restart.module.css'

/** Replaces a page that requires a newer core than the running one. */
export function NeedsRestart({ title }: { title: string }) {
  return (
    <Page bar={<PageBar title={title} />}>
      <div className={styles.purpose}>
        <Notice tone="error">{t('This tab needs a restart of Tessaly-AI. Quit the app and open it again.')}</Notice>
      </div>
    </Page>
  )
}
