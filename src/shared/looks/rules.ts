/*
 * Schemas of the design settings: "a number 0 to 32", "one of these words", "an object of these keys". They validate
 * changes and saved values, tell the assistant what is allowed, and define the form in the Designer panel.
 */

interface Described {
  /** Explains the setting to the assistant, and to the merchant where there is no `hint`. */
  note?: string
  /** Replaces the note in the merchant's form. Empty where the form needs no explanation. */
  hint?: string
  /** The control in the form, where that is simpler than everything that the setting allows. */
  control?: PlainRule | GroupRule<Rule> | PickerField
  /** The store app's default; described in words where it depends on other settings. */
  def?: boolean | number | string
  /** The allowed values for a tool's description, where the generated text would say too much or too little. */
  brief?: string
  /** Describes the allowed values in the list of all settings, in place of the generated text. */
  doc?: string
}

/** The length of a list, for settings that hold one. A single value counts as a list of one. */
interface ListLength {
  least?: number
  most?: number
}

export interface NumberRule extends Described {
  k: 'num'
  min: number
  max: number
  /** Whole numbers only: a fraction is rounded. */
  int?: boolean
  /** Fractions are rejected instead of rounded. */
  exact?: true
  /** The value is rounded to a multiple of this. */
  step?: number
}

export interface BoolRule extends Described {
  k: 'bool'
  /** On as soon as anything else in its group is set. */
  withOthers?: true
  /** The settings of an object that can be given in place of true. */
  details?: GroupRule<PlainRule>
}

export interface ColorRule extends Described, ListLength {
  k: 'color'
  /** The value can also be a pair `{ light, dark }`; the store app uses the one for its colour mode. */
  themed?: boolean
  /** The store app parses it as CSS, so more notations are accepted. */
  css?: true
}

interface ChoiceRule extends Described {
  k: 'enum'
  values: readonly string[]
  /** The range of a number that can be given in place of a word. */
  orNumber?: NumberRule
  /** Other accepted names for the values. The name that the store app knows is stored. */
  alias?: Readonly<Record<string, string>>
}

export interface TextRule extends Described, ListLength {
  k: 'text'
  max: number
  /** An empty string is accepted too, for no text at all. */
  allowsEmpty?: true
  /** For names that must have a certain format. */
  pattern?: RegExp
}

export interface GroupRule<Member> extends Described {
  k: 'obj'
  /** In the order in which descriptions list them. */
  keys: Readonly<Record<string, Member>>
  /** Required settings: without them the whole group is rejected. */
  needs?: readonly RequiredSetting[]
  /** Other accepted names for its keys. */
  alias?: Readonly<Record<string, string>>
  /** The key that is set when true or false is given for the whole group. */
  boolAs?: string
}

/** A required setting: always, or only beside certain values of another one. */
export interface RequiredSetting {
  key: string
  beside?: { key: string; values: readonly string[] }
}

/** Pickers and editors of the form, for values that no plain rule can describe. */
export type PickerField =
  | { t: 'icon' }
  /** One category of the store, by its id. */
  | { t: 'category' }
  /** The action of a tap. */
  | { t: 'tap' }
  /** A list of texts by the merchant, each with an icon. */
  | { t: 'badges' | 'panels' }
  /** A gradient of at most that many colours. */
  | { t: 'gradient'; most: number }
  /** A list of any of the values. `isOn` is the default; with `inOrder`, their order can be changed too. */
  | { t: 'some'; values: readonly string[]; isOn?: readonly string[]; inOrder?: true }

/** For values that no other kind can describe. `doc` describes them in words. */
export interface CustomRule extends Pick<Described, 'brief' | 'control' | 'hint'> {
  k: 'custom'
  doc: string
  /** Without a `control`, the setting is edited as JSON, in this form. */
  example?: unknown
}

export type PlainRule = NumberRule | BoolRule | ColorRule | ChoiceRule | TextRule | ({ k: 'https' } & Described)

/** Any rule, for code that only describes it. */
export type Rule = PlainRule | GroupRule<Rule> | CustomRule

/** Whether the rule has its own description of the allowed values. */
export const hasOwnDescription = (rule: Rule): rule is Rule & { doc: string } => rule.doc !== undefined

/**
 * The explanation of a setting: for the assistant, in the description of its tool, and for the merchant, in the form.
 * An empty `form` shows none.
 */
export type RuleNote = string | { tool: string; form: string }

const noted = (note?: RuleNote) => (typeof note === 'object' ? { note: note.tool, hint: note.form } : { note })

export const num = (min: number, max: number, note?: RuleNote): NumberRule => ({ k: 'num', min, max, ...noted(note) })
export const int = (min: number, max: number, note?: RuleNote): NumberRule => ({
  k: 'num',
  min,
  max,
  int: true,
  ...noted(note),
})
/** `int` that rejects fractions instead of rounding them. */
export const strictInt = (min: number, max: number, note?: RuleNote): NumberRule => ({
  ...int(min, max, note),
  exact: true,
})
export const bool = (note?: RuleNote) => ({ k: 'bool', ...noted(note) }) satisfies PlainRule
/** A switch that is on by default. */
export const onByDefault = (note?: RuleNote) => ({ k: 'bool', def: true, ...noted(note) }) satisfies PlainRule
/** The switch of a whole group, which any other setting in it turns on. */
export const onWithOthers = (note?: RuleNote) => ({ k: 'bool', withOthers: true, ...noted(note) }) satisfies PlainRule
export const en = <const Values extends readonly string[]>(values: Values, note?: RuleNote) =>
  ({ k: 'enum', values, ...noted(note) }) satisfies PlainRule
export const col = (note?: RuleNote): ColorRule => ({ k: 'color', ...noted(note) })
/** A list of `least` to `most` colours. */
export const colorList = (least: number, most: number): ColorRule => ({
  ...col(),
  least,
  most,
  brief: `[${least}-${most} hex]`,
})
export const tcol = (note?: RuleNote): ColorRule => ({ k: 'color', themed: true, ...noted(note) })
export const text = (max: number, note?: RuleNote) => ({ k: 'text', max, ...noted(note) }) satisfies PlainRule
export const https = (note?: RuleNote): PlainRule => ({ k: 'https', ...noted(note) })
export const obj = <Member>(keys: Record<string, Member>, note?: RuleNote): GroupRule<Member> => ({
  k: 'obj',
  keys,
  ...noted(note),
})
/** For lists and nested records, and for settings that accept a single value as well. */
export const json = (doc: RuleNote, brief?: string): CustomRule =>
  typeof doc === 'string' ? { k: 'custom', doc, brief } : { k: 'custom', doc: doc.tool, hint: doc.form, brief }
