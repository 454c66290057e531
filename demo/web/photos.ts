import sharp from 'sharp'
import { getCachedImage } from '../service/pictures/cached-image'
import { RouteResponse } from '../service/router'
import { slugOf } from '../service/shops/catalogue'
import { drawScene, SCENE_SIZE, type SceneName } from './scenes'
import type { SiteRequest } from './site-request'
import { rankByMatch } from './subjects'

interface Photo {
  scene: SceneName
  title: string
  words: string
  license: string
  artist: string
  /** Portrait format, cropped to the middle of the scene. */
  isPortrait?: true
}

const SIZES = { landscape: { width: 2400, height: 1600 }, portrait: { width: 1600, height: 2400 } }

/**
 * Photos that the demo's image search can find. The licences of some photos don't allow shops to use them, so the
 * application has to filter these photos out.
 */
const PHOTOS: readonly Photo[] = [
  photo('diyas', 'Clay lamps at night', 'diwali diya festival lights colours', 'CC BY-SA 4.0', 'Mira Anand'),
  photo('rangoli', 'Rangoli with lamps', 'diwali onam pattern festival floor colours', 'CC BY 4.0', 'Tomasz Wolny'),
  photo('gulal', 'Clouds of gulal', 'holi powder festival colours spring', 'CC0', 'Ines Duarte'),
  photo('baubles', 'Baubles under a fir branch', 'christmas xmas festival winter colours', 'CC BY 2.0', 'Jon Aldous'),
  photo(
    'lanterns',
    'Lanterns and crescent',
    'eid ramadan mubarak festival night colours',
    'CC BY-SA 3.0',
    'Salma Idrissi',
  ),
  photo(
    'marigolds',
    'Marigold garlands',
    'navratri ganesh chaturthi pongal raksha bandhan flowers festival colours',
    'Public domain',
    'Dev Kulkarni',
  ),
  photo('fireworks', 'Fireworks over the hills', 'new year eve festival night colours', 'CC0', 'Lena Berg'),
  photo('hearts', 'Paper hearts', "valentine valentine's day love pink", 'CC BY 4.0', 'Oona Halme'),
  photo('palace', 'Taj Mahal in the morning', 'agra monument mughal arch dome marble', 'CC BY-SA 4.0', 'Arif Noor'),
  photo('linen', 'Linen cloth', 'texture fabric material background beige', 'CC0', 'Ines Duarte'),
  photo('stoneware', 'Stoneware on a table', 'ceramics kitchen home bowl vase mug', 'CC BY 4.0', 'Jon Aldous'),
  photo('coffee', 'Coffee in the morning', 'cup kettle kitchen breakfast', 'CC BY-SA 4.0', 'Lena Berg'),
  photo('toys', 'Wooden toys', 'kids children nursery car rainbow', 'CC BY 2.0', 'Oona Halme'),
  { ...photo('diyas', 'A single lamp', 'diwali diya light', 'CC BY 4.0', 'Dev Kulkarni'), isPortrait: true },
  { ...photo('palace', 'Dome of the Taj Mahal', 'agra mughal marble', 'CC BY 4.0', 'Arif Noor'), isPortrait: true },
  { ...photo('coffee', 'Kettle by the window', 'coffee kitchen', 'CC0', 'Lena Berg'), isPortrait: true },
  photo('courtyard', 'Courtyard rangoli', 'diwali festival colours', 'CC BY-NC 4.0', 'Studio Halden'),
  photo('shopWindow', 'Lamp in a shop window', 'ceramics home', 'GFDL', 'Studio Halden'),
]

function photo(scene: SceneName, title: string, words: string, license: string, artist: string): Photo {
  return { scene, title, words, license, artist }
}

const getSize = ({ isPortrait }: Photo) => (isPortrait ? SIZES.portrait : SIZES.landscape)

const findPhotos = (subject: string) => rankByMatch(PHOTOS, subject, ({ title, words }) => `${title} ${words}`)
const getFileName = ({ title }: Photo, pixels: number) => `${slugOf(title)}-${pixels}.jpg`

/**
 * Returns the file name of the photo that best matches a subject, for `renderPhotoFile`; undefined when there is none.
 */
export function findPhotoFileName(subject: string): string | undefined {
  const [first] = findPhotos(subject)
  return first && getFileName(first, 1_200)
}

/**
 * Handles image searches like the API of Wikimedia Commons. The photos are on the demo's service, so that the store's
 * app can load them too.
 */
export function searchMediaCommons({ query, origin }: SiteRequest) {
  const photos = findPhotos(query.get('gsrsearch') ?? '')
  const pages = photos.slice(0, Number(query.get('gsrlimit')) || 10).map((entry, index) => {
    const { title, license, artist } = entry
    const { width, height } = getSize(entry)
    const thumbwidth = Math.min(Number(query.get('iiurlwidth')) || 640, width)
    const getPhotoUrl = (pixels: number) => `${origin}/web/photos/${getFileName(entry, pixels)}`
    const info = {
      url: getPhotoUrl(width),
      descriptionurl: `https://commons.wikimedia.org/wiki/File:${title.replaceAll(' ', '_')}.jpg`,
      thumburl: getPhotoUrl(thumbwidth),
      thumbwidth,
      thumbheight: Math.round((thumbwidth / width) * height),
      width,
      height,
      mime: 'image/jpeg',
      extmetadata: {
        LicenseShortName: { value: license },
        ObjectName: { value: title },
        Artist: { value: `<a href="//commons.wikimedia.org/wiki/User:${slugOf(artist)}">${artist}</a>` },
      },
    }
    return [String(7_000 + PHOTOS.indexOf(entry)), { title: `File:${title}.jpg`, index: index + 1, imageinfo: [info] }]
  })
  return new RouteResponse(pages.length > 0 ? { query: { pages: Object.fromEntries(pages) } } : { batchcomplete: '' })
}

const photoCache = new Map<string, Promise<Buffer>>()

/** Renders a photo by its file name, such as `clay-lamps-at-night-640.jpg` (640 pixels wide); null if there is none. */
export function renderPhotoFile(name: string): Promise<Buffer> | null {
  const [, slug, pixels] = /^(.+)-(\d{2,4})\.jpg$/.exec(name) ?? []
  const entry = PHOTOS.find(({ title }) => slugOf(title) === slug)
  if (!entry || Number(pixels) > getSize(entry).width) return null
  const picture = photoCache.get(name) ?? renderPhoto(entry, Number(pixels))
  photoCache.set(name, picture)
  return picture
}

async function renderPhoto(entry: Photo, pixels: number): Promise<Buffer> {
  const { width, height } = getSize(entry)
  const scaledHeight = Math.round((pixels / width) * height)
  // Renders the drawing as large as the photo, because enlarging its pixels would blur it. 72 is its original density.
  const density = 72 * Math.max(pixels / SCENE_SIZE.width, scaledHeight / SCENE_SIZE.height)
  const scene = await drawScene(entry.scene)
  const picture = sharp(Buffer.from(scene), { density })
    .resize(pixels, scaledHeight, { fit: 'cover' })
    .flatten({ background: '#ffffff' })
  return getCachedImage(scene, () => picture.jpeg({ quality: 84 }).toBuffer(), `${pixels}x${scaledHeight}`)
}
