import type { Ways } from './ways'

const IDEAS = ['Make my app look premium', 'Glass tab bar', 'Colour my app after my banner']

/** How Tessaly works, undo and backups, complaints, and what is said in any conversation. */
export const helpWays: Ways = {
  'Undo it': `
    undo
    go back one
    take it back
    put it back
    put it back how it was
    nah go back
    no not like that
    that's worse
    that is not what i wanted
    it was better before
    i liked the old one more
    oh no
    no no no
    that was a mistake
    oops
    change it back
    back to how it was
    reverse that
    i don't like it
    i hate it
    it's horrible now
    you made it worse
    wrong
    cancel that
    forget it, i want the old one
    revert
    hmm no, back
    now it looks terrible
    what have you done
    that ruined it
    you changed something i didn't ask for
    you changed the buttons too, i only said the banner
    i didn't ask for that
    not good, the last one was nicer
    ctrl z
  `,
  'How do I get an older design back?': {
    ways: `
      everything is gone
      everything is gone, i only pressed on the arrow
      you moved everything, i had it exactly how i wanted
      i want the design from yesterday
      like last week
      where are my old designs
      i broke it
      i think i deleted something
      my banner from before is lost
      can i get the design of last christmas back
      go back to the very beginning
      start over
      reset everything
      delete everything and start again
      undo everything
      take back the last five changes
      i messed it up
      restore the old version
      i pressed something wrong
      all my work is gone
      how it was this morning
      the original design please
      back to the standard look
      can i start from scratch
    `,
    reply: {
      text: 'Nothing is lost: “Undo it” takes back one step, and the Backup tab shows every earlier design on a phone and brings it back.',
      options: ['Undo it', 'Open Backup'],
    },
  },
  'Is my work saved?': {
    ways: `
      do i have to save
      where is the save button
      is everything saved when i close the program
      what happens when i close this
      did you save it
      i don't want to lose this
      does it save by itself
      can i close the computer now
      how do i save my changes
      i have to go, is it safe
      will it still be there tomorrow
    `,
    reply: {
      text: 'Yes, each change is saved at once, with a backup of the design before it. You can close Tessaly-AI whenever you like.',
      options: ['Save a backup now', 'Open Backup'],
    },
  },
  'Do my customers see my changes at once?': {
    ways: `
      who can see this
      is this live already
      do the customers see it when i change something
      do i have to press something first
      can people see me playing around
      can i try things without anybody seeing it
      i am afraid to break something
      what if i do something wrong
      when do people get the new design
      is the change in the app now
      do customers need to update the app when we change the banner
      i changed it but my phone still shows the old one
      on my own phone nothing has changed
      my app at home looks different from this one
      does everybody see the new colours now
      don't send it to anybody yet
      i only want to try something
      can i test this without customers noticing
      are my changes online
      is it visible for everybody
      the live app still has the old banner
      how do my changes get to the customers
      how do i make it live
    `,
    reply: {
      text: 'No, only you see them, here on this phone. Your customers get them when you send an update, and I ask you before that.',
      options: ['What will my next update change?', 'How do I publish my app?'],
    },
  },
  'What can you do?': `
    help
    what are you for
    what can i ask you
    what can you actually do
    what else can you do
    how does this work
    how do i use this
    what do i do here
    i am new here
    explain it to me
    what is this
    show me what you can do
    can you help me
    i don't know how this works
    what should i say
    give me examples
    what do you understand
    what are the commands
    you a bot
    are you a person
    are you real
    is this a real person or a computer
    who am i talking to
    are you chatgpt
    what's your name
    is there a human i can talk to
  `,
  'Can I talk to a person?': {
    ways: `
      i want to talk to a human
      give me a real person
      can somebody call me
      phone number of support
      i need support
      contact the tessaly team
      who can help me
      is there a hotline
      i want to speak to your boss
      i want to complain
      write to your developers
      can a human look at this
    `,
    reply: {
      text: 'The Tessaly team helps: I can write to them for you, and the card “Need help?” at the end of the Build tab does too.',
      options: ['Report a problem to the Tessaly team', 'Open Build'],
    },
  },
  'Why don’t you understand me?': {
    ways: `
      you don't understand me
      you are useless
      you are stupid
      that's not what i said
      i said something else
      no i meant the other thing
      are you listening
      this is stupid
      read what i write
      you are not helping
      what a waste of time
      i already told you
      for the third time
      how hard can it be
      this thing is rubbish
      no, you got it wrong
      you never do what i say
      i give up
      are you deaf
      nothing works here
      that makes no sense
      what are you talking about
      why are you asking me that
      i don't understand what you mean
    `,
    reply: {
      text: 'I am sorry. I am only the demo’s assistant and know a few hundred wishes by heart; the real one understands plain speech. Name one thing and what should happen to it, such as “Make the buttons bigger”.',
      options: ['What can you do?', 'Undo it'],
    },
  },
  'Did you change something?': {
    ways: `
      i don't see any difference
      nothing happened
      nothing changed
      it looks the same
      did you do it
      you call that bigger
      where did you change it
      what did you do
      what has changed
      i can't see what is different
      is it done
      still the same
      it is still there
      still gone
      it didn't work
      are you sure
      i see nothing
      are you finished
      what was that
    `,
    reply: {
      text: 'The green line under a reply names what I changed, and the phone shows it. Where there is no green line, nothing was changed. The clock above the phone lists every step.',
      options: ['Undo it', 'How is my app designed right now?'],
    },
  },
  'Thanks!': `
    thank you so much
    thanks dear
    lovely
    perfect
    great
    good job
    nice
    very nice
    i love it
    love it
    that's beautiful
    yes that is good
    much better
    better
    that's it
    exactly
    wow
    super
    brilliant
    my wife also liked it
    my daughter loves it
    you are the best
    well done
    you just saved me a lot of money
    cheers mate
    good
    looks good
    that's nice
    ok great
    cool
    amazing
    spot on
    i'm so happy with it
    you're a genius
    ta
    yay
    this is fun
    haha
    lol
    ok
    fine
    alright
    sweet
  `,
  Bye: `
    i'm off to bed
    we'll do the rest tomorrow
    that's all for today
    see you tomorrow
    good night
    i have to go
    brb
    back in a minute
    i have customers, later
    bye bye
    that's it for now
    i'll be back later
    enough for today
    wait a moment
    hang on
    one moment
    one sec
    i need to think about it
    i'll ask my husband first
    stop
    never mind
    forget it
    let it be
    leave it like that
    keep it as it is
    don't change anything
    leave it
    no changes please
    nothing
    no thanks
    not now
  `,
  Hello: `
    hi there
    hey
    good morning
    good evening
    hello my friend
    anybody there
    are you there
    yo
    namaste
    morning
    test
    testing
    hello?
  `,
  'I am glad to hear that': {
    ways: `
      sorry
      sorry my mistake
      silly me
      i'm so stupid with computers
      i found it
      ah there it is
      ah i see
      oh now i get it
      i am old and not good with this
      it's my first time
      my son normally does this
      sorry i typed that wrong
      ah ok i understand
      got it
      never mind i found it
      it works now
      i had my glasses off
      i didn't see that
    `,
    reply: { text: 'No harm done. What shall we do next?', options: IDEAS },
  },
  'How are you?': `
    how are you today
    how is life
    are you well
    did you sleep well
    how's the weather where you are
    what are you doing
    do you like your job
    are you tired
    are you bored
  `,
  'Why is it so slow?': {
    ways: `
      the app is slow
      it takes forever to load
      the pictures take forever on 4g
      the app lags when i scroll
      it takes long to open
      why does it load so long
      make the app faster
      it hangs all the time
      loading and loading
      people leave because it is so slow
      speed it up
      it stutters
      slow like a snail
    `,
    reply: {
      text: 'A page with many sections and videos takes longer. I can look your design over for what holds it up.',
      options: ['Check my design for problems', 'How is my app designed right now?'],
    },
  },
  'The phone shows nothing': {
    ways: `
      the screen is white
      the whole thing went white
      the phone is black
      the preview is empty
      i see no app
      the picture is frozen
      it is stuck
      the phone does not move
      it keeps loading
      nothing comes up on the phone
      the preview does not work
      it says error on the phone
      where is my app, there is only a grey box
    `,
    reply: {
      text: '“Reload preview”, the round arrow above the phone, shows your app anew. Should it stay like that, I write to the Tessaly team.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  'Report a problem to the Tessaly team': `
    there is a bug
    something is broken
    the checkout doesn't work
    customers can't pay
    the app crashes
    it keeps crashing
    a customer says she can't order
    the app closes by itself
    the button does nothing
    it doesn't let me log in
    error message
    something went wrong
    the cart is empty when they come back
    people can't check out
    the app freezes
    there is an error in the app
    report a bug
  `,
  'Can my colleague work on this too?': {
    ways: `
      can two people from my team work on this at the same time
      do we overwrite each other
      how do i give my daughter access
      my husband should be able to change things
      invite my employee
      can my son help me from his computer
      add a user
      share this with my partner
      my nephew wants to log in too
      our designer should have a look
      give somebody else the login
      several people in one account
      remove an old employee
    `,
    reply: {
      text: 'Yes: invite them on the Store settings tab. They need a Tessaly account of their own, and each change is saved one after the other.',
      options: ['Open Store settings'],
    },
  },
  'How do I sign out?': {
    ways: `
      log out
      sign me out
      how do i log off
      i want to use another account
      switch user
      wrong account
    `,
    reply: { text: 'Press your name at the bottom left, and then “Sign out”.' },
  },
  'How do I change the name of my app?': {
    ways: `
      the app should have another name
      rename the app
      wrong name under the icon
      our shop is called something else now
      we changed our name
      what is my app called
      the name is too long under the icon
      call the app bella
      where do i change the name
    `,
    reply: {
      text: 'The name under the app’s icon stands on the App details tab. At the top of the app I can show the name of your shop.',
      options: ['Open App details', 'Show the name of my shop in the header'],
    },
  },
  'Where do I find things here?': {
    ways: `
      where is the menu
      i can't find the settings
      where do i click
      what is the designer
      where is the button to publish
      what are all these tabs for
      how do i get back to the chat
      where is undo
      i am lost
      i have no idea what i'm doing
      which button do i press
      this is all too much for me
      where do i start
      it is so complicated
    `,
    reply: {
      text: 'The list on the left has a tab for each thing: Build makes the app, Testing tries it, Publish sends it to the stores. Here in the chat you just say what should be different, and nothing can go wrong: each step can be taken back.',
      options: ['What can you do?', 'How do I publish my app?'],
    },
  },
  'Can I see it on other phones?': {
    ways: `
      how does it look on an iphone
      now show me how it looks on android
      show me on a bigger phone
      does it work on a tablet
      what about ipads
      does it fit on old phones
      my mother has a small phone
      show it on a samsung
      turn the phone sideways
      is it ok on all phones
      landscape
      do you have the new iphone there
    `,
    reply: {
      text: 'The app fits itself to each screen. Above the phone beside this chat you can choose other devices to look at.',
      options: ['Check every page of my app', 'Can I see it on my phone?'],
    },
  },
  'Can you do it by itself at a certain time?': {
    ways: `
      change it back on monday
      dark in the evening and light during the day
      show the banner only on weekends
      turn it off after christmas
      do that tomorrow
      every friday a new banner
      next week please
      at night the app should be dark
      remind me on monday
      start the sale at midnight
      only until sunday
      switch it on at six
      the announcement should go away by itself
      from the first of december
      after that back to normal
    `,
    reply: {
      text: 'I can’t plan a change for later: your design is as it is until you change it. A countdown ends by itself, and a push can wait for a time that you choose.',
      options: ['Add a countdown', 'Open Push Notification'],
    },
  },
  'Make it look like another app': {
    ways: `
      make it look like the nike app
      like the app of my competitor
      i saw a beautiful app, do it like that
      copy the design of ikea
      same as the zara app
      like starbucks
      can you make it like amazon
      i want the same app as my neighbour
      do what the big shops do
      like the uber app
    `,
    reply: {
      text: 'I copy no other app, but I can go the same way with yours. What do you like about it?',
      options: ['Make my app look premium', 'Make it look more modern', 'Minimal product cards'],
    },
  },
}
