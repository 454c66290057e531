import { type Answers, byWords } from './answer'

/** Building, testing, publishing and updating the app. */
export const releaseAnswers: Answers = {
  'How long does a build take?': byWords([
    /\b(?:computer|laptop|closed?|program|lost|window|leave|stay|wait here|turn off)\b/i,
    {
      text: 'Your app is built online: close the program or the computer meanwhile, if you like. The Build tab tells later how it went.',
      options: ['Open Build'],
    },
  ])({
    text: 'A build mostly takes less than half an hour. You can go on working meanwhile, and the Build tab shows how far it is.',
    options: ['Open Build'],
  }),
  'How do I hear that a build is done?': {
    text: 'The bell at the top tells you, and the Build tab shows how far it is. You need not wait here.',
    options: ['Open Build'],
  },
  'What do I do after a build?': {
    text: 'Try it on your own phone first: the Testing tab brings it there. Then the Publish tab sends it to the App Store and Google Play.',
    options: ['Open Testing', 'Open Publish'],
  },
  'What does “in review” mean?': {
    text: 'People at Apple or Google look at your app before they let it into their store. You have nothing to do until they answer.',
    options: ['How long do Apple and Google take?', 'Is my app live yet?'],
  },
  'How do I hear that my app is approved?': {
    text: 'The Publish tab shows it, and Apple and Google write an e-mail to whoever has the account.',
    options: ['Is my app live yet?'],
  },
  'How long do Apple and Google take?': byWords([
    /\b(?:hurry|faster|express|quicker|speed)\b/i,
    {
      text: 'Nobody but Apple and Google can: they mostly take a few hours to a few days. Should it be a week, write to them in App Store Connect or in the Google Play Console.',
      options: ['Is my app live yet?'],
    },
  ])({
    text: 'Mostly a few hours to a few days, at Apple as at Google. Before a big day, send it a week or two ahead.',
    options: ['Is my app live yet?', 'How do I publish my app?'],
  }),
  'What do I do after publishing?': {
    text: 'Tell your customers: the link to your app in the stores belongs on your website, into your e-mails and beside your till. A discount that only the app has gives them a reason to install it.',
    options: ['How do customers get the app?', 'Set up a 10% welcome discount', 'Can I have a QR code for my app?'],
  },
  'What is a privacy policy for?': byWords(
    [
      /\b(?:write|make|create|draft)\b/i,
      {
        text: 'I can’t, as it says what your shop does with people’s data. Whoever advises you on the law has a text for it; put it on your website.',
        options: ['What do I need for Apple and Google?'],
      },
    ],
    [
      /\b(?:need|must|have to)\b/i,
      {
        text: 'Yes. Apple and Google ask for its web address. It is a page of your website that says what you do with people’s data; whoever advises you on the law has a text for it.',
        options: ['What do I need for Apple and Google?'],
      },
    ],
  )({
    text: 'Apple and Google ask for its web address. It is a page of your website that says what you do with people’s data; whoever advises you on the law has a text for it.',
    options: ['What do I need for Apple and Google?'],
  }),
  'What is a D-U-N-S number?': {
    text: 'It is how Apple and Google know a company. It costs nothing, but can take some days; Apple’s website asks for it when you make the account. Private persons need none.',
    options: ['What do I need for Apple and Google?'],
  },
  'What do I tell Apple about encryption?': {
    text: 'Your app has only the usual encryption of the web. Press “Fix” beside the build on the Testing tab, and Apple has its answer.',
    options: ['Open Testing'],
  },
  'What do I do with a mail from Apple?': {
    text: 'Mostly it says that a build was checked or refused, or that an agreement waits for you. The Publish tab shows the same, with what to do next.',
    options: ['Open Publish', 'Is my app live yet?'],
  },
  'What do I need for Apple and Google?': byWords(
    [
      /^(?!.*\b(?:what|which)\b).*\b(?:company|private person|business)\b/i,
      {
        text: 'No. Apple and Google have accounts for private persons too; your app then stands in the stores under your own name.',
        options: ['What is a D-U-N-S number?', 'What is the test with twelve people?'],
      },
    ],
    [
      /\b(?:program|photoshop|designer|code|coding|developer(?! account)|technical|hard|difficult)\b(?!.*\baccount)/i,
      {
        text: 'You need to know nothing of it. You say here what you want, or change it by hand with “Designer”. Building the app and sending it to the stores takes a few presses.',
        options: ['What can you do?', 'How do I publish my app?'],
      },
    ],
  )({
    text: 'A developer account at each store that you want to be in: Apple asks 99 US dollars a year for it, Google 25 once. Both want to know who you are, and the web address of your privacy policy. I take you through it.',
    options: ['How do I publish my app?', 'What do I need before my first build?'],
  }),
  'How do I get a developer account?': {
    text: 'On their own websites: Apple’s is called the Apple Developer Program, Google’s the Google Play Console. Sign up there yourself, and have your card and your papers at hand. It can take some days until they have looked at them.',
    options: ['What do I need for Apple and Google?', 'How do I publish my app?'],
  },
  'How do I make the pictures for the stores?': {
    text: 'The Screenshots tab makes them, from the pages of your own app.',
    options: ['Open Screenshots'],
  },
  'Can I take an update back?': {
    text: 'What was sent is on the phones, and the next update replaces it: bring the earlier design back from the Backup tab, and send that.',
    options: ['Open Backup', 'What will my next update change?'],
  },
  'What is the difference between an update and a build?': byWords([
    /^\W*(?:do|must|should|will) i\b.*\b(?:banner|colou?rs?|texts?|pictures?|photos?|fonts?|prices?|design)\b/i,
    {
      text: 'No. A new design, with its pictures and texts, goes to the phones as an update, within minutes.',
      options: ['What will my next update change?', 'What needs a new build?'],
    },
  ])({
    text: 'A build makes the app itself: it goes to the App Store and Google Play, which look at it first. An update brings a new design to phones that have the app, within minutes. Nothing of both begins before you say yes.',
    options: ['How do I publish my app?', 'What will my next update change?'],
  }),
  'Which size must the app icon be?': {
    text: '1024 × 1024 pixels, as a PNG and without see-through parts. You send it on the App details tab.',
    options: ['Open App details'],
  },
  'Why don’t I see the update on my phone?': {
    text: 'An update comes when the app starts: close it on your phone, and open it again. The Push OTA tab says whether it has been sent.',
    options: ['Open Push OTA', 'What will my next update change?'],
  },
  'Can I change the app after it is published?': {
    text: 'A new design, with its pictures and texts, goes to the phones as an update whenever you like. Only a new name, icon or launch screen needs a new build.',
    options: ['What will my next update change?', 'What needs a new build?'],
  },
  'How often can I update my app?': byWords([
    /\b(?:have to|must|need to)\b/i,
    {
      text: 'No. One update brings all that you changed since the last one, so send it when you are happy.',
      options: ['What will my next update change?'],
    },
  ])({
    text: 'As often as you like: an update reaches the phones within minutes. Builds take longer, as the stores look at each of them.',
    options: ['What will my next update change?', 'How many builds do I have left?'],
  }),
  'Can I send only some of the changes?': {
    text: 'An update brings the whole design as it is. “Revert” beside a change on the Push OTA tab puts that one back before you send the rest.',
    options: ['What will my next update change?'],
  },
  'Does Apple look at my updates?': {
    text: 'Apple and Google look at builds only: an update of your design reaches the phones within minutes.',
    options: ['What will my next update change?'],
  },
  'How long does an update take?': {
    text: 'A few minutes. Then each phone gets it the next time the app is opened.',
    options: ['What will my next update change?'],
  },
  'Who gets my update?': {
    text: 'Everybody who has your app, the next time they open it.',
    options: ['What will my next update change?'],
  },
  'Do people have to update the app themselves?': {
    text: 'There is nothing that they must do: a new design comes by itself the next time they open the app. A new version comes from the store, as with every app on their phone.',
    options: ['What is the difference between an update and a build?'],
  },
  'Can I publish in one store alone?': {
    text: 'Yes. Build the app for those phones alone, and send it to that store. The other can follow whenever you like.',
    options: ['Build the Android app', 'Build the iPhone app'],
  },
  'What happens if a store refuses my app?': {
    text: 'Nothing is lost. The Publish tab shows the reason, I help you put it right, and you send a new build. Until then your customers keep the version that they have.',
    options: ['How long do Apple and Google take?', 'Is my app ready for the store?'],
  },
  'Can you publish it for me?': {
    text: 'Most of it: I build the app and send it to the stores after your yes. The accounts at Apple and Google, and what you sign there, stay yours.',
    options: ['How do I publish my app?', 'What do I need for Apple and Google?'],
  },
  'Why does nobody find my app in the store?': {
    text: 'Once an app is live, it can take a day or two until the search of a store knows it. Look for its whole name then. I can see whether it is live.',
    options: ['Is my app live yet?', 'In which countries can people get it?'],
  },
  'Can I have a second app?': {
    text: 'Each online shop has one app. For a second one add the other shop: press the name at the top of this window.',
    options: ['Add my store', 'How do I choose another store?'],
  },
  'Does the app run on a TV or a watch?': {
    text: 'No, it is made for phones and tablets. On a computer your website does the same.',
  },
  'Can it be in other app stores?': {
    text: 'Tessaly sends your app to the App Store and to Google Play, and to no others. Most Android phones have Google Play.',
    options: ['How do I publish my app?'],
  },
  'Does it run on iPhone and Android?': byWords([
    /\b(?:ipads?|tablets?)\b/i,
    {
      text: 'Yes, tablets run it too. Whether it fills the whole screen of an iPad stands on the App details tab.',
      options: ['Open App details'],
    },
  ])({
    text: 'It runs on both. iPhones and Android phones each get a build of their own, with the same design.',
    options: ['Build the Android app', 'Build the iPhone app'],
  }),
  'What do I write for the store page?': byWords(
    [
      /\bkeywords?\b/i,
      {
        text: 'The words with which people look for what you sell, and for whom it is. Apple takes 100 characters, with commas between them; Google reads your description instead.',
      },
    ],
    [
      /\bgraphic\b/i,
      {
        text: 'That is a picture of 1024 × 500 pixels, which Google Play shows with your app. You upload it in the Google Play Console.',
      },
    ],
    [
      /\bcategor/i,
      { text: '“Shopping” fits most shops. You choose it in App Store Connect and in the Google Play Console.' },
    ],
    [
      /\b(?:how old|age|children)\b/i,
      {
        text: 'Apple and Google ask you a few questions about what you sell, and work out the age from your answers.',
      },
    ],
    [
      /\b(?:support|privacy)\b/i,
      {
        text: 'Both stores ask for web addresses: your privacy policy, and a page where people reach you. Pages of your website will do.',
      },
    ],
  )({
    text: 'The name, the description and the keywords are written in App Store Connect and in the Google Play Console. The Screenshots tab makes the pictures for both.',
    options: ['Open Screenshots'],
  }),
  'Who decides the version number?': {
    text: 'Each build gets the next one by itself. Your customers only see it in the stores.',
    options: ['Is my app live yet?'],
  },
  'What shall I write about the new version?': {
    text: 'A short line on what is better, such as “New colours, and your orders on one page”. It goes into “Release notes” when you send a build on the Publish tab.',
    options: ['Open Publish'],
  },
  'Can I choose the day when it appears?': {
    text: 'Yes. Send it early, and choose at Apple and Google that you release it yourself: then an approved app waits for your day.',
    options: ['How long do Apple and Google take?'],
  },
  'Can Apple or Google remove my app?': {
    text: 'Yes, when it breaks their rules, or when Apple’s yearly fee is not paid. They write to you first, so watch the mail of those accounts.',
    options: ['What do Apple and Google charge?'],
  },
  'How do I delete the app from a phone?': {
    text: 'As any app: hold its icon, and choose to remove it. Your shop and your design stay as they are.',
  },
  'Can I take the app out of the stores?': {
    text: 'Yes, in App Store Connect and in the Google Play Console. Who has the app keeps it.',
    options: ['Can I switch the shop off for a while?'],
  },
  'Can somebody else have the Apple account?': {
    text: 'Better make it your own: the app belongs to whoever has the account, and stands in the stores under their name. Others can be invited to it.',
    options: ['What do I need for Apple and Google?'],
  },
  'Can I keep the app for some people alone?': {
    text: 'In the stores everybody finds it. For a few people alone you can leave it with testers, whom you invite on the Testing tab.',
    options: ['Open Testing'],
  },
  'In which countries can people get it?': {
    text: 'You choose the countries in App Store Connect and in the Google Play Console.',
    options: ['How do customers get the app?'],
  },
  'What is an Expo account?': {
    text: 'Expo is the service that builds your app. The account is your own: make one on Expo’s website, and connect it once under “Expo build account” in Store settings.',
    options: ['Open Store settings'],
  },
  'How many builds do I have left?': {
    text: 'The Build tab shows what is left this month. Builds run on your own Expo account, and its plan decides how many there are.',
    options: ['Open Build'],
  },
  'Can I install the app without a store?': {
    text: 'As a tester, yes: on an iPhone TestFlight brings it before it is in the App Store, on Android the link to join does. The Testing tab has both.',
    options: ['Open Testing'],
  },
  'Can I stop a build?': byWords([
    /\b(?:delete|remove|get rid)\b/i,
    {
      text: 'Finished builds stay in the list. One that is under way has “Cancel” beside it.',
      options: ['Open Build'],
    },
  ])({
    text: 'Yes. The Build tab has “Cancel” beside each build that is under way.',
    options: ['Open Build'],
  }),
  'What is the test with twelve people?': {
    text: 'Google asks it of personal accounts that were made after 13 November 2023: twelve people try the app for 14 days. Company accounts need no such test.',
    options: ['Open Testing'],
  },
  'What login do I give to Apple?': {
    text: 'One that works without an e-mail: turn on the test login, and write its address and code into the review notes in App Store Connect.',
    options: ['Turn the test login on'],
  },
  'What came of my last update?': {
    text: 'The Push OTA tab lists each update that was sent, and how far it is. Customers have it when they next open the app.',
    options: ['Open Push OTA'],
  },
  'Is your name in my app?': {
    text: 'In the stores the app stands under your own name, as it is published with your own accounts. Inside it shows your shop.',
    options: ['Is the app mine?'],
  },
  'What happens when the signing expires?': {
    text: 'Your customers notice nothing: the apps on their phones go on working. Only the next iPhone build needs a new one, and that takes a minute.',
    options: ['Set up iPhone signing'],
  },
  'Is the app mine?': {
    text: 'It is yours: it stands in the stores under your own accounts at Apple and Google, with your name.',
    options: ['What do I need for Apple and Google?'],
  },
  'Why has the test version expired?': {
    text: 'Apple lets a test version run for 90 days. Make a new build, and your testers can go on with that one.',
    options: ['Build the iPhone app'],
  },
  'How do I remove a tester?': {
    text: 'Press “Remove” beside their address on the Testing tab. They then get no new builds.',
    options: ['Open Testing'],
  },
  'Why did my tester get no invitation?': {
    text: 'Apple’s mail often lies in the spam folder. The Testing tab shows whom you have added, and with which address. On Android there is no mail: send them the link to join that stands there.',
    options: ['Open Testing'],
  },
  'What is the difference between testing and publishing?': {
    text: 'Testers get the app by invitation, before all others. Once it is published, everybody finds it in the stores.',
    options: ['Open Testing', 'How do I publish my app?'],
  },
  'How many testers can I have?': {
    text: 'More than you need: Apple allows 10,000, and Google’s internal test 100.',
    options: ['Open Testing'],
  },
  'Where do I read what testers say?': {
    text: 'In App Store Connect under “TestFlight”, and in the Google Play Console. The quickest way is to ask them yourself.',
    options: ['Open Testing'],
  },
  'Do testers get each new build?': {
    text: 'Yes, with one exception: outside groups on an iPhone get a build when you give it to them on the Testing tab. All others have it once Apple or Google has taken it.',
    options: ['Open Testing'],
  },
  'Do testers need TestFlight?': {
    text: 'On an iPhone testers need it: it is Apple’s free app for trying others, and comes from the App Store. On Android the link to join on the Testing tab is enough.',
    options: ['Open Testing'],
  },
  'Do I need a Mac or an iPhone?': {
    text: 'Any computer will do, as your app is built online. You can look at it here without a phone.',
    options: ['What do I need for Apple and Google?'],
  },
  'What happens after Apple or Google has said yes?': {
    text: 'Your app appears in the store by itself, mostly within hours. Only if you chose to release it yourself, press “Release” in App Store Connect or in the Google Play Console.',
    options: ['Is my app live yet?', 'What do I do after publishing?'],
  },
  'What could I post about my app?': {
    text: 'How about: “Our shop now fits into your pocket. Get our app in the App Store and on Google Play.” Put the link to it below.',
    options: ['Is my app live yet?', 'How do customers get the app?'],
  },
  'Can I do without the Apple account?': {
    text: 'Then there is no app for iPhones. An Android app alone is possible: Google’s account costs 25 US dollars, once.',
    options: ['Build the Android app'],
  },
  'When do people see the new name or icon?': {
    text: 'With your next build, once it is in the stores: both lie inside the app itself.',
    options: ['What needs a new build?'],
  },
  'How long may the name of the app be?': {
    text: 'Up to 30 letters, and several words are fine. Below the icon on a phone there is room for about 12.',
    options: ['Open App details'],
  },
  'What exactly is in my next update?': {
    text: 'The Push OTA tab lists each change, with how it was before and how it is now.',
    options: ['Open Push OTA'],
  },
  'Does Apple allow what I sell?': {
    text: 'What most shops sell is fine. For alcohol, tobacco, medicine, CBD or weapons there are limits: look into the rules of the App Store and of Google Play before you send it.',
    options: ['What do I need for Apple and Google?'],
  },
  'Does it run on a Huawei?': {
    text: 'On those that have Google Play. Newer ones don’t: there your website does the same.',
    options: ['Can it be in other app stores?'],
  },
  'What if somebody can’t find or install the app?': {
    text: 'Let them look for its whole name, in the App Store on an iPhone and in Google Play on other phones. Very old phones may not take it; your website does the same there.',
    options: ['Is my app live yet?', 'Does it run on a Huawei?'],
  },
  'Where is the link to my app?': {
    text: 'Open your app’s page in the App Store or in Google Play, and press “Share” there: that copies its link.',
    options: ['Is my app live yet?', 'Can I have a QR code for my app?'],
  },
  'What does Expo cost?': {
    text: 'Expo has a free plan with some builds each month, and larger ones for money. You pay Expo, and not Tessaly.',
    options: ['How many builds do I have left?'],
  },
  'Where do I put my Expo token?': {
    text: 'Into the card “Expo build account” on the Store settings tab, with the names of your account and your project. You make the token on Expo’s website, under “Access tokens”.',
    options: ['Open Store settings'],
  },
  'Why does my build not start?': {
    text: 'The Build tab says what is missing, or how far it is. A second one starts when the first is done.',
    options: ['Is my app ready to build?', 'Open Build'],
  },
  'Does a stopped build count?': {
    text: 'The Build tab shows how many are left this month: look there whether it took one away.',
    options: ['Open Build'],
  },
  'Can I download the Android file?': {
    text: 'Yes. A finished Android build has “Install” or “Download” beside it on the Build tab.',
    options: ['Open Build'],
  },
  'Can a new owner get my app?': {
    text: 'Yes: Apple and Google can both move an app to another developer account. How your store moves here, the Tessaly team can tell you.',
    options: ['Can I talk to a person?'],
  },
  'Which setup steps are missing?': {
    text: 'The Publish tab lists them under “Store setup”, each with what to do. They are needed once, before that store takes your app.',
    options: ['Open Publish', 'Is my app ready for the store?'],
  },
  'Can an update be sent to some people only?': {
    text: 'No, an update goes to everybody who has your app. To try a design with a few people first, keep it here and show them the phone, or give them a new build as testers.',
    options: ['Open Testing'],
  },
  'Must I show Apple my papers?': {
    text: 'Apple and Google want to know who stands behind an app, and there is no way around it. Your papers go to them alone, not to Tessaly.',
    options: ['What do I need for Apple and Google?'],
  },
  'Can I pay somebody to publish it?': {
    text: 'Anybody whom you trust can help you with the accounts at Apple and Google; the rest takes a few presses here. Ask the Tessaly team whether they do it for you.',
    options: ['Can I talk to a person?'],
  },
  'What is a service account?': {
    text: 'A key with which Google Play takes builds from Tessaly. Where the Publish tab offers the Google sign-in, you need none: that connects it with one press.',
    options: ['Open Publish'],
  },
  'How do I answer Apple’s review team?': {
    text: 'In App Store Connect, below their message: say in one or two sentences what you have changed, or where they find it. Be kind, they are people.',
    options: ['Why was my app rejected?'],
  },
  'What if Apple finds my app too simple?': {
    text: 'Tell them what it does that your website can’t: notifications, saved products, orders at a glance. The Tessaly team helps you with the words.',
    options: ['Can I talk to a person?', 'How do I answer Apple’s review team?'],
  },
  'What is a bundle identifier?': {
    text: 'It is the name by which Apple tells your app from all others. Customers never see it, and once Apple has your app it stays the same.',
    options: ['Open App details'],
  },
  'What does it cost to change the app later?': {
    text: 'Nothing at Apple and Google, however often you send something. A build counts towards your Expo plan, an update does not.',
    options: ['How many builds do I have left?'],
  },
  'Do I need pictures for tablets too?': {
    text: 'Only if your app fills the whole screen of an iPad: Apple then asks for iPad pictures as well. That stands on the App details tab, under “iPad”.',
    options: ['Open App details', 'Open Screenshots'],
  },
  'What is a good time for an update?': {
    text: 'Any time: nobody is interrupted, as each phone takes the new design when the app is opened next. Before a sale, send it the day before.',
    options: ['What will my next update change?'],
  },
  'Which store should I begin with?': {
    text: 'Google Play mostly goes quicker, and its account costs 25 US dollars once. If most of your customers have iPhones, begin with Apple: you can do both at the same time too.',
    options: ['Build the Android app', 'Build the iPhone app'],
  },
  'Why does the update count so many changes?': {
    text: 'Some wishes change several things at once, such as a look with its colours and cards. The Push OTA tab lists them all, and “Revert” puts single ones back.',
    options: ['Open Push OTA'],
  },
  'What happens to orders when somebody deletes the app?': {
    text: 'They stay: orders belong to your shop, and the customer finds them again after signing in.',
  },
  'What should I never press?': {
    text: 'Nothing here breaks your shop. Whatever reaches customers or costs a build asks you first, so read those questions before you say yes.',
    options: ['What must I know first?'],
  },
  'Do I have to test it first?': {
    text: 'You can send a build to the stores without testers. A look on your own phone first saves you a refusal, and Google asks new personal accounts for a test with twelve people.',
    options: ['Open Testing', 'What is the test with twelve people?'],
  },
  'What is the renewal at Apple?': {
    text: 'Apple’s developer account runs for a year: renew it on Apple’s website, for 99 US dollars. Without it your app leaves the App Store until you do, and whoever has it keeps it.',
    options: ['What do Apple and Google charge?'],
  },
  'What do I need from a tester?': {
    text: 'For an iPhone or iPad the e-mail address of their Apple account: type it on the Testing tab. On Android just send them the link to join that stands there.',
    options: ['Open Testing'],
  },
  'What if I have no builds left?': {
    text: 'Then wait until the month is over, or take a larger plan at Expo. Updates of your design go on, as they need no build.',
    options: ['How many builds do I have left?'],
  },
  'What if there is a mistake in my app?': {
    text: 'Nearly everything can be put right afterwards: a new design reaches the phones as an update, within minutes. Only the name, the icon and the launch screen need a new build.',
    options: ['Check my design for problems', 'How do I publish my app?'],
  },
  'Did my update work?': {
    text: 'The Push OTA tab lists it under “Sent updates”: once it says “Published”, each phone takes it when the app is opened next. Pressing twice does no harm.',
    options: ['Open Push OTA'],
  },
  'When should I send it before a big day?': {
    text: 'A week or two ahead, as Apple and Google look at it for some hours to days. You can choose there that it appears on your day.',
    options: ['Can I choose the day when it appears?'],
  },
  'Where do I find the Apple key file?': {
    text: 'In your downloads: its name begins with “AuthKey_” and ends in “.p8”. Apple gives it only once, so if it is gone, make a new key in App Store Connect under Users and Access, Integrations.',
    options: ['Help me add my App Store Connect key.'],
  },
}
