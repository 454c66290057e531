import type { StoreTheme } from '../../../src/shared/theme'
import type { Store } from '../stores'

/** The design that a store begins with. */
export function starterTheme(store: Store, _origin: string): StoreTheme {
  return {
    theme: {
      colors: { background: '#ffffff', primary: '#2f5d50', text: '#1f2a26', muted: '#6d7a74', border: '#e3e8e5' },
    },
    screens: { home: { header: { title: store.storeName }, search: {}, blocks: [] } },
    navigation: { bottomTabBar: { enabled: true, tabs: [] } },
    design: {},
    meta: { appLanguage: 'en' },
  }
}
