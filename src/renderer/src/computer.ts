export const IS_MAC = /mac/i.test(navigator.userAgent)

/** The decimal separator of the browser's language, such as a comma in German. */
export const decimalSeparator = (0.5).toLocaleString(undefined, { numberingSystem: 'latn' }).charAt(1)
