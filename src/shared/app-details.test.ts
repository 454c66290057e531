import { expect, test } from 'vitest'
import { type AppDetails, type AppImageType, checkAppImage, groupHasContent, splashModeOf } from './app-details'

const MB = 1_048_576
const PNG = 'image/png'

test.each<[AppImageType, string, number, number, number, object]>([
  ['appIcon', PNG, 5 * MB, 1024, 1024, { ok: true }],
  ['appIcon', PNG, 5 * MB + 1, 1024, 1024, { error: 'size', need: '5 MB' }],
  ['appIcon', 'image/jpeg', 20 * MB, 10, 10, { error: 'type', need: 'PNG' }],
  ['appIcon', PNG, 9, 1024, 1023, { error: 'small', need: '1024×1024' }],
  ['appIcon', PNG, 9, 2048, 1536, { ok: true, note: 'cropped' }],
  ['notificationIcon', PNG, 9, 95, 200, { error: 'small', need: '96×96' }],
  ['splashScreen', 'image/jpeg', 10 * MB, 3, 1, { ok: true }],
  ['fullScreenSplash', 'image/gif', 9, 1080, 1920, { error: 'type', need: 'PNG or JPEG' }],
  ['fullScreenSplash', PNG, 9, 1920, 1080, { error: 'small', need: '1080×1920' }],
  ['fullScreenSplash', PNG, 9, 1284, 2778, { ok: true }],
])(
  'checks the file type, file size and dimensions of an app image: %s (%s, %i bytes, %i × %i) results in %j',
  (type, mime, bytes, width, height, expected) => {
    expect(checkAppImage(type, { mime, bytes, width, height })).toEqual({ ok: !('error' in expected), ...expected })
  },
)

const IMAGES = {
  notificationIcon: 'x',
  adaptiveIcon: null,
  monochromeIcon: null,
  splashScreen: null,
  fullScreenSplash: null,
}
const FULL_SCREEN = { images: IMAGES, fullScreenSplashEnabled: true } as AppDetails

test('the launch screen section counts as filled in if a full-screen splash is enabled or a splash mode is selected', () => {
  expect([groupHasContent(FULL_SCREEN, 'launch'), groupHasContent(FULL_SCREEN, 'android')]).toEqual([true, false])
  const withoutFullScreen = { ...FULL_SCREEN, fullScreenSplashEnabled: false }
  expect([groupHasContent(withoutFullScreen, 'launch'), groupHasContent(withoutFullScreen, 'launch', 'logo')]).toEqual([
    false,
    true,
  ])
})

test('a newly selected splash mode overrides the saved one', () => {
  expect([splashModeOf(FULL_SCREEN, null), splashModeOf(FULL_SCREEN, 'logo')]).toEqual(['fullscreen', 'logo'])
})
