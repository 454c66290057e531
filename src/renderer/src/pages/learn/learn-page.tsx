import { message } from '../../i18n/translate'
import { PlainPage } from '../../page-frame/plain-page'

export function LearnPage() {
  return <PlainPage tab="learn" text={message('Short guides for everything that your app can do.')} />
}
