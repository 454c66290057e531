export const isMac = /mac/i.test(navigator.userAgent)

/** For a file chooser: whoever takes a JPEG takes the photos of iPhones too. Of all systems only a Mac opens them. */
export const withPhonePhotos = (types: readonly string[]): string =>
  [...types, ...(isMac && types.includes('image/jpeg') ? ['.heic'] : [])].join(',')
