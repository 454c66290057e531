/**
 * In Japanese or Chinese, a word is composed from several keys (IME composition). Until it is complete, the keys only
 * apply to the word: Enter accepts it without sending anything, Escape discards it without closing a form.
 */
export function ignoreKeysDuringComposition(): void {
  // Capture phase, before all other listeners.
  addEventListener('keydown', (event) => event.isComposing && event.stopImmediatePropagation(), true)
}
