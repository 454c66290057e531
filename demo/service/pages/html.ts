/** A string that already is HTML, so it isn't escaped. */
export class Html {
  constructor(private readonly text: string) {}
  toString() {
    return this.text
  }
}

type TemplateValue = Html | string | number | false | null | undefined | readonly TemplateValue[]

/** A template tag that escapes all inserted values except `Html`. */
export function html(strings: TemplateStringsArray, ...values: TemplateValue[]): Html {
  return new Html(strings.map((string, index) => string + renderValue(values[index])).join(''))
}

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)

function renderValue(value: TemplateValue): string {
  if (Array.isArray(value)) return value.map(renderValue).join('')
  if (value instanceof Html) return String(value)
  return value === false || value === null || value === undefined ? '' : escapeHtml(String(value))
}
