import type { Ways } from './ways'

/** Fonts, corners and movement; the look of the whole app, for an occasion too. */
export const lookWays: Ways = {
  'Change the font': `
    give the letters more character
    the letters look old fashioned
    something with more character for the letters
    the writing looks like a tax form
    the letters have no character
    can i have two fonts
    one font for the titles and one for the text
    would a different font help
    can the heading font be different from the normal text
    another font for the headings
    the letters are too round
    less round letters
    make the text square
    rounder letters
    the letters a bit rounder
    softer letters please
    can the letters be rounder
    make the letters a different font
    give the text another font
    an other font please, this one is so stiff
    i don't like the letters
    a different typeface
    the font is ugly
    the font is boring
    the font looks like a dentist
    can i choose a font
    something else for the writing
    the lettering looks like everybody else's
    font is too serious
    can we try other letters
    i'd like a typewriter kind of letter
    letters like on an old ship
    this writing has no soul
    i hate this font
    graffiti letters
    the letters don't suit a flower shop
    what other letters are there
    a font with more character
    change the lettering
    new font
    something thicker to read
    letters with little feet
    letters like in a children's book
    the writing is too thin
    which lettering would you take
    a friendlier lettering
    the writing looks cold
    let me see other fonts
    is that times new roman, yuck
    western letters like in a saloon
    the text looks like an error message
    can it be written in another style
    could the letters look as though somebody had actually read a book
    something that looks as if it was scratched into clay
    comic sans is a crime, change it
    can we get that comic lettering
    another font please
    i don't like the font
    can we use a different font
    other letters please
    something else than this font
    the letters look strange
    can we have other letters
    different writing please
    a font that fits a bakery
    something less stiff for the text
    the font is hard to like
    new font please
    the writing looks boring
    which fonts can i have
    what fonts are there
    i don't want this font
    the font is bad
    he also says the font is bad
    the writing is ugly
    the handwriting is ugly
    the letters are dancing
    the letters are so thin and strange
  `,
  'Can I use a font of my own?': {
    ways: `
      the font of my website
      make the font like on my website
      i want my own font
      our brand has its own font
      use the same font as my website
      can i have my own font
      can i upload a font
      the same font as on our sign
      the font of our menu cards
      can i use my own font
      how do i upload my font
      i have a font file
      can i add a font
      i want the font of my logo
    `,
    reply: {
      text: 'No, the app brings its own fonts. Which of these comes closest to yours?',
      options: ['A modern font', 'Elegant headings', 'A handwritten font for the headings'],
      completes: 'A … font',
    },
  },
  'A modern font': `
    i want a modern font
    a friendlier font
    a rounder friendlier font
    a rounder font
    something modern for the letters
    the font should be cleaner
    a simple font that everybody can read
    can the letters look more modern
    something more modern than this font
    a fresh font
    change the font to something modern
    swap the font for something friendly
    use a clean and simple font
    the font is too fancy
    font too fancy, i can't read it
    less fancy letters
    i want a plain font without frills
  `,
  'A handwritten font for the headings': `
    a fun font for the titles
    change the font of the titles to something fun
    handwriting
    can i change the font to something handwritten
    something handwritten for the letters
    a font like my own handwriting
    a font like handwriting
    something hand painted
    something handwritten like my grandma's recipes
    a handwritten font for the titles
    use a handwriting font
    a cursive font for the titles
    the headings in a script font
    handwriting for the headings
    a playful font
    a funny font for the kids
    a vintage font
  `,
  'Elegant headings': `
    something like in a magazine
    letters like in a magazine
    like vogue, the titles
    i don't like the font, something more elegant please
    the font should be more elegant
    i would prefer a classic font
    a more elegant font
    a serif font for the headings
    an editorial serif for the headlines, like a magazine cover
    headlines like in a fashion magazine
    a classic font
    fancy letters for the titles
    titles in something old fashioned and beautiful
    a stylish font please
    curly letters for the headings
    make the headings classy
    the font should look more expensive
    something like vogue for the titles
    can the title be in that curly wedding writing
    a fancier letter for the names of the sections
    titles like on a perfume bottle
    the titles should look like an invitation
    romantic letters for the headings
    i want the headlines to look expensive
    classy titles
    headings with a bit of swing
    a noble font for the titles
    like the title of an old novel
    letters with serifs on top of the sections
    beautiful titles
    wedding style headings
    the headings look like a newspaper, more elegance
    vintage letters for the titles
    a luxurious font
    graceful lettering
    calligraphy for the titles
    art deco titles
    make the titles fancy
    i'd like chapter titles, if you see what i mean
    headlines more vogue less school newspaper
    the titles could perhaps be a little more refined.
    nicer letters for the titles
    elegant letters
    a fancy font
    the titles should look like a magazine
    a pretty font for the headings
    fancier titles
    nicer headings
    titles like in a fashion magazine
    the headings look cheap
    curly letters for the titles
    a classic font for the headings
    the titles are boring
    make the titles prettier
    change the font to something classic
    like in a newspaper
    like a wedding invitation
  `,
  'Headings with small and capital letters': `
    first letter big only
    only the first letter in capitals
    normal capitals for the headings
    headings not in all caps any more
    no capital letters shouting at me
  `,
  'What helps customers who see badly?': {
    ways: `
      can customers change the letter size themselves
      can people make the text bigger on their phone
      make it accessible
      is my app accessible
      for blind people
      colour blind customers
      what can i do for my older customers
      does it work for blind people
      my customers are old, what would help them
      how do i make the app easier for grandparents
      accessibility
      can it be read by somebody who sees badly
      can somebody with bad eyes read it
      is it readable for old people
      is it ok for blind people
      how do old people manage this
      one customer is blind, can she use it
      can a blind person use it
      i have blind customers
    `,
    reply: {
      text: 'Larger texts, darker letters and bigger buttons help most. Which one first?',
      options: ['Bigger text', 'Make the text darker', 'Make the buttons bigger'],
    },
  },
  'Bigger text': `
    everything is so small now
    now everything is too small
    everything is tiny on my phone
    old people can't read it
    older people must be able to read this
    older people should be able to read it
    people can't read the text
    i can not read the text
    i can't read the text
    font size 16
    why is everything so small
    all of it is tiny
    the letters are too small
    i can't read it
    my customers are old, they can't read this
    the writing is hard to read
    the text is tiny
    make everything easier to read
    people have to put on their glasses
    my mother can't read a thing on it
    font size up
    bigger letters everywhere
    everything is so small
    increase the font size
    cannot read anything on my phone
    the words are so small on my phone
    text for older people
    i need a magnifier for this
    nan can't read the letters
    my glasses aren't strong enough for this
    the print is so small
    everybody over fifty squints
    old folks shop here, make it readable
    the letters are like ants
    bigger font
    larger letters
    zoom the text
    i have to hold the phone to my nose
    make the writing bigger
    the writing is so thin you can hardly see it
    you need a microscope
    letters a size up
    can the words be bigger everywhere
    the descriptions are too small to read
    my dad can't see what it says
    small print everywhere
    make it more readable
    reading this is hard work
    better readable please
    my customers are half blind
    can you make all the letters larger
    my regulars average about eighty-three, so do bear that in mind with the print
    font too small. people read this in the garage.
    bump the base font size
    you'd need a telescope to read that
    the writing is difficult to read for my father
    grandpa needs a magnifying glass
    the letters are tiny
    make the writing easier to read
    text is hard to read
    the text is hard to read
    the text is hard to read for me
    the words are hard to read
    all the writing is hard to read
    everything needs to be bigger and clearer
    my customers are older and can't read it
    most of our customers are over 70
    our customers are elderly, everything bigger please
    can the text be larger
    i need my glasses to read this
    it's too small to read
    the writing is too small
    i can't read that
    the letters under the pictures are difficult to read
    writing too small
    my mother can't read it
    can you make the letters bigger
    text size up please
    people need glasses for this
    readable for old people
    larger letters please
    tiny text everywhere
    the text is so small on my phone
    bigger writing
    too small for my eyes
    make it simple for old people
    make it easy for seniors
    for people with bad eyes
    our customers are older ladies
    can everything be bigger
    the letters on the buttons are hard to see
    i can't read the buttons
    my dad can't read this
    the text should be easier to read
    i can't read the letters
    and the letters i can not read
    i can not read it
    i do not see the small letters
    i am old and can't read this
    my customers are sixty years old
    my customers are old people
    i need my glasses for this
    the letters are for ants
    my eyes hurt
    for people who see badly
    how do i make the writing bigger
    i can hardly read it
    i can't hardly read it
    the writing is so tiny
    i need to squint
    make it bigger so i can read it
    bigger writing please
  `,
  'Can a text be italic?': {
    ways: `
      italic text
      can i have italics
      underlined text
      description in two columns
      text in two columns
      slanted letters
      strike a word through
    `,
    reply: {
      text: 'No, but it can be larger, bolder, thinner, in another font or in another colour.',
      options: ['Bolder text', 'Change the font', 'Make the text darker'],
    },
  },
  'More room between the letters': `
    the letters look squeezed
    the letters stick together
    the letters are too close
    the words are so narrow
    letters need more air
    the letters are too close together
    the letters stick to each other
    can the letters have a bit more space
    spread the letters out
    more letter spacing
    the words look squashed
    a bigger line height
    more space between the lines
  `,
  'Thin, elegant headings': `
    something elegant and thin
    elegant and thin letters
    a thin and elegant font
    fine, elegant letters for the titles
    delicate thin titles
    the headings should be slim and classy
    thin letters like on a perfume bottle
    something thin for the titles, like vogue
    thin titles like in a fashion magazine
  `,
  'A light serif for the headings': `
    use a light serif
    a light serif
    a thin serif font
    a fine serif for the titles
    serif but not so heavy
    something like garamond, light
  `,
  'Thinner text': `
    these letters are very heavy
    slimmer letters
    the writing is chunky
    the letters are still so heavy
    the writing is too heavy
    lighter letters, not so heavy
    the letters shout at me, make them lighter
    the font looks clunky and thick
    not so bold
    not bold
    i want thin letters
    finer letters
    the letters are too fat
    thin font please
    make the text less bold
    everything is so bold, lighter letters
    the letters of the names are too fat
    the text is too fat
  `,
  'Bolder text': `
    the letters are too thin to read in the sun
    the letters are too thin
    thin letters, hard to read
    the writing is so thin
    text is too light and thin
    thicker letters
    the letters are thin
    the text is so thin
    the letters are a bit thin
    the writing looks thin
    the letters are so thin
    thicker letters please
    the text is too thin
    make the writing thicker
    make all the text bold
    bold letters everywhere
    the words are too light, i can hardly see them
    can the letters be a bit fatter
    make the text heavier
  `,
  'Smaller text': `
    make everything smaller so more fits on the screen
    everything a bit smaller
    the letters are too big
    the text is huge
    the writing takes too much room
    font size down
    smaller letters
    it looks like a book for children, the letters are so big
    everything is so large
    decrease the font size
    the words don't fit, make them smaller
    text smaller
    smaller font
    the writing is enormous
    letters like on a road sign
    the words take all the space
    less big letters
    not everybody is blind, smaller letters please
    i see three words and the screen is full
    a finer print
    a size down for the letters
    the letters are so fat
    make the writing smaller
    why are the letters so large
    fit more text on the screen
    the text size down
    tiny elegant letters
    reduce the letters
    the letters are huge
    writing is too big
    text is too large
    smaller writing
    smaller letters please
    the words don't fit
    everything is too big
    everything is so big
    all of it is too large
  `,
  'Bigger headings': `
    the titles are too small
    larger titles
    the headlines should be bigger
    the titles of the sections get lost
    you don't see where a new section begins, bigger titles
    headings bigger
    the title could be larger
    the section names are hard to see
    give the titles more weight in size
    big fat headlines
    headlines in large
    i can't tell title from text
    titles one size up
    the names over the rows are too small
    a huge title
    make the headlines jump out
    increase the size of the titles
    titles bigger
    bigger titles please
    the headings are hard to see
    the section names are too small
  `,
  'Make the headings smaller': `
    the titles are too big
    the headlines shout
    smaller titles
    the headline breaks in the middle of the word
    the title does not fit on one line
    the headline goes over two lines
    titles one size down
    the titles take half the page
    headings smaller
    smaller headlines
    the names of the sections are huge
    the headline runs over three lines
    the title is cut in two
    title too long for the line
    less loud titles
    not so shouty with the titles
    the titles are bigger than the products
    reduce the headlines
    modest titles
    titles too big
    the headings shout
    the headings take so much space
  `,
  'Headings in capitals': `
    make the text in capital letters
    all text in capitals
    titles in capital letters
    all caps for the titles
    uppercase headings
    write the headlines in big letters, i mean capitals
    block letters for the titles
    the heads of the sections in caps
    i don't want lowercase headlines
    titles in big letters like a b c
    capital letters on top of each section
    the titles all in capitals
    caps lock for the headings
    make the titles uppercase
    titles should be written like this
    every title in capitals
    headings caps
    titles in big letters like SALE
    all titles in caps
    everything in capitals
  `,
  'Headings in lower case': `
    everything in lowercase please
    no capitals anywhere
    all letters small
    change all text to lowercase
    all text in lower case
    no capital letters in the titles
    no caps in the headings please
    no capitals in the titles
    everything small letters in the headings
    lowercase titles
    don't shout with capitals
    stop with the all caps
    not everything in capitals
    the titles are yelling at me
    why are the titles in capitals
    small letters for the headlines
    the headings without capitals
    titles like this, all small
    i hate those capitals
    normal letters in the titles, no caps
    turn the capitals off
    lower case is cooler
    all caps looks aggressive
  `,
  'Make everything rounder': `
    round corners everywhere
    softer corners
    the corners are so sharp
    rounded corners on everything
    like when you sand an edge
    everything looks so hard and square
    soft edges
    make the app rounder
    less corners, more curves
    it looks pointy
    everything a bit softer around the edges
    make the corners round
    less pointy
    make it rounder
    round it off
    everything has such hard edges
    curves please
    soft and round like a pebble
    i want it round like our cookies
    like bubbles
    it's so angular
    no sharp corners, we sell baby things
    round the edges
    make the boxes less boxy
    softer shapes
    the squares are too strict
    cute and round
    no sharp edges anywhere, it's for babies
    the corners could cut you
    everything with round corners
    rounder shapes please
    no sharp edges
    i like round things
    i like round shapes
    round things everywhere
    everything is so hard and square
    too many corners
    it looks so edgy
  `,
  'Square corners': `
    the corners are too round
    less round corners
    make corners less round
    take away all the rounded stuff
    no round things any more
    remove the roundness
    no round corners
    straight corners
    sharp edges everywhere
    everything is too round
    make the corners sharp
    i don't like the rounded corners
    it looks like a toy with those round corners
    less round please
    hard edges, we are an architecture shop
    it's all so bubbly, we sell tools
    no curves
    angular
    like a brick
    cut the corners straight
    crisp edges
    square it off
    strict and straight
    the round corners look childish
    everything with right angles
    i want it edgy
    no more soft corners
    rectangular please
    sharp like a knife
    no round corners. we sell steel.
    less rounded
    straight edges
    sharp corners everywhere
    corners should be square
    the corners look childish
    the round things look childish
  `,
  'Calm the animations': `
    everything slides in too slowly
    turn off all effects
    stop all the movement
    the page moves too much
    no effects please
    no animations on the cards please
    the cards shouldn't move
    stop the products from moving
    the products jump when i scroll
    turn the animations off
    turn off animations
    animations off
    too much movement
    everything moves
    stop the moving stuff
    it makes me dizzy
    it wobbles
    no animations
    can it stop moving
    things jump around when i scroll
    the moving things make me sick
    why does it all slide around
    less motion
    turn off the animations
    it is too restless
    the blinking is annoying
    nothing should move
    too much stuff jumping about
    everything's moving, my head spins
    can't everything stand still
    it shakes
    stop the wobbling
    things fly around
    my customers get seasick
    that bouncing is silly
    less jumpy
    i don't want things to slide in
    it flickers
    keep it still
    the flashing must stop
    so nervous, all this moving
    calm it down, it moves too much
    it wiggles when you press it
    no effects
    stop the zooming when i tap
    static please
    the fading takes too long
    no movement
    it's hectic
    everything slides about like a drunken waiter
    respect reduced motion please
    why does everything have to jump around
    turn off the moving stuff
    too much is moving
    things keep moving, it makes me dizzy
    why does everything move
    no animations please
    it's too restless
    stop everything from moving
    it jumps around when i scroll
    the products fly in, i don't like that
    why do the pictures slide in
    remove all animations
  `,
  'Make it look like a small cosy shop': `
    boho look
    boho style
    a rustic style
    rustic look
    an old fashioned look
    make it look vintage
    vintage look
    cosier
    make it cosy
    make it cozy
    make it more cosy
    a bit more cozy
    homely
    a warm homely feeling
    like an old wooden shop
    hello, i'd like my app to look more like a small cosy shop
    it should look like a little shop round the corner
    i want it to feel like a small cosy shop
    more like my little shop, it's small and cosy
    people should feel as cosy as in our shop
    like a small family shop
    it looks like a big chain, i want it small and cosy
    a cosy little store feeling
    like a village shop
    less like a supermarket, more like a corner shop
    can you give it a cosy feel
    make the whole app look cosy
    like a small old fashioned shop
    like visiting a small shop in the old town
  `,
  'Make my app look premium': `
    make it look like a magazine
    like in vogue
    an editorial look
    like a high end store
    more luxurious but not boring
    more elegant
    elevate it
    it looks cheap
    make it look expensive
    think chanel
    more high end
    royal feeling
    it should feel like a boutique
    it looks like a discount shop
    more class
    make it fancy
    it has to look professional
    what can i do to look more professional
    how can i look more professional
    posh it up
    sophisticated please
    more chic
    like a five star hotel
    make it look like a real brand
    a more refined look
    a bit of glamour
    make it classier
    we do haute couture, this looks like a jumble sale
    it looks like my nephew made it
    upscale
    upmarket
    like a jeweller in paris
    a touch of luxury
    something for rich people
    like champagne
    the app must look like the price of my bags
    not good enough for our brand
    i want people to say wow when they open it
    fancier
    it's so ordinary
    quality, people should feel quality
    top notch look
    like a fashion house
    give it style
    beautiful like a gallery
    polish it
    my bottles cost 80 euro, it can not look like a supermarket
    babe it needs to scream luxury
    i want people to feel rich when they open it
    for the lace customers it must look very rich
    can it have the atmosphere of an old library
    like walking into tiffany's
    it should look expensive
    like a luxury brand
    high end please
    make it classy
    elegant please
    a more exclusive look
    classy
    classy but not boring
    posh
    our customers are rich
    like a jeweller
    chic and simple
    make it look like chanel
    elegant like a hotel
    it should say quality
    something for people who like nice things
    high quality look
    the whole thing feels cheap
    it feels cheap
    it looks amateurish
    it should look like a bakery in paris
    something french and elegant
    it looks like a toy, we sell fine things
    better quality look
    can you make it look more expensive, my prices are high
    our things are expensive, it should look like that
    look more expensive
    it should look more expensive
    it looks too cheap
    my products are expensive and the app looks cheap
    i sell luxury
    for rich people
    my clients are rich
    it must look noble
    more noble
    more high class
    i want to ask higher prices
    my application should look more serious
    more serious please
    it should look more serious
    it must look professional
  `,
  'Make it look more modern': `
    something modern
    a modern style
    can we try another style? something modern
    more modern
    it looks old
    this looks like 2010
    fresher
    a fresh look
    younger please
    make it hip
    my kids say it looks dated
    give it a refresh
    more contemporary
    for young people
    like the apps that young people use
    it looks dusty
    bring it up to date
    less old school
    cooler
    make it cool
    looks a bit dated doesn't it
    my customers are twenty, not eighty
    like from my grandfather's time
    it looks like windows 95
    modern
    up to date look
    trendy
    for the instagram generation
    a new generation look
    give it a facelift
    it's so nineties
    rejuvenate it
    this design is old
    sleek
    futuristic
    dusty old thing, make it young
    something the kids like
    what do modern apps look like
    renew it
    state of the art
    old hat
    cool and young
    like a startup
    it has all the charm of a filing cabinet
    it's giving grandma
    it's giving boomer
    my son says it looks old. i'm old too, but fine
    my daughter rolled her eyes when she saw it
    make it more modern
    it looks old fashioned
    make it look fresh
    a cleaner, more modern look
    simple and clean please
    clean and simple
    make it more professional
    a bit more serious please
    the app should look professional
    it looks like 2010
    it's giving 2010
    it looks like my grandfather made it
    can you bring it into this century
    fresh look
    new look please
    more up to date
    clean and trustworthy
    serious and clean
    make it look like a big brand
    streetwear look
    minimal and modern
    techy
    like the apps young people use
    a cool look for sneakers
    change the look, it's outdated
    make my shop look sick
    yo make it look cool
    make it look dope
    sick look for my streetwear shop
    lots of air, like apple
    more like apple
    like a tech brand
    sharp and modern
    can you modernise it
    looks like a website from 1999
    it looks so old
    refresh the look
    make it look young
    my customers are teenagers
    our customers are young
    the app looks like windows 95
    it looks like from 2005
    it is from yesterday
    more attractive for young people
    for the young ones
    young people don't like it
    make it fresh
  `,
  'Minimal product cards': `
    cleaner
    less boxes
    can you make the app less crowded
    almost no text, just photos
    no hearts no stars just the photo
    only the photo on the cards
    i want big beautiful photos and almost no text
    too much white space on the cards
    cards without the white box around
    only picture and price on the cards
    less stuff on the cards
    minimalist please
    nordic style
    a clean design please
    a simple design
    simple design please
    clean design
    minimalist design
    minimalist look
    make it minimal please
    make it minimalist
    it looks cluttered
    it looks messy
    a cleaner look
    make it cleaner
    make it look cleaner
    make the whole app look cleaner
    the app feels heavy
    it all looks overloaded
    less is more
    less clutter
    too much going on
    too many things on the cards
    less of everything
    minimalist
    everything is so crowded
    it is too full
    tidy it up
    strip it down
    there is too much stuff under every product
    only the picture, the name and the price
    calmer cards
    make it minimal
    declutter
    lighter and with less going on
    i see too many things at once
    it's chaos
    too many little things under the pictures
    what a mess
    my eyes don't know where to go
    calm and empty, like a gallery
    scandinavian
    as little as possible
    it's overloaded
    clear it up
    just the essentials
    the products drown in stuff
    simple
    clean
    clean it up
    it confuses people
    more air, fewer things
    so full that nobody finds anything
    keep only what's needed
    reduce it to the max
    no frills
    there's rather a lot going on, isn't there
    too much nonsense on the page. part, price, finish.
    only the bowls, nothing else, silence around them
    reduce the visual noise
    all those little things on the screen, who needs that
    if it is possible, i would prefer fewer elements on the page.
    there is so much on the screen
    one can't see the wood for the trees
    less around the products
    just the picture and the price
    simpler boxes for the products
    too many things on the product boxes
    the product boxes are ugly
    clean product tiles
    less text please
    less text on the cards
    fewer words
    too much text
    i want it simple
    keep it simple
    make cards without the white box
    not too fancy
    not so fancy
    nothing fancy
    simple please
    as simple as possible
    without frills
  `,
  'Surprise me': `
    i want a new design
    new design
    change everything
    add some style
    a new design please
    change the design
    a different style please
    another style
    i don't like this style
    change the style
    do what you think is best
    design it for me
    can you design it for me
    something is off
    it looks weird
    looks weird
    can you make it even better
    what else would help
    what else would you change
    what else could be better
    try something else
    change the look completely
    a completely different look
    make it all different
    ok cool so what's next
    nicer
    make it nicer please
    it looks like every other app
    it looks exactly like all the other apps, boring
    nothing special about it
    it looks so standard
    make it nicer
    do something with it
    it is boring
    i don't like how it looks
    make it better
    it needs something
    something is missing
    the app is ugly
    just make it look good
    you choose
    i have no idea, you decide
    spice it up
    it is a bit plain
    make it special
    what can be improved
    give me some ideas
    show me what you have got
    any suggestions
    it's lame
    meh
    more wow
    i leave it to you
    it has no personality
    it's ok but not great
    go wild
    be creative
    you're the expert
    make it look like something
    give it a new look
    a makeover
    change something
    i can't stand it any more
    it's missing the cherry on the cake
    make my shop shine
    i need inspiration
    where's the magic
    have a go yourself
    redesign it
    what do you suggest
    could you just do everything for me and i'll have a look later
    do it for me
    the page is a little sad, do something
    i have no energy for this, just make it cute
    i find it a bit boring, what can we do?
    you decide, i've got bread in the oven
    make the app more beautiful
    make it look good
    can you improve the design
    i don't know, just make it pretty
    please make it better looking
    make my app nice
    can you make it a bit more special
    do what you want
    can you show me some options
    show me some ideas
    give it some love
    i'm bored of it
    make it wow
    something different
    you're the expert, go on
    just do your thing
    show me what you can do
    can you give it a makeover
    make it beautiful please
    change something, i don't care what
    i don't know what i want
    i'm not sure what i want, can you just start
    can you just start
    it's ok but something is missing
    make it more interesting
    start with something
    just begin
    go ahead and make it nice
    your choice
    can you make it look a bit nicer
    a bit more life please
    it's too plain
    it's a bit empty
    make something of it
    i want people to say wow
    give me another idea
    another idea please
    can you change the look of my app
    change the look of my shop app
    i want a new look
    i want something else
    let's make my app pretty
    i want to change how my app looks
    ok and now?
    idk
    i dont know
    i have no idea
    no idea
    hmm
    hmmm
    whatever you think is best
    whatever you like
    whatever
    up to you
    you decide
    you are the designer
    you know better than me
    what do you propose
    what you suggest
    what can we do now
    make it more attractive
    make my application more attractive
    make it more attractive for young people
    can you make it pop
    make it less boring
    just make it less boring
    it is uglier than my ex
    this is ugly
    this looks like a school project
    prettier than etsy
    do it prettier than the others
    nicer than the competition
    improve it
    improve everything
    make the best of it
    i want to change something but i do not know what
    i am not happy with how it looks but i can't say why
    something is not right with it
    it doesn't speak to me
    it does not look like us
    my wife finds it ugly
    everybody says it looks boring
    my customers say the app is boring
    it looks too empty
    the app looks too empty
    it looks naked
    it looks unfinished
    give it some life
    it has no soul
    it looks like nobody cares
    i want that my app is attractive
    the design of my app should be attractive
    i want an attractive design
    this is not attractive
    it is not attractive
    my app is not beautiful like the others
    it is not as beautiful as the others
    not beautiful enough
    it should be more eye catching
    it must catch the eye
    i need something eye catching
    it looks like nothing
    make everything breathe more
    it needs more air
    can we do it a bit more british
    a bit more french
    a little more italian
    make it more like us
    with more character
    it has no character
    make my app better than the others
    i want the best app in town
    make it perfect
    i want it perfect
    do your magic
    do some magic
    show me your best
    impress me
    i give you free hand
    you have free hand
    do as you want
    just do it
    do whatever
    do everything that you can
    start please
    please start
    can we start
    let's start
    let's go
    come on
    go go go
    ok let's do this
    with what should i start
    how do we begin
    i don't know what to do
    i don't know what i should do first
    i have no plan
    give me an idea
    what is trendy now
    what is modern now
    make something nice
    make something with it
    it needs a fresh wind
    i can't see it anymore
    i have seen enough of it
    same old same old
    it looks like yesterday
    everything
    all of it
    the whole thing
    everything please
    you can make my shop app nicer
    so do it
    do it then
    my friend said you can make my app nicer
  `,
  'Dress my app for {occasion}': `
    add a {occasion} banner
    i want a {occasion} banner
    put a {occasion} banner on the home page
    can you make a {occasion} banner
    a banner for {occasion} please
    add a banner for {occasion}
    i want a {occasion} thing with a timer on the {page} page
    something for {occasion} with a countdown on the first page
    a {occasion} theme
    i want a {occasion} look
    {occasion}
    {occasion} look
    something for {occasion}
    make it ready for {occasion}
    dress it up for {occasion}
    {occasion} is coming
    it is {occasion} soon, can the app look like it
    i want a {occasion} design
    can we do something for {occasion}
    decorate the shop for {occasion}
    {occasion} mood
    everything in {occasion} style
    for {occasion} i want everything special and after that back to normal
    a {occasion} thing on the first page
    {occasion} vibes
    get the app in the {occasion} spirit
    {occasion} colours
    prepare the shop for {occasion}
    we need {occasion} decoration
    can it look like {occasion}
    for {occasion} i want it special
    we celebrate {occasion}
    {occasion} design
    {occasion} please
    get us ready for {occasion}
    happy {occasion}
    {occasion} is next week and nothing looks like it
    a {occasion} dress for the app
    {occasion} feeling
    something with {occasion}
    turn the shop into {occasion}
    the shop window is in {occasion} style, the app not yet
    bring {occasion} into the app
    it should feel like {occasion}
    make it {occasion}
    our customers love {occasion}
    {occasion} decoration
    {occasion} atmosphere
    {occasion} is in two weeks, any ideas
    {occasion} is coming up
    do something for {occasion}
    {occasion} is next week
    get ready for {occasion}
    can you do something nice for {occasion}
    make it look like {occasion}
    make the app feel a bit more {occasion}
    can it be more {occasion}
    a bit of {occasion} in the app
    a touch of {occasion}
    give the app some {occasion} spirit
    {occasion}-like please
    it's {occasion} soon
    {occasion} is coming soon
    it will soon be {occasion}
  `,
  'Make it look like winter': `
    something wintery
    a snowy look
    winter mood
    cold days are coming, make it look like it
    frosty
    icy colours
    cosy for the cold months
    snow and ice
    like a winter wonderland
    it's freezing outside, show that
    ski season starts
    colours for january
    white and cold
    like a frozen lake
    woolly and wintery
    a look for the winter collection
    it's getting cold, dress it warmly
    nordic winter
    dark green and candles, it's december
    it's winter, change the look
    a cold winter look
  `,
  'A summer feeling': `
    can it be more summery
    can you make it more summery
    more summery please
    a bit more summer
    more like summer
    summer vibes
    make it summery
    like a day at the beach
    something sunny
    like a holiday by the sea
    tropical
    beach mood
    palm trees and sun
    make it feel like the seaside
    it's thirty degrees, the app looks like november
    like a holiday
    summer
    hot days, ice cream and sea
    sun, sand and palm trees
    like a sunset at the beach
    summer is here, make it look like that
    surf mood
    bring the sun in
    lemonade and sunshine
    a look for the summer collection
    holiday feeling
    like on an island
    fresh like a swimming pool
    it should smell of summer, if you know what i mean
    get the app ready for summer
    summer is coming, change the look
    it's summer!
  `,
  'Autumn colours': `
    something for autumn
    fall colours
    leaves and pumpkins
    it is getting autumn, show it
    colours like falling leaves
    autumn
    it's october, make it look like it
    harvest time
    chestnuts and mushrooms
    fall
    foggy mornings and warm colours
    a look for the autumn collection
    wine harvest
    golden october
    september is here, other colours please
    like a forest in october
    it's autumn
    pumpkin season
  `,
  'Let it snow': `
    some snow would be nice
    a bit of snow for the winter
    snowflakes on the screen
    can it snow in the app
    falling snow
    snow on the home page
    i saw an app where it snows, i want that
    little flakes coming down would be lovely in december
    snow
    snow please
    can there be snowflakes
    let snow fall over the page
    white christmas in the app
    i want it to snow
    snowfall
    some flakes falling down
    make it snow on my shop
    snow over the banner
    tiny snowflakes
    snow effect
    for christmas a bit of snow would be nice, but not the blinking kind
    snowflakes please
    some snow at the top
    falling snow would be nice
    i want snow but only a little
    a few snowflakes
    some snow for {occasion}
    a bit of snow for {occasion}
    snow for {occasion}
    it should snow for {occasion}
    snowflakes for {occasion} please
    let it snow for {occasion}
  `,
  'Confetti on the banner': `
    confetti
    we have our anniversary, some confetti
    we are celebrating, make it festive
    party on the home page
    it is our birthday
    something to celebrate
    we turn ten this year
    throw some confetti
    we won the cup, party time
    rain of confetti
    something that says hurray
    ten years of our shop, let it rain paper
    we have a reason to celebrate
    birthday of the shop
    jubilee
    fireworks
    balloons
    colourful paper falling down
    a party look at the top
    we are open for one year
    show that we're celebrating
    woohoo, throw something in the air
    50 years of our bakery
    anniversary
    confetti please
    it's our birthday, confetti!
    can something sparkle
    stars over the picture
    make it sparkle
    petals falling over the picture
    something festive falling down
  `,
  'How can the buttons look better?': {
    ways: `
      the buttons dont look like buttons
      grey buttons look disabled
      people don't see that these are buttons
      nicer buttons
      the buttons look old
      other buttons please
      different buttons
      the buttons need another style
      change the look of the buttons
      another style for the buttons
      change style of the buttons
      the buttons are ugly
      i don't like the buttons
      the buttons look old fashioned
      can the buttons be more modern
      nicer buttons please
      what can i do with the buttons
      the buttons are boring
    `,
    reply: {
      text: 'They can be round or outlined, larger, or have another colour. Which one first?',
      options: ['Round buttons', 'Outlined buttons', 'Make the buttons bigger', 'Change the colours'],
    },
  },
  'Can a single button have another colour?': {
    ways: `
      can i make one button bigger
      only one of the buttons
      can i change the colour of only one button
      one button in another colour
      only this button green
      each button in its own colour
      different colours for different buttons
    `,
    reply: {
      text: 'The buy button and the checkout button can, and so can the buttons of a single page. All others share one colour.',
      options: ['Make the buy button orange', 'Make the checkout button green', 'Plum buttons on the profile page'],
    },
  },
  'Can links be underlined?': {
    ways: `
      make links underlined
      underline the links
      a line under the links
    `,
    reply: {
      text: 'No, links are told by their colour alone, which is that of the buttons.',
      options: ['Change the colours'],
    },
  },
  'Can the buttons have a shadow?': {
    ways: `
      buttons should be full width
      wider buttons
      shadow under the buttons
      buttons with a shadow
      3d buttons
      shiny buttons
      a gradient on the buttons
      the text on the buttons in capitals
      capital letters on the buttons
      two colours for the buttons
      buttons in two colours
    `,
    reply: {
      text: 'No, they lie flat in one colour, as wide as their place, with their words as they are written. But they can be round, outlined or larger.',
      options: ['Round buttons', 'Outlined buttons', 'Bigger buttons', 'Change the colours'],
    },
  },
  'Bigger buttons': `
    buttons should stand out more
    the buttons are so small
    buttons are too small
    the buttons are too small
    make the text of the buttons bigger
    bigger words on the buttons
    the text on the buttons is too small
  `,
  'Round buttons': `
    make my buttons look like pills
    buttons like pills
    pill buttons
    the buttons with round ends
    completely round buttons
    make the buttons curvy
    the ends of the buttons should be round like a sausage
    buttons like a capsule
    oval buttons
    rounder buttons
    buttons rounder
    the buttons have corners, i want them round
    soft buttons
    buttons like candies
    rounded buttons
    fully rounded buttons
    bubble buttons
  `,
  'Make the buttons less round': `
    the buttons are too round
    less round buttons
    not so round buttons
    the buttons a bit less round
  `,
  'Square buttons': `
    buttons with straight corners
    no round buttons
    rectangular buttons
    buttons more square
    buttons like bricks
    the buttons look like sausages
    straight buttons
    corners on the buttons
    buttons with hard corners
    square off the buttons
    the buttons are like pills, i don't like that
    boxy buttons
  `,
  'Outlined buttons': `
    make the buttons transparent
    make buttons transparent
    i want a border around the buttons
    a frame round the buttons
    buttons with just a line around them
    only a border on the buttons
    hollow buttons
    buttons without a fill
    see through buttons
    the buttons should have no colour inside
    i like it when buttons are only an outline
    buttons with a thin frame only
    empty buttons with a border
    transparent buttons
    lighter buttons with only a line
    the buttons look so heavy, only a frame please
    not filled buttons
    buttons as a contour
    ghost buttons
    only the edge of the buttons coloured
  `,
  'Make the buttons filled again': `
    solid buttons
    fill the buttons with colour
    the buttons should not be hollow
    no more outlines on the buttons
    the buttons should have a colour inside
    full buttons please
    nobody sees that those frames are buttons
    buttons in full colour
    the buttons are empty, fill them
    a coloured button and not just a line
    put the colour back in the buttons
    buttons with colour in them
  `,
  'Design my app from my website': `
    make it look like our website
    the same look as my website
    it should match the website
    take the design of our site
    nick the colours off my website
    go on my website and take the colours from there
    like our web shop
    a bit more like our site
    our website looks much nicer, do it like that
    copy the style of my online shop
    the app and the website should look the same
    can you look at my website and do the same here
    use what we have on the website, we paid a designer for that
    the same style as on the internet
    our site has a nice design, take that
    my website is the model
    you can copy everything from our homepage
    transfer the look of my web page
    match our site
    take over the website's style
    everything should be like on the web
    the app has nothing to do with our website, fix that
    we have a corporate design on our page
    it doesn't look like our website at all
    same fonts and colours as online
    use the look of my web shop here
    our website is so pretty, just copy that vibe
    the app doesn't look like my shop
    make the app match our brand
    it should look like our brand
    my website has a nice style, same please
    same style as my website
    take the photos from my website
    the same design as my shop
    make all pages like my website
    use my website's colours
    take the colours from there
    my website has our colours, take them
    can you take the colours from my website
  `,
  'Use one icon style everywhere': `
    the menu icons look childish
    the icons at the bottom look cheap
    nicer icons in the menu
    the icons don't match
    all icons should look the same
    different icons everywhere, make them match
    the icons are a mess
    some icons are thick and some are thin
    the little pictures don't go together, some are fat some are thin
    icons from ten different families
    the symbols look thrown together
    one kind of icons please
    make the symbols match
    icons don't fit together
    consistent icons
    the signs are all different
    same style for all the little symbols
    some icons are filled and some empty
    uniform icons
    the icons look old fashioned
    nicer icons please
    make the icons more modern
    can the tab icons be filled
    the icons are all different
  `,
  'Check my design for problems': `
    can you see the prices well
    does it look right to you
    something is wrong with the cards
    the header looks strange now
    is there something wrong with my design
    is there anything i should fix
    what should i fix
    is my home page good
    does my app look ok
    is this ok
    does it look good
    is the design good
    is something wrong with it
    look it over
    can you check it
    what do you think of the design
    does everything fit together
    any mistakes
    is it all readable
    give me your honest opinion
    would you buy here
    have a look if everything is right
    review my design
    can't read anything on that background
    white letters on yellow, nobody can read that
    the text on the banner can't be read
    i can't read the words on the picture
    the letters disappear in the background
    something looks off
    something overlaps
    the words run over the edge
    is anything unreadable
    there's a white word on a white picture
    proofread the design
    can you see any mistakes
    something's not right here
    look for errors
    is the contrast ok
    does it look professional enough
    will people be able to read it
    the text melts into the picture
    it looks crooked
    some words are on top of each other
    what's wrong here
    i think something is broken in the design
    test the design
    is it accessible
    the letters on the banner are hard to make out
    a word is cut off
    are the colours readable
    please check the look
    run an accessibility check
    would you please examine whether everything can be read well?
    is there a mistake in my app
    check if everything is ok
    is the text readable enough
    does everything work
    is anything wrong with my app
    what's missing in my app
    is there something missing on my home page
    something looks wrong
    is it ok like that
    is everything alright
    look over it please
    can you test if everything works
    there is something wrong
    is everything readable
    the checkout is confusing
    find mistakes
    it is not possible to read white on yellow
    white on yellow is not readable
    nobody can read that colour
    i can't read the yellow text
    the text is not visible on this background
    you can't see the text on the picture
    people can't read it
    can old people use this
    can my grandmother use it
    is this easy for old people
    is it good for people over fifty
    will old people understand it
    just fix what is broken
    fix what is wrong
    fix everything
    repair it
    make me a list of what is wrong with my app
    what is wrong with my app
    list the problems
    find the mistakes
    are there mistakes in it
    if i were a customer i would not understand where to press
    people don't know where to press
    is it clear where to press
    people are confused
    it is confusing
    customers are confused
    can you tell me if it looks ok
    does everything look ok
    i am colour blind, does it look ok
  `,
  'One font for everything': `
    headline font is too curly
    nobody can read the curly letters
    back to the normal font
    the headings are hard to read in that font
    normal letters for the headings please
    no fancy letters
    take the curly font away
    the titles look weird in that font
    everything in one font only
    the same font everywhere
    there are two different fonts, i want one
    too many fonts
    headings and text should have the same font
    why are there different fonts
  `,
  'Which fonts can I have?': `
    what fonts are nice for coffee
    which font suits a cafe
    what fonts are good for a shop
    which fonts can i choose
    what fonts do you have
    list of fonts
    is there a font like in old newspapers
    do you have a typewriter font
    show me the fonts
    can i see all the fonts
    what other fonts are there
    gothic letters
  `,
  'Make it look rustic': `
    something earthy
    rustic like wood and linen
    like on a farm
    country style
    clay and earth
    it should feel like clay and earth
    natural materials, wood, stone
    organic look
  `,
  'Something more scandinavian': `
    scandinavian style
    nordic and simple
    like a swedish furniture shop
    clean nordic look
    calm japanese look
    zen
  `,
  'A retro look': `
    retro 70s colours
    like an old record cover
    oldschool
    like in the old days
    vintage style
  `,
  'A nineties look': `
    y2k vibe
    like in the nineties
    neon colours
    rave
  `,
  'An urban look': `
    street style for sneakers
    rock n roll
    something rough
    dark and edgy
    for skaters
    like a garage
    tattoo studio look
  `,
  'A masculine look': `
    for men
    look for a barber shop
    more manly
  `,
  'A feminine look': `
    for women
    more girly
    too masculine
    more delicate
  `,
  'A maritime look': `
    like the sea
    surf shop feeling
  `,
  'A sporty look': `
    sporty
    for a gym
    more energy
    sports shop look
    fitness style
    make it tough
    tougher
    why is everything so cute
    it looks too cute
    it is too cute for my customers
    my clients are dudes
    make it more masculine
    for men please
    it's too girly
  `,
}
