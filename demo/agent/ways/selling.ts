import type { Ways } from './ways'

const OPEN_PUSH = ['Open Push Notification']

/** Push messages, discounts and all that brings customers back. */
export const sellingWays: Ways = {
  'Write a push for my weekend sale': `
    write a push
    write me three pushes for the new lip oil, cheeky but not cringe
    write a push, slides are back, keep it short
    i need a text for a push
    a short message about the new mugs
    help me write a notification
    give me a funny push for friday
    what should i write in the push
    a message to all who have the app
    think of a push for mother's day
    write something about the sale that people get on their phone
    draft a notification
    a push about our opening
  `,
  'Can you send a push for me?': {
    ways: `
      send a push
      send the push now to everyone
      push it to all customers
      message everybody that we are open
      send it to all phones
      tell everyone on their phone that the bread is ready
      send a notification tomorrow at nine
      let all customers know by message
      ping everybody
      a push every friday
      schedule a message for saturday
      send it at six in the evening
      text my customers
    `,
    reply: {
      text: 'A push is yours to send, now or at a time that you choose: the Push Notification tab has a card for it, and shows how it looks on a phone. I can write it.',
      options: [...OPEN_PUSH, 'Write a push for my weekend sale'],
    },
  },
  'How do push notifications work?': `
    what is a push
    what does push notification mean exactly
    my son says i need pushes
    do people get a message on their phone
    can the app send messages
    how do notifications work
    what are notifications good for
    do i need push notifications
    can i reach my customers on their phones
    does it ring when i send something
  `,
  'Who gets my push?': {
    ways: `
      how many people get the message
      why did my customer not get the push
      do all customers get it
      can i send it only to women
      only to people who bought shoes
      only to customers in berlin
      nobody got my push
      who receives the notification
      people don't get my messages
      can people turn it off
      a customer says she gets no notifications
    `,
    reply: {
      text: 'Everybody who has your app and allowed it to send notifications. The card “Sent pushes” on the Push Notification tab says how many a push has reached.',
      options: OPEN_PUSH,
    },
  },
  'How often should I send a push?': {
    ways: `
      how many pushes are too many
      when is the best time for a push
      what time should i send it
      is one a day too much
      i don't want to annoy people
      how much time before diwali should i put the offer
      when should i start with christmas
      how early should i announce the sale
    `,
    reply: {
      text: 'So rarely that each of them is welcome: one a week is plenty, and in the evening most people have time to look. A sale or a festival is best announced one to two weeks ahead.',
      options: ['Write a push for my weekend sale', ...OPEN_PUSH],
    },
  },
  'Set up a 10% welcome discount': `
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
  `,
  'Who left items in their cart?': `
    people put things in the cart and don't buy
    who didn't finish buying
    abandoned carts
    show me the carts that were left
    how many people leave before paying
    who forgot to pay
    which customers almost bought something
  `,
  'Can you remind people of their cart?': {
    ways: `
      remind people who didn't finish
      write to those who forgot their cart
      a message when they leave without buying
      they leave the cart, get them back
      automatic reminder for the basket
      send something to people who didn't pay
    `,
    reply: {
      text: 'Yes. The card “Abandoned carts” on the Push Notification tab sends reminders by itself, once you turn them on there.',
      options: [...OPEN_PUSH, 'Who left items in their cart?'],
    },
  },
  'How do I e-mail my customers?': {
    ways: `
      send an email to my customers
      newsletter
      write a mail to everybody
      can people sign up for our newsletter
      a christmas mail to all customers
      i want to write to my regulars
      send a letter to everyone
      how do i get their email addresses
      a thank you mail
      mail those who haven't bought for a long time
      collect e-mail addresses
    `,
    reply: {
      text: 'The card “Email customers” on the Push Notification tab writes and sends it: say there what it is about, and press “Write with AI”.',
      options: OPEN_PUSH,
    },
  },
  'How do I ask for a rating in the store?': {
    ways: `
      people should rate the app
      we need more stars in the app store
      ask customers for a review
      how do i get good reviews in google play
      a message that asks for a rating
      bad review in the app store, what now
    `,
    reply: {
      text: 'A push can ask for it, with a link to your app in the store. It brings most a few days after an order.',
      options: OPEN_PUSH,
    },
  },
  'How do I put a sale into the app?': {
    ways: `
      we have 20% off everything this weekend, put that somewhere people see it
      {number} percent off all shoes
      everything half price
      we have a sale
      make everything 10 percent cheaper
      tell people about the sale
      a big sale banner
      summer sale starts friday
      two for the price of one
      buy two get one free
      black week, everything 30 off
      the sale should be everywhere
      show that there is a sale
      people must see the discount
      free gift with every order
      final reductions
      clearance
      i want to sell off the old shoes
      mega offer this week
      put the offer where everybody sees it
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
    draw a banner for the sale
    a poster with the offer
    i need a poster for saturday
    make me a banner about the summer sale
    a big picture that says sale
    a nice picture for the competition, with date and place
    design a flyer
    make a poster that says {text}
    a banner with the words {text}
    create a graphic for our event
    i need something to show that the new collection is here
  `,
  'Show my biggest price cuts on deal tiles': `
    show the things on sale
    a section with the reduced things
    the cheap things together on the home page
    a place for the bargains
    deals on the first page
    where people find the discounts
    a sale section
    everything that is reduced in one place
  `,
  'Research {occasion} for my shop': `
    what can i do for {occasion}
    ideas for {occasion}
    what do other shops do for {occasion}
    when is {occasion}
    tell me about {occasion}
    what do people buy for {occasion}
    how do i prepare for {occasion}
  `,
  'What does my website look like?': `
    look at my website
    can you see my website
    do you know my shop
    have a look at our site
    check our homepage
  `,
  'Which look would suit what I sell?': `
    what style fits a bakery
    what would suit my shop
    which design is right for us
    we sell toys, how should it look
    what look do you recommend
    i sell candles, what would fit
    what works for jewellery
    how should a flower shop look
  `,
}
