import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import { Badge, Button, Confirmation, Notice } from '#window/controls'
import { createTasksHook } from '#window/data'
import type { ReleaseChange } from '#window/status'
import { useCanEditStore } from '../../stores/store-context'
import styles from './change-line.module.css'
import { prettyProperty, valueLines } from './change-values'
import { CHANGE_TYPE_TEXTS, getChangeName } from './change-words'
import shared from './push-ota.module.css'
import { SettingPath } from './setting-path'
import { revertReleaseChange } from './update-data'
import { ValueView } from './value-view'

/** Running reverts, by app and change, and why one failed. They continue when the merchant leaves the page. */
const useRevertTasks = createTasksHook<string>()

interface ChangeLineProps {
  /** Distinguishes changes whose `revert` object is the same. */
  id: string
  change: ReleaseChange
  /** Required for the "Revert" button, which is hidden without it. */
  appId?: string
  onReverted?: () => void
}

/** A design change that customers don't have yet, with a button to revert it. */
export function ChangeLine({ id, change, appId, onReverted }: ChangeLineProps) {
  const { type, property, blockType, deployMethod, revert } = change
  const mayChange = useCanEditStore()
  const [isConfirming, setConfirming] = useState(false)
  const { busy, outcome: error, setOutcome, run } = useRevertTasks(`${appId} ${id}`)
  const isBusy = busy.length > 0
  const { tag, revertEffect } = CHANGE_TYPE_TEXTS[type]
  const canRevert = revert !== undefined && appId !== undefined && deployMethod === 'ota'

  async function revertChange() {
    if (!appId) return
    await run('revert', async () => {
      const response = await revertReleaseChange(appId, change)
      if (!response.ok) {
        // Reopen the confirmation for a retry: the merchant may have closed it meanwhile.
        setConfirming(true)
        return response.error
      }
      onReverted?.()
      setConfirming(false)
      return null
    })
  }

  function cancel() {
    setConfirming(false)
    setOutcome(null)
  }

  return (
    <li className={styles.change}>
      <div className={styles.changeHead}>
        <p>
          <span className={styles.tag} data-type={type}>
            {tr(tag)}
          </span>
          <strong>
            <SettingPath>{getChangeName(change)}</SettingPath>
          </strong>
          {blockType && blockType !== property && (
            <span>
              {' · '}
              <bdi>{blockType}</bdi>
            </span>
          )}
        </p>
        <div>
          <Badge>{deployMethod === 'build' ? t('Build') : t('OTA')}</Badge>
          {canRevert && !isConfirming && (
            <Button
              size="small"
              title={t('Put this change back')}
              busy={isBusy}
              disabled={!mayChange}
              onClick={() => setConfirming(true)}
            >
              {isBusy ? t('Reverting…') : t('Revert')}
            </Button>
          )}
        </div>
      </div>
      <ChangeValues change={change} />
      {isConfirming && (
        <Confirmation
          label={t('Revert this change?')}
          yes={isBusy ? t('Reverting…') : t('Yes, revert it')}
          no={t('Keep it')}
          isDanger
          isBusy={isBusy}
          onYes={revertChange}
          onNo={cancel}
        >
          <p>
            <strong>{t('Revert this change?')}</strong> {tr(revertEffect)}{' '}
            {t(
              'Your design changes now, in the preview too. Customers see nothing until you send an update. Other waiting changes stay.',
            )}
          </p>
        </Confirmation>
      )}
      {error !== null && <Notice tone="error">{error}</Notice>}
    </li>
  )
}

function ChangeValues({ change }: { change: ReleaseChange }) {
  const { oldValue, newValue, changedProps, details } = change
  if (hasValue(oldValue) || hasValue(newValue)) return <ValueChange oldValue={oldValue} newValue={newValue} />
  if (changedProps?.length) {
    return (
      <div className={styles.settings}>
        {changedProps.map(({ path, ...values }, index) => (
          <div key={index}>
            <span className={styles.label}>
              <SettingPath>{prettyProperty(path.replace(/^data\./, ''))}</SettingPath>
            </span>
            <ValueChange {...values} />
          </div>
        ))}
      </div>
    )
  }
  return details ? <p className={shared.quiet}>{details}</p> : null
}

function ValueChange({ oldValue, newValue }: { oldValue: unknown; newValue: unknown }) {
  if (!hasValue(oldValue)) return <ValueView value={newValue} />
  if (!hasValue(newValue)) return <ValueView value={oldValue} isOld />
  const isLong = [oldValue, newValue].some((value) => valueLines(value, 1).more > 0)
  return (
    <div className={styles.fromTo} data-long={isLong || undefined}>
      <ValueView value={oldValue} isOld /> <span className={styles.arrow}>→</span>
      <ValueView value={newValue} />
    </div>
  )
}

const hasValue = (value: unknown) => value !== undefined && value !== null
