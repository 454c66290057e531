import { buildsIn } from '../../builds/build-phase'
import { readService } from '../../reading'
import { readStoreApp } from '../../status/store-app'

/** Whether customers can have the store's app: one of its builds came to a good end. */
export async function hasPublishedBuild(storeId: string): Promise<boolean> {
  const app = await readStoreApp(storeId)
  if (!app) return false
  const builds = buildsIn(await readService(`/builds?appId=${app.appId}&limit=100`))
  return builds.some(({ status }) => status === 'SUCCESS')
}
