import { tr, type UiText } from '#i18n/translate'
import type { Result } from '#shared/result'
import { Notice } from '#window/controls'

/** The message about the merchant's last action; null if there is none. */
export type ActionNotice = Result<UiText> | null

export function ResultNotice({ notice }: { notice: ActionNotice }) {
  return notice && <Notice tone={notice.ok ? 'ok' : 'error'}>{notice.ok ? tr(notice.value) : notice.error}</Notice>
}
