import { tr } from '#i18n/translate'
import { CONNECT_STORE_PROMPT, useConnectStore } from '#window/chat'
import { Button } from '#window/controls'
import { useCurrentStoreId } from '../stores/store-context'
import { sendWindowEvent } from '../window-events'

/** Starts connecting the current store, and opens the Design page, which then shows the store's app. */
export function ConnectStoreButton({ size }: { size?: 'small' }) {
  const [storeId] = useCurrentStoreId()
  const connect = useConnectStore(storeId)

  function startConnecting() {
    sendWindowEvent('tsl-open-tab', 'simulator')
    void connect()
  }

  return (
    <Button variant={size ? 'plain' : 'primary'} size={size} onClick={startConnecting}>
      {tr(CONNECT_STORE_PROMPT)}
    </Button>
  )
}
