import { useSyncExternalStore } from 'react'
import { type DesignEditor, type DesignState, getDesignEditor } from './design-editor'

/** Returns the state and the editor of a store's design, which is kept up to date while the component is mounted. */
export function useDesign(storeId: string): DesignState & { readOnly: boolean; editor: DesignEditor } {
  const editor = getDesignEditor(storeId)
  const state = useSyncExternalStore(editor.subscribe, editor.state)
  return { ...state, readOnly: state.doc?.role === 'VIEWER', editor }
}
