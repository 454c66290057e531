import { type App, getAppSetting } from '../apps'
import {
  compareDesigns,
  type DifferenceLocation,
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
  const storeOf = (app: App) => stores.find(app.storeId) as Store
  const record = (update: Update) => {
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
  const waiting = (app: App) => {
    releases.catchUp()
    const store = storeOf(app)
    return combinePaletteChanges(
      store,
      compareDesigns(store, designs.published(store).theme, designs.current(store).theme),
    )
  }

  const lastSentAt = (app: App) => {
    const sent = releases.updates(app.id).find((update) => releases.state(update).status === 'PUBLISHED')
    return sent ? releases.state(sent).completedAt : null
  }

  /** Returns the app settings that differ from those on customers' phones, even if only on one platform. */
  const changedSettings = (app: App) => {
    const builds = releases.builds(app.id).filter((build) => releases.state(build).status === 'SUCCESS')
    const newest = PLATFORMS.flatMap((platform) => builds.find((build) => build.platform === platform) ?? [])
    const sentAt = designs.published(storeOf(app)).publishedAt
    return Object.entries(APP_SETTINGS).flatMap(([key, { property, deployMethod, only }]) => {
      const newValue = getAppSetting(app, key)
      const changeSince = (time: string, name = property) => {
        const first = app.changes[key]?.find(({ at }) => at > time)
        if (!first || first.from === newValue) return []
        return [{ type: 'changed', property: name, label: name, deployMethod, oldValue: first.from, newValue }]
      }
      if (deployMethod === 'ota') return changeSince(sentAt)
      const relevantBuilds = newest.filter(({ platform }) => !only || platform === only)
      const behind = relevantBuilds.flatMap(({ platform, startedAt }) =>
        changeSince(startedAt, `${DEVICES[platform]}.${property}`),
      )
      if (builds.length === 0) return changeSince('')
      const [firstBuild] = relevantBuilds
      return firstBuild && behind.length === relevantBuilds.length ? changeSince(firstBuild.startedAt) : behind
    })
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates',
      run: ({ account, params, query }) => {
        const app = apps.open(account, params.appId)
        return { data: releases.updates(app.id).slice(0, getLimit(query)).map(record) }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates/preview-changes',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        const store = storeOf(app)
        const changes = waiting(app)
        const sections = [...new Set(changes.map(({ section }) => section))]
        const settings = changedSettings(app)
        const buildOnly = settings.filter(({ deployMethod }) => deployMethod === 'build')
        const sendable = changes.length + settings.length - buildOnly.length
        return {
          data: {
            hasOtaChanges: sendable > 0,
            otaChanges: sendable,
            buildOnlyChanges: buildOnly.map(({ property }) => property),
            summary: sections.join(', '),
            lastPushedAt: lastSentAt(app),
            categories: [
              ...(settings.length > 0 ? [{ id: 'app', label: 'App details', changes: settings }] : []),
              ...sections.map((label) => ({
                id: label.toLowerCase().replaceAll(' ', '-'),
                label: label.replace(/ page$/, ''),
                changes: changes
                  .filter(({ section }) => section === label)
                  .map((change) => {
                    const { section, oldValue, newValue, ...rest } = change
                    // For a changed record or list, only the differences inside it are returned.
                    const values =
                      change.type === 'changed' && hasInnerDifferences(oldValue) && hasInnerDifferences(newValue)
                        ? { changedProps: getInnerDifferences(store, change) }
                        : {
                            oldValue: formatDesignValue(store, change.property, oldValue),
                            newValue: formatDesignValue(store, change.property, newValue),
                          }
                    return { ...rest, deployMethod: 'ota', ...values }
                  }),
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
        return { data: record(update) }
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
        const settings = changedSettings(app).filter(({ deployMethod }) => deployMethod === 'ota')
        if (waiting(app).length + settings.length === 0) {
          throw new HttpError(400, 'There is nothing new to send.', 'NO_CHANGES')
        }
        const message = typeof json.message === 'string' ? json.message.trim().slice(0, 120) : ''
        return { data: record(releases.sendUpdate(app, message || 'Design update')) }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ota-updates/revert-change',
      run: ({ account, params, json }) => {
        const app = apps.change(account, params.appId)
        const change = waiting(app).find(({ revert }) => JSON.stringify(revert) === JSON.stringify(json.revert))
        if (!change) throw new HttpError(404, 'This change is no longer waiting.', 'CHANGE_NOT_FOUND')
        const store = storeOf(app)
        const place: DifferenceLocation = change.revert
        designs.save(
          store,
          account,
          revertDifference(designs.published(store).theme, designs.current(store).theme, place),
        )
      },
    },
  ]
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
