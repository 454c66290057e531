import { chatKeyOf } from '#shared/assistant'

const UNDONE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'
const UNDONE_MORE =
  'The merchant pressed Undo, or went back to an earlier design, more than once: any of your changes may be gone. Check the design with get_app_design before changing it.'

/** How the error for a change after an Undo ends. */
export const LOOK_FIRST =
  'Nothing was changed now. Call get_app_design, and continue only with what the merchant still wants: if in doubt, ask them.'

const undone = new Map<string, string>()
/** Chats whose assistant was told of an Undo during a reply, and has not read the design since. */
const told = new Set<string>()

/** Keeps a note for the assistant until the merchant's next message. A second Undo gets a note that covers both. */
export function noteUndo(storeId: string | null, what = UNDONE): void {
  const chatKey = chatKeyOf(storeId)
  undone.set(chatKey, undone.has(chatKey) ? UNDONE_MORE : what)
  told.delete(chatKey)
}

export function undoNote(chatKey: string): string | undefined {
  return undone.get(chatKey)
}

/** Removes the note that was delivered, but not a newer one. */
export function undoNoteDelivered(chatKey: string, note: string | undefined): void {
  if (undone.get(chatKey) === note) undone.delete(chatKey)
}

/**
 * The error for a change after the merchant restored an earlier design during a reply; null otherwise. The assistant
 * would rely on its changes from before, and continue as if nothing had happened.
 */
export function errorAfterUndo(chatKey: string): string | null {
  const note = undoNote(chatKey)
  if (note === undefined) return null
  told.add(chatKey)
  return `${note} ${LOOK_FIRST}`
}

export function noteDesignSeen(chatKey: string): void {
  if (told.delete(chatKey)) undone.delete(chatKey)
}
