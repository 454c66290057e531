import { useMemo } from 'react'
import type { FieldSpec } from '#shared/designer/fields'

/**
 * Infers form fields again only if the structure of the data changes. Inferring them after each edit could give a
 * longer text another control, or a slider another maximum, while the merchant is still typing or dragging.
 */
export function useInferredFields(data: unknown, inferFields: () => readonly FieldSpec[]): readonly FieldSpec[] {
  const structure = JSON.stringify(data, (_, value) => (typeof value === 'object' ? value : typeof value))
  // biome-ignore lint/correctness/useExhaustiveDependencies: `structure` covers everything that `inferFields` depends on
  return useMemo(inferFields, [structure])
}
