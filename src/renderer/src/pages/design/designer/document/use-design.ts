import { useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import { type DesignEditor, type DesignState, getDesignEditor } from './design-editor'

/**
 * Returns a store's design, which is kept up to date while the component is mounted, with the functions that change it.
 * `onApplied` is called after each saved change.
 */
export function useDesign(
  storeId: string,
  onApplied: () => void,
): DesignState & DesignEditor & { loading: boolean; readOnly: boolean } {
  const editor = getDesignEditor(storeId)
  const state = useSyncExternalStore(editor.subscribe, editor.state)
  const { status } = state
  const notifyApplied = useEffectEvent(onApplied)
  // Each save sets a new status object.
  useEffect(() => {
    if (status.state === 'saved') notifyApplied()
  }, [status])
  const { doc, error } = state
  return { ...editor, ...state, loading: doc === null && error === null, readOnly: doc?.role === 'VIEWER' }
}
