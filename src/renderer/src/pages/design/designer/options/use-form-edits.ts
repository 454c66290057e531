import type { FeatureSpec } from '#shared/design-options'
import { createGlobalState, useGlobalState } from '#window/data'
import type { DesignerTabProps } from '../tab-props'
import { addOptionEdit, applyOptionEdits, createPatch, getSavedFeatureSettings, type OptionEdit } from './feature-value'

/** How long a rejected value stays visible. */
const REJECTED_SHOWN_MS = 6_000

/** The edits of a form that the saved design does not contain yet. */
interface FormEdits {
  /** Edits that are being saved, or were rejected less than `REJECTED_SHOWN_MS` ago. */
  sent: readonly OptionEdit[]
  /** Whether the whole feature is being reset to its default. */
  isClearing?: boolean
}

const NO_EDITS: FormEdits = { sent: [] }

/** Unsaved edits of all forms. They are kept when a form is closed, since saving can be slow. */
const formEdits = createGlobalState(NO_EDITS)

/** Returns the value shown in a feature's form, with functions that change or reset it and save the result. */
export function useFormEdits(
  feature: FeatureSpec,
  { doc, editor, context, scope }: DesignerTabProps & { scope: string | undefined },
) {
  const id = [context.storeId, feature.id, scope].join(' ')
  const edits = useGlobalState(formEdits, id)
  const savedValue = edits.isClearing ? {} : getSavedFeatureSettings(feature, doc, scope)
  const target = { kind: 'feature', id: feature.id, ...(scope !== undefined && { scope }) } as const

  /** Saves a changed option. Returns false if the change was rejected or failed. */
  async function change(keys: readonly string[], next: unknown): Promise<boolean> {
    const edit: OptionEdit = { keys, value: next }
    formEdits.put(id, (current) => ({ ...current, sent: addOptionEdit(current.sent, edit) }))
    const { ok } = await editor.apply({ ...target, patch: createPatch([edit]) })
    // Show a rejected value for a while, together with the error.
    if (!ok) await new Promise((resolve) => setTimeout(resolve, REJECTED_SHOWN_MS))
    formEdits.put(id, (current) => ({ ...current, sent: current.sent.filter((other) => other !== edit) }))
    return ok
  }

  async function clear(): Promise<void> {
    formEdits.put(id, { ...NO_EDITS, isClearing: true })
    await editor.apply({ ...target, clear: true })
    formEdits.put(id, (current) => ({ ...current, isClearing: false }))
  }

  return { value: applyOptionEdits(savedValue, edits.sent), change, clear }
}
