/*
 * Gives help on a topic from the window, either a heading with an "ask" button or a step of the
 * Build page. Two tables connect patterns with replies, and the first pattern that fits the topic
 * wins. Some topics have a fixed reply, while others run a generator from the publishing intents,
 * which looks up the present state. For a failed build or submission, the reason is cut out of the
 * facts in the message and matched with a remedy.
 */
import { describeNextStep } from './going-live'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'
import { findPlatforms, getRemedy, getSubmitOption, OPEN_BUILD_OPTIONS } from './publish-status'
import { describeMissingSteps, describeStoreStates, explainRejection, offerUpdate } from './release'

/**
 * Replies to "Ask the assistant about this", the button beside a heading. The window adds facts to the message, such as
 * why a build failed.
 */
export async function* guide(context: IntentContext): Fulfilment {
  const [topic = ''] = context.captures
  const guideTopic = GUIDE_TOPICS.find(({ about }) => about.test(topic))
  if (guideTopic && 'reply' in guideTopic) return guideTopic.reply
  // The generator gets the topic as its words, so that platform names in the added facts don't
  // mislead it. The reason therefore has to be read from the full message here, before the words
  // are replaced. From "is FAILED. Error: Disk full. Last log lines: …)" it takes "Disk full."
  if (guideTopic) return yield* guideTopic.answer({ ...context, words: topic }, getFailureReason(context.words))
  return {
    text: `The real assistant would take you through “${topic}” now. The demo’s knows wishes for the design, and the way to the stores.`,
    options: ['What can you do?'],
  }
}

/** Returns the reason why a build or submission failed. Undefined if the store has rejected it. */
const getFailureReason = (words: string) =>
  / is FAILED\. Error: ([\s\S]+?\.)\.?\s*(?:Last log lines:[\s\S]*)?\)$/.exec(words)?.[1]

type GuideTopic = { about: RegExp } & (
  | { reply: Reply }
  | { answer(context: IntentContext, reason?: string): Fulfilment }
)

/**
 * The order decides where several patterns fit: "Why my submissions failed" also contains
 * "submissions", but has to reach the first entry, which explains the failure.
 */
const GUIDE_TOPICS: GuideTopic[] = [
  {
    about: /^Why my .+ failed/,
    async *answer(context, reason) {
      // Without a stated reason, the cause can only be a rejection by the store, or is unknown, so
      // the release state is asked instead.
      if (!reason || reason === 'none given.') return yield* explainRejection(context)
      const { text, options = [] } = getRemedy(reason)
      // The buttons of the remedy come first, then those for trying again: one for each platform
      // in the topic after a failed submission, or the way to the Build tab after a failed build.
      const retryOptions = /submission/.test(context.words)
        ? findPlatforms(context.words).map(getSubmitOption)
        : OPEN_BUILD_OPTIONS
      return { text: `This is the reason: ${reason} ${text}`, options: [...options, ...retryOptions] }
    },
  },
  { about: /^Over-the-air updates/, answer: offerUpdate },
  { about: /before building|Starting a build|identifier|build that failed/, answer: describeMissingSteps },
  { about: /submissions/, answer: describeStoreStates },
  { about: /^App Store \(|^Google Play \(|^Linking|^Sending my|publishing my app/, answer: describeNextStep },
  {
    about: /TestFlight|testing tracks/,
    reply: {
      text: 'Send a build to its store first. Then invite your testers on the Testing tab: they get a link, and install the app with it.',
      options: ['Open Publish', 'Open Testing'],
    },
  },
  {
    about: /^Sending a push/,
    reply: {
      text: 'Write a title and one clear line into the card “Send a push”, and choose who gets it. Then press “Review and send”: you see it once more before it goes out.',
      options: ['Write a push for my weekend sale'],
    },
  },
  {
    about: /^My sent push/,
    reply: {
      text: 'The card “Sent pushes” says how many phones got each of them. Press one to see whom it reached.',
      options: ['Write a push for my weekend sale'],
    },
  },
  {
    about: /^Sending an email/,
    reply: {
      text: 'Add your email server to the card “Email customers” first. Then choose who gets the email, say what it is about, and press “Write with AI”. Send a demo to yourself before it goes to everybody.',
    },
  },
  {
    about: /^App-only discounts/,
    reply: {
      text: 'Begin with a welcome offer: it is a good reason to install your app.',
      options: ['Set up a 10% welcome discount'],
    },
  },
  {
    about: /^Abandoned carts/,
    reply: {
      text: 'Press “Reminder settings” in the card “Abandoned carts”, and turn the reminders on at the Tessaly website. Shoppers who left something are then reminded, and the card shows what came back.',
      options: ['Who left items in their cart?'],
    },
  },
  {
    about: /^Back-in-stock/,
    reply: {
      text: 'Shoppers tap “Notify me” on a product that is sold out. Restock it in your shop, and each of them gets a push. The card “Back in stock” shows what most of them wait for.',
    },
  },
]

/** The intent for "Ask AI" beside a step on the Build page. */
export const buildStepIntent: Intent = {
  examples: ['Help me with this step before I build my app: "Add an app icon".'],
  requiredPatterns: [/^Help me with this step before I build my app: "([^"]+)"\.[\s\S]*/],
  // "Add an app icon" passes the patterns for stores and names, and gets the reply about the
  // picture. A step that fits no pattern is repeated in a general reply, so the merchant at least
  // learns where to do it.
  answer: (step) =>
    BUILD_STEPS.find(({ about }) => about.test(step))?.reply ?? { text: `You do “${step}” on the Build tab.` },
}

/**
 * The patterns are tried from top to bottom, so a step that mentions a store gets the first reply
 * whatever else it says. The remedy for agreements is fetched once, when the module loads, and has
 * the same wording as in the publishing intents.
 */
const BUILD_STEPS: { about: RegExp; reply: Reply }[] = [
  {
    about: /store/i,
    reply: {
      text: 'Press “Open stores” beside the step, and approve Tessaly in your store. Then press “Check again”.',
    },
  },
  {
    about: /name$/i,
    reply: { text: 'Type it on the App details tab: it stands under the icon.', options: ['Open App details'] },
  },
  {
    about: /icon/i,
    reply: {
      text: 'Drop a square picture on the App details tab, at least 1024 pixels wide and without transparency.',
      options: ['Open App details'],
    },
  },
  {
    about: /package name|identifier/i,
    reply: {
      text: 'Press “Open app settings” beside the step. The web page suggests a name, made of your store’s address: save it, and come back.',
    },
  },
  {
    about: /Expo/,
    reply: {
      text: 'Make an access token on Expo’s web site, and connect your account in Store settings.',
      options: ['Open Store settings'],
    },
  },
  { about: /agreement/i, reply: getRemedy('agreement') },
]
