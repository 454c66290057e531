import { HelpCard } from '../../help'
import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function DeployPage() {
  return (
    <PlainStorePage
      tab="deploy"
      text={message('Send your app to the App Store and Google Play, and follow its way through the review.')}
    >
      <HelpCard area="deploy" />
    </PlainStorePage>
  )
}
