import { type FormEvent, useState } from 'react'
import { message, t } from '#i18n/translate'
import { filterRecords, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { Button, DotSeparatedList, Select, TextField, useConfirm } from '#window/controls'
import { fetchFromService } from '#window/data'
import styles from './settings.module.css'
import { defineStoreSetting, SettingsCard, useStoreSetting } from './settings-card'

interface Person {
  id: string
  /** Empty if the person has not entered a name. */
  name: string
  email: string
  level: string
}

const peopleSetting = defineStoreSetting(async (storeId): Promise<Person[]> => {
  const { collaborators } = recordOrEmpty(await fetchFromService(`/stores/${storeId}/collaborators`))
  return filterRecords(collaborators).map(({ id, firstName, lastName, email, accessLevel }) => ({
    id: toComparableText(id),
    name: `${stringOrEmpty(firstName)} ${stringOrEmpty(lastName)}`.trim(),
    email: stringOrEmpty(email),
    level: stringOrEmpty(accessLevel) || 'VIEWER',
  }))
})

const LEVELS = ['VIEWER', 'BUILDER']

const levelLabel = (level: string): string =>
  level === 'BUILDER' ? t('Builder: can build and publish') : t('Viewer: can look, not change')

/** Manages who else has access to the store. */
export function SharedAccessCard({ storeId }: { storeId: string }) {
  const path = `/stores/${storeId}/collaborators`
  const card = useStoreSetting(peopleSetting, storeId)
  const { isBusy, change } = card
  const { confirm, dialog } = useConfirm()
  const [address, setAddress] = useState('')
  const [level, setLevel] = useState('VIEWER')
  const invitedEmail = address.trim()
  const levelOptions = LEVELS.map((value) => ({ value, label: levelLabel(value) }))

  function setAccess({ id }: Person, accessLevel: string) {
    return change(() => window.tessly.api.patch(`${path}/${id}`, { accessLevel }), {
      isMade: (current) => current.some((person) => person.id === id && person.level === accessLevel),
      successMessage: message('Access updated.'),
    })
  }

  async function remove({ id, name, email }: Person) {
    if (!(await confirm(t('Remove {who} from this store?', { who: name || email }), { isDanger: true }))) return
    await change(() => window.tessly.api.del(`${path}/${id}`), {
      isMade: (current) => current.every((person) => person.id !== id),
      successMessage: message('Removed.'),
    })
  }

  async function invite(event: FormEvent) {
    event.preventDefault()
    if (!invitedEmail || isBusy) return
    const isInvited = ({ email }: Person) => email.toLowerCase() === invitedEmail.toLowerCase()
    await change(() => window.tessly.api.post(path, { email: invitedEmail, accessLevel: level }), {
      isMade: (current) => current.some(isInvited),
      successMessage: message('Invited {email}.', { email: invitedEmail }),
    })
    // Keep an address that was typed meanwhile.
    setAddress((current) => (current === address ? '' : current))
  }

  return (
    <SettingsCard
      title={t('Shared access')}
      note={t('Invite someone who already has a Tessaly account to help with this store.')}
      card={card}
    >
      {(people) => (
        <>
          {people.length === 0 && <p className={styles.state}>{t('Nobody else has access yet.')}</p>}
          {people.length > 0 && (
            <ul className={styles.rows}>
              {people.map((person) => (
                <li key={person.id}>
                  <p className={styles.person}>
                    <DotSeparatedList
                      items={[<strong key="who">{person.name || person.email}</strong>, person.name && person.email]}
                    />
                  </p>
                  <div className={styles.ways}>
                    <Select
                      label={person.name || person.email}
                      value={person.level}
                      options={levelOptions}
                      disabled={isBusy}
                      onChange={(next) => setAccess(person, next)}
                    />
                    <Button variant="link" disabled={isBusy} onClick={() => remove(person)}>
                      {t('Remove')}
                    </Button>
                  </div>
                </li>
              ))}
            </ul>
          )}
          <form className={styles.line} noValidate onSubmit={invite}>
            <TextField
              type="email"
              autoComplete="off"
              spellCheck={false}
              value={address}
              onChange={(event) => setAddress(event.target.value)}
              placeholder={t('Their email')}
              aria-label={t('Their email')}
            />
            <div className={styles.ways}>
              <Select label={t('Access')} value={level} options={levelOptions} onChange={setLevel} />
              <Button type="submit" variant="primary" disabled={isBusy || !invitedEmail}>
                {t('Add')}
              </Button>
            </div>
          </form>
          {dialog}
        </>
      )}
    </SettingsCard>
  )
}
