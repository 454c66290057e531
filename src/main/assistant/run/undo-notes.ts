const UNDONE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'

const notes = new Map<string, string>()

/** Chats, conversations and notes belong to a store; the chat without a store has a key of its own. */
export const keyOf = (storeId: string | null | undefined): string => storeId || 'no-store'

/** Keeps what the assistant must hear with the merchant's next message; a newer note replaces an older one. */
export function noteUndo(storeId: string | null, what = UNDONE): void {
  notes.set(keyOf(storeId), what)
}

export function takeUndoNote(chatKey: string): string | undefined {
  const note = notes.get(chatKey)
  notes.delete(chatKey)
  return note
}
