/** The fonts that the store app can load. */
export const FONT_FAMILIES: readonly string[] = [
  'Poppins',
  'Lato',
  'Barlow',
  'Fira Sans',
  'PT Sans',
  'Bebas Neue',
  'Pacifico',
  'Lobster',
  'Abril Fatface',
  'Anton',
]
