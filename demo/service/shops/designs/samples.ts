import type { StoreTheme } from '#shared/theme'
import type { Store } from '../../stores'
import { block, createDesignHelpers, tab } from './parts'

/** The design of a store that was just added: its own name, quiet colours, and room for the merchant's ideas. */
export function createSampleDesign(store: Store, origin: string): StoreTheme {
  const { banner, toCategory } = createDesignHelpers(store, origin)
  return {
    theme: {
      colors: {
        background: '#ffffff',
        primary: '#3f4a63',
        text: '#1d2230',
        muted: '#5f6676',
        border: '#e4e7ec',
        accent: '#6f78a8',
        success: '#2f7d5b',
        danger: '#b3402f',
        card: '#ffffff',
        notification: '#b3402f',
      },
    },
    screens: {
      home: {
        header: {
          showLogo: false,
          showTitle: true,
          title: store.storeName,
          layout: 'logoLeftIcons',
          rightIcons: [
            { icon: 'wishlist', target: 'Wishlist' },
            { icon: 'cart', target: 'Cart' },
          ],
        },
        search: { enabled: true, placeholder: 'Search the store', placeholderMode: 'single' },
        blocks: [
          block('welcome', 'BannerCarousel', { images: [toCategory(banner(1), 'New in')], radius: 16 }),
          block('categories', 'CategoryGrid', { title: 'Categories', columns: 4, imageShape: 'rounded' }),
          block('new', 'ProductGrid', { title: 'New in', rows: 3, columns: 2 }),
        ],
      },
    },
    navigation: {
      bottomTabBar: {
        enabled: true,
        style: { showLabels: true },
        tabs: [
          tab('home', 'Home', 'Home', 'home-outline'),
          tab('categories', 'Categories', 'Shop', 'grid-outline'),
          tab('wishlist', 'Wishlist', 'Wishlist', 'heart-outline'),
          tab('cart', 'Cart', 'Cart', 'bag-outline'),
          tab('account', 'Profile', 'Account', 'person-outline'),
        ],
      },
    },
    design: {
      header: { iconStyle: 'none', borderWidth: 0 },
      search: { style: 'normal', height: 46, radius: 14 },
      tabBar: { style: 'classic', labelMode: 'always' },
      cards: { columns: 2, layout: 'classic', radius: 14, aspectRatio: 1 },
    },
    meta: { appLanguage: 'en' },
  }
}
