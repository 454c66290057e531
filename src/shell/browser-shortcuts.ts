/**
 * Disables browser features that an application doesn't have, for keyboard and mouse: print, save, reload, view source,
 * back and forward, and new windows, including those that open for a dropped file, link or picture. Text keeps its
 * context menu (copy, paste, spelling). The source of this function is injected into pages, so it must be
 * self-contained.
 */
export function blockBrowserShortcuts(): void {
  const isMac = navigator.platform.startsWith('Mac')
  const TEXT_FIELD = ':read-write'
  const targetMatches = (event: Event, selector: string) => {
    const [target] = event.composedPath()
    return target instanceof Element && target.matches(selector)
  }
  const isBlocked = (event: KeyboardEvent) => {
    const { key, keyCode, ctrlKey, metaKey, altKey, shiftKey } = event
    const isInTextField = targetMatches(event, TEXT_FIELD)
    // Function keys of the browser, and the dedicated browser keys of some keyboards, such as “BrowserRefresh”.
    if (/^(F1|F5|F7|F12|Browser.+)$/.test(key)) return true
    // Back and forward. On a Mac, Cmd and an arrow key still work in text fields, where they move to the ends of the
    // line.
    if (['ArrowLeft', 'ArrowRight'].includes(key)) return isMac ? metaKey && !isInTextField : altKey && !ctrlKey
    // Ctrl+Alt doesn't count, since it types letters such as ś.
    const isShortcut = isMac ? metaKey : ctrlKey && !altKey
    if (!isShortcut) return false
    // This shortcut opens “Clear browsing data”, which would also delete the page's local storage.
    if (shiftKey && key === (isMac ? 'Backspace' : 'Delete')) return true
    // Browser shortcuts depend on `keyCode`, which is the same on keyboards with other alphabets.
    const letter = String.fromCharCode(keyCode)
    // Block the browser's Undo while a control such as a switch has the focus: it would revert the last typing in some
    // text field instead of the switch.
    if (letter === 'Z') return event.target !== document.body && !isInTextField
    // Downloads, new window, open, print, reload, save, new tab and view source.
    if ('JNOPRSTU'.includes(letter)) return true
    const hasSecondModifier = shiftKey || altKey
    if (isMac) {
      // The history (Cmd+Y), the settings (Cmd+comma), back and forward (Cmd and a bracket), bookmarks and developer
      // tools. Cmd+H still hides the application.
      return letter === 'Y' || [',', '[', ']'].includes(key) || (hasSecondModifier && 'BCI'.includes(letter))
    }
    // The history (Ctrl+H) and developer tools.
    return letter === 'H' || (hasSecondModifier && 'CI'.includes(letter))
  }
  const keepsMenu = (event: Event) => getSelection()?.isCollapsed === false || targetMatches(event, TEXT_FIELD)
  addEventListener('keydown', (event) => isBlocked(event) && event.preventDefault(), true)
  // Block the side buttons of a mouse, which go back and forward.
  addEventListener('mouseup', (event) => event.button > 2 && event.preventDefault(), true)
  addEventListener('dragover', (event) => {
    const { dataTransfer, defaultPrevented } = event
    if (!dataTransfer || defaultPrevented) return
    const dropTarget = dataTransfer.types.includes('Files') ? '[type=file]' : TEXT_FIELD
    if (targetMatches(event, dropTarget)) return
    event.preventDefault()
    dataTransfer.dropEffect = 'none'
  })
  addEventListener('contextmenu', (event) => keepsMenu(event) || event.preventDefault(), true)
}
