import { HelpCard } from '../../help'
import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function BuildsPage() {
  return (
    <PlainChatPage tab="builds" text={message('Turn your design into an app for iPhone and Android.')}>
      <HelpCard area="builds" />
    </PlainChatPage>
  )
}
