import { settings } from '../base/settings'

/** Instructions for uploading a video to the merchant's own shop, from which the store app plays it. */
interface UploadGuide {
  platform: 'shopify' | 'wordpress' | 'unknown'
  where: string
  /** URL of the page that `where` describes; null if unknown. Without a shop name, the start page of Shopify's admin. */
  url: string | null
  steps: readonly string[]
  rules: readonly string[]
}

const PASTE = 'Paste that link here.'

const STEPS = {
  shopify: [
    'Open the Shopify admin and go to Content → Files.',
    'Click “Upload files” and choose the video.',
    'When it finishes processing, click the file and use “Copy link” (the link ends in .mp4 or .mov).',
    PASTE,
  ],
  wordpress: [
    'Open the WordPress admin and go to Media → Add New (Library).',
    'Drag the video in, or choose “Select Files”.',
    'Click the uploaded video and copy “File URL” (it ends in .mp4 or .mov).',
    PASTE,
  ],
  unknown: [
    'Upload the video to the store’s file or media library and copy its direct file link (.mp4 or .mov).',
    PASTE,
  ],
}

const RULES = [
  'Use a direct video file (.mp4 or .mov), not a YouTube or Vimeo page link: the reels need the file itself.',
  'Short vertical clips (9:16, under 60 seconds, about 5–20 MB) play fastest in the app.',
  'The file stays on the merchant’s own store; Tessaly never copies it.',
]

/** Returns the instructions for the platform of the merchant's shop. */
export function uploadGuide(platform?: string | null, storeUrl?: string | null): UploadGuide {
  const host = (storeUrl ?? '').replace(/^https?:\/\//i, '').replace(/\/.*/, '')
  switch (platform?.toUpperCase()) {
    case 'SHOPIFY': {
      // The first part of "www.brand.com" is not the name of a shop.
      const [shop] = host.replace(/^www\..*/i, '').split('.')
      const adminUrl = settings.TSL_SHOPIFY_ADMIN_URL
      const url = shop ? `${adminUrl}/store/${shop}/content/files` : adminUrl
      return { platform: 'shopify', where: 'Shopify admin → Content → Files', url, steps: STEPS.shopify, rules: RULES }
    }
    case 'WOOCOMMERCE':
    case 'WORDPRESS': {
      const url = host ? `https://${host}/wp-admin/upload.php` : null
      return { platform: 'wordpress', where: 'WordPress admin → Media', url, steps: STEPS.wordpress, rules: RULES }
    }
    default:
      return {
        platform: 'unknown',
        where: 'the store’s file or media library',
        url: null,
        steps: STEPS.unknown,
        rules: RULES,
      }
  }
}
