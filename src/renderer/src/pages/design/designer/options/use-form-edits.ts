import { useEffect, useState } from 'react'
import type { FeatureSpec } from '#shared/design-options'
import { type JsonRecord, mergeDeep } from '#shared/records'
import type { DesignerTabProps } from '../tab-props'
import { collect, getSavedFeatureSettings, patchAt, prune } from './feature-value'

/** How long a value is shown that the design doesn't contain, such as a rejected one. */
const UNSAVED_SHOWN_MS = 6_000

/** Returns the value shown in a feature's form, with functions that change or reset it and save the result. */
export function useFormEdits(
  feature: FeatureSpec,
  { doc, editor, scope }: DesignerTabProps & { scope: string | undefined },
) {
  const savedValue = getSavedFeatureSettings(feature, doc, scope)
  /** Changes that the saved design does not contain yet, nested like the value. Null removes a setting. */
  const [edits, setEdits] = useState<JsonRecord>({})
  const target = { kind: 'feature', id: feature.id, ...(scope !== undefined && { scope }) } as const

  const savedJson = JSON.stringify(savedValue)
  useEffect(() => setEdits((current) => prune(current, JSON.parse(savedJson))), [savedJson])
  useEffect(() => {
    if (Object.keys(edits).length === 0) return
    const timer = setTimeout(() => setEdits({}), UNSAVED_SHOWN_MS)
    return () => clearTimeout(timer)
  }, [edits])

  function change(keys: readonly string[], next: unknown): void {
    const patch = patchAt(keys, next)
    setEdits((current) => collect(current, patch))
    void editor.apply({ ...target, patch })
  }

  return {
    value: mergeDeep(savedValue, edits),
    change,
    clear: () => void editor.apply({ ...target, clear: true }),
  }
}
