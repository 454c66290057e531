import { isRecord } from '#shared/records'
import { createCachedQuery, fetchFromService } from '#window/data'
import { parseStoreApp } from '#window/status'

/** An app with its builds, by app id. */
export const appWithBuildsQuery = createCachedQuery(async (appId) => {
  const app = await fetchFromService(`/apps/${appId}`)
  if (!isRecord(app)) throw new Error('The response contains no app.')
  return parseStoreApp(app)
})
