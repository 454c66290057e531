import type { Ways } from './ways'

/** Product cards and their pictures, the product page, the cart and the orders. */
export const productWays: Ways = {
  'Show {number} products side by side': `
    {number} products next to each other
    {number} in a row
    {number} columns
    {number} products per row
    two things beside each other instead of one
    the products should be {number} in a line
    show {number} at a time
    a grid with {number} columns
    more products on one screen
    i want to see more at once
    fewer products next to each other
  `,
  '{number} columns on the category pages': `
    {number} columns on the category pages
    {number} in a row when you open a category
    more products next to each other in the categories
  `,
  'Bigger product pictures': `
    the pictures are too small
    you can't see the details of my rings
    people want to see the cake, not read about it
    larger photos
    the photos should be the star
    more picture, less text
    make the photos taller
    the pictures of the plants are too small, you don't see the leaves
    big beautiful pictures
    i have good photos, show them
  `,
  'Smaller product pictures': `
    the pictures are too big
    the photos are huge, i have to scroll forever
    smaller photos
    the pictures take the whole screen
    less picture
  `,
  'Show the whole product pictures': `
    the pictures are cut off
    the heads are cut off
    the cakes are cut off at the top
    you only see half of the dress
    the photos are cropped
    half of the shoe is missing in the picture
    show the full picture
    don't crop my photos
    the edges of the pictures are missing
    the lamp doesn't fit in the picture
  `,
  'Square product pictures': `
    all pictures the same size
    the pictures have different heights
    photos like on instagram, square
    the pictures are not even
    make all the photos equal
    it looks messy because every picture has another size
  `,
  'More room between the products': `
    the products are too close together
    everything is squeezed
    more air between the products
    a bigger gap
    the cards stick to each other
    give the products room to breathe
    more white between the pictures
    more distance between the things
    it is cramped
  `,
  'Less space between the product cards': `
    less space between the shoes
    the products are too far apart
    too much empty space between the things
    closer together
    smaller gaps
    the gap is too big
    tighter
  `,
  'Bigger prices on the cards': `
    the price is too small
    people don't see what it costs
    prices way too small, then they act surprised at the counter
    nobody finds the price
    the price must be clear
    large price tags
    the prices should be the first thing people see
  `,
  'Make the prices smaller': `
    the prices are too big
    we sell desire, not discounts, smaller prices
    the price is shouting
    tone the prices down
    the price should not be so important
  `,
  'Remove the prices from the cards': `
    no prices in the list
    hide what it costs until they open it
    people should not see the price first
    show the price only on the product page
    take the prices off
    we do prices on request
  `,
  'Prices in the same colour as the buttons': `
    the prices should match the buttons
    prices in our colour
    colour the prices like the rest
  `,
  'Show the old price crossed out': `
    people should see what it cost before
    the old price with a line through it
    before and now price
    was 50 now 30
    show the original price next to the new one
    strike through the old price
  `,
  'Show discounts in percent': `
    minus 20 percent on the picture
    show how much they save
    a red sticker with the discount
    a sale label on the reduced things
    a little badge that says it is on sale
    show that it is reduced
    percent off on the pictures
  `,
  'Can new products have a label?': {
    ways: `
      a sticker that says new
      put new on the new things
      a label for handmade
      mark the vegan ones
      a badge that says organic
      a limited edition tag
      a bestseller label on the picture
      show which ones are new
      a little flag for local products
    `,
    reply: {
      text: 'The cards have one badge of their own: what is reduced, in percent. Which products are new I can show in a row on the home page.',
      options: ['Show discounts in percent', 'Show my newest products in a row to swipe'],
    },
  },
  'Keep the product names to two lines': `
    the names are too long
    the names of the toys are cut off
    it says wooden locomot and then nothing
    the product names take too much room
    shorter names under the pictures
    some names go over four lines
    you can't read the whole name
  `,
  'Product names in bold': `
    the names should be thicker
    bold names under the pictures
    i want the product names to stand out
    the names are hard to read
  `,
  'Hide the ratings on the cards': `
    no stars under the products
    remove the stars
    we have no ratings yet, it looks empty
    it says zero stars everywhere
    the stars are embarrassing
    take the little stars away
  `,
  'Show the ratings on the cards': `
    show the stars under the products
    people should see how good it is
    stars for every product
    i want the rating next to the price
    where are the stars
  `,
  'Hide the brand on the cards': `
    the name of the supplier should not be there
    why does it say the name of my supplier
    no brand names under the products
    remove the maker from the cards
    customers can see where i buy it
  `,
  'Show the brand on the cards': `
    people ask for the brand
    which brand it is should be on the card
    show who made it
  `,
  'Hide the hearts on the cards': `
    what are these hearts
    the hearts on the pictures are in the way
    no hearts on the photos
    the little hearts are childish
    remove the heart on every product
  `,
  'Red hearts on the cards': `
    make the hearts red
    the hearts should be red like real ones
    another colour for the hearts
  `,
  'A small plus button on the cards': `
    people should be able to put it in the cart from the list
    a quick add button
    buy without opening the product
    a plus on the picture to add it
    add to cart right from the list
    one click buying
  `,
  'Hide the colour swatches on the cards': `
    remove the little colour dots
    the dots under the products
    what are these coloured circles under the picture
    no colour choice in the list
  `,
  'Remove the shadow from the product cards': `
    no shadows
    the cards should be flat
    the shadow looks dirty
    take the grey glow away around the products
  `,
  'Remove the borders from the product cards': `
    no lines around the products
    the boxes around the products are ugly
    no frame around the pictures
    the grey line around every thing can go
  `,
  'Rounder product cards': `
    the pictures should have round corners
    softer cards
    round off the product boxes
    the cards are so square
  `,
  'Fold up the product description': `
    the description is too long
    nobody reads the long text
    the blah blah at the end
    hide the long text until they tap it
    when you open a product there is too much text
    shorter description
    read more button for the text
  `,
  'Put the reviews above the description on the product page': `
    i want the price first and the text at the end when you open a product
    another order on the product page
    the picture, then the volume, then the price
    the description should be further down on the product page
    on the product page the reviews should come before the text
    the price has slipped under the edge on the product page
  `,
  'Keep the buy button in sight': `
    people have to scroll to buy
    the buy button should always be there
    the button to buy is too far down
    a buy button that stays
    customers don't find the button to order
    sticky add to cart
    they can't find where to buy it
  `,
  'A bigger buy button': `
    the buy button is too small
    make it easier to buy
    people must see the buy button
    huge buy button
  `,
  'Remove the related products': `
    don't show other things on the product page
    it shows things that don't belong together
    the suggestions under the product are strange
    no other products below
    you may also like is nonsense
  `,
  'Show the related products on the product page': `
    show what goes with it
    other customers also bought
    similar things below the product
    people who buy this also need that
    recommend something that fits
    bought together
  `,
  'Hide the tags on the product page': `
    what are these words under the product
    remove the keywords
    the tags look ugly
    no tags please
  `,
  'Hide the sku': `
    remove the article number
    what is this number under the name
    the strange code on the product page can go
    customers don't need the item number
  `,
  'Show the product pictures as a gallery': `
    i have five photos of each, people see only one
    all pictures of a product at once
    show more photos on the product page
    swipe through the photos
    little pictures under the big one
  `,
  'Let the pictures on the product page fill the whole width': `
    a big picture when you open a product
    the photo on the product page should go from edge to edge
    full screen photos
    no border around the big photo
  `,
  'Put {text} at the top of the cart': `
    write {text} in the cart
    tell people in the cart that {text}
    a note on the cart page
    a line in the basket that says {text}
    remind people in the cart that we wrap gifts
    gift wrapping
    can they add a gift note
  `,
  'Offer products on sale in the cart': `
    suggest something small in the cart
    cheap things next to the till
    show more things in the basket
    like the sweets at the checkout
    people should add something before they pay
    you might also like in the cart
  `,
  'Turn off the suggestions in the cart': `
    no other products in the cart
    the cart shows things people did not ask for
    the cart is too full
    only their own things in the basket
  `,
  'Rounder cart items': `
    the boxes in the cart should be rounder
    soft corners in the basket
  `,
  'Bigger pictures in the cart': `
    you can't see what you bought
    the pictures in the basket are too small
    larger photos in the cart
  `,
  'Friendlier words for the empty cart': `
    it says your cart is empty, that is so cold
    something nice when the basket is empty
    the empty cart looks sad
    another text when there is nothing in the cart
  `,
  'Call the cart {text}': `
    it should say basket and not cart
    call the cart {text}
    another name for the cart
    we say bag, not cart
    rename cart to {text}
  `,
  'Make the checkout button {colour}': `
    the checkout button in {colour}
    people don't see where to pay
    the button to pay should stand out
    a {colour} pay button
  `,
  'Colour delivered orders {colour}': `
    delivered should be green
    other colours for the order status
    show open orders in {colour}
  `,
  'Add a countdown to the cart page': `
    a timer in the cart
    make people hurry in the cart
    the cart is reserved for ten minutes
  `,
  'More room around the {page} page': `
    the {page} page is cramped
    more air on the {page} page
    the {page} page sticks to the edge
    white space on the {page} page
  `,
  'A soft {colour} background for the {page} page': `
    the {page} page in {colour}
    {colour} behind the {page} page
    the {page} should be {colour}
    make the {page} page {colour}
    only the {page} page in {colour}
  `,
  'Profile tiles in one column': `
    the profile page is a mess
    a simple list on the account page
    the boxes on the profile should be below each other
  `,
  'A wall of my products behind the sign-in form': `
    the login page is boring
    make the sign in page beautiful
    a nicer login
    my products behind the login
    the first page where they log in is so empty
  `,
  'Let the sign-in screen say {text}': `
    a friendly word when they log in
    the login should say {text}
    welcome people when they sign in
    write {text} on the login page
  `,
}
