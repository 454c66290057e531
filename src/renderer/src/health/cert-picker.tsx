import { useState } from 'react'
import { t } from '#i18n/translate'
import { filterRecords, isRecord, type JsonRecord, nonEmptyStringOrNull, stringOrEmpty } from '#shared/records'
import { Button, CancelButton, DotSeparatedList, LoadError, Notice, useConfirm } from '#window/controls'
import { createCachedQuery, fetchFromService, useCachedQuery, verifyChange } from '#window/data'
import styles from './key-form.module.css'

interface CertPickerProps {
  appId: string
  /** Called when the merchant is done. `isRemoved` is false if they cancelled. */
  onDone: (isRemoved: boolean) => void
}

const certificatesQuery = createCachedQuery(fetchCertificates)

async function fetchCertificates(appId: string): Promise<JsonRecord[]> {
  const response = await fetchFromService(`/apps/${appId}/ios-credentials/certificates`)
  return filterRecords(isRecord(response) ? response.certificates : null)
}

/** A list of distribution certificates to revoke, since Apple allows only a few of them. */
export function CertPicker({ appId, onDone }: CertPickerProps) {
  const { kind, value, error: loadError } = useCachedQuery(certificatesQuery, appId)
  const { confirm, dialog } = useConfirm()
  const [tickedIds, setTickedIds] = useState<readonly string[]>([])
  const [error, setError] = useState<string | null>(null)
  const [isRemoving, setRemoving] = useState(false)
  // Ignore ticked certificates that are missing from the reloaded list: an earlier attempt has removed them.
  const selectedIds = (value ?? []).map(({ id }) => String(id)).filter((id) => tickedIds.includes(id))

  async function remove() {
    if (!(await confirm(t('Remove the selected certificate at Apple? This can’t be undone.'), { isDanger: true })))
      return
    setRemoving(true)
    setError(null)
    const request = window.tessly.api.post(`/apps/${appId}/ios-credentials/certificates/revoke`, {
      certificateIds: selectedIds,
    })
    const result = await verifyChange(request, async () => {
      const remaining = await fetchCertificates(appId)
      return remaining.some(({ id }) => selectedIds.includes(String(id))) ? null : remaining
    })
    setRemoving(false)
    if (result.ok) return onDone(true)
    setError(result.error)
    void certificatesQuery.refresh(appId)
  }

  return (
    <div className={styles.form}>
      <p>
        {t('Removing a certificate only stops new builds signed with it. Apps already in the App Store keep working.')}
      </p>
      {kind === 'loading' && <p role="status">{t('Loading…')}</p>}
      {kind === 'failed' && <LoadError error={loadError} onTryAgain={() => certificatesQuery.refresh(appId)} />}
      <div className={styles.certificates}>
        {value?.map((certificate) => {
          const id = String(certificate.id)
          return (
            <label key={id}>
              <input
                type="checkbox"
                checked={tickedIds.includes(id)}
                disabled={isRemoving}
                onChange={({ target }) =>
                  setTickedIds(target.checked ? [...tickedIds, id] : tickedIds.filter((other) => other !== id))
                }
              />
              <DotSeparatedList items={certificateFacts(certificate)} />
            </label>
          )
        })}
      </div>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <CancelButton variant="link" size="small" isBusy={isRemoving} onClick={() => onDone(false)} />
        <Button variant="danger" size="small" busy={isRemoving} disabled={selectedIds.length === 0} onClick={remove}>
          {isRemoving ? t('Removing…') : t('Remove selected')}
        </Button>
      </footer>
      {dialog}
    </div>
  )
}

function certificateFacts({ name, ownerName, expiresAt, reusable }: JsonRecord): (string | false | null)[] {
  const expiry = stringOrEmpty(expiresAt).slice(0, 10)
  return [
    nonEmptyStringOrNull(name),
    nonEmptyStringOrNull(ownerName),
    expiry && t('expires {date}', { date: expiry }),
    reusable === true && t('can be reused — keep it'),
  ]
}
