import type { StoreTheme } from '../../../src/shared/theme'
import type { Store } from '../stores'

/** The designs that a store comes with: the one that customers have, and the newest. */
export function starterDesigns(store: Store, _origin: string): StoreTheme[] {
  const published: StoreTheme = {
    theme: {
      colors: { background: '#ffffff', primary: '#2f5d50', text: '#1f2a26', muted: '#6d7a74', border: '#e3e8e5' },
    },
    screens: { home: { header: { title: store.storeName }, search: {}, blocks: [] } },
    navigation: { bottomTabBar: { enabled: true, tabs: [] } },
    design: {},
    meta: { appLanguage: 'en' },
  }
  return [published, { ...published, theme: { colors: { ...published.theme?.colors, accent: '#c9784b' } } }]
}
