import type { AnswersByQuestion } from './answer'

/** The options for each page when the merchant asks how that page can look better. */
const PAGE_IMPROVEMENTS = {
  'home page': [
    'Add a section with my bestsellers',
    'Let the banner change by itself',
    'Colour my app after my banner',
  ],
  'category page': [
    'Two columns on the category pages',
    'Put "New every Friday" between the products of all categories',
    'Show the categories as pills',
  ],
  cart: ['Bigger pictures in the cart', 'Rounder cart items', 'Suggest products on sale in the cart'],
  profile: [
    'Profile tiles in one column',
    'A soft green background for the profile page',
    'Put "Nice to have you here" at the top of the profile page',
  ],
  'product page': ['Product pictures in a grid', 'Fold up the product description', 'Keep the buy button in sight'],
  'orders page': [
    'Colour delivered orders green',
    'A soft shadow under the order cards',
    'A soft green background for the orders page',
  ],
  'wishlist page': [
    'Make the empty wishlist friendlier',
    'A soft green background for the wishlist page',
    'Put “Save what you love” at the top of the wishlist page',
  ],
  'search page': [
    'A soft green background for the search page',
    'Put “What are you looking for?” at the top of the search page',
  ],
}

/** Answers about product cards and pictures, the product page, the cart and orders. */
export const productAnswers: AnswersByQuestion = {
  ...Object.fromEntries(
    Object.entries(PAGE_IMPROVEMENTS).map(([page, options]) => [
      `How can the ${page} look better?`,
      {
        text: 'A few things bring it to life. Each shows at once, and “Undo it” takes it back. Which one first?',
        options,
      },
    ]),
  ),
  'Why are there two prices?': {
    text: 'What is on sale shows its old price, crossed out, beside the new one that people pay.',
    options: ['Hide the old price'],
  },
  'Can the app make sounds or vibrate?': {
    text: 'No, it stays silent. Something can move instead:',
    options: ['Animate the icons in the header', 'Let the products slide in'],
  },
  'Can the cards differ from each other?': {
    text: 'All cards share one look. A single product stands out best with a banner of its own, or as the first in its row.',
    options: ['Introduce my newest product', 'Put one product before the others'],
  },
  'Can new products have a label?': {
    text: 'The cards mark by themselves what is new, reduced or sold out, and have no other labels. A row on the home page can show what is new.',
    options: ['Show discounts in percent', 'Show my newest products in a carousel'],
  },
  'What are the stars on the cards?': {
    text: 'What customers gave a product in your shop: the stars on average, and how many they were.',
    options: ['Hide the ratings on the cards'],
  },
  'Why do my products have no stars?': {
    text: 'A product has stars once customers have rated it in your shop.',
    options: ['Show the ratings on the cards', 'Can customers write reviews in the app?'],
  },
  'Can there be a “Buy now” button?': {
    text: 'The button on the product page puts things into the cart, and the next press leads to the checkout. It can say other words, though.',
    options: ['Change the text “Add to Cart” to “Buy now”', 'Make the buy button bigger'],
  },
  'What does the plus on the cards do?': {
    text: 'It puts the product into the cart at once, without its page being opened.',
    options: ['Hide the plus on the cards'],
  },
  'What can customers do in the app?': {
    text: 'They look around and search, keep favourites in their wishlist, order and pay, and see where their orders are. Each order arrives in your shop, day and night.',
    options: ['How do my customers pay?', 'Where do I see my orders?'],
  },
  'How does my app look trustworthy?': {
    text: 'Promises that you keep, words from real customers, and a line about safe payment where people pay. Which one first?',
    options: [
      'Add trust badges with my own promises',
      'Add a review from a customer',
      'Put “Safe payment” above the checkout button',
    ],
  },
  'Can shoppers look at a product without opening it?': {
    text: 'Yes: a long press on a card opens a first look, above the page where they are.',
  },
  'Can the cart show what is missing for free delivery?': {
    text: 'It can’t count that down, but it can say from when delivery is free: write it like this.',
    options: ['Put "Free delivery from €60" at the top of the cart'],
  },
  'Can the product page have another order?': {
    text: 'Yes. Say which part should come before which:',
    options: [
      'Put the price above the title on the product page',
      'Put the reviews above the description on the product page',
    ],
  },
  'Where do names and prices stand on the cards?': {
    text: 'Below the picture, first the name and then the price. They can also stand on the picture.',
    options: ['Overlay cards', 'Put the product names in the middle'],
  },
  'Can people zoom into a picture?': {
    text: 'A card shows the first picture of a product, and its page all of them. With the pictures in a grid there, a tap shows one over the whole screen, and two fingers come closer.',
    options: ['Product pictures in a grid'],
  },
  'How do I take good product photos?': {
    text: 'Near a window, on a plain ground, and all of them square: so they look alike side by side. About 1200 pixels are plenty. I can cut out what stands behind your products.',
    options: ['Remove the background from my product photos', 'Square product pictures'],
  },
  'Can people share a product?': {
    text: 'With what their phone has for it, such as a picture of the screen. On your website each product has an address that can be sent.',
  },
  'Who chooses what goes with a product?': {
    text: 'Your shop does: set there what belongs together, and the app follows. Here you decide whether suggestions show at all.',
    options: ['Remove the related products', 'Turn off the suggestions in the cart'],
  },
  'Can prices be shown without cents?': {
    text: 'Prices stand in the app as your shop has them, cents included. What belongs to them can stand below, on the product page:',
    options: ['Put “All prices include VAT” below the price on the product page', 'Bigger prices on the cards'],
  },
  'Can the prices have another font?': {
    text: 'Yes, they can have a font of their own. Which one?',
    options: [
      'Use the font Lato for the prices',
      'Use the font Barlow for the prices',
      'Use the font Anton for the prices',
    ],
  },
}
