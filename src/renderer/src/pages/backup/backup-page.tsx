import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function BackupPage() {
  return (
    <PlainStorePage tab="backup" text={message('Every earlier look of your app, ready to come back with one click.')} />
  )
}
