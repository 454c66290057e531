import { HelpCard } from '../../help'
import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function DeployPage() {
  return (
    <PlainChatPage
      tab="deploy"
      text={message('Send your app to the App Store and Google Play, and follow its way through the review.')}
    >
      <HelpCard area="deploy" />
    </PlainChatPage>
  )
}
