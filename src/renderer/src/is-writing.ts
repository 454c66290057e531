/**
 * Whether the merchant is in a text field that isn't empty. Don't open another page or store by itself then, since the
 * text would be deleted.
 */
export function isWriting(): boolean {
  const field = document.activeElement
  const isTextField =
    field instanceof HTMLTextAreaElement || (field instanceof HTMLInputElement && !OTHER_TYPES.includes(field.type))
  return isTextField && !field.disabled && field.value !== ''
}

/** Types of `input` elements that contain no text. */
const OTHER_TYPES = ['checkbox', 'color', 'radio', 'range']
