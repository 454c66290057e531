import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function UpdatesPage() {
  return <PlainStorePage tab="updates" text={message('Send design changes straight to your customers’ phones.')} />
}
