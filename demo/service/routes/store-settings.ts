import { randomInt } from 'node:crypto'
import { Refusal } from '../refusal'
import type { Call, Route } from '../router'
import type { Service } from '../service'
import { type Store, storeRecord } from '../stores'

interface StoreSettings {
  maintenanceMode: boolean
  maintenanceMessage: string
  testLogin: { enabled: boolean; email: string; otp: string; customerId: string | null }
}

const CUSTOMERS = [
  ['Ines', 'Pereira'],
  ['Jonah', 'Wouters'],
  ['Amara', 'Okafor'],
  ['Matteo', 'Ricci'],
  ['Lena', 'Krause'],
  ['Priya', 'Shah'],
  ['Oskar', 'Nilsson'],
  ['Camille', 'Dubois'],
].map(([firstName = '', lastName = ''], index) => ({
  id: String(501 + index),
  email: `${firstName}.${lastName}@example.com`.toLowerCase(),
  firstName,
  lastName,
  username: firstName.toLowerCase(),
}))

/** The settings of a store as its own page shows them. */
export function storeSettingsRoutes({ folder, stores }: Service): Route[] {
  const settingsOf = (store: Store) =>
    folder.saved<StoreSettings>(`stores/${store.id}/settings`, () => ({
      maintenanceMode: false,
      maintenanceMessage: '',
      testLogin: { enabled: false, email: '', otp: '', customerId: null },
    }))
  const opened = ({ account, params }: Call) => stores.open(account, params.storeId)
  const changed = ({ account, params }: Call) => stores.change(account, params.storeId)

  return [
    {
      method: 'GET',
      path: '/api/stores/:storeId',
      run: (call) => {
        const store = opened(call)
        const { maintenanceMode, maintenanceMessage } = settingsOf(store).value
        return { store: { ...storeRecord(store, call.account), maintenanceMode, maintenanceMessage } }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/otp-bypass',
      run: (call) => ({ data: { config: settingsOf(opened(call)).value.testLogin } }),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/otp-bypass',
      run: (call) => {
        const settings = settingsOf(changed(call))
        const { enabled, email, customerId } = call.json
        if (enabled === true && typeof email !== 'string') {
          throw new Refusal(400, 'Choose the customer whose email signs in.', 'EMAIL_REQUIRED')
        }
        settings.value.testLogin =
          enabled === true
            ? {
                enabled,
                email: String(email),
                otp: String(randomInt(1_000_000)).padStart(6, '0'),
                customerId: customerId === undefined ? null : String(customerId),
              }
            : { enabled: false, email: '', otp: '', customerId: null }
        settings.save()
        return { data: { config: settings.value.testLogin } }
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/woo/customers',
      run: (call) => {
        opened(call)
        const search = (call.query.get('search') ?? '').toLowerCase()
        const found = CUSTOMERS.filter((customer) => Object.values(customer).join(' ').toLowerCase().includes(search))
        return { data: { customers: found.slice(0, Number(call.query.get('per_page')) || 10) } }
      },
    },
  ]
}
