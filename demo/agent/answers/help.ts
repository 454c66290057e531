import { tabNamedIn } from '../wishes/window-tabs'
import { type Answers, byWords } from './answer'

const IDEAS = ['Make my app look premium', 'Glass tab bar', 'Colour my app after my banner']

/** How Tessaly works, undo and backups, complaints, and what is said in any conversation. */
export const helpAnswers: Answers = {
  'How do I get an older design back?': {
    text: 'Nothing is lost: “Undo it” takes back one step, and the Backup tab shows every earlier design on a phone and brings it back.',
    options: ['Undo it', 'Open Backup'],
  },
  'Is my work saved?': {
    text: 'Each change is saved at once, with a backup of the design before it. You can close Tessaly-AI whenever you like.',
    options: ['Save a backup now', 'Open Backup'],
  },
  'What do my customers see now?': {
    text: 'They see the design that was last sent. The Push OTA tab lists what has changed since then; the phone here shows the newest.',
    options: ['Open Push OTA', 'Is my app live yet?'],
  },
  'Do my customers see my changes at once?': {
    text: 'Only you see what you change here, on this phone. Your customers get it when you send an update, and I ask you before that.',
    yes: 'What will my next update change?',
    options: ['How do I publish my app?'],
  },
  'Who changed this?': {
    text: 'The clock above the phone lists every change with its day, and who made it.',
    options: ['What did you change?', 'Open Backup'],
  },
  'What is the difference between hiding and removing?': {
    text: 'What is hidden keeps its words and pictures, and comes back whenever you like. What is removed comes back only with “Undo it” or from the Backup tab.',
  },
  'Can I suggest something?': {
    text: 'Gladly. Write “Tell the Tessaly team that”, and your idea. I show you the letter before it goes out.',
  },
  'Can I talk to a person?': {
    text: 'The Tessaly team helps: I can write to them for you, and the card “Need help?” at the end of the Build tab does too.',
    options: ['Report a problem to the Tessaly team', 'Open Build'],
  },
  'How soon does the Tessaly team answer?': {
    text: 'Within 24 hours, by e-mail. Nothing there? Look into your spam folder, or write once more.',
    options: ['Report a problem to the Tessaly team'],
  },
  'Can I redo it?': {
    text: 'Say your wish once more, and I do it again. The Backup tab also has the design from before it was taken back.',
    options: ['Open Backup'],
  },
  'Why do you change things?': {
    text: 'Sorry. I change only what your message asks for, as far as I understand it, and “Undo it” takes the last change back.',
    options: ['Undo it', 'What did you change?'],
  },
  'Why do you always ask?': {
    text: 'I ask where a message may mean several things, so that nothing changes that you don’t want. Name one part and what should happen to it, and I do it at once.',
    options: ['Make the buttons bigger', 'What can you do?'],
  },
  'Not there': { text: 'Where shall it be then? Name what stands beside it, such as “under the banner”.' },
  'Which one do I mean?': {
    text: 'Which one do you mean? Name the part of your app and what should happen to it, such as “make the banner smaller”.',
  },
  'Why?': {
    text: 'What I know of it stands in my last reply. Ask me in a whole sentence, such as “Why is my app not live yet?”, and I look again.',
    options: ['What can you do?'],
  },
  'Why don’t you understand me?': {
    text: 'I am sorry. I am only the demo’s assistant and know a few hundred wishes by heart; the real one understands plain speech. Name one thing and what should happen to it, such as “Make the buttons bigger”.',
    options: ['What can you do?', 'Undo it'],
  },
  'I only tell you that': {
    text: 'I see. What should your app do about it? Name one thing, or let me look first.',
    options: ['Check my design for problems', 'Which look would suit what I sell?', 'How do I sell more?'],
  },
  'I am glad to hear that': { text: 'No harm done. What shall we do next?', options: IDEAS },
  'Why is it so slow?': {
    text: 'A page with many sections and videos takes longer. I can look your design over for what holds it up.',
    options: ['Check my design for problems', 'How is my app designed right now?'],
  },
  'The phone shows nothing': {
    text: '“Reload preview”, the round arrow above the phone, shows your app anew. Should it stay like that, I write to the Tessaly team.',
    options: ['Report a problem to the Tessaly team'],
  },
  'Can my colleague work on this too?': {
    text: 'Yes: invite them on the Store settings tab. They need a Tessaly account of their own, and each change is saved one after the other.',
    options: ['Open Store settings'],
  },
  'Can somebody look without changing anything?': {
    text: 'Yes. Where you invite them on the Store settings tab, choose “Viewer”: they look, and change nothing. A “Builder” can build and publish too.',
    options: ['Open Store settings'],
  },
  'How do I take somebody’s access away?': {
    text: 'On the Store settings tab, among those who have access: remove them there, and they are out at once.',
    options: ['Open Store settings'],
  },
  'Is this my real shop?': {
    text: 'This is a demo with example shops: nothing that you do here reaches real customers. All works as it will with your own shop, so try whatever you like.',
    options: ['Add my store', 'What can you do?', 'Surprise me'],
  },
  'Can I try it first?': {
    text: 'Yes. Nothing reaches your customers before you say so: change what you like, and look at it on the phone here.',
    options: ['Surprise me', 'How do I publish my app?'],
  },
  'Who can see my store here?': {
    text: 'You, and those whom you invited on the Store settings tab. Everybody else sees your app as you published it.',
    options: ['Open Store settings'],
  },
  'What happens when I stop paying?': {
    text: 'I don’t know that: it depends on your plan. The Tessaly team can tell you before you decide, and their e-mail address stands at the end of the Build tab.',
    options: ['Open Build'],
  },
  'How do I sign out?': { text: 'Press your name at the bottom left, and then “Sign out”.' },
  'How do I change my password?': {
    text: 'Your password and your e-mail address belong to your Tessaly account, and are changed on the Tessaly website.',
  },
  'How do I change the name of my app?': {
    text: 'The name under the app’s icon stands on the App details tab. At the top of the app I can show the name of your shop.',
    options: ['Open App details', 'Show the name of my shop in the header'],
  },
  'Where do I find things here?': (words) =>
    tabNamedIn(words) ?? {
      text: 'The list on the left has a tab for each thing: Build makes the app, Testing tries it, Publish sends it to the stores. Here in the chat you just say what should be different, and nothing can go wrong: each step can be taken back.',
      options: ['What can you do?', 'How do I publish my app?'],
    },
  'Can I see it on other phones?': byWords([
    /\b(?:iphones?|ios)\b/i,
    {
      text: 'On an iPhone it looks much the same as on the phone beside this chat. Above that stands “iOS”, which shows a true iPhone where this runs on a Mac.',
      options: ['Can I see it on my phone?'],
    },
  ])({
    text: 'The app fits itself to each screen. Above the phone beside this chat you can choose other devices to look at.',
    options: ['Check every page of my app', 'Can I see it on my phone?'],
  }),
  'Can you do it by itself at a certain time?': {
    text: 'I can’t plan a change for later: your design is as it is until you change it. Prepare it now, and send the update on the day. A countdown ends by itself.',
    options: ['Add a countdown', 'What will my next update change?'],
  },
  'Are there templates?': {
    text: 'I know whole looks instead, made from your own colours and pictures. Each takes one press, and another takes it back:',
    options: ['Make my app look premium', 'Make it look more modern', 'Design my app from my website'],
  },
  'Make it look like another app': {
    text: 'I copy no other app, but I can go the same way with yours. What do you like about it?',
    options: ['Make my app look premium', 'Make it look more modern', 'Minimal product cards'],
  },
  'How do I send you a picture?': {
    text: 'Press the + below the chat, or drop the file on the chat, and say what it is for: the banner, your logo, the Media library. It can have up to 25 MB.',
  },
  'Can I change things by hand?': {
    text: 'Yes. Press “Designer” at the top of the Design tab: it lists each section and look with its own settings, and changes save as you make them.',
    options: ['What can you do?'],
  },
  'What is the real assistant?': byWords([
    /\b(?:pays?|paying|paid|costs?|money|free|price|extra|bill|bills)\b/i,
    {
      text: 'I cost nothing. The real assistant runs on a Claude plan of your own, which you pay to its maker and not to Tessaly.',
      options: ['Open Settings'],
    },
  ])({
    text: 'The demo comes with me, a small program that knows wishes by heart. The real assistant understands plain speech: it needs Claude Code on this computer, which you connect in Settings.',
    options: ['Open Settings', 'What can you do?'],
  }),
  'Are you a real person?': {
    text: 'No, I am a small program: the demo’s assistant. Behind the Tessaly team’s e-mail address are people.',
    options: ['Can I talk to a person?', 'What can you do?'],
  },
  'What happens to what I write here?': {
    text: 'Usage statistics leave this computer only after your yes, and never with names, store data or chats. When I fail at something, the Tessaly team gets to read it, so that they can mend it. Keys and passwords are never sent.',
    options: ['Open Settings'],
  },
  'Do you remember what we talked about?': {
    text: 'This chat stays here for each store, and I go on where we left off. “Clear chat” empties it, and your design stays as it is.',
  },
  'Can my store have a new web address?': {
    text: 'I can’t change the address of a store. The Tessaly team can tell you how the app finds your shop there.',
    options: ['Can I talk to a person?'],
  },
  'Can this program speak my language?': {
    text: 'I answer in English, but this window speaks 13 languages: choose yours at the top right. Your store’s app has a language of its own.',
    options: ['Which language does my app speak?'],
  },
  'Can this window look different?': {
    text: 'This window has a light and a dark look: choose it in Settings under “Appearance”. Ctrl and + make all in it larger, on a Mac ⌘ and +.',
    options: ['Open Settings'],
  },
  'How do I get the newest Tessaly-AI?': {
    text: 'It updates itself: a new version downloads in the background and is installed the next time you open the program. Settings tells which one you have.',
    options: ['Open Settings'],
  },
  'Does the app need my computer?': {
    text: 'It runs on your customers’ phones, with or without your computer. You need this program only to change something.',
    options: ['Is my work saved?'],
  },
  'Where does Tessaly-AI run?': byWords([
    /\b(?:breaks?|broken?|broke|new|stolen|lost|dies|died|another|both|windows)\b/i,
    {
      text: 'Your design is kept in your Tessaly account. Sign in on another computer, with Windows, macOS or Linux, and go on where you were.',
    },
  ])({
    text: 'On computers with Windows, macOS or Linux. Sign in on another one, and your stores are there too.',
  }),
  'Does it work without the internet?': {
    text: 'Your shoppers need the internet to look around and to order, as on your website. So do you here: your design is kept in your Tessaly account.',
  },
  'What can I do with the phone here?': {
    text: 'It is your real app: tap and scroll as on any phone. An order that you place there arrives in your shop, so cancel it there afterwards.',
    options: ['Test my checkout like a shopper'],
  },
  'Is there a guide or a video?': {
    text: 'The Learn tab tells step by step what your app can do and how it gets to the stores, with sentences to try.',
    options: ['Open Learn', 'What can you do?'],
  },
  'Do I have to know how to code?': {
    text: 'No. You say in plain words what should be different, and see it on the phone. Each step can be taken back.',
    options: ['What can you do?', 'How do I publish my app?'],
  },
  'Can I use the same design in my other shop?': {
    text: 'Each store has a design of its own, and I can’t copy one to another. Choose the other store at the top, and tell me the same wishes there.',
    options: ['Which stores do I have?'],
  },
  'How do I choose another store?': {
    text: 'Press the name at the top of this window: it lists your stores, and adds new ones. I go with you to the one that you choose.',
    options: ['Which stores do I have?'],
  },
  'What would you do?': {
    text: 'First I would put right what is hard to read or does not work, then the looks. I can look your design over, and that changes nothing.',
    yes: 'Check my design for problems',
    options: ['Which look would suit what I sell?', 'Make my app look premium'],
  },
  'Can I use pictures from Instagram?': {
    text: 'Save them on this computer first. Then press the + below the chat, and say where each one goes.',
  },
  'How many pictures can I keep?': {
    text: 'The Media tab downloads or deletes each picture, and the Settings tab shows how full your storage is.',
    options: ['Open Settings', 'Open Media'],
  },
  'What is in a backup?': {
    text: 'Your whole design: colours, sections, pictures and texts. Products and orders stay in your shop, and no backup changes them.',
    options: ['Open Backup'],
  },
  'Can I delete backups?': {
    text: 'On the Backup tab you can delete each of them, or let old ones be deleted automatically after a while.',
    options: ['Open Backup'],
  },
  'How much can I write to you?': {
    text: 'As much as you like. The real assistant, which you connect in Settings, goes by your own Claude plan.',
    options: ['What is the real assistant?'],
  },
  'What do the numbers on the left mean?': {
    text: 'They count what waits for you there: beside Publish what needs a look, beside Push OTA the changes of your design that your customers don’t have yet.',
    options: ['What will my next update change?'],
  },
  'What is new?': {
    text: 'The bell at the top lists what happened meanwhile: builds, updates, and what went to the stores.',
    options: ['Is my app live yet?', 'What did you change?'],
  },
  'How do I hide this chat?': {
    text: 'Press “Hide chat” at the top right. The same button brings it back.',
  },
  'Can I speak instead of typing?': {
    text: 'I read only what is typed. Most computers have a dictation of their own, which types for you.',
  },
  'Can I call you?': {
    text: 'There is no phone number, but the Tessaly team answers by e-mail within 24 hours. I can write to them for you.',
    options: ['Report a problem to the Tessaly team'],
  },
  'Can two people work at the same time?': {
    text: 'You can both work here: each change is saved one after the other, so none is lost. It is the same design, so tell each other what you are doing.',
    options: ['Who changed this?'],
  },
  'Should I share my password?': {
    text: 'Better not. Invite them on the Store settings tab, with a Tessaly account of their own: so you see who changed what, and can take the access away again.',
    options: ['Open Store settings'],
  },
  'How long are backups kept?': {
    text: 'Until you delete them, up to 200 for each store. On the Backup tab you can have old ones deleted by themselves after a time that you choose.',
    options: ['Open Backup'],
  },
  'How often do you make a backup?': {
    text: 'By myself before each of my changes, and before you publish or bring an older design back. You can save one of your own whenever you like.',
    options: ['Save a backup now', 'Open Backup'],
  },
  'Can I give a backup a name?': {
    text: 'Yes. Type it on the Backup tab before you save one, or press “Rename” beside an older one.',
    options: ['Open Backup'],
  },
  'What is the clock above the phone?': {
    text: 'It opens the history of your design: every change with its day and who made it. Point at one, and you can go back to before it.',
    options: ['What did you change?'],
  },
  'What does “Compare” do?': {
    text: 'It shows the app as your customers have it beside the design that you are working on.',
    options: ['What will my next update change?'],
  },
  'Can I use Tessaly-AI on a phone or tablet?': {
    text: 'This program runs on computers with Windows, macOS or Linux. The app that you make here is for phones and tablets.',
    options: ['Can I see it on my phone?'],
  },
  'Where are my own pictures?': {
    text: 'On the Media tab. There you use them in the app, download them or delete them.',
    options: ['Open Media'],
  },
  'What is the difference between building and publishing?': {
    text: 'A build makes the app itself. Publishing then sends that build to the App Store or Google Play, where people get it.',
    options: ['How do I publish my app?'],
  },
  'Can I download my design?': {
    text: 'No, it is kept in your Tessaly account, with its backups. Pictures of it can be saved on the Media and the Screenshots tab.',
    options: ['Open Backup', 'Open Media'],
  },
  'What happens when I delete a picture?': {
    text: 'It is gone from the Media tab for good, and sections that show it may lose it. What is saved on this computer stays.',
    options: ['Open Media'],
  },
  'How do I get rid of the number beside a tab?': {
    text: 'Do what waits there, and it goes: send the update on the Push OTA tab, or follow the steps on the Publish tab. Nothing bad happens if you leave it.',
    options: ['What will my next update change?'],
  },
  'Who is behind Tessaly?': {
    text: 'The Tessaly team makes this program. What I don’t know about them, they tell you by e-mail.',
    options: ['Can I talk to a person?'],
  },
  'What must I know first?': {
    text: 'Three things: say here what should be different, and the phone shows it. Nothing reaches your customers before your yes. “Undo it” takes each step back.',
    options: ['What can you do?', 'How do I publish my app?'],
  },
  'What if somebody has no e-mail address?': {
    text: 'To work here they need one, for a Tessaly account of their own. Free ones are made in a few minutes at many providers.',
    options: ['Can my colleague work on this too?'],
  },
  'What may a builder do?': {
    text: 'A builder can change the design, build the app and publish it; a viewer only looks. The store’s settings stay with its owner.',
    options: ['Open Store settings'],
  },
  'Do I have to do this today?': {
    text: 'Take your time: what you have done is saved, and your customers notice nothing until you send something.',
    options: ['What must I know first?'],
  },
  'Can two people use this computer?': {
    text: 'Yes. Press your name at the bottom left and then “Sign out”, and the other one signs in. Each sees the stores of their own account.',
    options: ['How do I choose another store?'],
  },
  'What is the difference between undo and a backup?': {
    text: '“Undo it” takes back the last change. A backup brings a whole earlier design back, and the clock above the phone lists each change in between.',
    options: ['Undo it', 'Open Backup'],
  },
  'Can you send me a summary?': {
    text: 'I can’t send anything, but this chat stays here, and the clock above the phone lists all that was changed.',
    options: ['What did you change?'],
  },
  'How do I clear the bell?': {
    text: 'Press the bell: what you open there counts as read, and the number goes.',
    options: ['What is new?'],
  },
  'Can I see the app as a new customer does?': {
    text: 'Press “Log Out” on the profile page of the phone here: then it shows the app as a guest sees it.',
    options: ['Show me the profile page'],
  },
  'What must an invited person do?': {
    text: 'They need a Tessaly account with just the e-mail address that you invite: they sign in with it, and find your store at the top of the window.',
    options: ['Open Store settings'],
  },
  'How does the iPhone preview work?': {
    text: 'A true iPhone on the screen needs a Mac with Apple’s Xcode. On any other computer the phone beside this chat shows your app, and it looks much the same.',
    options: ['Can I see it on my phone?'],
  },
  'What if an invited person gets no mail?': {
    text: 'Invited people find your store when they sign in: no mail has to arrive. Look on the Store settings tab whether the address is written right.',
    options: ['Open Store settings'],
  },
  'Can I work with a slow connection?': {
    text: 'A slow connection is fine: changes are small, and each is saved as soon as it gets through. Without any connection you have to wait, as your design is kept in your Tessaly account.',
    options: ['Is my work saved?'],
  },
  'How do I find the right backup?': {
    text: 'Each has its day and time, and what you wished for before it. Press “Preview” on the Backup tab: the phone shows it, and nothing changes yet.',
    options: ['Open Backup'],
  },
  'Where is Tessaly’s VAT number?': {
    text: 'On each bill: they stand in your Tessaly account, on the Tessaly website.',
  },
  'What do I do when somebody leaves?': {
    text: 'Take their access away on the Store settings tab. If they knew your passwords, change those too: Tessaly’s on its website, and those of your Apple, Google and shop accounts there.',
    options: ['Open Store settings', 'How do I change my password?'],
  },
}
