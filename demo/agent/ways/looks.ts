import type { Ways } from './ways'

/** Fonts, corners and movement; the look of the whole app, for an occasion too. */
export const lookWays: Ways = {
  'Change the font': `
    another font
    an other font please, this one is so stiff
    i don't like the letters
    a different typeface
    the font is ugly
    the font is boring
    the font looks like a dentist
    can i choose a font
    which fonts can i have
    something else for the writing
    the lettering looks like everybody else's
    font is too serious
    change the letters to something with character
    a font like handwriting
    the same font as on our sign
    something hand painted
    fonts too serious, gimme something like a surf van
    i want my own font
    a rounder friendlier font
    can we try other letters
  `,
  'Elegant headings': `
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
  `,
  'Bigger text': `
    the letters are too small
    i can't read it
    my customers are old, they can't read this
    the writing is hard to read
    the text is tiny
    make everything easier to read
    larger print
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
  `,
  'Smaller text': `
    the letters are too big
    the text is huge
    the writing takes too much room
    font size down
    smaller letters
    it looks like a book for children, the letters are so big
    everything is so large
    decrease the font size
    the words don't fit, make them smaller
  `,
  'Bigger headings': `
    the titles are too small
    larger titles
    the headlines should be bigger
    the titles of the sections get lost
    you don't see where a new section begins, bigger titles
  `,
  'Make the headings smaller': `
    the titles are too big
    the headlines shout
    smaller titles
    the headline breaks in the middle of the word
    the title does not fit on one line
    the headline goes over two lines
  `,
  'Headings in capitals': `
    titles in capital letters
    all caps for the titles
    uppercase headings
    write the headlines in big letters, i mean capitals
    block letters for the titles
  `,
  'Headings in lower case': `
    no capitals in the titles
    everything small letters in the headings
    lowercase titles
    don't shout with capitals
    stop with the all caps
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
  `,
  'Square corners': `
    no round corners
    straight corners
    sharp edges everywhere
    everything is too round
    make the corners sharp
    i don't like the rounded corners
    it looks like a toy with those round corners
    less round please
    hard edges, we are an architecture shop
  `,
  'Calm the animations': `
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
  `,
  'Make my app look premium': `
    more premium
    more elegant
    elevate it
    it looks cheap
    make it look expensive
    like a luxury brand
    think chanel
    more high end
    royal feeling
    it should feel like a boutique
    we sell expensive things, it should look like it
    it looks like a discount shop
    more class
    make it fancy
    looks amateurish
    it has to look professional
    posh it up
    this looks like a template
    sophisticated please
    more chic
    like a five star hotel
    make it look like a real brand
    my customers pay 300 euros for a bag, this looks like a supermarket
    a more refined look
    a bit of glamour
    make it classier
  `,
  'Make it look more modern': `
    more modern
    it looks old
    it looks old fashioned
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
  `,
  'Minimal product cards': `
    less is more
    less clutter
    too much going on
    too many things on the cards
    it is too busy
    cleaner
    clean look
    simpler
    less of everything
    keep it simple
    minimalist
    everything is so crowded
    it is too full
    tidy it up
    strip it down
    there is too much stuff under every product
    too many words under every product
    just name and price under the picture
    only the picture, the name and the price
    calmer cards
    make it minimal
    declutter
    lighter and with less going on
  `,
  'Surprise me': `
    make it nicer
    make it beautiful
    make it prettier
    do something with it
    it is boring
    i don't like how it looks
    make it better
    i'm not happy with the look
    it needs something
    it lacks something
    something is missing
    the app is ugly
    improve it
    just make it look good
    you choose
    do what you think is best
    i have no idea, you decide
    jazz it up
    spice it up
    it is a bit plain
    it doesn't feel special
    make it special
    wow me
    do your magic
    i want it to look good
    it looks like all the others
    not sure what it needs
    make it sexy
    the whole thing is dull
    give me something to look at
    what would you change
    what can be improved
    give me some ideas
    show me what you have got
    i want something different
    any suggestions
  `,
  'A {occasion} theme': `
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
  `,
  'Make it look like winter': `
    something wintery
    a snowy look
    winter mood
    cold days are coming, make it look like it
    frosty
    icy colours
  `,
  'A summer feeling': `
    summer vibes
    make it summery
    like a day at the beach
    something sunny
    like a holiday by the sea
    tropical
    beach mood
    palm trees and sun
  `,
  'Autumn colours': `
    something for autumn
    fall colours
    leaves and pumpkins
    it is getting autumn, show it
    colours like falling leaves
  `,
  'Let it snow': `
    some snow would be nice
    a bit of snow for the winter
    snowflakes on the screen
    can it snow in the app
    falling snow
    snow on the home page
    i saw an app where it snows, i want that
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
  `,
  'Round buttons': `
    buttons like pills
    pill buttons
    the buttons with round ends
    completely round buttons
    make the buttons curvy
  `,
  'Square buttons': `
    buttons with straight corners
    the buttons are too round
    no round buttons
    less round buttons
    rectangular buttons
  `,
  'Outlined buttons': `
    buttons with just a line around them
    only a border on the buttons
    hollow buttons
    buttons without a fill
    see through buttons
    the buttons should have no colour inside
  `,
  'Make the buttons filled again': `
    solid buttons
    fill the buttons with colour
    the buttons should not be hollow
    no more outlines on the buttons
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
  `,
  'Use one icon style everywhere': `
    the icons don't match
    all icons should look the same
    different icons everywhere, make them match
    the icons are a mess
    some icons are thick and some are thin
  `,
  'Check my design for problems': `
    is this ok
    does it look good
    is the design good
    is something wrong with it
    look it over
    can you check it
    what do you think of it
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
    the names are cut off
  `,
}
