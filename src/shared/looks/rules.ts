/*
 * What a setting takes, written as a record: "a number 0 to 32", "one of these words", "an object of these keys". The
 * same records check a change and a saved value, tell the assistant what is allowed, and draw the panel's form.
 */

interface Described {
  /** For the assistant, and for the merchant where there is no `hint`. */
  note?: string
  /** What the merchant's form says instead: in their words, or nothing where the form tells enough by itself. */
  hint?: string
  /** What is drawn for it in the form, where that is simpler than all that the setting takes. */
  control?: PlainRule | GroupRule<Rule> | PickField
  /** What the store app does where nothing is set. In words where that depends on other settings. */
  def?: boolean | number | string
  /** The allowed values as a tool's manual lists them, where the rule itself would say too much or too little. */
  brief?: string
  /** What it takes, in words of its own for the list of all settings. */
  doc?: string
}

/** Of settings that hold a list: a single value counts as a list of one. */
interface Listed {
  least?: number
  most?: number
}

export interface NumberRule extends Described {
  k: 'num'
  min: number
  max: number
  /** Whole numbers only: a fraction is rounded. */
  int?: boolean
  /** A fraction is refused instead. */
  exact?: true
  /** The value is stored as the nearest such step. */
  step?: number
}

export interface BoolRule extends Described {
  k: 'bool'
  /** It is on as soon as anything else in its group is set. */
  withOthers?: true
  /** What an object in place of true may say. */
  details?: GroupRule<PlainRule>
}

export interface ColorRule extends Described, Listed {
  k: 'color'
  /** It may also be a pair `{ light, dark }`; the store app picks the side of its colour mode. */
  themed?: boolean
  /** The store app reads it as a web page does, so more ways to write it are taken. */
  css?: true
}

interface ChoiceRule extends Described {
  k: 'enum'
  values: readonly string[]
  /** What a number in place of a word may be. */
  orNumber?: NumberRule
  /** Other names of a value. The name that the store app knows is stored. */
  alias?: Readonly<Record<string, string>>
}

export interface TextRule extends Described, Listed {
  k: 'text'
  max: number
  /** An empty text is taken too, for no words at all. */
  orNone?: true
  /** For names that have a form of their own. */
  pattern?: RegExp
}

export interface GroupRule<Member> extends Described {
  k: 'obj'
  /** In the order in which texts list them. */
  keys: Readonly<Record<string, Member>>
  /** Nothing of the group is taken without them. */
  needs?: readonly Need[]
  /** Other names of its keys. */
  alias?: Readonly<Record<string, string>>
  /** The key that is meant when true or false stands for the whole group. */
  boolAs?: string
}

/** A setting that has to be there, always or beside some values of another one. */
export interface Need {
  key: string
  beside?: { key: string; values: readonly string[] }
}

/** The form's own controls for what the design keeps in another shape. */
export type PickField =
  | { t: 'icon' }
  /** One category of the store, by its id. */
  | { t: 'category' }
  /** What a tap opens. */
  | { t: 'tap' }
  /** A list with words of the merchant's own. */
  | { t: 'badges' | 'panels' }
  /** Colours that run into each other. */
  | { t: 'gradient'; most: number }
  /** Any of the values, as a list. `isOn` where nothing is set; with `inOrder` their order counts. */
  | { t: 'some'; values: readonly string[]; isOn?: readonly string[]; inOrder?: true }

/** For what no other kind can say; `doc` tells the allowed values in words. */
export interface CustomRule extends Pick<Described, 'brief' | 'control' | 'hint'> {
  k: 'custom'
  doc: string
  /** Without a `control` it is written as JSON, like this. */
  example?: unknown
}

export type PlainRule = NumberRule | BoolRule | ColorRule | ChoiceRule | TextRule | ({ k: 'https' } & Described)

/** Any rule, as whoever only describes it reads it. */
export type Rule = PlainRule | GroupRule<Rule> | CustomRule

/** Whether it says in words of its own what it takes. */
export const isInWords = (rule: Rule): rule is Rule & { doc: string } => rule.doc !== undefined

/**
 * What is said of a setting, to the assistant in the manual of its tool, and to the merchant in the form. The form says
 * nothing where its words are empty.
 */
export type Note = string | { tool: string; form: string }

const noted = (note?: Note) => (typeof note === 'object' ? { note: note.tool, hint: note.form } : { note })

export const num = (min: number, max: number, note?: Note): NumberRule => ({ k: 'num', min, max, ...noted(note) })
export const int = (min: number, max: number, note?: Note): NumberRule => ({
  k: 'num',
  min,
  max,
  int: true,
  ...noted(note),
})
/** The same where a fraction is refused. */
export const whole = (min: number, max: number, note?: Note): NumberRule => ({ ...int(min, max, note), exact: true })
export const bool = (note?: Note) => ({ k: 'bool', ...noted(note) }) satisfies PlainRule
/** A switch that is on until somebody turns it off. */
export const onUnlessOff = (note?: Note) => ({ k: 'bool', def: true, ...noted(note) }) satisfies PlainRule
/** A switch for the whole look, which every other setting turns on. */
export const onWithOthers = (note?: Note) => ({ k: 'bool', withOthers: true, ...noted(note) }) satisfies PlainRule
export const en = <const Values extends readonly string[]>(values: Values, note?: Note) =>
  ({ k: 'enum', values, ...noted(note) }) satisfies PlainRule
export const col = (note?: Note): ColorRule => ({ k: 'color', ...noted(note) })
/** A list of so many colours. */
export const cols = (least: number, most: number): ColorRule => ({
  ...col(),
  least,
  most,
  brief: `[${least}-${most} hex]`,
})
export const tcol = (note?: Note): ColorRule => ({ k: 'color', themed: true, ...noted(note) })
export const text = (max: number, note?: Note) => ({ k: 'text', max, ...noted(note) }) satisfies PlainRule
export const https = (note?: Note): PlainRule => ({ k: 'https', ...noted(note) })
export const obj = <Member>(keys: Record<string, Member>, note?: Note): GroupRule<Member> => ({
  k: 'obj',
  keys,
  ...noted(note),
})
/** For lists and nested shapes, and for what takes a single value as well. */
export const json = (doc: Note, brief?: string): CustomRule =>
  typeof doc === 'string' ? { k: 'custom', doc, brief } : { k: 'custom', doc: doc.tool, hint: doc.form, brief }
