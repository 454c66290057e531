import { CONNECT_REQUEST } from '../chat'
import { Button } from '../controls'
import { tr } from '../i18n/translate'
import { sendWindowEvent } from '../window-events'

/** Has the assistant connect the current store, on the page that shows it then. */
export function ConnectButton({ size }: { size?: 'small' }) {
  return (
    <Button
      look={size ? 'plain' : 'primary'}
      size={size}
      onClick={() => sendWindowEvent('tsl-try-prompt', tr(CONNECT_REQUEST))}
    >
      {tr(CONNECT_REQUEST)}
    </Button>
  )
}
