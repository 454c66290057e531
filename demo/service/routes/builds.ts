/*
 * Starts builds, reports their progress and tells whether an app is ready to be built. Routes for
 * a single build go through `getBuild`, which finds the build and then checks access to its app. A
 * trigger request passes the readiness check, the choice of platforms, the obstacles of each
 * platform and the push key check in this order, and only then starts anything. The readiness
 * route uses the same `checks.missing` as the trigger, so both judge an app by the same list.
 */
import type { App, Platform } from '../apps'
import { HttpError } from '../http-error'
import { renderPlainPage } from '../pages/plain-pages'
import { AGREEMENT_DUE_MESSAGE } from '../releases/apple-accounts'
import { createBuildChecks } from '../releases/build-rules'
import { isPlayConnected } from '../releases/platform-accounts'
import { createReleaseFormatters } from '../releases/records'
import { getExpoBuildLog, getPreparationStatus } from '../releases/stages'
import type { Build } from '../releases/work'
import { getLimit, type Route, type RouteRequest } from '../router'
import type { Service } from '../service'

export function buildRoutes(service: Service): Route[] {
  const { accountsOf, apple, apps, designs, expoOf, now, origin, releases, stores } = service
  const formatBuild = createReleaseFormatters({ origin, releases }).build
  const checks = createBuildChecks(service)
  // Worked out from the build list on every call instead of being stored.
  const hasSuccessfulBuild = (app: App) =>
    releases.builds(app.id).some((build) => releases.state(build).status === 'SUCCESS')

  /** Returns the build of a request. `openApp` checks the merchant's access; `apps.change` requires write access. */
  const getBuild = ({ account, params }: RouteRequest, openApp = apps.open): Build => {
    const build = releases.catchUp().builds.find(({ id }) => id === params.buildId)
    if (!build) throw new HttpError(404, 'This build does not exist.', 'BUILD_NOT_FOUND')
    openApp(account, build.appId)
    return build
  }

  /** Throws if the app doesn't meet all requirements for a build, or if one is already running. */
  const assertCanStartBuild = (app: App) => {
    // The error has the code of the first missing item but the texts of all of them, so a client
    // can react to one code and still show the full list.
    const missing = checks.missing(app)
    const [firstMissing] = missing
    if (firstMissing) {
      const [code] = firstMissing
      throw new HttpError(400, 'The app is not ready to be built.', code, { errors: missing.map(([, text]) => text) })
    }
    // Comes after the readiness check, so an incomplete app with a running build gets the 400
    // error and not this one.
    if (releases.builds(app.id).some(releases.isRunning)) {
      throw new HttpError(409, 'A build is already in progress for this app.', 'BUILD_IN_PROGRESS')
    }
  }

  return [
    {
      method: 'GET',
      path: '/api/builds',
      run: ({ account, query }) => {
        const app = apps.open(account, query.get('appId') ?? undefined)
        const status = query.get('status')?.toUpperCase()
        // Formatted before filtering, because the filter compares the status of the formatted
        // build.
        const builds = releases.builds(app.id).map(formatBuild)
        // The limit applies after the filter. With `status=success&limit=2`, the response has up
        // to two successful builds, however many others come before them.
        return { data: builds.filter((build) => !status || build.status === status).slice(0, getLimit(query)) }
      },
    },
    {
      method: 'POST',
      path: '/api/builds/trigger',
      run: ({ account, json }) => {
        const app = apps.change(account, String(json.appId))
        assertCanStartBuild(app)
        const profile = String(json.profile ?? 'production')
        const autoSubmit = json.autoSubmit === true
        // The profile `production-apk` overrides the requested platform and builds for Android
        // only.
        const requestedPlatforms = parsePlatforms(app, profile === 'production-apk' ? 'ANDROID' : json.platform)
        const platforms: Platform[] = []
        const skipped: { platform: Platform; message: string; code: string }[] = []
        // An obstacle on one platform doesn't stop the other. If iOS is blocked and Android isn't,
        // Android is built and iOS is returned under `skipped` with its reason.
        for (const platform of requestedPlatforms) {
          const obstacle = checks.obstacle(app, platform, autoSubmit)
          if (obstacle) skipped.push({ platform, ...obstacle })
          else platforms.push(platform)
        }
        const [firstSkipped] = skipped
        // Only when no platform is left does the request fail, with the first obstacle as the
        // error.
        if (platforms.length === 0 && firstSkipped) {
          throw new HttpError(409, firstSkipped.message, firstSkipped.code)
        }
        const { pushKey } = accountsOf(app).value.apple
        // Tested after the obstacles, so a missing push key doesn't matter if iOS was skipped.
        // Only a literal `true` in `skipPushNotifications` lets the merchant go on without one.
        if (platforms.includes('IOS') && !pushKey && json.skipPushNotifications !== true) {
          throw new HttpError(400, 'Push notifications are not set up for this app.', 'PUSH_NOT_CONFIGURED')
        }
        // Before the first successful build, nobody has an older design on their phone. The current design then counts
        // as published, so that no update is due.
        const store = stores.find(app.storeId)
        // Runs after all checks, so a refused request publishes no design.
        if (store && !hasSuccessfulBuild(app)) designs.publishNewest(store, new Date(now()).toISOString())
        return {
          data: {
            builds: releases.startBuilds(app, platforms, { profile, autoSubmit }).map(formatBuild),
            skipped: skipped.map(({ platform, message }) => ({ platform, reason: message.replace(/\.$/, '') })),
          },
        }
      },
    },
    { method: 'GET', path: '/api/builds/:buildId', run: (call) => ({ data: formatBuild(getBuild(call)) }) },
    {
      method: 'GET',
      path: '/api/builds/:buildId/github-status',
      run: (call) => ({ data: getPreparationStatus(releases.state(getBuild(call))) }),
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/github-logs',
      run: (call) => {
        const { steps } = getPreparationStatus(releases.state(getBuild(call)))
        // Queued steps are left out, so the log holds only steps that have moved beyond the queue,
        // one per line.
        const lines = steps.filter(({ status }) => status !== 'queued').map(({ name, status }) => `${name} … ${status}`)
        return { data: { fullLog: lines.join('\n') } }
      },
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/eas-logs',
      run: (call) => {
        const build = getBuild(call)
        return { data: getExpoBuildLog(releases.state(build), build.failure) }
      },
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/download',
      run: (call) => {
        // The download address is taken from the formatted build. While that has none, the client
        // gets a 409 error instead of an empty link.
        const { artifactUrl } = formatBuild(getBuild(call))
        if (!artifactUrl) throw new HttpError(409, 'This build has no file to download.', 'NOT_FINISHED')
        return { data: { downloadUrl: artifactUrl } }
      },
    },
    { method: 'POST', path: '/api/builds/:buildId/sync', run: (call) => ({ data: formatBuild(getBuild(call)) }) },
    {
      method: 'POST',
      path: '/api/builds/:buildId/cancel',
      run: (call) => {
        // Cancelling modifies the build, hence `apps.change` here in place of the default.
        const build = getBuild(call, apps.change)
        releases.cancel(build)
        return { data: formatBuild(build) }
      },
    },
    {
      method: 'GET',
      path: '/downloads/:file',
      // The file name in the path isn't read; each address under `/downloads/` shows the same
      // page.
      run: () =>
        renderPlainPage([
          'Your finished app',
          'Your browser would save its file now. The demo builds no real app, so none comes.',
        ]),
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/expo-build-quota',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        return {
          data: {
            connected: expoOf(app.storeId).value.account !== null,
            builds: { platformBreakdown: { android: checks.meter(app, 'ANDROID'), ios: checks.meter(app, 'IOS') } },
            billingPeriod: { end: endOfMonth(now()) },
          },
        }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/build-readiness',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        const missing = checks.missing(app)
        // Read without `save`, as this route only reports the state.
        const accounts = accountsOf(app).value
        const { keyId, pushKey } = accounts.apple
        const { isAgreementDue } = apple.ofApp(app).value
        return {
          data: {
            ready: missing.length === 0,
            issues: missing.map(([, text]) => text),
            issuesCodes: missing.map(([code]) => code),
            hasSuccessfulBuild: hasSuccessfulBuild(app),
            appleAgreement: isAgreementDue
              ? { pending: true, message: AGREEMENT_DUE_MESSAGE, agreementsUrl: `${origin}/app-store-connect/business` }
              : { pending: false },
            notificationCredentials: { fcmConfigured: true, apnsConfigured: pushKey },
            storeCredentials: { appStoreConfigured: keyId !== null, playStoreConfigured: isPlayConnected(accounts) },
            assets: { appIcon: app.images.appIcon ?? null, splashScreen: app.images.splashScreen ?? null },
            warnings: [],
          },
        }
      },
    },
  ]
}

/**
 * Returns the first moment of the next month in UTC, which is the exclusive end of the current
 * one. In December the month index becomes 12, which `Date.UTC` turns into January of the
 * following year.
 */
function endOfMonth(now: number): string {
  const date = new Date(now)
  return new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1)).toISOString()
}

/**
 * Keeps the requested platforms for which the app has an identifier, with Android first. For an
 * app with only an Android package name, ALL gives just ANDROID, while IOS throws. A missing or
 * unknown platform matches nothing and throws as well, so the result is never empty.
 */
function parsePlatforms(app: App, requestedPlatform: unknown): Platform[] {
  const appPlatforms: Platform[] = []
  if (app.androidPackageName) appPlatforms.push('ANDROID')
  if (app.iosBundleIdentifier) appPlatforms.push('IOS')
  const platforms = appPlatforms.filter((platform) => requestedPlatform === 'ALL' || requestedPlatform === platform)
  if (platforms.length > 0) return platforms
  throw new HttpError(400, 'This app has no identifier for that platform.', 'PLATFORM_NOT_SET_UP')
}
