// The page's arguments are values of any kind; each reader here turns one into what the core expects.

export const text = (value: unknown): string => String(value)

/** An id or a file name, the empty text when it is missing. */
export const textOrEmpty = (value: unknown): string => String(value ?? '')

export const optionalText = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined)

export const textOrNull = (value: unknown): string | null => optionalText(value) ?? null

export const optionalNumber = (value: unknown): number | undefined => (typeof value === 'number' ? value : undefined)

/** Only the boolean true switches something on. */
export const isOn = (value: unknown): boolean => value === true

/** One of the named choices, or the first one. */
export const choice =
  <Choice extends string>(first: Choice, ...others: Choice[]) =>
  (value: unknown): Choice =>
    others.find((other) => other === value) ?? first

/** As it came: the function that gets it tests every part of it by itself. */
export const untested = (value: unknown): never => value as never
