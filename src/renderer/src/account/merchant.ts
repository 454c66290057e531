import type { Session } from '#shared/account'
import { createCachedQuery, SINGLETON_ID, useCachedQuery } from '#window/data'

const merchantQuery = createCachedQuery(() => window.tessly.auth.session())

/** The signed-in merchant; null until the core has responded. */
export const useSignedInMerchant = (): Session | null => useCachedQuery(merchantQuery, SINGLETON_ID).value
