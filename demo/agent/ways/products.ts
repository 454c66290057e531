import type { Ways } from './ways'

/** Product cards and their pictures, the product page, the cart and the orders. */
export const productWays: Ways = {
  'Show {number} products side by side': `
    i want to see {number} products when i open it
    the pictures next to each other, {number} of them
    {number} products next to each other
    {number} columns
    {number} products per row
    the products should be {number} in a line
    two per line would be plenty
    only one thing fits on the screen, that's silly
    put the shoes in pairs
    one under the other takes ages
    three tiny ones per row is too much, do {number}
    split the list in {number}
    fit more on a screen
    denser grid
    {number} beside each other
    two in one row
    three across
    too few on a line
    my tablet is wide, surely {number} fit there
    one ring per screen is nonsense
    you have to swipe like mad to see ten mugs
    i'd like people to see six cakes at once
    the row should hold {number}
    {number} cols
    put {number} of them on each line
    it's a single column, change that
    the list is endless because each thing has a line of its own
    a wider thing, {number} at once
    two-up layout
    make {number} by {number}, not one by one
    one lonely thing per line, that's daft
    in one line only one is coming, make {number}
    lay them out {number} abreast
    show {number} at a time
    more products on one screen
    at the moment there is one per line, i'd rather have {number}
    make it {number} wide
    just do {number}
    one below the other is boring, put two together
    in ikea's catalogue there are {number} on a line
    product grid with {number} per row
    i think one per row in full width looks better for art
    columns: {number}
    can we do a {number} column layout for the products
    bit more than one in a row mate
    full width one by one like a gallery
    only {number} product per row
    show {number} products in a row
    {number} in a row instead of {number}
    make products smaller so more fit
    more products next to each other
    smaller products so you see more
    i want {number} columns
    {number} columns please
    {number} next to each other
  `,
  '{number} columns on the category pages': `
    {number} columns on the category pages
    {number} in a row when you open a category
    more products next to each other in the categories
    when i tap shoes there is only one per row, i want {number}
    inside a category i'd like {number} next to each other
    the list you get after choosing a category should have {number} columns
    in the collections {number} per row
    the pages of the categories show too few at once
    {number} across in every collection
    {number} column layout on collection pages
    products per row on the collection page: {number}
    category page grid {number} columns
    the shop page should have {number} columns
  `,
  'Put {text} between the products of all categories': `
    a line that says {text} between the things in the list
    while they scroll through a category they should read {text}
    in between the products a little {text}
    break up the long lists with {text}
    remind them while scrolling: {text}
  `,
  'Bigger product pictures': `
    the pictures are too small
    you can't see the details of my rings
    people want to see the cake, not read about it
    larger photos
    more picture, less text
    make the photos taller
    i have good photos, show them
    pics bigger
    let the photos do the talking
    customers complain they can't see what the fabric looks like
    the little images don't do my cakes justice
    the ring in the photo is the size of a crumb
    the glaze doesn't show on that little picture
    photo size up
    the watch face can't be recognised
    increase the image size on the product cards
    the pictures should be way larger
    boards look like matchsticks
    the photos shouldn't be so small
    they can't tell the tote bags apart
    enlarge those photos
    the photos need to dominate
    you hardly recognise the bikes
    images not large enough to see anything
    the cupcakes deserve better than miniature pictures
    my clients need to see the details of the nail designs
    the foto of the orchid is so little, you don't see the color inside
    our honey jars are barely visible on the cards
    zoom the product photos a bit, the earrings look like crumbs
    no one can see the pattern on the plates
    image should be the hero of each card
    you need a magnifier to see the embroidery
    i paid a photographer 800 euros and now the photos are stamp sized
    give the bouquet some space, you barely see it
    on my mother's phone the pictures are like peas
    could the pics take up more of the screen
    nobody sees how beautiful the wood is
    these images are teeny weeny
    my sister thought the blankets were napkins because the photos are so tiny
    a customer thought the earrings were for dolls
    let the bouquets fill the screen
    photos should take the lead
    people send me messages asking for a better picture
    i want them to drool over the cakes
    show the products bigger
    the products are too small
    bigger pictures of the products
    bigger photos
    make the pictures bigger
    the photos should be larger
    i want big pictures
    make the pics huge
    product photos bigger
    i want the photos of my cakes bigger
    larger pictures
    you can't see the details on the photos
    the pictures are tiny
    two columns are too small for my pictures
    the pictures are too small with two next to each other
    make the products bigger
    bigger products
    the photos are so small that people do not see the details
    people don't see the details
    the photos should be more visible
    customers want to see it from near
    the products should be seen bigger
    can the products be seen bigger
  `,
  'Product pictures full screen': `
    picture full screen when you open it
    the photo should fill the phone
    full screen photos on the product page
  `,
  'Smaller product pictures': `
    the pictures are too big
    the pictures take the whole screen
    the photos are overwhelming
    why is the picture of a screw so gigantic
    we sell nails and screws, nobody needs big photos
    the dress covers everything, i can't see what it costs
    my photos aren't that good, make them little
    photo size down
    the photos should be smaller
    not such huge photos
    pictures too large
    my photos are low quality and blown up they look awful
    the text below the pictures gets no room
    cut the height of the photos
    i'd rather have six little pictures than one poster
    can the images be half as tall
    decrease the image size on the product cards
    the images under products a bit smaller
    make the product images smaller please
    one item is covering the full mobile screen
    the photos shouldn't be so big
    the pictures are bigger than needed
    shrink those photos
    the product photography takes up an excessive amount of room
    i see one nail polish at a time, the images are way too big
    could the images be reduced in size
    you only see one sofa at a time because the photo is so tall
    i feel like the photos dominate everything, could they be reduced
    less dominant photos, i want to see at least four products
    one cheese fills the phone from top to bottom
    no need for poster size photos of toilet paper
    the photos are huge, i have to scroll forever
    the images push the price off the screen
    half as high would do for the pictures
    people scroll past giant bananas
    too much picture, too little information
    product photos are taking over
    these pics are ginormous, shrink them
    images are way oversized ngl
    the pics are massive, chill them out
    make them small enough that two fit
    i want to see more of the shop and less of one chair
    let the images take less room
    the photos eat up the screen
    smaller photos
    the photos are too big
    you only see one picture on the screen
  `,
  'Show the whole product pictures': `
    the pictures are cut off
    you only see half of the dress
    the photos are cropped
    show the full picture
    the edges of the pictures are missing
    the lamp doesn't fit in the picture
    the model has no head
    the legs of the table are chopped off
    the top of the bottle is missing
    it zooms in too much on the photos
    the necklace is cut in the middle
    pictures are coming half
    only the middle of the painting shows
    fit the picture inside the frame instead of filling it
    half the sofa is gone
    please leave some border, but show all of the photo
    my dresses are headless
    you don't see the entire picture
    the guitar necks are gone
    the frame cuts into the photo
    picture is not complete
    the umbrella is only half in the picture
    squeeze the picture in so that all of it can be seen
    don't crop images
    image fit contain
    product photos get cut at the top and bottom
    the crop is wrong
    the jumper has no sleeves on the photo
    the tall lamps get beheaded in the photos
    the logo on the shirt is outside of the picture
    my posters lose their title
    the lid of the pot is not in the photo
    you can't see the cherries on top of the cake
    my posters are tall and the app trims them
    don't chop the tops off
    photo not full coming
    stop zooming into the images
    i took the photo with care and now half is missing
    the full length gown is shown to the knee only
    product images are zoomed in
    the dog leads are long and the pictures only show the middle bit
    it looks like the photographer was drunk, everything's half in the picture
    people ask whether the table comes without legs
    i'd rather have white bars than a cut photo
    the photos look cut off
    crop the photos less
    you can't see the whole dress
    the pictures are cut at the top
    the product photos are cropped
    half of the bottle is missing
    heads are cut off in the photos
    the dress is cut off
    the product doesn't fit in the picture
  `,
  'Show the whole pictures on the product page': `
    the picture is cut on the product page
    the photo is cropped when you open a product
    when you open it half of the picture is missing
    show the entire photo on the product page
  `,
  'Square product pictures': `
    all pictures the same size
    the pictures are not even
    make all the photos equal
    one picture is tall and the next one is wide, it looks like a jumble
    my photos come from three suppliers and none has the same format
    the row is crooked because the images aren't equally high
    some photos are longer than others
    equal boxes for all pictures
    the products don't line up
    photos are uneven
    the one on the left is higher than the one on the right
    photos have different sizes
    uneven images
    it looks untidy because the pics are all different
    some photos are tall, some are flat, that's ugly
    line them up, all alike
    the grid jumps up and down
    give every item the same box
    tall ones and wide ones mixed, can you fix that
    all of them square
    i want order, the photos are dancing
    image ratio 1:1
    make all pics the same shape
    the fotos must all be even big
    photo sizes are not matching
    one is long, one is short, it looks silly
    photos are all over the shop
    my images are all different sizes, it's a mess
    the images should have uniform dimensions
    please make the pictures consistent
    make it tidy, every photo has another format
    bring some order into the pictures
    it looks messy because every picture has another size
    same height for every photo please
    i'd like it neat, every picture the same
    my pictures don't match each other in shape
    one format for all photos
    same aspect ratio for all product images
    consistent image sizes please
    the product images aren't aligned
    different image heights look messy
    every photo has a different height, make them equal
    the third photo is shorter than the others
    one photo stands, the next one lies
    all photos the same shape
    the photos have different sizes
    square photos please
    make the product photos all the same size
    the photos have all different shapes
    same size for all pictures
    why are some product pictures smaller than others
  `,
  'More room between the products': `
    more white space between the products
    more empty space around the products
    the cards are a bit close together
    the products are quite close together
    the cards are close together
    the cards almost touch each other
    the photos are rather close to each other
    space between photos
    more space between the photos
    the products are too close together
    a bigger gap
    the cards stick to each other
    give the products room to breathe
    more white between the pictures
    it is cramped
    spread the products out a little
    you can't tell where one stops and the next begins
    i'd like some breathing space around each thing
    it looks like a flea market table, everything on top of each other
    a finger's width between the pictures would be nice
    put some air in there
    fashion shops have lots of white around each piece, i want that
    too tight
    they rub shoulders
    separate the things a little
    it's like a bus at rush hour
    stretch the grid out
    the space between the items is too small
    products are touching
    make the gap between two products bigger
    cards need more margin
    they're all huddled together, poor things
    everything's squished up together
    less crowded
    there isn't enough room between the cards
    everything is so close together
    the products need to be spaced further apart
    it's a bit crammed, the cupcakes need more space between them
    a little more breathing space between products would be lovely dear
    our products look like they're stacked in a warehouse
    elbow to elbow, the poor mugs
    everything is squeezed
    the rows are stuck together
    everything is packed like sardines
    the baguettes look squashed together
    give each bottle its own space
    it all sticks together like rice
    let every piece stand alone
    give 'em a bit of elbow room
    not so tight please
    the items are too near one another
    products piled up like in a discount store
    i'd like it spacious
    the products are squeezed together
    products too close to each other
    the button is too near to the text
    everything is too near
    too near together
    they stand too close
    more padding
    my designer says more padding
  `,
  'Less space between the product cards': `
    make the gaps smaller
    the gaps are too big
    smaller gaps between the products
    the products closer together
    photos closer together
    the products are too far apart
    closer together
    smaller gaps
    tighter
    why is there such a canyon between the two rows
    i want it dense, like a market stall
    the items float around with so much white around them
    push them closer
    there is a mile between the shoes
    reduce the gap between products
    the space between the pictures is too big
    it's like a half empty shelf
    the shoes stand miles from one another
    i want it packed like a sweet shop
    the products look lonely
    nearer together please
    the products feel spread out
    the plants stand too wide from each other
    why so much blank between two sarees
    you could drive a bus between those two jumpers
    too much space between the things
    there's too much room between the cards
    they need to be nearer to each other
    take out some of the space around the items
    there is too much white stuff in between the mugs
    the tea boxes are lost in all that white
    it looks empty with those distances
    more products, less white
    the gap is too big
    big holes between the products
    the gaps are wasting half the screen
    pull the products together
    the rows should be closer to each other
    cards need less margin
    there's an ocean between the boards
    scooch them together
    like two strangers on a bench, put them closer
    don't leave so much room
    why are they so far from each other
    no need for such big gaps
    gap between the rows of tea is crazy
    bring the products closer, there's so much air
    i see more white than products
    fill the space, put the items nearer
    the gap between the products is big
  `,
  'Bigger prices on the cards': `
    prices at least as big as the names
    the prices are hard to read
    prices are hard to read
    the price should stand out
    make the price stand out
    the price is too small
    the price must be clear
    large price tags
    i sell cheap, so the price must hit you in the eye
    we are the cheapest in town and you need glasses to see it
    i want people to notice the price before anything else
    bigger numbers under the products
    my customers always ask how much, so make that clearer
    price needs to be the loudest thing
    price hard to see
    can't read the price
    people can't find the price
    9.99 is our thing, so shout it
    the number should be as big as the name
    prices are easy to miss
    where's the price? oh, there, tiny
    in my shop the price tags are huge, here too please
    my eyes hurt looking for the price
    prices should be more visible
    emphasize the price
    people keep asking how much although it's right there
    put the price in your face
    the price is not visible enough
    make what it costs larger
    grandpa customers can't read how much the bread costs
    let the price stand out
    9 out of 10 ask me for the price
    you need a microscope for the price
    the price drowns
    the prices should be the first thing people see
    the number under the picture is microscopic
    old people ask me the price even though it's there
    double the price size
    prices should jump out
    the digits are so thin and small
    more weight on the price
    they overlook what it costs
    rate should be visible clearly
    i want that people see directly what it costs
    the price wants to be a bit bolder and bigger, love
    the price should be displayed more prominently
    we live from low prices, show them big
    the price hides under the name
    price tag like at the market, large
    people don't see the price
    the price should be bigger
    price in big letters
    the prices should jump into the eye
    the price must be seen at once
    people should see the price first
  `,
  'Make the prices smaller': `
    prices not so fat
    prices thinner and smaller
    the prices are too fat
    the prices are too big
    we sell desire, not discounts, smaller prices
    the price is shouting
    tone the prices down
    we are a luxury house, the price should whisper
    why is the price larger than the name
    fewer fat numbers please
    first fall in love, then see the price
    make the euros modest
    smaller price
    less prominent price
    be less in your face about the price
    people should look at the ring and not at the number
    figures too fat
    soften the price a bit
    a modest price, like in a gallery
    the cost is louder than the product
    the 2,400 euros scare people when it's printed that large
    prices should be less visible
    de-emphasize the price
    chill with the price
    those big numbers are a bit vulgar, dear
    the price shouldn't be so big
    prices don't need to be seen first
    please reduce the size of the prices
    i'd like the price to be more subtle
    rate is looking too big like discount shop
    the price steals the show
    people see 500 euros before they see the ring
    too much attention on the price
    i don't want to look like a supermarket with those prices
    price in a quieter way please
    the cost jumps in your face
    play the price down a little
    the number is bigger than my ring
    it's all about money with those fat numbers
    we aren't a discounter
    the amounts take the attention off the photos
    decrease the price font size
    make price stand out less
    the price stands there so big, that's not chic
    the price is too much in your eye
    the price is too dominant in my opinion
    the price hits you in the face
    the prices jump out too much
    the price shouldn't be the first thing you see
  `,
  'Make the prices thin': `
    price not bold
    prices not so bold
    less bold prices
  `,
  'Why are there two prices?': {
    ways: `
      why are there two prices
      what is the crossed out price
      why is one price crossed out
      which of the two prices do people pay
    `,
    reply: {
      text: 'What is on sale shows its old price, crossed out, beside the new one that people pay.',
      options: ['Hide the old price'],
    },
  },
  'Make the prices look like the product names': `
    make the prices the same as the names
    the prices should look like the title
    same letters for names and prices
    prices and names should match
  `,
  'Make the old price smaller': `
    the old price smaller
    the old price is too big
    the crossed out price should be tiny
  `,
  'Can the app make sounds or vibrate?': {
    ways: `
      vibration when they add to cart
      sound when they buy
      haptic feedback
      a little pling when something goes into the cart
      can it play music
      background music in the app
    `,
    reply: {
      text: 'No, it stays silent. Something can move instead:',
      options: ['Animate the icons in the header', 'Let the products slide in'],
    },
  },
  'Remove the prices from the cards': `
    i want the prices hidden
    hide all prices
    i don't want people to see the price first
    just the photo, no price
    hide what it costs until they open it
    show the price only on the product page
    people should ask me for the price
    no amounts in the overview
    we only give prices by phone
    can it be without numbers under the pictures
    nobody needs to see euros on the first page
    don't display the price
    take down the prices, they change all the time
    no price
    hide price
    without prices please
    price off
    i'd rather discuss the price in person
    take the euros out of the list
    customers should fall in love before they see what it costs
    on request instead of a number
    leave the price away
    price on request only, don't show
    rate should not be shown
    for bridal we tell the price in the shop
    the prices have to go away, they ask us
    no rates in the list
    ditch the prices mate
    we're not allowed to show prices
    we can't publish prices
    members only see prices, so hide them
    i'd prefer that prices are only visible after clicking
    visible prices put our clients off
    our furniture is made to order so there should be no price on it
    clients get the prices by mail
    i don't want the neighbours to see what i charge
    people should not see the price first
    hide the cost of the paintings
    erase the amounts under the products
    we quote every piece individually, so no price
    i don't want prices shown
    the amount depends on the size, so don't show any
    stop showing prices
    the price only confuses them there
    can we remove pricing
    don't print the price, love, they can ask
    prices shouldn't be there
    the price only after they talked to us
    don't show prices
    hide the prices
    no prices on the home page
    no prices please
    i don't want prices there
    hide what it costs
    i don't want people to see the prices
    people should not see the prices
    i don't want that people see the prices
  `,
  'Can the cards differ from each other?': {
    ways: `
      big card for the first product
      first product bigger than the others
      every card in another colour
      one product should stand out
      highlight one product in the list
      different cards for different products
      striped cards
    `,
    reply: {
      text: 'All cards share one look. A single product stands out best with a banner of its own, or as the first in its row.',
      options: ['Introduce my newest product', 'Put one product before the others'],
    },
  },
  'Prices in the same colour as the buttons': `
    the prices should match the buttons
    prices in our colour
    colour the prices like the rest
    the amount should have the brand colour
    give the numbers the same tone as the buttons
    price in our green, like the rest
    the prices are black and everything else is in our colour
    let the cost match my main colour
    the same colour for price and button
    could the price tags pick up the colour of the buttons
    the red price looks aggressive
    why is the price red
    the prices shouldn't be red
  `,
  'Make the sale prices {colour}': `
    the sale price should be {colour}
    sale prices in {colour}
    make the reduced prices {colour}
    what is on sale should have a {colour} price
    the discounted price in {colour} please
    can the sale prices be {colour}
    {colour} prices for the things on sale
    i want the new price in {colour}
  `,
  'Make the sale prices bigger': `
    old price is bigger than the new price
    the new price should be bigger than the old one
    the reduced price should stand out
  `,
  'Square product cards': `
    the photos should not be round
    photos with straight corners
    no round corners on the photos
    remove the round corners from the pictures
    remove rounded corners from the photos
    can the pictures have no rounded corners
    no round corners on the pictures
    sharp corners for the photos
    the corners of the pictures should be sharp
    straight corners on the cards
    cards without round corners
  `,
  'Product cards with a thin border': `
    put a frame around the photos
    a border around the pictures
    border around the photos
    can you make the cards have a thin line around it
    put a border around the products
    add a frame to each card
    the cards need an outline
    a fine line around every product
    i'd like a border on the product cards
    frame the products
    cards with a border
    the products float around, put them in boxes with a line
  `,
  'Hide the old price': `
    stop showing the old price
    no old prices
    only the new price please
    two prices are confusing
    the old price is confusing, only show the new one
    only show the new price
    i don't want the old price there
    take away the crossed out price
    one price is enough, not the old one too
    hide the original price
    no strike through prices
  `,
  'Can one product hide its price?': {
    ways: `
      hide the price of one product
      one product without a price
      no price for the custom pieces
      some things have no fixed price
    `,
    reply: {
      text: 'Prices on the cards show for all products or for none. For a piece without a fixed price, say in its description how to ask.',
      options: ['Remove the prices from the cards', 'Add a WhatsApp button'],
    },
  },
  'Can the price say more?': {
    ways: `
      show price per kilo
      price per 100 g
      from price for products with sizes
      show from 20 euro
      price on request
      add per piece behind the price
      unit price under the price
      write incl. vat behind the price
    `,
    reply: {
      text: 'A price stands in the app as your shop has it. What belongs to it, such as the price per kilo, can stand in the description there.',
      options: ['Put “All prices include VAT” below the price on the product page'],
    },
  },
  'Show the old price crossed out': `
    the old price should stay visible
    people should see what it cost before
    was 50 now 30
    show the original price next to the new one
    strike through the old price
    they must see that it was more expensive
    like in the sales, the old price with a stripe through it
    from and to price
    show mrp cut and then our price
    was and now prices
    a line through the previous price
    i want that scratched out number next to the real price
    the regular price should still be visible but struck out
    the difference to before should be clear
    show retail price and my price
    compare at price
    old price next to new price
    show old price
    where is the old price
    from 90 down to 60, both numbers
    they think 60 is the usual price
    show how expensive it normally is
    normally 200, today 150
    i lowered the price of the tent, can people see what it was
    strikethrough price
    i changed the price, show what it was before
    first price struck, then the good price
    show was and now pricing
    the former price isn't visible
    they don't realise it was 120 before
    customers don't know it's a bargain because you only see the new price
    how will they know that it's cheaper now
    it used to cost more, show that
    i reduced the lamps but you can't see what they cost before
    the original amount in grey with a strike
    the higher price with a stripe, then the lower one
    original price is missing on the sale dresses
    cut price and mrp both should come
    the sale price should appear next to the regular one
    old rate and new rate both
    earlier price should be seen
    customers should see from what price it came down
    i had a sale but no one can see the tea was 12 before
    you can't see that the chair used to be more
    they only see 80, not that it was 120
    show that it was more expensive before
    show the price before and after
    show the original price too
    cross out the old price
    it should be clear that it was more expensive
  `,
  'Make the new badges {colour}': `
    new badge in {colour}
    make the new labels on the products {colour}
    the new sticker on the pictures should be {colour}
    can the label that says new be {colour}
    {colour} new badges please
  `,
  'Hide the new badges': `
    the new badge can go
    take the new labels off the products
    no new badges on the pictures
    remove the sticker that says new
    hide the new labels
    i don't like the new labels
    remove the new labels
    take the new tags off the products
    no new sticker on the pictures
    the word new on the products can go
    hide the little new badge
    why does everything say new, take it off
  `,
  'Make the discount badges {colour}': `
    sale sticker should be {colour}
    the sale badge in {colour}
    {colour} discount badges
    can the percent sign on the pictures be {colour}
    make the little discount label {colour}
  `,
  'Show discounts as an amount': `
    you save 10 euros, something like that
    show the discount in euros instead of percent
    not in percent, how much money they save
    say how many euros cheaper it is
    the badge should show the amount
    no percent, real money please
  `,
  'Show discounts in percent': `
    the badge should say how many percent and not sale
    badge should say 20% not sale
    it just says sale, i want the percent
    minus 20 percent on the picture
    a little badge that says it is on sale
    percent off on the pictures
    put 50% OFF badge on the items
    flag the bargains
    a bright label on what is on offer
    stickers for the special offers
    a red -20% on everything reduced
    show the percentage
    sale badge
    sale sticker
    show how much is off
    -15% on the picture corner
    they should see how good the deal is
    the reduced jackets need a red flag
    how many percent they save
    offer percentage should come on photo
    a badge with the discount
    put the savings on the card
    can we have sale tags
    the boards on sale need a fat red tag
    discount is not visible on product
    a red dot with the percent
    little sale stickers
    please indicate the discount on each product
    the reduction should be visible at a glance
    put a sticker on the ones that are cheaper this week
    some kind of label for the reduced teas
    how do they spot a bargain in the list
    the cheap ones look like all the others
    show that these ones are reduced
    a little sticker with -30%
    how much cheaper it is, in percent, on the photo
    everything that's reduced should have a tag
    people don't see which shoes are in the sale
    i gave 25% on the rugs and nobody notices
    percentage saved on every card
    sale bubbles like in the shop window
    discount badge
    minus signs on the cheap ones
    little ribbon saying how much off, dear
    nobody can tell what's discounted
    highlight the products that are on offer
    show how much they save
    show how many percent it is cheaper
    put the discount on the picture
    how much cheaper is it, show that
    minus twenty percent should be on the picture
    show a discount on the product
    show the discount on the product
  `,
  'Can new products have a label?': {
    ways: `
      new label on the latest
      make the new stuff stand out
      people should see what is new
      a sticker that says new
      put new on the new things
      a label for handmade
      mark the vegan ones
      a badge that says organic
      a limited edition tag
      a bestseller label on the picture
      show which ones are new
      a little flag for local products
      can i put a tag vegan on some of them
      a ribbon that says limited
      the organic ones need a green dot
      hot badge for the ones that sell well
      mark the gluten free breads
      a preorder label on the boards that come in march
      i want new written on the fresh arrivals
      handmade stamp on my bowls
      show a little leaf on the eco products
      staff pick sticker
      a last piece tag
      put exclusive on the bridal ones
      can some things have a special mark
      tag the spicy ones with a chilli
      bestseller badge
      custom badges on products
      add a new badge to new products
      label some products as limited edition
      can i add my own badges
      a tag that says bestseller on the card
      product labels like vegan or organic
      sold out badge
      put new on the new ones
      a little "new" sticker
      mark the new ones
      can something say "almost gone"
      a label for vegan products
      mark what is new
      stickers on products
      put a badge on the vegan ones
      i want a "last one" sticker
      how do i mark a product as new
      can i put a star on new products
    `,
    reply: {
      text: 'The cards mark by themselves what is new, reduced or sold out. They have no other labels, but a row on the home page can show what is new.',
      options: ['Show discounts in percent', 'Show my newest products in a row to swipe'],
    },
  },
  'Why do my products have no stars?': {
    ways: `
      why do my products have no stars
      my products have no stars why
      where are the stars of my products
      some products have no rating
      the stars don't show
    `,
    reply: {
      text: 'A product has stars once customers have rated it in your shop.',
      options: ['Show the ratings on the cards', 'Can customers write reviews in the app?'],
    },
  },
  'Give the product names three lines': `
    the names are cut off
    the names of my products are cut off
    long names end with dots
    product titles are cut
    product names are cut off
    show the full name of the product
    the names end with three dots
    i can't read the whole name of the product
    longer names should fit
    now the names are cut off
    the product names are cut off
    the end of the name is missing
    the names have dots at the end
    i need more place for the names
    more room for the names
  `,
  'Keep the product names to two lines': `
    the writing under the pictures is too long
    the {part} are too long
    the names under the pictures take too many lines
    the names are too long
    the product names take too much room
    shorter names under the pictures
    the title under the sofa goes on for ever
    my supplier writes novels as product names
    it stops in the middle of the word
    names get chopped with three dots
    long names push the price down
    the names take up four rows
    limit the name to 2 lines
    can't read the full title of the product
    long titles
    some titles are a whole sentence
    the names run into each other
    my titles are long because of google, shorten them here
    the label under the picture needs less lines
    the name goes on and on
    don't let the titles grow that tall
    dots at the end of the name
    product names don't fit, they end with dots
    the titles break the layout
    text overflow on the product names
    the latin names are so long that everything shifts
    the name falls off the card
    product name is too lengthy
    the names exceed the space available
    the name of the honey is broken in the middle and then dots
    the tea names are so long that they overlap the price
    my titles are like poems
    some names go over four lines
    you can't read the whole name
    the text under the picture makes the cards crooked
    the full name doesn't fit
    wooden locomot dot dot dot, what is that
    a name should never be longer than two rows
    too much text in the titles
    shorten the product names on the cards
    name of saree is coming in four lines
    these titles go on and on, love
    the names must be shorter in the list
    some of our bike names are crazy long and look horrible
    the cards have different heights because of the names
    long names look ugly
    don't cut the names
    show the whole name
    the product names don't fit
    the plant names are in latin, can they be smaller
  `,
  'Keep the product names to one line': `
    only one line for the names
    the names in one line
    one line under the pictures is enough
  `,
  'Put the product names in the middle': `
    can the names under the pictures be centered
    centre the names on the cards
    the words on the cards should be in the middle
    center the text under the products
    name and price in the middle please
  `,
  'Put the product names on the left': `
    can the prices be on the left
    prices on the left
    names and prices on the left side of the card
  `,
  'Product names in bold': `
    the names should be thicker
    bold names under the pictures
    i want the product names to stand out
    the names are hard to read
    what the thing is called should be in thick letters
    the name drowns between the price and the stars
    fat letters for the name of the wine
    you hardly notice what it's called
    make the item names stronger
    names in heavy type
    the title of each product could be more striking
    strong letters under the photos
    the names look so weak
    thicker product titles
    bold names
    names bolder
    product titles in bold
    fatter names
    make the product title bold
    bold font for product names
    heavier font weight for the titles of the products
    product name should stand out more
    thicker letters for the names
    make the names stronger
  `,
  'Product names in normal letters': `
    the product names are all in capitals, why
    no capitals for the product names
  `,
  'Product names in capitals': `
    product names in capital letters
    names of the products in capitals
    all caps for the product names
  `,
  'Hide the ratings on the cards': `
    the stars under the product names, i have no reviews yet
    i have no reviews yet, so no stars please
    empty stars look bad
    remove the stars
    it says zero stars everywhere
    the stars are embarrassing
    take the little stars away
    five empty stars, that looks like nobody likes us
    0 reviews everywhere, that's not good for business
    stars make it look like amazon
    i don't want people to judge my pots with stars
    the yellow stars ruin the look
    without the stars it would be calmer
    the little stars are so tacky
    one bad rating and everybody sees it, hide that
    no stars
    stars off
    why are there five grey stars below my soap
    a line of stars, we don't need that
    that star stuff is for big companies
    4 reviews only, better not show the stars
    can the star row disappear
    stars under a wedding ring, seriously
    ditch the star rating
    i don't like that you can see how many stars it has
    i have only two reviews and one is from my sister, no stars
    stars are not required
    the stars can go away, nobody gives stars to plants
    rating not needed in jewellery
    i don't want ratings under the products
    delete the star thing under the products
    i would rather not display ratings
    why is there a row of stars when nobody's reviewed anything
    the stars do more harm than good
    we have no ratings yet, it looks empty
    we don't do ratings
    rating row is useless, we are new
    no more star rating in the list
    nobody rated anything so why show it
    take down the ratings
    zero stars looks like a warning
    no rating for my paintings please
    get the stars out of the list
    disable ratings
    stars look a bit desperate with no reviews
    can the cards be without ratings
    why stars, i am the only one who rated
    take the stars away, we only have two reviews
    no stars please
    the stars are all empty
    why is there a star on every product
    nobody has reviewed anything yet, hide the stars
    no reviews yet, so no stars
  `,
  'Hide the description on the cards': `
    no text under the names
    the text on the cards can go
  `,
  'Show the ratings on the cards': `
    show the rating under the products
    show the stars on the products
    show reviews on the products
    people should see how good it is
    stars for every product
    i want the rating next to the price
    where are the stars
    we have 4.9 and nobody sees it
    put the stars with each cake
    people trust stars, so show them
    the score of each product should be in the list
    display how many stars it got
    i had stars below the names, where did they go
    let them see that others liked it
    our ratings are great, show them off
    average rating under the picture
    stars on
    every shop has stars under the products except mine
    it helps to see the rating before you tap
    add stars
    i want stars under the products
    you can't see how many stars the serum has
    we worked hard for those stars, put them there
    good ratings sell, so show them in the list
    the stars are missing below the names
    let people see that the knife has five stars
    rating should come under photo
    i'd like the score to be seen without tapping
    enable star ratings
    turn on product ratings
    add the star ratings back
    the stars were there before, bring them back
    i miss the stars under the products
    why are there no stars under the products
    i would like the ratings to be visible
    show the stars under the products
    rating back please
    show stars
    stars back
    ratings on
    stars next to the price
    turn the stars on
    display product ratings on the cards
    show review stars on the cards
    add star ratings to the cards
    can the cards show the ratings
    please display the ratings
  `,
  'Show sizes and colours on the cards': `
    show sizes then
    show sizes on the card
    show the sizes of the products
    show colours under the product
    show which sizes there are
    sizes under the pictures
  `,
  'Show the category names on the cards': `
    category name above the product
    show which category it is on the card
  `,
  'Show the description on the cards': `
    show the description on the card
    a short text under the name
    a line about the product on each card
    the cards should say what it is
    show the ingredients on the card
  `,
  'Hide the brand on the cards': `
    hide the name above the product names
    hide the name above the coffee names
    the grey word above the names can go
    no small word above the name
    small grey word above the name what is that
    the name of the supplier should not be there
    no brand names under the products
    customers can see where i buy it
    my wholesaler's name is on everything
    it shows the vendor, that's nobody's business
    we put our own label on it, so the maker's name can't be there
    why does it say acme under my candles
    leave out the manufacturer
    everything is our own brand anyway, so we don't need it above each name
    they google the brand and buy it cheaper elsewhere
    take off the small grey name above the title
    company name on each item is not needed
    the vendor line can disappear
    it says my shop's name under every single product, silly
    delete the brand line
    it says wholesale textiles ltd under the shirts
    my importer's name stands under the cups
    the grey word over the title is the producer, away with it
    our supplier is none of their business
    no company names under the things
    they shouldn't see the label of the maker
    the word vendor shows on each thing, how do i get rid of it
    remove the vendor name
    disable vendor on cards
    don't display the brand
    nobody has to know where i buy my plants
    supplier name is showing, hide it
    the brand says my own surname on everything, silly
    the brand shouldn't be on the cards
    nobody has to know that i buy by van dijk wholesale, it stands on every plant
    please take the manufacturer off the cards
    they see who makes it and buy it there
    remove the maker from the cards
    no manufacturer please
    hide brand
    no brand
    why do i see the supplier under the lamps
    hide who makes it
    why is the name of the factory there
    it stands on every plant who delivers it
    lose the brand name thingy
    why is there a brand on the cards
    i don't want the brand on the cards
    the small word above the name is my supplier
  `,
  'Show the brand on the cards': `
    people ask for the brand
    which brand it is should be on the card
    show who made it
    we carry twelve labels and you can't tell which is which
    people look for nike or adidas, so write it there
    the maker's name with each shoe
    which winery it is from should be there
    add the designer above the dress
    i want the manufacturer visible in the list
    brand names under the photos please
    customers want to know who makes it
    the label of each perfume has to be readable in the overview
    show the vendor
    show brand
    brand back
    add the brand name
    adidas, puma, nike, you can't tell them apart
    where does it say who made the lipstick
    put the maker under the photo
    i sell famous names, so show them
    the winery is missing
    which designer is it? it doesn't say
    label of the brand on every item
    customers ask is it original, so the company should be there
    let people see it's a real bosch
    show vendor on the cards
    display the brand name
    enable vendor name
    add the brand above the title
    can you add the bike brand above the name
    why is there no brand on the cards
    i want the brand on the cards
    can we show the brand over the name
  `,
  'Show the hearts on the cards again': `
    put a heart on every product
    people should be able to save products
    hearts on the products please
    let people like products
    a favourite button
    add the wishlist heart to the cards
  `,
  'Hide the hearts on the cards': `
    what are these hearts
    no hearts on the photos
    the little hearts are childish
    remove the heart on every product
    hearts on a butcher's shop, no thanks
    there's a heart sitting right on the ring
    why is there a heart on each picture
    we're a hardware store, the hearts don't fit
    people press the heart by accident
    the like thing on the photos can go
    the wish button on the pictures is disturbing
    get the heart out of the corner
    my husband says the hearts look like a dating app
    hearts off
    the heart is ugly on the pictures
    remove the heart from the photos
    what does the heart do on the pictures, don't need it
    who needs a heart on a hammer
    there's a heart over the face of the doll
    i don't want people to like things, i want them to buy
    no love hearts please
    the white circle with the heart covers the price
    the hearts look cheap on diamonds
    disable the heart button
    what's with the hearts bro
    the heart stands in the way of the flower
    yeet the hearts
    is it possible to remove the heart icons, they cover my photos
    take away the little love heart thingy from the photos
    do the little hearts have to be there
    the hearts distract from my photos
    i'm selling tools, not love
    the hearts on the pictures are in the way
    those heart symbols cover my photos
    remove the love symbol from the images
    no heart on top of the cake please
    kill the hearts on the photos
    those hearts on every photo, my customers are builders
    turn off the hearts on product images
    heart symbol not required on photo
    why is there a little heart on each jumper, dear
    the heart hides the necklace
    please remove the heart icons
    a heart on every tea, remove
    what are these hearts, away with them
    no hearts
  `,
  'Red hearts on the cards': `
    the heart should turn red when you tap it
    filled hearts please
    the hearts look empty
    red heart when saved
    make the hearts red
    the hearts should be red like real ones
    another colour for the hearts
    the heart should be pink, we are a bridal shop
    can the heart have our colour
    grey hearts look dead
    paint those little hearts red
    hearts in red like on instagram
    the heart is black, that looks sad
    love hearts should be red, shouldn't they
    colour the heart symbol
    red hearts
    make hearts red
    the hearts in red please
    change the colour of the wishlist heart
    the heart icon in another colour
    make the wishlist icon on the cards red
  `,
  'A small plus button on the cards': `
    people should be able to put it in the cart from the list
    a quick add button
    buy without opening the product
    tap once and it's in the basket
    buy straight from the overview
    let them add it without going into the product
    like the delivery apps, plus and it's in
    shopping should go quicker, one tap per thing
    regulars know what they want, they don't need the product page
    direct add to basket from the home page
    add to cart from the list
    straight into the basket from the list
    my regulars want to add croissants quickly
    a button to put it in the bag without opening the page
    why do they have to open each roll first
    adding should take one tap
    fast shopping like in the supermarket app
    put it in the bag from outside
    they don't want to read, they want to add and go
    plus sign at the corner of the image
    quick buy
    it would be good if you can add to cart from the overview
    add a buy button to each card
    let customers add from the homepage
    too many clicks to buy one plant
    one tap and it's in the trolley, love
    they must click three times for one bread
    make it faster to add stuff to the cart
    my clients want to add five teas without opening each
    a quicker way to put things in the basket
    one press and the bread is in the bag
    a quicker way for people to fill their cart
    one click buying
    they want to order ten rolls fast without opening each one
    a little + on each photo
    it takes three taps to get a bun into the cart, too many
    cart button on each item in the list
    can they put it in the bag right there
    a round button with a plus at the bottom of the picture
    order ten things in ten taps
    add to cart button on the product cards
    fewer steps to put it in the cart
    let people add cheese to their basket directly from the overview page
    five teas, five pages to open, that's annoying
    can people buy straight from the list
    add to cart from the home page
  `,
  'Make the plus on the cards {colour}': `
    buy button on cards in {colour}
    the add button on the products should be {colour}
    {colour} plus on the cards
    the little plus in {colour}
    the buttons on the product cards {colour}
  `,
  'Make the borders of the product cards thicker': `
    thicker border
    a thicker border please
    thicker frames
    the border is too thin
  `,
  'Thinner frames around the product cards': `
    thinner lines
    thinner borders
    the border is too thick
  `,
  'Products in a list': `
    products in one long list with text next to the picture
    i prefer a list
    picture left, text right
    a list and no grid
    list view
    show products as a list
    can the products be in a list
    one product below the other in a list
  `,
  'Turn the row of products into a grid': `
    show products two next to each other instead of sliding
    two products side by side, no swiping
    i don't want to swipe to see the products
    the products should not slide sideways
    not a row to swipe, a grid please
    turn the row of products into a grid
    show the new products in a grid instead of a slider
    no sliding products, put them below each other two by two
    the products slide, i want them in a grid
    i want them two by two, not sliding
  `,
  'Two products in a row': `
    one product per line looks silly
    only one thing per line
    the products next to each other
    photos side by side
    grid view
    show the products in a grid
    back to the grid
    a grid instead of a list
  `,
  'One product in a row': `
    only one product per row
    one big photo per product
    one big product at a time
    each product over the whole width
    one product per line
    only one product per line
    one under the other
  `,
  'Make the plus on the cards bigger': `
    the plus button bigger
    make the plus button bigger
    bigger plus button
    the plus button is too small
  `,
  'Show the plus on the cards again': `
    show add to cart button on the products
    put the add to cart button on the products
    an add to cart button on each product
    i want an add to cart button under each product
  `,
  'Hide the plus on the cards': `
    people add things by accident
    they put it in the cart without wanting to
    no add to cart button on the products
    remove the add to cart button
    hide the add to cart button
    remove the buy buttons
    hide the buy button
    i dont want people to buy directly from the list
    remove the add to cart from the cards
    no add button on the little cards
    people should open the product before they buy
    take the plus off the products
    hide the add to cart button on the product cards
    the buttons on the cards are too much
  `,
  'Let the plus on the cards say “Add”': `
    the plus should say add
    a word beside the plus
    plus with the word add
  `,
  'Hide the colour swatches on the cards': `
    remove the little colour dots
    the dots under the products
    what are these coloured circles under the picture
    no colour choice in the list
    tiny coloured balls under the dresses, what's that about
    the colour bubbles make it messy
    we have forty shades of yarn and all the dots show up
    no colour choice until they open it
    the row of little dots can go
    take the colour samples out of the list
    swatches off
    the circles with the colours look like a disease
    too many coloured spots below the shirts
    the variants needn't be in the overview
    don't show the sizes and colours in the list
    remove the variant swatches
    hide variants on the cards
    no variant options on the cards
    the color options on the cards clutter everything
    disable swatches
  `,
  'Product cards with a shadow': `
    a shadow under the cards
    add a shadow to the cards
    the cards should have a shadow
    can the cards stand out from the page
    the boxes are so flat
    shadows please
    give the products a bit of depth
    the cards look flat
  `,
  'Remove the shadow from the product cards': `
    take the shadow off the cards
    the shadow off the cards
    no shadows
    take the grey glow away around the products
    everything seems to hover, i want it flat
    the shadow makes it look old
    the dark rim below the pictures is ugly
    no 3d effect on the products
    the boxes float, that's so 2015
    cards casting shadows, don't like it
    what's that dirty edge around the items
    shadow off
    flat cards
    the boxes look like they're flying
    something dark around the pictures
    the smoky edge is ugly
    get that shade off the cards
    no dark border at the bottom of the boxes
    shade below the items
    make the boxes lie flat on the page
    the cards shouldn't stick out
    product boxes have an ugly shadow
    there's a kind of dirt under every picture
    something grey hangs under the cards
    the products have a dark haze around them
    the smudge under the boxes
    lose the dark bit under the photos
    a kind of grey fog below each item
    i hate drop shadows
    that grey blur under the boxes looks dirty
    cards without that shadowy thing
    the shade around the cards looks like dust
    remove that shady effect
    the grey halo around the pictures
    the cards should be flat
    there's a grey smudge under each box
    take off the drop shadow
    lose the shadow
    that blurry stuff around the products makes them look dirty
    remove box shadow
    disable the card shadow
    flat design for the cards, no shadow
    shadow not needed
    i don't like the shadow under the products
    kindly remove the shadows behind the items
    shadows make it look cheap
  `,
  'Remove the borders from the product cards': `
    no lines around the products
    no frame around the pictures
    the grey line around every thing can go
    those thin lines around each thing make it look like a form
    no outline on the products
    lines around the boxes off
    the frame round every picture is disturbing
    borderless please
    every product sits in a cage
    can the products stand free without a box
    get rid of the little frames
    no border
    border off
    without frames
    no boxes around the products
    the grid looks like a prison
    just the photo on white, without a line round it
    the black outline on every item
    no lines please, it looks like a table
    take the rectangle away around each vase
    open cards without an edge
    thin grey frame off
    disable card borders
    product boxes without a border
    box around item not required
    ditch the outlines mate
    it looks like a crossword with all those boxes
    why are there stripes around the photos
    remove the outline of the products
    frames around the teas are ugly
    the products should stand there freely
    a line around everything, that's so old fashioned
    the boxes around the products are ugly
    it looks like a spreadsheet with all those frames
    take the outlines away, just the photo
    no borders
    can we lose the outlines
    remove the outline from product cards
    that little line around every plant can go
    without those grey frames please
    there shouldn't be a line around each product
    i don't like the lines around the products
    kindly remove the frames around the items
    get those outlines off
    hide the lines around the products
    remove the frames
  `,
  'Rounder product cards': `
    round pictures please
    round photos
    circle photos
    make the pictures of the products round like circles
    round pictures of the products
    the pictures should have round corners
    softer cards
    round off the product boxes
    the cards are so square
    the photos have such hard corners
    soften the edges of the pictures
    the boxes are pointy, my baby clothes need something gentle
    curved corners on the photos
    pictures with rounded edges like on the iphone
    cards a bit rounder
    the product photos should be softer at the corners
    sharp corners on the items, can you bend them
    like pebbles, no sharp corners on the products
    round the product tiles off
    the boxes with the teddies are so hard
    no pointy corners on the toys
    the cards should look like pillows
    round off the photos of the babies' things
    the photos could have soft corners
    cards with round corners
    more curve on the product tiles
    rounded corners on the product cards
    border radius for the cards
    increase the corner radius on product images
    rounded images
    product photos with rounded corners
    rounder corners for the product boxes
    the cards shouldn't be so square
    our products deserve softer corners
    the edges of the cards could cut you
    gentle corners for the baby clothes
    smooth the corners of the product boxes
    rounder boxes
  `,
  'Overlay cards': `
    put the price on the picture
    name and price on the photo
    the words should lie on the picture
    text over the image
    name and price should be on the photo itself
    the text could lie over the picture
    write the price into the image
    photo fills the card and the words stand on it
    text on top of the product photos like in a magazine
    put the names inside the pictures
    save room, put the words on the images
    put the name on the picture
    text over the product photo
  `,
  'What are the stars on the cards?': {
    ways: `
      the thing with 4.8 what is that
      what are the little stars
      what does 4.8 mean
      what are those stars under my products
    `,
    reply: {
      text: 'What customers gave a product in your shop: the stars on average, and how many they were.',
      options: ['Hide the ratings on the cards'],
    },
  },
  'Make the cards classic': `
    make the cards look like polaroids
    cards with a white frame
    each product in its own box
    the normal kind of card with picture on top and text below
    traditional product boxes
    like every other shop, photo, name, price
    standard cards please
    the cards are too fancy, make them ordinary
    a plain old catalogue look for the products
    normal product boxes please
    each product in a box with a border
  `,
  'Bold cards': `
    the products need more punch
    more power in the product list
    loud cards, we sell sneakers
    make the cards scream a bit
    stronger product tiles
    the products look shy
    cards with attitude
    the items should hit you
    stronger product cards
    the products should jump out
    make the product boxes more striking
  `,
  'Fold up the product description': `
    only the first lines of the description
    only the first lines
    just the beginning of the text
    why does it say read more
    the description is too long
    nobody reads the long text
    the blah blah at the end
    when you open a product there is too much text
    read more button for the text
    the story under each wine is endless
    only the first lines, the rest when they want it
    make the text foldable
    the details should be hidden behind a little arrow
    let them open the description if they are interested
    the specs take three screens
    tuck the text away
    show less text on the page of a product
    accordion for the details
    hide the details until tapped
    hide description
    long text when you tap a candle
    the text about the pan never ends
    they have to scroll past my story to see the reviews
    tell them the rest only if they ask
    so many paragraphs under a spoon
    cut the text, show the first bit
    put the long info in a drawer
    description is huge, can you make it fold
    too much matter is written on product page
    the ingredients text is so long on the soap page
    the description shouldn't take so much space
    the description should be hidden by default and open on click
    the description ought to be shorter
    all that text before you see the reviews
    it's a chair, not a novel
    you scroll past a novel before the next thing
    nobody wants to read the washing instructions first
    shorten what you see of the text
    hide the small print behind a button
    description can be opened by those who care
    make the product description collapsible
    the product text should be collapsed by default
    too much blabla when you press on a plant
    the text is so long i fall asleep, dear
    the essay under each item, fold it away
    nobody wants to scroll through the ingredients
    please collapse the description
    they give up before the end of the text
    the product descriptions are too long
    the text on the product page is too long
    you have to scroll so much on the product page
    hide the long description
    less text on the product page
    the product page is so long
    too much text under the product
    nobody reads all that text
    it's too much text, nobody reads that
  `,
  'Put the product details into tabs': `
    description, shipping and care each behind a tab
    tabs for the text on the product page
    i want to switch between details and washing instructions
    split the long text in tabs
    one tab for the ingredients, one for the story
    separate the information with little tabs
    info in tabs like on big shops
    the product text should be sorted under tabs
    tabs on the product page for description and shipping
    tabbed product description
    use tabs for the product information
    sort the text on the product page
    put the description into tabs
  `,
  'A smaller buy button': `
    the buy button is too big
    make the add to cart button less big
    a flatter button to buy
    the order button is huge
  `,
  'Can there be a “Buy now” button?': {
    ways: `
      a buy now button
      two buttons, buy now and add to cart
      skip the cart and pay at once
      buy with one click
      direct checkout button
      express buy button
    `,
    reply: {
      text: 'The button on the product page puts things into the cart, and the next press leads to the checkout. It can say other words, though.',
      options: ['Change the text “Add to Cart” to “Buy now”', 'Make the buy button bigger'],
    },
  },
  'Put the reviews above the description on the product page': `
    reviews are at the very bottom of the product page
    nobody scrolls down to the reviews on the product page
    on the product page the reviews should come before the text
    the opinions are under all that text, nobody gets there
    what others say should come before the specs
    when you open a serum the stars must come earlier than the text
    first what buyers think, then the details
    reviews higher when you tap on a product
    the text is above the reviews, i want it the other way round on the product page
    i'd like the opinions of buyers before the long text
    people should read opinions before the technical stuff
    reviews are too far down when you open a cream
    opinions first, ingredients after
    the stars and comments belong higher on the page of a product
    swap text and reviews on the product page
    show what others say before the description
    move reviews above the description
    put the reviews higher on the product page
    put the reviews first on the product page
  `,
  'What does the plus on the cards do?': {
    ways: `
      whats that little bag icon on the pictures
      what is the small bag on the photos
      what is the round icon on the product photos
      whats the small round thing on every photo
      that plus, does anybody use it
      what is the round button on the photos
      when i tap the plus nothing happens
      i tapped the plus and nothing came
      the plus on the card, what does it do
      what is the plus for
      what happens when someone taps the plus
      why is there a plus on the products
    `,
    reply: {
      text: 'It puts the product into the cart at once, without its page being opened.',
      options: ['Hide the plus on the cards'],
    },
  },
  'How can the home page look better?': {
    ways: `
      the home page is boring
      the home page is ugly
      make the home page nicer
      the first page looks empty
      the home page needs more life
      my home page is so plain
      improve the home page
      the start page doesn't look good
      can you do something with the home page
      ideas for the home page
      i don't like the home page
      what can i do on the home page
      spice up the home page
      the home page looks sad
      make the front page more interesting
      the app is empty
      the app looks empty
      it's all so plain
      there is nothing on the home page
    `,
    reply: {
      text: 'A few things that bring it to life. Each shows at once, and “Undo it” takes it back. Which one first?',
      options: [
        'Add a section with my bestsellers',
        'Let the banner change by itself',
        'Colour my app after my banner',
      ],
    },
  },
  'How can the category page look better?': {
    ways: `
      category page is boring
      make the category pages nicer
      the page of a category looks empty
      what can i change on the category pages
      the collection page is ugly
      category page with big pictures
    `,
    reply: {
      text: 'Products can stand in other columns there, a line of yours between them, and the way to other categories can look different. Which one first?',
      options: [
        'Two columns on the category pages',
        'Put "New every Friday" between the products of all categories',
        'Show the categories as pills',
      ],
    },
  },
  'What can customers do in the app?': {
    ways: `
      do you have a wishlist feature
      does the app have a wishlist
      can customers save their favourites
      does my app have a search
      what features does the app have
      what features do i get
      can people buy in the app
      can customers order in the app
      is there a cart in the app
      can people log in
      what can my customers do with it
      can customers see their orders
      i’m from a small flower shop, what can the app do for us
      what can the app do for my bakery
    `,
    reply: {
      text: 'They look around and search, keep favourites in their wishlist, order and pay, and see where their orders are. All of it is in your app already.',
      options: ['Show me the cart', 'Show me the wishlist', 'Which sections can I add?'],
    },
  },
  'Can the cart show what is missing for free delivery?': {
    ways: `
      cart should say how much until free shipping
      free shipping from 50, can the cart show how much is missing
      a bar in the cart that fills up until free delivery
      tell people in the cart that they are close to free shipping
      only 10 euros more for free delivery
    `,
    reply: {
      text: 'It can’t count that down, but it can say from when delivery is free: write it like this.',
      options: ['Put "Free delivery from €60" at the top of the cart'],
    },
  },
  'How can the cart look better?': {
    ways: `
      the cart looks like a receipt
      the cart is so plain
      i want the cart to look nicer
      something nicer for the cart
      the cart should look friendlier
      make the cart page nicer
      the cart looks boring
      the cart is ugly
      can you do something with the cart
      a nicer cart
      improve the cart page
      the basket page needs some love
      make the shopping cart prettier
      the cart is so empty
      what can i change in the cart
    `,
    reply: {
      text: 'It has room for larger pictures, rounder corners and a word of yours. Which one first?',
      options: ['Bigger pictures in the cart', 'Rounder cart items', 'Offer products on sale in the cart'],
    },
  },
  'How does my app look trustworthy?': {
    ways: `
      it needs to look trustworthy
      people don't trust my shop
      how do i look professional and safe
      customers are afraid to order
      it looks like a scam
      make it more serious so people trust us
      build trust
    `,
    reply: {
      text: 'Promises that you keep, words from real customers, and a line about safe payment where people pay. Which one first?',
      options: [
        'Add trust badges with my own promises',
        'Add a review that a customer gave me',
        'Put “Safe payment” above the checkout button',
      ],
    },
  },
  'How can the profile look better?': {
    ways: `
      the profile page is too white
      the account page is so empty
      the profile page is boring
      make the profile nicer
      what can i change on the account page
      can i put something on the profile page
      the page with the account looks bare
      how do i design the profile
    `,
    reply: {
      text: 'Its tiles can stand below each other, and the page can have a soft colour or a greeting of yours. Which one first?',
      options: [
        'Profile tiles in one column',
        'A soft green background for the profile page',
        'Put "Nice to have you here" at the top of the profile page',
      ],
    },
  },
  'How can the product page look better?': {
    ways: `
      make the product page nicer
      the product page looks boring
      the page of a product is ugly
      can you do something with the product page
      improve the product pages
      a nicer product page
      the product pages need some love
      what can i change on the product page
      the product page is a mess
      make the detail page prettier
    `,
    reply: {
      text: 'It can show the pictures in a grid, fold up the description and keep the buy button in sight. Which one first?',
      options: ['Product pictures in a grid', 'Fold up the product description', 'Keep the buy button in sight'],
    },
  },
  'Can shoppers look at a product without opening it?': {
    ways: `
      quick view
      i want a popup with the product instead of a page
      a first look without leaving the page
      preview of the product when you press it
    `,
    reply: {
      text: 'Yes: a long press on a card opens a first look, above the page where they are.',
    },
  },
  'Can the product page have another order?': {
    ways: `
      description first please
      price left, button right
      i want the price first and the text at the end when you open a product
      another order on the product page
      the picture, then the volume, then the price
      the description should be further down on the product page
      the price has slipped under the edge on the product page
      change the order of things when you open a product
      price should come right after the photo when you open something
      the name belongs over the picture when you open a board
      rearrange what you see after tapping an item
      big picture first, then volume, then price, when you open a board
      put the price higher on the product page
      on the page of an item the order is wrong
      when you open a board the price comes too late
      price right under the picture when you open it
      change the layout of the product page
      reorder the product page
      i want to move things around when you open a product
      first the price and then the name on the product page
      the description should come before the price when you open it
      how do i sort what is on the product page
      the sizes should come right after the picture
      show the price under the name
      the description should come first
    `,
    reply: {
      text: 'Yes. Say which part should come before which, like this:',
      options: [
        'Put the price above the title on the product page',
        'Put the reviews above the description on the product page',
      ],
    },
  },
  'Keep the buy button in sight': `
    put the add to cart higher
    the add to cart is under the fold
    the buy button is too far down
    i have to scroll to the add to cart
    people have to scroll to buy
    the buy button should always be there
    the button to buy is too far down
    a buy button that stays
    customers don't find the button to order
    sticky add to cart
    they read to the end and then have to go all the way up to order
    where do i press to buy, my aunt asked
    the button for the basket vanishes
    no way to purchase once you scrolled
    when they look at the photos the order button has to stay
    customers get lost looking for the buy button
    lock the order button in place
    buy button gone
    buying should be possible at any moment
    the order button should travel with them
    i lost the buy button while reading
    make the add to bag follow along
    buy option goes away on scrolling
    they never find the way to put it in the basket
    where do i order? my neighbour couldn't see it
    fixed add to cart button
    always visible buy button
    she wanted the shawl but couldn't find how to buy it after reading
    button for buying must stay under the thumb
    make it so you can always hit buy
    they like it and then there's nothing to press
    can the purchase button always stay on the screen
    add to cart button should stick to the bottom
    please ensure the add-to-cart button remains visible while scrolling
    they should see the button to buy wherever they are on the page
    people want to buy it the moment they're convinced
    pin the buy button
    you have to scroll back up to buy the saddle
    after reading there's no button any more
    they can't order when they're at the reviews
    keep add to cart visible when scrolling
    floating add to cart button
    after scrolling no option to buy
    where did the buy button go? gone when i scroll
    you have to hunt for the button to buy it
    the purchase button should remain visible at all times
    customers scroll down and lose the button
    where's add to cart? i'm at the bottom and it's not here
    the buy button should stay when you scroll
    the button to buy disappears when you scroll
    people don't find the button to buy
    i want the buy button to stay
  `,
  'Make the buy button {colour}': `
    add to cart button {colour}
    change the colour of the add to cart button to {colour}
    change add to cart button color to {colour}
    the add to cart button should be {colour}
    make the buy now button {colour}
    the buy button in {colour}
    a {colour} buy button
    the buy button should be {colour}
    make the buy button {colour}
    make add to cart {colour}
    make add to cart {colour} and the rest leave as is
    only the buy button should be {colour}
    the button on the product page in {colour}
    i want the add to cart {colour}
    {colour} buy button please
  `,
  'A bigger buy button': `
    the buy button is too small
    make it easier to buy
    people must see the buy button
    huge buy button
    make that buy thing fat
    my thumb misses the add to cart
    the order button is so thin
    a button for buying that you can't miss
    blow up buy now
    elderly people can't hit the purchase button
    add to basket is puny
    the button to order could be twice as high
    buy button not prominent
    more oomph for the buy button
    larger add to cart button
    the button to order should be as wide as the phone
    a juicy button to buy with
    my dad presses next to the order button
    that tiny button for the basket
    buy button bigger please
    fatter order button
    the add to cart thing could be stronger
    make the buy button bigger and more obvious
    increase the size of the add to cart button
    bigger cta on the product page
    make the buy button chunky
    people press next to it, it's too little
    the order button should be larger
    please enlarge the purchase button
    my order button looks shy
    that button should say buy me, in large
    the most important button, make it big
    bigger button for add to cart please
    the most important button is the smallest
    enlarge the add to bag button
    i want a whopping big order button
    buy is the most important word in the app, make it big
    add to cart should be more prominent
    buy button should be big and clear
    the order button wants to be larger, love
    buy now massive please
    button to order is too small for my fingers
    the buy button shouldn't be so small
    the button for buying is a bit small
    people don't see how to buy
  `,
  'Make the price on the product page bigger': `
    when you open a sofa you can't find what it costs
    the amount is lost between all the text once you tap a thing
    large price when they open the item
    on the page of a product the price is too small
    price bigger after you tap on something
    the cost should be huge on the page with the details
    you open the ring and the price is in tiny print
    on the product page people overlook the price
  `,
  'Make the text on the product page bigger': `
    font size bigger on the product page
    larger letters when you open a product
  `,
  'Remove the related products': `
    no related things on the product page
    no related things
    don't show other things on the product page
    it shows things that don't belong together
    the suggestions under the product are strange
    under the cheese there's suddenly soap, that's weird
    they should look at this one and not wander off
    the row at the end with other products is distracting
    the bottom of the product page shows random things
    no you may also like
    take off those recommendations below the jacket
    it suggests winter coats under the bikinis
    don't tempt them away from what they opened
    the suggested products are always the same three
    it recommends things that are sold out
    no other products under it
    no suggestions on the product page
    the suggestions don't fit
    why is it showing other stuff under my painting
    each painting should be alone on its page
    i don't want competition on the page of the ring
    the more like this part is silly
    other items at the bottom of the page, off
    it sends people away from the expensive one
    hide recommended products on the product page
    it shows a snowboard under the surfboards
    under each plant there's other stuff, i don't want that
    it's putting socks under the wedding shawl, dear
    why do they see cheap bangles under the gold set
    don't recommend other candles when someone looks at one
    when they look at my most expensive rug i don't want to show a cheap one
    one product per page, nothing else
    other chairs under the chair, that confuses people
    you may also like is nonsense
    remove similar items
    other items below should not come
    drop the recommended row
    under the wedding dress there are socks
    stop recommending things
    no other things when they open one
    turn off product recommendations
    at the bottom of a product it shows other products, turn that off
    no upsells on the product page
    random stuff under my products, kill it
    there shouldn't be other things on that page
    leave the end of the product page empty
    no related products please
  `,
  'Show the related products on the product page': `
    show what goes with it
    other customers also bought
    similar things below the product
    people who buy this also need that
    bought together
    who looks at the tent should see the sleeping bag too
    i want cross selling when they open something
    a row with similar dresses at the end of the page
    they open one candle and don't know there are twenty more
    the matching cushions should appear under the sofa
    something like you might fancy this too
    the page of a product ends so suddenly, show more there
    show other rings when they look at a ring
    suggest more like this
    if somebody looks at a dress, show the matching shoes
    what else could they like, put that under it
    sell them the belt with the trousers
    let them go on looking after a product
    other paintings by the same artist below
    enable product recommendations
    recommended products under each product
    people who buy the pot forget the soil
    who takes the needles needs wool too
    they forget the batteries, show them with the toy
    remind them to take the right feed with the plant
    why are there no other products under a product
    there should be other things on that page too
    below each tea should be cups that go with it
    could it suggest a matching table under every chair
    people don't know that we have the matching set
    after the chair they should see the table
    they leave after one product, show them others
    recommend something that fits
    complete the outfit below the trousers
    tell them which wine goes with the cheese
    recommend accessories below the bike
    more of the same kind below
    when they open a plant, show pots
    show em a leash when they look at a board
    suggest dupatta with the suit
    a leash goes with every board, show it there
    show matching helmets when they look at a bike
    please recommend similar items on the product page
    inspire them with more things when they open one
    show "you might also like"
    show similar products
    let people see what others bought
    more products under the product
    people should see other things they may like
  `,
  'Hide the tags on the product page': `
    what are these words under the product
    remove the keywords
    the tags look ugly
    no tags please
    it shows summer24 and new-import under the shirt, those are my own notes
    my internal labels are visible when you open a thing
    hashtags below the description, take them off
    those grey words at the end of the product make no sense
    the labels that i use for sorting are shown to everybody
    tag list off
    customers see my keywords
    the little words in boxes under a product can go
    remove labels like wholesale from the page
    my tags are nobody's business
    hide tags
    no tags
    tags off
    remove product tags
    don't show the tags on the product page
    disable tags
  `,
  'Hide the review button on the product page': `
    hide write a review
    people should not write reviews
    remove the button to write a review
    no new reviews please
  `,
  'Hide the description on the product page': `
    no description for my paintings
    no text when you open a product
    hide the description
  `,
  'Hide the quantity selector on the product page': `
    remove the plus minus for the quantity
    no quantity choice, everything is one of a kind
    people can only buy one of each
    the quantity buttons can go
    take off the number field next to the buy button
  `,
  'A bigger quantity selector': `
    quantity selector is too small
    the plus and minus for the quantity are tiny
    nobody finds where to change the quantity
  `,
  'Hide the sku': `
    remove the article number
    what is this number under the name
    the strange code on the product page can go
    customers don't need the item number
    BX-2201 means nothing to my customers
    there's a weird code below the name
    stock number off
    the reference number should not be shown
    why does it say SKU
    what on earth is an sku and why is it there
    letters and digits under the title that nobody understands
    remove the product code
    hide the internal number
    weight and number of the item need not be there
    article code please away
    it looks like a warehouse with that number
    hide sku
    no sku
    that code under the title, hide it
    hide the number under the product
    remove sku
    don't show the sku on the product page
    disable sku
    take the sku off
    get rid of that product number
    please remove the item number
    what is this nummer under the name, sku something
    a long code stands under each tea, what's that for
    a long code stands under each tea
    remove article numbers
    what are those digits below the name
    customers ask me what the code means
  `,
  'Show the article numbers again': `
    professionals order by the number, so it has to be there
    where can they see the reference
    my plumbers need the part number
    show the sku
    the item number has gone from the page
    people phone and want to tell me the article code
    display the product code
    bring the stock number back
  `,
  'Hide the rating on the product page': `
    when you open a thing there are stars, take them off there
    no stars on the page of the product
    the rating should not be on the detail page
    remove the stars from the product page only
    the empty stars next to the title when you open something
    rating off when they open it
  `,
  'Show the product pictures as a gallery': `
    show more photos on the product page
    swipe through the photos
    how do people see the back of the dress
    you can't see the other pictures of the house
    more than one photo per item please
    i want them to swipe left and right between the images
    small previews below the main photo
    a slider with the photos when you open a piece
    where did my other pictures go
    they must see it from every side
    gallery for each artwork
    several photos
    the other side of the coin isn't shown
    how do they get to the next photo
    front, back and side should all be visible
    the extra pictures are missing
    i want dots under the photo and people swipe
    show the detail shots too
    five angles of the ring
    second photo is not visible
    people need to see more than one photo of it
    show all product images
    add thumbnails under the main image
    more fotos from the plant please
    i have 4 photos of the house but only one is there
    the back of the blouse is also important, only front is coming
    i took pictures of the front and the back but only the front shows
    people ask me for photos of the back
    the other photos got lost
    let them flick through the pictures
    the second and third picture don't appear
    thumbnails beneath the large image
    only the first photo is coming
    you can't see the inside of the bag
    arrows to go through the photos
    enable swiping between product images
    all five photos should come when opening
    you only get one pic per board, show the bottom too
    i took pictures from all sides and it shows one
    let them swipe the pics
    why is there only one photo when i open a bike
    only one photo per product is shown, but i've uploaded several
    all uploaded photos should be visible
    can they flip through the photos
  `,
  'Let the pictures on the product page fill the whole width': `
    white space around the photo on the product page
    no white edges beside the photo when you open a product
    a big picture when you open a product
    the photo on the product page should go from edge to edge
    full screen photos
    no border around the big photo
    once you open a rug the image has white stripes left and right
    make the photo touch both sides
    edge to edge image when you tap on something
    the picture should take the full screen width after tapping
    no frame around the large photo of the item
    i'd like the opened picture wall to wall
    the main image on the detail page is boxed in
    full bleed photos on the product page
    bigger photo when you open the dress
    give the opened product a photo from left to right
    full width images on the product page
    edge to edge product images when you open one
    remove the padding around the product page image
    the product photo should fill the screen when you open a product
  `,
  'Put {text} at the top of the product page': `
    add {text} to each product
    write {text} on every product
    {text} should stand on the product page
    show {text} with every product
    on the product page it should say {text}
    put {text} above each product
    {text} on all products
    every product should say {text}
  `,
  'Put {text} below the price on the product page': `
    delivery time on the product page
    when it arrives, on every product
    guarantee badges under the buy button
    a promise under the price of each product
    how long delivery takes, on the product page
    shipping info on every product
    return policy under the buy button
    tell people it's handmade on every product page
    say on every product page that returns are free
    a line under the price on each product
    under the price it should say {text}
    {text} on every product page
    put {text} under the price
    a note on all products
    delivery time under the price
  `,
  'Put {text} at the top of the {page} page': `
    say something sweet at the top of the wishlist page
    something nice at the top of the profile page
    a friendly line at the top of the orders page
    write something at the top of the wishlist page
    change the greeting on the profile
    a word at the top of the profile page
    a welcome on the account page
    write {text} on the profile page
    {text} on the orders page
    add {text} to the {page} page
  `,
  'Put {text} at the top of the cart': `
    something friendly at the top on the cart page
    something about free samples on the cart page
    add a thank you to the cart
    put something friendly in the cart
    a nice word in the cart
    put our return policy in the cart
    a line about returns in the cart
    tell them in the cart that we pack by hand
    write {text} in the cart
    a line in the basket that says {text}
    remind people in the cart that we wrap gifts
    can they add a gift note
    the cart should say {text}
    i want {text} above their things in the bag
    a reminder in the shopping bag: {text}
    when they open the cart {text} should stand there
    let them know in the cart that we pack on fridays
    the trolley needs a sentence about delivery
    people must see in the cart that cakes take three days
    a hint in the basket
    say something in the cart about returns
    write a sentence over their items
    a line for those who are about to pay
    explain the delivery in the cart
    let the cart remind them of the minimum
    text on the cart page
    add a message to the cart page
    cart page message: {text}
    add a shipping note to the cart
    customers forget it, so say it in the cart
    by the basket it should stand that we wrap for free
    put a heads up in the cart
    a line in the cart about the deposit
    show {text} in the cart
    customers forget that fresh plants go only on monday and tuesday, can it stand by the cart
    people should read in their cart that chairs are made to order
    tell them in the cart that there's a free sample
    the cart should explain how delivery works
    a note on the cart page
    gift wrapping
    {text}, write that in the basket
    mention in the basket that wrapping is free
    some words above the items in the cart
    before paying they should read something about glass
    tell them in the basket that it takes a week
    i want to say something in the shopping bag
    add text to the cart: {text}
    a text in the cart that orders are packed on fridays
    a little reminder in the basket, dear
    custom duty message in the cart
    in the cart write that stitching takes ten days
    tell them in the cart: free sample with every order
    remind people in the cart that {text}
    in the cart it should say {text}
    say {text} in the cart
  `,
  'Offer products on sale in the cart': `
    cheap things next to the till
    like the sweets at the checkout
    people should add something before they pay
    you might also like in the cart
    one more little thing before they pay
    show the reduced socks in the basket
    they buy a teapot, offer them the tea while they're in the cart
    impulse buys
    something for under five euros when they look in the cart
    deals in the cart
    maybe they also want a card with the flowers, in the basket
    tempt them with offers before checkout
    i want an upsell in the cart
    last chance offers at the till
    put the discounted stuff where they pay
    show the specials inside the bag page
    batteries next to the toys at the till
    a candle for three euros would go well there in the basket
    show something reduced before they pay
    add a little temptation to the cart
    sell a bit more in the basket
    the cart could offer the leftovers from the sale
    small things next to the total
    show offers where they look at their order
    add upsells to the cart
    show sale products on the cart page
    add a deals section to the cart
    suggest something small in the cart
    sweets at the till, you know what i mean
    bargains in the shopping bag
    a few cheap extras next to the checkout
    special deals in the cart
  `,
  'Turn off the suggestions in the cart': `
    hide the suggestions on the cart page
    take the suggestions out of the cart
    no suggestions in the cart
    suggestions away from the cart
    the suggestions on the cart page can go
    no other products in the cart
    the cart is too full
    only their own things in the basket
    it tries to sell them more when they're about to pay, that's pushy
    the basket page should only have what they picked
    my dad thought he'd ordered the things below
    no extras at the checkout
    leave them alone once they're in the cart
    those complete the look things in the basket, off
    the cart should be simple, what they take and the total
    take the advertising out of the basket
    no upselling
    the cart suggests weird stuff
    below their order there are things they never wanted
    the till should be quiet
    don't distract them in the cart
    no offers in the basket
    the cart is stuffed with other goods
    my customers hate being sold more at the end
    the basket recommends things, off with it
    they only want to pay, not to shop on
    the other stuff in the cart is annoying
    remove recommendations from the cart
    disable cart upsells
    don't show them more stuff when they want to pay
    at the cart there stand things i never asked for
    it's rude to push more on people who are paying
    the cart page shows other products, i don't like that
    the cart keeps recommending coffee, we are a tea shop
    there are random products in my customer's cart
    they think they have to pay for the things below
    the cart is for what they chose, full stop
    no cross selling in the cart
    why is there stuff in the cart that i didn't put there
    people get confused by the other products in the bag
    remove recommended from cart
    nothing else in the bag than what they chose
    the cart shows strange products
    no more recommendations in the cart please
    they wanna pay, don't bug them
    in cart other products are coming, remove
    ditch the extra stuff in the cart
    the cart should only contain what was chosen
    stop selling other things in the cart
    on the cart page it suggests other stuff, turn that off please
    the cart shows other products, i don't want that
    remove the {text} in the cart
  `,
  'Show the suggestions in the cart again': `
    suggestions of other products
    other products in the cart
    suggestions in the cart please
    the cart used to suggest things, i want that back
    recommend something in the cart
    there should be other products in the cart too
    turn on cross selling in the cart
    show more things in the basket
    turn the suggestions in the cart on
    enable cart upsells
    maybe they want something else too, show it in the cart
  `,
  'Give the suggestions in the cart rounder cards': `
    the recommended things in the cart should be rounder
    soft corners for the suggestions in the basket
  `,
  'Turn off the wishlist row in the cart': `
    their favourites don't belong in the basket
    why are the things they liked shown in the cart
    the saved things in the cart can go
    no wishlist in the cart
    the hearts row inside the bag is confusing
  `,
  'Call the suggestions in the cart {text}': `
    the row in the cart should be called {text}
    above the other things in the basket write {text}
    another title for the suggestions in the bag, {text}
    call that row in the cart {text}
    it says recommended in the cart, i want {text}
  `,
  'Rounder cart items': `
    the boxes in the cart should be rounder
    soft corners in the basket
    the boxes in the bag are so edgy
    round the rows in the basket
    the things they picked stand in square boxes, make those soft
    cart rows with round corners
    gentler shapes in the shopping bag
    the list in the cart looks like an excel sheet, round it
    rounded corners in the cart
  `,
  'Bigger pictures in the cart': `
    bigger pics on the cart page
    larger photos on the cart page
    cart should show the pictures bigger
    the pictures in the cart should be bigger
    the photos in the cart are tiny
    you can't see what you bought
    the pictures in the basket are too small
    larger photos in the cart
    in the bag the photo is a dot
    they can't recognise which colour they picked in the basket
    make the little photos in the cart large
    the images of what they're buying are too tiny
    show what they bought with a proper picture in the cart
    thumbnail in the basket is hardly visible
    larger image beside each thing in the bag
    is it the blue one or the green one, you can't tell in the cart
    bigger product images in the cart
    increase the thumbnails on the cart page
  `,
  'Friendlier words for the empty cart': `
    it says your cart is empty, that is so cold
    something nice when the basket is empty
    the empty cart looks sad
    another text when there is nothing in the cart
    nothing here yet, that sounds rude
    when the bag has nothing in it, say something sweet
    can an empty basket make people smile
    the empty basket page is a dead end
    cheer up the cart when there's nothing inside
    put a joke where it says cart empty
    i want a warmer sentence when they haven't picked anything
    the message in the empty trolley is so robotic
    your cart is empty sounds like an accusation
    nicer words if there's nothing in the bag
    the blank cart needs some love
    empty cart text
    nicer text when the cart is empty
    the empty cart needs other words
    something funnier when there is nothing in the cart
    the text for an empty bag is so cold
    cart empty message is boring
    it says your cart is empty, can it be nicer
    when they open the basket and it's empty, cheer them up
    other words for nothing in the basket
    make the empty bag sound like us
    empty basket text please change
    customize the empty cart message
    a custom message for the empty cart
    what does it say when the cart is empty, can we make it more fun
    nicer text when there's nothing in the cart
    a friendly message for an empty basket
    the empty cart could make them smile
    change the empty cart text
  `,
  'Make the empty wishlist friendlier': `
    there's nothing in the favourites and it looks sad
    a nice sentence when they haven't saved anything
    the empty wish list should invite people
    something sweet for the page with no favourites
    when nobody has hearted anything it just says empty
    the wishlist with nothing in it is depressing
  `,
  'Call the cart {text}': `
    it should say basket and not cart
    another name for the cart
    we say bag, not cart
    rename cart to {text}
    nobody here says cart, it's a {text}
    cart is american, we say {text}
    in england we call that a {text}
    change the word cart to {text}
    the shopping cart should be named {text}
    {text} instead of cart
    can it be basket everywhere
    trolley sounds wrong, call it {text}
    we sell handbags, so call it bag
    the word cart, could that be {text}
    i want the word {text} for the cart
    bag instead of cart
    say basket
    another word for cart
    cart should be called basket
    it's a basket, not a cart
    say basket, we're british
    here it's a shopping bag
    in my language it's called {text}
    cart reminds me of a supermarket
    the word cart is ugly
    it says cart, we say winkelmand
    in my country nobody knows the word cart
    cart should be jhola
    shopping cart is so american, dear
    use the word {text} for the cart
    replace the word cart with {text}
    call the cart {text}
    basket not cart
    i'd call it {text} and not cart
    it should say my bag
    call it {text} everywhere instead of cart
    the cart should be called {text}
    the cart tab should be called {text}
    cart should be {text}
  `,
  'Call the wishlist {text}': `
    wishlist? nobody here knows that word, call it {text}
    the wishlist should be called {text}
    say {text} instead of wishlist
    my customers don't know what a wishlist is, let it say {text}
    we say {text} and not wishlist
    can the wishlist have the name {text}
    why do you call it wishlist, nobody here knows that word
    nobody knows the word wishlist
    what is a better word for wishlist
  `,
  'Make the checkout button {colour}': `
    the checkout button in {colour}
    a {colour} pay button
    the pay button must be {colour}
    {colour} for the button where they pay
    checkout in {colour} so they find it
    the last button, the one for paying, in {colour}
    colour the till button {colour}
    make proceed to payment {colour}
    the button at the end of the cart should be {colour}
    {colour} checkout button
    pay button {colour}
    the pay button should be {colour} so they see it
    change the checkout button to {colour}
    checkout cta in {colour}
    checkout button in our {colour} please
    the cart button {colour}
    make the pay button {colour}
  `,
  'The checkout button should stand out': `
    customers can't find the checkout
    customers cant find checkout
    nobody sees how to check out
    the checkout is hard to find
    where do i pay, my customers ask
    people put things in the cart and then don't see how to go on
    the button to finish the order drowns
    i want the checkout to glow
    they don't get to the till because the button is so pale
    nobody finds the way to the till
    they fill the bag and then get stuck
    the pay button is hiding
    make it obvious where to check out
    the button to place the order should shout
    people don't know how to finish their order
    the last step isn't clear, that button needs to be louder
    proceed to payment is hardly visible
    the way to pay is hidden
    paying should be the easiest thing
    you have to search for the button to pay
    go to checkout must be clearer
    a louder button at the end of the order
    it's too easy to miss where you pay
    checkout is not prominent
    make the checkout button more prominent
    the checkout cta isn't clear
    improve the checkout button
    place order should be clearly seen
    the checkout button needs to pop
    the payment button ought to be more visible
    people don't find where to pay
    the pay button is so hidden my mum gave up
    nobody sees the checkout
    people fill their cart and leave because they don't find the next button
    how do they get from the cart to paying
    where's the till, they ask
    they can't find where to pay
    people don't see where to pay
    the button to pay should stand out
    where do they pay? they can't see it
    i get calls from people who don't know how to pay
    more visible checkout button
    they click and click and don't find where to pay the bill
    where do i pay, says everybody
    make it dead easy to see where to pay
    the way to the till is hard to find, love
    payment button not visible to customers
    the pay button is so hidden that my mum gave up
    people don't find the checkout
    they don't see where to pay
  `,
  'Colour delivered orders {colour}': `
    delivered should be green
    finished orders in {colour}
    orders that have arrived should be {colour}
    completed orders {colour}
    the ones that are done in {colour}
    mark what has been delivered in {colour}
    paint the delivered ones {colour}
    when the parcel is there the order turns {colour}
  `,
  'Order cards with a shadow': `
    the orders should look like little cards
    their past purchases in boxes that stand out a bit
    lift the orders off the page
    the list of orders is so flat
    give the order boxes some depth
  `,
  'Can I set a minimum order?': {
    ways: `
      minimum order in the cart
      people should buy at least 20 euros
      smallest order amount
      no orders below 15
    `,
    reply: {
      text: 'That is a rule of your shop: set it there, and the app follows. The cart can tell people about it.',
      options: ['Put “Minimum order €20” at the top of the cart'],
    },
  },
  'Colour pending orders {colour}': `
    open orders in {colour}
    what is still waiting should be {colour}
    pending is grey, make it {colour}
    orders that are not paid yet in {colour}
    unfinished orders {colour}
    the ones we haven't packed in {colour}
    waiting orders should jump out in {colour}
    show open orders in {colour}
  `,
  'Colour cancelled orders {colour}': `
    paint the cancelled orders {colour}
    orders that were called off in {colour}
    cancelled in {colour}
    what they cancelled should be {colour}
  `,
  'Colour shipped orders {colour}': `
    a {colour} mark for what is on its way
    shipped ones should be {colour}
    parcels on the road in {colour}
    sent orders {colour}
    dispatched orders in {colour}
  `,
  'Add a countdown to the {page} page': `
    put the countdown on the {page} page too
    can the countdown be on the {page} page
    a timer on the {page} page
    show the sale countdown on the {page} page
    countdown on the {page} page as well
  `,
  'Add a countdown to the cart page': `
    a timer in the cart
    make people hurry in the cart
    the cart is reserved for ten minutes
    a clock in the basket so they hurry up
    your things are reserved for fifteen minutes, that kind
    they leave the stuff in the bag for days, put pressure on
    tick tock in the shopping bag
    a timer above the things they want to buy
    make the cart run out
    countdown where they pay
  `,
  'Where do names and prices stand on the cards?': {
    ways: `
      price in front of the name
      the price comes too late on the card
      can the price be first on the cards
      swap the price and the name on the card
      the price should be above the name on the cards
      can the price come before the name under the pictures
      can the name be above the picture
      put the prices under the picture
      put the names under the pictures
      the price should be below the photo
      name and price under the product picture
      i want the price below the name
      the names should be under the picture
      the price should be next to the name
    `,
    reply: {
      text: 'Below the picture, first the name and then the price. They can also stand on the picture.',
      options: ['Overlay cards', 'Put the product names in the middle'],
    },
  },
  'More room around the {page} page': `
    the {page} page is cramped
    more air on the {page} page
    the {page} page sticks to the edge
    white space on the {page} page
    the {page} page is glued to the sides of the phone
    everything on the {page} page hangs at the edge
    wider margins on the {page} page
    the text on the {page} page touches the frame
    {page} page feels tight, loosen it
    some air around what is on the {page} page
    on the {page} page it's all pressed against the border
    indent the {page} page a bit
  `,
  'A soft {colour} background for the {page} page': `
    cart page in {colour}
    {colour} cart
    the profile page in {colour}
    i want the cart {colour}
    another colour for the {page} page
    change the color on the {page} page
    {page} page background {colour}
    {colour} {page} page
    can the {page} page have a different colour than the other pages
    another colour for the {page} page alone
    the {page} page in {colour}
    {colour} behind the {page} page
    the {page} should be {colour}
    make the {page} page {colour}
    only the {page} page in {colour}
    {page} page {colour}
    the {page} page is so white, try {colour}
    behind the things on the {page} page i'd like {colour}
    i want the {page} page to be light {colour}
    the {page} with a {colour} backdrop
    give only the {page} a {colour} tint
    paint the {page} page {colour}
    could the {page} page have another colour than the rest, {colour}
    same {colour} on the {page} page
    a touch of {colour} on the {page} page
  `,
  'Make the buttons on the {page} page {colour}': `
    {colour} buttons on the {page} page
    on the {page} page the buttons should be {colour}
    only there, on the {page} page, {colour} buttons
    the button on the {page} page in {colour}
    {page} page buttons {colour}
    not all buttons, just those on the {page} page, {colour}
  `,
  'Profile tiles in one column': `
    show the profile tiles as a list
    the profile tiles should be a list
    the tiles on the profile below each other
    profile tiles under each other please
    the profile page is a mess
    a simple list on the account page
    the boxes on the profile should be below each other
    my account page looks like a keyboard with all those squares
    orders, addresses, wishlist, just under each other please
    make the profile a plain list
    the squares on the account page are confusing
    one thing per line on the my account page
    the profile has boxes left and right, i'd like one below the next
    rows instead of tiles on the profile
    the account menu should read like a list
    simplify the profile
    too many boxes where people see their account
    the account page as a list
    simplify the account page layout
    one column on the account page
  `,
  'A wall of my products behind the sign-in form': `
    sign in page is ugly
    welcome screen with my photo
    sign in screen with pictures
    sign in page in my colours
    a nicer login page
    the login page is so white
    a nicer login
    the first page where they log in is so empty
    where they type their email it's just white
    can our bags float past behind the login
    the page for registering is so naked
    show off our stuff where people sign in
    i want the entrance to be as beautiful as our shop door
    a moving background with my dresses when they log in
    jazz up the sign in
    the account creation page scares people, make it inviting
    login page is boring
    sign in page looks bad
    the login needs a makeover
    nobody wants to log in there, it's so cold
    the page with email and password needs love
    a prettier place to log in
    the register page is plain white
    first thing new people see is a dull form
    improve the login screen
    make the login screen prettier
    redesign the sign up page
    background images on the login page
    the page where you put your email is so sad
    the page to log in is nothing, make something of it
    spice up the login bro
    where you give your number is only white
    our login screen is ugly
    make the login page cute
    the login page ought to be more appealing
    the login screen looks like a government website
    the login should feel like our shop
    can you do something with the login page
    make the sign in page beautiful
    the log in screen needs some wow
    login screen is very plain, do something
    products gliding by behind the login
    the login looks like a bank
    make sign up more fun
    put my bags on the login page
    the login page needs a better design
    login page should look rich
    the sign in looks like a tax form
    the sign in screen doesn't look like us at all
    where they log in there's no trace of our style
    the login page is ugly
    make the login page nicer
    change the picture on the login page
  `,
  'Make the heading on the sign-in screen larger': `
    the welcome on the login is in tiny letters
    bigger hello where they sign in
    the words at the top of the login should be large
    the greeting on the sign in page gets lost
    a large title on the log in screen
  `,
  'Let the sign-in screen say {text}': `
    put our slogan on the sign in page
    our slogan where people log in
    a friendly word when they log in
    the login should say {text}
    welcome people when they sign in
    write {text} on the login page
    greet them with {text} when they log in
    the log in page should welcome them with {text}
    where they sign in it should read {text}
    it says welcome back, i'd rather have {text}
    {text} on the login screen
    say {text} to people who log in
    our regulars should feel at home when they sign in, say {text}
    a hello on the log in page
    other words on the sign in screen
    change the login text to {text}
    welcome message on the login page: {text}
  `,
  'Warmer loading placeholders': `
    the loading circle is ugly
    loading bones in my colour
    the loading thing is cold and grey
    the grey boxes while it loads are ugly
    while the pictures load there are cold grey blocks
    before the products come you see grey rectangles, make them nicer
    the loading bars look like a broken page
    those blinking grey shapes at the start
    a softer colour while things load
    placeholder boxes in a warm tone
  `,
  'Bigger pictures on the product page': `
    i want bigger photos on the product page
    the product page should show bigger photos
    the photo is so small when i open a product
    larger pictures when someone opens a product
    bigger photo on the product page
    the picture on the product page should be huge
    when you open a product the picture is too small
    product page photo bigger
  `,
  'Can people zoom into a picture?': {
    ways: `
      can they come closer to the ring with two fingers
      zoom
      pinch to zoom
      enlarge the photo when you tap on it
      nothing happens when i tap the picture of the rug
      customers want to see the stitching up close
      a magnifying glass on the photos
      tap the image to see it large
      i want to look at the painting in full screen
      how can they see the details of the lace
      spread your fingers and it gets bigger, does that work
      can you click the photo to make it big
      they try to open the picture and can't
      close up of the fabric
      image zoom on the product page
      zoom function for the images
      add a lightbox
      customers want to see the work close
      people pinch the photo and nothing happens
      zoom should be there for the design
      they want to look at the stitches nearer
      i want that you can make the foto big
      can you get in close on the pics
      people want to enlarge the label to read the ingredients
      can they make the picture large themselves
      they'd like to magnify the print on the box
      zoom in on a photo
      can you make the picture big with two fingers
      can they zoom in
      tap on a photo to enlarge it, is that possible
      they want to look at the wood more closely
      how does one zoom into the picture
      can customers zoom in on the product photos
      enable zoom
      customers want to see the zari work close
      it would help if people could enlarge the picture of the label to read the ingredients
      zoom on product photos
    `,
    reply: {
      text: 'Yes, with the pictures in a grid: a tap then shows one over the whole screen, and two fingers come closer.',
      options: ['Product pictures in a grid', 'Let the pictures on the product page fill the whole width'],
    },
  },
  'Can a product have a video?': {
    ways: `
      show video first
      the video of the product should come first
      i have a clip of the board in the water, can that go with the board
      a film next to the pictures of the product
      show how the toy moves
      can people see the dress in motion
      a video on the product page
      moving pictures for the watches
      i filmed how to use the pan, where do i put it
      a short clip for every perfume
      instead of a photo i have a video
      gif instead of a picture
      show how to tie the scarf on its page
      demonstration video of the machine
      can i add a video to a product
      product videos
      upload a video for a product
      add videos to the product gallery
      video next to the product images
      i've got a clip of me riding it, can it go with the board
      saree draping video with the product
      a little film of the spinning wheel with the wool
      video of the necklace so they see the shine
      can a film stand by the plant
      how do i add videos to my products
      i want videos on my products
      can i put a film with each board
      got a clip of me riding the fish, can it go with the board
      i made videos about brewing each tea, can they see those with the tea
      attach a video to the rocking chair
      can they see my brewing video with the tea
      the chair rocks, i want to show that
    `,
    reply: {
      text: 'A product’s page shows the pictures from your shop. Films that open a product can stand on the home page.',
      options: ['Shoppable videos', 'Add my YouTube video to the home page'],
    },
  },
  'How do I take good product photos?': {
    ways: `
      what size should my product photos have
      how many pixels for a picture of a mug
      which format for the photos
      how should i photograph my soaps
      portrait or landscape for the pictures
      how many pictures per product
      my photos are dark
      the pictures look unprofessional, what can i do
      tips for photos
      do i need a photographer
      are my pictures good enough
      png or jpg
      which resolution do you need for the products
      the photos came out yellow
      can i take the pictures with my phone
      recommended image size for products
      what resolution for product images
      image guidelines
      what's the best size for product images
      what's the ideal photo of a product
      how many pixels should my product pictures be
      how large must a photo of a product be
      what size for photos of my products
      how many pixels should my pictures be
      my photos look dark, how do i do better ones
      how do i make my pictures look professional
      what makes a good picture of a chair
      my photos are bad
      how do i make better photos
      my pictures look amateur
      the plants look dead on these photos
      the photos are too dark
      my photos look bad
    `,
    reply: {
      text: 'Near a window, on a plain ground, and all of them square: so they look alike side by side. About 1200 pixels are plenty. I can cut out what stands behind your products.',
      options: ['Remove the background from my product photos', 'Square product pictures'],
    },
  },
  'Can people share a product?': {
    ways: `
      the share button where is it
      where is the share button
      can people share a product with a friend
      is there a share button
      how do they send a product to somebody
      can someone send the link of a product
    `,
    reply: {
      text: 'With what their phone has for it, such as a picture of the screen. On your website each product has an address that can be sent.',
    },
  },
  'Who chooses what goes with a product?': {
    ways: `
      related products should be from the same category
      the related products are random
      can i choose the related products
      how does it know what to suggest
      i want to choose myself what is recommended
      why does it suggest socks with the wine
      the matching things are not matching
      how do i say that the belt belongs to the trousers
      where do i set which products go together
      the recommendations are wrong
      it proposes the wrong things below the lamp
      who decides what is shown under you may also like
      link two products with each other
      the tea should be suggested with the pot, and not the soap
      can i pick the suggestions
      where do the suggestions in the basket come from
      how do i set related products
      choose the recommended products manually
      where do recommendations come from
      edit the you may also like products
      where can i say which products belong together
      can i decide what's suggested under the shoes
      why does it suggest nappies with the beer
    `,
    reply: {
      text: 'Your shop does: set there what belongs together, and the app follows. Here you decide whether suggestions show at all.',
      options: ['Remove the related products', 'Turn off the suggestions in the cart'],
    },
  },
  'What does the product page show?': `
    show me what my product page has on it
    can u show me what my product page has on it
    what do i have on the product page
    whats on the product page
    what can people see on the product page
    what do you see when you open a product
    what is shown on the page of a product
    which parts does the product page have
    what is there on the product page
    what is on the product page already
    what do customers see when they tap a product
    what information is on the product page
    what does the detail page contain
    which things are on the item page
  `,
  'Show the choices on the product page as buttons': `
    sizes as buttons
    show the sizes as buttons
    sizes as buttons not a list
    buttons for the sizes
    the size picker is confusing
    it's hard to choose a size
    bigger boxes for the sizes
  `,
  'Choices on the product page in a list': `
    sizes in a dropdown
    a dropdown for the colours
    too many sizes, put them in a list
  `,
  'Show the choices on the product page as circles': `
    colour choice as circles
    colours as little circles when you open a product
    show the colours as dots to choose from
    swatches for the colours on the product page
  `,
  'What does the cart page show?': `
    whats in the cart page besides the items
    what is on the cart page
    what do people see in the cart
    what does the cart have
    what stands in the basket
    which parts does the cart page have
  `,
  'What does the search page show?': `
    what does the search page show
    what is on the search page
    what do people see when they tap on search
    show popular searches
    does the search show what is popular
    what can you see on the search screen before typing
  `,
  'What does the profile page show?': `
    what is on the profile page
    what do people see under account
    which things are on the account page
    what does the account page have
  `,
  'Hide the app version on the profile page': `
    take the version number away
    the version number at the bottom of the profile can go
    what is that 1.0 on the account page
  `,
  'What does the wishlist page show?': `
    what is on the wishlist page
    what do people see on the wishlist
    what does the page with the favourites show
  `,
  'What does the orders page show?': `
    what is on the orders page
    what do customers see under orders
    which things are on the page with the orders
  `,
  'What does the category page show?': `
    what is on the category page
    what do people see when they open a category
    what does a collection page show
  `,
  'What does the sign-in page show?': `
    what is on the login screen
    what do people see when they sign in
    which fields does the login page have
  `,
  'What does the checkout page show?': `
    what is on the checkout page
    what do people see when they pay
    which fields does the checkout have
    what does the checkout ask for
  `,
  'Make the {part} on the product page bigger': `
    make the {part} on the product page bigger
    the {part} on the product page is too small
    the {part} on the product page are too small
    bigger {part} on the product page
    on the product page the {part} should be bigger
    when you open a product the {part} is tiny
    larger {part} on the page of a product
    {part} on the product page bigger
  `,
  'Make the {part} on the product page smaller': `
    make the {part} on the product page smaller
    the {part} on the product page is too big
    the {part} on the product page are huge
    smaller {part} on the product page
    on the product page the {part} should be smaller
    when you open a product the {part} is too large
    {part} on the product page smaller
  `,
  'Make the {part} on the product page {colour}': `
    make the {part} on the product page {colour}
    {colour} {part} on the product page
    the {part} on the product page should be {colour}
    on the product page i want the {part} {colour}
    {part} on the product page in {colour}
    when you open a product the {part} should be {colour}
  `,
  'Make the {part} on the product page bold': `
    make the {part} on the product page bold
    {part} on the product page in bold
    bolder {part} on the product page
  `,
  'Put the {part} on the product page in the middle': `
    center the {part} on the product page
    put the {part} on the product page in the middle
    {part} on the product page centred
    can the {part} be in the middle when you open a product
  `,
  'Put the {part} last on the product page': `
    the {part} should be at the end on the product page
    the {part} at the end on the product page
    the description should be at the end on the product page
    {part} should come last on the product page
    {part} at the end of the product page
    move the {part} to the bottom of the product page
    put the {part} at the end on the product page
    the {part} can be last on the product page
  `,
  'Put the {part} first on the product page': `
    {part} should come first on the product page
    {part} at the top of the product page
    show the {part} first on the product page
    start the product page with the {part}
  `,
  'Make the description on the product page bigger': `
    the description text is too small
    bigger description
    the text about the product is too small
    nobody can read the description, it's so small
    the ingredients are in tiny letters
    make the description easier to read
    larger text in the product description
    the details of a product are hard to read
    description font bigger
    product text bigger
  `,
  'Make the description on the product page smaller': `
    the description text is too big
    smaller description
    the text about the product is huge
    description font smaller
  `,
  'Hide the {part} on the product page': `
    hide the {part} on the product page
    no {part} on the product page
    remove the {part} from the product page
    the {part} on the product page can go
    take the {part} off the product page
    i don't want {part} on the product page
    when you open a product i don't want to see the {part}
    {part} away from the product page
  `,
  'Show the {part} on the product page again': `
    add {part} on the product page
    the product page has no {part}
    {part} are missing on the product page
    there are no {part} when i open a product
    why are there no {part} on the product page
    add {part} to the product page
    show the {part} on the product page
    i want {part} on the product page
    the product page should have {part}
    put the {part} back on the product page
    can the product page show the {part}
    can i have {part} on the product page
    {part} on the product page please
  `,
  'Hide the {part} on the {page} page': `
    hide the {part} on the cart page
    hide the {part} on the profile page
    remove the {part} from the orders page
    no {part} on the search page
    take the {part} off the wishlist page
    i don't want {part} on the profile page
    the {part} on the account page can go
    remove the {part} from the cart
  `,
  'How can the orders page look better?': {
    ways: `
      order status colours
      the orders page is confusing
      the orders page looks boring
      make the orders page nicer
      the page with the orders is ugly
      can you do something with the order page
      what can i change on the orders page
    `,
    reply: {
      text: 'Each status can have its own colour, and the cards of the orders a soft shadow. Which one first?',
      options: [
        'Colour delivered orders green',
        'A soft shadow under the order cards',
        'A soft green background for the orders page',
      ],
    },
  },
  'How can the wishlist page look better?': {
    ways: `
      the wishlist page is empty and ugly
      the wishlist page looks boring
      make the wishlist nicer
      the page with the favourites is so empty
      what can i change on the wishlist page
      can you do something with the wishlist page
    `,
    reply: {
      text: 'It can have friendlier words while it is empty, a soft colour, or a word of yours at the top. Which one first?',
      options: [
        'Make the empty wishlist friendlier',
        'A soft green background for the wishlist page',
        'Put “Save what you love” at the top of the wishlist page',
      ],
    },
  },
  'How can the search page look better?': {
    ways: `
      the search page looks empty
      the search page is boring
      make the search page nicer
      what can i change on the search page
      there is nothing on the search page
    `,
    reply: {
      text: 'It shows what sells best until somebody types. A soft colour or a word of yours gives it more life. Which one first?',
      options: [
        'A soft green background for the search page',
        'Put “What are you looking for?” at the top of the search page',
      ],
    },
  },
  'What do people see when nothing is found?': {
    ways: `
      what happens when the search finds nothing
      what do customers see if there are no results
      no results page
      what if somebody searches for something i don't have
      can i change the text when nothing is found
    `,
    reply: {
      text: 'The app says that it found nothing, and offers to browse your categories.',
    },
  },
  'Can prices be hidden from guests?': {
    ways: `
      hide prices until they log in
      only members see the price
      i don't want prices until they log in
      only members should see the prices
      hide prices for people without an account
      can prices be only for registered customers
      prices only after sign in
      wholesale prices only for those who log in
    `,
    reply: {
      text: 'Everybody who sees a product sees its price on the product page. On the cards the prices can be hidden, for all.',
      options: ['Remove the prices from the cards'],
    },
  },
  'Put “Safe payment” above the checkout button': `
    put a trust badge near the checkout
    something that builds trust next to the pay button
    a line about safe payment above the checkout button
    say that paying is safe right where they pay
    can there be a lock or secure payment sign in the cart
    reassure people before they pay
  `,
  'Change the discount badges': `
    the sale badge is ugly
    that red thing on the picture is ugly
    the red label on the photos disturbs me
    i don't like the sale sticker
    the badge in the corner looks cheap
    change the sale badge
    another sale sticker
    what can i do with the sale badges
    nicer discount badges
    the discount badge looks weird
  `,
  'Put the discount badges on the right': `
    move the badge to the other corner
    the sale badge in the corner covers my picture
    sale badge on the right side
    put the sale sticker in the right corner
    the percent thing should be in the other corner
    badge top right
    the sale label hides the product
  `,
  'Put the discount badges on the left': `
    sale badge on the left side
    badge top left
    put the sticker in the left corner
  `,
  'Put the discount badges beside the price': `
    the badge should not be on the picture
    sale badge next to the price
    put the discount next to the price
    no badge on the photo, put it by the price
    the percent should stand beside the price and not on the picture
  `,
  'Let the products slide in': `
    let things slide in
    the products should slide in when you scroll
    make the products fly in
    products come in from the side
    i want movement when you scroll
    let the cards appear one after the other
  `,
  'Let the products fade in': `
    products should fade in slower
    let the products appear softly
    products fade in while scrolling
  `,
  'A wide buy button on the cards': `
    words instead of the plus
    a real button with add to cart under the picture
    the plus is unclear, write buy
    a long button under each product
    nobody understands the plus, i want a button that says buy
    add to cart button on every product card
    full width button on the cards
  `,
  'Put the plus on the cards on the left': `
    plus in the left corner
    the plus is in the way
    the plus covers the picture
    move the plus to the other side
  `,
  'Show a bag in place of the plus on the cards': `
    the plus should be a little bag
    a bag instead of the plus
  `,
  'Show a plus in place of the bag on the cards': `
    a plus instead of the bag on the pictures
    the little bag should be a plus
    it doesn't look like a bag, make it a plus
  `,
  'Show a cart in place of the plus on the cards': `
    replace the plus with a cart icon
    a little cart on the pictures instead of the plus
    cart symbol on the products instead of plus
  `,
  'Product pictures in portrait format': `
    portrait pictures
    i have upright photos
    tall photos for dresses
    the pictures should be higher than wide
    my photos are portrait
  `,
  'Landscape product pictures': `
    landscape photos for the products please
    my product photos are landscape
    wide pictures
    the pictures should be wider than high
  `,
  'Let the product pictures fill their cards': `
    photo should fill the card
    there is white around my product photos
    no white around the pictures
    the pictures should fill the whole box
    pictures to the edge of the card
  `,
  'Can a card show several pictures?': {
    ways: `
      can you put two photos on a card
      show the second photo when you hold it
      can people swipe through the photos on the card
      a second picture when you touch it
      more than one photo on the cards
    `,
    reply: {
      text: 'A card shows the first picture of a product. All of them are on its own page, to swipe through or as a grid.',
      options: ['Product pictures in a grid'],
    },
  },
  'Can prices be shown without cents?': {
    ways: `
      no cents in the prices
      round off the prices
      take the cents away
      prices without cents
      no decimals in the prices
      whole euros only
      the ,00 looks silly
    `,
    reply: {
      text: 'Prices stand in the app as your shop has them, cents included. How they look is up to you:',
      options: ['Bigger prices on the cards', 'Prices in the same colour as the buttons'],
    },
  },
  'Can the prices have another font?': {
    ways: `
      can the prices have another font
      numbers look weird in this font
      the prices look odd in this font
      another font for the prices
      the numbers are hard to read
      a clearer font for the numbers
    `,
    reply: {
      text: 'Yes, they can have a font of their own. Which one?',
      options: [
        'Use the font Lato for the prices',
        'Use the font Barlow for the prices',
        'Use the font Anton for the prices',
      ],
    },
  },
  'Make the prices bold': `
    price font bolder
    thicker prices
    prices in bold
    the prices are too thin
  `,
  'Make the borders of the product cards {colour}': `
    a thin {colour} line around every product
    {colour} frame around the products
    {colour} border around each card
    the line around the products in {colour}
    {colour} outline for the cards
  `,
  'Make the sold-out badges {colour}': `
    sold out badge in {colour}
    the sold out label should be {colour}
    {colour} sold out sticker
  `,
  'How long is a product new?': {
    ways: `
      why does it say new on old stuff
      why do old things have the new badge
      new badge for longer than a week
      how long does it say new
      when does the new badge go away
      who decides what is new
      why does it still say new
    `,
    reply: {
      text: 'The app goes by the day on which you added a product to your shop, and the badge leaves by itself.',
      options: ['Hide the new badges', 'Show my newest products in a row to swipe'],
    },
  },
}
