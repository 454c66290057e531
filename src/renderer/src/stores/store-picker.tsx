import { type RefObject, useEffect, useRef, useState } from 'react'
import { joinWithDots, message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { AddStoreResult, StoreSummary } from '#shared/account'
import { getOwn } from '#shared/records'
import {
  BidiText,
  Button,
  FloatingPanel,
  Icon,
  IconButton,
  type PanelPlacement,
  SearchList,
  TextField,
} from '#window/controls'
import { reloadStores } from './store-context'
import styles from './store-picker.module.css'

const STATUS_LABELS: Record<string, TranslatableMessage> = {
  CONNECTED: message('Connected'),
  PENDING: message('Not connected'),
  DISCONNECTED: message('Disconnected'),
  ERROR: message('Connection problem'),
  SUSPENDED: message('Suspended'),
}

interface StorePickerProps {
  /** Null while loading. */
  stores: StoreSummary[] | null
  /** Why the latest list could not be loaded; null without an error. */
  error: string | null
  value: string | null
  onChange: (id: string) => void
  /** Called after a store is added. */
  onAdded: (result: AddStoreResult) => void
}

/** The current store with its connection status, and a popup to switch stores or add a store. */
export function StorePicker({ stores, error, value, onChange, onAdded }: StorePickerProps) {
  const [isOpen, setOpen] = useState(false)
  const button = useRef<HTMLButtonElement>(null)
  const addForm = useAddForm((result) => {
    onAdded(result)
    setOpen(false)
  })

  function close() {
    setOpen(false)
    addForm.clearError()
  }

  if (error !== null) return <StoreListError error={tr(error)} />
  const store = stores?.find(({ id }) => id === value)
  return (
    <div className={styles.picker}>
      <button
        ref={button}
        type="button"
        className={styles.button}
        disabled={stores === null}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={isOpen ? close : () => setOpen(true)}
      >
        {store && <ConnectionDot isConnected={isConnected(store)} />}
        <span className={styles.name}>
          {stores === null ? t('Loading stores…') : (store?.name ?? t('Choose a store'))}
        </span>
        <Icon name="chevron-down" size={14} />
      </button>
      {store && (
        <span className={styles.status} data-connected={isConnected(store) || undefined}>
          {tr(statusLabel(store))}
        </span>
      )}
      {isOpen && stores && (
        <StorePopup
          anchor={button}
          stores={stores}
          value={value}
          addForm={addForm}
          onPick={(id) => {
            onChange(id)
            close()
          }}
          onClose={close}
        />
      )}
    </div>
  )
}

function StoreListError({ error }: { error: string }) {
  return (
    <div role="alert" className={styles.failed} title={error}>
      <Icon name="warning" />
      <span className={styles.name}>{error}</span>
      <RefreshButton />
    </div>
  )
}

function RefreshButton() {
  const [busy, setBusy] = useState(false)
  async function refresh() {
    setBusy(true)
    await reloadStores()
    setBusy(false)
  }
  return <IconButton icon="refresh" size="small" label={t('Refresh stores')} busy={busy} onClick={refresh} />
}

const PLACEMENT: PanelPlacement = { side: 'below', align: 'start', gap: 8 }

interface StorePopupProps {
  anchor: RefObject<HTMLElement | null>
  stores: StoreSummary[]
  value: string | null
  addForm: AddFormState
  onPick: (id: string) => void
  onClose: () => void
}

function StorePopup({ anchor, stores, value, addForm, onPick, onClose }: StorePopupProps) {
  const [query, setQuery] = useState('')
  const [isAdding, setAdding] = useState(false)
  const back = () => setAdding(false)

  function openForm() {
    // Use a web address from the search field as the address of the new store.
    if (/\.[a-z]{2,}/i.test(query)) addForm.setAddress(query.trim())
    setAdding(true)
  }

  return (
    <FloatingPanel
      anchor={anchor}
      placement={PLACEMENT}
      role="dialog"
      aria-label={t('Stores')}
      className={styles.popup}
      onClose={onClose}
      {...(isAdding && { keys: { Escape: back } })}
    >
      {isAdding ? (
        <AddForm addForm={addForm} onBack={back} />
      ) : (
        <SearchList
          label={t('Your stores')}
          searchLabel={t('Search stores')}
          query={query}
          onQuery={setQuery}
          items={matchingStores(stores, query)}
          keyOf={({ id }) => id}
          isChosen={({ id }) => id === value}
          rowHeight={48}
          startsAtFirst
          wraps
          emptyMessage={query.trim() ? t('No store matches “{query}”.', { query }) : t('No stores yet.')}
          action={{ icon: 'plus', label: t('Add new store'), onPick: openForm }}
          beside={<RefreshButton />}
          onPick={({ id }) => onPick(id)}
        >
          {(store) => (
            <>
              <ConnectionDot isConnected={isConnected(store)} />
              <span className={styles.rowText}>
                <span className={styles.name}>{store.name}</span>
                <span className={styles.where}>{joinWithDots([host(store.url), platformName(store.platform)])}</span>
              </span>
            </>
          )}
        </SearchList>
      )}
    </FloatingPanel>
  )
}

type AddFormState = ReturnType<typeof useAddForm>

/** The state of adding a store, which the popup keeps while it is closed. */
function useAddForm(onAdded: (result: AddStoreResult) => void) {
  const [address, setAddress] = useState('')
  const [busy, setBusy] = useState(false)
  const [error, setError] = useState<string | null>(null)

  async function add() {
    setBusy(true)
    setError(null)
    const result = await window.tessly.stores.add(address)
    setBusy(false)
    if (!result.ok) return setError(tr(result.error))
    onAdded(result.value)
    setAddress('')
  }

  return { address, setAddress, busy, error, clearError: () => setError(null), add }
}

interface AddFormProps {
  addForm: AddFormState
  onBack: () => void
}

function AddForm({ addForm, onBack }: AddFormProps) {
  const { address, setAddress, busy, error, add } = addForm
  const field = useRef<HTMLInputElement>(null)
  // Focus the field again after an error, since a disabled field loses the focus.
  useEffect(() => {
    if (!busy) field.current?.focus()
  }, [busy])

  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        void add()
      }}
    >
      <h2>{t('Add a store')}</h2>
      <p>{t('Your WooCommerce or Shopify store’s website. You’ll finish connecting it in your browser.')}</p>
      <TextField
        ref={field}
        placeholder={t('yourstore.com')}
        aria-label={t('Add a store')}
        aria-invalid={error !== null}
        spellCheck={false}
        disabled={busy}
        value={address}
        onChange={(event) => setAddress(event.target.value)}
      />
      {error !== null && (
        <p role="alert" className={styles.error}>
          <BidiText>{error}</BidiText>
        </p>
      )}
      <div className={styles.formButtons}>
        <Button onClick={onBack} disabled={busy}>
          {t('Back')}
        </Button>
        <Button variant="primary" type="submit" busy={busy} disabled={address.trim() === ''}>
          {busy ? t('Adding…') : t('Add store')}
        </Button>
      </div>
    </form>
  )
}

function ConnectionDot({ isConnected }: { isConnected: boolean }) {
  return <span className={styles.dot} data-connected={isConnected || undefined} aria-hidden="true" />
}

function matchingStores(stores: StoreSummary[], query: string): StoreSummary[] {
  const term = query.trim().toLowerCase()
  return stores.filter(({ name, url }) => [name, host(url)].some((text) => text.toLowerCase().includes(term)))
}

function statusLabel(store: StoreSummary): TranslatableMessage {
  return getOwn(STATUS_LABELS, store.status ?? '') ?? message('Not connected')
}

function isConnected(store: StoreSummary): boolean {
  return store.status === 'CONNECTED'
}

function host(url: string | null): string {
  return (url ?? '').replace(/^https?:\/\//, '').replace(/\/$/, '')
}

/** Formats the name of a shop platform: "SHOPIFY" becomes "Shopify". */
function platformName(platform: string | null): string {
  return platform ? platform.charAt(0) + platform.slice(1).toLowerCase() : ''
}
