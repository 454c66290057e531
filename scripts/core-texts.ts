import { featureCatalog } from '../src/main/assistant/designer/features'
import { humanize, type OptionNode } from '../src/shared/design-options'
import { FONT_FAMILIES } from '../src/shared/designer/fonts'
import { humanize as humanizeField } from '../src/shared/designer/labels'
import { obj, type Rule } from '../src/shared/looks/rules'
import { ALL_SECTION_STYLE_RULES } from '../src/shared/looks/section'
import { SECTION_EFFECTS_RULE } from '../src/shared/looks/section-effects'
import {
  LAYOUT_BOX_RULES,
  LAYOUT_IMAGE_RULE,
  LAYOUT_PRESS_RULES,
  LAYOUT_TEXT_RULES,
} from '../src/shared/looks/section-layout'
import { TITLE_ANIMATION_RULE } from '../src/shared/looks/text'
import type { CoreText } from './translation-keys.mjs'

const FEATURE_TABLE_FILE = 'src/main/assistant/designer/feature-table.ts'
const FORM_LABELS_FILE = 'src/shared/designer/labels.ts'

/**
 * Returns texts that the window translates with `t`, but that don't appear in its code: those in the core's tables, and
 * setting names in saved designs. Section names, their descriptions and the choices of an option's scope have no
 * translations.
 */
export function coreTexts(): CoreText[] {
  const found: CoreText[] = []
  const add = (file: string, use: string, ...texts: (string | undefined)[]) => {
    for (const text of texts) if (text) found.push({ text, file, use })
  }

  const addOption = (node: OptionNode, place: string): void => {
    if (node.t === 'enum') add(FEATURE_TABLE_FILE, `option of “${place}”`, ...node.values.filter(isWord).map(humanize))
    if (node.t !== 'group') return
    for (const [key, field] of Object.entries(node.fields)) {
      const name = humanize(key)
      add(FEATURE_TABLE_FILE, `setting in “${place}”`, name)
      addOption(field, `${place} › ${name}`)
    }
  }
  for (const { title, scope, schema, elements = {} } of featureCatalog()) {
    add(FEATURE_TABLE_FILE, `label in “${title}”`, scope?.label)
    add(FEATURE_TABLE_FILE, `part of a page, in “${title}”`, ...Object.values(elements).flat().map(humanize))
    if (schema) addOption(schema, title)
  }

  add(FORM_LABELS_FILE, 'setting of a section', ...getSettingNames(INFERRED_SETTINGS).map(humanizeField))
  return found
}

/** Whether a choice needs a translation. Fonts, weights and sizes are the same in every language. */
const isWord = (choice: string) => /\p{L}/u.test(choice) && !FONT_FAMILIES.includes(choice)

/** Returns the names of all settings in a rule, also those in nested groups. */
const getSettingNames = (rule: Rule): string[] => {
  const group = rule.k === 'bool' ? rule.details : rule
  return Object.entries(group?.k === 'obj' ? group.keys : {}).flatMap(([name, member]) => [
    name,
    ...getSettingNames(member),
  ])
}

/** Settings for which the Designer infers form fields: the style of a section, and the parts of a custom section. */
const INFERRED_SETTINGS = obj<Rule>({
  sectionStyle: obj(ALL_SECTION_STYLE_RULES),
  effects: SECTION_EFFECTS_RULE,
  textAnimation: TITLE_ANIMATION_RULE,
  ...LAYOUT_BOX_RULES,
  ...LAYOUT_IMAGE_RULE.keys,
  ...LAYOUT_TEXT_RULES,
  ...LAYOUT_PRESS_RULES,
})
