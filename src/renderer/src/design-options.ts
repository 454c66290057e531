import type { FeatureSpec, OptionNode } from '#shared/design-options'
import { BLOCK_FIELDS } from '#shared/designer/block-fields'
import type { FieldSpec } from '#shared/designer/fields'
import { getOwn } from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'
import { createCachedQuery, SINGLETON_ID, useCachedQuery } from '#window/data'

const optionsQuery = createCachedQuery(() => window.tessly.design.features(), { freshMs: Number.POSITIVE_INFINITY })

/** The appearance options that the assistant can change, with their schemas; null until loaded. */
export const useDesignOptions = (): readonly FeatureSpec[] | null => useCachedQuery(optionsQuery, SINGLETON_ID).value

/** English labels of setting values, keyed by `choiceKey`. Values without a label are the merchant's own text. */
export type ChoiceLabels = Readonly<Record<string, string>>

const SECTION_CHOICE_LABELS = getFieldChoiceLabels(Object.values(BLOCK_FIELDS).flat())
const labelsByFeatures = new WeakMap<readonly FeatureSpec[], ChoiceLabels>()

export function useChoiceLabels(): ChoiceLabels {
  const features = useDesignOptions()
  if (!features) return SECTION_CHOICE_LABELS
  const labels = labelsByFeatures.get(features) ?? { ...getOptionChoiceLabels(features), ...SECTION_CHOICE_LABELS }
  labelsByFeatures.set(features, labels)
  return labels
}

/** Returns the English label of a setting's value; undefined if the setting has no such choice. */
export const getEnglishChoiceLabel = (choices: ChoiceLabels, setting: string, value: string) =>
  getOwn(choices, choiceKey(setting, value))

/** Returns a lookup key such as "card shape: rounded", both for saved names (`cardShape`) and labels ("Card shape"). */
function choiceKey(setting: string, choice: string): string {
  return `${getSettingLabel(setting)}: ${getSettingLabel(choice)}`.toLowerCase()
}

function getFieldChoiceLabels(fields: readonly FieldSpec[]): ChoiceLabels {
  const labels: Record<string, string> = {}
  for (const field of fields) {
    if (field.kind === 'list') Object.assign(labels, getFieldChoiceLabels(field.fields))
    if (field.kind !== 'select') continue
    const savedName = field.key.split('.').at(-1) ?? ''
    // Changes name a setting by its label or by its saved name.
    for (const { value, label } of field.options) {
      addChoiceLabel(labels, field.label, String(value), label)
      addChoiceLabel(labels, savedName, String(value), label)
    }
  }
  return labels
}

/** Returns the labels for settings with a single value (`enum`) or a selection of values (`some`). */
function getOptionChoiceLabels(features: readonly FeatureSpec[]): ChoiceLabels {
  const labels: Record<string, string> = {}
  const addLabels = (name: string, node: OptionNode) => {
    if (node.t === 'group') {
      for (const [key, field] of Object.entries(node.fields)) addLabels(key, field)
    } else if (node.t === 'enum' || node.t === 'some') {
      for (const value of node.values) addChoiceLabel(labels, name, value, getSettingLabel(value))
    }
  }
  for (const { schema } of features) {
    if (schema) addLabels('', schema)
  }
  return labels
}

/** Adds the label of a choice, which can then be looked up by the saved value or by the label itself. */
function addChoiceLabel(labels: Record<string, string>, setting: string, value: string, label: string): void {
  labels[choiceKey(setting, value)] = label
  labels[choiceKey(setting, label)] = label
}
