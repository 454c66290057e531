import { message, type TranslatableMessage } from '#i18n/translate'
import type { MobilePlatform } from '#window/controls'

/** Prompts for the identifier that an app needs before its first build. Merchants set it on the web dashboard. */
export const MISSING_IDENTIFIER_MESSAGES = {
  ANDROID: {
    title: message('Set an Android package name'),
    detail: message('A unique id like com.yourshop.app. It cannot be changed after the first release.'),
  },
  IOS: {
    title: message('Set an iPhone bundle identifier'),
    detail: message('The same kind of id for Apple, usually matching your Android one.'),
  },
} satisfies Record<MobilePlatform, { title: TranslatableMessage; detail: TranslatableMessage }>
