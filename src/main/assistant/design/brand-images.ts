import { isHttpsUrl } from '#shared/designer/values'
import type { BrandImages } from '#shared/files'
import { isRecord, type JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { tessly } from '../../service/client'
import { myStores, resolveStore } from '../../stores/access'
import { appOfStore } from '../../stores/store-list'
import { loadTheme } from './saved-theme'

/** The icon and logos that the store's app already uses, as far as they can be read. Never rejects. */
export async function currentBrandImages(storeId: string): Promise<BrandImages> {
  try {
    await resolveStore(storeId, myStores)
    const [apps, theme] = await Promise.all([
      tessly.get('/apps').catch(() => ({}) as JsonRecord),
      loadTheme(storeId).catch(() => ({}) as StoreTheme),
    ])
    const appIcon = secureAddress(appOfStore(storeId, apps)?.appIconUrl)
    const header = theme.screens?.home?.header
    const logo = secureAddress(isRecord(header) ? header.logoUrl : null)
    const loginLogo = secureAddress(theme.screens?.login?.logo)
    return {
      ...(appIcon && { appIcon }),
      ...(logo && { logo }),
      ...(loginLogo && loginLogo !== logo && { loginLogo }),
    }
  } catch {
    return {} // the chat only suggests these pictures, and works without them
  }
}

const secureAddress = (value: unknown) => (isHttpsUrl(value) ? value : undefined)
