/*
 * Holds a table of what a shop owner may type about this program, about undoing and backups, or
 * just in passing, grouped by the wish or question it amounts to. Each key is that wish in plain
 * words, and its value lists other ways to say it, one per line, some with slots such as {part} or
 * {text}. An entry that is a bare string gives phrasings alone; one with a `reply` also carries
 * its answer: a text, often `options` to go on with, and sometimes a `yes`. Many options repeat a
 * key of this table word for word, such as “Undo it”, so renaming a key means looking through the
 * options too. Most replies are fixed, but a few depend on the words typed: `byWords` takes a
 * pattern with its own reply and then the reply for other messages, and one entry asks
 * `tabNamedIn` first.
 */
import { tabNamedIn } from '../wishes/window-tabs'
import { byWords, type Ways } from './ways'

const IDEAS = ['Make my app look premium', 'Glass tab bar', 'Colour my app after my banner']

/** How Tessaly works, undo and backups, complaints, and what is said in any conversation. */
export const helpWays: Ways = {
  'Undo it': `
    i prefer how it was
    i liked how it was
    go back one
    put it back
    put the buttons back to how they were
    i want the old header back
    i'm not happy with this
    i am not satisfied with it
    on second thought, put them back where they were
    put it back where it was
    that is not what i wanted
    it was better before
    oh no
    that was a mistake
    oops
    back to how it was
    reverse that
    i don't like it
    i hate it
    you made it worse
    wrong
    cancel that
    forget it, i want the old one
    revert
    now it looks terrible
    what have you done
    that ruined it
    you changed the buttons too, i only said the banner
    not good, the last one was nicer
    ctrl z
    can you make it like five minutes ago
    nope, not my taste
    eww
    yikes, other way
    mmm no, rather how we had it
    it looked fine until you touched it
    please forget what i just said and give me the former one
    that's not right, return it
    sorry, changed my mind, leave it as it used to be
    i regret this
    ugh, this is awful, take it away again
    don't keep this
    the earlier version was prettier
    what happened to my nice page, give it back
    you went too far
    nah mate, the previous one
    i preferred it the way it was
    no thank you, restore it
    hmm, my husband says the old colours were friendlier, can we have them back
    you know what, i was wrong, it was nicer with the other one
    oh dear, now my whole page looks like a circus, take that off again
    sorry love but no, i don't want that
    it looks worse on the phone than i imagined, go back please
    i only wanted to try, you can remove that now
    this is not an improvement if you ask me
    cancel what you just did
    scratch that
    take that last thing away again
    not good, return to what it was a minute ago
    no no, this is not good, how it was before please
    good lord, no. as you were.
    no. back.
    oh no, it lost its quiet, please take it back
    l
    ah non, it was better with the old colour
    that's worse. put it back.
    i am sorry, i preferred the previous version.
    i made a mistake
    stop, that's wrong
    no i liked it before
    that was better
    take that back
    what you did is wrong
    you changed the wrong thing
    nah go back
    i don't like it, go back
    take it back
    please reverse that
    i liked the old one
    that's horrible
    no!
    not like that
    that's not it
    i don't like that
    that's ugly
    remove that again
    back please
    one step back
    ugh no
    wait, undo the last two things
    undo the last thing
    hmm no
    nope
    no that's bad
    i hate that
    yuck
    oops i clicked something
    and one more step back
    that one was better
    the last one was better
    no, the other way
    make it like it was
    back to before
    no, back to before
    go back to what it was
    back to the old colour
    the old colour was better
    put the old one back
    change it back to the old one
    take it off again
    take that off again
    remove it again
    go back to how it was
    you took too much
    you took too much away
    that was too much
    now it is too much
    not like this
    i did not ask for this
    nobody asked for that
    i didn't say that
    that is the contrary of what i wanted
    you understood me wrong
    you misunderstood
    you got me wrong
    wrong one
    the wrong thing
    give me my old design back
    make everything as it was
    make everything like before
    i want it like it was this morning
    what have you done to my app
    why did you do that, put it back
    you destroyed everything
    now everything is broken because of you
    i preferred it without
    it was good how it was
    take your change away
    please go one step back
    one back
    you made something with the header and i don't like it anymore
    yesterday you changed something and now i don't like it
    i don't like it anymore
    i don't like what you did
    you put a countdown but i said nothing about a countdown
    i said nothing about that
    i didn't want that
    i never wanted that
    change the {part} back
    turn the {part} back
    not good
    not good at all
    that's not good
  `,
  'How do I get an older design back?': {
    ways: `
      how do i restore a backup
      how do i get a backup back
      can i undo what i did yesterday
      bring a backup back
      restore a backup
      i want to start again
      start again
      remove everything
      delete everything
      default colors
      back to the default colours
      i want the original colors back
      go back to the original colours
      reset the design
      reset the colours to the old ones
      reset the colors
      undo all the colours i made
      i want the original colours back
      reset the colours
      back to the colours it had at first
      undo everything you did today
      put back the default home page
      reset the home page
      i want the home page as it was at the beginning
      what does undo do
      where's the undo button
      can you show me what it looked like before
      i changed something yesterday and now i don't like it any more
      what happens when i press undo
      how far back does undo go
      everything is gone
      you moved everything, i had it exactly how i wanted
      i want the design from yesterday
      like last week
      i broke it
      i think i deleted something
      my banner from before is lost
      can i get the design of last christmas back
      go back to the very beginning
      start over
      reset everything
      take back the last five changes
      i messed it up
      restore the old version
      the original design please
      back to the standard look
      can we return to what we had in summer
      somebody in my team spoiled the whole design
      my kid played with the laptop and now the app looks crazy
      i clicked around and now half of the page has disappeared
      is there some kind of time machine
      how far back can i go
      i need the layout we had before the holidays
      i want to see how it looked in march
      the whole home page vanished
      i deleted a section by accident, can it be rescued
      put everything to factory settings
      clean slate please
      wipe it and let's begin fresh
      a whole day of work lost
      all my sections have disappeared since this morning
      i let my daughter play with the app and now nothing is where it was
      monday's version was the best one, where is it
      we had a lovely autumn look last year, is that still somewhere?
      the whole section with the reviews is gone and i didn't do that
      after your last change half of my home page is missing
      somebody threw out my banner and i want it returned
      can i see what it looked like before we started all this
      i would like to compare it with the one from january
      it was fine on tuesday and now everything is a mess
      the version from this afternoon please
      i pressed delete on the wrong thing
      my grandbaby got hold of the laptop and the front page is all messed up
      can i roll back to the snapshot from tuesday
      i fell asleep on the keyboard and now the page looks funny
      go back to yesterday's design
      the design from last week was better
      put everything back to normal
      show me before and after
      can i see how it was before
      i pressed something and now it's all gone
      what if i don't like it
      what if i break something
      can i break something
      go back to the beginning
      i like the old version more
      bring back the version from this morning
      i want yesterday's version
      can you compare the two
      show me the old design
      can i see older versions
      my colleague changed something, can i get the old one back
      someone changed the design
      oops i clicked something, is it broken
      did i break it
      i think i broke something
      what if i make a mistake
      can i undo everything when i make a mistake
      where is my stuff from yesterday
      where's what i made last week
      can they break things
      what if my staff breaks something
      can i break anything here
      my wife deleted something
      somebody deleted my banner yesterday
      i deleted something by mistake last week
      how do i get it back
      something is gone that was there yesterday
      start from scratch
      let's start over
      undo the thing before the last thing
      not the last change, the one before
      i pressed something and now everything is gone
      i pressed something and now the words are gone
      i did something wrong and now it is gone
      my child pressed something
      my cat walked over it and now it is different
      make everything like it was when i first opened this
      i want it like it was at the very beginning
      back to the start
      back to the very first design
      start again from the beginning
      i did a mistake
    `,
    reply: {
      text: 'Nothing is lost: “Undo it” takes back one step, and the Backup tab shows every earlier design on a phone and brings it back.',
      options: ['Undo it', 'Open Backup'],
    },
  },
  'Is my work saved?': {
    ways: `
      can i close this window
      i closed the chat, is everything lost
      is everything lost when i close the chat
      did i lose everything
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
      must i press something so that it stays
      do i lose anything if the power goes out
      my battery is almost empty, will it be kept
      i'm shutting the laptop down, that ok
      no save button anywhere, how come
      is this stored somewhere
      my computer crashed, did i lose what i did
      will you remember this design when i open it again
      if i restart, do i have to begin again
      can i go on with it on sunday
      does it keep everything automatically
      i closed the window without saving, oh dear
      where does all this get stored
      if my laptop gets stolen, is the design gone
      the internet went off while you worked, is my stuff still there
      do i need to write down what we did
      is it ok to just turn it off
      are my changes kept
      before i shut down the computer, do i need to press anything?
      i have to pick up the kids now, will my app still look like this tonight?
      what if the electricity goes out in the middle of it
      i didn't see a button with save on it anywhere
      last time i lost a whole letter in word, will that happen here
      is it stored on this computer or somewhere else
      can i just shut the lid
      do you keep it when i log off
      when i come back on monday is everything still here
      i gotta go feed the rabbits, is it okay if i just shut this?
      he's crying, do i lose this if i go?
      if i turn this machine off is it all gone?
      must i leave the computer on
      will it be gone when i close this
      ok i'm done, save it
      save it
      save please
      is my stuff backed up
      can i close the window now
      can i close this now
      how do i know that you have saved it
      did you save that
      is that saved now
      save
      now save
      ok perfect, now save
      save everything
      please save the changes
      don't forget to save
      is it saved now
      i am afraid to lose everything
      is my logo safe
      is it safe
      can it get lost
      i'm scared that it gets lost
      will my design be there tomorrow
      is it still there when i come back
    `,
    reply: {
      text: 'Each change is saved at once, with a backup of the design before it. You can close Tessaly-AI whenever you like.',
      options: ['Save a backup now', 'Open Backup'],
    },
  },
  'What do my customers see now?': {
    ways: `
      what does it look like for my customers now
      what does it look like for my customers
      how does it look on my customers' phones
      do they still see the old one
      what do people see who have the app
      where do i see what my customers see
      how do i see the app like my customers
      show me what shoppers get to see
      can i see what my customers see
      how does the app look for my customers right now
      show me the version that my customers have
      what is live at the moment
      what do customers see at the moment
      what do people see when they open the app
      how does my app look for others
    `,
    reply: {
      text: 'They see the design that was last sent. The Push OTA tab lists what has changed since then; the phone here shows the newest.',
      options: ['Open Push OTA', 'Is my app live yet?'],
    },
  },
  'Is my app live yet?': `
    how long till they can get it
    when can people get it
    it's been a week and nothing from apple
    i can't find my app in google play
    why is my app not in the store
    which version do people have
    what version is in the store now
    which version do my customers have right now
    is this live already
    is this live
    is this live now
    is this online
    is it already visible
    is this already in the app store
    has it gone live
    can my customers see it already
    is it already in the store
    can people download it now
    my app is live since monday
    can i find it in the store now
  `,
  'Undo everything': `
    undo all
    undo all of it
    take everything back
    take back all you did
    start from the beginning again
    put everything back how it was at the start
    i want it all like it was when we started
    delete all my changes
  `,
  'Do my customers see my changes at once?': {
    ways: `
      how do i send it to my customers
      how do my customers get this
      how does it get to my customers
      when do people get the new look
      can anybody see it already
      is this what my customers will see
      is that how my customers see it
      does it show in the app
      does it show in the app now
      is it in the app now
      do people see it now
      can they see it already
      is that in the app already
      do i have to press something first
      can people see me playing around
      can i try things without anybody seeing it
      i am afraid to break something
      what if i do something wrong
      is the change in the app now
      i changed it but my phone still shows the old one
      on my own phone nothing has changed
      my app at home looks different from this one
      don't send it to anybody yet
      are my changes online
      the live app still has the old banner
      how do my changes get to the customers
      how do i make it live
      please tell me nobody saw that
      is the shop open while we are decorating
      is this only a draft
      a customer says the app still looks like last month
      so now everyone has the blue buttons?
      do they get this automatically
      can i mess around safely
      is it dangerous to press things here
      how long until customers notice the difference
      the countdown is here but not in my real app
      i'm scared the customers see half finished things
      does it go straight to the shoppers
      only i can see this, right
      am i working on the real thing here
      keep it secret until saturday
      the lady next door has our app and she doesn't see the new banner
      i am only playing around, please don't show this to anyone
      my customers still have the christmas look and it's february
      why does my own phone at home show the old colours?
      is everybody watching while i move things around?
      i changed the opening hours an hour ago and people still come on sunday
      when does mrs novak get the new design on her phone
      do i have to send it or does it go by itself
      so are these changes only on this computer
      wait, can people see this while we are working on it
      does it appear immediately for all of them
      how do i get the new look to the people who already have the app
      the clients see already what i do here?
      is this now already to see for everybody?
      i changed things but my customers don't see it
      who can see this
      can people see what i do here
      do my customers notice when i try things
      when do my customers see that
      is this visible for everybody now
      i don't want people to see that yet
      how long till customers see the new colours
      when will people see the new design
      can others see this now
      does everybody see what i'm doing
      is the design live already
      is my new design already live for customers
      how do my customers get this now
      when do people see this
      and now, does everybody have this
      so how does this get to my customers
      is this on their phones now
      are you going to post this to my customers right now
      are you sending this to my customers
      does this go out to everybody now
      will people see it while i'm still trying things
      why can't i see my changes in the app store
      my changes are not in the app store
      the app store still has the old design
      i changed it yesterday and the app is still the same
      i changed everything but my phone shows the old app
      why does my real app look different from this one
      the banner is new here but old on my phone
      i did it all here and nothing happens in the real app
      when do the changes go live
      how do i make my changes live
      how do i publish my changes
      my customers don't see the new colours
      is it live when i change it here
      i saved it, why don't people see it
      i changed it yesterday
      is it bigger for everyone or just me
      is it for everyone or only for me
      do others see it too
      does everybody see that now
      did this change for all my customers
      can my customers already see this
      is that only on my phone
    `,
    reply: {
      text: 'Only you see what you change here, on this phone. Your customers get it when you send an update, and I ask you before that.',
      yes: 'What will my next update change?',
      options: ['How do I publish my app?'],
    },
  },
  'No, leave it': `
    let it be
    keep it as it is
    no changes please
    nothing
    no thanks
    skip it
    drop it
    nah, all good
    no, that's ok
    no need
    don't change that, i like it
    it's fine as it is, don't touch it
    i'd rather not
    not yet
    let's leave it there for now
    no, forget about it
    ok that's fine now
    no wait
    wait no
    oh wait
    leave it
    not now
    stop
    wait
    one moment
    later
    never mind
    forget it
    maybe later
    leave it like that
    thats fine, keep it
    ok keep it like that
    then leave them
    leave them as they are
    keep them
    sorry it's fine
    all good like this
    that's enough
    ok that's enough for now
    my husband says no
    she says no
    don't do anything
    hide nothing
    hold on
    let me think
    hmm not sure
    i have to think about it
    it's fine as it is
    don't change anything
    nothing, thanks
    great, leave it like this
    perfect, leave it
    that's fine, leave it
    forget about it
    ok leave it
    no leave it
    ok never mind then
    no, it can stay
    cancel everything
    stop everything
    nah
    naah
    nah it's fine
    no no
    no thank you
    none of them
    none of these
    neither
    not that
    i don't want any of these
    nothing of that
    forget what i said
    forget everything i said
    i was only thinking out loud
    i was only joking
    just kidding
    that was a joke
    don't do it
    do nothing
    i will do it later
    let's do that another time
    i must ask my wife first
    i have to ask my partner
    let me sleep on it
    i will think about it
    i'll keep it
    keep it then
    ok then not
    then not
    rather not
    better not
    do that later
    let's do that later
    another time
    no more changes
    no more changes from now on
    don't touch it any more
    leave everything as it is now
    it is finished now
  `,
  'What can you do?': `
    are you a robot
    what else can i do
    what else can i do today
    can you help me with the home page
    i need some help with my app
    help me with the design please
    can i really change everything
    what can be changed
    can you show me around a bit
    give me a little tour of what is possible
    hello is this a real person
    what are you for
    what can i ask you
    how do i use this
    i am new here
    explain it to me
    can you help me
    i don't know how this works
    what should i say
    give me examples
    what do you understand
    who am i talking to
    what's your name
    i opened this and now what
    what sort of things may i ask
    tell me about yourself
    how can you be of use to me
    can you do anything else than colours
    never used something like this, where is the manual
    what's possible here
    list everything you know
    is somebody typing this
    do i talk to a robot now
    introduce yourself
    my nephew installed this, what does it do
    could you give me a tour
    any examples of what to type
    what are my possibilities
    is there anything you can't do
    i run a small pottery and know nothing about apps, how can you help me?
    so my son put this on my laptop, what is it and what do i do
    tell me a few things i could ask
    can you do everything or only some things
    ok and what else
    do you only do colours or also texts
    give me a list of what is possible with you
    before we start, what kind of help do you give
    is it a robot that answers here or a person
    what commands do you know
    what else have you got up your sleeve
    hi, i just installed this
    show me examples
    can you help me with my app
    how does this work
    what can i say to you
    can you help me with my shop app
    heyy can you help me
    i need help with my app
    help
    what is possible
    what can i change
    give me an example
    what are you good at
    what can you do for my shop
    how can you help me
    what do you know
    tell me what you can do
    which things can i ask you
    how
    i'm stuck
    are you there
    hello, anybody there
    i just installed this, what can you do for me
    what are you good for
    who are you exactly
    what are you
    what is this here
    what do i do here
    what can i ask
    i need help
    help me please
    i need your help with my app
    i don't understand how this works
    how does this function
    it is my first time here
    i just installed this
    explain me how it works
    what is possible here
    what all can you do
    what is your job
    i have a question
    can i ask something
    i want to ask something
    one question
    question
    i got this from my sister and now i have to do it myself, help
    i have to do it myself now, help
    help me with this
    i don't know anything, help me
    i have no clue
    no clue what i'm doing
    i'm lost here
    i am confused
    i'm confused
    im confused
  `,
  'Who changed this?': {
    ways: `
      who did that
      what did my son change last week
      i didn't make these changes, who did
      who did that, it wasn't me
      who changed the colours
      what did my colleague do yesterday
      somebody was in here, what did they change
      where do i see who did what
      who has made this
      who made this
    `,
    reply: {
      text: 'The clock above the phone lists every change with its day, and who made it.',
      options: ['What did you change?', 'Open Backup'],
    },
  },
  'What is the difference between hiding and removing?': {
    ways: `
      what happens if i hide the prices
      what happens when i hide something
      can i hide a section without deleting it
      what's the difference between hide and delete
      if i remove a section, is it gone for good
      shall i hide it or delete it
      does hiding delete it
      can i bring back what i have hidden
      is a hidden section lost
      can i get them back later
      can i get it back later
      can i bring it back later
      can i show it again later
      is it gone forever
      is it lost now
    `,
    reply: {
      text: 'What is hidden keeps its words and pictures, and comes back whenever you like. What is removed comes back only with “Undo it” or from the Backup tab.',
    },
  },
  'Can I suggest something?': {
    ways: `
      can i suggest a feature
      i have an idea for you
      you should add a calendar
      i miss a function
      can you tell your developers that i want something
      a wish for the next version
      can i rate you
      where can i give you feedback
      how do i rate tessaly
    `,
    reply: {
      text: 'Gladly. Write “Tell the Tessaly team that”, and your idea. I show you the letter before it goes out.',
    },
  },
  'Can I talk to a person?': {
    ways: `
      how do i contact you
      how can i contact you
      how do i write to you
      can someone help me set this up
      can somebody set this up for me
      i need somebody who does this with me
      not by chat, a human
      i'd like some help from a human
      can someone do this together with me
      i want to talk to a human
      give me a real person
      i need support
      contact the tessaly team
      who can help me
      i want to speak to your boss
      i want to complain
      write to your developers
      can a human look at this
      i'd rather speak with someone
      how do i reach your company
      please put me through to a colleague
      no robots please, a real one
      where do i write to if i have a problem
      is there customer service
      can somebody come by and do it for me
      i need help from a technician
      how do i get in contact with you people
      can a designer of yours do it for me
      can i hire somebody to do this
      i have a complaint about this program
      i'd feel better if somebody explained this to me on the phone
      this is too complicated to type, who can i call
      can i come by your office
      somebody of flesh and blood please
      where's the chat with a real employee
      who is responsible for this at your place
      send me somebody who knows about this
      is there somebody with a pulse i might speak to
      give me a technician.
      may i speak with a member of your staff?
      can somebody do it for me
      i need a real person
      support please
      i want to speak to somebody
      i'd rather talk to someone
      who can help me if i am stuck
      who do i ask when i do not know further
      i don't like talking to a robot
      ok then email me
      can somebody email me
      can i speak to someone
      is there support
      how do i reach you
      i need help from a real person
      where is the customer service
      what if i get stuck
      i am stuck
      im stuck
    `,
    reply: {
      text: 'The Tessaly team helps: I can write to them for you, and the card “Need help?” at the end of the Build tab does too.',
      options: ['Report a problem to the Tessaly team', 'Open Build'],
    },
  },
  'How soon does the Tessaly team answer?': {
    ways: `
      nobody answered my email
      i wrote to you and got no answer
      i'm still waiting for an answer from support
      you never answered me
      i sent a message to the team yesterday and heard nothing
      how long do i have to wait for help
      is there an answer to my question yet
      do you work on weekends
      how long does the answer of the tessaly team take
      how long does it take until your support answers
      how long until somebody answers me
      when do they answer
      when will they answer
      when does support answer
      how fast is your support
      nobody answered my mail to support
    `,
    reply: {
      text: 'Within 24 hours, by e-mail. Nothing there? Look into your spam folder, or write once more.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  'Can I redo it?': {
    ways: `
      redo
      redo it
      redo that please
      bring back what i just undid
      undo the undo
      i didn't mean to undo that
    `,
    reply: {
      text: 'Say your wish once more, and I do it again. The Backup tab also has the design from before it was taken back.',
      options: ['Open Backup'],
    },
  },
  'Why do you change things?': {
    ways: `
      you changed something i didn't ask for
      stop changing things without asking me
      you change things i didn't ask for
      ask me first before you change something
      why did you do that without asking
      don't just change things
      why did you make it dark
      why did you do that with the colours
      why is it different now, i didn't ask for that
    `,
    reply: {
      text: 'Sorry. I change only what your message asks for, as far as I understand it, and “Undo it” takes the last change back.',
      options: ['Undo it', 'What did you change?'],
    },
  },
  'Why do you always ask?': {
    ways: `
      why do you always ask
      what happens if i say yes
      what happens when i press that button
      stop asking and just do it
      don't ask me all the time
      why do i have to say yes every time
      so many questions
    `,
    reply: {
      text: 'I ask where a message may mean several things, so that nothing changes that you don’t want. Name one part and what should happen to it, and I do it at once.',
      options: ['Make the buttons bigger', 'What can you do?'],
    },
  },
  'Not there': {
    ways: `
      no not there
      somewhere else
      that's the wrong place
      wrong spot
      it should be somewhere else
      put it somewhere else
    `,
    reply: { text: 'Where shall it be then? Name what stands beside it, such as “under the banner”.' },
  },
  'Which one do I mean?': {
    ways: `
      the first one
      the second one
      the third one
      the last one
      the other one
      no, the second
      that one
      the left one
      option two
      take the first
      on top
      at the top
      on the very top
      at the very top please
      at the bottom
      on the left
      on the right
      in the middle
      there
      over there
      this one
      this
      that
      it
    `,
    reply: {
      text: 'Which one do you mean? Name the part of your app and what should happen to it, such as “make the banner smaller”.',
    },
  },
  'Why?': {
    ways: `
      why
      why not
      but why
      why is that
      how come
      and why not
    `,
    reply: {
      text: 'What I know of it stands in my last reply. Ask me in a whole sentence, such as “Why is my app not live yet?”, and I look again.',
      options: ['What can you do?'],
    },
  },
  'Why don’t you understand me?': {
    ways: `
      you are useless
      i don't understand what you mean
      what do you mean by that
      sorry, what
      that's not what i said
      no i meant the other thing
      are you listening
      this is stupid
      read what i write
      you are not helping
      what a waste of time
      i already told you
      for the third time
      how hard can it be
      no, you got it wrong
      you never do what i say
      i give up
      nothing works here
      that makes no sense
      what are you talking about
      you answer something completely different
      do you even read this
      it's like talking to a wall
      my english is not so good, is that why
      my seven year old gets it faster
      we are going in circles
      what i wrote was quite clear i think
      you only know three sentences
      you're driving me mad
      i explained that twice
      is it so difficult
      this chat is a joke
      bloody hell, pay attention
      speak normally with me
      what do i have to write so you get it
      none of those
      that has nothing to do with it
      are you a bit slow today
      no, i was talking about the bread, not about the colours
      i have no idea what you mean by that
      that doesn't answer what i asked
      i asked you something and you tell me something else
      let me try again in other words
      you keep repeating yourself
      what?
      i fear we are talking at cross purposes
      that was not the question.
      in my day you asked for a hammer and you got a hammer
      you're not very smart
      you are stupid
      you're useless
      ur answer didnt help
      that didn't help
      that was no help
      not helpful
      you didn't answer me
      that's not what i asked
      wrong answer
      the chat is not answering
      the chat doesnt work
      you are not answering
      you don't understand me
      you do not understand anything
      you are not listening
      are you stupid
      are you deaf
      i said it three times
      i asked three times
      i told you already
      read what i wrote
      read it again
      that's not an answer
      that is not what i asked you
      you didn't answer my question
      this has nothing to do with my question
      why is that so difficult
      is my english so bad
      your last answer made no sense
      your answer makes no sense
      that answer was nonsense
      what kind of answer is that
    `,
    reply: {
      text: 'I am sorry. I am only the demo’s assistant and know a few hundred wishes by heart; the real one understands plain speech. Name one thing and what should happen to it, such as “Make the buttons bigger”.',
      options: ['What can you do?', 'Undo it'],
    },
  },
  'Why do I see no difference?': `
    i see no difference
    no difference
    no change
    i don't see any difference
    nothing happened
    it looks the same
    you call that bigger
    i can't see what is different
    still the same
    i see nothing
    can't spot it
    i look and look but it's identical
    hm, this is exactly as it was
    it's not bigger at all
    no difference on my side
    am i blind or is it the same
    i'm looking at the phone and honestly it's the same as before
    you said it's bigger but my eyes say no
    it looks exactly like five minutes ago
    i pressed the button and nothing moved
    the phone doesn't show what you said
    i don't notice anything
    forgive me, but i can't see that anything has happened
    i see no change.
    it looks exactly the same
    i don't see a difference
    i see no change
    everything looks the same to me
    you didn't change anything
    it still looks the same
    nothing changed
  `,
  'What did you change?': `
    how do i see what changed since last week
    where do i see last week's changes
    did i do something wrong yesterday
    what did i change yesterday
    what did you delete
    what did you remove
    what did you hide
    did that work
    how many changes did we make
    what happened
    what just happened
    has it worked
    how did you do that
    who changed the {part}
    who changed my {part}
    what was it called before
    what did it say before
    did you do it
    it is still there
    still gone
    it didn't work
    are you sure
    are you finished
    what was that
    so what's new now
    the logo is as small as before
    show me what you changed
    did that go through
    the banner hasn't moved
    it still has the old colour
    did you forget the buttons
    which part did you touch
    is it ready now
    i asked for red and it's not red
    tell me what you did just now
    what is different from before
    you promised a bigger picture, where is it
    which of these things is new now?
    what was the last change
    what have you changed
    what did you do
    what did i do yesterday
    what have we changed today
    which ones did you change
    you didn't do anything
    which of them did you change
    what exactly did you do
    what was changed
    what have you done to my page
    what did we do so far
    could you explain what you just changed
    why did it change
    why did it move
    why did that move
    why does it look different now
    why is it different
    did you change something
    did you do something
    have you changed something
    what is different now
    did you touch the rest
    did anything else change
    what else did you change
    was that you
    is something gone
    did you delete something
    did you remove something
    i don't see what changed
    where is the change
    what is new about it
    so what did you do
    what exactly happened now
    explain what you did
    what have you made
    did i do something wrong
    was that me
    what did we do till now
    what have we done until now
    i'm confused, what did we do
  `,
  'Where did you put it?': `
    where can i see the change
    where do i see what changed
    where is the text i just added
    where is my text now
    where can i see it
    you wrote that it's done, but where
    where is it
    where did you put that
    where did you add it
    where is it now
    where have you put them
    where do i find it
    i can't find it, where is it
    where are they
  `,
  'I only tell you that': {
    ways: `
      i do it later
      i'll do it later
      i do that later
      i will do that tomorrow
      i look for it later
      i'll send it later
      i don't have it here now
      not now, later
      i am a potter from wales
      i am sixty four years old
      i have a small shop in the old town
      i have one small shop
      we have the shop since 1987
      my grandfather started the shop
      my father had the shop before me
      i took over the shop from my aunt
      i work alone
      i do everything alone
      i have two employees
      my wife does the accounting
      my daughter studies design
      my daughter made the old one
      my son said i need this
      my son installed it for me
      my nephew helped me
      my friend told me about you
      a colleague told me about this
      a customer told me yesterday
      a customer called me
      i just got off the phone with a customer
      i was driving home
      i was thinking about it yesterday
      i was thinking about it all night
      i was thinking yesterday while driving home
      i talked with my wife about it
      we talked about it at dinner
      my wife said the same thing
      my husband said the same
      she said the same thing
      he thinks the same
      she is right
      i think she's right
      honestly she is right
      and i agree
      i agree with her
      i am no expert
      i am not a designer
      i don't understand much of this
      i know nothing about apps
      i have never done this before
      i am old school
      i am from another time
      i had a long day
      i am very tired
      i have little time
      i am in a hurry
      i am in the shop right now
      there are customers waiting
      it is raining all day
      it is a quiet day
      the weather is bad
      business was good this year
      last year was hard
      it was a difficult year
      we had a fire last year
      we moved last summer
      my customers are mostly women
      my customers are mostly men over fifty
      most of my customers are tourists
      most of my customers are regulars
      my customers are not so modern
      our customers are families with children
      they come from all over the country
      they come for our bread
      they love our candles
      people like our shop
      people always ask for it
      people ask me that every day
      every day somebody asks me
      they complain a lot
      she complained about it
      he was very angry
      she was a bit angry
      she couldn't find it
      he did not find it
      he hates apps
      they hate apps
      i saw it somewhere
      i saw it on the internet
      i have seen it by my colleague
      i have seen that in another app
      my competitor has that too
      everybody has that now
      the others have it too
      it was like that on my old website
      on the website it is the same
      my old app had that
      our old app was better
      we had an app before
      the last designer was expensive
      the agency wanted 5000 for it
      i paid a lot for the photos
      my brother took the photos
      the photos are new
      the logo is from my sister
      my sister drew the logo
      i like our logo
      i am proud of our shop
      we make everything by hand
      everything is made by hand
      we make it in the cellar
      it is a family business
      we are a family business
      we are only three people
      we sell also on the market
      we are on the market every saturday
      i sell on etsy too
      we have two shops
      we opened in march
      we open a second shop next year
      it is my dream
      it is important to me
      it is really important
      that is important for me
      i care about this a lot
      i thought about it a lot
      i don't know how to say it
      i can't explain it well
      i don't know the word for it
      how do you say
      how do you call it in english
      you know what i mean
      you know
      if you understand what i mean
      i hope you understand
      i hope this is clear
      i hope that is possible
      if that is possible
      if it is not too much work
      sorry for the long message
      sorry for the long text
      sorry for so many questions
      i know it's a lot
      it is a long story
      long story short
      to make it short
      that is all i know
      that's the story
      so that's that
      well that's life
      what can you do about it
      it is what it is
      as i said before
      like i said
      you know how it is
      i have told you already
      we will see
      let's see
      maybe it helps
      i am curious
      i am excited
      i can't wait
      it's for my wedding
      it is for my customers
      it is for a good cause
      so people know we are serious
      so that people see it
      otherwise nobody sees it
      otherwise they don't come
      because nobody looks at it
      because it is important
      i don't need that much
      i need it for tomorrow
      the boss comes tomorrow
      my boss wants to see it tomorrow
      we have a market next week
      not childish
      not too much
      but not too much
      but not too loud
      nothing crazy
      nothing special
      not like before
      but nice
      we also sell other things
      people don't know that
      my dad passed away
      somebody died in my family
      i was in hospital
      i had a bad week
      people think we only sell coffee
      we sell also machines
      since yesterday
      it was like this since yesterday
      in the shop it is right
      on the website it is right
      it has always been like that
      we have it since thirty years
      my shop is since 30 years
      my competitor has better reviews than me
      if i were a customer i would not understand it
      i added them this morning
      i did it this morning
      i did that already
      i tried that
      i tried that already
      it was there yesterday
      i am not technical at all
      sorry i'm not technical
      my daughter set this up
      i was a teacher before
      i started during the pandemic
      i only do this on weekends
      it's just a hobby
      it is only a small business
      i live in the countryside
      i have arthritis
      i can't see so well
      we are twins
      i have three kids
      my kids help me
      my mum says hi
      it's monday
      it's late
      i had two coffees already
      the kids are asleep now
      you can't please everybody
      everyone has their own taste
      that's what my customers say
      my customers said so
      that's what they told me
      my english is little
      my english is not so good
      i am learning english
      handmade
      my english is not good
      sorry for my bad english
      sorry my english is bad
      excuse my english
      i was in holiday
      i come from poland
      i am from germany
      i live in france since ten years
      my husband is turkish
      in my country we do it like that
      in germany this is normal
      we have many tourists here
      it is a small village
      everybody knows us here
      we are very known in our town
      my mother started the business in 1970
      i have learned it from my father
      i make it with love
      i put my heart in it
      it is my baby
      it's my life's work
      i have no big budget
      money is tight
      i am not rich
      i'm stressed
      today was a good day
      today i sold ten
      the season starts soon
      christmas is the most important time for us
      in summer nobody comes
      in winter we have more to do
      the neighbours talk about it
      my friends say it is nice
      my friends like it
      some people said it is strange
      i don't know if you can do that
      i don't know if it is possible
      maybe it is not possible
      i hope you can help me
      i hope you can do it
      you are my last hope
      nobody could help me until now
      the other program was too difficult
      i have tried everything
      i tried for two hours
      i spent the whole evening on it
      now i gave up
      i almost gave up
      the man on the phone said it would be easy
      i pressed it
      i clicked it
      i have pressed it
      it asks for a password
      i will ask my son
      my son knows that
      my son will do it
      i write it down
      i make a note
      i will remember that
      i read it
      i have read it
      i don't have 99 dollars
      that's a lot of money
      that is expensive
      that is cheap
      i thought it would be harder
      i thought it was impossible
      my competitor has an app too
      his is red
      theirs is blue
      his app is very modern
      the others are very modern
      i bought this yesterday
    `,
    reply: {
      text: 'I see. What should your app do about it? Name one thing, or let me look first.',
      options: ['Check my design for problems', 'Which look would suit what I sell?', 'How do I sell more?'],
    },
  },
  'Thanks!': `
    cool keep it
    nice, keep it like that
    keep it, looks good
    thanks that's all
    ok that's all, thank you
    lovely
    great
    i love it
    yes that is good
    better
    that's it
    exactly
    wow
    brilliant
    my wife also liked it
    you are the best
    you just saved me a lot of money
    cheers mate
    good
    that's nice
    amazing
    spot on
    i'm so happy with it
    you're a genius
    ta
    yay
    this is fun
    haha
    lol
    alright
    sweet
    that'll do nicely
    oh that is pretty
    now we're talking
    my mum will be so proud
    top
    wunderbar
    chef's kiss
    works for me
    you made my day
    looks really professional now
    yes yes yes
    so pretty
    very good my friend
    finally
    you're quick
    well that was easy
    hurray
    i could hug you
    the girls in the shop say it's gorgeous
    super, many thanks
    it's perfect like this
    bravo
    splendid
    appreciate it
    fair enough
    thx a lot
    that is exactly the green of our shutters, wonderful
    ooh i like that
    couldn't be better
    you did that very well
    my son can't believe i made this myself
    this is so cool
    i'm impressed
    yep
    it's beautiful
    you are a star
    muy bien, i like it a lot
    i must say, that's rather handsome
    oh my gosh i am obsessed with this
    you're a lifesaver, i mean it
    ate and left no crumbs
    fire
    w
    magnifique, i am very content
    oh you angel
    ah, this one fine well well
    gg
    neat
    youre great
    good job
    well done
    love it
    looks good
    awesome
    thats nice
    oh nice
    looks lovely
    super
    very pretty
    i like it
    much better
    that's better
    nice one
    you're a star
    not bad
    ok that's better
    at last
    finally!!
    thank god
    about time
    good boy
    good robot
    you got it
    now it is right
    yes like this
    like this it is good
    exactly what i wanted
    that was what i meant
    so it's good
    very well
    it pleases me
    i am content
    it is ok like this
    now i am happy
    you see, it works
    see, that wasn't so hard
    works now
    my customers will love it
    that was fast
    wow that was quick
    respect
    chapeau
    top job
    nice work
    i take back what i said
    sorry i was angry
    sorry, i was a bit rude
    sorry for shouting
    no hard feelings
    that's the one
    that is the one
    thats the one
    this is the one
    you were very helpful
    you helped me a lot
    that was very kind
    you are a great help
    that helps me
    you are better than my nephew
    you are better than my designer
    you do it better than the agency
    that's actually sick
    that's sick
    sick
    dope
    lit
    slay
    love that for me
    banger
    no way that's so good
    you're welcome
    your welcome
    no problem
    no worries
    my pleasure
    that's a good idea
    good idea
    great idea
    sounds good
    i am very happy with the app
    my customers said it's beautiful
    my customers love it
    everybody says it's beautiful
    people like it
    oh ok sorry
    ok sorry
    ah ok
    oh ok
    i want to thank you
    i just want to say thank you
    thank you for your help
    thank you for your patience
    you helped me more than my son
    you helped me more than anybody
    you helped me so much
  `,
  Bye: `
    i'm done for today
    i'm off to bed
    we'll do the rest tomorrow
    that's all for today
    see you tomorrow
    i have to go
    brb
    back in a minute
    i'll be back later
    wait a moment
    hang on
    one sec
    i need to think about it
    i'll ask my husband first
    gotta run, the shop opens
    time for lunch
    the phone rings, one second
    somebody just came in, wait
    let me have a think
    let me show it to my business partner first
    i'll sleep on it
    we continue after the weekend
    have a nice evening
    so long
    see ya
    ciao
    take care
    i'm done for now
    it's late, enough
    let me get my glasses first
    give me five minutes
    that's enough for one day, my eyes hurt
    ok i have to open the shop now, bye
    someone is at the counter, i'll be right back
    i'll talk it over with my wife and come back tomorrow
    i need to find the photo first, hold on
    good night and thank you
    the kids are home, we'll go on later
    let's stop here
    right, tea. we'll carry on tomorrow
    now i must go, there are customers
    aight im out
    baby's up, gotta go
    i'll be back when he naps again
    i will continue this evening
    i'll go on with it tomorrow
    gotta go
    talk to you later
    i'm off now
    i need a break
    i'll come back later
    have to go
    thats all for today
    that was all
    that's it for today
    i go to bed now
    i have to go now
    i must go, a customer is there
    customer coming, later
    talk to you tomorrow
    i come back later
    we continue tomorrow
  `,
  Hello: `
    is anybody there
    is this thing on
    hi there
    good morning
    good evening
    hello my friend
    anybody there
    yo
    namaste
    test
    good afternoon
    hiya
    g'day
    i'm back
    here i am again
    good day sir
    hey you
    hallo
    howdy
    knock knock
    is anyone home
    greetings from the bakery
    top of the morning
    salaam
    ok let's start
    ready when you are
    good morning, this is rosa from the flower shop
    hi, i'm ahmed and i have a bakery
    hello, i am here for the first time
    hey there, me again
    hi robot
    is somebody there
    hi, it's lynda from the wool shop
    ok i'm back, where were we
    morning! coffee's ready, let's go
    buenos dias! i have a small bodega and my son made me install this
    hello there, i'm told you can make my bookshop fit into a telephone
    hey y'all, it's debbie from paws and whiskers!
    selam my friend, how are you today
    bonjour, i make cheese and i don't understand much of telephones
    hi, baby finally asleep so i have maybe twenty minutes
    well, let's see if this contraption works
    good morning o, i sell ankara and lace
    good day. i would like to ask for your help with my tea shop.
    hoi, i have a bike shop in utrecht
    evening all
    hey whats up
    hello dear
    hellooo
    heyyy
    anybody here
    good day
    dear sir or madam
    hello sir
    anyone there
    hello is it working
    is it working
    does this work
    is this on
    are you working
  `,
  'I am glad to hear that': {
    ways: `
      nice
      cool
      beautiful
      very nice
      oh now i see it
      oh there it is
      found it
      sorry
      silly me
      i'm so stupid with computers
      i found it
      ah there it is
      ah i see
      oh now i get it
      i am old and not good with this
      it's my first time
      my son normally does this
      got it
      i had my glasses off
      i didn't see that
      forgive me, i typed nonsense
      my cat walked over the keyboard
      wrong window
      sorry, that was not for you
      excuse my spelling
      i'm all thumbs
      i didn't know it was so simple
      aha, so that's how it goes
      oh right, of course
      whoops, there it was all along
      stupid question maybe
      i am seventy three, bear with me
      i'm slow, i know
      i was looking at the wrong phone
      my fault
      apologies
      i had forgotten to scroll down
      never done this before
      phew
      i'm a baker, not a computer guy
      ok now i understand how it works
      i learned something today
      oh now i see it, it was at the bottom all the time
      sorry, i'm not very good with these things
      i'm seventy and doing my best
      my mistake, i read it wrong
      right, that makes sense
      i should have read that first
      excuse me, the cat stepped on it
      good to know, thanks
      oops, that was for my husband, ignore that
      i'm such a fool
      sorry wrong chat
      wrong chat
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
    how was your weekend
    everything alright with you
    had a good day
    do you have a family
    where do you live
    how old are you
    do you sleep sometimes
    what's your favourite colour
    are you happy
    do you drink coffee
    what are you up to
    are you married
    do you ever get a day off
    it's raining here, and where you are
    busy day
    you must be tired of me
    do you like cake
    and how is your day going
    how's it going mate
    are you having a good morning
    what's the weather like at your end
    do you have a name
    are you fine
    did you have breakfast yet
    how do you do
    everything good?
    what do you do when nobody writes to you
    do you ever laugh
    how r u
    hru
    how r you
    sup
    how are u doing
  `,
  'Why is it so slow?': {
    ways: `
      it's slow on an old phone
      its a samsung a12, why is it slow there
      the app opens slowly on my mother's phone
      the app is slow
      it takes forever to load
      the pictures take forever on 4g
      the app lags when i scroll
      it takes long to open
      why does it load so long
      it hangs all the time
      loading and loading
      speed it up
      it stutters
      slow like a snail
      the shop needs ages to open
      my customers say it takes so long
      spinning wheel all the time
      it needs half a minute until the pictures are there
      scrolling is not smooth
      everything comes so late
      could it open quicker
      on my old phone the app crawls
      the home page loads in pieces
      i tap and then i wait
      it's lagging like hell
      performance is bad
      with mobile data it is almost unusable
      the wheel turns and turns
      they close it before it has loaded
      can you optimise it
      make it snappier
      the start takes five seconds
      it takes so long before the cakes appear that people give up
      on my phone the pictures come one by one
      my customers in the village have bad internet and wait forever
      when i open the app i can make a coffee in the meantime
      the category with the sarees needs ten seconds
      can't you make it open faster
      why do i see this turning circle every time
      it hangs when you scroll through the shoes
      it's as slow as my grandmother
      the videos make everything slow
      how do i make the app quicker
      i could read war and peace before that page comes up
      the photos of the bowls take so long to appear
      time to first paint is terrible
      with one hand on the phone and one on the baby nobody waits ten seconds
      the dresses take ages to show up
      when i open the app it jumps
      everything jumps when it opens
      it jumps
      make the app faster
      make it faster
      people leave because it is slow
      it takes too long to open
    `,
    reply: {
      text: 'A page with many sections and videos takes longer. I can look your design over for what holds it up.',
      options: ['Check my design for problems', 'How is my app designed right now?'],
    },
  },
  'The phone shows nothing': {
    ways: `
      the phone shows an error
      nothing loads in the app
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
      there's no picture in the phone over there
      the phone on the right stays empty
      i only see a white page
      why is the screen dark, is it broken
      the little phone has stopped
      it doesn't react when i tap on the phone
      preview is hanging
      the phone there shows an old page
      how do i refresh the phone
      i don't see my shop, only a circle that turns
      the display froze
      everything blank since five minutes
      the picture of the phone is gone
      nothing to see on the phone here
      it says could not load
      the phone on the screen doesn't scroll
      it got stuck on the start picture
      only half of the phone is visible
      i see a phone but no shop in it
      the phone next to the chat has been white for five minutes
      there is only a turning circle where my shop should be
      i don't see my shop on the right, only grey
      the phone there doesn't do anything when i click
      it says it can't load the preview
      the preview shows the wrong page and won't go back
      the phone is frozen on the first picture
      my shop vanished from the screen
      how do i start the phone again
      the picture on the right doesn't change any more
      nothing appears on the phone
      can you restart the phone over there
      the little phone is all black
      why does the phone show an old version
      reload
      restart it
      why can't i press the buttons in the phone
      the phone doesn't react
      nothing happens when i click on the phone
      the preview is stuck
      is there something wrong with the server? nothing loads
      nothing loads
    `,
    reply: {
      text: '“Reload preview”, the round arrow above the phone, shows your app anew. Should it stay like that, I write to the Tessaly team.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  'Report a problem to the Tessaly team': `
    write them that i dont understand the google thing
    tell them that i need help
    ok write to them
    yes write to the team for me
    tell the team i'm stuck
    i have a problem
    there is a problem
    something is not working
    i have a problem with the app
    a customer could not pay
    somebody wanted to pay and it didn't work
    there is a bug
    something is broken
    the checkout doesn't work
    customers can't pay
    the app crashes
    a customer says she can't order
    the app closes by itself
    the button does nothing
    it doesn't let me log in
    something went wrong
    people can't check out
    there is an error in the app
    my friend put something in the cart and it vanished
    when you press pay it jumps back
    the app shuts when i open the pictures
    black screen when they pay
    three people told me that ordering doesn't work
    she gets a red message when she wants to buy
    the search finds nothing at all
    nothing happens when they press buy
    the total in the cart is wrong
    a tester says the app dies at the start
    the prices show zero
    the app kicks people out
    my orders from the app don't arrive
    the app doesn't open any more on my samsung
    the same product shows up twice in the cart
    it swallowed an order
    please let your programmers know that it hangs
    they can't add the bread to their basket
    since yesterday nobody has been able to order
    when they press order the app just closes
    a customer put cakes in the cart and the cart was empty a minute later
    my sister gets an error when she opens the shoes
    there's an order with zero euro from nobody
    after the last update the app doesn't start any more
    people can't log in since this morning
    something is wrong with the checkout, please look at it
    the prices in the cart are different from the ones on the page
    the search says nothing found for everything
    please tell your technicians that the payment page stays white
    they see the products but can't buy them
    checkout throws a 500
    two old ladies told me the app throws them out
    some customers see no pictures at all
    the links don't work
    a button does nothing
    i see a red error
    there is an error
    it says error
    i found a bug
    there is a mistake in your program
    it's broken
    the app is not working
    my customer says the app crashes
    the pay button does not work
    people complain that the app hangs
    this is a scam
    there is a red line
    something blinks here
    the window is white
    the window is empty
    it says there is a mistake
  `,
  'Can my colleague work on this too?': {
    ways: `
      can my wife do it, shes better with computers
      my son is better with computers, can he do it
      can my wife use this too
      can my husband use tessaly too
      my daughter should get access
      my daughter should get access here
      can she use this as well
      i'm the son, my father owns the shop. can i have my own login
      can i have my own login
      i work for the owner, how do i get in
      my father is the owner, i do the computer things
      i am the new manager, give me access
      i need an account for my mother
      my web guy needs access
      the boy who did our website should get in
      my accountant wants to look at it, how
      how do i add my assistant
      my sister should also be able to change things here
      let my wife in
      i need to add somebody to the team
      where do i invite people
      how do i add a person
      how do i give my daughter access
      my husband should be able to change things
      can my son help me from his computer
      add a user
      share this with my partner
      my nephew wants to log in too
      our designer should have a look
      my sister does the pictures, can she get in
      i want my assistant to do this from now on
      we are three in the shop, does everyone need a login
      somebody should take over while i'm on holiday
      a second person on this store
      my marketing lady needs to get in
      an account for my trainee
      let my agency in
      how do i add staff
      i hired someone, she should do the app
      my assistant should look after this while i am on the beach
      could the boy who made our website get in here as well?
      i'd like my daughter to do the colours from her own house
      we hired a girl for the social media, she needs to get in too
      how do i give my employee the rights to do this
      can someone else do this for me
      my friend the designer wants to help, how
      my receptionist needs access
      my sister will do the shop while i'm in hospital
      could my bookkeeper have a login
      can my wife help with the app
      my daughter should do that, can she log in
      give my assistant access
      can i invite my colleague
      invite my team
      add a team member
      give my partner access
      how can my colleague work on this too
      how do i let my sister help me
      how do i give tom access
      how do i invite lisa
      can mark log in too
      i want to add a second person who answers orders
      add a second person
      can someone else help me here
      can my daughter have a login here
      can two people use this
    `,
    reply: {
      text: 'Yes: invite them on the Store settings tab. They need a Tessaly account of their own, and each change is saved one after the other.',
      options: ['Open Store settings'],
    },
  },
  'Can somebody look without changing anything?': {
    ways: `
      how can i show this to my business partner
      can i show it to somebody
      can someone look but not touch
      can i let somebody look without being able to change anything
      he should only look, not change things
      she must not change anything, only see it
      what is a viewer
      what rights can i give people
      who is allowed to change my design
      can i stop him from publishing
      can i lock the design so nobody changes it
      what can she break
      can he break something
      can she delete things
      can my partner do something wrong
    `,
    reply: {
      text: 'Yes. Where you invite them on the Store settings tab, choose “Viewer”: they look, and change nothing. A “Builder” can build and publish too.',
      options: ['Open Store settings'],
    },
  },
  'How do I take somebody’s access away?': {
    ways: `
      how do i throw her out again
      how do i throw him out
      remove my ex business partner please
      my old partner still has access
      take my nephew off
      she left the company, lock her out
      remove a user
      my agency should not have access any more
      kick somebody out of the store
      he can still get in, how do i stop that
      and how do i remove her again
      remove an old employee
      take away jonas' rights
      my partner left the business, how do i take him out
      how do i kick him out again
      how do i remove someone from my store
      she doesn't work here any more
      he should not get in any more
    `,
    reply: {
      text: 'On the Store settings tab, among those who have access: remove them there, and they are out at once.',
      options: ['Open Store settings'],
    },
  },
  'Is this my real shop?': {
    ways: `
      are those my real products
      is this real
      is this real or a test
      is this a real shop or a test shop
      is this the real one
      is this a test version of my shop
      is everything here only a test
      is that the real thing
      real thing or just a test?
      is it real or only a test
      hi, is this the real app or a demo
      is this the real thing or a test
      is this a test or is it real
      is that my real shop
      is this my shop
      is this my app
      wow so this is my app
      so this is my app already?
      is this only an example
      is this just a demo or the real app
      is that a real app
      are these real products
      is it fake
      that's not my shop
      this isn't my shop
      why do i see somebody else's shop
      i don't sell these things
      we don't sell that, what is this shop
      i don't have a coffee shop
      where is my own shop
      can i see my own shop here
      are those real customers in the reviews
      does this shop exist
      why is there coffee in it
      why do i see vases, i sell shoes
      those are not my products
      who is fern and loom
      make app for my bakery
      make an app for my shop
      i want an app for my bakery
      i want an app for my saree shop
      i am wanting an app for my jewellery shop, kindly make it
      i need an app for my shoe shop
      please make an app for my flower shop
      can you make an app for my restaurant
      we need an app for our toy store
      no its a bakery
      no, i have a bookshop
      it's not a coffee shop, we sell clothes
      i sell bread and cakes, not coffee
      how do i put my own shop in
      how do i put my shop in here
      how do i get my own shop in
      i don't sell coffee
      why does it say harbour roast
      how do i get rid of the example products
      how do i get rid of the demo products
      put my own products in
      i want my own products here
      where are my own things
      how do i see my real shop
    `,
    reply: {
      text: 'This is a demo with example shops: nothing that you do here reaches real customers. All works as it will with your own shop, so try whatever you like.',
      options: ['Add my store', 'What can you do?', 'Surprise me'],
    },
  },
  'Can I try it first?': {
    ways: `
      i only want to try something
      can i try something without ruining it
      can i play around without breaking something
      is it safe to just click around
      can i test a colour without everybody seeing it
      i want to experiment a bit, is that ok
      just trying this out
      i'm just testing it
      i just want to look around
      i'm only looking around
      can i try it without publishing
      can i just play around with it first
      is it ok if i only want to try it
      can i design it now and decide later
      i only want to have a look first
      do i have to publish it
      what if i never publish it
      can i test everything before it goes live
      can i see the app before i pay
      give me something i can show to my boss
      i want to show it to my boss tomorrow
      how can i show it to my wife
      why don't you just show me how it would look
      show me how it would look before you change it
      can i see it before you change it
      can i have a preview first
      i have nothing to sell yet, can i start anyway
      i have no products yet
      my shop is still empty
      can i start without products
    `,
    reply: {
      text: 'Yes. Nothing reaches your customers before you say so: change what you like, and look at it on the phone here.',
      options: ['Surprise me', 'How do I publish my app?'],
    },
  },
  'Who can see my store here?': {
    ways: `
      can my competitors see what i do here
      can my competitor see my design
      can others look into my store here
      who else can see my store here
      who has access to our shop here
      who else can get in here
      is anybody else in my store
      who is in my team
      show me who has access
      list of people with access
      who did i invite
      who can see my store
      who can see my design
      can other people look into my shop here
      is anybody else able to open my store
      who has access to my shop
      is my shop visible for other merchants
      who else can change my app
      where can i see who is logged in here
      who has access to this
      who can see my sales here
    `,
    reply: {
      text: 'You, and those whom you invited on the Store settings tab. Everybody else sees your app as you published it.',
      options: ['Open Store settings'],
    },
  },
  'What happens when I stop paying?': {
    ways: `
      i want to close my account, what happens with my app
      what happens with my app when i close my account
      what if i can't pay this month
      what happens to the app when i cancel
      what happens to my app if i stop paying?
      when i stop, do my customers lose the app
      what happens to my app if i cancel
      and if i cancel, is the app gone
      does the app go away when i end the plan
      what about my customers when i stop
      can i stop anytime
      what if i stop paying, does the app disappear
      what happens to my app when i cancel
      does the app stop working when i end the contract
      is the app gone when i quit tessaly
      if i leave tessaly, do my customers keep the app
      what happens after the trial
      do i lose everything when i cancel my plan
      does my app stay in the stores if i don't pay
      will people lose the app if i stop paying
      does the app disappear when i cancel
      if i stop paying, is my app gone
      and when i don't pay any more, do i lose the app
      i cant pay this month
      i can't pay any more
      what happens to my app if i don't pay
    `,
    reply: {
      text: 'I don’t know that: it depends on your plan. The Tessaly team can tell you before you decide, and their e-mail address stands at the end of the Build tab.',
      options: ['Open Build'],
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
      get me out of this account
      i'm on my colleague's computer, how do i leave
      it is logged in as my husband
      how do i change to my other login
      where is the logout
      i signed in with the wrong mail
      this is not my account
      leave the account
      somebody else wants to sign in here
      how do i disconnect from this computer
      i sold the laptop, how do i sign off first
      i'm at the library, how do i make sure nobody else can use this
      i want to leave this account and go into the other one
      my colleague is still signed in, how do i get her out
      this says jonas but i am maria
      log me off please, i'm done
      where do i log out
      how do i switch the account
      this computer is shared, sign me out
      log me out
      where is log out
    `,
    reply: { text: 'Press your name at the bottom left, and then “Sign out”.' },
  },
  'How do I change my password?': {
    ways: `
      change my password
      i forgot my password
      i want a new password
      change the password of my account
      how do i change my own name here
      my login is not safe any more
      forgot my password
      new password
      how do i change my email address
      i have a new email address
      change the email of my account
      can i change the email i log in with
      two factor login
      is my account protected with two factors
      somebody hacked my account i think
      i think someone is in my account
      my account was hacked
      somebody else is using my account
      i can't get into my account any more
      i lost my password
    `,
    reply: {
      text: 'Your password and your e-mail address belong to your Tessaly account, and are changed on the Tessaly website.',
    },
  },
  'How do I change the name of my app?': {
    ways: `
      the app should have another name
      rename the app
      wrong name under the icon
      our shop is called something else now
      we changed our name
      what is my app called
      call the app bella
      where do i change the name
      on my phone it says fern, it must be fern and flora
      there's a spelling mistake in the name below the icon
      the app is called wrong
      can the app have the name of the bakery
      we renamed the shop last month
      under the little picture there is the wrong word
      the name gets cut off on the home screen
      can i call the app differently than the shop
      a shorter name for the app
      what name do people see on their phone
      we are called bloom now, not blossom
      how do i rename it
      i want a nicer name for the app
      change the title of the app
      under the icon it says bakk and then dots, can that be shorter?
      the name under the picture on the phone is wrong
      my shop is called lotte's, but on the phone it says lotte
      we got married and the shop has a new name
      on people's phones it must say rosa, not rosas flower shop online
      how do people see our name on their phone
      it should have my name, not this one
      the app has the wrong name
      under the icon is my old company
      i want the app to be called {text}
      the app should be called {text}
      change the app name
      another name for the app
      the name under the icon is wrong
      can the app have another name
      the name of the app should be my shop's name
      the shop is called {text}
      our name is spelled wrong
      the name is written wrong
      how do i change the app description
      where is the description of my app
    `,
    reply: {
      text: 'The name under the app’s icon stands on the App details tab. At the top of the app I can show the name of your shop.',
      options: ['Open App details', 'Show the name of my shop in the header'],
    },
  },
  'Where do I find things here?': {
    ways: `
      what do i press
      where is the menu
      i can't find the settings
      where do i click
      what is the designer
      where is the button to publish
      what are all these tabs for
      how do i get back to the chat
      i am lost
      i have no idea what i'm doing
      which button do i press
      this is all too much for me
      it is so complicated
      what's behind all those words on the left
      so many buttons, which one is for me
      i closed the chat, how does it come back
      the list on the left has vanished
      where can i upload things
      i can't see where to change that
      where did the tab go
      where's the button you are talking about
      how do i open the designer
      on which page do i do that
      i clicked somewhere and now i'm on another page
      how do i return to the first page
      can you show me around
      where's the thing for the messages
      what does that round arrow do
      what's this button with the stars
      i don't find what i'm looking for
      there's a list of words on the left and i don't know what half of them mean
      you say "open the tab" but where is a tab?
      i lost the chat, where did it go
      where is the thing where i write the push
      which of these do i need
      my screen is full of buttons, help
      where did the phone go that was on the right
      i closed something and now the chat is gone
      i can't find the button you mean
      too many buttons on this damn thing, where do i press
      where can i find the place for the notifications?
      what should i do first when i'm new
      i'm new here, what do i do first
      how do i start
      where do i begin
      i'm not good with computers
      where do i start
      just got this, what now
      i'm new here
      first time doing this
      what do i do now
      this is confusing
      too many buttons here
      i don't understand this program
      i am not technical, can you do all
      i'm bad with computers
      i don't understand the word banner
      and now?
      what now
      what next
      where is everything
      i'm lost
      i can't find anything
      too complicated
      i can't find testing
      where is the testing tab
      i can't find publish
      where is build
      where are the settings
      what do i do on the testing tab
      thats too complicated
      i did that, now what
      i did it, what now
      done, what do i do now
      what do i do there
      ok i'm there, and now
      we were told we get an app, where do we begin
      where do we begin
      i run a little shop and want an app, where do i begin
      i'm a shop owner and new to this
      how does one start with this
      i have no clue where to start
      i just signed up
      my son installed this for me, what do i do with it
      i only want a simple app, what do i do
      what do i have to do next
      what's my next step
      how do i continue
      and what do i do now
      what is the next step here
      which button
      which button do you mean
      where do i press
      where must i press
      how do i close this
      where am i
    `,
    // A function and not a fixed reply, because the phrasings above are of two kinds: “where is
    // the testing tab” or “i can't find publish” name a tab, while “what now” or “i'm lost” name
    // none. What `tabNamedIn` finds in the words is returned as it is, so it must be a whole reply
    // in itself. Only when it gives null or undefined does `??` fall through to the general tour
    // of the tabs below. That tour names Build, Testing and Publish in its text, so it has to
    // change along with those tabs.
    reply: (words) =>
      tabNamedIn(words) ?? {
        text: 'The list on the left has a tab for each thing: Build makes the app, Testing tries it, Publish sends it to the stores. Here in the chat you just say what should be different, and nothing can go wrong: each step can be taken back.',
        options: ['What can you do?', 'How do I publish my app?'],
      },
  },
  'Can I see it on other phones?': {
    ways: `
      will it work on old iphones
      does it work on tablets
      is there an app for the ipad, will it look stretched
      does it look stretched on a tablet
      is it too big on an ipad
      how do i see it on an ipad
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
      my husband has a huge phone, how is it there
      and on android it looks the same?
      what if somebody has an old iphone 8
      can you switch the phone to a samsung
      on my ipad everything is tiny
      what do people with small screens see
      can i look at it in landscape
      is there a tablet version
      i'd like to see the google phone
      how is it on a foldable
      it looks different on my mother's phone
      does this also work for huawei
      show me the ipad
      choose another phone
      another device please
      test it on different screens
      the text doesn't fit on small phones
      works on all mobiles?
      my mother has one of those small old iphones, will it fit?
      most of my customers have a samsung, what do they see?
      could you show me how it looks on a big tablet like in our shop
      does it look just as nice on android
      show it to me on a smaller phone
      can i see how it looks on my wife's iphone
      will people with an ipad see it too
      how does it look on other telephones
      does everything fit on a small screen
      responsive on foldables?
      it must look good on the tablet on our counter
      what about tablets
      does it look good on small phones
      how does it look on android
      my phone is bigger than that
      which phone is this
      what phone do i see on the right
      i want to see what my mum sees on her old android
      how does it look on an old phone
      show it on a small phone
      can i see the android version
    `,
    reply: byWords([
      /\b(?:iphones?|ios)\b/i,
      {
        text: 'On an iPhone it looks much the same as on the phone beside this chat. Above that stands “iOS”, which shows a true iPhone where this runs on a Mac.',
        options: ['Can I see it on my phone?'],
      },
    ])({
      text: 'The app fits itself to each screen. Above the phone beside this chat you can choose other devices to look at.',
      options: ['Check every page of my app', 'Can I see it on my phone?'],
    }),
  },
  'Can you do it by itself at a certain time?': {
    ways: `
      it should start on monday not now
      bring it back in summer
      bring the {part} back next month
      put them back in spring
      show the {part} next week
      hide the {part} until friday
      hide the {part} tomorrow
      remove the {part} on monday
      the sale should begin next week and not today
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
      from monday on it should say closed
      tomorrow morning at eight please put the bread banner up
      could you swap the banner every week
      change the picture each day
      after easter remove the rabbits again
      in december i want snow, not now
      only show it in the mornings
      can you set a timer for that
      do it tonight when the shop is closed
      make it orange for one day
      for kingsday everything orange and after that back to normal
      on weekends another picture than during the week
      wake me when the sale begins
      i want to prepare the christmas look already
      plan it for the first of the month
      let the banner disappear after the party
      put that on automatically when we close
      lunch menu only until two o'clock
      the happy hour banner from five to seven
      on sunday at midnight the sale is over, could you take it down then?
      i want the christmas look from the first of december on
      could the app say good morning in the morning and good evening later
      please change it tomorrow when i'm at the market
      is it possible to have a different banner each day of the week
      make it green for saint patrick's day and then normal again
      the banner should only be there during the fair
      can you do that while i sleep
      only for this weekend please
      show the soup of the day at lunchtime
      next month, not now
      can the banner change on monday by itself, i'll be at the doctor
      every season other flowers at the top, can you do that by itself
      can you do that tomorrow
      do it at 9
      turn it on at midnight
      put it on at 8 on friday
      do this every monday
      change it back after christmas
      on sunday it should go away by itself
      do it later
      can it change by itself on monday
      can i schedule a sale to start on friday
      can the sale banner appear by itself on monday
      can i plan the christmas design now and show it later
      schedule the new banner for next week
      take it off again on tuesday
      and remove it by itself on monday
      put it up on friday and take it down on sunday
      hide the countdown until friday
      hide the banner until monday
      is there a way to schedule a sale for friday
      can i schedule a change
      start the sale on friday by itself
      can you remind me to send the newsletter on friday
      can you send it later for me
      only until 6 january
      only till sunday
      only for this week
      only until the end of the month
      and on monday it should go away again
      can it disappear by itself after that
      only until i found somebody
      only for a while
      only for some days
    `,
    reply: {
      text: 'I can’t plan a change for later: your design is as it is until you change it. Prepare it now, and send the update on the day. A countdown ends by itself.',
      options: ['Add a countdown', 'What will my next update change?'],
    },
  },
  'Are there templates?': {
    ways: `
      do you have templates
      are there ready-made designs
      can i choose a theme
      show me some designs to choose from
      do you have other designs
      is there a gallery of designs
      give me three designs to choose from
      do you have templates for a coffee shop
      what's the most popular look
      what is the most popular design
      what do most people choose
      which design do others choose
    `,
    reply: {
      text: 'I know whole looks instead, made from your own colours and pictures. Each takes one press, and another takes it back:',
      options: ['Make my app look premium', 'Make it look more modern', 'Design my app from my website'],
    },
  },
  'Make it look like another app': {
    ways: `
      i prefer apple style
      like apple does it
      can the app look like pinterest
      like pinterest please
      make it look like instagram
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
      my competitor has such a nice one, i want that too
      you know the app from zalando, that way
      think chanel, not claire's
      something like apple does it
      could ours be as clean as the muji app
      i sent my son's favourite app, copy it
      like instagram but for bread
      i want it like my friend's bakery app
      in the style of a big brand
      just take the layout from etsy
      as good as the lego app please
      make it look like nalli or kalyan jewellers
      the h&m app has this thing at the top, i want that
      do you know aesop, like them
      inspired by the airbnb app
      my neighbour's shop has an app with those soft pastel cards, i want exactly that
      i always order at a big shoe shop and their app is so clear, like that please
      you know how apple does it, white and simple
      it should feel like the app of a fancy hotel
      make ours look as good as starbucks
      i like the ikea app, can we have that
      can you look at zara and do the same
      i want what the big brands have
      can it look like depop or vinted
      i would like it simple like the application of my bank
      like the marvel app
      that gucci app is gorgeous
      i like the website of my competitor, make it like that
      make it like that other website
      the bakery next door has a nicer app, copy it
      can it look like the app of that big brand
      copy the style of another shop
      make it like nike
      make it like zara
      like on nike
      like at ikea
      like in the app of my bank
      same as my competitor
      how the big ones do it
      the same style as apple
      i want to have it like amazon
      i want the design of my competitor
      can you copy this app
      can you look at the app of my competitor
      like on the website of my friend
      as on the photo that i saw on pinterest
    `,
    reply: {
      text: 'I copy no other app, but I can go the same way with yours. What do you like about it?',
      options: ['Make my app look premium', 'Make it look more modern', 'Minimal product cards'],
    },
  },
  'How do I send you a picture?': {
    ways: `
      can i use my own
      can i use my own picture
      can i use my own photos
      can i put my own picture there
      could i have my own photo there
      i have a better picture
      i have a nicer photo
      can i use one of mine
      i have a photo for the app
      where do i put the photo in
      how can i give you my pictures
      i'll send you a picture in a minute
      can i attach something
      how do i upload a file here
      i have a photo on my phone, how does it get to you
      i want to show you something
      the picture is on my computer
      can i drag it in here
      do you get my photos by mail
      upload
      my photographer sent me a zip
      can i send a pdf
      i have a price list as a document
      where do i drop the file
      i took nice photos of the cakes, how do you get them
      the file is too big, it says
      how large can a file be
      can i paste a screenshot
      i scanned the flyer, where does it go
      does it take videos too
      shall i mail you the logo
      can you open a word file
      i sent it, did you receive it
      what kind of pictures can you use
      my photographer gave me a stick with photos, how do you get them
      the picture of the shop is on my phone, how does it come to this computer
      i made a nice photo of the cakes this morning, where do i put it
      i took new pictures of the bread and want to give them to you
      there's a logo in an email from my designer, how do i give it to you
      can i show you a photo of our wall so you know the colour
      how do i put my own pictures in here
      do i send it by email or is there a button
      i want to add a photo
      where can i load up the picture
      i have like four hundred pictures of dogs on my phone, how do i get them over to you
      got new pics from the shoot, where do they go
      i've got the photos on a usb stick
      which picture do you need from me
      how do i upload a photo
      i have a photo of my shop
      where do i upload it
      i want to send you a photo
      where do my photos go
      can i drag a picture in here
      show my face somewhere, customers know me
      a photo of me
      i want my photo in the app
      here it is
      here is the photo
      i'll send you a picture
      can i have a picture of our greenhouse at the top
      i have the logo on my computer
      how do i get my logo in there
      how do i put my logo in
      where do i add my pictures
      where do i put it
      where do i put the picture
      where do i upload a photo
      i have a new photo
      i have one myself
      i have my own photo
      no i have one myself
      i took a photo myself
      i made photos yesterday
      i have it on my phone
      from my computer
      it is on my computer
      it's a file on my desktop
      can my dog be in the app
      i want my cat in the app
      i want a photo of my dog in it
    `,
    reply: {
      text: 'Press the + below the chat, or drop the file on the chat, and say what it is for: the banner, your logo, the Media library. It can have up to 25 MB.',
    },
  },
  'Can I change things by hand?': {
    ways: `
      where is the font setting
      where do i change the colour of the links
      where are the settings for the colours
      where is the setting for the logo
      can i change the {part} myself
      can i edit the {part} on my own
      can i do it myself
      i'd like to move things with the mouse
      is there a way without the chat
      i want to drag it to the right place
      let me do it on my own
      can i edit it directly
      i don't like chatting, give me buttons
      where can i set the exact size
      is there an editor
      how do i change it manually
      i want full control
      can i just click on it and type
      where are all the settings for the design
      i want to choose the colour from a palette
      is there a list of all sections
      drag and drop?
      can i pull the banner further down myself
      how do i delete a section by hand
      can i write my own code
      where can i fine tune it
      can i use css
      i'm good with computers, can i move the parts around myself?
      i'd rather drag the banner with my mouse than write to you
      is there a place where i can set the size in pixels
      where do i type in the text myself
      can i adjust that a tiny bit on my own
      i want to see all the settings at once
      let me choose from a list instead of typing
      how can i do it without you
      i know a bit of html, can i use that
      i want to set the values myself. where?
      is there a config view where i can set this myself
      can i just do it with my thumb instead of typing
      i want to move things with the mouse
      where can i change it myself
      can i drag things around
      i want to do it with the mouse
      what is designer
      what's the designer button for
      what does designer do
      what is the designer at the top
    `,
    reply: {
      text: 'Yes. Press “Designer” at the top of the Design tab: it lists each section and look with its own settings, and changes save as you make them.',
      options: ['What can you do?'],
    },
  },
  'What is the real assistant?': {
    ways: `
      how do i get the clever one
      are you the full version
      you said you are only the demo
      is there a smarter assistant
      where can i upgrade you
      why are you only a demo
      can i have the good one please
      how do i connect the real assistant
      what does demo mean here
      does the proper one cost money
      will you be better in the real version
      what is claude code
      do i need claude
      how do i turn on the ai
      is this the paid version
      can i get an assistant that really understands
      which ai are you
      what model is this
      are you connected to the internet
      do i have to install something for the assistant
      they told me there's an assistant that understands everything, is that you?
      you write that you are only the demo's. where's the other one?
      what do i have to do to get the assistant that really thinks
      is the other assistant better than you
      how much smarter is the real one
      do i need an account for the proper assistant
      is this just a trial version of you
      which llm are you running on
      are you gpt or something else
      are you the same as chatgpt?
      which brain do you have
      which ai is this
      are you smart
      why are you a demo
      can i use chatgpt instead
      why do i have to connect claude
      who pays for claude
      what do i need claude for
      is claude included
      does claude cost extra
      what is this claude thing in the settings
      must i connect claude to use this
      can i use it without claude
      is this chatgpt
      wait, are you chatgpt
      are you claude
      can i get a better one
      can i get a smarter assistant
      is there a better assistant
      are you chatgpt
      are you gpt
      is this real ai
      how do i get the real one
      can i get the real one
      is that chatgpt or what
      is this chatgpt or something
      is there chatgpt behind this
      is this a real ai
      is this ai
      is this an ai
      is this actually ai
      is it real ai
      is that real ai
      so is this ai or not
      is this ai or just a script
      are you actual ai
      are you a real ai
      are you real ai
      are you ai
      are you an ai
      are you some kind of ai
      is this the real ai
      can i use the real ai
      where is the real ai
      is this really artificial intelligence
      do i talk to an ai here
      you don't seem like real ai
    `,
    reply: byWords([
      /\b(?:pays?|paying|paid|costs?|money|free|price|extra|bill|bills)\b/i,
      {
        text: 'I cost nothing. The real assistant runs on a Claude plan of your own, which you pay to its maker and not to Tessaly.',
        options: ['Open Settings'],
      },
    ])({
      text: 'The demo comes with me, a small program that knows wishes by heart. The real assistant understands plain speech: it needs Claude Code on this computer, which you connect in Settings.',
      options: ['Open Settings', 'What can you do?'],
    }),
  },
  'Are you a real person?': {
    ways: `
      am i talking to a robot
      is there a human behind this
      you a bot
      am i talking to a robot or a person
      are you a real person
      are you a person
      are you human
      are you a human
      are you a bot
      are you real
      am i talking to a person
      am i talking to a machine
      is there a person behind this
      are you a real girl or a computer
      you're very quick, are you a person
      are you a computer
      are you alive
      hello is anybody there
      is this a chatbot
      what is your name
      are you a man or a woman
      who is writing this
      are you a human or a robot
    `,
    reply: {
      text: 'No, I am a small program: the demo’s assistant. Behind the Tessaly team’s e-mail address are people.',
      options: ['Can I talk to a person?', 'What can you do?'],
    },
  },
  'What happens to what I write here?': {
    ways: `
      is somebody checking what i do here
      does tessaly watch what i do
      is my data sold to somebody
      do you give my data away
      who gets my data
      are my customers' emails safe with you
      can anybody from tessaly see my shop
      is my data safe
      who reads this chat
      do you sell my data
      are you listening to me
      do you store what i write
      can tessaly see my customers
      is this secure
      do you give my numbers to others
      what do you know about me
      can other shops see my design
      is anyone watching
      where is my data kept
      do you use my pictures for something
      do you spy on me
      can a hacker get in
      do you save my password
      turn off the statistics
      i don't want to be tracked
      does my competitor see what i sell
      is my card data safe with you people?
      i wrote my phone number here, who gets to see that?
      do you tell others what i earn
      can the competition find out what i'm planning
      is it safe to write my customers' names here
      do you read along with what i do on my computer
      i don't want my customers' addresses to end up somewhere
      what do you do with my photos
      is my information protected
      where does all this go that i type
      where are my customer data stored?
      do you log my prompts
      who's reading all this?
      who reads this
      is my data safe with you
      are my customers’ data used for training
      do you learn from my chats
      can my customers see what we're writing here
      does anybody read this chat
      my friend says ai steals my data
      does the ai steal my data
      is it safe to write here
      do you learn from my data
      can i have a copy of all my data
      is the chat here private
      who can read this chat
      can my employees read it
      is this chat secret
      why should i trust you
      why should i trust you with my shop
      can i trust you
      is this safe
      is it secure
      are my data safe with you
      who reads what i write
      can i send this chat to my son
      can i print this
      is this conversation private
      can somebody read this
    `,
    reply: {
      text: 'Usage statistics leave this computer only after your yes, and never with names, store data or chats. When I fail at something, the Tessaly team gets to read it, so that they can mend it. Keys and passwords are never sent.',
      options: ['Open Settings'],
    },
  },
  'Do you remember what we talked about?': {
    ways: `
      do you know me
      do you remember me
      we talked yesterday, remember
      do you still know what i wanted last week
      like we did last time
      same as last time please
      where is our old conversation
      the chat is gone
      how do i delete this chat
      clear the conversation
      can i start a new chat
      i want to empty this window
      can my wife read what i wrote here
      what did we say about the banner
      did you forget what i said
      how do i see old messages
      can you remember that for next time
      is our chat saved
      i hit something and now the chat is empty
      last week you gave me a nice sentence for the banner, what was it again?
      do i have to explain everything again next time
      where did all our messages go
      can i read what i wrote yesterday
      the conversation is getting long, can we start fresh
      you forgot what i told you
      do you still know which colour i liked
      how do i clear all this text
      do you know what i said before
    `,
    reply: {
      text: 'This chat stays here for each store, and I go on where we left off. “Clear chat” empties it, and your design stays as it is.',
    },
  },
  'Can my store have a new web address?': {
    ways: `
      we move to a new web address next month
      our website gets another address
      we change our domain, will the app still work
      i have a new domain
      the shop moves from wordpress to shopify
      will the app still work when my website moves
      my web address has changed, who do i tell
      my shop moved to a new address on the web
      my website has a new address
      we changed our domain
      we have a new domain, does the app know
      the address of my online shop is different now
    `,
    reply: {
      text: 'I can’t change the address of a store. The Tessaly team can tell you how the app finds your shop there.',
      options: ['Can I talk to a person?'],
    },
  },
  'Can this program speak my language?': {
    ways: `
      and this program itself can i have it in spanish
      can tessaly-ai be in french
      the menus here are in english, can i change that
      can i have this window in german
      how do i change the language here
      my english is bad, can you write in german
      is there a french version of this program
      i want the menus here in my language
      parlez-vous français
      do you speak hindi
      can you talk dutch with me
      change the language of this window
      everything here is in english, i don't understand it
      do you understand spanish
      können sie deutsch
      hablas español
      can i write in italian
      my mother only speaks turkish, can she use this
      switch the program to polish
      the buttons on the left are in english
      which languages do you speak
      i would rather write in arabic
      translate this program
      my english is not so good, can we do this in portuguese
      i'd understand the menus better in my own language
      my father helps me but he only reads arabic
      can you answer me in french please
      is it possible to have the screen in german
      can i write to you in my own language
      why do you answer in english
      i don't speak english very well
      you speak french perhaps?
      is it possible to use this in japanese?
      i don't speak english well
      can you speak german
      do you understand dutch
      parlez vous francais
      change the language here
      i pressed something and now its all in chinese
      everything here is in another language now
      the program is suddenly in spanish
      can i write in german
      can i also write in german
      do you speak german
      do you speak french
      can i talk to you in my language
      i prefer to write in turkish
      can we speak polish
      is there a hindi version
      i don't speak good english
    `,
    reply: {
      text: 'I answer in English, but this window speaks 13 languages: choose yours at the top right. Your store’s app has a language of its own.',
      options: ['Which language does my app speak?'],
    },
  },
  'Can this window look different?': {
    ways: `
      the program itself is too bright
      can this window be dark
      dark mode for the program, not the app
      not the app, this program here
      i want tessaly in dark
      the letters here in the window are too small
      i can't read the chat, it is so tiny
      make the chat bigger
      can i zoom in here
      this window hurts my eyes at night
      the phone here is too small to see anything
      how do i make the phone on the right bigger
      the chat takes too much room
      can i hide the left side
      the list on the left is in my way
      make this window wider
      full screen
      i have bad eyes, the letters in this window are much too small for me
      in the evening this white screen blinds me
      can you make what you write larger so i can read it
      can the chat be wider
      this program is too white, can it be dark
      how do i make everything on this screen bigger
      the text you write is so small
      the letters in this program are made for ants
      this window is too small
      i can't read this chat
      can you make the chat bigger
    `,
    reply: {
      text: 'This window has a light and a dark look: choose it in Settings under “Appearance”. Ctrl and + make all in it larger, on a Mac ⌘ and +.',
      options: ['Open Settings'],
    },
  },
  'How do I get the newest Tessaly-AI?': {
    ways: `
      is there a new version of this program
      do i have to update tessaly
      it says a new version is ready
      which version do i have
      how do i update this program
      this program is too old, it says
      should i install the update
      what is new in this version
      when is the next version coming
      uninstall this program
      do i need to restart for the update
      it asks me to install a new version, should i?
      my program looks different from my friend's
      is there something new in this version
      what is new in this program
      which version is this
      whats new in tessaly
      what's new here
      what has changed in this program
      is there a newer version of this program
    `,
    reply: {
      text: 'It updates itself: a new version downloads in the background and is installed the next time you open the program. Settings tells which one you have.',
      options: ['Open Settings'],
    },
  },
  'Does the app need my computer?': {
    ways: `
      do i need to keep my computer on for the app to work
      does the app stop when i turn my laptop off
      must this program run all the time
      what happens to the app when i close tessaly
      i'm away for two weeks, will the app keep running
      does the app go on while i'm on holiday
      what if i don't open this for a month
      what happens when my phone is off
      what happens when my computer is off
      does the app still work when i'm not here
      do i have to leave this open
      can i turn off the computer now
      do i need a server
    `,
    reply: {
      text: 'It runs on your customers’ phones, with or without your computer. You need this program only to change something.',
      options: ['Is my work saved?'],
    },
  },
  'Where does Tessaly-AI run?': {
    ways: `
      i bought a new laptop what now
      i have a new computer, what do i do
      new computer, do i start from zero
      how do i move to my new mac
      i got a new pc, where is my app
      can i log in somewhere else
      how do i install this on my other computer
      can i have tessaly on my laptop too
      does it run on windows
      i want to put this program on the computer in the shop as well
      how do i install this program on my laptop
      does it work on a mac
      how do i take this to another computer
      i have an old computer, does this run
      can my son open it at his place too
      do i need a special computer
      can i install this on my second computer
      what happens if my laptop breaks
      i get a new computer next week
      i work on a mac and my husband on windows
    `,
    reply: byWords([
      /\b(?:breaks?|broken?|broke|new|stolen|lost|dies|died|another|both|windows)\b/i,
      {
        text: 'Your design is kept in your Tessaly account. Sign in on another computer, with Windows, macOS or Linux, and go on where you were.',
      },
    ])({
      text: 'On computers with Windows, macOS or Linux. Sign in on another one, and your stores are there too.',
    }),
  },
  'Does it work without the internet?': {
    ways: `
      can i work offline
      we have no wifi in the shop
      no internet at the market, can i still do this
      it says no connection
      i'm on the plane
      the internet is down here
      our line is so bad, does that matter
      what if the wifi breaks while you work
      do my customers need internet for the app
      can't connect to tessaly
      it says tessaly can't be reached
      the connection is lost all the time
      does it run without network
      i only have mobile data
      we live on a farm and the internet comes and goes, does that matter?
      i want to do this on the train
      it says it can't reach the service
      the wifi in the shop is broken today, can i still work
      do i need to be online
      what if my internet is gone for a day
      it keeps saying there's no connection
      does the app work without internet
      can people use the app offline
      what if my customers have no signal
      does the app work on the train
      what does the customer see when he has no internet
      what happens when they have no internet
    `,
    reply: {
      text: 'Your shoppers need the internet to look around and to order, as on your website. So do you here: your design is kept in your Tessaly account.',
    },
  },
  'What can I do with the phone here?': {
    ways: `
      i want to see the other pages
      can i see the other pages too
      what does a product look like in the app
      how do i scroll in the phone
      can i click in the phone
      can i order something in the phone, is that a real order
      i ordered by mistake in the preview
      is the phone on the right real
      can i try my app in this window
      can i use the phone here like a real one
      can i touch the phone
    `,
    reply: {
      text: 'It is your real app: tap and scroll as on any phone. An order that you place there arrives in your shop, so cancel it there afterwards.',
      options: ['Test my checkout like a shopper'],
    },
  },
  'Is there a guide or a video?': {
    ways: `
      im more of a reader
      do you have something to read instead of a video
      can i print the instructions
      is there a manual
      where can i read how this works
      do you have a tutorial
      a video that explains it
      i want to learn this properly
      documentation
      is there a course
      can i watch somebody do it
      i learn better with a video
      instructions please
      a step by step guide
      where are the tips
      a handbook for my employee
      how did other shops do it
      a checklist would help
      is there a school for this
      where's the help page
      how do i train my staff on this
      i'm the type who first reads the instructions, where are they
      can i watch a film about how to do this
      my employee has to learn this, do you have something to read
      is there a list of what i should do first, second, third
      where do i find explanations
      is there a book about it
      teach me how to use this
      where can i learn more
      can somebody show me how it works
      a tutorial please
      where can i read more about it
    `,
    reply: {
      text: 'The Learn tab tells step by step what your app can do and how it gets to the stores, with sentences to try.',
      options: ['Open Learn', 'What can you do?'],
    },
  },
  'Do I have to know how to code?': {
    ways: `
      do i need to know how to code
      is it hard to use
      can i use this without coding
      do i need to code
      do i need programming
      do i have to be technical
      i cant code
      i am not a programmer
      do i need a developer for this
      is this hard to use
      i am not good with computers
      is it hard
      is it difficult
    `,
    reply: {
      text: 'No. You say in plain words what should be different, and see it on the phone. Each step can be taken back.',
      options: ['What can you do?', 'How do I publish my app?'],
    },
  },
  'Can I use the same design in my other shop?': {
    ways: `
      will the design be copied
      does the other shop get the same design
      is the design the same in both
      can i take the colours over
      copy this design to my second store
      i want both shops to look the same
      take the look from the other store
      use my first shop as a template
      my two shops should match
      can i duplicate the app
      transfer the design
      same colours as in my other shop
      can i send the design to a friend who also has a shop
      save it as a template
      one design for all my stores
      bring this over to the other shop
      we have two shops and the second should look exactly the same
      i spent a week on this one, i don't want to do it again for the other shop
      can the soap shop get the colours of the candle shop
      how do i take this design with me to another store
      my sister has a shop too, can she have my design
      both apps should look alike
      my second shop needs the identical look
      copy this to my other shop
      same look for both shops
      can you make a copy of the app for my second shop
    `,
    reply: {
      text: 'Each store has a design of its own, and I can’t copy one to another. Choose the other store at the top, and tell me the same wishes there.',
      options: ['Which stores do I have?'],
    },
  },
  'How do I choose another store?': {
    ways: `
      can i have two shops here
      how do i switch
      how do i switch shops
      how do i change between them
      and how do i get back to the first one
      switch to my other shop
      i want to work on the second store now
      this is the wrong shop
      why do i see the candles, i want the soap shop
      open the other store
      how do i get to my second shop
      go to the flower shop
      change the store
      i'm in the wrong store
      show me the other one of my shops
      where are my other stores
      we were talking about the other shop
      not this shop, the other one
      i have two shops and this is the one i don't want to work on
      now let's do the other shop
      how do i go from the bakery to the café
      you're showing me the wrong shop
      i want to change something in my second shop
      where can i pick the store
      hop over to the tea shop
      i'm in the wrong shop
      how do i get to the other store
      can i have more than one shop
    `,
    reply: {
      text: 'Press the name at the top of this window: it lists your stores, and adds new ones. I go with you to the one that you choose.',
      options: ['Which stores do I have?'],
    },
  },
  'What would you do?': {
    ways: `
      what do you think of my app
      be honest, is it any good
      do you like it
      is this pretty or not
      what would a professional do
      your opinion please
      which one is better
      a or b
      what is better for selling, first the banner or first the products
      does this look cheap
      is my app ugly
      would you buy something in this shop
      how does it compare to other shops
      rate my design
      what is wrong with it
      do you think my customers will like it
      is it too much
      am i colour blind or does it work
      what should i improve
      where would you start
      is it good enough
      tell me honestly what is missing
      do you think it needs something
      does this go well
      is the order of the page ok like this
      must i do that or does it not matter
      what do customers like to see first
      i can't decide between the two, which one do you find nicer?
      my husband says it's ugly and i say it's nice, who is right
      if this was your shop, what would you change
      tell me what isn't good about it
      is it better to show the cakes or the bread first
      would a customer of yours like that
      give me some feedback
      do you find this a nice app
      what do you think, is it ready to show
      should the reviews come before the products
      does this look professional
      which of these would sell more
      be frank with me, is it dreadful?
      does it feel right to you?
      what do you say, my brother says it is too much gold
      it pleases you like this?
      what needs fixing most
      must i make the pictures square or doesn't it matter
      should the {part} be bigger
      do the {part} have to be {colour}
      is it bad when the {part} is at the end
      should i hide the {part} or not
      does it matter how big the {part} is
      what do other shops do
      what would you change
      what should i do first
      any tips
      do you have ideas for me
      give me tips
      what do you recommend
      what is good for my shop
      how can i make it better
      what would make it better
      any advice
      what should i change
      is it any good
      what would look better
      which is nicer
      give me three ideas for the home page
      what would you change first
      how can i make it nicer
      is this good
      my partner doesn't like it
      i like it but my husband doesn't
      what's wrong with the way it is now
      what could be better about it
      let me see what you'd do with it, but don't do it yet
      the first thing to do, what is it
      let us begin at the beginning
      i'm not good with computers, can we go step by step
      what should i do today
      what should i do with my app today
      what would you do in my place
      what would you do if you were me
      if it was your shop
      what do you think about this
      what do you think
      tell me what to do
      what is the best thing i can do in five minutes
      what is the most important thing
      i have ten minutes, what shall i do
      i have only five minutes
      what helps the most
      what should i do with this app
      is my app good or bad
      what is your honest opinion
      be honest is it bad
      do you find it beautiful
      are you sure this is good
      is that normal
      do other shops do it like that
      what do the others do
      what makes a good app
      how do professionals do it
      what do other shops like mine do
      what do others in my business do
      what do others do
    `,
    reply: {
      text: 'First I would put right what is hard to read or does not work, then the looks. I can look your design over, and that changes nothing.',
      yes: 'Check my design for problems',
      options: ['Which look would suit what I sell?', 'Make my app look premium'],
    },
  },
  'Can I use pictures from Instagram?': {
    ways: `
      can i use my instagram photos
      take the pictures from our instagram
      my photos are all on facebook
    `,
    reply: {
      text: 'Save them on this computer first. Then press the + below the chat, and say where each one goes.',
    },
  },
  'How many pictures can I keep?': {
    ways: `
      my storage is full
      it says there is no room
      can i delete old pictures
      do i have enough space
      how many photos fit in
      is there a limit for pictures
      where do i throw away old photos
      get more storage
      how much room is left
      clean up my pictures
      does it cost more if i have many photos
      can i download my banner
      it says i've used almost all my space
      can i put in five hundred photos of my pots
      where do i delete the photos i don't use any more
      i have so many old banners, how do i throw them out
      how much space do my photos take
      can i save the banner to my computer
      what's my storage quota
      is there a limit for photos
    `,
    reply: {
      text: 'The Media tab downloads or deletes each picture, and the Settings tab shows how full your storage is.',
      options: ['Open Settings', 'Open Media'],
    },
  },
  'What is in a backup?': {
    ways: `
      does the backup include my products
      what does a backup save
      are my orders in the backup
      does a backup bring my old prices back
      is the logo in the backup too
    `,
    reply: {
      text: 'Your whole design: colours, sections, pictures and texts. Products and orders stay in your shop, and no backup changes them.',
      options: ['Open Backup'],
    },
  },
  'Can I delete backups?': {
    ways: `
      too many backups
      remove the old backups
      the list of backups is endless
      does a backup cost something
      can i clean up the backups
      there are two hundred versions in the list, i need only three
      i want to throw away the copies from last year
      do backups take up my storage
    `,
    reply: {
      text: 'On the Backup tab you can delete each of them, or let old ones be deleted automatically after a while.',
      options: ['Open Backup'],
    },
  },
  'What does Tessaly do?': `
    who is tessaly
    what kind of company are you
    what do i get from you
    what is all this good for
    my son says i need an app, why
    what does this program do for my shop
    how does tessaly make an app
    explain tessaly in one sentence
    is tessaly an app store
    what's in it for me
    a man at the market told me about tessaly, what is it
    why would my customers want an app when there is a website
    how does my shop become an app with this
    do i really need an app for twenty customers
    is tessaly a company or a program
    who made this program
    good evening, my daughter told me to try this. what is it
    explain this program to me
    why is yours better than other programs
    why should i use this and not another program
    my neighbour uses another program, why is this one better
    what is this
    what is this program
    what does this do
    what is this for
  `,
  'What is in my Media library?': `
    what pictures do you have of me
    show my photos
    which images did i upload
    list the posters
    do you have the photo of the sheep
    is the summer banner still somewhere
    how many pictures do i have
    what's in media
    which photos can we use
    the banners we made last year, are they here
    do you still have that photo with the sheep
    which of my photos did i send you already
    are there any pictures of us in here
    show what's in my picture collection
    where do my pictures go when i upload them
  `,
  'Which store are we working on?': `
    tell me the name of my store
    what is my shop called here
    in which shop am i
    am i in the right store
    whose shop is this
    which of my shops is this
    what shop is open now
    is this the flower shop or the soap shop
    are we changing the right one
    where am i working
  `,
  'Which language does my app speak?': `
    does my app work in french
    will the app be in dutch for my customers
    what language is the app in
    is my app in english or german
    which language do my customers see
    what language is set
    does the app use dutch
    in what language are the buttons
  `,
  'Give me design ideas from my own products and prices': `
    look at what i sell and suggest something
    ideas that fit my products
    what could i do with my range
    you know my products, what would you show
    something special for my kind of shop
    suggestions based on what we sell
    my prices are between 5 and 500, what do i do with that
    how should i present my things
    how can i show my products better
    which of my things would you put forward
  `,
  'Which address do my e-mails come from?': `
    from which address do the mails come
    who is the sender of the codes
    from whom do customers get mail
    which email do customers see
    do the mails come from me or from you
    what's our sender address
    my customers ask who sent that mail
    does it say tessaly in the mails
    the mails come from a strange address
    why does the code come from a mail address i don't know
  `,
  'Which font is this?': `
    what's this font called
    name of the font please
    what lettering do we have
    which typeface is used here
    i like this writing, what is it
    our printer asks which font we use
    what is the font of the headings
  `,
  'Show me the pop-up': `
    let the greeting appear again
    i want to see the window that opens at the start
    show the welcome again
    how does the pop-up look
    let me see the message at the start once more
    play the offer banner again
  `,
  'Show the splash screen': `
    let me see the start picture again
    how does it look when the app opens
    play the opening once more
    show what people see first when it starts
  `,
  'How much can I write to you?': {
    ways: `
      how many messages can i send you
      is there a limit in this chat
      how often can i ask you
      do i use up something when i write to you
      can i ask as much as i want
    `,
    reply: {
      text: 'As much as you like. The real assistant, which you connect in Settings, goes by your own Claude plan.',
      options: ['What is the real assistant?'],
    },
  },
  'What do the numbers on the left mean?': {
    ways: `
      what is that number on push ota
      what is the red 1 next to publish
      why are there 3 changes waiting
      why is there a 3 on the blue button
      what is the number on the button
      what does the 2 on the button mean
      why does the button say 3
      what does the 3 beside push ota mean
      there is a number next to publish, is something wrong
      what are the little numbers in the menu
      there's a red dot next to publish
      what's the red dot
      a little number beside push ota
      whats that red 2 on the left
      there is a 3 next to push ota
    `,
    reply: {
      text: 'They count what waits for you there: beside Publish what needs a look, beside Push OTA the changes of your design that your customers don’t have yet.',
      options: ['What will my next update change?'],
    },
  },
  'What is new?': {
    ways: `
      yesterday there was a bell with a 4 now its gone
      what does the number at the bell mean
      where are the notices i had yesterday
      there was a message at the top, what was that
      the bell shows a 2
      whats new
      what is new
      anything new
      is there anything new
      any news
      what happened since yesterday
      did anything happen
    `,
    reply: {
      text: 'The bell at the top lists what happened meanwhile: builds, updates, and what went to the stores.',
      options: ['Is my app live yet?', 'What did you change?'],
    },
  },
  'How do I hide this chat?': {
    ways: `
      how do i turn off this chat
      can you be quiet
      close the chat
      i want more room for the page
      the chat is in the way
      make the chat go away
      can i switch you off
      how does one hide the chat on purpose
      can i close the chat for a while
      i want to see only the phone, not the chat
    `,
    reply: {
      text: 'Press “Hide chat” at the top right. The same button brings it back.',
    },
  },
  'Can I speak instead of typing?': {
    ways: `
      can i talk to you instead of writing
      my hands are full of dough, can i speak
      i type so slowly, can i say it
      is there a microphone
      can i send a voice message
      do you hear me
      do you have ears
      can i dictate
      i'd rather talk than type
      typing is hard for me
      voice control
      can i call you and tell you what i want
      do you understand when i speak
      can you read your answers aloud
      speak to me
      can the app talk
      can you talk
      do you have a voice
      can you read it to me
    `,
    reply: {
      text: 'I read only what is typed. Most computers have a dictation of their own, which types for you.',
    },
  },
  'Can I call you?': {
    ways: `
      phone number of support
      is there a hotline
      is there a phone line for this
      do you have a telephone number
      is there a lady or a gentleman at tessaly i could ring
      can i ring you up
      is there a phone number for help
      can i call you
      your phone number please
      can you call me
      can somebody call me
      can somebody call me back
      can you ring me
      can someone call me
      can somebody phone me
      do you have a phone number
      can somebody from tessaly call me
      is there nobody there with a telephone?
      someone from your team should ring me back
      can i book a call with an expert
      can we have a meeting
      do you have a whatsapp for support
      who do i call when it doesn't work
      is there a phone number i can call you on
      i'd rather ring somebody
      could somebody give me a ring
      whats your number
      i want to phone you
      can we do a video call
      call me please
    `,
    reply: {
      text: 'There is no phone number, but the Tessaly team answers by e-mail within 24 hours. I can write to them for you.',
      options: ['Report a problem to the Tessaly team'],
    },
  },
  'Can two people work at the same time?': {
    ways: `
      can two people from my team work on this at the same time
      do we overwrite each other
      can we both change things
      what if my wife changes something while i do
      is it a problem if two of us change things on the same day
      is it possible to work on it together
      two people at the same time
      can two people work at the same time
      my husband and i both have it open, is that a problem
      what happens if we both change something
      can i work here while my colleague does too
      does it mix up when we are both in here
    `,
    reply: {
      text: 'You can both work here: each change is saved one after the other, so none is lost. It is the same design, so tell each other what you are doing.',
      options: ['Who changed this?'],
    },
  },
  'Should I share my password?': {
    ways: `
      give somebody else the login
      should i give her my password
      my niece is gonna help me out with this, does she need her own password?
      several people in one account
      can my brother use my login
      i give my login to the web guy, ok?
      we all use the same password
      does everybody need their own account
      can we share one account
    `,
    reply: {
      text: 'Better not. Invite them on the Store settings tab, with a Tessaly account of their own: so you see who changed what, and can take the access away again.',
      options: ['Open Store settings'],
    },
  },
  'How long are backups kept?': {
    ways: `
      how long are backups kept
      do old versions delete themselves
      do old backups go away by themselves or do i have to tidy up
      how many of these backups are kept
      how long do you keep old versions
      how many backups can i have
      is there a limit for backups
      will last year's design still be there
      do backups expire
      how far do the backups go back
      do you delete my old designs at some point
    `,
    reply: {
      text: 'Until you delete them, up to 200 for each store. On the Backup tab you can have old ones deleted by themselves after a time that you choose.',
      options: ['Open Backup'],
    },
  },
  'How often do you make a backup?': {
    ways: `
      do i have to make backups myself
      how often do you make a backup
      when do you make a backup
      is there a backup every day
      do you back up by yourself
      does it make copies automatically
      must i remember to make a backup
      when is a backup saved
    `,
    reply: {
      text: 'By myself before each of my changes, and before you publish or bring an older design back. You can save one of your own whenever you like.',
      options: ['Save a backup now', 'Open Backup'],
    },
  },
  'Can I give a backup a name?': {
    ways: `
      can i give a backup a name
      can i call a backup christmas so i find it again
      how do i rename a backup
      i want to call this version summer
      can i write something beside a backup
      the backups all have the same name, how do i find mine
    `,
    reply: {
      text: 'Yes. Type it on the Backup tab before you save one, or press “Rename” beside an older one.',
      options: ['Open Backup'],
    },
  },
  'What is the clock above the phone?': {
    ways: `
      what is the clock for
      what does the clock do
      what's that clock symbol
      what is the little clock at the top
      where is the history
      where can i see all the changes i made
      is there a list of everything that was changed
      how do i open the history
      what is design history
    `,
    reply: {
      text: 'It opens the history of your design: every change with its day and who made it. Point at one, and you can go back to before it.',
      options: ['What did you change?'],
    },
  },
  'What does “Compare” do?': {
    ways: `
      what does compare do
      what is compare for
      how do i see the old and the new one next to each other
      can i see my published app beside the new one
      what's the compare button
      can i compare it with what customers see now
    `,
    reply: {
      text: 'It shows the app as your customers have it beside the design that you are working on.',
      options: ['What will my next update change?'],
    },
  },
  'Can I use Tessaly-AI on a phone or tablet?': {
    ways: `
      is there a tessaly for my ipad
      can i do this from my phone
      can i work on this on the train with my tablet
      is there a way to use this from my telephone
      can i use tessaly on my ipad in the kitchen
      can i do all this on my phone instead of the computer
      can i do this on the sofa with my tablet
      is there an app for making the app
      can i do this on my phone
      can i use this program on my ipad
      is there a phone app of tessaly
      do u have a mobile version of this
      can i use tessaly on my ipad
      is there an app of this program for my phone
      can i work on this from my phone
      can i use this on my ipad
      can i change the colours from my phone
      is there a mobile app for you
      i only have a phone, no computer
      does this work on a tablet
      can i chat with you on my phone too
    `,
    reply: {
      text: 'This program runs on computers with Windows, macOS or Linux. The app that you make here is for phones and tablets.',
      options: ['Can I see it on my phone?'],
    },
  },
  'Where are my own pictures?': {
    ways: `
      where are my pictures
      where are the photos i sent you
      where did my uploaded picture go
      where are the posters you made
      where do i see my pictures
      i'm looking for the place where the pictures are
      where do i find the pictures i uploaded
      where did the photo go that i sent you
      where are all the photos
      where do you keep my images
      i uploaded a logo yesterday, where is it
      where's the picture you made for me
    `,
    reply: {
      text: 'On the Media tab. There you use them in the app, download them or delete them.',
      options: ['Open Media'],
    },
  },
  'What is the difference between building and publishing?': {
    ways: `
      is publishing the same as building
      whats the difference between build and publish tab
      is building the same as publishing
      i built it, is it published now
      do i have to build before i publish
      what's the build tab for and what's the publish tab for
      why are there build and publish
      what happens when i build
    `,
    reply: {
      text: 'A build makes the app itself. Publishing then sends that build to the App Store or Google Play, where people get it.',
      options: ['How do I publish my app?'],
    },
  },
  'Can I download my design?': {
    ways: `
      export the design
      can i export my design
      can i download my design
      can i save the design on my own computer
      how do i get the design as a file
      can i have the files of my app
      i want a copy on a usb stick
      can i have the source code
    `,
    reply: {
      text: 'No, it is kept in your Tessaly account, with its backups. Pictures of it can be saved on the Media and the Screenshots tab.',
      options: ['Open Backup', 'Open Media'],
    },
  },
  'What happens when I delete a picture?': {
    ways: `
      if i delete a picture is that gone
      can i get a deleted picture back
      i deleted a photo in media, is it lost
      does the banner vanish when i delete its picture
      are deleted pictures gone forever
      what if i delete a picture that's in the app
      i threw away the wrong photo
    `,
    reply: {
      text: 'It is gone from the Media tab for good, and sections that show it may lose it. What is saved on this computer stays.',
      options: ['Open Media'],
    },
  },
  'What is the bell icon?': `
    what is the bell for
    the bell at the top what is that
    what does the bell do
    what is the little bell for
    there is a number on the bell
    remove the bell
  `,
  'How do I get rid of the number beside a tab?': {
    ways: `
      how do i get rid of the red number
      how do i make the numbers on the left go away
      how do i get rid of the number
      why is there a red thing next to publish, how do i get rid of it
      there is a number beside publish, what happens if i ignore it
      the red dot is annoying, make it go away
      is it bad if i leave the number there
      can i ignore the red number
      do i have to do something about the number on the left
    `,
    reply: {
      text: 'Do what waits there, and it goes: send the update on the Push OTA tab, or follow the steps on the Publish tab. Nothing bad happens if you leave it.',
      options: ['What will my next update change?'],
    },
  },
  'Who is behind Tessaly?': {
    ways: `
      whats your company called
      are you insured
      where is your company
      since when does tessaly exist
      are you a big company
      who owns tessaly
      in which country are you
      are you european
      how many people work at tessaly
      can i trust you people
    `,
    reply: {
      text: 'The Tessaly team makes this program. What I don’t know about them, they tell you by e-mail.',
      options: ['Can I talk to a person?'],
    },
  },
  'What must I know first?': {
    ways: `
      what do i have to learn
      do i have to learn much
      is there a lot to learn
      my son set this up and left for uni, what do i need to know
      somebody else made this app, what do i have to know
      i take over from my colleague, what is important
      just tell me the 3 most important things
      too long. in short please
      the most important things in short
      i don't want to read all that, what do i have to know
      sum it up for me
      explain this program in three sentences
      give me the short version
      what's the main thing to know here
      i have five minutes, how does this work
    `,
    reply: {
      text: 'Three things: say here what should be different, and the phone shows it. Nothing reaches your customers before your yes. “Undo it” takes each step back.',
      options: ['What can you do?', 'How do I publish my app?'],
    },
  },
  'What if somebody has no e-mail address?': {
    ways: `
      my father has no email, can he still get in
      he doesnt have email
      she has no e-mail address
      can i invite somebody without an email
      do they need an email to work here
      my colleague never uses email
    `,
    reply: {
      text: 'To work here they need one, for a Tessaly account of their own. Free ones are made in a few minutes at many providers.',
      options: ['Can my colleague work on this too?'],
    },
  },
  'What may a builder do?': {
    ways: `
      my employee works on the app too, can he publish it by accident
      can he publish it by accident
      can somebody publish it without me
      what may a builder do
      what can he do wrong with builder
      what is the difference between viewer and builder
      what is a builder
      can a builder delete my store
      can a builder invite others
      which rights does a builder have
      can she publish when she is a builder
    `,
    reply: {
      text: 'A builder can change the design, build the app and publish it; a viewer only looks. The store’s settings stay with its owner.',
      options: ['Open Store settings'],
    },
  },
  'Do I have to do this today?': {
    ways: `
      is that urgent
      do i have to do it now
      is there a deadline
      can that wait until next week
      how much time do i have for this
      must it be done today
      what if i do it later
    `,
    reply: {
      text: 'Take your time: what you have done is saved, and your customers notice nothing until you send something.',
      options: ['What must I know first?'],
    },
  },
  'Can two people use this computer?': {
    ways: `
      how do i log in as another user on this laptop
      my wife uses this computer too, does she see my shop then
      my wife uses it too
      two accounts on one computer
      we share this laptop, is that a problem
      can my son sign in here with his own account
      switch to another account
      how do i change the user
      log in with a different account
      does the next person see my store
    `,
    reply: {
      text: 'Yes. Press your name at the bottom left and then “Sign out”, and the other one signs in. Each sees the stores of their own account.',
      options: ['How do I choose another store?'],
    },
  },
  'What is the difference between undo and a backup?': {
    ways: `
      whats the difference between undo and backup
      undo or backup, which one should i use
      when do i need a backup and when undo
      is the clock the same as a backup
      backup, history, undo, what's what
      which one should i use if i just don't like the last thing
      why are there backups when there is undo
    `,
    reply: {
      text: '“Undo it” takes back the last change. A backup brings a whole earlier design back, and the clock above the phone lists each change in between.',
      options: ['Undo it', 'Open Backup'],
    },
  },
  'Can you send me a summary?': {
    ways: `
      can u send me a summary of what we did today
      send me that by mail
      can you mail me what you said
      copy it for me
      can i print this chat
      write down what we did
      can i have our conversation as a file
      send the answer to my phone
      i want a list of today's work
    `,
    reply: {
      text: 'I can’t send anything, but this chat stays here, and the clock above the phone lists all that was changed.',
      options: ['What did you change?'],
    },
  },
  'How do I clear the bell?': {
    ways: `
      how do i get rid of the number at the bell
      the bell is annoying, can i turn that off
      can i switch the notices in this program off
      mark everything as read
      how do i turn off the bell
      the bell keeps showing a number
    `,
    reply: {
      text: 'Press the bell: what you open there counts as read, and the number goes.',
      options: ['What is new?'],
    },
  },
  'Can I see the app as a new customer does?': {
    ways: `
      how do i see my app like a customer who never was here
      what does a new customer see first
      can i look at it as a stranger
      the phone here is always the same user
      how does it look when nobody is signed in
      can i log out on the phone here
      can i see it as a guest
    `,
    reply: {
      text: 'Press “Log Out” on the profile page of the phone here: then it shows the app as a guest sees it.',
      options: ['Show me the profile page'],
    },
  },
  'What must an invited person do?': {
    ways: `
      my daughter should get access, what does she have to do
      what does she have to do
      what must my colleague do to get in
      i invited my sister, what now
      how does he join
      does she have to install something
      i invited her, how does she get in
    `,
    reply: {
      text: 'They need a Tessaly account with just the e-mail address that you invite: they sign in with it, and find your store at the top of the window.',
      options: ['Open Store settings'],
    },
  },
  'How does the iPhone preview work?': {
    ways: `
      it says only on mac
      the ios preview is locked
      why can't i open the iphone preview
      the iphone tab says i need a mac
      can i see how the app looks on an iphone, it says only on mac
      what is xcode
      how do i get the iphone on the screen
      why is there a lock at ios
    `,
    reply: {
      text: 'A true iPhone on the screen needs a Mac with Apple’s Xcode. On any other computer the phone beside this chat shows your app, and it looks much the same.',
      options: ['Can I see it on my phone?'],
    },
  },
  'What if an invited person gets no mail?': {
    ways: `
      i invited my daughter but she didn't get a mail
      he can't see my store, i invited him
      does she get a mail from you
      she didnt get a mail
      my colleague got no invitation
      the invitation for my sister never came
      i added her but she sees nothing
      she signed in and there is no store
    `,
    reply: {
      text: 'Invited people find your store when they sign in: no mail has to arrive. Look on the Store settings tab whether the address is written right.',
      options: ['Open Store settings'],
    },
  },
  'Can I work with a slow connection?': {
    ways: `
      my internet is slow does that matter
      can i work offline and send it later
      i have bad wifi in the shop
      can i do this on the train
      what if the connection breaks off
      the internet is gone, what now
    `,
    reply: {
      text: 'A slow connection is fine: changes are small, and each is saved as soon as it gets through. Without any connection you have to wait, as your design is kept in your Tessaly account.',
      options: ['Is my work saved?'],
    },
  },
  'How do I find the right backup?': {
    ways: `
      which one is from monday
      how do i find the backup from monday
      which backup is the one with the red banner
      how do i know which one to take
      what if i take the wrong backup
      and if its the wrong one
      can i look at a backup before i take it
      what does this backup look like
      there are so many backups, which one is it
      what if it was the wrong version
    `,
    reply: {
      text: 'Each has its day and time, and what you wished for before it. Press “Preview” on the Backup tab: the phone shows it, and nothing changes yet.',
      options: ['Open Backup'],
    },
  },
  'Where is Tessaly’s VAT number?': {
    ways: `
      whats your vat number
      i need your tax number for my accountant
      where is the vat id of tessaly
      your company's tax id please
      what is your company address for the bill
    `,
    reply: {
      text: 'On each bill: they stand in your Tessaly account, on the Tessaly website.',
    },
  },
  'What do I do when somebody leaves?': {
    ways: `
      my assistant left the company yesterday
      she knows my password
      an employee has left, what do i do
      she knows my password and the apple one
      my old web designer still knows the login
      i fired somebody who had access
      how do i protect the shop when somebody leaves
      my ex knows my password
    `,
    reply: {
      text: 'Take their access away on the Store settings tab. If they knew your passwords, change those too: Tessaly’s on its website, and those of your Apple, Google and shop accounts there.',
      options: ['Open Store settings', 'How do I change my password?'],
    },
  },
}
