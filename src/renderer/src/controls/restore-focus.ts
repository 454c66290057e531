/**
 * Restores the focus when a control loses it, because the control is disabled while saving or removed with its row.
 * Otherwise, people who use the keyboard would have to start again at the top of the page. Does nothing if the merchant
 * has moved the focus.
 */
export function enableFocusRestoration(): void {
  addEventListener('focusout', ({ target }) => {
    if (!(target instanceof HTMLElement)) return
    // While `focusHolder` has the focus for a disabled control, the focus still belongs to that control.
    const position = target === focusHolder && lastPosition ? lastPosition : getFocusPosition(target)
    if (target.matches(':disabled')) restoreFocus(position)
    // Dialogs and menus return the focus themselves.
    if (target.closest('[role$=dialog], [data-floating]')) return
    // The control may be removed together with its row. A button that opened a dialog may also be removed by itself,
    // after the closed dialog has returned the focus to the button.
    const removableElement = target.closest('li') ?? (target === lastRestoredControl ? target : null)
    if (!removableElement) return
    // `focusout` fires just before the element is removed.
    queueMicrotask(() => {
      if (!removableElement.isConnected) restoreFocus(position)
    })
  })
  addEventListener('focusin', cancelFocusRestoration)
  addEventListener('pointerdown', cancelFocusRestoration)
}

/** The position of a control in its card, to find a similar one if the control is removed. */
interface FocusPosition {
  control: HTMLElement
  name: string
  /** The surrounding cards, innermost first. A card may disappear with its last row. */
  cards: readonly Element[]
  /** Index of the control's row in the card, and of the button in that row. */
  rowIndex: number
  buttonIndex: number
}

export function getFocusPosition(control: HTMLElement): FocusPosition {
  const cards: Element[] = []
  let card = control.closest(CARD)
  while (card) {
    cards.push(card)
    card = card.parentElement?.closest(CARD) ?? null
  }
  const row = control.closest('li')
  return {
    control,
    name: getControlName(control),
    cards,
    rowIndex: row ? queryAll('li', cards[0]).indexOf(row) : -1,
    buttonIndex: queryAll('button', row).indexOf(control),
  }
}

const CARD = 'section, aside, main, [role=dialog]'

/** After this time, the element around a disabled control gets the focus. Most changes are saved sooner. */
const FOCUS_CONTAINER_AFTER_MS = 1_000

let lastPosition: FocusPosition | null = null
/** The last control that `tryToFocus` has focused. */
let lastRestoredControl: HTMLElement | null = null
/**
 * The element that has the focus until a control can be focused: the parent of that control, or the card if there is no
 * such control.
 */
let focusHolder: HTMLElement | null = null
let timer: ReturnType<typeof setTimeout> | undefined
const observer = new MutationObserver(tryToFocus)

/** Focuses the control, or the most similar one if it was removed. Waits while that control is disabled. */
export function restoreFocus(position: FocusPosition): void {
  cancelFocusRestoration()
  watchFor(position)
  timer = setTimeout(focusContainer, FOCUS_CONTAINER_AFTER_MS)
  tryToFocus()
}

function watchFor(position: FocusPosition): void {
  lastPosition = position
  observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ['disabled'] })
}

/** Focuses the element around a control that is still disabled, and continues to wait for that control. */
function focusContainer(): void {
  if (!lastPosition || hasFocus()) return
  const position = lastPosition
  const container = findControlOrReplacement(position)?.parentElement ?? findCard(position)
  if (!(container instanceof HTMLElement)) return
  container.tabIndex = -1
  // Keys do nothing here, so an outline around a whole form would only look like an error.
  container.style.outline = 'none'
  container.focus({ preventScroll: true })
  // `focus` has triggered `cancelFocusRestoration`, so start again.
  focusHolder = container
  watchFor(position)
}

/** Focuses the control or its replacement once it is enabled. Called after each change of the page until then. */
function tryToFocus(): void {
  if (hasFocus()) {
    cancelFocusRestoration()
    return
  }
  if (!lastPosition) return
  const control = findControlOrReplacement(lastPosition)
  if (!control || control.matches(':disabled')) return
  // Don't focus a replacement while the list is reloading, since its rows are only missing for a moment.
  const isReplacement = control !== lastPosition.control
  if (isReplacement && findCard(lastPosition)?.querySelector('[data-loading]')) return
  cancelFocusRestoration()
  control.focus({ preventScroll: true })
  lastRestoredControl = control
}

const findCard = ({ cards }: FocusPosition) => cards.find(({ isConnected }) => isConnected)

const findControlOrReplacement = (position: FocusPosition) =>
  position.control.isConnected ? position.control : findReplacement(position, findCard(position))

export function cancelFocusRestoration(): void {
  lastPosition = null
  focusHolder = null
  clearTimeout(timer)
  observer.disconnect()
}

function hasFocus(): boolean {
  const { activeElement } = document
  if (activeElement === document.body || activeElement === focusHolder) return false
  return activeElement?.isConnected ?? false
}

/**
 * Finds a control to focus instead: the button with the same name in the nearest row or in the card, otherwise the
 * button at the same position in the row, otherwise the first control of the card.
 */
function findReplacement(position: FocusPosition, card: Element | undefined): HTMLElement | undefined {
  const { name, rowIndex, buttonIndex } = position
  const rows = queryAll('li', card)
  // The row at the same position and those after it, then those before it.
  const nearestRows = rowIndex < 0 ? [] : [...rows.slice(rowIndex), ...rows.slice(0, rowIndex).reverse()]
  for (const container of [...nearestRows, card]) {
    const buttonWithSameName = queryAll('button', container).find((button) => getControlName(button) === name)
    if (buttonWithSameName) return buttonWithSameName
  }
  const buttonAtSamePosition = queryAll('button', nearestRows[0])[buttonIndex]
  return buttonAtSamePosition ?? queryAll('button:enabled, input:enabled, textarea:enabled', card)[0]
}

const queryAll = (selector: string, container: Element | null | undefined) => [
  ...(container?.querySelectorAll<HTMLElement>(selector) ?? []),
]

const getControlName = (control: HTMLElement) => control.ariaLabel ?? control.textContent
