import type { DesignDocument } from '#shared/theme'
import type { DesignEditor } from './document/design-editor'
import type { FieldContext } from './fields'

export interface DesignerTabProps {
  /** The design, including the merchant's unsaved changes. */
  doc: DesignDocument
  editor: DesignEditor
  context: FieldContext
  /**
   * Sends a message to the assistant on the merchant's behalf. Null while the assistant replies for another store: the
   * message would be lost.
   */
  onAsk: ((text: string) => void) | null
}
