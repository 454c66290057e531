/*
 * Gathers the phrasings for texts, pop-ups, contact details and reviews under the sentence each
 * group stands for, one phrasing to a line. An entry with a plain string stands for its key; an
 * entry with a reply is answered by that reply, and the news entry computes its own through
 * newsFrom. That function tries newsIn, then its patterns from most telling to loosest, and at the
 * end takes a short message as the news itself. The patterns are constants declared below it,
 * which works because newsFrom is merely stored in wordWays while the module loads and runs later.
 */
import { capital } from '../wishes/design'
import { newsIn, whereTo } from '../wishes/news'
import type { Reply } from '../wishes/wish'
import type { Ways } from './ways'

/**
 * Counted in characters over the whole message, spaces and punctuation included, and 80 itself
 * still passes. The last step of newsFrom is the one place that reads it: what ABOUT, TELLS_PEOPLE
 * or GIVEN cut out of a message is bounded by the counts inside those patterns, such as 4 to 60
 * characters after "about". A higher limit lets longer messages go to whereTo word for word; a
 * lower one makes more of them end in the question for the wording.
 */
const LONGEST_NEWS = 80

/** What a merchant tells in passing, and wants their customers to know. */
function newsFrom(words: string): Reply {
  // newsIn gets the untouched message before anything else looks at it. The patterns further down
  // are loose and could match the same message, so with this call behind them a reply that newsIn
  // has ready would lose to a general one.
  const news = newsIn(words)
  // The steps below see just what newsIn leaves over. When a change to one of the patterns seems
  // to have no effect on a message, it may have been answered here already. From here on the order
  // runs from messages that carry their news to messages that merely ask for a place, and the
  // first step that fits decides.
  if (news) return news
  // The default of `subject` is evaluated when ABOUT has no match, because its capture can't be
  // missing from a match; so ABOUT wins where both fit. "Tell people about our new shop" gives
  // "our new shop" through ABOUT. "Say we are closed on Monday" has neither "about" nor "that", so
  // TELLS_PEOPLE gives "we are closed on Monday". ABOUT must fit from the start of the message,
  // while TELLS_PEOPLE may begin later: "we're back from holiday, tell people we open at nine"
  // yields "we open at nine". Without any match `subject` is undefined.
  const [, subject = TELLS_PEOPLE.exec(words)?.[1]] = ABOUT.exec(words) ?? []
  // A subject is passed on as news if it has more than one word and doesn't end in a mere topic.
  // "Say that shipping is free" gives "shipping is free", which ends in "free" and goes to
  // whereTo. "Add a line about returns" gives the single word "returns", and "add something about
  // shipping times" ends in "times": both name what the text is about without telling it, so the
  // merchant is asked for the words. Either way the function returns here, and the looser patterns
  // don't get to see a message with a subject.
  if (subject)
    return / /.test(subject) && !NEEDS_WORDS.test(subject)
      ? whereTo(capital(subject.replace(ON_A_PAGE, '')))
      : { text: 'What shall it say?', completes: 'Announce “…”' }
  if (ASKS_WHERE.test(words)) return TELL_ME
  // Looks for an order that brings its text along without "about" or "that". From "write sorry we
  // are late with orders" it takes "sorry we are late with orders"; a full stop or exclamation
  // mark at the end stays out of the capture. The words ruled out at the start of the capture mark
  // a description instead of a text: "add tips for watering" is refused because of "tips" and
  // falls through to ORDERS. Without a match the empty array leaves `given` undefined.
  const [, given] = GIVEN.exec(words) ?? []
  // Unlike a subject, this text isn't tested for a space or a topic at its end, since GIVEN
  // demands two words, a space and at least four more characters. It must stand before ORDERS:
  // "write sorry we are late with orders" begins with one of its verbs too, and the other way
  // round the merchant would be asked for words that are already there.
  if (given) return whereTo(capital(given))
  // Takes requests that name the listeners and no message, such as "let everybody know". That one
  // has 18 characters, so without this step it would pass the length check at the end and be
  // offered as the news itself. No message fits both this pattern and ORDERS, as they expect
  // different verbs after the polite opening; the two steps differ in how they put the question.
  if (ASKS_TO_TELL.test(words)) return { text: 'What shall I tell them?', completes: 'Announce “…”' }
  // What is left of the orders by now has neither a subject nor a text that could be used as it
  // stands. "Add our Tuesday market location" gets here: there is no "about" or "that", "add" is
  // no verb of TELLS_PEOPLE, and GIVEN refuses a text that begins with "our". Asking keeps the
  // order itself, with its "add" in front, from being taken for the announcement.
  if (ORDERS.test(words)) return { text: 'What shall it say?', completes: 'Announce “…”' }
  // No pattern has fitted, so the message is taken as a plain statement that can stand as it is.
  // "We are closed because of the snow" has 33 characters and goes to whereTo whole. "We have a
  // stall at the market on Sunday, it would be nice if people knew" has 72 and still passes, with
  // its second half. Above the limit nothing is shortened or cut; the merchant is asked for the
  // words instead. An order or a question that slips past the patterns above ends up here too, so
  // new kinds of them need a step before this one.
  return words.length <= LONGEST_NEWS
    ? whereTo(capital(words))
    : { text: 'I can tell your customers. In which words?', completes: 'Announce “…”' }
}

/** "Where do we write what is in season this week?" */
const ASKS_WHERE =
  /^\W*(?:(?:ok|and|so|but|then)\W+)*(?:where|how) (?:do|does|can|could|should|would) (?:i|we|people|the)\b/i
/**
 * newsFrom hands out this same object each time, so changing it in one place would change later
 * answers as well. Its `completes` has the form of the key "Announce {text}" in wordWays, as have
 * the other questions that newsFrom asks; if that sentence is ever reworded, they have to follow.
 * The tests won't tell, since they look at the `options` of fixed replies and neither at
 * `completes` nor at replies that a function gives.
 */
const TELL_ME: Reply = {
  text: 'Tell me, and I put it at the top of your home page. What shall it say?',
  completes: 'Announce “…”',
}

/** "Our return policy" names what shall be told, and doesn't tell it. */
const NEEDS_WORDS = /\b(?:polic(?:y|ies)|times|hours|rules|terms|conditions|prices|shipping|delivery|returns?)$/i
/**
 * Cuts the place off the end of a subject, as it says where the news shall stand and isn't part of
 * it. From "add a line about our repair service on the home page" comes the subject "our repair
 * service on the home page", and "our repair service" goes on to whereTo. The space in front
 * belongs to the match, so none is left hanging. It needs "the", "my" or "our" before the place
 * and the end of the text behind it: "on top" stays, and so does a place in the middle of a
 * sentence. Without a match the subject is unchanged.
 */
const ON_A_PAGE = / (?:on|in|at) (?:the|my|our) (?:home ?page|first page|app|top)$/i
const ORDERS =
  /^\W*(?:(?:please|can you|could you|i want to|i want|i'd like|let'?s) )*(?:add|put|write|show|mention|say|make|give|a|something)\b/i
