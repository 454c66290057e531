import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function MarketingPage() {
  return <PlainStorePage tab="marketing" text={message('Tell your customers about new products and offers.')} />
}
