import { findPart } from '../words/sentence'
import type { AnswersByQuestion } from './answer'

/** Answers about colours and dark mode. */
export const colourAnswers: AnswersByQuestion = {
  'Can links have another colour than the buttons?': {
    text: 'Links have the main colour, and the buttons can have one of their own. Which one shall they have?',
    options: ['Make only the buttons black', 'Make only the buttons green'],
    completes: 'Make only the buttons …',
  },
  'What is too bright?': {
    text: 'What is too bright?',
    options: ['Make the background a little darker', 'Make the buttons a little darker', 'Make it dark'],
  },
  'Why did other parts change too?': {
    text: 'Some parts share their colour: the main one is that of your buttons, links and icons. “Undo it” takes the last change back, and you can name one part alone, such as “make only the buttons green”.',
    options: ['Undo it', 'Which colours does my app have?'],
  },
  'Why this colour for the {part}?': (message) => ({
    text: 'That is how the design of your app has it. It can have another colour:',
    options: [`Another colour for the ${findPart(message) ?? 'buttons'}`, 'Which colours does my app have?'],
  }),
  'Why is my app {colour}?': {
    text: 'That is how the design of your app has it. Name another colour and what it is for, such as “Make the buttons navy”.',
    options: ['Which colours does my app have?', 'Change the colours'],
  },
  'Can the background move?': {
    text: 'It stands still, but snow, petals or confetti can fall over the banner, and a soft gradient gives it depth.',
    options: ['Let it snow', 'Confetti on the banner', 'A gradient background'],
  },
  'Can I have pastel colours?': {
    text: 'Behind your pages, yes. Buttons and links need a stronger colour, or nobody could read them. Which one?',
    options: ['Make the background pink', 'Make the background lavender', 'Make the background mint'],
    completes: 'Make the background …',
  },
  'Can a single page be dark?': {
    text: 'Dark or light holds for the whole app, and I can’t change it with the hour. But each page can have a soft background of its own:',
    options: ['A soft green background for the home page', 'Make it dark'],
  },
}
