import { type App, getAppSetting } from '../apps'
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
import type { Update } from '../releases/work'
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
    const sentAt = designs.published(getStore(app)).publishedAt
    return Object.entries(APP_SETTINGS).flatMap(([key, { property, deployMethod, only }]) => {
      const newValue = getAppSetting(app, key)
      const getChangesSince = (time: string, name = property) => {
        const first = app.changes[key]?.find(({ at }) => at > time)
        if (!first || first.from === newValue) return []
        return [{ type: 'changed', property: name, label: name, deployMethod, oldValue: first.from, newValue }]
      }
      if (deployMethod === 'ota') return getChangesSince(sentAt)
      if (builds.length === 0) return getChangesSince('')
      const relevantBuilds = newestBuilds.filter(({ platform }) => !only || platform === only)
      const platformChanges = relevantBuilds.flatMap(({ platform, startedAt }) =>
        getChangesSince(startedAt, `${DEVICES[platform]}.${property}`),
      )
      // A change that no platform has yet is listed once, without the name of a platform.
      const [firstBuild] = relevantBuilds
      return firstBuild && platformChanges.length === relevantBuilds.length
        ? getChangesSince(firstBuild.startedAt)
        : platformChanges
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

const PLATFORMS = ['ANDROID', 'IOS'] as const
const DEVICES = { ANDROID: 'Android', IOS: 'iPhone' }

const APP_SETTINGS: Record<
  string,
  { property: string; deployMethod: 'build' | 'ota'; only?: (typeof PLATFORMS)[number] }
> = {
  appName: { property: 'App name', deployMethod: 'build' },
  primaryColor: { property: 'Launch screen colour', deployMethod: 'build' },
  appIcon: { property: 'App icon', deployMethod: 'build' },
  appIconDark: { property: 'Dark app icon', deployMethod: 'build', only: 'IOS' },
  adaptiveIcon: { property: 'Android icon', deployMethod: 'build', only: 'ANDROID' },
  monochromeIcon: { property: 'Themed Android icon', deployMethod: 'build', only: 'ANDROID' },
  notificationIcon: { property: 'Notification icon', deployMethod: 'build', only: 'ANDROID' },
  splashScreen: { property: 'Launch screen logo', deployMethod: 'build' },
  fullScreenSplash: { property: 'Full-screen splash', deployMethod: 'ota' },
  fullScreenSplashEnabled: { property: 'Full-screen splash on or off', deployMethod: 'ota' },
  fullScreenSplashMinDurationMs: { property: 'Full-screen splash time in ms', deployMethod: 'ota' },
}
