import type { MediaKind, MediaSource } from '#shared/media'
import type { PosterComposition } from '../media/compositions'

/** An image that the assistant has drawn or uploaded since start-up. */
interface MadePicture {
  kind: MediaKind
  source: MediaSource
  width: number
  height: number
  bytes: number
  /** Layout of the image, if the assistant has drawn it. */
  composition?: PosterComposition
}

const MADE_MAX = 50

/** Images by store id, then by URL, oldest first. */
const picturesByStore = new Map<string, Map<string, MadePicture>>()

export function rememberPicture(storeId: string, url: string, picture: MadePicture): void {
  const pictures = picturesByStore.get(storeId) ?? new Map<string, MadePicture>()
  picturesByStore.set(storeId, pictures)
  pictures.delete(url)
  pictures.set(url, picture)
  const [oldestUrl] = pictures.keys()
  if (pictures.size > MADE_MAX && oldestUrl !== undefined) pictures.delete(oldestUrl)
}

/** Returns the details of an image that the assistant has drawn or uploaded for this store; null for all other URLs. */
export function madePicture(storeId: string, url: string): MadePicture | null {
  return picturesByStore.get(storeId)?.get(url) ?? null
}

/** Returns the layouts of the images that the assistant has drawn for this store, oldest first. Leaves out icons. */
export function recentCompositions(storeId: string): PosterComposition[] {
  const compositions = [...(picturesByStore.get(storeId)?.values() ?? [])].map(({ composition }) => composition)
  return compositions.filter((composition) => composition !== undefined && composition !== 'icon')
}
