import { newsIn } from '../wishes/news'
import { textsFor } from '../wishes/shop-texts'
import { WHICH_WORDS } from '../wishes/tabs'
import type { Reply } from '../wishes/wish'
import { type Answers, byWords } from './answer'

const OPEN_PUSH = ['Open Push Notification']

const allProducts = byWords([
  /\b(?:hide|without|leave out|not show|exclude|keep out)\b/i,
  {
    text: 'No: whatever your shop sells is in the app too. Which products stand on the home page is up to you.',
    options: ['Add a row of products from one category', 'Show only the categories that I choose'],
  },
])({
  text: 'The home page shows a choice of them. All products that your shop sells are in the app, in their categories and in the search.',
  options: ['Show all my products in a grid', 'Is my store connected?'],
})

/** "Where are my mugs?" asks for some of them, which can have a row of their own. */
function whereProductsAre(words: string): Reply {
  const [, goods] = WHERE_GOODS.exec(words) ?? []
  if (!goods) return allProducts instanceof Function ? allProducts(words) : allProducts
  return {
    text: 'All that your shop sells is in the app: in its category, and in the search. Shall I show them on the home page too?',
    yes: `Add a row of products from ${goods.toLowerCase()}`,
  }
}
const WHERE_GOODS =
  /\b(?:where(?:'?s| is| are| did| (?:can|do) i (?:see|find))|(?:can'?t|cannot|don'?t) (?:see|find)) (?:the |my |our )((?!(?:products?|things?|items?|goods|stuff|others?|rest)\b)\p{L}+(?: (?!(?:go|gone|any\w*|in|on|at|now|there|here|then|please)\b)\p{L}+)?)/iu

/** What no design can do, because the shop, Apple, Google or the merchant has it in hand. */
export const elsewhereAnswers: Answers = {
  'How do I change a price?': {
    text: 'Prices come from your shop: change them there once, and the app follows by itself.',
  },
  'How do I add a product?': {
    text: 'Your products, with their names, pictures and descriptions, come from your shop. Change them there, and the app follows by itself.',
  },
  'What about products that are sold out?': {
    text: 'What is in stock and what is sold out comes from your shop. Change it there, and the app follows by itself.',
  },
  'Who decides the order of my products?': {
    text: 'The order of your products comes from your shop. On the home page I can give one category a row of its own, or introduce your newest product.',
    options: ['Add a row of products from one category', 'Introduce my newest product', 'Put the categories first'],
  },
  'Can I show a size guide?': {
    text: 'What the app tells about a product comes from its description in your shop. Write it there, and the app follows. As a question with its answer it can stand on the home page too.',
    options: ['Answer a question that customers ask', 'Fold up the product description'],
  },
  'When do I get my money?': {
    text: 'It comes as with orders on your website: from whoever handles the payments of your shop, and as fast. Tessaly never holds it.',
  },
  'Can people buy in the app?': {
    text: 'Yes. Your customers choose, order and pay in the app as on your website, and each order arrives in your shop.',
    options: ['How do my customers pay?', 'Where do I see my orders?'],
  },
  'How do my customers pay?': howToPay,
  'Is it safe to pay in the app?': byWords([
    /\b(?:store|stored|keep|keeps|kept|save|saved|see|sees|have)\b/i,
    {
      text: 'No card is kept in the app. People pay through your shop’s own checkout, as on your website, and I never see their cards.',
    },
  ])({
    text: 'Yes. People pay through your shop’s own checkout, as on your website, and I never see their cards.',
  }),
  'Is the data of my customers safe?': {
    text: 'Their names, addresses and orders are kept by your shop, as with your website. Your privacy policy should name the app too.',
  },
  'Where is the checkout button?': {
    text: 'At the foot of the cart, as soon as something lies in it.',
    options: ['Show me the cart', 'Make the checkout button orange'],
  },
  'Can I change the checkout?': {
    text: 'The page on which people pay stays as it is, so that paying always works. What it asks for is set up in your shop. The cart before it I can change:',
    options: ['How can the cart look better?'],
  },
  'Does the app need a web address?': {
    text: 'No. People get the app from the App Store and Google Play, and your website keeps its own address.',
    options: ['How do customers get the app?'],
  },
  'What does shipping cost?': (words) => {
    const told = newsIn(words)
    const text =
      'Where you deliver, when and for how much is set up in your shop. Change it there, and the app follows.'
    return told
      ? { ...told, text: `${text} I can tell your customers; where shall it stand?` }
      : { text: `${text} To tell people about it, write: Announce "Free delivery from 60 euros".` }
  },
  'Can I give some customers other prices?': (words) =>
    /\b(?:hide|log|logged|sign|signed|login)\b/i.test(words)
      ? { text: 'No, that isn’t possible: everybody who has the app sees the prices.' }
      : {
          text: 'The app shows one price to everybody. A discount for a group of them is set up in your shop.',
          options: ['Set up a 10% welcome discount'],
        },
  'Can customers collect points?': {
    text: 'Points, raffles and games are none of the app’s own. A discount that only the app has thanks your regulars too: the Push Notification tab makes them.',
    options: ['Set up a 10% welcome discount', ...OPEN_PUSH],
  },
  'Can people write to us from the app?': {
    text: 'On WhatsApp or by phone: a button on the home page does it. The app has no chat or form of its own.',
    options: ['Add a WhatsApp button', 'Add our phone number'],
  },
  'Can people book or reserve in the app?': {
    text: 'The app sells what your shop sells, and has no calendar of its own. A button can open the page on your website that does, and your phone number or WhatsApp can stand on the home page.',
    options: ['Add a WhatsApp button', 'Add our phone number'],
  },
  'Where do I see my orders?': {
    text: 'Orders from the app arrive where all your orders do: in your shop’s own admin, with its e-mails and its refunds.',
  },
  'Where are my products?': whereProductsAre,
  'Where can customers see their orders?': {
    text: 'Shoppers who are signed in find their orders on their profile, with how far each one is. A strip above the bottom bar can show the latest one all the time.',
    options: ['Show the latest order above the bottom bar', 'Show me the orders page'],
  },
  'How much do we sell?': {
    text: 'I can’t see those numbers: what you sell stands in your shop’s own admin, and how many people have your app in App Store Connect and the Google Play Console.',
    options: ['How do I sell more?'],
  },
  'Can the app show how often something was sold?': {
    text: 'The app doesn’t know how often something was sold, and I make no number up. What people like, it can show by its stars and your bestsellers.',
    options: ['Add a section with my bestsellers', 'Add a review'],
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
    text: 'The words that the app brings along follow its language. That is set when your app is built, so I can’t change it here, but I can give single words another name. Your products stay in the words that they have in your shop.',
    options: ['Which language does my app speak?', 'Call the cart something else'],
  },
  'Can I switch the shop off for a while?': {
    text: 'I switch nothing off. “Maintenance mode” on the Store settings tab shows your shoppers a screen in place of the shop, for as long as you like.',
    options: ['Open Store settings'],
  },
  'How do I delete my account?': {
    text: 'I can’t take a store or an account away. That is done on the Tessaly website, and your own shop stays as it is either way.',
    options: ['Open Settings'],
  },
  'What does Tessaly cost?': byWords(
    [
      /\b(?:money back|refund)\b/i,
      {
        text: 'The Tessaly team can tell you that. Your plan and its bills stand in your Tessaly account, on the Tessaly website.',
        options: ['Can I talk to a person?'],
      },
    ],
    [
      /\b(?:cards?|invoices?|bills?|receipts?|cancel|iban|vat|tax|(?:change|switch) (?:the|my) plan)\b/i,
      { text: 'Your plan, its bills and how you pay them stand in your Tessaly account, on the Tessaly website.' },
    ],
    [
      /\b(?:push|pushes|notifications?|messages?)\b/i,
      {
        text: 'Apple and Google ask nothing for a push. What your plan includes stands in your Tessaly account, on the Tessaly website.',
        options: OPEN_PUSH,
      },
    ],
    [
      /\bupdates?\b/i,
      {
        text: 'Apple and Google ask nothing for an update, and it uses up no build.',
        options: ['What is the difference between an update and a build?'],
      },
    ],
    [
      /\b(?:chat|colou?rs?|changes?|try)\b/i,
      {
        text: 'Changing your design here sends no bill. What your plan costs stands in your Tessaly account, on the Tessaly website.',
        options: ['What do Apple and Google charge?'],
      },
    ],
  )({
    text: 'What Tessaly costs depends on your plan: it stands in your Tessaly account, on the Tessaly website. On top of that Apple asks for 99 US dollars a year, and Google for 25 once.',
    options: ['How do I publish my app?'],
  }),
  'Do Apple and Google take a share of my sales?': {
    text: 'Not of goods that you send or hand over, only of digital ones. What people order in your app goes through your shop’s own checkout.',
    options: ['What do Apple and Google charge?'],
  },
  'What do Apple and Google charge?': {
    text: 'Apple asks for 99 US dollars a year for a developer account, Google for 25 US dollars once. You pay both of them yourself, not through Tessaly.',
    options: ['How do I publish my app?'],
  },
  'Is the app free for my customers?': {
    text: 'Nobody pays for your app, testers neither. People pay only for what they order.',
    options: ['How do customers get the app?'],
  },
  'Why should I have an app?': {
    text: 'Your regulars have you one tap away, and a push tells them at once what is new. Your website stays as it is, for everybody else.',
    options: ['What can customers do in the app?', 'How do push notifications work?'],
  },
  'What about customers without a smartphone?': {
    text: 'They go on ordering on your website, which stays as it is. E-mails reach them too, with or without the app.',
    options: ['How do I e-mail my customers?'],
  },
  'Can I have a QR code for my app?': {
    text: 'I print nothing, but any QR code maker on the web turns a link into one. Take the link to your app’s page in the App Store or in Google Play.',
    options: ['Is my app live yet?', 'How do customers get the app?'],
  },
  'How do customers get the app?': {
    text: 'Once it is published, everybody finds it by its name in the App Store and in Google Play. A card beside the till and a line on your website, both with the link to it there, bring most people.',
    options: ['Is my app live yet?', 'How do I publish my app?'],
  },
  'Where do customers enter their address?': {
    text: 'At the checkout, as in your shop. An order with a wrong address is put right in your shop’s own admin.',
  },
  'Does the cart remember what lies in it?': {
    text: 'Yes. It waits there until they buy it or take it out.',
    options: ['Who left items in their cart?'],
  },
  'How do shoppers change their cart?': {
    text: 'With − and + beside each product in the cart. Down to nothing, it is gone.',
    options: ['Show me the cart'],
  },
  'Do customers need an account?': byWords(
    [
      /\b(?:google|facebook|apple|whatsapp|instead of|how (?:do|can) (?:they|people|customers|shoppers) (?:log|sign)|with a password)\b/i,
      {
        text: 'People sign in with a code that comes by e-mail, with Apple or with WhatsApp. Nobody has to remember a password.',
        options: ['Do customers need an account?'],
      },
    ],
    [
      /\b(?:codes?|sms|password|can'?t|cannot|wrong|forgot|problem|complain\w*)\b/i,
      {
        text: 'A code that does not arrive mostly lies in the spam folder. Does it stay away, I write to the Tessaly team for you.',
        options: ['Report a problem to the Tessaly team'],
      },
    ],
  )({
    text: 'That is up to your shop: where it lets people order as guests, the app does too. You choose it in your shop’s own admin, beside the checkout.',
  }),
  'Which currency does the app have?': {
    text: 'Currency and tax are set up in your shop. Change them there, and the app follows.',
  },
  'Can I show reviews from Google?': {
    text: 'I can’t fetch them from there. Tell me the ones you like best, and I put them on your home page.',
    options: ['Add a review that a customer gave me'],
  },
  'Can the app show my Instagram posts?': {
    text: 'It can’t fetch posts by itself. A button leads shoppers to your account, and pictures that you send me I put on the home page.',
    options: ['Add links to my Instagram and Facebook', 'Add a picture of ours'],
  },
  'Can the app show a map?': {
    text: 'It has no map. I can write your address on the home page, or add a button that opens your place in Google Maps: write “A button “Find us” that opens” and its link.',
    options: ['Add our address'],
  },
  'Can the app show the weather or other live news?': {
    text: 'The app has no place for live news or music. A button can open any page on the web that has them: write “A button “Surf report” that opens”, and the address.',
  },
  'Can you draw something for me?': {
    text: 'I draw posters with the photos of your products, and nothing freehand. I also find free photos, and put your own pictures in their place: send me one with the + below the chat.',
    options: ['Make a poster', 'Find a free photo of a table', 'Use it as a banner'],
  },
  'What if I have no logo?': {
    text: 'Then the name of your shop stands at the top of the app. Only the icon on the phone needs a picture.',
    options: ['Show the name of my shop in the header', 'Open App details'],
  },
  'Can you make a logo?': {
    text: 'I don’t draw logos, but I put yours in its place. Send it with the + below the chat: about 600 × 200 pixels, best with a see-through background.',
    options: ['Here is my logo', 'Make my logo bigger'],
  },
  'Can you write the texts for me?': textsFor,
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
  'Can you change the wording inside a picture?': WHICH_WORDS,
  'What is the weather?': {
    text: 'That is beyond me, but I know your shop’s app: I change its colours, texts and sections, and help you publish it.',
    options: ['What can you do?', 'Surprise me'],
  },
  'Why does the app show old products?': byWords([
    /^\W*(?:do|does|will|is it also|are) /i,
    {
      text: 'Yes. New products, prices and pictures come over from your shop by themselves. Should one take too long, press “Refresh store data” on the Settings tab.',
      options: ['Open Settings'],
    },
  ])({
    text: 'The app keeps products ready so that they open at once. On the Settings tab, “Refresh store data” brings the newest prices and pictures.',
    options: ['Open Settings'],
  }),
  'How soon does the app show a new price?': {
    text: 'Mostly at once. With a WooCommerce shop, press “Refresh store data” on the Settings tab after each change.',
    options: ['Open Settings'],
  },
  'Does the app change my website too?': byWords([
    /\b(?:google|facebook|instagram)\b/i,
    { text: 'I change your app alone. What others show of your shop, such as its opening hours, you change there.' },
  ])({
    text: 'The app has a design of its own, and your website stays as it is. Products, prices and orders are the same in both.',
  }),
  'Can customers sort and filter products?': byWords([
    /\bby (?!prices?\b|names?\b|new|sales?\b|discounts?\b|stock\b|themselves\b)\p{L}+/iu,
    {
      text: 'Not by that. “Sort & filter” knows the price, the name, what is newest, reduced or in stock. A category of your shop can hold whatever belongs together.',
      options: ['Let shoppers browse my products by price', 'How do I change my categories?'],
    },
  ])({
    text: 'Yes. Each category and the search have “Sort & filter”: by price, name or newest, and only what is reduced or in stock.',
    options: ['Let shoppers browse my products by price'],
  }),
  'How do I change my categories?': {
    text: 'Categories come from your shop, with their names and pictures: change them there. Which of them stand on the home page is up to you.',
    options: ['Show only the categories that I choose', 'Put the categories first'],
  },
  'Can I sell sets, subscriptions or pre-orders?': {
    text: 'What can be bought, and how, is set up in your shop. What only your website can sell, a button in the app can open: write “A button “Coffee box” that opens”, and the address.',
  },
  'Can customers have it wrapped as a gift?': {
    text: 'Gift wrapping, cards and notes are set up in your shop, as all that shoppers add to an order. I can tell them about it in the cart.',
    options: ['Put "We wrap gifts" at the top of the cart'],
  },
  'Can customers be told when their order is sent?': {
    text: 'Yes. The card “Order notifications” on the Store settings tab sends a push when an order moves on, in your own words if you like.',
    options: ['Open Store settings'],
  },
  'Can customers be told when something is back?': {
    text: 'Yes. Turn on “Notify Me” on the Store settings tab: shoppers tap it on a product that is sold out, and get a push when it is back.',
    options: ['Open Store settings'],
  },
  'How do customers find what they look for?': {
    text: 'They look through your categories on the shop page, or search by name. Where the search bar is hidden on the home page, the categories stay.',
    options: ['Show the search bar again'],
  },
  'Can customers write reviews in the app?': {
    text: 'Yes, on the product page, once they are signed in. A review shows when your shop has accepted it.',
    options: ['Add a review that a customer gave me'],
  },
  'Which shops does Tessaly work with?': byWords([
    /\b(?:etsy|instagram|facebook|wix|squarespace|magento|prestashop|ebay|amazon|bigcommerce|shopware|(?:no|without an?|don['’]?t have an?) (?:web ?site|shop|online shop))\b/i,
    {
      text: 'Not with that alone. The app takes its products, prices and orders from an online shop on WooCommerce or Shopify.',
      options: ['How do I connect my store?'],
    },
  ])({
    text: 'With online shops on WooCommerce or Shopify. The app takes products, prices and orders from there.',
    options: ['How do I connect my store?'],
  }),
  'What does the law want from me?': {
    text: 'What the law asks of your shop is a question for whoever advises you. The legal pages of your website can be opened by a button in the app.',
  },
  'Where do customers get their invoice?': {
    text: 'From your shop, as with orders on your website: it sends the same e-mails and papers.',
    options: ['Where can customers see their orders?'],
  },
  'Can customers delete their account?': {
    text: 'Yes. They find “Delete Account” on their profile in the app.',
    options: ['Show me the profile page'],
  },
  'How many people can use the app?': {
    text: 'As many as you like. Orders go through your shop’s own checkout: what your website bears, the app bears too.',
  },
  'Who are my customers?': {
    text: 'Their names and addresses stand in your shop’s own admin. The Push Notification tab shows how many have the app, and who left something in the cart.',
    options: ['Open Push Notification'],
  },
  'Does the app work with my other services?': {
    text: 'Whatever is connected to your shop goes on as before, as orders from the app arrive there. Klaviyo and others are connected to the app on the Tessaly website.',
  },
  'Can I advertise the app?': {
    text: 'Ads are made at Google, Apple or Instagram, not here. Once the app is published, let them lead to its page in the stores.',
    options: ['How do I sell more?'],
  },
  'How do I hear of a new order?': {
    text: 'Your shop tells you, as with orders from your website, mostly by e-mail. WooCommerce and Shopify also have phone apps of their own, which ring at each order.',
    options: ['Where do I see my orders?'],
  },
  'How do I change, cancel or refund an order?': {
    text: 'In your shop’s own admin, where you do it for orders from your website: open the order there.',
  },
  'Where is a parcel?': {
    text: 'Whoever delivers for you can tell. The parcel’s number stands in the order, in your shop’s own admin.',
    options: ['Where can customers see their orders?'],
  },
  'Why did a customer get no e-mail about her order?': {
    text: 'Your shop sends that e-mail, for orders from the app too. She should look into her spam folder, and you can send it again from the order, in your shop’s own admin.',
  },
  'Can I print labels or invoices here?': {
    text: 'No, that is done in your shop’s own admin. Orders from the app stand there beside those from your website.',
  },
  'Why can’t I see an order?': {
    text: 'Orders stand in your shop’s own admin, and not in this window. If one is missing there too, the payment may not have gone through: ask whether money was taken.',
  },
  'Which orders came from the app?': {
    text: 'I can’t tell: open an order in your shop’s own admin, and see what it says of where it came from. To be sure, give the app a discount of its own: its code then stands in the order.',
    options: ['Set up a 10% welcome discount'],
  },
  'Why was a payment declined?': {
    text: 'The bank or the payment service of your shop decides that. The order in your shop’s own admin often says why; another card or another way to pay mostly helps.',
  },
  'Why is a way to pay missing?': {
    text: 'It is switched off in your shop’s checkout then. Turn it on there, and the app has it too.',
  },
  'How many people have my app?': {
    text: 'App Store Connect and the Google Play Console count the downloads. The top of the Push Notification tab shows how many of those people get your pushes.',
    options: ['Open Push Notification'],
  },
  'What sells best?': {
    text: 'Your shop’s own admin has it in its reports. A section of bestsellers on your home page shows them to everybody.',
    options: ['Add a section with my bestsellers'],
  },
  'How do customers rate my app?': {
    text: 'App Store Connect and the Google Play Console show the stars and what people wrote. In the stores themselves you see them too.',
    options: ['How do I ask for a rating in the store?'],
  },
  'Do you take a share of my sales?': {
    text: 'I can’t see your plan: whether it has such a share stands in your Tessaly account, on the Tessaly website. Apple and Google take none of goods that you send.',
    options: ['What do Apple and Google charge?'],
  },
  'Why was I charged?': {
    text: 'I can’t see your bills. Each of them, with what it is for, stands in your Tessaly account on the Tessaly website. If one is wrong, I write to the Tessaly team for you.',
    options: ['Can I talk to a person?'],
  },
  'When does my trial end?': {
    text: 'That stands in your Tessaly account, on the Tessaly website, beside your plan.',
    options: ['What happens when I stop paying?'],
  },
  'How do I end my plan?': {
    text: 'You end it in your Tessaly account, on the Tessaly website. Your online shop stays as it is.',
    options: ['What happens when I stop paying?'],
  },
  'Can I cancel any time?': {
    text: 'Your plan says how long it runs: look in your Tessaly account, on the Tessaly website. I can’t see it from here.',
    options: ['What happens when I stop paying?'],
  },
  'Do I pay each year?': {
    text: 'Apple’s 99 US dollars come each year, Google’s 25 only once. How often you pay for Tessaly stands in your Tessaly account, on the Tessaly website.',
    options: ['What does Tessaly cost?'],
  },
  'Are my products translated?': {
    text: 'Your products stay in the words that they have in your shop: write them there in the language of your customers.',
    options: ['Which language does my app speak?'],
  },
  'Can the app have two languages?': {
    text: 'No, it has one, which is set when the app is built. Single words can get other names, such as the tabs and buttons: I can change those for you.',
    options: ['Which language does my app speak?', 'Call the cart something else'],
  },
  'Can customers collect their order?': {
    text: 'Yes, if your shop offers it at the checkout: the app does the same then. You set it up in your shop, beside the delivery.',
  },
  'Where can I deliver to?': {
    text: 'Wherever your shop delivers. You set the countries and towns up there, and the app follows.',
  },
  'How do I make delivery free?': {
    text: 'In your shop, where you set up the delivery: there you also say from which amount it is free. The app follows, and I can tell your customers.',
    options: ['Announce "Free delivery from 60 euros"'],
  },
  'Can one app show two shops?': {
    text: 'Each app shows one online shop. The other shop gets an app of its own: press the name at the top of this window to add it.',
    options: ['Add my store'],
  },
  'Do I get my money back?': {
    text: 'The Tessaly team decides that. I can write to them for you; they answer within 24 hours, by e-mail.',
    options: ['Report a problem to the Tessaly team'],
  },
  'Do people see anything while the shop is closed?': {
    text: 'They see only your message: “Maintenance mode” shows it in place of the whole shop. To let them look around, leave it off and announce your break instead.',
    options: ['Announce "We are on holiday until 15 August"', 'Open Store settings'],
  },
  'Does the shop open again by itself?': {
    text: 'Turn “Maintenance mode” off on the Store settings tab when you are back, as it does not end by itself. Your app is open again at once.',
    options: ['Open Store settings'],
  },
  'Who pays when a card was stolen?': {
    text: 'That is between your shop, its payment service and the bank, as with orders on your website. Tessaly has no part in it.',
  },
  'Can I sign in for a customer?': {
    text: 'No, each customer signs in with a code of their own. Orders that she can’t place herself you can enter in your shop’s own admin.',
  },
  'Can the app be my till?': {
    text: 'No, it is made for your customers’ phones. For the counter your shop system has tills of its own, and they share the stock with the app.',
  },
  'Can people order at the table?': {
    text: 'They can order in the app wherever they sit, if your shop lets them collect. It knows no tables.',
    options: ['Can customers collect their order?'],
  },
  'Can I close my website?': {
    text: 'Keep your online shop open: the app takes its products from there, and its orders arrive there. Without it the app would be empty.',
    options: ['Does the app change my website too?'],
  },
  'Where do I find a customer’s invoice?': {
    text: 'In your shop’s own admin: open the order there. Invoices with a VAT number are made by your shop, or by an add-on for it.',
  },
  'Why is something wrong with an order’s price?': {
    text: 'The checkout is your shop’s own, and reckons as on your website: look at its tax, delivery and discount settings.',
  },
  'Is there a report for my tax adviser?': {
    text: 'Your shop’s own admin has reports of all orders to download, those from the app among them.',
  },
  'How many products can the app have?': {
    text: 'All that your shop has. People find them through the categories, the search and the filters.',
    options: ['Can customers sort and filter products?'],
  },
  'Is my shop too small for an app?': {
    text: 'No shop is too small when people come back to it. A handful of regulars with your app bring more than many who pass by once.',
    options: ['Why should I have an app?'],
  },
  'Does Tessaly work in my country?': {
    text: 'The app can be in the stores of nearly every country, and your shop decides where it delivers and in which currency. What Tessaly bills you in stands in your Tessaly account.',
    options: ['In which countries can people get it?'],
  },
  'Is an app right for older customers?': {
    text: 'Many of them like it: one tap on your icon, and no address to type. I can make the letters and buttons bigger, and your website stays for everybody else.',
    options: ['Bigger text', 'What about customers without a smartphone?'],
  },
  'Why can somebody not order from another country?': {
    text: 'Your shop does not deliver there yet. Add the country where you set up the delivery, in your shop’s own admin, and the app follows.',
    options: ['Where can I deliver to?'],
  },
  'Are there examples of finished apps?': {
    text: 'This demo has more than one shop with a design: press the name at the top of this window to look at the others.',
    options: ['Which stores do I have?'],
  },
  'Does deleting an account delete the orders?': {
    text: 'Your shop keeps its orders. Should a customer want those gone too, delete them in your shop’s own admin, as far as the tax office lets you.',
  },
  'Can the app take orders at night?': {
    text: 'Yes, day and night: each order waits in your shop until you look at it. To stop them for a while, “Maintenance mode” on the Store settings tab closes the app.',
    options: ['How do I hear of a new order?', 'Open Store settings'],
  },
  'Can I make apps for others?': {
    text: 'Each online shop has an app of its own. Whoever has a shop can use Tessaly, and invite you on the Store settings tab to work on it.',
    options: ['Can I talk to a person?'],
  },
  'Does a card payment cost me something?': {
    text: 'What the payment service of your shop takes, just as on your website. Whether your Tessaly plan has a share of its own stands in your Tessaly account.',
    options: ['Do you take a share of my sales?'],
  },
  'Can people leave a tip or donate?': {
    text: 'If your shop offers it, the app does too: as a product to put into the cart, or as a question at the checkout.',
  },
  'Can shoppers see only good reviews?': {
    text: 'Each review waits until your shop accepts it: which ones show is up to you, in your shop’s own admin. Honest ones with a kind answer bring more trust than five stars everywhere.',
    options: ['Hide the reviews'],
  },
}

const PAYMENT =
  /\b(apple pay|google pay|paypal|klarna|ideal|twint|stripe|american express|amex|credit cards?|cards?|invoice|cash on delivery|cash|instal?ments|bank transfer|gift cards?)\b/i
const PAYMENTS: Readonly<Record<string, string>> = {
  'apple pay': 'Apple Pay',
  'google pay': 'Google Pay',
  paypal: 'PayPal',
  klarna: 'Klarna',
  ideal: 'iDEAL',
  twint: 'TWINT',
  stripe: 'Stripe',
  amex: 'American Express',
  'american express': 'American Express',
}

const ASKS_WHETHER = /^\W*(?:can|could|do|does|will|is|are|would)\b/i

const TURNS_OFF = /\b(?:off|remove|hide|stop|without)\b/i

function howToPay(words: string): Reply {
  const [named = ''] = PAYMENT.exec(words) ?? []
  const way = PAYMENTS[named.toLowerCase()] ?? (named.toLowerCase() || 'that')
  return {
    text:
      ASKS_WHETHER.test(words) && !TURNS_OFF.test(words)
        ? `Yes, if your shop’s checkout takes ${way}: the app uses the same one. You switch each way to pay on or off in your shop.`
        : 'The app takes whatever your shop’s checkout takes, such as cards or PayPal. You switch each of them on or off in your shop.',
  }
}
