import { message } from '../../i18n/translate'
import { PlainChatPage } from '../../page-frame/plain-page'

export function TestingPage() {
  return (
    <PlainChatPage
      tab="testing"
      text={message('Put your app on your own phone, and on those of the people who test it for you.')}
    />
  )
}
