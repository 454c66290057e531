import type { MediaKind, MediaSource } from '#shared/media'
import type { Composition } from '../media/compositions'

/** A picture that the assistant drew or uploaded since the application started. */
interface MadePicture {
  kind: MediaKind
  source: MediaSource
  width: number
  height: number
  bytes: number
  /** The layout of a drawn picture. */
  composition?: Composition
}

const MADE_MAX = 50

/** Pictures by store id and URL, the oldest first. */
const made = new Map<string, Map<string, MadePicture>>()

export function rememberPicture(storeId: string, url: string, info: MadePicture): void {
  const pictures = made.get(storeId) ?? new Map<string, MadePicture>()
  made.set(storeId, pictures)
  pictures.delete(url)
  pictures.set(url, info)
  const [oldest] = pictures.keys()
  if (pictures.size > MADE_MAX && oldest !== undefined) pictures.delete(oldest)
}

/** Null for a picture that was not made here for this store. */
export function madePicture(storeId: string, url: string): MadePicture | null {
  return made.get(storeId)?.get(url) ?? null
}

/** The layouts of the banners made here for this store, the oldest first. Icons have no layout to repeat. */
export function recentCompositions(storeId: string): Composition[] {
  return [...(made.get(storeId)?.values() ?? [])].flatMap(({ composition }) =>
    composition && composition !== 'icon' ? [composition] : [],
  )
}
