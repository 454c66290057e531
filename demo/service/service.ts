import { type Accounts, openAccounts } from './accounts'
import { type Apps, openApps } from './apps'
import { starterDesigns } from './catalogue/designs/starter-designs'
import { type Designs, openDesigns } from './design/designs'
import { type Files, openFiles } from './files'
import { openStateFolder, type StateFolder } from './state-folder'
import { openStores, type Stores } from './stores'

/** What all routes share. */
export interface Service {
  /** The address that the service is reached at, without a slash at its end. */
  origin: string
  now: () => number
  folder: StateFolder
  accounts: Accounts
  stores: Stores
  apps: Apps
  files: Files
  designs: Designs
  /** Who holds the Designer open in a browser, by store id. */
  designerHolder: (storeId: string) => string | undefined
  holdDesigner: (storeId: string, name: string | null) => void
}

export function createService(origin: string, stateFolder: string, now: () => number): Service {
  const folder = openStateFolder(stateFolder, origin)
  const holders = new Map<string, string>()
  const stores = openStores(folder, now)
  return {
    origin,
    now,
    folder,
    accounts: openAccounts(folder, now),
    stores,
    apps: openApps(folder, stores, origin),
    files: openFiles(stateFolder, origin),
    designs: openDesigns(folder, now, (store) => starterDesigns(store, origin, now())),
    designerHolder: (storeId) => holders.get(storeId),
    holdDesigner: (storeId, name) => void (name ? holders.set(storeId, name) : holders.delete(storeId)),
  }
}
