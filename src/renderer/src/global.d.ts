import type { TesslyAiApi } from '#shared/bridge'
import type { GuestViewApi } from '#shared/guest-views'

declare global {
  interface Window {
    tessly: TesslyAiApi
    tesslyGuests: GuestViewApi
  }
}
