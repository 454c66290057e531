import { byWords, type Ways } from './ways'

/** Building, testing, publishing and updating the app. */
export const releaseWays: Ways = {
  'How do I publish my app?': `
    my customers keep asking for an app, what do i do now
    i want an app for my shop, what do i do
    i have a shop and want an app
    how do i get an app for my shop
    we want an app
    hi how do i get this on the app store
    how do i get this on the app store
    how do i get this into google play
    ok i have the apple account, what do i press
    i have both accounts, what do i press now
    what do i press to publish
    can we put it online today
    i believe it is finished, what do i have to do so that people can get it
    i'm ready, what now
    i want to launch
    put it in the stores
    ship it
    how do i get it into the app store
    it is done, now what
    make it public
    i want my customers to have it
    let's go live
    publish it
    what is left to do before it's online
    get it out there
    bring it online
    how do i get it on people's phones
    we want to open next week
    i'm happy with everything, next step?
    tell me what comes after designing
    everything looks good, can it go out into the world
    my shop opens on saturday, i want the app by then
    where do i press to make it official
    now make it real
    we're done here, submit it
    time to show it to everybody
    how does one become an app in the app store
    what's the way from here to the phone of my customers
    hit the big red button
    bring the app to apple and google
    how do apps get on the market
    i think we can start selling now
    make it available for download
    let the world see it
    how many steps are there until it's out
    i'm done with the colours and the pictures, now what do i do so that it's a real app
    can you post it on the play store for me mate
    what do i press when i want everybody to have it?
    the app is ready from my side, please bring it to the people
    explain to me like i'm a child how this becomes an app on a phone
    i've been designing for weeks, when does it finally become real
    i want people to be able to download it, what's the first step
    my friend, what is the next step so the people can have it
    what must i do now that the people can download it?
    how does one get into apple's shop window
    my wife keeps asking when people can finally get the app
    how do i get it on google play
    publish my app
    i want it in the app store
    how does it get into the store
    ok publish
    i'm done, what now
    i'm finished, how do people get it
    put it in the app store
    make it live
    how do i go online
    next step please
    what's the next step
    how do i get it on iphones
    i'm done, and now
    publish it today please
    get it into the stores
    make it available
    i want people to download it
    when is the app ready
    what do i still have to do
    how do i put the app in google play
    how do i put the app in the app store
    i paid apple, what now
    i have the apple account now, what is next
    what happens when i click publish
    what happens after i pay apple the 99
    how do i start the publishing
    what's the quickest way to get this thing on people's phones
    how do i get it onto everybody's phone
    fastest way to have the app out there
    how do i put it in the app store
    i'm happy with it, how does it get out there
    the design is done, what now
    and when its pretty
    what happens when the design is finished
    i think we're ready to go live
    how do i launch
    how do i get my app online
    which one first
    which one do i press first
    what comes first
    in which order do i do that
    ok so my app is done, what do i tell apple
    my app is done
    my app is finished, what now
    how much time do i need for all this
    how long does all of this take
    how long until i have an app
    what does publish mean
    what means publish
    when is my app finished
    is it much work
    i have no time for this
    how many steps are there
    the app must be ready on friday, is it possible
    it must be ready next week
    can it be ready by monday
    when can it be ready
    what do i need for that
    where is the button to send it
    where do i press to send it to the store
  `,
  'Is my app live yet?': `
    is it done
    who can see my app right now
    was that all, is it live now
    did my customers get it already, is it out there
    i pressed publish and nothing happened
    i published it, where is it
    why can i not find my app in the store
    are we live
    is it online
    is it in the store now
    how far is apple
    did google say something
    what's the status
    how is the review going
    still waiting for apple
    any news from apple
    has it been approved
    is the app out
    i can't find my app in the store
    is it through
    what does apple say
    where is my app now
    did it get accepted
    it's been four days now, anything
    apple still has it?
    my friend can't find it when she searches
    any word from google
    it still says in review, is that normal
    how long have they been looking at it
    i sent it on monday, what's happening
    tell me where we stand with apple
    is the new version out for everybody
    waiting since a week
    can my customers get it already
    did they say yes
    is it there yet
    what is the state of the app
    have they answered
    can we celebrate or not yet
    it has been in review since last tuesday, is that bad?
    i sent everything to apple last week and heard nothing since
    did google write back about the app
    how do i know when it's approved
    what are they doing with my app all this time
    my app is still not there, what's going on
    is the review finished yet or do i have to wait
    so is it out or not
    is it up on the app store yet
    three weeks now. is it in there or isn't it?
    any sign of life from google
    is the app online already
    which version is live right now
    can people download it already
    my app isn't in the store yet, why
    is it out
    can people already get it
    tell me when it's live
    did google accept it
    is my app approved
    did apple approve my app
    is the build done
    is the new version finished
    did apple accept it already
    why is it not in the store
    is 1.4.0 the newest version
    i pressed build and now
    i sent it to apple yesterday
    i submitted it last week
    we sent it to google on monday
    i have sent it in
    did apple say yes
    have they approved it
    is my app through
    how far is my app
    how far are we with the app
    where are we with the app
    what's the state of my app
    where do i see if apple answered
    did apple answer
    did google answer
    i published it yesterday
    i published my app yesterday
    i sent it to apple last week
    i submitted it {number} days ago
    is the app on google play
    is the app in the app store
    is my app on google play
    is it on apple
  `,
  'Build the Android app': `
    can you build one for android so my mate can try it
    make the android version
    i need an apk
    start the android build
    build for android
    now the android one too
    create the app for google phones
    we need a new version for android
    one for jonno, he has a pixel
    i want it for samsung phones
    the google version please
    let's do android first
    my brother's phone is not an apple, make one for him
    can you put together the android thing
    apk please
    start with android
    do another android build
    an installable file for android phones
    produce the android package
    android build now
    my cousin has a galaxy and wants to have a go, build it for him
    please make the one for the phones that aren't from apple
    we have only the iphone one so far, do the other one too
    i need a file that i can put on my android
    can you start making the samsung app now
    let's get the android one going
    the android version is old, make it again
    build a fresh one for google
    my bf has android so make one for him too
    start the android one please
    android build
    build for google
  `,
  'Build the iPhone app': `
    build for iphone
    now the iphone one too
    make the ios version
    start the iphone build
    i need the app for my iphone
    create the app for apple
    we need a new version for iphone
    one for my iphone please
    let's begin with apple
    ios build now
    i need something to install on the ipad
    make the apple one
    could you start the ios build
    do another iphone build
    new build for apple
    prepare the version for iphones
    apple first, then the rest
    compile for ios
    the ios app with the new icon
    all my friends have iphones, start with that one
    please make the one for apple phones
    we have only the android one so far, do the other one too
    can you start making the apple app now
    let's get the iphone one going
    the iphone version is old, make it again
    build a fresh one for apple
    start the iphone one
    iphone build
    is there a version for my wife's iphone
    my wife has an iphone, does it work there
  `,
  'Build my app': `
    how do i build the app
    how do i make a build
    how can i build it
    how do i start a build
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
    let's build
    make an app out of this
    go ahead and build
    i changed the icon, so build it once more
    the next version please
    turn this into a real app
    can you build it for both
    kick off a build
    generate the app
    run the build
    assemble it
    time for a new build
    press the build button for me
    create version two
    build for both phones
    i think we have everything, go and make the app now
    could you put the app together with the new icon in it
    everything's filled in, please start the build
    please make the app once more, i forgot the icon last time
    go on then, build the thing
    make a version that i can install
    do your thing and build it
    i changed the name, so it needs a new build i think
    start building please
    trigger a new build for both platforms
    make the app now
    create the app
    build the app please
    build my app for both
    i want to build
  `,
  'How is my build doing?': `
    is the build finished
    is it done building
    is my build ready
    i clicked on build
    i pressed build
    i started a build
    what is my build doing
    any news from my build
    where is my build now
    is it still building
    how far along is my build
  `,
  'Is it done?': `
    is it done yet
  `,
  'How long does a build take?': {
    ways: `
      how long's that gonna take
      how long does it take
      when is it ready
      why does the build take so long
      how much longer
      it has been building for an hour
      can i close this while it builds
      how far is the build
      can i have a coffee meanwhile
      it's still building, is that ok
      forty minutes now and nothing
      will it be done before lunch
      do i have to stay here while it builds
      the bar isn't moving
      is it stuck or still working
      when can i have the new version
      do you tell me when it's finished building
      how many minutes for a build
      it says queued, what does that mean
      the build is hanging
      can i turn the computer off during the build
      should i wait
      what is taking so long with the build
      when will the android one be done
      its stuck at 80 percent since half an hour
      i pressed build before lunch and it's still busy
      will i get a message when the build is done
      how long must i wait for the app to be built
      do i need to keep the computer on while it's building
      is it normal that it takes this long to build
      i pressed build twice, is that bad?
      it has said building since this morning
      when is my new version finished
      what's the eta on the current build
      how long do i have to wait
      still building
      is it normal that it takes so long
      how do i know if a build worked
      how do i know when the build is finished
      do i have to be at the computer
      can i close the laptop while it builds
      i closed the program during the build, is it lost
      when will my app be ready
      when is it finished
      how long until i have my app
      how long do i have to wait for the build
    `,
    reply: byWords([
      /\b(?:computer|laptop|closed?|program|lost|window|leave|stay|wait here|turn off)\b/i,
      {
        text: 'Your app is built online: close the program or the computer meanwhile, if you like. The Build tab tells later how it went.',
        options: ['Open Build'],
      },
    ])({
      text: 'A build mostly takes less than half an hour. You can go on working meanwhile, and the Build tab shows how far it is.',
      options: ['Open Build'],
    }),
  },
  'How do I hear that a build is done?': {
    ways: `
      email me when its done
      tell me when it is done
      how do i know when its done
      will you tell me when the build is ready
      do i have to wait here until it is done
      can i close the window while it builds
    `,
    reply: {
      text: 'The bell at the top tells you, and the Build tab shows how far it is. You need not wait here.',
      options: ['Open Build'],
    },
  },
  'What do I do after a build?': {
    ways: `
      what do i do after the build
      what do i do after building
      the build is finished what now
      my build is done what do i do now
      what comes after the build
      what happens after the build
    `,
    reply: {
      text: 'Try it on your own phone first: the Testing tab brings it there. Then the Publish tab sends it to the App Store and Google Play.',
      options: ['Open Testing', 'Open Publish'],
    },
  },
  'What does “in review” mean?': {
    ways: `
      what does in review mean
      what does "in review" mean
      it says waiting for review
      what are they checking
      what does apple look at
      what does pending mean
      why do they have to check my app
    `,
    reply: {
      text: 'People at Apple or Google look at your app before they let it into their store. You have nothing to do until they answer.',
      options: ['How long do Apple and Google take?', 'Is my app live yet?'],
    },
  },
  'How do I hear that my app is approved?': {
    ways: `
      how will i know that apple said yes
      do i get a message when the app is approved
      how do i find out that it is live
      will you tell me when google is done
      who tells me when it is in the store
    `,
    reply: {
      text: 'The Publish tab shows it, and Apple and Google write an e-mail to whoever has the account.',
      options: ['Is my app live yet?'],
    },
  },
  'How long do Apple and Google take?': {
    ways: `
      can we be live by friday
      i want it in the stores before christmas
      how much time before diwali
      why is it taking so long at google
      how long till people can download it
      and when can people download it then
      how long does the review take
      when will apple approve it
      how many days for google
      how fast is apple
      what if they take too long
      we want to be live for christmas, when must i send it
      how long before the sale should i publish
      does apple work on weekends
      we open on the first, is there enough time
      how early must i hand it in for christmas
      do they look at it on sundays
      usually how many days is the check
      is a week enough
      how soon after sending is it in the store
      can they do it faster
      i need it by friday, will apple manage
      does every update wait that long
      what is the normal waiting time
      why does the review need days
      is google quicker than apple
      can i ask apple to hurry
      do you know if apple looks at it on christmas day?
      the app must be finished before the 20th, is that realistic
      can i be in the store before the school holidays
      if i send it today, can people have it on the weekend?
      the fair is in three weeks, is that enough time for apple
      how quickly does google say yes
      does it take longer the first time
      when should i send it so that it's there for the opening
      how many days do i have to reckon with
      my exhibition opens on the 21st, will apple be done by then
      may i know how many days the examination takes?
      how long until my app is in the app store
      when will my app be in the store
      i need it done by tomorrow, is that possible
      how fast can it be in the store
      can it be ready by christmas
      how many days does it take
      when will apple accept it
      when does google finish the review
      when is the best time to launch
      when should i send it to apple so that it is there for christmas
      how can i speed up the review
      why does apple take so long
      how long until they say yes
      can you hurry them up
      can apple look at it faster
      is there an express review
      i can't wait that long
      can you make apple faster
      how long does publishing my app take
      how long does publishing take
      how long does it take to publish
      when will it be in the store
      how long does it take until it's in the app store
      how long does it take to get into the app store
      how long till my app is live
      how long until i am live
      how long until people can get it
      when can my customers download it
      how many days until it's live
    `,
    reply: byWords([
      /\b(?:hurry|faster|express|quicker|speed)\b/i,
      {
        text: 'Nobody but Apple and Google can: they mostly take a few hours to a few days. Should it be a week, write to them in App Store Connect or in the Google Play Console.',
        options: ['Is my app live yet?'],
      },
    ])({
      text: 'Mostly a few hours to a few days, at Apple as at Google. Before a big day, send it a week or two ahead.',
      options: ['Is my app live yet?', 'How do I publish my app?'],
    }),
  },
  'What do I do after publishing?': {
    ways: `
      and how will people know about it
      how will people know about the app
      how do people hear that there is an app
      the app is out, how do i tell people
      now it's in the store, how do i get people to use it
      what do i do after publishing my app
      what do i do after publishing
      what comes after publishing
      my app is live what now
      my app is in the store what do i do now
      what do i do when it is published
    `,
    reply: {
      text: 'Tell your customers: the link to your app in the stores belongs on your website, into your e-mails and beside your till. A discount that only the app has gives them a reason to install it.',
      options: ['How do customers get the app?', 'Set up a 10% welcome discount', 'Can I have a QR code for my app?'],
    },
  },
  'What is a privacy policy for?': {
    ways: `
      they ask for a privacy policy
      what is a privacy url
      do i need a privacy policy in the app
      who writes the privacy policy
      what do i need a privacy policy for
      i have no privacy policy
      where do i get a privacy policy
      apple asks for a privacy policy
      google wants a privacy link
      can you write my privacy policy
      do i need a privacy page
    `,
    reply: byWords(
      [
        /\b(?:write|make|create|draft)\b/i,
        {
          text: 'I can’t, as it says what your shop does with people’s data. Whoever advises you on the law has a text for it; put it on your website.',
          options: ['What do I need for Apple and Google?'],
        },
      ],
      [
        /\b(?:need|must|have to)\b/i,
        {
          text: 'Yes. Apple and Google ask for its web address. It is a page of your website that says what you do with people’s data; whoever advises you on the law has a text for it.',
          options: ['What do I need for Apple and Google?'],
        },
      ],
    )({
      text: 'Apple and Google ask for its web address. It is a page of your website that says what you do with people’s data; whoever advises you on the law has a text for it.',
      options: ['What do I need for Apple and Google?'],
    }),
  },
  'What is a D-U-N-S number?': {
    ways: `
      they ask me for a d-u-n-s number
      where do i get a duns number
      do i need a duns number
      apple wants to know my company number
    `,
    reply: {
      text: 'It is how Apple and Google know a company. It costs nothing, but can take some days; Apple’s website asks for it when you make the account. Private persons need none.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'What do I tell Apple about encryption?': {
    ways: `
      apple wants to know if i use encryption
      apple asks about encryption
      what is missing compliance
      does my app use encryption
      there is a question about encryption at the build
    `,
    reply: {
      text: 'Your app has only the usual encryption of the web. Press “Fix” beside the build on the Testing tab, and Apple has its answer.',
      options: ['Open Testing'],
    },
  },
  'What do I do with a mail from Apple?': {
    ways: `
      i got a mail from apple about a contract
      i got an email from apple, what now
      apple wrote to me, what do i do
      google sent me a mail about my app
      there is an email from the app store
      what does apple want from me in this mail
      google play says action required
      i got an email from google about a policy
      can i ignore the e-mail
      google wrote me something about a policy
      what does the mail from apple mean
      what does the email from google mean
    `,
    reply: {
      text: 'Mostly it says that a build was checked or refused, or that an agreement waits for you. The Publish tab shows the same, with what to do next.',
      options: ['Open Publish', 'Is my app live yet?'],
    },
  },
  'What do I need for Apple and Google?': {
    ways: `
      i'm just me, no company
      i work alone, can i publish
      i am self employed, is that enough
      do i need an apple account
      i have only a company number
      do i need a company to publish
      what is a developer account
      can i use my own apple id
      what papers do they want
      what is a duns number
      apple wants to know who i am
      can you publish it with your account
      do i need a lawyer
      do they want my passport
      is a private person allowed to have an app
      what must i sign up for
      my shop is not a company, is that a problem
      should the account be in my name or the shop's
      is there something i have to register
      tell me what to prepare
      developer what?
      they want a two factor thing
      can it run under tessaly's name in the store
      it asks for my tax number
      they want a website address with my privacy rules
      do i need to know how to program
      do i need photoshop
      is this difficult to use
      do i need a designer for this
      do i need technical skills
      do i need an apple developer account
      can i do it without apple
      what are the requirements
      apple enrollment, how does it go
      is it normal that google needs my id card
      do the apple people need my bank details
      i'm just a woman with a knitting shop, do i have to be a company?
      apple wants to know my tax number, is that right
      can i do it with my private email or do i need another one
      do i have to sign up somewhere before we can publish
      what will google ask me for
      they want a page about privacy, i don't have one
      which papers do i need to have ready
      who can make the account for me at google
      what documents does google want?
      which documents should i prepare for apple?
      i have only a kvk number, is that enough for google?
      it asks me for a credit card at apple, why
      why do i need a google account
      apple wants a duns number
      do i need a company for that
      what do i need to publish
      what do i need for publishing
      i have no idea about apps, is this hard
      is it difficult to make an app
      what do you need from me to get started with apple
      what do i have to prepare for google
    `,
    reply: byWords(
      [
        /^(?!.*\b(?:what|which)\b).*\b(?:company|private person|business)\b/i,
        {
          text: 'No. Apple and Google have accounts for private persons too; your app then stands in the stores under your own name.',
          options: ['What is a D-U-N-S number?', 'What is the test with twelve people?'],
        },
      ],
      [
        /\b(?:program|photoshop|designer|code|coding|developer(?! account)|technical|hard|difficult)\b(?!.*\baccount)/i,
        {
          text: 'You need to know nothing of it. You say here what you want, or change it by hand with “Designer”. Building the app and sending it to the stores takes a few presses.',
          options: ['What can you do?', 'How do I publish my app?'],
        },
      ],
    )({
      text: 'A developer account at each store that you want to be in: Apple asks 99 US dollars a year for it, Google 25 once. Both want to know who you are, and the web address of your privacy policy. I take you through it.',
      options: ['How do I publish my app?', 'What do I need before my first build?'],
    }),
  },
  'How do I get a developer account?': {
    ways: `
      i don't have a developer account
      how do i get a google account for this
      where do i get the developer account
      how do i get a developer account
      how do i sign up at apple
      where do i sign up as a developer
      how do i open an account at google play
      where do i make the account for apple
      how do i register with google
      where can i apply for the apple account
      can you make the developer account for me
      how long does the developer account take
      i dont have a google account
      i have no apple account
      i dont have an apple developer account
      where do i make the developer account
      i have no google account
      i dont have an android account
    `,
    reply: {
      text: 'On their own websites: Apple’s is called the Apple Developer Program, Google’s the Google Play Console. Sign up there yourself, and have your card and your papers at hand. It can take some days until they have looked at them.',
      options: ['What do I need for Apple and Google?', 'How do I publish my app?'],
    },
  },
  'How do I make the pictures for the stores?': {
    ways: `
      apple asks for screenshots
      it asks for screenshots
      google wants pictures of my app
      where are the screenshots then
      the store wants pictures, where do i get them
      which pictures does apple want
      how do i make the screenshots
      how do i make screenshots for the app store
      where do the pictures in the app store come from
      can you do the screenshots
      who makes the screenshots
      what screenshots do i need
    `,
    reply: {
      text: 'The Screenshots tab makes them, from the pages of your own app.',
      options: ['Open Screenshots'],
    },
  },
  'Is my app ready for the store?': `
    is my app ok for apple
    is my app ready
    is my app good enough for google
    will my app pass at apple
    can my app go to apple like this
    is there anything else before it can go to the store
    what's missing before i can publish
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
    did we think of everything
    can i hand it in like this
    what would apple complain about
    anything left to do before we send it
    look if something is missing for google
    will this get through
    are all the papers there
    is there still something red
    do a last check before we publish
    am i allowed to submit now
    does apple have everything it needs
    how many things are still open
    what's still on the list
    is the store setup complete
    could you look if i forgot something before i send it?
    are we good to go or is there something missing
    i want to send it tonight, is everything filled in?
    what else does apple want before i can send it
    is there anything that would stop us from publishing
    will google be happy with it like this
    please check if all is there for the store
    could you kindly confirm that nothing is missing?
    what is missing
    what is still missing
    is this good enough to publish
    can i publish it like that
    which steps are missing
    what's missing
    what do i still have to do before it goes to the store
    is there something i forgot
    did i forget something
    have i forgotten anything
    is everything done
  `,
  'What do I need before my first build?': `
    the build tab says no package name. what do i do
    it says no package name
    no bundle identifier yet, what do i do
    what is a package name, who makes that
    what is missing before i can build
    can i build already
    why can't i build
    what do i need for a build
    is everything ready to build
    the build button is grey
    what does it want from me, there's a red dot at build
    it says something is still needed
    what must be ready first
    the icon is required, it says
    can we start the first build
    what's blocking the build
    what else do you need to build it
    it won't let me build
    package name, what is that
    it asks me for an identifier
    why is the button for building not active
    build says finish the steps above first
    prepare the first build
    there's a little red dot beside build, what does it want
    it won't let me press the button to build, what am i missing
    i want to build but it says finish the steps first
    what do i have to fill in before the app can be made
    it asks for a package name and i don't know what to write
    what's the red number at build for
    there is an orange sign at build, is that serious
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
    it was building and then it stopped with a red cross
    the android one crashed while building
    i got a message that the build didn't succeed
    red again
    build error
    something in the build is broken
    the version was not made, why
    it didn't finish
    third time it fails now
    what does this build error mean
    the ios build didn't come through
    no new version, only an error
    it gave up after ten minutes
    can you look why it isn't building
    there is a red cross beside my build, what went wrong there?
    i wanted to make the app and after ten minutes it said failed
    the iphone one worked but the android one didn't
    it says build failed and then a lot of text i don't understand
    why can't it build my app, yesterday it worked
    it stopped in the middle of building
    what do i do when the build fails
    build failed. reason?
    build exited with code 1, what's the root cause
    it failed
    there's a red cross at the build
    did the build work
    did it work
    the build says failed, what do i do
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
    they sent it back
    apple wants me to change something
    guideline 4.2, what is that
    a mail from apple with a lot of english
    what's their problem with my app
    it was turned down
    they don't let me in
    google took it out of the store
    i got a no
    it didn't pass the review
    how do i fix what apple doesn't like
    review failed
    they say my app has too little in it
    what did i do wrong at apple
    the store refused us
    metadata rejected
    they rejected it because of spam, what is that supposed to mean
    i got a long letter from apple and understand only that they said no
    they said the icon must not be transparent
    google says my app breaks a rule, which one?
    apple wants a video of the app, why?
    what did they not like about my little bakery
    why won't they take my app
    the review didn't go well, what now
    apple says something about login, what do they mean
    how can i get them to accept it
    apple have turned up their noses at us, any idea why?
    apple says no. what is the problem now?
    apple rejected us?? rude. why
    so apple thinks my shop isn't good enough?
    apple says metadata rejected, what does that mean
    google doesn't want my app
    my app was refused
    apple rejected my app because of the icon
    rejected because of the screenshots
    google says my app is not compliant
    apple says something is wrong with my app
  `,
  'Send the update': `
    send it out
    send it to the customers
    get the update out now
    it's fixed here, so send it
    bring the new design to everybody
    everybody should see this now
    put the changes online
    make my changes live
    deploy
    roll it out
    release the changes
    the wrong number is in the live app, get this out
    ok now give it to my customers
    the phone number was wrong, correct it on everybody's phone
    bring this to all phones
    let everyone have the new colours
    i'm satisfied, out with it
    customers should get the christmas look today
    ship the changes
    can they get the new banner now
    go live with the new banner
    the app out there must look like this one
    put the new look on their phones
    please make it visible for the customers
    make that official for everyone who has the app
    sync it with the live app
    update everybody
    release the new look tonight
    the live app still has the mistake, replace it
    let it go out
    which button brings it to the people
    i fixed the phone number, please make sure everybody gets the right one
    it's looking lovely, let my customers see it too
    ok it's good now, put it on their phones
    please bring what we did today to the customers
    the mistake is still on everybody's phone, change it there too
    let's send this out before the weekend
    can you make it live now
    publish my changes
    let them have it
    okay it's perfect, send it out to everybody!
    push the ota
    alright deploy this to everyone
    the people should get what we made today
    off you go, send it to the punters
    send the changes to everyone
    send the update to my customers
    how do i send the changes to everyone
    put the changes live
    make the changes visible
    bring it to my customers
    everyone should get the new look
    bring the new colours to my customers
    update the app for everyone
    how do i send an update
  `,
  'What will my next update change?': `
    how do i do an update
    what is new since the last update
    which changes have not been sent
    what did i change since last time
    what have my customers not seen yet
    is there anything to send
    which of my changes are waiting
    what's in the pipeline
    before i send it, what's in there
    i forgot what i changed, can you list it
    do i have something that hasn't gone out
    show me the difference between live and now
    what would people notice after the update
    anything unsent
    list the changes for the customers
    what will be different for them
    what did we do since last week
    how many changes are not out yet
    compare the live app with this one
    is everything sent
    so what did we do yesterday in the end, and have the people got it?
    i changed so many little things, what's going to be different for them?
    what exactly will people see when i send this
    are there changes that i haven't sent yet
    is there something waiting to be sent
    what's new for my customers when i press send
    which things have i changed but not sent out
    show me the diff between prod and draft
    what's queued up for the customers
    what is new since last time
    what have i changed
    how do i update the app
  `,
  'Can I take an update back?': {
    ways: `
      i sent the update and it's wrong, can i take it back
      i sent an update by mistake
      the update went out too early
      stop the update
      take the update back
      i sent the wrong thing to everybody
      undo the update
      the update was a mistake
      call it back
      the customers have the wrong version now
      oh no, that went out with a mistake
      everybody has the ugly version now
      how do i get the old look back on the phones
      i pressed send too early
      can we recall that
      cancel the update
      half finished design is live, help
      pull it back quickly
      the wrong banner went to all customers
      revert what the customers have
      i didn't want to send that yet
      put the previous version on their phones
      i sent the unfinished christmas look to everybody, how do i stop it?
      oh no, everyone has the wrong prices on the banner now because i sent it too soon
      my customers got the wrong design, can they have the old one again
      can i undo what i sent out this morning
      the new look went out but people hate it, i want the old one on their phones
    `,
    reply: {
      text: 'What was sent is on the phones, and the next update replaces it: bring the earlier design back from the Backup tab, and send that.',
      options: ['Open Backup', 'What will my next update change?'],
    },
  },
  'What is the difference between an update and a build?': {
    ways: `
      do i need to publish again when i change a photo
      what is a build
      what is an update
      what does ota mean
      build or update, which one do i need
      do i have to build again when i change a colour
      do i have to publish again after every change
      when do i need a new version
      what happens when i press build
      what happens when i press publish
      what is the difference between publish and update
      what is testing for
      is a new colour a new app
      must apple look at it again when i change the banner
      why are there two ways to send things
      after each little change a new build?
      what's ota
      what does this build thing do
      do i need both, build and publish
      what comes first, the build or the update
      explain publish to me in simple words
      if i change the logo, is an update enough
      which changes need the store
      is a build the same as an app
      what do you mean by version
      does a new picture need a review
      what is push ota
      why do i need to build at all
      do i have to send it to the store each time
      does everyone have to wait for apple when i fix a typo
      if i only change one picture, do i need to go through all of that again?
      there's build and publish and push ota, which one do i take?
      do i have to make a new app every time i change something
      when do i use update and when do i use build
      why does it say build here and update there
      what do those words mean, build, publish, ota
      i changed the banner, must the whole app be made again
      update or build. what do i need?
      do js-only changes go ota or do i need a new binary
      build, publish, push, what's all that supposed to mean
      what does build mean
      what is an ota
      what's a build
      how do updates work
    `,
    reply: byWords([
      /^\W*(?:do|must|should|will) i\b.*\b(?:banner|colou?rs?|texts?|pictures?|photos?|fonts?|prices?|design)\b/i,
      {
        text: 'No. A new design, with its pictures and texts, goes to the phones as an update, within minutes.',
        options: ['What will my next update change?', 'What needs a new build?'],
      },
    ])({
      text: 'A build makes the app itself: it goes to the App Store and Google Play, which look at it first. An update brings a new design to phones that have the app, within minutes. Nothing of both begins before you say yes.',
      options: ['How do I publish my app?', 'What will my next update change?'],
    }),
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
    can i carry it with me and show it around
    i'd love to see it on my own mobile
    how does it come onto my telephone
    i want to scroll through it with my thumb
    my husband wants to see it on his phone
    let me try it on the real thing
    is there a way to open it on my android
    i want to show it to a friend tonight
    the code to scan with the phone, where is it
    preview on my own device
    how can i look at it at home
    i want to feel how it is in the hand
    install it on my phone
    what's the qr code for
    can i have it on my tablet
    lovely. now how do i show it to my husband, he is at work
    i'd like to show my app at the birthday party tonight, on my own phone
    can i have it on my phone before everybody else has it
    how does it get from this screen onto my phone
    i want to hold it and try it with my own fingers
    is there a way to look at it on my iphone already
    can you send it to my telephone so i can look at it in the bus
    let me see it on my real phone
    how can i see this in my own telephone?
    send it to my phone i wanna show my girls
    i want to show it off at the pub tonight
    i want to see it on my phone
    how do i get the app on my phone
    can i try the app
    can i open it on my own phone
    how do i install it
    is there a way to try it on my phone
    can i see the app before apple does
    ok it looks good now, how do i get this onto my phone
    i want to see the app as my customers see it
    how does it look for my customers
    can i look at it like a customer would
    do i scan something
    do i have to scan a code to see it on my phone
    can i have it on my phone now
    i want to see how it looks on a real phone
    how do i get it on my phone to try
    can i show the app to my mum on my phone
    can i see my app already
    can i see it already
    can i try it already
  `,
  'How do my testers install the app?': `
    make a test version for my brother, he has a samsung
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
    my regulars would like to have a first look
    jonno wants to try it before everyone else
    how does my mum get the test version
    i invited her but she gets nothing
    what do my friends have to press
    two employees should try to break it
    how do people join the test
    where do i put in the email of my tester
    what is this testflight
    she has an android, how can she try it
    send an invitation to peter
    can ten people try it for me
    i want feedback from friends first
    he has the mail from apple, what now
    a trial version for the family
    who can test it
    the invitation has expired
    how do i test the app with friends
    add my friend as a tester
    can i send the testflight link to my sister
    what does testflight mean
    who can test my app
    i want to invite testers
    a link for my testers
    my cousin has a galaxy and wants to have a go
    i want my sister to try it first, she always finds the mistakes
    can grandma get it without the play store
    my friends want to have a look at it before it's in the store
    what do i send to the people who want to test
    i invited tom but he says he can't find the app
    how can five of my customers try it out
    my friend got a mail from apple, what does he do with it
    who can try the app before it comes out
    my sister carol wants to play with it before everybody else gets it
    how do i get a build to my beta group
    can my mates have a sneak peek
    can my husband test it
    how do i invite people to test
    my friend has an iphone, can she see it
    i want to show it to my sister
    show it to a friend first
    can i give the app to my investor before its live
    can my friends try it before it's published
    i want to show it to a few people first
    can my customers test it before
    do my testers need an iphone
    what do my testers need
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
    play customer for me
    pretend to buy a lamp
    see if everything works until the payment
    does the buying part run smoothly
    make sure that people can order
    do a dry run
    put something in the cart and see what happens
    is ordering ok
    check the whole way from product to paying
    act like a shopper
    try if the cart works
    can you buy a cake just to try
    walk through a purchase
    can you check whether people are able to order a cake from start to finish?
    please try to buy a candle and tell me if it works
    i'm afraid that ordering doesn't work, can you have a look
    go shopping in my app and tell me how it was
    are you able to try the ordering yourself
    see if the cart and all that works before we open
    how does the checkout look
    what does the checkout look like
  `,
  'Check every page of my app': `
    look at all pages
    go through the whole app
    check everything
    is every page ok
    have a look at all the screens
    did you look at the other pages too
    control the whole app for me
    take a look at the rest too
    did you see the other pages
    is everything fine on each screen
    walk through all the screens
    any page that looks odd
    check that nothing is broken anywhere
    please control everything
    how do the other pages look
    see if there's a mistake on some page
    an overall check
    inspect the app
    quality check please
    go over it with a fine comb
    i only looked at the first page, are the others alright too?
    could you go through everything once and tell me what looks wrong
    i'm sure there's a mistake somewhere, please look everywhere
    please look at the cart and the profile and all those pages too
    have a good look at the whole app before we send it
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
    what will people see of us in the app store
    we need good photos of the app for apple
    apple says pictures are missing
    images with a headline for the store page
    take pictures of the app
    pictures that show how the app looks
    the preview images in google play
    screens for the listing
    make some nice shots of the app for google
    the store wants at least three pictures
    the screenshots still have the old design
    shots in the right size for apple
    can you do the pictures with the slogans
    promo images for the store page
    apple wants pictures of my app, how do i make those
    in the app store there are these nice pictures of the app, can we have some?
    google says i need screenshots, what is that
    please make the pictures people see before they download it
    i changed the colours, so the pictures in the store are wrong now
    apple would like pictures of the app, which ones are nice
    which screenshots do i need
    pictures for the app store
    i need pictures for google play
    the picture in the app store shows my old design
    the screenshots in the store are old
    what's that thing with screenshots
    can you make the screenshots
    what do i need screenshots for
    what are the screenshots for
    why do i need screenshots
  `,
  'Which size must the app icon be?': {
    ways: `
      what size must the icon be
      how big is the app icon
      which format does the icon need
      how many pixels for the app icon
      the app icon is cut at the edges
      my icon is cut off
    `,
    reply: {
      text: '1024 × 1024 pixels, as a PNG and without see-through parts. You send it on the App details tab.',
      options: ['Open App details'],
    },
  },
  'Change the app icon': `
    app icon with a white background
    icon on the phone has a white frame
    the app icon is blurry
    another app icon
    app icon round
    my icon is blurry on the phone
    where is the thing for the app icon
    where do i put the picture for the icon on the phone
    the icon on the phone should be different
    i don't like the app icon
    a new app icon
    the little picture people press on their phone
    use my logo as the icon
    the icon of the app is ugly
    where do i change the app icon
    make me an icon
    the app icon should be green
    the little square on the phone is boring
    on my phone it shows a strange icon
    the icon needs our sheep
    could the icon have a white background
    i want the bread as an icon
    another picture for the thing you tap
    icon is blurry on my phone
    that icon doesn't look like us
    the symbol on the home screen
    a christmas icon
    can the icon be round
    where does my icon go
    the app has no icon
    the button on the phone should have our logo
    new icon please
    the little picture on my phone is a grey thing, i want my croissant there
    my icon looks so dull next to the others
    can we use the sheep for the button that people tap on their phone
    they said the icon must not be transparent, can you change it
    on the phone the picture of our app is all blurry
    i have a new picture for the icon
    how do i get our sign on people's home screen
    the little square thing on my phone should be our paw
    the app icon is giving 2009
    the icon on the telephone must be our own bike
    the icon looks bad on my phone
    a nicer icon for the app
    the app icon is ugly
    can the icon be our logo
    put my logo on the icon
    i want my own icon
    our own icon please
    a new app icon please
    can the icon be different at christmas
    my logo in the app store is blurry
    the icon in google play is old
    another picture for the app in the store
  `,
  'Make a splash screen for my app': `
    the app opens with a white flash
    launch screen with my logo
    splash screen with my logo
    the launch screen is ugly
    the splash screen is white
    a splash screen with a green background
    a launch screen please
    when it opens i want my logo
    change the splash screen
    another launch screen
    a moving logo when the app starts
    the first thing you see when the app opens
    the start picture
    i want my logo when the app starts
    the opening screen is white
    a nice picture while it loads
    change the loading screen
    what shows when you open the app
    when i start it there's only white
    the first second should show our sheep
    something nice while people wait
    the picture that flashes up at the beginning
    start with our logo
    a greeting picture at the start
    that opening image is outdated
    launch screen
    the splash is ugly
    what comes before the home page
    intro screen
    show the logo for a second when it opens
    can there be a picture while it starts
    opening animation
    i'd like the opening picture to be our house
    when you tap on it there's a white flash first, can there be a picture
    could our name appear nicely while the app starts
    the start picture still has the old logo
    i want something pretty when the app opens
    what people see while it's loading should be our bakery
    the first picture when it opens should be the sea
    add my logo to the start screen
    my logo when the app opens
    a start screen with our logo
    the app opens with a boring white screen
    the first screen is white
    something nice while it loads
    our logo while the app starts
    the opening screen
    the first thing people see is a white page
    when you open it there is nothing for a moment
    how do i change the start screen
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
    it talks about certificates, no idea
    ios signing is missing
    the iphone thing wants credentials
    apple signing, do it for me please
    i have to renew a certificate
    it says my profile has expired
    can you handle the signing
    signing credentials are missing
    distribution certificate
    sign the app for apple
    renew the signing
    why does apple want a signature
    it says my certificate expires in 12 days
    there's something with signing on the build page that i don't understand
    the iphone build wants certificates, can you do that for me
    apple sent a mail that my certificate runs out
    i have to sign the app, with a pen or what?
    certificate invalid. fix it.
  `,
  'Connect Google Play': `
    how do i connect google
    link my google play account
    google play is not connected
    connect the play console
    it says google isn't linked
    my android builds should go there by themselves
    how do i log in at google for this
    give you access to my play console
    the google key
    json file from google, where do i put it
    i have a google developer account now, what next
    google play setup
    where do i connect google
    so that you can upload to google for me
    link google
    google play is not connected, it says, what do i do?
    how do i give you the keys to my google account for the app
    i made an account at google, how do you get it
    there's a button connect google play, what happens when i press it
    why do i have to upload it to google myself
    do i upload the service account json here
    ok i paid google the 25 dollars, where do i put that in
    i have the google account now, where do i enter it
  `,
  'Help me add my App Store Connect key.': `
    what is an api key from apple
    where do i find the apple key
    it wants a key from app store connect
    the apple key doesn't work
    how do i connect apple
    link my apple account
    it wants a p8 file
    where do i get that p8
    i have an apple developer account now, what next
    issuer id, what is that
    the key id, where does it stand
    apple connection is red
    app store connect isn't linked
    how do i give you access to apple
    which key do you mean
    i downloaded a file from apple, where does it go
    so that you can upload to apple for me
    i lost the key from apple
    connect app store connect
    the thing apple wants from me has a p and an 8
    why does it want another key from apple when i have an account already
    apple gave me a file, where do i put it
    it says my key from apple doesn't work any more
    how do i connect my account at apple with this
    i can't find the key that you want
    where do i generate the asc api key
    where do i enter my apple account
    how do i connect my apple account
  `,
  'Save a backup now': `
    save this
    keep this version
    make a copy before we go on
    back it up
    remember this design
    i like this one, keep it safe
    save it as it is now
    this is good, don't lose it
    put this one in the safe
    before i ruin it, keep a copy
    make a snapshot
    i want to be able to come back to this
    freeze this version
    save the design as christmas
    store this look for next year
    make a safety copy
    bookmark this design
    keep what we have now
    create a restore point
    i love it like this, please put it away somewhere safe
    before i let my son try things, keep a copy of how it is now
    could you remember how it looks today
    make sure i can come back to this one
    this moment is beautiful, can we keep it
    snapshot the current state before we refactor the home page
    can you save this
    how do i make a backup
    can you make a backup before you change something
  `,
  'Which backups do I have?': `
    how do i see the backups
    show me the backups
    which versions do i have
    list the old designs
    when was the last backup
    how many copies are there
    is there a backup from last week
    what can i go back to
    show the saved versions
    do i have any backup at all
    is there something saved from before christmas
    the names of my backups
    was there a backup yesterday
    list what you kept
    what saved designs are there
    which of my old designs are still there?
    do you have a list of how my app looked before
    when did you last make a copy of the design
    where are my backups
  `,
  'How do I connect my store?': `
    how do i link my woocommerce to this
    connect my shop
    my products are not there, how do i connect
    link my web shop
    where do i add my shop
    i have a shop on the internet, how do i bring it here
    how do i get my products in here
    the app shows things that are not mine
    connect the app to my shop
    the phone shows somebody else's products
    my shop and this app don't know each other yet
    it says approve tessaly in wordpress
    how do you get my things into the app
    link woocommerce
    connect shopify
    i have a shopify shop, what do i do
    why do i see example products
    i must install a plugin, which one
    the shop is disconnected
    it says connection problem
    it says not connected yet
    the connection to my shop is broken
    reconnect my shop
    it says i have to approve something
    how do the prices come in here
    there are snowboards in my app but i sell flowers
    i have a web shop already, how do the things from there get in here?
    the app shows nothing of mine yet
    it wants me to log in to wordpress, what for
    how does the app know what i sell
    my shop isn't connected, it says, how do i do that
    where do my products come from
    my bikes are on the website, how come they in the app?
    how does the app get my products
    how do i link my shop
  `,
  'Add my store': `
    i have a second shop too
    can i have two shops in here
    i have another shop on shopify how do i add it
    i have a second shop on woocommerce, how do i connect it
    how do i add another store
    where do i add a second store
    can i connect one more shop
    i've another webshop, can it come in here too
    connect my other shop
    i have a second shop
    add another shop
    we opened another store
    a new store please
    my wife has a shop too, add hers
    we run three shops
    the bakery has a second place with its own web shop
    i want another app for my other brand
    here's one more shop
    put my other webshop in
    how do i start with a new shop
    create a second app
    register my shop
    i'd like to add the flower shop
    a further store
    can i manage two shops with one login
    my brother has a shop as well, can we put that in here
    i bought the shop next door, it needs an app too
    now i want to do the same for our second shop
    we also have an online shop for tea, how do i add that one
    how do i put another shop in
    i want to connect my webshop
    my shop isn't here
  `,
  'Why don’t I see the update on my phone?': {
    ways: `
      the app on my phone still looks the old way
      i sent the update and my phone still has the old look, i closed it already
      i did that and it still looks old
      why is the update not on my phone
      i sent the update but my phone shows the old design
      my phone still has the old colours
      the update does not arrive on my phone
      how do i see the new design on my own iphone
      when do i see the new design on my phone
      i sent an update and nothing changed in the app
      customer says she still sees the old design
      people still see the old version
      why is my wife seeing something else than me
      my wife sees something else than me
      she has still the old one
      she has the old one
      my phone shows something different
    `,
    reply: {
      text: 'An update comes when the app starts: close it on your phone, and open it again. The Push OTA tab says whether it has been sent.',
      options: ['Open Push OTA', 'What will my next update change?'],
    },
  },
  'Can I change the app after it is published?': {
    ways: `
      apple has accepted my app, can i change something now
      can i still change something now that it's live
      the app is live, can i go on changing it
      can i change something after publishing
      can i still change the design later
      what if i want another banner when the app is live
      is the design final when i publish
      must i publish again for new pictures
      can i change the colours after the app is in the store
      do i need to tell apple when i change the design
      can i change the app later
      can i still change it later
      can i change it after publishing
      can i change things later
    `,
    reply: {
      text: 'A new design, with its pictures and texts, goes to the phones as an update whenever you like. Only a new name, icon or launch screen needs a new build.',
      options: ['What will my next update change?', 'What needs a new build?'],
    },
  },
  'How often can I update my app?': {
    ways: `
      how many times can i update
      how often can i change the app
      is there a limit for updates
      can i send an update every day
      may i send two updates on one day
      how many updates do i get
      is it bad if i send updates every day
      do i have to send the update after every change
    `,
    reply: byWords([
      /\b(?:have to|must|need to)\b/i,
      {
        text: 'No. One update brings all that you changed since the last one, so send it when you are happy.',
        options: ['What will my next update change?'],
      },
    ])({
      text: 'As often as you like: an update reaches the phones within minutes. Builds take longer, as the stores look at each of them.',
      options: ['What will my next update change?', 'How many builds do I have left?'],
    }),
  },
  'Can I send only some of the changes?': {
    ways: `
      send update, is there something i can leave out
      can i leave one thing out of the update
      take one change out before i send it
      i want to send it without the new banner
      i don't want to send the banner yet, only the colours
      can i send just one change
      send everything except the new section
      hold back one change from the update
      the update should not have the banner in it
    `,
    reply: {
      text: 'An update brings the whole design as it is. “Revert” beside a change on the Push OTA tab puts that one back before you send the rest.',
      options: ['What will my next update change?'],
    },
  },
  'Does Apple look at my updates?': {
    ways: `
      i changed the colours, do i need apple again
      who has to approve my update
      does google check my updates
      does an update have to be reviewed
      do i need a new review for a new banner
      do i have to wait for apple again
      do i have to wait for the review again
      does apple check it again
    `,
    reply: {
      text: 'Apple and Google look at builds only: an update of your design reaches the phones within minutes.',
      options: ['What will my next update change?'],
    },
  },
  'How long does an update take?': {
    ways: `
      how long does such an update take
      when do my customers have the update
      how fast is an update
      i sent the update, how long until people see it
      when do people get the update
      how long until they see it
    `,
    reply: {
      text: 'A few minutes. Then each phone gets it the next time the app is opened.',
      options: ['What will my next update change?'],
    },
  },
  'Who gets my update?': {
    ways: `
      who gets the update
      does the update go to all customers
      do only new customers get the new design
      who sees the new design after the update
    `,
    reply: {
      text: 'Everybody who has your app, the next time they open it.',
      options: ['What will my next update change?'],
    },
  },
  'Do people have to update the app themselves?': {
    ways: `
      must my customers press update
      do they have to download it again
      what if somebody never updates
      does the old version stop working
      old ladies don't know how to update
      how do people get the newest version
      will it update on its own
      a customer still has the old version
      do i need to tell people to update
      is it a problem if they have an old version
      what happens to the old version when i update
      do people have to download the app again when i change the colours
      must customers install it again when i change the design
      do my customers need to update the app
      does everybody have the same version
      what happens on phones with the old app
      force people to update
      when does the new version arrive on their phones
      do they lose their cart when it updates
      will the old people in my village have to do something to get the new look
      my customers don't know how to update, is that bad?
      when there's a new version, does it install by itself
      somebody hasn't updated since last year, does it still work for her
      do i need to tell everybody that there's a new version
      do users get ota updates silently
      do i have to visit every customer to put the new one on their phone?
      do my customers get a message when there is an update
      do people notice an update
    `,
    reply: {
      text: 'There is nothing that they must do: a new design comes by itself the next time they open the app. A new version comes from the store, as with every app on their phone.',
      options: ['What is the difference between an update and a build?'],
    },
  },
  'Can I publish in one store alone?': {
    ways: `
      can i leave out apple
      can i do only android
      do i have to be in both stores
      can i have the app only for android
      can i publish only on android
      just the play store please, no apple
      i only want it on iphones
      do i have to do both stores
      can i start with google and do apple later
      must i be in the app store too
      we only need android
      is it ok to skip apple
      can i leave out the iphone version
      only google play for now
      can i publish to apple first and google next month
      is there a cheaper way without apple
    `,
    reply: {
      text: 'Yes. Build the app for those phones alone, and send it to that store. The other can follow whenever you like.',
      options: ['Build the Android app', 'Build the iPhone app'],
    },
  },
  'What happens if a store refuses my app?': {
    ways: `
      what could go wrong with apple
      how often do they say no
      how often does apple refuse an app
      what are the usual reasons for a rejection
      what could go wrong
      does apple say no a lot
      what do they look for
      what if they say no
      what happens if apple rejects my app
      what if google says no
      can apple refuse it
      what do we do when it gets rejected
      i'm afraid apple won't take it
      is it bad if the app is refused
      do i lose my money if apple rejects the app
      and if they don't accept it
      what if it doesn't pass the review
      how often can i try again when apple says no
      will apple accept my app
      what would happen if the review fails
    `,
    reply: {
      text: 'Nothing is lost. The Publish tab shows the reason, I help you put it right, and you send a new build. Until then your customers keep the version that they have.',
      options: ['How long do Apple and Google take?', 'Is my app ready for the store?'],
    },
  },
  'Can you publish it for me?': {
    ways: `
      can my agency publish the app for me
      can you publish it for me
      do you guys do the apple thing for me or do i have to
      does tessaly do the google part
      who does the publishing, you or me
      can you do the publishing for me
      can somebody publish it for me
      do you send it to apple for me
      can tessaly put it in the stores for us
      i don't want to do the apple stuff myself
      could you take care of the whole publishing
      do you upload it to the app store
      can your team publish my app
      who uploads the app to google
      can you handle apple and google for us
      can you do the rest
      can you do the rest for me
      do my app for me
      do my app
      put it online for me
      publish it for me please
    `,
    reply: {
      text: 'Most of it: I build the app and send it to the stores after your yes. The accounts at Apple and Google, and what you sign there, stay yours.',
      options: ['How do I publish my app?', 'What do I need for Apple and Google?'],
    },
  },
  'Why does nobody find my app in the store?': {
    ways: `
      nobody finds us in the app store
      my app is not in the play store, why
      i typed our name in the store and nothing came
      it's not in the store
      my app is not in the app store
      i typed my shop name and nothing came
      how do i make it show up in google
      my customers can't find the app
      when i search for my app there is nothing
      the app doesn't show up in the app store
      it doesn't show up when i search
      people say they can't find us in the store
      i can't find the shop on my iphone
      i can't find my app in the app store
      i searched my app and it isn't there
      my mother can't find the app
    `,
    reply: {
      text: 'Once an app is live, it can take a day or two until the search of a store knows it. Look for its whole name then. I can see whether it is live.',
      options: ['Is my app live yet?', 'In which countries can people get it?'],
    },
  },
  'Can I have a second app?': {
    ways: `
      can i have two apps
      i want one app for wholesale and one for the shop
      can i make another app
      how many apps can i have
      can my second brand have its own app
      a separate app for business customers
    `,
    reply: {
      text: 'Each online shop has one app. For a second one add the other shop: press the name at the top of this window.',
      options: ['Add my store', 'How do I choose another store?'],
    },
  },
  'Does the app run on a TV or a watch?': {
    ways: `
      can i see the app on my tv
      is there a version for the apple watch
      does it work on a smart tv
      can people use it on a laptop
      is there a desktop version for my customers
      and on computer
      does it work on a computer
      can people use the app on a computer
      is there a version for the computer
    `,
    reply: {
      text: 'No, it is made for phones and tablets. On a computer your website does the same.',
    },
  },
  'Can it be in other app stores?': {
    ways: `
      how do i put my app on huawei
      is there a version for huawei phones
      can it be in the amazon app store
      can my app be in the samsung store
      which app stores are there
      other stores than apple and google
    `,
    reply: {
      text: 'Tessaly sends your app to the App Store and to Google Play, and to no others. Most Android phones have Google Play.',
      options: ['How do I publish my app?'],
    },
  },
  'Does it run on iPhone and Android?': {
    ways: `
      does it work on iphone
      does the app work on iphones
      is it for iphone too
      can people with an iphone use it
      for which phones is this
      is this also for android
      only iphone or samsung too
      do i need two apps
      can people with a huawei have it
      do i design it twice
      is the android app the same
      most of my customers have android
      only apple for now, ok?
      do i need an ipad version
      which phones are supported
      does it need a new phone
      nobody in my family has an iphone, is that a problem
      half my customers have a samsung, do they get it too?
      my app is not in the samsung store
      do i need to make one app for apple and another for the rest
      is it for every kind of phone
      does it work on android too
      do you support android tablets
      does it work on an ipad
      is the app also for ipad
      can people use it on their ipad
      is it for samsung too
      do i have to redo all this for android
      do i have to do everything twice, for iphone and for android
      does it work on my wife's phone
      my husband has another phone
      will it run on old phones
    `,
    reply: byWords([
      /\b(?:ipads?|tablets?)\b/i,
      {
        text: 'Yes, tablets run it too. Whether it fills the whole screen of an iPad stands on the App details tab.',
        options: ['Open App details'],
      },
    ])({
      text: 'It runs on both. iPhones and Android phones each get a build of their own, with the same design.',
      options: ['Build the Android app', 'Build the iPhone app'],
    }),
  },
  'What do I write for the store page?': {
    ways: `
      where do i write what the app is about
      they want a description
      which keywords should i take
      what's a good subtitle for the store
      the text in the app store has a mistake
      how do i change the text in google play
      which category should my app be in
      age rating, what do i choose
      the questions about data in the store
      a support url is needed
      promotional text
      short description and long description
      google asks me about data safety
      apple wants to know what data we collect
      change what it says about us in the app store
      who writes the text for the store
      google asks about ads and data, what do i tick
      what do people read about my app before they download it and where do i write that
      apple wants a description with 4000 letters, help
      in the store it says something wrong about my shop
      there are so many questions in the google form
      where do i put the text for the app store
      where do i edit the store metadata
      do i have to tell google that i take data
      what keywords should i use
      what category should my app be in
      write the description for google play
      how old must people be to use the app
      do i need a support page
      write a description for the app store
      google wants a feature graphic
      my phone number is wrong in the app store
      the text in the app store is wrong
      how do i change the description in the store
      the address on my google play page is old
    `,
    reply: byWords(
      [
        /\bkeywords?\b/i,
        {
          text: 'The words with which people look for what you sell, and for whom it is. Apple takes 100 characters, with commas between them; Google reads your description instead.',
        },
      ],
      [
        /\bgraphic\b/i,
        {
          text: 'That is a picture of 1024 × 500 pixels, which Google Play shows with your app. You upload it in the Google Play Console.',
        },
      ],
      [
        /\bcategor/i,
        { text: '“Shopping” fits most shops. You choose it in App Store Connect and in the Google Play Console.' },
      ],
      [
        /\b(?:how old|age|children)\b/i,
        {
          text: 'Apple and Google ask you a few questions about what you sell, and work out the age from your answers.',
        },
      ],
      [
        /\b(?:support|privacy)\b/i,
        {
          text: 'Both stores ask for web addresses: your privacy policy, and a page where people reach you. Pages of your website will do.',
        },
      ],
    )({
      text: 'The name, the description and the keywords are written in App Store Connect and in the Google Play Console. The Screenshots tab makes the pictures for both.',
      options: ['Open Screenshots'],
    }),
  },
  'Who decides the version number?': {
    ways: `
      where does the version number come from
      who decides the version number
      what does 1.4.0 mean
      why is it version 1.4
      can i choose the version number
      what is the number behind the version
    `,
    reply: {
      text: 'Each build gets the next one by itself. Your customers only see it in the stores.',
      options: ['Is my app live yet?'],
    },
  },
  'What shall I write about the new version?': {
    ways: `
      release notes
      what's new in this version, they ask
      it wants a text about the changes
      must i write something with every version
      what do others write for what's new
      a text for the new version
      which version number do i take
      do i have to change the version number
      the version number is too low
      version already exists
    `,
    reply: {
      text: 'A short line on what is better, such as “New colours, and your orders on one page”. It goes into “Release notes” when you send a build on the Publish tab.',
      options: ['Open Publish'],
    },
  },
  'Can I choose the day when it appears?': {
    ways: `
      it must be in the store exactly on the first of may
      not before the opening party
      publish it on my birthday
      can it appear at midnight
      hold it back until the launch
      i want to launch both on the same day
      approved, but i don't want it out yet
      it says waiting for me to release
      release it at nine in the morning
      can apple wait with publishing
      we launch together with the new shop
      set a release date
      schedule the launch
      keep it hidden until the fair
      we have a big party on the 5th and the app should appear that evening
      apple said yes but i want to wait until my shop opens
      can it stay secret until i say go
      i don't want it in the store before the first of june
    `,
    reply: {
      text: 'Yes. Send it early, and choose at Apple and Google that you release it yourself: then an approved app waits for your day.',
      options: ['How long do Apple and Google take?'],
    },
  },
  'Can Apple or Google remove my app?': {
    ways: `
      can apple remove my app
      can google delete my app
      what if apple throws me out
      will they take my app away
      what happens when i do not pay apple next year
    `,
    reply: {
      text: 'Yes, when it breaks their rules, or when Apple’s yearly fee is not paid. They write to you first, so watch the mail of those accounts.',
      options: ['What do Apple and Google charge?'],
    },
  },
  'How do I delete the app from a phone?': {
    ways: `
      how do i get rid of the app on my phone
      how do i uninstall the app
      how does somebody delete the app again
      i want the test app off my phone
      how do i remove the old version from my phone
    `,
    reply: {
      text: 'As any app: hold its icon, and choose to remove it. Your shop and your design stay as they are.',
    },
  },
  'Can I take the app out of the stores?': {
    ways: `
      take my app out of the stores
      how do i remove it from the app store
      nobody should be able to download it any more
      take it down
      unpublish
      delete the app from google play
      i published by mistake
      withdraw the app
      stop the review
      pull the app from the store
      cancel the submission at apple
      i don't want to be in the play store
      remove the old app
      there are two apps of mine in the store
      get rid of the previous app
      i don't want new people to download it any more, how do i take it away
      there's an old app of ours in the store, how does it disappear
      i sent the wrong one to apple, can i stop them
      please get my app out of google play
      remove my app from the store
      delete the app from google
      can i take my app back after
      can i take my app back
      can i take my app down again later
      can i undo a publish
      can i undo publishing
      can i take it back when it's published
    `,
    reply: {
      text: 'Yes, in App Store Connect and in the Google Play Console. Who has the app keeps it.',
      options: ['Can I switch the shop off for a while?'],
    },
  },
  'Can somebody else have the Apple account?': {
    ways: `
      my husband has the apple account, is that a problem
      i think we have an account there already, my husband made one
      my husband made the google account
      my old web designer has the apple account
      the apple account is in my wife's name
      my brother's company has an account at apple, can we use that
      my nephew set up the apple account, is that a problem
      can we use the apple account of my web designer
      whose name must the developer account have
      the google account belongs to my son
      do i have to make the apple account myself
      what if i want to sell the shop later
      i want to sell my business, what happens with the app
    `,
    reply: {
      text: 'Better make it your own: the app belongs to whoever has the account, and stands in the stores under their name. Others can be invited to it.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'Can I keep the app for some people alone?': {
    ways: `
      i want the app only for my regulars
      the app should not be for everybody
      can i make the app private
      only my staff should have the app
      can the app have a password
      only people i invite should get it
      can i hide the app in the store
    `,
    reply: {
      text: 'In the stores everybody finds it. For a few people alone you can leave it with testers, whom you invite on the Testing tab.',
      options: ['Open Testing'],
    },
  },
  'In which countries can people get it?': {
    ways: `
      is it also there for people in america
      my customers in dubai, can they download as well
      only for people in holland
      it should not be in america
      can australians download it
      my cousin in spain can't find the app
      not available in your country, it says
      sell only in germany
      is it worldwide
      which countries is the app in
      add switzerland to the store
      we only want customers from here
      available in india and uk
      why can't people abroad install it
      my son lives in canada and says it's not available there
      i only deliver in my country, should the app be everywhere?
      why does it say not available in your region
      can tourists from other countries download it
      can i put the app on sale in one country only
      only people in my country should find the app
      i want to sell in germany too
      i'd like to sell in france as well
      can we go to other countries
      how do we get into the swiss store
    `,
    reply: {
      text: 'You choose the countries in App Store Connect and in the Google Play Console.',
      options: ['How do customers get the app?'],
    },
  },
  'What is an Expo account?': {
    ways: `
      what is expo and why do i need this?
      what is expo
      why do i need an expo account
      what is an expo account and why do i need one
      why do i need expo
      what do i do with this expo thing
      who is expo
      where do i get an expo account
      i dont have an expo account
      do i need an expo account
    `,
    reply: {
      text: 'Expo is the service that builds your app. The account is your own: make one on Expo’s website, and connect it once under “Expo build account” in Store settings.',
      options: ['Open Store settings'],
    },
  },
  'How many builds do I have left?': {
    ways: `
      how often can i build
      is there a limit for builds
      it says no builds left
      i used all my builds
      can i buy more builds
      when do i get new builds
      expo, who is that
      connect my expo account
      the expo account isn't connected
      do builds cost money
      i don't have expo
      monthly limit reached
      who is this expo? i never signed anything with them
      how often may i build
      it says i've used up my builds for this month
      do i have to pay when i build again
      it wants something from expo, what is that
      how many eas builds left this month
      how many builds are left
      can i build again
      when i press build it says upgrade
      it says i have to upgrade
    `,
    reply: {
      text: 'The Build tab shows what is left this month. Builds run on your own Expo account, and its plan decides how many there are.',
      options: ['Open Build'],
    },
  },
  'Can I install the app without a store?': {
    ways: `
      can i download the apk
      can i install the app without the store
      how do i get the apk
      i want the app as a file
      can i put the file on my android phone
      install it by hand
    `,
    reply: {
      text: 'As a tester, yes: on an iPhone TestFlight brings it before it is in the App Store, on Android the link to join does. The Testing tab has both.',
      options: ['Open Testing'],
    },
  },
  'Can I stop a build?': {
    ways: `
      stop building
      cancel the build
      wait, i forgot to change the icon, stop it
      don't build
      abort
      i started the wrong build
      halt the android build
      it should not build now
      i pressed build by mistake
      stop that version
      i forgot something, can you stop it before it's finished
      i pressed start but i didn't want to
      please cancel that, the icon is wrong
      make it stop building
      cancel the first build
      cancel the last build
      can you stop it
      stop the build
      can you cancel the build
      i started the build by mistake
      can i delete a build
      remove the old builds
    `,
    reply: byWords([
      /\b(?:delete|remove|get rid)\b/i,
      {
        text: 'Finished builds stay in the list. One that is under way has “Cancel” beside it.',
        options: ['Open Build'],
      },
    ])({
      text: 'Yes. The Build tab has “Cancel” beside each build that is under way.',
      options: ['Open Build'],
    }),
  },
  'What is the test with twelve people?': {
    ways: `
      google wants twelve testers
      where do i find 12 people
      why 14 days
      closed testing, what's that
      it says production access is missing
      do i really need a dozen testers
      my family has only six people, google wants twelve
      can i skip the closed test
      google doesn't let me publish yet
      must they use it every day
      i have a personal google account
      the 14 days are over, what now
      google says i have to find twelve people for two weeks, is that a joke?
      how do i find testers for google
      i don't know twelve people with an android
      why won't google let me publish without a test
    `,
    reply: {
      text: 'Google asks it of personal accounts that were made after 13 November 2023: twelve people try the app for 14 days. Company accounts need no such test.',
      options: ['Open Testing'],
    },
  },
  'What login do I give to Apple?': {
    ways: `
      apple asks for a demo account
      the reviewer can't sign in
      they want a user name and password for the review
      google wants login details
      how does apple get into my shop
      they say they couldn't log in
      a test account for the reviewer
      sign in information is required
      what do i enter under demo user
      apple needs a code to get in
      apple writes that they can't get into my app
      they want a password to look at the app, which one do i give them?
      what should i write where it asks for a demo user
      apple wants a login
      they want to test it with an account
      what do i write in the review notes
      apple wants a demo account
      do i need a test account for apple
    `,
    reply: {
      text: 'One that works without an e-mail: turn on the test login, and write its address and code into the review notes in App Store Connect.',
      options: ['Turn the test login on'],
    },
  },
  'What came of my last update?': {
    ways: `
      did the update arrive
      is the update out
      did my customers get the changes
      how far is the update
      was the update sent
      the update is still pending
      when did i last send something
      i sent it but nobody sees it
      how many have the new design
      it says publishing for ten minutes
      did that go out to everybody
      list of my updates
      the update hangs
      i sent the new design yesterday, has everybody got it?
      i pressed send an hour ago, is it through?
      has my last change reached the people
      how do i know that the update worked
      did my customers get it
      did everybody get the update
      has the update arrived
      do my customers have the new design now
      my update is stuck
    `,
    reply: {
      text: 'The Push OTA tab lists each update that was sent, and how far it is. Customers have it when they next open the app.',
      options: ['Open Push OTA'],
    },
  },
  'Is your name in my app?': {
    ways: `
      does it say made by tessaly
      does tessaly's name stand in my app
      how do i get rid of the tessaly name
      does it say made by tessaly in the app
      is there advertising for tessaly in my app
      will people see that tessaly made it
      can i remove your logo from the app
    `,
    reply: {
      text: 'In the stores the app stands under your own name, as it is published with your own accounts. Inside it shows your shop.',
      options: ['Is the app mine?'],
    },
  },
  'What happens when the signing expires?': {
    ways: `
      my certificate expires, is that bad
      what does "signing expires in 23 days" mean
      why does it say expired signing
      do my customers notice when the signing expires
      is the app gone when the certificate runs out
      the signing is running out, what does that mean
    `,
    reply: {
      text: 'Your customers notice nothing: the apps on their phones go on working. Only the next iPhone build needs a new one, and that takes a minute.',
      options: ['Set up iPhone signing'],
    },
  },
  'Is the app mine?': {
    ways: `
      who owns the app
      what happens to my app if you go bankrupt
      can i take the app with me
      whose name is in the store
      is it really our own app
      do i get the source code
      can i give the app to somebody else
      i sell my shop, what about the app
      can other people copy my app
      will people see your logo
      if tessaly closes one day, is my app gone as well?
      is my name visible in the store or yours
      does the app belong to me when i've paid for it
      can i take my app to another company
      can the app be in my company name
      who owns the app if i quit
      do i keep my customers if i stop
      what happens to my app if tessaly closes
      someone copied my app
      somebody uses my logo in another app
    `,
    reply: {
      text: 'It is yours: it stands in the stores under your own accounts at Apple and Google, with your name.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'Show me the {page} page': `
    let me see the {page} page
    go to the {page} page
    open the {page}
    what does the {page} page look like
    i want to look at the {page}
    jump to the {page} page
    can you bring me to the {page}
    take the phone to the {page} page
    switch to the {page} screen
    where is the {page} page
    how do the others look, the {page} page for example
    show the {page}
    display the {page} screen
    go to the {page}
    let me see the {page}
    take me to the {page}
    i want to see the {page} page
    can i see how the {page} looks
    what does the {page} look like
    let me see the {page} please
    go to the checkout
    open the checkout
    show the checkout
    where is the cart page
    jump to the cart
    how does the {page} look
    go back to {page}
    where is the {page}
    show me how it looks for a customer who is in the {page}
    how does a customer see the {page}
    what does the customer see in the {page}
  `,
  'Turn the test login on': `
    i need a login for testing
    a test customer please
    can i sign in to my own app without an email
    a customer to try things with
    how do i log in on the phone here to test
    give me a test account
    make a pretend customer
    enable the test login
    i want to try signing in
    test user please
    the preview asks me to log in, with what
    i want to sign in to my own app but have no customer account
    how do i get past the login on the phone here
    what email do i use to log in on the preview
  `,
  'Turn the test login off': `
    the test customer isn't needed any more
    testing is over, close the login
    disable the test account
    remove the test login
    stop the test customer
    no more test login
    we are done testing, switch that login off
  `,
  'Place a test order': `
    would you order something as a test
    order something yourself and see if it reaches me
    make a real order to check
    i want to see how an order arrives
    a trial order with cash on delivery
    buy one candle as a test
    send me a fake order
    please do a test purchase to the end
    does an order really get to my shop, try it
    order a bread as a test
    try a complete order, paid at the door
  `,
  'Is my store connected?': `
    did the connection work
    i approved it in wordpress, ok now?
    i clicked accept, what now
    are you connected to my shop
    does it see my shop now
    i did what it said, is it linked
    check the connection
    is my shop linked
    i installed the plugin
    it's approved
    have a look if the shop is there now
    does it know my products
    my store says disconnected
    it says my shop is not connected
  `,
  'Which stores do I have?': `
    how many shops are in here
    list of my shops
    all my stores please
    show me my shops
    what shops do you know of mine
    is my other shop in here too
    which shops can i work on
  `,
  'Send my latest build to the stores': `
    the build is done, pass it on
    upload the new version
    give the finished version to apple and google
    hand it in
    submit the new version
    the new build should go to the store
    send the app to the stores
    submit for review
    bring the version from today to the stores
    the app is built, now upload it
    deliver the build to both stores
    send it in for review
    the build says finished, and now it has to go to apple and google, can you do that
    i built it, how does it get from here to the store
    can you hand the finished app over to them
    send the new version to the stores
    upload the newest version to apple and google
  `,
  'Send the build to Google Play': `
    submit to google play
    upload it to google
    give it to google
    the android one can go to the play store
    submit the android version
    send the android build off
    google should get the new version
    put the apk in the play store
    off to google with it
  `,
  'Send the iPhone build to the App Store': `
    upload it to apple
    give it to apple
    the iphone one can go to the app store
    submit the ios version
    send the ios build off
    apple should get the new version
    put it on testflight
    off to apple with it
  `,
  'Which Apple certificates do I have?': `
    it says there are too many certificates
    apple lets me have only three
    list the certificates
    who made all these certificates
    limit of certificates reached
    one of the certificates must go
    which certificate can i delete
  `,
  'Set up the push key': `
    push doesn't work on iphones
    it says the push key is missing
    iphones don't get any notification, android does
    push for iphone is not set up
    apple push key, what is that
    why can't i send pushes to iphones
    apns
    get the notifications going on apple phones
    people with an iphone don't get my messages, only the others
    it says push notifications aren't set up for iphone
    what's a push key
  `,
  'Apple says an agreement needs accepting. What do I do?': `
    apple has new terms
    something has to be accepted at apple
    there's a contract at apple i should sign
    a new licence agreement
    apple wants me to agree to something
    it says agreement pending
    where do i accept apple's terms
    paid apps agreement
    apple says i must agree to something new but i can't find where
    there's a yellow box about a contract with apple
  `,
  'My app is not in App Store Connect yet. Walk me through creating the app record.': `
    apple doesn't know my app
    it says no app record
    how do i create the app at apple
    app record, what's that
    where do i register the app with apple
    apple has no record for this bundle
    do i have to make a new app in app store connect
    create the entry at apple
  `,
  'How do I publish to Google Play?': `
    how does it get to the play store
    what do i have to do for google
    steps for the play store
    i want it in google play
    how do android people get it
    how do i get into the google store
    release for android, how
    publish on android
    what's the next step at google
    google play, how does that go
  `,
  'How do I publish on the App Store with my iPhone app?': `
    how do i get on the app store
    what do i have to do for apple
    steps for the app store
    i want it in the apple store
    how do iphone people get it
    release for iphone, how
    publish on ios
    what's the next step at apple
    getting into apple's store, how does that go
  `,
  'Why did my last update fail?': `
    the update didn't go out
    my update has a red mark
    the update stopped with an error
    update failed
    something went wrong when i sent the changes
    it could not publish my changes
    the changes weren't sent, why
    the ota failed
    sending to the customers didn't work
  `,
  'What needs a new build?': `
    why do i need a new build when i only changed the icon
    why does a new icon need a build
    so should i build again or update
    is an update enough or must i build again
    when do i build and when do i update
    do i have to build the app again for this
    why does it say new build
    i changed the icon, is an update enough
    it says an update can't carry this
    which of my changes don't go with the update
    does the splash screen need a build
    what can't be sent as an update
    it tells me to build again, why
    the new name isn't on the phones yet
    it says needs a new build, but i only changed the picture at the start
    why can't my new icon go with the update
    why do i have to build again
    why is a new build needed
    does that need a new build
    is a new build needed for this
    do i need a new build for that
    do i have to build again
  `,
  'Why can’t my testers install the latest build?': `
    my tester can't install it
    my testers see only the old version
    testflight says no build available
    the newest one doesn't show in testflight
    they got the invitation but there's no app
    the test version can't be installed
    peter presses install and gets an error
    it's waiting for an answer about encryption
    missing compliance, what is that
    my sister has testflight but sees nothing in it
    she pressed install and it says not available
    my friend still has the old test version, how does he get the new one
    my friend can't open the link i sent her
    the link to test does not work
    my tester has no mail from apple
    he didnt get the build
    it doesn't install for my testers
  `,
  'Why has the test version expired?': {
    ways: `
      why does testflight say expired
      the test build has expired
      the test app has expired
      this beta has expired
      my tester can't open the test app any more
      how long does a test version last
      the test version stopped working after three months
    `,
    reply: {
      text: 'Apple lets a test version run for 90 days. Make a new build, and your testers can go on with that one.',
      options: ['Build the iPhone app'],
    },
  },
  'How do I remove a tester?': {
    ways: `
      remove a tester
      how do i remove a tester
      take somebody off the test
      my ex employee still has the test app
      delete a tester from the list
      and how do i remove him later
      how do i remove my testers
      how do i remove my tester
      remove my tester
    `,
    reply: {
      text: 'Press “Remove” beside their address on the Testing tab. They then get no new builds.',
      options: ['Open Testing'],
    },
  },
  'Why did my tester get no invitation?': {
    ways: `
      he didnt get an email
      she didnt get an email
      my tester got no email
      the invitation did not arrive
      my friend got no invitation
      testers dont get the mail
      no email arrived for my tester
    `,
    reply: {
      text: 'Apple’s mail often lies in the spam folder. The Testing tab shows whom you have added, and with which address. On Android there is no mail: send them the link to join that stands there.',
      options: ['Open Testing'],
    },
  },
  'What is the difference between testing and publishing?': {
    ways: `
      i don't get the difference between testing and publishing
      whats the diff between testing and publish
      what's the difference between testing and publishing
      is testing the same as publishing
      do testers see something else than customers
      if i add testers, is it public then
      do i have to test
      what does testing mean
    `,
    reply: {
      text: 'Testers get the app by invitation, before all others. Once it is published, everybody finds it in the stores.',
      options: ['Open Testing', 'How do I publish my app?'],
    },
  },
  'How many testers can I have?': {
    ways: `
      with how many people should i test it
      how many testers do i need
      how many internal testers can i have
      is there a limit on testers
      how many people can test it
      can i invite 200 testers
      how was that with the test people
      how does it work with the testers
    `,
    reply: {
      text: 'More than you need: Apple allows 10,000, and Google’s internal test 100.',
      options: ['Open Testing'],
    },
  },
  'Where do I read what testers say?': {
    ways: `
      where do i see what the testers said
      do testers send me their opinion here
      where is the feedback of the testers
      how do testers tell me about a mistake
    `,
    reply: {
      text: 'In App Store Connect under “TestFlight”, and in the Google Play Console. The quickest way is to ask them yourself.',
      options: ['Open Testing'],
    },
  },
  'Do testers get each new build?': {
    ways: `
      do testers get the newest version automatically
      do i have to invite them again for every build
      does the test version update by itself
      how do testers get the next version
      will my testers see the new build by themselves
      must i send the new test version to everybody again
    `,
    reply: {
      text: 'Yes, with one exception: outside groups on an iPhone get a build when you give it to them on the Testing tab. All others have it once Apple or Google has taken it.',
      options: ['Open Testing'],
    },
  },
  'What is the difference between internal and external testers?': `
    which kind of tester should i choose
    internal or external
    is my sister internal
    what does external mean
    which group for my friends
    can an external one test right away
    what kind of test group do i need
  `,
  'Make a notification icon from my logo': `
    my logo in the notification
    the push shows a bell, i want our sign
    the little symbol beside the message
    an icon for the notifications
    android shows a grey square with my push
    my logo in the status bar
    white icon for notifications
  `,
  'Make a dark-mode version of my app icon': `
    the icon looks wrong when the phone is dark
    an icon for the night mode
    a dark icon for iphones
    the app icon in dark mode
    black version of the icon
  `,
  'Save it to my Media library': `
    keep this picture for later
    put the poster with my pictures
    save the image
    store that banner for next year
    i want to use this picture again
    remember this photo
    add it to my pictures
  `,
  'Do testers need TestFlight?': {
    ways: `
      i dont have testflight
      do i need testflight
      where do i get testflight
      my sister has no testflight
      does testflight cost something
      do my friends need testflight too
      do all of them have to install that other app first
      is testflight for android too
      do my testers need an extra app
    `,
    reply: {
      text: 'On an iPhone testers need it: it is Apple’s free app for trying others, and comes from the App Store. On Android the link to join on the Testing tab is enough.',
      options: ['Open Testing'],
    },
  },
  'Do I need a Mac or an iPhone?': {
    ways: `
      do i need a mac
      i don't have an iphone, can i still publish
      do i need an iphone for this
      do i need a mac for the iphone version
      i only have windows, can i make the iphone app
      can i build for iphone without a mac
      do i need an apple computer
      i have an old pc, is that enough for the apple app
      must i own an iphone to be in the app store
      do i need an android phone for android
      does it need xcode
      is my windows laptop ok for building
    `,
    reply: {
      text: 'Any computer will do, as your app is built online. You can look at it here without a phone.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'What happens after Apple or Google has said yes?': {
    ways: `
      what happens now after apple said ok
      apple said yes, and now
      google approved it, what do i do now
      it's approved but not in the store
      does it show up on its own after the approval
      apple said yes, does it appear by itself
      do i have to press something after apple has approved it
      the app was accepted, when is it in the store
      i got a mail that my app is approved, what now
      how long after the approval can people download it
      it says ready for sale, what does that mean
      it says pending developer release
    `,
    reply: {
      text: 'Your app appears in the store by itself, mostly within hours. Only if you chose to release it yourself, press “Release” in App Store Connect or in the Google Play Console.',
      options: ['Is my app live yet?', 'What do I do after publishing?'],
    },
  },
  'What could I post about my app?': {
    ways: `
      an announcement on instagram about the app
      can you give me a text for instagram about it
      write a post about my new app
      what do i write on facebook about the app
      i need a caption that says we have an app now
      a text for my newsletter that tells about the app
      words for a flyer about the app
      how do i announce the app on instagram
      something to post when the app is out
    `,
    reply: {
      text: 'How about: “Our shop now fits into your pocket. Get our app in the App Store and on Google Play.” Put the link to it below.',
      options: ['Is my app live yet?', 'How do customers get the app?'],
    },
  },
  'Can I do without the Apple account?': {
    ways: `
      which one can i drop, apple or google
      if i drop apple do iphone people still get it somehow
      can iphone people get the app without the app store
      why do i have to pay apple and google, which one can i drop
      can i leave apple out
      apple wants 99 dollars, can i skip that
      can i skip the apple one
      do i have to pay apple if i only want android
      is there a way around the 99 dollars
      can i have an iphone app without paying apple
      what if i don't want an apple account
      is android alone enough
      i don't want to pay apple
      only google then, is that possible
    `,
    reply: {
      text: 'Then there is no app for iPhones. An Android app alone is possible: Google’s account costs 25 US dollars, once.',
      options: ['Build the Android app'],
    },
  },
  'When do people see the new name or icon?': {
    ways: `
      i uploaded a new logo but the icon on my phone is still the old one
      the icon on my phone is still the old one
      i changed the icon, so what must i do now
      does a new icon cost a build
      i changed the name under the icon, do people see it right away
      i have a new icon, when do people get it
      the name is changed, why do people still see the old one
      the new icon doesn't show on my phone
      does the new name come with an update
      how long until the new icon is on the phones
      i uploaded a new icon and nothing happens
      when does the name under the icon change
    `,
    reply: {
      text: 'With your next build, once it is in the stores: both lie inside the app itself.',
      options: ['What needs a new build?'],
    },
  },
  'How long may the name of the app be?': {
    ways: `
      the name is too long under the icon
      how long can the app name be
      the name under the icon, can it have two words
      can the name be longer
      can the app have a long name
      how many letters may the name have
      is there room for two words under the icon
      can i put an emoji in the app's name
      my shop's name is too long for the icon
    `,
    reply: {
      text: 'Up to 30 letters, and several words are fine. Below the icon on a phone there is room for about 12.',
      options: ['Open App details'],
    },
  },
  'What exactly is in my next update?': {
    ways: `
      what goes out with the next update
      send update, what exactly is in there
      what is in the update exactly
      which changes are in the update
      what goes out with the update, in detail
      can i see the list of changes before i send it
      let me check first what will be sent
      show me each change in the update
    `,
    reply: {
      text: 'The Push OTA tab lists each change, with how it was before and how it is now.',
      options: ['Open Push OTA'],
    },
  },
  'Does Apple allow what I sell?': {
    ways: `
      my app is for a coffee roastery, does apple allow that
      i sell wine, is that ok for the app store
      can i sell cbd in the app
      and if i sell cbd too
      is vaping stuff allowed on google play
      may i sell knives in the app
      do they accept a shop with adult things
      which products are forbidden in the app store
      who checks what i sell
      does google mind that i sell medicine
      i sell beer, will apple refuse it
      is there something i may not sell in the app
    `,
    reply: {
      text: 'What most shops sell is fine. For alcohol, tobacco, medicine, CBD or weapons there are limits: look into the rules of the App Store and of Google Play before you send it.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'Does it run on a Huawei?': {
    ways: `
      an old lady can't find us in the app store, she has a huawei
      she has a huawei
      does it run on a huawei
      a customer with a huawei can't install it
      her phone has no google play
      can i have it in the huawei store
      it can't be installed on her phone
      a phone without play store
    `,
    reply: {
      text: 'On those that have Google Play. Newer ones don’t: there your website does the same.',
      options: ['Can it be in other app stores?'],
    },
  },
  'What if somebody can’t find or install the app?': {
    ways: `
      an old lady phoned, she cant find us in the app store
      a customer can't find our app
      she can't install the app
      he says the app is not in his store
      it says not compatible with your device
      her phone is too old for the app
      what do i tell a customer who can't find the app
      the customer says there is no such app
      does it run on old phones
      which android version do they need
      which iphones can have the app
    `,
    reply: {
      text: 'Let them look for its whole name, in the App Store on an iPhone and in Google Play on other phones. Very old phones may not take it; your website does the same there.',
      options: ['Is my app live yet?', 'Does it run on a Huawei?'],
    },
  },
  'Where is the link to my app?': {
    ways: `
      how do i put the app on my website
      a button on my website that leads to the app
      where do i get the google play button for my site
      the download badges for my website
      how do i show on my site that there is an app
      the link to the app
      where is the link to my app
      what's the address of my app
      i need the link for my website
      how do i send somebody the link to the app
      a download link please
      what link do i put on instagram
      which link do i print on the card
      where do i get the google play link
      the link to the app store please
    `,
    reply: {
      text: 'Open your app’s page in the App Store or in Google Play, and press “Share” there: that copies its link.',
      options: ['Is my app live yet?', 'Can I have a QR code for my app?'],
    },
  },
  'What does Expo cost?': {
    ways: `
      how much does a build cost
      do i have to pay for expo
      i need an expo account, is it free
      does expo cost something
      is the expo account free
      do i have to pay for the builds
      what does a build cost
      how much for one build
      do i pay for each build
      how much is expo
      is expo included
    `,
    reply: {
      text: 'Expo has a free plan with some builds each month, and larger ones for money. You pay Expo, and not Tessaly.',
      options: ['How many builds do I have left?'],
    },
  },
  'Where do I put my Expo token?': {
    ways: `
      it wants an access token
      i made an expo account, now where do i put it
      expo wants a token
      it wants a token
      what is an access token
      where do i get the token from
      how do i connect my expo account
      the token doesn't work
      where do i enter my expo name
      i have the token, what now
      which project name does it want
    `,
    reply: {
      text: 'Into the card “Expo build account” on the Store settings tab, with the names of your account and your project. You make the token on Expo’s website, under “Access tokens”.',
      options: ['Open Store settings'],
    },
  },
  'Why does my build not start?': {
    ways: `
      i can't press start build
      i pressed build but nothing happens
      the build doesn't start
      nothing happens when i press start build
      why can't i press build
      i can't start a build
      the build is queued for ages
    `,
    reply: {
      text: 'The Build tab says what is missing, or how far it is. A second one starts when the first is done.',
      options: ['Is my app ready to build?', 'Open Build'],
    },
  },
  'Does a stopped build count?': {
    ways: `
      i stopped a build, does it count
      does a cancelled build count
      does a failed build use one up
      is a failed build free
      do i lose a build when it fails
      it failed, do i get that build back
      does a stopped one count
    `,
    reply: {
      text: 'The Build tab shows how many are left this month: look there whether it took one away.',
      options: ['Open Build'],
    },
  },
  'Can I download the Android file?': {
    ways: `
      how do i download the apk
      where is the apk
      how do i get the app file
      i want the android file for my own phone
      where can i download the finished build
      can i send the apk to a friend
      download the build
      is there a file i can put on a phone
    `,
    reply: {
      text: 'Yes. A finished Android build has “Install” or “Download” beside it on the Build tab.',
      options: ['Open Build'],
    },
  },
  'Can a new owner get my app?': {
    ways: `
      i want to sell the shop, can the new owner get the app
      i am selling my business, what about the app
      can i hand the app over to somebody else
      what do i have to give the new owner
      how do i transfer the app to another company
      i sold the shop, how does the new owner get the app
      how do i transfer the store to my partner
      my son takes over the business, what happens with the app
      move the app to another apple account
      and the apple account, does he get that too
    `,
    reply: {
      text: 'Yes: Apple and Google can both move an app to another developer account. How your store moves here, the Tessaly team can tell you.',
      options: ['Can I talk to a person?'],
    },
  },
  'Which setup steps are missing?': {
    ways: `
      it says 2 steps missing
      what does it mean "1 setup step still needs you"
      it says a setup step needs me
      which setup step is missing
      what is store setup
      it says 2 of 3 done
      what do i have to do for the store setup
      is the setup step urgent
      the publish tab says something still needs me
      how do i finish the store setup
    `,
    reply: {
      text: 'The Publish tab lists them under “Store setup”, each with what to do. They are needed once, before that store takes your app.',
      options: ['Open Publish', 'Is my app ready for the store?'],
    },
  },
  'Can an update be sent to some people only?': {
    ways: `
      can i send the update to me only
      update only for testers
      can i try the update on my phone first
      just a few customers should get the new design first
      can i roll it out slowly
      an update only for iphones
      only android people should get the update
    `,
    reply: {
      text: 'No, an update goes to everybody who has your app. To try a design with a few people first, keep it here and show them the phone, or give them a new build as testers.',
      options: ['Open Testing'],
    },
  },
  'Must I show Apple my papers?': {
    ways: `
      i dont want to give my id to apple
      why do they want my passport
      do i have to show my face to google
      can i stay anonymous in the app store
      i don't like that they want my address
      is my home address shown in the store
      can i publish without giving my name
      google wants a photo of my id, is that normal
    `,
    reply: {
      text: 'Apple and Google want to know who stands behind an app, and there is no way around it. Your papers go to them alone, not to Tessaly.',
      options: ['What do I need for Apple and Google?'],
    },
  },
  'Can I pay somebody to publish it?': {
    ways: `
      is there anybody who does that for money
      can i pay you to do the store thing
      do you know somebody who publishes apps
      i'd rather pay and have it done
      is there a service that does the apple account for me
      can i hire someone for the publishing
    `,
    reply: {
      text: 'Anybody whom you trust can help you with the accounts at Apple and Google; the rest takes a few presses here. Ask the Tessaly team whether they do it for you.',
      options: ['Can I talk to a person?'],
    },
  },
  'What is a service account?': {
    ways: `
      it wants a service account
      what is a service account
      im stuck at google it wants a service account??
      google wants a json file
      do i need a service account, is there an easier way
      where do i get the service account key
      what is this json key for google
      it says upload a service-account key
      google cloud is too complicated for me
    `,
    reply: {
      text: 'A key with which Google Play takes builds from Tessaly. Where the Publish tab offers the Google sign-in, you need none: that connects it with one press.',
      options: ['Open Publish'],
    },
  },
  'How do I answer Apple’s review team?': {
    ways: `
      apple refused the app, what do i write them
      so what do i write them
      how do i reply to apple
      apple asks a question about my app, where do i answer
      can i explain something to the reviewer
      how do i talk to the people at apple
      i don't agree with apple's decision
      can i appeal when google says no
    `,
    reply: {
      text: 'In App Store Connect, below their message: say in one or two sentences what you have changed, or where they find it. Be kind, they are people.',
      options: ['Why was my app rejected?'],
    },
  },
  'What if Apple finds my app too simple?': {
    ways: `
      apple says my app is too simple
      apple says my app is only a website
      rejected for minimum functionality
      apple says 4.2
      apple says it's spam, there are similar apps
      4.3 spam, what does that mean
      they say my app has not enough in it
      google says the app is not useful enough
    `,
    reply: {
      text: 'Tell them what it does that your website can’t: notifications, saved products, orders at a glance. The Tessaly team helps you with the words.',
      options: ['Can I talk to a person?', 'How do I answer Apple’s review team?'],
    },
  },
  'What is a bundle identifier?': {
    ways: `
      what is a bundle id
      bundle identifier, what is that
      what does com.something mean
      can i change the bundle identifier
      who makes the bundle id
      do i have to invent the identifier myself
      what is an sku at apple
    `,
    reply: {
      text: 'It is the name by which Apple tells your app from all others. Customers never see it, and once Apple has your app it stays the same.',
      options: ['Open App details'],
    },
  },
  'What does it cost to change the app later?': {
    ways: `
      does every new version cost money
      do i pay again when i change something in the store
      is a new build free
      are updates for free forever
      if i change my logo later, what does that cost
    `,
    reply: {
      text: 'Nothing at Apple and Google, however often you send something. A build counts towards your Expo plan, an update does not.',
      options: ['How many builds do I have left?'],
    },
  },
  'Do I need pictures for tablets too?': {
    ways: `
      do i need ipad screenshots too
      do i need ipad ones too
      apple asks for ipad screenshots
      apple wants screenshots for a 13 inch ipad
      are the iphone pictures enough
      do i need pictures for android tablets
    `,
    reply: {
      text: 'Only if your app fills the whole screen of an iPad: Apple then asks for iPad pictures as well. That stands on the App details tab, under “iPad”.',
      options: ['Open App details', 'Open Screenshots'],
    },
  },
  'What is a good time for an update?': {
    ways: `
      whats a good time for the update
      when should i send the update
      should i send the update at night
      will it interrupt people who are ordering
      does the update disturb people while they shop
      what if somebody is just buying when i send it
      do people lose their cart with an update
      is there a bad moment for an update
      does the app stop during the update
    `,
    reply: {
      text: 'Any time: nobody is interrupted, as each phone takes the new design when the app is opened next. Before a sale, send it the day before.',
      options: ['What will my next update change?'],
    },
  },
  'Which store should I begin with?': {
    ways: `
      should i do iphone or android first
      which one comes first, apple or google
      is android easier than iphone
      which is faster, apple or google
      do more people have iphone or android
      what would you publish first
      which store is better
    `,
    reply: {
      text: 'Google Play mostly goes quicker, and its account costs 25 US dollars once. If most of your customers have iPhones, begin with Apple: you can do both at the same time too.',
      options: ['Build the Android app', 'Build the iPhone app'],
    },
  },
  'Why does the update count so many changes?': {
    ways: `
      my button says send 4 changes but i only did 1
      it says 4 changes but i made only one
      what are the other changes
      i didn't make that many changes
      which changes are that, i only did the colours
      can i throw those changes away
      why are there more changes than i made
    `,
    reply: {
      text: 'Some wishes change several things at once, such as a look with its colours and cards. The Push OTA tab lists them all, and “Revert” puts single ones back.',
      options: ['Open Push OTA'],
    },
  },
  'What happens to orders when somebody deletes the app?': {
    ways: `
      when somebody deletes the app are their orders gone
      does a customer lose everything when she deletes the app
      she got a new phone, are her orders still there
      are the saved products gone when they remove the app
      what happens to the wishlist when the app is deleted
      he installed the app again, is his account still there
    `,
    reply: {
      text: 'They stay: orders belong to your shop, and the customer finds them again after signing in.',
    },
  },
  'What should I never press?': {
    ways: `
      what must i never press
      which buttons are dangerous
      can i press something wrong
      is there a button that deletes everything
      what should i not touch
      what are the dangerous things here
      i am afraid to press the wrong thing
    `,
    reply: {
      text: 'Nothing here breaks your shop. Whatever reaches customers or costs a build asks you first, so read those questions before you say yes.',
      options: ['What must I know first?'],
    },
  },
  'Do I have to test it first?': {
    ways: `
      do i have to do the test
      must i test it before publishing
      do i have to do that, the testing
      can i skip the testing
      is testing necessary
      can i publish without testing
      do i need testers at all
      why should i test it
    `,
    reply: {
      text: 'You can send a build to the stores without testers. A look on your own phone first saves you a refusal, and Google asks new personal accounts for a test with twelve people.',
      options: ['Open Testing', 'What is the test with twelve people?'],
    },
  },
  'What is the renewal at Apple?': {
    ways: `
      i got a letter from apple that i must renew
      apple says my membership expires
      what if i don't renew at apple
      my developer account runs out
      apple wants money again
      do i have to renew the apple account
      the apple account has expired, what now
      apple wrote that my app will be removed if i don't pay
    `,
    reply: {
      text: 'Apple’s developer account runs for a year: renew it on Apple’s website, for 99 US dollars. Without it your app leaves the App Store until you do, and whoever has it keeps it.',
      options: ['What do Apple and Google charge?'],
    },
  },
  'What do I need from a tester?': {
    ways: `
      my mum wants to try the app, what do i need from her
      what do i need from my testers
      which address do i need from her
      she has no apple id, can she test
      does my tester need an apple id
      what does he have to give me so that he can test
      is her phone number enough for testing
    `,
    reply: {
      text: 'For an iPhone or iPad the e-mail address of their Apple account: type it on the Testing tab. On Android just send them the link to join that stands there.',
      options: ['Open Testing'],
    },
  },
  'What if I have no builds left?': {
    ways: `
      why does it say 14 builds left
      what happens when there are no builds left
      what happens at zero
      i have no builds left this month
      the builds are used up
      how do i get more builds
    `,
    reply: {
      text: 'Then wait until the month is over, or take a larger plan at Expo. Updates of your design go on, as they need no build.',
      options: ['How many builds do I have left?'],
    },
  },
  'What if there is a mistake in my app?': {
    ways: `
      i'm scared to press publish
      what happens if there's a mistake in it
      what if i publish it with a mistake
      i am afraid to publish
      what if i see an error after it's out
      can i correct things when it is in the store
      what if a price is wrong when it's live
      is it bad when i forgot something
    `,
    reply: {
      text: 'Nearly everything can be put right afterwards: a new design reaches the phones as an update, within minutes. Only the name, the icon and the launch screen need a new build.',
      options: ['Check my design for problems', 'How do I publish my app?'],
    },
  },
  'Did my update work?': {
    ways: `
      i pressed send update twice is that bad
      how do i know it worked
      i sent the update, did everybody get it
      how do i know that the update is through
      is my update on the phones
      did it work, the update
    `,
    reply: {
      text: 'The Push OTA tab lists it under “Sent updates”: once it says “Published”, each phone takes it when the app is opened next. Pressing twice does no harm.',
      options: ['Open Push OTA'],
    },
  },
  'When should I send it before a big day?': {
    ways: `
      is black friday a good day to start the app
      how early should i send it to apple
      when do i have to send it so that it's there for christmas
      i want to start the app on the 1st
      we open on the 5th, when must i publish
      which day is good for the launch
      how much time do i need before the opening
    `,
    reply: {
      text: 'A week or two ahead, as Apple and Google look at it for some hours to days. You can choose there that it appears on your day.',
      options: ['Can I choose the day when it appears?'],
    },
  },
  'Where do I find the Apple key file?': {
    ways: `
      where do i find that file
      where is the p8 file
      i downloaded the apple key but its gone
      i lost the apple key
      apple lets me download the key only once
      the key file is gone, what now
      which file is the apple key
    `,
    reply: {
      text: 'In your downloads: its name begins with “AuthKey_” and ends in “.p8”. Apple gives it only once, so if it is gone, make a new key in App Store Connect under Users and Access, Integrations.',
      options: ['Help me add my App Store Connect key.'],
    },
  },
}
