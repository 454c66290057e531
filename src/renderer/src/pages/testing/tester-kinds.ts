import { message } from '#i18n/translate'

/** Texts for the two kinds of TestFlight groups, which differ in who can join. */
export const TESTER_KIND_TEXTS = {
  external: {
    tag: message('external'),
    title: message('External — any email address'),
    group: message('External group — any email address'),
    text: message(
      'External. Up to 10,000 testers, any email — but the first build sent to an external group must pass Beta App Review first, which takes about a day. For a quick test, use an internal group.',
    ),
  },
  internal: {
    tag: message('internal'),
    title: message('Internal testers'),
    group: message('Internal group — testers from your App Store Connect team'),
    text: message(
      'Internal. Up to 100 testers, and each must already be a user on your App Store Connect team. No Beta App Review — the build is testable as soon as Apple finishes processing it.',
    ),
  },
} as const

export type TesterKind = keyof typeof TESTER_KIND_TEXTS
