import { keyOf } from '#shared/assistant'

const UNDO_NOTE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'

const notesByChat = new Map<string, string>()

/**
 * Saves a note about an Undo for the assistant, sent with the merchant's next message. A second Undo replaces the note.
 */
export function noteUndo(storeId: string | null, note = UNDO_NOTE): void {
  notesByChat.set(keyOf(storeId), note)
}

export function getUndoNote(chatKey: string): string | undefined {
  return notesByChat.get(chatKey)
}

/** Removes a note that the assistant has received, but not a newer one. */
export function removeUndoNote(chatKey: string, note: string | undefined): void {
  if (notesByChat.get(chatKey) === note) notesByChat.delete(chatKey)
}
