import { useMemo } from 'react'
import type { FieldSpec } from '#shared/designer/fields'

/**
 * Infers form fields again only if the structure of the data changes. Otherwise, while the merchant types or drags, a
 * longer text would get another control, and a slider another maximum.
 */
export function useInferredFields(data: unknown, inferFields: () => readonly FieldSpec[]): readonly FieldSpec[] {
  const kinds = JSON.stringify(data, (_, value) => (typeof value === 'object' ? value : typeof value))
  // biome-ignore lint/correctness/useExhaustiveDependencies: `kinds` covers everything that `inferFields` depends on
  return useMemo(inferFields, [kinds])
}
