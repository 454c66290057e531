import { own } from '#shared/records'

/** The few that have a width of their own are as high as they are wide, like all others. */
type Icons = Readonly<Record<string, { body: string; width?: number }>>

let loading: Promise<Icons> | undefined
let loaded: Icons = {}

/** Those that are here already: none before the first icon was drawn. */
export const iconsSoFar = (): Icons => loaded

/** All Ionicons: 1.4 MB, so they come with the first icon that is drawn. Without them there are no icons. */
export function loadIcons(): Promise<Icons> {
  loading ??= fetchIcons().catch(() => ({}))
  return loading
}

async function fetchIcons(): Promise<Icons> {
  const { icons } = await import('@iconify-json/ion')
  loaded = icons.icons
  return loaded
}

/** The picture of an icon as designs name it, such as "cart-outline" or "Home"; null when there is none. */
export function pictureOf(name: string, icons: Icons): string | null {
  const written = name.trim()
  const lower = written.toLowerCase().replace(/\s+/g, '-')
  const names = /[A-Z]/.test(written) ? [`${lower}-outline`, lower] : [written, `${lower}-outline`]
  const icon = names.map((one) => own(icons, one)).find(Boolean)
  if (!icon) return null
  const { body, width = 512 } = icon
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${width}">${body}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(picture)}`
}
