/*
 * Maps sentences a shop owner might be shown about the app's colours to the many phrasings that
 * mean the same. A plain string value holds one phrasing per line, while an object value pairs
 * such lines with a `reply` made of a text and suggested next sentences. Placeholders such as
 * `{colour}`, `{part}` and `{page}` stand for the varying word, and one phrasing may hold
 * `{colour}` twice, so the order matters in pairs like "change the {colour} to {colour}". Several
 * suggestions repeat a key of this table word for word, such as “Make it dark”, so rewording a key
 * means searching the replies too.
 */
import { partIn } from '../learning/traits'
import type { Ways } from './ways'

/** Colours, light and dark. */
export const colourWays: Ways = {
  'Make it dark': `
    black app
    make the app black
    make everything black
    all black
    make it black
    invert the colours
    like a real coffee shop, dark and cosy
    dark and cosy like a bar in the evening
    night mode
    switch to dark mode
    can we have the whole thing in black
    black background, light letters
    the white hurts my eyes
    it is so bright, people look at it in bed
    my son says apps have to be dark these days
    i prefer it when the screen is dark and the text is light
    i want it moody and dark
    everything on black like the fancy shops do
    too much white everywhere
    turn the lights off
    dark
    black look
    the app blinds me at night
    we are a nightclub, it can't be white
    i run a metal shop, white looks wrong
    black like our van
    pitch black with white letters
    the light version is boring, try the other one
    we sell whisky, it should feel like a bar
    like netflix, everything dark
    dim it
    a dark background everywhere
    the brightness is killing me
    black and mysterious
    make the pages black
    put the lights out
    could the whole app be dark grey with light text
    that white is like a lamp in my face
    everyone has dark apps nowadays
    night version
    invert it
    it glares
    my eyes hurt when i look at it in the evening
    i like those black apps
    gothic
    a candlelit look, dark with soft letters
    lose the white its blinding me
    i would like the app more dark, like inside the cellar
    black. everything black.
    can we do like a black and gold moment
    dark theme by default
    make it batman not superman
    i get a headache from the white
    dark with neon
    a dark look please
    black and dark
    make it moody
    make it look like night
    dark background white text
    i like dark apps
    black theme
    all black everything
    everything black
    i prefer dark
    dark would be cool
    can it be black
    want it bold and black
    a bold black look
    is dark mode possible
    is there a dark mode
    can it be dark
  `,
  'Make my whole app beige': `
    i want my app to be beige
    app in beige
  `,
  'Make it light again': `
    can you brighten it up
    brighten it up
    more light
    everything is dark now, i want it back
    i pressed something and now it is dark
    make everything light
    can the app be white
    white app
    make the app white
    can it be white
    i want it white
    make everything white
    the whole app in white
    now everything is dark
    suddenly it's all black and i don't know why
    i clicked something and the app went dark
    light theme
    switch to light mode
    i don't want dark mode
    the dark look is depressing
    why is everything black, i want it white
    it looks like a nightclub, we sell baby clothes
    this is too dark, my customers are old
    back to white please
    can the app be bright and friendly like before
    lighter all over
    get rid of the black background
    it is so gloomy
    light
    go light
    white background again
    bring the light back
    i can't see anything on this black
    old people can't read white on black
    i want sunshine in it, not a cave
    it is too gloomy for a toy shop
    that's like a funeral
    the dark makes my cakes look awful
    a bakery must be bright
    switch the lights on again
    it's so black, can we have day instead of night
    brighter please
    make it white
    open and airy
    light background with dark letters
    no more dark
    undo the dark mode
    it looks sad in black
    turn dark mode off
    fresh and white like a clean kitchen
    the black has to go
    everything is too dark to see
    make the pages white again
    why did it turn black
    it feels like a cellar
    let some light in
    who turned the lights off
    i'd like it friendly and bright
    a light look please
    white background everywhere
    lighter please, it's gloomy
    everything is so dark
    make it bright and friendly
    it is like in a cave
    i changed my mind about the dark colours
    i don't want it dark after all
    not dark after all
  `,
  'Make the buttons {colour}': `
    can the buttons be a warm {colour}
    a warm {colour} for the buttons
    a deep {colour} for the buttons
    the buttons in a nice {colour}
    my daughter picked a colour: {colour}
    we chose {colour} as our colour
    the colour should be {colour}
    i picked {colour}
    my logo is {colour}
    {colour} is better
    {colour} is nicer
    i prefer {colour}
    i like {colour} more
    i like {colour} better
    go back to {colour}
    back to {colour}
    my brand color is {colour}
    make the app match my logo, it is {colour}
    my logo is {colour}, make the app match
    i want the app in {colour} tones
    everything in {colour} tones
    {colour} tones please
    the app in {colour}, that suits us
    change the colour to match my logo, a warm {colour}
    can you change the colour to {colour}, like my logo
    our logo is {colour}, can the app have that too
    i want {colour} instead
    our brand colour is {colour}
    change it to {colour}
    can you make the main colour {colour}, that is what our logo has
    we are a {colour} brand
    i'd prefer {colour}
    {colour}
    make it {colour}
    everything in {colour}
    i want {colour}
    let's go with {colour}
    a bit more {colour}
    could it be {colour}
    more {colour}
    {colour} please
    i'd love {colour}
    our vans are {colour}, use that
    i want the same {colour} as on the awning
    {colour} like our shop door
    the walls in our shop are {colour}
    our bags are {colour}
    my wife wants {colour}
    our logo is {colour}, so the app should be too
    make the things you press {colour}
    primary {colour}
    {colour} like the sea
    {colour} as the main colour
    use {colour} everywhere
    use {colour}
    try {colour}
    in {colour}
    rather {colour}
    go {colour}
    colour it {colour}
    make everything {colour}
    a {colour} app
    the whole thing in {colour}
    it must be {colour}
    our colour is {colour}
    the team plays in {colour}
    {colour}, that's our colour
    paint it {colour}
    maybe {colour}
    can you do {colour}
    i want it {colour}
    more {colour} please
    can the app be {colour}
    change the colors to {colour}
    i want to change the colour to {colour}
    all in {colour}
    buttons in {colour}
    {colour} buttons
    can we have {colour} instead
    i love {colour}
    {colour} is my favourite colour
    our brand is {colour}
    make it {colour} like our sign
    make it {colour} like our logo
    the main colour should be {colour}
    i want the links {colour}
    that's the wrong colour, i said {colour}
    no i meant {colour}
    the app should be {colour}
    could it be more {colour}
    make it match our logo which is {colour}
    {colour} for the buttons
    our sign is {colour}
    buttons {colour} please
    could the buttons be {colour}
    i think {colour} is nicer
    let's try {colour}
    what about {colour}
    {colour} is our brand colour
    in {colour} please
    at least {colour}
    but {colour} at least
    it should be {colour}
    my colour is {colour}
  `,
  'Make the buttons turquoise': `
    something between blue and green
    blue green
    a bluish green
  `,
  'Make the {part} the same colour as the buttons': `
    {part} in my brand colour
    {part} in our main colour
    {part} in the same colour as the buttons
    the {part} should have my brand colour
    {part} like the buttons
    {part} and buttons in one colour
  `,
  'Make only the buttons {colour}': `
    only the buttons {colour}
    only the buttons in {colour}
    just the buttons {colour}, nothing else
    just the buttons in {colour}
    {colour} only for the buttons
    the buttons {colour}, but nothing else
    i only want the buttons {colour}
    make just the buttons {colour}
  `,
  'Can links have another colour than the buttons?': {
    ways: `
      links are hard to see
      lighter blue for the links only
      the links in another colour
      only the links should change colour
      make the links a different color than the buttons
      links in another colour than the buttons
      i want other colours for links and buttons
    `,
    reply: {
      text: 'Links have the main colour, and the buttons can have one of their own. Which one shall they have?',
      options: ['Make only the buttons black', 'Make only the buttons green'],
      completes: 'Make only the buttons …',
    },
  },
  'Make the background white': `
    remove the background color
    no background colour
    make the page white
    make the pages white
    white pages
  `,
  'What is too bright?': {
    ways: `
      it's too bright
      too bright
      the app is too bright
      everything is so bright
      the colours are too bright
    `,
    reply: {
      text: 'What is too bright?',
      options: ['Make the background a little darker', 'Make the buttons a little darker', 'Make it dark'],
    },
  },
  'Make the accents {colour}': `
    accent {colour}
    accent colour {colour}
    make the accent colour {colour}
    {colour} as the second colour
    the accent should be {colour}
    set the accent to {colour}
    accent colour {colour} please
    {colour} for the accents
    change the accent colour to {colour}
    the second colour could be {colour}
  `,
  'Another accent colour': `
    second color
    change the second colour
    another second colour
    which accent colour can i have
  `,
  'Change the colours': `
    too girly
    too feminine
    too girly for my shop
    it looks like for girls but i sell to men
    too childish
    not our colours
    my colours clash
    what would you change about my colours
    the colours fight with each other
    these colours hurt
    use 3 colors
    use other colors
    swap the colors
    can i change the colors
    how do i change the colors
    where can i change the colours
    where do i change the colors
    can you show me other colours
    what other colours are there
    the colour of the buttons
    the buttons need another colour
    i don't like the colours
    the colours are ugly
    other colours please
    these colours are not us at all
    can we try different colours
    change the main colour
    our brand colour is wrong
    the colours don't work
    the colours look cheap
    the colours are wrong
    the colours are all over the place
    new colours
    fresh colours
    a new colour scheme
    another palette
    the colour combination hurts
    i want to pick the colours myself
    which colours can i choose from
    these aren't our brand colours
    the colours are boring
    can we play with the colours
    the colour combo is not it
    that pink is killing my peonies
    how do i change the colours
    the colours don't fit us
    i want to change the colours
    i don't like these colours
    can we change the colours
    new colours please
    other colors
    can we do something about the colors
    the colors feel off
    let's start with the colours
    the colours don't go together
    too many colours, keep it to two
    colours first
    what about other colours
    more white and less blue
    less blue
    your colours are terrible
    no offense but your colours are terrible
    these colours are awful
    who chose these colours
    the colours don't fit
  `,
  'Another colour than the {colour}': `
    get the {colour} out of my app
    take the {colour} out
    no {colour} anywhere please
    can we lose the {colour}
    i am tired of the {colour}
    i have seen enough {colour}
    my app is too {colour}
    the app is too {colour}
    too {colour}
    this {colour} makes me think of a hospital
    this {colour} reminds me of a building site
    all this {colour} is too much
    {colour} isn't right for kids clothes
    its all so {colour}
    it is all so {colour}
    everything is {colour}
    {colour} doesn't fit us
    {colour} is not my colour
    a bit too {colour}
    make it less {colour}
    can you make it less {colour}
    change the {colour}
    replace the {colour}
    change this {colour}
    the {part} are still {colour}
    the {part} is still {colour}
    it is still {colour}
    there is still {colour} in it
    why is it still {colour}
    the {colour} looks dirty
    the {colour} looks cheap
    the {colour} is so sad
    the {colour} is boring
    the {colour} is a bit boring
    the {colour} is depressing
    the {colour} looks sad
    the {colour} is dull, something fresher
    i like it but the {colour} has to go
    the {colour} must go
    the {colour} can go
    i hate the {colour}
    the {colour} is ugly
    get rid of the {colour}
    who picked that {colour}
    the {colour} has to go
    anything but {colour}
    it's too {colour}
    there's too much {colour}
    too {colour} for my taste
    i'm tired of the {colour}
    the {colour} makes me sick
    i never liked {colour}
    {colour} is not our colour
    lose the {colour}
    the {colour} doesn't suit us
    no {colour}
    no more {colour}
    what's with the {colour}
    {colour} is for girls, we sell tools
    something else than {colour}
    the {colour} gives me a headache
    i don't like the {colour}
    i don't like this {colour}
    the {colour} isn't nice
    the {colour} is horrible, take something else
    take another colour than {colour}
    not {colour}, something else
    get rid of that {colour}
    too {colour} now
    i don't want {colour}
    too much {colour}
    is there a nicer {colour}
    a nicer {colour} please
    change the {colour} to something else
    the {colour} is too aggressive
    less {colour}
    can the buttons be less {colour}
    a bit less {colour} please
    the {colour} hurts my eyes
    the colours are old fashioned
    i'm tired of these colours
    i don't like {colour}
    no {colour} please
    everything but {colour}
    the {colour} doesn't go with my logo
    the {colour} does not match my logo
    the {colour} doesn't fit
    the {colour} bites with my photos
    i am not happy with the {colour}
    not happy with the {colour}
  `,
  'Why did other parts change too?': {
    ways: `
      why did the {part} change too
      why is the {part} {colour} too now
      why did the {part} become {colour} as well
      why did you change the {part} as well
      why have the {part} changed too
      how come the {part} changed as well
      and on the other pages too
    `,
    reply: {
      text: 'Some parts share their colour: the main one is that of your buttons, links and icons. “Undo it” takes the last change back, and you can name one part alone, such as “make only the buttons green”.',
      options: ['Undo it', 'Which colours does my app have?'],
    },
  },
  'Why this colour for the {part}?': {
    ways: `
      why did you make the {part} {colour}
      i don't know why the {part} are {colour}
      are the {part} {colour} on purpose
      why {colour} {part}
      why are the {part} {colour}
      why is the {part} {colour}
      why are my {part} {colour}
      who made the {part} {colour}
      since when is the {part} {colour}
      why is the {part} so {colour}
      the {part} is {colour}, why
    `,
    // A function rather than a fixed object, because the first option names the part the question
    // was about, and that is known only once `words` arrive. If `partIn(words)` gives "header",
    // the option reads “Another colour for the header”; if it gives null or undefined, `??` puts
    // in "buttons", so the sentence stays whole. An empty string would not trigger that fallback.
    // The parentheses around the braces are needed: without them the arrow function would take the
    // braces as its body instead of returning the object.
    reply: (words) => ({
      text: 'That is how the design of your app has it. It can have another colour:',
      options: [`Another colour for the ${partIn(words) ?? 'buttons'}`, 'Which colours does my app have?'],
    }),
  },
  'Why is my app {colour}?': {
    ways: `
      why is the top of my app {colour}
      why is it {colour}
      why is my app {colour}
      why is everything {colour}
      why is there so much {colour}
      where does the {colour} come from
    `,
    reply: {
      text: 'That is how the design of your app has it. Name another colour and what it is for, such as “Make the buttons navy”.',
      options: ['Which colours does my app have?', 'Change the colours'],
    },
  },
  'Change the {colour} to {colour}': `
    change the {colour} to {colour}
    can you change the {colour} to {colour}
    change {colour} to {colour}
    swap the {colour} for {colour}
    where it is {colour} now i want {colour}
    the {colour} should be {colour}
    replace every {colour} with {colour}
    make all the {colour} things {colour}
    {colour} to {colour}
    less {colour} more {colour}
    not {colour} but {colour}
    the {colour} must become {colour}
    turn the {colour} into {colour}
    make the {colour} {colour}
    take out the {colour} and put in {colour}
    change all {colour} to {colour}
    what is {colour} now should turn {colour}
    every {colour} bit in {colour} please
    exchange the {colour} with {colour}
    make the {colour} parts {colour}
    where it is {colour} it should be {colour}
    {colour} where it's {colour} now
    use {colour} where it is {colour}
  `,
  'Use {colour} instead of {colour}': `
    {colour} instead of {colour}
    i'd rather have {colour} than {colour}
    {colour} in place of {colour}
    {colour} please, not {colour}
    can it be {colour} instead of {colour}
    i prefer {colour} to {colour}
    {colour} would be nicer than {colour}
    i want {colour} instead of {colour}
    i said {colour} not {colour}
    {colour} not {colour}
    i meant {colour} and not {colour}
  `,
  'Change the colours to {colour} and {colour}': `
    only {colour} and {colour}
    too many colours, only {colour} and {colour}
    just {colour} and {colour} please
    my logo is {colour} and {colour} so the app should be too
    i want it in {colour} and {colour}
    {colour} and {colour} like our logo
    make it {colour} n {colour}
    {colour} and {colour}
    our colours are {colour} and {colour}
    use {colour} with a bit of {colour}
    i want a {colour} and {colour} theme
    the club colours, {colour} and {colour}
    {colour} with {colour}
    {colour} plus {colour}
    a mix of {colour} and {colour}
    something {colour} with touches of {colour}
    our flag is {colour} and {colour}
    make it {colour} and {colour}
    we are {colour} and {colour}
    the brand colours are {colour} and {colour}
    i was thinking of {colour} with {colour}
    do it in {colour} and {colour}
    {colour} for the main things and {colour} beside it
    the team is {colour} and {colour}
    our house colours: {colour}, {colour}
    combine {colour} and {colour}
    can the whole thing be {colour} and {colour}
    make the app {colour} and {colour}
    everything in {colour} and {colour}
    i'd like {colour} with some {colour}
    a {colour} and {colour} vibe
    {colour} and {colour} please
    make it all {colour} and {colour}
    use {colour} and {colour}
    our logo is {colour} and {colour}
    {colour} and {colour} look for my shop
    the shop is {colour} and {colour}
  `,
  'Make the text darker': `
    the grey text should be darker
    make the grey text darker
    more contrast
    and more contrast
    the grey text is hard to read
    can the text be darker
    i can't read the grey letters
    the text is too light
    the pale writing is difficult to read
    the grey writing is too pale
    the text is hard to see
    light grey text on white, who reads that
    stronger text colour
    more contrast please
    i can hardly read the grey bits
    text on the banner isnt readable
    there is too little contrast
    too little contrast
  `,
  'Make the {colour} stronger': `
    the {colour} is weak
    the {colour} isn't {colour} enough
    the {colour} looks like mud
    the {colour} is too weak, make it brighter
    the {colour} looks washed out
    the {colour} is so pale
    the {colour} is a bit dull
    more punch in the {colour}
    make the {colour} pop
    a stronger {colour}
    a brighter {colour}
    the {colour} has no power
    that {colour} looks faded
    the {colour} could be more intense
  `,
  'Make the {colour} a little darker': `
    a darker version of this {colour}
    is there a darker {colour}
    the {colour} is too bright
    make the {colour} less loud
    tone the {colour} down
    the {colour} screams at me
    a deeper {colour}
    {colour} is too much, calm it down
    calm the {colour} down
    calm {colour} down
    the {colour} could be darker
  `,
  'Make the {colour} lighter': `
    the {colour} is too strong
    the {colour} is too strong for me
    the {colour} is too dark
    a softer {colour}
    the {colour} could be lighter
    {colour} is so heavy
  `,
  'Make the buttons a little darker': `
    you can't see the buttons
    i can't see the buttons
    the button colour is too light, you can hardly read what it says
    the buttons are too pale
    the buttons disappear on that background
    a stronger colour for the buttons
    the button is so light i can't see it
    a bit more power in the buttons
    you can't read the white words on the buttons
    the colour is too bright, a deeper one
    the main colour a shade darker
    same colour but darker
    darker tone of the same colour
    the {colour} could be deeper
    the {colour} is too light
    a richer {colour}
    more like a dark {colour}
    the buttons look washed out
    a darker shade for the buttons
    buttons a bit darker
    a deeper colour for the buttons
    swap out the {colour} for something darker
    a darker {colour}
    ok but darker buttons
  `,
  'Lighter buttons': `
    a lighter shade of the {colour}
    softer {colour} for the buttons
    the {colour} is too heavy
    the buttons are too dark
    a paler colour for the buttons
    same colour but lighter
    the main colour a shade lighter
    a pastel version of the {colour}
    the {colour} could be softer
    the buttons are so heavy
    more like a light {colour}
    not such a strong {colour}
    the buttons in a gentler tone
    the {colour} bit is too strong
    soften the {colour}
    a lighter {colour}
    i'd love a softer {colour}
    paler buttons
    the {colour} is too loud
    less bright {colour}
    soft pink or something
  `,
  'Change the background': `
    the page is so white it blinds me
    another colour behind everything
    the background is too white
    background too white
    the app is too white
    my app is so white
    too much white
    it's all so white
    the white is boring
    the background is boring
    another colour behind the products
    i don't like the background
    something other than plain white behind it
    what else could be behind the products
    the white behind everything is so empty
    i want a different background
    another background
    can the background be something else
    a new background
    the ground behind it is dull
    the page behind the pictures looks cheap
    can i choose a background
    the background doesn't fit
    backdrop please, something nicer
    what's behind the things should be different
    something nicer behind the products
    can the background be different
    the page is too white
    the background hurts in the eyes
    the background hurts my eyes
    not so much white
    please not so much white
  `,
  'Can the background move?': {
    ways: `
      can i have a moving background
      video in the background
      animated background
      a background that moves
    `,
    reply: {
      text: 'It stands still, but snow, petals or confetti can fall over the banner, and a soft gradient gives it depth.',
      options: ['Let it snow', 'Confetti on the banner', 'A gradient background'],
    },
  },
  'A gradient background': `
    add a gradient
    a gradient please
    can i have a gradient
    make the background a gradient
    two colours that fade into each other
    a soft colour fade behind everything
  `,
  'Colour my app after my banner': `
    take the colours from my picture
    the colours should match the banner
    make the colours go with my photo
    nothing fits together, the banner has other colours than the rest
    the pictures and the colours clash
    take the shade from that photo of the beach
    use the tones of the picture at the top
    pick the colours from the photo
    match it with the banner
    the buttons should go with the picture
    the banner is lovely, the rest should look like it
    get the colours out of my photo
    the colours of the app should come from that picture
    the photo at the top is warm and the rest is cold
    let everything have the colours of the sunset in my picture
    the picture and the buttons bite each other
    the same tones as in the photo
    harmonise it with the picture
    sample the colour from my banner
    the blue of that glaze in the big photo should be everywhere
    take the colours out of that bouquet in the picture
    take the colours from the picture at the top
    the colours should match the photo
    make the colours fit the banner
    match everything to my picture
    take the green from our paper bags
    take the colour from our packaging
    the colour of our boxes
    the same green as on our shop window
    the colours of our packaging
  `,
  'Find colours that feel calm and natural': `
    the app is too colourful
    the app is too colorful
    too many colors
    it is too colourful
    too colorful
    less colourful please
    less colorful
    the colors are too strong
    softer colors please
    make the colours softer
    make the color softer
    can we start with softer colours
    softer colours please
    colours that are not so strong
    softer colours
    the colours are too loud
    earthy tones please
    something calm like a spa
    natural colours, we make soap by hand
    less colourful
    muted colours
    my shop is all oak and linen, the app should feel like that
    softer on the eyes
    like a walk in the forest
    like moss and stones
    gentle colours
    it screams at me
    it hurts my eyes, so many colours
    it's like a fairground, calm it down
    everything a bit calmer
    quiet colours
    colours that don't shout
    we make yoga things
    like a spa
    soothing
    sand and stone
    pale and peaceful
    nature
    the colours of clay and wool
    toned down
    more subtle
    colours of herbs and earth
    is it too colourful
    organic looking
    it's too colourful for a funeral parlour
    less bright
    tone it down a bit
    serene
    colours like in scandinavia
    more discreet
    i imagine colours like wet clay in the morning
    the page should breathe like my studio does
    everything in those soft baby colours please, nothing screaming, i get enough of that
    may i ask for quiet colours, such as those of tea leaves?
    a little less green
    could it have a touch of the provence
    it should whisper, not shout
    the app should feel natural
    i want it to feel calm
    soft and natural please
    everything should feel soft
    like nature
    make it feel organic
    natural and calm like our soap
    less loud please
    something relaxing
    a softer look
    calmer colours please
    make it look like a spa
    everything is so bright, calm it down
    something quiet and soft
    a peaceful feeling
    like a yoga studio
    clean and calm
    something gentle for a massage studio
    it should feel like a forest
    earth tones please
    calm, like the sea
    fewer colours
    less colour
    more neutral
    natural colours
    neutral tones please
    something natural
    plain and simple colours
    kind of scandinavian
    i want people to feel like they are in a greenhouse
    like walking through a garden
    like a forest
    fresh and green feeling
    everything a bit more quiet
    do you have a nice beige
    make the page calmer
    is there a way to make the page calmer, it's a bit much
    the page is a bit much, calmer please
    i want people to feel calm when they open it
    people should feel calm in my app
    it should feel like a cup of tea
    it should feel like a massage
  `,
  'I want warm colours': `
    friendlier please
    make it friendly
    make it more friendly
    it looks cold
    warmer please
    cosy colours
    a warm feeling like in our café
    colours like a fireplace
    it feels like a hospital in there
    it's as cold as a fridge
    warm it up a bit
    like sitting by the fire
    like grandma's kitchen
    like candlelight
    colours of fresh bread
    it needs some warmth
    golden hour
    it's so clinical
    like a hug
    the colours are icy
    sunset colours
    colours like honey and cinnamon
    warmer tones
    less blue, more warmth
    make it welcoming
    it has no heart
    inviting colours
    like an old tavern
    it wants a fireplace and a cat, spiritually speaking
    the app must be warm like our shop, people get tea when they come in
    the app feels a bit cold
    it should feel like autumn by the fire
    make it look warm and friendly
    i want people to feel at home
    a warm welcome
    like a fireplace
    warm and rustic
    sunny colours
    golden and warm
    rustic please
    like an old barn
    cosy for winter
    a bit warmer
    mediterranean feeling
    like an italian restaurant
    the app looks a bit cold to me
    it feels cold
    it's cold
    it feels like a bank
    the whole thing feels like a bank
    it feels more like a coffee place
    more like a coffee place
    like in a cosy café
    it should feel like coming home
    like a living room
    it looks like a hospital
    it feels like an office
    make it friendlier
    it looks so unfriendly
    mine should be more friendly
    it should be more friendly
    more friendly please
  `,
  'A romantic mood': `
    a feminine look
    make it girly
    make it more feminine
    kind of romantic, it's for weddings
    romantic please
    soft and romantic
    we do weddings, make it dreamy
    something for lovers
    tender colours
    like a love letter
    for brides
    roses and candles, that feeling
    a bit of romance
  `,
  'Cool colours': `
    cold colors
    colder colours
    cool colors please
    cooler colours
    ice cold colours
  `,
  'Strong colours': `
    everything is too pale
    everything looks washed out
    the app is so pale
    a masculine look
    more masculine
    make it manly
    bold colours please
    powerful colours
    it should look strong
    sporty colours
    we sell tools, something strong
    masculine colours
    energetic
    something with power
    with more light
  `,
  'Playful colours': `
    fresh like lemons
    more colour in the app
    add more colour
    can you add more color
    for children
    for kids
    vibrant colours
    more vibrant colors
    i want more colours
    can it be more colourful
    more colorful please
    make it more colourful
    make the app more colorful
    the whole thing looks like a funeral
    it looks so sad
    gloomy, make it happier
    more colour
    it needs more colour
    make it colourful
    happy colours, it is for kids
    it looks so grey and sad
    something cheerful
    make it pop
    it's for children, where's the fun
    like a candy shop
    happy
    make it happy
    more fun
    bright and bold
    colours like a parrot
    liven it up
    too serious for a toy shop
    it's so drab
    rainbow
    like a birthday party
    wake it up
    fun colours
    our customers are five years old
    like ice cream
    it looks like an office, we sell balloons
    vivid colours
    crazy colours
    more life in it
    pop art
    cheer it up
    like a carnival
    bring some joy in
    funky
    everything is grey
    give it some colour
    it's colourless
    we sell puppy toys, so it should make people smile the second they open it
    honey, this is way too serious for a bunch of golden retrievers
    needs more main character energy
    let the colours shout, our people love colour
    should feel like opening a comic, pow bam colours
    it needs more energy
    the app is too quiet for a sports shop
    the whole thing reminds me of a bank
    cute and playful
    make it fun for kids
    colourful and happy
    it should look sweet and cute
    our customers are children
    more colour please
    it should be fun and crazy
    we sell to families with little kids, make it playful
    mostly moms with small kids buy here, so cute
    colourful like candy
    make it look like a party
    it should be happy
    something funky
    colours that pop
    bright and fun
    lively please
    for teenagers
    it is a toy shop, so playful
    more cheerful
    like a rainbow
    i want it colourful
    colourful and crazy
    very colourful please
    as colourful as possible
    wild and bright
    the more colour the better
    something cute please
    cute and soft
    sweet like honey
    something with more energy
    more power
    with more joy
    the colours are so sad
    colours that make happy
  `,
  'Which colours does my app have?': `
    whats my brand colour right now
    what colour are the buttons right now
    which green is this
    what color is the background
    which colour is my app now
    what colour is my app
    what colour are the buttons
    what color are my buttons now
    what colour is the bar at the top
    what colour is the header
    what green is that exactly
    give me the colour code of the buttons
    what are the hex codes
    which colours did you use
    what number is that {colour}
    which {colour} is this
    the printer needs our colour codes
    what's the exact colour of the buttons
    rgb of the main colour
    tell me the codes of the colours
    i need that colour for my business cards
    what's that shade called
    which colours are we using now
    name the colours
    colour codes please
    what's the hex for that {colour}
    list my colours
    which colours do i have at present
    what's my main colour
    what is my main colour
    which colour is on the buttons
    which of them is on the buttons
  `,
  'What is the accent colour?': `
    what is the accent colour used for
    where do i see the accent colour
    what has the accent colour
    what's the difference between accent and main colour
    what are accents
    what does accent mean
  `,
  'Which colours suit my brand?': `
    which colour is best for the buttons
    what colour sells best
    what color should i choose
    which color should i use
    what colors are nice
    what colour looks good
    which colors look good together
    what colors look good
    give me a nice colour combination for candles
    which colours go well together
    suggest a colour combination
    what colour should i take
    which colour would you choose
    i can't decide on a colour
    what goes well with our logo
    do these colours go together
    what colours would you pick for a fishmonger
    is {colour} a good colour for a bakery
    does {colour} go with {colour}
    which colour sells best
    can't decide between {colour} and {colour}
    what fits with {colour}
    what colour would you give a bookshop
    suggest colours
    help me choose a colour
    {colour} or {colour}, what do you think
    what colour goes with gold
    any colour ideas
    what colours are in fashion
    do {colour} and {colour} bite
    recommend colours for my shop
    which colours match our logo
    what colour do people trust
  `,
  'Can the app have the colours of my brand?': {
    ways: `
      buttons same as logo please
      buttons in the colour of my logo
      make the app match my instagram
      the app should match my logo
      same colours as my packaging
      can you take the colours from my logo
      make the top bar the same colour as my logo
      make the background match my logo
      make the buttons match my logo
      the buttons should match my logo
      make the header match my logo
      the menu should match my logo
      change the color of the menu to match my logo
      make the app match my brand colours
      can you use the colours of my logo
      take the colours from my logo
      our brand colours please
      use our company colours
      the app should have the colours of our brand
      i want it in our own colours
      how do i put in my brand colours
      use the same colours as my logo
      the colours don't match my brand
      these are not our colours
      change the colour of my app to match my logo
      match the colours to my logo
      the colours should fit my logo
      the same colours as my instagram
      i want the same colours like on my instagram
      in the colours of my facebook page
      i want the buttons in the colour of my logo
      the buttons in the same colour as my logo
      like the colour of my logo
    `,
    reply: {
      text: 'Gladly. Name them, or write their codes, such as #0f766e. I can also take them from your website or from your banner.',
      options: ['Design my app from my website', 'Colour my app after my banner'],
    },
  },
  'Can I have pastel colours?': {
    ways: `
      light colors please
      i prefer light colors
      i want pastel colours
      pastels please
      soft pastel tones
      pale colours like for a baby shop
      candy colours
      light soft colours everywhere
      something pastel
      pastel
      pastel please
      soft pastel colours
      i like pastel colours
      softer tones
      not so strong colours
    `,
    reply: {
      text: 'Behind your pages, yes. Buttons and links need a stronger colour, or nobody could read them. Which one?',
      options: ['Make the background pink', 'Make the background lavender', 'Make the background mint'],
      completes: 'Make the background …',
    },
  },
  'Can a single page be dark?': {
    ways: `
      dark mode only for the product page
      only the product page dark
      just the cart in dark
      make only the {page} page dark
      can you make just the first page dark
      dark mode for one page
      only the cart in dark
      the home page dark, the rest light
    `,
    reply: {
      text: 'Dark or light holds for the whole app. But each page can have a soft background of its own:',
      options: ['A soft green background for the home page', 'Make it dark'],
    },
  },
  'Can it be dark in the evening alone?': {
    ways: `
      dark mode but only at night
      dark only in the evening
      dark at night and light in the day
      dark mode for the evening
      dark at night and light by day
      it should follow the phone, dark or light
      people look at it in bed at night, can it be dark then
      automatic dark mode
      dark after eight o'clock
      let people choose between dark and light
      a switch for dark mode
      dark at night
      is there a dark mode for my customers
      does the app follow the dark mode of the phone
      can customers switch to dark themselves
      how does it look in dark mode
    `,
    reply: {
      text: 'Your app has one look, by day and by night: I can’t change it with the hour. Shall it be dark all the time?',
      options: ['Make it dark'],
    },
  },
  'Make the text lighter': `
    less contrast
    the text is too black
    the black of the text is too hard
  `,
}
