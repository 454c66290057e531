import { t } from '#i18n/translate'
import type { ClaudeStatus } from '#shared/app-state'
import { Button, CardRow, DotSeparatedList, Icon, Skeleton } from '#window/controls'
import { createCachedQuery, createTasksHook, SINGLETON_ID, useCachedQuery } from '#window/data'
import { appConfig } from '../app-config'
import styles from './claude-sign-in.module.css'

const statusQuery = createCachedQuery(() => window.tessly.claude.status())

/** Whether the merchant's Claude Code is installed and signed in; null until loaded. */
export function useClaudeStatus(options?: { paused: boolean }): ClaudeStatus | null {
  return useCachedQuery(statusQuery, SINGLETON_ID, options).value
}

/** Tracks a running sign-in even while the component is unmounted, since the sign-in page stays open in the browser. */
const useSignInTask = createTasksHook<null>()

export const refreshClaudeStatus = () => statusQuery.refresh(SINGLETON_ID)

type Size = 'medium' | 'large'

interface ClaudeSignInProps {
  /** Use `large` where an icon and a heading already show the status. */
  size?: Size
  /** Called by “Check again” while Claude Code is not installed. */
  onCheck?: () => void
}

/** The status of the merchant's Claude Code, with a button to sign in or a link to install it. */
export function ClaudeSignIn({ size = 'medium', onCheck = refreshClaudeStatus }: ClaudeSignInProps) {
  const status = useClaudeStatus()
  if (!status) return size === 'medium' ? <Skeleton lines={1} label={t('Checking…')} /> : <p>{t('Checking…')}</p>
  if (!status.installed) return <NotInstalled size={size} onCheck={onCheck} />
  if (!status.loggedIn) return <NotSignedIn size={size} />
  return (
    <p className={styles.line} data-ready="">
      {size === 'medium' && <Icon name="check" />}
      <DotSeparatedList items={[t('Signed in'), status.detail]} />
    </p>
  )
}

function NotInstalled({ size, onCheck }: Required<ClaudeSignInProps>) {
  const checkAgainButton = (
    <Button icon="refresh" onClick={onCheck}>
      {t('Check again')}
    </Button>
  )
  if (size === 'medium') return <CardRow label={<InstallationHint />}>{checkAgainButton}</CardRow>
  return (
    <div className={styles.missing}>
      <InstallationHint />
      {checkAgainButton}
    </div>
  )
}

function NotSignedIn({ size }: { size: Size }) {
  const { busy, run } = useSignInTask(SINGLETON_ID)
  const isSigningIn = busy.length > 0

  const signIn = () =>
    run('sign-in', async () => {
      statusQuery.put(SINGLETON_ID, await window.tessly.claude.login())
      // The task has no result of its own, since the new status shows whether the sign-in succeeded.
      return null
    })

  const button = (
    <Button variant="primary" size={size} busy={isSigningIn} onClick={signIn}>
      {isSigningIn ? t('Finish signing in in your browser…') : t('Sign in to Claude Code')}
    </Button>
  )
  return size === 'medium' ? <CardRow label={t('Not signed in.')}>{button}</CardRow> : button
}

/** Splits the sentence at `{url}`, so the link appears where the translation places it. */
function InstallationHint() {
  const sentence = t('Claude Code is not installed on this computer. Install it from {url}, then check again.')
  const [before, after = ''] = sentence.split('{url}', 2)
  return (
    <span data-selectable="">
      {before}
      <a href={appConfig.TSL_CLAUDE_CODE_URL} target="_blank" rel="noreferrer">
        {appConfig.TSL_CLAUDE_CODE_URL.replace(/^https?:\/\//, '')}
      </a>
      {after}
    </span>
  )
}
