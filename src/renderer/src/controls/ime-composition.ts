/**
 * Ignores keyboard shortcuts during IME composition, which combines several keys into a Japanese or Chinese word. Enter
 * then accepts the word without sending anything, and Escape discards it without closing a form.
 */
export function ignoreKeysDuringComposition(): void {
  // Capture phase, to run before all other listeners.
  addEventListener('keydown', (event) => event.isComposing && event.stopImmediatePropagation(), true)
}
