const PAGES = 'src/renderer/src/pages'
const WINDOW = 'src/renderer/src'

/** The areas of the window, as `wording/forms.md` speaks of them, and where their texts stand. The first row counts. */
const AREAS = [
  ['Onboarding', `${WINDOW}/front`],
  ['Consent to statistics', `${WINDOW}/app/analytics-consent`],
  ['Store picker', `${WINDOW}/stores`],
  ['Sidebar and tabs', `${WINDOW}/sidebar`, 'src/shared/tabs'],
  ['Notifications', `${WINDOW}/notifications`],
  ['Profile menu and Claude', `${WINDOW}/account`],
  ['Chat', `${WINDOW}/chat`, `${WINDOW}/app/shell-requests`],
  ['Help card', `${WINDOW}/help`],
  [
    'Designer: field labels',
    'src/shared/designer',
    'src/main/assistant',
    `${PAGES}/workspace/designer/fields/section-fields`,
  ],
  ['Designer', `${PAGES}/workspace/designer`],
  ['Design tab: preview, devices, history', `${PAGES}/workspace`, `${WINDOW}/phone`, `${WINDOW}/viewing`],
  ['Backup', `${PAGES}/backup`],
  ['Media', `${PAGES}/media`, `${WINDOW}/media-words`],
  ['App details', `${PAGES}/appdetails`],
  ['Store settings', `${PAGES}/storesettings`],
  ['App health', `${WINDOW}/release`, `${WINDOW}/status/health`],
  ['Build', `${PAGES}/builds`, `${WINDOW}/builds`],
  ['Testing', `${PAGES}/testing`, `${WINDOW}/status/testing`],
  ['Screenshots', `${PAGES}/screenshots`, `${WINDOW}/screenshots`],
  ['Publish: store set-up forms', `${PAGES}/deploy/setup`],
  ['Publish: submissions', `${PAGES}/deploy`, `${WINDOW}/status/release`],
  ['Push OTA', `${PAGES}/updates`, `${WINDOW}/status/change`],
  [
    'Customer e-mail',
    `${PAGES}/marketing/email`,
    `${PAGES}/marketing/mail`,
    `${PAGES}/marketing/push-email`,
    `${WINDOW}/mail-server`,
  ],
  ['Push Notification: campaigns', `${PAGES}/marketing`],
  ['Learn', `${PAGES}/learn`],
  ['Settings: storage card', `${PAGES}/settings/storage`],
  ['Settings: updates and privacy', `${WINDOW}/self-update`],
  ['Settings', `${PAGES}/settings`, `${WINDOW}/appearance`],
  ['Everywhere', ''],
]

/** The area that a file's texts are shown in. */
export function areaOf(file) {
  return AREAS.find(([, ...places]) => places.some((place) => file.startsWith(place)))?.[0] ?? ''
}

/** In the order of the window. Texts of several areas follow the language's main rule. */
export const AREA_NAMES = [...AREAS.map(([name]) => name), 'Several areas']
