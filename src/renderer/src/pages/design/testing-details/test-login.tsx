import { useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { BidiText, Button, Pill, TextField } from '#window/controls'
import { createTasksHook, type QueryState, useCachedQuery } from '#window/data'
import { useCanEditStore } from '../../../stores/store-context'
import { type Customer, customerSearchQuery, getCustomerSearchPath, saveTestLogin, testLoginQuery } from './login-data'
import styles from './testing-details.module.css'
import { Value } from './value'

const SEARCH_DEBOUNCE_MS = 250

/** The running change to each store's test login, and the error of the last one. Kept while the card is closed. */
const useLoginChanges = createTasksHook<string>()

/** Settings of the test login, with which the merchant signs in to the store's app as a customer. */
export function TestLoginSettings({ storeId }: { storeId: string }) {
  const { kind, value, error: readError } = useCachedQuery(testLoginQuery, storeId)
  const { busy, outcome: changeError, run } = useLoginChanges(storeId)
  const [isPicking, setPicking] = useState(false)
  const [search, setSearch] = useState('')
  const customers = useCustomerSearch(storeId, isPicking ? search : null)
  const isChanging = busy.length > 0
  const isDisabled = !useCanEditStore() || isChanging
  const error = changeError ?? customers.error ?? readError
  // If reloading fails, hide the cached login, which may be out of date.
  const login = readError === null ? value : null

  async function save(customer: Customer | null) {
    const newError = await run('change', async () => {
      const result = await saveTestLogin(storeId, customer)
      if (!result.ok) return result.error
      void testLoginQuery.refresh(storeId)
      return null
    })
    if (newError !== null) return
    setPicking(false)
    setSearch('')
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
          customers={customers}
          search={search}
          onSearch={setSearch}
          isDisabled={isDisabled}
          onPick={save}
          onCancel={() => setPicking(false)}
        />
      ) : login ? (
        <>
          <Value label={t('Login email')} value={login.email} />
          <Value label={t('OTP')} value={login.otp} />
          <div className={styles.ways}>
            <Button variant="link" size="small" disabled={isDisabled} onClick={() => setPicking(true)}>
              {t('Change customer')}
            </Button>
            <Button variant="link" size="small" disabled={isDisabled} onClick={() => save(null)}>
              {t('Turn off')}
            </Button>
          </div>
        </>
      ) : (
        <>
          <p>{t('Pick a customer and we make a fixed OTP, so you can sign in to the app without an email.')}</p>
          <Button size="small" disabled={isDisabled} onClick={() => setPicking(true)}>
            {t('Pick a customer')}
          </Button>
        </>
      )}
      {error !== null && (
        <p role="alert" className={styles.error}>
          <BidiText>{error}</BidiText>
        </p>
      )}
    </section>
  )
}

/** Returns the customers that match the search, once the merchant stops typing. Null stops searching. */
function useCustomerSearch(storeId: string, search: string | null): QueryState<Customer[]> {
  const [path, setPath] = useState<string | null>(null)
  useEffect(() => {
    if (search === null) return
    const timer = setTimeout(() => setPath(getCustomerSearchPath(storeId, search)), SEARCH_DEBOUNCE_MS)
    return () => {
      clearTimeout(timer)
      setPath(null)
    }
  }, [storeId, search])
  return useCachedQuery(customerSearchQuery, path)
}

interface CustomerPickerProps {
  customers: QueryState<Customer[]>
  search: string
  onSearch: (search: string) => void
  isDisabled: boolean
  onPick: (customer: Customer) => void
  onCancel: () => void
}

function CustomerPicker({ customers, search, onSearch, isDisabled, onPick, onCancel }: CustomerPickerProps) {
  return (
    <div className={styles.picker}>
      <TextField
        autoFocus
        icon="search"
        placeholder={t('Search by name or email…')}
        aria-label={t('Search by name or email…')}
        spellCheck={false}
        value={search}
        onChange={({ target }) => onSearch(target.value)}
      />
      {customers.value?.length ? (
        <ul>
          {customers.value.map((customer) => (
            <li key={customer.email}>
              <button type="button" disabled={isDisabled} onClick={() => onPick(customer)}>
                <span>{customer.name}</span>
                <span>{customer.email}</span>
              </button>
            </li>
          ))}
        </ul>
      ) : (
        <p role="status">{customers.kind === 'loading' ? t('Loading…') : t('No customers found')}</p>
      )}
      <Button variant="link" size="small" onClick={onCancel}>
        {t('Cancel')}
      </Button>
    </div>
  )
}
