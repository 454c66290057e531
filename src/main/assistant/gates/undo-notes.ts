import { chatKeyOf } from '#shared/assistant'

const UNDONE = 'The merchant pressed Undo: the design is back to how it was before your latest changes.'
const UNDONE_MORE =
  'The merchant pressed Undo, or went back to an earlier design, more than once: any of your changes may be gone. Check the design with get_app_design before changing it.'

/** How the refusal of a change ends that comes after it. */
export const LOOK_FIRST =
  'Nothing was changed now. Call get_app_design, and go on only with what the merchant still wants: ask them when in doubt.'

const undone = new Map<string, string>()
/** The chats whose assistant was told of it in the middle of a reply, and has not looked at the design since. */
const told = new Set<string>()

/** Keeps what the assistant must hear with the merchant's next message. Of two ways back, one alone would mislead. */
export function noteUndo(storeId: string | null, what = UNDONE): void {
  const chatKey = chatKeyOf(storeId)
  undone.set(chatKey, undone.has(chatKey) ? UNDONE_MORE : what)
  told.delete(chatKey)
}

export function undoNote(chatKey: string): string | undefined {
  return undone.get(chatKey)
}

/** A note that came while the other one was on its way stays. */
export function undoNoteDelivered(chatKey: string, note: string | undefined): void {
  if (undone.get(chatKey) === note) undone.delete(chatKey)
}

/**
 * The refusal of a change after the merchant went back to an earlier design in the middle of a reply: the assistant takes
 * its changes from before for granted, and would go on as if nothing had happened.
 */
export function refuseAfterUndo(chatKey: string): string | null {
  const note = undoNote(chatKey)
  if (note === undefined) return null
  told.add(chatKey)
  return `${note} ${LOOK_FIRST}`
}

export function noteDesignSeen(chatKey: string): void {
  if (told.delete(chatKey)) undone.delete(chatKey)
}
