import type { DesignDocument } from '#shared/theme'
import type { DesignEditor } from './document/design-editor'
import type { FieldContext } from './fields'

/** Props of every tab in the Designer panel. */
export interface TabProps {
  /** The design with all changes of the merchant, including those that are not saved yet. */
  doc: DesignDocument
  editor: DesignEditor
  context: FieldContext
  /** Puts a sentence into the chat as the merchant's own message. */
  onAsk: (text: string) => void
}
