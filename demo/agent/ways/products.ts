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
    two per line would be plenty
    can you fit {number} across
    {number} across please
    i scroll and scroll, put a few beside each other
    only one thing fits on the screen, that's silly
    show {number} necklaces next to each other instead of one giant one
    at the moment there is one per line, i'd rather have {number}
    make it {number} wide
    {number} by row
    put the shoes in pairs
    can the goods stand beside each other like on a shelf
    one under the other takes ages
    the list should have {number} columns
    everything is in one long line down, i want them next to each other
    three tiny ones per row is too much, do {number}
    go back to {number} per row
    {number} items in each line
    i'd like just one product per row, big
    split the list in {number}
    fit more on a screen
    denser grid
    how do i get {number} beside each other
    just do {number}
    {number} beside each other
    {number} next to each other please
    {number} side by side
    two in one row
    three across
    one below the other is boring, put two together
    only one per row
    too many next to each other
    too few on a line
    my tablet is wide, surely {number} fit there
    one ring per screen is nonsense
    you have to swipe like mad to see ten mugs
    i'd like people to see six cakes at once
    the row should hold {number}
    {number} cols
    in ikea's catalogue there are {number} on a line
    put {number} of them on each line
    show the sweaters in pairs
    it's a single column, change that
    the list is endless because each thing has a line of its own
    a wider thing, {number} at once
    why only one beside the other
    reduce it to {number} per row, three is too crowded
    {number} column grid
    change the grid to {number} columns
    product grid with {number} per row
    set products per row to {number}
    i think one per row in full width looks better for art
    full width products, one per row
    columns: {number}
    can we do a {number} column layout for the products
    two-up layout
    make {number} by {number}, not one by one
    items should come {number} in one line
    i like it when {number} stand next to each other
    one lonely thing per line, that's daft
    pop them in pairs would you
    in one line only one is coming, make {number}
    bit more than one in a row mate
    ngl one per row looks off, do {number}
    lay them out {number} abreast
    full width one by one like a gallery
    i would prefer {number} products per line
    please display the products in {number} columns
    would it be possible to see {number} items at once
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
    the photos should be the star
    more picture, less text
    make the photos taller
    the pictures of the plants are too small, you don't see the leaves
    big beautiful pictures
    i have good photos, show them
    bigger pics
    pics bigger
    my jewellery is tiny on there, you can't tell silver from gold
    you need a magnifier to see the embroidery
    the saree work is not visible, make photo large
    zoom in on the things we sell
    people buy with their eyes, so the photos have to be huge
    i paid a photographer 800 euros and now the photos are stamp sized
    the images look like postage stamps
    let the photos do the talking
    give the bouquet some space, you barely see it
    i want to see the cheese, not the white around it
    photographs larger, we are a gallery after all
    the pictures could be a good deal taller
    more photo and less of everything else
    customers complain they can't see what the fabric looks like
    can you make the thumbnails larger
    the little images don't do my cakes justice
    enlarge the photos of the plants
    show the shoes bigger, nobody can see the stitching
    on my mother's phone the pictures are like peas
    make item photos more big
    the ring in the photo is the size of a crumb
    can't see the details on the photos
    the photos of my vases could be a tad larger
    the glaze doesn't show on that little picture
    images too small
    larger images
    photo size up
    i want big photos
    the pictures should be bigger
    increase the picture size
    i make earrings and they look like dots
    blow up the earrings
    let people see what they're getting
    my paintings look like stickers
    the watch face can't be recognised
    you can't tell if it's a cow or a dog on that jumper
    more space for the pictures of my shoes
    customers ring me to ask what the pattern looks like
    could the pics take up more of the screen
    our food must look tasty, so larger photos
    nobody sees how beautiful the wood is
    photo bigger, text smaller
    i can't make out the flowers on the fabric
    grow the pictures
    the picture is the size of a thumbnail, literally
    make pics of items big big
    that little square with my cake in it is a joke
    increase the image size on the product cards
    bigger thumbnails
    product photos need to be way bigger
    the pictures should be way larger
    image height up on the cards
    taller images on the cards
    make the pics the main thing on each card
    larger photos would help us sell
    it would be great if the photos were bigger
    can we have larger product images
    full size images on the cards
    the images feel small
    foto bigger please
    the fotos are so little
    design of saree is not seen properly, photo enlarge
    the plant is so little on the foto that you can't see the flower
    boards look like matchsticks
    make the pics chunky
    these images are teeny weeny
    the photos want to be a good bit larger, love
    wool looks the same in every photo because it's so small
    pics are puny
    can't see squat on those photos
    zardozi work should be visible, so picture big
    the images are too little i find
    whack the photos up in size
    the pictures are lowkey tiny
    product image is very small in mobile
    you need very good eyes for those photos
    i would like that the photo is bigger
    the picture of the product could use some beefing up
    the photos shouldn't be so small
    not such tiny photos
    why are the photos so small
    the honey jars are barely visible
    they can't tell the tote bags apart
    can't they be larger, those images
    the pictures aren't big enough
    enlarge those photos
    the photos need to dominate
    make them large enough that you see the label
    you hardly recognise the bikes
    bigger images, people complain
    images not large enough to see anything
    the product photography should be larger
    could the images be enlarged
    the cupcakes deserve better than miniature pictures
    my clients need to see the details of the nail designs
    our images are displayed far too small
    i would appreciate larger photographs
    please enlarge the product photos
    the images ought to be bigger
    these miniature pictures don't do it justice
    the pictures of the quilts should be way larger, people pay 400 bucks for one
    the foto of the orchid is so little, you don't see the color inside
    dude the boards look like toothpicks
    our honey jars are barely visible on the cards
    customers complained they can't tell the tote bags apart, enlarge those photos
    the cupcakes deserve better than those miniature pics
    can u make the pictures of my nails designs big so clients can see the details
    whats the point of nice photos if theyre that small
    zoom the product photos a bit, the earrings look like crumbs
    my sister thought the blankets were napkins because the photos are so tiny
    a customer thought the earrings were for dolls
    nobody gets how lovely the fabric is
    the whole card could be picture
    you don't fall in love with a photo the size of a coin
    let the bouquets fill the screen
    photos should take the lead
    everything's tiny in those pictures
    people send me messages asking for a better picture
    i want them to drool over the cakes
    no one can see the pattern on the plates
    image should be the hero of each card
    my clients squint at the pictures
  `,
  'Smaller product pictures': `
    the pictures are too big
    the photos are huge, i have to scroll forever
    smaller photos
    the pictures take the whole screen
    less picture
    smaller pics
    one photo fills my whole screen
    make those images less enormous
    the photos are overwhelming
    why is the picture of a screw so gigantic
    we sell nails and screws, nobody needs big photos
    i'd rather show more things and smaller photos
    the images push the price off the screen
    reduce photo size under products
    shrink the photographs so more fits
    the dress covers everything, i can't see what it costs
    the thumbnails are far too tall
    my photos aren't that good, make them little
    half as high would do for the pictures
    pictures are taking all the place
    less tall images please
    images too big
    photo size down
    the photos should be smaller
    decrease the picture size
    not such huge photos
    pictures too large
    i want small photos
    the photo of one sofa is as tall as the phone
    you only see one item at a time
    a picture shouldn't be taller than the screen
    my photos are low quality and blown up they look awful
    the text below the pictures gets no room
    cut the height of the photos
    i'd rather have six little pictures than one poster
    photos of screws the size of a house
    people scroll past giant bananas
    why so big, the pictures of the tea bags
    bring the images down a size
    photo smaller, text bigger
    can the images be half as tall
    too much picture, too little information
    decrease the image size on the product cards
    smaller thumbnails
    the images under products a bit smaller
    make the product images smaller please
    reduce the image height on the cards
    product photos are taking over
    can we have smaller product images
    shorter images on the cards
    the images feel huge
    i'd like the photos of the products smaller
    one item is covering the full mobile screen
    photo is coming too big
    the fotos are much too big i find
    these pics are ginormous, shrink them
    the photos are a wee bit large
    you only see a sleeve because the photo is so large
    picture small please, then more items come
    bit overpowering, those photographs
    images are way oversized ngl
    i would like that the photo is smaller
    the pics are massive, chill them out
    one photo and the screen is full
    the photos shouldn't be so big
    not such huge images
    why are the photos so big
    could the photos be reduced
    the photos dominate everything
    can't they be smaller, those images
    the pictures are bigger than needed
    shrink those photos
    the photos don't need to be that large
    make them small enough that two fit
    smaller images, people complain
    images too large to see what it costs
    the product photography takes up an excessive amount of room
    i see one nail polish at a time, the images are way too big
    could the images be reduced in size
    our images are displayed far too large
    i would appreciate smaller photographs
    please reduce the product photos
    the images ought to be smaller
    you only see one sofa at a time because the photo is so tall
    make the images under products a bit smaller pls
    one kurti is covering full mobile screen, please make small
    i feel like the photos dominate everything, could they be reduced
    images r way too big on my phone i see one nail polish at a time
    pictures half as big would be plenty
    less dominant photos, i want to see at least four products
    i want to see more of the shop and less of one chair
    one cheese fills the phone from top to bottom
    they have to scroll for every single item because the photo is so tall
    the picture is bigger than the real thing
    the photo leaves no room for name and price
    let the images take less room
    a smaller photo would do, they know what a nail looks like
    no need for poster size photos of toilet paper
    the photos eat up the screen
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
    the model has no head
    you can't see the cherries on top of the cake
    the legs of the table are chopped off
    the surfboard doesn't fit, nose and tail are gone
    why do you cut my pictures
    the top of the bottle is missing
    it zooms in too much on the photos
    the necklace is cut in the middle
    pictures are coming half
    only the middle of the painting shows
    the whole dress must be visible
    fit the picture inside the frame instead of filling it
    half the sofa is gone
    i can only see the belly of the teddy bear
    my posters are tall and the app trims them
    the lamp has lost its shade in the picture
    don't chop the tops off
    photo not full coming
    i want people to see the complete vase
    please leave some border, but show all of the photo
    the corners of my prints are missing
    the picture sits too close, you don't see the entire shoe
    stop zooming into the images
    my dresses are headless
    pictures cut off
    photos cut
    image is cropped
    half a picture
    no cropping
    the photo doesn't show everything
    you don't see the entire picture
    show the complete photo
    the guitar necks are gone
    the feet of the models are missing
    my tall vases lose their tops
    you see the middle of the dress and nothing else
    the frame cuts into the photo
    picture is not complete
    pics are chopped
    don't cut anything off
    the writing on the bottle is half gone
    the umbrella is only half in the picture
    photo gets trimmed
    the edges of the carpet are not visible
    i took the photo with care and now half is missing
    squeeze the picture in so that all of it can be seen
    the full length gown is shown to the knee only
    images are cropped on the cards
    don't crop images
    image fit contain
    show the product images uncropped
    product photos get cut at the top and bottom
    why does it cut off the top of my cakes
    full image instead of a crop
    the crop is wrong
    product images are zoomed in
    it only shows the center of each photo
    only half blouse is coming in photo
    the jumper has no sleeves on the photo
    the fins are chopped off
    full saree is not showing
    the foto is half
    where's the rest of my painting
    the model's face is cut
    you've lopped off the top of my teapot, dear
    image should come complete, no cutting
    the nose of the board is missing
    the photo is cut at the bottom and you miss the price tag
    the tall lamps get beheaded in the photos
    the photographs appear to be cropped
    please display the images in full
    i'd like the entire image to be visible
    part of each picture is missing
    the guitar necks are all cut away
    wool balls are fine but the finished jumper has no sleeves in the photo
    the dog leads are long and the pictures only show the middle bit
    the top of every bottle is missing in the pictures
    half my chairs are missing their legs
    the bride has no face
    the flowers are cut, in the wrong way
    it looks like the photographer was drunk, everything's half in the picture
    the logo on the shirt is outside of the picture
    my posters lose their title
    you only see the middle of the necklace
    the lid of the pot is not in the photo
    people ask whether the table comes without legs
    the bottles have no necks
    i'd rather have white bars than a cut photo
  `,
  'Square product pictures': `
    all pictures the same size
    the pictures have different heights
    photos like on instagram, square
    the pictures are not even
    make all the photos equal
    it looks messy because every picture has another size
    one picture is tall and the next one is wide, it looks like a jumble
    can all photos have the same shape
    my photos come from three suppliers and none has the same format
    make them squares
    the row is crooked because the images aren't equally high
    some photos are longer than others
    equal boxes for all pictures
    same height for every photo please
    the products don't line up
    the images are all over the place, straighten that out
    i'd like it neat, every picture the same
    square like polaroids
    photos are uneven
    the one on the left is higher than the one on the right
    pictures 1:1
    make all images uniform
    all photos the same height
    same size pictures
    equal pictures
    photos have different sizes
    square photos
    uneven images
    it looks untidy because the pics are all different
    some photos are tall, some are flat, that's ugly
    line them up, all alike
    the grid jumps up and down
    my pictures don't match each other in shape
    one format for all photos
    give every item the same box
    tall ones and wide ones mixed, can you fix that
    all of them square
    i want order, the photos are dancing
    make the shape of the pictures equal
    image ratio 1:1
    same aspect ratio for all product images
    consistent image sizes please
    make all pics the same shape
    the product images aren't aligned
    set product images to square
    crop all photos to a square
    different image heights look messy
    the fotos must all be even big
    every photo has a different height, make them equal
    all the pics should be the same size mate
    photo sizes are not matching
    one is long, one is short, it looks silly
    make all fotos the same
    photos are all over the shop
    my images are all different sizes, it's a mess
    the images should have uniform dimensions
    please make the pictures consistent
    my wife says it looks untidy because the pics are all different
    can u make all pics the same shape
    foto's must be all even big
    my images are all diff sizes its a mess
    make it tidy, every photo has another format
    the photos don't line up and it drives me nuts
    the third photo is shorter than the others
    bring some order into the pictures
    one photo stands, the next one lies
    my ocd can't take these uneven photos
    same shape for all the photos please
    all thumbnails identical in shape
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
    they are glued together
    the mugs are touching each other
    spread the products out a little
    you can't tell where one stops and the next begins
    i'd like some breathing space around each thing
    it looks like a flea market table, everything on top of each other
    leave a gap between the items
    wider gap please
    the rows are stuck together
    a finger's width between the pictures would be nice
    everything is packed like sardines
    people tap the wrong thing because they sit so tight
    separate the cards a bit more
    add spacing in the grid
    put some air in there
    fashion shops have lots of white around each piece, i want that
    the boxes with the soaps touch
    more margin
    they sit on top of each other
    the baguettes look squashed together
    some space between the pictures would be nice
    too close
    more gap
    more space between products
    more distance between the cards
    bigger spaces between the items
    too tight
    my candles are kissing each other
    they rub shoulders
    you can't get a finger between the items
    give each bottle its own space
    it all sticks together like rice
    separate the things a little
    i want white stripes between the cards
    the products crowd each other
    it's like a bus at rush hour
    stretch the grid out
    the space between the items is too small
    more white between the mugs
    further apart please
    products are touching
    let every piece stand alone
    make the gap between two products bigger
    more padding between the cards
    increase the spacing in the product grid
    more spacing between products
    more whitespace between the items
    the grid needs more spacing
    bigger gutters
    a little more breathing space between products
    margins between the products are too small
    the products feel cramped
    cards need more margin
    they're all huddled together, poor things
    items are sticking to each other
    give 'em a bit of elbow room
    too much tight, give gap
    the plants stand too tight on each other
    squished
    everything's squished up together
    there has to be more place between the products
    gap should be there between two items
    the products are in each other's hair
    spread 'em out
    can the jars not stand so near to each other
    they shouldn't be so close together
    not so tight please
    less crowded
    don't put them so close
    why are they so close to each other
    the items are too near one another
    not enough space between the things
    there isn't enough room between the cards
    they need to be further from each other
    put some distance between them
    everything is so close together
    nothing has any space around it
    the products need to be spaced further apart
    the spacing between the items is insufficient
    the distance between products seems too small to me
    could there be a greater distance between the items
    it's a bit crammed, the cupcakes need more space between them
    a little more breathing space between products would be lovely dear
    the skeins are all huddled together, poor things
    its a bit crammed, the cupcakes need more space between them
    the teas are squeezed together
    our products look like they're stacked in a warehouse
    give them room
    products piled up like in a discount store
    a bit of luxury means space around things
    i'd like it spacious
    my tea boxes are in each other's way
    the items can't breathe
    put white space between the products
    let there be air between the chairs
    elbow to elbow, the poor mugs
    more gap between the tiles
  `,
  'Less space between the product cards': `
    less space between the shoes
    the products are too far apart
    too much empty space between the things
    closer together
    smaller gaps
    the gap is too big
    tighter
    big holes between the products
    why is there such a canyon between the two rows
    bring the boards nearer to each other
    i want it dense, like a market stall
    the gaps are wasting half the screen
    pull the products together
    too much nothing in between
    narrower gaps so that more fits
    the items float around with so much white around them
    push them closer
    can the pictures nearly touch
    small gap is enough
    less margin in the grid
    there is a mile between the shoes
    reduce the spacing
    too far apart
    less gap
    less distance between the items
    reduce the gap between products
    gap too large
    the space between the pictures is too big
    smaller spaces between the things
    it's like a half empty shelf
    the shoes stand miles from one another
    i want it packed like a sweet shop
    the space between two mugs is as wide as a mug
    move them together
    too much white stuff in between the items
    gaps smaller
    less air between the cards
    the rows should be closer to each other
    you scroll through gaps
    the products look lonely
    nearer together please
    tighter grid
    stop wasting space between the items
    make the gap between two products smaller
    less padding between the cards
    decrease the spacing in the product grid
    less spacing between products
    less whitespace between the items
    smaller gutters
    there's so much space between the products, you scroll forever
    margins between the products are too big
    the products feel spread out
    cards need less margin
    there's an ocean between the boards
    too much gap is coming between items
    the plants stand too wide from each other
    close the gaps between products
    scooch them together
    why so much blank between two sarees
    shove them closer
    there's too much place between the products
    like two strangers on a bench, put them closer
    gap should be less between two items
    you could drive a bus between those two jumpers
    can the jars stand nearer to each other
    they shouldn't be so far apart
    not so much space between them
    don't leave so much room
    why are they so far from each other
    the items are too far from one another
    too much space between the things
    there's too much room between the cards
    they need to be nearer to each other
    no need for such big gaps
    everything is so far apart
    take out some of the space around the items
    the distance between products seems excessive to me
    the spacing between the items is excessive
    the products should be spaced closer together
    could there be a smaller distance between the items
    there's an unnecessary amount of room between the items
    there is too much white stuff in between the mugs
    theres like an ocean between the wetsuits
    reduce gap pls
    gap between the rows of tea is crazy
    bring the products closer, there's so much air
    i see more white than products
    the tea boxes are lost in all that white
    it looks empty with those distances
    half of the screen is gap
    fill the space, put the items nearer
    more products, less white
    the tiles are drifting apart
    cosier, closer together please
    less gap between the tiles
  `,
  'Bigger prices on the cards': `
    the price is too small
    people don't see what it costs
    prices way too small, then they act surprised at the counter
    nobody finds the price
    the price must be clear
    large price tags
    the prices should be the first thing people see
    i sell cheap, so the price must hit you in the eye
    nobody can read what it costs
    price in fat big numbers
    the number under the picture is microscopic
    old people ask me the price even though it's there
    what does it cost? you can't see it
    make cost more big
    we are the cheapest in town and you need glasses to see it
    the amounts should be larger
    double the price size
    blow up the price tags
    euros bigger
    the rupee amount is too little
    prices should jump out
    i want people to notice the price before anything else
    bigger numbers under the products
    my customers always ask how much, so make that clearer
    the digits are so thin and small
    price needs to be the loudest thing
    price hard to see
    the price is hard to read for old people
    can't read the price
    price too small
    bigger price
    people can't find the price
    grandpas can't read how much the bread costs
    people ask me what it costs although it stands there
    9.99 is our thing, so shout it
    the number should be as big as the name
    a fat price like on the market
    more weight on the price
    prices are easy to miss
    they overlook what it costs
    can the price be in large figures
    where's the price? oh, there, tiny
    in my shop the price tags are huge, here too please
    enlarge the numbers under the wine
    price must be visible from far
    my eyes hurt looking for the price
    increase the price font size
    larger price font
    price text bigger
    what things cost is way too hard to see
    prices should be more visible
    emphasize the price
    the price isn't prominent enough
    make price stand out more
    rate should be visible clearly
    people keep asking how much although it's right there
    ppl can't see the price
    rate is too small
    the price stands there so small
    mrp in big letters
    i want that people see directly what it costs
    how much is it? they always ask me, so make it big
    the price wants to be a bit bolder and bigger, love
    price text is weak af
    put the price in your face
    cost of item not visible properly
    the price shouldn't be so small
    why is the price so small
    the price isn't big enough
    the price is not visible enough
    make money amounts more visible
    prices need to be seen first
    make what it costs larger
    my clients say they can't find the price
    the price should be displayed more prominently
    please enlarge the price
    grandpa customers can't read how much the bread costs
    ppl keep askin me how much, its right there but so small
    make $$ more visible
    let the price stand out
    put the price in bigger type
    we live from low prices, show them big
    my customers want to know the price before anything else
    the price hides under the name
    price tag like at the market, large
    9 out of 10 ask me for the price
    you need a microscope for the price
    the price drowns
  `,
  'Make the prices smaller': `
    the prices are too big
    we sell desire, not discounts, smaller prices
    the price is shouting
    tone the prices down
    the price should not be so important
    it looks like a supermarket leaflet with those numbers
    we are a luxury house, the price should whisper
    the amounts are screaming
    why is the price larger than the name
    fewer fat numbers please
    smaller digits
    first fall in love, then see the price
    the cost jumps in your face
    price less big
    play the price down a little
    the number is bigger than my ring
    i'd like the amount to be discreet
    cost should be in small print
    make the euros modest
    price too big
    smaller price
    the price should be smaller
    reduce the size of the price
    the prices are too large
    less prominent price
    be less in your face about the price
    it's all about money with those fat numbers
    we aren't a discounter
    people should look at the ring and not at the number
    figures too fat
    soften the price a bit
    the amounts take the attention off the photos
    a modest price, like in a gallery
    dial the prices down
    the cost is louder than the product
    finer numbers please
    thinner and smaller, the price
    the 2,400 euros scare people when it's printed that large
    decrease the price font size
    smaller price font
    price text smaller
    prices should be less visible
    de-emphasize the price
    the price is too prominent
    make price stand out less
    rate is looking too big
    price looks like a discount shop, smaller
    the price stands there so big, that's not chic
    chill with the price
    the price is too much in your eye
    those big numbers are a bit vulgar, dear
    rate in small letters please
    the price looks so shouty
    tone down the numbers
    the price shouldn't be so big
    why is the price so big
    the price doesn't have to be that large
    the price is too visible
    make money amounts less visible
    prices don't need to be seen first
    make what it costs smaller
    the price should be displayed less prominently
    please reduce the size of the prices
    i'd like the price to be more subtle
    can we be less in your face about the price
    rate is looking too big like discount shop
    the price is too dominant in my opinion
    the price steals the show
    people see 500 euros before they see the ring
    the price hits you in the face
    too much attention on the price
    i don't want to look like a supermarket with those prices
    price in a quieter way please
  `,
  'Remove the prices from the cards': `
    no prices in the list
    hide what it costs until they open it
    people should not see the price first
    show the price only on the product page
    take the prices off
    we do prices on request
    people should ask me for the price
    i don't want my competitors to see what i charge
    no amounts in the overview
    we only give prices by phone
    hide the cost of the paintings
    art has no price tag, take them off
    can it be without numbers under the pictures
    the prices put people off, hide them until they tap
    price only when you open it
    nobody needs to see euros on the first page
    no price tags please
    leave out what it costs
    erase the amounts under the products
    don't display the price
    we quote every piece individually, so no price
    take down the prices, they change all the time
    no price
    hide price
    without prices please
    price off
    prices away
    we do quotes only
    i don't want prices shown
    our furniture is made to order, so no price on it
    there should be no price on the paintings
    numbers off
    the amount depends on the size, so don't show any
    i'd rather discuss the price in person
    take the euros out of the list
    no costs on the overview
    customers should fall in love before they see what it costs
    prices vanish please
    on request instead of a number
    leave the price away
    don't show what it costs in the list
    stop showing prices
    the price only confuses them there
    hide the price on the product cards
    don't display prices in the grid
    can we remove pricing
    no pricing on the cards
    pricing off
    turn off prices
    price on request only, don't show
    rate should not be shown
    for bridal we tell the price in the shop
    the prices have to go away, they ask us
    no rates in the list
    people must call for the price
    ditch the prices mate
    don't print the price, love, they can ask
    we're not allowed to show prices
    prices shouldn't be there
    we can't publish prices
    members only see prices, so hide them
    i'd prefer that prices are only visible after clicking
    prices should only be visible on the product page
    please do not display prices
    visible prices put our clients off
    our furniture is made to order so there should be no price on it
    price on request only for bridal lehenga, dont show
    we're not allowed to show prices for medicine
    ditch the prices on the overview, it's a jewellery store
    clients get the prices by mail
    i don't want the neighbours to see what i charge
    the price only after they talked to us
    no prices in the overview please
    the numbers under the chairs should disappear
    prices are a secret until they open it
  `,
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
  `,
  'Show the old price crossed out': `
    people should see what it cost before
    the old price with a line through it
    before and now price
    was 50 now 30
    show the original price next to the new one
    strike through the old price
    they must see that it was more expensive
    before 80, now 50, that kind of thing
    like in the sales, the old price with a stripe through it
    people don't notice it's a bargain because the former price isn't there
    from and to price
    show mrp cut and then our price
    first the normal price, crossed, then the sale price
    put the old amount next to the new one
    was and now prices
    i reduced the lamps but you can't see what they cost before
    a line through the previous price
    show what it used to cost
    i want that scratched out number next to the real price
    where's the old price gone on the reduced jackets
    the regular price should still be visible but struck out
    the difference to before should be clear
    the original amount in grey with a strike
    show retail price and my price
    compare at price
    i want people to see the old price too
    old price next to new price
    show old price
    where is the old price
    both prices, old and new
    strike price
    old price crossed
    the price before the sale should be there
    it was 120 before and they don't realise
    from 90 down to 60, both numbers
    they think 60 is the usual price
    show how expensive it normally is
    let them see that it's reduced, with the former price
    the higher price with a stripe, then the lower one
    original price is missing on the sale dresses
    instead of 49 now 39
    normally 200, today 150
    price before, price after
    put the regular price back on the reduced stuff
    cut price and mrp both should come
    show the compare-at price
    i lowered the price of the tent, can people see what it was
    display original price with strikethrough
    strikethrough price
    the sale price should appear next to the regular one
    can we show before and after prices
    previous price visible
    i changed the price, show what it was before
    mrp should be cut and our price beside it
    the price of before with a stripe through it
    old rate and new rate both
    slash the old price
    show them what it was before i knocked 20 off
    earlier price should be seen
    customers should see from what price it came down
    first price struck, then the good price
    show was and now pricing
    the former price isn't visible
    where did the crossed out price go
    would it be possible to display the original price alongside the discounted one
    the previous price should be displayed as well
    please show the original price too
    they don't realise it was 120 before
    show was/now pricing
    i had a sale but no one can see the tea was 12 before
    customers don't know it's a bargain because you only see the new price
    you can't see that the chair used to be more
    they only see 80, not that it was 120
    how will they know that it's cheaper now
    the reduction isn't clear without the old price
    people should see both prices
    it used to cost more, show that
  `,
  'Show discounts in percent': `
    minus 20 percent on the picture
    show how much they save
    a red sticker with the discount
    a sale label on the reduced things
    a little badge that says it is on sale
    show that it is reduced
    percent off on the pictures
    a little sticker with -30%
    how much cheaper it is, in percent, on the photo
    a red corner that says 20 off
    everything that's reduced should have a tag
    the sale things look just like the others
    people don't see which shoes are in the sale
    mark the discounted ones
    put 50% OFF badge on the items
    the word sale on the pictures of the cheap ones
    flag the bargains
    i gave 25% on the rugs and nobody notices
    a bright label on what is on offer
    percentage saved on every card
    discount tag is not showing on the product
    put a sale sticker on the reduced coats
    show the rebate on the image
    you save 10 euros, something like that
    sale bubbles like in the shop window
    stickers for the special offers
    a red -20% on everything reduced
    show the percentage
    percent badge
    discount badge
    sale badge
    sale sticker
    show how much is off
    minus percent
    a sticker on the ones that are cheaper this week
    -15% on the picture corner
    percent off in a little circle
    they should see how good the deal is
    how do people know which ones are reduced
    the reduced jackets need a red flag
    show 1/3 off
    minus signs on the cheap ones
    sale tags on the pictures like in the shop
    the sale isn't visible at all in the list
    how many percent they save
    bright stickers for sale items
    offer percentage should come on photo
    a badge with the discount
    put the savings on the card
    add sale badges
    show a percentage off badge
    put -30% on the sale stuff
    discount label on sale products
    on sale label
    add badges to discounted products
    display the discount percentage
    sale products should have a badge
    can we have sale tags
    the boards on sale need a fat red tag
    10% less, that must stand on the photo
    discount is not visible on product
    show how much off on each piece
    the plants in the sale need a sticker
    slap a sale tag on it
    a red dot with the percent
    offer sticker on the image
    little ribbon saying how much off, dear
    how do i show that something is 15% off
    nobody can tell what's discounted
    the discount isn't shown
    discounts should be visible on the photos
    little sale stickers
    please indicate the discount on each product
    the reduction should be visible at a glance
    put a sticker on the ones that are cheaper this week
    add little sale stickers
    some kind of label for reduced teas
    mark sale items
    some kind of label for the reduced teas
    how do they spot a bargain in the list
    the cheap ones look like all the others
    highlight the products that are on offer
    show that these ones are reduced
    a coloured tag for sale products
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
    the title under the sofa goes on for ever
    names so long that the boxes are all different heights
    cut the names off after two lines
    my supplier writes novels as product names
    the text under the picture makes the cards crooked
    the full name doesn't fit
    it stops in the middle of the word
    names get chopped with three dots
    long names push the price down
    hide the rest of the name if it's too long
    wooden locomot dot dot dot, what is that
    the names take up four rows
    keep the titles short under the photos
    limit the name to 2 lines
    half the name is missing
    a name should never be longer than two rows
    product titles are cut off
    titles cut off
    names too long
    name cut off
    can't read the full title of the product
    long titles
    the name of the honey is broken in the middle
    some titles are a whole sentence
    one long name shifts everything down
    names with five lines look dreadful
    cut the title when it gets too long
    the names run into each other
    my titles are long because of google, shorten them here
    the label under the picture needs less lines
    too much text in the titles
    the name goes on and on
    don't let the titles grow that tall
    dots at the end of the name
    product names don't fit, they end with dots
    truncate long product titles
    limit product titles to two lines
    product titles wrap too much
    the titles break the layout
    long product names mess up the grid
    shorten the product names on the cards
    text overflow on the product names
    the latin names are so long that everything shifts
    name of saree is coming in four lines
    these titles go on and on, love
    names are a mile long
    the name falls off the card
    the names must be shorter in the list
    product name is too lengthy
    some of our bike names are crazy long and look horrible
    long titles look bad
    the product titles are overflowing
    the names exceed the space available
    the name of the honey is broken in the middle and then dots
    names of the plants in latin are so long that everything shifts
    the tea names are so long they overlap the price
    titles take three lines on every card
    the tea names are so long that they overlap the price
    the cards have different heights because of the names
    my titles are like poems
    the name pushes the price off the card
    cut long names short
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
  `,
  'Hide the ratings on the cards': `
    no stars under the products
    remove the stars
    we have no ratings yet, it looks empty
    it says zero stars everywhere
    the stars are embarrassing
    take the little stars away
    five empty stars, that looks like nobody likes us
    get those stars off my bread
    we don't do ratings
    0 reviews everywhere, that's not good for business
    rating row is useless, we are new
    stars make it look like amazon
    i don't want people to judge my pots with stars
    the yellow stars ruin the look
    no more star rating in the list
    the grey stars have to disappear
    nobody rated anything so why show it
    take down the ratings
    without the stars it would be calmer
    the little stars are so tacky
    one bad rating and everybody sees it, hide that
    remove star symbols below items
    no stars
    stars off
    hide stars
    ratings off
    take those stars away, nobody has rated us
    why are there five grey stars below my soap
    a line of stars, we don't need that
    zero stars looks like a warning
    that star stuff is for big companies
    4 reviews only, better not show the stars
    no rating for my paintings please
    can the star row disappear
    stars under a wedding ring, seriously
    ditch the star rating
    i don't like that you can see how many stars it has
    get the stars out of the list
    remove star ratings
    turn off product ratings
    i have only two reviews and one is from my sister, no stars
    hide the review stars on the cards
    no star rating on the cards please
    disable ratings
    could you take the stars away
    why stars? i'm the only one who rated
    stars are not required
    the stars can go away, nobody gives stars to plants
    ditch the stars mate
    rating not needed in jewellery
    bin the stars
    stars look a bit desperate with no reviews
    no stars for cheese thank you
    why are there stars under the products
    can the cards be without ratings
    i don't want ratings under the products
    delete the star thing under the products
    please remove the ratings
    the star thing has to go
    i would rather not display ratings
    why are there 5 grey stars below my soap
    could you take the stars away, i have only 2 reviews and one is from my sister
    why stars, i am the only one who rated
    delete the star thing under products
    why is there a row of stars when nobody's reviewed anything
    hide product ratings
    a row of stars when nobody has reviewed anything
    one angry customer gave one star and everybody sees it
    the stars do more harm than good
    i'm not a hotel, no stars
  `,
  'Show the ratings on the cards': `
    show the stars under the products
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
    rating back please
    let them see that others liked it
    our ratings are great, show them off
    average rating under the picture
    stars on
    every shop has stars under the products except mine
    it helps to see the rating before you tap
    show stars
    stars back
    ratings on
    add stars
    i want stars under the products
    you can't see how many stars the serum has
    we worked hard for those stars, put them there
    good ratings sell, so show them in the list
    the stars are missing below the names
    stars next to the price
    let people see that the knife has five stars
    turn the stars on
    rating should come under photo
    i'd like the score to be seen without tapping
    enable star ratings
    display product ratings on the cards
    show review stars on the cards
    add star ratings to the cards
    turn on product ratings
    add the star ratings back
    the stars were there before, bring them back
    i miss the stars under the products
    why are there no stars under the products
    can the cards show the ratings
    please display the ratings
    i would like the ratings to be visible
  `,
  'Hide the brand on the cards': `
    the name of the supplier should not be there
    why does it say the name of my supplier
    no brand names under the products
    remove the maker from the cards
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
    no manufacturer please
    delete the brand line
    hide brand
    no brand
    vendor name off
    why do i see the supplier under the lamps
    it says wholesale textiles ltd under the shirts
    my importer's name stands under the cups
    nobody should know where i get it from
    the grey word over the title is the producer, away with it
    our supplier is none of their business
    hide who makes it
    no company names under the things
    vendor is showing, remove
    why is the name of the factory there
    they shouldn't see the label of the maker
    the word vendor shows on each thing, how do i get rid of it
    remove the vendor name
    hide vendor
    disable vendor on cards
    don't display the brand
    the supplier's name is visible on every card
    nobody has to know where i buy my plants
    it stands on every plant who delivers it
    supplier name is showing, hide it
    wholesaler name should not come
    the brand says my own surname on everything, silly
    lose the brand name thingy
    why is there a brand on the cards
    i don't want the brand on the cards
    the brand shouldn't be on the cards
    please do not display the manufacturer
    nobody has to know that i buy by van dijk wholesale, it stands on every plant
    please take the manufacturer off the cards
    they see who makes it and buy it there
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
  `,
  'Hide the hearts on the cards': `
    what are these hearts
    the hearts on the pictures are in the way
    no hearts on the photos
    the little hearts are childish
    remove the heart on every product
    hearts on a butcher's shop, no thanks
    those heart symbols cover my photos
    there's a heart sitting right on the ring
    why is there a heart on each picture
    we're a hardware store, the hearts don't fit
    people press the heart by accident
    the like thing on the photos can go
    heart icons off
    the wish button on the pictures is disturbing
    remove the love symbol from the images
    get the heart out of the corner
    no heart on top of the cake please
    my husband says the hearts look like a dating app
    no hearts
    hearts off
    hide hearts
    the heart is ugly on the pictures
    remove the heart from the photos
    what does the heart do on the pictures, don't need it
    who needs a heart on a hammer
    kill the hearts on the photos
    there's a heart over the face of the doll
    i don't want people to like things, i want them to buy
    the heart symbol in the corner of the images, off
    no love hearts please
    the white circle with the heart covers the price
    the hearts look cheap on diamonds
    remove the wishlist icon from the product images
    hide the wishlist button on the cards
    those hearts on every photo, my customers are builders
    disable the heart button
    no favourite button on the photos
    turn off the hearts on product images
    what's with the hearts bro
    the heart stands in the way of the flower
    heart symbol not required on photo
    yeet the hearts
    why is there a little heart on each jumper, dear
    the heart hides the necklace
    is it possible to remove the heart icons, they cover my photos
    please remove the heart icons
    whats with the hearts bro
    take away the little love heart thingy from the photos
    is it possible to remove the heart icons, they're covering my product photos
    a heart on every tea, remove
    do the little hearts have to be there
    the hearts distract from my photos
    i'm selling tools, not love
  `,
  'Red hearts on the cards': `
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
    a plus on the picture to add it
    add to cart right from the list
    one click buying
    they want to order ten rolls fast without opening each one
    tap once and it's in the basket
    a little + on each photo
    buy straight from the overview
    it takes three taps to get a bun into the cart, too many
    let them add it without going into the product
    cart button on each item in the list
    like the delivery apps, plus and it's in
    shopping should go quicker, one tap per thing
    an add button under every picture
    regulars know what they want, they don't need the product page
    put a buy button on the cards
    direct add to basket from the home page
    can they put it in the bag right there
    the add to cart button is missing in the list
    i want to add things from the list
    a round button with a plus at the bottom of the picture
    plus button
    quick add
    add to cart from the list
    straight into the basket from the list
    let them buy without opening it
    my regulars want to add croissants quickly
    order ten things in ten taps
    a button to put it in the bag without opening the page
    why do they have to open each roll first
    i want a cart symbol on every picture
    adding should take one tap
    fast shopping like in the supermarket app
    put it in the bag from outside
    they don't want to read, they want to add and go
    plus sign at the corner of the image
    quick buy
    direct add option on the product list
    enable quick add to cart
    it would be good if you can add to cart from the overview
    add to cart button on the product cards
    quick shop button
    add to cart without opening the product
    add a buy button to each card
    let customers add from the homepage
    can they just bang it in the cart from the list
    direct add to cart from outside
    chuck it in the cart without opening
    too many clicks to buy one plant
    one tap and it's in the trolley, love
    they must click three times for one bread
    straight into the basket please
    make it faster to add stuff to the cart
    customers should be able to add items directly
    speed up adding things to the basket
    fewer steps to put it in the cart
    my regulars want to add croissants quick quick
    let people add cheese to their basket directly from the overview page
    my clients want to add five teas without opening each
    is there a quicker way for people to fill their cart
    a quicker way to put things in the basket
    five teas, five pages to open, that's annoying
    they should be able to order straight from the list
    no detours, straight into the cart
    one press and the bread is in the bag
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
  'Remove the shadow from the product cards': `
    no shadows
    the cards should be flat
    the shadow looks dirty
    take the grey glow away around the products
    there's a grey smudge under each box
    everything seems to hover, i want it flat
    take off the drop shadow
    the shadow makes it look old
    the dark rim below the pictures is ugly
    no 3d effect on the products
    flat cards without that blurry edge
    the boxes float, that's so 2015
    lose the shadow
    cards casting shadows, don't like it
    what's that dirty edge around the items
    no shadow
    shadow off
    shadows away
    no shadow behind products
    flat cards
    grey blur under the boxes
    the boxes look like they're flying
    something dark around the pictures
    the smoky edge is ugly
    get that shade off the cards
    no dark border at the bottom of the boxes
    shade below the items
    make the boxes lie flat on the page
    the cards shouldn't stick out
    that blurry stuff around the products makes them look dirty
    product boxes have an ugly shadow
    remove box shadow
    disable the card shadow
    no drop shadows
    flat design for the cards, no shadow
    there's a kind of dirt under every picture
    something grey hangs under the cards
    the products have a dark haze around them
    shadow not needed
    the smudge under the boxes
    lose the dark bit under the photos
    a kind of grey fog below each item
    i hate drop shadows
    there shouldn't be a shadow
    i don't like the shadow under the products
    kindly remove the shadows behind the items
    that grey blur under the boxes looks dirty
    there is a kind of dirt under every picture
    shadows make it look cheap
    cards without that shadowy thing
    the shade around the cards looks like dust
    remove that shady effect
    the grey halo around the pictures
  `,
  'Remove the borders from the product cards': `
    no lines around the products
    the boxes around the products are ugly
    no frame around the pictures
    the grey line around every thing can go
    those thin lines around each thing make it look like a form
    no outline on the products
    lines around the boxes off
    it looks like a spreadsheet with all those frames
    the frame round every picture is disturbing
    borderless please
    every product sits in a cage
    take the outlines away, just the photo
    the edges around the cards should vanish
    can the products stand free without a box
    get rid of the little frames
    no borders
    no border
    border off
    lines around products off
    without frames
    no boxes around the products
    the grid looks like a prison
    just the photo on white, without a line round it
    the black outline on every item
    no lines please, it looks like a table
    take the rectangle away around each vase
    open cards without an edge
    thin grey frame off
    can we lose the outlines
    remove the outline from product cards
    disable card borders
    product boxes without a border
    no lines around the cards
    that little line around every plant can go
    box around item not required
    ditch the outlines mate
    it looks like a crossword with all those boxes
    why are there stripes around the photos
    without those grey frames please
    there shouldn't be a line around each product
    i don't like the lines around the products
    remove the outline of the products
    kindly remove the frames around the items
    no boxes around the products please
    remove outline of products
    frames around the teas are ugly
    get those outlines off
    the products should stand there freely
    a line around everything, that's so old fashioned
  `,
  'Rounder product cards': `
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
    rounder boxes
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
  `,
  'Overlay cards': `
    name and price should be on the photo itself
    the text could lie over the picture
    write the price into the image
    photo fills the card and the words stand on it
    text on top of the product photos like in a magazine
    put the names inside the pictures
    save room, put the words on the images
  `,
  'Make the cards classic': `
    the normal kind of card with picture on top and text below
    traditional product boxes
    like every other shop, photo, name, price
    standard cards please
    the cards are too fancy, make them ordinary
    a plain old catalogue look for the products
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
  `,
  'Fold up the product description': `
    the description is too long
    nobody reads the long text
    the blah blah at the end
    hide the long text until they tap it
    when you open a product there is too much text
    shorter description
    read more button for the text
    a wall of text when you tap a vase
    the story under each wine is endless
    people fall asleep reading that
    collapse the long text
    only the first lines, the rest when they want it
    make the text foldable
    the details should be hidden behind a little arrow
    you scroll past a novel before the next thing
    too many words when you open a jacket
    nobody wants to read the washing instructions first
    let them open the description if they are interested
    the specs take three screens
    tuck the text away
    i copied the supplier's text and it's so long
    show less text on the page of a product
    accordion for the details
    the blah blah below the ring, can that fold
    shorten what you see of the text
    too long description is coming
    hide the details until tapped
    description too long
    text too long when you click on something
    less text on product
    hide description
    read more button
    long text when you tap a candle
    nobody reads three pages about a serum
    the text about the pan never ends
    they have to scroll past my story to see the reviews
    tell them the rest only if they ask
    hide the small print behind a button
    the text should open when you tap on it
    so many paragraphs under a spoon
    cut the text, show the first bit
    put the long info in a drawer
    text on item page is too much
    i want the page of a product shorter
    description can be opened by those who care
    description is huge, can you make it fold
    collapsible description
    make the product description collapsible
    accordion for the product description
    hide the description behind read more
    show only part of the description
    the product text should be collapsed by default
    too much blabla when you press on a plant
    such a big story under the board, no one reads it
    too much matter is written on product page
    the text is so long i fall asleep, dear
    cut the waffle on the product page
    long description, make short
    so much text before you get to the reviews
    the essay under each item, fold it away
    can the blah blah open only when they want
    the ingredients text is so long on the soap page
    the description shouldn't take so much space
    nobody wants to scroll through the ingredients
    the description should be hidden by default and open on click
    the description ought to be shorter
    please collapse the description
    nobody reads the description of the serum it's 3 pages
    the ingredients text is sooooo long on the soap page
    the description should be hidden by default and expand on click
    when opening a tea you have to scroll past an essay
    the product text is way too long, nobody scrolls that far
    all that text before you see the reviews
    it's a chair, not a novel
    hide the details, people can open them
    they give up before the end of the text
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
  `,
  'Put the reviews above the description on the product page': `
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
  `,
  'Can the product page have another order?': {
    ways: `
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
    people have to scroll to buy
    the buy button should always be there
    the button to buy is too far down
    a buy button that stays
    customers don't find the button to order
    sticky add to cart
    they can't find where to buy it
    the button to order slides away when you scroll
    i read the description and then i can't buy because the button's gone
    glue the buy button to the bottom
    they read to the end and then have to go all the way up to order
    the add to bag thing must stay on the screen
    where do i press to buy, my aunt asked
    let the order button follow you down
    buy now should float along
    pin the buy button
    the button for the basket vanishes
    no way to purchase once you scrolled
    people tell me they couldn't find how to put it in the cart
    always show the buy button
    fix add to cart at bottom
    when they look at the photos the order button has to stay
    customers get lost looking for the buy button
    lock the order button in place
    stick the purchase button down there
    buy button gone
    the button had gone when she wanted to order
    buy button always visible
    sticky buy button please
    you have to scroll back up to buy the saddle
    after reading there's no button any more
    they can't order when they're at the reviews
    buying should be possible at any moment
    the order button should travel with them
    i lost the buy button while reading
    let it stay put, the button to order
    make the add to bag follow along
    always a button to buy on the screen
    buy option goes away on scrolling
    they never find the way to put it in the basket
    where do i order? my neighbour couldn't see it
    add to cart should stick to the bottom
    fixed add to cart button
    keep add to cart visible when scrolling
    floating add to cart button
    the buy button should be sticky
    always visible buy button
    she wanted the shawl but couldn't find how to buy it after reading
    button for buying must stay under the thumb
    buy now should be always there below
    after scrolling no option to buy
    where did the buy button go? gone when i scroll
    make it so you can always hit buy
    you have to hunt for the button to buy it
    they like it and then there's nothing to press
    can the purchase button always stay on the screen
    the buy button shouldn't disappear
    i don't want them to scroll back to buy
    please make sure the add to cart button remains visible while scrolling
    the purchase button should remain visible at all times
    add to cart button should stick to the bottom
    my sister wanted the shawl but she couldn't find how to buy it after reading about it
    can the purchase button always stay on screen
    please ensure the add-to-cart button remains visible while scrolling
    they should always see the button to buy, wherever they are on the page
    the order button is gone after scrolling
    they should see the button to buy wherever they are on the page
    i'd buy it but there's nothing to press any more
    customers scroll down and lose the button
    it should always be possible to order
    where's add to cart? i'm at the bottom and it's not here
    people want to buy it the moment they're convinced
  `,
  'A bigger buy button': `
    the buy button is too small
    make it easier to buy
    people must see the buy button
    huge buy button
    make that buy thing fat
    my thumb misses the add to cart
    the order button is so thin
    bigger button for add to cart please
    a button for buying that you can't miss
    the most important button is the smallest
    blow up buy now
    elderly people can't hit the purchase button
    add to basket is puny
    enlarge the add to bag button
    the button to order could be twice as high
    buy button not prominent
    more oomph for the buy button
    i want a whopping big order button
    bigger buy button
    buy button too small
    larger add to cart button
    the button to order should be as wide as the phone
    huge add to bag
    a juicy button to buy with
    my dad presses next to the order button
    buy is the most important word in the app, make it big
    that tiny button for the basket
    buy button bigger please
    fatter order button
    the add to cart thing could be stronger
    make the buy button bigger and more obvious
    larger buy now button
    add to cart should be more prominent
    increase the size of the add to cart button
    bigger cta on the product page
    buy button should be big and clear
    make the buy button chunky
    people press next to it, it's too little
    the order button wants to be larger, love
    buy now massive please
    button to order is too small for my fingers
    the order button should be larger
    the buy button shouldn't be so small
    please enlarge the purchase button
    the button for buying is a bit small
    my order button looks shy
    that button should say buy me, in large
    the most important button, make it big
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
  'Remove the related products': `
    don't show other things on the product page
    it shows things that don't belong together
    the suggestions under the product are strange
    no other products below
    you may also like is nonsense
    why does it advertise other stuff below my painting
    under the cheese there's suddenly soap, that's weird
    they should look at this one and not wander off
    the row at the end with other products is distracting
    the bottom of the product page shows random things
    no you may also like
    take off those recommendations below the jacket
    it suggests winter coats under the bikinis
    remove similar items
    don't tempt them away from what they opened
    the suggested products are always the same three
    other items below should not come
    it recommends things that are sold out
    no other products under it
    related products off
    no suggestions on the product page
    the suggestions don't fit
    why is it showing other stuff under my painting
    each painting should be alone on its page
    i don't want competition on the page of the ring
    the more like this part is silly
    other items at the bottom of the page, off
    it sends people away from the expensive one
    drop the recommended row
    under the wedding dress there are socks
    stop recommending things
    no other things when they open one
    turn off product recommendations
    at the bottom of a product it shows other products, turn that off
    hide recommended products on the product page
    disable you may also like
    no upsells on the product page
    it shows a snowboard under the surfboards
    under each plant there's other stuff, i don't want that
    other items below not required
    it's putting socks under the wedding shawl, dear
    random stuff under my products, kill it
    why do they see cheap bangles under the gold set
    don't recommend other candles when someone looks at one
    i don't want other products under a product
    there shouldn't be other things on that page
    please remove the recommendations from the product page
    why is it showing other people's stuff under my painting
    it shows a snowboard under the surfboards wtf
    don't recommend other candles when someone is looking at one
    when they look at my most expensive rug i don't want to show a cheap one
    one product per page, nothing else
    other chairs under the chair, that confuses people
    leave the end of the product page empty
  `,
  'Show the related products on the product page': `
    show what goes with it
    other customers also bought
    similar things below the product
    people who buy this also need that
    recommend something that fits
    bought together
    who looks at the tent should see the sleeping bag too
    suggest matching earrings under the necklace
    i want cross selling when they open something
    a row with similar dresses at the end of the page
    people who like this also like that
    they open one candle and don't know there are twenty more
    the matching cushions should appear under the sofa
    complete the outfit below the trousers
    show more from the same collection under each item
    tell them which wine goes with the cheese
    the other products below have disappeared
    there used to be suggestions under each product
    something like you might fancy this too
    recommend accessories below the bike
    the page of a product ends so suddenly, show more there
    show other rings when they look at a ring
    show similar products
    related products back
    suggest more like this
    if somebody looks at a dress, show the matching shoes
    who buys a pot needs a lid, tell them
    more of the same kind below
    suggest a second one
    when they open a plant, show pots
    what else could they like, put that under it
    matching pieces under each item
    sell them the belt with the trousers
    similar rings below the ring
    let them go on looking after a product
    other paintings by the same artist below
    enable product recommendations
    add a you may also like section to the product page
    display related items on the product page
    recommended products under each product
    add cross sells to the product page
    people who buy the pot forget the soil
    who takes the needles needs wool too
    matching blouse should come below saree
    show em a leash when they look at a board
    suggest dupatta with the suit
    a leash goes with every board, show it there
    they forget the batteries, show them with the toy
    remind them to take the right feed with the plant
    show matching helmets when they look at a bike
    why are there no other products under a product
    there should be other things on that page too
    can we suggest matching polish when they look at one
    please recommend similar items on the product page
    if somebody looks at a dress show the matching shoes
    people who buy the pot forget the soil, can it say that
    below each tea should be cups that go with it
    could it suggest a matching table under every chair
    people don't know that we have the matching set
    after the chair they should see the table
    they leave after one product, show them others
    inspire them with more things when they open one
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
    i have five photos of each, people see only one
    all pictures of a product at once
    show more photos on the product page
    swipe through the photos
    little pictures under the big one
    i uploaded six photos of the bag and only the front shows
    let them flick through the pictures
    how do people see the back of the dress
    you can't see the other pictures of the house
    more than one photo per item please
    the second and third picture don't appear
    i want them to swipe left and right between the images
    show all angles
    small previews below the main photo
    a slider with the photos when you open a piece
    where did my other pictures go
    all photos should be visible once they open the ring
    they must see it from every side
    thumbnails beneath the large image
    only the first photo is coming
    gallery for each artwork
    i only see the first photo of each bag
    more photos per product
    all photos
    show all pictures of it
    several photos
    i have four photos of the house and only one is there
    you can't see the inside of the bag
    the other side of the coin isn't shown
    how do they get to the next photo
    arrows to go through the photos
    front, back and side should all be visible
    the extra pictures are missing
    i want dots under the photo and people swipe
    show the detail shots too
    five angles of the ring
    second photo is not visible
    only one pic per dress, i uploaded more
    image gallery on the product page
    people need to see more than one photo of it
    enable swiping between product images
    image carousel on the product page
    show all product images
    add thumbnails under the main image
    multiple images per product
    the back of the blouse is also important, only the front comes
    all five photos should come when opening
    you only get one pic per board, show the bottom too
    more fotos from the plant please
    i took pictures from all sides and it shows one
    let them swipe the pics
    can customers swipe through the bike photos
    why is there only one photo when i open a bike
    only one photo per product is shown, but i've uploaded several
    all uploaded photos should be visible
    i have 4 photos of the house but only one is there
    people need to see more than one photo of the horse blanket
    the back of the blouse is also important, only front is coming
    i took pics of the front and the back but only the front shows
    i uploaded eight pictures per chair but there's just one
    i took pictures of the front and the back but only the front shows
    people ask me for photos of the back
    the other photos got lost
    can they flip through the photos
  `,
  'Let the pictures on the product page fill the whole width': `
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
  `,
  'Put {text} at the top of the cart': `
    write {text} in the cart
    tell people in the cart that {text}
    a note on the cart page
    a line in the basket that says {text}
    remind people in the cart that we wrap gifts
    gift wrapping
    can they add a gift note
    {text}, write that in the basket
    the cart should say {text}
    i want {text} above their things in the bag
    before they pay they should read {text}
    a reminder in the shopping bag: {text}
    when they open the cart {text} should stand there
    let them know in the cart that we pack on fridays
    mention in the basket that wrapping is free
    the trolley needs a sentence about delivery
    people must see in the cart that cakes take three days
    some words above the items in the cart
    a hint in the basket
    put a message in the cart
    say something in the cart about returns
    before paying they should read something about glass
    tell them in the basket that it takes a week
    write a sentence over their items
    a line for those who are about to pay
    i want to say something in the shopping bag
    explain the delivery in the cart
    let the cart remind them of the minimum
    {text} should be in the cart
    a note in the cart: {text}
    text on the cart page
    add a message to the cart page
    add text to the cart: {text}
    a text in the cart that orders are packed on fridays
    cart page message: {text}
    custom text on the cart page
    add a shipping note to the cart
    fresh plants go out only on monday, that must stand by the cart
    customers forget it, so say it in the cart
    by the basket it should stand that we wrap for free
    a little reminder in the basket, dear
    custom duty message in the cart
    put a heads up in the cart
    in the cart write that stitching takes ten days
    add a line in the cart saying cheese ships cold
    a line in the cart about the deposit
    show {text} in the cart
    put {text} in the basket
    display {text} on the cart page
    write {text} on the cart page
    customers forget that fresh plants go only on monday and tuesday, can it stand by the cart
    tell them in the cart: free sample with every order
    people should read in their cart that chairs are made to order
    tell them in the cart that there's a free sample
    the cart should explain how delivery works
    in the cart it must say that it takes two weeks
    inform them in the basket about the deposit
  `,
  'Offer products on sale in the cart': `
    suggest something small in the cart
    cheap things next to the till
    show more things in the basket
    like the sweets at the checkout
    people should add something before they pay
    you might also like in the cart
    sweets at the till, you know what i mean
    one more little thing before they pay
    show the reduced socks in the basket
    they buy a teapot, offer them the tea while they're in the cart
    bargains in the shopping bag
    a few cheap extras next to the checkout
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
    special deals in the cart
    show offers where they look at their order
    add upsells to the cart
    show sale products on the cart page
    add a deals section to the cart
    enable cart upsells
    turn on cross selling in the cart
    there should be other products in the cart too
    recommend something in the cart
  `,
  'Turn off the suggestions in the cart': `
    no other products in the cart
    the cart shows things people did not ask for
    the cart is too full
    only their own things in the basket
    it tries to sell them more when they're about to pay, that's pushy
    the basket page should only have what they picked
    why is there stuff in the cart that i didn't put there
    my dad thought he'd ordered the things below
    no extras at the checkout
    people get confused by the other products in the bag
    leave them alone once they're in the cart
    remove recommended from cart
    those complete the look things in the basket, off
    the cart should be simple, what they take and the total
    take the advertising out of the basket
    cart is showing other items also, not good
    no upselling
    nothing else in the bag than what they chose
    the cart suggests weird stuff
    no suggestions in the cart
    suggestions off in the basket
    the cart shows strange products
    take the extra products out of the basket page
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
    no more recommendations in the cart please
    disable cart upsells
    hide recommended products in the cart
    turn off product suggestions on the cart page
    don't show them more stuff when they want to pay
    they wanna pay, don't bug them
    at the cart there stand things i never asked for
    in cart other products are coming, remove
    it's rude to push more on people who are paying
    ditch the extra stuff in the cart
    turn off cross selling in the cart
    there shouldn't be other products in the cart
    the cart page shows other products, i don't like that
    the cart should only contain what was chosen
    please remove the recommendations from the cart
    why does the cart page show other products
    dont show them more stuff when they wanna pay
    cart page shows other products, i dont like that
    the cart keeps recommending coffee, we are a tea shop
    the cart keeps recommending coffee and we're a tea shop
    there are random products in my customer's cart
    they think they have to pay for the things below
    the cart is for what they chose, full stop
    stop selling other things in the cart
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
    change the empty cart text
    a custom message for the empty cart
    what does it say when the cart is empty, can we make it more fun
    nicer text when there's nothing in the cart
    a friendly message for an empty basket
    the empty cart could make them smile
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
    call the cart {text}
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
    basket not cart
    bag instead of cart
    say basket
    another word for cart
    cart should be called basket
    it's a basket, not a cart
    say basket, we're british
    here it's a shopping bag
    in my language it's called {text}
    cart reminds me of a supermarket
    i'd call it {text} and not cart
    the word cart is ugly
    it should say my bag
    it says cart, we say winkelmand
    in my country nobody knows the word cart
    cart should be jhola
    call it a stash
    shopping cart is so american, dear
    call it {text} everywhere instead of cart
    use the word {text} for the cart
    replace the word cart with {text}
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
  `,
  'The checkout button should stand out': `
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
    they can't find where to pay
    the last step isn't clear, that button needs to be louder
    proceed to payment is hardly visible
    people don't see where to pay
    the button to pay should stand out
    where do they pay? they can't see it
    i get calls from people who don't know how to pay
    the way to pay is hidden
    paying should be the easiest thing
    you have to search for the button to pay
    go to checkout must be clearer
    a louder button at the end of the order
    it's too easy to miss where you pay
    checkout is not prominent
    more visible checkout button
    make the checkout button more prominent
    the checkout cta isn't clear
    improve the checkout button
    they click and click and don't find where to pay the bill
    place order should be clearly seen
    where do i pay, says everybody
    make it dead easy to see where to pay
    the way to the till is hard to find, love
    payment button not visible to customers
    the checkout button needs to pop
    the payment button ought to be more visible
    people don't find where to pay
    checkout button needs to pop
    the pay button is so hidden my mum gave up
    nobody sees the checkout
    the pay button is so hidden that my mum gave up
    people fill their cart and leave because they don't find the next button
    how do they get from the cart to paying
    where's the till, they ask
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
    the login page is boring
    make the sign in page beautiful
    a nicer login
    my products behind the login
    the first page where they log in is so empty
    where they type their email it's just white
    the log in screen needs some wow
    can our bags float past behind the login
    the page for registering is so naked
    show off our stuff where people sign in
    login screen is very plain, do something
    i want the entrance to be as beautiful as our shop door
    a moving background with my dresses when they log in
    jazz up the sign in
    the account creation page scares people, make it inviting
    products gliding by behind the login
    the login looks like a bank
    login page is boring
    sign in page looks bad
    nicer login page
    the login needs a makeover
    the login looks like a government website
    nobody wants to log in there, it's so cold
    can the login have pictures
    make sign up more fun
    the page with email and password needs love
    put my bags on the login page
    a prettier place to log in
    the register page is plain white
    first thing new people see is a dull form
    improve the login screen
    make the login screen prettier
    redesign the sign up page
    the login page needs a better design
    background images on the login page
    the page where you put your email is so sad
    login page should look rich
    the page to log in is nothing, make something of it
    spice up the login bro
    the sign in looks like a tax form
    where you give your number is only white
    our login screen is ugly
    make the login page cute
    the login page ought to be more appealing
    the login screen looks like a government website
    can you make the login screen prettier
    that page where you put your email is so sad
    make login page cute
    sign-in page looks dead
    the sign in screen doesn't look like us at all
    where they log in there's no trace of our style
    the login should feel like our shop
    can you do something with the login page
  `,
  'Make the heading on the sign-in screen larger': `
    the welcome on the login is in tiny letters
    bigger hello where they sign in
    the words at the top of the login should be large
    the greeting on the sign in page gets lost
    a large title on the log in screen
  `,
  'Let the sign-in screen say {text}': `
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
    the grey boxes while it loads are ugly
    while the pictures load there are cold grey blocks
    before the products come you see grey rectangles, make them nicer
    the loading bars look like a broken page
    those blinking grey shapes at the start
    a softer colour while things load
    placeholder boxes in a warm tone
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
      can customers zoom in on the product photos
      image zoom on the product page
      enable zoom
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
      customers want to see the zari work close
      it would help if people could enlarge the picture of the label to read the ingredients
      zoom on product photos
      can they zoom in
      tap on a photo to enlarge it, is that possible
      they want to look at the wood more closely
      how does one zoom into the picture
    `,
    reply: {
      text: 'Yes, with the pictures in a grid: a tap then shows one over the whole screen, and two fingers come closer.',
      options: ['Product pictures in a grid', 'Let the pictures on the product page fill the whole width'],
    },
  },
  'Can a product have a video?': {
    ways: `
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
    `,
    reply: {
      text: 'Near a window, on a plain ground, and all of them square: so they look alike side by side. About 1200 pixels are plenty. I can cut out what stands behind your products.',
      options: ['Remove the background from my product photos', 'Square product pictures'],
    },
  },
  'Who chooses what goes with a product?': {
    ways: `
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
}
