/*
 * Imitates the parts of Google Play Console that a merchant needs: approving access, creating an
 * app's entry, deciding reviews and downloading a service account key. The approved account and
 * the app's entry are kept together in the app's saved platform accounts, under `google`. Creating
 * the entry moves an app from the "Create app" form to the "Your apps" list, because both are
 * derived from whether `recordOf` finds one. Reviews are not kept here: they come from the
 * uploaded builds, and decisions are passed on to `releases`.
 */
import { generateKeyPairSync } from 'node:crypto'
import { MERCHANT } from '../accounts'
import type { App } from '../apps'
import { createReplacementSite } from '../pages/layout'
import { action, choice, field, form, link, renderOverviewPage, row, section } from '../pages/overview'
import { renderConnectedPage } from '../pages/plain-pages'
import { getUploadedBuilds } from '../releases/uploaded-builds'
import { type Route, RouteResponse } from '../router'
import type { Service } from '../service'
import { parseForm, redirectTo } from './forms'
import { handleReviewDecision, renderReviewRow } from './reviews'

const HOME = '/play-console'
const KEYS = `${HOME}/service-accounts`

const SITE = createReplacementSite('Google', {
  name: 'Play Console',
  home: HOME,
  links: [
    ['All apps', HOME],
    ['Service accounts', KEYS],
  ],
})

/**
 * Prefilled as the reason in the refusal form of each open review, where the user can edit it
 * before sending.
 */
const REJECTION_REASON = 'Data safety: the form says that no data is collected, but the app asks for an email address.'

