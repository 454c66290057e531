import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function MediaPage() {
  return (
    <PlainStorePage
      tab="media"
      text={message('The pictures of your app in one place: those you uploaded and those the assistant made.')}
    />
  )
}
