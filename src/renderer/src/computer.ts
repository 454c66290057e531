export const IS_MAC = /mac/i.test(navigator.userAgent)

/** The decimal separator of the browser's language, such as a comma in German. */
export const decimalSeparator = (0.5).toLocaleString(undefined, { numberingSystem: 'latn' }).charAt(1)

/** Returns the `accept` value for a file input. On a Mac, JPEG fields also accept HEIC, which only macOS can read. */
export function toAcceptAttribute(types: readonly string[]): string {
  const acceptsHeic = IS_MAC && types.includes('image/jpeg')
  return (acceptsHeic ? [...types, '.heic'] : types).join(',')
}
