import type { Reply } from '../wishes/wish'
import { type Answers, byWords } from './answer'

/** "A photo of the sea at the top" is to show the sea. */
const SUBJECT =
  /\b(?:photo|foto|picture|image|pic|shot)s? (?:of|with) (?:an? |the |some |my |our )?(\p{L}+(?: (?!(?:at|for|in|on|to|from|by|as|behind|right|please|and|that|i|you|we)\b)\p{L}+)?)/iu

/** "A photo of my shop" is on no other website. */
const OF_OURS =
  /\b(?:photo|foto|picture|image|pic|shot)s? (?:of|with) (?:(?:my|our) (?:shop|store|studio|workshop|team|family|house|café|cafe|bakery|garden|dog|cat|self)|me|us|myself|ourselves)\b/i

/** Offers the wishes with what the photo is to show in place of their star. */
function photoFor(words: string, wishes: readonly string[]): Reply {
  if (OF_OURS.test(words))
    return {
      text: 'Only you have such a photo. Send me one, and I put it on your home page.',
      options: ['Add a picture of ours'],
    }
  const subject = SUBJECT.exec(words)?.[1]?.toLowerCase()
  return {
    text: subject
      ? `I look for free photos, which a shop may use. Shall it be one of ${subject}?`
      : 'I look for free photos, which a shop may use. What should it show?',
    options: (subject ? [subject] : ['coffee', 'linen']).flatMap((one) => wishes.map((wish) => wish.replace('*', one))),
  }
}

