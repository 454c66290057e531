import type { ReactNode } from 'react'
import type { AddStoreResult } from '../../../shared/account'
import type { Stores } from '../stores/store-context'
import { StorePicker } from '../stores/store-picker'
import { Bar } from './page-bar'

interface StoreBarProps {
  stores: Stores
  /** After an added store has become the current one. */
  onAdded?: (result: AddStoreResult) => void
  /** Buttons of the page, before the bell. */
  children?: ReactNode
}

/** The bar of a page that works on one store at a time. */
export function StoreBar({ stores: { stores, error, storeId, choose, reload }, onAdded, children }: StoreBarProps) {
  function added(result: AddStoreResult) {
    choose(result.store.id)
    reload()
    onAdded?.(result)
  }
  const picker = <StorePicker stores={stores} error={error} value={storeId} onChange={choose} onAdded={added} />
  return <Bar start={picker} end={children} />
}
