import type { Session } from '#shared/account'
import { createReading, SINGLETON_ID, unwrapResult, useReading } from '#window/reading'

const merchants = createReading(async () => unwrapResult(await window.tessly.auth.session()))

/** The signed-in merchant; null until the core has responded. */
export const useSignedInMerchant = (): Session | null => useReading(merchants, SINGLETON_ID).value
