type Icons = Readonly<Record<string, string>>

let loading: Promise<Icons> | undefined
let loaded: Icons = {}

/** Those that are here already: none before the first icon was drawn. */
export const iconsSoFar = (): Icons => loaded

/** All Ionicons as pictures: 800 KB, so they come with the first icon that is drawn. Without them there are no icons. */
export function loadIcons(): Promise<Icons> {
  loading ??= fetchIcons().catch(() => ({}))
  return loading
}

async function fetchIcons(): Promise<Icons> {
  const { default: _, ...icons } = await import('ionicons/icons')
  loaded = icons
  return icons
}

/** The picture of an icon as designs name it, such as "cart-outline" or "Home"; null when there is none. */
export function pictureOf(name: string, icons: Icons): string | null {
  const written = name.trim()
  const lower = written.toLowerCase().replace(/\s+/g, '-')
  const names = /[A-Z]/.test(written) ? [`${lower}-outline`, lower] : [written, `${lower}-outline`]
  const key = names.map(toCamelCase).find((key) => written !== '' && Object.hasOwn(icons, key))
  return key === undefined ? null : withOwnStrokes(icons[key] ?? '')
}

const toCamelCase = (name: string): string => name.replace(/-([a-z\d])/g, (_, letter: string) => letter.toUpperCase())

/** The pictures count on the style sheet of their own component for their lines. */
function withOwnStrokes(picture: string): string {
  return picture.replace(/\s*class='([^']*)'/g, (whole, classes: string) => {
    const names = classes.split(/\s+/)
    if (names.includes('ionicon') && !names.some((name) => name.startsWith('ionicon-'))) return whole
    const line = names.includes('ionicon-fill-none') ? " fill='none' stroke='currentColor'" : ''
    return line + (names.includes('ionicon-stroke-width') ? " stroke-width='32'" : '')
  })
}
