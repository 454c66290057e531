import type { ErrorEvent } from '@sentry/node'
import { logger } from '../../base/log'
import { getPrefs, setPrefs } from '../../base/preferences'
import { isInstalledCopy, PRODUCT_VERSION } from '../../base/product'
import { scrub } from '../../base/scrub'
import { settings } from '../../base/settings'
import { saveCrashDump } from './crash-dumps'

type Sentry = typeof import('@sentry/node')

let sentryModule: Promise<Sentry> | null = null

export function crashReportsAvailable(): boolean {
  return settings.TSL_CRASH_REPORT_URL !== ''
}

/** Starts saving crash dumps, which stay on this computer. Only sends crash reports if the merchant has consented. */
export function initReporting(): void {
  process.on('uncaughtExceptionMonitor', saveCrashDump)
  if (getPrefs().telemetry) startSentry()
}

function startSentry(): void {
  if (sentryModule || !crashReportsAvailable()) return
  // Loaded on first use, because most merchants never turn on crash reports.
  sentryModule = import('@sentry/node').then((sentry) => {
    sentry.init({
      dsn: settings.TSL_CRASH_REPORT_URL,
      release: `tessaly-ai@${PRODUCT_VERSION}`,
      environment: isInstalledCopy ? 'production' : 'development',
      // Disable the default integrations, which also collect earlier requests and the computer's name.
      defaultIntegrations: false,
      integrations: [
        sentry.onUncaughtExceptionIntegration({ exitEvenIfOtherHandlersAreRegistered: false }),
        sentry.onUnhandledRejectionIntegration({ mode: 'none' }),
        sentry.linkedErrorsIntegration(),
      ],
      includeServerName: false,
      beforeSend: cleanReport,
    })
    logger.info('Crash reports are on')
    return sentry
  })
  sentryModule.catch((error) => logger.warn('Could not start crash reporting:', error))
}

/** Saves whether crash reports may be sent, and starts or stops sending them. */
export function setCrashReports(on: boolean): void {
  setPrefs({ telemetry: on })
  if (on) startSentry()
  else stopSentry()
}

function stopSentry(): void {
  if (!sentryModule) return
  sentryModule.then((sentry) => sentry.close()).catch(() => {})
  sentryModule = null
  logger.info('Crash reports are off')
}

/** Removes personal data from a crash report before it is sent. */
function cleanReport(report: ErrorEvent): ErrorEvent {
  // Remove `extra`: it contains the whole thrown value if that is not an `Error`, such as a response from the service.
  const { user, breadcrumbs, request, server_name, extra, ...rest } = report
  return {
    ...rest,
    ...(rest.message !== undefined && { message: scrub(rest.message) }),
    exception: rest.exception && { values: rest.exception.values?.map(cleanException) },
  }
}

type Exception = NonNullable<NonNullable<ErrorEvent['exception']>['values']>[number]

function cleanException(exception: Exception): Exception {
  // Scrub file paths: they contain the home folder, which is usually named after the merchant.
  const frames = exception.stacktrace?.frames?.map((frame) => ({
    ...frame,
    ...(frame.filename && { filename: scrub(frame.filename) }),
    ...(frame.abs_path && { abs_path: scrub(frame.abs_path) }),
  }))
  return {
    ...exception,
    ...(exception.value !== undefined && { value: scrub(exception.value) }),
    ...(frames && { stacktrace: { ...exception.stacktrace, frames } }),
  }
}
