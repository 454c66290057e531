import { isRunningBuild } from '../../../src/shared/builds'
import { type JsonRecord, listOr, recordOr, recordsIn, textOr } from '../../../src/shared/records'
import type { Asked, Fulfilment, Wish } from './wish'

type Platform = keyof typeof PLATFORMS

const PLATFORMS = {
  ANDROID: { phone: 'Android', store: 'Google Play', words: /\b(android|google|play)\b/i, id: 'androidPackageName' },
  IOS: {
    phone: 'iPhone',
    store: 'the App Store',
    words: /\b(iphone|ios|apple|app store)\b/i,
    id: 'iosBundleIdentifier',
  },
} as const

const SEND_UPDATE = 'Yes, send the update to my customers'
const OPEN_BUILD = ['Open Build']

/** Building the app, bringing it to the stores, and updates for the phones that have it. */
export const releaseWishes: Wish[] = [
  {
    like: ['Build the Android app', 'Build my app', 'Start a new iPhone build', 'Build it again'],
    hears: ['(?:re)?build'],
    beside: 'start|new|again|android|ios|iphone',
    fulfil: askToBuild,
  },
  {
    like: ['Yes, start the Android build', 'Yes, start the iPhone build'],
    hears: ['yes', 'start', '(android|iphone) build'],
    async *fulfil({ words, use }) {
      const [platform = 'ANDROID'] = platformsIn(words)
      yield* use('start_build', { platform, merchantConfirmed: true })
      return { text: `Your ${PLATFORMS[platform].phone} app is being built. You see here how far it is.` }
    },
  },
  {
    like: ['Is my app ready to build?', 'What is missing before a build?'],
    hears: ['ready|missing', 'build'],
    beside: 'what|before',
    async *fulfil({ use }) {
      const status = yield* use('get_publish_status')
      const missing = missingIn(status)
      if (missing) return { text: `Not yet. ${missing}`, options: OPEN_BUILD }
      return { text: 'Yes, nothing is missing.', options: appPlatforms(status).map(buildWish) }
    },
  },
  {
    like: ['Why did my last build fail?', 'What went wrong with my build?'],
    hears: ['why|what', 'fail(?:ed)?|wrong', 'build'],
    beside: 'last|went',
    async *fulfil({ use }) {
      const { recentBuilds } = yield* use('get_publish_status')
      const failed = recordsIn(recentBuilds).find(({ status }) => status === 'FAILED')
      if (!failed) return { text: 'None of your last builds failed.', options: OPEN_BUILD }
      const platform = platformOf(failed)
      return {
        text: `Your ${PLATFORMS[platform].phone} version ${named(failed)} failed: ${failed.error}`,
        options: [buildWish(platform), ...OPEN_BUILD],
      }
    },
  },
  {
    like: ['Is my app ready for the store?', 'Is my app ready for the App Store?', 'Is my app ready for Google Play?'],
    hears: ['ready'],
    beside: 'google play|publish',
    async *fulfil({ words, use }) {
      const status = yield* use('get_publish_status')
      const found = wished(words, appPlatforms(status)).map((platform) => storeState(status, platform))
      return { text: found.map(({ text }) => text).join(' '), options: found.flatMap(({ next }) => next ?? []) }
    },
  },
  {
    like: [
      'Send the build to Google Play',
      'Send my latest build to the stores',
      'Send the iPhone build to the App Store',
    ],
    hears: ['send|submit', 'build'],
    beside: 'latest|stores|google play|android|iphone',
    fulfil: askToSend,
  },
  {
    like: ['Yes, send build 12 to Google Play', 'Yes, send build 12 to the App Store'],
    hears: ['yes', /\bsend build (\d+) to (Google Play|the App Store)/i],
    async *fulfil({ words, said: [number = ''], use }) {
      const [platform = 'ANDROID'] = platformsIn(words)
      const build = finishedBuilds(yield* use('get_publish_status'), platform).find(
        (build) => numberOf(build) === number,
      )
      if (!build) return { text: 'That build is not there any more.', options: OPEN_BUILD }
      yield* use('submit_build', { buildId: build.id, platform, merchantConfirmed: true })
      return { text: `It is on its way to ${PLATFORMS[platform].store}. I tell you here when it has arrived.` }
    },
  },
  {
    like: ['Send the update', 'Send my design changes to customers', 'What will my next update change?'],
    hears: ['update|changes to (?:my )?customers'],
    beside: 'send|what|next|change|design|customers',
    fulfil: askToUpdate,
  },
  {
    // What "Send update" asks.
    like: ['I changed my design. Check with get_update_status what can go to my customers as an update.'],
    hears: [/^I changed my design\. Check with get_update_status [\s\S]*/],
    fulfil: askToUpdate,
  },
  {
    like: [SEND_UPDATE],
    hears: ['yes', 'send the update'],
    beside: 'customers',
    async *fulfil({ use }) {
      yield* use('send_design_update', { merchantConfirmed: true })
      return { text: 'Your update is on its way. Your customers have it when they next open the app.' }
    },
  },
  {
    // What "Fix it" asks about a build that a store did not take.
    like: ['Sending my iPhone build 1.2.0 to App Store failed. Find out why with get_publish_status.'],
    hears: [/^Sending my (?:iPhone|Android) build [\s\S]*/],
    async *fulfil(asked) {
      const status = yield* asked.use('get_publish_status')
      const failed = recordsIn(status.recentSubmissions).find((sent) => sent.status === 'FAILED')
      const question = yield* askToSend(asked)
      return failed ? { ...question, text: `The store said: ${failed.errorMessage} ${question.text}` } : question
    },
  },
  {
    // What a page asks by itself when it shows a failure.
    like: ['My build failed.\n\nWhat went wrong: no disk space\n\nPlease check it (get_publish_status)'],
    hears: [/^[\s\S]*\n\nWhat went wrong: ([\s\S]*?)\n\nPlease check it \(get_publish_status\)[\s\S]*/],
    async *fulfil({ said: [problem = ''], use }) {
      const missing = missingIn(yield* use('get_publish_status'))
      const advice = missing || 'Everything else that a build needs is there, so it is worth another try.'
      return { text: `This is what happened: ${problem}\n\n${advice}`, options: OPEN_BUILD }
    },
  },
  {
    like: ['How do I add a TestFlight tester?', 'Is my build ready to test?', 'Can I see it on my phone?'],
    hears: ['test(?:ers?)?|on my phone'],
    beside: 'how|testflight|build|ready|see|on my phone',
    answer: {
      text: 'Who tests your app, and which build they get, is a matter of the Testing tab.',
      options: ['Open Testing'],
    },
  },
  {
    like: ['How do I publish my app?', 'How do I get my app into the stores?', 'Publish my app'],
    hears: ['publish|into the stores'],
    beside: 'how',
    answer: {
      text: 'In three steps: build your app, try it on your own phone, and send it to the App Store and Google Play.',
      options: ['Open Build', 'Open Testing', 'Open Publish'],
    },
  },
]

