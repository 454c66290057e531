import { tr, type UiText } from '#i18n/translate'
import type { Result } from '#shared/result'
import { Notice } from '#window/controls'

/** The message about the merchant's last action; null if there is none. */
export type ActionNotice = Result<UiText> | null

export function ResultNotice({ note }: { note: ActionNotice }) {
  return note && <Notice tone={note.ok ? 'ok' : 'error'}>{note.ok ? tr(note.value) : note.error}</Notice>
}
