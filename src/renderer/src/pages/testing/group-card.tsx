import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import { type JsonRecord, toComparableText } from '#shared/records'
import { Button, Card, CopyLink, Notice, Pill, TextField } from '#window/controls'
import { useCanEditStore } from '../../stores/store-context'
import styles from './group-card.module.css'
import { TESTER_KIND_TEXTS } from './tester-kinds'
import { assignBuildToGroup, inviteTester, removeTester, type Tester, type TesterGroup } from './testflight'
import shared from './testing.module.css'
import { testerError, testerState, testFlightBuildState } from './testing-rules'
import type { TestingActions } from './use-testing-actions'

const EMPTY_PERSON = { email: '', firstName: '', lastName: '' }

interface GroupCardProps {
  appId: string
  group: TesterGroup
  /** Only the testers of this group. */
  testers: Tester[]
  /** All testers of the app, so that nobody is invited twice. */
  allTesters: Tester[]
  /** The latest build on TestFlight; null if there is none. */
  latestBuild: JsonRecord | null
  /** Whether the group is known not to have the latest build. */
  lacksLatestBuild: boolean
  actions: TestingActions
  confirm: (question: string, options: { isDanger: boolean }) => Promise<boolean>
}

/** A TestFlight group: its testers, a form to invite more, and a button to share the latest build. */
export function GroupCard(props: GroupCardProps) {
  const { appId, group, testers, allTesters, latestBuild, lacksLatestBuild, actions, confirm } = props
  const { busy, runAction } = actions
  const { id, name, isInternal, publicLink } = group
  const canEdit = useCanEditStore()
  const kindTexts = TESTER_KIND_TEXTS[isInternal ? 'internal' : 'external']
  const isReady = latestBuild !== null && testFlightBuildState(latestBuild).tone === 'ok'
  const version = toComparableText(latestBuild?.versionName) || toComparableText(latestBuild?.buildNumber)
  /** Returns the button state for an action. Only one action can run at a time, so all other buttons are disabled. */
  const getButtonState = (key: string) => ({ busy: busy === key, disabled: busy !== null && busy !== key })

  const share = () =>
    runAction(
      `share-${id}`,
      () => assignBuildToGroup(appId, id, toComparableText(latestBuild?.id)),
      t('Build given to {group}. The first build for an external group goes to Beta App Review (about a day).', {
        group: name,
      }),
    )

  async function remove(tester: Tester) {
    // Apple doesn't reveal the email addresses of testers who joined through the public link.
    const email = tester.email || getFullName(tester)
    const question = t('Remove {email} from {group}? They will no longer get new builds.', { email, group: name })
    if (!(await confirm(question, { isDanger: true }))) return
    await runAction(`rm-${tester.id}`, () => removeTester(appId, id, tester.id), t('Removed {email}.', { email }))
  }

  return (
    <Card
      title={name}
      text={tr(kindTexts.group)}
      badge={<Pill tone={isInternal ? 'muted' : 'busy'}>{tr(kindTexts.tag)}</Pill>}
    >
      <div className={shared.stack}>
        {publicLink && (
          <div className={styles.link}>
            <p className={shared.quiet}>{t('Public link — anyone with it can join')}</p>
            <CopyLink link={publicLink} />
          </div>
        )}
        {isInternal && (
          <p className={shared.quiet}>
            {t('Internal testers get every build automatically once Apple finishes processing it — nothing to share.')}
          </p>
        )}
        {!isInternal && isReady && lacksLatestBuild && (
          <Notice
            tone="warn"
            action={
              <Button size="small" {...getButtonState(`share-${id}`)} onClick={share}>
                {busy === `share-${id}` ? t('Sharing…') : t('Give build {v} to this group', { v: version })}
              </Button>
            }
          >
            {t('Build {v} is not in this group yet, so its testers cannot install it.', { v: version })}
          </Notice>
        )}
        {testers.length > 0 ? (
          <ul className={shared.rows}>
            {testers.map((tester) => {
              const state = testerState(tester.state)
              return (
                <li key={tester.id}>
                  <div>
                    <p>{getFullName(tester) || tester.email}</p>
                    <p>{tester.email}</p>
                  </div>
                  <Pill tone={state.tone}>{t(state.text)}</Pill>
                  <Button
                    variant="link"
                    size="small"
                    {...getButtonState(`rm-${tester.id}`)}
                    onClick={() => remove(tester)}
                  >
                    {t('Remove')}
                  </Button>
                </li>
              )
            })}
          </ul>
        ) : (
          <p className={shared.quiet}>{t('No testers yet.')}</p>
        )}
        {canEdit && <InviteForm appId={appId} group={group} allTesters={allTesters} actions={actions} />}
      </div>
    </Card>
  )
}

const getFullName = ({ firstName, lastName }: Tester) => [firstName, lastName].filter(Boolean).join(' ')

type InviteFormProps = Pick<GroupCardProps, 'appId' | 'group' | 'allTesters' | 'actions'>

function InviteForm({ appId, group, allTesters, actions: { busy, runAction } }: InviteFormProps) {
  const [person, setPerson] = useState(EMPTY_PERSON)
  const [problem, setProblem] = useState<string | null>(null)
  const key = `add-${group.id}`
  const isBusy = busy === key

  async function add(event: React.FormEvent) {
    event.preventDefault()
    if (busy !== null) return
    const error = testerError(person, allTesters)
    setProblem(error)
    if (error) return
    const email = person.email.trim()
    const invitation = { email, firstName: person.firstName.trim(), lastName: person.lastName.trim() }
    const invite = () => inviteTester(appId, group.id, invitation)
    await runAction(key, invite, t('Apple has emailed {email} an invitation.', { email }))
    setPerson(EMPTY_PERSON)
  }

  const renderField = (name: keyof typeof EMPTY_PERSON, label: string) => (
    <TextField
      type={name === 'email' ? 'email' : 'text'}
      value={person[name]}
      placeholder={label}
      aria-label={label}
      disabled={isBusy}
      onChange={({ target }) => {
        setPerson({ ...person, [name]: target.value })
        setProblem(null)
      }}
    />
  )
  return (
    <form className={styles.invite} noValidate onSubmit={add}>
      <h3>{t('Add a tester')}</h3>
      {renderField('email', t('Email'))}
      {renderField('firstName', t('First name'))}
      {renderField('lastName', t('Last name'))}
      <footer>
        <Button type="submit" busy={isBusy} disabled={!isBusy && (busy !== null || person.email.trim() === '')}>
          {isBusy ? t('Inviting…') : t('Invite to “{group}”', { group: group.name })}
        </Button>
      </footer>
      {group.isInternal && (
        <p>
          {t(
            'Internal group — the email must already belong to a user on your App Store Connect team, or Apple will refuse it.',
          )}
        </p>
      )}
      {problem && <Notice tone="error">{t(problem)}</Notice>}
    </form>
  )
}
