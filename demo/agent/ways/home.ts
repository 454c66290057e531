/*
 * Maps what a shop owner may type about the home page to a wish or a question, the key, with one
 * sample phrasing per line below it. Braces such as {part}, {occasion} or {number} mark a spot in
 * a phrasing or key where the words vary. An entry that is a bare string carries phrasings only;
 * one with ways and reply brings its own answer, which is a fixed object, the result of byWords,
 * or a function that is given the words and hands them to photoFor. Many reply options repeat a
 * key of this table word for word, so rewording a key leaves the old words standing in those
 * options.
 */
import type { Reply } from '../wishes/wish'
import { byWords, type Ways } from './ways'

/** "A photo of the sea at the top" is to show the sea. */
const SUBJECT =
  /\b(?:photo|foto|picture|image|pic|shot)s? (?:of|with) (?:an? |the |some |my |our )?(\p{L}+(?: (?!(?:at|for|in|on|to|from|by|as|behind|right|please|and|that|i|you|we)\b)\p{L}+)?)/iu

/** Offers the wishes with what the photo is to show in place of their star. */
function photoFor(words: string, wishes: readonly string[]): Reply {
  // The pattern skips one article or "my", "our", "some", then takes one word and a second unless
  // that is a word like "at", "on" or "please". So "a photo of the sea at the top" gives "sea", "a
  // picture of coffee beans" gives "coffee beans", and "an old barn door" would stop at "old
  // barn". Without a match, as in "find me a picture", subject is undefined and coffee and linen
  // stand in, which doubles the options. A match holds at least one letter, so it is never empty,
  // and it holds only letters and a space, so replace meets no special "$" in it.
  const subject = SUBJECT.exec(words)?.[1]?.toLowerCase()
  return {
    text: subject
      ? 'I look for free photos, which a shop may use. Like this?'
      : 'I look for free photos, which a shop may use. What should it show?',
    options: (subject ? [subject] : ['coffee', 'linen']).flatMap((one) => wishes.map((wish) => wish.replace('*', one))),
  }
}

