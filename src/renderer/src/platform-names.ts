import { t } from './i18n/translate'

/** What people call the phones of a platform. */
export const deviceName = (platform: string): string => (platform === 'IOS' ? 'iPhone' : 'Android')

/** Where its phones get their apps. */
export const storeName = (platform: string): string => (platform === 'IOS' ? 'App Store' : 'Google Play')

/** The same as it stands in a sentence of the window. */
export const theStore = (platform: string): string => (platform === 'IOS' ? t('the App Store') : 'Google Play')
