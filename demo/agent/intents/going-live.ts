/*
 * Answers questions about getting the app into the stores: accounts, keys, agreements, reviews and
 * updates. Most of the replies follow from a fresh status that the intent requests with callTool,
 * and each condition leads either to "this is done" or to the next thing to do, with buttons for
 * it. Wording and store rules shared with other intents come from the publish-status helpers, and
 * questions about releases are passed on whole to the release generators. describeNextStep joins
 * these helpers into one walk from an unbuilt app to a store that is ready for it.
 */
import { listOrEmpty, recordOrEmpty } from '#shared/records'
import { capitalize } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import {
  ADD_KEY_REQUEST,
  APP_RECORD_INSTRUCTIONS,
  describeStoreState,
  findPlatforms,
  findStoreObstacle,
  getMissingSteps,
  getRemedy,
  MISSING_KEY_REPLY,
  OPEN_BUILD_OPTIONS,
  OPEN_PUBLISH_OPTIONS,
  PLATFORMS,
} from './publish-status'
import { describeStoreStates, explainRejection, offerSubmission, offerUpdate } from './release'

/** Intents for questions that pages send about publishing: accounts, keys, agreements, reviews and rejections. */
export const goingLiveIntents: Intent[] = [
  {
    examples: ['My Expo account is not connected to my app. What do I do?'],
    requiredPatterns: ['expo account', 'connected'],
    beside: 'not|what',
    async *fulfil({ callTool }) {
      const { connected } = recordOrEmpty((yield* callTool('get_publish_status')).expoBuildsLeft)
      // Only an explicit false leads to the instructions. If the status doesn't say, the account
      // counts as connected.
      if (connected !== false)
        return { text: 'It is connected, and your app can be built.', options: OPEN_BUILD_OPTIONS }
      return {
        text: 'Your app is built on your own Expo account. Make an access token on Expo’s web site, and connect it under “Expo build account” in Store settings.',
        options: ['Open Store settings'],
      }
    },
  },
  {
    examples: ['Push notifications are not set up for iPhone. Set up the push key.', 'Set up the push key'],
    requiredPatterns: ['push key'],
    beside: 'push notifications|not|set up|iphone',
    async *fulfil({ callTool }) {
      const { ascKeyStored, pushKey } = recordOrEmpty((yield* callTool('get_publish_status')).iosSigning)
      // The order matters: a push key that is present settles the question even if the App Store
      // Connect key is missing. Only without a push key does the missing App Store Connect key
      // come up, as the step before it.
      if (recordOrEmpty(pushKey).present === true) return { text: 'It is in place: your offers reach iPhones.' }
      if (ascKeyStored === false)
        return { text: 'For that I need your App Store Connect key first.', options: [ADD_KEY_REQUEST] }
      return {
        text: 'Press “Fix automatically” beside it on the Build tab. Your very first push key needs one more thing: sign in to Apple once on the Tessaly website.',
        options: OPEN_BUILD_OPTIONS,
      }
    },
  },
  {
    examples: ['The App Store upload key and my app belong to different Apple accounts. Help me fix it.'],
    requiredPatterns: ['different apple accounts'],
    beside: 'app store|upload key|belong|help|fix',
    async *fulfil({ callTool }) {
      const { appAppleTeam, ascKeyMismatch, expoAscKeyTeam } = recordOrEmpty(
        (yield* callTool('get_publish_status')).iosSigning,
      )
      // The two teams are named only after a mismatch is certain, because the text below puts both
      // of them into its sentences.
      if (ascKeyMismatch !== true) return { text: 'Your key and your app belong to the same Apple account.' }
      return {
        text: `Your key belongs to ${expoAscKeyTeam}, and your app to ${appAppleTeam}. Make a key in the account of ${appAppleTeam}, and give it to me in place of the other.`,
        options: [ADD_KEY_REQUEST],
      }
    },
  },
  {
    examples: ['Apple says an agreement needs accepting. What do I do?'],
    requiredPatterns: ['agreements?'],
    beside: 'apple|says|needs|accept(?:ing|ed)?|what|new',
    async *fulfil({ callTool }) {
      const { message, pending } = recordOrEmpty(
        recordOrEmpty((yield* callTool('get_publish_status')).readiness).appleAgreement,
      )
      // Anything but an explicit true counts as no open agreement, so a status without this part
      // gives the reassuring reply.
      if (pending !== true) return { text: 'Apple waits for nothing now: all its agreements are accepted.' }
      // The status supplies what Apple says, and the remedy what to do about it. The reply joins
      // them in this order and keeps the buttons of the remedy.
      const { text, options } = getRemedy('agreement')
      return { text: `${message} ${text}`, options }
    },
  },
  {
    examples: ['App Store Connect returned an error: The service is busy. What does it mean?'],
    requiredPatterns: [/^App Store Connect returned an error: ([\s\S]*?) What does it mean\?$/],
    // The capture ends before " What does it mean?", so the example passes on "The service is
    // busy." with its full stop. The text comes after the spread in order to replace the remedy's
    // own text, while its options remain.
    answer: (error) => ({ ...getRemedy(error), text: `Apple said: ${error} ${getRemedy(error).text}` }),
  },
  {
    examples: ['My app is not in App Store Connect yet. Walk me through creating the app record.'],
    requiredPatterns: ['app store connect', 'app record'],
    beside: 'not|yet|walk|through|creating|create|how',
    async *fulfil({ callTool }) {
      const { appRecord } = recordOrEmpty((yield* callTool('get_publish_status')).appStoreConnect)
      // With "unknown" nobody can tell whether the record exists, so the key is asked for first.
      // Any other value except "ready" leads to the instructions for creating the record.
      if (appRecord === 'unknown') return MISSING_KEY_REPLY
      return appRecord === 'ready'
        ? { text: 'Apple knows your app already.', options: OPEN_PUBLISH_OPTIONS }
        : APP_RECORD_INSTRUCTIONS
    },
  },
  {
    examples: ['Connect Google Play so my Android builds can be sent for me.', 'Connect Google Play'],
    requiredPatterns: ['connect', 'google play'],
    beside: 'android|builds?|sent',
    // The obstacle that stands between the app and Google Play is itself the reply. Only when
    // there is none does the text after ?? apply.
    async *fulfil({ callTool }) {
      return (
        findStoreObstacle(yield* callTool('get_publish_status'), 'ANDROID') ?? {
          text: 'Google Play is connected already.',
        }
      )
    },
  },
  {
    examples: [
      'Is my app live yet?',
      'Has my app passed review yet?',
      'Is my app ready for the App Store?',
      'How is my build doing?',
    ],
    requiredPatterns: ['live|through the review|passed review|ready|build doing'],
    beside: 'yet|app store|google play|how',
    fulfil: describeStoreStates,
  },
  {
    examples: ['Why was my app rejected?', 'Why did Apple refuse my app?', 'Why did Google reject my app?'],
    requiredPatterns: ['why', 'reject(?:ed)?|refused?|not (?:take|accept|want)'],
    beside: 'apple|google|play|build|version',
    fulfil: explainRejection,
  },
  {
    examples: ['How do I publish to Google Play?', 'How do I publish on the App Store with my iPhone app?'],
    requiredPatterns: ['publish', 'google play|iphone'],
    beside: 'how|app store',
    fulfil: describeNextStep,
  },
  {
    // The request of the buttons "Submit to App Store" and "Submit to Google Play".
    examples: ['I want to submit my iPhone build 1.2.0 to the App Store. Check what the store still needs from me'],
    requiredPatterns: [
      /^I want to submit my (?:iPhone|Android) build [\s\S]*Check what the store still needs from me[\s\S]*/,
    ],
    fulfil: offerSubmission,
  },
  {
    examples: ['Why did my last update fail?', 'Why did my last update fail? Find out and tell me how to fix it.'],
    requiredPatterns: ['why', 'update', 'fail(?:ed)?'],
    beside: 'last|find out|tell|how|fix',
    async *fulfil(context) {
      // Takes over the whole reply about the next update, including its buttons, and puts one
      // sentence about the failed update before its text. The text has to follow the spread, or
      // the original would overwrite it.
      const question = yield* offerUpdate(context)
      return { ...question, text: `The Push OTA tab shows the reason beside the update. ${question.text}` }
    },
  },
  {
    examples: ['What needs a new build?', 'What needs a rebuild?'],
    requiredPatterns: ['what needs', 'new build|rebuild'],
    async *fulfil({ callTool }) {
      const parts = listOrEmpty((yield* callTool('get_update_status')).needsRebuild)
      // An empty list means that no change depends on a build. Otherwise the parts are joined into
      // one sentence: two parts "icon" and "name" would read "icon, name".
      if (parts.length === 0) return { text: 'Nothing: an update brings all your changes to the phones.' }
      return { text: `Only a new build brings this: ${parts.join(', ')}.`, options: OPEN_BUILD_OPTIONS }
    },
  },
  {
    examples: ['Why can’t my testers install the latest build?'],
    requiredPatterns: ["can't", 'testers?', 'install'],
    beside: 'why|latest|new|build',
    answer: {
      text: 'Mostly Apple still reads the build, or waits for an answer about encryption: press “Fix” beside the build. A group of outside testers also has to be given the build.',
      options: ['Open Testing'],
    },
  },
  {
    examples: ['What is the difference between internal and external testers?'],
    requiredPatterns: ['internal', 'external'],
    beside: 'what|difference|between|testers?',
    answer: {
      text: 'Internal testers belong to your team at Apple, and have each build at once. External ones can be anybody, and Apple looks at their first build for about a day.',
      options: ['Open Testing'],
    },
  },
]

/** Replies with the next step towards publishing the app in a store. */
export async function* describeNextStep(context: IntentContext): Fulfilment {
  // Takes the first platform that the message names, and Android if it names none.
  const [platform = 'ANDROID'] = findPlatforms(context.words)
  // One status serves all three checks below, so they can't contradict each other. They go from
  // the earliest need to the latest: an app that can't be built yet hears only of that, then comes
  // what the store lacks, and only then how the app stands there.
  const status = yield* context.callTool('get_publish_status')
  const missingSteps = getMissingSteps(status)
  if (missingSteps) return { text: `First your app has to be built. ${missingSteps}`, options: OPEN_BUILD_OPTIONS }
  const obstacle = findStoreObstacle(status, platform)
  if (obstacle) return obstacle
  // A state without a next step still gets a button, the one for the Publish tab.
  const { text, next } = describeStoreState(status, platform)
  return {
    text: `${capitalize(PLATFORMS[platform].store)} is ready for your app. ${text}`,
    options: next ? [next] : ['Open Publish'],
  }
}
