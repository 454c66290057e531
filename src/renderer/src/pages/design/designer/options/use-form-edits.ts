import { useEffect } from 'react'
import type { FeatureSpec, OptionGroup } from '#shared/design-options'
import type { JsonRecord } from '#shared/records'
import { createGlobalState, useGlobalState } from '#window/data'
import type { DesignerTabProps } from '../tab-props'
import {
  addOptionEdit,
  applyOptionEdits,
  createFeaturePatch,
  findMissingSetting,
  getSavedFeatureSettings,
  isSameValue,
  type OptionEdit,
  readAt,
} from './feature-value'

/** How long a rejected value stays visible. */
const REJECTED_SHOWN_MS = 6_000

/** An edit that can't be saved until another setting is filled in. */
interface WaitingEdit extends OptionEdit {
  /** The value before the edit. If somebody else changes it, the edit is dropped. */
  before: unknown
}

/** The edits of a form that the saved design does not contain yet. */
interface FormEdits {
  /** Edits that are being saved, or were rejected less than `REJECTED_SHOWN_MS` ago. */
  sent: readonly OptionEdit[]
  waiting: readonly WaitingEdit[]
  /** Whether the whole feature is being reset to its default. */
  isClearing?: boolean
}

const NO_EDITS: FormEdits = { sent: [], waiting: [] }

/** Unsaved edits of all forms. They are kept when a form is closed, since saving can be slow. */
const formEdits = createGlobalState(NO_EDITS)

/** Returns the value shown in a feature's form, with functions that change or reset it and save the result. */
export function useFormEdits(
  feature: FeatureSpec,
  schema: OptionGroup | null,
  { doc, editor, context, scope }: DesignerTabProps & { scope: string | undefined },
) {
  const id = [context.storeId, feature.id, scope].join(' ')
  const edits = useGlobalState(formEdits, id)
  // Apply the edits to the saved value in two steps: first those that are being saved, then those that wait.
  const savedValue = edits.isClearing ? {} : getSavedFeatureSettings(feature, doc, scope)
  const sentValue = applyOptionEdits(savedValue, edits.sent)
  // Drop a waiting edit if somebody else has changed the same option.
  const waiting = edits.waiting.filter(({ keys, before }) => isSameValue(readAt(sentValue, keys), before))
  const value = applyOptionEdits(sentValue, waiting)
  /** The first setting that has to be filled in before the waiting edits can be saved. */
  const missing = waiting.map((edit) => findMissing(edit, value)).find((key) => key !== undefined)
  const target = { kind: 'feature', id: feature.id, ...(scope !== undefined && { scope }) } as const

  function findMissing({ keys }: OptionEdit, next: JsonRecord): string | undefined {
    return schema ? findMissingSetting(schema, next, keys) : undefined
  }

  /**
   * Saves the edits that are ready, and lets the others wait. Returns false if the change was rejected or failed. An
   * edit that waits for another setting counts as accepted.
   */
  async function save(unsaved: readonly WaitingEdit[]): Promise<boolean> {
    const next = applyOptionEdits(sentValue, unsaved)
    const ready: readonly OptionEdit[] = unsaved.filter((edit) => findMissing(edit, next) === undefined)
    formEdits.put(id, (current) => ({
      ...current,
      sent: ready.reduce<readonly OptionEdit[]>(addOptionEdit, current.sent),
      waiting: unsaved.filter((edit) => !ready.includes(edit)),
    }))
    if (ready.length === 0) return true
    const { ok } = await editor.apply({ ...target, patch: createFeaturePatch(feature, ready) })
    // Show a rejected value for a while, together with the error.
    if (!ok) await new Promise((resolve) => setTimeout(resolve, REJECTED_SHOWN_MS))
    formEdits.put(id, (current) => ({ ...current, sent: current.sent.filter((edit) => !ready.includes(edit)) }))
    return ok
  }

  // Save the waiting edits once the missing setting is filled in, for example by the assistant.
  useEffect(() => {
    if (waiting.some((edit) => findMissing(edit, value) === undefined)) void save(waiting)
  })

  function change(keys: readonly string[], next: unknown): Promise<boolean> {
    return save(addOptionEdit(waiting, { keys, value: next, before: readAt(sentValue, keys) }))
  }

  async function clear(): Promise<void> {
    formEdits.put(id, { ...NO_EDITS, isClearing: true })
    await editor.apply({ ...target, clear: true })
    formEdits.put(id, (current) => ({ ...current, isClearing: false }))
  }

  return { value, missing, change, clear }
}
