import type { Result } from '#shared/result'
import { Notice } from '../../controls'

/** How the merchant's last action ended, in their language. */
export type Note = Result<string> | null

export function NoteLine({ note }: { note: Note }) {
  return note && <Notice tone={note.ok ? 'ok' : 'error'}>{note.ok ? note.value : note.error}</Notice>
}
