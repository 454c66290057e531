/**
 * Schemas of the design settings, such as "a number 0 to 32", "one of these words" or "an object of these keys". They
 * validate changes and saved values, describe the allowed values to the assistant, and define the form in the Designer
 * panel.
 */

interface Described {
  /** Explains the setting to the assistant, and to the merchant if there is no `hint`. */
  note?: string
  /** Explains the setting in the merchant's form, instead of `note`. Empty if the form needs no explanation. */
  hint?: string
  /** The form control, if it should offer less than the rule allows. */
  control?: PlainRule | GroupRule<Rule> | PickerField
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

export interface BoolRule extends Described {
  k: 'bool'
  /** Turned on as soon as another setting of its group is set. */
  withOthers?: true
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
  needs?: readonly RequiredSetting[]
  /** Alternative names for the keys. */
  alias?: Readonly<Record<string, string>>
  /** The key to set if the value of the whole group is just `true` or `false`. */
  boolAs?: string
}

/** A required setting. With `beside`, it is only required if another setting has one of these values. */
export interface RequiredSetting {
  key: string
  beside?: { key: string; values: readonly string[] }
}

/** Form controls for values that no plain rule can describe. */
export type PickerField =
  | { t: 'icon' }
  /** A category of the store, saved as its id. */
  | { t: 'category' }
  /** The action of a tap, such as opening a page. */
  | { t: 'tap' }
  /** A list of texts by the merchant, each with an icon. */
  | { t: 'badges' | 'panels' }
  /** A gradient of up to `most` colours. */
  | { t: 'gradient'; most: number }
  /** A selection of `values`. `isOn` is the default selection; `inOrder` also lets the merchant change the order. */
  | { t: 'some'; values: readonly string[]; isOn?: readonly string[]; inOrder?: true }

/** A rule for values that no other kind of rule can describe. `doc` describes the allowed values in words. */
export interface CustomRule extends Pick<Described, 'brief' | 'control' | 'hint'> {
  k: 'custom'
  doc: string
  /** An example of the value, for settings without a `control`, which the merchant edits as JSON. */
  example?: unknown
}

export type PlainRule = NumberRule | BoolRule | ColorRule | ChoiceRule | TextRule | ({ k: 'https' } & Described)

export type Rule = PlainRule | GroupRule<Rule> | CustomRule

/** Whether the rule describes its allowed values itself, instead of using the generated description. */
export const hasOwnDescription = (rule: Rule): rule is Rule & { doc: string } => rule.doc !== undefined

/**
 * The explanation of a setting: `tool` for the assistant, in the tool's description, and `form` for the merchant, in
 * the form. A string is used for both. An empty `form` shows no explanation.
 */
export type RuleNote = string | { tool: string; form: string }

const toNoteFields = (note?: RuleNote) => (typeof note === 'object' ? { note: note.tool, hint: note.form } : { note })

export const num = (min: number, max: number, note?: RuleNote): NumberRule => ({
  k: 'num',
  min,
  max,
  ...toNoteFields(note),
})
/** Creates a rule for a whole number; fractions are rounded. */
export const int = (min: number, max: number, note?: RuleNote): NumberRule => ({ ...num(min, max, note), int: true })
/** Creates a rule for whole numbers that rejects fractions instead of rounding them. */
export const strictInt = (min: number, max: number, note?: RuleNote): NumberRule => ({
  ...int(min, max, note),
  exact: true,
})
export const bool = (note?: RuleNote) => ({ k: 'bool', ...toNoteFields(note) }) satisfies PlainRule
/** Creates the rule for a switch that is on by default. */
export const boolOnByDefault = (note?: RuleNote) =>
  ({ k: 'bool', def: true, ...toNoteFields(note) }) satisfies PlainRule
/** Creates the rule for the on/off switch of a group. Changing any other setting of the group turns the switch on. */
export const groupSwitch = (note?: RuleNote) =>
  ({ k: 'bool', withOthers: true, ...toNoteFields(note) }) satisfies PlainRule
/** Creates a rule for an enum: one of the given words. */
export const en = <const Values extends readonly string[]>(values: Values, note?: RuleNote) =>
  ({ k: 'enum', values, ...toNoteFields(note) }) satisfies PlainRule
export const col = (note?: RuleNote): ColorRule => ({ k: 'color', ...toNoteFields(note) })
/** Creates the rule for a list of `least` to `most` colours. */
export const colorList = (least: number, most: number): ColorRule => ({
  ...col(),
  least,
  most,
  brief: `[${least}-${most} hex]`,
})
/** Creates a rule for a themed colour, which can also be a pair `{ light, dark }`. */
export const tcol = (note?: RuleNote): ColorRule => ({ k: 'color', themed: true, ...toNoteFields(note) })
export const text = (max: number, note?: RuleNote) => ({ k: 'text', max, ...toNoteFields(note) }) satisfies PlainRule
export const https = (note?: RuleNote): PlainRule => ({ k: 'https', ...toNoteFields(note) })
export const obj = <Member>(keys: Record<string, Member>, note?: RuleNote): GroupRule<Member> => ({
  k: 'obj',
  keys,
  ...toNoteFields(note),
})
/** Creates a rule that describes the allowed values in words, for lists, nested objects and values of several types. */
export const json = (doc: RuleNote, brief?: string): CustomRule =>
  typeof doc === 'string' ? { k: 'custom', doc, brief } : { k: 'custom', doc: doc.tool, hint: doc.form, brief }
