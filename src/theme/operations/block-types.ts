import type { CatalogEntry } from '#shared/theme'

/** Base URL of the placeholder images in a new banner carousel. A saved image with this URL is still a placeholder. */
export const PLACEHOLDER_IMAGE_URL = 'https://placehold.co'

const PRODUCT_CAROUSEL_DEFAULTS = {
  limit: 10,
  showArrows: true,
  showRating: true,
  autoScroll: false,
  autoScrollInterval: 3000,
  visibleCards: 2.4,
  edgePadding: 12,
  cardGap: 10,
}

/** The block types that can be added to a page, in display order. Labels and descriptions are also translation keys. */
export const BLOCK_CATALOG: Readonly<Record<string, Omit<CatalogEntry, 'type'>>> = {
  BannerCarousel: {
    label: 'Banner Carousel',
    description: 'Sliding hero banners (Recommended image size: 1080×540 px, 2:1 ratio)',
    defaultData: {
      images: [
        {
          src: `${PLACEHOLDER_IMAGE_URL}/1080x540/111827/ffffff.png?text=Welcome+to+Our+Store`,
          linkType: 'none',
          linkValue: '',
        },
        {
          src: `${PLACEHOLDER_IMAGE_URL}/1080x540/3b82f6/ffffff.png?text=Shop+New+Arrivals`,
          linkType: 'none',
          linkValue: '',
        },
      ],
      autoplay: true,
      interval: 3000,
      showDots: true,
      aspectRatio: '2:1',
      fullWidth: false,
      spacingTop: 8,
      spacingBottom: 4,
    },
  },
  CategoryGrid: {
    label: 'All Categories',
    description:
      'Grid or carousel of the main product categories (or only the ones you pick with categoryIds). tileInfo { price, sale, count, new } adds live store numbers to each tile: the starting price ("From ₹2,499"), the biggest discount ("Up to 30% off"), the number of products and a "New" tag; the app reads them from the products, so they stay right when prices change',
    defaultData: {
      title: 'Categories',
      columns: 4,
      showTitle: true,
      showViewAll: true,
      cardBackgroundColor: '',
      imageShape: 'circle',
      titleColor: '',
      blockTitleColor: '',
      arrowColor: '',
      horizontalGap: 12,
      verticalGap: 16,
      displayMode: 'grid',
      showArrows: true,
      size: 'normal',
      limit: 8,
      backgroundColor: '',
    },
  },
  ProductCarousel: {
    label: 'Product Carousel',
    description: 'Horizontal product scroller',
    defaultData: { title: 'Featured Products', productIds: [], ...PRODUCT_CAROUSEL_DEFAULTS },
  },
  CategoryCarousel: {
    label: 'Category Carousel',
    description: 'Horizontal scroller of products from a single category',
    defaultData: { title: '', categoryIds: [], ...PRODUCT_CAROUSEL_DEFAULTS },
  },
  ProductGrid: {
    label: 'All Products',
    description: 'Grid of products (all, newest first, or only the ones you pick with productIds)',
    defaultData: {
      title: 'All Products',
      rows: 6,
      columns: 2,
      orderby: 'date',
      order: 'desc',
      cardStyle: '',
      showRating: true,
    },
  },
  Spacer: {
    label: 'Spacer',
    description: 'Empty space between blocks',
    defaultData: { height: 20 },
  },
  Divider: {
    label: 'Divider',
    description: 'Horizontal line separator',
    defaultData: { color: '#e5e7eb', thickness: 1, marginTop: 16, marginBottom: 16 },
  },
  CountdownTimer: {
    label: 'Countdown Timer',
    description: 'Sale countdown with live timer',
    defaultData: {
      title: 'Sale Ends In',
      targetDate: '2026-10-27T11:07:03.441Z',
      backgroundColor: '',
      textColor: '',
      accentColor: '',
      showBorder: true,
      borderColor: '',
    },
  },
  Testimonials: {
    label: 'Testimonials',
    description: 'Customer reviews carousel',
    defaultData: {
      title: 'What Our Customers Say',
      cardBackgroundColor: '',
      textColor: '',
      showAvatar: true,
      mutedColor: '',
      cardShape: 'rectangle',
      scrollSpeed: 'medium',
      items: [],
    },
  },
  AnnouncementBar: {
    label: 'Announcement Bar',
    description: 'Top notification banner',
    defaultData: { text: 'Free shipping on orders above $50!', icon: 'megaphone-outline' },
  },
  VideoBlock: {
    label: 'Video',
    description: 'Embed YouTube, Vimeo, or self-hosted video',
    defaultData: {
      source: 'youtube',
      videoUrl: '',
      title: '',
      autoplay: false,
      loop: false,
      muted: true,
      aspectRatio: '16:9',
    },
  },
  ShoppableVideo: {
    label: 'Shoppable Video',
    description: 'Short vertical videos, each linked to a product — a swipeable reel feed',
    defaultData: { title: '', videos: [], columns: 2 },
  },
  HandpickedProducts: {
    label: 'Handpicked Products',
    description: 'Curated product selection by ID',
    defaultData: {
      title: 'Handpicked For You',
      productIds: [],
      columns: 2,
      showRating: true,
      orderby: 'date',
      order: 'desc',
    },
  },
  MultiBanner: {
    label: 'Multi Banner',
    description: '2-3 promotional banners with optional links',
    defaultData: { title: 'Shop Now', showTitle: true, columns: 2, banners: [] },
  },
  InfoStrip: {
    label: 'Info Strip',
    description: 'Feature highlights bar (e.g. Free Shipping, Easy Returns)',
    defaultData: { items: [], backgroundColor: '', textColor: '', iconColor: '' },
  },
  MarqueeText: {
    label: 'Scrolling Text',
    description: 'Auto-scrolling text ticker / marquee',
    defaultData: {
      text: '🔥 FLASH SALE — Flat 20% off on all products! Use code WELCOME20 🔥',
      speed: 'medium',
      iconLeft: 'zap',
      iconRight: 'zap',
      iconPlacement: 'both',
      backgroundColor: '',
      textColor: '',
      iconColor: '',
    },
  },
  TextImageBlock: {
    label: 'Text + Image',
    description: 'A line of copy beside (or above) a single image',
    defaultData: {
      layout: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
      order: ['image', 'text'],
      text: {
        enabled: true,
        value: 'Tell customers what makes your store different.',
        fontSize: 16,
        fontWeight: '400',
        color: '#000000',
        textAlign: 'left',
      },
      image: { enabled: true, url: '', width: 120, height: 120, borderRadius: 8, resizeMode: 'cover' },
    },
  },
  SocialProof: {
    label: 'Trust Badges',
    description: 'Grid of trust / guarantee badges with icon, title and subtitle',
    defaultData: {
      items: [
        { icon: 'shield-checkmark-outline', title: 'Secure Payment', subtitle: '100% protected checkout' },
        { icon: 'car-outline', title: 'Fast Delivery', subtitle: 'Ships within 24 hours' },
        { icon: 'refresh-outline', title: 'Easy Returns', subtitle: '30-day return policy' },
        { icon: 'headset-outline', title: '24/7 Support', subtitle: 'We are here to help' },
      ],
      columns: '2',
      padding: 16,
      borderRadius: 12,
      showBorder: true,
      backgroundColor: '',
      textColor: '',
      subtitleColor: '',
      iconColor: '',
      borderColor: '',
    },
  },
  FAQBlock: {
    label: 'FAQ',
    description: 'Accordion of question and answer pairs',
    defaultData: {
      title: 'Frequently Asked Questions',
      items: [
        { question: 'How long does delivery take?', answer: 'Most orders arrive within 3–5 business days.' },
        {
          question: 'What is your return policy?',
          answer: 'You can return any unused item within 30 days of delivery.',
        },
      ],
      allowMultipleOpen: false,
      defaultOpenIndex: -1,
      showBorder: true,
      borderRadius: 12,
      questionFontSize: 15,
      answerFontSize: 13.5,
      gap: 8,
      backgroundColor: '',
      titleColor: '',
      questionColor: '',
      answerColor: '',
      iconColor: '',
      borderColor: '',
    },
  },
  SocialMediaBlock: {
    label: 'Social Links',
    description: 'Row or grid of tappable social media links',
    defaultData: {
      title: 'Follow Us',
      items: [
        { platform: 'instagram', url: '', label: '' },
        { platform: 'facebook', url: '', label: '' },
      ],
      iconSize: 24,
      layout: 'row',
      columns: 4,
      align: 'center',
      shape: 'circle',
      showLabels: false,
      useBrandColors: false,
      showBorder: true,
      backgroundColor: '',
      iconColor: '',
      titleColor: '',
      labelColor: '',
      borderColor: '',
    },
  },
  TextBlock: {
    label: 'Text',
    description: 'A heading and one or more paragraphs of your own copy',
    defaultData: {
      heading: 'About Us',
      paragraphs: ['Tell your customers who you are and why they should buy from you.'],
      align: 'left',
      headingFontSize: 20,
      bodyFontSize: 14,
      headingFontWeight: '700',
      lineHeight: 1.55,
      paragraphSpacing: 10,
      paddingHorizontal: 16,
      paddingVertical: 16,
      marginHorizontal: 0,
      borderRadius: 0,
      backgroundColor: 'transparent',
      headingColor: '',
      textColor: '',
    },
  },
  ImageBanner: {
    label: 'Image Banner',
    description: 'One image with optional overlay text, a button and a link',
    defaultData: {
      imageUrl: '',
      title: '',
      subtitle: '',
      ctaText: 'Shop Now',
      linkType: 'none',
      linkValue: '',
      aspectRatio: '2:1',
      height: 220,
      fullWidth: false,
      borderRadius: 12,
      paddingHorizontal: 16,
      marginTop: 0,
      marginBottom: 0,
      textAlign: 'center',
      titleFontSize: 22,
      subtitleFontSize: 14,
      overlayColor: 'rgba(0,0,0,0.35)',
      textColor: '',
      ctaColor: '',
      ctaBackgroundColor: '',
    },
  },
  CategorySections: {
    label: 'Category Sections',
    description:
      'Every category as its own section: its title, a row or grid of its products and "See all". Choose which categories, how many products each, the layout and the title look',
    defaultData: {
      title: '',
      categories: { mode: 'all', ids: [], limit: null, exclude: [], includeSubcategories: false },
      productsPerSection: 6,
      layout: 'carousel',
      visibleCards: 2.4,
      showRating: true,
      showMore: { enabled: true, style: 'link' },
      header: {
        titleSize: 18,
        titleWeight: '700',
        align: 'left',
        uppercase: false,
        showImage: false,
        showCount: false,
      },
      sectionGap: 24,
      hideEmpty: true,
      lazy: true,
      eagerSections: 2,
      maxSections: 20,
    },
  },
  SponsorBanner: {
    label: 'Sponsor Banner',
    description:
      'A paid placement for another brand (image, muted looping video, or gradient with text) that always shows a "Sponsored" tag; schedule, page targeting and frequency cap. Added with add_sponsor_banner using the sponsor\'s real creative.',
    defaultData: { height: 160, radius: 12, align: 'left', frequency: { dismissible: true } },
  },
  PriceBandRows: {
    label: 'Shop by Price',
    description:
      'One product row per price band ("Under ₹5,000", "₹5,000 – ₹15,000", "₹15,000 & above"). With no bands the app splits the store\'s own prices into three even bands with round edges; bands [{min?, max?, title?}] (up to 4) sets them by hand. A band with no products is left out',
    defaultData: { title: 'Shop by price', bands: [], limit: 10, visibleCards: 2.4 },
  },
  CategoryDeals: {
    label: 'Deal Tiles',
    description:
      'Deal tiles whose numbers all come live from the store\'s products: layout mosaic (a tall tile cycling the biggest price cuts, with the old price struck through, the sale price, name and photo and heroTitle on top, beside a 2×2 grid of categories, each with a pill such as "From ₹499" or "Up to 30% off") or row (a titled row of category cards with a discount band over each picture); pill auto (the discount when it is 10% or more, else the starting price), price or sale; categoryIds (4 for mosaic, up to 8 for row); title with ornaments (◆ lines on either side); accentColor (pills, title, bands), tileBackgroundColor and heroBackgroundColor (soft tints of the accent read best); header line or arch (a cream dome edged with twinkling lights, with glowing art in both corners from headerArt, such as diwali.diya, diwali.lantern or christmas.star, and titles [{title, subtitle?}], up to 3 that take turns with a centre-out reveal, in the merchant\'s own words); tiles gradient (a soft gradient with a slow light sweep, the default) or flat; images {categoryId: url} and heroImages {productId: url} for product cut-outs, drawn large with a soft shadow; pace calm (the default, a new product every 3.2 s) or lively (every 2 s, for value and quick-commerce shops); tiles dip softly when pressed, and every loop stops when the phone\'s Reduce Motion setting is on',
    defaultData: {
      layout: 'mosaic',
      title: '',
      heroTitle: '',
      pill: 'auto',
      ornaments: true,
      header: 'line',
      tiles: 'gradient',
      pace: 'calm',
    },
  },
}

/** Custom sections are trees of nodes that only the assistant can build, so their type is not in `BLOCK_CATALOG`. */
export const CUSTOM_SECTION = {
  type: 'LayoutBlock',
  label: 'Custom section',
  description:
    'A no-code section built from Container, Text, Image, Button, Spacer, Divider and Icon nodes: add it with add_layout_block.',
}

export const BLOCK_TYPES: readonly string[] = Object.keys(BLOCK_CATALOG)

export function catalogEntries(): CatalogEntry[] {
  return Object.entries(BLOCK_CATALOG).map(([type, entry]) => ({ type, ...entry }))
}
