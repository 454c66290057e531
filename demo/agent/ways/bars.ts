import type { Ways } from './ways'

/** The top bar, the logo, the search, the bar at the bottom and its tabs. */
export const barWays: Ways = {
  'Glass tab bar': `
    make the bar at the bottom see through
    the menu should look like glass
    frosted glass for the tab bar
    a transparent bottom bar
    the bar at the bottom like on the new iphones
    blurry glass menu
  `,
  'Floating tab bar': `
    the menu should float
    let the bar at the bottom hover
    a tab bar that doesn't touch the edge
    a round bar that floats over the page
    loose menu at the bottom
  `,
  'Plain tab bar': `
    a normal bottom bar again
    the menu should be flat
    a simple menu at the bottom
    no glass on the tab bar
    the bar at the bottom should not float
    plain old menu
  `,
  'Glass header': `
    header see through
    a transparent top bar
    the bar at the top like frosted glass
    you should see the picture through the header
    blur the header
  `,
  'Smaller icons in the header': `
    the icons at the top are too big
    the cart icon is huge
    smaller symbols up there
    the little cart at the top takes too much room
  `,
  'Make the icons in the header bigger': `
    nobody finds the cart at the top
    the cart icon is too small
    people can't find the basket
    my customers don't see where the cart is
    the symbols up there are tiny
    the bag at the top should stand out
  `,
  'Show only icons in the bottom bar': `
    no words in the menu
    the menu without text
    remove the words under the icons at the bottom
    just the little pictures at the bottom
    the names in the tab bar are not needed
  `,
  'Rename a tab': `
    other names for the tabs
    the tab should be called something else
    the words at the bottom are wrong
    change the names in the menu
    rename the menu
    it says home, i want start
  `,
  'Change the order of the tabs': `
    the tabs are in the wrong order
    the cart should be in the middle at the bottom
    put the search first in the menu
    swap the tabs
    the profile should come last in the bar
    i want the wishlist next to the cart
  `,
  'Can I add a tab to the bar at the bottom?': {
    ways: `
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
    `,
    reply: {
      text: 'The bar at the bottom has its own set of tabs: those that are hidden can be shown, and each can have another name. What has no tab can have a button or a row of icons on the home page.',
      options: ['Rename a tab', 'Change the order of the tabs', 'Add a row of icons that lead through my app'],
    },
  },
  'Can the cart have another icon?': {
    ways: `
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
    `,
    reply: {
      text: 'Press “Designer” at the top of the window, then the bar on the phone: each tab has its icon there, with hundreds to choose from. I can give them all one style.',
      options: ['Use one icon style everywhere', 'Make the tab bar icons green'],
    },
  },
  'Hide the wishlist tab': `
    remove the heart at the bottom
    we don't need a wishlist
    nobody uses the wishlist
    the heart in the menu can go
    take favourites out of the bar
    wishlist away
    no wishlist please
  `,
  'Show the wishlist tab again': `
    people want to save things for later
    where can customers keep what they like
    the heart at the bottom has gone
    bring the wishlist back
    i want a wishlist
    can people have favourites
    a list of things they like
  `,
  'Make the search bar stand out': `
    people can't find the search
    nobody uses the search because they don't see it
    a clearer search
    the search field is hard to see
    my customers keep asking how to search
    put the search where people see it
  `,
  'Put the search bar at the top': `
    search at the top
    i want the search first
    the search should be right at the top
  `,
  'Let the search bar say {text}': `
    the search box could say something like {text}
    another text in the search field
    put {text} in the search bar
    instead of search it should say {text}
    the words in the search field
    write {text} in the search box
  `,
  'Let shoppers search by voice': `
    can people talk to the search
    voice search
    search by speaking
    a microphone in the search
    my customers don't like typing
    like asking out loud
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
    `,
    reply: {
      text: 'The top bar and the bar at the bottom stay by themselves; the search bar scrolls with the home page. A search tab at the bottom is always there.',
      options: ['Show the search tab again', 'Make the search bar stand out'],
    },
  },
  'Put my logo in the middle': `
    the logo should be in the centre
    centre the logo
    logo middle
    the logo in the middle at the top
    why is the logo on the side
  `,
  'Put my logo on the left': `
    logo left
    the logo on the left side
    logo left not center
    logo in the left corner
  `,
  'Put my logo on the right': `
    logo right
    the logo on the right side
    logo in the right corner
  `,
  'Make my logo bigger': `
    the logo is so small
    you can hardly see our logo
    bigger logo, people should know who we are
    more logo
    our sign should be large
    the logo is hard to read
  `,
  'A smaller logo': `
    the logo is too big
    the logo is shouting
    half the size of the logo
    the logo takes too much room
  `,
  'Show the name of my shop in the header': `
    our name should be at the top
    people don't know which shop this is
    the name of the shop is missing
    write our name instead of the logo
    where is my shop's name
    i have no logo, just use the name
  `,
  'The name at the top should be {text}': `
    the name at the top is wrong
    change the name in the header to {text}
    our name at the top should be {text}
    it should say {text} at the top
  `,
  'Put the wishlist icon in the header': `
    a heart at the top
    the favourites up there next to the cart
    wishlist at the top
  `,
  'Make the tab bar icons {colour}': `
    {colour} icons at the bottom
    the symbols in the menu in {colour}
    the little pictures at the bottom should be {colour}
    menu icons {colour}
  `,
  'Make the icons in the header {colour}': `
    {colour} icons at the top
    a {colour} cart icon
    the cart at the top in {colour}
    the symbols up there in {colour}
  `,
  'Show the latest order above the bottom bar': `
    a strip that says how far the order is
    people should see where their parcel is without looking for it
    the last order always in sight
    order status at the bottom
  `,
  'Add a row of icons that lead through my app': `
    buttons to the most important pages
    quick links
    little icons that take you to things
    shortcuts on the home page
    a button for fins and one for wax
    a spot with links to everything
  `,
}
