import { isRecord, unwrapData } from '#shared/records'
import { createReading, type Known, readRecord, useReading } from '../reading'
import { readStoreApp } from './store-app'
import { type TestedApp, type TestingStatus, uploadedFrom } from './testing-rules'

const reading = createReading(loadTestingStatus, { freshMs: 2 * 60_000 })

/** What the stores say about the app, or the last known answer when that cannot be read. */
export function testingStatus(storeId: string, fresh = false): Promise<TestingStatus | null> {
  return reading.read(storeId, { fresh }).catch(() => null)
}

/** To call after a change: everyone who shows the status gets a new one. */
export function refreshTesting(storeId: string | null | undefined): Promise<void> {
  return reading.refresh(storeId)
}

/** Null while it is not known. A changed `nonce` reads the status again. */
export function useTestingStatus(storeId: string | null, nonce = 0): TestingStatus | null {
  return useKnownTesting(storeId, nonce).value
}

/** For a page that also says why it can't be read. */
export function useKnownTesting(storeId: string | null, nonce = 0): Known<TestingStatus> {
  return useReading(reading, storeId, {
    refreshKey: nonce,
    // The merchant makes the app in the browser, and looks there whether a build has arrived.
    onReturn: ({ value }) => !value?.uploaded.any,
  })
}

async function loadTestingStatus(storeId: string, before: TestingStatus | null): Promise<TestingStatus> {
  const found = await readStoreApp(storeId)
  if (!found) return { app: null, asc: null, journey: null, uploaded: uploadedFrom(null, null, null) }
  const app: TestedApp = {
    appId: found.appId,
    appName: found.name,
    bundleId: found.ios,
    packageName: found.android,
    ios: found.ios !== null,
    android: found.android !== null,
  }
  const [asc, journey] = await Promise.all([
    app.ios ? readRecord(`/apps/${app.appId}/appstore-status`, unwrapStatus) : null,
    app.android ? readRecord(`/apps/${app.appId}/play-journey`, unwrapStatus) : null,
  ])
  // A store that does not answer this time is shown as it was.
  const known = before?.app?.appId === app.appId ? before : null
  const hasAppleAnswered = asc?.configured === false || Array.isArray(asc?.builds)
  const hasGoogleAnswered = journey !== null && !journey.unavailable
  const answers = {
    asc: hasAppleAnswered ? asc : (known?.asc ?? asc),
    journey: hasGoogleAnswered ? journey : (known?.journey ?? journey),
  }
  return { app, ...answers, uploaded: uploadedFrom(app, answers.asc, answers.journey) }
}

/** An answer that carries its `builds` at the top is whole, even when it has a `data` member. */
export function unwrapStatus(answer: unknown): unknown {
  return isRecord(answer) && 'builds' in answer ? answer : unwrapData(answer)
}