async function* askToBuild({ words, use }: Asked): Fulfilment {
  const status = yield* use('get_publish_status')
  const missing = missingIn(status)
  if (missing) return { text: `Not yet. ${missing}`, options: OPEN_BUILD }
  const [platform, other] = wished(words, appPlatforms(status))
  if (!platform) return { text: 'Your app is not set up for that phone yet.', options: OPEN_BUILD }
  if (other) return { text: 'For which phones?', options: [platform, other].map(buildWish) }

  const { phone } = PLATFORMS[platform]
  const running = runningBuild(status)
  if (running) return { text: `Version ${named(running)} is still being built.`, options: OPEN_BUILD }
  if (platform === 'IOS' && recordOr(status.appStoreConnect).appRecord === 'missing') return APPLE_FIRST
  const { left } = recordOr(recordOr(status.expoBuildsLeft)[platform.toLowerCase()])
  const quota = left === undefined ? '' : ` You have ${left} left this month.`
  const after = platform === 'IOS' ? ' When it is done, it goes to TestFlight.' : ''
  return {
    text: `That takes one ${phone} build.${quota}${after} Shall I start it?`,
    yes: `Yes, start the ${phone} build`,
    options: ['No, leave it'],
  }
}

const APPLE_FIRST = {
  text: 'Apple does not know your app yet, and only you can tell it: in App Store Connect open Apps, press + and choose New App. Then ask me again.',
  options: ['Open Publish'],
}

