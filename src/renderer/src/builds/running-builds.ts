import { isRunningBuildStatus } from '#shared/builds'
import { getResponseRecords } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import { readStoreApp } from '../status/store-app'
import { type BuildRecord, parseBuild } from './build-record'

/** A cached query for the running builds of a store's app. */
export const runningBuildsQuery = createCachedQuery(fetchRunningBuilds)

async function fetchRunningBuilds(storeId: string): Promise<BuildRecord[]> {
  const app = await readStoreApp(storeId)
  if (!app) return []
  const response = await fetchFromService(`/builds?appId=${app.appId}&limit=5`)
  const builds = getResponseRecords(response, 'builds').map(parseBuild)
  return builds.filter(({ status }) => isRunningBuildStatus(status))
}
