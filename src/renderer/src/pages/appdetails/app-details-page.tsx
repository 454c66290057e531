import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function AppDetailsPage() {
  return <PlainChatPage tab="appdetails" text={message('Your app’s name, its icons and the picture it opens with.')} />
}