/** The home page: which sections it has, what they show and where they stand. */
export const homeAnswers: Answers = {
  'Can I have a gift guide?': {
    text: 'Yes: as rows by price, so that everybody finds a gift for their budget, or as a few products that I pick.',
    options: ['Let shoppers browse my products by price', 'Pick four products for my home page'],
  },
  'Which review shall go?': {
    text: 'Whose is it? Write “Remove the review by”, and the name.',
    completes: 'Remove the review by …',
    options: ['Hide the reviews'],
  },
  'Is there enough room between things?': {
    text: 'Where should there be more room, or less?',
    options: [
      'More room between the sections',
      'Less space between the sections',
      'More room between the products',
      'More room around the home page',
    ],
  },
  'Can there be a line between the sections?': {
    text: 'Yes, a thin one. Below which section?',
    options: ['banner', 'categories', 'products'].map((name) => `Draw a thin line below the ${name}`),
  },
  'Can you find a photo for me?': (words) =>
    photoFor(words, ['Find a free photo of *', 'Open the home page with a free photo of *']),
  'What if I have no picture?': {
    text: 'Then I draw a poster with the photos of your products, or look for a free photo.',
    options: ['Make a poster', 'Can you find a photo for me?'],
  },
  'Can the home page begin with a photo?': (words) =>
    photoFor(words, ['Open the home page with a free photo of *', 'Find a free photo of *']),
  'Can a photo lie behind the home page?': (words) => photoFor(words, ['Put a photo of * behind my home page']),
  'Can the words on the banner be bigger?': {
    text: 'They are part of the picture, so I would draw a new one. What shall it say?',
    completes: 'Let the banner say “…”',
  },
  'A button on the home page': {
    text: 'What should it open? Write the address of a page of your website, for example.',
    completes: 'A button that opens …',
  },
  'What should stand first on my home page?': {
    text: 'What most of your shoppers come for. A flat banner with your bestsellers right below it shows both at once, and whatever you try, one press takes it back.',
    options: ['Make the banner smaller', 'Put my best sellers at the top of the home page'],
  },
  'Why is a picture blurry?': {
    text: 'It is shown larger than it is. A banner needs 1200 × 600 pixels, a logo 600 × 200. Send me a larger one; product pictures come from your shop.',
    options: ['Use it as a banner', 'Here is my logo'],
  },
  'Can banners take turns?': {
    text: 'Yes. Press “Designer” at the top of the window, then the banner on the phone: there you add more pictures, and choose whether and how fast they change.',
    options: ['Use it as a banner', 'Can you find a photo for me?'],
  },
  'Where do I change the pictures?': {
    text: 'Here: say which one, and send me the new picture. Or press “Designer” at the top of the Design tab, and then the picture on the phone. Product pictures come from your shop.',
    options: ['Replace the picture of the banner', 'Add a picture of ours'],
  },
  'Can the logo stand in the banner?': {
    text: 'Your logo stands in the bar at the top of the app. A banner can only have it as part of its picture: send me one with your logo in it.',
    options: ['Replace the picture of the banner', 'Put my logo in the middle'],
  },
  'Can the banner do without its words?': {
    text: 'They are part of the picture. Send me one without words, and it takes its place.',
    options: ['Replace the picture of the banner'],
  },
  'Can the categories have other pictures?': {
    text: 'Categories have their pictures from your shop. Change them there, and the app follows by itself.',
    options: ['Make the categories round'],
  },
  'Can the home page show what people looked at?': {
    text: 'There is no section for that. Your bestsellers and what is new help them choose as well:',
    options: ['Add a section with my bestsellers', 'Show my newest products in a row to swipe'],
  },
  'Can other pages have sections?': {
    text: 'Sections and banners stand on the home page. At the top of other pages I can put a few words, or a countdown.',
    options: ['Put “Free delivery” at the top of the cart page', 'Add a countdown to the cart page'],
  },
  'Can a photo be made brighter?': {
    text: 'I can’t change a photo itself. Send me a better one, and it takes the place of the first picture of the banner. Product pictures come from your shop.',
    options: ['Replace the picture of the banner', 'How do I take good product photos?'],
  },
  'Can one product be left out?': {
    text: 'Press “Designer” at the top of the Design tab, and then the row on the phone: there you choose which products it shows.',
    options: ['Pick four products for my home page'],
  },
  'Can the footer go?': {
    text: 'The home page ends with its last section. The bar below it holds your tabs, which customers need to get around.',
    options: ['Hide the last section', 'How is my app designed right now?'],
  },
  'How do I move a section?': {
    text: 'Tell me where it should go: “put the reviews below the banner”, “categories first”, or “move the products up”.',
    options: ['Change the order of my home page'],
  },
  'Can a section be copied?': {
    text: 'I can’t copy one. Press “Designer” at the top of the Design tab, and add another of its kind: you fill it with what you like.',
    options: ['Which sections can I add?'],
  },
  'Which size should a banner have?': byWords([
    /\blogo\b/i,
    {
      text: 'Best are about 600 × 200 pixels, as a PNG with a transparent background.',
      options: ['Here is my logo'],
    },
  ])({
    text: 'Best are 1200 × 600 pixels or more, twice as wide as high, with words and faces in the middle. As it comes to phones of all sizes, the edges may be cut.',
    options: ['Use it as a banner', 'Make the home banner bigger'],
  }),
  'What happens when the countdown ends?': {
    text: 'Your shoppers no longer see it then; only you still do. Prices are a matter of your shop: end the sale there.',
    options: ['Remove the countdown', 'Count down to a date that I name'],
  },
  'Can some people see another home page?': {
    text: 'No, the home page is the same for everybody. A push message can speak to your regulars.',
    options: ['Open Push Notification', 'Add a section with my bestsellers'],
  },
  'What is a section?': {
    text: 'A section is one part of a page: the large picture at the top (the banner), your categories, a row of products, the reviews. Products stand on cards. You can also say it in your own words.',
    options: ['How is my app designed right now?', 'Which sections can I add?'],
  },
  'Can the app have pages of its own?': {
    text: 'The app has a page about your shop and one to contact you. Others stay on your website, and a button can open them: write “A button “Recipes” that opens”, and the address.',
    options: ['Say in a few words who we are', 'Add my YouTube video to the home page'],
  },
  'Which picture do you mean?': {
    text: 'Which picture is that? Name what stands above it or on it, or press “Designer” at the top of the window and then the picture on the phone.',
    options: ['Make the banner smaller', 'Smaller product pictures', 'Replace the picture of the banner'],
  },
  'Where do customers read about us?': {
    text: 'On the page about your shop, which opens from the account page. A few words about you can stand on the home page too, where more people read them.',
    options: ['Say in a few words who we are'],
  },
  'Can you find an icon for me?': {
    text: 'Yes, there are thousands, in the colours of your app. Say what it should show, and the words beside it:',
    options: ['Find some gift icons', 'Add a gift icon that says "Wrapped for free" to the home page'],
  },
}
