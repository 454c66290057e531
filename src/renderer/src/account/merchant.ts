import type { Session } from '#shared/account'
import { createReading, OWN, useReading, valueIn } from '../reading'

const merchants = createReading(async () => valueIn(await window.tessly.auth.session()))

/** The signed-in merchant; null until the core has responded. */
export const useMerchant = (): Session | null => useReading(merchants, OWN).value
