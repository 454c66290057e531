/*
 * Maps questions a shop owner may ask about pushes, discounts, e-mails, posters and reviews to the
 * many ways of wording them, one wording per line. An entry is either a bare block of wordings, or
 * an object that pairs such a block with a reply. Most replies are fixed text, mostly with
 * follow-up options; two entries hand over to imported functions, and the one about e-mailing
 * customers gives byWords patterns with their own replies, then a general one. Many options repeat
 * another entry's key letter for letter, so renaming a key means changing those too. Words in
 * braces, such as {text} or {number}, mark variable parts.
 */
import { pushFor, sentByHand } from '../wishes/shop-texts'
import { byWords, type Ways } from './ways'

const OPEN_PUSH = ['Open Push Notification']

/** Push messages, discounts and all that brings customers back. */
export const sellingWays: Ways = {
  'What could I write in a push?': {
    ways: `
      what should i write to them
      write a push
      write me three pushes for the new lip oil, cheeky but not cringe
      write a push, slides are back, keep it short
      i need a text for a push
      a short message about the new mugs
      help me write a notification
      give me a funny push for friday
      a message to all who have the app
      think of a push for mother's day
      draft a notification
      a push about our opening
      something short and sweet about the fresh bread
      i need two lines for people's phones
      what would be a good message for the launch on thursday
      make up a notification about the new boards
      a cheeky line for the lip oil
      think of a nice message for my regulars
      text for the notification about holi
      the new collection is here, how do i say that in a push
      write me a message that makes people curious
      put something together for the phones of my customers
      one line to bring people back
      give me push ideas
      a push with a joke
      what do i say in a notification about strawberries
      formulate a short message about free delivery
      a notification for valentine's
      write a reminder that we are open on sunday
      can u make the push funnier
      i think we should remind people that mother's day is coming
      what can i send to people who haven't been here since summer
      i want to tell them about the new wine but i don't know how to put it
      think of something sweet to send for valentine's day
      could you write what i should send to their phones tomorrow
      i need a short text about the strawberries for people's phones
      give me three different messages to choose from
      the boards are back, write something cool for the phones
      make the message shorter
      that message is too long, another one
      write it with more humour
      a message that makes them hungry
      help me tell people that the signed copies have arrived, without sounding desperate
      need a flirty text for people's phones about the new conditioner
      what do i text people about the new rompers, my brain is mush
      roses came in from kenya this morning, what do i tell people
      write a push about the new candles
      write a text for the notification
      can you write me a push for our new candles
      write a push message for valentines day
      give me 3 push ideas for this week
      push ideas please
      a push about our workshop on saturday
      write a push that says we are closed on monday
      what should i write to customers who left their cart
      write something about the sale that people get on their phone
      a push for the last day of the sale
      a push about the discounts
      word a push for our sale
      tell people on their phones that the sale is on
      a notification for the sale
      what do i write in the push about the sale
      text for the sale message
      a short message that everything is reduced
      sale push
      write me a push
      a push for the weekend
      write something for my customers' phones
      what can i send people tomorrow
      what should i send my customers
      i don't know what to send
      any ideas for a message to my customers
      something about coffee for a push
      show me a push
      show me an example of a push
      can you show me the push
      give me an example of a notification
    `,
    reply: pushFor,
  },
  'Can you send a push for me?': {
    ways: `
      send a push
      send the push now to everyone
      push it to all customers
      message everybody that we are open
      send it to all phones
      tell everyone on their phone that the bread is ready
      let all customers know by message
      ping everybody
      let it go out to all phones now
      the bread is out of the oven, tell their phones
      can you notify all of them
      message all my ladies
      fire off the push
      inform everyone by phone that the boards are here
      send this to everybody who has the app
      please send that notification
      push now
      shoot a message to my customers
      do it, send the message
      drop everybody a line
      send them a note on their phone
      tell everyone we're open, on their phones
      send the lip oil push now
      launch the notification
      the croissants just came out, let everybody know on their phone
      please send my message now, the sale starts in ten minutes
      could you write to everyone's phone that we're closed today
      can you do the sending for me, i'm in the kitchen
      go ahead and send them that message
      tell all my customers on their phones that the boat has come in
      just send it to everybody
      can you shoot everybody a quick message that the adoption day is rained out
      tell everybody on their phone the organic bodies are back
      a buzz on their phones when the pies are ready
      send a notification to everyone
      send a push that says {text}
      push {text} to everybody
      send a message to all my customers
      send a push that fresh eggs are in
      send everyone a message
      message all customers
      notify everyone
      let everyone know by push
      write to all my customers
      can i message people
      send out a message
      i want to tell everybody by message
      i want my customers to get a message when i have something new
      my clients should receive a message when i have new carpets
      tell everybody on the phone that we have new things
      send a message to all customers
      can i write to all my customers
      inform my clients that the new collection is there
    `,
    reply: sentByHand,
  },
  'Can the app send text messages?': {
    ways: `
      text my customers
      can the app send sms
      can i send an sms to my customers
      text messages to customers
      sms marketing
      can you text my customers
      does it do sms
    `,
    reply: {
      text: 'Not yet. A push appears on the phone just as a text message does, and e-mails reach those who have no push.',
      options: ['How do push notifications work?', 'How do I e-mail my customers?'],
    },
  },
  'How do push notifications work?': `
    do it as a notification
    send it as a notification
    can i send notifications
    can customers get notifications
    do customers get notifications
    are there notifications
    can my app send notifications
    does the app have push
    how do i send one to my customers
    what are pushes good for
    what is a push
    how do i send a message to my customers
    how do i send messages to my customers
    how can i message my customers
    how do i send a push
    how do i send a notification
    how do i notify my customers
    how can i reach my customers
    what does push notification mean exactly
    my son says i need pushes
    do people get a message on their phone
    can the app send messages
    how do notifications work
    what are notifications good for
    can i reach my customers on their phones
    does it ring when i send something
    those messages that pop up on phones, can we do that
    my son keeps saying i need them
    explain push to me like i'm five
    is push like an sms
    do they see it when the phone is locked
    what does a notification cost my customer
    must people agree to get messages
    where do notifications show up
    how do i reach people who don't open the app
    can i ring them on their phone
    where do i send messages to phones
    what's the use of notifications
    what happens when i push
    can i send something to everybody
    is it annoying for people to get a push
    is there a sound when it comes
    where do i write a notification
    whats the point of these notifications
    my phone buzzes when the supermarket has an offer, can i do that too?
    how do i get a message onto the phones of my customers
    what does push mean, my grandson says i should do it
    is it like whatsapp, these notifications?
    do my customers hear a sound when i send something
    can i let people know things when they don't have the app open
    where do i write these messages for the phones
    does it cost money to send one to everybody
    do my customers hear it when i send something
    how much is a push message
    do push messages cost something
    is that like a text message
    is it like an sms
    whats a push
    explain push to me
    what is a push message
    what is push
    what's a push
    explain push
  `,
  'Who gets my push?': {
    ways: `
      what about people who dont have the app
      do people without the app get the push
      do people who said no still get it
      when i send a notification does it go to people who never bought
      and to people who uninstalled it
      do people who deleted the app still get it
      do new customers get it as well
      does it go to people who only looked around
      do all customers get it
      who receives the notification
      does it go to people without the app
      do they get it if the app is closed
      who is in everyone
      do iphones get it as well
      she has turned them off, how does she get them again
      does everyone on earth get that
      will people without internet get it
      who are these devices
      does it reach all my customers
      if i send something, do all 300 people get it?
      do people who turned it off still get it
      who will see the message when i press send
      does everybody get it
      does the push reach everybody
      do all my customers get the push
      who sees the push
      who gets the push
      my customers say they never got the push
      my customers never get my messages
      the push didn't arrive
    `,
    reply: {
      text: 'Everybody who has your app and allowed it to send notifications. The card “Sent pushes” on the Push Notification tab says how many a push has reached.',
      options: OPEN_PUSH,
    },
  },
  'Why did nobody get my push?': {
    ways: `
      why do so few people get my push
      the notification yesterday went to 2 people only, why
      my push reached only three people
      only a few people got the message
      why so few
      my own phone got nothing
      why did my customer not get the push
      people don't get my messages
      a customer says she gets no notifications
      barbara has the app but the message didn't come
      my sister gets the messages and i don't
      how come some don't receive notifications
      i sent a message and my mother didn't get it, why?
      my husband has the app and his phone stayed silent
      why did only half of my customers get the message
      why only forty people
      my push didnt arrive on my own phone
      i sent a push and my own phone didn't get it
      i got no notification myself
      why didn't i get my own push
      my phone stays silent when i send one
      push notifications dont work
      i sent one but nothing came
      my push did not arrive
      nobody got my push
      the push is not coming
      i dont get the push on my phone
    `,
    reply: {
      text: 'Only phones that have your app and allowed its notifications get it: look in the phone’s settings, under the name of your app. The card “Sent pushes” on the Push Notification tab says whom it has reached.',
      options: ['How do I get people to allow my pushes?', ...OPEN_PUSH],
    },
  },
  'How do I get people to allow my pushes?': {
    ways: `
      my push went to two people, how do i get more
      how do i reach more people with a push
      can i give them a discount for turning it on
      more people should get my notifications
      how do i get my customers to turn on notifications
      people don't allow the notifications
      nobody turns on the notifications
      how do i get more people to receive my push
      do customers have to allow notifications
      most people press don't allow
      the app wants my customers to allow notifications, can i stop that
      why does the app ask to send notifications
    `,
    reply: {
      text: 'Their phone asks them once, and later they find the switch in its settings. Tell them what they get out of it, such as a code that only comes by push.',
      options: ['Who gets my push?', 'Set up a 10% welcome discount'],
    },
  },
  'Can customers turn the pushes off?': {
    ways: `
      can people turn it off
      a customer is annoyed by all the messages how do i take her off
      a customer wants no more messages
      she doesn't want my notifications any more, what do i do
      how do i take one person off the push list
      what if they turned notifications off
      what if somebody has switched them off
      how can people stop the notifications
      someone asked me to stop sending her messages
      can customers turn the pushes off
      how do i stop the pushes
      someone does not want notifications any more
      how do people get rid of the notifications
      a customer complains about too many pushes
      can people unsubscribe from the push
      i don't want push notifications
    `,
    reply: {
      text: 'Each customer does it in the settings of their phone, under the name of your app. Whoever has turned them off gets none.',
      options: ['Open Push Notification'],
    },
  },
  'How often should I send a push?': {
    ways: `
      how much time before diwali should i send it
      how many pushes are too many
      when is the best time for a push
      what time should i send it
      is one a day too much
      i don't want to annoy people
      how much time before diwali should i put the offer
      when should i start with christmas
      how early should i announce the sale
      will they throw the app away when i write too much
      is sunday evening a good moment
      every day a message, is that clever
      when do people look at their phone
      how early do i tell them about christmas
      in the morning or at night
      three a week, too many?
      when do i begin with the easter offers
      what's a good time to send
      how long before the sale do i tell people
      two weeks or one week before
      don't want to spam them
      best day for a notification
      when should i remind them of mother's day
      what time should i send my message so that people read it
      i don't want to get on their nerves, how often can i write?
      would you send the christmas offer now or in december
      is it too early to tell them about easter
      are people angry when i send something every day
      when do other bakeries send their messages
      should i write in the morning or in the evening
      one doesn't wish to pester people, how often is decent?
      is 3 pushes a week too spammy
      when should i send it
      how many messages are too many
      how many pushes can i send
      can i send a push every day
      is one push a day too much
      and whats the best time
      what is the best time to send it
      is there a limit for pushes
      what's the best day for a newsletter
      what's the best time for a push
      which day is best for a message
      should i send another
      should i send another push
      nobody came after my push
    `,
    reply: {
      text: 'Nothing stops you, but one a week is plenty: so each of them is welcome. In the evening most people have time to look. A sale or a festival is best announced one to two weeks ahead.',
      options: ['Write a push for my weekend sale', ...OPEN_PUSH],
    },
  },
  'Do I need pushes?': {
    ways: `
      do i need the push
      do i need push notifications
      do i have to send pushes
      are push notifications important
      why should i send a push
      is it worth sending pushes
      what does a push bring me
    `,
    reply: {
      text: 'No, your app works without them. But they bring people back: a push is read within minutes, and costs you two lines.',
      options: ['What could I write in a push?', ...OPEN_PUSH],
    },
  },
  'Set up a 10% welcome discount': `
    can i make a discount code
    add a discount code
    a discount for new customers
    ten percent for the first order
    a code for people who download the app
    make a coupon
    i want a voucher code
    a discount code
    reward people for getting the app
    something off for newcomers
    welcome offer
    {number} percent for the first time
    make a discount that only works in the app
    give them a reason to install the app
    whoever installs the app pays less the first time
    a little present for people who come for the first time
    five euros off for newbies
    coupon for the first purchase
    how do i make a code like hello10
    give new people a treat
    i want to thank those who download it
    only in the app it should be cheaper
    a promo code for the app
    a deal only for people with the app
    something to lure them into the app
    first order cheaper
    they get a discount when they install it
    create a discount
    make a voucher
    set up a coupon
    give {number} percent off to new customers
    {number} percent off the first order
    a reason to download the app
    an app only offer
    a discount that runs all year
    one free coffee for everybody who gets the app, how
    i'd like to give people something when they download our app
    how do i make one of those codes that people type in
    new customers should pay a bit less the first time they order
    my competitor gives ten percent to newcomers, i want that as well
    how do i give people money off their first order
    could we do something for those who install it at the fair
    i want to make a code for the readers of the newspaper
    i'd love to give new people five bucks off their first order
    a lil discount for first timers
    something small off for new mums
    how do i give 10% off
    give new customers a discount
    give new customers 10% off
    10% off for the first order
    a popup with 10% off for the first visit
    discount for new customers
    a welcome offer
    something off on the first order
    a coupon for new people
    reward for downloading the app
    discount for people who use the app
    a discount code for the app
    can you make a discount code
    make a discount code
    i need a discount code
    create a coupon for my customers
    add a {number}% off code for new customers
    add a discount
    add a discount code for the app
    add a coupon
    i want a discount
    how do i do a discount code
    how do i make a discount code
    i need a code for new customers
    ten percent for new customers
    10% for new customers
    a discount for the first order
    new customers should get something
  `,
  'Who left items in their cart?': `
    people put things in the cart and don't buy
    who didn't finish buying
    abandoned carts
    show me the carts that were left
    how many people leave before paying
    who forgot to pay
    which customers almost bought something
    somebody had three sarees in the basket and then left
    show me what people almost ordered
    how many baskets are full and not paid
    who stopped at the last moment
    what is lying in the carts
    which things do people put in and not buy
    did anybody nearly buy something today
    unfinished orders
    the ones that got away
    open baskets
    forgotten carts
    people who changed their mind at the till
    who has the saddle in her cart
    lost sales
    somebody wanted to buy the big table and then didn't, who was that?
    how many people put something in the basket and then changed their mind
    is there something in people's carts right now
    i'd like to see what people nearly bought
    which things stay in the cart and are never paid
    somebody filled up a whole cart with hamster stuff and never checked out, who was that?
    they fill the cart at 3 am and fall asleep, who are they?
    full baskets, no money
  `,
  'Can you remind people of their cart?': {
    ways: `
      abandoned cart email
      a mail for abandoned carts
      remind people who didn't finish
      write to those who forgot their cart
      a message when they leave without buying
      they leave the cart, get them back
      automatic reminder for the basket
      send something to people who didn't pay
      nudge those who forgot to finish
      hey you forgot something, a message like that
      bring back the ones who left
      can they get a note when they didn't check out
      poke people who stopped halfway
      their basket is waiting, tell them
      a push after an hour if they haven't bought
      recover the carts
      get the forgetful ones back
      an email for people who left their basket
      they fill the basket and disappear, do something
      how do i get people to finish their order
      they leave everything in the basket and go
      could the app send them a little note when they forget to pay
      my customers get distracted by their kids and forget the order, can we remind them
      people put rings in the cart and think about it for days, can we help them decide
      can you write to the ones who didn't finish ordering
      is there something that reminds them by itself
      they put stuff in the cart and ghost me
      can the app nudge the mums who forgot to check out
      how do i write to people who didn't finish their order
      how do i stop people from leaving the cart
      people forget to pay
      they forget what is in their cart
      people put things in the cart and go
    `,
    reply: {
      text: 'The card “Abandoned carts” on the Push Notification tab sends reminders by itself. You turn them on and off there.',
      options: [...OPEN_PUSH, 'Who left items in their cart?'],
    },
  },
  'How do I e-mail my customers?': {
    ways: `
      i want to write to them
      i have a list of customers and want to write to them
      and the e-mails?
      and how about emails
      and by e-mail?
      can i send emails
      can i write emails to people
      send an email to my customers
      newsletter
      write a mail to everybody
      a christmas mail to all customers
      i want to write to my regulars
      send a letter to everyone
      how do i get their email addresses
      a thank you mail
      mail those who haven't bought for a long time
      a letter with the new collection to all
      i want to thank everyone by mail
      write to the ones who haven't come for a year
      a mail about the market
      can i send a newsletter from here
      our christmas letter
      e-mail blast
      where do i write a mail to all buyers
      send a mail with photos of the new bags
      how do i write to a group of customers
      mass mail
      monthly newsletter
      tell people by email that we have moved
      can you write an email to my customers
      an email in german to my customers
      send everyone an email with a code
      mail campaign
      i want to write to all of them about the harvest festival, by email
      i want to write a long mail to my wine club
      at christmas i always write a letter to my customers, can i do that here
      can you send an email to everybody who bought cheese
      how do i send something longer than a push
      a mail to everybody with three pictures in it
      where can i write a newsletter
      to my old clients i send always a letter in november with the new wines
      i would like to send my customers a greeting at the new year.
      i want to mail all people who bought an e-bike
      send a mail to all customers
      can i mail my customers
      write an email for me
      can you write a welcome email
      make the email shorter
      how do i write to people who bought already
      how many emails can i send
      did people open my mail
      how many people got my newsletter
      i want to write an email to everyone
      send an email to all customers
      how do i send a newsletter
      can i mail everybody about the sale
      where is the thing for the emails
      where are the emails
      where can i write an email to my customers
    `,
    reply: byWords(
      [
        /\b(?:how many|limit|as many)\b/i,
        { text: 'As many as your own e-mail server sends: they go out through it.', options: ['Open Store settings'] },
      ],
      [
        /\b(?:opened|did|read it|arrived?)\b/i,
        {
          text: 'The card “Email customers” says to how many it was sent. Who opened it is not counted.',
          options: OPEN_PUSH,
        },
      ],
    )({
      text: 'The card “Email customers” on the Push Notification tab writes and sends it: say there what it is about, and press “Write with AI”.',
      options: OPEN_PUSH,
    }),
  },
  'How do I answer a review in the app stores?': {
    ways: `
      can i answer a review
      how can i answer a review in the app store
      my app has a bad review in the store, what can i do
      how do i answer reviews in google play
      someone gave the app one star
      how do i reply to a review in the app store
      can i answer reviews
      where do i reply to a review
      someone wrote a bad review, can i answer her
      can i write something back under a review
      how do i respond to reviews
      somebody wrote a bad review in the play store
      can i answer the review
      someone gave us one star
      a nasty review in the app store
      how do i reply to a review in google play
      how many stars do we have
      where do i read the reviews of my app
    `,
    reply: {
      text: 'Reviews of a product are answered in your shop’s own admin, those of the app itself in App Store Connect and in the Google Play Console. A kind answer often brings more stars.',
      options: ['How do I ask for a rating in the store?'],
    },
  },
  'How do I ask for a rating in the store?': {
    ways: `
      how do i get five stars
      people should rate the app
      we need more stars in the app store
      ask customers for a review
      how do i get good reviews in google play
      a message that asks for a rating
      bad review in the app store, what now
      we only have two stars
      my app has no ratings yet
      could people give us five stars
      someone wrote nonsense about us in the app store
      how do other apps ask for stars
      i want more good opinions in google play
      a request to rate us
      please rate our app, where do i put that
      bad rating, can i delete it
      get people to review the app
      a competitor gave us one star
      where do i see the ratings of the app
      only three stars in the play store because of one idiot
      my app looks bad in the store because nobody has rated it
      how do i get my nice customers to give stars in the app store
      should i ask people to rate the app
      a man gave us one star because of the parking, in the app store
      how do i get more five stars in the app store
      how can i get more reviews
      how do i get stars in the app store
      ask people to rate the app
    `,
    reply: {
      text: 'A push can ask for it, with a link to your app in the store. It brings most a few days after an order.',
      options: OPEN_PUSH,
    },
  },
  'How do I put a sale into the app?': {
    ways: `
      how do i make the old boards cheaper
      we have 20% off everything this weekend, put that somewhere people see it
      everything half price
      make it 20% off everything
      20% off everything
      take 10% off all prices
      put 15% off everything
      we have a sale
      make everything 10 percent cheaper
      tell people about the sale
      summer sale starts friday
      buy two get one free
      people must see the discount
      final reductions
      clearance
      i want to sell off the old shoes
      put the offer where everybody sees it
      everything must go
      mid season sale
      the old boards need to leave, make people look
      we're doing thirty off from friday
      tell the whole world that there's a discount
      happy hour from five to seven
      three for two on all soaps
      birthday of the shop, everything minus 20
      a free cookie with each coffee
      offer of the week
      weekend offer for roses
      reduced goods should be seen by everyone
      {number} percent on everything until sunday
      ladies day with ten percent off
      {number} off
      we're moving and everything has to be sold by june, help me tell people
      the chocolate fair is in two weeks, i need to make some noise
      this weekend all plants are half price, where do i say that?
      i have a special price for the old boards and nobody knows
      how do i show people that the shoes are reduced
      on thursdays seniors get ten percent, can you put that in
      it's our birthday and i want to do an offer
      the sale was over yesterday why is that still in the app
      i want to do a black friday thing
      in january i make 20 percent on all the white wines
      doing 30 off all shampoos this weekend, make it loud
      for the end of ramadan i want to give a little discount to everybody
      everything 5 euro sunday lets gooo
      i need to get rid of all the size 56 stuff
      i want to clear the old stock before december
      we want to sell all the winter coats cheap before april
      i have 30 kilos of strawberries that must go today
      put all products on sale
      how do i make a sale
      everything is cheaper this week, how do i do that
      we have a sale, what now
      our sale starts tomorrow
      how do i show discounts
      i want to do a sale
      how can i show offers
      how do i make an offer
      i want to give a discount
      how do discounts work
      can i put things on sale
      we have 20 percent off next week, how do i do that
      how do i end the sale
      when does the sale stop
      no one sees the discount
      people don't see our offers
      show our offers
      new year sale until 6 january
      spring sale until sunday
      our sale runs until friday
      how do i put a discount on one product
      i want the red lamp cheaper for a week
      put one product on sale
      how do i reduce the price of one thing for a while
      add {number} percent off
      add {number} percent off everything
      take {number} percent off everything
      make everything {number} percent cheaper
      buy 3 get 1 free
      when somebody buys three they get one for free
      buy 2 pay 1
      people buy two and pay one
      can you make that they get one for free
    `,
    reply: {
      text: 'The reduced prices themselves come from your shop. To tell people about it, I have several ways:',
      options: [
        'Make a poster for the sale',
        'Announce "20% off everything this weekend"',
        'Write a push for my weekend sale',
        'Add a countdown',
      ],
    },
  },
  'Make a poster for the sale': `
    a big sale banner
    draw a banner for the sale
    a poster with the offer
    make me a banner about the summer sale
    a big picture that says sale
    make a picture that shouts sale
    create a visual for the offer
    an eye catcher for the discount
    can you design a picture for the top with our offer on it
    something big and bold for the sale, with our colours
    a banner that tells about our sale
    the sale needs a picture
    a sale poster
    sale picture for the top
    draw something for the discounts
    paint me a sale banner
    make a picture for the sale
    i need a banner for our sale
    add a banner for the sale
    a sale picture with big letters
    sale poster
    make a sale banner
    a big sale picture at the top
    something that shouts sale
  `,
  'Make a poster that says {text}': `
    add a sale banner to the home page that says {text}
    a banner for our new things that says {text}
    add a banner for the linen to the home page with the words {text}
    put up a big banner saying {text}
    make a poster that says {text}
    i want a banner with {text}
    show a sale banner {text}
    a banner with the words {text}
    a picture with the words {text}
    paint {text} on a nice background
    a sign with {text} as a picture
    a poster with {text}
    put {text} on a poster
    draw {text} for me
    paint a picture that says {text}
    a banner picture with {text} on it
    a nice picture where {text} stands
    make {text} into a poster
    a graphic that reads {text}
    a picture that says {text}
    make a banner with {text}
    make a banner that says {text}
    a nice picture with the words {text}
    poster with {text}
    draw a banner saying {text}
    create an image that says {text}
  `,
  'Make a poster': `
    can you make me a flyer
    i need a poster for saturday
    a nice picture for the competition, with date and place
    design a flyer
    create a graphic for our event
    i need something to show that the new collection is here
    something for the market with the sheep on it
    8am north beach, free sausage sizzle, i need a poster
    draw something for our summer party
    a flyer for the workshop
    an invitation to the tasting as a picture
    a graphic for thursday's launch
    could you design a banner picture for me
    poster pls
    make an image about our new mugs
    i need artwork for the open day
    make a new banner for me
    create a banner for the new collection
    a picture that announces the wedding season
    make me something i can print for the window with 20% on it
    we have an open day on the 12th, could you make a nice picture about it?
    i need something colourful that says the strawberries are here
    make a flyer for the market on saturday
    i'd love a poster with the horse and the date of the show
    a pretty picture with the words mother's day on it
    an announcement for the concert in the café, as a picture
    make a poster for the magic tournament, saturday 2pm
    can you make a flyer
    make me a nice poster
    i want a flyer i can print
    make an instagram post
    we have an event, make a poster
    can you make me a poster
    i need a flyer for the shop window
    make a poster for saturday
    design something for our event
    an image for instagram
    can you design a banner
    can the banner show our christmas market dates
    make another poster
    a poster for the knitting night
    another poster please
    can you make the poster again but with other photos
    a different poster
    i don't like the poster
    the poster is ugly
    no picture, just text
    just a text, no picture
    a banner with only words
    i need something for the wall in my shop
    make me something to print
    a sign for the door
    add a banner with a button
    a banner with a shop now button
  `,
  'Show my biggest price cuts on deal tiles': `
    i'd like to show which products are on sale
    show the things on sale
    a section with the reduced things
    the cheap things together on the home page
    a place for the bargains
    deals on the first page
    where people find the discounts
    a sale section
    everything that is reduced in one place
    the bargains deserve a place of their own
    put all the cheap stuff where people see it
    a corner for the things that cost less now
    outlet section
    where is everything that's marked down
    the discounted boards together
    let them find the deals at once
    a box with the best offers
    reduced things on top
    a row with what's on sale
    special offers section
    collect all the sale items in one spot
    tiles with the discounts
    everything with a red price together
    deals of the week on the home page
    sale corner
    my customers love bargains, give them a place where they find them
    could all the reduced shoes stand together somewhere?
    i'd like a corner on the home page with what's cheaper this week
    put everything that's reduced together where people look first
    show discounted products
    i want a sale section
    show what is on sale
    a section for the sale
    put the offers on the home page
    sale items on the front
    show reduced products
    a place for the offers
    the discounted things first
    show the discounted products
    sale section please
    make a sale section
    where can people see the offers
    where's the sale
    show offer on top
    show the offers
    show only what's on sale
    only the reduced things
    put the discounts where people see them
    bargains on the home page
    add products on sale
    add sale products
    show products on sale
    show my sale products
    add a sale section
    can you add a sale section
    a section with sale products
    put the sale items on the home page
  `,
  'Research {occasion} for my shop': `
    what can i do with {occasion}
    any ideas for {occasion}
    what can i do for {occasion}
    what else can you do for {occasion}
    what can you do for {occasion}
    what more can we do for {occasion}
    ideas for {occasion}
    what do other shops do for {occasion}
    tell me about {occasion}
    what do people buy for {occasion}
    how do i prepare for {occasion}
    i don't know {occasion}, what is it about
    my customers celebrate {occasion}, help me prepare
    what colours belong to {occasion}
    is {occasion} good for business
    any plans for {occasion}
    what should a shop like mine do at {occasion}
    which things sell at {occasion}
    how do people celebrate {occasion}
    read something about {occasion}
    {occasion} ideas for the shop
    find out about {occasion}
    {occasion} is coming, what do other bakeries do then?
    my customers talk about {occasion} and I have no idea what that is
    what could I offer for {occasion}
    is it worth doing something for {occasion}
    when should I start with {occasion}
  `,
  'What does my website look like?': `
    look at my website
    can you see my website
    do you know my shop
    have a look at our site
    check our homepage
    have you seen our web shop
    go and have a look at saltydogboards.com.au
    do you find our page on the internet
    can you read my site
    open my website
    what do you see on our homepage
    visit our web page
    which colours does my website have
    tell me what's on my site
    look up our shop on the web
    you can see what i mean on our website, have a look there
    i have a website, can you see it from here?
    do you know how our web shop looks
  `,
  'Which look would suit what I sell?': `
    it looks too much like every other app
    it looks like everybody else
    my app should look special
    make it look less like a template
    it looks like a template
    it has nothing of us in it
    it does not feel like my shop
    make it look like a real coffee place
    it should look like a proper coffee place
    make it look like a proper shop for what we sell
    it doesn't look like a coffee shop
    it should feel like our place
    what style fits a bakery
    what would suit my shop
    which design is right for us
    we sell toys, how should it look
    what look do you recommend
    i sell candles, what would fit
    what works for jewellery
    how should a flower shop look
    something that fits cheese
    i sell old books, what goes with that
    would dark be good for a jeweller
    what does a toy shop app look like
    we do horse riding things, any idea for the style
    how do other bakeries look
    what kind of design for vintage clothes
    what feeling should a yoga shop have
    does modern suit a wool shop
    which design sells best for shoes
    what do you advise for a wine merchant
    how should an app for plants look
    which style is best for us
    recommend a look for my shop
    i sell handmade knives, what kind of look goes with that?
    we're a shop for baby clothes, what would you do with the colours
    what should an app for a butcher look like
    my shop has old furniture, should the app look old too
    can you make it fit what we sell
    make the app match my shop
    make it look like a bakery
    it should look like a real flower shop
    we sell honey, can the app fit that
    design it for a jewellery store
    i have a bike shop, how should it look
    i sell handmade soap
    i have a flower shop
    we are a small bakery
    i sell jewellery
    we make furniture
    i run a toy store
    my shop is about plants
    we sell tea from small farms
    make the design fit to my products
    it should look like us
    what suits a cheese shop
    we are a small brewery
    i do wedding flowers
    which look fits my shop
    what fits a butcher
    i have a butcher's shop
    we make chocolate
    i'm a florist
    we are a family business, make it look like that
    how should a wine shop look
    which style is good for handmade things
    my store is about yoga
    i sell vintage clothes
    we repair bikes and sell parts
    i sell handmade candles, what look is good
    make it match my products
    i'm a potter
    we are a bookshop
    we do cakes for weddings
    i have a record store
    it's for a pet shop
    make it look like a farm shop
    can it look like a real bakery
    make it fit our shop
    it should fit to my dogs business
    i want people to see at once that we are a farm
    people should feel it's handmade
    make it look like my shop
    our shop is small and old, the app should feel the same
    hi i just installed this, my shop sells surfboards
    i have a small cheese shop with my husband
    it's an old building with wooden shelves, make it look like that
    make it look more like our shop
    i sell for men but the app looks for women
    it looks too girly
    it looks too masculine
    it doesn't fit to what i sell
    it does not match my products
    it doesn't match my brand
    what fits to candles
    i sell pottery
    i have a small shop for pottery
    what suits a flower shop
    people don't understand what we sell
    nobody understands what i sell
    it's not clear what we sell
    it is not clear what we sell when you open it
    people don't see what we sell
    can people feel that in the app
    bees are important to me
  `,
  'Add a sponsor banner': `
    the bank pays us for a place in the app
    a partner wants to be seen in our app
    can i sell ad space
    an advert for my friend's café
    the brewery sponsors our club, show that
    put the logo of our sponsor in
    a place for advertising
    our partner shop wants a banner
    show an ad for the tea company
    sponsored by
    i get money if i show this brand
    banner for a partner
    advertise another company in the app
    the garage next door gives me 50 euros a month if i show them in the app
    can i put an advert for my brother's restaurant in
    our football club has three sponsors, they need to be seen
  `,
  'Can a push go out at a certain time?': {
    ways: `
      send a notification tomorrow at nine
      a push every friday
      schedule a message for saturday
      send it at six in the evening
      prepare the push now and send it on sunday
      a push each morning when the bread is ready
      can i plan the notifications for december
      send the push while i'm asleep
      tonight at eight a message to everybody
      launching thursday 9am, the push should go out then
      plan the messages for the whole month
      delayed sending
      set the push for next week
      a reminder to everybody an hour before we close
      i want it to go out every monday at 8
      i'm asleep when my customers in america wake up, can it be sent then?
      can i write the message today and it goes out on saturday
      every morning at seven people should hear what bread there is
      i want to prepare all my christmas messages now
      send a reminder every friday at 4, that's when girls plan their weekend
      notify people at midnight when the drop goes live
      can i schedule a push
      schedule a notification for tomorrow
      plan a push for friday
      the push should go out tomorrow morning
      send it later
      can i do the push tomorrow instead
      can i send the push tomorrow morning
      i want to send the push on friday
      send the message tomorrow
      can the message go out tonight
    `,
    reply: {
      text: 'A push goes out the moment you send it. Messages that leave by themselves are set up under “Marketing” on the Tessaly website.',
      options: ['Open Push Notification', 'Write a push for my weekend sale'],
    },
  },
  'How long does a push take?': {
    ways: `
      how long does the push take
      how fast is a push
      when does the push arrive
      how long until customers get the push
      does the push arrive at once
    `,
    reply: {
      text: 'It goes out the moment you send it, and is on the phones within minutes.',
      options: OPEN_PUSH,
    },
  },
  'Can a push go to some customers only?': {
    ways: `
      can i send it only to women
      only to people who bought shoes
      only to customers in berlin
      a message just for the knitters
      not to everybody, only my regulars
      write only to those who bought a saddle
      can i choose who gets it
      send it to one person
      a push only for parents
      people near the shop only
      only those who haven't bought anything yet
      vip customers get their own message
      exclude the ones who already bought it
      two different messages for two groups
      just to the people from amsterdam
      send a test push to me only
      send everyone who bought a saddle a little thank you
      only the ladies from the knitting class should get this message
      can i write just to the people who live in my town
      my men's shoes are reduced, i don't want to bother the women with that
      can i send it to just one customer
      i want to try the message on my own phone first
      only my blondes should get the purple shampoo message
      the new lace, let only my big customers know first
      can i send a push to people who bought something last month
      a push only for those who ordered before
      can i send it to my best customers only
      who are the regulars
    `,
    reply: {
      text: 'Yes. Choose a customer group under “Audience” in the card “Send a push”. You make such groups on the Tessaly website.',
      options: ['Open Push Notification'],
    },
  },
  'What did my push bring?': {
    ways: `
      did the push bring anything
      was the push a success
      did the message arrive
      did the push go out
      how many phones got it
      results of the notification
      which push worked best
      is the message sent
      it says failed for ten phones
      i sent a message this morning, did it do anything?
      did more people come because of the message
      i don't know if my message went out
      my pushes never get answered
    `,
    reply: {
      text: 'The card “Sent pushes” on the Push Notification tab shows how many phones got each of them. What was bought afterwards stands in your shop’s own admin.',
      options: ['Open Push Notification'],
    },
  },
  'How long can a push be?': {
    ways: `
      can i use smileys in the notification
      how long can the text of a push be
      how many letters fit in a message
      how many characters fit in it
      how many characters for a push
      can i put emojis in the notification
      is there a limit for the text of the message
      how much can i write in a notification
      my text is cut off in the push
      how long can a push be
      can i put an emoji in the push
      how many letters fit in a notification
      is my message too long
      how much text for a push
    `,
    reply: {
      text: 'Up to 60 letters in its title, and 180 below it. Short is best, and emojis are welcome.',
      options: ['Write a push for my weekend sale', 'Open Push Notification'],
    },
  },
  'Can a push have a picture or a link?': {
    ways: `
      a message to my customers about the new vases, can it have a photo
      can it have a photo, the push
      can the message have a picture
      put a photo in the push
      a push with a picture of the cake
      a link in the push
      the push shows a bell instead of our logo
      can the notification make our own sound
      add an image to the message
      i'd like people to see the cake in the message
      when they press on the message they should come to the new boards
      how many words can i write in a message to their phones
      can there be a heart in the message
      there's a grey bell beside my message, can that be our logo
    `,
    reply: {
      text: 'Yes. “Add an image or link” in the card “Send a push” takes the web address of a picture, and of the page that a tap opens.',
      options: ['Open Push Notification'],
    },
  },
  'Can I try a push or an e-mail first?': {
    ways: `
      can i test the push on my phone first
      i want to see the push before it goes out
      can i send the mail to myself first
      send a test mail
      how does the push look
      preview of the notification
      can i send it to me only
      can i try the push
      can i try a push notification
      can i test the push
      try a push
      can you send me a test push
      send a test notification to my phone
      can i see how the push looks
    `,
    reply: {
      text: 'An e-mail, yes: “Email customers” sends a demo to one address first. A push is shown on a phone beside its text before you send it.',
      options: ['Open Push Notification'],
    },
  },
  'Can I take a push back?': {
    ways: `
      i want to stop a notification i sent by mistake
      oh no i sent the wrong one
      there was a mistake in the push
      i sent the wrong message to everybody
      undo the notification
      stop the push
      call the message back
      oh god, typo in the notification
      delete the push that i sent
      i pressed send by accident, everybody got it
      the price in the push was wrong
      can i edit a message that's already out
      unsend
      the last message i sent had a typo, sheesh
      i wrote sunday but it's saturday and everybody has the message already
      i sent a test to all my customers, can you make it disappear?
      can i delete the message from their phones
      there's a typo in the push i sent
      how do i fix the push that i sent
    `,
    reply: {
      text: 'No, what was sent is on the phones. A second one, short and with a smile, puts a mistake right.',
      options: ['Open Push Notification'],
    },
  },
  'Do the codes of my shop work in the app?': {
    ways: `
      does the voucher from the website work here too
      there's no place for the coupon
      can they use the code from the flyer
      why is the discount not in the app
      where do i type the promo code
      do gift cards work in the app
      is the sale from my website in the app as well
      two codes at the same time
      free shipping code
      people have a code from the newspaper, where do they type it in?
      i have vouchers in the shop, can they be used here too
      my discount is on the website but not in the app
      where does she put the number of her voucher
      influencers have codes, where do people put them in
      do woocommerce coupons sync to the app
      does my coupon work in the app
      do vouchers work
      where do i make a voucher code
      a customer asks if she can pay in the app with a voucher
      can people use their voucher in the app
      coupon field in the cart
      where do they type the code
      how do people pay with vouchers
      do vouchers expire
    `,
    reply: {
      text: 'Yes, at the checkout, as on your website. Discounts that only the app has are made on the Push Notification tab.',
      options: ['Open Push Notification'],
    },
  },
  'How do customers use a discount code?': {
    ways: `
      where do i see the code
      where is the code of my discount
      i made a discount, where do i see the code
      which code do i give them
      what's the code now
      where do people enter the code
      how do customers find the code
      how do they use the discount
      how do customers use the code
      how do people use the coupon
      where do customers enter the code
      where do they put the code in
      how does a customer get the discount
      what do customers do with the code
      where do i find the code
      what is the code
    `,
    reply: {
      text: 'They type it in at the checkout, as on your website. You find each code in your shop’s own admin, among its discounts.',
      options: ['How do I send a code to my customers?'],
    },
  },
  'Can I end a discount?': {
    ways: `
      delete the discount then
      how do i delete the code i made
      when does the offer stop
      when does the welcome discount stop
      how long is the offer on
      until when does the code work
      stop the welcome discount
      the ten percent should end now
      too many people use the code
      how do i delete a coupon
      pause the offer
      when does my discount end
      switch the discount off
      the offer should stop on sunday
      is the discount still running
      which discounts do i have
      remove the code
      the offer is over but it still works
      cancel the promotion
      how do i get rid of the 10 percent thing, it's costing me a fortune
      summer10 should only work till august
      everybody uses the code, even people who've been here for years, stop it
      i forgot to switch off the discount for the fair
      the code from christmas still works, that shouldn't be
      can the discount stop automatically
      stop the discount on sunday
      turn the offer off
      where do i see my discount
      where are my discounts
      show me my discounts
    `,
    reply: {
      text: 'Yes. Each offer in the card “App-only discounts” can be paused, or deleted for good. One with an end date stops by itself.',
      options: ['Open Push Notification'],
    },
  },
  'Can a discount be for some of them only?': {
    ways: `
      a discount for my regulars only
      a code for one person only
      a discount for new customers only
      for new customers only
      only for the first order
      the code should only work for new people
      can the discount be just for regulars
      only for my loyal customers
      ten percent on one product only
      can the code be for one category only
      a discount just for candles
      only on the first purchase
      only from 50 euros on
      a minimum order for the code
      for new customers
      for my regulars
      for the first order
    `,
    reply: {
      text: 'Yes, on the Tessaly website: there a discount can be for first orders, for those who come back, or for certain products. Those made here hold for the whole shop.',
      options: ['Open Push Notification'],
    },
  },
  'How do I send a code to my customers?': {
    ways: `
      i want to send a coupon to everyone with the app
      send everybody a discount code
      how do people get the code
      give all app users 5 euros off
      a voucher for everyone who has the app
      how do they get the discount
      how do people get the discount
    `,
    reply: {
      text: 'In two steps, both on the Push Notification tab: make the code in the card “App-only discounts”, and write it into a push.',
      options: ['Open Push Notification', 'Set up a 10% welcome discount'],
    },
  },
  'How much discount should I give?': {
    ways: `
      is ten percent enough
      how many percent do others give
      five or ten euros
      can i afford twenty percent
      is a discount a good idea at all
      free delivery or ten percent, what's better
      i don't want to look cheap with discounts
      what kind of offer works
      how long should a sale last
      which offer for new customers
      should i do black friday
      are discounts bad for a luxury brand
      percent or euros
      what discount do people like
      my husband says twenty percent and i say five, who's right?
      what do people expect when they download an app, ten percent?
      would you give a discount or a free biscuit
      i'm afraid i'll lose money with the offer
      should i give a discount to app customers
      is a discount for new customers a good idea
      is 20% too much discount
      is 5 percent too little
      my customers want discounts all the time
      people always want a discount
      everybody wants a discount
    `,
    reply: {
      text: 'Ten percent is a good start: enough to be noticed, and easy to bear. Give it an end, so that nobody waits for the next one.',
      options: ['Set up a 10% welcome discount', 'Add a countdown'],
    },
  },
  'What is better, a push or an e-mail?': {
    ways: `
      whats the difference between push and email
      push or email, what should i use
      is a push better than a newsletter
      should i write a mail or a notification
    `,
    reply: {
      text: 'A push is read within minutes, by those who have your app. An e-mail has room for more, and reaches all customers.',
      options: ['Open Push Notification'],
    },
  },
  'Can I change the e-mails that customers get?': {
    ways: `
      can i change the order confirmation mail
      how do i add my logo to the emails
      login codes come from tessaly, can they come from us
      the mail with the code should have our name
      who writes the emails for an order
    `,
    reply: {
      text: 'E-mails about orders are made in your shop. Those with sign-in codes go out through Tessaly’s sender, or through your own server: you choose it on the Store settings tab.',
      options: ['Open Store settings'],
    },
  },
  'How do I connect my e-mail server?': {
    ways: `
      it asks for a server??
      the newsletter asks for a server, what is that
      what do i put in for the server
      who could know my e-mail server
      who can tell me the smtp
      where do i find my smtp settings
      which server is mine, i use gmail
      host, port, what is all that
      it asks for smtp
      i can't send emails, it wants a server
      what is a mail server
      which host do i enter
      port 587 or 465
      the mails come from tessaly, not from us
      the sender should be our shop
      can i use my gmail for that
      mails from our own address
      the test email doesn't arrive
      change the sender of the mails
      smtp password is wrong
      set up email for the shop
      my customers think the mail is spam because it doesn't come from us
      the mails should come from info@ our shop, how do i do that
      it wants a host and a password for the emails, what's that
      my emails to customers aren't going out
    `,
    reply: {
      text: 'The card “Email (SMTP)” on the Store settings tab asks for its host, user name and password. Whoever runs your e-mail can tell you them.',
      options: ['Open Store settings'],
    },
  },
  'How many people get my pushes?': {
    ways: `
      how many people get the message
      how many phones will ring
      how many people will get it
      how many ppl have notifications on
      how many people have allowed notifications
      how many customers can i reach with a push
      how big is my audience
      how many people would a push go to
      how many subscribers do i have for the push
      how many of them have it turned on
      to how many people does it go
    `,
    reply: {
      text: 'The top of the Push Notification tab tells: “App users with push”.',
      options: ['Open Push Notification'],
    },
  },
  'Who opened my push?': {
    ways: `
      who reads the push
      did anyone read my message
      how many opened it
      how many people clicked on the notification
      where can i see if the message from yesterday was read
      how many people looked at what i sent
      i have the feeling that nobody reads my messages
      did anyone read my push
      how many people saw my message
      how do i see if anyone opened the push
      did anybody open the push
      how many people opened it
      can i see who opened it
      can i see if anybody clicked
      do i see who has read the push
      did they look at it
      who clicked on my notification
      was my push read
      can i see who tapped on it
      open rate of the push
      how many clicks did it get
    `,
    reply: {
      text: 'Nobody counts who opened it. The card “Sent pushes” on the Push Notification tab shows who got it, by name.',
      options: ['Open Push Notification'],
    },
  },
  'What did I send last?': {
    ways: `
      what did i send last time
      show me my old pushes
      when did i send the last notification
      what did the last push say again
      where are my old messages
      which notifications did i send already
      list of sent pushes
      when was the last push
      can i read what i sent
    `,
    reply: {
      text: 'The card “Sent pushes” on the Push Notification tab lists them with their words, newest first.',
      options: ['Open Push Notification'],
    },
  },
  'Can people unsubscribe from my e-mails?': {
    ways: `
      can people unsubscribe
      is there an unsubscribe link in the email
      how do people get off my mailing list
      somebody wants no more newsletters
      how do i take someone off the newsletter
      a customer doesn't want my emails
      stop emailing one customer
      can they opt out of the emails
    `,
    reply: {
      text: 'The e-mails from here have no link for that. Whoever wants none is left out by hand: choose “Pick customers” in the card “Email customers”.',
      options: ['Open Push Notification'],
    },
  },
  'Why do my e-mails land in spam?': {
    ways: `
      emails land in the spam
      my mails land in spam
      my emails land in spam
      people find my emails in the junk folder
      the newsletter ends up in spam
      why does gmail put my mails into spam
      my mails don't arrive
      emails go to junk
      how do i keep my mails out of the spam folder
    `,
    reply: {
      text: 'Mails from your own address are trusted most: connect your e-mail server on the Store settings tab. Whoever runs it can also set up SPF and DKIM, with which other servers know that a mail is yours.',
      options: ['Open Store settings'],
    },
  },
  'Can a push be in two languages?': {
    ways: `
      can the notification be in spanish for some
      can i send the push in french and german
      does it translate my push
      is the message translated for people from other countries
      some customers speak german, can they get their own message
      push in two languages
      will the notification be in their language
    `,
    reply: {
      text: 'A push goes out in the words that you type. Send it twice then: once in each language, each to its own customer group under “Audience”.',
      options: ['Open Push Notification'],
    },
  },
  'Which messages go out by themselves?': {
    ways: `
      automatic message after the order
      automatic messages
      a message on their birthday
      could a message go to people on their birthday by itself
      a push a week after they bought something
      welcome message a day after they install it
      does a push go out by itself
      do people get a notification when i change the price
      does the app tell people about new products by itself
      is there an automatic message when something is new
      i want to thank people who bought something, can that go automatically
      birthday greetings with a coupon possible?
      what does the app send by itself
      can it write to people who haven't bought for a while
      a thank you message after each order
      win back old customers automatically
      can it greet new customers by itself
      do my customers get messages i didn't write
    `,
    reply: {
      text: 'Reminders of a full cart, news about an order, and “back in stock”. Others, such as a greeting for a birthday or a thank-you, are set up under “Marketing” on the Tessaly website.',
      options: ['Open Push Notification', 'Open Store settings'],
    },
  },
  'How do I change the cart reminder?': {
    ways: `
      does the cart reminder go out automatically
      change the text of the cart reminder
      stop the reminders about the cart
      turn on cart reminders
      how do i stop the cart reminders
      turn the cart reminders off
      can i switch the cart reminder off
      what does the reminder say
      where do i turn the reminders on
      can i write the reminder myself
      the reminders should stop
    `,
    reply: {
      text: '“Reminder settings” in the card “Abandoned carts” on the Push Notification tab opens them on the Tessaly website.',
      options: ['Open Push Notification'],
    },
  },
  'Why does a code not work?': {
    ways: `
      the code doesnt come, 3 people already complained
      my code summer20 isn't accepted
      the discount doesn't come off
      my coupon doesn't work
      a customer can't use her voucher
      a lady says the code doesn't work on her phone
      i made a code and it doesnt work
      the discount code does not work
      welcome10 is not working
      it says the code is invalid
      people complain that the code doesn't work
      the coupon is expired but it should still work
      why is my code refused
      the ten percent are not taken off
    `,
    reply: {
      text: 'Look at its dates, and whether it is paused: codes for the app alone stand in the card “App-only discounts” on the Push Notification tab, all others in your shop’s own admin. They are typed in at the checkout.',
      options: ['Open Push Notification'],
    },
  },
  'Can I e-mail customers without a server?': {
    ways: `
      it asks for an e-mail server, can i do it without
      can i send the newsletter without a server
      i have no e-mail server
      do i need my own server for the emails
      can you send the emails for me through yours
      i only have a gmail address, can i send newsletters
      is there a way without smtp
    `,
    reply: {
      text: 'E-mails to customers only go out through your own e-mail server. A push needs none, and reaches everybody who has your app and allowed it.',
      options: ['How do push notifications work?'],
    },
  },
  'Can a bad review be removed?': {
    ways: `
      could you delete the review in the app store
      delete a review in google play
      remove a review from the app store
      can the review in the play store go
      take the review out of the app store
      delete a bad review
      can i delete a bad rating
      can i delete the review in the store
      can you remove a bad review from google play
      can i report the review
      someone wrote a bad review in the play store, could you delete it
      there is a nasty review about my app, take it away
      somebody lied in a review, can it go
      how do i get rid of a one star review
      a competitor wrote a fake review in the app store
      remove the bad review from the store
      the review in google play is not true
    `,
    reply: {
      text: 'Only Apple and Google can do that: report it to them in App Store Connect or in the Google Play Console. A kind answer below it often helps more.',
      options: ['How do I answer a review in the app stores?'],
    },
  },
  'Does a push wait until I send it?': {
    ways: `
      i made a push for tomorrow, where is it saved
      can i save a push for later
      is there a draft of my push
      i wrote a notification and now it's gone
      where are my drafts
      can i prepare the message today and send it myself tomorrow
      does the push go out by itself when i have written it
      i typed a message, was it sent already
    `,
    reply: {
      text: 'What you type into the card “Send a push” stays there while Tessaly-AI is open. It goes out only when you press “Review and send”.',
      options: ['Open Push Notification'],
    },
  },
  'Can you remind me of something?': {
    ways: `
      can you remind me then
      remind me tomorrow to send the push
      can you tell me when it's time for the sale
      wake me up at six for the push
      so i have to be awake at 6?
      set an alarm
      give me a reminder on monday
      can you write it into my calendar
    `,
    reply: {
      text: 'I can’t ring you: your calendar does that best. I am here whenever you open this chat.',
    },
  },
  'How do I make a customer group?': {
    ways: `
      how do i make a customer group
      what is a customer group
      target group
      segment
      how do i make a group of my best customers
      can you make a customer group for me
      where are the customer groups
      customer groups only on the website??
      a group of people from leeds
      how do i put people into a group
      i want a list with my regulars
      how do i change a customer group
    `,
    reply: {
      text: 'On the Tessaly website, under “Marketing”. Here you then choose it under “Audience” in the card “Send a push”.',
      options: ['Open Push Notification'],
    },
  },
  'Can I send the same push again?': {
    ways: `
      can i send the same push again
      send yesterday's message once more
      repeat the last notification
      can i copy an old push
      resend it to those who didn't get it
      send it again to the ones who missed it
    `,
    reply: {
      text: 'Yes, type it once more into the card “Send a push”: “Sent pushes” still has its words.',
      options: ['Open Push Notification'],
    },
  },
  'What happens when somebody taps the push?': {
    ways: `
      open the sale when they tap the push
      what happens when they tap on it
      where does the push lead to
      where does the notification lead
      when they tap the message it should open the shoes
      does the push open the app
      can a push open a product
      the notification should lead to the sale
      where do people land when they press the message
    `,
    reply: {
      text: 'Your app opens. With a link under “Add an image or link” it opens that page instead.',
      options: ['Open Push Notification'],
    },
  },
  'Is the discount taken off by itself?': {
    ways: `
      does the discount come off by itself
      do they have to type something for the ten percent
      is the app discount automatic
      do people see the discount in the cart
      how do they get the ten percent off
      does the price go down by itself
      can it be without a code
    `,
    reply: {
      text: 'People type its code at the checkout. The code stands among the discounts or coupons of your shop.',
      options: ['How do I send a code to my customers?'],
    },
  },
  'Can I see who used a discount?': {
    ways: `
      can i see how many used it
      how many people have used the coupon
      how many people used her code
      who used the code
      how often was the discount used
      did anybody use my code
      how many people took the ten percent
      did the discount bring something
      is the code used at all
    `,
    reply: {
      text: 'Each order names its code, in your shop’s own admin. Shopify and WooCommerce also count how often each code was used.',
      options: ['Open Push Notification'],
    },
  },
  'Can a discount be an amount of money?': {
    ways: `
      can it be 5 euros instead of percent
      five pounds off instead of ten percent
      can i take an amount off
      is it only percent or money too
      a discount of 3 dollars, how
    `,
    reply: {
      text: 'Yes. Choose “Amount off” as its type when you press “New discount” in the card “App-only discounts”.',
      options: ['Open Push Notification'],
    },
  },
  'Can I give a free gift?': {
    ways: `
      can people get something for free when they order
      a little present for orders over 50
      how do i add a free product to the cart
      buy one get one free, how do i set that up
      how do i do a two for one
    `,
    reply: {
      text: 'That is set up in your shop: a code or an offer there can add one. I can tell your customers about it.',
      options: ['Announce "A free gift with every order"'],
    },
  },
  'How do I win back people who deleted the app?': {
    ways: `
      some people uninstalled the app, how do i get those back
      people delete my app
      how do i get lost customers back
      many have removed the app, what can i do
      why do people uninstall it
      can i write to people who don't have the app any more
      she deleted the app, how do i reach her
    `,
    reply: {
      text: 'A push no longer reaches them, but an e-mail does: the card “Email customers” sends it, and a code is a good reason to come back.',
      options: ['Open Push Notification'],
    },
  },
  'Can I make a code of my own?': {
    ways: `
      how do i put a coupon in the app for instagram followers
      a coupon for my followers
      can i make a code for my facebook friends
      i want to give my influencer a code with her name
      an influencer gets a code, how do i know what she sold
      can the code be called SUMMER15
      a code called ANNA10
      i want to choose the word of the code myself
      my own code word
      a special code for my best friend
      a voucher with a name on it
      she wants 15 percent for her followers
    `,
    reply: {
      text: 'Codes with a name that you choose are made in your shop’s own admin, and work in the app too. It also counts how often each was used.',
      options: ['Do the codes of my shop work in the app?'],
    },
  },
  'Can I write a push with your help?': {
    ways: `
      can you help me with the words for a push
      i don't know what to say in a message
      i'm not good at writing, can you do the notification
      can you make my push sound nicer
      help me to write the message for my customers
    `,
    reply: {
      text: 'Yes: tell me what it is about, like this: Write a push about our new mugs. I write its title and its line, and you send it.',
      options: ['Write a push for my weekend sale'],
    },
  },
  'Can a code be used more than once?': {
    ways: `
      can they use it twice
      can they use the code twice
      can somebody use the discount again and again
      only one time per person
      how often can one person use the code
      can everybody use the code only once
      once per customer
      limit it to a hundred people
      is the code for one time only
      can the same customer use it every week
    `,
    reply: {
      text: 'Codes made here can be used as often as people like. Limits, such as once for each customer, are set on the Tessaly website.',
      options: ['Open Push Notification'],
    },
  },
  'What can I write after a mistake?': {
    ways: `
      write one that says sorry
      i sent a wrong message, what do i write now
      a push to say sorry
      how do i apologise for the wrong notification
      the price in my push was wrong, what do i tell them
      words for an apology
    `,
    reply: {
      text: 'How about: “Sorry, that went out too early” and below it “Please ignore our last message. As a thank-you for your patience, look in tomorrow.”',
      options: ['Open Push Notification'],
    },
  },
  'Can I change a discount?': {
    ways: `
      change the discount to five percent
      can i make the discount smaller
      extend the offer by a week
      the discount code i made, can i change it to 15
      can i change the name of the discount
      i typed 20 instead of 10 percent, how do i change that
      change the end date of the offer
      can the code have another name now
      make the welcome discount 15 percent instead
      how do i edit a discount
      the offer should run two days longer
    `,
    reply: {
      text: 'Not once it is made. Pause or delete it in the card “App-only discounts” on the Push Notification tab, and press “New discount”.',
      options: ['Open Push Notification'],
    },
  },
  'When does the cart reminder go out?': {
    ways: `
      when does the cart reminder go out
      how many cart reminders do they get
      how often are they reminded of the cart
      when do they get the reminder
      does the app remind people of their basket, how long after
      how long after do they get the reminder
      how many reminders does a shopper get
      is one reminder a day too much
    `,
    reply: {
      text: 'Once a day, and at most twice for the same cart. “Reminder settings” in the card “Abandoned carts” turns them on and off.',
      options: ['Open Push Notification'],
    },
  },
  'How do I write a good push?': {
    ways: `
      how do i write better ones
      how do i write a good notification
      tips for a good push
      what makes a good push
      why does nobody react to my messages
      my messages are boring
      are people angry when there is a typo in my push
      will they be angry
    `,
    reply: {
      text: 'Say one thing, and say it first: what is new, and until when. A name or a number helps, and so does a smile. Send it in the evening, once a week at most.',
      options: ['Write a push for my weekend sale', 'What could I write in a push?'],
    },
  },
}
