import { separateWords, toSentenceCase } from './designer/labels'

/** A group of design settings that the assistant can change with a tool, and merchants in the Options tab. */
export interface FeatureSpec {
  id: string
  group: FeatureGroup
  title: string
  blurb: string
  /** The feature's name within a sentence, such as "the top bar". */
  about: string
  /** Name of the assistant's tool for this feature. */
  tool: string
  /** Path of the value in the saved design. The key "{scope}" is replaced by the selected scope. */
  path: readonly string[]
  /** Paths for scopes whose value is stored elsewhere, by scope. */
  pathByScope?: Readonly<Record<string, readonly string[]>>
  /** Set if the path starts in the design's `screens` instead of its app-wide `design`. */
  root?: 'screens'
  /** Set if the value is not a record but a number, or the list of a page's hidden elements. */
  shape?: 'number' | 'hideList'
  scope?: FeatureScope
  /** Whether null in a patch removes a setting. */
  nullClears?: boolean
  /** Whether the whole feature can be reset to its default. */
  canClear?: boolean
  /** Schema of the feature's form in the Options tab. */
  schema?: OptionGroup
  /** Elements that can be hidden, by page. Only set for the feature that hides elements. */
  elements?: Readonly<Record<string, readonly string[]>>
  /** Set if only the assistant can change the feature, so that there is no form. */
  askOnly?: true
}

export type FeatureGroup = 'look' | 'nav' | 'cards' | 'screens' | 'pages'

/**
 * The pages or other parts of the app to which a feature can be applied. If `from` is set, these are the sections of
 * the home page instead of `options`.
 */
export interface FeatureScope {
  label: string
  default: string
  options: readonly { value: string; label: string }[]
  from?: 'blocks'
}

/** A node in the schema of a feature's form. `hint` is shown below the field or the group's title. */
export type OptionNode = OptionGroup | OptionField

export interface OptionGroup {
  t: 'group'
  hint?: string
  /** Fields and nested groups, in display order. */
  fields: Readonly<Record<string, OptionNode>>
}

export type OptionField = { hint?: string } & (
  | { t: 'link' }
  | { t: 'bool' }
  | { t: 'num'; min: number; max: number; int?: true }
  | { t: 'enum'; values: readonly string[] }
  /** `themed`: the value can also be a pair `{ light, dark }`. */
  | { t: 'color'; themed?: true }
  | { t: 'text'; max: number }
  /** Edited as JSON. `doc` describes the expected value. */
  | { t: 'json'; doc: string }
)

/** Returns the English label of an option on the Options tab, or of one of its values. */
export const humanize = (key: string): string => toSentenceCase(separateWords(key, /[-_.]+/g))
