import { type App, getAppSetting, type Platform } from '../apps'
import {
  compareDesigns,
  type DesignDifference,
  formatDesignValue,
  getInnerDifferences,
  hasInnerDifferences,
  revertDifference,
} from '../design/compare'
import { combinePaletteChanges } from '../design/palette'
import { HttpError } from '../http-error'
import type { Build, Update } from '../releases/work'
import { getLimit, type Route } from '../router'
import type { Service } from '../service'
import type { Store } from '../stores'

/** API routes for over-the-air updates: design changes that reach customers' phones without a new build. */
export function updateRoutes({ apps, designs, releases, stores }: Service): Route[] {
  const getStore = (app: App) => stores.find(app.storeId) as Store
  const formatUpdate = (update: Update) => {
    const { status, completedAt } = releases.state(update)
    return {
      id: update.id,
      status,
      message: update.message,
      type: 'DESIGN_UPDATE',
      channel: 'production',
      runtimeVersion: '1.4.0',
      triggeredAt: update.startedAt,
      publishedAt: completedAt,
      errorMessage: status === 'FAILED' ? update.failure : null,
    }
  }
  const getPendingChanges = (app: App) => {
    releases.catchUp()
    const store = getStore(app)
    return combinePaletteChanges(
      store,
      compareDesigns(store, designs.published(store).theme, designs.current(store).theme),
    )
  }

  const getLastSentAt = (app: App) => {
    const lastUpdate = releases.updates(app.id).find((update) => releases.state(update).status === 'PUBLISHED')
    return lastUpdate ? releases.state(lastUpdate).completedAt : null
  }

  /** Returns the app settings that differ from those on customers' phones, even if only on one platform. */
  const getChangedSettings = (app: App) => {
    const builds = releases.builds(app.id).filter((build) => releases.state(build).status === 'SUCCESS')
    const newestBuilds = PLATFORMS.flatMap((platform) => builds.find((build) => build.platform === platform) ?? [])
    const { publishedAt } = designs.published(getStore(app))
    return APP_SETTINGS.flatMap((setting) => {
      if (setting.deployMethod === 'ota') return getChangesSince(app, setting, publishedAt)
      // Before the first build, all changes are listed.
      if (newestBuilds.length === 0) return getChangesSince(app, setting, '')
      return getUnbuiltChanges(app, setting, newestBuilds)
    })
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates',
      run: ({ account, params, query }) => {
        const app = apps.open(account, params.appId)
        return { data: releases.updates(app.id).slice(0, getLimit(query)).map(formatUpdate) }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates/preview-changes',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        const store = getStore(app)
        const changes = getPendingChanges(app)
        const sections = [...new Set(changes.map(({ section }) => section))]
        const settings = getChangedSettings(app)
        const buildOnlySettings = settings.filter(({ deployMethod }) => deployMethod === 'build')
        const sendableCount = changes.length + settings.length - buildOnlySettings.length
        return {
          data: {
            hasOtaChanges: sendableCount > 0,
            otaChanges: sendableCount,
            buildOnlyChanges: buildOnlySettings.map(({ property }) => property),
            summary: sections.join(', '),
            lastPushedAt: getLastSentAt(app),
            categories: [
              ...(settings.length > 0 ? [{ id: 'app', label: 'App details', changes: settings }] : []),
              ...sections.map((label) => ({
                id: label.toLowerCase().replaceAll(' ', '-'),
                label: label.replace(/ page$/, ''),
                changes: changes
                  .filter(({ section }) => section === label)
                  .map((change) => formatChange(store, change)),
              })),
            ],
          },
        }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates/:updateId',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        const update = releases.updates(app.id).find(({ id }) => id === params.updateId)
        if (!update) throw new HttpError(404, 'This update does not exist.', 'UPDATE_NOT_FOUND')
        return { data: formatUpdate(update) }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ota-updates/push-design',
      run: ({ account, params, json }) => {
        const app = apps.change(account, params.appId)
        if (!releases.builds(app.id).some((build) => releases.state(build).status === 'SUCCESS')) {
          throw new HttpError(400, 'An update needs a finished build on your customers’ phones.', 'NO_BUILD')
        }
        if (releases.updates(app.id).some(releases.isRunning)) {
          throw new HttpError(409, 'An update is already on its way.', 'UPDATE_IN_PROGRESS')
        }
        const settings = getChangedSettings(app).filter(({ deployMethod }) => deployMethod === 'ota')
        if (getPendingChanges(app).length + settings.length === 0) {
          throw new HttpError(400, 'There is nothing new to send.', 'NO_CHANGES')
        }
        const message = typeof json.message === 'string' ? json.message.trim().slice(0, 120) : ''
        return { data: formatUpdate(releases.sendUpdate(app, message || 'Design update')) }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ota-updates/revert-change',
      run: ({ account, params, json }) => {
        const app = apps.change(account, params.appId)
        const change = getPendingChanges(app).find(
          ({ revert }) => JSON.stringify(revert) === JSON.stringify(json.revert),
        )
        if (!change) throw new HttpError(404, 'This change is no longer waiting.', 'CHANGE_NOT_FOUND')
        const store = getStore(app)
        const theme = revertDifference(designs.published(store).theme, designs.current(store).theme, change.revert)
        designs.save(store, account, theme)
      },
    },
  ]
}

/** Formats a change to the design. For a changed record or list, only the differences inside it are returned. */
function formatChange(store: Store, change: DesignDifference) {
  const { section, oldValue, newValue, ...rest } = change
  if (change.type === 'changed' && hasInnerDifferences(oldValue) && hasInnerDifferences(newValue)) {
    return { ...rest, deployMethod: 'ota', changedProps: getInnerDifferences(store, change) }
  }
  return {
    ...rest,
    deployMethod: 'ota',
    oldValue: formatDesignValue(store, change.property, oldValue),
    newValue: formatDesignValue(store, change.property, newValue),
  }
}

/** Returns the change of a setting since a time, in a list that is empty if the value is the same as then. */
function getChangesSince(app: App, { key, property, deployMethod }: AppSetting, time: string, name = property) {
  const newValue = getAppSetting(app, key)
  const firstChange = app.changes[key]?.find(({ at }) => at > time)
  if (!firstChange || firstChange.from === newValue) return []
  return [{ type: 'changed', property: name, label: name, deployMethod, oldValue: firstChange.from, newValue }]
}

/** Returns the changes of a setting that the newest build of a platform doesn't contain yet. */
function getUnbuiltChanges(app: App, setting: AppSetting, newestBuilds: Build[]) {
  const relevantBuilds = newestBuilds.filter(({ platform }) => !setting.only || platform === setting.only)
  const outdatedBuilds = relevantBuilds.filter(({ startedAt }) => getChangesSince(app, setting, startedAt).length > 0)
  // A change that no platform has yet is listed once, without the name of a platform.
  const [firstBuild] = outdatedBuilds
  if (firstBuild && outdatedBuilds.length === relevantBuilds.length) {
    return getChangesSince(app, setting, firstBuild.startedAt)
  }
  return outdatedBuilds.flatMap(({ platform, startedAt }) =>
    getChangesSince(app, setting, startedAt, `${DEVICES[platform]}: ${setting.property}`),
  )
}

const PLATFORMS = ['ANDROID', 'IOS'] as const
const DEVICES = { ANDROID: 'Android', IOS: 'Apple' }

interface AppSetting {
  key: string
  property: string
  /** Whether changes reach customers with the next build or with the next over-the-air update. */
  deployMethod: 'build' | 'ota'
  /** The platform whose apps use the setting; both by default. */
  only?: Platform
}

const APP_SETTINGS: AppSetting[] = [
  { key: 'appName', property: 'App name', deployMethod: 'build' },
  { key: 'primaryColor', property: 'Launch screen colour', deployMethod: 'build' },
  { key: 'appIcon', property: 'App icon', deployMethod: 'build' },
  { key: 'appIconDark', property: 'Dark app icon', deployMethod: 'build', only: 'IOS' },
  { key: 'adaptiveIcon', property: 'Android icon', deployMethod: 'build', only: 'ANDROID' },
  { key: 'monochromeIcon', property: 'Themed icon', deployMethod: 'build', only: 'ANDROID' },
  { key: 'notificationIcon', property: 'Notification icon', deployMethod: 'build', only: 'ANDROID' },
  { key: 'splashScreen', property: 'Launch screen logo', deployMethod: 'build' },
  { key: 'fullScreenSplash', property: 'Full-screen splash', deployMethod: 'ota' },
  { key: 'fullScreenSplashEnabled', property: 'Full-screen splash on or off', deployMethod: 'ota' },
  { key: 'fullScreenSplashMinDurationMs', property: 'Full-screen splash time in ms', deployMethod: 'ota' },
]
