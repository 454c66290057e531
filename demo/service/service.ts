import { type Accounts, openAccounts } from './accounts'
import { starterTheme } from './catalogue/starter-theme'
import { openStateFolder, type StateFolder } from './state-folder'
import { openStores, type Stores } from './stores'
import { openThemes, type Themes } from './themes'

/** What all routes share. */
export interface Service {
  /** The address that the service is reached at, without a slash at its end. */
  origin: string
  now: () => number
  folder: StateFolder
  accounts: Accounts
  stores: Stores
  themes: Themes
}

export function createService(origin: string, stateFolder: string, now: () => number): Service {
  const folder = openStateFolder(stateFolder, origin)
  return {
    origin,
    now,
    folder,
    accounts: openAccounts(folder, now),
    stores: openStores(folder, now),
    themes: openThemes(folder, now, (store) => starterTheme(store, origin)),
  }
}
