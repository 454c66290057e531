/*
 * Serves the app list, the page of one app with its reviews, and its TestFlight page. An app
 * counts as created here once its Apple record is set: the form for a new app writes that record,
 * and the other pages find their app by the appleId in it. Uploaded iOS builds are the common
 * source for the review rows and the TestFlight rows. Routes that change something end in a
 * redirect to the app's page, which reads everything again.
 */
import { randomInt } from 'node:crypto'
import type { App } from '../../apps'
import { HttpError } from '../../http-error'
import { choice, field, form, link, pill, renderOverviewPage, row, section } from '../../pages/overview'
import { getUploadedBuilds } from '../../releases/uploaded-builds'
import type { Route } from '../../router'
import type { Service } from '../../service'
import { parseForm, redirectTo } from '../forms'
import { handleReviewDecision, renderReviewRow } from '../reviews'
import { APP_STORE_CONNECT_PATH, SITE } from './site'

const NO_NEW_APPS =
  'Every app with an iPhone bundle identifier is here already. Identifiers are set on the Tessaly dashboard.'
const REJECTION_REASON = 'Guideline 2.1: the app shows an empty page after the cart. Please send a build that works.'

/** Pages of the demo's App Store Connect for the merchant's apps, with their reviews and TestFlight builds. */
export function appleAppRoutes(service: Service): Route[] {
  const { accounts, accountsOf, apps, releases } = service
  // Leaves out apps without an iPhone bundle identifier, such as one that is for Android only.
  // They appear neither in the list nor in the form for new apps.
  const getIosApps = () => apps.ownedBy(accounts.latest()).filter(({ iosBundleIdentifier }) => iosBundleIdentifier)
  // The record is missing until the app is created on this site. The dashboard looks at the same
  // record: once it is set, the bundle identifier can't be edited there any more.
  const recordOf = (app: App) => accountsOf(app).value.apple.record
  // Looks only through the apps of the latest account, so the ID of somebody else's app ends in
  // the same 404 as an ID that does not exist.
  const appOf = (appleId: string | undefined) => {
    const app = getIosApps().find((one) => recordOf(one)?.appleId === appleId)
    if (app) return app
    throw new HttpError(404, 'There is no such app in your account.', 'APP_NOT_FOUND')
  }

  // Called only with at least one app, because the page shows NO_NEW_APPS for an empty list. The
  // name is filled in from the first app, while the choice offers the bundle IDs of them all.
  const renderNewAppForm = (appsToCreate: App[]) => {
    const [firstApp] = appsToCreate
    // The filter in getIosApps has dropped empty identifiers, but the type still allows null, so
    // String only settles the type here.
    const bundleIds = appsToCreate.map(({ iosBundleIdentifier }) => String(iosBundleIdentifier))
    return form(`${APP_STORE_CONNECT_PATH}/apps`, 'Create', [
      field({
        label: 'Name',
        name: 'name',
        value: firstApp && apps.nameOf(firstApp),
        hint: 'As customers find it in the App Store',
      }),
      choice('Primary language', 'language', [
        ['en', 'English'],
        ['de', 'German'],
        ['fr', 'French'],
      ]),
      choice(
        'Bundle ID',
        'bundleId',
        bundleIds.map((id) => [id, id]),
      ),
      field({ label: 'SKU', name: 'sku', value: 'app001', hint: 'Any word that customers never see' }),
    ])
  }

  return [
    {
      method: 'GET',
      path: `${APP_STORE_CONNECT_PATH}/apps`,
      run: () => {
        // Splits the apps by whether they have a record, so that each one is in exactly one of the
        // two sections and moves over when it is created.
        const createdApps = getIosApps().filter(recordOf)
        const appsToCreate = getIosApps().filter((app) => !recordOf(app))
        return renderOverviewPage({
          site: SITE,
          title: 'Apps',
          lead: 'An app must stand here before Apple takes its first build.',
          sections: [
            section('Your apps', {
              text: createdApps.length === 0 && 'None yet.',
              rows: createdApps.map((app) => {
                // The list holds only apps with a record, so the empty object is there for the
                // type and not for a real case.
                const { appleId, name } = recordOf(app) ?? {}
                const text = `${app.iosBundleIdentifier} · App ID ${appleId}`
                return row({
                  picture: app.images.appIcon,
                  title: `${name}`,
                  text,
                  side: [link('Open', `${APP_STORE_CONNECT_PATH}/apps/${appleId}`)],
                })
              }),
            }),
            section(
              'New app',
              appsToCreate.length > 0 ? { form: renderNewAppForm(appsToCreate) } : { text: NO_NEW_APPS },
            ),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: `${APP_STORE_CONNECT_PATH}/apps`,
      run: (call) => {
        const { bundleId, name } = parseForm(call)
        // The bundle ID must belong to an app of this account that has no record yet. Sending the
        // form a second time therefore finds no app and gets the 400, and the first appleId stays.
        const app = getIosApps().find((one) => one.iosBundleIdentifier === bundleId && !recordOf(one))
        if (!app || !name) throw new HttpError(400, 'Choose a bundle ID and give the app a name.', 'INCOMPLETE')
        // The upper bound of randomInt is exclusive, so it always gives eight digits. With 64 in
        // front the ID has ten, such as 6412345678.
        const appleId = `64${randomInt(10_000_000, 99_999_999)}`
        const platformAccounts = accountsOf(apps.change(accounts.latest(), app.id))
        // From here on recordOf finds the app, so the redirect below leads to a page that exists.
        // It needs the save first.
        platformAccounts.value.apple.record = { appleId, name }
        platformAccounts.save()
        return redirectTo(`${APP_STORE_CONNECT_PATH}/apps/${appleId}`)
      },
    },
    {
      method: 'GET',
      path: `${APP_STORE_CONNECT_PATH}/apps/:appleId`,
      run: ({ params }) => {
        const app = appOf(params.appleId)
        const uploads = getUploadedBuilds(service, app.id, 'IOS')
        const path = `${APP_STORE_CONNECT_PATH}/apps/${params.appleId}`
        return renderOverviewPage({
          site: SITE,
          title: recordOf(app)?.name ?? '',
          lead: `${app.iosBundleIdentifier} · App ID ${params.appleId}`,
          sections: [
            section('App Review', {
              text:
                uploads.length === 0 &&
                'No version yet. Send a build from Tessaly-AI, and its review starts by itself.',
              rows: uploads.map((upload) => renderReviewRow(upload, `${path}/review`, REJECTION_REASON)),
            }),
            section('TestFlight', {
              rows: [row({ title: 'Builds for testers', side: [link('Open', `${path}/testflight/ios`)] })],
            }),
          ],
        })
      },
    },
    {
      method: 'POST',
      path: `${APP_STORE_CONNECT_PATH}/apps/:appleId/review`,
      run: (call) => {
        // appOf turns the appleId of the URL into an app or a 404. Only then does apps.change get
        // the app's own ID, which is a different one.
        const app = apps.change(accounts.latest(), appOf(call.params.appleId).id)
        handleReviewDecision(releases, getUploadedBuilds(service, app.id, 'IOS'), call)
        return redirectTo(`${APP_STORE_CONNECT_PATH}/apps/${call.params.appleId}`)
      },
    },
    {
      method: 'GET',
      path: `${APP_STORE_CONNECT_PATH}/apps/:appleId/testflight/ios`,
      run: ({ params }) => {
        const app = appOf(params.appleId)
        const { groups, testers } = accountsOf(app).value
        const uploads = getUploadedBuilds(service, app.id, 'IOS')
        // A tester can be in several groups and counts in each: with one tester in groups A and B
        // and another in B, A shows 1 and B shows 2.
        const countTesters = (groupId: string) => testers.filter(({ groupIds }) => groupIds.includes(groupId)).length
        return renderOverviewPage({
          site: SITE,
          title: 'TestFlight',
          lead: `${recordOf(app)?.name}, before everybody has it.`,
          sections: [
            section('Builds', {
              text: uploads.length === 0 && 'None yet.',
              rows: uploads.map(({ at, build }) =>
                row({ title: `${build.versionName} (${build.versionCode})`, text: `Uploaded ${at.slice(0, 10)}` }),
              ),
            }),
            section('Groups', {
              text: groups.length === 0 ? 'None yet.' : 'Testers are invited on the Testing page of Tessaly-AI.',
              rows: groups.map(({ id, isInternal, name }) =>
                row({
                  title: name,
                  text: `${countTesters(id)} testers`,
                  side: [pill(isInternal ? 'Internal' : 'External')],
                }),
              ),
            }),
          ],
        })
      },
    },
  ]
}
