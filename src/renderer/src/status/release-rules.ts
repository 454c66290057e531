import { buildVersion } from '#shared/builds'
import {
  asText,
  isFilledText,
  isRecord,
  type JsonRecord,
  listOr,
  recordOr,
  recordsIn,
  recordsInResponse,
} from '#shared/records'

/** How a change reaches customers: with an over-the-air update, or only with a new build. */
type DeployMethod = 'ota' | 'build'

export interface ReleaseChange {
  type: 'added' | 'removed' | 'changed'
  /** A readable name of what changed, never empty. */
  property: string
  /** What customers have now; absent when the service did not send it. */
  oldValue?: unknown
  newValue?: unknown
  details?: string
  deployMethod: DeployMethod
  /** Tells the service how to undo the change; sent back to it unmodified. */
  revert?: JsonRecord & { scope: string }
  changedProps?: ChangedProp[]
  blockType?: string
}

interface ChangedProp {
  path: string
  oldValue: unknown
  newValue: unknown
  type: string
}

export interface ChangeSection {
  id: string
  label: string
  changes: ReleaseChange[]
}

interface OtaItem {
  label: string
  /** Set only when there is more than one change. */
  count?: number
}

interface BuildItem {
  label: string
  reason: 'asset'
}

interface LatestBuild {
  id: string
  platform: string
  versionName: string | null
  version: string
  builtAt: string | null
}

export interface ReleaseStatus {
  appId: string | null
  ota: { count: number; items: OtaItem[]; sections: ChangeSection[] }
  build: { count: number; items: BuildItem[]; sections: ChangeSection[] }
  detailFailed: boolean
  /** Changes may have been sent or undone since this was loaded. */
  isOutdated?: true
  lastSentAt: string | null
  /** Null when there is no finished build, or the build list could not be read. */
  latestBuild: LatestBuild | null
  /** The list of builds could not be read. Nobody is sent away from a page that needs a build then. */
  buildsFailed: boolean
}

const MAX_CHANGED_PROPS = 12

/** `preview` is the service's change preview, or null when it could not be read. */
export function releaseStatusFrom(
  preview: unknown,
  latestBuild: LatestBuild | null,
  appId: string | null,
  { buildsFailed = false } = {},
): ReleaseStatus {
  const details = recordOr(preview)
  const categories = recordsIn(details.categories).map(readCategory)
  const ota = sectionsOf(categories, 'ota')
  const build = sectionsOf(categories, 'build')
  const buildLabels = new Set(build.flatMap(({ changes }) => changes.map(({ property }) => property)))
  return {
    appId,
    ota: {
      count: ota.reduce((sum, { changes }) => sum + changes.length, 0),
      items: ota.map(({ label, changes }) => (changes.length > 1 ? { label, count: changes.length } : { label })),
      sections: ota,
    },
    build: {
      count: buildLabels.size,
      items: [...buildLabels].map((label) => ({ label, reason: 'asset' })),
      sections: build,
    },
    detailFailed: preview === null,
    lastSentAt: typeof details.lastPushedAt === 'string' ? details.lastPushedAt : null,
    latestBuild,
    buildsFailed,
  }
}

/** The change that one row of the preview describes, or null when it has no name. */
export function readChange(row: unknown, fallbackLabel: string): ReleaseChange | null {
  if (!isRecord(row)) return null
  const property = String(row.property || row.label || row.path || fallbackLabel || '').trim()
  if (!property) return null
  return {
    type: row.type === 'added' || row.type === 'removed' ? row.type : 'changed',
    property,
    ...('oldValue' in row && { oldValue: row.oldValue }),
    ...('newValue' in row && { newValue: row.newValue }),
    ...(isFilledText(row.details) && { details: row.details }),
    deployMethod: row.deployMethod === 'build' ? 'build' : 'ota',
    ...(isRevert(row.revert) && { revert: row.revert }),
    ...(Array.isArray(row.changedProps) && { changedProps: readChangedProps(row.changedProps) }),
    ...(isFilledText(row.blockType) && { blockType: row.blockType }),
  }
}

/** The newest successful build of the service's list, or null. */
export function latestBuildFrom(list: unknown): LatestBuild | null {
  const builds = recordsInResponse(list, 'builds')
  const [newest] = builds
    .filter(({ status }) => String(status).toUpperCase() === 'SUCCESS')
    .sort((a, b) => builtMs(b) - builtMs(a))
  if (!newest) return null
  return {
    id: asText(newest.id),
    platform: asText(newest.platform),
    versionName: asText(newest.versionName) || null,
    version: buildVersion(newest),
    builtAt: asText(newest.triggeredAt || newest.createdAt) || null,
  }
}

function readCategory(category: JsonRecord): ChangeSection {
  const label = String(category.label || category.id || 'Design')
  const changes = listOr(category.changes).map((row) => readChange(row, label))
  return { id: String(category.id || label), label, changes: changes.filter((change) => change !== null) }
}

function sectionsOf(categories: ChangeSection[], method: DeployMethod): ChangeSection[] {
  return categories
    .map((section) => ({ ...section, changes: section.changes.filter(({ deployMethod }) => deployMethod === method) }))
    .filter(({ changes }) => changes.length > 0)
}

function readChangedProps(props: unknown[]): ChangedProp[] {
  return props
    .filter(isRecord)
    .slice(0, MAX_CHANGED_PROPS)
    .map(({ path, oldValue, newValue, type }) => ({
      path: asText(path),
      oldValue,
      newValue,
      type: asText(type) || 'changed',
    }))
}

function isRevert(value: unknown): value is JsonRecord & { scope: string } {
  return isRecord(value) && typeof value.scope === 'string'
}

/** A build without a readable time counts as the oldest. */
function builtMs(build: JsonRecord): number {
  return Date.parse(asText(build.triggeredAt || build.createdAt)) || 0
}
