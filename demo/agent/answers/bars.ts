import type { AnswersByQuestion } from './answer'

/** Answers about the top bar, the logo, the search bar and the tab bar. */
export const barAnswers: AnswersByQuestion = {
  'Can I add a tab to the bar at the bottom?': {
    text: 'The bar at the bottom has its own set of tabs: those that are hidden can be shown, and each can have another name. What has no tab can have a button or a row of icons on the home page.',
    options: ['Rename a tab', 'Add a row of icons that link to pages in my app'],
  },
  'Is the cart at the top?': {
    text: 'The cart has its icon at the top on the right, with the number of things in it.',
    options: ['Make the icons in the header bigger', 'Make the icons in the header green'],
  },
  'What is the number on the cart?': {
    text: 'It counts what lies in the cart, so that nobody forgets it. With an empty cart it is gone.',
    options: ['Show me the cart'],
  },
  'Can the cart have another icon?': {
    text: 'Press “Designer” at the top of the window, then the bar on the phone: each tab has its icon there, with hundreds to choose from. I can give them all one style.',
    options: ['Use one icon style everywhere', 'Make the tab bar icons green'],
  },
  'Can the search or the header stay in sight?': {
    text: 'The top bar and the bar at the bottom stay by themselves; the search bar and your news scroll with the home page. A search tab at the bottom is always there.',
    options: ['Show the search tab again', 'Make the search bar stand out'],
  },
  'Can the logo have another font?': {
    text: 'Your logo is a picture, with its letters and colours in it. Another picture can take its place, or the name of your shop in letters.',
    options: ['Change the logo in the header', 'Show my shop’s name in the header'],
  },
  'Can the bar at the bottom be hidden?': {
    text: 'It stays at the bottom, as shoppers find their way with it. Its look can change, though:',
    options: ['Fewer tabs', 'Show only icons in the bottom bar', 'Floating tab bar', 'Glass tab bar'],
  },
  'Can the bar at the bottom shrink while people scroll?': {
    text: 'A plain bar lies flat on the edge, and a glass one lets your products shine through. On iPhones it can also hide while people scroll: press “Designer” at the top of the window, then “Options” and “Bottom bar”.',
    options: ['Plain tab bar', 'Glass tab bar', 'Make the tab bar smaller'],
  },
  'Why does the search not find something?': {
    text: 'It looks for words, typed or spoken, in the names, categories and short descriptions of your products. Write the words that people use there, in your shop, and it finds them.',
    options: ['Let shoppers search by voice'],
  },
  'What is the person icon at the top?': {
    text: 'It leads shoppers to their profile. With your logo on the left, it makes room for it.',
    options: ['Put my logo on the left'],
  },
  'What is the tab bar?': {
    text: 'The tab bar is the row of icons at the bottom of the phone. The header, or top bar, is the line at the very top with your logo and the cart.',
    options: ['Glass tab bar', 'Make my logo bigger'],
  },
  'What is the wishlist for?': {
    text: 'A tap on the heart keeps a product in the shopper’s wishlist, so that they find it again later.',
    options: ['Show the wishlist tab again', 'Hide the hearts on the cards'],
  },
  'Can the header be hidden?': {
    text: 'It has to stay, as shoppers reach their account and the cart there. It can take less room, though:',
    options: ['Slimmer header', 'Smaller icons in the header', 'Glass header'],
  },
}
