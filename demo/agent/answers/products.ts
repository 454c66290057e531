import { type Answers, byWords } from './answer'

/** Product cards and their pictures, the product page, the cart and the orders. */
export const productAnswers: Answers = {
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
  'Can one product hide its price?': {
    text: 'Prices on the cards show for all products or for none. For a piece without a fixed price, say in its description how to ask.',
    options: ['Remove the prices from the cards', 'Add a WhatsApp button'],
  },
  'Can the price say more?': {
    text: 'A price stands in the app as your shop has it. What belongs to it, such as the price per kilo, can stand in the description there.',
    options: ['Put “All prices include VAT” below the price on the product page'],
  },
  'Can new products have a label?': byWords([
    /\b(?:sale|discount|offer|reduced)\b/i,
    {
      text: 'A product with a reduced price has its sale badge by itself, and the others have none. You set that price in your shop’s own admin.',
      options: ['Show discounts in percent', 'Make the discount badges green'],
    },
  ])({
    text: 'The cards mark by themselves what is new, reduced or sold out. They have no other labels, but a row on the home page can show what is new.',
    options: ['Show discounts in percent', 'Show my newest products in a row to swipe'],
  }),
  'Why do my products have no stars?': {
    text: 'A product has stars once customers have rated it in your shop.',
    options: ['Show the ratings on the cards', 'Can customers write reviews in the app?'],
  },
  'What are the stars on the cards?': {
    text: 'What customers gave a product in your shop: the stars on average, and how many they were.',
    options: ['Hide the ratings on the cards'],
  },
  'Can there be a “Buy now” button?': {
    text: 'The button on the product page puts things into the cart, and the next press leads to the checkout. It can say other words, though.',
    options: ['Change the text “Add to Cart” to “Buy now”', 'Make the buy button bigger'],
  },
  'What does the plus on the cards do?': {
    text: 'It puts the product into the cart at once, without its page being opened.',
    options: ['Hide the plus on the cards'],
  },
  'How can the home page look better?': {
    text: 'A few things that bring it to life. Each shows at once, and “Undo it” takes it back. Which one first?',
    options: ['Add a section with my bestsellers', 'Let the banner change by itself', 'Colour my app after my banner'],
  },
  'How can the category page look better?': {
    text: 'Products can stand in other columns there, a line of yours between them, and the way to other categories can look different. Which one first?',
    options: [
      'Two columns on the category pages',
      'Put "New every Friday" between the products of all categories',
      'Show the categories as pills',
    ],
  },
  'What can customers do in the app?': {
    text: 'They look around and search, keep favourites in their wishlist, order and pay, and see where their orders are. All of it is in your app already.',
    options: ['Show me the cart', 'Show me the wishlist', 'Which sections can I add?'],
  },
  'Can the cart show what is missing for free delivery?': {
    text: 'It can’t count that down, but it can say from when delivery is free: write it like this.',
    options: ['Put "Free delivery from €60" at the top of the cart'],
  },
  'How can the cart look better?': {
    text: 'It has room for larger pictures, rounder corners and a word of yours. Which one first?',
    options: ['Bigger pictures in the cart', 'Rounder cart items', 'Offer products on sale in the cart'],
  },
  'How does my app look trustworthy?': {
    text: 'Promises that you keep, words from real customers, and a line about safe payment where people pay. Which one first?',
    options: [
      'Add trust badges with my own promises',
      'Add a review that a customer gave me',
      'Put “Safe payment” above the checkout button',
    ],
  },
  'How can the profile look better?': {
    text: 'Its tiles can stand below each other, and the page can have a soft colour or a greeting of yours. Which one first?',
    options: [
      'Profile tiles in one column',
      'A soft green background for the profile page',
      'Put "Nice to have you here" at the top of the profile page',
    ],
  },
  'How can the product page look better?': {
    text: 'It can show the pictures in a grid, fold up the description and keep the buy button in sight. Which one first?',
    options: ['Product pictures in a grid', 'Fold up the product description', 'Keep the buy button in sight'],
  },
  'Can shoppers look at a product without opening it?': {
    text: 'Yes: a long press on a card opens a first look, above the page where they are.',
  },
  'Can the product page have another order?': {
    text: 'Yes. Say which part should come before which:',
    options: [
      'Put the price above the title on the product page',
      'Put the reviews above the description on the product page',
    ],
  },
  'Can I set a minimum order?': {
    text: 'That is a rule of your shop: set it there, and the app follows. The cart can tell people about it.',
    options: ['Put “Minimum order €20” at the top of the cart'],
  },
  'Where do names and prices stand on the cards?': {
    text: 'Below the picture, first the name and then the price. They can also stand on the picture.',
    options: ['Overlay cards', 'Put the product names in the middle'],
  },
  'Can people zoom into a picture?': {
    text: 'Yes, with the pictures in a grid: a tap then shows one over the whole screen, and two fingers come closer.',
    options: ['Product pictures in a grid', 'Let the pictures on the product page fill the whole width'],
  },
  'Can a product have a video?': {
    text: 'A product’s page shows the pictures from your shop. Films that open a product can stand on the home page.',
    options: ['Shoppable videos', 'Add my YouTube video to the home page'],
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
  'How can the orders page look better?': {
    text: 'Each status can have its own colour, and the cards of the orders a soft shadow. Which one first?',
    options: [
      'Colour delivered orders green',
      'A soft shadow under the order cards',
      'A soft green background for the orders page',
    ],
  },
  'How can the wishlist page look better?': {
    text: 'It can have friendlier words while it is empty, a soft colour, or a word of yours at the top. Which one first?',
    options: [
      'Make the empty wishlist friendlier',
      'A soft green background for the wishlist page',
      'Put “Save what you love” at the top of the wishlist page',
    ],
  },
  'How can the search page look better?': {
    text: 'It shows what sells best until somebody types. A soft colour or a word of yours gives it more life. Which one first?',
    options: [
      'A soft green background for the search page',
      'Put “What are you looking for?” at the top of the search page',
    ],
  },
  'What do people see when nothing is found?': {
    text: 'The app says that it found nothing, and offers to browse your categories.',
  },
  'Can prices be hidden from guests?': {
    text: 'Everybody who sees a product sees its price on the product page. On the cards the prices can be hidden, for all.',
    options: ['Remove the prices from the cards'],
  },
  'Can a card show several pictures?': {
    text: 'A card shows the first picture of a product. All of them are on its own page, to swipe through or as a grid.',
    options: ['Product pictures in a grid'],
  },
  'Can prices be shown without cents?': {
    text: 'Prices stand in the app as your shop has them, cents included. How they look is up to you:',
    options: ['Bigger prices on the cards', 'Prices in the same colour as the buttons'],
  },
  'Can the prices have another font?': {
    text: 'Yes, they can have a font of their own. Which one?',
    options: [
      'Use the font Lato for the prices',
      'Use the font Barlow for the prices',
      'Use the font Anton for the prices',
    ],
  },
  'How long is a product new?': {
    text: 'The app goes by the day on which you added a product to your shop, and the badge leaves by itself.',
    options: ['Hide the new badges', 'Show my newest products in a row to swipe'],
  },
}
