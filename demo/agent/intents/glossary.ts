/*
 * Explains technical terms and the tabs of the window when a message asks what one of them is.
 * Each term is a piece of regular expression paired with a ready reply, and the tabs get such
 * pairs from their titles and purposes. All the pieces are joined into one big question pattern,
 * which decides whether a message is such a question and captures the term. The answer then tests
 * the captured term against each piece in turn to find its reply, so both steps have to work from
 * the same list.
 */
import { ALL_TABS, TAB_TITLES } from '#shared/tabs'
import type { Intent, Reply } from './intent'
import { TAB_PURPOSES } from './window-tabs'

/**
 * Kept apart from the glossary because it serves twice: as the entry for signing, and as the reply
 * when no entry fits the captured term.
 */
const SIGNING_REPLY: Reply = {
  text: 'Signing is a seal from Apple: it proves to an iPhone that your app comes from you. It holds for a year, and I can renew it; the apps on your customers’ phones go on working either way.',
  options: ['Is iPhone signing ready?'],
}
const APP_ID_REPLY: Reply = {
  text: 'It is the name by which Apple and Google tell your app from all others. Customers never see it, and it always stays the same. Yours stands on the Build tab.',
  options: ['Open Build'],
}

/** Technical terms of Apple, Google and this application, with their explanations. */
const GLOSSARY: readonly (readonly [pattern: string, answer: Reply])[] = [
  ['bundle (?:id|identifier)|package name|app id', APP_ID_REPLY],
  ['(?:ios |iphone |app )?signing(?: set| certificate)?|certificates?|provisioning profiles?', SIGNING_REPLY],
  [
    'testflight',
    {
      text: 'TestFlight is Apple’s app for trying an app before it is in the App Store. Whom you invite on the Testing tab installs yours with it.',
      options: ['Open Testing'],
    },
  ],
  [
    'ota|over the air|push ota|ota updates?',
    {
      text: 'An update “over the air” brings a new design to the phones that have your app, without a new version in the stores. You send it on the Push OTA tab.',
      options: ['What will my next update change?', 'Open Push OTA'],
    },
  ],
  [
    'app store connect',
    {
      text: 'App Store Connect is Apple’s website for those who publish apps. You sign in there with your Apple account.',
    },
  ],
  [
    '(?:google )?play console',
    {
      text: 'The Play Console is Google’s website for those who publish apps. You sign in there with your Google account.',
    },
  ],
  [
    '(?:app store connect |api |asc |apple )keys?',
    {
      text: 'It is a small file from Apple. With it Tessaly can send your builds there for you.',
      options: ['Help me add my App Store Connect key.'],
    },
  ],
  [
    'push keys?|apns(?: keys?)?',
    { text: 'It is a small file from Apple. With it your pushes reach iPhones.', options: ['Set up the push key'] },
  ],
  [
    'smtp(?: server)?',
    {
      text: 'SMTP is how your own e-mail account sends mail. Connected in Store settings, it sends the e-mails of your shop’s app.',
      options: ['Open Store settings'],
    },
  ],
  [
    'production|internal test(?:ing)?|(?:testing )?tracks?',
    {
      text: 'Google Play has several tracks: “Internal testing” reaches your testers alone, and “Production” all customers.',
      options: ['Open Publish'],
    },
  ],
  [
    'designer(?: button)?',
    {
      text: 'With it you change your app by hand: press “Designer” at the top of the Design tab, and then anything on the phone. Its settings open beside it.',
    },
  ],
  [
    '(?<!\\b(?:the|my|our) )announcements?',
    {
      text: 'It is the line with your news at the top of the home page.',
      options: ['What does the announcement say?'],
    },
  ],
  [
    'apk|aab',
    { text: 'Both are Android apps as a file: Google Play takes the AAB, and a phone installs the APK by hand.' },
  ],
  [
    'test login',
    {
      text: 'An address and a code with which somebody signs in to your app without an e-mail: Apple’s reviewers need one in their review notes, and so do I when I try your app.',
      options: ['Turn the test login on'],
    },
  ],
  [
    '(?<!\\bmy )main colou?r|(?<!\\bmy )primary colou?r|accents?(?: colou?rs?)?',
    {
      text: 'Your main colour is the one of buttons, links and whatever else can be pressed. Accents mark labels and lower prices.',
      options: ['Which colours does my app have?', 'Change the colours'],
    },
  ],
  [
    'bell|(?:notification )?bell icon',
    {
      text: 'The bell lists what happened meanwhile: builds, updates, and what went to the stores. What you open there counts as read.',
    },
  ],
  ['sku', { text: 'A short code of your own for the app. Only you see it, so any word will do.' }],
  [
    'duns(?: number)?|d-u-n-s(?: number)?',
    {
      text: 'A number that tells companies apart. Apple asks for it when a company opens a developer account; it costs nothing.',
    },
  ],
  [
    'transparen(?:t|cy)(?: background)?',
    { text: 'One can see through a transparent part of a picture. Save it once more with a plain colour behind it.' },
  ],
  [
    'splash(?: screen)?|launch screen',
    {
      text: 'It is the picture that shows while your app starts.',
      options: ['Show the splash screen', 'Open App details'],
    },
  ],
]

/**
 * The tabs come first, and the lookup takes the first entry that matches the whole term. This list
 * must be complete before the question pattern below is built from it.
 */
const ALL_TERMS: typeof GLOSSARY = [
  ...ALL_TABS.map((tab) => {
    const title = TAB_TITLES[tab]
    // The lower-case title becomes part of a regular expression as it is, so a special character
    // in it would act as one. The const assertion keeps the pair a tuple, as the type of the list
    // demands.
    return [`${title.toLowerCase()} (?:tab|page)`, { text: TAB_PURPOSES[tab], options: [`Open ${title}`] }] as const
  }),
  ...GLOSSARY,
]

/**
 * The term has to be the only capturing group, since the answer reads the first capture; entries
 * therefore group with (?:…). In "What does OTA mean?" the opening takes "What does", the group
 * "OTA", and the tail " mean" and the question mark. Anchors at both ends keep out longer messages
 * that merely mention a term. A lookbehind in an entry works here, where the words before the term
 * are visible: "the announcement" is not taken as a term, but "an announcement" is.
 */
const TERM_QUESTION_PATTERN = new RegExp(
  `^(?:(?:and|so|but|hi|hello|sorry)\\W+)*(?:what(?:['’]?s| is| are| does| do)?(?: the (?:point|use|purpose|meaning) of)?|explain|what do you mean by|i (?:do not|don['’]?t) (?:understand|know|get) what) (?:an? |the |my |this |that |by )?["“]?(${ALL_TERMS.map(([pattern]) => pattern).join('|')})["”]?(?: thing| on the left| at the top| is| are| do| mean| means| for| stand for| again| exactly| please)*[\\s.!?]*$`,
  'i',
)

export const glossaryIntents: Intent[] = [
  {
    examples: ['What is TestFlight?', 'What does OTA mean?', 'What is a bundle ID?', 'What is the Media tab for?'],
    requiredPatterns: [TERM_QUESTION_PATTERN],
    // Anchors each entry, so that "ota updates" cannot stop at a shorter match. The term stands
    // alone here, with no "the" or "my" before it, so the lookbehinds of the entries let it pass.
    // An absent term counts as empty text, which matches no entry.
    answer: (term) =>
      ALL_TERMS.find(([pattern]) => new RegExp(`^(?:${pattern})$`, 'i').test(term ?? ''))?.[1] ?? SIGNING_REPLY,
  },
]
