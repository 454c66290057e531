import { HelpCard } from '../../help'
import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function BuildsPage() {
  return (
    <PlainStorePage tab="builds" text={message('Turn your design into an app for iPhone and Android.')}>
      <HelpCard area="builds" />
    </PlainStorePage>
  )
}
