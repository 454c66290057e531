import { useEffect, useState } from 'react'
import { Button, Pill, SearchList } from '../../../controls'
import { t } from '../../../i18n/translate'
import { useReading } from '../../../reading'
import { useMayChange } from '../../../stores/store-context'
import { type Customer, customerLists, customersPath, saveTestLogin, testLogins } from './login-data'
import styles from './testing-details.module.css'
import { Value } from './value'

const TYPING_PAUSE_MS = 250

/** Signs the merchant in to the store's app as one of its customers. */
export function TestLogin({ storeId }: { storeId: string }) {
  const { kind, value, error: readError } = useReading(testLogins, storeId)
  const [isPicking, setPicking] = useState(false)
  const [search, setSearch] = useState('')
  const [isBusy, setBusy] = useState(false)
  const [saveError, setSaveError] = useState<string | null>(null)
  const isResting = !useMayChange() || isBusy
  // A login that can't be read now may have been changed.
  const login = readError === null ? value : null

  async function save(customer: Customer | null) {
    setBusy(true)
    setSaveError(null)
    const answer = await saveTestLogin(storeId, customer)
    setBusy(false)
    if (!answer.ok) return setSaveError(answer.error)
    setPicking(false)
    setSearch('')
    void testLogins.refresh(storeId)
  }

  return (
    <section>
      <h3>
        {t('Test login')}
        {login && <Pill tone="ok">{t('On')}</Pill>}
      </h3>
      {kind === 'loading' ? (
        <p>{t('Loading…')}</p>
      ) : isPicking ? (
        <CustomerPicker
          storeId={storeId}
          search={search}
          onSearch={setSearch}
          isBusy={isBusy}
          onPick={save}
          onCancel={() => setPicking(false)}
        />
      ) : login ? (
        <>
          <Value label={t('Login email')} value={login.email} />
          <Value label={t('OTP')} value={login.otp} />
          <div className={styles.ways}>
            <Button look="link" size="small" disabled={isResting} onClick={() => setPicking(true)}>
              {t('Change customer')}
            </Button>
            <Button look="link" size="small" disabled={isResting} onClick={() => save(null)}>
              {t('Turn off')}
            </Button>
          </div>
        </>
      ) : (
        <>
          <p>{t('Pick a customer and we make a fixed OTP, so you can sign in to the app without an email.')}</p>
          <Button size="small" disabled={isResting} onClick={() => setPicking(true)}>
            {t('Pick a customer')}
          </Button>
        </>
      )}
      {saveError !== null && (
        <p role="alert" className={styles.error}>
          {saveError}
        </p>
      )}
      {readError !== null && (
        <p role="alert" className={styles.error}>
          {readError}{' '}
          <Button look="link" size="small" onClick={() => testLogins.refresh(storeId)}>
            {t('Try again')}
          </Button>
        </p>
      )}
    </section>
  )
}

interface CustomerPickerProps {
  storeId: string
  search: string
  onSearch: (search: string) => void
  isBusy: boolean
  onPick: (customer: Customer) => void
  onCancel: () => void
}

function CustomerPicker({ storeId, search, onSearch, isBusy, onPick, onCancel }: CustomerPickerProps) {
  const [asked, setAsked] = useState<string | null>(null)
  useEffect(() => {
    const timer = setTimeout(() => setAsked(search), TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [search])
  const isAsked = asked === search
  const { value, error } = useReading(customerLists, isAsked ? customersPath(storeId, search) : null)

  return (
    <div className={styles.picker}>
      <SearchList
        label={t('Pick a customer')}
        searchLabel={t('Search by name or email…')}
        query={search}
        onQuery={onSearch}
        items={value ?? []}
        keyOf={({ email }) => email}
        isChosen={() => false}
        rowHeight={44}
        none={value === null && error === null ? t('Loading…') : t('No customers found')}
        onPick={(customer) => !isBusy && onPick(customer)}
      >
        {({ name, email }) => (
          <span className={styles.customer}>
            <span>{name}</span>
            <span>{email}</span>
          </span>
        )}
      </SearchList>
      {error !== null && (
        <p role="alert" className={styles.error}>
          {error}
        </p>
      )}
      <Button look="link" size="small" onClick={onCancel}>
        {t('Cancel')}
      </Button>
    </div>
  )
}
