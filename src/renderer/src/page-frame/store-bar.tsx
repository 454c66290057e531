import type { ReactNode } from 'react'
import { message } from '#i18n/translate'
import type { AddStoreResult } from '#shared/account'
import { showChat, useChat } from '#window/chat'
import type { Stores } from '../stores/store-context'
import { StorePicker } from '../stores/store-picker'
import { sendWindowEvent } from '../window-events'
import { Bar } from './page-bar'

interface StoreBarProps {
  stores: Stores
  /** Buttons of the page, before the bell. */
  children?: ReactNode
}

/** The bar of a page that works on one store at a time. */
export function StoreBar({ stores: { stores, error, storeId, choose, reload }, children }: StoreBarProps) {
  const { note } = useChat()

  /** Shows the steps to connect the store in its chat. Merchants who are busy elsewhere find the store in the list. */
  function added({ store, steps, alreadyAdded }: AddStoreResult, isAwaited: boolean) {
    if (isAwaited) choose(store.id)
    reload()
    const known = message('{name} is already one of your stores.', { name: store.name })
    note(store.id, alreadyAdded ? { kind: 'notice', message: known } : { kind: 'store', store, steps })
    if (!isAwaited) return
    showChat()
    // On a page without a chat, the steps would not be visible.
    if (!alreadyAdded) sendWindowEvent('tsl-open-tab', 'simulator')
  }
  const picker = <StorePicker stores={stores} error={error} value={storeId} onChange={choose} onAdded={added} />
  return <Bar start={picker} end={children} />
}
