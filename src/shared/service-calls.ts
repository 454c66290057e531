interface WindowCall {
  method: string
  /** Pattern for the whole path; see `PATTERN_SYNTAX`. */
  path: string
  /** Whether a query string is allowed. */
  query?: true
}

/**
 * The service's endpoints that the window's pages may call directly. This list is only an additional safeguard, since
 * the service checks each request again.
 */
const WINDOW_API: readonly WindowCall[] = [
  { method: 'GET', path: '/uploads/storage' },
  {
    method: 'GET',
    path: '/apps[/:id[/(build-readiness, expo-build-quota, asset-preflight, appstore-status, play-journey, design-versions)]]',
    query: true,
  },
  { method: 'PUT', path: '/apps/:id/asc-credentials' },
  { method: 'GET', path: '/apps/:id/ios-credentials[/certificates]' },
  { method: 'POST', path: '/apps/:id/ios-credentials/(generate, certificates/revoke)' },
  { method: 'POST', path: '/apps/:id/push-key/generate' },
  { method: 'GET', path: '/apps/:id/store-credentials' },
  { method: 'PUT', path: '/apps/:id/store-credentials' },
  { method: 'GET', path: '/apps/:id/play-connect' },
  { method: 'DELETE', path: '/apps/:id/play-connect' },
  { method: 'POST', path: '/apps/:id/play-journey/confirm' },
  { method: 'POST', path: '/apps/:id/android-signing' },
  { method: 'GET', path: '/apps/:id/appstore-screenshots' },
  { method: 'POST', path: '/apps/:id/appstore-screenshots' },
  { method: 'DELETE', path: '/apps/:id/appstore-screenshots/:key' },
  { method: 'GET', path: '/apps/:id/testflight', query: true },
  { method: 'POST', path: '/apps/:id/testflight/(groups, testers, builds)' },
  { method: 'POST', path: '/apps/:id/testflight/builds/:build/export-compliance' },
  { method: 'DELETE', path: '/apps/:id/testflight/testers/:key', query: true },
  { method: 'GET', path: '/apps/:id/ota-updates', query: true },
  { method: 'GET', path: '/apps/:id/ota-updates/:id' },
  { method: 'GET', path: '/apps/:id/ota-updates/preview-changes' },
  { method: 'POST', path: '/apps/:id/ota-updates/push-design' },
  { method: 'POST', path: '/apps/:id/ota-updates/revert-change' },
  { method: 'GET', path: '/builds', query: true },
  { method: 'GET', path: '/builds/:id[/(download, eas-logs, github-status, github-logs)]', query: true },
  { method: 'POST', path: '/builds/trigger' },
  { method: 'POST', path: '/builds/:id/(cancel, sync)' },
  { method: 'GET', path: '/submissions/app/:id', query: true },
  { method: 'GET', path: '/submissions/:id[/eas-logs]' },
  { method: 'POST', path: '/submissions/trigger' },
  { method: 'POST', path: '/submissions/:id/cancel' },
  { method: 'GET', path: '/notifications[/(unread-count, poll)]', query: true },
  { method: 'PATCH', path: '/notifications/(:id/read, read-all)' },
  { method: 'GET', path: '/push-notifications[/:key]…', query: true },
  { method: 'POST', path: '/push-notifications[/:key]…' },
  { method: 'PUT', path: '/push-notifications/:id/(notify-me, abandoned-cart, lifecycle)' },
  { method: 'DELETE', path: '/push-notifications/:id/scheduled/:key' },
  { method: 'GET', path: '/push-notifications/:id/(order-templates, notify-me, back-in-stock/subscribers)' },
  { method: 'PUT', path: '/push-notifications/:id/(order-templates, notify-me)' },
  { method: 'GET', path: '/stores/:id/app-discounts[/:key]', query: true },
  { method: 'POST', path: '/stores/:id/app-discounts' },
  { method: 'PUT', path: '/stores/:id/app-discounts/:key' },
  { method: 'DELETE', path: '/stores/:id/app-discounts/:key' },
  { method: 'GET', path: '/stores/:id' },
  { method: 'GET', path: '/stores/:id/theme/changelog' },
  { method: 'GET', path: '/stores/:id/otp-bypass' },
  { method: 'PUT', path: '/stores/:id/otp-bypass' },
  { method: 'GET', path: '/stores/:id/woo/customers', query: true },
  { method: 'GET', path: '/stores/:id/(email-config, whatsapp-status, expo-status, collaborators)' },
  { method: 'PUT', path: '/stores/:id/email-config' },
  {
    method: 'POST',
    path: '/stores/:id/(email-test, smtp-connect, whatsapp-connect, whatsapp-test, expo-connect, collaborators)',
  },
  { method: 'DELETE', path: '/stores/:id/(smtp-disconnect, whatsapp-disconnect, expo-disconnect)' },
  { method: 'GET', path: '/stores/expo-accounts' },
  { method: 'PATCH', path: '/stores/:id/maintenance' },
  { method: 'PATCH', path: '/stores/:id/collaborators/:key' },
  { method: 'DELETE', path: '/stores/:id/collaborators/:key' },
  { method: 'GET', path: '/integrations/:id[/:key]' },
  { method: 'POST', path: '/contact' },
]

const PATTERN_SYNTAX: Record<string, string> = {
  ':key': '[A-Za-z0-9_-]+',
  // Excludes "." and "..", which would change the path.
  ':build': '(?!\\.{1,2}(?:/|$))[A-Za-z0-9_.-]+',
  // `[x]` is optional, `[x]…` can occur any number of times, and `(a, b)` matches one of the alternatives.
  '[': '(?:',
  ']': ')?',
  ']…': ')*',
  '(': '(?:',
  ', ': '|',
  ')': ')',
}
const PATTERN_TOKEN = /:[a-z]+|\]…|, |[[\]()]/g

export const CALL_NOT_ALLOWED_MESSAGE = 'This is not available in the app.'

export const isPageRequestAllowed = createPageRequestCheck('[0-9a-f-]{36}')

/**
 * Returns a function that checks whether pages may call an endpoint. Tests pass their own `idPattern`, since their
 * ids are shorter than the service's.
 */
export function createPageRequestCheck(idPattern: string): (method: string, path: string) => boolean {
  const allowedCalls = WINDOW_API.map((call) => ({ method: call.method, path: toRegExp(call, idPattern) }))
  return (method, path) => allowedCalls.some((call) => call.method === method && call.path.test(path))
}

/** Converts a path such as `/builds/:id[/(logs, status)]` to a regular expression. */
function toRegExp({ path, query }: WindowCall, idPattern: string): RegExp {
  const syntax: Record<string, string> = { ...PATTERN_SYNTAX, ':id': idPattern }
  const pathPattern = path.replace(PATTERN_TOKEN, (token) => syntax[token] ?? token)
  const queryPattern = query ? '(?:\\?[^#]*)?' : ''
  return new RegExp(`^${pathPattern}${queryPattern}$`)
}
