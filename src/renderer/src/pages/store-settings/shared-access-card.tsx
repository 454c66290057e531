import { type FormEvent, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { isEmailAddress } from '#shared/email-address'
import { filterRecords, recordOrEmpty, stringOrEmpty, toComparableText } from '#shared/records'
import { Button, DotSeparatedList, Select, TextField, useConfirm, useFormFields } from '#window/controls'
import { addListItemOnce, createDraftHook, fetchFromService } from '#window/data'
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

const useFormDraft = createDraftHook({})
const useLevelDraft = createDraftHook('VIEWER')

/** Manages who else has access to the store. */
export function SharedAccessCard({ storeId }: { storeId: string }) {
  const path = `/stores/${storeId}/collaborators`
  const card = useStoreSetting(peopleSetting, storeId)
  const { isBusy, change } = card
  const { confirm, dialog } = useConfirm()
  const { values, clear, getFieldProps, markInvalid } = useFormFields(
    { email: '' },
    { validators: { email: isEmailAddress }, hasError: card.hasError(), draft: useFormDraft(storeId) },
  )
  const [isInviting, setInviting] = useState(false)
  const [level, setLevel] = useInvitationLevel(storeId, values.email)
  const invitedEmail = values.email.trim()
  const levelOptions = [
    { value: 'VIEWER', label: t('Viewer: can look, not change') },
    { value: 'BUILDER', label: t('Builder: can build and publish') },
  ]

  function setAccess({ id }: Person, accessLevel: string) {
    return change(() => window.tessly.api.patch(`${path}/${id}`, { accessLevel }), {
      isMade: (current) => current.some((person) => person.id === id && person.level === accessLevel),
      successMessage: () => t('Access updated.'),
    })
  }

  async function remove({ id, name, email }: Person) {
    if (!(await confirm(t('Remove {who} from this store?', { who: name || email }), { isDanger: true }))) return
    await change(() => window.tessly.api.del(`${path}/${id}`), {
      isMade: (current) => current.every((person) => person.id !== id),
      successMessage: () => t('Removed.'),
    })
  }

  async function invite(event: FormEvent) {
    event.preventDefault()
    if (!invitedEmail || isBusy) return
    const isInvited = ({ email }: Person) => email.toLowerCase() === invitedEmail.toLowerCase()
    const body = { email: invitedEmail, accessLevel: level }
    // Use `addListItemOnce`, which never repeats a request: each invitation sends an email.
    const sendInvitation = () =>
      addListItemOnce(path, body, { list: () => peopleSetting.load(storeId), pick: (added) => added.find(isInvited) })
    setInviting(true)
    const isAdded = await change(sendInvitation, {
      isMade: (current) => current.some(isInvited),
      successMessage: () => t('Invited {email}.', { email: invitedEmail }),
    })
    setInviting(false)
    // Keep a rejected address in the field, so that the merchant can correct it.
    if (isAdded) clear('email')
    else markInvalid()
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
              {...getFieldProps('email')}
              type="email"
              placeholder={t('Their email')}
              aria-label={t('Their email')}
            />
            <div className={styles.ways}>
              <Select label={t('Access')} value={level} options={levelOptions} onChange={setLevel} />
              <Button
                type="submit"
                variant="primary"
                busy={isInviting}
                disabled={!isInviting && (isBusy || !invitedEmail)}
              >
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

/**
 * The access level for the next invitation. It is only restored together with the email address it was selected for.
 */
function useInvitationLevel(storeId: string, email: string) {
  const [draftLevel, setDraftLevel] = useLevelDraft(storeId)
  const [level, setLevel] = useState(email ? draftLevel : 'VIEWER')
  // Save the default too: it replaces the level of an earlier invitation.
  useEffect(() => setDraftLevel(level), [level, setDraftLevel])
  return [level, setLevel] as const
}
