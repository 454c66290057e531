import type { AnswersByQuestion } from './answer'

/** Answers about fonts, corners, animations and the look of the whole app, including looks for an occasion. */
export const styleAnswers: AnswersByQuestion = {
  'Can I use a font of my own?': {
    text: 'No, the app brings its own fonts. Is yours modern, elegant or handwritten?',
    options: ['A modern font', 'Elegant headings', 'A handwritten font for the headings'],
    completes: 'A … font',
  },
  'What helps customers who see badly?': {
    text: 'Larger texts, darker letters and bigger buttons help most. Which one first?',
    options: ['Bigger text', 'Make the text darker', 'Make the buttons bigger'],
  },
  'Can a text be italic?': {
    text: 'No, but it can be larger, bolder, thinner, in another font or in another colour.',
    options: ['Bolder text', 'Change the font', 'Make the text darker'],
  },
  'How can the buttons look better?': {
    text: 'They can be round or outlined, larger, or have another colour. Which one first?',
    options: ['Round buttons', 'Outlined buttons', 'Make the buttons bigger', 'Change the colours'],
  },
  'Can a single button have another colour?': {
    text: 'The buy button and the checkout button can, and so can the buttons of a single page. All others share one colour.',
    options: ['Make the buy button orange', 'Make the checkout button green', 'Plum buttons on the profile page'],
  },
  'Can links be underlined?': {
    text: 'No, links are told by their colour alone, which is that of the buttons.',
    options: ['Change the colours'],
  },
  'Can the buttons have a shadow?': {
    text: 'No, they lie flat in one colour, as wide as their place, with their words as they are written. But they can be round, outlined or larger.',
    options: ['Round buttons', 'Outlined buttons', 'Bigger buttons', 'Change the colours'],
  },
}