async function* askToSend({ words, use }: Asked): Fulfilment {
  const status = yield* use('get_publish_status')
  const [platform, other] = wished(words, appPlatforms(status))
  if (!platform) return { text: 'Your app is not set up for that store yet.', options: OPEN_BUILD }
  if (other) return { text: 'To which store?', options: [platform, other].map(sendWish) }
  const [build] = finishedBuilds(status, platform)
  if (!build || wasSent(status, build)) {
    return { text: storeState(status, platform).text, options: [buildWish(platform)] }
  }
  const { store } = PLATFORMS[platform]
  const place = platform === 'IOS' ? 'TestFlight, where your testers get it first' : 'the internal test on Google Play'
  return {
    text: `I would send version ${named(build)} to ${place}. Shall I?`,
    yes: `Yes, send build ${numberOf(build)} to ${store}`,
    options: ['No, leave it'],
  }
}

async function* askToUpdate({ use }: Asked): Fulfilment {
  const { sendable, summary, needsRebuild, notInAppYet, updateGoesTo } = yield* use('get_update_status')
  const later = [
    listOr(needsRebuild).length > 0 && `Only a new build brings this: ${listOr(needsRebuild).join(', ')}.`,
    listOr(notInAppYet).length > 0 && `This comes with the next Tessaly app: ${listOr(notInAppYet).join(', ')}.`,
  ]
  const text = (first: string, last = '') => [first, ...later, last].filter(Boolean).join(' ')
  if (sendable === true) {
    const question = text(`New for your customers: ${textOr(summary)}.`, 'Shall I send it now?')
    return { text: question, yes: SEND_UPDATE, options: ['No, leave it'] }
  }
  if (!updateGoesTo) return { text: text('An update needs a finished build on the phones first.'), options: OPEN_BUILD }
  return { text: text('Your customers have everything that an update can bring.') }
}

/** How far the app has come on its way to a store, and the next step. */
function storeState(status: JsonRecord, platform: Platform): { text: string; next?: string } {
  const { phone, store } = PLATFORMS[platform]
  const running = runningBuild(status, [platform])
  if (running) return { text: `${phone}: version ${named(running)} is being built.` }
  const [build] = finishedBuilds(status, platform)
  if (!build) return { text: `${phone}: it has to be built first.`, next: buildWish(platform) }
  return wasSent(status, build)
    ? { text: `${phone}: version ${named(build)} was sent to ${store}.` }
    : { text: `${phone}: version ${named(build)} can go to ${store}.`, next: sendWish(platform) }
}

const runningBuild = ({ recentBuilds }: JsonRecord, platforms = ALL) =>
  recordsIn(recentBuilds).find((build) => isRunningBuild(build.status) && platforms.includes(platformOf(build)))

/** The newest attempt counts: a store may not have taken the one before. */
function wasSent({ recentSubmissions }: JsonRecord, build: JsonRecord): boolean {
  const sent = recordsIn(recentSubmissions).find(({ buildId }) => buildId === build.id)
  return sent !== undefined && sent.status !== 'FAILED' && sent.status !== 'CANCELLED'
}

/** What the service says is missing before a build, in its own words. */
const missingIn = ({ readiness }: JsonRecord): string => listOr(recordOr(readiness).issues).join(' ')

const finishedBuilds = ({ recentBuilds }: JsonRecord, platform: Platform) =>
  recordsIn(recentBuilds).filter((build) => build.status === 'SUCCESS' && platformOf(build) === platform)

const platformOf = ({ platform }: JsonRecord): Platform => (platform === 'IOS' ? 'IOS' : 'ANDROID')

const ALL = Object.keys(PLATFORMS) as Platform[]

const platformsIn = (words: string) => ALL.filter((platform) => PLATFORMS[platform].words.test(words))

const appPlatforms = ({ app }: JsonRecord) => ALL.filter((platform) => recordOr(app)[PLATFORMS[platform].id])

/** Those of the app's platforms that a sentence names; all of them when it names none. */
function wished(words: string, platforms: Platform[]): Platform[] {
  const named = platformsIn(words)
  return named.length > 0 ? platforms.filter((platform) => named.includes(platform)) : platforms
}

const buildWish = (platform: Platform) => `Build the ${PLATFORMS[platform].phone} app`

const sendWish = (platform: Platform) => `Send the build to ${PLATFORMS[platform].store}`

/** The tools write "1.4.0 12". */
const named = ({ version }: JsonRecord) => textOr(version).replace(/ (\d+)$/, ' ($1)')

const numberOf = ({ version }: JsonRecord) => textOr(version).split(' ').at(-1)
