import { message, type PlaceholderValues, type TranslatableMessage } from '#i18n/translate'

export type HealthProblemId = keyof typeof PROBLEMS

/** Whether a problem blocks builds, blocks submissions to the app stores, or is only worth fixing. */
export type HealthSeverity = 'blocks-builds' | 'blocks-submission' | 'degrades'

export interface HealthProblem {
  id: HealthProblemId
  platform: 'ios' | 'android'
  severity: HealthSeverity
  title: TranslatableMessage
  /** The consequences for the merchant. */
  impact: TranslatableMessage
  /** Shown with the problem: a message from the service or Apple, a date or a list. */
  detail?: string | null
  fix?: HealthFix | null
  /** The English message that asks the assistant for help. */
  ask: string
}

type HealthFix =
  | { kind: 'open-url'; url: string; label: TranslatableMessage }
  | { kind: 'revoke-certs' | 'upload-asc-key' | 'regenerate-signing' | 'push-key' | 'open-publish' }

type HealthProblemRow = Pick<HealthProblem, 'severity' | 'title' | 'impact' | 'fix' | 'ask'>

const PROBLEMS = {
  expo: {
    severity: 'blocks-builds',
    title: message('Expo account not connected'),
    impact: message('Builds run on your Expo account, so none can start.'),
    ask: 'My Expo account is not connected to my app. What do I do?',
  },
  'max-certs': {
    severity: 'blocks-builds',
    title: message('Apple’s certificate limit is reached'),
    impact: message('Apple allows 3 distribution certificates. A new one can’t be made until you remove one.'),
    fix: { kind: 'revoke-certs' },
    ask: 'iPhone signing failed because Apple’s 3-certificate limit is reached. Help me choose one to remove, then set up signing again.',
  },
  'asc-key-signing': {
    severity: 'blocks-builds',
    title: message('App Store Connect key needed'),
    impact: message('iPhone signing is made with this key, so iPhone builds can’t start.'),
    fix: { kind: 'upload-asc-key' },
    ask: 'My App Store Connect key is missing or no longer works. Help me add a new one.',
  },
  'signing-failed': {
    severity: 'blocks-builds',
    title: message('Setting up iPhone signing failed'),
    impact: message('iPhone builds can’t start until signing is set up.'),
    fix: { kind: 'regenerate-signing' },
    ask: 'Setting up iPhone signing failed ({what}). Find out why and fix it.',
  },
  'signing-expired': {
    severity: 'blocks-builds',
    title: message('iPhone provisioning profile expired'),
    impact: message('iPhone builds will fail until new ones are made. It takes a minute.'),
    fix: { kind: 'regenerate-signing' },
    ask: 'My iPhone signing certificate or profile has expired. Make new ones.',
  },
  'profile-capabilities': {
    severity: 'blocks-builds',
    title: message('iPhone profile is missing a capability'),
    impact: message('The next iPhone build would fail at signing.'),
    fix: { kind: 'regenerate-signing' },
    ask: 'My iPhone provisioning profile is missing {what}. Make a new one.',
  },
  'signing-missing': {
    severity: 'blocks-builds',
    title: message('iPhone signing not set up yet'),
    impact: message('iPhone builds need a signing certificate and profile.'),
    fix: { kind: 'regenerate-signing' },
    ask: 'Set up iPhone signing for my app.',
  },
  'signing-expiring': {
    severity: 'degrades',
    title: message('iPhone signing expires in {n} days'),
    impact: message('Renew it now so a future build doesn’t fail.'),
    fix: { kind: 'regenerate-signing' },
    ask: 'My iPhone signing expires soon. Renew it.',
  },
  'push-key': {
    severity: 'degrades',
    title: message('Push notifications aren’t set up for iPhone'),
    impact: message('Your offers and order updates won’t reach iPhones.'),
    fix: { kind: 'push-key' },
    ask: 'Push notifications are not set up for iPhone. Set up the push key.',
  },
  'asc-key-mismatch': {
    severity: 'blocks-submission',
    title: message('Two different Apple accounts are in use'),
    impact: message('Sending to the App Store can fail because the upload key belongs to another Apple account.'),
    fix: { kind: 'upload-asc-key' },
    ask: 'The App Store upload key and my app belong to different Apple accounts. Help me fix it.',
  },
  'asc-key': {
    severity: 'blocks-submission',
    title: message('App Store Connect key needed'),
    impact: message('iPhone builds can’t be sent to the App Store for you.'),
    fix: { kind: 'upload-asc-key' },
    ask: 'Help me add my App Store Connect key.',
  },
  'app-record': {
    severity: 'blocks-submission',
    title: message('Your app isn’t in App Store Connect yet'),
    impact: message('Apple needs the app record before a build can be sent. Only Apple’s site can create it.'),
    ask: 'My app is not in App Store Connect yet. Walk me through creating the app record.',
  },
  'apple-agreement': {
    severity: 'blocks-submission',
    title: message('Apple needs you to accept an agreement'),
    impact: message('Only the Apple account holder can accept it, on Apple’s site.'),
    ask: 'Apple says an agreement needs accepting. What do I do?',
  },
  'asc-key-refused': {
    severity: 'blocks-submission',
    title: message('Apple refused your App Store Connect key'),
    impact: message('It was revoked, expired or lacks the App Manager role. Upload a new one.'),
    fix: { kind: 'upload-asc-key' },
    ask: 'Apple refused my App Store Connect key. Help me add a new one.',
  },
  'asc-unreachable': {
    severity: 'degrades',
    title: message('Couldn’t reach App Store Connect'),
    impact: message('Apple didn’t answer just now. Try again in a minute.'),
    ask: 'App Store Connect returned an error: {what}. What does it mean?',
  },
  play: {
    severity: 'degrades',
    title: message('Google Play isn’t connected'),
    impact: message('Android builds must be uploaded by you until it is.'),
    fix: { kind: 'open-publish' },
    ask: 'Connect Google Play so my Android builds can be sent for me.',
  },
} satisfies Record<string, HealthProblemRow>

interface ProblemDetails extends Partial<Pick<HealthProblem, 'title' | 'detail' | 'fix'>> {
  /** Values for the placeholders in the title, such as `{n}`. */
  vars?: PlaceholderValues
  /** Replaces `{what}` in the message to the assistant. */
  what?: string
}

/** Creates a problem from its row in `PROBLEMS`. The details replace those of the row. */
export function createHealthProblem(
  id: HealthProblemId,
  { title, vars, detail, fix, what = '' }: ProblemDetails = {},
): HealthProblem {
  const row: HealthProblemRow = PROBLEMS[id]
  return {
    id,
    platform: id === 'play' ? 'android' : 'ios',
    severity: row.severity,
    title: title ?? (vars ? { ...row.title, vars } : row.title),
    impact: row.impact,
    detail,
    fix: fix === undefined ? row.fix : fix,
    ask: row.ask.replace('{what}', () => what),
  }
}
