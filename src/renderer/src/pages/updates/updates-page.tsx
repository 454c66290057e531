import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function UpdatesPage() {
  return <PlainChatPage tab="updates" text={message('Send design changes straight to your customers’ phones.')} />
}
