import { message } from '../../i18n/translate'
import { PlainStorePage } from '../plain-page'

export function Workspace() {
  return (
    <PlainStorePage
      tab="simulator"
      text={message('Describe the look you want, and your app takes shape on the phone beside the chat.')}
    />
  )
}
