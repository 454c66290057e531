/** A string that already is HTML, so it isn't escaped. */
export class Html {
  constructor(private readonly text: string) {}
  toString() {
    return this.text
  }
}

type Part = Html | string | number | false | null | undefined | readonly Part[]

/** A template tag that escapes all inserted values except `Html`. */
export function html(texts: TemplateStringsArray, ...parts: Part[]): Html {
  return new Html(texts.map((text, index) => text + renderPart(parts[index])).join(''))
}

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

function renderPart(part: Part): string {
  if (Array.isArray(part)) return part.map(renderPart).join('')
  if (part instanceof Html) return String(part)
  return part === false || part === null || part === undefined ? '' : escapeHtml(String(part))
}
