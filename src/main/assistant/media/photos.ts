import { clamp, isHttpsUrl } from '#shared/designer/values'
import { filterRecords, type JsonRecord, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { settings } from '../../base/settings'
import { decodeEntities, stripTags } from '../../files/markup'
import { readBodyBytes, requestPublicUrl } from '../../files/safe-fetch'
import { clean } from '../../files/web-text'

/** A photo with a licence that allows a shop to use it. */
interface PhotoResult {
  url: string
  width: number
  height: number
  title: string
  license: string
  creator: string
  source: string
  needsCredit: boolean
}

interface PhotoSearchOptions {
  orientation?: 'landscape' | 'portrait' | 'any'
  limit?: number
  /** The width of the image behind `url`. The original file may be larger. */
  width?: number
  signal?: AbortSignal
}

const TIME_LIMIT_MS = 15_000
/** Ten times the size of a normal response for 50 files. */
const MAX_RESPONSE_BYTES = 2_000_000
const MAX_FILES = 50
/** Minimum width of the original file, since smaller images look blurred in a banner. */
const MIN_WIDTH = 1_200

/**
 * Matches public domain, CC0, CC BY and CC BY-SA, with or without a version. Licences that forbid commercial use or
 * changes, such as "CC BY-NC", don't match.
 */
const OK_LICENSE = /^(?:cc0(?:[- ][\d.]+)?|pd(?:[- ][a-z\d-]+)?|public domain|cc[- ]by(?:[- ]sa)?(?:[- ][\d.]+)?)$/i
const OK_MIME = ['image/jpeg', 'image/png', 'image/webp']
const PUBLIC_DOMAIN = /^(?:cc0|pd|public domain)/i

/** Searches Wikimedia Commons for photos that a shop may use, best match first. */
export async function searchPhotos(
  query: string,
  { orientation = 'any', limit = 8, width = 1_600, signal }: PhotoSearchOptions = {},
): Promise<PhotoResult[]> {
  const searchText = toPlainText(query, 80)
  if (searchText.length < 2) return []
  const maxPhotos = clamp(limit, 1, 20)
  // Request more files than needed, since many are filtered out below.
  const fileCount = Math.min(maxPhotos * 4, MAX_FILES)
  const files = await findFiles(searchText, { fileCount, width: clamp(width, 400, 2_400), signal })
  return files
    .map(toPhoto)
    .filter((photo) => photo !== null)
    .filter((photo) => orientation !== 'landscape' || photo.width >= photo.height)
    .filter((photo) => orientation !== 'portrait' || photo.height >= photo.width)
    .slice(0, maxPhotos)
}

async function findFiles(
  searchText: string,
  { fileCount, width, signal }: { fileCount: number; width: number; signal?: AbortSignal },
): Promise<JsonRecord[]> {
  const query = new URLSearchParams({
    action: 'query',
    format: 'json',
    generator: 'search',
    gsrsearch: `${searchText} filetype:bitmap`,
    gsrnamespace: '6',
    gsrlimit: String(fileCount),
    prop: 'imageinfo',
    iiprop: 'url|size|mime|extmetadata',
    iiurlwidth: String(width),
    iiextmetadatafilter: 'LicenseShortName|Artist|ImageDescription|ObjectName',
    origin: '*',
  })
  const url = `${settings.TSL_MEDIA_COMMONS_URL}/w/api.php?${query}`
  const response = await requestPublicUrl(url, { accept: 'application/json', timeLimitMs: TIME_LIMIT_MS, signal })
  if (!response.ok) throw new Error(`The photo library answered ${response.status}.`)
  const bytes = await readBodyBytes(response, MAX_RESPONSE_BYTES)
  if (!bytes) throw new Error("The photo library's response was too large.")
  const body: unknown = JSON.parse(Buffer.from(bytes).toString())
  const { pages } = recordOrEmpty(recordOrEmpty(body).query)
  const getIndex = ({ index }: JsonRecord) => Number(index) || 0
  return filterRecords(Object.values(recordOrEmpty(pages))).sort((a, b) => getIndex(a) - getIndex(b))
}

/** Returns null if a shop can't use the file, for example because of its licence or size. */
function toPhoto({ title, imageinfo }: JsonRecord): PhotoResult | null {
  const [info] = filterRecords(imageinfo)
  if (!info || !OK_MIME.includes(stringOrEmpty(info.mime))) return null
  const readMetadata = (name: string, maxLength: number) =>
    toPlainText(recordOrEmpty(recordOrEmpty(info.extmetadata)[name]).value, maxLength)
  const license = readMetadata('LicenseShortName', 40)
  const url = info.thumburl
  const [width, height] = [info.thumbwidth || info.width, info.thumbheight || info.height].map(Number)
  const isLarge = Number(info.width) >= MIN_WIDTH
  if (!OK_LICENSE.test(license) || !isHttpsUrl(url) || !width || !height || !isLarge) return null
  return {
    url,
    width,
    height,
    title: readMetadata('ObjectName', 120) || toPlainText(toComparableText(title).replace(/^File:|\.[^.]*$/g, ''), 120),
    license,
    creator: readMetadata('Artist', 80) || 'Unknown',
    source: stringOrEmpty(info.descriptionurl),
    needsCredit: !PUBLIC_DOMAIN.test(license),
  }
}

/** Converts HTML to plain text of limited length. */
const toPlainText = (value: unknown, max: number) => clean(decodeEntities(stripTags(toComparableText(value))), max)
