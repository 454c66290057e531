import type { Ways } from './ways'

/** What is to happen to a part of the app, whichever it is. */
export const partWays: Ways = {
  'Make the {part} bigger': `
    the {part} is hard to read
    {part} hard to read
    nobody can read the {part}
    the {part} can't be read
    {part} bigger
    bigger {part}
    bigger
    a bit bigger
    larger
    too small
    it is still too small
    the {part} is too small
    the {part} are way too small, my customers are older
    the {part} is so tiny i can hardly see it
    i can't see the {part} on my phone
    nobody finds the {part}
    people don't notice the {part}
    people overlook the {part}
    customers keep asking me where the {part} is
    the {part} gets lost
    the {part} should stand out more
    make the {part} more prominent
    the {part} needs to pop
    double the size of the {part}
    increase the {part}
    enlarge the {part}
    give the {part} more space, that is what it is all about
    the {part} could be a size or two up
    why is the {part} so small
    can you blow up the {part}
    i need glasses for the {part}
    the {part} must be more visible
    want the {part} much larger
    the {part} is hard to hit with the thumb
    make it larger
    taller {part}
    the {part} could be a little higher, i mean taller
    show the {part} bigger
    can the {part} be a bit bigger
    {part} bigger pls
    i can hardly see the {part}
    make the {part} stand out
    {part} huge
    the {part} should be more visible
    people don't see the {part}
    can you make the {part} bigger
    bigger {part} please
    i want bigger {part}
    the {part} needs to be bigger
    the {part} could be larger
    the {part} is hard to see
    i can't see the {part}
    she can't see the {part}
    my mother can't find the {part}
    nobody sees the {part}
    the {part} are hard to see
  `,
  'Make the {part} smaller': `
    {part} smaller
    smaller {part}
    smaller
    a bit smaller
    too big
    still too big
    the {part} is too big
    the {part} is huge
    the {part} takes up half of the screen
    the {part} takes too much room
    the {part} is gigantic on my phone
    i have to scroll forever past the {part}
    shrink the {part}
    reduce the {part}
    the {part} is massive, tone it down
    make the {part} less prominent
    the {part} jumps at you
    the {part} is shouting
    the {part} should be slimmer
    a thinner {part}
    flatter {part}
    less {part}
    the {part} is too tall
    you see nothing but the {part}
    does the {part} have to be so big
    the {part} should not be so large
    half the size for the {part}
    make it smaller
    not so big
    the {part} can be a size down
    can the {part} be a bit smaller
    {part} smaller pls
    the {part} take too much room
    can you make the {part} smaller
    smaller {part} please
    the {part} needs to be smaller
    a smaller {part}
    the {part} is way too big
    the {part} takes up the whole screen
    the {part} are too big, i want to see more products
    the {part} is too high
    the {part} is in the way
    the {part} covers everything
  `,
  'Hide the {part}': `
    hide the categories
    remove the categories
    the categories can go
    the {part} isn't true, remove that
    the {part} isn't true any more, take it off
    the {part} is wrong, remove it
    that's not true, remove the {part}
    {part} off
    {part} off please
    hide the {part} until i have more
    hide the {part} for now
    take the {part} off for the moment
    take the {part} off for now
    i don't want people to see the {part} yet
    no {part} yet, we are new
    it is too early for {part}
    make the {part} disappear
    {part} gone
    the {part} gone
    hide the {part}
    remove the {part}
    delete the {part}
    no {part}
    lose the {part}
    drop the {part}
    kill the {part}
    ditch the {part}
    get rid of the {part}
    take the {part} away
    take out the {part}
    take the {part} off
    turn the {part} off
    i don't want the {part}
    i don't want any {part}
    we don't need the {part}
    nobody uses the {part}
    nobody reads the {part}
    nobody looks at the {part}
    the {part} has to go
    the {part} must go
    the {part} is annoying
    the {part} makes me nervous
    i hate the {part}
    what is the {part} for, we don't use it
    why is there a {part}, take it off
    the {part} can go
    can we do without the {part}
    the {part} is not needed
    the {part} is useless to us
    throw the {part} out
    app without {part}
    i never asked for a {part}
    please no more {part}
    the {part} is over, remove it
    scrap the {part}
    bin the {part}
    chuck the {part}
    hide it
    remove it
    take that away
    get rid of it
    delete that
    remove this
    delete this one
    can you remove this
    switch the {part} off
    turn off the {part}
    please take the {part} away
    no {part} please
    can the {part} go
    {part} away
    kick the {part} out
    can you remove the {part}
    i want the {part} gone
    the {part} is ugly, remove it
    take off the {part}
    without the {part}
    do we need the {part}
    show me what it looks like without the {part}
    how would it look without the {part}
    can i see the page without the {part}
    away with the {part}
    away with it
    can you kill the {part} thing
    the {part} is outdated, away with it
    without {part}
    the {part} are not important
    the {part} is not important
    the {part} makes people nervous
    the {part} disturbs
    the {part} disturbs me
    i don't see the point of the {part}
  `,
  'Show the {part} again': `
    the {part} is gone now
    show the {part} again
    show the {part}
    bring back the {part}
    bring the {part} back
    i want the {part} back
    the {part} is gone
    the {part} has disappeared
    put the {part} back
    the {part} was useful, can it come back
    turn the {part} on
    switch on the {part}
    you removed the {part}, i need it
    people miss the {part}
    my {part} vanished
    unhide the {part}
    i miss the {part}
    show it again
    bring it back
    the {part} are gone, i want them back
    can you bring the {part} back
    i deleted the {part} by mistake
    i removed the {part} by accident
    i accidentally deleted the {part}
    i deleted my {part} by accident
    i think i deleted the {part}
    i think i deleted them
    oops, the {part} is gone
    add a search bar on the home page
    i need a search field
    can we have a search bar at the top
    there is no search, add one
    add a menu at the bottom
    add categories
    add prices to the products
    show all {part}
    the {part} are gone
    the {part} are gone now
    my {part} are gone
  `,
  'Where do I see the {part}?': `
    have you deleted the {part}
    did you take my {part} away
    the {part} disappeared
    the {part} have disappeared
    someone told me my app has no {part}
    my app has no {part}
    there is no {part} in my app
    why don't i have a {part}
    i don't have a {part}
    is there no {part}
    where do people find their {part}
    where do customers find the {part}
    where can people see the {part}
    the {part} is missing
    the {part} is not there
    my {part} doesn't show
    where is the {part}
    where is the {part} now
    where's the {part}
    i don't see the {part}
    i don't see any {part}
    where is my {part}
    where did the {part} go
    why is my {part} not showing
    my {part} is missing
    my {part} is not there
    i dont see my {part}
    the {part} isn't showing
    where did my {part} go
    where have the {part} gone
    where can i find the {part}
    where do i see the {part}
    what happened to the {part}
    why can't i see the {part}
    why can't i see the {part} any more
    i can't see the {part} anymore, why
    i can't find the {part} any more
    why are the {part} gone
    why is the {part} not there
    why has the {part} disappeared
    why doesn't the {part} show
    on which page is the {part}
    did you hide the {part}
    did i hide the {part}
    did you remove the {part}
    you removed my {part}
    did you delete my {part}
    did the {part} get lost
    a customer can't find the {part}, where is it
    my wife can't find the {part}
  `,
  'Can shoppers see the {part}?': `
    is there a {part}
    is the {part} still there
    are there {part}
    do i have a {part}
    do we have {part} already
    do i have {part} on my home page
    have i got a {part}
    does my app have a {part}
    is there already a {part} in my app
    is the {part} on
    is the {part} visible
    is the {part} shown
    is the {part} there
    can customers see the {part}
  `,
  'Why have the {part}?': `
    why is there a {part} on everything
    why are there {part} on everything
    what are the {part} good for
    why is there a {part}
    what's that {part}
    what is this {part}
    what's that {part} at the top
    why is there a {part} in my app
    why do i have a {part}
    who put the {part} there
    where does the {part} come from
    i didn't add a {part}, why is it there
    what is that {part} doing there
    what is the {part}
    what are the {part}
    what are those {part}
    what are these {part}
    the {part}, what are they
    the {part} look strange, what are they
    the {part}, what is that
    what is the {part} for
    what are the {part} for
    what is that thing with the {part} for
    what does the {part} do
    what do the {part} do
    what do i need the {part} for
    do i need the {part}
    do i really need the {part}
    why would i want {part}
    what's the use of the {part}
    what happens when somebody taps the {part}
    i don't understand what the {part} are
    i don't get what the {part} is for
    does the {part} annoy people
    what's the point of the {part}
    what's the point of having {part}
    what is {part} supposed to mean
    {part}? what is that supposed to mean
    what does {part} mean
    {part}, what is it for
    is the {part} necessary
    do we really need the {part}
    is the {part} important
  `,
  'What does the {part} say?': `
    what does the {part} say
    what does it say on the {part}
    what is written on the {part}
    what's the title of the {part}
    what is the text of the {part}
    which words are on the {part}
    read me the {part}
    what stands on the {part} right now
  `,
  'Move the {part} to the top': `
    make the {part} the first one
    what if the {part} were at the top
    i'd like to have the {part} at the top
    the {part} should be the first section
    can the {part} go up near the top
    could they go up near the top
    the {part} are way down, nobody sees them
    i want customers to see the {part} before anything else
    people should see the {part} before everything else
    the {part} before anything else please
    {part} first
    {part} to the top
    put the {part} first
    the {part} should come first
    start with the {part}
    i want the {part} at the very top
    the {part} is the first thing people should see
    people should see the {part} right away
    the {part} on top of everything
    the {part} is way down where nobody looks
    nobody scrolls down to the {part}
    lead with the {part}
    open with the {part}
    the {part} belongs at the beginning
    begin the page with the {part}
    the {part} needs to be the first thing
    the most important thing is the {part}, so that goes first
    i want my {part} to show first
    people should see the {part} first
    the {part} at the very top
    {part} up to the top
    first the {part}
    i want the {part} first
    put the {part} category first
    can you put the {part} first
    put the {part} at the top
    the {part} should be first
    move the {part} up to the top
    can you put the {part} on top
    hey, put the {part} on top
  `,
  'Move the {part} to the end': `
    {part} last
    {part} to the bottom
    put the {part} at the end
    the {part} should come last
    the {part} right at the bottom
    the {part} can go all the way down
    the {part} is not so important, put it at the end
    chuck the {part} down the bottom
    finish with the {part}
    i don't want the {part} at the top, put it last
    {part} below everything else
    move the {part} down to the foot of the page
    {part} all the way down
    the {part} at the very end
    {part} last please
    put the {part} last
    the {part} can be at the bottom
    {part} at the bottom
    put the {part} at the end of the page
  `,
  'Put the {part} in second place': `
    the {part} as the second thing
    can we have the {part} second
    the {part} should be the second section
    {part} second please
    {part} second
  `,
  'Put the {part} in third place': `
    let the {part} be the third thing
    the {part} as the third section
    {part} third please
    the {part} in third place
  `,
  'Leave more room below the {part}': `
    more space between the {part} and the {part}
    more room under the {part}
    the {part} is too close to what comes below
    a gap below the {part}
  `,
  'Move the {part} up': `
    the {part} should come earlier
    {part} higher up
    the {part} should be further up
    put the {part} up a bit
    move the {part} one up
    move up the {part}
    move the {part} up by two
    the {part} is too far down
    the {part} is too low on the page
    the {part} is too far down on the page
    you have to scroll too long to get to the {part}
    the {part} a little closer to the top
    move it up
    push the {part} up
    the {part} should be higher
    {part} higher
    the {part} a bit further up
    the {part} should be seen earlier
    people should see the {part} earlier
    the {part} come too late
    too much scrolling until you get to the {part}
    people must scroll too long for the {part}
    it takes too long to get to the {part}
  `,
  'Move the {part} down': `
    {part} lower
    {part} further down
    the {part} is too far up
    the {part} is too high on the page
    push the {part} down a bit
    move the {part} one down
    put the {part} lower, it is not so popular
    the {part} should not be so high up on the page
    move it down
    the {part} should be lower
    the {part} a bit further down
  `,
  'Put the {part} above the {part}': `
    can we have the {part} above the {part}
    the {part} should be above the {part}
    can the {part} be above the {part}
    the {part} must stand above the {part}
    i want the {part} above the {part}
    {part} above {part}
    {part} before {part}
    {part} before the {part} please
    put {part} over {part}
    the {part} should come before the {part}
    first the {part}, then the {part}
    i want to see the {part} first and after that the {part}
    {part} on top of {part}
    the {part} goes above the {part}
    move the {part} up over the {part}
    can the {part} come before the {part}
    i want the {part} before the {part}
    show the {part} before the {part}
    put the {part} over the {part}
  `,
  'Put the {part} below the {part}': `
    the {part} should be below the {part}
    can the {part} be below the {part}
    the {part} should come right after the {part}
    can the {part} go under the {part}
    i want the {part} under the {part}
    {part} below {part}
    {part} under {part}
    {part} after {part}
    put the {part} right under the {part}
    the {part} should come after the {part}
    the {part} belongs beneath the {part}
    i want the {part} directly below the {part}
    can the {part} come after the {part}
    the {part} should be after the {part}
    {part} after the {part}
    put the {part} under the {part}
  `,
  'Swap the {part} and the {part}': `
    swap {part} and {part}
    the {part} and the {part} should change places
    switch the {part} with the {part}
    exchange the {part} and the {part}
    the {part} where the {part} is and the other way round
    the {part} where the {part} is
  `,
  'Make the {part} {colour}': `
    change color of {part} to my brand colour {colour}
    the {part} in my brand colour {colour}
    {part} {colour} instead of {colour}
    {part} in {colour} and not in {colour}
    {part} {colour} not {colour}
    the {part} under the picture should be {colour}
    the {part} below the picture in {colour}
    {part} under the pictures in {colour}
    make the {part} a different colour
    give the {part} another colour
    the {part} needs a different colour
    the {part} has the wrong colour
    the colour of the {part} is wrong
    {part} {colour}
    {colour} {part}
    {part} in {colour}
    the {part} should be {colour}
    i want the {part} {colour}
    can the {part} be {colour}
    paint the {part} {colour}
    {colour} for the {part}
    change the {part} to {colour}
    turn the {part} {colour}
    the {part} in a nice {colour}
    a {colour} tone for the {part}
    colour the {part} {colour}
    i'd like {colour} {part}
    give the {part} a {colour} colour
    what about a {colour} {part}
    the {part} looks better in {colour}
    set the {part} to {colour}
    {part} colour {colour}
    {part} in {colour} please
    i want {colour} {part}
    can you make the {part} {colour}
    the {part} must be {colour}
    the background should be {colour}
    {colour} pages
    everything behind it in {colour}
    a {colour} colour for the titles
    titles in {colour}
    the headings should be {colour}
    {colour} headings please
    i want {colour} titles
    can i have the {part} in {colour}
    {part} to {colour}
    the {part} in {colour} would be nice
    i'd like the {part} {colour}
    change the colour of the {part} to {colour}
    can you make the {part} {colour} coloured
    the {part} should be {colour} too
    can the whole background be {colour}
    the {part} in {colour}
    make the product cards {colour}
    the {part} should be in another colour
    another colour for the {part}
    is there a way to have the {part} in {colour}
    give me options for the colour of the {part}
    options for the {part} colour
    three options for the {part} colour
    show me some colours for the {part}
  `,
  'Make the {part} darker': `
    {part} darker
    darker {part}
    darker
    a bit darker
    the {part} is too light
    the {part} is too pale, you can hardly see it
    a darker shade for the {part}
    the {part} needs more contrast
    the {part} is washed out
    stronger colour for the {part}
    a deeper tone on the {part}
    the {part} should be dark
    can the {part} be dark
    dark {part} please
    text should be black
    {part} too light
    the {part} is too pale
    a darker {part}
  `,
  'Make the {part} lighter': `
    the {part} is too dark for my logo
    {part} lighter
    lighter {part}
    lighter
    a tiny bit lighter
    the {part} is too dark
    the {part} is too heavy
    a softer shade for the {part}
    the {part} could be brighter
    brighten the {part}
    soften the {part} a little
    the {part} should be lighter
    {part} too dark
    the {part} is so dark
    a lighter {part}
  `,
  'Make the {part} rounder': `
    {part} rounder
    round {part}
    rounder
    the {part} should have round corners
    round the corners of the {part}
    round off the corners of the {part}
    soft corners for the {part}
    the {part} has sharp edges
    the {part} is too square
    the corners of the {part} should be softer
    smooth off the {part}
    curvy {part}
    the {part} looks so hard, make it softer
    the {part} should be round
    softer {part}
  `,
  'Make the {part} square': `
    square {part}
    the {part} should be square
    the {part} with straight corners
    the {part} is too round
    no round corners on the {part}
    sharp corners for the {part}
    less round {part}
    i want straight edges on the {part}
    straight {part}
  `,
  'Make the {part} bold': `
    bold {part}
    {part} in bold
    the {part} is too thin
    thicker {part}
    fat {part}
    make the letters of the {part} stronger
    the {part} should be bolder
    heavier {part}
    the {part} in bold
  `,
  'Put the {part} in the middle': `
    {part} in the centre
    the {part} should be in the middle
    the {part} is not in the middle
    middle for the {part}
  `,
  'Put the {part} on the left': `
    {part} on the left
    {part} left
    the {part} should be on the left side
    {part} left, not centred
    move the {part} over to the left
    left align the {part}
  `,
  'Change the {part}': `
    change the menu at the bottom
    how do i change the menu at the bottom
    change the {part}
    how do i change the {part}
    how can i change the {part}
    i want to change the {part}
    can i change the {part}
    i want another look for the {part}
    the banner picture is old
    the {part} is from last year, we have a new one
    another {part}
    a different {part}
    i don't like the {part}
    i don't like the {part} at all
    the {part} is ugly
    the {part} looks odd
    the {part} looks boring
    the {part} looks cheap
    the {part} looks old
    the {part} looks wrong
    there is something wrong with the {part}
    the {part} is not right
    the {part} is not what i wanted
    can you do something with the {part}
    can you do something about the {part}
    something else for the {part}
    a new {part}
    replace the {part}
    the {part} needs work
    the {part} needs a refresh
    improve the {part}
    make the {part} nicer
    a better {part}
    i'm not happy with the {part}
    the {part} bothers me
    the {part} looks like a dentist
    fix the {part}
    something is wrong with the {part}
    the {part} looks strange
    the {part} is boring
    i am not happy with the {part}
    not happy with the {part}
    the {part} doesn't convince me
  `,
  'Centre the {part}': `
    center it
    centre it please
    center the {part}
    centre the {part}
    center {part}
    {part} centred
    the {part} sits too far to the left, i want it centred
    can you center the {part}
    the {part} should be centered
    {part} centered
    i want the {part} centred
    center align the {part}
    align the {part} in the center
    the {part} is not centered
  `,
}
