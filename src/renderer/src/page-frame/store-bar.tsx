import type { ReactNode } from 'react'
import { t } from '#i18n/translate'
import type { AddStoreResult } from '#shared/account'
import { useChat } from '#window/chat'
import { addToStoreList, type StoresState } from '../stores/store-context'
import { StorePicker } from '../stores/store-picker'
import { PageBarLayout } from './page-bar'

interface StoreBarProps {
  stores: StoresState
  /** Whether a store that the merchant adds becomes the current one. */
  selectsAdded?: boolean
  /** The page's buttons, shown before the notification bell. */
  children?: ReactNode
}

/** The bar of a page for a single store, with the store picker. */
export function StoreBar({ stores: { stores, error, storeId, choose }, selectsAdded = true, children }: StoreBarProps) {
  const { note } = useChat()

  /** Posts the steps to connect a new store in its chat. */
  function handleAdded({ store, steps, alreadyAdded }: AddStoreResult) {
    if (selectsAdded) choose(store.id)
    addToStoreList(store)
    const notice = t('{name} is already one of your stores.', { name: store.name })
    note(store.id, alreadyAdded ? { kind: 'notice', message: notice } : { kind: 'store', store, steps })
  }
  const picker = <StorePicker stores={stores} error={error} value={storeId} onChange={choose} onAdded={handleAdded} />
  return <PageBarLayout start={picker} end={children} />
}
