import { randomInt } from 'node:crypto'
import { clamp } from '#shared/designer/values'
import { isRecord } from '#shared/records'
import { logger } from '../../base/log'
import { getPrefs, setPrefs } from '../../base/preferences'
import { isInstalledCopy, PRODUCT_VERSION } from '../../base/product'
import { settings } from '../../base/settings'

const TIMEOUT_MS = 8_000
const EVENTS = ['app_open', 'tab_view', 'assistant_message', 'push_sent', 'email_sent']
const PARAMS = ['tab', 'count', 'kind']
const MAX_COUNT = 1_000_000
/** Only allows short identifiers, so that nothing a merchant has typed reaches analytics. */
const TABS = /^[a-z][a-z0-9-]{0,30}$/
const sessionId = secondsNow()

type Params = Record<string, string | number>

export function analyticsAvailable(): boolean {
  return settings.TSL_ANALYTICS_SECRET !== ''
}

/** Whether usage events may be sent. Reads the setting each time, so that a change applies at once. */
function analyticsOn(): boolean {
  return analyticsAvailable() && getPrefs().analytics === true
}

/** Saves whether usage statistics may be sent. */
export function setAnalytics(on: boolean): void {
  setPrefs({ analytics: on })
  if (on) track('app_open')
}

/** Sends an anonymous usage event in the background, if the merchant has consented. Never throws. */
export function track(name: unknown, params?: unknown): void {
  try {
    if (!analyticsOn() || !eventAllowed(name)) return
    void send(name, buildBody(clientId(), name, cleanParams(params))).catch(() => {})
  } catch {
    // Ignored: failed analytics must not interrupt the caller.
  }
}

function eventAllowed(name: unknown): name is string {
  return typeof name === 'string' && EVENTS.includes(name)
}

/** Returns the parameters of a usage event that may be sent, and leaves out all others. */
export function cleanParams(params: unknown): Params {
  const clean: Params = {}
  if (!isRecord(params)) return clean
  for (const [key, value] of Object.entries(params)) {
    if (!PARAMS.includes(key)) continue
    if (typeof value === 'number' && Number.isFinite(value)) clean[key] = clamp(Math.round(value), 0, MAX_COUNT)
    else if (typeof value === 'string' && key !== 'count' && TABS.test(value)) clean[key] = value
  }
  return clean
}

function clientId(): string {
  const saved = getPrefs().analyticsId
  return saved || setPrefs({ analyticsId: `${randomInt(2 ** 31)}.${secondsNow()}` }).analyticsId
}

function buildBody(clientId: string, name: string, params: Params) {
  const common = {
    app_name: 'tessaly-ai',
    app_version: PRODUCT_VERSION,
    os: process.platform,
    session_id: sessionId,
    engagement_time_msec: 100,
  }
  return { client_id: clientId, events: [{ name, params: { ...params, ...common } }] }
}

async function send(name: string, body: unknown): Promise<void> {
  const path = isInstalledCopy ? '/mp/collect' : '/debug/mp/collect'
  const query = new URLSearchParams({
    measurement_id: settings.TSL_ANALYTICS_ID,
    api_secret: settings.TSL_ANALYTICS_SECRET,
  })
  const response = await fetch(`${settings.TSL_ANALYTICS_URL}${path}?${query}`, {
    method: 'POST',
    // Send bytes, because a string would add a `Content-Type` header.
    body: new TextEncoder().encode(JSON.stringify(body)),
    signal: AbortSignal.timeout(TIMEOUT_MS),
  })
  if (!isInstalledCopy) logger.info(`analytics ${name}: ${response.status} ${(await response.text()).slice(0, 300)}`)
}

function secondsNow(): number {
  return Math.floor(Date.now() / 1000)
}
