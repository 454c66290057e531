import { createCachedQuery, SINGLETON_ID, useCachedQuery } from '#window/data'
import { appConfig } from '../../../app-config'

const QR_CODE_WIDTH_PX = 320

const merchantQuery = createCachedQuery(() => window.tessly.auth.session(), { freshMs: 0 })
const qrCodeQuery = createCachedQuery(renderQrCode, { freshMs: Number.POSITIVE_INFINITY })

/** Returns the link that opens the store in the Tessaly app on a phone, and its QR code; null until rendered. */
export function useDeviceQr(storeId: string): { link: string; image: string | null } {
  const merchant = useCachedQuery(merchantQuery, SINGLETON_ID).value
  const query = new URLSearchParams({ store_id: storeId })
  if (merchant?.id) query.set('user_id', merchant.id)
  const link = `https://${appConfig.TSL_APP_LINK_HOST}/preview?${query}`
  return { link, image: useCachedQuery(qrCodeQuery, link).value }
}

/** Renders a QR code as a PNG data URL, on this computer, so that the ids in the link aren't sent to a third party. */
async function renderQrCode(link: string): Promise<string> {
  const { encode } = await import('uqr')
  const { data: rows, size } = encode(link, { ecc: 'M', border: 1 })
  const canvas = document.createElement('canvas')
  canvas.width = QR_CODE_WIDTH_PX
  canvas.height = QR_CODE_WIDTH_PX
  const context = canvas.getContext('2d')
  if (!context) throw new Error('The canvas is not available.')
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, QR_CODE_WIDTH_PX, QR_CODE_WIDTH_PX)
  context.fillStyle = '#111111'
  // Whole pixels, so that there are no gaps between dark modules.
  const toPx = (index: number) => Math.round((index * QR_CODE_WIDTH_PX) / size)
  for (const [y, row] of rows.entries()) {
    for (const [x, isDark] of row.entries()) {
      if (isDark) context.fillRect(toPx(x), toPx(y), toPx(x + 1) - toPx(x), toPx(y + 1) - toPx(y))
    }
  }
  return canvas.toDataURL('image/png')
}
