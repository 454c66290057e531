import type { AnswersByQuestion } from './answer'

/** Answers about building, testing, publishing and updating the app. */
export const releaseAnswers: AnswersByQuestion = {
  'How long does a build take?': {
    text: 'Mostly less than half an hour. Your app is built online: go on working meanwhile, or close the program. The bell at the top and the Build tab tell how it went.',
    options: ['Open Build'],
  },
  'How long do Apple and Google take?': {
    text: 'People there look at each new version first, mostly for a few hours to a few days. The Publish tab shows when they are done, and they write you an e-mail.',
    options: ['Is my app live yet?', 'How do I publish my app?'],
  },
  'What is a privacy policy for?': {
    text: 'It is a page of your website that says what you do with people’s data, and Apple and Google ask for its address. Whoever advises you on the law has a text for it, and knows what else your shop needs.',
    options: ['What do I need for Apple and Google?'],
  },
  'What do I tell Apple about encryption?': {
    text: 'Your app has only the usual encryption of the web. Press “Fix” beside the build on the Testing tab, and Apple has its answer.',
    options: ['Open Testing'],
  },
  'What do I need for Apple and Google?': {
    text: 'A developer account of your own at each store that you want to be in, also as a private person. Sign up on their websites, with your card and your papers at hand; both want the address of your privacy policy too.',
    options: ['What do Apple and Google charge?', 'How do I publish my app?'],
  },
  'How do I make the pictures for the stores?': {
    text: 'The Screenshots tab makes them, from the pages of your own app. Apple wants iPad pictures too if your app fills the whole screen of an iPad: that stands on the App details tab.',
    options: ['Open Screenshots', 'Open App details'],
  },
  'Can I take an update back?': {
    text: 'What was sent is on the phones, and the next update replaces it: bring the earlier design back from the Backup tab, and send that.',
    options: ['Open Backup', 'What will my next update change?'],
  },
  'What is the difference between an update and a build?': {
    text: 'An update brings a new design, with its pictures and texts, to the phones that have your app, within minutes. A build makes the app itself, and Apple and Google look at it first: only a new name, icon or launch screen needs one.',
    options: ['What will my next update change?', 'What needs a new build?'],
  },
  'Which size must the app icon be?': {
    text: '1024 × 1024 pixels, as a PNG and without see-through parts. You send it on the App details tab.',
    options: ['Open App details'],
  },
  'Can I send only some of the changes?': {
    text: 'The Push OTA tab lists each change, with how it was before and how it is now. “Revert” puts one back before you send the others.',
    options: ['Open Push OTA', 'What will my next update change?'],
  },
  'Who gets my update?': {
    text: 'Everybody who has your app, the next time they open it. It is ready a few minutes after you have sent it, and you can send one as often as you like.',
    options: ['What will my next update change?'],
  },
  'Can I publish in one store alone?': {
    text: 'One store is enough, and the other can follow whenever you like. Google Play mostly goes quicker, and its account costs less; if most of your customers have iPhones, begin with Apple.',
    options: ['Build the Android app', 'Build the iPhone app'],
  },
  'What happens if a store refuses my app?': {
    text: 'Nothing is lost: your customers keep the version that they have. The Publish tab shows the reason and what to do next, and you can answer their message in App Store Connect or in the Google Play Console.',
    options: ['Why was my app rejected?', 'Is my app live yet?'],
  },
  'Why does nobody find my app in the store?': {
    text: 'Look for its whole name: once an app is live, the search of a store can take a day or two to know it. In which countries it is there, you choose in App Store Connect and in the Google Play Console.',
    options: ['Is my app live yet?'],
  },
  'Does it run on iPhone and Android?': {
    text: 'It runs on iPhones and iPads, and on phones and tablets that have Google Play. For everything else there is your website.',
    options: ['Build the Android app', 'Build the iPhone app'],
  },
  'What do I write for the store page?': {
    text: 'You write the name, the description and the keywords in App Store Connect and in the Google Play Console, and choose the category there: “Shopping” fits most shops. The Screenshots tab makes the pictures.',
    options: ['Open Screenshots'],
  },
  'What shall I write about the new version?': {
    text: 'A short line on what is better, such as “New colours, and your orders on one page”. It goes into “Release notes” when you send a build on the Publish tab.',
    options: ['Open Publish'],
  },
  'Can I choose the day when it appears?': {
    text: 'An approved app appears by itself, mostly within hours. For a certain day send it a week or two ahead, and choose at Apple and Google that you release it yourself.',
    options: ['How long do Apple and Google take?'],
  },
  'Can I take the app out of the stores?': {
    text: 'Yes, in App Store Connect and in the Google Play Console. Who has the app keeps it.',
    options: ['Can I switch the shop off for a while?'],
  },
  'What is an Expo account?': {
    text: 'Expo is the service that builds your app, some builds a month for free. Make an account and an access token on its website, and connect them under “Expo build account” in Store settings.',
    options: ['Open Store settings', 'How many builds do I have left?'],
  },
  'How many builds do I have left?': {
    text: 'The Build tab shows what is left this month: your plan at Expo decides how many there are. Updates of your design need none.',
    options: ['Open Build'],
  },
  'Can I install the app without a store?': {
    text: 'As a tester, yes: testers have the app by invitation, before all others or in place of them. Once it is published, everybody finds it in the stores.',
    options: ['Open Testing', 'How do I publish my app?'],
  },
  'Can I stop a build?': {
    text: 'The Build tab has “Cancel” beside each build that is under way. Finished ones stay in the list.',
    options: ['Open Build'],
  },
  'What is the test with twelve people?': {
    text: 'Google asks it of personal accounts that were made after 13 November 2023: twelve people try the app in a closed test for 14 days. Nobody else has to test it first.',
    options: ['Open Testing'],
  },
  'Is the app mine?': {
    text: 'It is yours: it stands in the stores under your own accounts at Apple and Google, with your name. Should you sell your shop, they can move the app to its new owner.',
    options: ['What do I need for Apple and Google?'],
  },
  'Why has the test version expired?': {
    text: 'Apple lets a test version run for 90 days. Make a new build, and your testers can go on with that one.',
    options: ['Build the iPhone app'],
  },
  'Why did my tester get no invitation?': {
    text: 'Apple’s mail often lies in the spam folder. The Testing tab shows whom you have added, and with which address. On Android there is no mail: you send them the link to join yourself.',
    options: ['Open Testing'],
  },
  'Do I need a Mac or an iPhone?': {
    text: 'Any computer will do, with Windows, macOS or Linux. Your app is built online and your design is kept in your Tessaly account: sign in on another computer, and go on where you were.',
    options: ['What do I need for Apple and Google?'],
  },
  'Does Apple allow what I sell?': {
    text: 'What most shops sell is fine. For alcohol, tobacco, medicine, CBD or weapons there are limits: look into the rules of the App Store and of Google Play before you send it.',
    options: ['What do I need for Apple and Google?'],
  },
  'Why does my build not start?': {
    text: 'The Build tab says what is missing, or how far it is. A second one starts when the first is done.',
    options: ['Is my app ready to build?', 'Open Build'],
  },
  'Can I download the Android file?': {
    text: 'Yes. A finished Android build has “Install” or “Download” beside it on the Build tab.',
    options: ['Open Build'],
  },
  'Which setup steps are missing?': {
    text: 'The Publish tab lists them under “Store setup”, each with what to do. They are needed once, before that store takes your app.',
    options: ['Open Publish', 'Is my app ready for the store?'],
  },
  'Did my update work?': {
    text: 'The Push OTA tab lists it under “Sent updates”. Once it says “Published”, a phone takes it when the app starts: close it there, and open it again.',
    options: ['Open Push OTA'],
  },
}
