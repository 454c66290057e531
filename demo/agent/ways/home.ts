import type { Ways } from './ways'

/** The home page: which sections it has, what they show and where they stand. */
export const homeWays: Ways = {
  'Hide the banner': `
    the big picture at the top can go
    no picture at the top
    start right with the products
    i don't want a slideshow
    the first picture is useless
    people want products and no big picture
  `,
  'Make the home banner bigger': `
    a bigger picture at the top
    the picture at the top should fill the screen
    the first picture is too small
    a huge photo at the beginning
    the banner should be taller
    more of the big picture
  `,
  'Make the banner smaller': `
    the pictures on the front page are way too big
    the first picture takes the whole screen
    i have to scroll forever before i see a product
    the top picture is too tall
    a flatter picture at the top
    the products start too far down
  `,
  'Add a countdown': `
    put a clock for the sale
    count the days until we open
    people should hurry
    a timer until christmas
    something that counts down
    show how long the offer lasts
    time is running out, show that
    a ticking clock
    how many days until the launch
    only two days left, show it
    launching the serum thursday at nine, i need a countdown
    create some urgency
    days until diwali
  `,
  'Remove the countdown': `
    the sale is over, take the clock away
    i don't want to rush anybody
    stop the clock
    the time has run out
    it says zero days
    the ticking makes people nervous
    the countdown is over
    take away the thing that counts
  `,
  'Count down to a date that I name': `
    the countdown should end on friday
    wrong date on the timer
    let the clock run until sunday night
    the timer ends too early
    change when it ends
    set the countdown to the opening day
    make it end at midnight
    the sale goes on for one more day
    extend the countdown
    till sunday 23:59
  `,
  'Add a section with my bestsellers': `
    show what sells best
    our most popular things on the first page
    what people buy most should be at the top
    bestsellers on the home page
    the favourites of our customers
    top ten
    show people what others buy
    the classics that everybody takes
    a row with our hits
    people should see the popular ones first
  `,
  'Show my newest products in a row to swipe': `
    can i get the newest stuff at the top
    new things first
    new arrivals every friday, make one row for that
    show what is new
    people should see the new collection
    the latest things on the first page
    a row for the new ones
    what came in this week
    a section for new arrivals
    our new season is here, show it
    fresh stock at the top
    just in
  `,
  'Introduce my newest product': `
    a big spot for the new bike
    show off the new lamp
    the new thing should be the star
    one product in large on the home page
    present my new cheese
    feature the new ring
    product of the week
  `,
  'Add a row of products from one category': `
    a section for the fins
    a row with only the candles
    the cakes need their own place
    a part just for kids
    a section with gifts
    the shoes in a row of their own
    something for the wedding collection
    show the rings on the home page
    a section for gift cards
    a shelf with all the soaps
    a row for men and a row for women
    make a spot for it on the first page
    the toys for babies together
    separate the wine from the cheese
    a place for winter things
    highlight the garden tools
  `,
  'Show all my products in a grid': `
    show everything we have
    all products on the first page
    people should see everything at once
    i want the whole shop on the home page
    put all things there
    the full range
  `,
  'Pick four products for my home page': `
    choose some products for the front page
    i want to choose what is on the home page
    put my favourite products there
    a few nice things at the beginning
    only some products on the first page
  `,
  'Let shoppers browse my products by price': `
    under 1000, under 2500, under 5000
    something for every budget
    gifts under twenty euros
    people want to see the cheap things
    sort by price option must be there
    by price
    price ranges
    filter by price
    what can i get for ten euros
  `,
  'Sort my products by price, the cheapest first': `
    the cheap ones first
    start with the lowest price
    expensive things at the end
    order by price
    from cheap to expensive
  `,
  'Show only the categories that I choose': `
    leave out the wetsuits category
    not all categories on the home page
    hide the category sale
    there are categories that are empty
    too many categories
    one category should not be there
    only the important categories
    remove gift cards from the categories
    the category test has to go
    which categories are shown
  `,
  'Make the categories round': `
    can the categories be with round pictures
    round pictures for the categories
    circles for the categories
    little circles like on instagram
    the kinds of things in circles
  `,
  'Show the categories as pills': `
    categories without pictures
    only the names of the categories
    small buttons for the categories
    categories as text
    the categories like tags
  `,
  'Build a category showcase': `
    beautiful pictures for the categories
    the categories as big pictures
    people should see what kinds of things we have
    big tiles for the categories
    an overview of what we sell
    large photos to tap for each kind
  `,
  'Show {number} categories side by side': `
    {number} categories in a row
    {number} categories next to each other
    more categories in one line
    the categories in {number} columns
  `,
  'Turn my categories into a row to swipe': `
    swipe through the categories
    the categories take too much room, one line is enough
    categories in one line
  `,
  'Remove the third section': `
    remove the section in the middle
    the part below the products can go
    take the last thing on the page off
    delete the second part
    there is a part i don't need
    hide the thing under the banner
  `,
  'Which sections can I add?': `
    what else can i put on the home page
    what can be on the first page
    add something to the home page
    the home page is so empty
    what sections are there
    more things on the front page
    the page is too short
    i want more on the first page
    which blocks do you have
    add a section
    a new section
    what do other shops have on the first page
  `,
  'How is my app designed right now?': `
    what is on my home page
    describe my app
    what does my app look like
    which sections do i have
    tell me what is there now
    how is the page built
    what do i have at the moment
  `,
  'Less white space on the home page': `
    too much white between the parts
    there is a big gap
    why is there so much empty space
    the page has holes
    move everything closer together
    the gap under the banner is too big
    less empty space
  `,
  'More room around the home page': `
    the home page is squeezed
    everything sticks together on the first page
    more air between the sections
    the home page needs room to breathe
    let the page breathe
    more white space
  `,
  'Round the corners of my banners': `
    the picture at the top should have round corners
    round corners on the big picture
    soft edges for the banner
  `,
  'Show my banners from edge to edge': `
    the picture at the top should fill the width
    no white border around the banner
    the banner should go over the whole width
    a full width picture
    wider banner
  `,
  'Build a first home screen from my products': `
    make me a home page
    build the first page for me
    the home page is empty, fill it
    start the design for me
    set everything up
    can you do the whole page
    make a first version
    i have nothing yet
  `,
  'Stop the snow': `
    it's spring, the snow must stop
    no more snowflakes
    the snow is annoying
    the white dots that fall down can go
  `,
  'Remove the confetti': `
    the party is over
    no more paper bits
    the confetti is silly
  `,
  'Remove the festive header': `
    christmas is over
    the holidays are over, back to normal
    take the decoration off
    remove the christmas things
    the festive stuff can go
    diwali is over
    why does it still say christmas
    no more {occasion}
    {occasion} is over
  `,
  'Add a footer with the name of my shop': `
    something at the end of the page
    the page ends so suddenly
    our name at the bottom
    a nice ending for the page
    a footer
  `,
  'Let the banner fade in': `
    the picture should appear slowly
    things should come in softly
    a soft entrance for the picture
  `,
  'Let the row of products scroll by itself': `
    the products should move by themselves
    a carousel that runs alone
    automatic slideshow of products
    the row should slide by itself
  `,
  'Draw a thin line below the categories': `
    a line between the parts
    separate the sections with a line
    some division between the parts
  `,
  'Find a free photo of coffee': `
    i have no good pictures
    where do i get nice photos
    find me a picture
    stock photos
    look for a nice photo
    a picture of flowers please
    can you find a photo for me
    i need a photo of a beach
  `,
  'Remove the background from my product photos': `
    cut out the products
    only the shoe without the table
    white background for my photos
    my photos have an ugly background
    take the kitchen out of the picture
    make the photos look professional
    my photos are amateurish
  `,
  'Use it as a banner': `
    here is a photo for the top
    put this picture at the top
    use this photo
    this should be the big picture
    take this image for the first page
  `,
}
