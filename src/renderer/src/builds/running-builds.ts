import { isRunningBuild } from '#shared/builds'
import { createReading, readService } from '#window/reading'
import { readStoreApp } from '../status/store-app'
import { buildsIn } from './build-phase'
import { parseBuild } from './build-record'

/** The running builds of a store's app. Refresh it after a build was started or cancelled. */
export const runningBuilds = createReading(async (storeId) => {
  const app = await readStoreApp(storeId)
  if (!app) return []
  const builds = buildsIn(await readService(`/builds?appId=${app.appId}&limit=5`)).map(parseBuild)
  return builds.filter(({ status }) => isRunningBuild(status))
})
