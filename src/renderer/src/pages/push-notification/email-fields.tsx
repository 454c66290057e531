import { languageName, t } from '#i18n/translate'
import { Button, Field, TextArea, TextField } from '#window/controls'
import type { EmailDraft } from './email-draft'
import type { ActionNotice } from './result-notice'
import type { LastPush } from './send-push'

interface EmailFieldsProps {
  draft: EmailDraft
  storeName: string
  canChange: boolean
  push: LastPush | null
  onNotice: (notice: ActionNotice) => void
}

/** The fields for the subject and the message, which the merchant or the assistant writes. */
export function EmailFields({ draft, storeName, canChange, push, onNotice }: EmailFieldsProps) {
  const { brief, isWriting, content, change, type } = draft

  async function write() {
    onNotice(null)
    change({ isWriting: true })
    const result = await window.tessly.assistant.draftEmail({
      storeName,
      brief,
      ...(push && { pushTitle: push.title, pushBody: push.body }),
      language: languageName(),
    })
    change({ isWriting: false, ...(result.ok && { content: result.value, demoText: null }) })
    if (!result.ok) onNotice(result)
  }

  return (
    <>
      <Field label={t('What should it say?')}>
        <TextArea
          rows={2}
          maxLength={800}
          placeholder={t('We missed you. 10% off your next order with code WELCOME10.')}
          disabled={isWriting}
          value={brief}
          onChange={(event) => change({ brief: event.target.value })}
        />
      </Field>
      <Button busy={isWriting} disabled={!canChange || (brief.trim() === '' && !push)} onClick={write}>
        {isWriting ? t('Writing…') : t('Write with AI')}
      </Button>
      <Field label={t('Subject')}>
        <TextField
          maxLength={200}
          disabled={isWriting}
          value={content.subject}
          onChange={(event) => type({ subject: event.target.value })}
        />
      </Field>
      <Field label={t('Message')}>
        <TextArea
          rows={7}
          maxLength={20_000}
          disabled={isWriting}
          value={content.body}
          onChange={(event) => type({ body: event.target.value })}
        />
      </Field>
    </>
  )
}
