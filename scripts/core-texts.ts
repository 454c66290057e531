import { featureCatalog } from '../src/main/assistant/designer/features'
import { humanize, type OptionNode } from '../src/shared/design-options'
import { BLOCK_FIELDS } from '../src/shared/designer/block-fields'
import type { FieldSpec } from '../src/shared/designer/fields'
import { FONT_FAMILIES } from '../src/shared/designer/fonts'
import { humanize as humanizeField } from '../src/shared/designer/labels'
import {
  FESTIVE_COUNTDOWN_RULES,
  FESTIVE_HEADER_RULES,
  FESTIVE_ICON_RULES,
  FESTIVE_LAYOUT_RULES,
  FESTIVE_SCENE_RULES,
} from '../src/shared/looks/festive'
import { obj, type Rule } from '../src/shared/looks/rules'
import { ALL_SECTION_STYLE_RULES } from '../src/shared/looks/section'
import { SECTION_EFFECTS_RULE } from '../src/shared/looks/section-effects'
import {
  LAYOUT_BOX_RULES,
  LAYOUT_IMAGE_RULE,
  LAYOUT_PRESS_RULES,
  LAYOUT_TEXT_RULES,
} from '../src/shared/looks/section-layout'
import { SPONSOR_BANNER_RULES, SPONSOR_CREATIVE_RULES } from '../src/shared/looks/sponsor-banner'
import { TAB_ITEM_RULES } from '../src/shared/looks/tab-bar'
import { isRecord } from '../src/shared/records'
import { getSettingLabel } from '../src/shared/setting-labels'
import { BLOCK_CATALOG, CUSTOM_SECTION } from '../src/theme/operations/block-types'
import { POP_UP_SETTING_KEYS } from '../src/theme/operations/theme-keys'
import type { CoreText } from './translation-keys.mjs'

const FEATURE_TABLE_FILE = 'src/main/assistant/designer/feature-table.ts'
const SETTING_LABELS_FILE = 'src/shared/setting-labels.ts'
const FORM_LABELS_FILE = 'src/shared/designer/labels.ts'

/**
 * Returns texts that the window translates with `t`, but that don't appear in its code: those in the core's tables, and
 * setting names in saved designs.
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
  for (const { title, scope, schema, elements = {}, path } of featureCatalog()) {
    add(FEATURE_TABLE_FILE, `label in “${title}”`, scope?.label)
    add(FEATURE_TABLE_FILE, `scope of “${title}”`, ...(scope?.options ?? []).map(({ label }) => label))
    add(FEATURE_TABLE_FILE, `part of a page, in “${title}”`, ...Object.values(elements).flat().map(humanize))
    add(SETTING_LABELS_FILE, 'setting', ...path.filter((key) => key !== '{scope}').map(getSettingLabel))
    if (schema) addOption(schema, title)
  }

  for (const [type, { label, description }] of Object.entries(BLOCK_CATALOG)) {
    add(FORM_LABELS_FILE, 'section type', humanize(type))
    add('src/theme/operations/block-types.ts', 'section type', label)
    add('src/theme/operations/block-types.ts', `description of “${label}”`, description)
  }
  add('src/theme/operations/block-types.ts', 'section type', CUSTOM_SECTION.label)
  for (const [key, use] of getSettingUses()) add(SETTING_LABELS_FILE, use, getSettingLabel(key))
  for (const key of Object.keys(CUSTOM_SECTION_RULES))
    add(FORM_LABELS_FILE, 'field of a custom section', humanizeField(key))
  return found
}

/** Whether a choice needs a translation. Fonts, weights and sizes are the same in every language. */
const isWord = (choice: string) => /\p{L}/u.test(choice) && !FONT_FAMILIES.includes(choice)

/**
 * Returns names of settings that appear in an update's list of changes but have no form on the Options tab, with notes
 * for translators.
 */
function getSettingUses(): Map<string, string> {
  const uses = new Map(POP_UP_SETTING_KEYS.map((key) => [key, 'setting of the pop-up']))
  uses.set('visible', 'whether a section or a tab is shown')
  const add = (key: string, use: string) => {
    if (/\p{L}/u.test(key) && !uses.has(key)) uses.set(key, use)
  }

  // Settings that have a field in the Designer.
  const addField = (field: FieldSpec, section: string): void => {
    if (field.kind === 'section') return
    // The field's label only describes the last part of its key.
    for (const [index, key] of field.key.split('.').reverse().entries()) {
      add(key, index === 0 ? `“${field.label}” in the Designer, in “${section}”` : `group of settings of “${section}”`)
    }
    if (field.kind === 'list') for (const inner of field.fields) addField(inner, `${section} › ${field.label}`)
  }
  for (const [type, fields] of Object.entries(BLOCK_FIELDS)) {
    for (const field of fields) addField(field, BLOCK_CATALOG[type]?.label ?? type)
  }

  // Settings that new sections are saved with.
  const addKeys = (value: unknown, section: string): void => {
    if (Array.isArray(value)) for (const item of value) addKeys(item, section)
    if (!isRecord(value)) return
    for (const [key, inner] of Object.entries(value)) {
      add(key, `setting of “${section}”`)
      addKeys(inner, section)
    }
  }
  for (const { label, defaultData } of Object.values(BLOCK_CATALOG)) addKeys(defaultData, label)

  // Settings of other parts of a design.
  const addRule = (rule: Rule, place: string): void => {
    if (rule.k !== 'obj') return
    for (const [key, member] of Object.entries(rule.keys)) {
      add(key, `setting of ${place}`)
      addRule(member, place)
    }
  }
  for (const [place, rules] of Object.entries(OTHER_RULES)) addRule(obj(rules), place)
  return uses
}

const CUSTOM_SECTION_RULES = {
  ...LAYOUT_BOX_RULES,
  ...LAYOUT_IMAGE_RULE.keys,
  ...LAYOUT_TEXT_RULES,
  ...LAYOUT_PRESS_RULES,
}

const OTHER_RULES: Readonly<Record<string, Readonly<Record<string, Rule>>>> = {
  'a festive top bar': {
    ...FESTIVE_HEADER_RULES,
    ...FESTIVE_SCENE_RULES,
    countdown: obj<Rule>(FESTIVE_COUNTDOWN_RULES),
  },
  'the layout of a festive top bar': FESTIVE_LAYOUT_RULES,
  'an icon in a festive top bar': FESTIVE_ICON_RULES,
  'the style of a section': ALL_SECTION_STYLE_RULES,
  'the animated decoration of a section': SECTION_EFFECTS_RULE.keys,
  'a custom section': CUSTOM_SECTION_RULES,
  'a sponsor banner': { ...SPONSOR_BANNER_RULES, ...SPONSOR_CREATIVE_RULES },
  'a tab of the bottom bar': TAB_ITEM_RULES,
}
