import { randomUUID } from 'node:crypto'
import type { AppImageType } from '#shared/app-details'
import type { Account } from './accounts'
import { HttpError } from './http-error'
import type { StateFolder } from './state-folder'
import { FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING, type Role, type Store, type Stores } from './stores'

export const APP_IMAGE_TYPES = [
  'appIcon',
  'appIconDark',
  'adaptiveIcon',
  'monochromeIcon',
  'notificationIcon',
  'splashScreen',
  'fullScreenSplash',
] as const satisfies AppImageType[]

export type Platform = 'IOS' | 'ANDROID'

export interface App {
  id: string
  storeId: string
  appName: string
  status: 'LIVE' | 'IN_REVIEW' | 'DRAFT'
  iosBundleIdentifier: string | null
  androidPackageName: string | null
  primaryColor: string | null
  supportsTablet: boolean
  fullScreenSplashEnabled: boolean
  fullScreenSplashMinDurationMs: number | null
  images: Partial<Record<AppImageType, string | null>>
  /** Previous values of each setting, oldest first. They show what the next build or update will change. */
  changes: Record<string, { at: string; from: unknown }[]>
}

export type Apps = ReturnType<typeof openApps>

/** Opens the saved mobile apps. Each store has at most one. */
export function openApps(folder: StateFolder, stores: Stores, { now, origin }: { now: () => number; origin: string }) {
  const apps = folder.saved<App[]>('apps', () => initialApps(origin))

  // Apps that were saved by an earlier version of the demo have no `changes`.
  for (const app of apps.value) app.changes ??= {}

  const find = (id: string | undefined) => {
    const app = apps.value.find((entry) => entry.id === id)
    if (app) return app
    throw new HttpError(404, 'This app does not exist.', 'APP_NOT_FOUND')
  }

  return {
    find,
    ofStore: (storeId: string) => apps.value.find((app) => app.storeId === storeId),
    /** Returns the app's name, or else the name of its store. */
    nameOf: (app: App) => app.appName || stores.find(app.storeId)?.storeName || '',
    ofPackage: (name: string) => apps.value.find((app) => app.androidPackageName === name),

    of: (account: Account) => {
      const ids = new Set(stores.of(account).map((store) => store.id))
      return apps.value.filter((app) => ids.has(app.storeId))
    },

    ownedBy: (account: Account) => apps.value.filter((app) => stores.ownerOf(app.storeId) === account),

    /** Returns the app. Throws if this account has no access to its store. */
    open(account: Account, id: string | undefined): App {
      const app = find(id)
      stores.open(account, app.storeId)
      return app
    },

    /** Returns the app. Throws if this account may not change its store. */
    change(account: Account, id: string | undefined): App {
      const app = find(id)
      stores.change(account, app.storeId)
      return app
    },

    /**
     * Returns the store's app. If there is none, creates an app without settings: the service reports what is missing
     * before the first build.
     */
    create(store: Store): App {
      const existing = apps.value.find(({ storeId }) => storeId === store.id)
      if (existing) return existing
      const app: App = {
        ...structuredClone(DEFAULT_SETTINGS),
        id: randomUUID(),
        storeId: store.id,
        appName: '',
        status: 'DRAFT',
        iosBundleIdentifier: null,
        androidPackageName: null,
        primaryColor: null,
        images: {},
      }
      apps.value.push(app)
      apps.save()
      return app
    },

    update(app: App, patch: Partial<Omit<App, 'images'>>, images: App['images'] = {}): App {
      const at = new Date(now()).toISOString()
      for (const key of [...Object.keys(patch), ...Object.keys(images)]) {
        app.changes[key] = [...(app.changes[key] ?? []), { at, from: getAppSetting(app, key) }]
      }
      Object.assign(app, patch, { images: { ...app.images, ...images } })
      apps.save()
      return app
    },

    record(app: App, role?: Role) {
      const { changes, images, ...fields } = app
      const store = stores.find(app.storeId)
      return {
        ...fields,
        ...Object.fromEntries(Object.entries(images).map(([kind, url]) => [`${kind}Url`, url])),
        store: store && { id: store.id, storeName: store.storeName, platform: store.platform },
        role,
      }
    },
  }
}

/** Returns the value of a setting or an image; null when it is not set. */
export const getAppSetting = (app: App, key: string): unknown => ({ ...app.images, ...app })[key as keyof App] ?? null

const DEFAULT_SETTINGS = {
  supportsTablet: false,
  fullScreenSplashEnabled: false,
  fullScreenSplashMinDurationMs: null,
  changes: {},
}

function initialApps(origin: string): App[] {
  const createImages = (name: string): App['images'] => ({
    appIcon: `${origin}/pictures/${name}/brand/icon.png`,
    splashScreen: `${origin}/pictures/${name}/brand/splash.png`,
  })
  return [
    {
      ...structuredClone(DEFAULT_SETTINGS),
      id: '0d4e8b7a-93f1-4c56-a2de-6b18c7f05e39',
      storeId: FERN_AND_LOOM,
      appName: 'Fern & Loom',
      status: 'LIVE',
      iosBundleIdentifier: 'example.fernandloom.app',
      androidPackageName: 'example.fernandloom.app',
      primaryColor: '#f7f2e9',
      images: createImages('home'),
    },
    {
      ...structuredClone(DEFAULT_SETTINGS),
      id: '71c5fa20-4e8d-4b93-8a6f-d29e03b7c814',
      storeId: HARBOUR_ROAST,
      appName: 'Harbour Roast',
      status: 'DRAFT',
      iosBundleIdentifier: null,
      androidPackageName: 'example.harbourroast.app',
      primaryColor: '#fbf3ec',
      images: createImages('coffee'),
    },
    {
      ...structuredClone(DEFAULT_SETTINGS),
      id: 'e6902b4d-1f7c-4a85-bd03-95ac6e71d2f8',
      storeId: OTTERLING,
      appName: 'Otterling',
      status: 'LIVE',
      iosBundleIdentifier: 'example.otterling.shop',
      androidPackageName: 'example.otterling.shop',
      primaryColor: '#f1f6fc',
      images: createImages('kids'),
    },
  ]
}
