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
  const record = createReleaseFormatters({ origin, releases }).build

  const { missing, meter, obstacle } = createBuildChecks(service)

  const buildOf = ({ account, params }: RouteRequest, change = false): Build => {
    const build = releases.catchUp().builds.find(({ id }) => id === params.buildId)
    if (!build) throw new HttpError(404, 'This build does not exist.', 'BUILD_NOT_FOUND')
    if (change) apps.change(account, build.appId)
    else apps.open(account, build.appId)
    return build
  }

  return [
    {
      method: 'GET',
      path: '/api/builds',
      run: ({ account, query }) => {
        const app = apps.open(account, query.get('appId') ?? undefined)
        const status = query.get('status')?.toUpperCase()
        const builds = releases.builds(app.id).map(record)
        return { data: builds.filter((build) => !status || build.status === status).slice(0, getLimit(query)) }
      },
    },
    {
      method: 'POST',
      path: '/api/builds/trigger',
      run: ({ account, json }) => {
        const app = apps.change(account, String(json.appId))
        const problems = missing(app)
        if (problems.length > 0) {
          const [first] = problems
          throw new HttpError(400, 'The app is not ready to be built.', first?.[0], {
            errors: problems.map(([, text]) => text),
          })
        }
        if (releases.builds(app.id).some(releases.isRunning)) {
          throw new HttpError(409, 'A build is already in progress for this app.', 'BUILD_IN_PROGRESS')
        }
        const profile = String(json.profile ?? 'production')
        const autoSubmit = json.autoSubmit === true
        const requested = platformsOf(app, profile === 'production-apk' ? 'ANDROID' : json.platform).map(
          (platform) => ({
            platform,
            obstacle: obstacle(app, platform, autoSubmit),
          }),
        )
        const platforms = requested.filter((one) => !one.obstacle).map(({ platform }) => platform)
        const [first] = requested
        if (platforms.length === 0 && first?.obstacle) {
          throw new HttpError(409, first.obstacle.message, first.obstacle.code)
        }
        const { pushKey } = accountsOf(app).value.apple
        if (platforms.includes('IOS') && !pushKey && json.skipPushNotifications !== true) {
          throw new HttpError(400, 'Push notifications are not set up for this app.', 'PUSH_NOT_CONFIGURED')
        }
        // Before the first successful build, nobody has an older design on their phone. The current design then counts
        // as published, so that no update is due.
        const store = stores.find(app.storeId)
        if (store && !releases.builds(app.id).some((build) => releases.state(build).status === 'SUCCESS')) {
          designs.publishNewest(store, new Date(now()).toISOString())
        }
        return {
          data: {
            builds: releases.startBuilds(app, platforms, { profile, autoSubmit }).map(record),
            skipped: requested.flatMap(({ platform, obstacle }) =>
              obstacle ? [{ platform, reason: obstacle.message.replace(/\.$/, '') }] : [],
            ),
          },
        }
      },
    },
    { method: 'GET', path: '/api/builds/:buildId', run: (call) => ({ data: record(buildOf(call)) }) },
    {
      method: 'GET',
      path: '/api/builds/:buildId/github-status',
      run: (call) => ({ data: getPreparationStatus(releases.state(buildOf(call))) }),
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/github-logs',
      run: (call) => {
        const { steps } = getPreparationStatus(releases.state(buildOf(call)))
        const lines = steps.filter(({ status }) => status !== 'queued').map(({ name, status }) => `${name} … ${status}`)
        return { data: { fullLog: lines.join('\n') } }
      },
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/eas-logs',
      run: (call) => {
        const build = buildOf(call)
        return { data: getExpoBuildLog(releases.state(build), build.failure) }
      },
    },
    {
      method: 'GET',
      path: '/api/builds/:buildId/download',
      run: (call) => {
        const { artifactUrl } = record(buildOf(call))
        if (!artifactUrl) throw new HttpError(409, 'This build has no file to download.', 'NOT_FINISHED')
        return { data: { downloadUrl: artifactUrl } }
      },
    },
    { method: 'POST', path: '/api/builds/:buildId/sync', run: (call) => ({ data: record(buildOf(call)) }) },
    {
      method: 'POST',
      path: '/api/builds/:buildId/cancel',
      run: (call) => {
        const build = buildOf(call, true)
        releases.cancel(build)
        return { data: record(build) }
      },
    },
    {
      method: 'GET',
      path: '/downloads/:file',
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
            builds: { platformBreakdown: { android: meter(app, 'ANDROID'), ios: meter(app, 'IOS') } },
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
        const problems = missing(app)
        const accounts = accountsOf(app).value
        const { keyId, pushKey } = accounts.apple
        const { isAgreementDue } = apple.ofApp(app).value
        return {
          data: {
            ready: problems.length === 0,
            issues: problems.map(([, text]) => text),
            issuesCodes: problems.map(([code]) => code),
            hasSuccessfulBuild: releases.builds(app.id).some((build) => releases.state(build).status === 'SUCCESS'),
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

function endOfMonth(now: number): string {
  const date = new Date(now)
  return new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1)).toISOString()
}

function platformsOf(app: App, requestedPlatform: unknown): Platform[] {
  const offered: Platform[] = [
    ...(app.androidPackageName ? (['ANDROID'] as const) : []),
    ...(app.iosBundleIdentifier ? (['IOS'] as const) : []),
  ]
  const platforms = offered.filter((platform) => requestedPlatform === 'ALL' || requestedPlatform === platform)
  if (platforms.length > 0) return platforms
  throw new HttpError(400, 'This app has no identifier for that platform.', 'PLATFORM_NOT_SET_UP')
}
