import { getOwn } from '#shared/records'
import { getNextOccasions } from './end-dates'
import type { Intent } from './intent'

const FESTIVE_HEADER_OPTIONS = ['Festive Diwali header', 'A Christmas header', 'Remove the festive header']

/** Topics of the Designer's "ask the assistant" buttons, with requests that the demo's assistant can carry out. */
const OPTIONS_BY_SETTING: Readonly<Record<string, readonly string[]>> = {
  'the background of a page': ['A soft green background for the cart page', 'Give the profile page a pink background'],
  'the fonts': ['Use the font Lato', 'Elegant headings', 'Bigger text'],
  'the top bar': ['Slimmer header', 'Glass header', 'Make the header green'],
  'the search bar': ['Rounder search bar', 'A voice button beside the search'],
  'the offer banner': ['Offer banner: Free gift wrapping this week', 'Offer banner: New things every Friday'],
  'the title animation': ['Let the headings fade in'],
  'the colours of a page': ['Plum buttons on the profile page', 'Make the buttons on the orders page teal'],
  'the padding of a page': ['More room around the cart page', 'More space on the orders page'],
  'the style of a section': ['A light trail around the banner', 'A frame around the categories'],
  'the bottom bar': ['Glass tab bar', 'Floating tab bar', 'Plain tab bar'],
  'the category selector': ['Show the categories as pills', 'Show the categories as cards'],
  'the product card layout': ['Minimal product cards', 'Bold cards', 'Three products in a row'],
  'the look of the product cards': ['Show discounts in percent', 'Bigger prices on the cards'],
  'the product grid on the category page': ['Three columns on the category pages', '2 columns in every category'],
  'the buttons': ['Round buttons', 'Make the buttons green'],
  'the product page': ['Show the product pictures as a gallery', 'Fold up the product description'],
  'the login and register screens': ['A wall of my products behind the sign-in form'],
  'the profile tiles': ['Profile tiles in one column'],
  'the cart item cards': ['Rounder cart items', 'Bigger pictures in the cart'],
  'the cart sections': ['Call the suggestions in the cart "Complete the look"', 'Turn off the suggestions in the cart'],
  'the order cards': ['A soft shadow under the order cards'],
  'the order status colours': ['Colour delivered orders green', 'Show pending orders in orange'],
  'an empty page': ['Friendlier words for the empty cart', 'Make the empty wishlist friendlier'],
  'the loading placeholders': ['Warmer loading placeholders'],
  'what a page shows': ['Hide the rating on the product page', 'Remove the related products from the product page'],
  'the words in the app': ['Call the cart Basket', 'Call the wishlist "Favourites"'],
  'the blocks on a built-in page': [
    'Put "Gift wrapping is free" at the top of the cart',
    'Add a countdown to the wishlist page',
  ],
  'the blocks on a category page': ['Put "New every Friday" between the products of all categories'],
  'a custom section': ['Add a footer with the name of my shop'],
  'the category showcase': ['Build a category showcase'],
  'the sponsored banner': ['Sponsor banner for Acorn Tea: "Tea for quiet mornings"'],
  'the colours around the banner': ['Colour my app after my banner'],
  'the background of the app': ['Make the background green', 'Change the background to pink'],
  'the festive top bar': FESTIVE_HEADER_OPTIONS,
  'the video behind the festive top bar': FESTIVE_HEADER_OPTIONS,
  'the picture behind the festive top bar': FESTIVE_HEADER_OPTIONS,
}

/** Intents for the requests that the Designer's buttons send for the merchant. */
export const designerIntents: Intent[] = [
  {
    examples: [
      'I want to change the words in the app. Ask me what I would like it to look like.',
      'I want to change icon 2 of the festive top bar. Ask me what I would like it to look like.',
    ],
    requiredPatterns: [/^I want to change (?:icon \d+ of )?(.+)\. Ask me what I would like it to look like\.$/],
    answer: (setting) => ({
      text: 'What would you like? This is what I know how to do there.',
      options: getOwn(OPTIONS_BY_SETTING, setting) ?? ['What can you do?'],
    }),
  },
  {
    examples: ['Add a festive top bar to my app that suits the season. Ask me anything you need first.'],
    requiredPatterns: ['festive top bar'],
    beside: 'that suits the season|ask me anything you need first',
    answer: () => ({
      text: 'Which festival comes next for you?',
      options: getNextOccasions(new Date()).map((occasion) => `A ${occasion} theme`),
      completes: 'A … theme',
    }),
  },
  {
    examples: [
      'Make a short looping video banner from my product photos. Ask me which products and what words I want.',
    ],
    requiredPatterns: ['video banner', 'product photos'],
    beside: 'short|looping|ask me which products and what words',
    answer: {
      text: 'I take your newest products. Shall it show the name of your shop, or words of yours?',
      options: ['Make a video banner', 'Make a video banner that says "New every Friday"'],
    },
  },
]
