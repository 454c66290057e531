import { type FormEvent, useState } from 'react'
import { Button, Field, LeaveButton, Notice, TextField, useFields } from '../../controls'
import { t } from '../../i18n/translate'
import { createDiscount, type useDiscountWorks } from './change-discount'
import styles from './discounts-card.module.css'
import { PillChoice } from './pill-choice'

type ValueType = 'PERCENTAGE' | 'FIXED_AMOUNT'

interface NewDiscountProps {
  storeId: string
  /** It goes on when the merchant leaves the form. */
  making: ReturnType<typeof useDiscountWorks>
  /** `made` is false when the merchant has left it. */
  onDone: (made: boolean) => void
}

/** A discount on everything in the shop. */
export function NewDiscount({ storeId, making, onDone }: NewDiscountProps) {
  const { typed, fieldOf } = useFields({ name: '', value: '10', startsAt: '', endsAt: '' })
  const [valueType, setValueType] = useState<ValueType>('PERCENTAGE')
  const { outcome: error, run } = making
  const isBusy = making.busy.length > 0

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
    const rule = { name, valueType, value, startsAt: startsAt || null, endsAt: endsAt || null }
    const failure = await run('new', async () => {
      const answer = await createDiscount(storeId, rule)
      return answer.ok ? null : answer.error
    })
    if (failure === null) onDone(true)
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
        <LeaveButton isBusy={isBusy} onClick={() => onDone(false)} />
        <Button type="submit" look="primary" busy={isBusy} disabled={!canCreate}>
          {isBusy ? t('Creating…') : t('Create discount')}
        </Button>
      </footer>
    </form>
  )
}
