import { getBuildVersionLabel } from '#shared/builds'
import {
  filterRecords,
  getResponseRecords,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  listOrEmpty,
  recordOrEmpty,
  toComparableText,
} from '#shared/records'

/** How a change reaches customers: in an over-the-air update, or only with a new build. */
type DeployMethod = 'ota' | 'build'

export interface ReleaseChange {
  type: 'added' | 'removed' | 'changed'
  /** A readable name for the changed setting or section, never empty. */
  property: string
  /** The value that customers have now; missing if the service did not send it. */
  oldValue?: unknown
  newValue?: unknown
  details?: string
  deployMethod: DeployMethod
  /** Data that the service needs to revert the change. Sent back unmodified. */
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

export interface ReleaseChangeGroup {
  id: string
  label: string
  changes: ReleaseChange[]
}

interface OtaItem {
  label: string
  /** Missing if there is only one change. */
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
  ota: { count: number; items: OtaItem[]; sections: ReleaseChangeGroup[] }
  build: { count: number; items: BuildItem[]; sections: ReleaseChangeGroup[] }
  detailFailed: boolean
  lastSentAt: string | null
  /** Null if there is no finished build, or the list of builds could not be loaded. */
  latestBuild: LatestBuild | null
  /** Set if the list of builds could not be loaded. Pages that need a build stay accessible in this case. */
  buildsFailed?: true
}

const MAX_CHANGED_PROPS = 12

/**
 * Combines the service's responses into the release status. `preview` contains the unsent changes; null if it could not
 * be loaded.
 */
export function releaseStatusFrom(
  preview: unknown,
  latestBuild: LatestBuild | null,
  appId: string | null,
): ReleaseStatus {
  const details = recordOrEmpty(preview)
  const categories = filterRecords(details.categories).map(readCategory)
  const ota = filterSections(categories, 'ota')
  const build = filterSections(categories, 'build')
  const otaChanges = ota.flatMap(({ changes }) => changes)
  const buildChanges = build.flatMap(({ changes }) => changes)
  // Several sections can contain the same asset, such as the app icon, so count each asset only once.
  const buildLabels = new Set(buildChanges.map(({ property }) => property))
  return {
    appId,
    ota: {
      count: otaChanges.length,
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
  }
}

/** Parses a change from the service's preview; null if it has no name. */
export function readChange(row: unknown, fallbackLabel: string): ReleaseChange | null {
  if (!isRecord(row)) return null
  const property = String(row.property || row.label || row.path || fallbackLabel || '').trim()
  if (!property) return null
  return {
    type: row.type === 'added' || row.type === 'removed' ? row.type : 'changed',
    property,
    ...('oldValue' in row && { oldValue: row.oldValue }),
    ...('newValue' in row && { newValue: row.newValue }),
    ...(isNonEmptyString(row.details) && { details: row.details }),
    deployMethod: row.deployMethod === 'build' ? 'build' : 'ota',
    ...(isRevert(row.revert) && { revert: row.revert }),
    ...(Array.isArray(row.changedProps) && { changedProps: readChangedProps(row.changedProps) }),
    ...(isNonEmptyString(row.blockType) && { blockType: row.blockType }),
  }
}

/** Returns the newest successful build from a service response; null if there is none. */
export function latestBuildFrom(list: unknown): LatestBuild | null {
  const builds = getResponseRecords(list, 'builds')
  const [newest] = builds
    .filter(({ status }) => String(status).toUpperCase() === 'SUCCESS')
    .sort((a, b) => builtMs(b) - builtMs(a))
  if (!newest) return null
  return {
    id: toComparableText(newest.id),
    platform: toComparableText(newest.platform),
    versionName: toComparableText(newest.versionName) || null,
    version: getBuildVersionLabel(newest),
    builtAt: toComparableText(newest.triggeredAt || newest.createdAt) || null,
  }
}

function readCategory(category: JsonRecord): ReleaseChangeGroup {
  const label = String(category.label || category.id || 'Design')
  const changes = listOrEmpty(category.changes).map((row) => readChange(row, label))
  return { id: String(category.id || label), label, changes: changes.filter((change) => change !== null) }
}

function filterSections(categories: ReleaseChangeGroup[], method: DeployMethod): ReleaseChangeGroup[] {
  return categories
    .map((section) => ({ ...section, changes: section.changes.filter(({ deployMethod }) => deployMethod === method) }))
    .filter(({ changes }) => changes.length > 0)
}

function readChangedProps(props: unknown[]): ChangedProp[] {
  return props
    .filter(isRecord)
    .slice(0, MAX_CHANGED_PROPS)
    .map(({ path, oldValue, newValue, type }) => ({
      path: toComparableText(path),
      oldValue,
      newValue,
      type: toComparableText(type) || 'changed',
    }))
}

function isRevert(value: unknown): value is JsonRecord & { scope: string } {
  return isRecord(value) && typeof value.scope === 'string'
}

/** Returns when the build was started, in milliseconds. An invalid time is 0, so the build counts as the oldest. */
function builtMs(build: JsonRecord): number {
  return Date.parse(toComparableText(build.triggeredAt || build.createdAt)) || 0
}
