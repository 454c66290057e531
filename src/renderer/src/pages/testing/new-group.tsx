import { type FormEvent, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { Button, Card, Field, Notice, TextField } from '#window/controls'
import styles from './new-group.module.css'
import { TESTER_KIND_TEXTS, type TesterKind } from './tester-kinds'
import { createTesterGroup, type TesterGroup } from './testflight'
import shared from './testing.module.css'
import { groupNameError, MAX_GROUP_NAME_LENGTH } from './testing-rules'
import type { TestingActions } from './use-testing-actions'

const CREATE_GROUP_ACTION_KEY = 'new-group'

interface NewGroupProps {
  appId: string
  /** The existing groups, to recognise the new group if the response is lost. */
  groups: TesterGroup[]
  actions: TestingActions
}

export function NewGroup({ appId, groups, actions: { busy, runAction } }: NewGroupProps) {
  const [isOpen, setOpen] = useState(false)
  const [name, setName] = useState('')
  const [kind, setKind] = useState<TesterKind>('external')
  const [problem, setProblem] = useState<string | null>(null)
  const isBusy = busy === CREATE_GROUP_ACTION_KEY

  async function create(event: FormEvent) {
    event.preventDefault()
    if (busy !== null) return
    const error = groupNameError(name)
    setProblem(error)
    if (error) return
    const group = { name: name.trim(), isInternalGroup: kind === 'internal' }
    await runAction(CREATE_GROUP_ACTION_KEY, () => createTesterGroup(appId, group, groups), t('Group created.'))
    setOpen(false)
    setName('')
  }

  if (!isOpen) {
    return (
      <div>
        <Button onClick={() => setOpen(true)}>+ {t('New group')}</Button>
      </div>
    )
  }
  return (
    <Card title={t('New tester group')}>
      <form className={shared.stack} onSubmit={create}>
        <Field label={t('Group name')}>
          <TextField
            autoFocus
            value={name}
            maxLength={MAX_GROUP_NAME_LENGTH}
            autoComplete="off"
            aria-invalid={problem !== null}
            disabled={isBusy}
            onChange={(event) => {
              setName(event.target.value)
              setProblem(null)
            }}
          />
        </Field>
        <Field label={t('Who can join this group')} isGroup>
          <fieldset aria-label={t('Who can join this group')} className={styles.kinds}>
            {(Object.keys(TESTER_KIND_TEXTS) as TesterKind[]).map((id) => (
              <button key={id} type="button" aria-pressed={id === kind} disabled={isBusy} onClick={() => setKind(id)}>
                <strong>{tr(TESTER_KIND_TEXTS[id].title)}</strong>
                <span>{tr(TESTER_KIND_TEXTS[id].text)}</span>
              </button>
            ))}
          </fieldset>
        </Field>
        {problem && <Notice tone="error">{t(problem)}</Notice>}
        <div className={styles.answers}>
          <Button disabled={isBusy} onClick={() => setOpen(false)}>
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
