/**
 * An application has no page to save, print, load again or look into. Texts keep the browser's menu, for its spelling
 * and its clipboard. The store's app on the phone gets the text of this function, so it uses nothing from outside itself.
 */
export function quietBrowser(): void {
  const texts = 'input, textarea, [contenteditable], [data-selectable]'
  addEventListener('contextmenu', (event) => {
    const isText = event.target instanceof Element && event.target.closest(texts)
    if (!isText && String(getSelection()) === '') event.preventDefault()
  })
  addEventListener('keydown', (event) => {
    const { key, code, ctrlKey, metaKey, shiftKey, altKey } = event
    // Control with Alt types letters on some keyboards.
    const isCommand = metaKey || (ctrlKey && !altKey)
    // By the letter, and by its key where the keyboard writes another script.
    const isPageCommand = isCommand && (/^[spru]$/i.test(key) || /^Key[SPRU]$/.test(code))
    const isInspection = isCommand && (shiftKey || altKey) && /^Key[CIJ]$/.test(code)
    if (isPageCommand || isInspection || key === 'F5' || key === 'F12') event.preventDefault()
  })
}
