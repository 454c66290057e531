import { useSyncExternalStore } from 'react'
import { type DesignEditor, type DesignState, designOf } from './design-editor'

/** The design of the store with what is known of it, for as long as the caller is drawn. */
export function useDesign(storeId: string): DesignState & { readOnly: boolean; editor: DesignEditor } {
  const design = designOf(storeId)
  const state = useSyncExternalStore(design.subscribe, design.state)
  return { ...state, readOnly: state.doc?.role === 'VIEWER', editor: design }
}
