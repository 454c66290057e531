import type { ChangeEvent, FormEvent } from 'react'
import { t } from '#i18n/translate'
import { expandTwoDigitYear, formatLocalDate } from '#shared/local-date'
import { parseLocalizedNumber } from '#shared/localized-number'
import { Button, CancelButton, Field, Notice, TextField } from '#window/controls'
import { createDraftHook } from '#window/data'
import { decimalSeparator } from '../../computer'
import { createDiscount, type useDiscountTasks } from './change-discount'
import styles from './discounts-card.module.css'
import { hasAtMostTwoDecimals } from './formats'
import { PillRadioGroup } from './pill-radio-group'

type ValueType = 'PERCENTAGE' | 'FIXED_AMOUNT'

interface DiscountDraft {
  name: string
  valueType: ValueType
  value: string
  startsAt: string
  endsAt: string
}

const INITIAL_DRAFT: DiscountDraft = { name: '', valueType: 'PERCENTAGE', value: '10', startsAt: '', endsAt: '' }

const useDraft = createDraftHook<DiscountDraft | null>(null)

/**
 * Returns the draft of a new discount, and functions to change the draft. The draft is kept when the merchant leaves
 * the page, and is null while the form is closed.
 */
export function useNewDiscountDraft(storeId: string) {
  const [draft, setDraft] = useDraft(storeId)
  return {
    draft,
    begin: () => setDraft(INITIAL_DRAFT),
    update: (change: Partial<DiscountDraft>) => setDraft((current) => current && { ...current, ...change }),
    close: () => setDraft(null),
  }
}

interface NewDiscountProps {
  storeId: string
  /** The store's currency; null if unknown. */
  currency: string | null
  draft: DiscountDraft
  onChange: (change: Partial<DiscountDraft>) => void
  /** Whether to focus the first field, because the merchant has just opened the form. */
  takesFocus: boolean
  /** The request that creates the discount. It continues when the merchant leaves the page. */
  creation: ReturnType<typeof useDiscountTasks>
  onDone: () => void
}

/** The form to create a discount for the whole store. */
export function NewDiscount({ storeId, currency, draft, onChange, takesFocus, creation, onDone }: NewDiscountProps) {
  const { outcome: error, run } = creation
  const isBusy = creation.busy.length > 0

  const { valueType } = draft
  const startsAt = expandTwoDigitYear(draft.startsAt)
  const endsAt = expandTwoDigitYear(draft.endsAt)
  const name = draft.name.trim()
  const isPercentage = valueType === 'PERCENTAGE'
  const value = parseLocalizedNumber(draft.value, {
    hasCents: !isPercentage && hasAtMostTwoDecimals(currency),
    point: decimalSeparator,
  })
  const isValueValid = value > 0 && (!isPercentage || value <= 100)
  const today = formatLocalDate(new Date())
  const startsImmediately = startsAt === '' || startsAt <= today
  const firstDay = startsImmediately ? today : startsAt
  const areDatesValid = !endsAt || endsAt >= firstDay
  const canCreate = name !== '' && isValueValid && areDatesValid

  const getFieldProps = (field: 'name' | 'value' | 'startsAt' | 'endsAt') => ({
    value: draft[field],
    onChange: ({ target }: ChangeEvent<HTMLInputElement>) => onChange({ [field]: target.value }),
    autoComplete: 'off',
  })
  const getDateProps = (field: 'startsAt' | 'endsAt') => ({
    ...getFieldProps(field),
    type: 'date',
    // Put the completed years into the fields on blur, not while the merchant is typing.
    onBlur: () => onChange({ startsAt, endsAt }),
  })

  async function create(event: FormEvent) {
    event.preventDefault()
    if (!canCreate || isBusy) return
    const rule = { name, valueType, value, startsAt: startsAt || null, endsAt: endsAt || null }
    const failure = await run('new', async () => {
      const result = await createDiscount(storeId, rule)
      return result.ok ? null : result.error
    })
    if (failure === null) onDone()
  }

  return (
    <form className={styles.form} onSubmit={create}>
      <fieldset disabled={isBusy}>
        <Field label={t('Name')} isWide>
          <TextField
            {...getFieldProps('name')}
            autoFocus={takesFocus}
            maxLength={60}
            placeholder={t('Welcome offer')}
          />
        </Field>
        <Field label={t('Type')} isWide isGroup>
          <PillRadioGroup<ValueType>
            label={t('Discount type')}
            options={[
              { id: 'PERCENTAGE', label: t('Percent off') },
              { id: 'FIXED_AMOUNT', label: t('Amount off') },
            ]}
            value={valueType}
            onChange={(choice) => onChange({ valueType: choice })}
          />
        </Field>
        <Field
          label={isPercentage ? t('Percent') : t('Amount')}
          problem={
            draft.value !== '' && !isValueValid && (isPercentage ? t('Between 1 and 100.') : t('More than zero.'))
          }
        >
          <TextField
            {...getFieldProps('value')}
            inputMode="decimal"
            aria-invalid={draft.value !== '' && !isValueValid}
          />
        </Field>
        <Field label={t('Starts')}>
          <TextField {...getDateProps('startsAt')} />
        </Field>
        <Field label={t('Ends')} problem={!areDatesValid && t('Ends before it starts.')}>
          <TextField {...getDateProps('endsAt')} min={firstDay} aria-invalid={!areDatesValid} />
        </Field>
      </fieldset>
      <p>
        {t(
          'Leave the dates empty for an offer that is always on. Whole store; limit it to products on the Tessaly dashboard.',
        )}
      </p>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <CancelButton isBusy={isBusy} onClick={onDone} />
        <Button type="submit" variant="primary" busy={isBusy} disabled={!canCreate}>
          {isBusy ? t('Creating…') : t('Create discount')}
        </Button>
      </footer>
    </form>
  )
}
