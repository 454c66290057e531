import { t } from '#i18n/translate'

/** The usual name for the phones of a platform. */
export const deviceName = (platform: string): string => (platform === 'IOS' ? 'iPhone' : 'Android')

/** The app store of a platform. */
export const storeName = (platform: string): string => (platform === 'IOS' ? 'App Store' : 'Google Play')

/** The app store of a platform, for use within a sentence. */
export const theStore = (platform: string): string => (platform === 'IOS' ? t('the App Store') : 'Google Play')
