/**
 * Ignores key repeats on buttons. Otherwise, holding Enter would open a dialog and confirm it at once, and holding it
 * on Undo would go back to the first design.
 */
export function ignoreKeyRepeats(): void {
  const ignoreRepeat = (event: KeyboardEvent) => {
    const { target, key, repeat } = event
    if (repeat && target instanceof Element && isPress(key, target)) event.preventDefault()
  }
  // Capture phase, to run before all other listeners.
  addEventListener('keydown', ignoreRepeat, true)
}

/** Whether the key presses a button or submits a form, instead of inserting text. */
function isPress(key: string, target: Element): boolean {
  // In a text field, Enter submits the form. In a `textarea`, it inserts a line break.
  if (key === 'Enter') return !target.matches('textarea')
  return key === ' ' && target.closest('button') !== null
}

/** Two clicks within this time are a double click. */
const DOUBLE_CLICK_MS = 500

/**
 * Makes a double click count as a single click. The second click would revert the first, such as a pause, or hit an
 * element that has just moved there, such as the next row. Buttons for repeated clicks, like a phone's Back, have
 * `data-repeats`.
 */
export function ignoreDoubleClicks(): void {
  let lastClickTime = Number.NEGATIVE_INFINITY
  const ignoreSecondClick = (event: MouseEvent) => {
    const { target, detail, timeStamp } = event
    const allowsRepeats = target instanceof Element && target.closest('[data-repeats]') !== null
    // Needed in addition to `detail`, which also counts clicks without effect: on a disabled button, or on a window in
    // the background.
    const isSoonAfterLastClick = timeStamp < lastClickTime + DOUBLE_CLICK_MS
    // A click on a label triggers a second event on its control, with the same time.
    const isSameClick = timeStamp <= lastClickTime
    const isSecond = detail > 1 && isSoonAfterLastClick && !isSameClick
    if (isSecond && !allowsRepeats) {
      event.preventDefault()
      event.stopPropagation()
    } else lastClickTime = timeStamp
  }
  addEventListener('click', ignoreSecondClick, true)
}
