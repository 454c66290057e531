/*
 * Answers what a merchant asks about matters settled outside the app's design, such as prices,
 * stock, payment, delivery and orders. The exported table ties a question to sample phrasings, one
 * to a line and some with slots such as {text}, and to a reply that is either a fixed object or
 * picked from the merchant's own words. No state is kept here between calls, so the words passed
 * in are what sways a reply. What the table reads while it is built must stand above it; patterns
 * read inside the functions may stand below. Options often repeat a table key word for word, so
 * rename both together.
 */
import { newsIn } from '../wishes/news'
import { textsFor } from '../wishes/shop-texts'
import { WHICH_WORDS } from '../wishes/tabs'
import type { Reply } from '../wishes/wish'
import { byWords, type Ways } from './ways'

/**
 * Stands above the table because the table reads it while the module loads; further down, that
 * read would throw a ReferenceError. The reply about points spreads it behind another option,
 * which copies its entry, while the reply about the cost of a push uses this very array, so
 * nothing may add to it or sort it in place. Other replies, such as those on who the customers are
 * and how many people have the app, write the same option out themselves: a new wording here has
 * to be made there too.
 */
const OPEN_PUSH = ['Open Push Notification']

/**
 * The fallback of whereProductsAre, for questions that name no goods of their own. The pair holds
 * the answer for words that ask to keep products out, and the second call gives the answer for the
 * rest. So "is it possible to hide products from the app only" contains "hide" and is told no,
 * while "where are my products" contains none of the listed words and is told where the products
 * stand. The two answers must stay apart: a merchant who wants products hidden would not be helped
 * by hearing that all of them are in the app.
 */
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
  // On a match, exec gives the whole match first and the captured goods second, hence the skipped
  // first place. Without a match it gives null, which cannot be destructured, so the empty array
  // steps in and leaves goods undefined. "Where are my Mugs" gives "Mugs", which is put into lower
  // case further down, so that the yes line reads "Add a row of products from mugs". That line is
  // a command in the merchant's voice, with the same opening as the option "Add a row of products
  // from one category" offered by other replies.
  const [, goods] = WHERE_GOODS.exec(words) ?? []
  // Reached for "where are my products" or "there are some missing", where no row could be named
  // after anything. A reply may be a ready object or a function of the words, and the check
  // handles both: a function is called with the same words, so that its patterns see the full
  // question, and an object is returned as it stands. Returning here also ensures that goods is a
  // real word below, since toLowerCase on undefined would throw.
  if (!goods) return allProducts instanceof Function ? allProducts(words) : allProducts
  return {
    text: 'All that your shop sells is in the app: in its category, and in the search. Shall I show them on the home page too?',
    yes: `Add a row of products from ${goods.toLowerCase()}`,
  }
}
/**
 * Captures one or two words of goods behind "the", "my" or "our". "Where are my gift cards" gives
 * "gift cards"; "where did my scarves go" gives "scarves", as "go" is barred from second place,
 * and so is "anywhere" in "i can't see the bread anywhere". General words such as "products" are
 * barred from first place, which leaves them to the general reply; the \b behind that list still
 * lets "restaurant" pass although it begins with "rest". \p{L} needs the u flag and takes letters
 * with accents too. Without a g flag, exec starts each question from its beginning.
 */
