import type { Ways } from './ways'

/** What shall stand in the app as the merchant says it: announcements, pop-ups, contact, opening hours, reviews. */
export const wordWays: Ways = {
  'Announce {text}': `
    put a line on top that says {text}
    a bar that says {text}
    write {text} at the top
    tell everybody {text}
    tell my customers that {text}
    {text}, put that somewhere people see it
    let people know that {text}
    people should know {text}
    a message at the top with {text}
    put {text} on the home page
    i want {text} to stand there
    it should say {text} on the first page
    write {text}
    a line that says {text}
    put up a notice that {text}
    can you write somewhere that {text}
    add {text}
    add a text
    a few words on the home page
    put a note for the customers
    i want to tell my customers something
    news for my customers
    we have news
    announce something
    a message to all who open the app
  `,
  'Tell my customers that we are closed on Monday': `
    we are closed next week, tell people
    we're on holiday from the fifth to the twelfth, tell people
    closed on monday
    no delivery on friday
    we open later tomorrow
    we have moved
    the shop is closed for a wedding
    say that we are on vacation
    we are back on monday
    we are closed because of the snow
    tomorrow we close at four
    put up that we are ill
    there is a market on saturday, come and see us
    half my customers don't know that we do wedding cakes
    people don't know that we repair bikes too
    new bread every morning at seven
    tell them that cakes need three weeks
    orders before noon go out the same day
    let everybody know that the new candles are here
    say that we ship for free
    free shipping over fifty
    free delivery from sixty euros
  `,
  'Let the announcement say {text}': `
    change the announcement to {text}
    the bar at the top should say {text}
    another text in the announcement
    the free delivery bar should say {text}
    the line at the top is wrong, it must be {text}
    update the announcement
    change the words in the bar
    free delivery is from eighty now, change it
  `,
  'Change the text {text} to {text}': `
    change {text} to {text}
    it should say {text} and not {text}
    {text} instead of {text}
    swap {text} for {text}
    write {text} where it says {text}
    replace {text} with {text}
    make {text} into {text}
    instead of {text} please {text}
  `,
  'Pop-up: {text}': `
    a window that opens and says {text}
    when people open the app it should say {text}
    show {text} when they open the app
    a pop-up with {text}
    {text} as a pop-up
    greet people with {text}
  `,
  'Make a pop-up banner for my store': `
    i want something that pops up
    a window when people open the app
    greet my customers when they open the app
    a welcome message
    something they can't miss when they come in
    say hello to people when they open it
    a pop up
    a welcome for new people
  `,
  'Remove the pop-up': `
    that window that opens all the time is annoying
    no window at the start
    stop greeting people
    the thing that pops up has to go
    people hate pop-ups
  `,
  'Make a drop-in offer banner for my store': `
    an offer that comes in from the top
    a banner that slides down
    an offer for a few seconds when they open the app
    a strip with the offer that drops in
  `,
  'Add our phone number': `
    put our phone number somewhere
    people like to ring me
    customers should be able to call
    where can people find my number
    my telephone number where people can find it
    they want to phone
    a button to call us
    our number on the first page
    call button
  `,
  'Add our address': `
    people don't find the shop
    where we are
    put the address in
    the address of the shop
    how do people find us
    show where the shop is
    a map to the shop
    our street on the home page
    our address at the bottom
  `,
  'Add our opening hours': `
    when we are open
    people ask when we are open
    put the opening times in
    we are open from nine to six
    business hours
    show that we are closed on sunday
    opening times on the home page
    our hours changed
    people come when we are closed
  `,
  'Add our email hello@example.com to the home page': `
    our email address on the home page
    people should be able to write to us
    put our mail in the app
    where can customers write to
  `,
  'Add a contact button': `
    how can people reach us
    a contact page
    contact details
    customers have questions, where do they ask
    a way to get in touch
    people want to talk to us
    contact form
    ask us a question button
  `,
  'Add a WhatsApp button': `
    customers write to me on whatsapp
    whatsapp
    a button for whatsapp
    chat with us on whatsapp
    people should message me
    my customers like to send voice messages
  `,
  'Add links to my Instagram and Facebook': `
    add instagram
    our instagram
    link to our facebook
    we are on tiktok
    people should follow us
    social media
    insta please
    where do i put our socials
    follow us buttons
    put the instagram thing in
    we have 5000 followers, show it
  `,
  'Add my YouTube video to the home page': `
    i have a video
    we made a film about our workshop
    put my video in
    a video of me surfing
    show the clip from youtube
    can i have a video on the first page
    a movie about how we make it
    i filmed our bakery
  `,
  'Make a video banner': `
    something moving at the top
    a film of my products
    make a video of my photos
    a moving banner
    the picture at the top should move
    a clip with my products
    animated banner
  `,
  'Add a review that a customer gave me': `
    a customer said something nice
    put in what anna wrote
    i have a lovely review
    a customer wrote us a letter, can it be there
    show what people say about us
    people love us, show that
    i want reviews on the first page
    real opinions of customers
    a quote from a customer
    testimonials
    social proof
    our customers are happy, how do i show that
    add reviews
    someone gave us five stars
  `,
  'Add trust badges with my own promises': `
    vegan, cruelty free and dermatologist tested as small icons
    show that we are organic
    little icons with what we promise
    free returns, handmade and local with a small icon
    why people should buy from us
    show that it is safe to buy here
    people don't trust us yet
    our advantages
    made in germany should be there
    put up that we use no plastic
    our values
    a seal that we are certified
    guarantee badges
  `,
  'Answer a question that customers ask': `
    people always ask the same
    they ask me ten times a day if we ship abroad
    a place for questions
    questions and answers
    returns fourteen days, unworn, box included
    people ask if it is real silk
    put the answer to how to wash it
    i want a faq
    everybody asks how long it takes
    the same question every day
    a help section for customers
    a page with the rules for returns
    where do i explain how to return something
    our return policy
    write down how shipping works
    terms and conditions
    customers ask about delivery all the time
  `,
  'Say in a few words who we are': `
    people should know who we are
    our story
    something about us
    an about us section
    we are a family business since 1920
    introduce ourselves
    i want to tell how i started
    say something about my workshop
    tell people that i make everything by hand
    a text about me and my horses
    who is behind the shop
    about us page
    we are three sisters and make soap
    put my story there
  `,
  'Add a strip with facts about my shop': `
    numbers about us
    since 1998, 12 people, 3 shops
    a few facts in a row
    short facts with icons
    what makes us special in four words
  `,
  'Can a button open a page on my website?': {
    ways: `
      a button that goes to my blog
      link to my website
      ok what about just a link then
      a link to our booking page
      people should get to my homepage from the app
      put a link in
      a button for the recipes on my site
      link to the return form
      open the website when they tap
      can i link to another page
      a button to our map
    `,
    reply: {
      text: 'Yes. Write: a button “Blog” that opens, and its address, which begins with https://',
    },
  },
  'Where does the banner lead?': {
    ways: `
      when people tap the banner nothing happens
      the banner should go to the new shoes
      the button opens the wrong page
      a tap on the picture should open the candles
      the banner leads to the wrong thing
      link the banner to the sale
      what happens when they tap the picture
      i want the picture to open the wedding cakes
    `,
    reply: {
      text: 'Where a banner or a button leads is chosen in the Designer: press it on the phone there, and choose its link.',
    },
  },
}
