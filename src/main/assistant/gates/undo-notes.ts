import { getChatKey } from '#shared/assistant'

const UNDO_NOTE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'
const REPEATED_UNDO_NOTE =
  'The merchant pressed Undo, or went back to an earlier design, more than once: any of your changes may be gone. Check the design with get_app_design before changing it.'

/** The end of the error when the assistant tries to change the design after an Undo. */
export const READ_DESIGN_INSTRUCTION =
  'Nothing was changed. Call get_app_design, and continue only with what the merchant still wants. If in doubt, ask them.'

const notesByChat = new Map<string, string>()
/** Chats in which a change was rejected after an Undo, until the assistant reads the design again. */
const chatsToReread = new Set<string>()

/**
 * Saves a note about an Undo for the assistant, sent with the merchant's next message. A second Undo updates the note.
 */
export function noteUndo(storeId: string | null, note = UNDO_NOTE): void {
  const chatKey = getChatKey(storeId)
  notesByChat.set(chatKey, notesByChat.has(chatKey) ? REPEATED_UNDO_NOTE : note)
  chatsToReread.delete(chatKey)
}

export function getUndoNote(chatKey: string): string | undefined {
  return notesByChat.get(chatKey)
}

/** Removes a note that the assistant has received, but not a newer one. */
export function removeUndoNote(chatKey: string, note: string | undefined): void {
  if (notesByChat.get(chatKey) === note) notesByChat.delete(chatKey)
}

/**
 * Returns the error for a call that changes the design or undoes changes, if the merchant has pressed Undo during the
 * same reply; null otherwise. The assistant has to read the design first, or it would build on changes that are gone.
 */
export function getStaleDesignError(chatKey: string): string | null {
  const note = getUndoNote(chatKey)
  if (note === undefined) return null
  chatsToReread.add(chatKey)
  return `${note} ${READ_DESIGN_INSTRUCTION}`
}

/** Call when the assistant reads the design. Allows changes again after an Undo. */
export function recordDesignRead(chatKey: string): void {
  if (chatsToReread.delete(chatKey)) notesByChat.delete(chatKey)
}
