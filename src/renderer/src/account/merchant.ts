import type { Session } from '#shared/account'
import { createReading, OWN, useReading, valueIn } from '../reading'

const merchants = createReading(async () => valueIn(await window.tessly.auth.session()))

/** Who is signed in; null until the core has told it. */
export const useMerchant = (): Session | null => useReading(merchants, OWN).value
