/** Opens the browser's file picker and returns the chosen files; an empty array if the merchant cancels. */
export function pickFiles(accept: string, { multiple = true } = {}): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.multiple = multiple
  input.accept = accept
  input.hidden = true
  // Added to the page, or the browser could discard it before the merchant has chosen.
  document.body.append(input)
  input.click()
  return new Promise((resolve) => {
    for (const eventType of ['change', 'cancel']) {
      input.addEventListener(eventType, () => {
        input.remove()
        resolve([...(input.files ?? [])])
      })
    }
  })
}
