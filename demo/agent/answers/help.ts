import { answerAboutTab } from '../intents/window-tabs'
import type { AnswersByQuestion } from './answer'

const IDEAS = ['Make my app look premium', 'Glass tab bar', 'Colour my app after my banner']

/** Answers about how Tessaly works, undo and backups, complaints, and small talk. */
export const helpAnswers: AnswersByQuestion = {
  'How do I get an older design back?': {
    text: 'Nothing is lost: “Undo it” takes back one step, and the Backup tab shows every earlier design on a phone and brings it back.',
    options: ['Undo it', 'Open Backup'],
  },
  'Is my work saved?': {
    text: 'Each change is saved at once, so you can close Tessaly-AI whenever you like. The Backup tab keeps earlier designs, and there you name or delete them.',
    options: ['Save a backup now', 'Open Backup'],
  },
  'Do my customers see my changes at once?': {
    text: 'Only you see what you change here. Your customers get it when you send an update, and I ask you before that. “Compare” above the phone shows both side by side.',
    options: ['What will my next update change?', 'How do I publish my app?'],
  },
  'Who changed this?': {
    text: 'The clock above the phone lists every change with its day, and who made it. Point at one, and you can go back to before it.',
    options: ['What did you change?', 'Open Backup'],
  },
  'What is the difference between hiding and removing?': {
    text: 'What is hidden keeps its words and pictures, and comes back whenever you like. What is removed comes back only with “Undo it” or from the Backup tab.',
  },
  'Can I talk to a person?': {
    text: 'The Tessaly team answers by e-mail, within 24 hours. I can write to them for you, and the card “Need help?” at the end of the Build tab does too.',
    options: ['Report a problem to the Tessaly team', 'Open Build'],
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
    text: 'Yes: invite them on the Store settings tab, with the e-mail address of their own Tessaly account. Each change is saved one after the other.',
    options: ['Open Store settings'],
  },
  'Can somebody look without changing anything?': {
    text: 'Yes. Where you invite them on the Store settings tab, choose “Viewer”: they look, and change nothing. A “Builder” can change the design, build the app and publish it.',
    options: ['Open Store settings'],
  },
  'Is this my real shop?': {
    text: 'This is a demo with example shops: nothing that you do here reaches real customers. All works as it will with your own shop, so try whatever you like.',
    options: ['Add my store', 'What can you do?', 'Surprise me'],
  },
  'Who can see my store here?': {
    text: 'You, and those whom you invited on the Store settings tab: there you can also remove them. Everybody else sees your app as you published it.',
    options: ['Open Store settings'],
  },
  'How do I sign out?': {
    text: 'Press your name at the bottom left, and then “Sign out”. Whoever signs in next sees their own stores.',
  },
  'How do I change my password?': {
    text: 'Your password and your e-mail address belong to your Tessaly account, and are changed on the Tessaly website.',
  },
  'How do I change the name of my app?': {
    text: 'The name under its icon stands on the App details tab, with up to 30 letters, and people see a new one with your next build. At the top of the app I can show the name of your shop.',
    options: ['Open App details', 'Show my shop’s name in the header'],
  },
  'Where do I find things here?': (message) =>
    answerAboutTab(message) ?? {
      text: 'The list on the left has a tab for each thing: Build makes the app, Testing tries it, Publish sends it to the stores. Here in the chat you just say what should be different, and nothing can go wrong: each step can be taken back.',
      options: ['What can you do?', 'How do I publish my app?'],
    },
  'Can I see it on other phones?': {
    text: 'Above the phone beside this chat you can choose other devices to look at. A true iPhone on the screen needs a Mac with Apple’s Xcode.',
    options: ['Check every page of my app', 'Can I see it on my phone?'],
  },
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
  'What is the real assistant?': {
    text: 'The demo comes with me, a small program that costs nothing and knows wishes by heart. The real assistant understands plain speech: it runs on a Claude plan of your own, which you connect in Settings.',
    options: ['Open Settings', 'What can you do?'],
  },
  'What happens to what I write here?': {
    text: 'Usage statistics leave this computer only after your yes, and never with names, store data or chats. When I fail at something, the Tessaly team gets to read it, so that they can mend it. Keys and passwords are never sent.',
    options: ['Open Settings'],
  },
  'Do you remember what we talked about?': {
    text: 'This chat stays here for each store, and I go on where we left off. “Clear chat” empties it, and your design stays as it is.',
  },
  'Can this program speak my language?': {
    text: 'I answer in English, but this window speaks 13 languages: choose yours at the top right. Your store’s app has a language of its own.',
    options: ['What language is my app in?'],
  },
  'Can this window look different?': {
    text: 'Settings has a light and a dark look under “Appearance”. Ctrl and + make all in this window larger, on a Mac ⌘ and +, and “Hide chat” at the top right makes room.',
    options: ['Open Settings'],
  },
  'How do I get the newest Tessaly-AI?': {
    text: 'It updates itself: a new version downloads in the background and is installed the next time you open the program. Settings tells which one you have.',
    options: ['Open Settings'],
  },
  'Does it work without the internet?': {
    text: 'Your shoppers need the internet to look around and to order, as on your website. So do you here, as your design is kept in your Tessaly account; a slow connection is enough.',
  },
  'What can I do with the phone here?': {
    text: 'It is your real app: tap and scroll as on any phone, and “Log Out” on its profile page shows it as a guest sees it. An order that you place there arrives in your shop, so cancel it afterwards.',
    options: ['Test my checkout like a shopper'],
  },
  'Is there a guide or a video?': {
    text: 'The Learn tab tells step by step what your app can do and how it gets to the stores, with sentences to try.',
    options: ['Open Learn', 'What can you do?'],
  },
  'How do I choose another store?': {
    text: 'Press the name at the top of this window: it lists your stores, and adds new ones. Each has an app and a design of its own.',
    options: ['Which stores do I have?', 'Add my store'],
  },
  'What would you do?': {
    text: 'First I would put right what is hard to read or does not work, then the looks. I can look your design over, and that changes nothing.',
    yes: 'Check my design for problems',
    options: ['Which look would suit what I sell?', 'Make my app look premium'],
  },
  'What do the numbers on the left mean?': {
    text: 'They count what waits for you there: beside Publish what needs a look, beside Push OTA the changes of your design that your customers don’t have yet. Do it, and the number goes.',
    options: ['What will my next update change?'],
  },
  'Where are my own pictures?': {
    text: 'On the Media tab: there you use them in the app, download them, or delete them for good. The Settings tab shows how full your storage is.',
    options: ['Open Media', 'Open Settings'],
  },
  'What must I know first?': {
    text: 'Three things: say in plain words what should be different, and the phone shows it. Nothing reaches your customers before your yes. “Undo it” takes each step back.',
    options: ['What can you do?', 'How do I publish my app?'],
  },
}
