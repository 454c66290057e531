import { suggestTexts } from '../intents/shop-texts'
import { REWORDING_QUESTION } from '../intents/tabs'
import { type AnswersByQuestion, answerByWording } from './answer'

/** Answers about things that no design can change, as the shop, Apple, Google or the merchant decides about them. */
export const externalAnswers: AnswersByQuestion = {
  'How do I change a price?': {
    text: 'Prices come from your shop, as do your products with their names, pictures and descriptions, and what is sold out. Change them there, and the app follows by itself.',
  },
  'What about products that are sold out?': {
    text: 'What is in stock comes from your shop, and so does whether a product still shows once it is sold out. The cards mark it by themselves.',
    options: ['Can customers be told when something is back?'],
  },
  'Who decides the order of my products?': {
    text: 'The order of your products comes from your shop. On the home page I can give one category a row of its own, or introduce your newest product.',
    options: ['Add a row of products from one category', 'Introduce my newest product', 'Put the categories first'],
  },
  'Can I show a size guide?': {
    text: 'What the app tells about a product comes from its description in your shop. Write it there, and the app follows. As a question with its answer it can stand on the home page too.',
    options: ['Add an answer to a common question', 'Fold up the product description'],
  },
  'When do I get my money?': {
    text: 'From whoever handles the payments of your shop, as fast and for the same fee as with orders on your website. Tessaly never holds it.',
  },
  'How do my customers pay?': answerByWording([
    /^\W*(?:can|could|do|does|will|is|are|would)\b(?!.*\b(?:off|remove|hide|stop|without)\b)/i,
    {
      text: 'Yes, if your shop’s checkout takes that: the app uses the same one. You switch each way to pay on or off in your shop.',
    },
  ])({
    text: 'The app takes whatever your shop’s checkout takes, such as cards or PayPal. You switch each of them on or off in your shop.',
  }),
  'Is it safe to pay in the app?': {
    text: 'People pay through your shop’s own checkout, as on your website: no card is kept in the app, and I see none. Their names, addresses and orders are kept by your shop.',
  },
  'Can I change the checkout?': {
    text: 'The page on which people pay stays as it is, so that paying always works. What it asks for is set up in your shop. The cart before it I can change:',
    options: ['How can the cart look better?'],
  },
  'What does shipping cost?': {
    text: 'Where you deliver, how and for how much is set up in your shop, with its currency and taxes. Change it there, and the app follows. I can tell your customers:',
    options: ['Announce "Free delivery from 60 euros"', 'Put “Minimum order €20” at the top of the cart'],
  },
  'Can I give some customers other prices?': {
    text: 'Everybody sees the same prices. On the product cards I can hide them, for all; a discount for a group of customers is set up in your shop.',
    options: ['Remove the prices from the cards', 'Set up a 10% welcome discount'],
  },
  'Can customers collect points?': {
    text: 'Points, raffles and games are none of the app’s own. A discount that only the app has thanks your regulars too: the Push Notification tab makes them.',
    options: ['Set up a 10% welcome discount', 'Open Push Notification'],
  },
  'Can people write to us from the app?': {
    text: 'On WhatsApp or by phone: a button on the home page does it. The app has no chat or form of its own.',
    options: ['Add a WhatsApp button', 'Add our phone number'],
  },
  'Where do I see my orders?': {
    text: 'Orders from the app arrive where all your orders do: in your shop’s own admin. There you change, refund and print them, and see what became of a payment or a parcel. The e-mails and invoices come from your shop too.',
    options: ['Where can customers see their orders?'],
  },
  'Where are my products?': {
    text: 'All that your shop sells is in the app, in its categories and in the search. The home page shows a choice of it:',
    options: ['Add a row of products from one category', 'Show all my products in a grid', 'Is my store connected?'],
  },
  'Where can customers see their orders?': {
    text: 'Shoppers who are signed in find their orders on their profile, with how far each one is. A strip above the bottom bar can show the latest one all the time.',
    options: ['Show the latest order above the bottom bar', 'Show me the orders page'],
  },
  'How much do we sell?': {
    text: 'What you sell, and to whom, stands in your shop’s own admin, and I can’t see it.',
    options: ['How do I sell more?', 'Add a section with my bestsellers', 'How many people have my app?'],
  },
  'How many people have my app?': {
    text: 'App Store Connect and the Google Play Console count them, and show how they rate it. The top of the Push Notification tab tells how many of them get your pushes.',
    options: ['Open Push Notification'],
  },
  'How do I sell more?': {
    text: 'What helps most: a push when there is something new, a small welcome discount, your bestsellers high up on the home page, and a reminder to those who left their cart.',
    options: [
      'Add a section with my bestsellers',
      'Write a push for my weekend sale',
      'Set up a 10% welcome discount',
      'Who left items in their cart?',
    ],
  },
  'Can the app speak another language?': {
    text: 'The app has one language, which is set when it is built, and your products stay in the words that they have in your shop. I can give single words another name.',
    options: ['What language is my app in?', 'Call the cart something else'],
  },
  'Can I switch the shop off for a while?': {
    text: '“Maintenance mode” on the Store settings tab shows your shoppers a message in place of the shop, until you turn it off again. To let them look around, announce your break instead.',
    options: ['Open Store settings', 'Announce "We are on holiday until 15 August"'],
  },
  'How do I delete my account?': {
    text: 'I can’t take a store or an account away. That is done on the Tessaly website, and your own shop stays as it is either way.',
    options: ['Open Settings'],
  },
  'What does Tessaly cost?': {
    text: 'That depends on your plan, which I can’t see: it stands in your Tessaly account on the Tessaly website, with its bills and how to end it. Apple and Google ask for money of their own.',
    options: ['What do Apple and Google charge?', 'Can I talk to a person?'],
  },
  'How do I end my plan?': {
    text: 'You end it in your Tessaly account, on the Tessaly website, where your plan also says how long it runs. Your online shop stays as it is.',
    options: ['Can I talk to a person?'],
  },
  'Do Apple and Google take a share of my sales?': {
    text: 'Not of goods that you send or hand over, only of digital ones. Whether Tessaly has a share stands with your plan, in your Tessaly account.',
    options: ['What does Tessaly cost?'],
  },
  'What do Apple and Google charge?': {
    text: 'Apple asks for 99 US dollars a year for a developer account, and your app leaves the App Store without it. Google asks for 25 once. You pay both yourself, not through Tessaly.',
    options: ['How do I publish my app?'],
  },
  'Is the app free for my customers?': {
    text: 'Nobody pays for your app, testers neither, and as many as you like can have it. People pay only for what they order.',
    options: ['How do customers get the app?'],
  },
  'Why should I have an app?': {
    text: 'Your regulars have you one tap away, and a push tells them at once what is new: a handful of them is worth it. Your website stays as it is, for everybody else.',
    options: ['What can customers do in the app?', 'How do push notifications work?'],
  },
  'How do customers get the app?': {
    text: 'Once it is published, they find it by its name in the App Store and in Google Play. “Share” on its page there copies the link: put it on your website, into posts and e-mails, or as a QR code beside the till.',
    options: ['Is my app live yet?', 'How do I publish my app?', 'Set up a 10% welcome discount'],
  },
  'Does the cart remember what lies in it?': {
    text: 'It waits there until they buy it, or take it out with the − beside it.',
    options: ['Show me the cart', 'Who left items in their cart?'],
  },
  'Do customers need an account?': {
    text: 'Where your shop lets people order as guests, the app does too. The others sign in on their profile, with a code that comes by e-mail: nobody has to remember a password.',
    options: ['Show me the profile page'],
  },
  'Can I show reviews from Google?': {
    text: 'I can’t fetch them from there. Tell me the ones you like best, and I put them on your home page.',
    options: ['Add a review from a customer'],
  },
  'Can the app show my Instagram posts?': {
    text: 'It shows nothing of other websites: no posts, no map, no news. But a button can open any of them: write “A button “Find us” that opens”, and the address.',
    options: ['Add links to my Instagram and Facebook', 'Add our address', 'Add a picture of ours'],
  },
  'Can you draw something for me?': {
    text: 'I draw posters with the photos of your products, and nothing freehand. I also find free photos, and put your own pictures in their place: send me one with the + below the chat.',
    options: ['Make a poster', 'Find a free photo of a table', 'Use it as a banner'],
  },
  'Can you make a logo?': {
    text: 'I don’t draw logos, but I put yours in its place: best about 600 × 200 pixels, with a see-through background. Until then the name of your shop can stand there.',
    options: ['Here is my logo', 'Show my shop’s name in the header'],
  },
  'Can you write the texts for me?': suggestTexts,
  'Can my app show an animation while it loads?': {
    text: 'I can’t add an animation of your own. A picture of yours can show while your app starts.',
    options: ['Make a splash screen for my app'],
  },
  'How do I take a text off?': {
    text: 'Tell me its words, and I take them off, like this: Hide the “Ask a barista” line. What stands in a picture is part of it: for that I need a new one.',
  },
  'What can I write in the announcement?': {
    text: 'What everybody should know first: your delivery, your opening hours, something new. A greeting or a thank you is right in any shop:',
    options: ['Announce “Good to see you”', 'Announce “Thank you for shopping with us”'],
  },
  'Can you check my spelling?': {
    text: 'I can’t tell a typo from a name, so that takes your eyes. Tell me the wrong word and the right one, like this: It says candels instead of candles.',
  },
  'Can you change the wording inside a picture?': REWORDING_QUESTION,
  'What is the weather?': {
    text: 'That is beyond me, but I know your shop’s app: I change its colours, texts and sections, and help you publish it.',
    options: ['What can you do?', 'Surprise me'],
  },
  'Why does the app show old products?': {
    text: 'New products, prices and pictures come over from your shop by themselves, mostly at once. Should one take too long, press “Refresh store data” on the Settings tab.',
    options: ['Open Settings'],
  },
  'Does the app change my website too?': {
    text: 'The app has a design of its own, and your website stays as it is, for those without the app too. Keep it open: products, prices and orders are the same in both.',
  },
  'Can customers sort and filter products?': {
    text: 'Each category and the search have “Sort & filter”: by price, name or newest, and only what is reduced or in stock.',
    options: ['Let shoppers browse my products by price'],
  },
  'How do I change my categories?': {
    text: 'Categories come from your shop, with their names and pictures: change them there. Which of them stand on the home page is up to you.',
    options: ['Show only the categories I choose', 'Put the categories first'],
  },
  'Can I sell sets, subscriptions or pre-orders?': {
    text: 'What can be bought, and how, is set up in your shop, and the app follows. What only your website can do, such as a booking, a button in the app can open: write “A button “Book a table” that opens”, and the address.',
    options: ['Add a WhatsApp button', 'Add our phone number'],
  },
  'Can customers be told when their order is sent?': {
    text: 'Yes. The card “Order notifications” on the Store settings tab sends a push when an order moves on, in your own words if you like.',
    options: ['Open Store settings'],
  },
  'Can customers be told when something is back?': {
    text: 'Yes. Turn on “Notify Me” on the Store settings tab: shoppers tap it on a product that is sold out, and get a push when it is back.',
    options: ['Open Store settings'],
  },
  'Can customers write reviews in the app?': {
    text: 'Yes, on the product page, once they are signed in. A review shows when your shop has accepted it.',
    options: ['Add a review from a customer'],
  },
  'Which shops does Tessaly work with?': {
    text: 'With online shops on WooCommerce or Shopify: the app takes products, prices and orders from there. No others will do.',
    options: ['How do I connect my store?'],
  },
  'Can customers delete their account?': {
    text: 'They find “Delete Account” on their profile in the app. Their orders stay in your shop, and so they do when somebody only deletes the app.',
    options: ['Show me the profile page'],
  },
  'Does the app work with my other services?': {
    text: 'Whatever is connected to your shop goes on as before, as orders from the app arrive there. Klaviyo and others are connected to the app on the Tessaly website.',
  },
}
