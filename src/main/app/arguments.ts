// Arguments from the page can have any type. Each function here converts one to what the core expects.

export const text = (value: unknown): string => String(value)

/** For an id or a file name; empty when it is missing. */
export const textOrEmpty = (value: unknown): string => String(value ?? '')

export const optionalText = (value: unknown): string | undefined => (typeof value === 'string' ? value : undefined)

export const textOrNull = (value: unknown): string | null => optionalText(value) ?? null

export const optionalNumber = (value: unknown): number | undefined => (typeof value === 'number' ? value : undefined)

/** Only the boolean true switches something on. */
export const isOn = (value: unknown): boolean => value === true

/** Returns the value if it is one of the choices, and the first choice if not. */
export const choice =
  <Choice extends string>(first: Choice, ...others: Choice[]) =>
  (value: unknown): Choice =>
    others.find((other) => other === value) ?? first

/** Passes the value on as it came: the function that gets it validates every part. */
export const unchecked = (value: unknown): never => value as never