/** The demo's Play Console, where merchants give Tessaly access, create their app and see its reviews. */
export function playConsoleRoutes(service: Service): Route[] {
  const { accounts, accountsOf, apps, releases, stores } = service
  // Apps without an Android package name are left out of both the list and the form. It is a
  // function so that each request sees the current account and its apps.
  const getAndroidApps = () => apps.ownedBy(accounts.latest()).filter(({ androidPackageName }) => androidPackageName)
  /** Returns the app's entry in Play Console; null until the merchant has created it there. */
  const recordOf = (app: App) => accountsOf(app).value.google.record
  /** Returns the merchant's own Google account, and another one that they can switch to. */
  const googleAccountsOf = ({ storeId }: App): [own: string, other: string] => {
    // Falls back to the demo's merchant if the store has no owner among the demo accounts. The
    // second address is made from the name in lower case: Ann Lee becomes `ann.lee` before the @
    // sign.
    const { email, firstName, lastName } = stores.ownerOf(storeId) ?? MERCHANT
    return [email, `${firstName}.${lastName}@example.com`.toLowerCase()]
  }

  return [
    {
      method: 'GET',
      path: '/play-connect/:appId',
      run: ({ params }) => {
        const app = apps.find(params.appId)
        return renderOverviewPage({
          site: SITE,
          title: 'Connect Google Play',
          lead: `Tessaly may upload builds of ${apps.nameOf(app)}. Choose the account that owns your Play Console.`,
          sections: [
            section('Your Google accounts', {
              rows: googleAccountsOf(app).map((account) =>
                row({ title: account, side: [action('Approve', `/play-connect/${app.id}`, { account })] }),
              ),
            }),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: '/play-connect/:appId',
      run: (call) => {
        const app = apps.find(call.params.appId)
        const platformAccounts = accountsOf(app)
        const [own, other] = googleAccountsOf(app)
        // The submitted text is only compared, never stored. Anything but the second address,
        // including a missing field, selects the owner's own account, so one of these two is
        // always saved.
        platformAccounts.value.google.account = parseForm(call).account === other ? other : own
        platformAccounts.save()
        return renderConnectedPage('Google Play')
      },
    },
    {
      method: 'GET',
      path: HOME,
      run: () => {
        const createdApps = getAndroidApps().filter(recordOf)
        // The same test as above, negated, so each app lands in exactly one of the two lists: of
        // three apps with one entry, one is listed and two can be chosen in the form. The name
        // field is prefilled for the first of them.
        const missingApps = getAndroidApps().filter((app) => !recordOf(app))
        return renderOverviewPage({
          site: SITE,
          title: 'All apps',
          lead: 'An app must be created here once. After that, its builds come from Tessaly-AI.',
          sections: [
            section('Your apps', {
              text: createdApps.length === 0 && 'None yet.',
              rows: createdApps.map((app) =>
                row({
                  picture: app.images.appIcon,
                  title: recordOf(app)?.name ?? '',
                  text: app.androidPackageName ?? '',
                  side: [link('Open', `${HOME}/apps/${app.id}`)],
                }),
              ),
            }),
            section('Create app', {
              text:
                missingApps.length === 0 &&
                'Every app with an Android package name is here already. Names are set on the Tessaly dashboard.',
              form:
                missingApps.length === 0
                  ? undefined
                  : form(`${HOME}/apps`, 'Create app', [
                      field({ label: 'App name', name: 'name', value: missingApps[0] && apps.nameOf(missingApps[0]) }),
                      choice(
                        'Package name',
                        'id',
                        missingApps.map(({ androidPackageName, id }) => [id, `${androidPackageName}`]),
                      ),
                    ]),
            }),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: `${HOME}/apps`,
      run: (call) => {
        const { id, name } = parseForm(call)
        const app = apps.change(accounts.latest(), id)
        const platformAccounts = accountsOf(app)
        // An empty name falls back to the app's own name, so the entry has a title on the pages
        // that show it. Posting again for the same app replaces its entry.
        platformAccounts.value.google.record = { name: name || apps.nameOf(app) }
        platformAccounts.save()
        return redirectTo(`${HOME}/apps/${app.id}`)
      },
    },
    {
      method: 'GET',
      path: `${HOME}/apps/:appId`,
      run: ({ params }) => {
        const app = apps.open(accounts.latest(), params.appId)
        // The review route below fetches its builds with the same call, so the submission IDs in
        // these rows are the ones it can find.
        const uploads = getUploadedBuilds(service, app.id, 'ANDROID')
        return renderOverviewPage({
          site: SITE,
          title: recordOf(app)?.name ?? '',
          lead: app.androidPackageName ?? '',
          sections: [
            section('Releases', {
              text: uploads.length === 0 && 'None yet. Send a finished build from Tessaly-AI, and it appears here.',
              rows: uploads.map((upload) => renderReviewRow(upload, `${HOME}/apps/${app.id}/review`, REJECTION_REASON)),
            }),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: `${HOME}/apps/:appId/review`,
      run: (call) => {
        const app = apps.change(accounts.latest(), call.params.appId)
        // The posted ID is searched among this app's Android builds only; one that is not there
        // ends in a 404 error before the redirect. The Approve button sends no reason, which
        // `releases.decide` receives as null.
        handleReviewDecision(releases, getUploadedBuilds(service, app.id, 'ANDROID'), call)
        return redirectTo(`${HOME}/apps/${app.id}`)
      },
    },
    {
      method: 'GET',
      path: KEYS,
      run: () =>
        renderOverviewPage({
          site: SITE,
          title: 'Service accounts',
          lead: 'Where the Google sign-in is not available yet, the key of a service account lets Tessaly upload your builds.',
          sections: [
            section('tessaly-uploads', {
              rows: [
                row({
                  title: SERVICE_ACCOUNT_EMAIL,
                  text: 'May manage releases',
                  side: [link('Create JSON key', `${KEYS}/tessaly-uploads.json`)],
                }),
              ],
            }),
          ],
        }),
    },
    {
      method: 'GET',
      path: `${KEYS}/tessaly-uploads.json`,
      run: () => {
        // Each download makes a new key pair, and only the private key is used, so two downloaded
        // files differ. The call is synchronous: the service answers nothing else until the key is
        // ready.
        const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
        // The field names are those of Google's own key files. The private key is exported as PEM
        // text, whose line breaks `JSON.stringify` writes as escapes within one string.
        const key = {
          type: 'service_account',
          project_id: 'tessaly-demo',
          private_key: privateKey.export({ type: 'pkcs8', format: 'pem' }),
          client_email: SERVICE_ACCOUNT_EMAIL,
        }
        // The header makes the browser save the file under this name instead of showing the JSON.
        return new RouteResponse(JSON.stringify(key, null, 2), {
          headers: { 'Content-Disposition': 'attachment; filename="tessaly-uploads.json"' },
        })
      },
    },
  ]
}

/**
 * Declared below its uses, which works because they are inside `run` functions, called only after
 * the module has loaded. The page and the key file share it, so both name the same account.
 */
const SERVICE_ACCOUNT_EMAIL = 'uploads@tessaly-demo.iam.gserviceaccount.example'
