/**
 * In Japanese or Chinese a word is put together from several keys. Until it stands they are meant for the word: Enter
 * takes it and sends nothing, Escape takes it back and closes no form around it.
 */
export function leaveKeysToWords(): void {
  // Before anybody else hears of the key.
  addEventListener('keydown', (event) => event.isComposing && event.stopImmediatePropagation(), true)
}
