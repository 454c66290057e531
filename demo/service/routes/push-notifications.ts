/*
 * Builds the route table for everything under `/api/push-notifications/:storeId/`. Each handler
 * opens the store first: reads go through `stores.open`, sending and saving through
 * `stores.change`. The answer is then put together from the service's collections for that store,
 * and counts are worked out anew for each request. Request fields are trimmed or replaced by
 * defaults here before they are passed on, and a refusal is thrown as an `HttpError` with a status
 * and a code. Both email routes start with the same check, so a demo email is refused for the same
 * reasons as a real one.
 */
import { type JsonRecord, listOrEmpty, nonEmptyStringOrNull, stringOrEmpty } from '#shared/records'
import { parseEmailAddress } from '../email-address'
import { HttpError } from '../http-error'
import { CUSTOMER_GROUP_RULES, createGroupFilter, keyOf } from '../marketing/customers'
import { DEFAULT_ORDER_TEMPLATES, parseOrderTemplates } from '../marketing/order-templates'
import { countReachedPhones } from '../marketing/pushes'
import { getLimit, type Route, type RouteRequest } from '../router'
import type { Service } from '../service'

/**
 * Compared with the number of different customer keys, so a customer who is listed twice counts
 * once.
 */
const MAX_EMAILS = 50

/** API routes for pushes and emails to customers, abandoned carts and back-in-stock alerts. */
export function pushNotificationRoutes(service: Service): Route[] {
  // The handlers keep no state of their own: they close over these parts of the service.
  const { carts, connectionsOf, customers, folder, pushes, received, stores } = service
  const getStore = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  const getEditableStore = ({ account, params }: RouteRequest) => stores.change(account, params.storeId)
  const path = (rest: string) => `/api/push-notifications/:storeId/${rest}`
  // The GET and PUT routes for order templates both come through here, so they read and write the
  // same saved record.
  const templatesOf = (storeId: string) =>
    folder.saved<{ templates: JsonRecord; appUrl: string | null }>(`stores/${storeId}/order-templates`, () => ({
      templates: {},
      appUrl: null,
    }))

  /** Returns the store that sends an email. Throws if it has no mail server, or if the subject or text is missing. */
  const getEmailSender = (call: RouteRequest) => {
    const store = getEditableStore(call)
    // Checked before the text, so a request that fails both checks gets the 409 and not the 400.
    if (!connectionsOf(store).value.smtp) {
      throw new HttpError(409, 'Connect your own email server first.', 'NO_SERVER')
    }
    // Trimming makes a subject or text of nothing but spaces count as missing.
    if (!stringOrEmpty(call.json.subject).trim() || !stringOrEmpty(call.json.body).trim()) {
      throw new HttpError(400, 'An email needs a subject and a text.', 'INCOMPLETE')
    }
    return store
  }

  return [
    {
      method: 'GET',
      path: path('stats'),
      run: (call) => {
        const store = getStore(call)
        // A customer with at least one device counts as an app user. Customers with 0, 1 and 3
        // devices give 2 unique customers and 4 devices.
        const appCustomers = customers.of(store).filter(({ devices }) => devices > 0)
        return {
          uniqueCustomers: appCustomers.length,
          deviceCount: appCustomers.reduce((sum, { devices }) => sum + devices, 0),
          totalSent: countReachedPhones(pushes.of(store)),
        }
      },
    },
    {
      method: 'GET',
      path: path('groups'),
      run: (call) => {
        const store = getStore(call)
        // Each group filters the full customer list by itself, so a customer may be counted in
        // several groups and the counts need not add up to the number of customers.
        return {
          groups: customers.groups(store).map((group) => ({
            id: group.id,
            name: group.name,
            description: CUSTOMER_GROUP_RULES[group.habit].text,
            customerCount: customers.of(store).filter(createGroupFilter(group)).length,
          })),
        }
      },
    },
    {
      method: 'GET',
      path: path('history'),
      // The limit is applied to the finished list, so it keeps the entries that `pushes.list` puts
      // first.
      run: (call) => ({ logs: pushes.list(getStore(call)).slice(0, getLimit(call.query)) }),
    },
    {
      method: 'GET',
      path: path('recipients'),
      run: (call) => pushes.recipients(getStore(call), call.query.get('logId')),
    },
    {
      method: 'POST',
      path: path('send'),
      run: (call) => {
        const store = getEditableStore(call)
        const [title, body] = [stringOrEmpty(call.json.title).trim(), stringOrEmpty(call.json.body).trim()]
        if (!title || !body) throw new HttpError(400, 'A push needs a title and a message.', 'INCOMPLETE')
        // Only the exact word `group` narrows the push. A missing or unknown target means all
        // customers.
        const target = call.json.target === 'group' ? 'group' : 'all'
        // The group ID is read only for a group push; otherwise it is ignored and `group` stays
        // undefined.
        const group = target === 'group' ? customers.group(store, call.json.groupId) : undefined
        return pushes.send(store, { title, body, target, group, source: 'dashboard' })
      },
    },
    {
      method: 'GET',
      path: path('audience'),
      run: (call) => {
        const store = getStore(call)
        // `emailReady` tests the same `smtp` field that `getEmailSender` requires. Customers
        // without an email address stay in the list and are marked by `hasEmail`.
        return {
          emailReady: connectionsOf(store).value.smtp !== null,
          customers: customers.of(store).map(({ id, name, email, devices }) => ({
            id,
            name,
            email,
            hasApp: devices > 0,
            hasEmail: email !== '',
          })),
        }
      },
    },
    {
      method: 'POST',
      path: path('email/demo'),
      run: (call) => {
        // Only checks the request: the demo sends no emails.
        getEmailSender(call)
        parseEmailAddress(call.json.to)
      },
    },
    {
      method: 'POST',
      path: path('email/send'),
      run: (call) => {
        const store = getEmailSender(call)
        // The request may contain the IDs in another format than `customers`, but with the same keys.
        const customerKeys = new Set(listOrEmpty(call.json.customerIds).map(keyOf))
        // The set has already merged duplicates: 60 entries with 50 different keys pass. An empty
        // selection is refused here too, under the same code as one that is too large.
        if (customerKeys.size === 0 || customerKeys.size > MAX_EMAILS) {
          throw new HttpError(400, `Send to 1 to ${MAX_EMAILS} customers at a time.`, 'TOO_MANY')
        }
        // Drops keys that match no customer as well as customers without an email address. Neither
        // stops the emails to the others.
        const recipients = customers.of(store).filter(({ key, email }) => customerKeys.has(key) && email !== '')
        received.add(store.id, 'mails', recipients)
        // Whatever was asked for but not sent counts as failed: with 5 keys, of which one is
        // unknown and one has no email address, this returns 3 sent and 2 failed.
        return { sent: recipients.length, failed: customerKeys.size - recipients.length }
      },
    },
    { method: 'GET', path: path('abandoned-cart/stats'), run: (call) => carts.stats(getStore(call)) },
    {
      method: 'GET',
      path: path('abandoned-cart/live'),
      run: (call) => carts.live(getStore(call), getLimit(call.query)),
    },
    { method: 'GET', path: path('back-in-stock/subscribers'), run: (call) => carts.waiting(getStore(call)) },
    {
      method: 'GET',
      path: path('order-templates'),
      run: (call) => {
        const { id, platform } = getStore(call)
        const { templates, appUrl } = templatesOf(id).value
        // The defaults depend on the store's platform and are sent beside the saved templates, not
        // merged into them. Spreading a null `appUrl` adds nothing, so the field is then absent.
        return { defaults: DEFAULT_ORDER_TEMPLATES[platform], templates, ...(appUrl && { appUrl }) }
      },
    },
    {
      method: 'PUT',
      path: path('order-templates'),
      run: (call) => {
        const saved = templatesOf(getEditableStore(call).id)
        // Replaces the whole record, so a request without `appUrl` clears the saved one. The
        // templates are parsed before the assignment: if that throws, the old value stays.
        saved.value = {
          templates: parseOrderTemplates(call.json.templates),
          appUrl: nonEmptyStringOrNull(call.json.appUrl),
        }
        saved.save()
      },
    },
  ]
}
