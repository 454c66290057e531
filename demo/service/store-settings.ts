import type { StateFolder } from './state-folder'
import type { Store } from './stores'

export type AccessLevel = 'BUILDER' | 'VIEWER'

interface Collaborator {
  id: string
  firstName: string
  lastName: string
  email: string
  accessLevel: AccessLevel
}

export interface StoreSettings {
  collaborators: Collaborator[]
  maintenanceMode: boolean
  maintenanceMessage: string
  /** Whether shoppers can ask for a notification when a product is back in stock. */
  notifyMe: boolean
  testLogin: { enabled: boolean; email: string; otp: string; customerId: string | null }
}

export type GetStoreSettings = ReturnType<typeof openStoreSettings>

/** Returns a store's settings from the Store settings page, and its test login. */
export const openStoreSettings = (folder: StateFolder) => (store: Pick<Store, 'id'>) =>
  folder.saved<StoreSettings>(`stores/${store.id}/settings`, () => ({
    collaborators: [
      { id: 'jonas', firstName: 'Jonas', lastName: 'Berg', email: 'jonas.berg@example.com', accessLevel: 'BUILDER' },
    ],
    maintenanceMode: false,
    maintenanceMessage: '',
    notifyMe: true,
    testLogin: { enabled: false, email: '', otp: '', customerId: null },
  }))
