import type { AttachRequest } from '../show/reply-lines'

/** The file types that the pickers offer. */
const ANY_FILE = 'image/*,video/*,application/pdf,.doc,.docx,.rtf,.odt,.pages,.txt,.md,.csv,.json,.p8'
/** Apple's key files. */
export const P8_ONLY = '.p8'

export function acceptFor({ what, hint }: AttachRequest): string {
  return /\.p8\b|app store connect api key/i.test(`${what} ${hint}`) ? P8_ONLY : ANY_FILE
}

/** The files that the merchant chooses; an empty list when the picker is closed without a choice. */
export function pickFiles(accept: string): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.multiple = true
  input.accept = accept
  input.hidden = true
  // On the page, so that it is still there when the choice comes.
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
