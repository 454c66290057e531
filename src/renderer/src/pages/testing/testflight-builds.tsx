import { t } from '#i18n/translate'
import { type JsonRecord, nonEmptyStringOrNull, toComparableText } from '#shared/records'
import { BidiText, Button, DoneFold, Pill } from '#window/controls'
import { timeAgo, useNow } from '../../times'
import { confirmExportCompliance, isMissingExportCompliance } from './testflight'
import styles from './testing.module.css'
import { testFlightBuildState } from './testing-rules'
import type { RunTestingAction } from './use-testing-actions'

const RECENT_COUNT = 3
const MAX_COUNT = 12

interface TestFlightBuildsProps {
  appId: string
  /** The builds in App Store Connect, newest first, as returned by the service. */
  builds: JsonRecord[]
  busy: string | null
  runAction: RunTestingAction
  confirm: (question: string) => Promise<boolean>
}

export function TestFlightBuilds({ appId, builds, busy, runAction, confirm }: TestFlightBuildsProps) {
  const now = useNow()
  if (builds.length === 0) return <p className={styles.quiet}>{t('Apple has no build of this app yet.')}</p>

  async function answerComplianceQuestion(id: string) {
    const question = t(
      'Tell Apple this app uses no encryption beyond HTTPS? That is true for apps made with Tessaly unless you added your own encryption.',
    )
    if (!(await confirm(question))) return
    const successMessage = t('Answered. Testers can install it once Apple updates the build, usually within minutes.')
    await runAction(`ec-${id}`, () => confirmExportCompliance(appId, id), successMessage)
  }

  function renderRow(build: JsonRecord) {
    const id = toComparableText(build.id)
    const uploaded = nonEmptyStringOrNull(build.uploadedDate)
    const { tone, text, detail } = testFlightBuildState(build)
    const isAnswering = busy === `ec-${id}`
    return (
      <li key={id}>
        <div>
          <p>
            <bdi>{buildTitle(build)}</bdi>
          </p>
          {uploaded && <p>{t('Uploaded {when}', { when: timeAgo(uploaded, now) })}</p>}
          {detail && tone !== 'ok' && (
            <p>
              <BidiText>{detail}</BidiText>
            </p>
          )}
        </div>
        <Pill tone={tone}>{t(text)}</Pill>
        {isMissingExportCompliance(build) && (
          <Button
            size="small"
            busy={isAnswering}
            disabled={busy !== null && !isAnswering}
            onClick={() => answerComplianceQuestion(id)}
          >
            {isAnswering ? t('Answering…') : t('Fix')}
          </Button>
        )}
      </li>
    )
  }

  const earlier = builds.slice(RECENT_COUNT, MAX_COUNT)
  return (
    <div className={styles.stack}>
      <ul className={styles.rows}>{builds.slice(0, RECENT_COUNT).map(renderRow)}</ul>
      <DoneFold
        count={earlier.length}
        label={earlier.length === 1 ? t('1 earlier build') : t('{n} earlier builds', { n: earlier.length })}
      >
        <ul className={styles.rows}>{earlier.map(renderRow)}</ul>
      </DoneFold>
    </div>
  )
}

function buildTitle({ versionName, buildNumber }: JsonRecord): string {
  const number = toComparableText(buildNumber)
  return [toComparableText(versionName), number && `(${number})`].filter(Boolean).join(' ') || t('Build')
}
