import type { ReactNode } from 'react'
import { message, t, tr } from '#i18n/translate'
import { Badge, BidiText, Button, Icon, Spinner, StatusDot } from '#window/controls'
import type { HealthProblem, HealthSeverity } from '#window/status'
import { useCanEditStore } from '../stores/store-context'
import { CertPicker } from './cert-picker'
import styles from './health-panel.module.css'
import { KeyForm } from './key-form'
import type { HealthFixes } from './use-health-fixes'

const SEVERITY_TAGS = {
  'blocks-builds': { label: message('Stops builds'), tone: 'bad' },
  'blocks-submission': { label: message('Stops store sending'), tone: 'warn' },
  degrades: { label: message('Worth fixing'), tone: 'plain' },
} as const satisfies Record<HealthSeverity, unknown>

interface HealthProblemRowProps {
  problem: HealthProblem
  /** Null until loaded. The fix button is hidden until then. */
  appId: string | null
  fixes: HealthFixes
  /** Asks the assistant to fix the problem; null while it can't accept a request. */
  onAsk: (() => void) | null
}

export function HealthProblemRow({ problem, appId, fixes, onAsk }: HealthProblemRowProps) {
  const { id, severity, title, impact, detail } = problem
  const { label, tone } = SEVERITY_TAGS[severity]
  const canEdit = useCanEditStore()
  const note = fixes.note?.id === id ? fixes.note : null
  const progressText = fixes.progressText(id)
  const form = appId !== null && fixes.opened?.problem.id === id ? fixes.opened.form : null
  return (
    <li>
      <StatusDot tone={severity === 'blocks-builds' ? 'bad' : 'warn'} />
      <div className={styles.problem}>
        <div className={styles.words}>
          <h3>
            {tr(title)}
            {/* Keeps the badge on the same line as the last word. */}
            {'\u00a0'}
            <Badge tone={tone}>{tr(label)}</Badge>
          </h3>
          <p>{tr(impact)}</p>
          {detail && (
            <details>
              <summary>
                {t('Details')}
                <Icon name="chevron-down" size={14} />
              </summary>
              <p data-selectable="">
                <BidiText>{detail}</BidiText>
              </p>
            </details>
          )}
          {progressText !== null && (
            <p className={styles.note} role="status">
              <Spinner />
              {progressText}
            </p>
          )}
          {note && (
            <p className={styles.note} data-tone={note.tone} role="status">
              <BidiText>{note.text}</BidiText>
            </p>
          )}
        </div>
        <div className={styles.ways}>
          {appId !== null && (
            <FixButton
              problem={problem}
              appId={appId}
              fixes={fixes}
              isOpen={form !== null}
              isDisabled={!canEdit || fixes.isBusy}
            />
          )}
          <Button
            size="small"
            variant="link"
            icon="sparkle"
            disabled={!canEdit || onAsk === null}
            onClick={() => onAsk?.()}
          >
            {t('Ask AI to fix')}
          </Button>
        </div>
        {appId !== null && form === 'key' && (
          <KeyForm appId={appId} onDone={(isSaved) => fixes.closeKeyForm(id, isSaved)} />
        )}
        {appId !== null && form === 'certificates' && (
          <CertPicker appId={appId} onDone={(isRemoved) => fixes.closeCertificates(id, appId, isRemoved)} />
        )}
      </div>
    </li>
  )
}

interface FixButtonProps {
  problem: HealthProblem
  appId: string
  fixes: HealthFixes
  /** Whether the form for this fix is open. */
  isOpen: boolean
  isDisabled: boolean
}

function FixButton({ problem, appId, fixes, isOpen, isDisabled }: FixButtonProps): ReactNode {
  const { id, fix } = problem
  const buttonProps = { size: 'small', disabled: isDisabled } as const
  switch (fix?.kind) {
    case 'regenerate-signing':
      return (
        <Button {...buttonProps} onClick={() => fixes.renewSigning(id, appId)}>
          {t('Fix automatically')}
        </Button>
      )
    case 'push-key':
      return (
        <Button {...buttonProps} onClick={() => fixes.makePushKey(id, appId)}>
          {t('Fix automatically')}
        </Button>
      )
    case 'upload-asc-key':
      return (
        <Button {...buttonProps} aria-expanded={isOpen} onClick={() => fixes.toggleForm(problem, 'key')}>
          {t('Upload a new key')}
        </Button>
      )
    case 'revoke-certs':
      return (
        <>
          {/* The merchant has removed a certificate, but the signing setup that follows has failed. */}
          {fixes.note?.id === id && fixes.note.tone === 'warn' && (
            <Button {...buttonProps} onClick={() => fixes.renewSigning(id, appId)}>
              {t('Fix automatically')}
            </Button>
          )}
          <Button {...buttonProps} aria-expanded={isOpen} onClick={() => fixes.toggleForm(problem, 'certificates')}>
            {t('Choose one to remove')}
          </Button>
        </>
      )
    case 'open-url':
      return (
        <Button size="small" icon="external" onClick={() => window.tessly.openExternal(fix.url)}>
          {tr(fix.label)}
        </Button>
      )
    default:
      // No button: the problem has no fix, or the merchant is already on the Publish page, which connects Google Play.
      return null
  }
}
