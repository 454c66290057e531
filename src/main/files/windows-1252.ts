/** The characters 128 to 159 of Windows-1252. In Latin-1 and Unicode, these codes are unused control characters. */
const WINDOWS_1252 = [...'€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ']

/**
 * Decodes the codes 128 to 159 as Windows-1252, like browsers. Web pages write them as `&#146;`, and Node.js 20 turns
 * these into control characters.
 */
export const repairWindows1252Characters = (text: string): string =>
  text.replace(/[\u0080-\u009f]/g, (letter) => WINDOWS_1252[letter.charCodeAt(0) - 128] ?? letter)
