import { html } from '../pages/html'
import { overviewPage, row, section } from '../pages/overview'
import { approvalPage, plainPage } from '../pages/plain-pages'
import { Refusal } from '../refusal'
import { expoLog } from '../releases/stages'
import type { Route } from '../router'
import type { Service } from '../service'

/** Where links to Google Play, to TestFlight and to Expo lead in the demo. */
export function linkedPageRoutes({ accounts, apps, expoOf, releases, stores }: Service): Route[] {
  const appName = (packageName: string | null | undefined): string => {
    const app = apps.ofPackage(packageName ?? '')
    const name = app && (app.appName || stores.find(app.storeId)?.storeName)
    if (name) return name
    throw new Refusal(404, 'There is no app with this name.', 'APP_NOT_FOUND')
  }

  return [
    {
      method: 'GET',
      path: '/google-play/store/apps/details',
      run: ({ query }) => plainPage([appName(query.get('id')), 'So your app stands in Google Play for everybody.']),
    },
    {
      method: 'GET',
      path: '/google-play/apps/testing/:packageName',
      run: ({ params }) =>
        approvalPage(
          'Test this app',
          'Testers get new versions before everybody else.',
          appName(params.packageName),
          'Become a tester',
        ),
    },
    {
      method: 'POST',
      path: '/google-play/apps/testing/:packageName',
      run: ({ params }) =>
        plainPage([
          'You are a tester now',
          `Google Play gives you the test version of ${appName(params.packageName)}.`,
        ]),
    },
    {
      method: 'GET',
      path: '/testflight/join/:code',
      run: () =>
        plainPage(['You are invited to a test', 'Opened on an iPhone, this link installs the app with TestFlight.']),
    },
    {
      method: 'GET',
      path: '/expo',
      run: () =>
        overviewPage({
          title: 'Expo',
          lead: 'Your apps are built here, on your own account.',
          sections: [
            section('Access token', {
              text: html`Copy it into Tessaly-AI, under Store settings: <code>expo-demo-${accounts.latest().id.slice(0, 8)}</code>`,
            }),
            section('Projects', {
              text: 'Each store’s app is a project.',
              rows: stores.of(accounts.latest()).flatMap(({ id, storeName }) => {
                const { account } = expoOf(id).value
                return account
                  ? [row({ title: storeName, text: `@${account.accountName}/${account.projectSlug}` })]
                  : []
              }),
            }),
          ],
        }),
    },
    {
      method: 'GET',
      path: '/expo/builds/:easBuildId',
      run: ({ params }) => {
        const isMeant = ({ id }: { id: string }) => params.easBuildId === `eas-${id.slice(0, 8)}`
        const build = releases.catchUp().builds.find(isMeant)
        if (!build) throw new Refusal(404, 'There is no such build.', 'BUILD_NOT_FOUND')
        const { logs, status } = expoLog(releases.state(build), build.failure)
        return overviewPage({
          title: `Build ${build.versionName} (${build.versionCode})`,
          lead: `${build.platform === 'IOS' ? 'iPhone' : 'Android'} · ${status.toLowerCase().replace('_', ' ')}`,
          sections: [section('Log', { rows: logs.map((line) => row({ title: line })) })],
        })
      },
    },
  ]
}
