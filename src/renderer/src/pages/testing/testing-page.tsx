import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function TestingPage() {
  return (
    <PlainStorePage
      tab="testing"
      text={message('Put your app on your own phone, and on those of the people who test it for you.')}
    />
  )
}
