import { createCachedQuery, useCachedQuery } from '#window/data'
import { useSignedInMerchant } from '../../../account/merchant'
import { appConfig } from '../../../app-config'

const qrCodeQuery = createCachedQuery(
  async (link) => {
    // Rendered on this computer, so that the ids in the link aren't sent to a third party.
    const { renderSVG } = await import('uqr')
    return `data:image/svg+xml,${encodeURIComponent(renderSVG(link, { ecc: 'M', blackColor: '#111111', whiteColor: '#ffffff' }))}`
  },
  { freshMs: Number.POSITIVE_INFINITY },
)

/** Returns the link that opens the store in the Tessaly app on a phone, and its QR code; null until rendered. */
export function useDeviceQr(storeId: string): { link: string; image: string | null } {
  const merchant = useSignedInMerchant()
  const query = new URLSearchParams({ store_id: storeId })
  if (merchant?.id) query.set('user_id', merchant.id)
  const link = `https://${appConfig.TSL_APP_LINK_HOST}/preview?${query}`
  return { link, image: useCachedQuery(qrCodeQuery, link).value }
}
