/** Whether the text, without blanks at its edges, can be somebody's e-mail address. */
export const isEmailAddress = (text: string): boolean => /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(text)
