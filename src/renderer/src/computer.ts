export const isMac = /mac/i.test(navigator.userAgent)

/** The decimal separator of the browser's own language, such as a comma in German. */
export const decimalPoint = (0.5).toLocaleString(undefined, { numberingSystem: 'latn' }).charAt(1)

/** The `accept` value of a file input. With JPEG, a Mac also offers iPhone photos: only macOS can read them. */
export const withHeicOnMac = (types: readonly string[]): string =>
  [...types, ...(isMac && types.includes('image/jpeg') ? ['.heic'] : [])].join(',')
