import { IDEAS } from './everyday'
import { DID_YOU_MEAN, type Row, rowFor } from './reply-table'

/** One of each kind, for those who don't know yet. */
const STYLES = ['Make my app look premium', 'Playful colours', 'Find colours that feel calm and natural']
const OPEN_STORE_SETTINGS = ['Open Store settings']

/** What merchants ask about the application and their design, in whatever words. The first that finds its words counts. */
const QUESTIONS: readonly Row[] = [
  {
    about: "sale products|(?:products?|things|what is|what's) on sale",
    reply: {
      text: DID_YOU_MEAN,
      options: ['Show my biggest price cuts on deal tiles', 'Offer products on sale in the cart'],
    },
  },
  {
    about: "(?:app|shop|store)(?:'s)? name|name of (?:my|our|the) app|(?:app|shop|store) is (?:now )?called",
    reply: {
      text: 'The name under the app’s icon stands on the App details tab. At the top of the app I can show the name of your shop.',
      options: ['Open App details', 'Show the name of my shop in the header'],
    },
  },
  {
    about: '(?:work|run|available)s? (?:on|for) (?:android|iphones?|ipads?|both)',
    reply: {
      text: 'On both: iPhones and Android phones each get a build of their own.',
      options: ['How do I publish my app?'],
    },
  },
  {
    about: '(?:send|submit|give) (?:it|the app|this) to (?:apple|google|the (?:app |play )?stores?)',
    reply: {
      text: 'First the app is built, then the build goes to its store. I ask you before each.',
      options: ['Build my app', 'Send my latest build to the stores'],
    },
  },
  {
    about:
      '(?:collection|products?|things|mugs?|stuff) (?:(?:has|have|is|are|just) )?(?:arrived|here|in stock)|push: .+|schedule .*(?:push|message|notification)',
    reply: {
      text: 'A message to their phones is yours to send, now or at a time that you choose: the Push Notification tab has a card for it. On the home page I can show what is new.',
      options: ['Open Push Notification', 'Show my newest products in a row to swipe'],
    },
  },
  {
    about: 'our story|about us|who we are|family business|introduce (?:us|ourselves)',
    reply: { text: DID_YOU_MEAN, options: ['Say in a few words who we are', 'Add a strip with facts about my shop'] },
  },
  {
    about: 'typo|misspelled|spelling|should (?:say|read) .*not',
    reply: {
      text: 'Write it like this: Change the text "Just arrived" to "New in". What stands in a picture is part of it: for that I need a new one.',
    },
  },
  {
    about: '(?:banner|picture)s? .*(?:links?|leads?|opens?)',
    reply: { text: 'Where a banner leads is chosen in the Designer: press the banner on the phone there.' },
  },
  {
    about: 'send it(?: out)?|go(?:es)? live|put it live',
    reply: {
      text: 'To the phones of your customers? I show you first what changes, and ask.',
      options: ['Send the update', 'How do I publish my app?'],
    },
  },
  {
    about:
      'download|ready (?:for (?:the |my )?(?:stores?|app store|google|apple|customers)|to (?:launch|go|publish|send))',
    reply: { text: DID_YOU_MEAN, options: ['Is my app ready for the store?', 'Is my app ready to build?'] },
  },
  {
    about: '(?:android|iphone|ios) (?:app|version)',
    reply: {
      text: 'A new version is a build. I tell you first what it takes.',
      options: ['Build the Android app', 'Build the iPhone app'],
    },
  },
  {
    about: 'ask me (?:some )?questions?',
    reply: { text: 'Gladly. Which of these feels most like your shop?', options: STYLES },
  },
  {
    about:
      '(?:dark|night|too bright).*(?:evening|at night|by night|after \\d+|automatic(?:ally)?)|(?:evening|night)s?.*(?:dark|too bright)',
    reply: {
      text: 'Your app has one look, by day and by night: I can’t change it with the hour. Shall it be dark all the time?',
      options: ['Make it dark'],
    },
  },
  {
    about:
      '(?:tell|inform|reach|write to|message) .*(?:about|that) .*sale|(?:banner|poster).* sale|sale.* (?:banner|poster)',
    reply: {
      text: 'There are several ways to tell your shoppers:',
      options: ['Make a poster for the sale', 'Write a push for my weekend sale', 'Add a countdown'],
    },
  },
  {
    about:
      "(?:customers|people|anybody|anyone|others) (?:already )?(?:see|notice|get) (?:it|this|that|my changes)|don't send|(?:goes|go|send|sent) (?:out )?(?:to (?:my |the )?customers )?(?:before|without|until) (?:i|my|asking)|live (?:right away|immediately|at once)|(?:afraid|scared|worried) .*(?:break|wrong|mess)|can i break|what if i (?:don't|do not) like",
    reply: {
      text: 'You can try everything: only you see it until you send an update, and I always ask you first. “Undo it” takes back the last change, and the Backup tab keeps earlier designs.',
      options: ['What will my next update change?', 'Open Backup'],
    },
  },
  {
    about:
      "(?:don't|do not|not) (?:want to )?(?:lose|loose)|(?:are|is|did) (?:my|it|everything) .*saved|how do i save|where is the save",
    reply: {
      text: 'Each change is saved at once, with a backup of the design before it.',
      options: ['Save a backup now', 'Open Backup'],
    },
  },
  {
    about:
      'difference between (?:an? )?(?:update|build|publish).*|(?:update|build) or (?:an? )?(?:update|build)|what happens (?:when|if) i (?:press |click |tap )?(?:publish|build|update|send)|what (?:is|does) (?:an? )?(?:build|update|ota)(?: mean)?',
    reply: {
      text: 'A build makes the app itself: it goes to the App Store and Google Play, which look at it first. An update brings a new design to phones that have the app, within minutes. Nothing of both begins before you say yes.',
      options: ['How do I publish my app?', 'What will my next update change?'],
    },
  },
  {
    about:
      'when (?:will|does|do|is) (?:apple|google)|how long .*(?:apple|google|store|review|approve)|(?:apple|google) .*(?:how long|take)',
    reply: {
      text: 'Mostly a few hours to a few days, at Apple as at Google.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    },
  },
  {
    about:
      '(?:on|onto|in) (?:a|an|my|my own|the|our) (?:real |own )?(?:iphone|ipad|android|phone|handy|mobile|tablet)|what (?:my |our |the )?customers see|how it looks on',
    reply: {
      text: 'The phone beside this chat shows your app as it is now, and you can choose other devices above it. For your own phone the app is built first, and comes to you as a test version.',
      options: ['Open Testing', 'Build my app'],
    },
  },
  {
    about:
      '(?:my )?(?:colleague|team|partner|wife|husband|employee|assistant|developer|sister|brother)s? (?:can |could )?(?:also |too )?(?:work|help|edit|use|join|log ?in|access)|(?:invite|share) .*(?:colleague|team|somebody|someone|access)',
    reply: {
      text: 'Invite them on the Store settings tab. They need a Tessaly account of their own.',
      options: OPEN_STORE_SETTINGS,
    },
  },
  {
    about: 'privacy(?: policy)?|gdpr|terms and conditions|imprint|impressum|legal',
    reply: {
      text: 'Apple and Google both ask for the web address of your privacy policy when an app goes to them. Most shops have one on their website already; what it must say is a matter for whoever advises you.',
      options: ['How do I publish my app?'],
    },
  },
  {
    about: 'newsletter|sign ?up for (?:our |my |the )?(?:news|e-?mails?)|mailing list',
    reply: {
      text: 'The app has no form for a newsletter. What reaches everybody who has it is a push message, and a pop-up can point to your list.',
      options: ['How do push notifications work?', 'Make a pop-up banner for my store'],
    },
  },
  {
    about: 'sparkle(?: button| icon)?|(?:little )?star button',
    reply: { text: 'It looks your design over, and offers to put right what it finds.', options: ['Check my design'] },
  },
  {
    about:
      '(?:pictures?|photos?|images?) (?:from|of|off) (?:google|the internet|the web|pinterest|instagram)|copyright',
    reply: {
      text: 'Better not: most pictures there belong to somebody. I find free ones that a shop may use.',
      options: ['Find a free photo of coffee', 'What is in my Media library?'],
    },
  },
  {
    about:
      'size (?:for|of|should) (?:an? |the |my )?(?:banner|picture|image|photo)|(?:how big|which size|what size).*(?:banner|picture|image|photo)',
    reply: {
      text: 'A banner looks best at 1200 × 600 pixels or wider, twice as wide as high.',
      options: ['Use it as a banner', 'Make a poster for the sale'],
    },
  },
  {
    about: '(?:why|it) (?:is |are )?(?:it )?(?:so |very |too )?slow|takes (?:so long|forever|ages)',
    reply: {
      text: 'A page with many sections and videos takes longer. I can look your design over for what holds it up.',
      options: ['Check my design for problems', 'How is my app designed right now?'],
    },
  },
  {
    about:
      "did you (?:change|do)|(?:don't|do not|can't|cannot) see (?:any |a |the |an )*(?:difference|change)|what did (?:i|you) (?:just )?(?:do|change)|nothing (?:changed|happened)",
    reply: {
      text: 'What I change stands under my reply as “Updated”, and the phone shows it. The history in the Designer lists every step.',
      options: ['Undo it', 'How is my app designed right now?'],
    },
  },
  {
    about:
      "(?:white on white|black on black|same colou?r as the)|can(?:not|'t)(?: \\p{L}+)? (?:read|see) (?:the )?(?:text|words|letters|it|anything)|(?:something|anything|what) (?:is |looks )?(?:wrong|broken|off|weird|strange)|looks? (?:weird|strange|wrong|broken|off)",
    reply: {
      text: 'I can look for it, on every page.',
      options: ['Check my design for problems', 'Check every page of my app', 'Undo it'],
    },
  },
  {
    about:
      '(?:from|of|like|had) (?:yesterday|last week)|(?:older|earlier|previous) (?:one|version|design)|old (?:one|design|look)',
    reply: {
      text: 'The Backup tab shows each earlier design on a phone, and brings it back.',
      options: ['Open Backup', 'Undo it'],
    },
  },
  {
    about:
      '(?:good|go|work|match|fit) (?:well )?together|what would you do|what do you think|what is better|which is better|do you like|your opinion',
    reply: {
      text: 'I can check what hurts: colours that can’t be read, pages that are too full. The rest is your taste, and one press takes a try back.',
      options: ['Check my design for problems', 'Which look would suit what I sell?', ...IDEAS.slice(0, 1)],
    },
  },
  {
    about:
      'guest (?:checkout|order)|without (?:an )?account|currency|in (?:euros?|dollars?|pounds?|francs?)|swiss francs|alphabetical(?:ly)?',
    reply: { text: 'That is set up in your shop. Change it there, and the app follows.' },
  },
]

export const answerTo = rowFor(QUESTIONS)
