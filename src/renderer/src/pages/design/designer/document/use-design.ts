import { useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import { type DesignEditor, type DesignState, getDesignEditor } from './design-editor'

/**
 * Returns the state and the editor of a store's design, which is kept up to date while the component is mounted.
 * `onApplied` is called after each saved change.
 */
export function useDesign(
  storeId: string,
  onApplied: () => void,
): DesignState & { readOnly: boolean; editor: DesignEditor } {
  const editor = getDesignEditor(storeId)
  const state = useSyncExternalStore(editor.subscribe, editor.state)
  const { status } = state
  const notifyApplied = useEffectEvent(onApplied)
  // Each save sets a new status object.
  useEffect(() => {
    if (status.state === 'saved') notifyApplied()
  }, [status])
  return { ...state, readOnly: state.doc?.role === 'VIEWER', editor }
}
