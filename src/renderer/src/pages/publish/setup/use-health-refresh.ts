import { useEffect, useRef } from 'react'
import { refreshHealth } from '#window/status'
import { useCurrentStoreId } from '../../../stores/store-context'

/**
 * Reloads App health when the app has been connected to its app store, because it would still warn that it isn't.
 * `isConnected` is undefined while unknown.
 */
export function useHealthRefresh(isConnected: boolean | undefined): void {
  const [storeId] = useCurrentStoreId()
  const wasDisconnected = useRef(false)
  useEffect(() => {
    if (isConnected === undefined) return
    if (isConnected && wasDisconnected.current) void refreshHealth(storeId)
    wasDisconnected.current = !isConnected
  }, [isConnected, storeId])
}
