/**
 * A key that is held down presses a button once. Without this, the Enter that opens a question would answer it too, and
 * Undo would go on to the first design.
 */
export function pressOncePerKey(): void {
  const holdBack = (event: KeyboardEvent) => {
    const { target, key, repeat } = event
    if (!repeat || !(target instanceof Element)) return
    // Enter in a field presses the button of its form; in a longer text both keys write.
    const presses = key === 'Enter' ? !target.matches('textarea') : key === ' ' && target.closest('button')
    if (presses) event.preventDefault()
  }
  // Before anybody else hears of the key.
  addEventListener('keydown', holdBack, true)
}
