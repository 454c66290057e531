import { type FormEvent, useState } from 'react'
import { Button, Field, Notice, TextField, useFields } from '../../controls'
import { t } from '../../i18n/translate'
import { createDiscount } from './change-discount'
import styles from './discounts-card.module.css'
import { PillChoice } from './pill-choice'

type ValueType = 'PERCENTAGE' | 'FIXED_AMOUNT'

interface NewDiscountProps {
  storeId: string
  /** `made` is false when the merchant has left it. */
  onDone: (made: boolean) => void
}

/** A discount on everything in the shop. */
export function NewDiscount({ storeId, onDone }: NewDiscountProps) {
  const { typed, fieldOf } = useFields({ name: '', value: '10', startsAt: '', endsAt: '' })
  const [valueType, setValueType] = useState<ValueType>('PERCENTAGE')
  const [isBusy, setBusy] = useState(false)
  const [error, setError] = useState<string | null>(null)

  const { startsAt, endsAt } = typed
  const name = typed.name.trim()
  const value = Number(typed.value)
  const isPercentage = valueType === 'PERCENTAGE'
  const isValueFine = value > 0 && (isPercentage ? value <= 100 : Number.isFinite(value))
  const areDatesFine = !startsAt || !endsAt || endsAt >= startsAt
  const canCreate = name !== '' && isValueFine && areDatesFine

  async function create(event: FormEvent) {
    event.preventDefault()
    if (!canCreate || isBusy) return
    setBusy(true)
    setError(null)
    const answer = await createDiscount(storeId, {
      name,
      valueType,
      value,
      startsAt: startsAt || null,
      endsAt: endsAt || null,
    })
    setBusy(false)
    if (answer.ok) onDone(true)
    else setError(answer.error)
  }

  return (
    <form className={styles.form} onSubmit={create}>
      <fieldset disabled={isBusy}>
        <Field label={t('Name')} isWide>
          <TextField {...fieldOf('name')} autoFocus maxLength={60} placeholder={t('Welcome offer')} />
        </Field>
        <Field label={t('Type')} isWide isGroup>
          <PillChoice<ValueType>
            label={t('Discount type')}
            options={[
              { id: 'PERCENTAGE', label: t('Percent off') },
              { id: 'FIXED_AMOUNT', label: t('Amount off') },
            ]}
            value={valueType}
            onChange={setValueType}
          />
        </Field>
        <Field
          label={isPercentage ? t('Percent') : t('Amount')}
          problem={
            typed.value !== '' && !isValueFine && (isPercentage ? t('Between 1 and 100.') : t('More than zero.'))
          }
        >
          <TextField
            {...fieldOf('value')}
            type="number"
            inputMode="decimal"
            min={0.01}
            max={isPercentage ? 100 : undefined}
            step="any"
            aria-invalid={typed.value !== '' && !isValueFine}
          />
        </Field>
        <Field label={t('Starts')}>
          <TextField {...fieldOf('startsAt')} type="date" />
        </Field>
        <Field label={t('Ends')} problem={!areDatesFine && t('Ends before it starts.')}>
          <TextField {...fieldOf('endsAt')} type="date" min={startsAt || undefined} aria-invalid={!areDatesFine} />
        </Field>
      </fieldset>
      <p>
        {t(
          'Leave the dates empty for an offer that is always on. Whole store; limit it to products on the Tessaly dashboard.',
        )}
      </p>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <footer>
        <Button disabled={isBusy} onClick={() => onDone(false)}>
          {t('Cancel')}
        </Button>
        <Button type="submit" look="primary" busy={isBusy} disabled={!canCreate}>
          {isBusy ? t('Creating…') : t('Create discount')}
        </Button>
      </footer>
    </form>
  )
}
