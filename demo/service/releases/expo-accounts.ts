import type { StateFolder } from '../state-folder'
import { STARTER_STORES } from '../stores'

/** The Expo account that builds a store's app. Its access token is never stored. */
interface ExpoAccount {
  accountName: string
  projectSlug: string
}

export type GetExpoAccount = ReturnType<typeof openExpoAccounts>

export function openExpoAccounts(folder: StateFolder) {
  return (storeId: string) =>
    folder.saved<{ account: ExpoAccount | null }>(`stores/${storeId}/expo`, () => {
      const store = STARTER_STORES.find(({ id }) => id === storeId)
      if (!store) return { account: null }
      const projectSlug = store.storeName.toLowerCase().replace(/[^a-z]+/g, '-')
      return { account: { accountName: 'maya-lindqvist', projectSlug } }
    })
}
