import type { Ways } from './ways'

/** Colours, light and dark. */
export const colourWays: Ways = {
  'Make it dark': `
    night mode
    dark theme please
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
  `,
  'Make it light again': `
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
  `,
  'Make the buttons {colour}': `
    i want {colour} instead
    our brand colour is {colour}
    change it to {colour}
    can you make the main colour {colour}, that is what our logo has
    we are a {colour} brand
    not this colour, {colour}
    i'd prefer {colour}
    {colour}
    make it {colour}
    everything in {colour}
    i want {colour}
    let's go with {colour}
    the colour {colour}
    a bit more {colour}
    something {colour}
    could it be {colour}
    more {colour}
  `,
  'Change the colours': `
    i don't like the colours
    the colours are ugly
    other colours please
    these colours are not us at all
    can we try different colours
    i hate the {colour}
    the {colour} is ugly
    get rid of the {colour}
    who picked that {colour}
    the {colour} has to go
    anything but {colour}
    change the main colour
    our brand colour is wrong
  `,
  'Change the {colour} to {colour}': `
    swap the {colour} for {colour}
    {colour} instead of {colour}
    where it is {colour} now i want {colour}
    the {colour} should be {colour}
    replace every {colour} with {colour}
    make all the {colour} things {colour}
  `,
  'Change the colours to {colour} and {colour}': `
    {colour} and {colour}
    our colours are {colour} and {colour}
    use {colour} with a bit of {colour}
    i want a {colour} and {colour} theme
    the club colours, {colour} and {colour}
  `,
  'Make the buttons a little darker': `
    the {colour} is too bright
    make the {colour} less loud
    tone the {colour} down
    the {colour} screams at me
    a deeper {colour}
    the button colour is too light, you can hardly read what it says
  `,
  'Lighter buttons': `
    a lighter shade of the {colour}
    softer {colour} for the buttons
    the {colour} is too heavy
  `,
  'Change the background': `
    the background is boring
    another colour behind the products
    i don't like the background
    something other than plain white behind it
  `,
  'Colour my app after my banner': `
    take the colours from my picture
    the colours should match the banner
    make the colours go with my photo
    nothing fits together, the banner has other colours than the rest
  `,
  'Find colours that feel calm and natural': `
    softer colours
    the colours are too loud
    earthy tones please
    something calm like a spa
    natural colours, we make soap by hand
    less colourful
    it is too colourful
    muted colours
  `,
  'I want warm colours': `
    it looks cold
    warmer please
    cosy colours
    a warm feeling like in our café
    colours like a fireplace
  `,
  'Playful colours': `
    more colour
    it needs more colour
    make it colourful
    happy colours, it is for kids
    it looks so grey and sad
    something cheerful
    make it pop
  `,
  'Which colours does my app have?': `
    what green is that exactly
    give me the colour code of the buttons
    what are the hex codes
    which colours did you use
  `,
  'Which colours suit my brand?': `
    what colour should i take
    which colour would you choose
    i can't decide on a colour
    what goes well with our logo
    do these colours go together
  `,
}
