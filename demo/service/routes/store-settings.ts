/*
 * Reads and changes the settings of a store and the people who share it. Most values live in the
 * settings record, which handlers edit in place and must then save. Sharing touches two places:
 * the list of collaborators in that record, and the roles on the store itself for people with a
 * demo account. The handlers save the list first and then call `setAccess` to bring the role in
 * line. The customer search at the end works on a fixed list instead.
 */
import { randomInt, randomUUID } from 'node:crypto'
import type { JsonRecord } from '#shared/records'
import { DEMO_ACCOUNTS } from '../accounts'
import { parseEmailAddress } from '../email-address'
import { HttpError } from '../http-error'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'
import type { AccessLevel, StoreSettings } from '../store-settings'
import { formatStore, type Store } from '../stores'

/**
 * The pairs are turned into full records, with IDs that count up from the position: the first gets
 * `501` and the eighth `508`.
 */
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

/** API routes for the Store settings page. */
export function storeSettingsRoutes({ settingsOf, stores }: Service): Route[] {
  const getStore = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  const getEditableStore = ({ account, params }: RouteRequest) => stores.change(account, params.storeId)

  /**
   * Sets the access of another merchant to the store; null removes it. Ignores email addresses without an account in
   * the demo.
   */
  function setAccess(store: Store, email: string, accessLevel: AccessLevel | null): void {
    // The comparison is exact, so callers pass the address in the lower-case form in which it was
    // saved.
    const account = findAccount(email)
    if (!account) return
    // Takes this account out of a copy of the roles. Leaving it out removes the access, and adding
    // it again changes it.
    const { [account.id]: _, ...others } = store.roles
    // The store's roles say `EDITOR` where the settings say `BUILDER`. `VIEWER` and null pass
    // through unchanged.
    const role = accessLevel === 'BUILDER' ? 'EDITOR' : accessLevel
    stores.update(store, { roles: role ? { ...others, [account.id]: role } : others })
  }

  return [
    {
      method: 'GET',
      path: '/api/stores/:storeId',
      run: (call) => {
        const store = getStore(call)
        // Picks two fields, so the other settings, such as the test login, are not sent along with
        // the store.
        const { maintenanceMode, maintenanceMessage } = settingsOf(store).value
        return { store: { ...formatStore(store, call.account), maintenanceMode, maintenanceMessage } }
      },
    },
    {
      method: 'PATCH',
      path: '/api/stores/:storeId/maintenance',
      run: (call) => {
        const settings = settingsOf(getEditableStore(call))
        // Only the value true switches it on; the text `"true"` switches it off.
        settings.value.maintenanceMode = call.json.enabled === true
        // Without a message the saved one stays, so switching the mode does not erase it. An empty
        // message does.
        if (typeof call.json.message === 'string') settings.value.maintenanceMessage = call.json.message.trim()
        settings.save()
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/collaborators',
      run: (call) => ({ collaborators: settingsOf(getStore(call)).value.collaborators }),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/collaborators',
      run: (call) => {
        const store = getEditableStore(call)
        const settings = settingsOf(store)
        // Lower case makes the search for an account and the check for duplicates below
        // independent of how the address was typed.
        const email = parseEmailAddress(call.json.email).toLowerCase()
        // A person without a demo account can still be added: the names stay empty and `setAccess`
        // later does nothing.
        const { id: accountId = '', firstName = '', lastName = '' } = findAccount(email) ?? {}
        // Without this check, `setAccess` would replace the owner's role with a lower one.
        if (store.roles[accountId] === 'OWNER') throw new HttpError(409, 'This store is theirs already.', 'IS_OWNER')
        if (settings.value.collaborators.some((person) => person.email === email)) {
          throw new HttpError(409, 'This person shares the store already.', 'ALREADY_SHARED')
        }
        const accessLevel = parseAccessLevel(call.json.accessLevel)
        settings.value.collaborators.push({ id: randomUUID(), firstName, lastName, email, accessLevel })
        settings.save()
        setAccess(store, email, accessLevel)
      },
    },
    {
      method: 'PATCH',
      path: '/api/stores/:storeId/collaborators/:personId',
      run: (call) => {
        const store = getEditableStore(call)
        const settings = settingsOf(store)
        // Matches the random ID given when the person was added, not an account ID.
        const person = settings.value.collaborators.find(({ id }) => id === call.params.personId)
        if (!person) throw new HttpError(404, 'This person no longer shares the store.', 'PERSON_NOT_FOUND')
        // `person` is the entry in the list itself, so saving the settings includes this change. A
        // missing or unknown level becomes `VIEWER`.
        person.accessLevel = parseAccessLevel(call.json.accessLevel)
        settings.save()
        setAccess(store, person.email, person.accessLevel)
      },
    },
    {
      method: 'DELETE',
      path: '/api/stores/:storeId/collaborators/:personId',
      run: (call) => {
        const store = getEditableStore(call)
        const settings = settingsOf(store)
        const removedPerson = settings.value.collaborators.find(({ id }) => id === call.params.personId)
        // Removing someone who is already gone succeeds quietly, so the request can be repeated.
        // Changing such a person gives a 404 instead.
        if (!removedPerson) return
        settings.value.collaborators = settings.value.collaborators.filter((person) => person !== removedPerson)
        settings.save()
        // The address comes from the entry found before the list was filtered, since the request
        // contains just the person's ID.
        setAccess(store, removedPerson.email, null)
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/otp-bypass',
      run: (call) => ({ data: { config: settingsOf(getStore(call)).value.testLogin } }),
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/otp-bypass',
      run: (call) => {
        const settings = settingsOf(getEditableStore(call))
        // Replaces the whole login, so each request that enables it makes a new code. If the input
        // is refused, the old login stays.
        settings.value.testLogin = createTestLogin(call.json)
        settings.save()
        return { data: { config: settings.value.testLogin } }
      },
    },
    {
      method: 'GET',
      path: '/api/push-notifications/:storeId/notify-me',
      run: (call) => ({ enabled: settingsOf(getStore(call)).value.notifyMe }),
    },
    {
      method: 'PUT',
      path: '/api/push-notifications/:storeId/notify-me',
      run: (call) => {
        const settings = settingsOf(getEditableStore(call))
        settings.value.notifyMe = call.json.enabled === true
        settings.save()
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/woo/customers',
      run: (call) => {
        // The result is not used: the call opens the store for this account as the other routes
        // do, while the customers are the same for every store.
        getStore(call)
        const search = (call.query.get('search') ?? '').toLowerCase()
        // The fields are joined with spaces, so a search can match an ID, an email address or a
        // first and last name together. An empty search matches everyone.
        const found = CUSTOMERS.filter((customer) => Object.values(customer).join(' ').toLowerCase().includes(search))
        // A missing, zero or non-numeric `per_page` gives 10 customers.
        return { data: { customers: found.slice(0, Number(call.query.get('per_page')) || 10) } }
      },
    },
  ]
}

const findAccount = (email: string) => DEMO_ACCOUNTS.find((account) => account.email === email)

/** Creates the test login from a request that enables it, with a new code, or an empty one if it is disabled. */
function createTestLogin({ enabled, email, customerId }: JsonRecord): StoreSettings['testLogin'] {
  // Switching it off also clears the email, code and customer, so no old code remains.
  if (enabled !== true) return { enabled: false, email: '', otp: '', customerId: null }
  if (typeof email !== 'string') {
    throw new HttpError(400, 'Choose the customer whose email signs in.', 'EMAIL_REQUIRED')
  }
  // The upper bound is exclusive, so the number runs from 0 to 999999. Padding turns 42 into
  // `000042`, and the code stays text to keep its zeros.
  const otp = String(randomInt(1_000_000)).padStart(6, '0')
  return { enabled, email, otp, customerId: customerId === undefined ? null : String(customerId) }
}

/**
 * Falls back to the lower level, so no request can set a level other than these two.
 */
const parseAccessLevel = (value: unknown): AccessLevel => (value === 'BUILDER' ? 'BUILDER' : 'VIEWER')
