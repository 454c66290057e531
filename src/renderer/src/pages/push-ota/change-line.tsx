import { useState } from 'react'
import { t, tr } from '#i18n/translate'
import { toComparableText } from '#shared/records'
import { Badge, Button, Confirmation, Notice } from '#window/controls'
import { createTasksHook } from '#window/data'
import { useActionResult } from '#window/page-frame'
import { prettyProperty, type ReleaseChange } from '#window/status'
import { getSectionName, useSectionTypes } from '../../section-names'
import { useCanEditStore, useCurrentStoreId } from '../../stores/store-context'
import styles from './change-line.module.css'
import { valueLines } from './change-values'
import { CHANGE_TYPE_TEXTS, getChangeName } from './change-words'
import shared from './push-ota.module.css'
import { SettingPath } from './setting-path'
import { revertReleaseChange } from './update-data'
import { ValueView } from './value-view'

/** Running reverts, by app and change. They continue when the merchant closes the confirmation or leaves the page. */
const useRevertTasks = createTasksHook<null>()

interface ChangeLineProps {
  change: ReleaseChange
  /** Required for the "Revert" button, which is hidden without it. */
  appId?: string
  /** Why reverting is disabled at the moment. */
  disabledReason?: string | undefined
  onReverted?: () => Promise<void>
}

/** A design change that customers don't have yet, with a button to revert it. */
export function ChangeLine({ change, appId, disabledReason, onReverted }: ChangeLineProps) {
  const { type, blockType, deployMethod, revert } = change
  const sectionTypes = useSectionTypes()
  const section = blockType && getSectionName(blockType, sectionTypes)
  const name = getChangeName(change)
  const mayChange = useCanEditStore()
  const [isConfirming, setConfirming] = useState(false)
  const { busy, run } = useRevertTasks(`${appId} ${toComparableText(revert)}`)
  const [storeId] = useCurrentStoreId()
  const [result, showResult] = useActionResult(String(storeId))
  const isBusy = busy.length > 0
  // Hide the confirmation while reverting is disabled, even if it was already open.
  const showsConfirmation = isConfirming && (isBusy || disabledReason === undefined)
  const { tag, meaning, revertEffect } = CHANGE_TYPE_TEXTS[type]
  const canRevert = revert !== undefined && appId !== undefined && deployMethod === 'ota'

  async function revertChange() {
    if (!appId) return
    showResult(null)
    await run('revert', async () => {
      const response = await revertReleaseChange(appId, change)
      if (response.ok) {
        await onReverted?.()
        setConfirming(false)
      } else {
        showResult(response)
        // Reopen the confirmation for a retry: the merchant may have closed it meanwhile.
        setConfirming(true)
      }
      // The task needs no result of its own: after the merchant has left the page, `showResult` reports to the chat.
      return null
    })
  }

  function cancel() {
    setConfirming(false)
    showResult(null)
  }

  return (
    <li className={styles.change}>
      <div className={styles.changeHead}>
        <p>
          <span className={styles.tag} data-type={type} title={tr(meaning)}>
            {tr(tag)}
          </span>
          <strong>
            <SettingPath>{name}</SettingPath>
          </strong>
          {section && section.toLowerCase() !== name.toLowerCase() && (
            <span>
              {' · '}
              <bdi>{section}</bdi>
            </span>
          )}
        </p>
        <div>
          {deployMethod === 'build' ? (
            <Badge title={t('Needs a new build')}>{t('Build')}</Badge>
          ) : (
            <Badge title={t('Your customers get this change when you send the next update')}>{t('OTA')}</Badge>
          )}
          {canRevert && !showsConfirmation && (
            <Button
              variant="link"
              size="small"
              title={disabledReason ?? t('Put this change back')}
              busy={isBusy}
              disabled={!mayChange || disabledReason !== undefined}
              onClick={() => setConfirming(true)}
            >
              {isBusy ? t('Reverting…') : t('Revert')}
            </Button>
          )}
        </div>
      </div>
      <ChangeValues change={change} />
      {showsConfirmation && (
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
      {result?.ok === false && <Notice tone="error">{result.error}</Notice>}
    </li>
  )
}

function ChangeValues({ change }: { change: ReleaseChange }) {
  const { property, oldValue, newValue, changedProps, details } = change
  if (hasValue(oldValue) || hasValue(newValue))
    return <ValueChange path={property} oldValue={oldValue} newValue={newValue} />
  if (changedProps?.length) {
    return (
      <div className={styles.settings}>
        {changedProps.map(({ path, ...values }, index) => (
          <div key={index}>
            <span className={styles.label}>
              <SettingPath>{prettyProperty(path.replace(/^data\./, ''))}</SettingPath>
            </span>
            <ValueChange path={path} {...values} />
          </div>
        ))}
      </div>
    )
  }
  return details ? <p className={shared.quiet}>{details}</p> : null
}

function ValueChange({ path, oldValue, newValue }: { path?: string; oldValue: unknown; newValue: unknown }) {
  if (!hasValue(oldValue)) return <ValueView value={newValue} path={path} />
  // Without a new value, the whole old value is struck through.
  if (!hasValue(newValue)) return <ValueView value={oldValue} newValue={null} path={path} />
  const isLong = [oldValue, newValue].some((value) => valueLines(value, { max: 1 }).more > 0)
  return (
    <div className={styles.fromTo} data-long={isLong || undefined}>
      <ValueView value={oldValue} newValue={newValue} path={path} /> <span className={styles.arrow}>→</span>
      <ValueView value={newValue} path={path} />
    </div>
  )
}

const hasValue = (value: unknown) => value !== undefined && value !== null
