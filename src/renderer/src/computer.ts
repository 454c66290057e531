export const isMac = /mac/i.test(navigator.userAgent)

/** What parts the fraction from a number where the browser writes it: a comma in German. */
export const decimalPoint = (0.5).toLocaleString(undefined, { numberingSystem: 'latn' }).charAt(1)

/** For a file chooser: whoever takes a JPEG takes the photos of iPhones too. Of all systems only a Mac opens them. */
export const withPhonePhotos = (types: readonly string[]): string =>
  [...types, ...(isMac && types.includes('image/jpeg') ? ['.heic'] : [])].join(',')
