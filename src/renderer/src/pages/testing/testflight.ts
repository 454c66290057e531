import {
  filterRecords,
  type JsonRecord,
  listOrEmpty,
  nonEmptyStringOrNull,
  recordOrEmpty,
  stringOrEmpty,
  toComparableText,
} from '#shared/records'
import type { Result } from '#shared/result'
import { createCachedQuery, fetchFromService, startJobOnce, verifyChange } from '#window/data'
import { unwrapTestingStatusResponse } from '../../status/testing-status'
import { testFlightBuildState } from './testing-rules'

/** The TestFlight groups and testers of an app. */
interface TestFlightData {
  /** Whether App Store Connect is linked for the app. */
  isConfigured: boolean
  groups: TesterGroup[]
  testers: Tester[]
  /** The ids of the groups that have the build whose `buildId` was sent in the request. */
  groupIdsWithBuild: string[]
}

export interface TesterGroup {
  id: string
  name: string
  /** Whether the group is only open to members of the merchant's App Store Connect team. */
  isInternal: boolean
  /** Anyone with this link can join the group. */
  publicLink: string | null
}

export interface Tester {
  id: string
  email: string
  firstName: string
  lastName: string
  /** Apple's name for the tester's state, such as "INVITED". */
  state: unknown
  groupIds: string[]
}

interface Invitation {
  email: string
  firstName: string
  lastName: string
}

/** A cached query for an app's groups and testers. The key is the request path from `getTestFlightPath`. */
export const testFlightDataQuery = createCachedQuery(fetchTestFlight)

export function getTestFlightPath(appId: string, buildId: string): string {
  return `/apps/${appId}/testflight${buildId && `?buildId=${encodeURIComponent(buildId)}`}`
}

async function fetchTestFlight(path: string): Promise<TestFlightData> {
  const response = recordOrEmpty(await fetchFromService(path, (body) => body))
  const error = nonEmptyStringOrNull(response.error)
  if (error) throw new Error(error)
  return {
    isConfigured: response.configured !== false,
    groups: filterRecords(response.groups).map(({ id, name, isInternal, publicLink }) => ({
      id: toComparableText(id),
      name: toComparableText(name),
      isInternal: isInternal === true,
      publicLink: nonEmptyStringOrNull(publicLink),
    })),
    testers: filterRecords(response.testers).map(({ id, email, firstName, lastName, state, groupIds }) => ({
      id: toComparableText(id),
      email: stringOrEmpty(email),
      firstName: stringOrEmpty(firstName),
      lastName: stringOrEmpty(lastName),
      state,
      groupIds: listOrEmpty(groupIds).map(toComparableText),
    })),
    groupIdsWithBuild: filterRecords(response.buildGroups).map(({ id }) => toComparableText(id)),
  }
}

/**
 * Invites a tester. Apple emails each invitation, so it must not be sent twice: if the response was lost,
 * `startJobOnce` looks for the tester first.
 */
export function inviteTester(appId: string, groupId: string, invitation: Invitation): Promise<Result<unknown>> {
  const path = getTestFlightPath(appId, '')
  return startJobOnce(`${path}/testers`, { ...invitation, groupId }, async () => {
    const { testers } = await fetchTestFlight(path)
    const email = invitation.email.toLowerCase()
    return testers.find((tester) => tester.email.toLowerCase() === email && tester.groupIds.includes(groupId)) ?? null
  })
}

export function removeTester(appId: string, groupId: string, testerId: string): Promise<Result<unknown>> {
  const path = getTestFlightPath(appId, '')
  const request = window.tessly.api.del(
    `${path}/testers/${encodeURIComponent(testerId)}?groupId=${encodeURIComponent(groupId)}`,
  )
  return verifyChange(request, async () => {
    const { testers } = await fetchTestFlight(path)
    return testers.some(({ id, groupIds }) => id === testerId && groupIds.includes(groupId)) ? null : { testerId }
  })
}

/** `existingGroups` distinguishes the new group from an older group with the same name if the response is lost. */
export function createTesterGroup(
  appId: string,
  { name, isInternalGroup }: { name: string; isInternalGroup: boolean },
  existingGroups: readonly TesterGroup[],
): Promise<Result<unknown>> {
  const path = getTestFlightPath(appId, '')
  return startJobOnce(`${path}/groups`, { name, isInternalGroup }, async () => {
    const { groups } = await fetchTestFlight(path)
    return groups.find((group) => group.name === name && existingGroups.every(({ id }) => id !== group.id)) ?? null
  })
}

export function assignBuildToGroup(appId: string, groupId: string, buildId: string): Promise<Result<unknown>> {
  const path = getTestFlightPath(appId, '')
  return verifyChange(window.tessly.api.post(`${path}/builds`, { groupId, buildId }), async () => {
    const { groupIdsWithBuild } = await fetchTestFlight(getTestFlightPath(appId, buildId))
    return groupIdsWithBuild.includes(groupId) ? { groupId } : null
  })
}

/** Tells Apple that the build uses no encryption beyond HTTPS. */
export function confirmExportCompliance(appId: string, buildId: string): Promise<Result<unknown>> {
  const path = `${getTestFlightPath(appId, '')}/builds/${encodeURIComponent(buildId)}/export-compliance`
  return verifyChange(window.tessly.api.post(path), async () => {
    const status = await fetchFromService(`/apps/${appId}/appstore-status`, unwrapTestingStatusResponse)
    const build = filterRecords(recordOrEmpty(status).builds).find(({ id }) => toComparableText(id) === buildId)
    return build && !isMissingExportCompliance(build) ? build : null
  })
}

/** Whether Apple is waiting for the merchant's answer about encryption. */
export function isMissingExportCompliance(build: JsonRecord): boolean {
  const { code, fixable } = testFlightBuildState(build)
  return fixable && code === 'MISSING_EXPORT_COMPLIANCE'
}
