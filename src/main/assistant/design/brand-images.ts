import type { BrandImages } from '#shared/files'
import { isRecord, type JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { isLocalServiceUrl } from '../../files/public-addresses'
import { tessly } from '../../service/client'
import { myStores, resolveStore } from '../../stores/access'
import { findAppByStoreId } from '../../stores/store-list'
import { loadTheme } from './saved-theme'

/** Returns the URLs of the app's current icon and logos. Leaves out images without an https URL. Never rejects. */
export async function currentBrandImages(storeId: string): Promise<BrandImages> {
  try {
    await resolveStore(storeId, myStores)
    const [apps, theme] = await Promise.all([
      tessly.get('/apps').catch(() => ({}) as JsonRecord),
      loadTheme(storeId).catch(() => ({}) as StoreTheme),
    ])
    const appIcon = httpsUrlOrUndefined(findAppByStoreId(storeId, apps)?.appIconUrl)
    const header = theme.screens?.home?.header
    const logo = httpsUrlOrUndefined(isRecord(header) ? header.logoUrl : null)
    const loginLogo = httpsUrlOrUndefined(theme.screens?.login?.logo)
    return {
      ...(appIcon && { appIcon }),
      ...(logo && { logo }),
      ...(loginLogo && loginLogo !== logo && { loginLogo }),
    }
  } catch {
    return {} // the chat works without these images, and only uses them as suggestions
  }
}

const httpsUrlOrUndefined = (value: unknown) =>
  typeof value === 'string' && (value.startsWith('https://') || isLocalServiceUrl(value)) ? value : undefined
