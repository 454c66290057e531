import { isHttpsUrl, toTime } from '#shared/designer/values'
import { getOwn, isRecord, type JsonRecord, listOrEmpty, stringOrEmpty } from '#shared/records'

/** Returns an error message if a new block lacks content, since shoppers must never see its template texts. */
export const findMissingContent = (type: string, data: JsonRecord): string | undefined =>
  getOwn(CONTENT_RULES, type)?.(data, type)

type ContentRule = (data: JsonRecord, type: string) => string | undefined

const requireOfferText: ContentRule = ({ text }, type) =>
  stringOrEmpty(text).trim()
    ? undefined
    : `A ${type} needs data.text: the merchant's own offer words (ask them; never invent a discount, code or date).`

const requireOwnText: ContentRule = (data, type) =>
  hasShopperWords(data)
    ? undefined
    : `A ${type} needs its words in data (its defaults are template text such as "About Us"): use the merchant's own words.`

const isFilledList = (value: unknown) => listOrEmpty(value).length > 0

const CONTENT_RULES: Readonly<Record<string, ContentRule>> = {
  AnnouncementBar: requireOfferText,
  MarqueeText: requireOfferText,
  CountdownTimer: ({ targetDate }) => {
    const end = typeof targetDate === 'string' ? toTime(targetDate) : null
    if (end === null) {
      return 'A CountdownTimer needs data.targetDate (an ISO date and time): ask the merchant when their offer ends.'
    }
    if (end > Date.now()) return undefined
    return `The countdown end ${targetDate} is in the past: ask the merchant for the real end date.`
  },
  ImageBanner: ({ imageUrl }) =>
    isHttpsUrl(imageUrl)
      ? undefined
      : "An ImageBanner needs data.imageUrl (https): a banner you made with create_poster or the merchant's own picture.",
  BannerCarousel: ({ images }) =>
    isFilledList(images)
      ? undefined
      : "A BannerCarousel needs data.images [{ src https, linkType, linkValue }]: banners made with create_poster or the merchant's pictures.",
  TextBlock: requireOwnText,
  TextImageBlock: requireOwnText,
  MultiBanner: ({ banners }) =>
    isFilledList(banners)
      ? undefined
      : 'A MultiBanner needs data.banners (real pictures, e.g. made with create_poster).',
  InfoStrip: ({ items }) =>
    isFilledList(items) ? undefined : "An InfoStrip needs data.items with the merchant's own words.",
  VideoBlock: ({ videoUrl }) =>
    isHttpsUrl(videoUrl) ? undefined : 'A VideoBlock needs data.videoUrl (https) from the merchant.',
}

const TEXT_KEYS = [
  'text',
  'title',
  'subtitle',
  'heading',
  'paragraphs',
  'ctaText',
  'message',
  'label',
  'value',
  'description',
]

const MAX_TEXT_DEPTH = 8

/** Whether the data contains text for shoppers, also in nested objects and lists up to `MAX_TEXT_DEPTH`. */
export function hasShopperWords(data: unknown, depth = 0): boolean {
  if (typeof data !== 'object' || data === null || depth > MAX_TEXT_DEPTH) return false
  const hasText = (value: unknown) => stringOrEmpty(value).trim() !== ''
  const hasWords = isRecord(data) && TEXT_KEYS.some((key) => hasText(data[key]) || listOrEmpty(data[key]).some(hasText))
  return hasWords || Object.values(data).some((value) => hasShopperWords(value, depth + 1))
}
