/*
 * Stands in for the pages outside the application that it links to: store entries, tester
 * invitations and Expo's logs. The routes only read. What they show comes from the same apps,
 * releases and Expo accounts that the rest of the demo changes, so a page follows the state of a
 * build without a copy of its own. Something that can't be found ends in a 404 with its own code.
 */
import type { App } from '../apps'
import { HttpError } from '../http-error'
import { html } from '../pages/html'
import { createReplacementSite } from '../pages/layout'
import { link, renderOverviewPage, row, section } from '../pages/overview'
import { renderApprovalPage, renderPlainPage } from '../pages/plain-pages'
import { getExpoBuildLog, getSubmissionLog } from '../releases/stages'
import { getUploadedBuilds, isLiveOnGooglePlay } from '../releases/uploaded-builds'
import type { Route } from '../router'
import type { Service } from '../service'

const GOOGLE_PLAY = createReplacementSite('Google', { name: 'Google Play', home: '/google-play' })
/**
 * Its home is the start address of App Store Connect, which redirects to the app list there.
 */
const TESTFLIGHT = createReplacementSite('Apple', { name: 'TestFlight', home: '/app-store-connect' })
const EXPO = createReplacementSite('Expo', { name: 'Expo', home: '/expo' })

/** Pages that replace Google Play, TestFlight and Expo, because the application links to them. */
export function linkedPageRoutes(service: Service): Route[] {
  const { accounts, apps, expoOf, releases, stores } = service
  // Accepts null and undefined because a query parameter or a path parameter may be missing. An
  // empty name skips the lookup and gets the same 404 as an unknown one. The lookup is by package
  // name alone and does not ask whose app it is.
  const getApp = (packageName: string | null | undefined) => {
    const app = packageName && apps.ofPackage(packageName)
    if (app) return app
    throw new HttpError(404, 'There is no app with this name.', 'APP_NOT_FOUND')
  }
  // Worked out from the uploaded Android builds each time, so an app appears in Google Play
  // without anything being stored for it.
  const isLive = (app: App) => isLiveOnGooglePlay(getUploadedBuilds(service, app.id, 'ANDROID'))

  return [
    {
      method: 'GET',
      path: '/google-play',
      run: () =>
        renderOverviewPage({
          site: GOOGLE_PLAY,
          title: 'Apps of your stores',
          lead: 'Everybody can install them.',
          sections: [
            section('In Google Play', {
              rows: apps
                .of(accounts.latest())
                .filter(isLive)
                .map((app) =>
                  row({
                    picture: app.images.appIcon,
                    title: apps.nameOf(app),
                    side: [link('Open', `/google-play/store/apps/details?id=${app.androidPackageName}`)],
                  }),
                ),
            }),
          ],
        }),
    },
    {
      method: 'GET',
      path: '/google-play/store/apps/details',
      // Reads the ID from the query, as the links in the list above write it. An app that is not
      // live has a page too, which says so.
      run: ({ query }) => {
        const app = getApp(query.get('id'))
        const text = isLive(app)
          ? 'Everybody finds your app in Google Play now.'
          : 'Your app is not in Google Play yet.'
        return renderPlainPage([apps.nameOf(app), text], { site: GOOGLE_PLAY })
      },
    },
    {
      method: 'GET',
      path: '/google-play/apps/testing/:packageName',
      run: ({ params }) =>
        renderApprovalPage(
          'Test this app',
          'Testers get new versions before everybody else.',
          apps.nameOf(getApp(params.packageName)),
          { button: 'Become a tester', site: GOOGLE_PLAY },
        ),
    },
    {
      method: 'POST',
      path: '/google-play/apps/testing/:packageName',
      // Nothing is stored here, so the route answers with the page itself and not with a redirect.
      // getApp still gives a 404 for an unknown package.
      run: ({ params }) => {
        const text = `Google Play gives you the test version of ${apps.nameOf(getApp(params.packageName))}.`
        return renderPlainPage(['You are a tester now', text], { site: GOOGLE_PLAY })
      },
    },
    {
      method: 'GET',
      path: '/testflight/join/:code',
      run: () =>
        renderPlainPage(
          ['You are invited to a test', 'Opened on an iPhone, this link installs the app with TestFlight.'],
          {
            site: TESTFLIGHT,
          },
        ),
    },
    {
      method: 'GET',
      path: '/expo',
      // The token is derived from the account's ID and not drawn at random, so the page shows the
      // same one at each visit.
      run: () =>
        renderOverviewPage({
          site: EXPO,
          title: 'Your Expo account',
          lead: `Your apps are built here, on your own account. Its name is ${accounts.latest().firstName.toLowerCase()}.`,
          sections: [
            section('Access token', {
              text: html`Copy it into Tessaly-AI, under Store settings: <code>expo-demo-${accounts.latest().id.slice(0, 8)}</code>`,
            }),
            section('Projects', {
              text: 'Each store’s app is a project.',
              rows: stores.of(accounts.latest()).flatMap(({ id, storeName }) => {
                // A store without an Expo account gives an empty list, which flatMap drops: of
                // three stores with two accounts, two rows remain.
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
        // The ID in the URL is not looked up in a field but rebuilt for each build from the first
        // eight characters of its own ID: a build whose ID starts with 3f2a91c0 is found as
        // eas-3f2a91c0.
        const build = releases.catchUp().builds.find(({ id }) => params.easBuildId === `eas-${id.slice(0, 8)}`)
        if (!build) throw new HttpError(404, 'There is no such build.', 'BUILD_NOT_FOUND')
        // The log is derived from the build's present state and its failure, so reloading the page
        // can show more lines while the build goes on.
        const { logs } = getExpoBuildLog(releases.state(build), build.failure)
        return renderLogPage(`Build ${build.versionName} (${build.versionCode})`, logs)
      },
    },
    {
      method: 'GET',
      path: '/expo/submissions/:submissionId',
      run: ({ params }) => {
        // Unlike a build, a submission is found by its full ID, without a prefix or shortening.
        const submission = releases.catchUp().submissions.find(({ id }) => id === params.submissionId)
        if (!submission) throw new HttpError(404, 'There is no such submission.', 'SUBMISSION_NOT_FOUND')
        const store = submission.platform === 'IOS' ? 'the App Store' : 'Google Play'
        return renderLogPage(`Sent to ${store}`, getSubmissionLog(releases.state(submission), submission.failure))
      },
    },
  ]
}

/**
 * Shared by the build log and the submission log, with one row per line. It can stand below the
 * routes although it is a const, because they call it only when a request comes in, after the
 * module has loaded.
 */
const renderLogPage = (title: string, lines: string[]) =>
  renderOverviewPage({
    site: EXPO,
    title,
    lead: 'What Expo wrote meanwhile.',
    sections: [
      section('Log', { text: lines.length === 0 && 'Nothing yet.', rows: lines.map((line) => row({ title: line })) }),
    ],
  })
