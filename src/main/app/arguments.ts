// Parsers for request arguments. The page is untrusted, so an argument can have any type.

export const parseString = (value: unknown): string => String(value)

export const parseStringOrEmpty = (value: unknown): string => String(value ?? '')

export const parseOptionalString = (value: unknown): string | undefined =>
  typeof value === 'string' ? value : undefined

export const parseStringOrNull = (value: unknown): string | null => parseOptionalString(value) ?? null

export const parseOptionalNumber = (value: unknown): number | undefined =>
  typeof value === 'number' ? value : undefined

/** Strictly compares with `true`: the string "false" would be truthy. */
export const isTrue = (value: unknown): boolean => value === true

/** Creates a parser that only accepts the given values. Any other value becomes the first of them. */
export const createChoiceParser =
  <Choice extends string>(first: Choice, ...others: Choice[]) =>
  (value: unknown): Choice =>
    others.find((other) => other === value) ?? first

/** Returns the value unchanged, for handlers that validate it themselves. */
export const acceptUnvalidated = (value: unknown): never => value as never
