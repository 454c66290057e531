import { createReading, useReading } from '#window/reading'
import { useMerchant } from '../../../account/merchant'
import { addresses } from '../../../addresses'

const qrCodes = createReading(
  async (link) => {
    // Rendered here, so that nobody else learns the ids in the link.
    const { renderSVG } = await import('uqr')
    return `data:image/svg+xml,${encodeURIComponent(renderSVG(link, { ecc: 'M' }))}`
  },
  { freshMs: Number.POSITIVE_INFINITY },
)

/** Returns the link that opens the store in the preview app on the merchant's phone, and its QR code once rendered. */
export function useDeviceQr(storeId: string): { link: string; image: string | null } {
  const merchant = useMerchant()
  const query = new URLSearchParams({ store_id: storeId, ...(merchant?.id && { user_id: merchant.id }) })
  const link = `https://${addresses.TSL_APP_LINK_HOST}/preview?${query}`
  return { link, image: useReading(qrCodes, link).value }
}
