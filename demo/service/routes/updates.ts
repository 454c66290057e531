import { type App, settingOf } from '../apps'
import { changedParts, compareDesigns, hasParts, type Place, shownOf, takeBack } from '../design/compare'
import { joinPalette } from '../design/palette'
import { Refusal } from '../refusal'
import type { Update } from '../releases/releases'
import type { Route } from '../router'
import type { Service } from '../service'
import type { Store } from '../stores'
import { limitOf } from './builds'

/** Design changes that go to the app on customers' phones without a new build. */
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
    return joinPalette(store, compareDesigns(store, designs.published(store).theme, designs.current(store).theme))
  }

  const lastSentAt = (app: App) => {
    const sent = releases.updates(app.id).find((update) => releases.state(update).status === 'PUBLISHED')
    return sent ? releases.state(sent).completedAt : null
  }

  /** Settings of the app that are others than the phones have. */
  const changedSettings = (app: App) => {
    const built = releases.builds(app.id).find((build) => releases.state(build).status === 'SUCCESS')
    const since = { build: built?.startedAt ?? '', ota: designs.published(storeOf(app)).publishedAt }
    return Object.entries(APP_SETTINGS)
      .filter(([key, { deployMethod }]) => {
        const first = app.changes[key]?.find(({ at }) => at > since[deployMethod])
        return first !== undefined && first.from !== settingOf(app, key)
      })
      .map(([, setting]) => ({ type: 'changed', label: setting.property, ...setting }))
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/ota-updates',
      run: ({ account, params, query }) => {
        const app = apps.open(account, params.appId)
        return { data: releases.updates(app.id).slice(0, limitOf(query)).map(record) }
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
                    // Of a whole record or list only what differs in it says anything.
                    const values =
                      change.type === 'changed' && hasParts(oldValue) && hasParts(newValue)
                        ? { changedProps: changedParts(store, change) }
                        : { oldValue: shownOf(store, oldValue), newValue: shownOf(store, newValue) }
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
        if (!update) throw new Refusal(404, 'This update does not exist.', 'UPDATE_NOT_FOUND')
        return { data: record(update) }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ota-updates/push-design',
      run: ({ account, params, json }) => {
        const app = apps.change(account, params.appId)
        if (!releases.builds(app.id).some((build) => releases.state(build).status === 'SUCCESS')) {
          throw new Refusal(400, 'An update needs a finished build on your customers’ phones.', 'NO_BUILD')
        }
        if (releases.updates(app.id).some(releases.isRunning)) {
          throw new Refusal(409, 'An update is already on its way.', 'UPDATE_IN_PROGRESS')
        }
        const settings = changedSettings(app).filter(({ deployMethod }) => deployMethod === 'ota')
        if (waiting(app).length + settings.length === 0) {
          throw new Refusal(400, 'There is nothing new to send.', 'NO_CHANGES')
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
        if (!change) throw new Refusal(404, 'This change is no longer waiting.', 'CHANGE_NOT_FOUND')
        const store = storeOf(app)
        const place: Place = change.revert
        designs.save(store, account, takeBack(designs.published(store).theme, designs.current(store).theme, place))
      },
    },
  ]
}

const APP_SETTINGS: Record<string, { property: string; deployMethod: 'build' | 'ota' }> = {
  appName: { property: 'App name', deployMethod: 'build' },
  primaryColor: { property: 'App colour', deployMethod: 'build' },
  appIcon: { property: 'App icon', deployMethod: 'build' },
  appIconDark: { property: 'Dark app icon', deployMethod: 'build' },
  adaptiveIcon: { property: 'Android icon', deployMethod: 'build' },
  monochromeIcon: { property: 'Themed Android icon', deployMethod: 'build' },
  notificationIcon: { property: 'Notification icon', deployMethod: 'build' },
  splashScreen: { property: 'Launch screen logo', deployMethod: 'build' },
  fullScreenSplash: { property: 'Full-screen splash', deployMethod: 'ota' },
  fullScreenSplashEnabled: { property: 'Full-screen splash on or off', deployMethod: 'ota' },
  fullScreenSplashMinDurationMs: { property: 'Full-screen splash time', deployMethod: 'ota' },
}
