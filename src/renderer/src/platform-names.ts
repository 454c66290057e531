import { t } from '#i18n/translate'

export const getPlatformLabel = (platform: string): string => (platform === 'IOS' ? 'iPhone' : 'Android')

/** The name of a platform's app store, not of the merchant's store. */
export const storeName = (platform: string): string => (platform === 'IOS' ? 'App Store' : 'Google Play')

/** The name of a platform's app store within a sentence, such as "the App Store". */
export const getAppStoreNameWithArticle = (platform: string): string =>
  platform === 'IOS' ? t('the App Store') : 'Google Play'