/**
 * One to three words may name the listeners, so "let all my customers know" and "tell people
 * please" both fit. The end of the message has to follow, which keeps out requests that go on to
 * say something: "let people know about our new cafe" doesn't fit here and is a case for ABOUT. In
 * the listeners' place just letters, digits and underscores count, so a comma or an apostrophe
 * there prevents a match.
 */
const ASKS_TO_TELL = /^\W*(?:please |can you |could you )*(?:tell|inform|let) (?:\w+ ){1,3}(?:know\W*)?(?:please\W*)?$/i

/** "Write sorry we are late with orders" has all the words already. */
const GIVEN =
  /^\W*(?:(?:please|can you|could you) )*(?:add|put|write|say|mention) ((?!(?:an?|the|my|our|some|something|anything|about|that|this|it|to|hi|hello|up|in|on|of|tips|info|more)\b)\S+ \S+ [^,.!?:]{4,50})[.!]*$/i

/** "I'd like to tell people we have a stall at the market", "say we are closed on Monday". */
const TELLS_PEOPLE =
  /\b(?:tell (?:people|them|every\w+|(?:(?:all|my|our|the) )*customers)|say|write|mention|announce) (?:that )?((?:we|our|the|i) [^,.!?]{4,60})[.!]*$/i

/** "Tell everyone about our new shop in Leeds", "add a line about free returns", "the page needs something about gifts". */
const ABOUT =
  /^(?:(?:(?:please|can you|could you|i want to|let'?s|how do i|how can i) )*(?:tell|announce|inform|add|write|put|say|mention|show|let)\b|[^,.!?]{0,30}\bneeds something)[^,.!?]{0,40}? (?:about|that) ([^,.!?]{4,60})[.!]*$/i

/** What shall stand in the app as the merchant says it: announcements, pop-ups, contact, opening hours, reviews. */
export const wordWays: Ways = {
  'Announce {text}': `
    put a box with {text}
    we want a thing on the first page that says {text}
    a text box on the home page: {text}
    a little board at the start which has the words {text}
    we need a place with {text}
    put {text} under my logo
    {text} below the logo
    a slogan under the logo: {text}
    put a line on top that says {text}
    write {text} at the top
    write {text} on top
    write {text} in the bar
    write {text} in the {colour} bar
    put {text} in the strip
    tell everybody {text}
    {text}, put that somewhere people see it
    people should know {text}
    put {text} on the home page
    i want {text} to stand there
    it should say {text} on the first page
    put up a notice that {text}
    can you write somewhere that {text}
    add a text
    put a note for the customers
    i want to tell my customers something
    news for my customers
    we have news
    a message to all who open the app
    could you write {text} in big letters where everybody sees it
    can it read {text}
    a notice: {text}
    write something nice in the green bar
    put our slogan on the home page
    show our motto at the top
    put something else in the bar at the top
    change what the bar on top says
    the text in the green bar is old, i need another one
    {text} should be the first thing they read
    put a strip with {text}
    hang up a sign in the app
    where do i put a message for everyone
    let me write a few lines on the home page
    i'd like to leave a note on top
    put a headline there
    can there be a bit of text between the pictures
    i want to add some words of my own
    inform my customers about something
    show a message in the app
    write something above the products
    a small line of text under the banner
    display {text}
    mention {text}
    make it known that {text}
    on sundays we do brunch, tell folks
    how do i say in the app that we accept old batteries
    i'd like to tell people something, where does it go
    there's something everybody should know before they order, can that be at the top
    can you put {text} where they see it first
    I want everyone to read this: {text}
    please write {text} somewhere on the front page
    it would be good if it said {text} at the top
    please put in {text}
    a line like {text}
    put {text} at the top
    write {text} somewhere on top
    a line at the top that says {text}
    add a text {text}
    can you write {text} on the first page
    i want {text} above everything
    add {text} to the home page
    please show {text} to everyone
    everyone should read {text}
    {text} in big letters at the top
    put a line with {text} on the start page
    i want people to see {text} first
    mention {text} somewhere
    a text like {text} would be nice on the first page
    a sign that says {text}
    add {text}
    write {text}
    a note that says {text}
    i want {text} written somewhere
    can it say {text} when you open the app
    a line that says {text}
    a greeting like {text}
    tell people {text}
    everybody has to know {text}
    put a text that says {text}
    add a thank you message
    add a message
    put a message on the home page
    i want to write something on the home page
    some text on the first page
    a small text at the top
    {text} in big letters on top
    {text} on top
    show {text} on top
    add an announcement
    i want an announcement
    i need an announcement
    can i have a notice at the top
    add a announcement
    i need an announcement bar
    i want to announce something
    add a welcome text
    put a welcome message
    add a subtitle
    add a tagline
    add a slogan
    add our slogan: {text}
    our tagline is {text}
    add a poem
    say hi to my customers
    add some text
    add news
    add some news
    news: {text}
    announcement
    motto
    add a sale text
    add a second announcement
    add another announcement
    can i have two announcements
    add a sentence
    write a text
    i want to add a text
    write that {text}
    tell them that {text}
  `,
  'News for my customers': {
    ways: `
      i want to tell people about our new store in leeds
      tell people about our new shop
      let people know about our new cafe
      i want to tell my customers about our new opening
      add an announcement that we are closed on monday
      an announcement that the workshop is full
      add something about shipping times
      something about our delivery on the home page
      add a section for our christmas market stall
      a section about our summer fair
      my shop has a new slogan: slow living
      our new slogan is warm hands, warm heart
      we have a new motto: bake it happy
      free stickers with every order, put that up top
      add a free shipping banner
      a banner for our free delivery
      free coffee with every cake, show that up there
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
      free gift with every order
      a free sample with each order
      we have a stall at the market on sunday, it would be nice if people knew
      we have a market on saturday, tell people
      tell everyone about our new shop in leeds
      orders are late this week, please let customers know
      tell people we are on holiday
      we had a flood, let everybody know
      customers should know that we moved
      people should know about our free returns
      add a line about free returns
      show that we ship worldwide
      say somewhere that everything is handmade
      say that shipping is free
      people don't know that delivery is free
      write that we are closed tomorrow
      put the tasting on friday on the front
      i want to tell people about our workshops
      the farm is closed next week
      we are sold out of bread
      we only deliver on thursdays
      our cakes are made to order, people need to know that
      we only sell to adults
      we take card and cash
      our book club meets every tuesday at seven
      the workshop is on saturday
      there is a tasting on friday
      the new season starts on monday
      i'm on holiday until the tenth
      strawberries are in
      fresh eggs every morning
      the shop has moved
      we have a stand at the christmas market
      parking is free behind the shop
      no deliveries on monday
      there are delays because of the strike
      our phone is broken, people should write
      people need to order before noon
      customers need to know we are on holiday
      minimum order is twenty
      tell people please
      let everybody know
      the home page should say something about our workshops
      something about the tasting on the front would be good
      mention our repair service
      say something about our check-ups
      we are a small family business, say that somewhere
      lessons are every saturday at ten and cost 45 euros
      let's add something about our lessons
      we have a cheese of the month, where do i put that
      something about our classes
      we teach pottery on wednesdays
      add tips for watering
      i want to write something about our bread
      tell them about the class on saturday
      our guided tour is on sunday at two
      a section with care tips
      put a note about our repair service
      new customers get free shipping, can the app say that
      we deliver by bike in the city, say that nicely
      thank people for supporting a small business
      thank our customers
      three for two on seeds
      we do 15 percent for students
      add our tuesday market location
      we are at the market on tuesdays
      say that we plant a tree for every order
      we donate one euro per order
      the shop is ten years old, celebrate that
      add that returns are free too
      we wrap everything by hand, mention it
      we have a repotting day every first sunday
      people should know we plant a tree for every order
      how do i tell customers that delivery takes three days
      how do i tell people that we moved
      can you write to everyone that we are back from holiday
      the plants are packed in paper, say that
      tell them we ship on mondays
      our shop dog is called bruno, mention him
      we roast on tuesdays, people like to know that
      i want to say sorry for the delays
      where do we write what is in season this week
      where do i write what's fresh today
      where do i write news
      where can i write todays soup
      where can i put today's menu
      where can i put what is new this week
      where can we say what we bake today
      where do i write the soup of the day
      where does the special of the week go
      how do i tell people what's new
      how do people know what is in season
      how can i show what's on this week
      say thank you to my customers
      i want to thank my customers
      i want to say thank you to my customers
      thank my customers
      add a line about returns
      add something about returns
      add a line about shipping
      add a note about delivery
      say something about our returns
      wish my customers happy holidays
      i want to say sorry to my customers
      i want to say something to my customers
      the shop is closed until the 12th
      we are closed because of a death in the family
      we are closed because of a funeral
      we open later this week
      i would like to thank my customers for 10 years
      how can i thank my customers
      we celebrate ten years and want to say thank you
      we have closed in august
      in august we are closed
      we have holidays from 1 to 15 august
      we make holidays in august
      we go on holiday next week
      free shipping from 50 euro should stand on top
      everybody must know that we deliver for free
      we are in the newspaper
      we were in the newspaper, put it in the app
      we won a prize
      we have won a prize
      we have a second shop in leeds now
      there is a new shop in town of us
      we have a stand at the market
      we are looking for staff
    `,
    reply: newsFrom,
  },
  'Let the banner say {text}': `
    change the banner to say {text}
    make the top picture say {text}
    put a text on the banner
    put some words on the banner
    write something on the banner
    can the banner have a text
    a text on the banner
    the banner should say {text}
    can the banner say {text}
    change the words on the banner to {text}
    the banner text should be {text}
    put {text} on the banner
    write {text} on the big picture
    i want {text} on the first picture
    put the words {text} on the banner
    new text for the banner: {text}
    replace the text on the banner with {text}
    the big picture at the top should say {text}
    could you write {text} across the banner
    the words on the top picture must be {text}
    could the banner say {text}
    banner: {text}
    text on the banner: {text}
    the photo at the top should have the words {text}
    i want the banner to say {text}
    make the banner say {text}
    add {text} to the banner
    on the banner it should say {text}
    the slider should say {text}
  `,
  'Let the banner say something else': `
    can you put text on the picture
    the banner text is old
    the words on the banner are old
    the banner still says summer
    add text to the picture
    add text to the banner
    change the words on the banner
    can you change the words on the big picture
    change the text on the banner
    change the banner text
    other words on the banner
    new words for the top picture
    i want to change what the banner says
    the text on the banner should be different
    i don't like the text on the banner
    i don't like what it says on the big picture
    rewrite the banner text
    another headline on the banner
    make the headline on the banner shorter
    write something else on the banner
    the banner needs another text
    can the banner say something else
    update the text on the first picture
  `,
  'Hide the icon of the announcement': `
    remove the little leaf
    remove the leaf
    hide the leaf in the green bar
    remove the icon in the announcement
    the announcement without the icon
    take away the symbol in the bar at the top
    no icon beside the free delivery text
    i don't like the little leaf in the bar
    the leaf next to free delivery can go
    remove the little megaphone
    hide the truck beside the free shipping text
    take the small picture out of the announcement
  `,
  'Let the announcement say something else': `
    change the text on top
    change the text at the top
    other words at the top
    edit the text on top
    i want another text at the top
    change the free delivery text
    the line on top is wrong
    the text at the top is wrong
    the text at the top is old
    the announcement is wrong
    shorten the announcement
    can you shorten the text of the announcement
    the announcement should be shorter
    the announcement is too long
    there is a typo in the announcement
    the announcement has a typo
    the announcement has a spelling mistake
    fix the typo in the announcement
    the announcement is misspelled
    the text in the announcement is wrong
    i want to change what the announcement says
    rewrite the announcement for me
  `,
  'Change the headline': `
    i want to change the big text
    change the big text
    can you change the headline on my home page
    change the headline on the home page
    i want a different headline
    i want a better headline
    i need a new headline
    the headline is boring
    the headline is old
    i need a catchy headline
    give me a good headline
    add a headline
    add a headline to my home page
    add a title to the home page
    add a title
    another headline please
    new headline
    edit the headline
    change the main headline
    change my headline
    change the title on the home page
    change the big text on the home page
  `,
  'Let the announcement run across the screen': `
    let the announcement scroll
    make the announcement move
    the announcement should slide through
    can the text at the top move
    make the text at the top scroll
    a moving announcement
    i want the news to run across the top
  `,
  'Change the heading of the {part}': `
    a title for my bestsellers
    add a headline for the {part}
    add a title for the {part}
    add a headline over the {part}
    put a title above the {part}
    a heading above the {part}
    a headline for the {part}
    the {part} need a title
    give the {part} another title
    the title over the {part} should be different
    i don't like the heading of the {part}
    the headline above the {part} is boring
    i want the headline above the {part} to be more exciting
    a better headline for the {part}
    new heading for the {part}
  `,
  'Call the {part} {text}': `
    the title of the {part} should be {text}
    headline for {part}: {text}
    heading for the {part}: {text}
    title over the {part}: {text}
    name the {part} {text}
    call the {part} section {text}
    the {part} need a title like {text}
    a heading over the {part} that says {text}
    the heading over the {part} should say {text}
    can the {part} be called {text}
    rename the {part} to {text}
    write {text} above the {part}
    the {part} need another name: {text}
    give the {part} the title {text}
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
    the thin line at the top is outdated
    new words for that strip
    the text that stands above everything is wrong
    put {text} into the announcement instead
    the announcement has to read {text}
    rewrite the announcement
    the message at the top is from last month
    free shipping bar shows the wrong amount
    that bar up there still talks about summer
    change what the bar says
    the top line should be {text} now
    edit the announcement
    the amount in the free delivery bar is wrong
    the strip on top says something from last summer, it should be {text}
    could you make the little bar at the top say {text}
    that first line is old now, write {text}
    the message in the bar isn't true any more
    we changed the free delivery, the bar has to say that
    change free delivery from 60 to 75
    free delivery starts at 75 now
    the amount for free delivery is wrong
    the announcement is old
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
    it says {text}, but it must be {text}
    rename {text} to {text}
    call it {text}, not {text}
    where it now reads {text} i'd like {text}
    turn {text} into {text}
    {text} should become {text}
    i don't like {text}, better {text}
    {text} sounds stupid, say {text}
    correct {text} to {text}
    the title {text} should be {text}
    the button {text} should say {text}
    update {text} with {text}
    {text} is old, it's {text} now
    where it says {text} I'd rather have {text}
    could {text} be {text} instead
    it shouldn't say {text} but {text}
    nobody says {text} here, we say {text}
    {text} is wrong, it's {text}
    please write {text} there, not {text}
    take out {text} and put {text}
    the heading {text} should be {text}
    don't say {text}, say {text}
    spelling mistake: {text}
    not {text} but {text}
    the word {text} is wrong, it must be {text}
  `,
  'Pop-up: {text}': `
    a window that opens and says {text}
    when people open the app it should say {text}
    show {text} when they open the app
    a pop-up with {text}
    {text} as a pop-up
    greet people with {text}
    as soon as they come in: {text}
    a little window with {text}
    let a message appear that says {text}
    welcome everybody with the words {text}
    pop up {text}
    the pop-up should say {text}
    a window with {text} when they open the app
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
    something should jump into people's faces when they start
    say welcome when someone opens the shop
    like a doorbell that says hello
    a greeting for everyone who comes in
    a message right in the middle of the screen
    an overlay with our offer
    i want to greet new customers
    the first thing they see should be an offer in a window
    a notice over the whole screen at the start
    popup pls
    show a card when the app starts
    a little window that says hello
    can a message appear at the beginning
    a start message
    hello message for my customers
    they should see a message before anything else
    make a modal
    an opening message with a button
    is there a way to greet people with their name
    in a real shop i say hello to everyone who comes in, can the app do that too?
    i want people to see our christmas offer the moment they open it
    can something jump up when they start the app, with our news
    it would be nice if the app said welcome
    a message that covers everything until they tap it away
    i'd like a window with the opening hours when they start
    when they open it there should be like a "hey gorgeous" moment
    i want a lil hello thing when u open it
    say hello to my customers
    greet people when they open the app
    a welcome message when the app opens
    something that pops up when they come in
    a popup for new customers
    add a pop-up
    put a pop-up
    i need a popup
    a little window that comes when you open the app
    something that comes up when they open it
    something that pops up at the start
    a welcome window
    i want to greet people when they open the app
    can something pop up
  `,
  'Remove the pop-up': `
    that window that opens all the time is annoying
    no window at the start
    stop greeting people
    the thing that pops up has to go
    people hate pop-ups
    people always have to press that cross first
    take the greeting away
    i don't want this message at the start any more
    that box covers my whole shop
    nobody reads that window, get rid of it
    no more greeting
    switch the welcome window off
    it opens each time, that's annoying
    stop the message at the beginning
    delete the popup
    why do they have to click that away every time
    the window with the offer is over, remove it
    close that window for good
    popup off
    the welcome message gets on my nerves
    every time i open the app i have to click that window away, it drives me mad
    my customers complain about the message that comes first
    the hello thing is nice but people find it annoying, take it out
    i don't want anything to jump up when the app starts
    that big thing in the middle when you open it, away with it
    ok the hey gorgeous thing is getting old, take it off
    the window with the discount covers everything
    the window when you open the app is annoying
    no pop up please
  `,
  'Make a drop-in offer banner for my store': `
    an offer that comes in from the top
    a banner that slides down
    an offer for a few seconds when they open the app
    a strip with the offer that drops in
    an offer that peeks in and goes away again
    something that comes down for a moment
    let the discount slide in from above
    a short hello from the top with our offer
    a strip that drops down and disappears
    an offer that shows itself for five seconds
    a little flag that falls from the header
    drop banner
    the offer should fly in
    a message that slides in and out
    a quick offer at the top when they come in
    an offer like a notification inside the app
    could our offer come down from the top for a moment, like a curtain?
    i'd like the discount to slide in when people open the home page and then go away
    a small offer that pops in at the top and leaves again
  `,
  'Add a button to call us': `
    a button to call us
    call button
    a phone symbol they can press
    tap to call
    a button so people can ring the shop
    can they call with one tap
    i want one big button call us
    a big button to call us
    a button that says call us
    a button where people can call me
  `,
  'Add our phone number': `
    how do i add a phone number
    how do i put my phone number in the app
    where do i add my phone number
    where do i write my phone number for clients
    where i write my phone number for clients
    where can i put the phone number for my customers
    can i add a phone number
    put our phone number somewhere
    people like to ring me
    customers should be able to call
    where can people find my number
    my telephone number where people can find it
    they want to phone
    our number on the first page
    they like to ring me
    old people prefer calling
    nobody knows how to reach me by phone
    my number has to be easy to find
    half of them still want to call before they come
    let people ring the workshop
    put the shop's telephone in
    my mobile should be in there
    can they call us from the app
    telephone number at the end please
    when something goes wrong they need my number
    the number of the bakery on the home page
    our hotline
    people can't find our phone
    show the phone
    a way to give us a ring
    number to order by phone
    where is our number
    our landline should be there too
    put my mobile in so they can reach me when the shop is shut
    old mr jones wants to order by phone and can't find the number
    people should be able to ring the bakery when they have a question
    where in the app is our telephone number, i don't see it
    i have a new number, please put it in the app
    my customers would rather talk than type
    how can people call me from the app
    a phone number would be good, for emergencies
    people like to call before they bring their dog in, so our number should be easy to spot
    people call me for big orders, they must see my number
    put the phone number in, people want to ask before they buy
    people want to call me
    my number should be in the app
    put my phone number somewhere
    a number for questions
    phone number
    show my phone number
    i want people to call me
    people should be able to call me
    so that people can call me
  `,
  'Add our address': `
    a section with our shops and their addresses
    i need a section with our 3 shops and the addresses
    list our shops
    where do customers see my address
    people can't find my address
    where is my address
    how do i add our address
    where do i put my address
    i need the address of our cafe on the first page
    our address on the home page
    people don't find the shop
    where we are
    put the address in
    the address of the shop
    how do people find us
    show where the shop is
    our street on the home page
    our address at the bottom
    they ask me every day where we are
    which street, people want to know
    tell them how to get here
    somebody stood at the old shop yesterday
    show that we are next to the church
    in which town are we, it says nowhere
    our new address since may
    the street and number of the studio
    the place where they can pick it up
    people drive past and don't see us
    directions to the farm
    location please
    how will they find the market stall
    write where the shop is
    address of the workshop at the end
    we moved, new street
    put in that we are at the harbour
    a line with where we are
    we are behind the train station, nobody finds it
    people come to the old address, where can i put the new one
    a lady drove around for half an hour looking for my shop
    it doesn't say anywhere in which street we are
    tourists ask where the shop is, can that be in the app
    i want people to know where they can find my stall
    could you add where we are, with the street
    they don't know that we're in the old mill
    we are in the small street behind the mosque, nobody finds it
    people search the farm and arrive at the neighbour
    our address changed
    we have a new address
    show where our shop is
    people don't know where we are
    put our address in the app
    directions to the shop
    put the address of the shop in the app
    we have a real shop too, people should know where
    add directions
    address
    our new address
    we are in a new place now
  `,
  'Add our opening hours': `
    i need a place for our opening hours
    nobody knows when we are open
    when we are open should be in the app
    customers stand at a closed door
    how do i add opening hours
    where do i put my opening hours
    add a block with our opening hours
    a section with our opening hours
    the paper on the door says when we are open
    when we are open
    people ask when we are open
    put the opening times in
    we are open from nine to six
    business hours
    show that we are closed on sunday
    opening times on the home page
    our hours changed
    people come when we are closed
    a lady stood before a closed door again
    mon to fri nine to six
    the times when somebody is here
    saturdays only till two, people should know
    let people see if we are open
    we are closed on wednesdays, that must be somewhere
    till when are we open, nobody knows
    they come at seven in the evening
    times of the shop
    summer hours
    we have new opening times
    when can people come
    write down our hours
    put the hours of the café in
    it must say when the workshop is open
    our times at the bottom of the page
    lunch break from one to two
    in winter we close earlier
    hours please
    at what time do we open, that's what they all ask
    people rattle at the door at eight, we open at nine, can that be in the app
    where can customers see whether i'm there
    it should say somewhere that we close at noon on saturdays
    they ring me on sundays to ask if we're open
    i want them to know when they can come by
    in the holidays we have other times, where do i put that
    when the café is open should be on the first page
    write that we are open on mondays too
    i close earlier in winter and people don't know
    we're open late on thursdays now, folks need to know that
    we sell at the farm the wednesday and the saturday morning
    mondays we are closed, this they forget always
    before mother's day we are open on sunday too, put that in
    what are your hours, i hear that all day
    when are we open, people ask that
    opening times please
    people don't know when we are open
    add the times when the shop is open
    opening hours
    show when we are open
    when is the shop open
    the paper on the door says it
    our hours stand on the sign at the door
  `,
  'Where do customers find our e-mail address?': {
    ways: `
      how can i add my email
      email
      our email changed
      my email address is wrong
      how do i add our email address
      add our email address
      where do i put my email
      our email address on the home page
      people should be able to write to us
      put our mail in the app
      where can customers write to
      they don't know where to send their question
      my mail address should be easy to find
      where do people write us
      show the mail of the shop
      e-mail at the end of the page
      some prefer to write an email
      add our email
      put our e-mail there
      a mail button
      an address for questions by mail
      they should be able to send us a mail
      people ask for our email address
      some people don't like calling, they should have our email
      where do people find my email address in the app
      they want to send me a picture of their dog by mail, where to?
      can customers email me
      can people write to us
      my email has changed
      we have a new email address
    `,
    reply: { text: 'Which address shall stand there?', completes: 'Add our email …' },
  },
  'Add a contact button': `
    people want to talk to us in the app
    how can a customer contact me from the app
    add contact info
    add contact details
    add our contact details
    put our contact details in the app
    how can people reach us
    a contact page
    contact details
    customers have questions, where do they ask
    a way to get in touch
    people want to talk to us
    contact form
    ask us a question button
    when somebody has a question she must find us
    let them get hold of us
    they should be able to reach someone
    something to press when they need help
    a way to ask us things
    the contact page is hidden, make it easy to find
    contact
    people don't know how to get in touch
    where can a customer complain
    button for questions
    let customers message the shop
    how do they reach me when the parcel is broken
    a link to the contact page
    contact us at the bottom
    my customers can't find our contact
    help button for my customers
    if something is wrong with the order, how does she reach me?
    it must be easy for people to ask me something
    there's nowhere in the app where they can get in touch with us
    a customer couldn't find how to contact me and bought somewhere else
    i want a button for people who need help
    can they ask me a question from the app
    the people have questions about the food that goes with the wine, where they can write?
    and if something breaks, who do they complain to?
    i want that they can write me directly
    i need a contact form
    where can people contact me
    a way to contact us
    people want to ask something before they buy
    how can customers reach me
    a contact page please
    customers should be able to write to me
    a way to ask questions
    contact us button
    add a contact section
    a contact section
    add contact
  `,
  'Add a WhatsApp button': `
    customers write to me on whatsapp
    whatsapp
    a button for whatsapp
    chat with us on whatsapp
    people should message me
    my customers like to send voice messages
    all my clients use whatsapp
    they send me photos on whatsapp anyway
    wa button pls
    i take orders by whatsapp
    let them ping me on whatsapp
    that green phone symbol with the chat
    can people text me
    my whatsapp number should be in the app
    open a chat with me in whatsapp
    i answer quickest on whatsapp
    customers want to send me a message
    put whatsapp in
    sms or whatsapp, something like that
    link to my whatsapp group
    my ladies only know whatsapp
    my customers send me a whatsapp when they want a cake, can they do that from the app?
    everybody here uses whatsapp for everything, put that in please
    i don't like phone calls, they should write to me on whatsapp
    can there be a button that opens whatsapp with my number
    all my customers write me on whatsapp, put it there
    my customers are all on whatsapp, they will not email
    people want to whatsapp me
    can they write on whatsapp
    whatsapp please
    everyone here uses whatsapp
    whatsapp button
    can i have a chat button
    customers want to chat with us
    a live chat
    add a chat
    people should write me directly
    a way to write me directly and not by mail
    so people can write me on the phone
    customers want to chat with me
  `,
  'Add links to my Instagram and Facebook': `
    embed our instagram
    there should be a button to our instagram
    a button to our instagram under the {part}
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
    where do they find our pictures on insta
    i post every day, they should see that
    follow me
    the little camera sign
    our fb page
    people should like us on facebook
    i'm big on tiktok
    bring them to my instagram
    those small round social symbols
    we have a facebook group for knitters
    put a link to our insta at the end
    socials at the bottom
    ig link
    connect our instagram
    my daughter does our tiktok, link to it
    let people find us on social media
    share buttons
    i have lovely photos on instagram, people should find them from here
    we're on facebook too, where can i put that
    my daughter posts our bread on tiktok every day, can people get there
    how do my customers find my instagram
    i'd like the little signs for facebook and instagram at the bottom
    can you put our facebook page in
    i share my kiln openings on instagram, may people find them here
    link my tiktok, that's where everybody is
    ig and tiktok links pls
    i'm on the gram
    show our instagram
    add my insta
    my socials please
    link my social media
    put our instagram in
    the instagram button
    instagram
    show my instagram
    instagram link
  `,
  'Add a link to my Facebook page': `
    link to our facebook page
    we have a facebook page
    we are on facebook
    people should find us on facebook
    facebook button
    our facebook in the app
  `,
  'Add a link to my Pinterest': `
    pinterest
    add our pinterest
    we are on pinterest
    link to my pinterest
    our pins
  `,
  'Add a link to my TikTok': `
    we're on tiktok too
    link to our tiktok
    we have a tiktok
    tiktok button
    people should follow us on tiktok
  `,
  'Add my YouTube video to the home page': `
    my youtube channel
    link to youtube
    i have a video
    we made a film about our workshop
    put my video in
    a video of me surfing
    show the clip from youtube
    can i have a video on the first page
    add a video
    add a video to my app
    a movie about how we make it
    i filmed our bakery
    my nephew filmed the farm, where can it go
    there is a clip of us on youtube
    the film from the harvest should be on the page
    people should see how i blow glass
    we were on television, show the clip
    i made a reel about the new boards
    play our film
    embed a youtube
    a vimeo film
    a video of the kitchen
    i have a film on my phone
    show how the cheese is made
    the home page needs a video of me surfing
    can you play a movie there
    a short clip of our bread
    video of the fashion show
    my nephew has made a film of the workshop, 2 minutes
    the tv came to our farm and it's on youtube now, can people see it here?
    i want people to see how i make the bowls, i filmed it
    could the film of the horses play on the first page
    we have a nice film about the cheese, where can it go
    i have a haul video on yt, can it be on the front page
    put a video on the home page
    can we have a video at the top, i have one on youtube
    i have a video on youtube
    put my video on the home page
    my son made a video for us, where can i put it
    i have a video of the workshop
    can i show a film
    put our video in the app
    show our video
    we made a little film
    can i record a video of my shop for the app
    a film of my shop on the first page
  `,
  'Make a video banner': `
    something moving at the top
    a film of my products
    make a video of my photos
    a moving banner
    the picture at the top should move
    a clip with my products
    animated banner
    let the products dance a little at the top
    could the big picture be alive
    turn my photos into a little film
    a loop with the rings
    i want movement on the first page
    something like a trailer
    the top could be a video
    make a slideshow film of my pictures
    a short movie of our things
    the banner should be a film
    a commercial for the home page
    pictures that change like in a film
    a gif of the boards
    make a clip out of my product photos
    i'd like the cakes at the top to move a little, like a film
    can you make one of those moving pictures from my photos
    a short film with all my rings for the top of the page
    the top should be alive, with my products going by
    a video of the vineyard in the top would be beautiful
    could there be a little film of the wheel turning
    we have a short film of the harvest. where may it be shown?
    make a video of my products
    a video at the top
    can the banner be a video
    a moving picture at the top
    a film of my things
    can i use a video in the banner
  `,
  'Add a review that a customer gave me': `
    add a section with what customers say about us
    a section where people say nice things about us
    show what others say about our shop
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
    our customers are happy, how do i show that
    someone gave us five stars
    barbara wrote that she loves the wool
    a lady kissed my hand for that cake, that must be in there
    we get so many nice letters
    let others read what people think of us
    someone praised my bread, put it in
    the nice words from peter should be on the page
    what our guests say
    people trust other people, show some opinions
    i have compliments, where do they go
    can you show kind words from buyers
    a thank you card from a customer
    put a few opinions under the products
    references
    we have so much praise on paper
    reviews above bestsellers please, social proof first
    feedback from customers on the home page
    a happy customer sent me this
    add what tom said
    someone wrote something lovely about us
    i don't have any reviews yet, what do i put there?
    an old lady wrote me such a lovely card about the blanket, can i put that in?
    mr peters says it's the best bread in town, everybody should read that
    people always tell me how happy they are, i'd like to show that
    i have a whole drawer of thank you letters, can we use them
    could what my customers say stand on the first page
    my guests wrote nice things in the guest book
    jennifer from church said our cat food saved her kitty's life, i'd love folks to read that
    omg a client just wrote the cutest thing about us, put it up
    an old man cried because it tasted like home, can i put this in the app?
    someone called our store a hidden gem im crying, add that
    my customer wore it to a wedding and everybody asked her where she bought it, put that one
    a groom wrote that the bride cried when she saw the bouquet
    mrs patel said my samosas changed her life
    a customer wrote something nice, can i add it
    i have some nice reviews
    add a testimonial
    a lady wrote me a lovely letter, can we show it
    my customers love me, show that
    i want to add a review
    put in a nice comment from a customer
    add customer feedback
    add what anna wrote
    here is what a customer wrote
  `,
  'Which answer shall be changed?': {
    ways: `
      the faq answers are too long
      the answers are too long
      one of the answers is wrong
      an answer in the faq is wrong
      change an answer
      how do i change the answers
    `,
    reply: {
      text: 'Which question is it about? One word of it is enough.',
      options: ['Change the first answer'],
      completes: 'Change the answer about …',
    },
  },
  'Are the reviews real?': {
    ways: `
      the reviews look fake
      are these real reviews
      who wrote these reviews
      i never had a customer called ines
      where do the reviews come from
      these are not my customers
      the reviews are made up
      can i trust the reviews
    `,
    reply: {
      text: 'They say what is written into that section, and nobody checks it. Tell me what your own customers said, and I put it there. The others can go.',
      options: ['Add a review that a customer gave me', 'Hide the reviews'],
    },
  },
  'Add trust badges with my own promises': `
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
    people should see that everything is organic
    little signs with what's special
    money back if they don't like it, show that
    we plant a tree for each order
    cruelty free and vegan, with symbols
    handmade, fair, local
    put seals on it
    they're afraid to order, calm them
    what do people get from us that others don't have
    safe payment signs
    three reasons to buy from us
    show that it's real silk
    icons with our strong points
    we repair everything for free, they should know
    certified since 2005
    bio seal
    show our quality
    why choose us
    we got an award for best bakery 2026, can that be in there
    people don't know that everything here is made by hand, show that with little signs
    i would like to show that we use only wool from our own sheep
    my customers want to know if it's safe to buy from me
    we have the organic label, where can it go
    i guarantee everything for five years, that should be seen
    a few small symbols that say why we're better than the big shops
    i want people to know we never sell to puppy mills
    everything is fired with wood from our own forest, that should be said somewhere
    sustainable, preloved, plastic free, put those lil icons
    it's all organic cotton and i want mums to see that straight away
    there is plenty fake in the market, let them know mine is original
    two years guarantee and one free service, that must they see
    we are certified since last week
    everything's halal, they should know
    add trust badges so people know we are serious
    show that people can trust us
    customers should know everything is organic
    show that it's handmade and plastic free
    something that makes people trust us
    add some badges like safe payment
    show we are trustworthy
    free returns, handmade, fast shipping, show those with little icons
    people don't know us, how do they trust us
    we are organic certified, show that
    show three good things about us
    little icons for handmade and organic
    trust badges
    badges
  `,
  'Answer a question that customers ask': `
    people always ask the same
    they ask me ten times a day if we ship abroad
    a place for questions
    questions and answers
    people ask if it is real silk
    put the answer to how to wash it
    everybody asks how long it takes
    the same question every day
    a help section for customers
    a page with the rules for returns
    where do i explain how to return something
    our return policy
    write down how shipping works
    terms and conditions
    customers ask about delivery all the time
    is it original silk, how to wash, how many days to usa
    the phone rings all day with the same thing
    they want to know if the blouse piece is included
    how do i explain how to care for the wool
    returns, who pays, where do i write that
    can i send it back, they ask
    do we wrap gifts, everybody asks that
    some answers so i don't have to repeat myself
    faq pls
    put the most asked things on the page
    i answer the same mail a hundred times
    a list of questions that opens when you tap
    a place where people find help by themselves
    how to clean the brass, people ask
    they don't understand how the sizes work, explain it
    faq: returns 14 days, unworn, box included
    clear up the usual questions
    a q and a
    is the ring really gold, they ask
    let people know how returning works
    they keep phoning to ask if we have parking
    everybody wants to know if they can bring things back, can the app tell them?
    people ask me whether the shop has stairs
    could we have a place where it says what people always want to know
    a lot of them ask if the cakes are fresh every day
    where do i write how they can send things back
    they don't know how to order, can we explain it
    everybody and their mother asks if the treats are grain free
    customers often ask about the temperature of the water.
    do you do refunds, they keep asking
    people always ask about returns
    customers keep asking how long shipping takes
    add questions and answers
    a faq please
    answers to common questions
    people ask me the same thing every day
    people keep asking if we ship abroad
    where do i put answers to questions
    a help section
    a part with questions
    put the answers to common questions in
    faq
    questions
    add a question
    add a part where people can read how to care for plants
    instructions for my customers
    a section with tips
    explain how to wash the wool
    people don't know how to use it, where do i explain
  `,
  'Say in a few words who we are': `
    write our story
    a text of three sentences about the farm
    add an about us section
    i want to tell a bit about myself
    can you describe my shop
    use the text from my website
    describe my shop
    my story
    add my story
    add an about us
    add a bit about us
    an about us page
    add about us text
    i want an about us section
    i want customers to see our story
    write something about my shop
    write an about us
    use our story from the website
    put our story in there
    put our story at the bottom
    our story on the first page
    write something about us on the first page
    the about us text from my site
    our story
    something about us
    we are a family business since 1920
    introduce ourselves
    i want to tell how i started
    say something about my workshop
    tell people that i make everything by hand
    a text about me and my horses
    who is behind the shop
    we are three sisters and make soap
    my grandfather started with one oven
    we are a small team of four
    where does our cheese come from, tell that
    a few lines about my life with horses
    let them know it's a family thing
    i carve every toy myself, people should know that
    why i started the shop
    show that there are real people behind it
    about the farm
    who makes these things
    an introduction
    tell our history
    people like to know who they buy from
    i'm a goldsmith from antwerp, write that
    something personal
    a portrait of us
    what we stand for
    the people behind the bread
    our mission
    a text about our atelier
    i make everything alone, in my kitchen
    can you write something about me
    my wife and i started this in our garage 20 years ago, people love that story
    nobody knows that there's a real family behind this shop
    i'd like a little text about how we make the cheese
    people buy more when they know who i am, my son says
    we've been here since 1920 and it doesn't say so anywhere
    i'd like to introduce myself to my customers
    there should be something about our farm on the first page
    please put that my family makes wine since 1890
    i would love for people to feel how the bowls are made, some words about my hands and the wheel
    my uncle brought the recipe from gaziantep, this is a beautiful story, write it please
    i started sewing when my first was born, can that be on there
    i would like to introduce the farmer who grows our tea.
    three generations of women in this shop, write that somewhere
    tell our story on the home page
    a few words about us
    write something about our bakery
    say who we are
    something about our family business
    add a text about the shop
    add a section about us
    a short text about our history
    tell people how we started
    add a welcome text for new customers
    people should know who we are
    about us text
    introduce us
    write about my shop
    our story please
    a short welcome text
    we are a family business since 1956, tell people
    something personal about me
    a picture and a few words about us
    a text that explains what we do
    say something nice about our bakery
    about us
    who we are
    can you write something about our history
    tell people about me
    write a little about our family
    we're a family business since 1985, say that somewhere
    write something about us, we make soap by hand
    an about us text
    tell our story
    add something about our workshop
    add something about us
    a section about us
    add about us
    about us section
    a section about my shop
    add something about my shop
    people should see that we roast ourselves
    my customers should see that we make everything ourselves
    i want people to know that we bake ourselves
    people should know who is behind the shop
  `,
  'Add a strip with facts about my shop': `
    numbers about us
    since 1998, 12 people, 3 shops
    a few facts in a row
    short facts with icons
    what makes us special in four words
    four little facts next to each other
    how many breads a day we bake, things like that
    short things about us in one line
    founded 1920, 12 bakers, 40 breads
    a row with the most important things
    some numbers that impress
    a slim line with icons and facts
    3 shops, 20 people, 1 dog
    a short profile
    free wifi, parking, wheelchair, things like that
    quick info about the shop
    keywords about us
    info bar
    we have parking, wifi and a playground, a line with little signs would be good
    a few short things about us in a row, like since 1950, 3 shops, 20 bakers
    can you show the most important things about us in one line
    fair trade, fresh every day, since 1962, could that be in one line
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
      i have a blog about knitting, how do they get there
      the menu as a pdf
      tapping it should take them to my site
      open another page from the app
      where do i put the address of my website
      a button for the recipes
      our return form is online, link to it
      make a link to the wedding page
      something to tap that opens the calendar on my site
      link to a document
      i want to link to our crowdfunding
      a button to google maps
      can the app open an internet page
      people should get to our webinar
      i need a button with a link
      button to the privacy page
      can i have a download there
      let them go to the booking site
      url button
      can i have a button that goes to the table reservation on our site?
      i have recipes on my website, could people get there from the app?
      our terms are on the website, how do people come to them from here
      people should be able to open our menu, it's a pdf on the internet
      i want to send them to another page when they press it
      can you put a link to the school's website in
      i'd like a button that opens my blog
      can i put a link to my blog
      add a button that goes to my website
      i want customers to find the recipes
      a link to my website
      a button to my blog
      link to our recipes
      a button for the menu card
      can people get from the app to my website
      add a link
      can i put our menu as pdf
      a pdf with our prices
      link to our newsletter
    `,
    reply: {
      text: 'A button can open any page on the web. Which one? Tell me its address.',
      completes: 'A button “Our website” that opens …',
    },
  },
  'Put a “Shop now” button on the banner': `
    put a "shop now" button on the picture
    a button on the banner
    the banner needs a button
    put a button on the top picture
    a button under the text on the banner
    add a button to the banner
    put a button on the banner
  `,
  'Where does the banner lead?': {
    ways: `
      when people tap the banner nothing happens
      make the banner link to the sale
      the banner should lead to the new lamps
      the banner should go to the new shoes
      the button opens the wrong page
      a tap on the picture should open the candles
      the banner leads to the wrong thing
      link the banner to the sale
      what happens when they tap the picture
      i want the picture to open the wedding cakes
      i tap on the cake and the shoes open
      the picture has no link
      pressing the big picture should take them to the sarees
      where does one land after tapping there
      the buy button under the poster goes nowhere
      make the picture clickable
      shop now should open the new things
      can the poster open the category
      the link of the banner is wrong
      banner should open the sale
      nothing happens when you press the banner
      send people to the candles when they tap it
      change where the button goes
      each picture should open its own product
      i press on the big picture and nothing opens, it should go to the cakes
      people tap on the poster and expect to see the shoes
      how do i say where people land when they tap the picture
      the button under the picture takes you to the wrong place
      the button on the banner should go to the sale
      what happens when you tap the banner
      when people press the picture they should get to the shoes
      the banner should open the new collection
      where do people go when they tap the picture
      link the banner to a category
      the picture should be clickable
      make the picture go to the offers
      the banner should go to my lamps
      the banner should go to my beans
      the banner should open my new products
      make the banner clickable
      add a link to the banner
    `,
    reply: {
      text: 'Where a banner or a button leads is chosen in the Designer: press it on the phone there, and choose its link.',
    },
  },
  'Remove the offer banner': `
    that thing that keeps falling from the top
    the offer that slides in is over
    stop the banner that comes down
    take the drop banner away
    no more strip sliding in
    it covers the search when it comes down
    the offer from the top has ended
    the sliding offer is irritating
    kill the drop-down offer
    why does something fall down each time i open it
    the little offer at the start should stop
    turn the flying offer off
    something keeps sliding down when i open the home page, i don't want that
    the thing that drops from the top with the offer is annoying, remove it
    the offer is finished, it shouldn't come down any more
  `,
  'Offer banner: {text}': `
    an offer that drops in with {text}
    let {text} slide in from the top
    drop banner with {text}
    a banner from above that says {text}
    {text} should come down from the header
    a short offer at the top: {text}
  `,
  'Remove the moving text from my home page': `
    that line that runs across makes me dizzy
    the running letters have to go
    stop the text from moving by
    the ticker is annoying
    no scrolling words
    the sentence that goes from right to left, take it off
    get rid of the news ticker
    the text keeps running, make it stop
    the moving line looks cheap
    remove the scrolling banner text
    there's a sentence running over the screen that makes my mother seasick
    the words that go by from right to left look like a cheap tv channel
    i can't read that running line, away with it
  `,
  'Add a shoppable video to my home page': `
    a film where people can buy what they see
    videos with a buy button
    like tiktok but they can order the dress
    short films of the clothes, tap to shop
    people should be able to buy from the video
    reels with products
    a video of each bag and then buy it
    little films, each leads to its product
    i want those vertical clips to shop from
    show the boards in action and let them buy
    shop the look video
  `,
  'Can I put a picture beside a text?': {
    ways: `
      a photo of me with a few words next to it
      our team with pictures
      half picture half text
      a picture of the workshop and the story beside it
      i want a photo with a text underneath
      show who works here
      faces of our bakers with their names
      a small article with a photo
      text on the left, image on the right
      portrait of the owner with a quote
      a photo of the farm and two sentences
      can you combine text and image
      a section with a picture and an explanation
      introduce my employees
      like in a magazine, a photo and a text
      i want a photo of my father and next to it what he did
      could there be a picture of the bakery with our story beside it
      how do i get a text and a photo next to each other
      can two banners stand next to each other
      add a picture with text
      add a photo with text
      a picture with some text
      text and picture
    `,
    reply: {
      text: 'Yes. Press “Designer” at the top of the Design tab, and add the section “Text + image”: it takes your picture and your words.',
      options: ['Say in a few words who we are'],
    },
  },
  'Can people sign up for our newsletter?': {
    ways: `
      can people sign up for our newsletter
      collect e-mail addresses
      a field where they leave their mail
      newsletter form
      subscribe button
      i want their email addresses
      people should be able to register for news
      ten percent for those who leave their email
      join our mailing list
      how do i get more newsletter readers
      mailchimp
      a form for the newsletter at the bottom
      i'd like people to leave their email so i can write to them
      we have a newsletter, how do people from the app get on the list
      can they put in their email address somewhere for news
      i used to send round a little newsletter, could people join it here
      add a newsletter signup
      add an email signup
      add an email sign up
      add a signup form
      collect email addresses
      i want a newsletter signup on the home page
      a box where people sign up for the newsletter
      a newsletter form
      a field for the newsletter
      people should subscribe to my newsletter
    `,
    reply: {
      text: 'The app has no form for that. A push reaches everybody who has it, and a button can open the form on your website.',
      options: ['How do push notifications work?'],
    },
  },
  'Can the newsletter form go?': {
    ways: `
      hide the newsletter
      add a newsletter banner
      where is the newsletter
      is there a newsletter form in my app
      remove the newsletter
      take the newsletter out
      remove the email signup
      hide the e-mail sign-up
      get rid of the newsletter form
      remove the signup form
      hide the subscribe box
      delete the contact form
      hide the contact form
      we don't need the newsletter signup
      the newsletter thing can go
      put the newsletter at the bottom
      move the newsletter up
      move the newsletter to the end
      put the newsletter first
      make the newsletter bigger
      hide the newsletter until christmas
    `,
    reply: {
      text: 'Your app has no form for that.',
      options: ['How is my app designed right now?'],
    },
  },
  'Can the buttons of the app say something else?': {
    ways: `
      the word checkout in normal language
      can you rename the buttons
      change the text of the buttons
      change the words on the buttons
      where can i change the text of the buttons
      how do i change the button text
      other words on the buttons
      i want the buttons to say {text}
      the buttons should say {text}
      say to the till instead of checkout
      change add to cart to put in the bag
      other words on the buy button
      people here don't know the word wishlist
      can the button have another text
      i don't like what stands on the buttons
      buy now sounds so pushy, something nicer
      nobody says cart here, we say trolley
      the button should say order and not add to cart
      can i choose the words on the buttons
      i'd rather have take me home on the buy button
      the word sold out sounds so harsh
      what the app says when the cart is empty should be funnier
      other words for view all
      it says shop now everywhere, can that be different
      how do i change the little words in the app
      the texts on the buttons are boring
      my customers don't know what wishlist means, another word please
      use our own words in the app
    `,
    reply: {
      text: 'Yes. Write it like this: Change the text "Add to Cart" to "Put it in the bag". Only the checkout page keeps its own words.',
      options: ['Call the cart Basket'],
    },
  },
}
