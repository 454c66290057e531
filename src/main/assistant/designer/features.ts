import { DesignError } from '#shared/design-error'
import type { FeatureSpec } from '#shared/design-options'
import { isRecord } from '#shared/records'
import type { DesignChange } from '#shared/theme'
import { PAGE_ELEMENTS } from '#theme/looks/built-in-pages/pages'
import type { DesignOperation } from '../design/save-path'
import { ASSISTANT_ONLY, FEATURES } from './feature-table'
import { describeGroup } from './option-nodes'

/** Returns all features of the Options tab: first the features with a form, then the assistant-only features. */
export function featureCatalog(): FeatureSpec[] {
  return [
    ...FEATURES.map(({ rule, apply, clear, ...feature }) => ({
      ...feature,
      ...(clear && { canClear: true }),
      // Only the feature that hides page elements has no rule.
      ...(rule ? { schema: describeGroup(rule) } : { elements: PAGE_ELEMENTS }),
    })),
    ...ASSISTANT_ONLY.map((ability) => ({ ...ability, id: `ask:${ability.tool}`, path: [], askOnly: true as const })),
  ]
}

/** Returns the operation for a change made in a feature's form. Throws if the change is invalid for any design. */
export function featureOp(change: Extract<DesignChange, { kind: 'feature' }>): DesignOperation {
  const { id, scope = '', clear: isReset, patch } = change
  const feature = FEATURES.find((candidate) => candidate.id === id)
  if (!feature) throw new DesignError('Unknown option.')
  const { scope: scopeField, apply, clear } = feature
  if (scopeField && scopeField.from !== 'blocks' && !scopeField.options.some(({ value }) => value === scope)) {
    const choices = scopeField.options.map(({ value }) => value).join(', ')
    throw new DesignError(`${scopeField.label} must be one of ${choices}.`)
  }
  if (isReset) {
    if (!clear) throw new DesignError('That setting has no reset.')
    return (theme) => clear(theme, scope)
  }
  if (!isRecord(patch)) throw new DesignError('Nothing to change.')
  return (theme) => apply(theme, patch, scope)
}
