/**
 * Schemas of the design settings, such as "a number 0 to 32", "one of these words" or "an object of these keys". They
 * validate changes and saved values, describe the allowed values to the assistant, and define the form in the Designer
 * panel.
 */

interface Described {
  /** Explains the setting, both to the assistant and in the merchant's form. */
  note?: string
  /** The store app's default, described in words if it depends on other settings. */
  def?: boolean | number | string
  /** Replaces the generated list of allowed values in a tool's description, if that list is too long or too vague. */
  brief?: string
  /** Describes the allowed values in the list of all settings, instead of the generated description. */
  doc?: string
}

/** Minimum and maximum length, for settings that contain a list. A single value counts as a list with one item. */
interface ListLength {
  least?: number
  most?: number
}

export interface NumberRule extends Described {
  k: 'num'
  min: number
  max: number
  /** Only whole numbers. Fractions are rounded. */
  int?: boolean
  /** Rejects fractions instead of rounding them. */
  exact?: true
  /** The value is rounded to a multiple of `step`. */
  step?: number
}

interface BoolRule extends Described {
  k: 'bool'
  /** Allowed settings for an object that can be used instead of `true`. */
  details?: GroupRule<PlainRule>
}

export interface ColorRule extends Described, ListLength {
  k: 'color'
  /** Also allows a pair `{ light, dark }`, from which the store app picks the colour for its colour mode. */
  themed?: boolean
  /** The store app parses the colour as CSS, so more notations are accepted. */
  css?: true
}

interface ChoiceRule extends Described {
  k: 'enum'
  values: readonly string[]
  /** Range of a number that can be used instead of one of the values. */
  orNumber?: NumberRule
  /** Alternative names for the values. The name that the store app knows is saved instead. */
  alias?: Readonly<Record<string, string>>
}

export interface TextRule extends Described, ListLength {
  k: 'text'
  max: number
  allowsEmpty?: true
  /** Required format of the text, for example for the name of an icon. */
  pattern?: RegExp
}

export interface GroupRule<Member> extends Described {
  k: 'obj'
  /** The settings, in the order in which they are described. */
  keys: Readonly<Record<string, Member>>
  /** Required settings. If one is missing, the whole group is rejected. */
  needs?: readonly string[]
  /** Alternative names for the keys. */
  alias?: Readonly<Record<string, string>>
  /** The key to set if the value of the whole group is just `true` or `false`. */
  boolAs?: string
}

/** A rule for values that no other kind of rule can describe. `doc` describes the allowed values in words. */
export interface CustomRule extends Pick<Described, 'brief'> {
  k: 'custom'
  doc: string
}

export type PlainRule = NumberRule | BoolRule | ColorRule | ChoiceRule | TextRule | ({ k: 'https' } & Described)

export type Rule = PlainRule | GroupRule<Rule> | CustomRule

/** Whether the rule describes its allowed values itself, instead of using the generated description. */
export const hasOwnDescription = (rule: Rule): rule is Rule & { doc: string } => rule.doc !== undefined

export const num = (min: number, max: number, note?: string): NumberRule => ({ k: 'num', min, max, note })
/** Creates a rule for a whole number; fractions are rounded. */
export const int = (min: number, max: number, note?: string): NumberRule => ({ ...num(min, max, note), int: true })
/** Creates a rule for whole numbers that rejects fractions instead of rounding them. */
export const strictInt = (min: number, max: number, note?: string): NumberRule => ({
  ...int(min, max, note),
  exact: true,
})
export const bool = (note?: string) => ({ k: 'bool', note }) satisfies PlainRule
/** Creates a rule for an enum: one of the given words. */
export const en = <const Values extends readonly string[]>(values: Values, note?: string) =>
  ({ k: 'enum', values, note }) satisfies PlainRule
export const col = (note?: string): ColorRule => ({ k: 'color', themed: false, note })
/** Creates the rule for a list of `least` to `most` colours. */
export const colorList = (least: number, most: number): ColorRule => ({
  ...col(),
  least,
  most,
  brief: `[${least}-${most} hex]`,
})
/** Creates a rule for a themed colour, which can also be a pair `{ light, dark }`. */
export const tcol = (note?: string): ColorRule => ({ k: 'color', themed: true, note })
export const text = (max: number, note?: string) => ({ k: 'text', max, note }) satisfies PlainRule
export const https = (note?: string): PlainRule => ({ k: 'https', note })
export const obj = <Member>(keys: Record<string, Member>, note?: string): GroupRule<Member> => ({
  k: 'obj',
  keys,
  note,
})
/** Creates a rule that describes the allowed values in words, for lists, nested objects and values of several types. */
export const json = (doc: string, brief?: string): CustomRule => ({ k: 'custom', doc, brief })
