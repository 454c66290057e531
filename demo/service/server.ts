import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { readSettings, type Settings } from '#shared/settings'
import { simulatedWebRoutes } from '../web/web'
import { createFaultSimulator, type Fault, type RecordedRequest, type RequestFilter } from './faults'
import type { ReceivedMessages } from './marketing/received'
import type { FailureKind } from './releases/failures'
import { accountRoutes } from './routes/account'
import { appDiscountRoutes } from './routes/app-discounts'
import { appStoreScreenshotRoutes } from './routes/app-store-screenshots'
import { appStoreStatusRoutes } from './routes/app-store-status'
import { appleSetupRoutes } from './routes/apple-setup'
import { appRoutes } from './routes/apps'
import { buildRoutes } from './routes/builds'
import { catalogueRoutes } from './routes/catalogue'
import { designRoutes } from './routes/design'
import { googleSetupRoutes } from './routes/google-setup'
import { mediaRoutes } from './routes/media'
import { notificationRoutes } from './routes/notifications'
import { storeCredentialsRoutes } from './routes/platform-credentials'
import { previewRoutes } from './routes/preview'
import { previewAppRoutes } from './routes/preview-app'
import { pushNotificationRoutes } from './routes/push-notifications'
import { storeAppRoutes } from './routes/store-app'
import { storeConnectionRoutes } from './routes/store-connections'
import { storeSettingsRoutes } from './routes/store-settings'
import { storeRoutes } from './routes/stores'
import { submissionRoutes } from './routes/submissions'
import { supportRoutes } from './routes/support'
import { testingRoutes } from './routes/testing'
import { updateSiteRoutes } from './routes/update-site'
import { updateRoutes } from './routes/updates'
import { webSiteRoutes } from './routes/web-site'
import { serve } from './serve'
import { createService } from './service'
import { appStoreConnectRoutes } from './sites/app-store-connect'
import { controlPageRoutes } from './sites/control-page'
import { dashboardRoutes } from './sites/dashboard'
import { linkedPageRoutes } from './sites/linked-pages'
import { marketingDashboardRoutes } from './sites/marketing-dashboard'
import { playConsoleRoutes } from './sites/play-console'

interface DemoOptions {
  /** 0 means any free port. If the port is in use, a free one is used instead. */
  port: number
  stateFolder: string
  now?: () => number
}

export interface DemoService {
  /** URL of the service's website. Its API is under `/api`. */
  url: string
  /** Environment variables that make the application use this service. */
  environment: Partial<Settings>
  misbehave(fault: Fault): void
  behave(): void
  requests(filter?: RequestFilter): RecordedRequest[]
  /** Simulates another person who has the store's Designer open in a browser; null closes it. */
  holdDesigner(storeId: string, name: string | null): void
  /** Makes the next job of this kind fail with the given reason. */
  failNext(kind: FailureKind, failure: string): void
  /** Ends all running builds, submissions and updates immediately. */
  hurry(): void
  /** Returns how many pushes and emails each customer of a store has received since the service was started. */
  received(storeId: string): ReceivedMessages[]
  stop(): Promise<void>
}

/** Starts a local replacement for every hosted service that the application uses. */
export async function startDemoService({ port, stateFolder, now = Date.now }: DemoOptions): Promise<DemoService> {
  const server = createServer()
  await listen(server, port).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error
    return listen(server, 0)
  })
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const service = createService(url, stateFolder, now)
  const faults = createFaultSimulator()
  const routes = [
    ...accountRoutes(service),
    ...storeRoutes(service),
    ...designRoutes(service),
    ...catalogueRoutes(service),
    ...mediaRoutes(service),
    ...appRoutes(service),
    ...buildRoutes(service),
    ...submissionRoutes(service),
    ...updateRoutes(service),
    ...testingRoutes(service),
    ...appleSetupRoutes(service),
    ...appStoreStatusRoutes(service),
    ...appStoreScreenshotRoutes(service),
    ...googleSetupRoutes(service),
    ...storeCredentialsRoutes(service),
    ...storeSettingsRoutes(service),
    ...storeConnectionRoutes(service),
    ...pushNotificationRoutes(service),
    ...appDiscountRoutes(service),
    ...notificationRoutes(service),
    ...supportRoutes(service),
    ...previewRoutes(service),
    ...storeAppRoutes(),
    ...previewAppRoutes(service),
    ...updateSiteRoutes(service),
    ...webSiteRoutes(service),
    ...simulatedWebRoutes(service),
    ...dashboardRoutes(service),
    ...marketingDashboardRoutes(service),
    ...appStoreConnectRoutes(service),
    ...playConsoleRoutes(service),
    ...linkedPageRoutes(service),
    ...controlPageRoutes(service),
  ]
  server.on('request', (request, response) => void serve(request, response, { service, faults, routes }))

  return {
    url,
    environment: createEnvironment(url),
    misbehave: faults.misbehave,
    behave: faults.behave,
    requests: faults.requests,
    holdDesigner: service.holdDesigner,
    failNext: service.failures.set,
    hurry: service.releases.hurry,
    received: service.received.of,
    stop: () =>
      new Promise((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}

/**
 * Returns the settings that make the application use this demo: in all URLs that point to the demo, the default port is
 * replaced with the actual one.
 */
function createEnvironment(url: string): Partial<Settings> {
  const defaults = readSettings({})
  const defaultUrl = defaults.TSL_WEB_URL
  const demoSettings = Object.entries(defaults).filter(([, value]) => value.startsWith(defaultUrl))
  return {
    ...Object.fromEntries(demoSettings.map(([name, value]) => [name, value.replace(defaultUrl, url)])),
    TSL_WEB_STAND_IN_URL: `${url}/web`,
  }
}

function listen(server: ReturnType<typeof createServer>, port: number): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', () => {
      server.off('error', reject)
      resolve()
    })
  })
}
