/*
 * Maps questions about the home page to the answers shown for them. Nearly every entry is a fixed
 * object: a `text`, usually some `options` to pick next and, in a few, a `completes` line with a
 * gap to fill in. The photo question is the exception: its entry is a function that receives the
 * message and builds the answer from the subject found there, so code reading this map has to
 * handle both forms. `ANSWERS` in `index.ts` spreads this map among the others, where a later map
 * wins if two share a question, so each key should stay unique across them.
 */
import type { AnswersByQuestion } from './answer'

/** Captures the subject of a picture: "sea" in "a photo of the sea at the top". */
const PICTURE_SUBJECT_PATTERN =
  /\b(?:photo|foto|picture|image|pic|shot)s? (?:of|with) (?:an? |the |some |my |our )?(\p{L}+(?: (?!(?:at|for|in|on|to|from|by|as|behind|right|please|and|that|i|you|we)\b)\p{L}+)?)/iu

/** Answers about the home page: its sections, what they show and their order. */
export const homeAnswers: AnswersByQuestion = {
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
  'Can you find a photo for me?': (message) => {
    // Group 1 holds one or two words of letters, without a leading article. “Find a photo of the
    // Green Tea for my banner” gives “Green Tea”: “the ” is skipped, and “for” is a word at which
    // the subject has to stop; the result is then lowercased to “green tea”. A message without
    // “of” or “with” after the picture word, such as the question “Can you find a photo for me?”
    // itself, makes `exec` return null, and the optional chaining passes undefined on to `??`,
    // which gives “coffee”. The pattern has no `g` flag, so no position carries over from one
    // message to the next.
    const subject = PICTURE_SUBJECT_PATTERN.exec(message)?.[1]?.toLowerCase() ?? 'coffee'
    // A new object is built for each message, so one subject can't leak into the next answer. The
    // text stays the same whatever was found, and only the first three options carry the subject:
    // “sea” gives “Find a free photo of sea”. Their wording fits the pattern above: reading “Put a
    // photo of sea behind my home page” with it yields “sea” again, because “behind” is among the
    // words that end a subject; without it there, the result would be “sea behind”. Keep the two
    // in step when rewording an option. The last option is fixed, for merchants who have a picture
    // of their own.
    return {
      text: 'I look for free photos, which a shop may use. One of your own shop you have to send me. What should it show?',
      options: [
        `Find a free photo of ${subject}`,
        `Open the home page with a free photo of ${subject}`,
        `Put a photo of ${subject} behind my home page`,
        'Add a picture of ours',
      ],
    }
  },
  'Can the words on the banner be bigger?': {
    text: 'They are part of the picture, so I would draw a new one. What shall it say?',
    completes: 'Let the banner say “…”',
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
  'How do I move a section?': {
    text: 'Tell me where it should go: “put the reviews below the banner”, “categories first”, or “move the products up”.',
    options: ['Change the order of my home page'],
  },
  'Which size should a banner have?': {
    text: 'A banner 1200 × 600 pixels or more, with words and faces in the middle, as phones may cut its edges. A logo about 600 × 200, with a see-through background.',
    options: ['Use it as a banner', 'Here is my logo'],
  },
  'What happens when the countdown ends?': {
    text: 'Your shoppers no longer see it then; only you still do. Prices are a matter of your shop: end the sale there.',
    options: ['Remove the countdown', 'Count down to a date I choose'],
  },
  'Can some people see another home page?': {
    text: 'The home page is the same for everybody, whatever they looked at before. A push message can speak to your regulars.',
    options: ['Open Push Notification', 'Add a section with my bestsellers'],
  },
  'What is a section?': {
    text: 'A section is one part of a page: the large picture at the top (the banner), your categories, a row of products, the reviews. Products stand on cards. You can also say it in your own words.',
    options: ['How is my app designed right now?', 'Which sections can I add?'],
  },
  'Can the app have pages of its own?': {
    text: 'The app has a page about your shop and one to contact you. Others stay on your website, and a button can open them: write “A button “Recipes” that opens”, and the address.',
    options: ['Add a few words about who we are', 'Add my YouTube video to the home page'],
  },
  'Which picture do you mean?': {
    text: 'Which picture is that? Name what stands above it or on it, or press “Designer” at the top of the window and then the picture on the phone.',
    options: ['Make the banner smaller', 'Smaller product pictures', 'Replace the picture of the banner'],
  },
  'Where do customers read about us?': {
    text: 'On the page about your shop, which opens from the account page. A few words about you can stand on the home page too, where more people read them.',
    options: ['Add a few words about who we are'],
  },
  'Which icons are there?': {
    text: 'Thousands, in the colours of your app. Say what one should show, and the words beside it:',
    options: ['Find some gift icons', 'Add a gift icon that says "Wrapped for free" to the home page'],
  },
}
