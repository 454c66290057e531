/** The files that the merchant chooses; an empty list when the picker is closed without a choice. */
export function pickFiles(accept: string, { multiple = true } = {}): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.multiple = multiple
  input.accept = accept
  input.hidden = true
  // Part of the page, so that it still exists when the merchant has chosen.
  document.body.append(input)
  input.click()
  return new Promise((resolve) => {
    for (const end of ['change', 'cancel']) {
      input.addEventListener(end, () => {
        input.remove()
        resolve([...(input.files ?? [])])
      })
    }
  })
}
