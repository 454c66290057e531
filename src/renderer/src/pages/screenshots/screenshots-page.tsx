import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function ScreenshotsPage() {
  return <PlainStorePage tab="screenshots" text={message('Pictures for your store pages, made from your own app.')} />
}
