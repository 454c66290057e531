import type { PickerField, RequiredSetting } from './looks/rules'

/** A setting of the look that the assistant can change, as can the merchant in the Options tab. */
export interface FeatureSpec {
  id: string
  group: FeatureGroup
  title: string
  blurb: string
  /** Names the feature within a sentence, such as "the top bar". */
  about: string
  /** Name of the assistant's tool for this feature. */
  tool: string
  /** The path of the value, from the root. The key "{scope}" stands for the chosen scope. */
  path: readonly string[]
  /** Paths by scope, for scopes whose value is stored elsewhere. */
  pathByScope?: Readonly<Record<string, readonly string[]>>
  /** The path starts in the design's `screens`, not in its app-wide `design`. */
  root?: 'screens'
  /** The value is a number, or the list of a page's hidden elements, instead of a record. */
  shape?: 'number' | 'hideList'
  scope?: FeatureScope
  /** A null in a patch removes that setting. */
  nullClears?: boolean
  /** The whole feature can be put back to its default. */
  canClear?: boolean
  /** The schema of the feature's form. */
  schema?: OptionGroup
  /** The elements that can be hidden, by page. Only for the feature that hides them. */
  elements?: Readonly<Record<string, readonly string[]>>
  /** Only the assistant can change this: there is no form. */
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

/** The schema of a feature's form. Hints are shown with the field or group that they explain, translated. */
export type OptionNode = OptionGroup | OptionField

export interface OptionGroup {
  t: 'group'
  hint?: string
  /** In the order in which they are shown. */
  fields: Readonly<Record<string, OptionNode>>
  /** Required settings: the form saves a choice only once they are set. */
  needs?: readonly RequiredSetting[]
  /** Any change saves the whole group. */
  whole?: true
}

export type OptionField = { hint?: string } & (
  | { t: 'link' }
  /** `isOn`: on by default, or as soon as another setting of its group is set. */
  | { t: 'bool'; isOn?: true | 'with others' }
  | { t: 'num'; min: number; max: number; int?: true }
  | { t: 'enum'; values: readonly string[] }
  /** With `themed` it may also be a pair `{ light, dark }`. */
  | { t: 'color'; themed?: true }
  | { t: 'text'; max: number }
  | PickerField
  /** Edited as JSON, in the form of the example. */
  | { t: 'json'; example?: string }
)
