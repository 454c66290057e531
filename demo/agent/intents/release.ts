import { filterRecords, type JsonRecord, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { getApprovalReply } from '../../../src/main/assistant/gates/approvals'
import { toolAllowed } from '../../../src/main/assistant/tool-list/tool-list'
import { capitalize } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import {
  describeStoreState,
  findLastSubmission,
  findPlatforms,
  findRunningBuild,
  findSigningObstacle,
  findStoreObstacle,
  formatBuildLabel,
  formatSubmittedVersion,
  getBuildNumber,
  getBuildOption,
  getFinishedBuilds,
  getMissingSteps,
  getPlatform,
  getRemedy,
  getRequestedPlatforms,
  getSubmitOption,
  isBuildSubmitted,
  isLiveInStore,
  listAppPlatforms,
  OPEN_BUILD_OPTIONS,
  OPEN_PUBLISH_OPTIONS,
  PLATFORMS,
  TESTING_INSTRUCTIONS,
} from './publish-status'

const UPDATE_CONFIRMATION = 'Yes, send the update to my customers'
const NO = 'No, leave it'
const getBuildConfirmation = (platform: string) => getApprovalReply('start_build', { platform }, 'English')

/** Intents for building the app, submitting it to the stores and sending updates to customers. */
export const releaseIntents: Intent[] = [
  {
    examples: [
      'Build the Android app',
      'Build my app',
      'Start a new iPhone build',
      'Build my app for both phones',
      'Build it again',
      'How do I build my app?',
    ],
    requiredPatterns: ['(?:re)?build|make (?:the |an? |my )?(?:android|iphone) (?:app|version)'],
    beside: 'start|new|again|android|ios|iphone|both|phones|how (?:do|can) i',
    fulfil: offerBuild,
  },
  {
    examples: ['Yes, start the Android build', 'Yes, start the iPhone build', 'Yes, start the Android + iPhone build'],
    requiredPatterns: ['yes', 'start', /\b(?:android \+ )?(?:android|iphone) build/i],
    async *fulfil({ words, callTool }) {
      const [platform = 'ANDROID', otherPlatform] = findPlatforms(words)
      const running = findRunningBuild(yield* callTool('get_publish_status'))
      // Doesn't start a second build: the merchant may have said yes twice, or started the build on the page in the
      // meantime.
      if (running) return { text: describeRunningBuild(running), options: OPEN_BUILD_OPTIONS }
      yield* callTool('start_build', { platform: otherPlatform ? 'ALL' : platform, merchantConfirmed: true })
      const phones = otherPlatform ? 'Android and iPhone apps are' : `${PLATFORMS[platform].phone} app is`
      return { text: `Your ${phones} being built. You see here how far it is.` }
    },
  },
  {
    examples: ['Is my app ready to build?', 'What is missing before a build?', 'What do I need before my first build?'],
    requiredPatterns: ['ready|missing|what do i need', 'build'],
    beside: 'what|before|first',
    fulfil: describeMissingSteps,
  },
  {
    examples: ['Why did my last build fail?', 'What went wrong with my build?'],
    requiredPatterns: ['why|what', 'fail(?:s|ed|ing|ure)?|wrong', 'builds?'],
    beside: 'last|latest|went|keeps?|always',
    async *fulfil({ callTool }) {
      const { recentBuilds } = yield* callTool('get_publish_status')
      const failedBuild = filterRecords(recentBuilds).find(({ status }) => status === 'FAILED')
      if (!failedBuild) return { text: 'None of your last builds failed.', options: OPEN_BUILD_OPTIONS }
      const platform = getPlatform(failedBuild)
      const { text, options = [] } = getRemedy(stringOrEmpty(failedBuild.error))
      return {
        text: `Your ${PLATFORMS[platform].phone} version ${formatBuildLabel(failedBuild)} failed: ${failedBuild.error} ${text}`,
        options: [...options, getBuildOption(platform), ...OPEN_BUILD_OPTIONS],
      }
    },
  },
  {
    examples: [
      'Send the build to Google Play',
      'Send my latest build to the stores',
      'Send the iPhone build to the App Store',
      'Send my build to TestFlight',
      'Send my app to Google Play',
    ],
    requiredPatterns: ['send|submit|upload', 'build|app to (?:apple|google(?: play)?|the (?:app |play )?stores?)'],
    beside: 'latest|stores|google play|app store|testflight|android|iphone',
    fulfil: offerSubmission,
  },
  {
    examples: ['Yes, send build 12 to Google Play (Internal testing)', 'Yes, send build 12 to TestFlight'],
    requiredPatterns: ['yes', /\bsend build (\d+) to (Google Play|TestFlight)/i],
    beside: 'internal|testing',
    async *fulfil({ captures: [number = '', store], callTool }) {
      const platform = store === 'TestFlight' ? 'IOS' : 'ANDROID'
      const status = yield* callTool('get_publish_status')
      const build = getFinishedBuilds(status, platform).find((one) => getBuildNumber(one) === number)
      if (!build) return { text: 'That build is not there any more.', options: OPEN_BUILD_OPTIONS }
      // Doesn't submit the build again: the merchant may have sent it from the page in the meantime.
      if (isBuildSubmitted(status, build))
        return { text: describeStoreState(status, platform).text, options: OPEN_PUBLISH_OPTIONS }
      yield* callTool('submit_build', { buildId: build.id, platform, merchantConfirmed: true })
      return { text: `It is on its way to ${PLATFORMS[platform].store}. I tell you here when it has arrived.` }
    },
  },
  {
    examples: ['Send the update', 'Send my design changes to customers', 'What will my next update change?'],
    requiredPatterns: ['update|changes to (?:my )?customers'],
    beside: 'send|what|next|change|design',
    fulfil: offerUpdate,
  },
  {
    // The request of the button "Send update".
    examples: ['I changed my design. Check with get_update_status what can go to my customers as an update.'],
    requiredPatterns: [/^I changed my design\. Check with get_update_status [\s\S]*/],
    fulfil: offerUpdate,
  },
  {
    examples: [UPDATE_CONFIRMATION],
    requiredPatterns: ['yes', 'send the update'],
    beside: 'customers',
    async *fulfil({ callTool }) {
      yield* callTool('send_design_update', { merchantConfirmed: true })
      return { text: 'Your update is on its way. Your customers have it when they next open the app.' }
    },
  },
  {
    // The request of the button "Fix it" after a store rejected a build.
    examples: ['Sending my iPhone build 1.2.0 to App Store failed. Find out why with get_publish_status.'],
    requiredPatterns: [/^Sending my (?:iPhone|Android) build [^\n]* Find out why with get_publish_status[\s\S]*/],
    async *fulfil(context) {
      const [platform = 'ANDROID'] = findPlatforms(context.words)
      const status = yield* context.callTool('get_publish_status')
      const failedStatuses = ['FAILED', 'REJECTED']
      const failedSubmission = findLastSubmission(
        status,
        (submission) => getPlatform(submission) === platform && failedStatuses.includes(String(submission.status)),
      )
      if (!failedSubmission) return yield* offerSubmission(context)
      if (failedSubmission.status === 'REJECTED') return yield* explainRejection(context)
      const reason = stringOrEmpty(failedSubmission.errorMessage)
      const { text, options = [] } = getRemedy(reason)
      return {
        text: `${capitalize(PLATFORMS[platform].store)} said: ${reason} ${text}`,
        options: [...options, getSubmitOption(platform)],
      }
    },
  },
  {
    // The request that pages send together with an error.
    examples: ['My build failed.\n\nWhat went wrong: no disk space\n\nPlease check it (get_publish_status)'],
    requiredPatterns: [/^([\s\S]*)\n\nWhat went wrong: ([\s\S]*?)\n\nPlease check it \(get_publish_status\)[\s\S]*/],
    async *fulfil({ captures: [failure = '', problem = ''], callTool }) {
      const isSubmission = failure.startsWith('Sending')
      const status = yield* callTool('get_publish_status')
      // "Connect Google Play first." is an instruction, not a description of the error, so the reply explains how to do
      // that.
      const isInstruction = isSubmission && /^(?:Add|Connect) .* first\.$/.test(problem)
      const obstacle = isInstruction && findStoreObstacle(status, findPlatforms(failure)[0] ?? 'ANDROID')
      if (obstacle) return obstacle
      // A build that is being submitted is complete, so nothing can be missing for it.
      const missing = !isSubmission && getMissingSteps(status)
      const { text, options = isSubmission ? OPEN_PUBLISH_OPTIONS : OPEN_BUILD_OPTIONS } = missing
        ? { text: missing }
        : getRemedy(problem)
      return { text: `${describeError(problem)}\n\n${text}`, options }
    },
  },
  {
    examples: ['Is it done?'],
    requiredPatterns: [/^is it done\W*$/i],
    async *fulfil(context) {
      if (context.tab !== 'simulator') return yield* describeStoreStates(context)
      return {
        text: 'Whatever has a green line below it is done, and you see it on the phone.',
        options: ['Is my app live yet?'],
      }
    },
  },
  {
    examples: ['How do I add a TestFlight tester?', 'How do my testers install the app?'],
    requiredPatterns: ['testers?'],
    beside: 'how|testflight|install',
    answer: TESTING_INSTRUCTIONS,
  },
  {
    examples: ['Can I see it on my phone?', 'Is my build ready to test?'],
    requiredPatterns: ['test|on my (?:own )?(?:i|android )?phone'],
    beside: 'how|build|ready|see',
    async *fulfil(context) {
      const status = yield* context.callTool('get_publish_status')
      const platforms = listAppPlatforms(status)
      // Checks the merchant's own phone: an Android app is of no use to a merchant with an iPhone.
      if (getRequestedPlatforms(context.ownWords, platforms).length === 0)
        return {
          text: 'Your app is not set up for that phone yet. The phone beside this chat shows it meanwhile.',
          options: ['Do I need an Apple developer account?', ...OPEN_BUILD_OPTIONS],
        }
      const builtPlatforms = platforms.filter((platform) => getFinishedBuilds(status, platform).length > 0)
      if (builtPlatforms.length === 0)
        return {
          text: 'Your app has to be built first. Until then the phone beside this chat shows it.',
          options: platforms.map(getBuildOption),
        }
      const livePlatforms = platforms.filter((platform) => isLiveInStore(status, platform))
      const inStores = livePlatforms.map((platform) => PLATFORMS[platform].store).join(' or ')
      return {
        text: inStores
          ? `Get it from ${inStores}, as your customers do. To have the next version before them, ${TESTER_INSTRUCTIONS}`
          : capitalize(TESTER_INSTRUCTIONS),
        options: ['Open Testing'],
      }
    },
  },
  {
    examples: ['How do I publish my app?', 'How do I get my app into the stores?', 'Publish my app'],
    requiredPatterns: ['publish|into the (?:app )?stores?'],
    beside: 'how',
    answer: {
      text: 'In three steps: build your app, try it on your own phone, and send it to the App Store and Google Play. I build and send it after your yes.',
      options: ['Open Build', 'Open Testing', 'Open Publish'],
    },
  },
]

const describeRunningBuild = (build: JsonRecord) =>
  `${PLATFORMS[getPlatform(build)].phone} version ${formatBuildLabel(build)} is still being built.`

/** Describes an error for the merchant. The Build tab's message names a build by its id, the reply by its platform. */
function describeError(problem: string): string {
  const [, platform, reason] = /^(android|ios) build \S+ failed(?:: ([\s\S]+))?$/.exec(problem) ?? []
  if (!platform) return `This is what happened: ${problem.replace(ERROR_CODE_PATTERN, '')}`
  const { phone } = PLATFORMS[platform === 'ios' ? 'IOS' : 'ANDROID']
  return `Your ${phone} build failed${reason ? `: ${reason}` : '.'}`
}

/** Matches the code at the beginning of an error: "ASC_AGREEMENT_MISSING: Apple has…" */
const ERROR_CODE_PATTERN = /^[A-Z]+(?:_[A-Z]+)+: /

export async function* describeMissingSteps({ callTool }: IntentContext): Fulfilment {
  const status = yield* callTool('get_publish_status')
  const missing = getMissingSteps(status)
  return missing
    ? { text: `Not yet. ${missing}`, options: OPEN_BUILD_OPTIONS }
    : { text: 'Nothing is missing for a build.', options: listAppPlatforms(status).map(getBuildOption) }
}

async function* offerBuild({ words, tab, callTool }: IntentContext): Fulfilment {
  const status = yield* callTool('get_publish_status')
  const missing = getMissingSteps(status)
  if (missing) return { text: `Not yet. ${missing}`, options: OPEN_BUILD_OPTIONS }
  const platforms = getRequestedPlatforms(words, listAppPlatforms(status))
  const [platform, otherPlatform] = platforms
  if (!platform) return { text: 'Your app is not set up for that phone yet.', options: OPEN_BUILD_OPTIONS }

  const { phone } = PLATFORMS[platform]
  const running = findRunningBuild(status)
  if (running) {
    const canFollow = !otherPlatform && getPlatform(running) !== platform
    const followUp = canFollow ? ` Your ${phone} app can follow when it is done.` : ''
    return {
      text: `${describeRunningBuild(running)}${followUp}`,
      options: OPEN_BUILD_OPTIONS,
    }
  }
  const isUnclear = otherPlatform && findPlatforms(words).length === 0 && !/\bboth\b/i.test(words)
  const obstacle = platforms.includes('IOS') && (findStoreObstacle(status, 'IOS') ?? findSigningObstacle(status))
  if (obstacle) return isUnclear ? { text: 'For which phones?', options: platforms.map(getBuildOption) } : obstacle
  const buildsLeft = platforms.map((one) => recordOrEmpty(recordOrEmpty(status.expoBuildsLeft)[one.toLowerCase()]).left)
  const quota = buildsLeft.includes(undefined) ? '' : ` You have ${buildsLeft.join(' and ')} left this month.`
  const cost = `That takes ${otherPlatform ? 'one build for each phone' : `one ${phone} build`}.${quota}`
  // Refers to the Build tab if the current tab doesn't offer the tool: a yes would have no effect here.
  if (!toolAllowed('start_build', tab)) {
    return {
      text: `${cost} It starts on the Build tab: press “Start build” there, or ask me there.`,
      options: OPEN_BUILD_OPTIONS,
    }
  }
  const buildTarget = otherPlatform ? 'ALL' : platform
  const testFlightNote = buildTarget === 'ANDROID' ? '' : ' The iPhone app goes to TestFlight when it is done.'
  return isUnclear
    ? {
        text: `${cost}${testFlightNote} Which shall I start?`,
        options: [...platforms, buildTarget].map(getBuildConfirmation),
      }
    : { text: `${cost}${testFlightNote} Shall I start it?`, yes: getBuildConfirmation(buildTarget), options: [NO] }
}

export async function* offerSubmission({ words, tab, callTool }: IntentContext): Fulfilment {
  const status = yield* callTool('get_publish_status')
  const [platform, otherPlatform] = getRequestedPlatforms(words, listAppPlatforms(status))
  if (!platform) return { text: 'Your app is not set up for that store yet.', options: OPEN_BUILD_OPTIONS }
  if (otherPlatform) return { text: 'To which store?', options: [platform, otherPlatform].map(getSubmitOption) }
  const finishedBuilds = getFinishedBuilds(status, platform)
  const requestedBuild = finishedBuilds.find((one) => words.includes(formatBuildLabel(one)))
  const build = requestedBuild ?? finishedBuilds[0]
  if (requestedBuild && isBuildSubmitted(status, requestedBuild)) {
    const otherTrackHint = platform === 'ANDROID' ? ' The form on the Publish tab sends it to another track too.' : ''
    return {
      text: `${capitalize(PLATFORMS[platform].store)} has version ${formatBuildLabel(requestedBuild)} already.${otherTrackHint}`,
      options: OPEN_PUBLISH_OPTIONS,
    }
  }
  if (!build || isBuildSubmitted(status, build)) {
    const { text } = describeStoreState(status, platform)
    return findRunningBuild(status, [platform])
      ? { text: `${text} Once it is done, it can go to ${PLATFORMS[platform].store}.` }
      : { text, options: [getBuildOption(platform)] }
  }
  const obstacle = findStoreObstacle(status, platform)
  if (obstacle) return obstacle
  const { store } = PLATFORMS[platform]
  const destination =
    platform === 'IOS' ? 'TestFlight, where your testers get it first' : 'the internal test on Google Play'
  if (!toolAllowed('submit_build', tab)) {
    return {
      text: `Version ${formatBuildLabel(build)} can go to ${store}. It is sent from the Publish tab: ask me again there.`,
      options: OPEN_PUBLISH_OPTIONS,
    }
  }
  return {
    text: `I would send version ${formatBuildLabel(build)} to ${destination}. Shall I?`,
    yes: getApprovalReply('submit_build', { platform }, 'English').replace('…', String(getBuildNumber(build))),
    options: [NO],
  }
}

export async function* describeStoreStates({ words, ownWords, callTool }: IntentContext): Fulfilment {
  const status = yield* callTool('get_publish_status')
  const platforms = listAppPlatforms(status)
  // Prefers the merchant's own message if it names a platform: "and for iPhones?"
  const question = findPlatforms(ownWords).length > 0 ? ownWords : words
  const named = getRequestedPlatforms(question, platforms)
  // Falls back to the app's own platforms if the merchant asks about one that the app doesn't have.
  const states = (named.length > 0 ? named : platforms).map((platform) => describeStoreState(status, platform))
  const missing = findPlatforms(question).filter((platform) => !platforms.includes(platform))
  const asksForDuration = /\b(?:how long|when)\b/i.test(question) && states.some(({ next }) => next)
  const text = [
    ...missing.map((platform) => `Your app is not set up for ${PLATFORMS[platform].phone} yet.`),
    ...states.map((state) => state.text),
    ...(asksForDuration ? ['Once it is sent, Apple and Google mostly take a few hours to a few days.'] : []),
  ].join(' ')
  return { text, options: states.flatMap(({ next }) => next ?? []) }
}

const TESTER_INSTRUCTIONS = 'add yourself as a tester on the Testing tab, and follow the invitation on your phone.'

export async function* offerUpdate({ tab, callTool }: IntentContext): Fulfilment {
  const { sendable, summary, needsRebuild, notInAppYet, updateGoesTo } = yield* callTool('get_update_status')
  const excludedChanges = [
    listOrEmpty(needsRebuild).length > 0 && `Only a new build brings this: ${listOrEmpty(needsRebuild).join(', ')}.`,
    listOrEmpty(notInAppYet).length > 0 &&
      `This comes with the next Tessaly app: ${listOrEmpty(notInAppYet).join(', ')}.`,
  ]
  const createText = (first: string, last = '') => [first, ...excludedChanges, last].filter(Boolean).join(' ')
  if (sendable === true && !toolAllowed('send_design_update', tab)) {
    const hint = 'It is sent from the Push OTA tab: press “Send update to customers” there, or ask me there.'
    return { text: createText(`New for your customers: ${stringOrEmpty(summary)}.`, hint), options: ['Open Push OTA'] }
  }
  if (sendable === true) {
    const question = createText(`New for your customers: ${stringOrEmpty(summary)}.`, 'Shall I send it now?')
    return { text: question, yes: UPDATE_CONFIRMATION, options: [NO] }
  }
  if (!updateGoesTo)
    return { text: createText('An update needs a finished build on the phones first.'), options: OPEN_BUILD_OPTIONS }
  return { text: createText('Your customers have everything that an update can bring.') }
}

/** Replies with the reason why a store rejected the app: the named store, or the one with the latest rejection. */
export async function* explainRejection({ words, callTool }: IntentContext): Fulfilment {
  const named = findPlatforms(words)
  const rejection = findLastSubmission(
    yield* callTool('get_publish_status'),
    (submission) => submission.status === 'REJECTED' && (named.length === 0 || named.includes(getPlatform(submission))),
  )
  if (!rejection) return { text: 'No store has refused your app.', options: OPEN_PUBLISH_OPTIONS }
  const platform = getPlatform(rejection)
  const store = platform === 'IOS' ? 'Apple' : 'Google'
  return {
    text: `${store} refused version ${formatSubmittedVersion(rejection)}: ${rejection.errorMessage} Once that is put right, make a new build and send it.`,
    options: [getBuildOption(platform), 'Open Publish'],
  }
}
