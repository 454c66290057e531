import type { AppPackage } from '../../devices/android'
import type { Route } from '../router'
import type { Service } from '../service'

const PACKAGE_PATH = '/preview-app/tessaly.apk'

/**
 * Routes for the preview app that phones install. The demo's package only works on its own simulated phone, not on a
 * real emulator or simulator.
 */
export function previewAppRoutes({ origin }: Service): Route[] {
  const appPackage: AppPackage = {
    packageName: 'com.tessaly.preview',
    signedBy: 'the demo',
    storeApp: `${origin}/preview`,
  }
  return [
    {
      method: 'GET',
      path: '/preview-app.json',
      run: () => ({ version: '2.0.0', android: { url: origin + PACKAGE_PATH, packageName: appPackage.packageName } }),
    },
    { method: 'GET', path: PACKAGE_PATH, run: () => appPackage },
  ]
}
