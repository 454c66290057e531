/*
 * Lets a merchant read, set, test and clear the outside accounts of a store, where null stands for
 * an account that is not connected. The mail server and WhatsApp share one connections record, and
 * changes to it go through a helper that opens the store, edits the record and saves it. The Expo
 * account has a record of its own, found by store ID, which its handlers save themselves. The test
 * routes check their input and save nothing.
 */
import { isHostName, parseUrl } from '#shared/parse-url'
import type { GetConnections } from '../connections'
import { parseEmailAddress } from '../email-address'
import { HttpError } from '../http-error'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

/**
 * Derived from the getter, so the callbacks below follow the shape of the saved record.
 */
type Connections = ReturnType<GetConnections>['value']

/**
 * API routes for a store's mail server, WhatsApp and Expo account. Passwords and tokens are accepted but not stored.
 */
export function storeConnectionRoutes({ connectionsOf, expoOf, stores }: Service): Route[] {
  const getStore = ({ account, params }: RouteRequest) => stores.open(account, params.storeId)
  // `change` edits the record in place. If it throws, the save is skipped, so a callback has to
  // make its checks before its first assignment.
  const changeConnections = (call: RouteRequest, change: (connections: Connections) => void) => {
    const connections = connectionsOf(stores.change(call.account, call.params.storeId))
    change(connections.value)
    connections.save()
  }
  return [
    {
      method: 'GET',
      path: '/api/stores/:storeId/email-config',
      run: (call) => {
        const store = getStore(call)
        // `ownServer` is a choice apart from `smtp`: a store can keep a connected server and still
        // send in managed mode.
        const { ownServer, smtp } = connectionsOf(store).value
        // Spreading a null `smtp` adds nothing, so the answer is then just `configured: false`.
        return {
          mode: ownServer ? 'CUSTOM_SMTP' : 'MANAGED',
          smtp: { configured: smtp !== null, ...smtp },
          managed: { fromName: store.storeName, fromEmail: 'shops@tessaly.example' },
        }
      },
    },
    {
      method: 'PUT',
      path: '/api/stores/:storeId/email-config',
      run: (call) =>
        changeConnections(call, (connections) => {
          // Any other mode counts as managed. The server's details are kept, so the merchant can
          // switch back without connecting again.
          const ownServer = call.json.mode === 'CUSTOM_SMTP'
          // Keeps the rule that `ownServer` is true only while there is a server.
          if (ownServer && !connections.smtp) throw new HttpError(400, 'Connect your mail server first.', 'NO_SERVER')
          connections.ownServer = ownServer
        }),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/smtp-connect',
      run: (call) => {
        // The sender name is optional, so it is read apart from the required fields.
        const { fromName = '' } = call.json
        // The user and password have to be filled in, but just the first two values are taken from
        // the result.
        const [host, sender] = requireFields(call, ['host', 'from', 'user', 'pass'])
        const from = parseEmailAddress(sender)
        // The port may arrive as text: `"465"` becomes 465. Without one, 587 is used.
        const port = Number(call.json.port ?? 587)
        // `Number.isInteger` also rejects NaN, which a port such as `"abc"` turns into, and
        // fractions such as 2.5.
        if (!Number.isInteger(port) || port < 1 || port > 65_535 || !isHostName(host)) {
          throw new HttpError(400, `There is no mail server at ${host}, port ${port}.`, 'SERVER_NOT_FOUND')
        }
        // Connecting a server also selects it, so no separate change of mode is needed.
        changeConnections(call, (connections) => {
          connections.smtp = { host, port, from, fromName: String(fromName) }
          connections.ownServer = true
        })
      },
    },
    {
      method: 'DELETE',
      path: '/api/stores/:storeId/smtp-disconnect',
      // Both fields are reset together: with `ownServer` left on, the store would report a custom
      // server that it no longer has.
      run: (call) =>
        changeConnections(call, (connections) => Object.assign(connections, { smtp: null, ownServer: false })),
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/email-test',
      run: (call) => {
        // Only checks the request: the demo sends no emails.
        stores.change(call.account, call.params.storeId)
        parseEmailAddress(call.json.to)
      },
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/whatsapp-status',
      run: (call) => {
        const { whatsapp } = connectionsOf(getStore(call)).value
        return { configured: whatsapp !== null, whatsapp }
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/whatsapp-connect',
      run: (call) => {
        // The token must be filled in too, but it is not taken from the result.
        const [sendUrl] = requireFields(call, ['sendUrl', 'token'])
        if (!/^https?:/i.test(sendUrl) || !parseUrl(sendUrl)) {
          throw new HttpError(
            400,
            'The WhatsApp API address must be a web address, such as https://…',
            'INVALID_ADDRESS',
          )
        }
        changeConnections(call, (connections) => {
          // The default language applies when the field is missing or null; an empty text is kept.
          connections.whatsapp = { sendUrl, templateLang: String(call.json.templateLang ?? 'en_US') }
        })
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/whatsapp-test',
      run: (call) => {
        stores.change(call.account, call.params.storeId)
        const [phone] = requireFields(call, ['phone'])
        // Takes an optional plus and at least seven digits, spaces or hyphens: `+31 20 123`
        // passes, `12345` does not. A bad number is reported in a normal answer, while an empty
        // one has already thrown a 400.
        const sent = /^\+?[\d\s-]{7,}$/.test(phone)
        return { sent, error: sent ? null : 'That is not a phone number.' }
      },
    },
    {
      method: 'DELETE',
      path: '/api/stores/:storeId/whatsapp-disconnect',
      run: (call) => changeConnections(call, (connections) => Object.assign(connections, { whatsapp: null })),
    },
    {
      method: 'GET',
      path: '/api/stores/:storeId/expo-status',
      run: (call) => {
        // This `account` is the Expo account, not the merchant's account in `call`.
        const { account } = expoOf(getStore(call).id).value
        return { data: { connected: account !== null, expo: account } }
      },
    },
    {
      method: 'POST',
      path: '/api/stores/:storeId/expo-connect',
      run: (call) => {
        const expo = expoOf(stores.change(call.account, call.params.storeId).id)
        // All three fields are required, but the access token is left out of the result.
        const [accountName, projectSlug] = requireFields(call, [
          'expoAccountName',
          'expoProjectSlug',
          'expoAccessToken',
        ])
        expo.value.account = { accountName, projectSlug }
        expo.save()
      },
    },
    {
      method: 'DELETE',
      path: '/api/stores/:storeId/expo-disconnect',
      run: (call) => {
        const expo = expoOf(stores.change(call.account, call.params.storeId).id)
        expo.value.account = null
        expo.save()
      },
    },
  ]
}

/** Returns the named fields of a request, trimmed. Throws if one of them is empty. */
function requireFields<Names extends readonly [string, ...string[]]>({ json }: RouteRequest, names: Names) {
  // Stops at the first empty field, so the order of `names` decides which one is reported as
  // missing. The cast at the end restores one string for each name, which `map` would widen to an
  // array of unknown length.
  return names.map((name) => {
    // A value that is not text, such as a number, counts as empty.
    const text = typeof json[name] === 'string' ? json[name].trim() : ''
    if (!text) throw new HttpError(400, 'Fill in every field and try again.', 'INCOMPLETE', { missing: name })
    return text
  }) as { [Index in keyof Names]: string }
}