/** The home page: which sections it has, what they show and where they stand. */
export const homeWays: Ways = {
  'Hide the banner': `
    the banner has to go
    delete all banners
    the banner must go
    no picture at the top
    start right with the products
    i don't want a slideshow
    the first picture is useless
    why does everything start with a picture, i sell screws
    the hero is a waste of space
    i want products right away and not a poster
    the top image is from last year, just take it off
    can the front page begin without a photo
    people scroll past the first picture anyway
    skip the big image
    the first image is embarrassing, off with it
    no poster at the beginning please
    the first image isn't doing anything
    begin with the shoes and not with a picture
    get rid of that hero thing
    the opening photo can go
    let the home page start with products
    remove the hero section
    take the banner off the homepage
    disable the hero
    kill the big pic
    lose the big photo
    the giant picture on top can go
    that great big photo at the start, take it out
    we don't want a big image first
    the image at the top has to go
    lose the huge photo when you open the app
    i'd rather start with products than with a picture
    nobody opens a tea app to see a mountain
    the first picture gives nothing
    away with the picture at the start
    that rotating thing at the beginning has to go
    the poster on top does nothing for us
    without the big picture
    can we start without the giant picture
    the picture on top is old, away with it
    delete the slideshow from the homepage
    ditch that massive image
    the big foto above must go away
    first big image not required
    no big picture please, straight to the wool
    scrap the top photo
    please remove the large image
    the big picture can go
    no picture on top
    take the top picture out
    start with the products
    without the slideshow
  `,
  'Hide the dots below the banner': `
    no dots please
    take the little points away
  `,
  'Let the banner change by itself': `
    let the banner slide by itself
    the pictures at the top should change by themselves
    can the top picture change by itself
    auto rotating banners
    banners should rotate
    make the slideshow run by itself
    the big pictures should move on by themselves
    the banner should move on by itself
    add some movement
    the banner should move
    make the banner move
    make the pictures change
    maybe some movement
    a bit of movement
    some movement please
  `,
  'Stop the banner from changing': `
    turn off the moving pictures
    the pictures should not move
    stop the banner from moving
    can you stop the banner
    stop the pictures at the top from changing
    the banner should stay on one picture
    the slideshow should stand still
    don't let the banner move
    the banner must not change by itself
  `,
  'Let the banner change more slowly': `
    the pictures on top go too fast
    the picture changes too fast
    the slideshow is too fast
    the banner changes too quickly, people can't read it
    slower slideshow
    slow down the banner
    slow down the slideshow
    the banner moves too quickly
    the banner is too fast
    change the pictures slower
    make the banner slower
    the banner should stay longer
    give people more time to look at each banner
  `,
  'Let the banner change faster': `
    the banner should change more often
    the slideshow is too slow
    the pictures on top take too long to change
    faster slideshow
    make the banner faster
    speed up the banner
  `,
  'Make the home banner bigger': `
    the first picture is too small
    a huge photo at the beginning
    the banner should be taller
    more of the big picture
    give the first image the whole screen, i want drama
    you hardly see our bakery in the top picture
    let the banner fill the phone
    more space for the photo people see first
    the top poster is squashed
    make the start picture impressive and large
    the banner looks like a thin ribbon
    bigger banner
    the main photo should fill the screen like in vogue
    let the first picture take my breath away
    more height for the photo of our hotel
    a big entrance
    that picture deserves the whole phone
    top image too low
    you only see a slice of the beach
    the poster at the start is thin as a plaster
    enlarge the opening picture
    grander start
    taller hero section
    full height banner
    the wave picture should go full on epic size
    first image should cover the full screen
    the main photo wants to be grander
    the foto above may be much higher
    don't cut the top photo so flat
    big banner pls like really big
    the first picture should impress people
    the opening shot needs more height
    the main image could be twice as tall
    a full screen photo when it opens
    increase the banner height
    the big picture can be even bigger
    make the top pic epic
    blow up the photo at the top
    the big picture shouldn't be so low
    why is the first photo so small
    the hero image isn't big enough
    let that photo at the top breathe, make it taller
    the entrance picture is too modest
    i paid for that photo of our shop, so show it in full size
    the top picture should fill more
    banner bigger please
    a taller top picture
    more banner
    make the banner full screen
    full screen banner
    make the picture at the top bigger
  `,
  'Make the banner smaller': `
    the banner is too high
    the banner is too high, i want people to see the categories
    the first picture takes the whole screen
    i have to scroll forever before i see a product
    the products start too far down
    you see nothing but a photo until you scroll
    that poster up there eats the whole phone
    half the height would be enough for the top image
    it takes two swipes to get past the first photo
    my products are hidden under that huge picture
    the opening image is a monster
    main photo less tall
    banner is eating the screen
    smaller banner
    people don't see the products because of the picture on top
    the top photo is too big
    move on faster to the products, that picture is a barrier
    it's only a photo of the shop, it needn't be so big
    the first thing is a wall of a picture
    the hero leaves no room for anything
    decrease the banner height
    shorter hero section
    the foto above is much too high
    i only see a picture, no plants
    half the screen is a picture of a cow
    too much banner, not enough products
    less banner more products
    i want people to see bread immediately not a photo of my oven
    before the yarn comes there is this enormous picture, it's lovely but too much
    cut down the hero
    all you see at first is a photo
    you open the app and see one photo and that's it
    the picture at the start can be half as tall
    the hero is way oversized
    the first photo should be a strip, not a wall
    slim down the picture at the beginning
    you have to scroll before you can buy anything because of that picture
    can the slider be lower in height
    the banner takes too much space
    first image is covering everything, make small
    top pic is hogging the screen
    shrink the big pic
    the banner is taller than needed
    the top image doesn't need that much height
    please reduce the main image
    the photo at the top is nice but you can't see any tea
    the banner is huge
    you have to scroll past the picture
    smaller top picture
    the picture at the top takes the whole screen
    less banner, more products
  `,
  'Add a countdown': `
    put a clock
    put a clock there
    people should hurry
    something that counts down
    show how long the offer lasts
    time is running out, show that
    a ticking clock
    how many days until the launch
    launching the serum thursday at nine, i need a countdown
    create some urgency
    days until diwali
    we open the new shop on the first, let people see the days go by
    tick tick tick, you know, like on tv
    a clock that runs backwards
    show the hours that are left of the deal
    make them feel the pressure
    i need fomo
    numbers running down to zero
    how many sleeps till christmas
    offer valid for 48 hours, show that
    countdown
    i want a timer
    clock for the sale
    last chance until sunday, make that visible
    the christmas market starts on friday, build tension
    show time left
    flash sale timer
    offer closes sunday, people should see time going
    build some hype for friday's drop
    there should be a clock for the offer
    countdown till my birthday sale
    new board drops saturday 9am, hype it up with some numbers
    the advent sale starts on the first, count the days
    show when the sale stops
    remaining time for the discount
    let them see how long they still have
    deadline clock
    the market begins in 5 days, count that
    put up something that counts
    i'm closing down at the end of the month, let them see the days
    can we have a countdown to the opening on march 3rd
    count off the days to the sale
    only until saturday, show it with a clock
    people always wait too long, show them the time is short
    make it clear that the offer ends soon
    put a countdown on the home page
    a countdown for the sale
    show how long the sale lasts
    count down the days
    the drop is on friday, i need a timer for that
    countdown to the drop
    i need a timer
    a clock that counts down to the sale
    show people that time is running out
    only 3 days left, show that
    make people hurry
    add a timer
    timer please
    countdown please
    a countdown to our birthday
    a countdown to black friday
    count down to our opening
    something with a clock
    a ticking clock for the offer
    show a countdown
    i want a countdown
    we need a timer
    can we have a countdown
    add a countdown for my summer sale
    a countdown for my sale
  `,
  'Remove the countdown': `
    i don't want to rush anybody
    stop the clock
    the time has run out
    it says zero days
    the ticking makes people nervous
    take away the thing that counts
    the clock stands at zero
    offer finished, timer should not come
    the sale ended yesterday and it still counts
    i feel rushed by those numbers
    the running numbers stress my customers
    it counts to a day that's long gone
    the timer is fake pressure, i don't like that
    that stopwatch at the top is awful
    numbers jumping every second, off please
    the days hours minutes thing can go
    timer off
    the sale is finished, take that clock down
    the deal is through, the numbers can go
    it's stressing people out, that counter
    the seconds running away look cheap
    the timer is done
    i don't want a ticking clock in a yoga shop
    the countdown can go now
    we don't need the countdown any more
    the holi offer is over but the clock is still running
    the sale's done, bin the clock
    that clock makes me all flustered, dear
    no more countdown please
    why is there still a countdown
    the sale isn't running any more but the timer is
    the clock is embarrassing, the sale was last month
    the sale is over, take the clock away
    the countdown is over
    get the ticking off my page
    the launch is done so the clock isn't needed
    kill the clock
    no more counting
    christmas is over and the clock still shows christmas
    get rid of the counter
    disable the timer
    the clock can go away, the market is over
    nobody is in a hurry here, no clock please
    that old countdown is still there
    the timer can go
    countdown is over
    the timer is at zero
  `,
  'When is {occasion}?': `
    on which day is {occasion} this year
    when is {occasion}
    when is {occasion} this year
    what date is {occasion}
    which day is {occasion}
    on what day does {occasion} fall
    when does {occasion} start
  `,
  'Count down to a date that I name': `
    let the clock run until sunday night
    the timer ends too early
    make it end at midnight
    we extended the offer until tuesday
    the clock should stop on the 24th
    i want it to run to new year's eve
    the timer says 2 days but it's 5
    make the timer longer
    sale starts at noon and not at midnight, fix the clock
    the launch was postponed by a week
    set it to 31 march
    ends saturday evening when we close
    give it three more days
    the time is off by an hour
    how do i tell it when the sale is over
    put the right hour in the timer
    the clock is wrong
    move the end of the sale to monday
    shorter, the sale ends tonight
    change the countdown end date
    update the timer
    set a new deadline for the countdown
    the countdown should go till 8pm
    the countdown ends on the wrong day
    offer extended up to monday, change the clock
    date is wrong in timer
    push the timer back a day
    the clock is wrong, it ends sunday not saturday
    set the timer to next friday
    the sale got extended, the clock needs changing
    another day for the clock
    the countdown should end on friday
    wrong date on the timer
    change when it ends
    set the countdown to the opening day
    extend the countdown
    not friday, sunday
    i want the clock to stop when we close at six
    new date for the timer
    the party is on the 14th, set the clock
    one more week on the clock
    edit the countdown
    the timer has the wrong day
    countdown until the opening
    the sale ends on sunday, show that
    count the days until the market
    the countdown is wrong, it should be midnight
    the countdown shows the wrong time
    the countdown should end later
    change the end of the countdown
  `,
  'Let the countdown say something else': `
    change the text above the countdown
    the words of the countdown are wrong
    another title for the countdown
  `,
  'Let the countdown say {text}': `
    above the clock it should say {text}
    write {text} over the timer
    the words next to the timer should be {text}
    it says sale ends in, i want {text}
    another title for the timer
    the text above the ticking numbers is wrong
    call the countdown {text}
  `,
  'Add a section with my bestsellers': `
    who buys the most
    show what sells best
    our most popular things on the first page
    bestsellers on the home page
    the favourites of our customers
    top ten
    show people what others buy
    a row with our hits
    people should see the popular ones first
    the sourdough outsells everything, so that kind of thing up front
    what flies off the shelf should be on the start page
    put the evergreens on the first screen
    customers ask what's good here, so show that
    our classics
    hot right now
    things that sell like hot cakes
    our number ones
    hits of the house
    most sold
    things that people love, right at the front
    what should a new customer buy? show that
    everybody buys the blue mug, so let people see it
    the ones we sell most
    winners first
    add a bestseller section
    fast selling items in front
    the crowd favourites at the start
    what customers love most should be visible when they open the app
    my top ten nail polishes on the first page
    the cinnamon buns are what everyone wants, hits like that should be on the first page
    everyone asks for the sheep mittens, can the things everyone asks for be together
    the things that are always gone first
    what our regulars order most
    new people don't know what to try, show them the hits
    the stuff everybody comes for
    our top sellers need a spot
    all time favourites
    show trending products
    what do people usually take, show that
    show what's popular
    the products that sell themselves
    the ones that always sell out, show em first
    our most successful products should be visible immediately
    earl grey sells like mad, show what sells
    newcomers should see what everybody likes
    i want my popular products first
    a section with our favourites
    popular items
    most popular on top
    show my best products
    what people buy most
    add a row with our most loved products
    our top products on the home page
    put the popular ones first
    a section with bestsellers please
    what everybody buys should be first
    i want to show my top sellers
    our bestseller should be on top
    show the most popular products
    what people love most
    the things we sell most on the front
    best products first
    show off our best products
    a top ten
    bestsellers please
    a bestseller section
    top sellers at the top
    what people like most should be on top
    add my best selling coffees
    add our best selling lamps
  `,
  'Show my newest products in a row to swipe': `
    can the products scroll to the side
    the home page should start with my new products
    new things first
    what came in this week
    our new season is here, show it
    just in
    we get a delivery every thursday and nobody sees it
    regulars want to know what's different since last time
    the autumn pieces came, put them where people look
    what's new
    put the fresh stuff on top
    recently added items
    this month's new books
    the newest ones are buried somewhere
    novelties
    every week something new, there must be a place for it
    where can people see what's new
    new products
    new arrivals
    latest products
    every friday new plants come in
    i've added ten new mugs and nobody notices
    hot off the press
    brand new rings on the first page
    since monday we have new shoes, show them
    just got new boards in, show em off
    the new wool came in yesterday, people should see it
    display the latest bikes on the home page
    the new things aren't visible
    newly added items should be featured on the home page
    please feature our latest additions
    fresh plants on wednesday, i want that people see them directly
    spring teas are in
    i want them to see what's fresh as soon as they open it
    a row for the new ones
    fresh from the studio
    just landed
    my new pots should be seen
    a strip with new stuff
    newly arrived sarees to be shown
    a section with the new collection at the top of the home page
    the spring collection is here
    new in section on the homepage
    new stock every friday, separate line for it
    new plants have to stand in front
    people don't notice when we have something new
    i want a section with new arrivals
    add a section with new products
    show what's new
    newest first
    put the new collection at the top
    a new in section
    show the latest stuff
    i'd like the new products on the home page
    what just came in should be on top
    we got new stock, show it
    our new arrivals on the first page
    put the newest things first
    add a row with the new ones
    show new arrivals
    a section for what is new
    the latest products should be seen first
    put the new releases on the front
    what's new should be on the front
    new stuff on top
    show the new collection first
    people should see what's new
    fresh stock on the home page
    show new in
    the spring collection is here, show it
    add new arrivals
    a row with new things
    the new things are hard to find
    new arrivals please
    new products at the top
    a section called new in
    just in section
    a section where people see our new mugs
    a part for the new things
    the new candles should be seen
    people always ask what's new
    new things every week, show them
    show the latest arrivals
    add new products
  `,
  'Introduce my newest product': `
    show off the new lamp
    the new thing should be the star
    one product in large on the home page
    present my new cheese
    feature the new ring
    a grand entrance for the new perfume
    our new electric bike deserves a stage
    put a spotlight on the latest necklace
    star of the month
    tell people about my latest painting
    there's a new board and i want everybody to see it
    something special for our newest one
    the newest bag deserves more than a spot in a row
    new product with a big picture
    highlight my new candle
    our new beer needs a big entrance
    make a fuss about the new sofa
    i'm launching a candle and it should be the star
    show the new book large
    the newest painting should hit people in the eye
    a stage for the latest one
    featured product section
    spotlight section for one product
    put our newest release in the spotlight
    we've launched something and it needs attention
    a big picture of my latest product with a few words
    we just released our first vegan cheese, make it the star of the home page
    our new matcha needs its own moment
    put the new armchair front and centre
    a proper welcome for the new product
    present our latest chair in style
    one big spot for our newest tea
    i made a new cheese and i'm proud of it
    hero product
    launch the new serum with a big picture
    announce the new lamp with a photo
    show one new product big
    big picture of the newest thing
    a big photo of the latest jacket with its name
    one thing in the spotlight
    highlight one product on the homepage
    make the new cheese the star of the home page
    let everybody see my brand new lamp
    i want everybody to hear about the new blend
    show off our new lamp
    present the new product
    make people notice our new product
    our new cake needs attention
    i need a banner with our new candle
    a big picture of our new product
    add a featured product
    show one product big
    product of the week
    product of the month
    product of the day
    add a product of the week
    a featured product
    feature a product
    feature one product
    add a section for one product
    i have a new collection
    i have something new, how do i show it
    i have a new product, where do i show it
  `,
  'Can I have a gift guide?': {
    ways: `
      add a gift guide
      add a {occasion} gift guide
      a gift guide for {occasion}
      can you make a gift guide
      gift ideas for {occasion}
      show gift ideas
      a section with gift ideas
      help people find a gift
      gift guide please
      a guide for presents
      present ideas for {occasion}
      a page with gifts for {occasion}
    `,
    reply: {
      text: 'Yes: as rows by price, so that everybody finds a gift for their budget, or as a few products that I pick.',
      options: ['Let shoppers browse my products by price', 'Pick four products for my home page'],
    },
  },
  'Add a row of products from one category': `
    people can't find the teas
    nobody finds our socks
    my customers don't find the candles
    i'd like a section for candles because it's winter
    add a new section with lamps under the {part}
    a row of vases below the {part}
    feature the morning mug
    more coffee on the home page please
    add a section with our best selling coffees
    a row with our best selling candles
    more candles on the first page
    i'd love it if the first thing people saw was our cushions
    add a section called {text}
    make a row with all lamps under the {part}
    add a new section above the {part} with our best candles
    i want to see my cushions first when the app opens
    people should see the candles first when they open the app
    promote the house blend this week
    could the home page begin with candles
    start the home page with our teas
    highlight the oak table on the home page
    i'd love a {text} section
    a {text} section on the home page
    add a {text} section
    make a section with our awards
    a section for job offers
    show our teas right after the {part}
    show our coffees before the {part}
    put the gifts section right under the {part}
    add a section for new lamps under the {part}
    a row with only the candles
    a part just for kids
    a section for gift cards
    the toys for babies together
    a place for winter things
    highlight the garden tools
    the vegan things together in one line
    i want to show only the dog food there
    the boards and the wetsuits each in their own row
    put sunglasses on the front, it's summer
    can the christmas things have their own place on the home screen
    show my tea selection separately
    all garden things in one strip
    separate section for silver
    a row for the rings
    a corner for the dog things on the first page
    the kids' clothes should be on the front as well
    a block with only earrings
    bags on the home page
    garden furniture deserves its own line
    show a collection on the homepage
    mens kurta also we are having, one line for that
    can fins have their own bit
    put the wax somewhere people see it
    chuck all the leashes in one row
    the pots apart from the plants
    why aren't the lamps on the first page
    the wedding cakes should have a section of their own
    we do wedding stuff too, that needs its own bit on the front
    a shelf with only green teas on the start page
    the accessories get lost, give them a line
    the chairs should have their own strip
    something for the wedding collection
    make a spot for it on the first page
    baby stuff should have its own corner
    can't find the cakes, give them a row
    i want a party section
    make a corner for school supplies
    the fins are hidden, put them on the front page
    i want the cheese to have a shelf there
    collection row
    silk sarees in one separate line
    a little corner for patterns, dear
    show only gel polish in one row
    add a section for gifts
    a section with plants
    put a section with cushions on the home page
    i'd like a row with dog treats
    section for books please
    make a section just for teapots
    can we have a part for kids clothes
    i want a section with lamps
    show my soaps on the home page
    a row with wine
    put candles on the first page
    can you add a section with earrings
    i want to show our cheese boards
    show the mugs on the home page
    add a row for scarves
    a section about our honey
    children's books need their own spot
    put the eggs and the milk on the front page
    can the wines have their own place
    a special place for the cards
    the bread needs a section
    show only the rings there
    show the sneakers on the home page
    make room for the plants
    i want a vegan section
    a section for kids
    women and men separately
    give the socks a place on the front
    add a gifts section
    a place for things under 20
    a section for {text}
    i need a section for soaps
    a row of mugs
    the teas should have their own row
    only show scarves there
    show my three massages
    make a category for gifts on the home page
    kids wear should come after ladies
    can you add a part with gift ideas
    a place for gift ideas
    i want to show gifts under 30
    the knitting things need a place
    put our winter things in one place
    only the earrings in one row
    show cactuses and succulents together
    the big plants and the small plants separately
    all teapots together
    everything made of wood in one place
    boys and girls should be separate
    i want people to find the gift boxes easily
    put kettles on the home page
    put our candles on the home page
    show soaps on the first page
    add a collection
    show a collection
    show one category
    show products from a category
    a section with products from one category
    add a section for beans
    add a section with beans
    i want to show my coffees on the first page
    add a ceramics section
    add a cushions section
    add a lamps section
    put a lamps section on the home page
    add gift boxes
    show the grinders
    show my lamps
    show my candles
    show the mugs
    show our teas
    add a second row of products
    add another row of products
    add a row of products
    add a row under the banner
    add a row
    tea first
    put the machines first
  `,
  'Put one product before the others': `
    move kettles to the front of the categories
    i would like that people see the new beans first when they open
    people should see the tea first when they open the app
    put the sock yarn first
    the birthday cakes should be in the first row
    chuck the wetsuits down the bottom
    put the cactuses lower, nobody wants them now
    the candles first, then the soap
    my best shoes should be on top
    i want the new jackets before the old ones
    move the teapot up
    the mugs are too far down
    put the expensive rings at the top
    show the cheese before the wine
    push the red wine this week
    the sourdough is what everybody wants, it must be the first thing
    kids' books above the others
    let the tulips go to the front
    the ugly lamp shouldn't be the first thing you see
    winter boots up, sandals down
    new saddles should be seen before the brushes
    pin the gift box
    the best cheese is hidden at the very end
    that dress should catch the eye at once
    the lady who makes the rings wants hers at the front
    put my new honey where people see it at once
    the cheap socks come first and the nice ones last, turn that round
    i want the christmas cookies above everything else now
    the thing i want to get rid of should be on top
    why is the dog food before the cat food
    first the wedding rings, then the rest
    i want that the reserva is the first what they see
    the new booker winner ought to be in the window, so to speak
    the goat cheese must be the first, it is our pride
    the new issue drops wednesday, has to sit on top
    the star product is buried
    i want people to find the candles quickly
    i want to feature the blue teapot
    show the red bike at the top
    the mugs should come first
    my coffee beans first
    put the cheese boards first because that's what sells
    highlight the winter coat
    i want people to see the gift box first
    the bread should be at the top
    first the cakes, then the cookies
    push the wool socks
    the kids stuff first
    put the sale things first
    can the rings come before the bracelets
    make people notice the new lamp
    show the candles before the soap
    put our meat packages at the top
    vinyl on top, cds below
    show the red wines first then white
    the flowers first, the vases later
    please put the spices first
    the boots should be at the top now
    i want to push the old stock
    promote the cheese
    first thing people see should be the rings
    our honey should be on top
    make the candles the first thing
    show the tulips before everything else
    the cake of the week at the top
    gift vouchers are our bestseller, can they be first
    boards first
    my bestseller is the monstera, it should be seen first
    the blue one should be at the top
    can you put the gift box where people see it
    ceramics first
    cushions first
    mugs first
    teapots first
    the lamps first
    our flowers should be more in the foreground
    we want our flowers more in the foreground
    people should see the roses first
    the roses first
    show the roses first
    the bread should be seen first
  `,
  'Show all my products in a grid': `
    add more products to the home page
    i want more products on the home page
    all products on the first page
    i want a grid of all products with prices
    show my products in a grid not a row
    a product grid on the home page
    people should see everything at once
    i want the whole shop on the home page
    put all things there
    the full range
    just dump the whole catalogue there
    i only have 20 things, show them all
    no need for categories, put every item on the start page
    the complete assortment at the bottom
    let them browse all
    the full menu of the bakery
    why does it show only eight things, i have sixty
    list the lot
    half the range isn't on the front page
    they should be able to scroll through everything
    every single candle please
    show more products on the start screen
    all products
    show everything
    put every soap there
    nothing should be hidden, everything on the front
    one page with all my stuff
    the entire range please
    people should be able to see the whole shop
    a grid with the whole catalog on the homepage
    show the whole lot mate
    all the plants on the front
    whole range on the front page
    i have just 11 blankets, put them all there
    i want every product to show up on the home page
    just list every tea i have on the first page
    everything on one page please
    everything i sell on one page
    more products
    whole catalogue
    i only have fifteen products, so show them all
    the lot on one page
    show the complete collection on the start page
    all of them
    all items should be seen by scrolling
    everything i've knitted on one page
    why aren't all my products there
    i only have 15 products so show them all on the first page
    no hiding, all products at once
    show everything i sell
    all products please
    people should be able to see everything
    why can't i see all products
    show more products on the home page
    show 10 products on the home page
    i want more products on the first page
    add a grid of products
    add a product grid
    a grid of products
    a products grid
    add my products
    show my products
    add products to the home page
    a section with all my products
    more products on the page
    show more
  `,
  'Keep the product grid to four rows': `
    the list of products on the home page never ends
    not every single product on the home page, a few rows are enough
    the grid on the first page is endless
    only show part of the products on the front
    fewer products on the first page
    less products on home
    the start page shows too many products
    shorten the product list on the home page
    limit the products on the home page
    i don't want to scroll through two hundred mugs on the front page
    show less products
    less products
    fewer products
  `,
  'Show all products in two columns': `
    two columns of products on the home page
    i want two columns of products on the home
    the big list at the end of the home page two by two
    all products next to each other in pairs on home
    the grid with everything in two columns
    the full range two abreast
  `,
  'Pick four products for my home page': `
    choose some products for the front page
    i want to choose what is on the home page
    put my favourite products there
    a few nice things at the beginning
    only some products on the first page
    i'd like to handpick what's shown
    put the teapot, the mug and the bowl on the start page
    my personal picks
    curated by me
    select a few nice pieces for the front
    i want to decide which products people see first
    a small selection at the start
    staff favourites on the home screen
    choose some things and put them there for me
    four nice things on the opening page
    editor's choice
    a handful of products, not the whole catalogue
    these three should be on the home page
    featured products
    choose which products are featured
    select products for the homepage
    featured products section
    handpicked products section
    i want to select the products on the homepage myself
    show only four products
    only a few products on the home page
    choose a few products for me
    put some products on the front
    a small selection on the home page
  `,
  'Pick {number} products for my home page': `
    i want to show my {number} best products
    show {number} products i choose
    only {number} products on the home page
    show {number} products
    show {number} products on the home page
    i want to show {number} products on the home page
    pick {number} products
    choose {number} products for me
    show only {number} products
    only {number} products please
  `,
  'Let shoppers browse my products by price': `
    find something for a budget
    let them choose under 1000, under 2500
    something for every budget
    people want to see the cheap things
    filter by price
    what can i get for ten euros
    rows for cheap, medium and dear
    sorted into price groups
    small budget, big budget
    less than fifty, less than a hundred
    let them choose how much they want to spend
    affordable things in one place
    everything up to 10 euros together
    shop by budget
    price slabs like 999, 1999, 2999
    under 25 euro
    cheap gifts section
    something for people with less money
    sort the gifts into cheap and expensive
    shop by price section
    budget section
    under 1000, under 2000 section needed
    cheap stuff for grommets in one place
    something for little purses, dear
    sort by budget for students
    a section with things under 15
    students have no money, let them see what is under 10 pounds
    people often look for gifts under $25
    gifts for 10, 20, 30 euros
    some have 20 euros, some have 200, help both
    gifts under twenty euros
    sort by price option must be there
    by price
    students only have 20 euros, help them find something
    gifts for every wallet
    a section under 500 rupees
    people look for a present and have a limit
    cheap finds section
    price filter on home
    arrange it by budget
    for the small purse
    price groups on the first page
    what do i get for fifty
    can we have a shop by price thing
    price range section
    gift under 20 euro, that ask they always
    with stuff under {number}
    show products under {number}
    show things under {number}
    a section with things under {number}
    a row with gifts under {number} dollars
    add a section with cheap things
    products under {number} euros
    gifts under {number}
    things that cost less than {number}
    stuff below {number}
  `,
  'Call the price rows {text}': `
    the title above the budget rows should be {text}
    call the budget section {text}
    name the price section {text}
  `,
  'Show starting prices on the deal tiles': `
    can we show the prices in the deals
    the deals should say from 19 euros
    write from which price it starts on the deals
    starting at, that should be on the offer tiles
  `,
  'Put the deal tiles in one row': `
    the deals look messy, one row is enough
    show the deals as a row
    the tiles with the deals next to each other
    the offers in one line
    deals should be in a single row
  `,
  'Sort my products by price, the cheapest first': `
    how can shoppers put the cheapest first
    the cheap ones first
    order by price
    from cheap to expensive
    the bargains should lead
    begin with the inexpensive ones
    put the 5 euro things in front of the 500 euro things
    low to high
    price ascending
    people get a shock when they see the 900 euro chair first
    cheap to dear
    cheapest first
    the 3 euro soap before the 80 euro set
    people leave when the first thing costs 300
    the bargains first
    in order of price, beginning with the smallest
    less price items first
    the cheap plants must stand in front
    from less to more
    products should be sorted by ascending price
    begin with the cheap ones
    cheap things first please
    the cheap stuff should come first
    small prices at the top
    lowest price first
    put the low priced ones on top
    the affordable ones first
    budget items first
    show cheap things before the others
    first the cheap ones then the dear ones please love
    could you sort it so that the lowest prices come first
    cheapest to most expensive
    sort by price, going up
    start with the lowest price
    can the cheapest come first
    lowest first
    ascending price
    the low prices at the top
    put the cheapest at the beginning
    sort products by price low to high
    sort ascending by price
    default sort: price low to high
    cheapest products at the top
    cheap to costly
    sort by lowest price
  `,
  'Sort my products by price, the most expensive first': `
    the dear ones in front
    start with the luxury pieces
    high to low
    lead with what costs the most
    the pricey watches should open the list
    first the expensive stuff
    most expensive first
    the dearest at the top
    start with the expensive ones
    the 900 euro chair before the 20 euro cushion
    people should see the precious ones first
    luxury first
    in order of price, beginning with the largest
    put the priciest at the beginning
    sort descending by price
    costly to cheap
    the dear plants must stand in front
    from more to less
    sort by highest price
    the pricey ones first
    expensive things first please
    first the luxury ones
    large prices at the top
    highest price first
    put the high priced ones on top
    heavy bridal pieces first
    premium items first
    show expensive things before the others
    heavy bridal sarees first, small items later, costly to cheap
    most expensive to cheapest
    dearest to cheapest
    highest first
    expensive ones at the beginning
    descending price
    the high prices at the top
    default sort: price high to low
    products ordered from expensive to cheap
    show the expensive ones first
    the highest prices should come first
    products should be sorted by descending price
    start with the dear ones
    begin with the costly ones
    the expensive stuff should come first
    sort by price, going down
  `,
  'Show only the categories that I choose': `
    i want to show my ceramics and lamps only
    show only tea and gifts
    show fewer categories
    fewer categories on the home page
    too many categories, four are enough
    show only tea and coffee in the categories
    only candles and vases in the categories please
    the categories should only show bread and cakes
    there are categories that are empty
    too many categories
    one category should not be there
    remove gift cards from the categories
    it lists uncategorized, that must not show
    just rings and necklaces, the rest isn't important
    don't show the b-stock category
    there are twelve groups and i need four
    the collection called frontpage should not appear
    take winter out of the categories, it's june
    limit the categories
    drop the accessories category
    uncategorised is coming, remove it
    wrong collections on home
    some of the categories are only for staff
    not every department needs to be on the front
    it shows an old collection from 2022
    remove a category
    kick out uncategorized
    i don't want all the groups on the first page
    the group old stock shouldn't be seen
    leave the empty ones out
    why is staff only among the categories
    pick which groups are on the start page
    choose which collections show on the homepage
    hide some collections
    edit the category list
    there's a group called home page in between, what is that
    only silk and cotton should come, not the others
    accessories shouldn't be in the list of categories
    two of the categories are internal
    leave out the wetsuits category
    only the important categories
    the category test has to go
    which categories are shown
    kids is empty, why is it there
    hide wholesale from the list of categories
    five groups are enough on home
    some collections are nobody's business
    show rings and chains, hide the rest
    select the categories on the homepage
    unwanted categories are coming, remove
    one of those groups is only for me, take it off
    spare parts shouldn't be listed under the categories
    hide one category
    hide ceramics
    remove ceramics
    hide lighting
    remove the tea
    hide lighting from the categories
    take cushions out of the categories
    remove ceramics from the home page
  `,
  'Make the categories square': `
    can the circles be squares
    squares instead of circles
    make the circles square
    square pictures for the categories
    i don't like the round categories, make them square
    the round pictures should be square
    the category pictures should be squares
    no circles, squares please
    can the round things be square
    turn the circles into squares
    categories in squares
  `,
  'Make the categories round': `
    can the categories be with round pictures
    circles for the categories
    little circles like on instagram
    bubbles like instagram stories
    the department pictures as little balls
    round ones instead of boxes for the collections
    circles like in the other apps
    i like those round icons at the top that other shops have
    the square groups look so stiff, make them round
    could the collections be little discs
    indoor, outdoor and pots in round pictures
    categories like coins
    story style circles for the groups
    round bubble menu for the kinds of flowers
    round category pics
    category pictures round like insta
    circle categories
    can those category squares be balls
    little round pictures for the groups
    like the stories at the top of instagram
    the groups in circles please
    the squares at the top should be circles
    bubbles for the departments
    circular category icons
    circle shape for the categories
    make the cats round
    categories in round shape like other apps
    round pics for the sections of the shop, dear
    circles for the cats
    the category pictures shouldn't be square
    round pics for categories
    black, green, white tea as little round pictures
    round pictures for the categories
    the kinds of things in circles
    category photos in a circle
    round categories
    categories in circles
    a row of round photos for the kinds of tea
    make the category images circles
    round collection images
    categories should be circles
    the groups in little balls
    category pictures should be round
    categories as circles please
    show the categories as circles
    round categories please
    little circles like instagram stories
    stories like on instagram
    little round pictures at the top
    make the category pictures round
  `,
  'Show the categories as pills': `
    categories without pictures
    only the names of the categories
    small buttons for the categories
    categories as text
    the categories like tags
    just the words, no images for the groups
    little buttons with the names of the collections
    the photos of the categories are ugly, text is enough
    tiny chips to choose a category
    can the departments be words you can press
    category names in small ovals
    keep the groups compact, text only
    filter buttons with the names of the collections
    like labels you can press for rings, bracelets, chains
    categories without images
    category buttons
    category names only
    text only categories
    category chips
    categories as buttons
    show the categories as simple text buttons
  `,
  'Build a category showcase': `
    people should see what kinds of things we have
    big tiles for the categories
    an overview of what we sell
    large photos to tap for each kind
    each kind of tea with its own large picture
    people think we only sell bread, show them what else there is
    a big beautiful overview of the departments
    the collections deserve large photos
    tiles you can tap for men, women and kids
    a visual menu of everything we have
    show our worlds, living, kitchen, garden, with photos
    big doors into each collection
    a lookbook of the categories
    magazine style pictures for each group
    i want big photos that lead to the different sections of the shop
    make the departments look amazing
    what we sell at one glance, with pictures
    nicer categories
    categories with big photos
    make the categories beautiful
    big beautiful photos for the collections
    i want the groups to look like doors
    the collections are just words, give them pictures
    impressive tiles for the departments
    show living, sleeping and eating with big photos
    every group needs a stunning picture
    let the collections shine
    a feast of pictures for the groups
    collection list with large images
    add a category section with big images
    make the collection section look better
    visual category section
    beautiful pictures for the categories
    the categories as big pictures
    big category pictures
    image tiles for collections
    i want big beautiful photos for the collections
    make a lookbook
    big pictures of our categories
    a nice overview with pictures
    could the categories be pictures instead of words
    pictures instead of words for the categories
  `,
  'Show two categories as banners': `
    two banners next to each other
    is there a way to show 2 pictures next to each other
    i want 2 banners next to each other
    two photos side by side on the home page
    can i have two banners side by side
    a big picture for men and one for women next to each other
    two large pictures side by side that go to the collections
    ladies left, gents right
    half the screen for rings and half for watches
    two doors, one for dogs, one for cats
    split the screen between wine and cheese
    two posters next to each other that open a group
  `,
  'Count the products of each category': `
    how many things are in each group should stand there
    write 24 items under rings
    a little number at each collection
    show how big each category is
    people should see that we have 200 lamps
    the amount of products next to the name of the group
    number of items per department
  `,
  'Show {number} categories side by side': `
    {number} categories in a row
    {number} categories next to each other
    more categories in one line
    the categories in {number} columns
    the groups stand under each other, i want {number} beside each other
    {number} collections per line
    fit {number} departments in one row
    {number} round pictures next to each other for the groups
    put {number} of the groups next to each other
    the collections in {number} columns
    only one category per line, that takes ages, do {number}
    categories should be {number} in a row
    {number} collections per row
    category grid with {number} columns
    set the categories to {number} per row
  `,
  'Turn my categories into a row to swipe': `
    swipe through the categories
    make the categories a slider
    the categories in a carousel
    the categories take too much room, one line is enough
    categories in one line
    the groups fill the whole screen, let people slide through them
    a strip with the collections that you push sideways
    i don't want a block of categories, one line to flick through
    let the departments scroll from left to right
    collections in a slider
    horizontal categories
    make the groups slide sideways
    all the departments in one line you can swipe
    categories scroll to the side like netflix
    make the categories swipeable
    category carousel
    collections in a carousel
    horizontal scroll for the categories
    swipeable collections
    categories as a slider
    make the categories scroll sideways
    the categories could be in a horizontally scrollable row
    could the categories be placed in a horizontally scrollable row
    categories in one row
    put the categories in one row
    all categories in one row
    make categories a slider
  `,
  'Hide the social links': `
    remove instagram
    remove the instagram links
    hide the instagram links
    hide instagram
    put the instagram links away
    remove the facebook link
    delete the social media icons
    remove the social media section
    hide the follow us section
    we have no instagram
    we don't have instagram
    we have no facebook
    we are not on instagram
  `,
  'Hide the last section': `
    take the last thing on the page off
    kick out the last bit of the home page
    delete the lowest part
    the block at the bottom can go
    take out the last block
    the last section can go
    the last thing on the page isn't needed
    take the end of the page off
    hide the last part
    the part at the very end, away
    without the last block please
    remove the last section
  `,
  'Remove the second section': `
    delete the second part
    the block after the first one can go
    the second row is superfluous
    i don't need the second thing on the page
    the second block, away
    the second section can go
    remove the second part
    section number two, away
    the second thing from the top has to go
    without the second block please
  `,
  'Remove the third section': `
    the third section can go
    remove the third part
    section number three, away
    the third thing from the top has to go
    without the third block please
    the third row is superfluous
  `,
  'Remove the first section': `
    the first section can go
    remove the first part
    section number one, away
    the very first thing on the page has to go
    without the first block please
    the first row is superfluous
  `,
  'Which review shall go?': {
    ways: `
      hide the bad review
      only hide the bad one
      there's a bad review, hide it
      one review is bad, take it away
      hide one review
      remove the bad review
      remove one of the reviews
      one of the reviews has to go
      delete a review
      remove one of the reviews, the one from camille
      there's a review i don't like
      take out the second review
      can i delete the bad ones
      can i delete bad reviews
      i want to delete the bad reviews
      hide the bad reviews
      remove the bad stars
    `,
    reply: {
      text: 'Whose is it? Write “Remove the review by”, and the name.',
      completes: 'Remove the review by …',
      options: ['Hide the reviews'],
    },
  },
  'Which section shall go?': `
    i want only one row of products
    the faq has a wrong question in it
    one of the questions is wrong
    remove the picture of the living room
    we don't need two rows of products
    the row with the vases is in the wrong place
    delete the words in the middle
    how do i get rid of the grey thing in the middle
    how do i remove a section
    remove what is at the bottom
    why are there two banners
    remove the section in the middle
    the part below the products can go
    there is a part i don't need
    hide the thing under the banner
    there's something between the shoes and the reviews i never asked for
    what's that part underneath, take it off
    the paragraph in the middle, away
    the one after the categories has to go
    too many parts, throw one out
    that strip in the middle is nonsense
    remove section
    remove one section
    delete this section
    one part too many on home
    take out a section
    there's a part in the middle i don't like
    one of the parts is useless
    the stuff under the products is not needed
    can the thing in between go
    remove a section
    i want to delete a section
    how do i delete a section
    one of the sections has to go
    the strip between the others can go
    take that part off
    that block is superfluous
    i want to get rid of one of the sections
    delete a section
    delete everything except the products
    the section with the round things, can it go
    can we lose a section
    one section too many
    this part is not needed
    i don't like the third thing
    there's a part i don't need
    empty the home page
    remove all sections
    delete all sections
    remove the photo
    remove the picture
    delete the picture
    remove the story
    delete the story
  `,
  'What could go from my home page?': `
    is my home page too long
    is the start page too much
    do i have too many sections
    what should i remove
    that's a lot of stuff on there, less please
    there is so much on it
    what could go from my home page
    which section is not needed
    is it too full
    it's too much
    it's too full
    too many things on it
    it's too crowded
    make the page less crowded
    the page looks too long on my phone
    the home page is too long on a phone
    can the page be less crowded
    one of the banners is too much
    there are too many sections
    the home page is too long
    make the home page shorter
    less on the first page
    too many sections
    it's a lot of scrolling
    there is too much on the home page
    less stuff on the home page
    can the first page be shorter
    remove some things from the home page
    the front page is way too full
    shorten the home page
    shorten it
    too long
    it's endless
    delete some sections
    can you clean up the home page
    clean up the first page
    remove what nobody needs
    tidy up the home page
    there's too much going on
    some things are there twice
    i want fewer sections
    the home page is too long, cut it
    cut the home page down a bit
    i'd like less on the home page, it's so full
    the page is so long, shorten it
    what would you take out
    which one would you drop first
    is there too much on the first page
    too many things on the first page?
    what would you remove
    what would you leave out
    which ones would you remove
    what can i throw out
    there's way too much stuff on the first page
    my home page is a mess, too many things
    people have to scroll forever on the home page
    the first page looks messy
    it's a mess
    half of the home page could go
    which ones would you take away
    which one should go
    what would you take away
    what can go away
    what is too much
    there are too many rows
    the rows are too many
    people can not decide with so many rows
    too much
    it is too much
    there is too much on it
    too many things
    remove all that is not necessary
    remove everything that is not needed
    take away what nobody needs
    clean up the page
    tidy up
    make it tidier
    everything feels crammed
    everything feels crowded
    it is overloaded
    i must scroll forever
    i have to scroll for ages
    people have to scroll too much
    less stuff
    we need less on the first page
    it is shown two times
    that is there two times
    why is that there twice
    one of them is too much
    it's all a bit much
    it is all a bit much
  `,
  'Which sections can I add?': `
    the shop feels empty
    the home page feels empty
    the first page looks bare
    it needs more on it
    there should be more to see
    what else could be on the home page
    it's too empty
    it looks empty
    too empty
    there is nothing on it
    it needs more
    what else can i put on the home page
    what can be on the first page
    add something to the home page
    what sections are there
    the page is too short
    i want more on the first page
    which blocks do you have
    add a section
    what could i still put there
    the front page looks naked
    the home page is blank
    now it's empty at the top
    it looks empty on top
    add something nice
    add something nice there
    i want to fill the start page a bit
    give me a list of the building blocks
    which parts exist
    can i add more stuff to the start page
    what can go below the products
    show me all the blocks i could use
    my home is very blank
    only two things on the first page, that's thin
    is there something like a gallery or a map
    what modules do you have
    put something else on the page
    the home page is too empty
    is there anything else for the start page
    show me what's possible
    the page ends after two things
    what do you have for the home page
    ideas for more homepage sections
    what else could go there, it looks a bit lonely
    what more can be put on the home page
    what other blocks are there
    what have other shops got on their start page
    i have space left on the home page, what fits there
    what do other shops have on the first page
    after the products there's nothing, what else is possible
    what are my options for the start page
    it needs more content
    more sections
    it's a bit thin, what could i add
    give me more blocks
    list the available blocks
    what can there still be on
    what other bits can i chuck on there
    give me ideas what to put on the home page
    any other cool stuff i can add to the start page
    add a new section
    i want a new section
    what can i add
    what can i put under the banner
    what could stand below the reviews
    what can go between the banner and the categories
    i want something under the {part}
    add something under the {part}
    something under the {part}
    and what more
    what more can i add
    what else can i put there
    what other things are there
    what is missing on my page
  `,
  'How is my app designed right now?': `
    which sections are hidden
    what is hidden on my home page
    whats left on the page
    whats left
    what is left now
    what else is there
    what's left on my home page now
    what else is on the page
    what's on the page now
    list the sections of my home page
    which order are the sections in
    what is on my home page
    describe my app
    tell me what is there now
    how is the page built
    which blocks are on there at the moment
    i can't see the phone, tell me what's there
    list the parts of my home page
    what's the current setup
    give me a summary of the design
    what have i got so far
    in which order is everything on the start page
    what comes after the categories right now
    whats below the {part}
    what is under the {part}
    what stands above the {part}
    tell me about my app's design
    current design
    which parts does my start page have
    what does home look like now
    what sections are on my page
    what's on my app at the moment
    which things are on the first page now
    what is the state of things
    list what's there
    explain my page to me
    what sections do i have now
    show me the current layout
    list my current sections
    what's the structure of my homepage
    i forgot what i have on there, tell me
    remind me what's on the front, dear
    what's on there rn
    could you give me an overview of the current home page
    can you list everything on my start page
    what does a customer see on the first page
    what does my app look like
    what do i have at the moment
    read me what's on the start page
    i forgot what we did last week
    what's on the front page at the moment
    tell me what you see
    what have we built so far
    how does the start page look right now
    overview of my homepage
    what all is there on my home page
    what stands there now
    what have i got on my home screen
    what is the second section
    which sections do i have
    what do i have now
    what do i have on the home page
  `,
  'Less space between the sections': `
    headings are too far away from the products
    too much white between the parts
    move everything closer together
    it's full of nothing
    a hole between the photo and the shoes
    the parts are miles apart
    you scroll through emptiness
    so much blank paper
    the sections are too far from each other
    tighten the start page up
    everything's floating in white
    wasted space everywhere
    can you pull the blocks together
    compact home page please
    gap on the page
    so much white, it looks broken
    why is there nothing between the picture and the products
    holes in the page
    the empty bits should go
    move the parts together
    there's a big empty area
    why is there such a big gap under the header
    remove the empty space
    why is there a big nothing in the middle
    so much empty place on the page
    big gap between banner and sarees
    too much empty space on the home page
    there shouldn't be such a gap
    the parts shouldn't be so far apart on the home page
    there's a huge hole under the categories
    close that gap on the home page
    you scroll and there's just white
    there is a big gap
    the page has holes
    the gap under the banner is too big
    there's a huge white hole in the middle
    big white bar between the parts
    white gap between banner and products
    weird gap on home
    too much space between sections
    get rid of the gaps on the start page
    remove the white space between sections
    too much blank is coming
    there is an excessive amount of blank space between the sections
    the sections should be closer together
    everything is so far apart
    so much empty space
    there is a gap under the banner
    push it all closer together
    why is there so much space
    why is everything so far apart
    there is so much empty space
    so much air between everything
    i scroll forever through empty space
    too much white space
    what's with all the empty space between things
    why is there so much empty space between things
    what's all that empty space for
    everything is so far down
  `,
  'Centre the headings on the home page': `
    the titles stick to the left
    new in and bestsellers should stand in the middle
    section names centred please
    the headline over each part should be in the centre
    titles in the middle, it looks more elegant
    why are the headings on the left side
    align the titles to the center
    the words above the products, put them in the centre
    the section titles should be centered
    center the section headings
    center align section titles
    section headings in the center
    title alignment center
    center the titles of the sections
    center everything
    everything in the middle
    titles in the middle please
  `,
  'Headings on the left again': `
    everything is centered i want left
    text on the left please
    not in the middle, on the left
    the titles looked better at the side
    move the section titles back to the left
    i don't like the headings in the middle
    left align the headlines again
    the names of the parts should start at the left edge
    not centred, the headlines
    left align the section titles
    section headings on the left
    title alignment left
    can the text be left aligned
    everything on the left
    titles to the left
  `,
  'More room between the sections': `
    the home page is squeezed
    everything sticks together on the first page
    the home page needs room to breathe
    let the page breathe
    more white space
    the parts are stacked on top of each other like pancakes
    no air between the blocks on the start screen
    loosen up the first page
    the start page suffocates
    let it be airy like a gallery
    some white around everything on the start page
    more space between the sections
    more space on home
    sections too close
    home page cramped
    the blocks on the start page need distance
    the first page is stuffed
    it's all crammed together on the front
    more breathing space between the parts
    the parts of the page stick together
    not enough space on the home page
    the parts shouldn't be so close on the home page
    there is too little blank space between the sections
    the sections should be further apart
    the parts of my start page need air
    more air between the sections
    more padding on the homepage
    increase the spacing between sections
    more margin on the homepage
    add more spacing between the sections
    the home page feels cramped
    more whitespace
    more white space please
    everything sticks together
    let it breathe
    it's all squeezed together
    more air please
    everything looks squashed
    add space between the sections
    add more space between the sections
    some space between the sections
    a bit more space between things
    the sections are too close
  `,
  'Is there enough room between things?': {
    ways: `
      spacing is weird
      the spacing is off
      the spacing looks wrong
      change the spacing
      more space
      less space
      the gaps are odd
      there is too much space between things
    `,
    reply: {
      text: 'Where should there be more room, or less?',
      options: [
        'More room between the sections',
        'Less space between the sections',
        'More room between the products',
        'More room around the home page',
      ],
    },
  },
  'More room around the home page': `
    text too close to the edge
    the text touches the edge
    add some space on the sides
    more space at the edges
    everything sticks to the edge of the screen
    bigger margins left and right
    a bit of air on both sides
    everything on the front page hits the border of the phone
    the home screen touches the edges
    give the front page wider margins
    the front is jam packed right up to the edge
    home page content is sticking to side
    wider edges on the start page
    everything on home hits the frame
  `,
  'Round the corners of my banners': `
    can the banner be round
    make the banner round
    the picture at the top should have round corners
    round corners on the big picture
    soft edges for the banner
    the big photo has pointy corners
    bend the edges of the top image
    hero image with curved corners
    soften the frame of the poster
    the opening picture looks cut with scissors, round it
    smooth edges on the main image
    the slider should have rounded edges
    banner corner should be curve
    banner corners round
    round banner
    banner with round corners
    soften the corners of the big picture
    the top photo could have round edges
    the hero has sharp corners
    no pointy corners on the first picture
    round edges for the poster
    the big picture a bit softer at the corners
    rounded banner
    rounded corners on the hero image
    border radius on the banner
    the picture on top is so sharp at the corners
    banner corners should be rounded
    the big foto above with round corners
    take the sharp edge off the top picture
    hero image with rounded corners
  `,
  'A light trail around the banner': `
    fairy lights around the top picture
    something glowing around the hero
    the big photo could sparkle a bit
    a golden shimmer round the first picture
    make the frame of the poster shine
    lights running around the top image
    a bit of glitter on the banner
    bling around the big picture
    the top photo needs some magic
    some sparkle around the banner would be cute
    glowing border around the hero
    animated border on the banner
    sparkles on the banner
    lights around the banner
    make the banner glow
    christmas lights around the picture
    a glowing frame around the picture
    some glitter
    glitter please
  `,
  'Hang string lights around my products': `
    fairy lights over the things we sell
    little bulbs around the row of gifts
    christmas lights on the products
    a garland of lights above the mugs
    make the products glow like a christmas market
    lights hanging over the shelf
  `,
  'A frame around the categories': `
    a palace arch around the groups
    an ornament around the collections
    put the departments in a golden frame
    a fancy border round the categories
    filigree around the collections
    the groups of products should sit in a decorative frame
  `,
  'Show my banners from edge to edge': `
    the picture at the top should fill the width
    no white border around the banner
    the banner should go over the whole width
    there's a white frame around the top image
    the opening photo doesn't reach the sides
    stretch the hero over the full width
    let the banner touch both edges of the phone
    the main picture floats with a margin, i want it all the way
    full bleed hero
    the poster has a border left and right, lose it
    banner is not covering full width
    the photo on top should go right to the rim
    banner full width
    wide banner
    white stripes left and right of the top picture
    the first photo should touch the frame of the phone
    no gap at the sides of the banner
    the hero isn't as wide as the screen
    make the top image go all the way across
    banner wall to wall
    the picture on top has a rim
    full width hero
    remove the padding around the banner
    the top pic should go all the way to the sides
    banner should cover full width
    the foto above doesn't come to the edge
    stretch the big pic to the sides
    the banner should fill the whole width of the phone
    the banner isn't wide enough
    the top picture has a border, i want it without
    stretch the top image over the whole width
    the picture doesn't fill the screen from left to right
    a full width picture
    wider banner
    full width banner
    can the banner go full width
    make the hero image full width
    stretch the banner to the full width
    top pic should go all the way to the sides mate
    banner full screen width
  `,
  'Build a first home screen from my products': `
    build the first page for me
    start the design for me
    set everything up
    can you do the whole page
    i have nothing yet
    there's nothing on the start page, do something
    can you put together a front page from what i sell
    from zero please
    assemble a start screen out of my shop
    i just want a page with my stuff on it
    generate a home page
    make a start, then i'll say what i don't like
    a basic start page will do
    design home page for me from my items
    we're new, set the front page up
    lay out my shop for me
    make a home page
    fill the home page
    make my app
    just make the first page, i have no clue
    you do the home page, i do the coffee
    i have an empty app
    put something together for me
    make a beginning
    my start page is white, fill it with what i sell
    get me started with a page
    do it all for me
    i know nothing from computers, can you just make it for me
    make something nice from my products
    can you set up my homepage please
    build my app's first page please
    i have no home page yet, can you make one
    the home page is empty, fill it
    my app is empty
    my home page is empty
    make a first version
    i don't know how to begin, just make a start page
    do the home screen, i have no time
    design my app
    could you just set it all up for me, dear
    sort out a front page for me mate
    you know best, make the first page
    i can't do this, build it for me
    please create a home page with my products
    i just signed up, make me a home page
    where do i begin? can you make the first page
    can you set up everything automatically
    i have no time, can you do everything
  `,
  'Stop the snow': `
    it's spring, the snow must stop
    the snow is annoying
    the snow is too much
    that's too much snow
    the white dots that fall down can go
    winter's over
    the flakes distract from the cakes
    my customers in australia find the snow strange
    white bits keep falling over my photos
    make it stop snowing
    no more winter weather in the app
    the falling stuff is giving me a headache
    turn the weather off
    can the flakes melt
    snow off
    no snow
    no more snow
    remove snow
    it shouldn't snow any more
    i don't want snow
    why is it still snowing, it's may
    enough snow
    the snow covers my products
    we're in summer, no flakes
    white dots are falling, what is that, off
    disable snow
    stop the snowfall
    it's 35 degrees and it's snowing in my app
    snow is not required in india
    kill the snow
    it's summer, dude, why is it snowing
    the snow may go away
    why is there snow
    snow must go
    it's april and it's still snowing in there
    snow away
    stop it snowing
    turn the snow off
    it's thirty degrees here and it snows in the app
    let the snow melt
    the snow has to stop
    when does it stop snowing
    turn off the snow effect
    remove the snow effect
    there shouldn't be snow
    enough with the snow already
    stop the snow
    less snow
  `,
  'Remove the confetti': `
    the party is over
    no more paper bits
    the confetti is silly
    the birthday was last week, take the coloured bits down
    who's going to sweep up all that paper
    the little coloured things flying around, away
    we've finished celebrating
    it looks like a children's party with those bits
    no more paper rain
    stop throwing those coloured shreds around
    confetti off
    no confetti
    no more confetti
    confetti away
    stop the confetti
    turn off the confetti effect
    disable confetti
    remove the confetti effect
  `,
  'Take off what is there for {occasion}': `
    {occasion} is over
    {occasion} is over, remove everything
    {occasion} is over, take it all down
    {occasion} is over and it still looks like it
    {occasion} is done, clean up please
    {occasion} was last week
    we're done with {occasion}
    we had our {occasion}, now clean up
    no more {occasion}
    no {occasion} any more please
    take down everything for {occasion}
    remove all the {occasion} things
    remove the {occasion} stuff
    take the {occasion} stuff off
    the {occasion} things can go
    get rid of everything about {occasion}
    remove the {occasion} strip
    hide the {occasion} banner
    remove the {occasion} section
    take the {occasion} banner away
    the {occasion} bar can go
    delete the {occasion} countdown
    the {occasion} decoration is still there
    there is still {occasion} in the app
    it is still {occasion} in the app
  `,
  'Take off what is there for the sale': `
    the sale is over
    our sale ended yesterday
    the sale has ended, remove everything about it
    the offer is finished, it still stands there
    the sale is done, take it all down
    no more sale
    clean up after the sale
    take the sale things off
    hide the sale section
    remove the sale banner
    take the sale banner down
    the sale strip can go
    hide everything that has to do with discounts
    hide all that has to do with the sale
    remove everything about the sale
    no more discounts please
    take off all the offers
    that banner with the sale is from last year
    the banner with the sale is old
    we have no sale now
    the sale is from last year
    hide the things that are on sale
    i don't do sales
    hide everything about sales, i don't do sales
  `,
  'Remove the festive header': `
    the banner still says christmas
    make it look less like christmas
    less christmassy please
    it is january, the christmas look is a bit late
    get rid of the christmas look
    the holidays are over, take the decoration down
    less festive
    the {occasion} thing is still on
    the {occasion} look is still there
    the holidays are over, back to normal
    take the decoration off
    the festive stuff can go
    why does it still say christmas
    it's january, get santa off
    the lanterns at the top are from last month
    the party stuff up there can come down
    the top still looks like {occasion}
    undecorate the app
    back to the everyday look after the holidays
    the ghosts can go home now
    festival is finished, normal header please
    the top of the app is too festive
    festival over
    holiday stuff away
    the santa at the top can go now
    the top still has eggs and bunnies
    no more party at the top
    normal top again
    disable the holiday theme at the top
    the top is still in party mood
    ditch the santa stuff
    take the tinsel down, dear
    there shouldn't be lights at the top any more
    take off the {occasion} theme from the top
    easter bunnies on top can go home
    no more ornaments at the top
    the bunnies up there have to go
    pack away the decoration
    christmas off
    take the lamps off the top
    remove {occasion} from the top
    remove the holiday header
    take down the decorations
    diwali is gone, please clean the top
    festival theme remove from top
    the easter things can go
    get rid of the festive banner
    take the festive banner away
  `,
  'Festive {occasion} header': `
    decorate the top for {occasion}
    something for {occasion} right at the top of the app
    hang up {occasion} things above the home page
    a {occasion} greeting at the top
    dress the top bar for {occasion}
    the upper part should say it's {occasion}
    {occasion} ornaments up there
    put lanterns on top for {occasion}
    a little {occasion} decoration above everything
    the head of the app in {occasion} mood
    put some {occasion} lamps on top
    a {occasion} top
    the top of the page for {occasion}
    hang {occasion} lights at the top
    something {occasion} above the logo
    {occasion} band on top
    decorate the header, it's {occasion}
    {occasion} is next week, put something colourful on top
    it's almost {occasion}, something on top
    {occasion} design for the header
    make the top all {occasion}
    top part should be {occasion} style
    a bit of {occasion} at the top, dear
  `,
  'Add a footer with the name of my shop': `
    the page ends so suddenly
    our name at the bottom
    a nice ending for the page
    a footer
    it just stops after the last product
    sign the page with our name
    something like a goodbye at the end
    round it off at the bottom with our name
    our name in big letters when they've scrolled all the way down
    the end of the start page is abrupt
    an ending, like a signature
    close the page nicely
    a thank you at the end with our name
    put a foot on the page
    the bottom of the home page is bare
    our shop's name once more at the very end
    our name at the end
    write our name at the bottom of the page
    end the page with our name
    a nice last line with the shop's name
    finish with who we are
    at the very end it should say our name
    the last thing people see should be our name
    our brand at the foot
    put our name under everything
    add a footer
    footer with our shop name
    at the end it should say my name, like you sign a letter
    at the bottom the shop name should come
    put our company name at the end of the home page
    the page should end with our name in big letters
    something at the end of the page with our name
    something at the end of the page
    footer please
    name at the bottom
    add a footer to the homepage
    our name below at the end
    add our name at the bottom
    finish the page with our name
  `,
  'Let the banner fade in': `
    the picture should appear slowly
    things should come in softly
    a soft entrance for the picture
    the photo pops up like a jack in the box, softer please
    let the opening image come in gently
    the hero should glide in
    i'd like the first picture to appear like a curtain opening
    smooth appearance for the top image
    the poster just bangs in, make it gradual
    slowly reveal the main photo
    the top picture should dissolve in
  `,
  'Let the row of products scroll by itself': `
    the products should move by themselves
    automatic slideshow of products
    people don't know that they can swipe that row
    the strip with the mugs should wander along on its own
    auto play for the products
    a conveyor belt of sushi
    it should keep moving by itself like in a shop window
    rolling products
    self scrolling row
    the row stands still, let it run
    endless band of products
    the items should go round and round
    the row of new products should slide automatically
    automatic scrolling
    products should slide on their own
    can the shoes move on their own without swiping
    the row should turn like a carousel at the fair
    make the products walk by
    automatic row
    moving shelf
    a belt with products that runs by itself
    autoplay for the product carousel
    auto scrolling products
    enable autoplay
    make the carousel move on its own
    the row with the boards should cruise on its own
    the row must go by itself
    let the boards roll past
    it should slide without touching
    row runs on its own
    can the tea row move without people swiping
    make the carousel run automatically
    a carousel that runs alone
    the row should slide by itself
    let the shoes glide past without touching
    auto scroll for products
    auto scroll
    let it scroll by itself
    let it slide without a finger
    can the product row scroll automatically
    products should move automatically
    products should scroll by themselves
  `,
  'Draw a thin line below the {part}': `
    a line under the {part}
    a thin line below the {part}
    close off the {part} with a line
    put a line after the {part}
    draw a line beneath the {part}
    a divider after the {part}
    a separator under the {part}
    a fine stroke below the {part}
    there should be a line under the {part}
    can there be a line under the {part}
    a thin line between the {part} and the rest
  `,
  'Can there be a line between the sections?': {
    ways: `
      a line between the parts
      separate the sections with a line
      some division between the parts
      you can't see where one part ends
      a fine stroke between the blocks
      separate the groups from the products with a line
      some kind of divider
      put a rule between the parts
      split the page with thin lines
      a separator would help
      the parts run into each other, a line would do
      put lines between the parts of the page
      put a line between the sections
      separate the sections
    `,
    reply: {
      text: 'Yes, a thin one. Below which section?',
      options: ['banner', 'categories', 'products'].map((name) => `Draw a thin line below the ${name}`),
    },
  },
  'Show the second picture of the banner first': `
    swap the first two banners
    swap the first two pictures
    switch the first and the second banner
    put the second banner first
    the second slide should come first
    change the order of the banners
    show the second picture before the first
  `,
  'Show the last picture of the banner first': `
    put the last banner first
    start with the last picture
    the last slide should be the first
  `,
  'How many pictures does my banner have?': `
    how many banners do i have
    how many banners are there
    which picture comes first in the banner
    which banner comes first
    what is the order of the banners
    how many pictures are in the banner
    how many slides does the banner have
  `,
  'Hide the prices under the categories': `
    take away the prices under the categories
    take the prices away under the categories
    take the prices off the categories
    remove the from prices under the circles
    no prices under the categories
    i don't want prices below the round pictures
    the categories should not show a price
  `,
  'Hide the New labels on the categories': `
    the new thing on the category
    hide the new thing on the beans
    remove the new sign on the tea
    remove the new sticker from the categories
    the word new on the round pictures can go
    no new badge on the circles
    take the new label off the category
  `,
  'Let the moving text run slower': `
    the announcement moves too fast
    the text running on top is too fast
    the running text is too fast
    the announcement is too fast
    the announcement runs too quickly
    slow the announcement down
    i can't read the announcement, it goes too fast
    make the text run slower
    the text at the top moves too fast
    the text at the top moves too fast nobody can read it
    the running line is too quick to read
    slow down the ticker
    the scrolling text should go slower
    people can't read the moving line, it's too fast
  `,
  'Let the moving text run faster': `
    make the text run faster
    the ticker is too slow
    speed up the scrolling text
    the moving line takes forever
  `,
  'Let the moving text stand still': `
    can the moving text be a normal text
    my app starts with a moving text, can it be a normal text
    turn the moving text into a normal line
    stop the scrolling
    the text at the top should stand still
    stop the text from moving but keep it
    stop the text from moving
    the text shouldn't move
    make the text stop moving
    can the text stand still
    the text moves, stop that
    can the words on top stop running
    the words at the top should stop
    the text in the strip makes me dizzy
    the words at the top shouldn't move
    the line should not run, just stand there
    no scrolling, just a normal line
  `,
  'Let {text} run across the screen': `
    {text} scrolling from right to left like on the news
    a moving line with {text}
    {text} running along like at the stock exchange
    like the scrolling text at the bottom of the tv, {text}
    the words {text} should wander across
    a ticker that says {text}
    running letters with {text}
    let {text} roll by
    a text that moves across the page
    i want a news ticker
    a line that moves with our offer
    moving text
    scrolling text
    running text
    text that moves
    marquee
    a text that runs through like at the train station
    {text} flying by
    running line with {text}
    the news should pass by from right to left
    slide {text} across the page
    a scrolling sentence
    add a marquee that says {text}
    a scrolling text that says {text}
    scrolling banner text: {text}
    marquee text
    moving announcement
    the text at the top should scroll
    a running text
    moving words at the top
  `,
  'Can you find a photo for me?': {
    ways: `
      where do i get nice photos
      find me a picture
      look for a nice photo
      a picture of flowers please
      i need a photo of a beach
      i haven't got any decent photos
      my phone takes bad pictures, can you find better ones
      is there a library with pictures i may use
      can you get me a landscape
      search for a picture with candles
      i need an image for the top and have none
      do you have any photos of cheese
      where can i find pictures without paying
      get me a photo of a cosy living room
      find something with autumn leaves
      i'm a terrible photographer, any pictures i could take
      nice picture of lavender
      free photo
      i have no picture for that
      get a picture from somewhere
      search a photo of bread
      is there a photo of a cat i could use
      i need something with flowers as a picture
      unsplash photo please
      i've no photo of knitting by the fire, could you find one
      find us a sick wave photo
      do you have a foto from tulips
      arrange one good photo of temple
      any pics of a sunset i can use
      i need a cute cupcake pic, can you find one
      i don't have a nice picture, can you find one of the sea
      can you find a stock photo of coffee beans
      i have no good pictures
      a nice shot of some roses would do
      some mood picture of the sea
      a picture of mountains please
      look for an image of a bakery
      google a picture for me
      need a photo
      look for a beach picture
      stock image of flowers
      some nice background photo needed
      any nice picture of a tea garden i could use
      i need a stock picture of a living room
      something with flowers
      a picture with flowers
      put some flowers in the background
      a picture of flowers somewhere
      i need a picture of coffee beans
      find a picture for me
      i don't have a good photo
      a picture of the sea would be nice
      a photo of a forest please
      i need nicer pictures
      put a picture of a monstera
      a picture of a dog please
      i don't have a picture right now
      find one for me
      do you have pictures
      can you search for a picture
      find a nice picture for the banner
      find a picture for the banner
      look for a banner picture
      the photo is horrible can you do a better one
      can you do a better photo
      can you make a nicer picture
      this picture is bad
      the photo is terrible
      the pictures have no good quality
    `,
    // A function rather than a fixed reply, because the options depend on what was typed.
    // Searching comes first here, since these phrasings mostly ask for a photo without saying
    // where it goes. "Do you have any photos of cheese" offers "Find a free photo of cheese", then
    // "Open the home page with a free photo of cheese". "Free photo" names no subject, so four
    // options come back: both wishes for coffee, then both for linen. Each wish needs exactly one
    // star, as replace fills only the first and would leave a second one in the text.
    reply: (words) => photoFor(words, ['Find a free photo of *', 'Open the home page with a free photo of *']),
  },
  'What if I have no picture?': {
    ways: `
      what if i have no picture
      i have no picture of our shop
      i don't have a photo of our team
      we have no photos of us
      do i need my own photos
      i have no pictures yet
      my products have no pictures yet
      i have no photos of my products
      i don't have photos yet
    `,
    reply: {
      text: 'Then I draw a poster with the photos of your products, or look for a free photo.',
      options: ['Make a poster', 'Can you find a photo for me?'],
    },
  },
  'Can the home page begin with a photo?': {
    ways: `
      begin with a nice landscape at the top
      put some atmospheric photo at the very start
      a photo of the sea at the top of the first page
      i want a photo of a forest right at the beginning
      the opening should be a calm picture, find one
      start the app with a mood photo
      a stock photo of flour and hands on top
      could the top picture be a photo of the sea
      a photo of a beach at the top
      can the banner be a picture of a bakery
      put a nice photo of bread at the top
      show a picture of a cosy living room at the top
      a big photo of flowers at the top
      use a photo of flowers as banner
      a photo of the sea as banner
      add a big photo of {colour} on the home page
      add a photo of {colour}
      add a picture of {colour} beans
      add a big photo of the sea to the home page
      i want a big image of flowers
      put a nice photo of a {colour} cup on the first page
      a big picture of {colour} on the home page
      can you add a photo of bread
      make the first thing people see a big photo
      the first thing people see should be a photo of my workshop
      people should first see a photo of our shop
      a big photo of my workshop at the top
      i want a big picture of us at the start
      start with a photo of my workshop
    `,
    // The same two wishes as for finding a photo, in the other order: these phrasings are about
    // the start of the page, so opening it with the photo is offered first. photoFor keeps the
    // order of this array, so swapping the two swaps the options. "A big photo of flowers at the
    // top" gives "flowers", because "at" ends the subject, and "start with a photo of my workshop"
    // gives "workshop". "Start the app with a mood photo" has no "of" or "with" after the photo,
    // so it gets the question and the coffee and linen examples.
    reply: (words) => photoFor(words, ['Open the home page with a free photo of *', 'Find a free photo of *']),
  },
  'Can a photo lie behind the home page?': {
    ways: `
      background pattern
      stripes in the background
      i want wood texture in the background
      a photo of my beans behind everything
      dots in the background
      pattern behind the products
      marble background
      the background should be like real sand
      wood texture behind everything
      a soft picture in the background of the start page
      behind everything i'd like a photo of sand
      wood texture as the backdrop
      the ground of the home page should be a picture of marble
      wallpaper for the first page
      can there be a photo behind the products
      a faded picture behind it all
      fabric texture in the background
      something like paper behind the home page
      a picture as background
      leaves behind the home page
      real sand as background and not just yellow
      put a wood texture in the background
      background image for the homepage
      use a photo as the background
      textured background
      a subtle image in the background
      a photo of hay in the background of the home page
      the background should be like old paper
      a photo behind everything
      a wood pattern as background
      flowers in the background
      something like marble in the background
    `,
    // With a single wish there is one option when a subject is found and two when none is. "A
    // photo of my beans behind everything" gives "Put a photo of beans behind my home page": "my"
    // is skipped, and "behind" is among the words that may not be the second word of a subject, or
    // the option would read "beans behind behind". "Stripes in the background" or "marble
    // background" name no photo, picture or image, so the reply asks what it should show and
    // offers coffee and linen, not stripes or marble.
    reply: (words) => photoFor(words, ['Put a photo of * behind my home page']),
  },
  'Remove the background from my product photos': `
    only the shoe without the table
    white background for my photos
    take the kitchen out of the picture
    make the photos look professional
    my photos are amateurish
    my photos were taken on the carpet
    only the ring please, without my hand
    free the shoes from the background
    there's a mess behind my products
    each photo has another background, make them all plain
    studio look for my pictures
    make the ground behind the items white
    remove bg
    my son photographed everything on the bed
    the shadows and the floor in the pictures should go
    no background on the photos
    you can see my living room behind the lamps
    there's a sofa behind the dress, can that go
    the garden behind the chairs should disappear
    my photos have my kitchen in them
    the product alone, on white
    erase the table from the photo
    transparent background for product images
    background removal
    my husband's feet are in the photo
    there's a shed behind the boards, lose it
    the bikes have a garage in the background, remove it
    there's my garage behind every bike
    clean up the background of my product photos
    my cat is in half of the photos, can you take her out
    cut out my chairs
    i photographed the cups on my kitchen table, remove the table
    my photos have an ugly background
    you can see my kitchen behind the cakes
    the wall behind the dresses is ugly
    crop out the table
    i want them to look like cut out
    only the shoe, nothing around it
    clean white behind everything i photographed
    take the cat out of the picture
    background of photos is dirty, make clean
    the foto must have no background
    cut out only the saree
    get rid of the mess behind my wool
    remove the white around the products
    cut out the products
    the background of my photos is ugly
    take the table out of my photos
  `,
  'Use it as a banner': `
    here is a photo for the top
    put this picture at the top
    use this photo
    this should be the big picture
    take this image for the first page
    this one for the top
    i took this yesterday, it's perfect for the start
    put my new photo up there
    that's the picture i meant, for the first page
    use the attached image as hero
    here's the photo of our shop for the opening
    this pic on home page top
    the picture i just sent should be the big one
    make this the cover
    replace the top image by this one
    see attached, for the front
    use this as banner
    this is for the banner
    put this at the top
    here's the new banner
    this picture goes on top of the first page
    put that photo up front
    take the one i sent for the top
    my new photo should be the big one
    the photo i attached, at the top please
    this as the first picture
    chuck this pic up top
    this foto must come above
    this photo keep in the banner
    put that one at the top, dear
    a new picture for the front page
    make a banner out of this photo
    use this photo at the top
    another picture at the top
    a new banner picture
    can i put my own picture at the top
    put my photo on the banner
    a photo of my shop at the top
    can i have my own photo on top
    i want my picture at the beginning
    change the top picture
    a new picture on the home page
    here is a picture for the top
    use my picture
    put this picture on top
    new banner please
    i want another banner
    no photo yet
    i want my own picture up there
    put my photo there
    can i use my own pictures
    add a big picture at the top
    add a picture at the top
    a big photo at the top
    put a big photo at the top
    put a banner on top
    put a banner at the top
    a banner at the top please
    i want a banner
    i want to add my own banner
    add my own banner
    i want a picture from my shop on the first page
    a picture of my shop on the first page
    my own picture at the top
    my pictures are better than this
    i have better pictures than this
  `,
  'Put the banners of my website on my home page': `
    i want the same banner as on my website
    use the banner from my website
    take the pictures from my website
    can you get the pictures from our website
    use the banner pictures we have on the site
    our site has lovely pictures at the top, use the same ones
    take the slider from my website
    the posters from our online shop should be here too
    same banners as the web shop
    copy the top images over from our homepage
    get the pictures from my site's front page
    the website already has a hero image, bring it over
  `,
  'Add a picture of ours': `
    put a big photo of my candles on the home page
    put on the home page big photo of my candles
    i want a big picture of my mugs on the home page
    a big photo of our cakes at the top
    a big picture of my soaps on the first page
    can you put a large photo of our bread on the home page
    add a picture of me and my dog
    add a picture of our workshop
    add a photo of our studio
    a photo of our team on the home page
    can you add a photo of my team
    add a picture of my shop
    put our customers' photos on there
    is it possible to show customer photos
    show photos of our market stall
    can i have a picture of me at the wheel
    more pictures on the home page
    i want to add a photo of the garden
    a picture of us somewhere
    more photos please
    pictures of our kitchen
    i want a gallery
    make a gallery
    create a photo gallery
    a gallery of our work
    a photo gallery
    add a photo
    add another picture to the home page
    a photo of our kiln
    i want a photo of our workshop on the home page
    a picture of my team
    i'd like a photo of us at the loom
    show a photo of our roasting machine
    put a picture of my dog in the app
    add a big picture
    add a picture
    add an image
    add an image to the home page
    add a photo to the home page
    add brand logos
    add the logos of my brands
    show the logos of our partners
    add before and after pictures
    make a collage
    add a photo gallery
    show pictures of my shop
    add a picture of our shop at the top
    put a photo of our shop on the home page
  `,
  'Put a picture of ours below the {part}': `
    add a picture of our workshop under the {part}
    put a photo of our team below the {part}
    a photo of the shop right after the {part}
    a picture of us under the {part}
    can you put a photo of our van below the {part}
  `,
  'Put a picture of ours above the {part}': `
    add a picture of our workshop above the {part}
    a photo of the team before the {part}
    put a photo of our studio over the {part}
  `,
  'Can the words on the banner be bigger?': {
    ways: `
      make the text on the banner bigger
      the text on the banner is too small
      make the words on the picture bigger
      the letters on the big picture are too small
      make the text on the picture smaller
      i want another font on the banner
      i can't read the text on the banner
      make the headline on the banner white
      make the text on the banner white
      banner is nice but text is hard to read
      the text on the picture is hard to read
      the writing on the banner is hard to read
      nobody can read the writing on the banner
      the words on the big picture are hard to see
      the letters on the banner are too thin
      i can't read what stands on the top picture
      the words in the banner should be bold
      the text is hard to read on the picture
      you can't read the text over the photo
    `,
    reply: {
      text: 'They are part of the picture, so I would draw a new one. What shall it say?',
      completes: 'Let the banner say “…”',
    },
  },
  'Replace the picture of the banner': `
    the photo at the top is boring, another one please
    a different picture at the top
    the banner should show my studio
    the banner should show our shop
    the first picture is boring
    the big picture is boring
    the banner is boring
    the banner is so dull
    the picture at the top is sad
    i'm bored of the banner
    the first picture doesn't fit us
    the picture at the top has nothing to do with us
    the picture in the banner is old
    change one of the pictures in the banner
    i want to change the big picture
    i don't like the first picture
    the photo in the banner is ugly
    the first picture doesn't look good, can you use another one
    can i have a different picture in the banner
    how do i change the banner
    replace the banner photo
    i would like to change the picture on the front
    can i replace the photo at the top
    swap the picture at the top
    another picture in the banner please
    change the banner picture
    change the banner photo
    change the picture of the banner
    change the picture on top
    change the picture at the top
    change the big picture
    change the main picture
    change the hero image
    new picture for the banner
    another picture for the banner
    i want another picture in the banner
    the banner needs a new picture
    update the banner picture
    i dont like the banner
    i don't like the banner picture
    i dont like the picture
    replace the picture with a new one
    replace the picture
    change the picture
    another picture
    swap the picture
    give me a better banner
    the banner looks bad
    the banner is ugly
    a nicer banner
    a better picture for the banner
    i want to change the picture
    change the first picture
    i want another picture at the top
  `,
  'Keep only the first picture in the banner': `
    i want one big photo instead of three that change
    one picture in the banner is enough
    only one picture in the banner please
    the banner needs just one picture
    one picture at the top is enough
    the slideshow should have one photo
    i only want one picture
    only one picture please
    just one picture at the top
    i have 3 banners i want 1
    remove 2 of the banners
    only one banner please
  `,
  'Take the second picture out of the banner': `
    the second picture in the banner can go
    remove the second photo from the slideshow
    delete picture two of the banner
    take the second photo out
  `,
  'Take the last picture out of the banner': `
    remove the last photo from the banner
    the last picture of the slideshow can go
    one picture less in the banner
  `,
  'Change the order of my home page': `
    i want to change the order of the home page
    the order is wrong
    can i change the order of the sections
    sort the home page differently
    put things in another order
    reorder the home page
    i'd like to reorder the homepage
    i want to rearrange the home page
    change the order
    change the order of the sections
    rearrange my home page
    reorder my home page
    reorder the sections
    move the sections around
    how do i change the order
    how can i change the order of things
    put everything in order
    put everything in another order
  `,
  'Add a text below the {part}': `
    a nice sentence under the {part}
    i'd like to welcome people with a sentence under the {part}
    add some text under the {part}
    a few words below the {part}
    a short text under the {part}
    write something under the {part}
    can there be a sentence below the {part}
  `,
  'Add a text at the end of the home page': `
    i'd like a thank you message at the end of the page
    a few closing words at the bottom
    some text at the foot of the home page
    a last sentence at the very end
  `,
  'Add our phone number': `
    put the phone number on the page
    can you put the phone number under the opening hours
    people should be able to call us
    our phone number should be in the app
    where does our phone number go
  `,
  'What does the announcement say?': `
    what does the thing at the top say
    what does it say at the top
    what is written up there
    what's the text on top
    what does the bar say right now
  `,
  'Add a text to the home page': `
    i need a text for the home page
    add a short text
    then add a little text
    add a section about sustainability
    a section about our values
    i want a part about how we make things
    add something about the environment
    write a welcome text
    write a greeting for my customers
    a few words of welcome
    can we have a little text about the materials
    there's nothing about our sustainability
    say something about our values
    i want a text on the home page
    a few sentences on the first page
    put something about the pier on the home page
    a paragraph about how we work
    write a text on the home page
    tell the story of our potter
    add a section about our farmers
    the home page needs a welcome text
    i want to say thank you to my customers on the home page
    add our story to the home page
    add our story
    add a story
    put our story on the home page as a text
    add a big title
    add a heading
    a big title at the top
    add a text block
    add text
    add some text to the page
    add a little text
    i want some text
    add a paragraph
  `,
  'A button on the home page': {
    ways: `
      add a button
      i want a button on the home page
      put a button there
      can i add a button
      add a button to my website
      a button that leads to my website
      how do i add a button
    `,
    reply: {
      text: 'What should it open? Write the address of a page of your website, for example.',
      completes: 'A button that opens …',
    },
  },
  'Add a text above the {part}': `
    add some text above the {part}
    a few words over the {part}
    a little introduction above the {part}
  `,
  'Replace the second picture of the banner': `
    the second banner picture is old, can i replace it
    the second picture in the banner is old
    the second photo in the slider is blurry
    replace the second picture
    another photo in place of the second one in the banner
  `,
  'What should stand first on my home page?': {
    ways: `
      the order of the home page is a bit random, what do you suggest
      what do people want to see first
      which order is best for the front page
      what goes on top, categories or bestsellers
      how do other shops build their start page
      how many things should be on the start page
      do i need a banner at all
      should the reviews be at the top
      what belongs on a good front page
      is the order of the parts ok like this
      does a big picture sell better
      what would you put first
      too much or too little on the first page?
      where do people look first
      what should come first for good sale
      should banner be first or categories
      what do people want to see when they open it
      is it better to start with the new things
      does the order matter for selling
      should the banner or the products come first, what do you think
      how should i start the page
      which order is best
      is the order ok
      what would you put on the first page
      what belongs on the home page
      people don't scroll, put the important things up
      the important things should be at the top
    `,
    reply: {
      text: 'What most of your shoppers come for. A flat banner with your bestsellers right below it shows both at once, and whatever you try, one press takes it back.',
      options: ['Make the banner smaller', 'Put my best sellers at the top of the home page'],
    },
  },
  'Why is a picture blurry?': {
    ways: `
      why is the picture so blurry
      the photos are not sharp
      my pictures look pixelated
      bad quality of the pictures
      the banner is out of focus
      the product photos look fuzzy
      the picture is not clear
      can the logo be sharper
      everything is sharp but not the photo
      my logo is blurry
      our logo looks blurry in the app
      the logo looks pixelated
      our logo is not sharp
      the logo is blurry
      the logo is not sharp
      the logo looks fuzzy on the phone
      our logo looks blurry
    `,
    reply: {
      text: 'It is shown larger than it is. A banner needs 1200 × 600 pixels, a logo 600 × 200. Send me a larger one; product pictures come from your shop.',
      options: ['Use it as a banner', 'Here is my logo'],
    },
  },
  'Can banners take turns?': {
    ways: `
      is it normal that the banner changes by itself
      can i have two banners that change
      a new picture every few seconds at the top
      several photos in the top place one after the other
      more than one banner
      rotate the pictures on top
      i have five nice photos, show them all up there in turn
      slideshow at the top
      the banner should switch between summer and sale
      another slide in the slider
      add a second picture to the big one
      i want three slides
      different banner each time you open it
      can i have multiple banners
      add another slide
      image slider with three pictures
      slideshow with several images
      five banners should come one after the other
      i want three pictures at the top that swap
      the big pic should change now and then
      can the top picture change every few seconds
      i want 3 pictures at the top that swap
      five banners should come one after other
      can the banner rotate between 3 images
      3 banners that rotate
      i have 4 photos for the top, can they change every few seconds
      can the top picture change automatically
      four photos for the top that change every few seconds
      can the banner rotate between three images
      can i have more pictures at the top
      more than one picture at the top
      three photos that change
      add another picture to the banner
      a slideshow with my photos
      can the top have several pictures
      is it possible to have two banners
      can there be two banners
      the picture on top should change from time to time
      the picture at the top should change every day
    `,
    reply: {
      text: 'Yes. Press “Designer” at the top of the window, then the banner on the phone: there you add more pictures, and choose whether and how fast they change.',
      options: ['Use it as a banner', 'Can you find a photo for me?'],
    },
  },
  'Where do I change the pictures?': {
    ways: `
      where can i change the photos on the home page
      where do i change the pictures
      the pictures on the first page are not mine
      these are not my photos
      how do i change the pictures on the first page
      how can i put in my own photos
      how do i replace a photo
      where can i swap the images
      the picture is not mine
      these are not my pictures
      how do i change the pictures
      how do i change a picture
      where do i change the photos
      how can i change the photos
    `,
    reply: {
      text: 'Here: say which one, and send me the new picture. Or press “Designer” at the top of the Design tab, and then the picture on the phone. Product pictures come from your shop.',
      options: ['Replace the picture of the banner', 'Add a picture of ours'],
    },
  },
  'Can the logo stand in the banner?': {
    ways: `
      i want the logo in the banner
      put my logo on the banner
      can the logo be on the big picture
      our logo over the first photo
    `,
    reply: {
      text: 'Your logo stands in the bar at the top of the app. A banner can only have it as part of its picture: send me one with your logo in it.',
      options: ['Replace the picture of the banner', 'Put my logo in the middle'],
    },
  },
  'Can the banner do without its words?': {
    ways: `
      no text on the banner please
      the banner without the text
      remove the text from the banner
      remove the text on the banner
      remove the words from the banner
      hide the text on the banner
      take the text off the banner
      take the words off the picture
      no text on the banner
      no words on the banner please
      the banner without text
    `,
    reply: {
      text: 'They are part of the picture. Send me one without words, and it takes its place.',
      options: ['Replace the picture of the banner'],
    },
  },
  'Can the categories have other pictures?': {
    ways: `
      add a picture for each category
      the categories need pictures
      put photos on the categories
      add pictures to the categories
      add images to the categories
      give every category a photo
      each category needs its own picture
      change the picture of the lighting category
      i want other pictures for the categories
      the picture of the category is wrong
      can i use my own pictures for the categories
      the category pictures are ugly, can i use my own
      there's a wrong picture on the category of the shoes
      a category has no picture
      new photos for the categories
      replace the photo of a category
      add a picture to the lamps category
      add pictures to my categories
      change the picture of a category
      change the category pictures
      change the pictures of the categories
      other pictures for the categories
      the candles category has no picture
      the picture of the tea category is wrong
      a new photo for the mugs category
      the category pictures are wrong
      upload a picture for a category
    `,
    reply: {
      text: 'Categories have their pictures from your shop. Change them there, and the app follows by itself.',
      options: ['Make the categories round'],
    },
  },
  'Can the home page show what people looked at?': {
    ways: `
      add recently viewed
      recently viewed products
      a section with recently viewed products
      show what they looked at last
      show the last viewed products
    `,
    reply: {
      text: 'There is no section for that. These show what new customers like too:',
      options: ['Add a section with my bestsellers', 'Show my newest products in a row to swipe'],
    },
  },
  'Can other pages have sections?': {
    ways: `
      add a banner to the {page} page
      put a banner on the {page} page
      a banner on the {page} page
      add a picture to the {page} page
      put a picture on the {page} page
      add a section to the {page} page
      add my bestsellers to the {page} page
      put the categories on the {page} page
      add something to the {page} page
    `,
    reply: {
      text: 'Sections and banners stand on the home page. At the top of other pages I can put a few words, or a countdown.',
      options: ['Put “Free delivery” at the top of the cart page', 'Add a countdown to the cart page'],
    },
  },
  'Can a photo be made brighter?': {
    ways: `
      the picture is too dark
      the banner picture is too dark
      the photo in the banner is too dark
      make the picture brighter
      make the photo lighter
      crop the picture
      can you edit my photo
      rotate the picture
      make the picture sharper
      the picture has the wrong colours
      cut the picture
      a picture with more light
      can we have one with more light
      the photo is too dark
      the picture is so dark
      the photo of the bags is very dark
      the photo is very dark, can you make it lighter
      can you make the photo lighter
      make the photo brighter
    `,
    reply: {
      text: 'I can’t change a photo itself. Send me a better one, and it takes the place of the first picture of the banner. Product pictures come from your shop.',
      options: ['Replace the picture of the banner', 'How do I take good product photos?'],
    },
  },
  'Can one product be left out?': {
    ways: `
      can i hide one product
      remove one product from the home page
      the vase should not be on the home page
      take the blue mug off the home page
      hide one product
      hide a product
      i don't want the lamp on the home page
      the wrong products are on the home page
      other products on the home page
      change the products on the home page
      choose the products myself
      can i choose which products are shown
    `,
    reply: {
      text: 'Press “Designer” at the top of the Design tab, and then the row on the phone: there you choose which products it shows.',
      options: ['Pick four products for my home page'],
    },
  },
  'Can the footer go?': {
    ways: `
      remove the footer
      hide the footer
      delete the footer
      the footer can go
      no footer please
    `,
    reply: {
      text: 'The home page ends with its last section. The bar below it holds your tabs, which customers need to get around.',
      options: ['Hide the last section', 'How is my app designed right now?'],
    },
  },
  'How do I move a section?': {
    ways: `
      how do i move the {part}
      the {part} are at the wrong place
      the {part} is in the wrong place
      how do i move a section
      how can i move the {part}
      can i move the {part}
      can i move sections
      how do i move things around
      where do i drag the sections
    `,
    reply: {
      text: 'Tell me where it should go: “put the reviews below the banner”, “categories first”, or “move the products up”.',
      options: ['Change the order of my home page'],
    },
  },
  'Can a section be copied?': {
    ways: `
      duplicate the banner
      copy the {part}
      duplicate this section
      can i have the {part} twice
      make a copy of the {part}
      the same section again further down
    `,
    reply: {
      text: 'I can’t copy one. Press “Designer” at the top of the Design tab, and add another of its kind: you fill it with what you like.',
      options: ['Which sections can I add?'],
    },
  },
  'Which size should a banner have?': {
    ways: `
      how big should my logo be
      what size does the logo need
      how big should it be
      how big must it be
      what size should it have
      how large should my photo be
      how big must the picture for the top be
      what size is the banner
      dimensions of the hero image
      my designer asks for the measurements of the banner
      how many pixels for the first picture
      which format for the photo at the top
      the picture for the top is too low, what size do you need
      my banner gets cut off left and right
      the words on my banner are cut off
      the banner is blurry
      the top photo is not sharp
      what should i tell my graphic designer
      landscape or portrait for the banner
      banner size
      what size should the banner be
      recommended banner size
      banner dimensions
      banner image resolution
      how big must the photo be for on top
      banner photo size in pixels please
      what size pic do you need for up top
      which dimensions should my banner image have
      my designer wants to know the banner dimensions
      what are the measurements of the top picture
      how wide and how high is the banner
      how big should the picture be
      what size do the photos need
      which photos work best for the banner
      what's the best size for photos
    `,
    reply: byWords([
      /\blogo\b/i,
      {
        text: 'Best are about 600 × 200 pixels, as a PNG with a transparent background.',
        options: ['Here is my logo'],
      },
    ])({
      text: 'Best are 1200 × 600 pixels or more, twice as wide as high, with words and faces in the middle. As it comes to phones of all sizes, the edges may be cut.',
      options: ['Use it as a banner', 'Make the home banner bigger'],
    }),
  },
  'Add a sponsor banner': `
  `,
  'When does the countdown end?': `
    why does the countdown say 2 days
    when does my countdown end
    until when does the countdown run
    what is the end date of the timer
    how long does the countdown still run
    what is the clock counting
    what does the countdown count
    the clock on the page, what is it counting
  `,
  'What happens when the countdown ends?': {
    ways: `
      does the clock go away by itself
      do i have to take the timer down on monday
      what do people see when the time is up
      will it say zero for ever
      what if i forget to remove the countdown
      does the sale stop when the clock stops
      do the prices go back up when the timer is over
      can it start again by itself every week
      and after the countdown?
      does the timer disappear at midnight
      the clock ran out, do customers still see it
      does the countdown disappear automatically
      what does the countdown show after it ends
      when the clock becomes zero then what will happen
      what happens after the timer hits zero
      does it stop by itself on monday
      what happens after the countdown finishes
      do i have to remove the timer on monday or does it go by itself
      when clock becomes zero then what will happen
      what do people see when the clock is at zero
      does the countdown vanish on its own
      will the countdown vanish after the sale
    `,
    reply: {
      text: 'Your shoppers no longer see it then; only you still do. Prices are a matter of your shop: end the sale there.',
      options: ['Remove the countdown', 'Count down to a date that I name'],
    },
  },
  'Can some people see another home page?': {
    ways: `
      show men other things than women
      regulars should see something different from new people
      a different start page for members
      personalised home page
      can it greet people by their name
      show each customer what they like
      people in london should see other banners
      another front page for resellers
      if they bought shoes, show them socks
      only new customers should see the welcome
      vip area
      does it learn what people like
      different design for tablets
      personalization
      different content for logged in users
      show different banners to different customers
      can women see something else than men
      regulars should see another start page than new people
      show returning customers something else
    `,
    reply: {
      text: 'No, the home page is the same for everybody. A push message can speak to your regulars.',
      options: ['Open Push Notification', 'Add a section with my bestsellers'],
    },
  },
  'What is a section?': {
    ways: `
      how do i tell you which section i mean
      what do you call the parts of the page
      what do you mean by section
      what is a banner
      what's a hero
      what is a carousel
      what does announcement bar mean
      explain the word block
      i don't know what a banner is
      section? block? what are you talking about
      what are deal tiles
      what is a card
      what do you call the big picture
      what's the name of that round thing with the categories
      i don't know the words for all these parts
      what is a trust badge
      what's a footer
      hero? what's a hero
      what on earth is a carousel, dear
      i don't understand these words, banner, section, block
      what means section
      what do you mean banner
      hero, whats a hero
      what do you mean by sections
      what does banner mean
      i don't understand what a section is
      what is deal tiles
      what's the difference between banner and poster
      what are cards
    `,
    reply: {
      text: 'A section is one part of a page: the large picture at the top (the banner), your categories, a row of products, the reviews. Products stand on cards. You can also say it in your own words.',
      options: ['How is my app designed right now?', 'Which sections can I add?'],
    },
  },
  'Can the app have pages of its own?': {
    ways: `
      i want a page for recipes
      a new page about our workshop
      add a page
      can i have a blog in the app
      i want to write a blog
      add terms and conditions
      where do the terms and conditions go
      can i add a blog
      add a blog
      a page for the team
      where do i make another page
      a gallery page with photos of our weddings
      how many pages can i have
      an extra screen for the events
      a page that explains how to care for the plants
      a lookbook page
      put our magazine in the app
      second page
      subpage for the restaurant menu
      delete a page
      can i add an about page
      create a custom page
      add a new page to the app
      add an extra page
      i want a page about how to care for orchids
      can i have a page with the surf spots
      one page for saree care
      a page with my knitting patterns
      can i create extra pages
      can we have a page with recipes
      new page for my price list
      a page about our tea gardens would be cool
      a separate page for our showroom
      i need a page about us
      can i make a new page
      a page for recipes
      a page with our team
      a page about our farm
      i need a page for returns
      where does the privacy page go
      a blog in the app
      i need a page with our terms
      where do the legal texts go
      a page for our events
      can i write a blog in the app
      can i write articles in the app
      recipes and stories in the app
    `,
    reply: {
      text: 'The app has a page about your shop and one to contact you. Others stay on your website, and a button can open them: write “A button “Recipes” that opens”, and the address.',
      options: ['Say in a few words who we are', 'Add my YouTube video to the home page'],
    },
  },
  'Which picture do you mean?': {
    ways: `
      the photo with the man is too dark
      the other photo
      that picture is too big
    `,
    reply: {
      text: 'Which picture is that? Name what stands above it or on it, or press “Designer” at the top of the window and then the picture on the phone.',
      options: ['Make the banner smaller', 'Smaller product pictures', 'Replace the picture of the banner'],
    },
  },
  'Where do customers read about us?': {
    ways: `
      where do people read who we are
      where can customers read about my shop
      where does it say who we are
      where is the about us page
      where is the about page
      is there an about us page
      where do they find our story
      do people see who is behind the shop
      can customers read about us somewhere
    `,
    reply: {
      text: 'On the page about your shop, which opens from the account page. A few words about you can stand on the home page too, where more people read them.',
      options: ['Say in a few words who we are'],
    },
  },
  'Can you find an icon for me?': {
    ways: `
      a little truck next to the delivery line
      i need an icon of a leaf
      put a small symbol of a sheep there
      can i have a tiny heart beside the text
      a gift symbol that says wrapped for free
      some icons would be nice
      where do i get icons
      a symbol for vegan
      show a little van for the delivery
      an icon with a recycling sign
      add a small picture of a wave
      emoji on the home page
      do you have an icon of a bicycle
      a little crown next to our name
    `,
    reply: {
      text: 'Yes, there are thousands, in the colours of your app. Say what it should show, and the words beside it:',
      options: ['Find some gift icons', 'Add a gift icon that says "Wrapped for free" to the home page'],
    },
  },
}
