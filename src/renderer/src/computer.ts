export const isMac = /mac/i.test(navigator.userAgent)

/** How iPhones take photos. The window itself reads none; of all systems only a Mac brings what the core opens them with. */
export const PHONE_PHOTO = 'image/heic'

/** For a file chooser: whoever takes a JPEG takes the photos of iPhones too, where they can be opened. */
export const withPhonePhotos = (types: readonly string[]): string =>
  [...types, ...(isMac && types.includes('image/jpeg') ? [PHONE_PHOTO] : [])].join(',')
