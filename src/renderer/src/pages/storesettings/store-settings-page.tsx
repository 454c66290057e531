import { message } from '../../i18n/translate'
import { PlainStorePage } from '../../page-frame/plain-page'

export function StoreSettingsPage() {
  return (
    <PlainStorePage
      tab="storesettings"
      text={message('How your store writes to its customers, and when it takes a break.')}
    />
  )
}
