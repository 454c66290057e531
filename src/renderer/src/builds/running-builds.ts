import { isRunningBuildStatus } from '#shared/builds'
import { createCachedQuery, fetchFromService } from '#window/data'
import { readStoreApp } from '../status/store-app'
import { extractBuilds } from './build-phase'
import { parseBuild } from './build-record'

/** A cached query for the running builds of a store's app. Refresh it after a build is started or cancelled. */
export const runningBuildsQuery = createCachedQuery(async (storeId) => {
  const app = await readStoreApp(storeId)
  if (!app) return []
  const builds = extractBuilds(await fetchFromService(`/builds?appId=${app.appId}&limit=5`)).map(parseBuild)
  return builds.filter(({ status }) => isRunningBuildStatus(status))
})
