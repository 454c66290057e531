import fraunces from '@fontsource-variable/fraunces/files/fraunces-latin-wght-normal.woff2'
import inter from '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2'

/**
 * CSS with the fonts of the service's website. They are embedded, because the local server closes before the page could
 * load them.
 */
export const SIGN_IN_FONT_CSS = [
  ['Inter', inter],
  ['Fraunces', fraunces],
]
  .map(([name, data]) => `@font-face { font-family: ${name}; src: url(${data}); font-weight: 100 900 }`)
  .join('\n  ')
