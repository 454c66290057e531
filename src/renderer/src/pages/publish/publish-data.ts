import { filledText, type JsonRecord, listOr, recordOr, recordsIn } from '#shared/records'
import { createReading, readService } from '#window/reading'

/** The app's progress towards its release on Google Play. */
export interface PlayJourney {
  connected: boolean
  /** The Play Console could not be read this time. */
  unavailable: boolean
  /** False where the guided Google sign-in is not offered. */
  oauthAvailable: boolean
  steps: JsonRecord[]
  /** The app's page on Google Play. */
  storeUrl: string | null
  firstReleaseDone: boolean
  /** How many steps wait for the merchant; null when the service did not say. */
  needsYou: number | null
  publishLabel: string | null
}

export interface PlayCredentials {
  serviceAccountEmail: string | null
}

// Keyed by the app's id. They are loaded separately, so that one that fails leaves the others alone.
export const playJourney = createReading(fetchPlayJourney)
export const playCredentials = createReading(fetchPlayCredentials)

// The same data straight from the service, never from the cache. Used to check a change whose response was lost.
export async function fetchPlayJourney(appId: string): Promise<PlayJourney> {
  return parsePlayJourney(recordOr(await readService(`/apps/${appId}/play-journey`)))
}

export async function fetchPlayCredentials(appId: string): Promise<PlayCredentials> {
  const { android } = recordOr(await readService(`/apps/${appId}/store-credentials`))
  return { serviceAccountEmail: filledText(recordOr(android).serviceAccountEmail) }
}

function parsePlayJourney(record: JsonRecord): PlayJourney {
  const summary = recordOr(record.summary)
  return {
    connected: record.connected === true,
    unavailable: record.unavailable === true,
    oauthAvailable: record.oauthAvailable !== false,
    steps: recordsIn(listOr(record.steps)),
    storeUrl: filledText(recordOr(record.release).storeUrl),
    firstReleaseDone: summary.firstReleaseDone === true,
    needsYou: typeof summary.needsYou === 'number' ? summary.needsYou : null,
    publishLabel: filledText(summary.publishLabel),
  }
}
