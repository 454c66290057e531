/*
 * Answers common questions of merchants with fixed replies, without looking at their app or
 * changing it. Each row pairs a pattern in `about` with a text and, mostly, options to go on with.
 * The order carries meaning, as patterns overlap: “blurry logo” has to meet the row about logos
 * before the general one about blurry pictures, and “hide the sale banner” the row that asks which
 * banner before the one that offers a poster. So a narrow row belongs above a broad one. Many
 * patterns use `\p{L}`, which stands for a letter only in a regular expression with Unicode
 * support switched on.
 */
import { IDEAS } from './everyday'
import { DID_YOU_MEAN, type Row, rowFor, WHICH_WAY } from './reply-table'

/** One of each kind, for those who don't know yet. */
const STYLES = ['Make my app look premium', 'Playful colours', 'Find colours that feel calm and natural']
/**
 * The option for the row about inviting colleagues, which holds this very array and not a copy, so
 * it must not be altered at run time. The remedies for publishing offer the same words as a text
 * of their own: a new wording has to be made in both places.
 */
const OPEN_STORE_SETTINGS = ['Open Store settings']

/** What merchants ask about the application and their design, in whatever words. The first that finds its words counts. */
export const QUESTIONS: readonly Row[] = [
  {
    about:
      'logo .*(?:(?:squish|squash|stretch|distort|blurr|pixelat)(?:ed|y)|wrong)|(?:squished|squashed|stretched|blurry) logo',
    reply: {
      text: 'Do you have a better picture of it? Attach it here, and I put it in its place.',
      options: ['Here is my logo', 'Make my logo bigger'],
    },
  },
  {
    about: '(?:shipping|delivery) (?:costs?|fees?|prices?)\\b.*\\b(?:before|anywhere|nowhere|where)',
    reply: {
      text: 'What shipping costs is set up in your shop. To say it early on, write: Announce "Free delivery from 60 euros".',
    },
  },
  {
    about: 'banner .*(?:unreadable|hard to read)',
    reply: { text: WHICH_WAY, options: ['Bigger text', 'Check my design for problems', 'Make the home banner bigger'] },
  },
  {
    about:
      '(?:tell me )?what (?:do )?you think (?:of|about) (?:the|my|our|this) (?:\\p{L}+ )?(?:design|app|colou?rs|look)',
    reply: {
      text: 'I can look it over and tell you what could be better. That changes nothing.',
      options: ['Check my design for problems', 'How is my app designed right now?'],
    },
  },
  {
    about: '(?:send|publish) .*\\bupdate .*(?:\\p{L}+day|tomorrow|tonight|later|next week|at \\d)',
    reply: {
      text: 'An update leaves when you send it: I can’t plan one for later. Until then your changes wait on the Push OTA tab.',
      options: ['Open Push OTA'],
    },
  },
  {
    about: 'publish (?:it )?(?:now|today|tomorrow|right away)|(?:live|published) (?:by )?(?:today|tomorrow)',
    reply: {
      text: 'Apple and Google look at each app first, which often takes a day or more. The Publish tab shows what each still needs.',
      options: ['How do I publish my app?', 'Open Publish'],
    },
  },
  {
    about: '(?:preview|phone|screen) (?:is |stays |looks )?(?:all )?(?:white|blank|empty|black|frozen|stuck)',
    reply: {
      text: '“Reload preview”, the round arrow above the phone, shows your app anew. Should it stay like that, I write to the Tessaly team.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  {
    about: '(?:when|how (?:long|soon|fast)) .*\\bupdate .*(?:arrive|come|there|live|reach|take|seen?)',
    reply: {
      text: 'It is published within minutes, and customers get it the next time they open the app. The Push OTA tab shows how far it is.',
      options: ['Open Push OTA'],
    },
  },
  {
    about: '(?:talk|speak|write) (?:to|with) (?:an? )?(?:real )?(?:human|person|somebody|someone|support|your team)',
    reply: {
      text: 'The Tessaly team helps: I can write to them for you, and the card “Need help?” at the end of the Build tab does too.',
      options: ['Report a problem to the Tessaly team', 'Open Build'],
    },
  },
  {
    about: "no idea what (?:i'm|i am|im) doing|(?:i'm|i am|im) (?:so |totally )?(?:lost|overwhelmed)",
    reply: {
      text: 'Nothing can go wrong: your customers see no change before you send an update, and each step can be taken back. Begin with one of these.',
      options: ['Make my app look premium', 'Make the home banner bigger', 'What can you do?'],
    },
  },
  {
    about: '(?:header|top bar) .*(?:premium|boutique|elegant|nicer|better|modern)',
    reply: { text: WHICH_WAY, options: ['Glass header', 'Smaller icons in the header', 'Put my logo in the middle'] },
  },
  {
    about: 'blind|screen readers?|accessib(?:le|ility)|(?:poor|bad|weak) eye(?:s|sight)',
    reply: {
      text: 'Large text and clear contrast help most. I can look your design over for what is hard to read.',
      options: ['Bigger text', 'Check my design for problems'],
    },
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
      "(?:i|we|it)(?: have|'ve)? (?:just )?(?:broke|ruined|destroyed|messed)(?: up)?|(?:everything|all) (?:is|looks) (?:broken|gone|wrong)",
    reply: {
      text: 'Nothing is lost: each step can be taken back, and earlier designs are kept. Your customers see none of it before you send an update.',
      options: ['Undo it', 'Open Backup'],
    },
  },
  {
    about: 'where .*\\b(?:publish|build|update)\\b',
    reply: {
      text: 'Each has its own tab in the list on the left: Build makes the app, Publish sends it to the stores, Push OTA brings changes to your customers.',
      options: ['Open Build', 'Open Publish', 'Open Push OTA'],
    },
  },
  {
    about: '(?:turn off|switch off|disable|stop) .*\\bpush(?:es)?(?: notifications?)?',
    reply: {
      text: 'No push leaves unless you send it. Reminders of left carts are turned on and off on the Push Notification tab.',
      options: ['Open Push Notification'],
    },
  },
  {
    about: 'send (?:an? |the )?push .*(?:to|:)',
    reply: {
      text: 'A push is yours to send: the Push Notification tab has a card for it, and shows how it looks on a phone.',
      options: ['Open Push Notification', 'How do push notifications work?'],
    },
  },
  {
    about: '(?:button|link) .*\\b(?:web|website|site|web ?shop|homepage)\\b',
    reply: { text: 'Write: a button “Website” that opens, and its address, which begins with https://' },
  },
  {
    about:
      '(?:on|for) (?:small|large|big|all|every|other|old|different) (?:phones?|screens?|tablets?|devices?)|(?:on|for) (?:an? |the )?(?:ipads?|tablets?)',
    reply: {
      text: 'The app fits itself to each screen. Above the phone beside this chat you can choose other devices to look at.',
      options: ['Check every page of my app'],
    },
  },
  {
    about:
      "(?:you (?:are|do|did)?(?: not|n't)|you never) (?:understand|get|listen|help)|(?:i )?(?:no|not|don't) understand|you suck|fuck|(?:don't|do not) know how (?:to|it|this)|(?:that|this|it) (?:is|was) not what i|(?:stupid|useless|dumb)(?: \\p{L}+)?",
    reply: {
      text: 'I am sorry. I understand best what names one thing and what should happen to it, such as “Make the buttons bigger”.',
      options: ['What can you do?', 'Undo it'],
    },
  },
  {
    about: '(?:what|anything) .*\\bchanged .*\\bupdate|(?:is|was) (?:the|my) (?:last )?update (?:live|out|sent|there)',
    reply: {
      text: 'The Push OTA tab lists each update that was sent, and what has changed since the last one.',
      options: ['What will my next update change?', 'Open Push OTA'],
    },
  },
  {
    about:
      '(?:tell|show|inform) (?:everyone|everybody|people|(?:my |the |our )?customers) about (?:the|my|our) (?:new )?app',
    reply: {
      text: 'A card beside the till and a line on your website bring most people: both lead to your app in the stores, once it is there.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    },
  },
  {
    about: '(?:cancel|stop|abort) .*\\bbuild',
    reply: { text: 'The Build tab has “Cancel” beside each build that is under way.', options: ['Open Build'] },
  },
  {
    about: '(?:sign|log) (?:me )?(?:out|off)',
    reply: { text: 'Press your name at the bottom left, and then “Sign out”.' },
  },
  {
    about: "where(?:'s| is) my (?:shop|store)",
    reply: {
      text: 'The name at the top is the store that is open. Press it to choose another, or to add yours.',
      options: ['Add my store'],
    },
  },
  {
    about: 'where .*\\bundo',
    reply: {
      text: '“Undo changes” stands at the top of the window, and “Undo it” does the same here.',
      options: ['Undo it'],
    },
  },
  {
    about: 'why .*\\bhearts?|what (?:is|are|does) .*\\bhearts?',
    reply: {
      text: 'A tap on the heart keeps a product in the shopper’s wishlist.',
      options: ['Hide the hearts on the cards', 'Hide the wishlist tab'],
    },
  },
  {
    about: 'invite .*(?:friends?|testers?|family|somebody|someone|people)|(?:friends?|family) .*(?:try|test)',
    reply: {
      text: 'Invite them on the Testing tab: they get your app before everybody else.',
      options: ['Open Testing', 'How do my testers install the app?'],
    },
  },
  {
    about: '(?:undo|take back|go back|revert) .*(?:two|three|four|five|\\d+|all|both|everything)',
    reply: {
      text: '“Undo it” takes back one change at a time, the last one first. The Backup tab goes back as far as you like.',
      options: ['Undo it', 'Open Backup'],
    },
  },
  {
    about:
      '(?:add|new|another|extra|create|make) (?:an? )?(?:new )?(?:["“]?[\\p{L} ]{2,20}["”]? )?(?:tab|button)(?= (?:to|in|on|at) (?:the )?(?:tab|bottom|bar|menu)| ?bar|$)(?! bar)',
    reply: {
      text: 'The bar at the bottom has its own set of tabs: those that are hidden can be shown, and each can have another name.',
      options: ['Rename a tab', 'Change the order of the tabs', 'Show the wishlist tab again'],
    },
  },
  {
    about: '(?:take|bring|get|undo|stop|roll|revert) .*\\bupdate(?: back)?',
    reply: {
      text: 'What was sent is on the phones, and the next update replaces it: bring the earlier design back from the Backup tab, and send that.',
      options: ['Open Backup'],
    },
  },
  {
    about: 'how long .*\\bbuild|build .*how long',
    reply: {
      text: 'Mostly less than half an hour. You can go on working meanwhile, and the Build tab shows how far it is.',
      options: ['Open Build'],
    },
  },
  {
    about: '(?:know|sure|check|see) .*(?:works?|is (?:ok|fine|right)).*(?:before|publish|live)',
    reply: {
      text: 'Try it on the phone beside this chat, or let me go through it like a shopper. A test version comes to your own phone too.',
      options: ['Test my checkout like a shopper', 'Check every page of my app', 'Open Testing'],
    },
  },
  {
    about:
      "(?:apple|google)\\b.* (?:says? no|rejects?|refuses?|does(?:n't| not) (?:like|take|want))|(?:get|gets|be|is) rejected",
    reply: {
      text: 'Then they write why, and nothing is lost: you change that one thing and send the app again. I can read the reason and tell you what to do.',
      options: ['Is my app ready for the store?', 'Why was my app rejected?'],
    },
  },
  {
    about: 'difference between .*\\btest.*|test(?:ing)? or publish(?:ing)?',
    reply: {
      text: 'Testing brings the app to you and the people that you invite. Publishing brings it to everybody, once Apple and Google have looked at it.',
      options: ['How do my testers install the app?', 'How do I publish my app?'],
    },
  },
  {
    about: '(?:how often|how many|too many|too often|best time) .*(?:push(?:es)?|notifications?|messages?|e-?mails?)',
    reply: {
      text: 'So rarely that each of them is welcome: one a week is plenty, and in the evening most people have time to look. Who gets too many turns them off.',
      options: ['Write a push for my weekend sale', 'Open Push Notification'],
    },
  },
  {
    about:
      '(?:thank|congratulate) (?:to )?(?:you to )?(?:my |our |all |the )*(?:everyone|everybody|customers|people|regulars)|thank-?you (?:message|note|push|mail|card)',
    reply: {
      text: 'A push reaches everybody who has your app, and words on the home page those who open it.',
      options: [
        'Open Push Notification',
        'Announce "Thank you for a wonderful year"',
        'Pop-up: Thank you for your orders',
      ],
    },
  },
  {
    about:
      'schedul(?:e|ed|ing) .*(?:announcement|banner|section)|(?:announcement|banner) .*(?:next week|later|tomorrow|from (?:mon|tues|wednes|thurs|fri|satur|sun)day)',
    reply: {
      text: 'Nobody sees it before you send an update: write it now, and send the update on the day. A push can wait for a time that you choose.',
      options: ['Announce "New things every Friday"', 'Open Push Notification'],
    },
  },
  {
    about: "(?:where(?:'s| is)|status of|how far is) (?:my|the|our) (?:\\p{L}+ )?(?:build|app|update)",
    reply: { text: 'I can look how far it is.', options: ['Is my app live yet?', 'Open Build'] },
  },
  {
    about: '(?:what|which)(?: \\p{L}+)* (?:goes?|fits?|suits?|match(?:es)?) (?:well )?with (?:the |my )?\\p{L}+',
    reply: {
      text: 'Two colours are enough: one for the buttons, and a warmer or cooler one beside it. These pairs go well together:',
      options: ['I want warm colours', 'Find colours that feel calm and natural', 'Playful colours'],
    },
  },
  {
    about: '(?:remove|hide|delete|take|get rid of) .*(?:sale|offer) banner',
    reply: {
      text: 'Which one do you mean?',
      options: ['Hide the banner', 'Remove the offer banner', 'Remove the pop-up'],
    },
  },
  {
    about: '(?:have|got|made|filmed) (?:an? |some )?(?:\\p{L}+ )?(?:videos?|film)',
    reply: {
      text: 'It can play on your home page. Is it on YouTube or Vimeo? Then write “Play the video” and its link.',
      options: ['Make a video banner'],
    },
  },
  {
    about:
      '(?:new|own|better) (?:pictures|photos|images)\\b.*(?:how|where|get|put|upload|into)|how .*(?:upload|get) .*(?:pictures|photos|images)',
    reply: {
      text: 'Pictures of products come from your shop: change them there. Others you can send me here, and I put them where you want them.',
      options: ['Use it as a banner', 'Save a picture to my Media library'],
    },
  },
  {
    about:
      '(?:(?:cut|cuts|cutting)(?!-)|crop(?:s|ped|ping)?)\\b.*(?:heads?|pictures|photos|images)|(?:pictures|photos|images) .*(?:cut(?:s|ting)?(?: \\p{L}+)? off|cropped)',
    reply: { text: DID_YOU_MEAN, options: ['Show the whole product pictures', 'Bigger product pictures'] },
  },
  {
    about: 'search(?: bar)? .*(?:bottom|foot|below|under|beneath|end)',
    reply: {
      text: 'The search bar stays at the top of the home page. In the bar at the bottom, a tab can lead to the search.',
      options: ['Show the search tab again', 'Rounder search bar'],
    },
  },
  {
    about: '(?:side|burger|hamburger|slide-?out) ?menu|menu .*(?:left|right|side|slide|drawer)',
    reply: {
      text: 'The menu of the app is the bar at the bottom, where a thumb reaches it. It can look different.',
      options: ['Glass tab bar', 'Floating tab bar', 'Show only icons in the bottom bar'],
    },
  },
  {
    about: '(?:free )?(?:shipping|delivery) (?:bar|progress|meter)|how much (?:is )?(?:missing|left) (?:for|until|to)',
    reply: {
      text: 'The cart tells by itself what is missing for the next offer of your shop. For the bar on your home page write “Change the announcement to: Free delivery from 50 euros”.',
    },
  },
  {
    about: 'gift (?:notes?|messages?|cards?|wrap(?:ping)?|options?)',
    reply: {
      text: 'What shoppers can add to an order is set up in your shop. To tell them about it in the cart, write “Put "We wrap gifts" at the top of the cart”.',
    },
  },
  {
    about: '(?:launch|publish|release|start|begin)(?:ing)? .*(?:google play|play store|app store)',
    reply: {
      text: 'I can take you through it.',
      options: ['How do I publish to Google Play?', 'Is my app ready for the store?'],
    },
  },
  {
    about: '(?:by (?:itself|themselves)|automatic(?:ally)?|slide-?show|carousel)',
    reply: { text: DID_YOU_MEAN, options: ['Let the row of products scroll by itself', 'Make a video banner'] },
  },
  {
    about: '(?:need|have to (?:have|buy|own)|without) (?:an? )?(?:mac|apple computer|macbook|imac)',
    reply: {
      text: 'No Mac is needed: your app is built on computers in the cloud, for iPhone as for Android.',
      options: ['What do I need before my first build?', 'How do I publish my app?'],
    },
  },
  {
    about:
      '(?:apple(?! pay)|google(?! pay)|app stores?|play store)\\b.* (?:costs?|charges?|fees?|price|expensive|money)|(?:pay|costs?|charges?|fees?) .*\\b(?:publish|launch|apple(?! pay)|google(?! pay)|app stores?|play store)',
    reply: {
      text: 'Apple asks for 99 US dollars a year for a developer account, Google for 25 US dollars once. You pay both of them yourself, not through Tessaly.',
      options: ['How do I publish my app?'],
    },
  },
  {
    about:
      "(?:who|which customers) (?:gets?|receives?|sees?) .*(?:push|notifications?|messages?)|(?:why|customers) .*(?:don't|do not|doesn't|not|never) .*(?:get|receive|see) .*(?:push|notifications?|messages?)",
    reply: {
      text: 'Everybody who has your app and allowed it to send notifications. Phones ask for that once, and each shopper can change it in the phone’s settings. The card “Sent pushes” says how many a push has reached.',
      options: ['Open Push Notification', 'How do push notifications work?'],
    },
  },
  {
    about:
      '(?:how many|know (?:if|whether)|is|are|does|do) (?:\\p{L}+ )?(?:people|customers|anybody|anyone|users) .*(?:using|use|install(?:ed)?|downloaded|have) (?:the|my|our|it)(?: app)?|(?:how many|number of) (?:downloads|installs|installations)',
    reply: {
      text: 'Apple and Google count the downloads: look into App Store Connect and the Google Play Console. How many phones a push reaches stands on the Push Notification tab.',
      options: ['Open Push Notification'],
    },
  },
  {
    about:
      '(?:preview|phone here) .*(?:different|other|not the same|differs?)|(?:my|own) phone .*(?:old|different|not (?:change|update)|still)|(?:old|different) .*on my (?:own )?phone',
    reply: {
      text: 'The preview shows your design as it is now. Your own phone shows what was last sent to customers: an update brings it the new design.',
      options: ['What will my next update change?'],
    },
  },
  {
    about: "(?:what(?:'s| is)|why|need) (?:an? |the )?test (?:build|version)s?(?: for)?",
    reply: {
      text: 'It is your app as customers will get it, for you and your testers alone. So you find what is wrong before anybody else does.',
      options: ['How do my testers install the app?', 'Open Testing'],
    },
  },
  {
    about: 'app icon|icon of (?:the|my|our) app',
    reply: {
      text: 'The App details tab has its place. Drop a square picture there, at least 1024 pixels wide.',
      options: ['Open App details'],
    },
  },
  {
    about:
      '(?:screenshots?|pictures|images) (?:for|in) (?:the )?(?:app ?store|play store|google play|stores?|listing)|store listing',
    reply: {
      text: 'The Screenshots tab makes them from your own app, in the sizes that both stores want.',
      options: ['Open Screenshots'],
    },
  },
  {
    about: "(?:not|isn't|never) .*(?:in|on) the (?:app |play )?stores?(?: yet)?",
    reply: { text: 'I can look how far it is.', options: ['Is my app live yet?', 'Is my app ready for the store?'] },
  },
  {
    about:
      'where (?:is )?(?:their|his|her|an?) (?:order|parcel|delivery)(?: is)?|track(?:ing)? (?:their|an?|the)? ?(?:orders?|parcels?)',
    reply: {
      text: 'Yes: shoppers who are signed in find their orders in the app, with how far each one is. A strip above the bottom bar can show the latest one all the time.',
      options: ['Show the latest order above the bottom bar', 'Show me the orders page'],
    },
  },
  {
    about: '(?:save|keep|remember) (?:things|products|something|what|stuff)\\b.*(?:later|like)|for later',
    reply: {
      text: 'That is the wishlist: a tap on the heart keeps a product there.',
      options: ['Show the wishlist tab again', 'Put the wishlist icon in the header'],
    },
  },
  {
    about: '(?:remind|message|write to) .*(?:cart|basket|left|forgot)|(?:leave|left|forget|forgot) .*(?:cart|basket)',
    reply: {
      text: 'Yes. The card “Abandoned carts” on the Push Notification tab sends reminders by itself, once you turn them on there.',
      options: ['Open Push Notification', 'Who left items in their cart?'],
    },
  },
  {
    about:
      'go(?:es|ing)? with (?:it|that|them)|(?:other|more) (?:products|things) (?:they|that|to|which)|bought together|complete the look',
    reply: {
      text: 'The product page shows related products at its end, and the cart has suggestions. Both come from what your shop says belongs together.',
      options: [
        'Show the related products on the product page',
        'Call the suggestions in the cart "Complete the look"',
      ],
    },
  },
  {
    about: '(?:blurry|blurred|pixelated|fuzzy|unsharp|not sharp)',
    reply: {
      text: 'Then the picture is too small for its place. Send me a larger one: a logo needs about 600 × 200 pixels, a banner 1200 × 600.',
      options: ['Here is my logo', 'Use it as a banner'],
    },
  },
  {
    about: 'size (?:guide|chart|table)',
    reply: {
      text: 'Put it into the product’s description in your shop, and it stands on the product page. As a question with its answer it can stand on the home page too.',
      options: ['Answer a question that customers ask'],
    },
  },
  {
    about: '(?:rate|review|rating of|reviews? (?:of|for)) (?:the|my|our) app|ask .*(?:app )?(?:review|rating)s?',
    reply: {
      text: 'A push can ask for it, with a link to your app in the store. It brings most a few days after an order.',
      options: ['Open Push Notification'],
    },
  },
  {
    about:
      'welcome (?:e-?mail|mail)|e-?mails? (?:to|for) (?!me)\\p{L}+|(?:write|send) (?:an?|the) (?:\\p{L}+ )?(?:e-?mail|mail)',
    reply: {
      text: 'The card “Email customers” on the Push Notification tab writes and sends it: say there what it is about, and press “Write with AI”.',
      options: ['Open Push Notification'],
    },
  },
  {
    about:
      '(?:two|three|several|more|many|different) banners|different pictures? (?:for|on|each|every)|(?:banner|picture)s? (?:for|on) (?:different|each|every) days?',
    reply: {
      text: 'A banner stays until you change it. Several of them can take turns in one place: add them in the Designer.',
      options: ['Make a poster for the sale', 'Use it as a banner'],
    },
  },
  {
    about: 'what (?:would|should) (?:you|i) (?:change|improve|do)(?: first| next)?',
    reply: {
      text: 'First what hurts how your app reads or works, then its looks.',
      options: ['Check my design for problems', 'Make my app look premium'],
    },
  },
  {
    about:
      '(?:returns?|refund|shipping|delivery) (?:policy|page|conditions|terms)|terms and conditions|imprint|impressum|about(?:-| )us page|page about us',
    reply: {
      text: 'The app has a page about your shop and one to contact you. Others stay on your website, and a button can open them: write “A button “Returns” that opens” and the web address.',
      options: ['Answer a question that customers ask', 'Add a contact button'],
    },
  },
  {
    about: "(?:sale|reduced|discounted) (?:products|items|things|stuff)|(?:products?|things|what is|what's) on sale",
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
      '(?:collection|products?|things|mugs?|stuff) (?:(?:has|have|is|are|just) )?(?:arrived|here|in stock)|push: .+|push .*\\b(?:at \\d|tomorrow|tonight|on (?:mon|tues|wednes|thurs|fri|satur|sun)day)|schedule .*(?:push|message|notification)',
    reply: {
      text: 'A message to their phones is yours to send, now or at a time that you choose: the Push Notification tab has a card for it. On the home page I can show what is new.',
      options: ['Open Push Notification', 'Show my newest products in a row to swipe'],
    },
  },
  {
    about:
      'our story|about us|about (?:our|the|my) (?:atelier|studio|workshop|company|brand|family|farm|caf[eé])|who we are|family business|introduce (?:us|ourselves)',
    reply: { text: WHICH_WAY, options: ['Say in a few words who we are', 'Add a strip with facts about my shop'] },
  },
  {
    about: 'wrong (?:text|words?|name|date)|typo|misspelled|spelling|should (?:say|read) .*not',
    reply: {
      text: 'Write it like this: Change the text "Just arrived" to "New in". What stands in a picture is part of it: for that I need a new one.',
    },
  },
  {
    about: '(?:banner|picture)s? .*(?:links?|leads?|opens?)',
    reply: { text: 'Where a banner leads is chosen in the Designer: press the banner on the phone there.' },
  },
  {
    about: 'send it(?: out)?|(?<!ready to )go(?:es)? live|put it live',
    reply: {
      text: 'To the phones of your customers? I show you first what changes, and ask.',
      options: ['Send the update', 'How do I publish my app?'],
    },
  },
  {
    about:
      'download|ready (?:for (?:the |my )?(?:sell(?:ing)?|sale|stores?|app store|google|apple|customers)|to (?:launch|go|publish|send))',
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
      '(?:tell|inform|reach|write to|message) .*(?:about|that) .*sale|(?:banner|poster).* sale|sale.* (?:banner|poster)',
    reply: {
      text: 'There are several ways to tell your shoppers:',
      options: ['Make a poster for the sale', 'Write a push for my weekend sale', 'Add a countdown'],
    },
  },
  {
    about:
      "who (?:can |else )*sees? (?:my|the) (?:design|changes|work)|(?:customers|people|anybody|anyone|others) (?:already )?(?:see|notice|get) (?:it|this|that|my changes|.*when i (?:change|try|play))|don't send|(?:goes|go|send|sent) (?:out )?(?:to (?:my |the )?customers )?(?:before|without|until) (?:i|my|asking)|live (?:right away|immediately|at once)|(?:afraid|scared|worried) .*(?:break|wrong|mess)|can i break|(?:get|bring|have) (?:it|them|that|everything) back|what if i (?:don't|do not) like",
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
      'difference between (?:an? )?(?:update|build|publish).*|(?:update|build) or (?:an? )?(?:update|build)|what happens (?:when|if) i (?:press |click |tap )?(?:publish|build|update|send)|what (?:is|does) (?:mean )?(?:an? |the )?(?:push )?(?:build|update|ota)(?: mean| do)?',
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
      '(?:on|onto|in|for) (?:a|an|my|my own|the|our) (?:real |own )?(?:iphone|ipad|android|phone|handy|mobile|tablet)|what (?:my |our |the )?customers see|how it looks on',
    reply: {
      text: 'The phone beside this chat shows your app as it is now, and you can choose other devices above it. For your own phone the app is built first, and comes to you as a test version.',
      options: ['Open Testing', 'Build my app'],
    },
  },
  {
    about:
      '(?:my )?(?:colleague|team|partner|wife|husband|employee|assistant|developer|sister|brother|two people|several people|both of us)s? (?:can |could )?(?:also |too )?(?:work|help|edit|use|join|log ?in|access)|(?:invite|share) .*(?:colleague|team|somebody|someone|access)',
    reply: {
      text: 'Invite them on the Store settings tab. They need a Tessaly account of their own.',
      options: OPEN_STORE_SETTINGS,
    },
  },
  {
    about: 'privacy(?: policy)?|gdpr|legal',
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
    about:
      '(?:is|are|too|so|very|runs?|gets?|loads?|feels?) (?:\\p{L}+ )?slow(?:ly)?|slow to|(?:load|run|open)s? faster|(?:app|shop|store) faster|loads? forever|takes? (?:so long|forever|ages)',
    reply: {
      text: 'A page with many sections and videos takes longer. I can look your design over for what holds it up.',
      options: ['Check my design for problems', 'How is my app designed right now?'],
    },
  },
  {
    about:
      "did you (?:change|do)|(?:don't|do not|can't|cannot) see (?:any |a |the |an )*(?:difference|change)|what did (?:i|you) (?:just )?(?:do|change)|nothing (?:changed|happened)",
    reply: {
      text: 'The green line under a reply names what I changed, and the phone shows it. The clock above the phone lists every step.',
      options: ['Undo it', 'How is my app designed right now?'],
    },
  },
  {
    about:
      "(?:white on white|black on black|same colou?r as (?:the|its) (?:page|background|ground))|can(?:not|'t) see anything|(?:something|anything|what) (?:is |looks )?(?:wrong|broken|off|weird|strange)|looks? (?:weird|strange|wrong|broken|off)",
    reply: {
      text: 'I can look for it, on every page.',
      options: ['Check my design for problems', 'Check every page of my app', 'Undo it'],
    },
  },
  {
    about:
      '(?:from|of|like|had|to) (?:yesterday|last week)|(?:older|earlier|previous) (?:one|version|design)|old (?:one|design|look)',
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
      'guest (?:checkout|order)|(?:without|need) (?:an )?account|currency|in (?:euros?|dollars?|pounds?|francs?)|swiss francs|alphabetical(?:ly)?',
    reply: { text: 'That is set up in your shop. Change it there, and the app follows.' },
  },
]

/**
 * Made once, when the module loads, from the whole table. It has to stand below `QUESTIONS`, as a
 * constant can't be read before its own line has run. A new question needs only a row in the
 * table, at a place where no broader pattern above it takes its words first.
 */
export const answerTo = rowFor(QUESTIONS)
