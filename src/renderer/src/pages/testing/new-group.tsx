import { type FormEvent, useState } from 'react'
import { Button, Card, Field, moveChoice, TextField, useFields } from '../../controls'
import { t, tr } from '../../i18n/translate'
import { TESTER_KINDS, type TesterKind } from './tester-kinds'
import { createGroup, type TesterGroup } from './testflight'
import styles from './testing.module.css'
import { groupNameError } from './testing-rules'
import type { Act } from './use-actions'

const KEY = 'new-group'
const MAX_NAME = 100

interface NewGroupProps {
  appId: string
  /** Those that there are. */
  groups: TesterGroup[]
  busy: string | null
  act: Act
}

export function NewGroup({ appId, groups, busy, act }: NewGroupProps) {
  const [isOpen, setOpen] = useState(false)
  const { typed, put, fieldOf, markMissing } = useFields({ name: '' }, ['name'])
  const { name } = typed
  const [kind, setKind] = useState<TesterKind>('external')
  const isBusy = busy === KEY
  const nameField = fieldOf('name')
  const isMissing = nameField['aria-invalid']

  async function create(event: FormEvent) {
    event.preventDefault()
    if (busy !== null) return
    if (groupNameError(name)) return markMissing()
    const group = { name: name.trim(), isInternalGroup: kind === 'internal' }
    const isCreated = await act(KEY, () => createGroup(appId, group, groups), t('Group created.'))
    if (!isCreated) return
    setOpen(false)
    put('name', '')
  }

  if (!isOpen) {
    return (
      <div>
        <Button icon="plus" disabled={busy !== null} onClick={() => setOpen(true)}>
          {t('New group')}
        </Button>
      </div>
    )
  }
  return (
    <Card title={t('New tester group')}>
      <form className={styles.stack} onSubmit={create}>
        <Field label={t('Group name')} problem={isMissing && tr(groupNameError(name) ?? '')}>
          <TextField {...nameField} autoFocus maxLength={MAX_NAME} disabled={isBusy} />
        </Field>
        <Field label={t('Who can join this group')} isGroup>
          <div
            role="radiogroup"
            aria-label={t('Who can join this group')}
            className={styles.kinds}
            onKeyDown={moveChoice}
          >
            {(Object.keys(TESTER_KINDS) as TesterKind[]).map((id) => (
              // biome-ignore lint/a11y/useSemanticElements: a button can hold the text
              <button
                key={id}
                type="button"
                role="radio"
                aria-checked={id === kind}
                disabled={isBusy}
                onClick={() => setKind(id)}
              >
                <strong>{tr(TESTER_KINDS[id].title)}</strong>
                <span>{tr(TESTER_KINDS[id].fact)}</span>
              </button>
            ))}
          </div>
        </Field>
        <div className={styles.answers}>
          <Button disabled={isBusy} onClick={() => setOpen(false)}>
            {t('Cancel')}
          </Button>
          <Button type="submit" look="primary" busy={isBusy} disabled={busy !== null && !isBusy}>
            {isBusy ? t('Creating…') : t('Create group')}
          </Button>
        </div>
      </form>
    </Card>
  )
}
