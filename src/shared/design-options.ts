import type { Need, PickField } from './looks/rules'

/** A setting of the look that the assistant can change, and that the Options tab offers to the merchant's own hand. */
export interface FeatureSpec {
  id: string
  group: FeatureGroup
  title: string
  blurb: string
  /** Names the thing in a sentence: "the top bar". */
  about: string
  /** The assistant's tool for it. */
  tool: string
  /** Where its value lies: the keys from the root. The key "{scope}" stands for the chosen scope. */
  path: readonly string[]
  /** For scopes whose value lies elsewhere. */
  pathByScope?: Readonly<Record<string, readonly string[]>>
  /** The path starts at the pages of the design, in place of its app-wide looks. */
  root?: 'screens'
  /** The value is a bare number, or the list of a page's hidden elements, in place of a record. */
  shape?: 'number' | 'hideList'
  scope?: FeatureScope
  /** A null in a patch removes that setting. */
  nullClears?: boolean
  /** The whole feature can be put back to its default. */
  canClear?: boolean
  /** What the form is drawn from. */
  schema?: OptionGroup
  /** What can be hidden on each page, for the feature that hides it. */
  elements?: Readonly<Record<string, readonly string[]>>
  /** Only the assistant can do this: there is no form. */
  askOnly?: true
}

export type FeatureGroup = 'look' | 'nav' | 'cards' | 'screens' | 'pages'

/** Where a feature applies. With `from`, the choices are the sections of the home page. */
export interface FeatureScope {
  label: string
  default: string
  options: readonly { value: string; label: string }[]
  from?: 'blocks'
}

/** What a feature's form is drawn from. Its hints are shown under what they belong to, in the language of the window. */
export type OptionNode = OptionGroup | OptionField

export interface OptionGroup {
  t: 'group'
  hint?: string
  /** In the order in which they are shown. */
  fields: Readonly<Record<string, OptionNode>>
  /** A form waits with what was chosen until they are there. */
  needs?: readonly Need[]
  /** It is saved whole, whatever is changed in it. */
  whole?: true
}

export type OptionField = { hint?: string } & (
  | { t: 'link' }
  /** `isOn` where nothing is set, or as soon as something else in its group is. */
  | { t: 'bool'; isOn?: true | 'with others' }
  | { t: 'num'; min: number; max: number; int?: true }
  | { t: 'enum'; values: readonly string[] }
  /** With `themed` it may also be a pair `{ light, dark }`. */
  | { t: 'color'; themed?: true }
  | { t: 'text'; max: number }
  | PickField
  /** Written as JSON, like the example. */
  | { t: 'json'; example?: string }
)
