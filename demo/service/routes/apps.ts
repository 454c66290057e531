/*
 * Lists a merchant's apps, returns one with its builds, and changes its settings. Reads go through
 * `apps.open` and the update through `apps.change`. A PATCH body is reduced by `parseSettings` to
 * the known settings before it reaches `apps.update`.
 */
import type { App } from '../apps'
import { HttpError } from '../http-error'
import { createReleaseFormatters } from '../releases/records'
import type { Route } from '../router'
import type { Service } from '../service'

export function appRoutes({ apps, origin, releases }: Service): Route[] {
  const formatBuild = createReleaseFormatters({ origin, releases }).build
  return [
    {
      method: 'GET',
      path: '/api/apps',
      run: ({ account }) => ({ data: apps.of(account).map((app) => apps.record(app)) }),
    },
    {
      method: 'GET',
      path: '/api/apps/:appId',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        return { data: { ...apps.record(app), builds: releases.builds(app.id).map(formatBuild) } }
      },
    },
    {
      method: 'PATCH',
      path: '/api/apps/:appId',
      run: ({ account, params, json }) => {
        const app = apps.change(account, params.appId)
        // `parseSettings` runs before `apps.update`, so one invalid setting rejects the whole
        // request and none of the others is applied.
        return { data: apps.record(apps.update(app, parseSettings(json))) }
      },
    },
  ]
}

/**
 * Copies only known settings, and leaves out those that the request doesn't contain. An empty body
 * therefore gives an empty patch.
 */
function parseSettings(json: Record<string, unknown>): Partial<App> {
  const patch: Partial<App> = {}
  if (json.appName !== undefined) {
    // The length is measured after trimming, so 30 characters with spaces around them still pass.
    // A value that isn't text is treated like an empty name.
    const name = typeof json.appName === 'string' ? json.appName.trim() : ''
    if (!name || name.length > 30) throw new HttpError(400, 'The app name must be 1 to 30 characters.', 'INVALID_NAME')
    patch.appName = name
  }
  if (json.primaryColor !== undefined) {
    if (!/^#[\da-f]{6}$/i.test(String(json.primaryColor))) {
      throw new HttpError(400, 'The colour must look like #1a2b3c.', 'INVALID_COLOR')
    }
    patch.primaryColor = String(json.primaryColor)
  }
  if (typeof json.fullScreenSplashEnabled === 'boolean') patch.fullScreenSplashEnabled = json.fullScreenSplashEnabled
  if (json.fullScreenSplashMinDurationMs !== undefined) {
    const durationMs = json.fullScreenSplashMinDurationMs
    // Null is a valid value and is passed on. Otherwise 0 and 15,000 are both accepted, while
    // 15,001, 2.5 and the text "500" are refused.
    if (
      durationMs !== null &&
      (!Number.isInteger(durationMs) || Number(durationMs) < 0 || Number(durationMs) > 15_000)
    ) {
      throw new HttpError(400, 'The splash may stay for 0 to 15 seconds.', 'INVALID_DURATION')
    }
    patch.fullScreenSplashMinDurationMs = durationMs as number | null
  }
  return patch
}
