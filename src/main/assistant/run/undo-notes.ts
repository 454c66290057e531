import { chatKeyOf } from '#shared/assistant'

const UNDONE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'

const undone = new Map<string, string>()

/** Keeps what the assistant must hear with the merchant's next message; a newer note replaces an older one. */
export function noteUndo(storeId: string | null, what = UNDONE): void {
  undone.set(chatKeyOf(storeId), what)
}

export function undoNote(chatKey: string): string | undefined {
  return undone.get(chatKey)
}

/** A note that came while the other one was on its way stays. */
export function undoNoteDelivered(chatKey: string, note: string | undefined): void {
  if (undone.get(chatKey) === note) undone.delete(chatKey)
}
