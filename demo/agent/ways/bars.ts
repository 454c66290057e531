import type { Ways } from './ways'

/** The top bar, the logo, the search, the bar at the bottom and its tabs. */
export const barWays: Ways = {
  'Glass tab bar': `
    make the bar at the bottom see through
    the bar at the bottom like on the new iphones
    like ice, that thing down there
    the strip with the icons should be milky
    make the lower bar translucent
    apple has that foggy look at the bottom, i want it too
    the bottom strip is a solid block, let it shine through
    liquid glass
    the row of icons could be like a window
    see through at the bottom please
    blurred bar below
    frosty look for the icons down there
    the menu covers my pictures, make it transparent
    the lower strip should be like a shower door
    see through menu
    transparent menu
    glass effect for the bottom menu
    the icons at the bottom on frosted glass
    i'd like to see my products behind the menu
    bottom like a foggy window
    glassy bottom
    icy menu
    make the bottom bar transparent
    frosted bottom navigation
    glassmorphism for the tab bar
    make the bottom thing see through
    the bar below like glass
    bottom bit clear like water
    translucent tab bar
    the bottom bar shouldn't be solid
    make bottom menu glassy
    give the bottom navigation a frosted look
    the menu should look like glass
    frosted glass for the tab bar
    blurry glass menu
    i want to see the photos through the row at the bottom
    semi transparent menu
    that modern glassy effect for the navigation
    make it see through down there
    shine through menu
    transparent bottom navigation
    blur effect on the bottom bar
    glass look for the bottom bar
    make that menu down there see-through
    see-through menu
    make the bar at the bottom fancy
    a nicer menu at the bottom
  `,
  'Floating tab bar': `
    tabs should be round
    round tab bar
    rounder tab bar
    the menu with round corners
    the menu should float
    a tab bar that doesn't touch the edge
    a round bar that floats over the page
    loose menu at the bottom
    detach the menu from the edge
    the row with home and cart should hang in the air
    like a pill that swims over the page
    can the navigation hover above the content
    the bottom strip shouldn't stick to the rim
    lift the icons at the bottom off the ground
    let the lower bar swim
    an island with the icons at the bottom
    a free standing menu
    the bar down there with round ends and some air under it
    make the nav hang loose
    levitating menu
    menu floating
    make the bottom bar float
    the menu not at the edge but a bit above it
    a rounded bar that floats
    give the bottom menu some air below
    let the icons at the bottom hover
    free floating bar at the bottom
    loosen the menu from the bottom
    make the navigation bar float
    the bar below may float
    bottom menu should be floating type
    let the bottom bit hover
    i'd like a floating menu bar
    the menu shouldn't stick to the edge
    the menu should hover like on my sister's app
    lift the menu off the edge
    let the bar at the bottom hover
    floating menu
    it should hover like on my sister's app
    floating bottom bar please
    floating navigation
    detach the bottom bar
    a bar at the bottom that floats
    can the menu at the bottom be round
    a rounder menu at the bottom
  `,
  'Plain tab bar': `
    glass effect is ugly
    see through bar makes me dizzy
    the bar at the bottom should not be transparent
    i don't like that the products shine through the bar
    not see through
    no glass
    solid bar at the bottom
    bar at the bottom should be solid
    the menu should be flat
    a simple menu at the bottom
    plain old menu
    nothing special at the bottom, just icons
    ordinary menu, like in every app
    put the menu back on the ground
    a solid bar at the bottom again
    the floating strip is in the way
    i preferred the normal strip at the bottom
    no effects on the navigation
    just a straight bar down there
    normal bottom bar
    bottom bar not transparent
    put the menu at the edge again, no hovering
    the hovering menu annoys me
    standard bottom bar
    solid bottom navigation
    default tab bar
    this glass at the bottom is nothing, do it normal
    no fancy stuff at the bottom
    the bar below must be normal
    simple bar below, no glass
    the bottom bar shouldn't be glass
    the menu shouldn't float
    i don't like the see through menu
    i don't want it to float
    could the navigation bar be restored to its standard appearance
    make the bottom menu normal again, not this see through
    no more glass down there
    drop the glass effect of the menu
    stop the floating of the menu
    the see through thing at the bottom confuses people
    stop the menu from hovering
    solid colour behind the bottom icons
    basic menu
    menu without glass
    not this see through bar
    a normal strip of icons
    the glass at the bottom has to go
    it floats, i don't want that
    make the bottom bit plain again
    go back to the standard menu at the bottom
    back to the ordinary bottom bar
    take the glass away from the menu
    the menu is confusing
    a simple bar at the bottom
    fix the menu to the bottom
    the menu floats, can it be fixed
    the bottom menu should be fixed, not floating
    attach the menu to the edge
    the bar at the bottom hovers, make it stick to the edge
    the menu should touch the bottom
    the bottom bar stuck to the edge
    the bar should go from edge to edge
    the bottom menu has a gap below it, close it
  `,
  'Glass header': `
    remove the background of the header
    header without a background
    can the header be see through when i scroll
    header transparent while scrolling
    a transparent top bar
    the bar at the top like frosted glass
    blur the header
    the photo should shine through at the top
    top strip like milk glass
    the bar above is a solid block, make it see through
    let the picture go up under the logo
    clear glass up there
    the upper strip is so heavy, let it be transparent
    blur behind the logo
    foggy top
    translucent strip above
    the part with our logo should be like a window
    top section should be see thru
    no solid colour behind the logo
    top bar transparent
    glass top
    see through top bar
    see the picture through the top bar
    glass for the bar above
    top like frosted window
    let the top shine through
    transparent top please
    transparent header please
    frosted header
    the top bit clear like glass
    top transparent please
    see the wave through the top bit
    upper part should be transparent
    the top bar shouldn't be solid
    top bit clear like water
    top bar see-through
    header see through
    you should see the picture through the header
    transparent header
    make the upper bar transparent
    make the header transparent
    blur effect on the header
    glass effect on top
    could you see the picture through the top bar
    see-through header
    glass at the top
  `,
  'Glass circles around the icons in the header': `
    round buttons at the top
    circles around the icons at the top
    the icons at the top should be in circles
    the back button is hard to see
  `,
  'Make the header {colour}': `
    the strip with our logo should be {colour}
    {colour} behind the logo
    at the very top i want {colour}
    colour the upper strip {colour}
    the part above the search in {colour}
    the logo stands on white, make that {colour}
    top of app in {colour}
    our logo needs a {colour} ground
    the line with the cart up there should be {colour}
    {colour} up top
    header should be {colour}
    change the header background to {colour}
    {colour} header background
    top {colour}
    the top bit {colour}
    upper part in {colour} colour
    above it must be {colour}
    make up top {colour}
    make the top of the app {colour}
    top {colour} like the ocean
    top bar in {colour}
  `,
  'Slimmer header': `
    there is an empty space at the top
    too much space at the top
    the strip at the top is too thick
    there's so much space around the logo up there
    the top takes an inch of the screen
    a thinner strip above
    lower the bar with the logo
    the upper part is too fat
    less height at the top
    the top eats up room, make it flat
    narrow strip at the top please
    cut the top down to the minimum
    reduce the header height
    smaller header
    header is too tall
    compact header
    the top bit is too fat
    upper part is taking too much space
    above it's too high
    top portion reduce
    the top bar shouldn't be so tall
    the top takes up too much space
    the top bar is too thick
    the top bar is too high
    the header is too high
    the top takes so much space
    hide the header
    the bar at the top is too thick
  `,
  'Smaller icons in the header': `
    the icons at the top are too big
    the cart icon is huge
    smaller symbols up there
    the little cart at the top takes too much room
    the bag up there is as big as my logo
    those symbols next to the logo shout
    tone down the little pictures at the top
    finer symbols up there
    the person and the bag at the top are oversized
    shrink the things beside our logo
    the symbols at the top should be more delicate
    the cart dominates the top, make it tiny
    the signs in the upper corner are clumsy
    less chunky icons please
    smaller icons at the top
    icons at the top too big
    cart icon smaller
    the trolley is too fat
    bag symbol smaller
    the signs beside the logo are too large
    i'd like tiny symbols at the top
    the cart sign could be half the size
    top right is so big
    less heavy symbols up there
    icons up top are a bit big
    reduce the header icon size
    the bag up top is massive
    cart symbol is too big
    the signs above are much too big
    the icons at the top shouldn't be so big
    why are the icons at the top so big
    the cart icon doesn't need to be that large
    top icons smaller
    smaller header icons
  `,
  'Plain icons in the header': `
    back button is ugly
    no circles around the icons at the top
    take the circles away from the icons in the header
    simple icons at the top
  `,
  'Make the icons in the header bigger': `
    my customers don't see where the cart is
    the symbols up there are tiny
    the bag at the top should stand out
    grandma can't hit the basket
    the bag in the corner is minuscule
    how do you get to what you've put in the bag, it's invisible
    the little bag symbol is a dot
    thick fingers, tiny symbols at the top
    the corner icons should be easier to tap
    i had to look for the cart for a minute myself
    cart should be clearly visible at top right
    blow up the symbols next to the logo
    a proper big bag at the top
    the shopping bag is hiding in the corner
    the trolley up there should be larger
    icons at the top too small
    cart icon bigger
    can't find the cart
    the trolley is too tiny
    bag symbol larger
    people look for the cart and don't see it
    top right is so small
    the cart at the top could be twice the size
    increase the header icon size
    the little bag up there, nobody sees it
    the basket above is much too little
    the bag up top is teeny
    where's the basket, says everybody
    the cart icon isn't big enough
    where's the basket, my mum couldn't find it
    larger cart icon at the top
    nobody sees the shopping bag
    where's the cart, everybody asks me that
    my customers ring me because they can't find the basket
    where is the cart
    i can't hit the little bag with my thumb
    the cart sign must be larger
    make the cart icon more visible
    cart symbol is not noticeable
    i didn't see the bag myself, dear
    people don't see where their stuff is after adding it
    the icons at the top shouldn't be so small
    why are the icons at the top so small
    customers don't see the cart at the top right
    i want the cart to be more visible
    people don't see the cart
    where is the cart, nobody finds it
    the little basket is too small
  `,
  'Make the header bigger': `
    logo too close to the top
    the logo sticks to the edge
    put a bit of air around the logo
    the logo touches the edge
    more room around the logo
  `,
  'Animate the icons in the header': `
    the bag at the top should wiggle
    let the cart move a bit so they see it
    the symbols up there could pulse
    a little life in the icons at the top
    make the basket jump
    the cart should wink at people
    let the bell shake
  `,
  'Make the tab bar bigger': `
    the words at the bottom are too small
    the words under the icons are too small
    text under the icons bigger
    bigger text under the icons
    the text under the icons is too small
    bigger words under the icons
    the words below the icons are tiny
    i can't read what stands under the icons at the bottom
    larger names in the bottom bar
    the tab names are too small
  `,
  'Show only icons in the bottom bar': `
    the tab names are cut off
    the tabs should only have icons
    no words under the icons
    no text in the menu
    remove the text from the menu
    remove text from menu
    no words in the menu
    the menu without text
    remove the words under the icons at the bottom
    just the little pictures at the bottom
    the names in the tab bar are not needed
    remove the tiny words under the symbols
    everybody knows what a house and a heart mean, no words needed
    the writing below the icons is unreadable anyway
    symbols only down there
    the menu has text that nobody needs
    get rid of home, search, cart written under the pictures
    the words in the lower strip don't fit
    leave the icons, lose the words
    cleaner bottom row without labels
    the text in the navigation is cut off, take it out
    bottom without letters
    no text just icons
    no labels at the bottom
    the words under the icons at the bottom are too much
    delete the text in the bottom menu
    icons are enough
    the names below the symbols can go
    without words down there
    hide tab labels
    icon only navigation
    disable labels in the navigation
    the words under the little pictures below are not needed
    text below icons not required
    lose the words down the bottom
    i just want icons at the bottom, no words
    take out the words in the bottom bar
    labels off in the tab bar
    no captions at the bottom
    icons without text
    hide the words in the menu
    just pictures at the bottom
    remove the text under the icons in the bottom bar
    only symbols in the bottom bar
    there shouldn't be words at the bottom
    words under the little pictures below are not needed
    lower menu without words
    only pictures in the bottom bar
  `,
  'Make the icons in the tab bar bigger': `
    the symbols at the bottom are so tiny
    my thumb misses the little house down there
    larger icons in the menu
    the bottom icons should be easier to tap
    i can hardly see the icons at the bottom
    menu icons bigger
    the small signs below are too little
    increase the size of the tab icons
    bottom symbols bigger please
    the house and the heart down there could be larger
    people with big fingers can't hit the icons at the bottom
    the icons in the navigation need more size
    below the symbols are too small
    the icons at the bottom are hard to hit
    can the bottom icons be a bit bigger
    the icons at the bottom are tiny
    bigger icons at the bottom
  `,
  'Filled icons in the tab bar': `
    thicker icons
    the icons are too thin
    can the icons be thicker
    bolder icons at the bottom
    filled icons
    make the icons at the bottom filled
    the tab icons should be solid
    fill the little pictures at the bottom
    no outlines, full icons at the bottom
  `,
  'Outlined icons in the tab bar': `
    only outlines for the icons at the bottom
    thin line icons at the bottom
    make the icons at the bottom thinner
    the bottom icons should not be filled
  `,
  'Rename a tab': `
    saved is a strange word for a tab
    my tabs are in english
    the labels below the icons are too long
    shorter words under the icons
    the names in the bottom bar don't fit
    change tab names
    change the names of the tabs
    change the words under the icons
    i want different names for the tabs
    can the tabs have other names
    i don't like the names of the tabs
    the tab should be called something else
    the words at the bottom are wrong
    change the names in the menu
    wishlist sounds silly, can it say favourites
    the word profile at the bottom should be me
    the text below the little house is wrong
    the menu at the bottom is in the wrong words
    i want it to say shop and not categories
    the label below the bag should be different
    change what's written at the bottom
    give the tabs our own names
    instead of search it should say find
    home is english, i'd like another word there
    can i choose the words in the lower strip
    the third thing in the menu has a stupid name
    call the tab something else
    under the heart it says wishlist, i want my loves
    the menu says profile, make it you
    change home to start at the bottom
    call the search find
    the words of the menu
    the third icon should have another name
    the bottom menu in my own words
    change the tab names
    custom labels for the tabs
    where it says profile i want my page
    below it says search, it must be zoeken
    name of tab should be changed
    the word at the bottom should be surf shop
    the names below in dutch please
    change profile to account
    call the profile tab me
    other names for the tabs
    rename the menu
    it says home, i want start
    other words under the icons
    account should be called my things
    rename wishlist
    change the name of a tab
    rename home
    other name in the menu
    change home to shop in the bottom menu
    edit the tab labels
    instead of wishlist it should be my teas down there
    another word for shop at the bottom
    {text} should be called {text}
    the word at the bottom should be {text}
    the tab should have another name
    can it say favourites instead
    change the words at the bottom
    the names at the bottom are strange
  `,
  'Change the order of the tabs': `
    the tabs are in the wrong order
    the cart should be in the middle at the bottom
    swap the tabs
    the profile should come last in the bar
    the heart should come before the bag
    i'd like the cart where my thumb is
    search first, then the rest
    the icons at the bottom are in a strange sequence
    can the account be at the far right
    put home in the centre of the bottom row
    cart must be last in menu
    the person should be on the right side of the strip
    switch the places of search and cart at the bottom
    another sequence in the navigation
    shuffle the bottom icons
    the categories belong next to home in the menu
    i keep hitting the wrong icon, swap them
    swap cart and wishlist at the bottom
    other order at the bottom
    cart first in the menu
    put the basket in the middle of the bottom menu
    the profile first, then home
    heart and bag should change places
    move the search to the left in the menu
    sort the icons at the bottom differently
    reorder the navigation
    change the tab order
    rearrange the bottom navigation
    cart should be in the centre below, easy for the thumb
    the basket must stand left below
    put the cart icon next to home down there
    profile should be on the far right at the bottom
    put the search first in the menu
    i want the wishlist next to the cart
    rearrange the icons down there
    order of the menu
    search last in the menu
    i want the cart on the right at the bottom
    can cart be the last tab
    move a tab
    tabs order change
    move profile to the left in the tab bar
    put search in the middle of the bottom bar
    cart to the far right in the tab bar
    can the search tab be in the middle
    the cart tab should be on the right
    home should be the last tab
    put the account tab first
    i want the shop tab beside home
  `,
  'Can I add a tab to the bar at the bottom?': {
    ways: `
      the menu at the bottom has no orders
      there is no tab for orders
      i miss a tab for reviews
      can the bar at the bottom have one more
      add a button to the menu
      one more tab at the bottom
      a tab for our workshops
      put sale in the menu
      i want a menu point for contact
      a new icon in the bar at the bottom that goes to the cakes
      can the blog be in the menu
      a hamburger menu
      a menu at the side
      a menu that slides out from the left
      put the categories in the menu
      another item in the navigation
      add a sale tab at the bottom
      add a new tab
      add an item to the bottom navigation
      custom tab for our blog
      i want workshops in the bottom menu
      extra menu item
      can workshop be down there with the others
      one more button below for offers
      i want a button below for the blog
      extra option in bottom menu
      surf report in the bottom bar
      a repairs button in the bottom menu
      add a book now tab
      one more tab please
      new tab for the showroom
      can the tea school be in the menu below
      put the offers in the menu
      the menu at the bottom has too many buttons
      i want a button for recipes at the bottom
      too many buttons at the bottom
      take one of the buttons at the bottom away
      another button at the bottom
      add a link to the lamps in the menu
      add a link to the {part} in the menu
    `,
    reply: {
      text: 'The bar at the bottom has its own set of tabs: those that are hidden can be shown, and each can have another name. What has no tab can have a button or a row of icons on the home page.',
      options: ['Rename a tab', 'Add a row of icons that lead through my app'],
    },
  },
  'Remove the heart at the top': `
    remove the heart icon at the top
    remove the heart at the top
    hide the heart in the top bar
    the heart next to the cart can go
    no heart in the header please
    take away the heart up there
    get rid of the heart in the corner at the top
    i don't need the heart beside the cart
    remove the wishlist icon from the header
    hide the wishlist icon at the top
    delete the little heart at the top right
  `,
  'Remove the cart at the top': `
    remove the cart icon at the top
    hide the cart in the header
    no cart icon in the top bar
    take the bag away at the top right
    the cart at the top can go, it is at the bottom too
    remove the shopping bag from the top bar
  `,
  'Is the cart at the top?': {
    ways: `
      why can't i see the cart
      how do people get to the cart
      how do people find their cart
      where do people open the cart
      i don't see the cart icon
      the cart icon is gone
      cart icon is missing
      put the cart icon at the top
      the cart should be at the top right
      add a cart icon
      add a cart button at the top
      i want a shopping bag in the corner
      a basket in the header please
      can the cart be at the top
      put the basket in the top bar
      show the cart at the top
      there should be a cart symbol up there
      move the cart to the top
    `,
    reply: {
      text: 'The cart has its icon at the top on the right already, with the number of things in it.',
      options: ['Make the icons in the header bigger', 'Make the icons in the header green'],
    },
  },
  'Can the cart have another icon?': {
    ways: `
      the icons at the bottom are ugly
      i want other icons in the menu
      the cart icon should be a bag
      a basket instead of the trolley
      other icons at the bottom
      can the heart be a star
      change the symbol for the cart
      the icon for home should be a little house
      i don't like the icons at the bottom
      the diya looks like a burger
      different symbols in the menu
      my own icons
      change the cart icon to a bag
      make the cart icon a bag
      make the heart icon a star
      make the home icon a little house
      can the cart be a bag
      use different icons in the navigation
      custom icons for the tabs
      replace the home icon
      other icon for the wishlist
      the bag should be a surfboard
      cart symbol should be a basket
      a ball of wool instead of the heart
      the little house looks like a dog kennel
      the icon must be a wheelbarrow
      can you use a different icon for the cart
      heart icon instead of star for the wishlist
      another symbol for the wishlist
      the icon of the wishlist should be a star
      can the bag be a trolley
      that bag thing should be a surfboard
      heart icon instead of star for wishlist
      a teapot instead of the bag icon
      change the heart to a star
      do you have other icons for the menu
      another picture for the cart
      a different symbol for home
      i want a heart icon instead of the star
      a basket instead of the cart
      other little pictures at the bottom
      use little leaves as icons
      other icons at the bottom please
    `,
    reply: {
      text: 'Press “Designer” at the top of the window, then the bar on the phone: each tab has its icon there, with hundreds to choose from. I can give them all one style.',
      options: ['Use one icon style everywhere', 'Make the tab bar icons green'],
    },
  },
  'Which tabs are hidden?': `
    i deleted a tab by accident
    i deleted the tab by accident, the one with the cart
    one of my tabs is missing
    a tab at the bottom is gone
    there was one more tab before
    i removed a tab and want it back
    the tab has disappeared
  `,
  'Fewer tabs': `
    i want less stuff in the menu down there
    less stuff in the menu
    fewer things in the bar at the bottom
    i want 5 icons below
    only five icons at the bottom
    too many icons at the bottom
    remove a tab
    hide a tab
    delete a tab
    take one tab away
    i don't need all the tabs
    i want only 4 tabs
    one tab too many at the bottom
    five tabs are too much
    there are so many tabs at the bottom
    can we have less tabs
    the bottom bar is too full
  `,
  'Hide the wishlist tab': `
    remove the heart at the bottom
    we don't need a wishlist
    the heart in the menu can go
    the heart down there does nothing for us
    no one saves anything, take the heart off the menu
    favourites in a bakery, come on
    that love icon in the menu is useless
    there are too many icons down there, drop the heart
    people never use the saved items
    kill the wish list
    the heart next to the cart can disappear
    get the favourites out of the navigation
    who needs a wishlist for bread rolls
    nobody uses the heart tab
    heart tab away
    no wishlist
    wishlist off
    the heart at the bottom is for nothing
    delete the favourites from the menu
    one icon less, the heart
    wish list is useless for us
    nobody saves kebabs
    remove wishlist from bottom bar
    disable the wishlist
    turn off the wishlist feature
    the heart below may go away
    wishlist not required
    lose the heart down there
    why is there a wishlist
    we're a kebab shop, nobody needs a wish list
    get rid of the wishlist
    switch off the wishlist
    nobody uses the wishlist
    take favourites out of the bar
    wishlist away
    no wishlist please
    we don't do wish lists
    remove favourites from bottom
    hide wishlist
    remove the wishlist from the menu
    a kebab shop needs no wish list
    delete the wishlist tab
    nobody uses that heart page
    delete the wishlist
    do we need the saved tab
    the saved tab can go
    nobody needs the saved tab
  `,
  'Hide the search tab': `
    the magnifying glass at the bottom is double, there's one at the top already
    search is there twice, take the lower one away
    the search in the bottom row can go
    remove search from the menu
    get rid of the search tab
    no search at the bottom please
    remove the search from the bottom
    the search tab can go
    how do i take out the search at the bottom
    the search at the bottom can go
  `,
  'Show the wishlist tab again': `
    people want to save things for later
    the heart at the bottom has gone
    i want a wishlist
    can people have favourites
    they ask me to keep things aside, can the app do that
    i took the heart away and now everybody asks for it
    customers like to remember things for christmas
    an icon for saved things at the bottom
    a place where they can park the things they love
    the favourites are gone from the menu
    people want to dream first and buy later
    let them mark what they like and find it again
    how can they keep something for payday
    add favourites to the navigation
    wishlist back
    my brides want to save dresses they like
    where can they keep things they like
    a heart in the menu to find things again
    a list for birthdays and wishes
    save for later
    enable the wishlist
    wishlist feature please
    people want to mark the boards they're froffing over
    a place to keep the patterns they like
    wishlist option should be there
    they want to think about it and come back
    is there a way for people to save bikes they like
    why is there no wishlist
    is there a wishlist, i can't find it
    where do people find their wishlist
    people want to bookmark teas
    where can customers keep what they like
    a list of things they like
    brides want to collect their favourites
    wish list please
    my saved items, where's that
    people want to put things aside
    they want to remember it for later
    ladies want to shortlist sarees and show their husband in the evening
    customers want to save plants for the spring
    where's the wishlist
    customers keep asking if they can save chairs for later
    they want to collect things they like
    switch on the wishlist
  `,
  'Show the search tab again': `
    the magnifying glass in the menu has gone
    put a search icon in the row at the bottom
    they'd like to search from every page
    search should be in the menu
    bring the search back into the navigation
    a search button at the bottom
    search bar at the bottom please
  `,
  'Make the search bar stand out': `
    searchbar not white
    the search bar could be prettier
    a nicer search bar
    the search bar is grey on grey
    you can't see where to search
    the search is pale
    the search bar has no contrast
    people can't find the search
    the search field is hard to see
    my customers keep asking how to search
    put the search where people see it
    nobody knows they can type something there
    people call me to ask if we have buttons, they could just search
    we have 3000 screws, the search is the most important thing
    that thin grey line to type in is invisible
    the place where you type is overlooked
    the search drowns between logo and banner
    how do they look for something? i couldn't find it
    typing field should jump at you
    draw attention to the search
    my customers want to look something up and don't see how
    a fat search field
    searching must be easier
    bigger search
    search more visible
    customers ask me for the search and it's right there
    highlight the search
    the search needs to be found
    make it clear that they can search
    search is so pale
    searching is the main thing in my shop
    make search more prominent
    improve the search bar
    search option is not noticed by customers
    people don't see they can search
    nobody notices the search bar
    people overlook the search
    they ask me at the till if i have tulip bulbs, they don't see that you can search
    make it obvious where to search
    nobody uses the search because they don't see it
    a clearer search
    they scroll for minutes and don't see the magnifying glass
    find box more prominent
    a bold search please
    people can't find the lipstick they want although there's a search
    search hard to find
    a proper search field that you notice
    the search bar isn't visible enough
    make the search pop
    make the search more obvious
    hardly anyone finds the search
    people don't find the search
    a bigger search
    my customers don't find the search
    the search should be seen better
  `,
  'Make the search bar smaller': `
    the typing field takes too much room
    the search is a big grey sausage
    we have twenty products, the search needn't be that fat
    slim line for the search
    a flat little box to type in
    the search is more prominent than my logo
    less search
    thinner field please, it looks clumsy
    make it thinner, the search
    the box where you type should be lower
    smaller search
    search too big
  `,
  'Remove the border around the search bar': `
    remove the border around the search
    no line around the search field
    the search bar without a frame
  `,
  'Rounder search bar': `
    rounded search
    the search should have round ends
    the box to type in has hard corners
    search like a pill
    the field with the magnifying glass should have round ends
    soften the search box
    curved search
    the search looks like a form at the tax office, make it round
  `,
  'Can customers search with a photo?': {
    ways: `
      can people search by photo
      search with the camera
      search by picture
      scan a barcode
    `,
    reply: {
      text: 'No, they search with words, typed or spoken.',
      options: ['Let shoppers search by voice'],
    },
  },
  'Hide the search bar': `
    twelve products, what would anybody search for
    the field to type in is useless here
    we're a tiny shop, no search needed
    get that typing box off the front
    take the magnifying glass line out
    search can go, they know what they want
    nobody types anything in there
    i don't want people to search, they should browse
    empty grey box on top, remove it
    the search takes up the best place
    no search
    search off
    remove the search
    remove the search, we have eight products
    six products and a search, that's silly
    you don't need a search for ten cakes
    the search is pointless with so few things
    away with the search
    nobody searches here
    drop the search
    take the search bar away
    disable search
    lose the search
    search not required, only 20 items
    the search may go away
    bin the search bar
    get rid of the search field
    why is there a search bar
    there shouldn't be a search
    i have 6 products, why is there a search
    i don't need a search bar
    search is overkill for twelve teas
    hide search
    we don't need a search
    remove the search bar from the homepage
    search is overkill for 12 teas
    the search thing, can it go
    take out the search
  `,
  'Show the search bar again': `
    there used to be a field to type in
    how can people look for something now
    the search vanished from the front page
    they can't look up anything
    i need the box with the magnifying glass
    there is no search in my app
    customers want to type what they're after
    my app has no search
    can you add a search function
    people should be able to look for a colour of yarn
    put a search on the first page
    want search option
    search back
    add a search
    show search
    there was a search and now it's gone
    my customers want to search
    how do they search for something
    bring the search
    a search please
    enable search
    add a search bar
    turn the search on
    why is there no search bar
    there should be a search
    the magnifying glass is missing
    i can't find the search
  `,
  'Put the search bar at the top': `
    search at the top
    i want the search first
    the search should be right at the top
    type field above everything
    the search belongs over the banner
    the first thing should be the search
    can the search go above the pictures
    people should search first and look later
    search box on top of the page
    move the magnifying glass field up
    put the search at the bottom
    the search should be somewhere else
    move the search
  `,
  'Let the search bar say {text}': `
    the search box could say something like {text}
    another text in the search field
    put {text} in the search bar
    instead of search it should say {text}
    the words in the search field
    write {text} in the search box
    the grey words in the search should be {text}
    ask them {text} in the search
    the hint in the search field, {text}
    where it says search products i want {text}
    {text} inside the search
    let it say {text} where people type
    a funny question in the search box
    the search should invite people, with {text}
    replace the words in the typing field by {text}
    a different hint in the search
    what are you looking for, that should stand in the search
    change the search placeholder to {text}
    search placeholder: {text}
    placeholder text in the search bar
    edit the search placeholder
    in the search it should stand {text}
    in search box {text} should come
    the search bar could ask {text}
    the search bar text is weird
    change what the search bar says
    the words in the search are strange
    write in the search bar what people can search for
    write in the search what they can search
  `,
  'Let shoppers search by voice': `
    voice search
    search by speaking
    a microphone in the search
    my customers don't like typing
    like asking out loud
    my customers are old and can't type well
    a mic so they can just say it
    speaking is faster than typing
    hey, show me red shoes, like that
    they want to say what they need
    search with their voice
    typing with gloves on is impossible, can they talk
    like siri, but for my shop
    a button to speak into
    people who can't spell the names of the wines should say them
    dictate instead of type
    mic in the search
    talk to search
    can they just say what they want
    speak instead of write
    my clients can't type
    use the microphone to find something
    they want to talk to it
    say it and it finds it
    microphone for the search please
    customers want to speak in hindi and search
    yell at the phone and find a board
    they must be able to speak it in
    typing with wet hands is no good
    speech search
    speech recognition for the search
    spoken search
    can people talk to the search
    with kids on the arm you can't type
    ask the app out loud
    add voice search
    enable voice search
    voice search for my customers
    my knitting ladies have arthritis and don't like to type
    can customers search by speaking
    talk instead of type in the search
    voice input for the search
  `,
  'A voice search sheet': `
    the screen that opens when they speak should look like us
    design the page where the microphone listens
    make the voice search look nice
    when you press the microphone it's ugly
    a nicer window for speaking to the search
    the listening screen in our colours
  `,
  'A voice button beside the search': `
    a separate round thing for speaking next to the search
    the mic should stand next to the field and not in it
    a button for the voice to the right of the search
    the microphone gets lost inside the search, put it next to it
    an extra mic button
  `,
  'Can the search or the header stay in sight?': {
    ways: `
      can the search stay always visible, also when you scroll down
      the header should stay when i scroll
      a sticky header
      fix the search at the top
      the search disappears when i scroll
      the menu should not go away
      keep the top bar on the screen
      move search to the bottom
      the search at the bottom where the thumb is
      make the header sticky
      sticky header please
      fixed header
      sticky search bar
      pin the header to the top
      keep the logo bar when i scroll down
      the logo bar disappears when i scroll down
      the header goes away when scrolling, it should not go
      top bar should be fixed
      keep the top bit there when you scroll
      the logo must stay when i scroll
      keep the header visible while scrolling
      pin the top bar
      when i scroll down the logo bar disappears, keep it
      header goes away when scrolling, should not go
      top bar vanishes when you scroll
      logo and cart should stay at the top when you scroll
      put the search on top of every page
      i want the search on all pages
      the search is only on the home page
      the announcement should stay when i scroll
      can the announcement stay at the top when people scroll
      make that bar stay on top when i scroll
      the free delivery line should always be visible
      the announcement disappears when you scroll
      keep the announcement on the screen
      make the announcement sticky
    `,
    reply: {
      text: 'The top bar and the bar at the bottom stay by themselves; the search bar and your news scroll with the home page. A search tab at the bottom is always there.',
      options: ['Show the search tab again', 'Make the search bar stand out'],
    },
  },
  'Can the logo have another font?': {
    ways: `
      the name of the shop at the top should look handwritten
      letters for my name at the top should be handwriting style
      another font for the name at the top
      the name in the header in another font
      the shop name in a nicer font
      i don't like the font of the logo
      change the font of my logo
      the letters in the logo are ugly
      another font for the logo
      the text in the logo is too small
      make the logo font bolder
      can you change the words in the logo
      make the logo green
      the logo should be white
      another colour for the logo
    `,
    reply: {
      text: 'Your logo is a picture, with its letters and colours in it. Another picture can take its place.',
      options: ['Change the logo in the header'],
    },
  },
  'Change the logo in the header': `
    i cant find the logo setting
    where is the logo setting
    upload my logo
    can i upload my logo
    i want to upload our logo
    i want my own logo
    can i use my own logo
    my own logo please
    that's not our logo
    the app still has the old logo
    i have a new logo
    new logo please
    change my logo
    the logo is wrong
    here is the right logo
    use the white logo
    logo looks squashed
    the logo looks stretched
    the wrong logo is there
    where is my logo
    there is no logo
    that's not my logo
    put our logo in
    add our logo
    why can't i see my logo
    i can't see my logo
  `,
  'Put my logo in the middle': `
    the logo should be in the centre
    centre the logo
    the logo in the middle at the top
    why is the logo on the side
    our name sits in the corner, it belongs in the centre
    the crest should be in the centre like on our door
    not left, in the middle, the logo
    logo centre please, looks more noble
    why isn't the emblem in the middle
    in all the luxury apps the sign is in the centre
    it hangs on the left, that bothers me
    balance the top, logo in between
    center align our brand at top
    middle of the top for our sign
    granddaughter says the logo must be in the middle
    logo centred
    logo centered
    center the logo
    logo in the center
    the logo isn't centered
    our logo hangs in the corner, it should be central
    the sign in the centre of the top
    middle is better for the logo
    can the emblem sit centrally
    center top for our logo
    put our crest right in the middle up there
    can the logo be in the middle
    logo position center
    logo should be in centre only
    the logo shouldn't be on the side
    logo dead centre please
    the logo sits on the left, i want it in the center
    logo middle
    the logo should be centered
    logo middle top
    center logo
    move the logo to the center
    logo dead centre
    the logo must in the middle
    center my logo
    please center the logo
    logo to the center
    the logo should be in the center
    can the logo move
    move the logo
    the logo is too far left
  `,
  'Put my logo on the left': `
    logo left
    the logo on the left side
    logo left not center
    logo in the left corner
    the sign should start at the left edge
    logo to the corner
    not in the middle, to the side where you begin to read
    our emblem at the left of the top
    shift the logo over to the left
    the brand on the left and the icons on the right
    i prefer it at the left, like on our website
    left corner for the sign
    move our mark left
    logo to the left
    the logo should be on the left
    left logo
    logo position left
    move the logo to the left
  `,
  'Put my logo on the right': `
    logo right
    the logo on the right side
    logo in the right corner
    our emblem in the right corner
    the sign belongs on the other side, to the right
    we write from right to left, so the logo goes right
    can the brand stand at the right
    logo over to the right
    shift it to the right, the logo
    logo to the right
    the logo should be on the right
    right logo
  `,
  'Hide the logo': `
    header without logo
    no logo at the top
    i don't want my logo at the top
    take the logo off the header
  `,
  'Make my logo bigger': `
    my logo is a square and looks tiny
    the logo is so small
    you can hardly see our logo
    more logo
    the logo is hard to read
    our name is like ant writing
    who are we? you can't tell from that speck at the top
    my sign painter did a great job and now it's a crumb
    people should recognise us at once
    the crest is so tiny you only see a blob
    make our brand large
    logo needs to be the boss up there
    pump up the logo
    you can't read the second line in our emblem
    our name must be readable from a metre away
    i'm proud of that logo, show it
    more presence for our brand at the top
    the small writing inside the logo is lost
    logo bigger
    larger logo
    you can barely read our name in the logo
    the logo drowns
    a larger sign at the top
    i want everyone to see the logo
    logo needs more size
    logo height up
    logo is not visible properly
    logo's puny mate
    enlarge our logo
    the logo isn't big enough
    nobody can recognise our logo
    logo is too small
    my granddaughters drawing is so tiny up there, you can't see the sheep
    bigger logo, people should know who we are
    our sign should be large
    logo bigger, way bigger
    our logo is so little
    the emblem could be much bigger
    increase the logo size
    my granddaughter's drawing is so tiny up there
    the logo is much too little
    you can't see the sheep in our logo
    the logo shouldn't be so small
    logo bigger pls
    our logo could use more size
    logo bigger please
    the logo is tiny
    make our logo more visible
  `,
  'A smaller logo': `
    the logo is too big
    the logo is shouting
    half the size of the logo
    the logo takes too much room
    we know who we are, the sign needn't be that large
    less logo, more shop
    the crest is bumping into the icons
    modest logo please
    the brand is in your face
    our sign is stretched over the entire top
    tone the logo down
    it's huge, that thing at the top with our name
    make our mark more discreet
    logo is coming very large
    logo smaller
    little logo
    our sign is gigantic
    too much logo
    half as big, the logo
    the emblem should be more modest
    logo takes the whole top
    decrease the logo size
    reduce the logo
    logo's massive, chill
    logo covering the full top
    the logo shouldn't be so big
    why is our logo so big
    the logo doesn't need to be that large
    logo is screaming at me, tone it down
    the logo dwarfs everything
    shrink the logo
    the logo leaves no room for anything else
    the emblem fills the whole top
    logo is too large
    logo too huge
    the logo screams at me
    shrink our logo
    make the logo a bit smaller
    smaller logo please
    the logo is much too big
    our logo takes up too much space
    reduce logo
    logo's massive bro chill
    lil smaller logo
  `,
  'Show the name of my shop in the header': `
    the shop name instead of the logo
    show shop name instead of logo
    people don't know which shop this is
    the name of the shop is missing
    where is my shop's name
    i haven't got a logo yet, so write our name
    nobody knows whose app this is
    it doesn't say anywhere what we're called
    the top is empty, put our name there
    what's this shop called? you can't see it
    our name in words, not the drawing
    you open it and there's no name
    our name is nowhere
    the name over everything
    write our name at the top
    name at the top
    shop name at top
    i don't have a logo
    name instead of logo
    the name of the bakery at the top
    letters at the top with our name
    we have no emblem, the name is enough
    who are we? write it on top
    text instead of a logo in the header
    display the store name in the header
    no logo yet, just put our name up top
    my name must stand above
    just write the name up there, dear
    i want our company name up there instead of a logo
    put our name at the top, no logo
    no logo, just the name
    we don't have a logo so just write the name
    the app doesn't say who we are at the top
    replace the logo with our name in letters
    our name should be at the top
    write our name instead of the logo
    i have no logo, just use the name
    letters instead of the picture at the top
    shop name should come on top
    write who we are at the very top
    no logo, just our name
    just write the name, there's no logo
    print our name at the top
    show my shop name instead of the logo
    shop name should be seen on top
    no logo yet just put salty dog up top
    the name of the shop should be at the top
    i want our name instead of the logo
    i want the shop name instead of the logo
    the name instead of the logo please
    i'd like my name somewhere
    where does my name stand
    my name should be in the app
    my shop's name should be seen
  `,
  'The name at the top should be {text}': `
    the title at the top is cut off
    the name at the top is too long
    the name at the top is wrong
    change the name in the header to {text}
    our name at the top should be {text}
    it should say {text} at the top
    we're called {text}, not that
    it says the wrong company up there, it's {text}
    the top must read {text}
    put {text} up there where the name is
    our new name is {text}, change it at the top
    up there it should just say {text}
    shorten the name at the top to {text}
    the title of the app at the top is wrong, we are {text}
    {text} as the name at the top
    the name at the top is wrong, it's {text}
    change the name at the top to {text}
    at the top it should say {text}
    our name is {text}, please correct it
  `,
  'Put the wishlist icon in the header': `
    put a heart at the top
    a heart icon next to the cart
    i want the heart at the top too
    favourites at the top of the app
    a heart at the top
    the favourites up there next to the cart
    wishlist at the top
    the heart next to the bag in the corner
    favourites should be reachable from the top
    a heart up there so they get back to what they liked
    love icon beside the cart at the top
    saved things one tap away at the top
    can the heart go up to the cart
  `,
  'Put the search icon in the header': `
    search icon instead of the search bar
    just a magnifying glass at the top instead of the long bar
    a little loupe in the header
    search icon at the top
    add a search icon to the header
    a search icon at the top please
    add a search icon at the top
    i'd like the search icon at the top instead of the whole bar
    put a magnifying glass beside the cart
    search as an icon at the top
    only a search icon, not the whole bar
  `,
  'Make the tab bar {colour}': `
    make the menu at the bottom {colour}
    the menu at the bottom should be {colour}
    make the bottom menu {colour}
    a {colour} bar at the bottom
    the bar below in {colour}
    can the bottom bar have a {colour} background
    {colour} behind the tabs
    the strip with home and cart should be {colour}
  `,
  'Make the tab bar icons {colour}': `
    highlighted tab in {colour}
    the chosen tab in {colour}
    the icon you are on should be {colour}
    selected icon {colour}
    the active tab should be {colour}
    the colour of the selected tab should be {colour}
    the active tab in {colour}
    selected tab {colour}
    the selected tab should be {colour}
    {colour} icons at the bottom
    the symbols in the menu in {colour}
    the little pictures at the bottom should be {colour}
    menu icons {colour}
    the house and the bag down there in {colour}
    bottom symbols {colour}
    {colour} for the row of icons
    the symbol of the page you're on should be {colour}
    the chosen icon in the menu is blue, make it {colour}
    colour the little things at the bottom {colour}
    the lower icons are grey, i'd like {colour}
    let the active tab be {colour}
    {colour} signs in the navigation
    tint the bottom icons {colour}
  `,
  'Make the icons in the header {colour}': `
    {colour} icons at the top
    a {colour} cart icon
    the cart at the top in {colour}
    the symbols up there in {colour}
    the bag in the corner should be {colour}
    symbols at the top {colour}
    the person and the cart up there in {colour}
    {colour} bag in the corner
    those black signs beside the logo, make them {colour}
    corner icons {colour}
    the little trolley up there needs to be {colour}
    the upper symbols in our {colour}
  `,
  'Show the latest order above the bottom bar': `
    a strip that says how far the order is
    people should see where their parcel is without looking for it
    the last order always in sight
    order status at the bottom
    where's my parcel, they ask me that all day
    a little line that says your cake is in the oven
    they want to see at once if it has been sent
    the state of the order without digging for it
    like the pizza apps that show how far it is
    a status line that stays on the screen
    i get ten calls a day about where the parcel is
    let them see their running order all the time
    the last purchase should be visible somewhere
    a tracker for the current order
    your order is on its way, something like that at the bottom
    people always ask where their order is
    where is my order
    order tracking
    people want to see how far their order is
    where does my parcel stay, they ask
    the order should be visible while they shop
    let them follow their delivery
    show them that it's being packed
    let customers see their order status in the app all the time
    customers are calling where is my parcel
    they call and call where their plants stay
    order status should be visible always
    folks wanna know where their board is at
    can the app show where the order is at all times
    people keep texting me where their order is
    they call me all day asking where's my cake
    can people see the status of their order while shopping
    live order tracking at the bottom
    show order status
    they call me all day asking where the cake is
    order tracking bar
    show the current order status at the bottom
    customers are calling where is my parcel where is my parcel
    show people where their parcel is without them looking for it
  `,
  'Hide the latest-order strip': `
    the line above the menu with the order can go
    that order thing keeps sitting over the menu
    it shows their last purchase all the time, that's creepy
    the strip with the parcel covers my products
    take the tracking line away
    no order status on every page
    i don't want the order shown all the time
    there shouldn't be an order line above the menu
  `,
  'Add a row of icons that lead through my app': `
    buttons to the most important pages
    quick links
    little icons that take you to things
    shortcuts on the home page
    a button for fins and one for wax
    a spot with links to everything
    shortcuts to the important corners
    a few symbols on the start page to jump somewhere
    a toolbar on the front page
    people get lost, give them signposts
    easy buttons for older people to get around
    big simple symbols for the main things
    jump links
    icon row please
    some buttons on the home page
    help people find their way around
    icons on home that bring you to different pages
    quick buttons
    little buttons on the front to jump to the cart and the search
    icons on the first page that lead somewhere
    a row of small symbols to press
    quick ways to the important things
    links with symbols on the start page
    a few round buttons at the top of the page
    shortcut buttons on the homepage
    can i have some buttons so that people jump to wool, needles, patterns
    small icons for quick going
    buttons on the front that take you places
    some buttons to get around quicker
    can you put some icon buttons at the top of the home page
    a few buttons with symbols that take people to the main pages
    some shortcuts at the top of the home page would be handy
    i want little pictures that take you to search, cart and so on
    signposts at the top of the start page
    quick buttons below the banner
    buttons that take people where they want to go
    a little navigation on the start page
    row of icons
    shortcut icons
    add quick links on the homepage
    icon menu on the homepage
    quick links section
    add shortcuts to the home screen
  `,
  'Can the header be simpler?': {
    ways: `
      make the header simpler
      simplify the header
      a simpler top bar
      the top bar is too busy
      there is too much in the header
      the header is too full
    `,
    reply: {
      text: 'It can be lower, or have smaller icons.',
      options: ['Make the header smaller', 'Smaller icons in the header'],
    },
  },
  'Can the bar at the bottom be simpler?': {
    ways: `
      make the menu at the bottom simpler
      make the tab bar simpler
      simplify the menu
      simplify the bar at the bottom
      the bottom menu is too complicated
      a simpler menu
      the menu at the bottom is too full
      the bottom bar is too busy
      clean up the menu at the bottom
      less stuff in the bottom menu
      the bottom menu has too many things
      the menu at the bottom is confusing
      there is too much in the bar at the bottom
    `,
    reply: {
      text: 'It can have fewer tabs, or icons without words below them.',
      options: ['Fewer tabs', 'Show only icons in the bottom bar'],
    },
  },
  'Can the bar at the bottom be hidden?': {
    ways: `
      hide the bottom menu
      hide the bottom bar
      hide the tab bar
      hide the bar at the bottom
      remove the menu at the bottom
      no tabs at the bottom
      can the bottom bar go away
      i don't want the bar with the icons
      get rid of the navigation
    `,
    reply: {
      text: 'It stays, as shoppers find their way with it. I can hide single tabs, or let your products shine through it.',
      options: ['Fewer tabs', 'Glass tab bar'],
    },
  },
  'Can the bar at the bottom shrink while people scroll?': {
    ways: `
      the bar at the bottom covers my products
      the menu is in the way when i scroll
      hide the menu while scrolling
      the row of icons takes away room for the photos
      let the lower strip disappear when they read
      the bottom bar should get out of the way
      can the navigation slide away
      the menu hides the last product
      more room for the pictures when people scroll, the bar could go
      collapse the menu on scroll
      auto hide navigation
      the thing at the bottom covers the price
      the menu at the bottom takes space when scrolling, can it hide
    `,
    reply: {
      text: 'A plain bar lies flat on the edge, and a glass one lets your products shine through. On iPhones it can also hide while people scroll: press “Designer” at the top of the window, then “Options” and “Bottom bar”.',
      options: ['Plain tab bar', 'Glass tab bar', 'Make the tab bar smaller'],
    },
  },
  'Make the number on the cart {colour}': `
    badge colour on the cart
    {colour} badge on the cart
    the little number on the cart should be {colour}
    the number on the cart is red, i'd like it {colour}
    a {colour} dot on the cart
    can the cart number be {colour}
    change the colour of the number on the basket to {colour}
    i want a {colour} bubble on the cart icon
  `,
  'What is the number on the cart?': {
    ways: `
      can i turn off the number on the cart
      hide the number on the cart
      there's a 2 on the bag at the top, what is that
      why is there a red dot at the cart
      what does the little number mean
      a number sits on the basket
      the 1 next to the bag won't go away
      remove the number from the cart
      what's that bubble on the trolley
      the dot on the cart is annoying
      is that a message, the red thing at the top
      why does it say 3 on the cart symbol
      what's that red 1 on the bag
      a small number is coming on the cart
      why does the basket have a 2 on it
      why is there a number on the cart icon
      what is that red 1 on the bag
      what's the little bell for
      what is the bell at the top
      put a number on the cart icon
      can the cart show how many things are in it
    `,
    reply: {
      text: 'It counts what lies in the cart, so that nobody forgets it. With an empty cart it is gone.',
      options: ['Show me the cart', 'Make the icons in the header bigger'],
    },
  },
  'Why does the search not find something?': {
    ways: `
      search should find typos
      the search is too strict
      i type vase and nothing comes
      the search finds nothing
      no results although we have it
      people type sneaker but we call them trainers
      the search shows the wrong things
      if you misspell it, it finds nothing
      when i look for red wine it shows a sweater
      the search doesn't work properly
      customers search for birthday and get nothing
      it can't find my new candles
      where does the search look
      can it search in the description
      improve the search results
      search for numbers doesn't work
      it doesn't know that couch and sofa are the same
      search doesn't show my products
      search results are wrong
      search isn't working
      no search results
      it says nothing found but i have forty of them
      i typed it and no result is coming
      the search doesn't find my tulips
      searching for fins shows nothing
      the search isn't finding my products
      search broken, it doesn't find glitter
      i type sofa and get nothing
      i typed cactus and it says nothing found but i have 40 cactusses
      people can't find the rocking chair with the search
      they search for it and don't find it
      does the search work
      the search doesn't work
    `,
    reply: {
      text: 'It looks through the names, the categories and the short descriptions of your products. Write the words that people use there, in your shop, and it finds them.',
      options: ['Show me the search page', 'Make the search bar stand out'],
    },
  },
  'Where do people sign in?': {
    ways: `
      where do they log in
      where do customers log in then
      how do they log in without the icon
      where is the login
      where do customers log in
      where can people make an account
      i don't see where to sign in
    `,
    reply: {
      text: 'On their profile: the last tab at the bottom leads there.',
      options: ['Show me the profile page'],
    },
  },
  'What is the person icon at the top?': {
    ways: `
      the menu has an icon i don't know, the one with the person
      what is the icon with the person
      the little man at the top, what is that
      do i need the person icon
      why is there a little man at the top
      what does the head symbol do
      the person in the corner, what is it for
      take the little person away
      remove the account icon from the top
      the profile icon next to the logo bothers me
      who is that in the corner
      can the account symbol go to the bottom
      i don't want the face icon
      there is a user icon on the left
      people think the person at the top is me
      what's the little man icon on the top left
      the thing with the person
      the little man
      the little person
    `,
    reply: {
      text: 'It leads shoppers to their profile. With your logo on the left, it makes room for it.',
      options: ['Put my logo on the left'],
    },
  },
  'What is the tab bar?': {
    ways: `
      what is a tab
      what do you mean by header
      which one is the tab bar
      tab bar? what's that
      what's the difference between header and banner
      i don't know what a header is
      what is navigation
      what do you call the row at the bottom
      what's the thing at the top called
      explain tabs to me
      where's the header
    `,
    reply: {
      text: 'The tab bar is the row of icons at the bottom of the phone. The header, or top bar, is the line at the very top with your logo and the cart.',
      options: ['Glass tab bar', 'Make my logo bigger'],
    },
  },
  'What is the wishlist for?': {
    ways: `
      what is a wishlist
      what does the heart do
      what are the hearts for
      what happens when people press the heart
      why would anybody want a wishlist
      where do people find what they have hearted
      can people save things for later
      what is saved in the app
      what is this heart
      what are these hearts for
      the heart thing, what is it
      the menu says saved, what is that
      what does saved mean
      what is saved
      why is there a heart on the products
      what does the little heart do
      where does saved come from
      what's the difference between saved and cart
      nobody understands the heart button
    `,
    reply: {
      text: 'A tap on the heart keeps a product in the shopper’s wishlist, so that they find it again later.',
      options: ['Show the wishlist tab again', 'Hide the hearts on the cards'],
    },
  },
  'Remove the microphone': `
    hide the camera thing next to the search
    the little thing next to the search can go
    hide the microphone thing next to it
    remove the microphone
    there is a microphone in the search, take it off
    nobody speaks to their phone
    no voice search
    turn the voice thing off
  `,
  'Show the logo again': `
    can i have my logo instead of the name
    logo instead of the name at the top
    i want my logo up there, not the name
    replace the shop name with my logo
    my logo should be at the top again
  `,
  'Can the header show the logo and the name?': {
    ways: `
      i want my name and my logo
      logo and name next to each other
      the name beside the logo
      both the logo and the shop name at the top
    `,
    reply: {
      text: 'One of them: your logo, or the name in letters. A logo with the name in it shows both.',
      options: ['Change the logo in the header', 'Show the name of my shop in the header'],
    },
  },
  'Can the bar at the bottom be at the top?': {
    ways: `
      can the menu at the bottom be at the top
      put the tabs at the top
      i want the menu on top
      can the tab bar be on the side
      menu on the left side please
    `,
    reply: {
      text: 'It stays at the bottom, where thumbs reach it. Its look can change, though:',
      options: ['Floating tab bar', 'Glass tab bar', 'Show only icons in the bottom bar'],
    },
  },
  'Can the header be hidden?': {
    ways: `
      make the header disappear
      remove the header
      hide the top bar
      no header please
      can the bar at the top go
    `,
    reply: {
      text: 'It has to stay, as shoppers reach their account and the cart there. It can take less room, though:',
      options: ['Slimmer header', 'Glass header'],
    },
  },
  'Make the icons in the header white': `
    cart icon isn't visible on my dark header
    i can't see the icons on the dark header
    the icons vanish on the dark bar
    black icons on a black bar
  `,
  'Can the bar at the bottom have a line?': {
    ways: `
      a line above the bottom menu
      thin line on top of the tab bar
      border above the bottom bar
      separate the bottom menu from the page
    `,
    reply: {
      text: 'It has no line of its own. Floating above the page, or in another colour, it stands out from it:',
      options: ['Floating tab bar', 'Make the tab bar light grey'],
    },
  },
  'Make the tab bar smaller': `
    bottom bar is too fat
    the menu at the bottom is too thick
    the bottom menu takes too much room
  `,
  'What happens when people tap the logo?': {
    ways: `
      make the logo clickable
      where does the logo lead
      can people tap on my logo
    `,
    reply: {
      text: 'Nothing: it is there to be seen. The first tab at the bottom leads home.',
    },
  },
}
