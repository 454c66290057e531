/*
 * Serves the page with API keys and people, and the routes behind its buttons. The page and the
 * routes that change something look up the Apple account of the latest account on every request,
 * so nothing is remembered in here. A change edits the account's value in place, calls save and
 * redirects to the keys page, which then reads the new state.
 */
import { generateKeyPairSync } from 'node:crypto'
import { parseEmailAddress } from '../../email-address'
import { HttpError } from '../../http-error'
import { html } from '../../pages/html'
import { action, choice, field, form, link, pill, renderOverviewPage, row, section } from '../../pages/overview'
import { API_KEY_ROLES, type ApiKey, type AppleTeam, createApiKey, getTeamEmails } from '../../releases/apple-accounts'
import { type Route, RouteResponse } from '../../router'
import type { Service } from '../../service'
import { parseForm, redirectTo, rejectCrossSiteForm } from '../forms'
import { APP_STORE_CONNECT_PATH, KEYS, SITE } from './site'

const PEOPLE_PATH = `${APP_STORE_CONNECT_PATH}/access/users`

/** Pages of the demo's App Store Connect for Tessaly's API keys and the merchant's team. */
export function appleAccessRoutes({ accounts, apple, now }: Service): Route[] {
  const getAppleAccount = () => apple.of(accounts.latest())

  // A revoked key keeps its row and its download link and loses only the Revoke button: revoking
  // marks a key, it does not remove it.
  const keyRow = ({ id, isRevoked, name, role }: ApiKey) =>
    row({
      title: name,
      text: `Key ID ${id} · ${role}`,
      side: isRevoked
        ? [pill('Revoked', 'err'), link('Download', `${KEYS}/${id}/AuthKey_${id}.p8`)]
        : [link('Download', `${KEYS}/${id}/AuthKey_${id}.p8`), action('Revoke', `${KEYS}/${id}/revoke`)],
    })

  const teamSection = ({ issuerId, keys, name }: AppleTeam) =>
    section(`Keys of ${name}`, { text: html`Issuer ID <code>${issuerId}</code>`, rows: keys.map(keyRow) })

  return [
    {
      method: 'GET',
      path: KEYS,
      run: () =>
        renderOverviewPage({
          site: SITE,
          title: 'App Store Connect API',
          lead: 'With a key, Tessaly signs your app and sends it here. Download its file, and copy the two IDs.',
          sections: [
            ...getAppleAccount().value.teams.map(teamSection),
            section('Generate API key', {
              form: form(KEYS, 'Generate', [
                field({ label: 'Name', name: 'name', value: 'Tessaly-AI' }),
                choice(
                  'Access',
                  'role',
                  API_KEY_ROLES.map((role) => [role, role]),
                ),
              ]),
            }),
            section('People', {
              text: 'They can work on your apps here, and test them as internal testers.',
              rows: getTeamEmails(getAppleAccount().value, accounts.latest()).map((email) => row({ title: email })),
              form: form(PEOPLE_PATH, 'Invite', [field({ label: 'Email', name: 'email' })]),
            }),
          ],
        }),
    },
    {
      method: 'POST',
      path: KEYS,
      run: (call) => {
        const { name, role: requestedRole } = parseForm(call)
        // Takes over only a role from the list. A missing or unknown one, such as "Boss", becomes
        // Developer and raises no error.
        const role = API_KEY_ROLES.find((known) => known === requestedRole) ?? 'Developer'
        const account = getAppleAccount()
        account.value.teams[0].keys.unshift(createApiKey(name || 'Key', role, now()))
        account.save()
        return redirectTo(KEYS)
      },
    },
    {
      method: 'POST',
      path: PEOPLE_PATH,
      run: (call) => {
        const email = parseEmailAddress(parseForm(call).email).toLowerCase()
        const account = getAppleAccount()
        // Inviting somebody who is on the team already adds nothing and still ends at the page.
        // The address is in lower case before it is compared and stored.
        if (!getTeamEmails(account.value, accounts.latest()).includes(email)) {
          account.value.invited = [...(account.value.invited ?? []), email]
        }
        account.save()
        return redirectTo(KEYS)
      },
    },
    {
      method: 'GET',
      path: `${KEYS}/:keyId/:file`,
      run: ({ params }) => {
        // Makes a new P-256 key pair for each download and stores neither half, so two downloads
        // of the same key differ.
        const { privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
        // The file name comes from the URL. "AuthKey_AB12.p8" stays as it is, while quotes and
        // line breaks, which would break the header, are dropped.
        return new RouteResponse(privateKey.export({ type: 'pkcs8', format: 'pem' }), {
          type: 'application/pkcs8',
          headers: { 'Content-Disposition': `attachment; filename="${params.file?.replace(/[^\w.]/g, '')}"` },
        })
      },
    },
    {
      method: 'POST',
      path: `${KEYS}/:keyId/revoke`,
      run: (call) => {
        // This form has no fields to parse, so the check that parseForm makes for the other forms
        // is called directly, before the key changes.
        rejectCrossSiteForm(call)
        const account = getAppleAccount()
        const key = account.value.teams.flatMap(({ keys }) => keys).find(({ id }) => id === call.params.keyId)
        if (!key) throw new HttpError(404, 'There is no such key.', 'KEY_NOT_FOUND')
        key.isRevoked = true
        account.save()
        return redirectTo(KEYS)
      },
    },
  ]
}
