import type { AddStoreResult, AppSummary, ConnectStep, StoreSummary } from '#shared/account'
import { isEmailAddress } from '#shared/email-address'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { parseUrl, withScheme } from '#shared/parse-url'
import {
  filterRecords,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
  tryParseJson,
} from '#shared/records'
import { failure, type Result, success } from '#shared/result'
import { describeError } from '../base/describe-error'
import { settings } from '../base/settings'
import { ApiError } from '../service/api-error'
import { isInvalidBody, request, requestJson, tessly } from '../service/client'
import { CHANGE_TIMEOUT_MS, requestChange, sendAndVerify } from '../service/send-and-verify'
import { friendlyStatus, toFailure } from '../service/to-result'

const WP_PLUGIN_SLUG = 'tessaly-mobile-app-builder-for-woocommerce'
const SHOPIFY_LISTING_URL = settings.TSL_SHOPIFY_LISTING_URL

/** Error codes of the service for a store that already exists. */
const ALREADY_EXISTS_CODES = ['STORE_SHARED_WITH_YOU', 'STORE_ALREADY_REGISTERED']

/** Button labels. The assistant mentions them, and the window translates them. */
const STEP_LABELS = {
  shopify: 'Approve Tessaly in Shopify',
  approve: 'Approve Tessaly in WordPress (installs the plugin)',
  installToo: 'Or install the plugin yourself',
  install: 'Install the Tessaly plugin in WordPress',
  finish: 'Open Tessaly in WordPress to finish connecting',
}

export async function listStores(): Promise<Result<StoreSummary[]>> {
  try {
    // Limit the waiting time: every change to a design begins with this request, and blocks later changes.
    const response = await requestJson('GET', '/stores', undefined, { withinMs: CHANGE_TIMEOUT_MS })
    return success(filterRecords(recordOrEmpty(response).stores).map(storeFrom))
  } catch (error) {
    return failure((error as Error).message)
  }
}

export async function addStore(website: string, name?: string): Promise<Result<AddStoreResult>> {
  const input = website.trim()
  if (!input) return failure(ERROR_MESSAGES.noWebsite)
  const url = withScheme(input).replace(/^http:/i, 'https:')
  const host = parseUrl(url)?.host
  // Reject email addresses: their domain would be added as a store, such as "gmail.com".
  if (host === undefined || isEmailAddress(input)) return failure(ERROR_MESSAGES.notAWebsite)

  async function sendStore(): Promise<StoreSummary | null> {
    const response = await requestChange('POST', '/stores', { storeUrl: url, ...(name ? { storeName: name } : {}) })
    const created = recordOrEmpty(response.store)
    if (!created.id) return null
    return {
      id: String(created.id),
      name: String(created.storeName ?? host),
      url: nonEmptyStringOrNull(created.storeUrl) ?? url,
      platform: nonEmptyStringOrNull(created.platform),
      status: nonEmptyStringOrNull(created.status),
      role: 'OWNER',
    }
  }

  try {
    const store = await sendAndVerify(sendStore, () => findStoreByHost(host))
    return success({ store, steps: await connectSteps(store) })
  } catch (error) {
    const existsAlready = error instanceof ApiError && ALREADY_EXISTS_CODES.includes(error.code ?? '')
    const existing = existsAlready && (await findStoreByHost(host).catch(() => null))
    if (existing) return success({ store: existing, steps: [], alreadyAdded: true })
    return toFailure(error, () => (error as Error).message)
  }
}

/** Returns the remaining steps that connect a store to the service. Each one is a link for the merchant's browser. */
export async function connectSteps(store: StoreSummary): Promise<ConnectStep[]> {
  const path = `/stores/${encodeURIComponent(store.id)}`
  const reconnect = store.status === 'CONNECTED' ? '?reconnect=1' : ''
  if (store.platform?.toUpperCase() === 'SHOPIFY') {
    const url = (await fetchApprovalUrl(`${path}/connect${reconnect}`)) ?? SHOPIFY_LISTING_URL
    return [{ label: STEP_LABELS.shopify, url }]
  }

  const steps: ConnectStep[] = []
  const approval = await fetchApprovalUrl(`${path}/plugin-install-url`)
  if (approval) steps.push({ label: STEP_LABELS.approve, url: approval })
  const site = store.url ? parseSiteUrl(store.url) : null
  if (site) {
    steps.push(
      {
        label: approval ? STEP_LABELS.installToo : STEP_LABELS.install,
        url: `${site.origin}/wp-admin/plugin-install.php?tab=plugin-information&plugin=${WP_PLUGIN_SLUG}`,
      },
      {
        label: STEP_LABELS.finish,
        url: `${site.origin}/wp-admin/admin.php?page=tessaly`,
      },
    )
  }
  return steps
}

export async function listApps(): Promise<Result<AppSummary[]>> {
  try {
    const response = await request('/apps')
    const text = await response.text()
    const body = tryParseJson(text)
    const fields = recordOrEmpty(body)
    if (!response.ok) {
      const { status } = response
      const reason = nonEmptyStringOrNull(fields.error)
      return failure(friendlyStatus(status, reason) ?? reason ?? `Could not load your apps (${status})`)
    }
    // A captive portal's page must not look like an empty list of apps.
    if (isInvalidBody(text, body)) return failure(ERROR_MESSAGES.unreachable)
    return success(filterRecords(fields.data).map(appFrom))
  } catch (error) {
    return failure(`Could not reach Tessaly: ${describeError(error)}`)
  }
}

/** Finds a store's app in the response with all of the merchant's apps. */
export function findAppByStoreId(storeId: string, { data }: JsonRecord): JsonRecord | undefined {
  const isStoreId = (id: unknown) => id !== undefined && id !== null && String(id) === storeId
  return filterRecords(data).find((app) => isStoreId(recordOrEmpty(app.store).id) || isStoreId(app.storeId))
}

function storeFrom(record: JsonRecord): StoreSummary {
  return {
    id: String(record.id ?? ''),
    name: String(record.storeName ?? record.storeUrl ?? 'Store'),
    url: nonEmptyStringOrNull(record.storeUrl),
    platform: nonEmptyStringOrNull(record.platform),
    status: nonEmptyStringOrNull(record.status),
    role: nonEmptyStringOrNull(record.role),
  }
}

function appFrom(record: JsonRecord): AppSummary {
  return {
    id: String(record.id ?? ''),
    appName: nonEmptyStringOrNull(record.appName) ?? 'Untitled app',
    status: nonEmptyStringOrNull(record.status),
    iosBundleIdentifier: nonEmptyStringOrNull(record.iosBundleIdentifier),
    androidPackageName: nonEmptyStringOrNull(record.androidPackageName),
    storeName: isRecord(record.store) ? nonEmptyStringOrNull(record.store.storeName) : null,
  }
}

/** Returns the merchant's store with this host; null if there is none. Throws if the list can't be loaded. */
async function findStoreByHost(host: string): Promise<StoreSummary | null> {
  const stores = await listStores()
  if (!stores.ok) throw new Error(stores.error)
  const hasHost = ({ url }: StoreSummary) => url !== null && stripWww(parseSiteUrl(url)?.host ?? '') === stripWww(host)
  return stores.value.find(hasHost) ?? null
}

/** Returns the URL of the service's approval page; null if there is none, or if the request fails. */
async function fetchApprovalUrl(path: string): Promise<string | null> {
  const response = await tessly.get(path).catch(() => ({}) as JsonRecord)
  return nonEmptyStringOrNull(response.authUrl)
}

const stripWww = (host: string) => host.replace(/^www\./, '')

const parseSiteUrl = (url: string) => parseUrl(withScheme(url))
