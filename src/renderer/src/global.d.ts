import type { TesslyAiApi } from '#shared/bridge'
import type { GuestViews } from '#shared/guest-views'

declare global {
  interface Window {
    tessly: TesslyAiApi
    tesslyGuests: GuestViews
  }
}
