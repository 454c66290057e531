import type { DesignDocument } from '#shared/theme'
import type { DesignEditor } from './document/design-editor'
import type { FieldContext } from './fields'

/** What every tab of the panel is drawn from. */
export interface TabProps {
  /** The design as the merchant left it: what is still on its way to the service is in it. */
  doc: DesignDocument
  editor: DesignEditor
  context: FieldContext
  /** Puts a sentence into the chat as the merchant's own message. */
  onAsk: (text: string) => void
}
