import { getOwn } from '#shared/records'

/** The bodies of square SVG icons, keyed by name. `width` defaults to 512 units. */
type Icons = Readonly<Record<string, { body: string; width?: number }>>

let iconsPromise: Promise<Icons> | undefined
let loadedIcons: Icons = {}

/** Returns the icons if already loaded, otherwise an empty record. */
export const getLoadedIcons = (): Icons => loadedIcons

/** Loads all Ionicons (1.4 MB) once. Resolves to an empty record if that fails. */
export function load(): Promise<Icons> {
  iconsPromise ??= fetchIcons().catch(() => ({}))
  return iconsPromise
}

async function fetchIcons(): Promise<Icons> {
  const { icons } = await import('@iconify-json/ion')
  loadedIcons = icons.icons
  return loadedIcons
}

/** Returns the data URL of an icon, named as in a saved design: "cart-outline" or "Home". Null for an unknown name. */
export function resolve(name: string, icons: Icons): string | null {
  const trimmed = name.trim()
  const lower = trimmed.toLowerCase().replace(/\s+/g, '-')
  // "Home" is a label, for which the outlined icon is preferred. "home" is the exact name of the filled icon.
  const isLabel = /[A-Z]/.test(trimmed)
  const candidates = isLabel ? [`${lower}-outline`, lower] : [trimmed, `${lower}-outline`]
  const icon = candidates.map((candidate) => getOwn(icons, candidate)).find(Boolean)
  if (!icon) return null
  const { body, width = 512 } = icon
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${width}">${body}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