const WHERE_GOODS =
  /\b(?:where(?:'?s| is| are| did| (?:can|do) i (?:see|find))|(?:can'?t|cannot|don'?t) (?:see|find)) (?:the |my |our )((?!(?:products?|things?|items?|goods|stuff|others?|rest)\b)\p{L}+(?: (?!(?:go|gone|any\w*|in|on|at|now|there|here|then|please)\b)\p{L}+)?)/iu

/** What no design can do, because the shop, Apple, Google or the merchant has it in hand. */
export const elsewhereWays: Ways = {
  'How do I change a price?': {
    ways: `
      hide the cents
      prices without decimals
      no decimals
      raise all prices by five percent
      the vase costs 25 now
      the price of the mug is wrong
      change the price of the candles to 12 euros
      make everything a bit cheaper
      prices are going up from monday
      round the prices
      show prices without the cents
      if i change a price in my shop, does the app know
      do i have to change prices twice
      do i have to do everything twice, here and in the shop
      is the gold rate updated automatically
      lower the price of all shoes
      the butter got dearer, so all my croissants cost more now
      candles are 14 not 12
      the shoes have the wrong price tag
      i want 9.99 instead of 10
      put a euro on everything
      new price list from january
      where do i type in the prices
      prices went up because of the flour
      reduce the rug to 200
      the price of the sarees changes every day with the gold
      can you set everything to half
      give the rings another price
      there's a zero missing in the price
      make the mugs more expensive
      is the price taken from my website
      do you copy the prices from my shop
      can i have other prices in the app than on the web
      the flour went up so all my bread has to cost 20 cents more
      i sell the big vase for 80 now, can you put that in
      my wife changed the prices on the website, do i type them in here again?
      the teapot should be 35, not 53, somebody mixed up the numbers
      everything gets two euros dearer from the first
      where do i write what it costs
      the saree costs 4999 and it says 499
      can you lower the price of the lamps a bit
      i need to correct a price
      the crianza goes up to 12,50
      price for chain set wrong. 89 euro, not 98.
      the tomme costs now 32 the kilo
      they like to bargain, how do i put last price?
      the price is wrong
      change the price of the cake
      make everything 5 euros more expensive
      the old price is wrong
      i changed a price by mistake
      raise the prices
      there is something wrong with the prices
      the prices are not right
      the vase is too cheap
      make the lamp 20 euro
      i want to change the prices
      how do i set prices
      the mug costs 12 now
    `,
    reply: {
      text: 'Prices come from your shop: change them there once, and the app follows by itself.',
    },
  },
  'How do I add a product?': {
    ways: `
      upload my new mugs
      i want to sell something new
      delete the snowboard
      why is there still a snowboard in my shop
      we don't sell that any more
      take the blue jug out of the shop
      remove the old teapot
      the crane is missing
      i can't find the birthday cakes in the app
      edit a product
      change the description of the vase
      the picture of the chair shows the wrong chair
      the sizes are wrong
      a new colour of the scarf is in
      i baked something new, it must be in the app
      we have got honey now too
      can you add the new jackets
      put my sourdough in
      the teddy bear should go, we stopped making it
      throw out the summer dresses
      that board was sold years ago, kick it out
      there's a typo in the product description
      the name of a saree is shown wrong
      it shows paithani as party saree
      import my products
      where do i put in a new article
      the lamp has four pictures in my shop but only one here
      the red version of the bag doesn't show
      does the app take all products or must i choose
      only ten of my two hundred things are there
      we have a new cheese since today, how does it get in the app
      i'd like to take the winter coats out now that it's spring
      there's a product called test, where does that come from
      the photo with the chair belongs to the table
      my candles have no pictures
      someone typed lavendar, it should be lavender, on the soap
      i want to sell my own jam next to the wool
      can you write a new text under the ring
      how do i put my products in the app
      a product needs a second photo
      i want to remove a thing that we don't sell now
      there's a cookery book listed under my name that i've never laid eyes on
      i don't sell snowboards, who put those in there
      we also do candles since this month
      add a new product
      add some products
      delete a product
      i want to put in more products
      how many products do i have
      which products have no picture
      there is a typo in a product name
      two products have the same picture
      i have 300 products, do i have to type them all
      how do the products get into the app
      do i have to add my products again
      where do i put in new products
      remove a product
      our wine tasting is sold out, remove it
      delete one product
      the description of a product is wrong
      where do i change a product
      one product shouldn't be there
      the photo of the red scarf is upside down
      a wrong photo on a product
      i want another picture for the blue mug
      delete the old products
      i don't sell mugs any more
      we stopped selling lamps
      rename a product
      where does the text on the product page come from
      where does this picture come from
      where do these pictures come from
      where did you get these pictures
      i have 4000 products
      can i upload a list of products
      where do i upload my stuff
      i want to add a new cake
      put a new vase in the shop
      change the photo of a product
      my product has the wrong name
      change the photo of the lamps
      the photo of the plates is wrong
      change the picture of the mug
      the picture of the candle is wrong
      a new photo for the blue vase
      i dont see my pictures
      my products have no pictures
      add pictures to the products
      add an image for every product
      the products need pictures
      each product needs a photo
      add more photos to the products
      more photos of my products
      how can i put my articles inside
    `,
    reply: {
      text: 'Your products, with their names, pictures and descriptions, come from your shop. Change them there, and the app follows by itself.',
    },
  },
  'What about products that are sold out?': {
    ways: `
      does the app know by itself what is in stock
      and the stock, does it change by itself
      does the stock go up again when something comes back
      can they hide what's sold out
      it says sold out but i have three here
      sold out things should be grey
      show how many are left
      only two left, tell people
      how many do we have in stock
      the stock is wrong
      change the stock of the candles to 10
      people order things that we don't have
      mark the cakes as sold out
      can people see if it is in stock
      bread is out for today
      don't sell more than ten of these
      put the soap back in stock
      the last cake is gone
      we ran out of flour, no bread tomorrow
      don't show things i can't deliver
      three left in the shop but the app says none
      can it say "only 2 left"
      empty shelves should not be visible
      put unavailable things at the end
      remove everything that isn't available
      stop selling the tickets at fifty
      does the app know when something is finished
      i sold the last one in the shop, does it vanish from the app
      it lets them buy what isn't there
      limit it to two per person
      is the inventory connected
      mark it as unavailable
      how does the app know my stock
      the sourdough is sold out till thursday
      people see things they can't buy, that's annoying for them
      i have only one of each ring, what if two people want it
      there were five saddles and i sold them at the fair, how does the app know
      i want people to see that there are just a few left
      how do i say that something is finished for today
      the app sold a lamp that i don't have any more
      we have none left of the red ones
      the rosado is finished, but the app continues selling it
      article not available but still in the app. why?
      every piece exists only once, what if two people fall in love with it
      today no more kunefe, tomorrow again
      every piece is one of one so when its gone its gone
      in winter the goats give no milk, so i can not sell the fresh one
      we've been out of that drill since easter and it's still in there
      limited variant, only 20 copies, how do i cap that
      no more lilies this season
      hide out of stock products
      hide products that are out of stock
      don't show sold out products
      the red dress is sold out
      hide the out of stock ones
      sold out stuff should be at the end
      why do people see sold out things
      hide products that are sold out
      sold out products should disappear
      don't show what is sold out
      how many do i have left
      the sold out ones shouldn't be there
      is the stock shown
      what happens when something is sold out
      it's sold out but still in the app
      show the stock on the card
      only two left, can people see that
      we have no more vases
      the vase is gone
      how do i say that it's out of stock
      can you set the stock to ten
      i sold everything
      i sold everything, what now
      everything is sold
      i have nothing left to sell
      we don't sell lamps any more
      so no lamps on the first page
      no lamps on the first page please
    `,
    reply: {
      text: 'What is in stock and what is sold out comes from your shop. Change it there, and the app follows by itself.',
    },
  },
  'Who decides the order of my products?': {
    ways: `
      change the order of the products
      the wrong product comes first
      sort the products differently
      keep jewellery and sarees separate
      why is the oldest stuff always first
      who decides what comes first
      put bangles and necklaces apart
      can i sort the list myself
      arrange the products by hand
      the order is random, why
      can i decide myself which shoe people see first
      can i drag the products into another order
      i want another order of the products
      the products are in the wrong order
      where does the order of the products come from
      sort my products differently
      books should be sorted by author
      sort by name
      the order of the products is strange
      newest at the end please
      my products are not in the right order
      the order of my products is wrong
      can i change the order of the products
    `,
    reply: {
      text: 'The order of your products comes from your shop. On the home page I can give one category a row of its own, or introduce your newest product.',
      options: ['Add a row of products from one category', 'Introduce my newest product', 'Put the categories first'],
    },
  },
  'Can I show a size guide?': {
    ways: `
      people ask which size to take
      add a size chart
      where do i write the washing instructions
      what about allergens
      show the ingredients
      add the materials
      can i write the warranty somewhere
      where is it made, people want to know
      a table with sizes
      tell people how to wash the wool
      show the volume of the board next to the price
      i want to write more about each product
      calories per piece
      what does size m mean at our shop, they always ask
      explain how long the necklace is
      is it gluten free, people must see that
      write which skin type the cream is for
      the length of the skis should be visible
      nuts, milk, eggs, where do i put that
      show how strong the coffee is
      people send back shoes because of the wrong size
      the fabric and how to clean it
      put the board sizes right on the little cards
      how big is the vase, nobody can tell
      say how much sun the plant needs
      the volume of the pot is missing
      measurements
      technical data
      how warm must it be washed
      are the candles vegan, where can i write it
      instructions for building the shelf
      people keep asking whether the earrings are nickel free
      they want to know if there are nuts in the cake
      how tall is the plant, that's what everybody asks
      my shoes run small, where can i say that
      i'd like to explain how to look after the leather
      somebody with an allergy must see what's in it
      it must say the year and the grape with every wine
      each cup is different, people should know that before they order
      many people ask if there is pistachio or walnut inside
      ppl keep asking for measurements, where do i add them
      people buy the wrong screws because it doesn't say how long they are
      it would be helpful to explain how to prepare each tea.
      the frame size is important, where can i put that?
      how long will they last, that's what they ask about every bouquet
      show the size chart on the product page
      show the delivery time on the product page
      where do i put allergy info
      show the weight with the price
      is it possible to show the weight
      people ask about sizes
      where can i write how to wash it
      show the author of the book
      add the year of the wine
      nutrition facts
      where do i write what it is made of
      is it possible to write where each cheese comes from
      where do i write where it comes from
      country of origin
      put sizes on the product card
      show the colours that are available
      tell people about the material
      can i show the latin name below
      where do i add more information about a product
      a second line under the product name
      is there room for a size chart
      where do i put a size chart
    `,
    reply: {
      text: 'What the app tells about a product comes from its description in your shop. Write it there, and the app follows. As a question with its answer it can stand on the home page too.',
      options: ['Answer a question that customers ask', 'Fold up the product description'],
    },
  },
  'When do I get my money?': {
    ways: `
      how do i get paid when someone orders
      how do i get the money when somebody buys something
      can i get paid in the app
      how do i get my money
      when do i get it, the money
      who pays me
      how do i get the money for my sales
      when do i get my money
      where does the money go
      my bank account has changed
      how does the money get to my bank
      who collects the payment, you or me
      who takes the money when somebody buys in the app
      how do i get paid
      does the money come to me directly
      when is the money on my account
      does tessaly pay me out
      how long until i have the money
      where do i put in my bank account
      do you keep my money first
      where does the money go when someone buys
      which account does the money go to
      do you pay me or does the shop
      how long until the money arrives
      how do i get my money from the sales
      when does the money come
      how do i get the money people paid
      where is my money from the app
    `,
    reply: {
      text: 'It comes as with orders on your website: from whoever handles the payments of your shop, and as fast. Tessaly never holds it.',
    },
  },
  'Can people buy in the app?': {
    ways: `
      can i sell in the app
      can people buy things in the app
      can my customers order in the app
      can customers buy in the app
      can they order with the app
      do people buy directly in the app
      is it a real shop where people can buy
      does ordering work in the app
      can i sell my products there
    `,
    reply: {
      text: 'Yes. Your customers choose, order and pay in the app as on your website, and each order arrives in your shop.',
      options: ['How do my customers pay?', 'Where do I see my orders?'],
    },
  },
  'How do my customers pay?': {
    ways: `
      how do people pay
      how do people pay in the app
      how do customers pay
      how do shoppers pay
      can people pay in the app
      ways to pay
      payment
      payments
      what can people pay with
      how does paying work
      can people pay a part now and the rest later
      what about paypal
      and paypal?
      and with klarna?
      what about cash
      and by card?
      what about bank transfer
      apple pay
      google pay
      do you take apple pay
      can people use apple pay
      does it have klarna
      is paypal in there
      apple pay work?
      can people pay with paypal
      do you have klarna
      customers want to pay by invoice
      can customers pay with apple pay
      do you support klarna
      can people pay cash on delivery
      is google pay possible in the app
      can they pay cash
      pay at the door
      which cards do you take
      google pay please
      turn off cash on delivery
      pay in instalments
      how do payments work
      bitcoin
      can they tip us
      upi payment should be there
      does the checkout take visa
      pay in the shop when they pick it up
      does it accept american express
      some of my ladies only have cash
      is there a way to transfer the money
      my customers haven't got a credit card
      we need ideal, we are dutch
      people ask for paytm and gpay
      can i see who paid
      a deposit for the big cakes
      pay half now and half later
      somebody wants to pay with a gift card
      remove paypal, it's too expensive for me
      stripe
      the payment page looks strange
      does the app know my payment provider
      which payment methods are there
      can my customers use vouchers from the shop
      some of my customers are old and want to pay when i bring it
      a customer asks if she can pay with her phone
      i get paid in the shop with a little machine, and in the app?
      can customers pay in three parts
      is paying in the app safe for my customers
      i want cash, i don't trust those cards
      can they do transfer?
      can customers pay with paypal
      add apple pay
      i want paypal
      can they pay with klarna
      add google pay
      can people pay by card
      a checkout with paypal
      put payment icons at the bottom
      show visa and mastercard
      cash on delivery
      can people pay when it arrives
      is paypal possible
      which cards can they use
      add cod
      cod please
      it is asking for payment, why
      how does a customer pay with this
      can they pay in the app
      can they pay with twint
      do you support ideal
      do you take american express
      pay later
      can they pay in two parts
      what do customers see after they pay
      a woman asked if she can pay when she picks it up
      can people pay cash when they collect it
      can they pay by bank transfer
      can people pay on invoice
      is credit card possible
      my customers want to pay in cash
      can they pay later
      what if they have no card
      and if he has no card
      what if a customer has no credit card
      can they pay when it arrives
    `,
    reply: howToPay,
  },
  'Is it safe to pay in the app?': {
    ways: `
      how do people pay, is it safe
      is it safe for my customers
      do you store credit cards
      is the payment secure
      where do the card numbers go
      is it safe to pay in the app
      can hackers steal the cards of my customers
      does the app keep the card details
      who sees the bank data of my customers
      are the payments encrypted
      can they save their card
      is the money safe
      is paying safe
      can somebody steal the money
    `,
    reply: byWords([
      /\b(?:store|stored|keep|keeps|kept|save|saved|see|sees|have)\b/i,
      {
        text: 'No card is kept in the app. People pay through your shop’s own checkout, as on your website, and I never see their cards.',
      },
    ])({
      text: 'Yes. People pay through your shop’s own checkout, as on your website, and I never see their cards.',
    }),
  },
  'Is the data of my customers safe?': {
    ways: `
      privacy of my customers
      is my customers data safe with you
      what happens with the data of my customers
      who sees the names and addresses of my customers
      where is the customer data stored
      do you sell the data of my customers
      can anybody read the orders of my customers
      is it safe for my customers to use the app
      does the app spy on people
      what does the app know about my customers
      is the app gdpr safe
      what data do you collect from my shoppers
      is my customers' data safe
      where do you keep the addresses of my customers
      do you see my customers
      does it track people
      the app asks for my location, why
      does the app track my customers
      do customers see each others orders
      can one customer see what another bought
    `,
    reply: {
      text: 'Their names, addresses and orders are kept by your shop, as with your website. Your privacy policy should name the app too.',
    },
  },
  'Where is the checkout button?': {
    ways: `
      where is the checkout button, i dont see it
      how do people get to the checkout
      where do they press to pay
      i can't find the button to pay
      there is no checkout button
      how does somebody buy something here
    `,
    reply: {
      text: 'At the foot of the cart, as soon as something lies in it.',
      options: ['Show me the cart', 'Make the checkout button orange'],
    },
  },
  'Can I change the checkout?': {
    ways: `
      checkout asks too many questions
      the checkout asks too much
      there are too many fields at the checkout
      can the checkout be shorter
      make the checkout nicer
      make the checkout simpler
      people have to fill in so much before they can pay
      why does it ask for a phone number at checkout
      can i remove a field from the checkout
      the payment page is ugly
      can the checkout page look different
      change the checkout page
      i want another text at the checkout
      do people really have to type their company name
      checkout takes too long
      can we skip some steps when paying
      add a note field to the checkout
      make the checkout in my colours
      rename checkout to pay
      call the checkout something else
    `,
    reply: {
      text: 'The page on which people pay stays as it is, so that paying always works. What it asks for is set up in your shop. The cart before it I can change:',
      options: ['How can the cart look better?'],
    },
  },
  'Does the app need a web address?': {
    ways: `
      can i use my own domain
      do i need a domain for the app
      what is the address of my app
      does the app have its own website
      do i need hosting for the app
      under which url is the app
      can i connect my domain
    `,
    reply: {
      text: 'No. People get the app from the App Store and Google Play, and your website keeps its own address.',
      options: ['How do customers get the app?'],
    },
  },
  'What does shipping cost?': {
    ways: `
      shipping to switzerland how much does that cost
      how much is the delivery to france
      what do they pay for shipping
      where do i say what the parcel costs
      change the delivery fee
      we only deliver on fridays
      how long does delivery take
      where do i set the postage
      add dhl
      same day delivery
      express shipping
      i want people to order for a certain day
      they all come at eight, can they choose a time
      we bring it by bicycle in town
      raise the delivery price
      our parcels go with another company now
      i don't send plants in winter
      people ask when it arrives
      islands cost extra
      the big furniture needs a truck
      i need a delivery date for the cakes
      can the app tell where we deliver
      let them choose the post office
      free postage for members
      we only ship inside our own country, can you mention that
      a chair costs much more to send than a candle, how do i do that
      people would like to choose the day the cake comes
      where do i say how long it takes until it arrives
      for the islands the transport is more expensive, where i put this?
      exhaust is too big for normal parcel. how do i set this?
      baklava must arrive in one day, otherwise it is not good
      the cheese must stay cold on the way, how i say this to the people?
      a bike we can not send with the post, they must get it
      my shipping costs are wrong
      change the shipping costs
      the delivery price is wrong
      where do i set the delivery costs
      do you do the shipping
      how do i set up shipping
      who delivers the orders
      is there a minimum order
      they should see shipping cost before checkout
      can you change the shipping price
      how much is delivery in the app
      delivery is too expensive
      the shipping is too expensive, make it 3 euro
      i want 20 euros minimum
      a minimum order of 20 euros
      people should order for at least 30 euros
    `,
    // A function instead of a fixed reply, because merchants use the same topic in two ways: they
    // ask where delivery is set up, or they state something that customers should hear, such as
    // "we only deliver on fridays" among the phrasings above. Both get the same first two
    // sentences, and the words decide what follows. The result must have the shape of any other
    // reply in the table, with a text in it, whichever branch is taken.
    reply: (words) => {
      // Gets the merchant's full words, not a shortened form, and its result is used in two ways
      // below: as a yes or no for whether there is news to pass on, and as an object whose fields
      // go into the reply. A change to what newsIn returns must therefore keep both uses working:
      // something falsy when there is nothing to tell, and otherwise an object that fits into a
      // reply.
      const told = newsIn(words)
      // Shared by both outcomes, so that the merchant hears first that delivery is changed in the
      // shop, even when the app can announce it too. Without that, an offer to tell customers
      // could be taken for a change of the delivery itself. It ends with a full stop and no space;
      // each branch puts the space in before its own sentence.
      const text =
        'Where you deliver, when and for how much is set up in your shop. Change it there, and the app follows.'
      // The order inside the first object matters: the fields of told are spread first and text
      // comes after, so this text replaces one that told may bring, while its other fields stay.
      // Turned round, a text from told would win and the note about the shop would be lost. That
      // branch ends in a question about the place, so the merchant only has to choose. The other
      // branch has no news to place, and shows a full sentence to copy instead, in the form that
      // the reply on free delivery offers as an option.
      return told
        ? { ...told, text: `${text} I can tell your customers; where shall it stand?` }
        : { text: `${text} To tell people about it, write: Announce "Free delivery from 60 euros".` }
    },
  },
  'Can I give some customers other prices?': {
    ways: `
      professionals should see other prices
      wholesale prices
      prices for resellers
      b2b customers pay less
      friends and family discount
      members should pay less
      staff discount
      vip customers
      different prices for companies
      without tax for businesses
      students get ten percent
      gardeners get it cheaper from me
      my regulars should have five percent less
      the yoga teachers pay half
      can hairdressers see trade prices
      a price list for restaurants
      the neighbours pay less, how do i do that
      is it possible that a professional sees other prices
      only my best customers should get the deal
      show net prices to shops
      people from the village get a discount
      teachers discount
      price for those who order a hundred
      bulk discount
      buy ten pay nine
      a login for resellers
      i don't want people to see prices unless they are logged in
      the restaurant next door buys 50 breads a day and pays less
      my own family should get everything cheaper
      i sell to other shops too, they can't pay the normal price
      can i make a price only for the members of our club
      somebody who buys a lot should pay less
      companies want it without the tax
      workshops get 15 percent less. where?
      restaurants buy 20 kilo, for them i make another price
      for companies we have other prices without the btw
      we only sell to restaurants
      only people who log in should see prices
      i want people to log in before they see prices
      different prices for restaurants
      trade prices
      students get a discount
      my wholesale customers pay less
    `,
    // Parts two wishes that share this topic. Hiding prices behind a login cannot be done, so "a
    // login for resellers" or "only people who log in should see prices" gets a plain no, without
    // options that would lead nowhere. Other prices for a group are a matter for the shop:
    // "students get ten percent" matches nothing in the pattern and gets the second text with the
    // welcome discount. The \b on both sides keeps "log" from being found in "catalogue" and
    // "sign" in "design"; for the same reason "login" and "logged" need entries of their own.
    reply: (words) =>
      /\b(?:hide|log|logged|sign|signed|login)\b/i.test(words)
        ? { text: 'No, that isn’t possible: everybody who has the app sees the prices.' }
        : {
            text: 'The app shows one price to everybody. A discount for a group of them is set up in your shop.',
            options: ['Set up a 10% welcome discount'],
          },
  },
  'Can customers collect points?': {
    ways: `
      can i give my regulars something
      like stamps for free coffee
      a stamp card in the app
      and the points
      the tenth coffee is free
      loyalty points
      a stamp card
      every tenth coffee is free
      can we do a loyalty program
      bonus points for every order
      reward my regulars
      a club for our best customers
      collect stamps in the app
      points for friends they bring
      refer a friend
      can you do raffles
      a lottery for customers
      a competition with prizes
      spin the wheel
      a game in the app
      a quiz for customers
      tenth bread for free
      my customers are used to a stamp on their card
      do you have something for faithful customers
      can they win something in the app
      i want to give a bike away to somebody
      a draw for christmas
      whoever brings a friend gets something
      gamification
      can people earn coins
      membership card in the app
      a prize for the hundredth customer
      advent calendar with little surprises
      scratch cards
      let people vote for the next flavour
      a reward for the birthday
      thank people who come every week
      birthday present for customers
      i want my regulars to get something special, they come every week
      we have these little cards with ten cups, could the app do that
      my customers like to win things
      can people get something when they bring a friend
      i'd like to give away a cake every month
      how do i thank the ones who always buy
      is there something like a bonus card
      could we have a little game at easter where they look for eggs
      who buys six bottles gets one, is that possible here?
      buy ten bags of dog food, the eleventh one's on us, can the app keep count?
      xp points for every purchase would be epic
      coffee number ten on the house
      every tenth coffee free
      loyalty card
      can my regulars get something
      bonus for loyal customers
      is there something for loyal customers
      thank my regulars
    `,
    reply: {
      text: 'Points, raffles and games are none of the app’s own. A discount that only the app has thanks your regulars too: the Push Notification tab makes them.',
      options: ['Set up a 10% welcome discount', ...OPEN_PUSH],
    },
  },
  'Can people write to us from the app?': {
    ways: `
      can customers write to me in the app
      can they send me a message
      i dont want whatsapp, can they write otherwise
      chat with my customers in the app
      live chat
      customers should be able to ask me questions by chat
      chatbot for my customers
      can people chat with us in the app
      where do people ask if they have a question about a product
      is there a contact form
      can they message me
      someone has a question about her order, how does she reach me
      i want a chat bubble in the corner
      can my customers send me a photo
      can customers send me pictures
      can people send us a message with a photo
    `,
    reply: {
      text: 'On WhatsApp or by phone: a button on the home page does it. The app has no chat or form of its own.',
      options: ['Add a WhatsApp button', 'Add our phone number'],
    },
  },
  'Can people book or reserve in the app?': {
    ways: `
      can they reserve a table and order
      customers should be able to book a table
      can people book a class in the app
      reserve a board
      people want to book a fitting
      sign up for a course
      reservation
      a form that people fill in
      customers upload a photo for the cake
      engraving text for the ring
      customers want to write to me
      can they make a date for a fitting
      people want to reserve a cake for saturday
      my hairdresser chair, can it be booked
      a table for four
      i need their measurements for the dress
      customers must tell me the name for the engraving
      an online form
      somebody wants an offer for 200 chairs
      tickets for the tasting
      can people order a cake with their own photo
      let them leave me a message in the app
      a list where people put their name
      rent out the boards
      custom orders
      made to measure
      request a quote
      can i add a calendar
      can we put a thing where folks leave their number and we call them back
      i give knitting lessons on tuesdays, can people put their name down?
      for a wedding cake i need to know the date and how many guests
      she wants her dog's name on the collar, where can she write it
      can people reserve a chair at my hair salon
      how do people tell me what to write on the cake
      a form where they leave their wishes
      i need people to choose a time to come
      an author's coming on the 14th and i'd like people to be able to reserve a seat
      folks want to book a grooming, can they do that right there in the app?
      people ask if they may come to the studio and make a bowl themselves
      tournament on saturday, 32 seats, can they sign up in the app
      the people want to make an appointment for the repair
      can customers book an appointment
      book a check-up in the app
      add a calendar with our events
      people book workshops with us
      a table reservation
      can they book a tasting
      we give yoga classes, where do i put the timetable
      how do people book a class
      can people reserve a table
      appointments for haircuts
      can they choose a delivery date
      let people choose the day
      an order form for cakes
      people should be able to write what they want on the cake
      can they upload a photo
      add a button to book a massage
      a booking button
      can they book online
    `,
    reply: {
      text: 'The app sells what your shop sells, and has no calendar of its own. A button can open the page on your website that does, and your phone number or WhatsApp can stand on the home page.',
      options: ['Add a WhatsApp button', 'Add our phone number'],
    },
  },
  'Where do I see my orders?': {
    ways: `
      show me today's orders
      did anybody order something
      how many orders do we have
      where are the orders
      where do i get the address of the buyer
      who ordered the big cake
      new order, what do i do now
      did mrs schmidt order the cake
      what do i have to pack today
      he didn't pay, what now
      where's the list of what was bought
      how many cakes do i have to bake for tomorrow
      are the app orders in the same list as the others
      do orders come into my till
      i sold something! and now?
      is there a place where i see what people bought today
      order came in. where is the address?
      where do the orders come in
      who bought something today
      did anyone buy something
      who bought the blue vase
      who bought the mug
      she paid with the app
      he ordered in the app
      can i see yesterdays orders
      yesterday's orders
      how do i see who ordered
      where's the order from this morning
      i got an order, where is it
      what did people order this week
    `,
    reply: {
      text: 'Orders from the app arrive where all your orders do: in your shop’s own admin, with its e-mails and its refunds.',
    },
  },
  'Where are my products?': {
    ways: `
      why are my products not there
      my products are missing
      i don't see my products in the app
      some products are missing in the app
      where are my products
      are these the products from my shop
      not all products are there
      some products are missing
      i can't see all my products
      only a few products are shown
      i have more products than that
      there are products missing in the app
      why do i see only some of my products
      half of my products are missing
      is there a limit of products
      is it possible to hide products from the app only
      can i leave some products out of the app
      there are some missing
      some are missing
      i can't find my products
      where are all my products
      where are my mugs
      where is my mugs
      where are the cushions
      where's my soap
      where are my candles
      where's the decaf
      where are my gift cards
      where did my scarves go
      where can i see the cushions
      where do i find my earrings
      i can't find my earrings
      i don't see my lamps
      i can't see the bread anywhere
      my candles are not there
    `,
    reply: whereProductsAre,
  },
  'Where can customers see their orders?': {
    ways: `
      can they follow their parcel
      where can people see their orders
      can customers see where the parcel is
      how do they know how far the order is
      can they order the same thing again
      my customer can't find her order
      track your order for customers
      order history
      will they see when it is shipped
      she asks me every day where her package is
      can they look up what they bought last year
      is there a place with their old orders
      how do shoppers know it has been sent
      can the people follow the parcel
      they ring me because they don't know if it was shipped
      where does the client find the invoice
      buy the same again with one press
      do people see if it's on its way
      how does a shopper cancel
      will they be told when it's ready
      people ring me all day to ask where their parcel is, can't they see that themselves?
      a lady wants to buy the same coffee as last time, how does she find it
      does the customer see that i have sent it
      can they see their own orders in the app
      where does my customer look when she wants to know if it's coming
      can people check what they ordered
      can people see what they bought before
      order again
      where are their old orders
      can they see what they bought last year
      can customers track their order
      can they track their order
      where do people track their order
    `,
    reply: {
      text: 'Shoppers who are signed in find their orders on their profile, with how far each one is. A strip above the bottom bar can show the latest one all the time.',
      options: ['Show the latest order above the bottom bar', 'Show me the orders page'],
    },
  },
  'How much do we sell?': {
    ways: `
      how many people opened my app
      who opened the app today
      and how much i made
      how much did i earn
      how much did i make this month
      and how much money came in
      my revenue this month only
      what did i earn with the app
      at what hour do most people buy
      how long do people stay in the app
      how many visitors did i have yesterday
      which pages do people look at
      how much did we make this month
      show me the numbers
      statistics
      how is it going with the sales
      analytics
      are we making money
      how many people look at it
      revenue
      what do people search for
      did we earn something today
      what did the app bring in
      is anybody using this app at all
      did the christmas banner help
      how many people visit the shop
      what was the turnover in march
      what do people click on
      compare this month with last
      where do i see the success
      a chart with the sales
      how many of them come back
      what is our conversion
      do more people buy since we changed it
      what do they look at most
      i'd like to know if the app is worth the money
      my bank wants to know how much i sell through the app
      have we had more orders since the new design
      what was our best month
      are people even looking at my rings
      how many people opened the app today
      i want to see some numbers about my shop
      are people actually buying stuff on there?
      where's the analytics dashboard
      what did we take last week
      show me my sales
      can i see what people buy
      how many orders came from the app
      show me the statistics
      how is it going with the app
      how many visitors do i have
      what are people looking at
      what did we sell this week
      how do i see my sales
      where are my sales
      how many followers do i have
      and how many visitors
      how many visitors does my app have
      where do i see my numbers
      is there a statistic
      what's my turnover this month
      did we sell more than last month
      how is my app doing
      what time do my customers shop
      when do people buy most
      which day is best
      where do my customers come from
      can i see my sales here
      how many visitors did i have
      who visited my shop today
      how many downloads do i have
      how many people looked at my shop yesterday
    `,
    reply: {
      text: 'I can’t see those numbers: what you sell stands in your shop’s own admin, and how many people have your app in App Store Connect and the Google Play Console.',
      options: ['How do I sell more?'],
    },
  },
  'Can the app show how often something was sold?': {
    ways: `
      show how many people bought it
      show how many were sold
      can it say 200 people bought this
      how many people bought it should stand there
      bought by 50 people
      show how popular it is
      show how often a product was sold
      a counter of how many we sold
      people are looking at this right now
      show how many people look at it
      only 3 left, show that
    `,
    reply: {
      text: 'The app doesn’t know how often something was sold, and I make no number up. What people like, it can show by its stars and your bestsellers.',
      options: ['Add a section with my bestsellers', 'Add a review'],
    },
  },
  'How do I sell more?': {
    ways: `
      we need more sales
      nobody buys anything
      people look but don't buy
      what would make people buy more
      business is slow
      how do i get people to come back
      they put it in the cart and leave
      it doesn't sell
      help me earn more
      how can i make more money with the app
      what brings in customers
      sales are down this month
      marketing ideas
      how do i promote this
      what works best to sell
      more turnover
      upselling
      how can i get rich with this
      the shop is empty since january
      lots of visitors, no orders
      my competitor sells twice as much
      they look at the rings and go
      what do i have to do so that people order
      my app has forty users, how do i get four hundred
      i want them to buy a second thing
      i want people to notice the app
      tell me what works for other shops
      we need money badly
      slow season, what can we do
      get the word out
      grow my business
      people forget that we exist
      make them come every week
      we only sold two things this week
      bring people into the shop
      people download the app and then i never hear from them again
      i have lovely things but no one seems to want them
      it's so quiet in the shop, can the app help
      my regulars come, but no new people
      give me some tips to get more customers
      the app doesn't bring me anything
      nobody orders on weekdays
      we got tons of folks looking and hardly anybody buying, what gives?
      other mums have way more followers and orders, what do they do that i don't
      footfall is terrible
      get me new customers
      how do i get more customers
      what are others selling
      how can i earn more
      sales are slow
      i need more orders
      how do i reach more people
      how do i make people come back
      how do i get people to order more
      what works for other shops
      how do i get more orders
      i want more sales
      my sales are bad
      nobody uses my app
      how do i get people to buy
      why does nobody buy
      can you help me with marketing
      how do i reach my customers
      can i do a giveaway
      nobody buys my candles
      nobody buys the expensive ones
      people only look
      they look but they do not buy
      i want that people buy more
      how to increase my sales
      how to grow my business
      i need clients
      i need more clients
      business is bad
      i earn nothing
      i do not earn enough with it
      i must sell more this month
      my rent is due and nobody buys
      help my business is dying
      make people buy
      make them buy more
      i want to become bigger than my competitor
      how can i win more customers
      how do i get more people into the app
      we have many visitors but few orders
      i want more orders
      more orders please
      i would like to double my sales
      the summer is always quiet, what can i do
      nobody knows my shop
      how will people know about my shop
      nobody is clicking on the banner
      nobody clicks on the banner
      nobody presses anything
      people don't click
      my competitor has way better reviews than me
      i want to sell more candles
      i want to sell more soap
      i want to sell more bread
      we want to sell more cakes
      help me sell my candles
      how can i sell more shoes
      my app is live but i have zero downloads
      zero downloads
      no downloads
    `,
    reply: {
      text: 'What helps most: a push when there is something new, a small welcome discount, your bestsellers high up on the home page, and a reminder to those who left their cart.',
      options: [
        'Add a section with my bestsellers',
        'Write a push for my weekend sale',
        'Set up a 10% welcome discount',
        'Who left items in their cart?',
      ],
    },
  },
  'Can the app speak another language?': {
    ways: `
      home page in dutch
      the home page should be in french
      can i have the app in hindi
      my customers read arabic
      put everything in tamil
      translate the app into german
      my customers speak french
      can it be in dutch
      everything in spanish
      the buttons are in english, my customers are polish
      change the language
      it says add to cart, i want it in my language
      the words on the buttons should be german
      why are there english names
      tamil version
      can tourists read it in english
      why is everything in english, we live in italy
      the app should talk dutch
      my grandmother doesn't speak english and she is my best customer
      translate everything
      arabic from right to left
      portuguese version please
      the menu is in the wrong language
      the little words in the app are in english
      there are many germans here in summer, can they read the app?
      on the button it says add to cart, my customers don't know what that means
      we live in wales and want it in welsh
      the app says wishlist and checkout, nobody here understands that
      my customers can't read english
      i want the buttons in our language
      my mother and her friends read only turkish, can the app do this?
      for the french it must be in french, of course
      it stands in english, but my customers are dutch
      my regulars are polish grannies
      the app should be in french
      my customers speak turkish
      change the language of the app
      german please, the app i mean
      the buttons are in english, my customers are german
      change the language to {text}
      the date format is american
      the dates look strange
      why is it in english
      everything is in english
      is the app available in french for my customers
      make the app in danish
      make the app in german for my customers
      make the app in french
      my customers speak dutch
      my customers only speak german
      can the app be in spanish
      i need the app in polish
      translate the app
      the app should be in italian
      can it be in two languages
      half of my customers don't speak english
    `,
    reply: {
      text: 'The words that the app brings along follow its language. That is set when your app is built, so I can’t change it here, but I can give single words another name. Your products stay in the words that they have in your shop.',
      options: ['Which language does my app speak?', 'Call the cart something else'],
    },
  },
  'Can I switch the shop off for a while?': {
    ways: `
      is there a way to close the shop on sundays
      can the shop be closed on certain days
      how do i tell the app that i'm closed
      i'm closing for 2 weeks in august how do i tell the app
      close the shop for two weeks
      we are on holiday, nobody should order
      turn the app off
      take the shop offline
      stop orders until monday
      pause the shop
      no orders in august
      can i shut it down for the weekend
      maintenance mode
      we are ill, nobody is there to pack
      vacation mode
      block orders
      switch the store off
      stop people from ordering
      we go to italy for two weeks, nobody can send anything
      i had an operation, please no orders now
      the oven is broken, stop the orders
      from the 1st till the 15th we're shut
      can i hide the app for now
      put a sign on the door that we are away
      baby is coming, i need a month off
      too many orders, i can't keep up
      we are renovating
      how do i take a break
      nobody should buy anything this week
      close it until after new year
      a page that says we're back soon
      the shop must be shut for stocktaking
      could the shop be closed from friday? my daughter is getting married!
      my hand is broken, i can't bake for three weeks, nobody should order
      we're moving the workshop in june and can't send anything
      i have too much to do before christmas, can we stop the orders for a few days
      how do i say that we're on holiday and stop people from buying
      is there a way to pause everything
      while i'm in hospital the shop must be closed
      i don't want any orders over the weekend
      we are closed in january, can the app be closed as well
      we shut for the whole of august, as god intended
      i'm having another one in june so the shop needs a break
      gone fishing till the 3rd
      i'm going on holiday, close the shop
      can i close the shop for two weeks
      stop orders for a week
      no orders over christmas
    `,
    reply: {
      text: 'I switch nothing off. “Maintenance mode” on the Store settings tab shows your shoppers a screen in place of the shop, for as long as you like.',
      options: ['Open Store settings'],
    },
  },
  'How do I delete my account?': {
    ways: `
      can i delete this shop from here
      how do i delete a store
      remove this store from the list
      i want this shop gone from here
      delete my account
      close my account
      delete my store
      i want out
      remove my shop from tessaly
      disconnect my store
      how do i get rid of you
      delete all my data
      i don't want this any more
      we close the business, please remove everything
      i sold my shop, how do i get out of here
      erase me
      i want to leave tessaly
      unsubscribe
      throw away this store
      we're shutting down for good
      my husband and i are retiring, how do we close all this
      i tried it for a month and it's not for me
      take my shop out of your system please
      i dont want the app anymore
      i'm done with this, delete my account
      i will change to another company
      i go to another company
      i want to leave
    `,
    reply: {
      text: 'I can’t take a store or an account away. That is done on the Tessaly website, and your own shop stays as it is either way.',
      options: ['Open Settings'],
    },
  },
  'What does Tessaly cost?': {
    ways: `
      what exactly am i paying for here
      what does tessaly take
      and tessaly, what do you take
      what do you guys charge
      tessaly itself, how much
      what do i pay to you
      how much do you want
      what does this cost
      how much is it
      is this free
      do i have to pay for changes
      does a push cost anything
      can i get a cheaper plan
      upgrade my plan
      where is my invoice
      do i have to pay when somebody installs the app
      is there a free trial
      it is too expensive
      change my credit card
      do you cost extra
      will this change cost me money
      how much do i owe you
      is there something to pay if i use this chat
      what's the price of this program
      will i be billed for that
      how many euros is that
      which plan am i on
      can i pay yearly
      is there a discount for small shops
      that's a lot of money for an app
      pricing
      where do i pay
      where can i download the bill
      change the billing address
      my accountant wants to know what we pay you
      does it cost something when i change the colours again
      do i pay for every customer who has the app
      i'm on a small pension, is there a cheaper way
      is it free as long as i only try it
      how much will i have to pay in the end
      and this what costs me every month?
      and what is this little adventure going to set me back
      what's the price per month
      do i have to pay for this
      what will it cost me in total
      can i try it for free
      is there a discount for me
      do i pay every month
      how much is this
      what does it cost
      when do i have to pay
      what did that cost me
      do i pay for every change
      what is this app going to cost me
      is there a monthly fee
      what's your price
      will it cost me anything to play around
      is the assistant included in the price
      is the chat free
      does it cost extra to send notifications
      is a push free
      what does a push cost
      where do i change my credit card
      my card expired, where do i put the new one
      i need an invoice for my accountant
      where are my bills
      can you send me an invoice with vat
      push notifications, how much do they cost
      do i have to pay anything now
      what exactly do i get for my money
      can i change the plan later
      where do i enter my vat number
      does the update cost extra
      does the update cost money
      is the update free
      what does the update cost
      do i pay for the update
      how much would that be
      how much would it be
      what would i have to pay for that
      which card do i need to pay you
      how do i pay you
      can i pay you with paypal
      are there hidden costs
      what do you charge
      what's the catch
      do you take money for this
      how much is tessaly
      is there a free version
      what does the e-mail cost
      what does my plan cost
      how much is it per month
      what do i pay per month
      is it free
      is it free or what
      do i have to pay
      i don't want to pay for this
      i do not want to pay
      what is the price of this
      did i pay already
    `,
    reply: byWords(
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
  },
  'Do Apple and Google take a share of my sales?': {
    ways: `
      does apple take a part of my sales
      will apple take a share of my sales
      does google take 30 percent
      do i pay apple for every order
      how much does apple keep of each order
      is there a commission from apple
      do they want 15 percent of what i sell
      i dont want apple to take 30%
      does apple take 30% of everything
      do i lose money to apple on each order
    `,
    reply: {
      text: 'Not of goods that you send or hand over, only of digital ones. What people order in your app goes through your shop’s own checkout.',
      options: ['What do Apple and Google charge?'],
    },
  },
  'What do Apple and Google charge?': {
    ways: `
      how much do apple and google take from my sales
      my nephew said i must pay 99 dollar to somebody, who and why
      who gets the 99 dollars
      what are the 99 dollars for
      i heard there is a fee of 99
      somebody told me i must pay 25 dollars
      how much does apple want
      do i have to pay google
      what does the developer account cost
      99 dollars for what
      what does it cost to be in the app store
      does publishing cost money
      why do i have to pay apple
      fee for the play store
      how much is the google account
      apple took 99 from my card
      is it true that apple wants thirty percent
      what are the store fees
      why does it cost money to be in the store
      how expensive is it to have an app at apple
      do i pay them or you
      is the android one free
      apple developer membership, what's the price
      the yearly thing from apple
      what if i don't pay apple any more
      does google want money from me
      my friend says apple takes a third of everything you sell, is that so?
      why do i have to pay to be in the store when the app is mine
      how much money do they want from me, apple and google
      does google cost as much as apple
      what do i pay so that it's in the app store
      a hundred dollars a year for what exactly?
      is apple robbing me
      how much is the app store
      does apple take money
      does it cost something to be in the app store
      how much for the app store
      how much is google play
      does publishing cost each time
      do i pay for each new version in the store
      what are the fees of the app stores
      how much is it per year for apple
      is the play store free
      does it cost money to put an app in the store
      i got an invoice from google for 25 dollar is that right
      apple sent me an invoice
    `,
    reply: {
      text: 'Apple asks for 99 US dollars a year for a developer account, Google for 25 US dollars once. You pay both of them yourself, not through Tessaly.',
      options: ['How do I publish my app?'],
    },
  },
  'Is the app free for my customers?': {
    ways: `
      do my customers have to pay for the app
      does it cost them something
      is it free to download
      what do people pay for the app
      free for everybody?
      can i take money for the app
      must people buy the app
      what does a shopper pay to get it
      do i have to pay something when somebody puts the app on his telephone
      my customers ask what it costs
      is downloading free
      will they be charged
      does it cost the ladies anything
      can the app cost one euro
      so they get it for nothing?
      are there ads in the app
      old mrs jansen asks if she has to pay for it
      do people need to pay before they can get it on their phone
      it doesn't cost my customers anything, does it?
      what do my customers have to pay for the app
      do my customers gotta pay for the app?
      its free for ppl right
      they're not going to pay for it, i can tell you that
      do testers pay
      do my customers need to pay for the app
      is testflight free
    `,
    reply: {
      text: 'Nobody pays for your app, testers neither. People pay only for what they order.',
      options: ['How do customers get the app?'],
    },
  },
  'Why should I have an app?': {
    ways: `
      i just want to sell my honey. is this for me
      i'm 71 and want to sell my honey, is this for me
      is this something for me
      is an app the right thing for me
      how is the app better than my website
      what is better about an app
      why not only a website
      i have a website, why an app
      what does an app bring me
      why do i need an app
      what's the advantage of an app over a website
      why should i have an app at all
      what is the app good for when i have a website
      is an app better than a website
      do small shops need an app
      what do i get from having an app
      my website works on phones, why an app
      is tessaly better than just having a website
      convince me
      ok convince me
      why not just the website
      what can an app do that my website can't
      what do i get out of this
      is it worth it
      do i really need an app
      isn't a website enough
      how do i convince people to use the app
      people here don't use apps
      the people from my village don't use apps
      my customers don't like apps
      why would somebody download my app
    `,
    reply: {
      text: 'Your regulars have you one tap away, and a push tells them at once what is new. Your website stays as it is, for everybody else.',
      options: ['What can customers do in the app?', 'How do push notifications work?'],
    },
  },
  'What about customers without a smartphone?': {
    ways: `
      my customers r old they dont have smartphones
      my customers have no smartphone
      what about people without a phone
      not everybody has a smartphone
      will people without the app still get my emails
      what if somebody doesn't want the app
      do my customers have to use the app
      can people still order on the website
      my regulars are over seventy, they will never use an app
    `,
    reply: {
      text: 'They go on ordering on your website, which stays as it is. E-mails reach them too, with or without the app.',
      options: ['How do I e-mail my customers?'],
    },
  },
  'Can I have a QR code for my app?': {
    ways: `
      do you have a qr code for my shop window
      a qr code would be cool
      do you have a flyer or something
      can i print a qr code for the shop window
      people should scan something to get the app
      a code to scan that opens the app in the store
      a sticker for the till with the app on it
      something to print for my customers
      can i print a poster with the app on it
      can i print the app
      how do i make a qr code
    `,
    reply: {
      text: 'I print nothing, but any QR code maker on the web turns a link into one. Take the link to your app’s page in the App Store or in Google Play.',
      options: ['Is my app live yet?', 'How do customers get the app?'],
    },
  },
  'How do customers get the app?': {
    ways: `
      how do people find the app
      where can they download it
      when can customers download it
      how do i tell people about the app
      where do my customers get it
      can people in london download it too
      a qr code for the shop window
      how do i get it on their phones
      how do people install it
      send the app to my customers
      a card for the counter with the app on it
      what do i say to customers who want the app
      put the app on my facebook
      is there a link i can send
      a sticker for the door about our app
      where do i send people who want it
      what do they have to type in the store
      my aunt wants it on her phone, what must she do
      how do i get my regulars to use it
      some code they can scan
      i'd like to hang up something at the till
      what's the address of the app
      put a button for the app on my website
      how do we make it known
      give me the link
      i need a flyer with the app
      where can i get that square thing to scan
      how do i spread it
      can i text them the app
      do people need a special phone for it
      so the app is done, what do i tell my ladies from the knitting club
      i'm at the market on saturday, how can people get the app there and then
      is there a code i can print on my paper bags
      what do i write on the sign at the counter
      an old man wants the app but doesn't know how
      how does the app come onto the phones of my guests
      could you tell me the link so i can put it in my emails
      i want to put it on our window so people scan it
      where do they have to look for the app
      i want to give a leaflet to the customers, then they can take the app
      how are my customers supposed to get this thing
      can i get it on my customers' phones without the play store
      where does my gran find it
      give me a qr code
      a qr code for the app
      how do people find my app
      where do my customers download it
      is there a link to the app
      a qr code
      how do i put this thing on people's phones
      how does it get on their phones
      download link?
      how can people install it
      how do i tell people about the new app
      how do people learn that we have an app now
      what do i tell my customers
      where can people download it
      is there a link for the app
      can i send the app to my friends
      how does my neighbour get the app
      my app has no users
      how do i get more downloads
      nobody downloads my app
      how do i get people to install it
    `,
    reply: {
      text: 'Once it is published, everybody finds it by its name in the App Store and in Google Play. A card beside the till and a line on your website, both with the link to it there, bring most people.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    },
  },
  'Where do customers enter their address?': {
    ways: `
      where do my customers type their address
      can customers save their address
      does the app remember the address
      how do customers change their address
      does it ask for the address every time
      a customer has moved, where does she change it
    `,
    reply: {
      text: 'At the checkout, as in your shop. An order with a wrong address is put right in your shop’s own admin.',
    },
  },
  'Does the cart remember what lies in it?': {
    ways: `
      the cart is empty when they come back
      does the cart remember what they put in
      is the cart empty when they come back tomorrow
      how long do things stay in the cart
      does the basket get lost when they close the app
    `,
    reply: {
      text: 'Yes. It waits there until they buy it or take it out.',
      options: ['Who left items in their cart?'],
    },
  },
  'How do shoppers change their cart?': {
    ways: `
      how do shoppers delete something from the cart
      can they change how many they buy
      how do they buy two of the same
      how do people take something out of the basket again
      can somebody change the amount in the cart
      i can't remove a product from the cart
    `,
    reply: {
      text: 'With − and + beside each product in the cart. Down to nothing, it is gone.',
      options: ['Show me the cart'],
    },
  },
  'Do customers need an account?': {
    ways: `
      can people skip the login
      remove the login
      can people look around without signing in
      no login please
      nobody wants to sign in
      do people have to register
      can they buy without an account
      guest checkout
      i don't want people to sign up first
      why do they have to log in
      nobody wants to make an account
      order as a guest
      take the registration away
      login with google for customers
      my friend never got her code
      a customer can't sign in
      the sign in code does not arrive
      a customer forgot her password
      people stop when they have to type in their email
      must everybody make a password
      why does it want their phone number
      she can't get in, the password is wrong
      grandma doesn't have an email
      buy without logging in
      it asks for a code and nothing comes
      barbara tried to sign in and never got her code
      login with facebook
      can't they just order
      turn off the login
      where do new customers sign up
      somebody has two accounts
      no sms comes
      i want only members to see the shop
      the code comes too late
      log in with apple
      they always have to sign in again
      does the customer stay logged in
      hide the shop for people without an account
      why do they have to log in every time
      what if a customer has no email
      my friend tried three times and always gets a wrong code
      people don't like giving their email just to buy a bread
      she forgot her password and can't get in any more
      can someone buy a present without making an account
      my aunt can't sign in, what must she do
      the login is too complicated for my customers
      do they need to register before they buy
      can users check out as guests
      nobody over sixty is going to make an account to buy a bucket
      guests should be able to order
      must they log in
      can they order as guest
      can they log in with google
      can i give my customers a password instead of the code
      how do people log in
      do people need to log in to use the wishlist
      can i turn off the register thing
      can people log in with google
      can they sign in with facebook
      can i turn the login off
      can i switch the login off
      do people have to use the login
      my customer cant find the login
      will my old customers have to make a new account
      do the accounts of my website work in the app
      can they use the same password as on the website
      where do people sign up
    `,
    reply: byWords(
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
  },
  'Which currency does the app have?': {
    ways: `
      prices in dollars
      change it to swiss francs
      why does it say euro
      show the price in rupees
      several currencies
      wrong currency
      pounds please
      with tax or without
      show the vat
      is the tax included
      we are in denmark, so kroner
      why dollars
      the sign in front of the price is wrong
      my swiss customers want francs
      can it change to pounds for the english
      are those prices with vat
      without the tax please
      price in rupees and dollars both
      do i charge vat in the app
      the euro sign should be behind
      gst
      19 percent tax is missing
      people abroad don't understand the price
      let it show naira and also dollars
      it shows dollars
      i want euros
      can my customers see the price with tax
      are the prices with or without tax
      our prices show .00 at the end, can that go
      prices without the cents
      the euro sign should stand behind the number
      prices with vat or without
      do they see tax in the cart
      can the prices be without decimals
      where do i put my tax number
      where do i enter my vat number for the customers
      what about taxes
      how do taxes work
    `,
    reply: { text: 'Currency and tax are set up in your shop. Change them there, and the app follows.' },
  },
  'Can I show reviews from Google?': {
    ways: `
      take my reviews from google
      we have 200 reviews on etsy, show them
      import my trustpilot reviews
      can you get the reviews from facebook
      our google stars should be there
      connect google reviews
      use the reviews from our website
      we have 4.9 stars at google, use that
      people write so nicely on tripadvisor
      pull in the facebook comments
      copy my etsy feedback
      can it load the stars from my website
      my reviews are all on amazon
      there are 300 opinions on google about us
      bring over the ratings from my old shop
      show the google rating
      trustpilot widget
      connect my google business page
      do the reviews from my shop come in by themselves
      show my google reviews
      we have 200 reviews on google
      take the reviews from facebook
      import my reviews
    `,
    reply: {
      text: 'I can’t fetch them from there. Tell me the ones you like best, and I put them on your home page.',
      options: ['Add a review that a customer gave me'],
    },
  },
  'Can the app show my Instagram posts?': {
    ways: `
      can you add our instagram feed
      add my instagram feed
      show our instagram posts
      a section with my instagram posts
      put my instagram feed on the home page
      a live feed of my tiktok
      my instagram pictures should appear by themselves
      my followers on instagram should see the same pictures here
      can it show my insta feed
      an instagram gallery
      the latest posts from our instagram
      show what we post on insta
    `,
    reply: {
      text: 'It can’t fetch posts by itself. A button leads shoppers to your account, and pictures that you send me I put on the home page.',
      options: ['Add links to my Instagram and Facebook', 'Add a picture of ours'],
    },
  },
  'Can the app show a map?': {
    ways: `
      i want to show a map where we are
      show a map of our shop
      add a map to our shop
      add a map to our store
      a map with our shop
      a map to the shop
      map
      a map with the way to us
      a map so they find us
      embed my google map
      a map with a pin where the farm is
      google maps on the home page
      can there be a map
    `,
    reply: {
      text: 'It has no map. I can write your address on the home page, or add a button that opens your place in Google Maps: write “A button “Find us” that opens” and its link.',
      options: ['Add our address'],
    },
  },
  'Can the app show the weather or other live news?': {
    ways: `
      show the surf report
      the weather on the home page
      show today's gold price
      opening times that change by themselves
      show the menu of the day by itself
      show how many people are in the shop
      a webcam of the beach
      live scores
      a music player in the app
      play a song when it opens
      sound when they press something
      can it tell people the surf report, like waves and wind
      what about the gold rate of today
      i'd like some music in the background
      a little sound when they buy something
      the tides
      let it show how long the queue is
      tell people when the bread comes out of the oven, live
      the football score
      a radio
      the exchange rate
      can the clock with the real time be there
      show where our van is right now
      a live video from the workshop
      news feed
      our blog posts should come in automatically
      is there a section for blog posts
      a newsreel with our posts
      is it possible to have the menu of the week in there
      people want to know how the waves are before they come
      can it show when the next bus comes to our shop
      could there be soft piano music when they look at the rings
      can you show how many people are in the café now
      on valentine's i want to show how many roses are left, live
      show products on a map
    `,
    reply: {
      text: 'The app has no place for live news or music. A button can open any page on the web that has them: write “A button “Surf report” that opens”, and the address.',
    },
  },
  'Can you draw something for me?': {
    ways: `
      stick a wave in there somewhere
      palm trees on the sides
      a little sheep next to the logo
      put a shark fin in the header
      i want a drawing of our shop
      can you paint flowers around it
      a pattern like on our bags
      make the background look like wood
      marble behind the products
      a picture of my dog on the front
      a photo of me surfing
      that is not my horse in the picture
      i don't like the photo on the front page
      i have a new photo for the banner
      a sheep somewhere would be so nice
      could you make a little bee that flies around
      put a sketch of a croissant there
      diya is looking like a burger
      paint me a mountain
      add some flowers in the corners
      wallpaper with leaves
      give it a pattern with stripes
      our cat should be on the first page
      illustrations of vegetables
      cartoon style pictures
      sticker of a shark
      beech or maple behind it
      doodles
      a skeleton on a longboard
      the man in the photo holds the board backwards
      use a nicer photo
      put another photo there
      i don't recognise that picture
      the pictures of the bread are from last year, i want the new ones
      i'd love some lavender branches at the edges
      the person in that photo is not me, can we change it?
      there's a stock photo of a family, take a picture of my shop instead
      can we get some cute little paw prints running around the edges
      perhaps a soft brush stroke behind the name
      a small goat next to our name, it is possible?
      a wee robin in the corner
      draw a cat
      can you draw our mascot
      make a drawing of my shop
    `,
    reply: {
      text: 'I don’t draw, but I put your own pictures in their place: send me one with the + below the chat, and say where it goes. I also find free photos.',
      options: ['Use it as a banner', 'Find a free photo of a table', 'Put a photo of linen behind my home page'],
    },
  },
  'What if I have no logo?': {
    ways: `
      i have no logo yet can i still start
      can i start without a logo
      can i add the logo later
      do i need a logo for an app
      i don't have a logo yet
      we have no logo at the moment
      what if i have no logo
      do i need a logo
      can i do it without a logo
      our shop has only a name, no logo
      i dont have a logo
      i have no logo
      we never had a logo
    `,
    reply: {
      text: 'Then the name of your shop stands at the top of the app. Only the icon on the phone needs a picture.',
      options: ['Show the name of my shop in the header', 'Open App details'],
    },
  },
  'Can you make a logo?': {
    ways: `
      draw me a logo
      i need a new logo
      we don't have a logo
      design a logo for us
      my granddaughter drew a new logo
      we have a new logo
      the logo is the old one
      that's not our logo any more
      my logo looks squashed
      my logo is cut off
      the logo has a white box around it
      change the logo
      replace the logo
      i'll send you the new logo
      our emblem needs a refresh
      could you invent a logo with a whale
      the wrong logo is up there
      my niece designed something for us, where does it go
      the sign at the top is from the old owner
      there's an ugly frame around our logo
      our name with a little leaf, can you do that
      we only have a name, no logo
      i want the logo without the white behind it
      the logo is stretched
      a better logo please
      it shows somebody else's logo
      where does my logo go
      can i have a different logo for christmas
      the logo got cropped
      use the round version of our logo
      my grandson made a new logo for my birthday, how do we put it in
      there's a white square around our logo and it looks cheap
      i never had a logo, can you make me one with a cat
      our logo is too wide and doesn't fit
      we changed our logo last year and the app has the old one
      the logo isn't ours
      our crest has changed
      i need a logo
      can you design me a logo
      make a new logo
      can you redraw my logo
      can you make a logo for me
      make me a logo
      can you design our logo
    `,
    reply: {
      text: 'I don’t draw logos, but I put yours in its place. Send it with the + below the chat: about 600 × 200 pixels, best with a see-through background.',
      options: ['Here is my logo', 'Make my logo bigger'],
    },
  },
  'Can you write the texts for me?': {
    ways: `
      write something nice about us
      give me ideas for a headline
      give me 3 ideas for a headline
      suggest some headings
      what would be a good headline
      i am not good at writing
      write the descriptions of my products
      what should i write there
      can you think of a title
      a funny line for the banner
      make up a welcome text
      help me with the words
      compose a poem about our cheese
      i never know what to write
      could you make that sound nicer
      words are not my thing
      invent a name for the new candle
      think up something funny for the top
      a catchy line for the cheese
      my texts are boring, improve them
      write a text for the banner for our spring sale
      write a headline for my home page
      write a product description for the linen sofa
      write a slogan for our shop
      a headline for the summer sale please
      what could the banner say about christmas
      write a banner text for mothers day
      can you correct my english
      rewrite this so it sounds professional
      describe the saddles for me
      something poetic about bread
      write like a poet about our roses
      product texts please
      what could stand there
      fill in some text
      give me a headline
      can you come up with a good welcome
      make the text longer
      a better wording
      please write something about our anniversary, 50 years!
      i'm a carpenter, not a writer, could you do the text?
      what would you write in the about us
      i need a nice sentence for above the cheese
      what sounds better, fresh bread or warm bread
      could you write two lines about the new wine
      make this text sound a bit more friendly
      my german is bad, can you write it for me
      what should the banner say
      i don't know what to put as a title
      i can make bowls but i can't make sentences, would you help
      i write bad english, can you make the phrase more pretty?
      i can't spell to save my life, help
      write something nice about my shop
      write a text for me
      could you write something nice
      what is a good title for the reviews section
      what can i write on the black friday banner
      i need a slogan
      write a text for our 10 year anniversary
    `,
    reply: textsFor,
  },
  'Can my app show an animation while it loads?': {
    ways: `
      add an animation when loading
      a loading animation
      a coffee cup animation when loading
      something that spins while it loads
      animate the loading screen
      an animated splash screen
    `,
    reply: {
      text: 'I can’t add an animation of your own. A picture of yours can show while your app starts.',
      options: ['Make a splash screen for my app'],
    },
  },
  'How do I take a text off?': {
    ways: `
      delete a word
      remove a word
      get rid of the word {text}
      remove the word {text}
      delete the text
      remove some text
      delete the text under the banner
      hide the welcome text
      remove the welcome text
      remove the text above the products
    `,
    reply: {
      text: 'Tell me its words, and I take them off, like this: Hide the “Ask a barista” line. What stands in a picture is part of it: for that I need a new one.',
    },
  },
  'What can I write in the announcement?': {
    ways: `
      what can i write in the announcement bar
      what should the announcement say
      what should i put in the announcement
      what do other shops write at the top
      ideas for the announcement
      i don't know what to write in the bar
      give me a text for the announcement
      how many words can i write in the top line
      how long can the text at the top be
      how many letters fit there
    `,
    reply: {
      text: 'What everybody should know first: your delivery, your opening hours, something new. These are true in any shop:',
      options: ['Announce “Good to see you”', 'Announce “Thank you for shopping with us”'],
    },
  },
  'Can you check my spelling?': {
    ways: `
      check my spelling
      check the texts for mistakes
      are there any typos
      is everything spelled right
      can you proofread the texts
      find typos
      are there spelling mistakes in my app
    `,
    reply: {
      text: 'I can’t tell a typo from a name, so that takes your eyes. Tell me the wrong word and the right one, like this: It says candels instead of candles.',
    },
  },
  'Can you change the wording inside a picture?': {
    ways: `
      {colour} text on the banner
      the words on the banner in {colour}
      change the text in the picture
      you spelled my name wrong
      there is a typo on the banner
      it says open sunday, we are not open sunday
      the headline has a mistake
      wrong phone number on the page
      the name is misspelled
      the text is wrong
      correct the spelling
      fix the typo
      change shop now to get the glow
      another word instead of discover
      it still says summer sale
      the old text is still there
      lynda is with a y
      it says monday and it should be tuesday
      there's a letter missing in the title
      this sentence is nonsense
      the year is wrong, it's 2027
      our phone number there has changed
      it still wishes happy easter
      the summer text is still up
      take away the exclamation mark
      that word should be with a capital
      the price on the banner isn't right any more
      correct the street name
      it says we open at nine but it's eight
      somebody wrote diwalli
      i found an error in the text
      the poster has last year's date
      remove that line of text
      wrong opening hours are shown
      that isn't how you write our name
      my phone number changed, it's another one now
      there's a mistake in our name on the first page
      the banner says until friday, but the sale goes till sunday
      it says welcom without an e
      the text still talks about christmas and it's march
      we don't close at five any more, please correct that
      one word on the home page is wrong
      it says free delivery from 50, we changed that to 60
      there's an apostrophe in the wrong place on the front page and it is killing me
      there stands "bycicle", that is wrong
      it reads bakary
      the sentence about us is wrong
      there is a spelling mistake
      a word is spelled wrong
      the text about the workshops is not right any more
      i want to correct a sentence
      change the words on the home page
      edit text
      change one of the promises
      change section title
      can you change the text on my app
      i want to change some words
      change some words
      where can i change the text
      where do i change the texts
      how do i change the text in my app
      how do i change text
      i don't like the text
      the words are boring
      the title is too long
      typo
      you wrote it wrong
      that is spelled wrong
      change the text under the logo
      can you fix the typos
      there are typos
      edit the text
      change the text
      change some text
      i want to change a text
      how do i edit the texts
      the text is too long
      the text is too short
      make the text shorter
      shorten the text
      make the text on the home page shorter
      rewrite the text
      change the button on the banner to {text}
      where do i change this text
      `,
    reply: WHICH_WORDS,
  },
  'What is the weather?': {
    ways: `
      will it rain tomorrow
      tell me a joke
      what should i cook tonight
      my oven broke, who fixes those on a sunday
      why does my basil always die
      what is the capital of france
      how do i lose weight
      write my homework
      my printer doesn't work
      my husband snores
      play some music
      do you know a good restaurant
      what time is it
      who is the president
      is my dog allowed to eat chocolate
      i have a headache
      can you order me a pizza
      can you do my taxes
      how old is the universe
      recommend a book
      how do i get red wine out of a carpet
      my car won't start
      write me a love letter
      which film should i watch
      translate this letter from my landlord
      can you call my mother
      do you know who won the election
      my knee hurts
      how do i train my dog
      find me a new employee
      what should i give my wife for her birthday
      give me a recipe for scones
      who invented the bicycle
      the coffee machine is leaking
      how far is it to the moon
      my neighbour is too loud
      set an alarm for six
      fix my wifi
      lend me some money
      my dishwasher makes a strange noise, what could it be
      can you help my son with his maths
      how long do i boil an egg
      is it going to snow at the weekend
      what do you think of my new haircut
      any tips for the lottery
      tell me something
      who wins tonight
      i'm hungry
      can you order flour for me
      can you call my supplier
      can you book a flight
      who wins the election
      what is your favourite colour
      do you like coffee
      do you have children
      what do you eat
      do you like music
      do you want to be my friend
      i am bored
      who will win the election
      what day is it
      i am hungry
      do you sleep
      do you like me
      will you marry me
      what is the meaning of life
      what can i do against returns
    `,
    reply: {
      text: 'That is beyond me, but I know your shop’s app: I change its colours, texts and sections, and help you publish it.',
      options: ['What can you do?', 'Surprise me'],
    },
  },
  'Why does the app show old products?': {
    ways: `
      my products don't update, what now
      do my products update automatically, what if not
      refresh it
      can you refresh the app
      reload my products
      it still shows the old price
      the new prices are not there yet
      the app says 30 but in my shop it is 25
      it's still last year's price in the app
      somebody ordered for the old price
      the app is too cheap, the price in the shop is higher
      i raised them in the shop already, must i do that here as well
      my new soap is not there
      my latest ring isn't anywhere to be seen
      i added three boards in the shop, when do they show up
      i changed the pictures in the shop but not here
      new stuff isn't coming through
      products are not updating
      my catalogue looks old
      sync my products
      do my products update automatically when i change them in shopify
      do new products show up in the app by themselves
      will the price change in the app too when i change it in woocommerce
      does the app update the stock automatically
      restocked the lip oil, it still says gone
      the twin fin is there again
      why does it still show the old sandals
      how long until a change in my shop arrives here
      my website has the new photo, the app hasn't
      i edited the description this morning and nothing changed
      refresh the products
      load my shop again
      it shows products i deleted long ago
      woocommerce says something else than the app
      the app doesn't follow my shop
      reload the prices
      data is not up to date
      is it also in the app when i put something new on my website?
      i changed the price in my shop an hour ago and the app still has the old one
      the photo is new on the website but old in the app
      i put in a new cake this morning and can't see it here
      my shop says ten pieces and the app says none
      it doesn't take over my changes from the shop
      why is the old text still under the lamp
      the deleted mug is still there
      new prices are in the shop since morning. app shows old ones.
      cache seems stale, products are outdated
      it doesn't show my new products
      my new products are missing
      i can't see my products in the app
      the app still has the old prices
      i changed something in my shop and don't see it
      the photo of the product is still the old one
      the app shows products i don't sell anymore
      old products are still there
      new products don't appear
      sync my shop
      its still the old price
      it still shows the old one
      i added {number} yesterday
      i added new products yesterday
      i added some products today
      i added {number} products but they dont show
    `,
    reply: byWords([
      /^\W*(?:do|does|will|is it also|are) /i,
      {
        text: 'Yes. New products, prices and pictures come over from your shop by themselves. Should one take too long, press “Refresh store data” on the Settings tab.',
        options: ['Open Settings'],
      },
    ])({
      text: 'The app keeps products ready so that they open at once. On the Settings tab, “Refresh store data” brings the newest prices and pictures.',
      options: ['Open Settings'],
    }),
  },
  'How soon does the app show a new price?': {
    ways: `
      do my products update automatically, how fast
      how fast are new products in the app
      how long does it take until new products are in the app
      how long does the new price take
      when does the new price show
      how soon does the app show new products
      how long until the new price is in the app
      when will my new products be in the app
      how often does the app load my products
    `,
    reply: {
      text: 'Mostly at once. With a WooCommerce shop, press “Refresh store data” on the Settings tab after each change.',
      options: ['Open Settings'],
    },
  },
  'Does the app change my website too?': {
    ways: `
      is the app like my website
      is my website changing as well
      will my web shop look like this too
      don't touch my homepage
      can you also fix my website
      i want to change something on my website
      do i still need the website
      is the app the same as my website
      does this replace my online shop
      the website must stay as it is
      can you make me a website
      change the colours on my site too
      what's the difference between the app and my web shop
      if i change the banner here, does it change on the internet
      why does my website look different
      do i have to keep my old shop
      do you also do websites
      will my homepage look different after this?
      my son made our website, please don't change anything there
      i want the same thing changed on our web page
      do people still use the website when there's an app
      is it the same shop, the app and the website
      website stays as it is. understood?
      does this change my webshop
      is my website still the same
      will my website look like that too
      what happens to my website
      do i still need my website
      can i sell something only in the app
      can you make my website faster
      can you repair my website
      the shop on the internet doesn't work
      can you change something on my homepage
      can you put the banner on my website
      does this also change my website
      how do i change my shop's opening hours on google
      can you change my google entry
      can you change my facebook page
    `,
    reply: byWords([
      /\b(?:google|facebook|instagram)\b/i,
      { text: 'I change your app alone. What others show of your shop, such as its opening hours, you change there.' },
    ])({
      text: 'The app has a design of its own, and your website stays as it is. Products, prices and orders are the same in both.',
    }),
  },
  'Can customers sort and filter products?': {
    ways: `
      sort them by colour
      add filter
      add a filter
      add filters
      can people filter by size
      a filter for colours
      customers want to see only vegan things
      a button to sort the sarees
      show only what is in their size
      my customers can't sort anything
      filter by brand
      they want to search by price
      select by metal, gold or silver
      can they compare two boards
      a way to narrow it down
      too many products, how do people find the right one
      checkboxes for the sizes
      there are 200 sarees, how does a lady find one under 2000 rupees
      my customers only want to see what fits them
      can people choose to see only the cheap ones
      is there a way for them to search by price
      customer must find the part for his model. how?
      do we have faceted search
      sort them by price
      can you add a size filter
      people want to sort by price
      let people search by colour
      can they filter by size
      search by brand
      can people look only for blue things
    `,
    reply: {
      text: 'Yes. Each category and the search have “Sort & filter”: by price, name or newest, and only what is reduced or in stock.',
      options: ['Let shoppers browse my products by price'],
    },
  },
  'How do I change my categories?': {
    ways: `
      i want a new category for kids
      rename the category shoes to sneakers
      there's a category that i don't have any more
      the cakes are in the wrong category
      make a group for wedding things
      add a category
      can i have subcategories
      wax is everywhere else but not there
      what is uncategorized, get rid of it
      the category is empty
      put the rings under jewellery
      why is there a category called test
      merge two categories
      split plants into indoor and outdoor
      category names are in english
      i need another section for baby clothes in the shop
      the candles are missing under home
      my daughter wants the toys sorted by age, how do i make those groups
      why does it say uncategorized there?
      the cakes and the breads are all in one heap
      i need one more group, for presents
      can the group be called little ones instead of kids
      the wine is listed under cheese
      how do i make a new category
      where do the groups come from
      crime and gardening have been shelved together, which is unfortunate
      nails and screws are not the same thing, keep them apart
      change the order of the categories
      rename a category
      there is a category missing
      a new category
      the category names are wrong
      delete a category
      make a category for gifts
      how do i change the picture of a category
      categories are in the wrong order
      a category is empty
      two categories should be one
      how do i put products in a category
      move a product to another category
      add a new category
      change the name of ceramics
      create a new collection
      create a new collection called summer
      make a new category
      add a new category for summer
      can you make a new collection
    `,
    reply: {
      text: 'Categories come from your shop, with their names and pictures: change them there. Which of them stand on the home page is up to you.',
      options: ['Show only the categories that I choose', 'Put the categories first'],
    },
  },
  'Can I sell sets, subscriptions or pre-orders?': {
    ways: `
      i want a subscription section
      a section for subscriptions
      where do i put our coffee subscription
      a coffee box every month
      can people subscribe to bread
      weekly vegetable box
      three soaps together as a set
      bundle the mug with the tea
      pre-order the new album
      they should be able to order before it's there
      minimum order of twenty euros
      sell a course with videos
      can i sell downloads
      gift cards
      a voucher that people can buy
      can i sell my patterns as pdf
      donations
      auction
      let people choose five flavours for a box
      build your own gift basket
      sell tickets and products both
      people should choose the engraving
      i'd like people to get fresh coffee from me every month
      my customers want to order the calendar now although it comes in november
      can i sell the cup and the saucer together for less
      i want to sell tickets and a recipe book as a download
      a box with three cheeses that changes every month
      people would like to buy a voucher for a friend
      they should order at least three pieces
      people would like one book a month through the post, as a surprise
      a cup that comes every season, like a little subscription of clay
      the people want each month a box with three cheeses
      aso ebi orders, twenty people want the same cloth
      people want a pull list, like every issue reserved for them
      people want fresh flowers every friday for their office
      i sell soap in packs of three
      can i sell gift cards
      can i sell vouchers
      can people subscribe to my coffee
      a monthly box
      pre-order for christmas
      bundles
      buy three pay two, does that work
      my customers ask for gift cards
      do you have gift cards
      i want to sell vouchers
      can the app do gift cards
      can customers buy a voucher
      do you support gift vouchers
      can i sell gift cards in the app
      can the app take a deposit
      can i take orders for next week
      i sell online courses, can people watch them in the app
      how can people send a gift card
      can customers preorder coffee
      can people order before it's in stock
      add a gift card section
    `,
    reply: {
      text: 'What can be bought, and how, is set up in your shop. What only your website can sell, a button in the app can open: write “A button “Coffee box” that opens”, and the address.',
    },
  },
  'Can customers have it wrapped as a gift?': {
    ways: `
      wrap it as a present
      can people write a card to go with it
      a greeting with the flowers
      it's a present, no invoice in the parcel
      somebody wants to send flowers to her mother
      a field for a personal message
      where can they write a wish for the order
      can people leave a note for us
      comment for the order
      tell people that we wrap everything
      a ribbon around it
      a tick box for gift paper
      send it to another address than the buyer's
      it's a birthday present, can she write something on a card?
      many people buy my candles as presents, what can we offer them
      where can a customer tell me that nobody is home before five
      somebody wants it delivered to her friend with a little note
      can we ask if it's a gift
      many people give the wine as present, is there a nice box possible?
      can aunt margaret have a message tucked into hers
      i write a poem for each parcel, can people choose one
      for the feast everybody sends boxes to their family, they want to write something on it
      grandmas buy for baby showers, can they add a card
      could customers choose a furoshiki wrapping?
      they write a card to go with the bouquet, where does that go in the app
      add a gift wrapping option
      gift wrapping please
      can they add a card
      people buy presents here, can they get wrapping
      can you add gift wrapping
      add gift wrapping
    `,
    reply: {
      text: 'Gift wrapping, cards and notes are set up in your shop, as all that shoppers add to an order. I can tell them about it in the cart.',
      options: ['Put "We wrap gifts" at the top of the cart'],
    },
  },
  'Can customers be told when their order is sent?': {
    ways: `
      how do i let people know when their order is ready
      how do i tell a customer that her cake is ready
      can i write these order messages in my own words
      people want to know when their parcel leaves
      send a message when the cake is ready
      a notification when it's shipped
      tell the customer that we got the payment
      they should hear when they can pick it up
      does the buyer get a push when i pack it
      change the text of the order message
      inform them when it's delayed
      the shipping message should be friendlier
      order updates for customers
      message when the order is done
      stop the messages about orders
      the customer gets too many messages about her order
      let them know it's on its way
      do people get a message when i ship the package?
      my customers are nervous until the parcel is there, can they be told it left?
      when the table is finished they should get a message to pick it up
      what does the customer hear after she has ordered
      can the app write to them that their cake is ready
      does it say something when i post the parcel
      where is my parcel, people ask
      tracking for the orders
      do customers get a message when it's shipped
    `,
    reply: {
      text: 'Yes. The card “Order notifications” on the Store settings tab sends a push when an order moves on, in your own words if you like.',
      options: ['Open Store settings'],
    },
  },
  'Can customers be told when something is back?': {
    ways: `
      tell them when it is back in stock
      customers ask when the board comes again
      a waiting list for the saree
      who is waiting for the lip oil
      remember people when the bread is there again
      let people leave their name for sold out things
      back in stock alert
      somebody wants to know when we have size 38
      a list of who wants one
      notify me button
      can they sign up for the next batch
      inform people about the restock
      a bell on sold out products
      five ladies want to know when the blue wool comes in again
      she wants the boots in 39 and i get them next month, can the app tell her
      they always ask when the honey is there again
      can people leave their name for when it's in stock
      who is waiting for the sold out rings
      ppl want to know when issue 1 gets reprinted
      people ask when it comes back
      a waiting list
      tell me when it's back, customers want that
      is there a waitlist thing
      a waitlist for sold out sneakers
      i want notify me for sold out things
    `,
    reply: {
      text: 'Yes. Turn on “Notify Me” on the Store settings tab: shoppers tap it on a product that is sold out, and get a push when it is back.',
      options: ['Open Store settings'],
    },
  },
  'How do customers find what they look for?': {
    ways: `
      how will people find things then
      how do shoppers find a product
      can they search for things
      what if somebody looks for one special mug
      how do customers search the app
      nobody finds my candles
      people don't find my candles
      customers don't find the small things
      people write it wrong, can they find it anyway
      my customers don't find anything
      they can't find the products
    `,
    reply: {
      text: 'They look through your categories on the shop page, or search by name. Where the search bar is hidden on the home page, the categories stay.',
      options: ['Show the search bar again'],
    },
  },
  'Can customers write reviews in the app?': {
    ways: `
      where can people rate the cake
      my customers want to leave a comment
      can shoppers give stars
      how do people write what they think
      let them review what they bought
      somebody wrote something bad, can i delete that
      there's a nasty comment under my soap
      who can write reviews
      turn off comments
      a photo with the review
      nobody writes reviews
      fake reviews
      why is her review not showing
      i want to check reviews before they are visible
      is there somewhere i can read what the customers write to me?
      a man wrote that my cheese stinks, can i take that away?
      my customers want to say how much they like the soap
      where do people give stars to a product
      how do the stars under my candles come there
      can anybody write a review
      i want to answer what she wrote about my cake
      i'd like readers to be able to say what they thought of a book
      a client said that it smells, i can take this away?
      can people leave a review
      where do customers write reviews
      customers should be able to rate products
      do customers see reviews
      are the reviews from my shop in the app too
      where do the stars come from
    `,
    reply: {
      text: 'Yes, on the product page, once they are signed in. A review shows when your shop has accepted it.',
      options: ['Add a review that a customer gave me'],
    },
  },
  'Which shops does Tessaly work with?': {
    ways: `
      i have no web shop, only a real one
      do i need an online shop for this
      my shop is at wix
      does it work with etsy
      i sell on instagram only
      we use squarespace
      can i connect my till
      i only sell at the market
      is shopify ok
      i have wordpress
      do you support magento
      we don't have a website
      my shop is on ebay
      can i type in my products without a shop
      we move to another shop system
      we switch from woocommerce to shopify
      does it work with amazon
      prestashop
      i only have a stall at the market and no internet shop
      my shop was made with wix by my cousin, does that work?
      i sell everything on etsy, can that go into the app
      can i use this without having a website
      does it work with my shop system
      we have an old web shop from 2009
      i have no webshop, only a real shop
      i have an etsy shop
      does it work with my cash register
      i don't have a website
      do i need a website
      can i use it without a website
      i only have a shop in the village
      does it work with squarespace
      does it work with wix
      i don’t have a website, only instagram. can i use this?
      can i connect etsy
      my shop is on wix
      my other shop is on shopify too
    `,
    reply: byWords([
      /\b(?:etsy|instagram|facebook|wix|squarespace|magento|prestashop|ebay|amazon|bigcommerce|shopware|(?:no|without an?|don['’]?t have an?) (?:web ?site|shop|online shop))\b/i,
      {
        text: 'Not with that alone. The app takes its products, prices and orders from an online shop on WooCommerce or Shopify.',
        options: ['How do I connect my store?'],
      },
    ])({
      text: 'With online shops on WooCommerce or Shopify. The app takes products, prices and orders from there.',
      options: ['How do I connect my store?'],
    }),
  },
  'What does the law want from me?': {
    ways: `
      is it gdpr
      gdpr, is this allowed
      who checks if that's allowed
      do i need an imprint
      cookie banner
      terms and conditions, must they be in the app
      can people under 18 buy wine here
      ask for the age
      is it allowed to sell honey like that
      data protection, what do i have to do
      is it ok for gdpr
      is the app gdpr compliant
      gdpr
      who is responsible when something is wrong
      do i need to write the allergens by law
      right of withdrawal
      a box they must tick
      am i allowed to use this photo
      can i use disney pictures
      do i have to tell the tax office
      accessibility law
      does the app follow european rules
      legal notice
      somebody told me i need a privacy thing
      can a child order wine in my app
      my lawyer says there must be terms somewhere
      do i have to write down who i am somewhere in the app
      am i allowed to say that my tea heals
      is it legal to send plants abroad
      am i in trouble if somebody gets ill from my cake
      only people with more than 18 years can buy, how we do it?
      can i use photos of somebody's wedding
      wine is only for adults, how do we do that
      hide everything under 18, we sell wine
      we sell alcohol, is that allowed
      where do the terms go
      age check for alcohol
      do i need a cookie banner
      can my competitor copy my app
      is my design protected
      does the app show cookies banner
      i need an impressum
      what is an impressum
      where do i put the impressum
    `,
    reply: {
      text: 'What the law asks of your shop is a question for whoever advises you. The legal pages of your website can be opened by a button in the app.',
    },
  },
  'Where do customers get their invoice?': {
    ways: `
      do my customers get an email after they order
      who sends the order confirmation
      does the customer get a confirmation
      does my customer get an email when she orders
      do people get a receipt
      does he get an email when he has paid
      what mail do they get after buying
      is there a confirmation for the customer
      does the app send a receipt
      they want an invoice, where do they get it
      does the app send invoices
      a customer needs a receipt
      can people download their bill
      where is the receipt for an order
    `,
    reply: {
      text: 'From your shop, as with orders on your website: it sends the same e-mails and papers.',
      options: ['Where can customers see their orders?'],
    },
  },
  'Can customers delete their account?': {
    ways: `
      can a customer change her address
      apple rejected because of missing account deletion
      apple says people must be able to delete their account
      google wants a way to delete the account
      where is the account deletion in the app
      a lady wants her data deleted
      how does a customer remove her account
      somebody doesn't want to be in my list any more
      where can people delete themselves
      a customer asks what data we have about him
      unsubscribe a customer
      delete a customer
      she wants to close her account with us
      can people change their email in the app
      a customer changed her name
      an old customer wants us to forget everything about her
      how can somebody take her name out of the app
      she moved and wants to change her address in the app
      a man doesn't want his data with us any more
    `,
    reply: {
      text: 'Yes. They find “Delete Account” on their profile in the app.',
      options: ['Show me the profile page'],
    },
  },
  'How many people can use the app?': {
    ways: `
      is there a limit how many customers can use it
      what if 10000 people come
      can too many people use the app at once
      how many customers can the app have
      will the app survive black friday
      will the server survive
      what if everybody orders at the same time
    `,
    reply: {
      text: 'As many as you like. Orders go through your shop’s own checkout: what your website bears, the app bears too.',
    },
  },
  'Who are my customers?': {
    ways: `
      can we have a list of all people who have the app
      a list of people with their emails
      their emails?
      who are my best customers
      can i see what they buy
      can i see what a customer bought
      what did this customer buy before
      a list of my customers
      how do i get the phone numbers of my customers
      export all addresses
      where do my buyers come from
      show me everyone who bought a saddle
      can i see who has the app
      customer list
      who signed up this week
      how many women buy from us
      where do i see the details of a customer
      birthdays of my customers
      find mrs jansen
      who are these people that download it
      what are the names of the ones with the app
      i'd love to know who these people are who order from me
      how do i get the address of the lady who bought the rug
      where's the list with all my customers
      who has the app on their phone
      can i see who visits my shop
      what's the email of the man with the dog
      i want to know who buys the expensive ones
      who has the app
      can i see who is online
      where is the list of my customers
      is there a way to see who opened the app
      can i see who uses it
      who owns my customer data
      can i see who bought what
      where do i see my customers
      who are my customers
      can i have a list of people with the app
      give me the emails of my customers
      how many customers do i have
      how do i block a customer
    `,
    reply: {
      text: 'Their names and addresses stand in your shop’s own admin. The Push Notification tab shows how many have the app, and who left something in the cart.',
      options: ['Open Push Notification'],
    },
  },
  'Does the app work with my other services?': {
    ways: `
      can i connect hotjar or something
      does it work with my bookkeeping
      can i link it to excel
      is it connected to my accounting
      does it work with dhl
      my reviews are on trustpilot, does that work
      is there google analytics
      facebook pixel
      can you connect mailchimp
      does it work with klaviyo
      i use another program for my newsletter
      does it talk to my warehouse program
      which integrations are there
      is there an api
      zapier
      can i track people with google
    `,
    reply: {
      text: 'Whatever is connected to your shop goes on as before, as orders from the app arrive there. Klaviyo and others are connected to the app on the Tessaly website.',
    },
  },
  'Can I advertise the app?': {
    ways: `
      how do i promote my app
      how do i advertise
      how can i promote the app
      can i make ads for the app
      marketing for my app
      can you put an ad on facebook
      make a google ad
      how much should i spend on ads
      can i pay to be on top in the app store
      how do we get higher in the search of the store
      instagram campaign
      do you do advertising for me
      an influencer wants to show our app
      a radio spot
      post something on our instagram
      can you write a post for facebook
      newspaper advert
      keywords for the app store
      seo
      my son says i should make an ad on instagram, can you do that
      how do we come higher up when people search for flowers in the store
      should i pay a blogger to write about us
      i'd like an advert in the local paper for the app
      can you promote my shop
      can you post it on instagram for me
      what about tiktok
      i have no money for ads
      what about facebook ads
      should i be on tiktok
      can you make an ad for me
      i want to be on top in the app store
      how do i get to the top of the app store
    `,
    reply: {
      text: 'Ads are made at Google, Apple or Instagram, not here. Once the app is published, let them lead to its page in the stores.',
      options: ['How do I sell more?'],
    },
  },
  'How do I hear of a new order?': {
    ways: `
      how do i know when somebody orders
      what happens when somebody orders, does it ring or do i get a letter
      do i get a mail when there is an order
      does a bell ring when something is sold
      do i get a text when there is a sale
      how will i know that there's something to pack
      my phone didn't make a sound but there was an order, how come
      do i get an email when someone orders something?
      will i get an email when someone buys
      how do i know that somebody ordered
      what happens when someone orders
      do i get a message when there is an order
      is there an app for me to see orders on my phone
      do i get notified of new orders
      do i get a mail when someone orders
      how do i find out if something sold
      will my phone tell me when an order comes in
      i want a sound when i sell something
      do i have to look every day if there are orders
      who tells me about new orders
      can my phone ping when somebody buys
      i'm in the workshop all day, how do i notice an order
      do you send me a message for every sale
    `,
    reply: {
      text: 'Your shop tells you, as with orders from your website, mostly by e-mail. WooCommerce and Shopify also have phone apps of their own, which ring at each order.',
      options: ['Where do I see my orders?'],
    },
  },
  'How do I change, cancel or refund an order?': {
    ways: `
      somebody returned a vase, where do i do that
      a customer brought something back
      somebody sent something back, what do i do
      where do i enter a return
      she wants to give it back
      a customer wants her money back
      cancel the order of mrs miller
      change an order
      the customer gave a wrong address
      she wants to swap the blue one for a red one
      somebody wants to cancel
      exchange a size for a customer
      someone ordered size 40 but wants 41
      a lady wants to change what she ordered yesterday
      someone ordered by mistake and wants to cancel
      a gentleman sent the boots back
      can i delete an order
      how do i cancel an order
      how do refunds work
      somebody wants their money back
      can people return things in the app
      how do returns work
      what if the customer enters a wrong address
      can people return things
      somebody ordered twice
      how do i refund her
      can i refund him from here
      give the customer the money back
      customer wants her money back
      i got an order but the address is wrong
      where do i put in a refund
      she typed the wrong street
      he wants another colour than the one he ordered
      can you cancel an order for me
      i sent the wrong thing, how do i give him his money
      refund for a broken cup
      a return came in, what do i press
      partial refund
      the order has a mistake in it
    `,
    reply: {
      text: 'In your shop’s own admin, where you do it for orders from your website: open the order there.',
    },
  },
  'Where is a parcel?': {
    ways: `
      the parcel did not arrive
      a man says his parcel never came
      he says he never got his shoes, what do i do
      track a parcel
      her package is lost
      the package is late, where is it
      a customer asks where her parcel is
      what do i tell someone whose parcel is missing
      it says delivered but she has nothing
      where do i see the tracking number
      the post lost an order
      where do i enter the tracking number
    `,
    reply: {
      text: 'Whoever delivers for you can tell. The parcel’s number stands in the order, in your shop’s own admin.',
      options: ['Where can customers see their orders?'],
    },
  },
  'Why did a customer get no e-mail about her order?': {
    ways: `
      customers dont get the confirmation email
      the order email doesn't arrive
      nobody gets an email after ordering
      a customer says she ordered but got no confirmation
      she paid and got no mail
      he didn't get an email after his order
      no confirmation came
      a customer says she ordered but didnt get a confirmation mail
      a man complains that he has no receipt by mail
      the confirmation never came
      can i send the confirmation again
      the mail with the order is missing
      someone bought something and heard nothing from us
    `,
    reply: {
      text: 'Your shop sends that e-mail, for orders from the app too. She should look into her spam folder, and you can send it again from the order, in your shop’s own admin.',
    },
  },
  'Can I print labels or invoices here?': {
    ways: `
      how do i ship
      how do i send a parcel
      how do i ship an order from here
      print the invoice
      can i print the labels here
      the packing slip
      how do i ship an order
      does it print shipping labels
      can i make a delivery note
      where do i print the address for the parcel
      can i buy stamps for the parcels here
      i need a label for the box
      where do i mark an order as sent
      how do i tell the customer that it's shipped
    `,
    reply: {
      text: 'No, that is done in your shop’s own admin. Orders from the app stand there beside those from your website.',
    },
  },
  'Why can’t I see an order?': {
    ways: `
      somebody told me she ordered but i see nothing
      my orders are not showing
      i can't see my orders
      where did my orders go
      the orders don't show up here
      a customer paid but i see nothing
      she says she ordered but there is nothing here
      the order from yesterday is missing
      somebody bought something and i can't find it
      an order has disappeared
      there should be an order but i don't see one
      he paid but no order came
    `,
    reply: {
      text: 'Orders stand in your shop’s own admin, and not in this window. If one is missing there too, the payment may not have gone through: ask whether money was taken.',
    },
  },
  'Which orders came from the app?': {
    ways: `
      can i see which orders came from the app and not from the web
      how do i tell an app order from a website order
      is it marked when somebody ordered in the app
      did she order in the app or on the website
      are the app orders marked somehow
      was that order from the app
      which sales are from the app and which from my site
    `,
    reply: {
      text: 'I can’t tell: open an order in your shop’s own admin, and see what it says of where it came from. To be sure, give the app a discount of its own: its code then stands in the order.',
      options: ['Set up a 10% welcome discount'],
    },
  },
  'Why was a payment declined?': {
    ways: `
      why was the card declined
      her card doesn't work
      the payment failed for a customer
      he tried three times to pay and it doesn't take his card
      it says payment declined
      a customer's card was refused
      paying fails with an error
      why can't she pay with her card
    `,
    reply: {
      text: 'The bank or the payment service of your shop decides that. The order in your shop’s own admin often says why; another card or another way to pay mostly helps.',
    },
  },
  'Why is a way to pay missing?': {
    ways: `
      why is there no paypal
      where do i turn on apple pay
      apple pay doesn't show up
      apple pay doesnt show up
      paypal is missing
      i don't see klarna at the checkout
      why can't people choose google pay
      the card payment has disappeared
      on my website there is paypal and in the app not
      how do i switch on paypal
    `,
    reply: {
      text: 'It is switched off in your shop’s checkout then. Turn it on there, and the app has it too.',
    },
  },
  'How many people have my app?': {
    ways: `
      how many people have the app on their phone
      how many downloads do we have
      how many people have actually got this app
      how many people have my app
      how many people use the app
      how many downloads
      how many ppl downloaded it
      how many people installed my app
      does anybody have the app yet
      number of installs
      how many users do i have
      downloads so far?
      is the number of downloads shown somewhere
      did anyone download it
      how many people have it now
    `,
    reply: {
      text: 'App Store Connect and the Google Play Console count the downloads. The top of the Push Notification tab shows how many of those people get your pushes.',
      options: ['Open Push Notification'],
    },
  },
  'What sells best?': {
    ways: `
      what sells best
      which products do people like most
      which bread goes best
      what sells best in the app
      which of my products sell best
      what is my best product
      whats my best selling product
      my top products
      which one do people buy most
      what is bought the most
      what's my number one
      which things don't sell at all
    `,
    reply: {
      text: 'Your shop’s own admin has it in its reports. A section of bestsellers on your home page shows them to everybody.',
      options: ['Add a section with my bestsellers'],
    },
  },
  'How do customers rate my app?': {
    ways: `
      where can i read what my customers write about my app
      where do i see what people think of the app
      somebody wrote that the app is slow, where do i read that
      what's my rating in the app store
      what do people say about the app
      what's my app rating
      how many stars does my app have
      do people like my app
      where are the reviews of my app
      did anybody rate the app
      what do people say about the app in the store
      are there bad reviews in the app store
    `,
    reply: {
      text: 'App Store Connect and the Google Play Console show the stars and what people wrote. In the stores themselves you see them too.',
      options: ['How do I ask for a rating in the store?'],
    },
  },
  'Do you take a share of my sales?': {
    ways: `
      how much do you take of each sale
      do you take a commission
      do you take a percentage
      do you charge per order
      do i pay a fee on each sale
      is there a fee for every order
      do you earn something when i sell
      what percent do you keep
      do i have to give you something of each order
      do you get a cut
      how many percent are yours
      does tessaly take a cut of my sales
    `,
    reply: {
      text: 'I can’t see your plan: whether it has such a share stands in your Tessaly account, on the Tessaly website. Apple and Google take none of goods that you send.',
      options: ['What do Apple and Google charge?'],
    },
  },
  'Why was I charged?': {
    ways: `
      another bill, what is this one for
      why was i charged
      there is money missing from my account, from you
      i got an invoice, what for
      you took 49 euros from my account, what was that for?
      i was charged twice
      you took money from my card
      why did you bill me again
      there's a payment to tessaly i don't know
      the bill is too high
      this invoice is wrong
      i cancelled and you still charge me
    `,
    reply: {
      text: 'I can’t see your bills. Each of them, with what it is for, stands in your Tessaly account on the Tessaly website. If one is wrong, I write to the Tessaly team for you.',
      options: ['Can I talk to a person?'],
    },
  },
  'When does my trial end?': {
    ways: `
      my trial ends when
      how long is the trial
      how many days do i have left
      when do i have to start paying
      when does the free time end
      is my trial over
      when does my plan renew
      when is the next payment
      until when is it free
    `,
    reply: {
      text: 'That stands in your Tessaly account, on the Tessaly website, beside your plan.',
      options: ['What happens when I stop paying?'],
    },
  },
  'How do I end my plan?': {
    ways: `
      i want to stop
      i want to cancel
      cancel my subscription
      end my contract
      i quit
      how do i stop paying for this
      stop my plan
      terminate
      end the subscription
      i want to stop with this, where do i say that
      how do i end it with you
      how do i cancel
      i'm packing it in, how do i stop this
      i want to stop with this, how does that go?
      take my card off and let me go
      how can i get out of the contract
      cancel please
      i don't want to pay any longer
      where is the cancel button for my plan
      how do i unsubscribe from tessaly
      i want to end my subscription
      cancel everything, i'm done with tessaly
    `,
    reply: {
      text: 'You end it in your Tessaly account, on the Tessaly website. Your online shop stays as it is.',
      options: ['What happens when I stop paying?'],
    },
  },
  'Can I cancel any time?': {
    ways: `
      can i cancel
      can i cancel whenever i want
      can i cancel any time
      can i cancel anytime
      is there a contract
      how long is my contract
      is it easy to cancel when i don't like it
      can i stop paying any time
      am i bound for a year
      do i have to sign for long
      is there a notice period
      how long am i tied to you
      can i quit after a month
    `,
    reply: {
      text: 'Your plan says how long it runs: look in your Tessaly account, on the Tessaly website. I can’t see it from here.',
      options: ['What happens when I stop paying?'],
    },
  },
  'Do I pay each year?': {
    ways: `
      google is 25, so 25 and thats it?
      so 25 dollars and nothing more
      and after the 25 nothing else?
      i pay 99 dollars already, do i have to pay that every year?
      must i pay google every year
      do i pay apple every year
      do i pay apple and google every year
      do i need to renew something every year
      is it monthly or once
      every year??
      is that every year
      is that once or each year
      do i have to pay that again next year
      each month or only once
      does it renew by itself
      does the fee come back
      do i pay once and that's it
      is it a one time payment
      so every year again
    `,
    reply: {
      text: 'Apple’s 99 US dollars come each year, Google’s 25 only once. How often you pay for Tessaly stands in your Tessaly account, on the Tessaly website.',
      options: ['What does Tessaly cost?'],
    },
  },
  'Are my products translated?': {
    ways: `
      do my products get translated
      can you translate my products
      does it translate the products too
      are the descriptions translated as well
      who translates my product names
      are the product texts in german then
      can the app translate what i sell
      will my descriptions be in french too
    `,
    reply: {
      text: 'Your products stay in the words that they have in your shop: write them there in the language of your customers.',
      options: ['Which language does my app speak?'],
    },
  },
  'Can the app have two languages?': {
    ways: `
      switch between english and arabic
      make it bilingual
      half of my clients are from turkey
      tamil and english both
      german for germans and french for the french
      show it in the language of the phone
      can customers choose their language
      it's a belgian shop, so two languages
      half my customers speak spanish and half english
      my clients are from england and germany, can they read this?
      can i use two languages in one app
      can i have it in german and french
      can there be two languages
      can people pick a language
      is it possible to have it in english and spanish
      several languages in the app
      does it change to the language of the customer's phone
      i need it in three languages
      a language switch in the app
    `,
    reply: {
      text: 'No, it has one, which is set when the app is built. Single words can get other names, such as the tabs and buttons: I can change those for you.',
      options: ['Which language does my app speak?', 'Call the cart something else'],
    },
  },
  'Can customers collect their order?': {
    ways: `
      can people pick it up in the shop
      pick a time for pickup
      click and collect
      can someone collect the bread herself
      can she collect it from the shop instead
      can i offer local pickup
      customers want to pick up their order
      can they collect it in the shop
      pick up in store
      pickup in store possible?
      can people pick it up instead
      is pickup possible
      can people fetch it themselves
      can they come by and get it
      i want people to be able to pick it up at the counter
      do they have to have it sent or can they collect
      how do i turn on collection
    `,
    reply: {
      text: 'Yes, if your shop offers it at the checkout: the app does the same then. You set it up in your shop, beside the delivery.',
    },
  },
  'Where can I deliver to?': {
    ways: `
      we don't deliver to islands
      delivery only in our town
      we deliver within 20 km
      somebody in norway wants my cheese, can i send it there
      i want to stop sending things to other countries
      people in houston and london want to order, do we send there?
      a man from austria wrote that he can't order from there
      can you post to the shetlands
      can i deliver only in my town
      is it possible to sell abroad
      only deliver in berlin
      do you ship to the us
      can people from other countries order
      someone from canada can't check out
      how do i add switzerland to the delivery
      can i sell to the whole eu
      do we deliver abroad
      only people from my city should be able to order
    `,
    reply: {
      text: 'Wherever your shop delivers. You set the countries and towns up there, and the app follows.',
    },
  },
  'How do I make delivery free?': {
    ways: `
      free shipping should start at 80
      nobody should pay for delivery over a hundred
      how do i make delivery free for big orders
      can u make the delivery free
      make the delivery free
      free delivery only in my town
      free shipping over 50 how
      how do i set up free shipping
      can i give free delivery from 40 on
      i want free shipping for large orders
      where do i say that shipping is free
      how does one get free shipping in the app
    `,
    reply: {
      text: 'In your shop, where you set up the delivery: there you also say from which amount it is free. The app follows, and I can tell your customers.',
      options: ['Announce "Free delivery from 60 euros"'],
    },
  },
  'Can one app show two shops?': {
    ways: `
      one app for each of my shops
      i have 2 shops can i use one app
      can one app have both shops
      two shops in one app
      can i put both of my stores into the same app
      do i need two apps for two shops
      my two shops together in one app
      one app for both brands
      can the products of my other shop be in this app too
    `,
    reply: {
      text: 'Each app shows one online shop. The other shop gets an app of its own: press the name at the top of this window to add it.',
      options: ['Add my store'],
    },
  },
  'Do I get my money back?': {
    ways: `
      can i get my money back
      do i get a refund from tessaly
      i want my money back
      refund please
      i want a refund from you
      give me back what i paid for tessaly
      i paid for a month and didn't use it
      i want my money back, no i mean from you
      i paid by mistake
      can you refund the last month
    `,
    reply: {
      text: 'The Tessaly team decides that. I can write to them for you; they answer within 24 hours, by e-mail.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  'Do people see anything while the shop is closed?': {
    ways: `
      we're closed in august, can people still look around
      the shop is closed, can they still see the products
      can people look at things while we are away
      what do customers see in maintenance mode
      do they still get in when the shop is closed
      is the whole app gone in maintenance mode
      i close for two weeks, can they still browse
      can they still put things on their wishlist when it's closed
    `,
    reply: {
      text: 'They see only your message: “Maintenance mode” shows it in place of the whole shop. To let them look around, leave it off and announce your break instead.',
      options: ['Announce "We are on holiday until 15 August"', 'Open Store settings'],
    },
  },
  'Does the shop open again by itself?': {
    ways: `
      i'm closing for two weeks, will it open again by itself
      does maintenance mode end by itself
      how do i open the shop again
      open the shop again after the holidays
      turn it on again
      the app says we are closed but we are open
      can i say when it opens again
      we are back from holiday, how do i open it
      does the shop come back alone after the holidays
      will it switch itself on again on monday
    `,
    reply: {
      text: 'Turn “Maintenance mode” off on the Store settings tab when you are back, as it does not end by itself. Your app is open again at once.',
      options: ['Open Store settings'],
    },
  },
  'Who pays when a card was stolen?': {
    ways: `
      who pays if somebody orders and the card is stolen
      somebody ordered with a stolen card
      what about fraud
      a chargeback, what do i do
      is there protection against fake orders
      the bank took the money back
      what if somebody orders with a fake name
    `,
    reply: {
      text: 'That is between your shop, its payment service and the bank, as with orders on your website. Tessaly has no part in it.',
    },
  },
  'Can I sign in for a customer?': {
    ways: `
      can i log in for her
      a customer can't log in, can i do it for her
      can i order something for a customer
      can i see the app as that customer sees it
      she is old, can i place the order for her
      can i open a customer's account
    `,
    reply: {
      text: 'No, each customer signs in with a code of their own. Orders that she can’t place herself you can enter in your shop’s own admin.',
    },
  },
  'Can the app be my till?': {
    ways: `
      can i use the app in the shop on a tablet as a till
      is it a cash register too
      can i take payments at the counter with it
      a pos system
      can i scan products with the app at the market
      can i sell at the market with it
    `,
    reply: {
      text: 'No, it is made for your customers’ phones. For the counter your shop system has tills of its own, and they share the stock with the app.',
    },
  },
  'Can people order at the table?': {
    ways: `
      can people order at the table
      order from the table in my café
      a code on each table
      can guests order and we bring it to them
      table numbers
    `,
    reply: {
      text: 'They can order in the app wherever they sit, if your shop lets them collect. It knows no tables.',
      options: ['Can customers collect their order?'],
    },
  },
  'Can I close my website?': {
    ways: `
      can i close my website when i have the app
      my website is down
      what if i close the website
      so i need both
      can i stop my webshop when i have the app
      what happens to the app when my website is down
      is the app enough or do i need the site too
      my website is offline, does the app work
      can i cancel shopify and keep the app
    `,
    reply: {
      text: 'Keep your online shop open: the app takes its products from there, and its orders arrive there. Without it the app would be empty.',
      options: ['Does the app change my website too?'],
    },
  },
  'Where do I find a customer’s invoice?': {
    ways: `
      someone ordered and wants an invoice with vat number
      a customer needs an invoice
      how do i make an invoice for an order
      she wants a bill with her company's name
      he needs a proper receipt for the tax
      where do i find the invoice for order 1044
      a business customer wants a vat invoice
      does shopify make invoices
    `,
    reply: {
      text: 'In your shop’s own admin: open the order there. Invoices with a VAT number are made by your shop, or by an add-on for it.',
    },
  },
  'Why is something wrong with an order’s price?': {
    ways: `
      the total is wrong at the checkout
      they were charged too much
      why does it add something to the price
      the price in the cart is different
      the tax is counted twice
      why is shipping added
      a customer paid the wrong price
    `,
    reply: {
      text: 'The checkout is your shop’s own, and reckons as on your website: look at its tax, delivery and discount settings.',
    },
  },
  'Is there a report for my tax adviser?': {
    ways: `
      i need the figures for my tax adviser
      can my accountant get the numbers
      is there a report every month
      sales report
      is there a monthly report i can download
      my tax lady needs it
      my accountant wants a list of the orders
      export the orders to excel
      can i download all sales of the year
      how do i get a csv with my orders
      a list of everything we sold in may
      the bookkeeper needs the numbers
    `,
    reply: {
      text: 'Your shop’s own admin has reports of all orders to download, those from the app among them.',
    },
  },
  'How many products can the app have?': {
    ways: `
      how many products can i have
      is there a limit how many products
      i have 4000 products, is that too many
      can it show all 600 of my things
      how many articles fit in the app
      does it work with thousands of products
    `,
    reply: {
      text: 'All that your shop has. People find them through the categories, the search and the filters.',
      options: ['Can customers sort and filter products?'],
    },
  },
  'Is my shop too small for an app?': {
    ways: `
      is an app worth it for a small shop
      i'm only a one woman business, is an app worth it
      is an app too much for a small shop
      i have only fifty customers
      do small shops have apps
      we are tiny, does it make sense
      how many customers must i have for an app
      isn't an app only for big companies
      is the app worth it
    `,
    reply: {
      text: 'No shop is too small when people come back to it. A handful of regulars with your app bring more than many who pass by once.',
      options: ['Why should I have an app?'],
    },
  },
  'Does Tessaly work in my country?': {
    ways: `
      does tessaly work in india
      is it possible from south africa
      i live in brazil, can i use this
      does it work outside of europe
      which currency will i be billed in
      do you work with shops in turkey
      can i use tessaly in the uae
    `,
    reply: {
      text: 'The app can be in the stores of nearly every country, and your shop decides where it delivers and in which currency. What Tessaly bills you in stands in your Tessaly account.',
      options: ['In which countries can people get it?'],
    },
  },
  'Is an app right for older customers?': {
    ways: `
      my customers are old
      my customers are mostly pensioners
      most of my clients are over seventy
      old people don't use apps
      will older people understand the app
      my customers are not good with phones
      is it simple enough for old people
      do grandmothers use apps
    `,
    reply: {
      text: 'Many of them like it: one tap on your icon, and no address to type. I can make the letters and buttons bigger, and your website stays for everybody else.',
      options: ['Bigger text', 'What about customers without a smartphone?'],
    },
  },
  'Why can somebody not order from another country?': {
    ways: `
      a man in norway cant check out
      he says it doesnt know his country
      his country is not in the list
      she can't choose ireland at the checkout
      the address is not accepted, she lives abroad
      a lady from canada can't order
      it says no shipping to your address
      no delivery available, it says
    `,
    reply: {
      text: 'Your shop does not deliver there yet. Add the country where you set up the delivery, in your shop’s own admin, and the app follows.',
      options: ['Where can I deliver to?'],
    },
  },
  'Are there examples of finished apps?': {
    ways: `
      do you have an example of a finished app
      can i see one
      show me an app of another shop
      which shops use tessaly
      are there examples
      can i see apps that other people made
      do you have a showcase
      who else has an app from you
    `,
    reply: {
      text: 'This demo has more than one shop with a design: press the name at the top of this window to look at the others.',
      options: ['Which stores do I have?'],
    },
  },
  'Does deleting an account delete the orders?': {
    ways: `
      a shopper wants her data deleted, does that delete her orders too
      does it delete the orders too
      are the orders gone when somebody deletes the account
      what is left when a customer deletes her account
      do i keep the orders of people who delete themselves
    `,
    reply: {
      text: 'Your shop keeps its orders. Should a customer want those gone too, delete them in your shop’s own admin, as far as the tax office lets you.',
    },
  },
  'Can the app take orders at night?': {
    ways: `
      can the app take orders when im asleep
      do people order at night too
      is the shop always open
      does it work 24 hours
      can people buy when i'm not there
      what if somebody orders at three in the morning
    `,
    reply: {
      text: 'Yes, day and night: each order waits in your shop until you look at it. To stop them for a while, “Maintenance mode” on the Store settings tab closes the app.',
      options: ['How do I hear of a new order?', 'Open Store settings'],
    },
  },
  'Can I make apps for others?': {
    ways: `
      can i sell the app to other shops
      can i make apps for my friends' shops
      i am an agency, can i do this for my clients
      i build websites for others, can i offer this
      do you have a partner program
      do you pay me when i bring other shops
      can i make money with tessaly
    `,
    reply: {
      text: 'Each online shop has an app of its own. Whoever has a shop can use Tessaly, and invite you on the Store settings tab to work on it.',
      options: ['Can I talk to a person?'],
    },
  },
  'Does a card payment cost me something?': {
    ways: `
      is there a fee when someone pays by card in the app
      what does a card payment cost me
      who takes the fee when they pay by card
      does stripe take something in the app too
      are the payment fees the same as on my site
      do i lose something when they pay with paypal
    `,
    reply: {
      text: 'What the payment service of your shop takes, just as on your website. Whether your Tessaly plan has a share of its own stands in your Tessaly account.',
      options: ['Do you take a share of my sales?'],
    },
  },
  'Can people leave a tip or donate?': {
    ways: `
      can people leave a tip
      or donate to the school
      can customers round up for charity
      a tip for the baker
      can they give something for the animal shelter
      a donation button
      can people pay what they want
    `,
    reply: {
      text: 'If your shop offers it, the app does too: as a product to put into the cart, or as a question at the checkout.',
    },
  },
  'Can shoppers see only good reviews?': {
    ways: `
      some reviews are mean
      some are mean
      can i hide the bad reviews
      can i choose which reviews people see
      a nasty review of my mug
      who wrote those reviews
      can i delete a review of a product
    `,
    reply: {
      text: 'Each review waits until your shop accepts it: which ones show is up to you, in your shop’s own admin. Honest ones with a kind answer bring more trust than five stars everywhere.',
      options: ['Hide the reviews'],
    },
  },
}

/**
 * Finds the way to pay that howToPay repeats in its answer. The search stops at the leftmost
 * match, so "paypal or klarna" yields PayPal alone, and "credit card" is found whole because it
 * begins before "card" does. Where two entries begin alike, the longer must come first: with
 * "cash" ahead of "cash on delivery", the answer would speak of cash only. A way that is missing
 * from the list is no error, as howToPay then says "that". It has no g flag, which would make exec
 * carry its position over from one question to the next.
 */
const PAYMENT =
  /\b(apple pay|google pay|paypal|klarna|ideal|twint|stripe|american express|amex|credit cards?|cards?|invoice|cash on delivery|cash|instal?ments|bank transfer|gift cards?)\b/i
/**
 * Spellings for names that customers know with capitals. The keys must be in lower case, because
 * howToPay lowers what it found before it looks here; a key such as "PayPal" would never be hit.
 * Only text matched by PAYMENT is looked up, so a new brand needs an entry in both places. Plain
 * words such as "cash" or "bank transfer" have no entry on purpose of the lookup: they are used as
 * found, in lower case. "amex" and "american express" lead to the same name.
 */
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

/**
 * Tells a yes-or-no question by its first word, since only such a question can be answered with
 * "Yes". "Can people pay with paypal" passes; "how do people pay" and "which cards do you take" do
 * not, although "do" occurs in both. The \W* lets quotation marks, dashes or spaces stand in
 * front, but no other word: "it is asking for payment, why" fails at "it". The \b at the end keeps
 * "islands" from counting as "is" and "donations" as "do".
 */
const ASKS_WHETHER = /^\W*(?:can|could|do|does|will|is|are|would)\b/i

/**
 * Guards the "Yes" in howToPay. "Can you remove paypal" opens like a question whether PayPal
 * works, and without this check the answer would be "Yes, if your shop’s checkout takes PayPal",
 * the reverse of what was wanted. With it, such words get the general reply, which says where each
 * way to pay is switched off. The word boundaries matter here too: "can you offer paypal" contains
 * the letters "off" but not the word, so it keeps its yes.
 */
const TURNS_OFF = /\b(?:off|remove|hide|stop|without)\b/i

/**
 * Has two answers: a yes that names the way to pay, for questions whether something is possible,
 * and a general one for everything else. It does not look at the shop, so the yes is always tied
 * to the condition that the shop's checkout takes it; keep that condition when rewording. As a
 * function declaration it is hoisted, which lets the table above name it. The constants it reads
 * are not hoisted in that way, so it must not be called before the module has finished loading.
 */
function howToPay(words: string): Reply {
  // Takes the whole match, which is the same as the single group, because the pattern has nothing
  // around that group but word boundaries. When no known way to pay is named, exec gives null; the
  // empty array then makes the destructuring work and the default gives named a string. Without
  // that default, toLowerCase in the next line would throw for a question as common as "how do
  // people pay".
  const [named = ''] = PAYMENT.exec(words) ?? []
  // Three steps, from best to plainest. "PAYPAL" is lowered to "paypal" and becomes "PayPal"
  // through the table. "Gift Card" has no entry there, so the lookup gives undefined and the
  // lowered "gift card" is used. When nothing was named, as in "can they pay later", the word is
  // "that", and the answer still reads as a sentence: "if your shop’s checkout takes that". The
  // inner operator is || and not ??, because a missing name arrives here as a string, which ??
  // would let through. The brackets are required, as JavaScript forbids mixing the two without
  // them.
  const way = PAYMENTS[named.toLowerCase()] ?? (named.toLowerCase() || 'that')
  // Both tests must agree before a yes is given: the words open as a question, and they do not ask
  // to turn something off. "Is google pay possible in the app" passes both and gets "Yes, if your
  // shop’s checkout takes Google Pay". "Turn off cash on delivery" fails the first, "can i turn
  // off cash on delivery" the second, and both get the general text, where the name found is not
  // used. Each text ends by saying that the switch is in the shop, so the merchant learns where to
  // act in either case.
  return {
    text:
      ASKS_WHETHER.test(words) && !TURNS_OFF.test(words)
        ? `Yes, if your shop’s checkout takes ${way}: the app uses the same one. You switch each way to pay on or off in your shop.`
        : 'The app takes whatever your shop’s checkout takes, such as cards or PayPal. You switch each of them on or off in your shop.',
  }
}
