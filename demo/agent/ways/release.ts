import type { Ways } from './ways'

/** Building, testing, publishing and updating the app. */
export const releaseWays: Ways = {
  'How do I publish my app?': `
    i believe it is finished, what do i have to do so that people can get it
    how do i go live
    i'm ready, what now
    i want to launch
    put it in the stores
    ship it
    launch it
    how do i get it into the app store
    it is done, now what
    how does publishing work
    make it public
    what are the steps to go live
    when can i launch
    what do i need to do to publish
    i want my customers to have it
    let's go live
    publish it
    how long until it is in the store
    can we be live by friday
    what is left to do before it's online
    get it out there
    bring it online
    i want to release it
    how do i get it on people's phones
    we want to open next week
  `,
  'Is my app live yet?': `
    are we live
    is it online
    is it in the store now
    play store status? it's been 4 days now
    how far is apple
    did google say something
    what's the status
    how is the review going
    still waiting for apple
    any news from apple
    has it been approved
    why is it taking so long at google
    can people download it already
    is the app out
    i can't find my app in the store
    my app is not in the app store
    is it through
    what does apple say
    where is my app now
  `,
  'Build the Android app': `
    can you build one for android so my mate can try it
    make the android version
    i need an apk
    start the android build
    build for android
    now the android one too
    make a test version for my brother, he has a samsung
    create the app for google phones
    we need a new version for android
  `,
  'Build the iPhone app': `
    build for iphone
    now the iphone one too
    make the ios version
    start the iphone build
    i need the app for my iphone
    create the app for apple
    we need a new version for iphone
  `,
  'Build my app': `
    build it
    make the app
    create the app now
    start the build
    new version please
    i need a new build
    rebuild it
    build again
    compile it
    make me the real app
    do a new build with the new icon
  `,
  'How long does a build take?': {
    ways: `
      how long's that gonna take
      how long does it take
      when is it ready
      is the build finished
      is it done building
      why does the build take so long
      how much longer
      it has been building for an hour
      can i close this while it builds
      how far is the build
    `,
    reply: {
      text: 'A build mostly takes less than half an hour. You can go on working meanwhile, and the Build tab shows how far it is.',
      options: ['Open Build'],
    },
  },
  'How long do Apple and Google take?': {
    ways: `
      how long does the review take
      when will apple approve it
      how many days for google
      how fast is apple
      what if they take too long
      we want to be live for christmas, when must i send it
      how long before the sale should i publish
      does apple work on weekends
    `,
    reply: {
      text: 'Mostly a few hours to a few days, at Apple as at Google. Before a big day, send it a week or two ahead.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    },
  },
  'What do I need for Apple and Google?': {
    ways: `
      what do you need from me for the apple account
      do i need an apple account
      i have only a company number
      do i need a company to publish
      what is a developer account
      how do i get a google account for this
      which account do i need
      can i use my own apple id
      do i need a mac
      i don't have an iphone, can i still publish
      what papers do they want
      what is a duns number
      apple wants to know who i am
      can you publish it with your account
      do i need a lawyer
      privacy policy, what is that
      they ask for a privacy policy
    `,
    reply: {
      text: 'A developer account at each: Apple asks 99 US dollars a year for it, Google 25 once, and you need no Mac. Both want to know who you are, and the web address of your privacy policy. I take you through it.',
      options: ['How do I publish my app?', 'What do I need before my first build?'],
    },
  },
  'Is my app ready for the store?': `
    is it ready
    am i ready to publish
    what is still missing for apple
    what does google still need
    did i forget something before i publish
    is everything there for the app store
    can i send it now
    check if it is ready
    is it good enough for apple
    will apple accept it
    ready to go?
  `,
  'What do I need before my first build?': `
    what is missing before i can build
    can i build already
    why can't i build
    what do i need for a build
    is everything ready to build
    the build button is grey
  `,
  'Why did my last build fail?': `
    the build failed
    the build did not work
    build is red
    my build stopped
    what went wrong with the build
    it says failed
    the build broke off
    why is there no new version, it says error
  `,
  'Why was my app rejected?': `
    apple said no
    apple refused it
    google rejected us
    they declined the app
    apple doesn't want my app
    i got a mail from apple that it is rejected
    they don't accept it
    what does apple not like
    apple complains about something
    rejected again
    why did they say no
  `,
  'Send the update': `
    send the update
    send it out
    send it to the customers
    get the update out now
    push the changes live
    it's fixed here, so send it
    bring the new design to everybody
    everybody should see this now
    update the app
    put the changes online
    make my changes live
    deploy
    roll it out
    release the changes
    the wrong number is in the live app, get this out
  `,
  'What will my next update change?': `
    what is new since the last update
    what goes out with the next update
    which changes have not been sent
    what did i change since last time
    what have my customers not seen yet
    is there anything to send
  `,
  'Can I take an update back?': {
    ways: `
      stop the update
      take the update back
      i sent the wrong thing to everybody
      undo the update
      the update was a mistake
      call it back
      the customers have the wrong version now
    `,
    reply: {
      text: 'What was sent is on the phones, and the next update replaces it: bring the earlier design back from the Backup tab, and send that.',
      options: ['Open Backup', 'What will my next update change?'],
    },
  },
  'What is the difference between an update and a build?': {
    ways: `
      what is a build
      what is an update
      what does ota mean
      build or update, which one do i need
      do i have to build again when i change a colour
      do i have to publish again after every change
      when do i need a new version
      what happens when i press build
      what happens when i press publish
      is publishing the same as building
      what is the difference between publish and update
      what is testing for
    `,
    reply: {
      text: 'A build makes the app itself: it goes to the App Store and Google Play, which look at it first. An update brings a new design to phones that have the app, within minutes. Nothing of both begins before you say yes.',
      options: ['How do I publish my app?', 'What will my next update change?'],
    },
  },
  'Can I see it on my phone?': `
    i want it on my own phone
    how do i get the app on my iphone
    can i try the app on my phone
    put it on my phone
    i want to hold it in my hand
    can i test it on my samsung
    i'd like to show it to my mother on my phone
    send it to my phone
    how can i try it for real
  `,
  'How do my testers install the app?': `
    my friends want to try it
    how can my brother test it
    invite testers
    my team should test it first
    can somebody else try it before it's live
    send a test version to my sister
    how do i add a tester
    how does testflight work
    let a few customers try it first
    a beta version for my friends
    my tester can't install it
  `,
  'Test my checkout like a shopper': `
    test it
    try to buy something
    does ordering work
    can you order something to see if it works
    does the checkout work
    go through it like a customer
    check if people can pay
    is the cart working
    do a test run
  `,
  'Check every page of my app': `
    look at all pages
    go through the whole app
    check everything
    is every page ok
    have a look at all the screens
    did you look at the other pages too
    control the whole app for me
  `,
  'Make store screenshots for my app': `
    i need pictures for the app store
    screenshots please
    make the pictures for the play store
    apple wants screenshots
    new screenshots with the new colours
    pictures for the store listing
    what do people see in the app store
    nice images for google play
  `,
  'Change the app icon': `
    the icon on the phone should be different
    i don't like the app icon
    a new app icon
    the little picture people press on their phone
    use my logo as the icon
    the icon of the app is ugly
    where do i change the app icon
    make me an icon
    the app icon should be green
  `,
  'Make a splash screen for my app': `
    the first thing you see when the app opens
    the start picture
    i want my logo when the app starts
    the opening screen is white
    a nice picture while it loads
    change the loading screen
    what shows when you open the app
  `,
  'Set up iPhone signing': `
    apple wants a certificate
    what is signing
    the certificate has expired
    signing is red
    my signing does not work
    provisioning profile is missing
    help me with the apple certificate
    it says signing is not set up
  `,
  'Connect Google Play': `
    how do i connect google
    link my google play account
    google play is not connected
    connect the play console
    what is a service account
  `,
  'Help me add my App Store Connect key.': `
    what is an api key from apple
    where do i find the apple key
    it wants a key from app store connect
    the apple key doesn't work
    how do i connect apple
    link my apple account
  `,
  'Save a backup now': `
    save this
    keep this version
    make a copy before we go on
    back it up
    remember this design
    i like this one, keep it safe
    save it as it is now
  `,
  'Which backups do I have?': `
    show me the backups
    which versions do i have
    list the old designs
    when was the last backup
  `,
  'How do I connect my store?': `
    connect my shop
    my products are not there, how do i connect
    link my web shop
    where do i add my shop
    i have a shop on the internet, how do i bring it here
    how do i get my products in here
    the app shows things that are not mine
    connect the app to my shop
  `,
  'Add my store': `
    i have a second shop
    add another shop
    we opened another store
    a new store please
    can i have two shops here
  `,
}
