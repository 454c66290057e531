import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function MarketingPage() {
  return <PlainChatPage tab="marketing" text={message('Tell your customers about new products and offers.')} />
}
