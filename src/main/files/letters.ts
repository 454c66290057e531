/** What Windows writes with the numbers from 128 to 159, where no other letters have any. */
const LETTERS = [...'€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ']

/** Reads these numbers as browsers do: Node.js 20 leaves them as they are, and so do web pages that write `&#146;`. */
export const withWindowsLetters = (text: string): string =>
  text.replace(/[\u0080-\u009f]/g, (letter) => LETTERS[letter.charCodeAt(0) - 128] ?? letter)
