import { type FormEvent, useState } from 'react'
import { type TranslatableMessage, t, tr } from '#i18n/translate'
import { Button, Card, Field, handleRadioKeys, Notice, TextField } from '#window/controls'
import { createDraftHook } from '#window/data'
import styles from './new-group.module.css'
import { TESTER_KIND_TEXTS, type TesterKind } from './tester-kinds'
import { createTesterGroup, type TesterGroup } from './testflight'
import shared from './testing.module.css'
import { groupNameError, MAX_GROUP_NAME_LENGTH } from './testing-rules'
import type { TestingActions } from './use-testing-actions'

/** The key of the action that creates a group, whose result is shown next to this form. */
export const CREATE_GROUP_ACTION_KEY = 'new-group'

const EMPTY_DRAFT: { isOpen: boolean; name: string; kind: TesterKind } = { isOpen: false, name: '', kind: 'external' }
const useDraft = createDraftHook(EMPTY_DRAFT)

interface NewGroupProps {
  appId: string
  /** The existing groups, to recognise the new group if the response is lost. */
  groups: TesterGroup[]
  actions: TestingActions
}

export function NewGroup({ appId, groups, actions: { busy, note, forgetNote, runAction } }: NewGroupProps) {
  const [draft, setDraft] = useDraft(appId)
  const { isOpen, name, kind } = draft
  /** Whether to focus the name field. False if the form was already open when the page was mounted. */
  const [takesFocus, setTakesFocus] = useState(false)
  const [problem, setProblem] = useState<TranslatableMessage | null>(null)
  const isBusy = busy === CREATE_GROUP_ACTION_KEY
  const resultNotice = note?.key === CREATE_GROUP_ACTION_KEY && <Notice tone={note.tone}>{note.text}</Notice>

  async function create(event: FormEvent) {
    event.preventDefault()
    if (busy !== null) return
    const error = groupNameError(name)
    setProblem(error)
    if (error) return
    const group = { name: name.trim(), isInternalGroup: kind === 'internal' }
    const isCreated = await runAction(
      CREATE_GROUP_ACTION_KEY,
      () => createTesterGroup(appId, group, groups),
      t('Group created.'),
    )
    if (isCreated) setDraft({ ...EMPTY_DRAFT, kind })
  }

  /** Opens or closes the form, and clears the message about the last attempt. */
  function toggleForm(open: boolean) {
    if (resultNotice) forgetNote()
    setTakesFocus(open)
    setDraft({ ...draft, isOpen: open })
  }

  if (!isOpen) {
    return (
      <div className={shared.stack}>
        {resultNotice}
        <div>
          <Button icon="plus" disabled={busy !== null} onClick={() => toggleForm(true)}>
            {t('New group')}
          </Button>
        </div>
      </div>
    )
  }
  return (
    <Card title={t('New tester group')}>
      <form className={shared.stack} onSubmit={create}>
        <Field label={t('Group name')} problem={problem !== null && tr(problem)}>
          <TextField
            autoFocus={takesFocus}
            value={name}
            maxLength={MAX_GROUP_NAME_LENGTH}
            autoComplete="off"
            aria-invalid={problem !== null}
            disabled={isBusy}
            onChange={(event) => {
              setDraft({ ...draft, name: event.target.value })
              setProblem(null)
            }}
          />
        </Field>
        <Field label={t('Who can join this group')} isGroup>
          <div
            role="radiogroup"
            aria-label={t('Who can join this group')}
            className={styles.kinds}
            onKeyDown={handleRadioKeys}
          >
            {(Object.keys(TESTER_KIND_TEXTS) as TesterKind[]).map((id) => (
              // biome-ignore lint/a11y/useSemanticElements: unlike an <input>, a button can contain the text
              <button
                key={id}
                type="button"
                role="radio"
                aria-checked={id === kind}
                disabled={isBusy}
                onClick={() => setDraft({ ...draft, kind: id })}
              >
                <strong>{tr(TESTER_KIND_TEXTS[id].title)}</strong>
                <span>{tr(TESTER_KIND_TEXTS[id].text)}</span>
              </button>
            ))}
          </div>
        </Field>
        {resultNotice}
        <div className={styles.answers}>
          <Button disabled={isBusy} onClick={() => toggleForm(false)}>
            {t('Cancel')}
          </Button>
          <Button type="submit" variant="primary" busy={isBusy} disabled={busy !== null && !isBusy}>
            {isBusy ? t('Creating…') : t('Create group')}
          </Button>
        </div>
      </form>
    </Card>
  )
}
