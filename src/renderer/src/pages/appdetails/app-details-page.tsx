import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function AppDetailsPage() {
  return <PlainStorePage tab="appdetails" text={message('Your app’s name, its icons and the picture it opens with.')} />
}
