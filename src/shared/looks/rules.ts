/*
 * What a setting takes, written as a record: "a number 0 to 32", "one of these words", "an object of these keys". The
 * same records check a change and a saved value, tell the assistant what is allowed, and draw the panel's form.
 */

export interface NumberRule {
  k: 'num'
  min: number
  max: number
  /** Whole numbers only. */
  int?: boolean
  note?: string
}

export interface BoolRule {
  k: 'bool'
  /** What the store app does where nothing is set. In words where that depends on other settings. */
  def?: boolean | string
  /** It is on as soon as anything else in its group is set. */
  withOthers?: true
  note?: string
}

/** A themed colour may also be a pair `{ light, dark }`; the store app picks the side of its colour mode. */
interface ColorRule {
  k: 'color'
  themed?: boolean
  note?: string
}

export interface GroupRule<Member> {
  k: 'obj'
  /** In the order in which texts list them. */
  keys: Readonly<Record<string, Member>>
  note?: string
  /** Nothing of the group is taken without them. */
  needs?: readonly Need[]
}

/** A setting that has to be there, always or beside some values of another one. */
export interface Need {
  key: string
  beside?: { key: string; values: readonly string[] }
}

/** For what no other kind can say; `doc` tells the allowed values in words. */
export interface CustomRule {
  k: 'custom'
  doc: string
}

export type PlainRule =
  | NumberRule
  | ColorRule
  | BoolRule
  | { k: 'enum'; values: readonly string[]; note?: string }
  | { k: 'text'; max: number; note?: string }
  | { k: 'https'; note?: string }

/** Any rule, as whoever only describes it reads it. */
export type Rule = PlainRule | GroupRule<Rule> | CustomRule

export const num = (min: number, max: number, note?: string): NumberRule => ({ k: 'num', min, max, note })
export const int = (min: number, max: number, note?: string): NumberRule => ({ k: 'num', min, max, int: true, note })
export const bool = (note?: string) => ({ k: 'bool', note }) satisfies PlainRule
/** A switch that is on until somebody turns it off. */
export const onUnlessOff = (note?: string) => ({ k: 'bool', def: true, note }) satisfies PlainRule
/** A switch for the whole look, which every other setting turns on. */
export const onWithOthers = (note?: string) => ({ k: 'bool', withOthers: true, note }) satisfies PlainRule
export const en = <const Values extends readonly string[]>(values: Values, note?: string) =>
  ({ k: 'enum', values, note }) satisfies PlainRule
export const col = (note?: string): ColorRule => ({ k: 'color', note })
export const tcol = (note?: string): ColorRule => ({ k: 'color', themed: true, note })
export const text = (max: number, note?: string) => ({ k: 'text', max, note }) satisfies PlainRule
export const https = (note?: string): PlainRule => ({ k: 'https', note })
export const obj = <Member>(keys: Record<string, Member>, note?: string): GroupRule<Member> => ({
  k: 'obj',
  keys,
  note,
})
/** For lists and nested shapes, which a form takes as JSON. */
export const json = (doc: string): CustomRule => ({ k: 'custom', doc })
