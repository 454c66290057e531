import type { Ways } from './ways'

const OPEN_PUSH = ['Open Push Notification']

/** What no design can do, because the shop, Apple, Google or the merchant has it in hand. */
export const elsewhereWays: Ways = {
  'How do I change a price?': {
    ways: `
      raise all prices by five percent
      the vase costs 25 now
      the price of the mug is wrong
      change the price of the candles to 12 euros
      make everything a bit cheaper
      prices are going up from monday
      it still shows the old price
      the new prices are not there yet
      round the prices
      show prices without the cents
      the app says 30 but in my shop it is 25
      if i change a price in my shop, does the app know
      do i have to change prices twice
      do i have to do everything twice, here and in the shop
      is the gold rate updated automatically
      lower the price of all shoes
    `,
    reply: {
      text: 'Prices come from your shop: change them there once, and the app follows by itself.',
    },
  },
  'How do I add a product?': {
    ways: `
      add a product
      i have a new product, put it in
      upload my new mugs
      i want to sell something new
      where do i add new things to sell
      delete the snowboard
      why is there still a snowboard in my shop
      we don't sell that any more
      take the blue jug out of the shop
      remove the old teapot
      there is a product in the app that i don't have
      my new soap is not there
      the crane is missing
      half of my products are missing
      i can't find the birthday cakes in the app
      edit a product
      change the description of the vase
      the name of the rug is spelled wrong
      the picture of the chair shows the wrong chair
      the photo of the cake is old, i have a new one
      do my products come into the app by themselves
      i added three boards in the shop, when do they show up
      the sizes are wrong
      a new colour of the scarf is in
    `,
    reply: {
      text: 'Your products, with their names, pictures and descriptions, come from your shop. Change them there, and the app follows by itself.',
    },
  },
  'What about products that are sold out?': {
    ways: `
      sold out things should be grey
      hide what is sold out
      it says sold out but i have three here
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
      tell them when it is back in stock
    `,
    reply: {
      text: 'What is in stock and what is sold out comes from your shop. Change it there, and the app follows by itself.',
    },
  },
  'How do I put one product before the others?': {
    ways: `
      put the sock yarn first
      the birthday cakes should be in the first row
      chuck the wetsuits down the bottom
      put the cactuses lower, nobody wants them now
      the candles first, then the soap
      change the order of the products
      my best shoes should be on top
      the wrong product comes first
      i want the new jackets before the old ones
      move the teapot up
      sort the products differently
      the mugs are too far down
      put the expensive rings at the top
      show the cheese before the wine
      keep jewellery and sarees separate
      the order of the things in the list is wrong
      i want to feature one product
      push the red wine this week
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
      put the sizes on the little cards
      where do i write the washing instructions
      what about allergens
      show the ingredients
      add the materials
      can i write the warranty somewhere
      show the weight of the bread
      where is it made, people want to know
      a table with sizes
      tell people how to wash the wool
      show the volume of the board next to the price
      i want to write more about each product
      care instructions for the plants
      calories per piece
    `,
    reply: {
      text: 'What the app tells about a product comes from its description in your shop. Write it there, and the app follows. As a question with its answer it can stand on the home page too.',
      options: ['Answer a question that customers ask', 'Fold up the product description'],
    },
  },
  'How do my customers pay?': {
    ways: `
      apple pay work?
      can people pay with paypal
      do you have klarna
      customers want to pay by invoice
      can they pay cash
      pay at the door
      add credit cards
      which cards do you take
      google pay please
      turn off cash on delivery
      pay in instalments
      where does the money go
      when do i get my money
      do i get the money at once
      my bank account has changed
      how do payments work
      bitcoin
      can they tip us
      upi payment should be there
      does the checkout take visa
      pay in the shop when they pick it up
    `,
    reply: {
      text: 'How shoppers pay is set up in your shop, and so is how the money comes to you. Change it there, and the app follows.',
    },
  },
  'What does shipping cost?': {
    ways: `
      shipping is 4.90 now
      change the delivery fee
      delivery takes three days, not two
      we only deliver on fridays
      can people pick it up in the shop
      pick a time for pickup
      click and collect
      customers should choose a delivery day
      do we ship abroad
      ship to switzerland too
      we don't deliver to islands
      how long does delivery take
      free shipping should start at 80
      delivery only in our town
      where do i set the postage
      shipping costs are wrong
      my customers in dubai want to order
      add dhl
      same day delivery
      express shipping
      i want people to order for a certain day
      they all come at eight, can they choose a time
    `,
    reply: {
      text: 'Where you deliver, when and for how much is set up in your shop. Change it there, and the app follows. To tell people about it, write: Announce "Free delivery from 60 euros".',
    },
  },
  'Can I give some customers other prices?': {
    ways: `
      professionals should see other prices
      wholesale prices
      prices for resellers
      b2b customers pay less
      a discount for my regulars only
      friends and family discount
      members should pay less
      staff discount
      vip customers
      different prices for companies
      without tax for businesses
      students get ten percent
    `,
    reply: {
      text: 'The app shows one price to everybody. A discount for a group of them is set up in your shop.',
      options: ['Set up a 10% welcome discount'],
    },
  },
  'Can customers collect points?': {
    ways: `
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
    `,
    reply: {
      text: 'Points, raffles and games are none of the app’s own. A discount that only the app has thanks your regulars too: the Push Notification tab makes them.',
      options: ['Set up a 10% welcome discount', ...OPEN_PUSH],
    },
  },
  'Do you take bookings?': {
    ways: `
      customers should be able to book a table
      book a workshop
      appointments
      can people book a class in the app
      make an appointment for a haircut
      a calendar for bookings
      reserve a board
      rent a bike through the app
      tickets for our event
      people want to book a fitting
      sign up for a course
      reservation
      a form that people fill in
      customers upload a photo for the cake
      let them write what should stand on the cake
      engraving text for the ring
      chat with my customers in the app
      live chat
      customers want to write to me
    `,
    reply: {
      text: 'The app sells what your shop sells, and has no calendar, form or chat of its own. A button can open the page on your website that does, and your phone number or WhatsApp can stand on the home page.',
      options: ['Add a WhatsApp button', 'Add our phone number'],
    },
  },
  'Where do I see my orders?': {
    ways: `
      how do i know when somebody orders
      what happens when somebody orders, does it ring or do i get a letter
      show me today's orders
      did anybody order something
      how many orders do we have
      where are the orders
      a customer wants her money back
      refund an order
      cancel the order of mrs miller
      somebody ordered twice
      the parcel did not arrive
      print the invoice
      where do i get the address of the buyer
      do i get a mail when there is an order
      change an order
      who ordered the big cake
      an order is wrong
      a customer wants to send it back
      new order, what do i do now
      track a parcel
    `,
    reply: {
      text: 'Orders from the app arrive where all your orders do: in your shop’s own admin, with its e-mails and its refunds.',
    },
  },
  'Where can customers see their orders?': {
    ways: `
      where can people see their orders
      can customers see where the parcel is
      how do they know how far the order is
      can they order the same thing again
      does the customer get a confirmation
      my customer can't find her order
      track your order for customers
      order history
      will they see when it is shipped
    `,
    reply: {
      text: 'Shoppers who are signed in find their orders on their profile, with how far each one is. A strip above the bottom bar can show the latest one all the time.',
      options: ['Show the latest order above the bottom bar', 'Show me the orders page'],
    },
  },
  'How much do we sell?': {
    ways: `
      how many people bought something
      what sells best
      how much did we make this month
      show me the numbers
      statistics
      sales report
      how is it going with the sales
      which products do people like most
      who are my best customers
      how many visitors do we have
      analytics
      are we making money
      is the app worth it
      how many people look at it
      revenue
      did the push bring anything
      what do people search for
    `,
    reply: {
      text: 'I can’t see what you sell: those numbers stand in your shop’s own admin. How many phones a push reached stands on the Push Notification tab.',
      options: OPEN_PUSH,
    },
  },
  'How do I sell more?': {
    ways: `
      sell more
      we need more sales
      nobody buys anything
      people look but don't buy
      what would make people buy more
      more customers please
      business is slow
      how do i get people to come back
      how do i get more orders
      they put it in the cart and leave
      it doesn't sell
      help me earn more
      make people buy more at once
      how can i make more money with the app
      what brings in customers
      sales are down this month
      marketing ideas
      how do i promote this
      boost sales
      what works best to sell
      more turnover
      i want to reach more people
      people only buy one thing, they should take two
      upselling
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
      translate the app into german
      my customers speak french
      can it be in dutch
      everything in spanish
      two languages
      the buttons are in english, my customers are polish
      change the language
      it says add to cart, i want it in my language
      the words on the buttons should be german
      switch between english and arabic
      why are there english names
      tamil version
      make it bilingual
      the word checkout in normal language
      say to the till instead of checkout
      change add to cart to put in the bag
      other words on the buy button
    `,
    reply: {
      text: 'The words that the app brings along follow its language, which stands on the App details tab. Your products stay in the words that they have in your shop.',
      options: ['Open App details', 'Which language does my app speak?'],
    },
  },
  'Can I switch the shop off for a while?': {
    ways: `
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
    `,
    reply: {
      text: 'I switch nothing off. “Maintenance mode” on the Store settings tab shows your shoppers a screen in place of the shop, for as long as you like.',
      options: ['Open Store settings'],
    },
  },
  'How do I delete my account?': {
    ways: `
      delete my account
      i want to cancel
      cancel my subscription
      close my account
      delete my store
      i want out
      remove my shop from tessaly
      disconnect my store
      how do i get rid of you
      end my contract
      i quit
      delete all my data
    `,
    reply: {
      text: 'I can’t take a store or an account away. That is done on the Tessaly website, and your own shop stays as it is either way.',
      options: ['Open Settings'],
    },
  },
  'What does Tessaly cost?': {
    ways: `
      what does this cost
      how much is it
      is this free
      do i have to pay for changes
      another bill, what is this one for
      is it monthly or once
      does a push cost anything
      how much do you take of each sale
      can i get a cheaper plan
      upgrade my plan
      why was i charged
      where is my invoice
      do i have to pay when somebody installs the app
      do i pay per customer
      what do i pay for an update
      is there a free trial
      it is too expensive
      change my credit card
      how much for one build
      do you cost extra
      will this change cost me money
    `,
    reply: {
      text: 'What you pay is a matter of your Tessaly account, on the Tessaly website.',
      options: ['Open Settings'],
    },
  },
  'What do Apple and Google charge?': {
    ways: `
      how much does apple want
      do i have to pay google
      what does the developer account cost
      99 dollars for what
      what does it cost to be in the app store
      does apple take a part of my sales
      does publishing cost money
      why do i have to pay apple
      fee for the play store
      how much is the google account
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
    `,
    reply: {
      text: 'Yes, your customers get the app for nothing. They pay only for what they order.',
      options: ['How do customers get the app?'],
    },
  },
  'How do customers get the app?': {
    ways: `
      how do people find the app
      where can they download it
      how do i tell people about the app
      where do my customers get it
      can people in london download it too
      my customers abroad, can they get it
      a link to the app for my website
      a qr code for the shop window
      a poster for the window that tells people about the app
      how do i get it on their phones
      how do people install it
      do they have to search for it
      send the app to my customers
      a card for the counter with the app on it
      what do i say to customers who want the app
      put the app on my facebook
      how do i share it
      is there a link i can send
    `,
    reply: {
      text: 'Once it is published, everybody finds it by its name in the App Store and in Google Play. A card beside the till and a line on your website, both with the link to it there, bring most people.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    },
  },
  'Do customers need an account?': {
    ways: `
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
    `,
    reply: {
      text: 'How shoppers sign in, and whether they need an account to order, is set up in your shop. A code that does not arrive mostly lies in the spam folder; I can also tell the Tessaly team.',
      options: ['Report a problem to the Tessaly team'],
    },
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
    `,
    reply: {
      text: 'I can’t fetch them from there. Tell me the ones you like best, and I put them on your home page.',
      options: ['Add a review that a customer gave me'],
    },
  },
  'Can the app show the weather or other live news?': {
    ways: `
      show the surf report
      the weather on the home page
      show our instagram posts
      a live feed of my tiktok
      show today's gold price
      opening times that change by themselves
      a map with the way to us
      show the menu of the day by itself
      show how many people are in the shop
      a webcam of the beach
      live scores
      a music player in the app
      play a song when it opens
      sound when they press something
    `,
    reply: {
      text: 'The app has no place for live news, maps or music. A button can open any page on the web that has them: write “A button “Surf report” that opens”, and the address.',
    },
  },
  'Can you draw something for me?': {
    ways: `
      stick a wave in there somewhere
      palm trees on the sides
      draw me a cat
      a little sheep next to the logo
      put a shark fin in the header
      i want a drawing of our shop
      can you paint flowers around it
      a pattern like on our bags
      make the background look like wood
      the background should be like real sand
      marble behind the products
      a picture of my dog on the front
      a photo of me surfing
      not that stock guy in the picture
      that is not my horse in the picture
      a different picture at the top
      use a photo of our workshop
      i don't like the photo on the front page
      replace the picture at the top
      i have a new photo for the banner
      the picture is not mine
      can you make the lamp look like a lamp
    `,
    reply: {
      text: 'I don’t draw, but I put your own pictures in their place: send me one with the paper clip, and say where it goes. I also find free photos.',
      options: ['Use it as a banner', 'Find a free photo of a table', 'Put a photo of linen behind my home page'],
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
      the logo is blurry
      my logo looks squashed
      my logo is cut off
      the logo has a white box around it
      change the logo
      replace the logo
      i'll send you the new logo
    `,
    reply: {
      text: 'I don’t draw logos, but I put yours in its place. Send it with the paper clip: about 600 × 200 pixels, best with a see-through background.',
      options: ['Here is my logo', 'Make my logo bigger'],
    },
  },
  'Can you write the texts for me?': {
    ways: `
      write something nice about us
      i am not good at writing
      write the descriptions of my products
      give me a slogan
      i need a text for the home page
      write our story
      what should i write there
      can you think of a title
      a funny line for the banner
      make up a welcome text
      help me with the words
      compose a poem about our cheese
    `,
    reply: {
      text: 'Words about your shop should be yours, as only you know it. I write the first draft of a push or a poster, and a short line about who you are.',
      options: ['Say in a few words who we are', 'Write a push for my weekend sale', 'Make a poster for the sale'],
    },
  },
  'Can you change the wording inside a picture?': {
    ways: `
      the date on the poster is wrong
      change the text in the picture
      you spelled my name wrong
      there is a typo on the banner
      it says open sunday, we are not open sunday
      the headline has a mistake
      wrong phone number on the page
      the name is misspelled
      it should say saturday, not sunday
      the text is wrong
      correct the spelling
      fix the typo
      change shop now to get the glow
      another word instead of discover
      it still says summer sale
      the old text is still there
    `,
    reply: {
      text: 'Tell me the words as they are and as they should be, like this: Change the text "Just arrived" to "New in". What stands in a picture is part of it: for that I need a new one.',
    },
  },
  'What is the weather?': {
    ways: `
      will it rain tomorrow
      tell me a joke
      what should i cook tonight
      do you know a good plumber
      my oven broke, who fixes those on a sunday
      who won the match
      why does my basil always die
      what is the capital of france
      book me a flight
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
      what do you think about politics
      sing me a song
      what day is it
      can you do my taxes
      how old is the universe
      recommend a book
    `,
    reply: {
      text: 'That is beyond me, but I know your shop’s app: I change its colours, texts and sections, and help you publish it.',
      options: ['What can you do?', 'Surprise me'],
    },
  },
}
