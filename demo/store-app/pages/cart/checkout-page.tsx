import { useState } from 'react'
import { useApp, useShopperState } from '../../app-context'
import { type AppTextKey, createDefaultTextLookup } from '../../look/texts'
import { Button } from '../../parts/button'
import { EmptyState } from '../../parts/empty-state'
import { Field } from '../../parts/field'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { getOfferSavings } from '../../shop/offers'
import { type Address, getCartTotals, getPricedCartLines } from '../../shop/shopper'
import css from './checkout-page.module.css'

type CheckoutStep = 'address' | 'paying'

const ADDRESS_FIELDS = [
  { key: 'name', label: 'pay.name', autoComplete: 'name', placeholder: 'Ada Example' },
  { key: 'street', label: 'pay.street', autoComplete: 'street-address', placeholder: '12 Example Street' },
  { key: 'postcode', label: 'pay.postcode', autoComplete: 'postal-code', placeholder: '12345' },
  { key: 'city', label: 'pay.city', autoComplete: 'address-level2', placeholder: 'Exampleton' },
  { key: 'phone', label: 'pay.phone', autoComplete: 'tel' },
] as const satisfies readonly { key: keyof Address; label: AppTextKey; autoComplete: string; placeholder?: string }[]

/** Orders can only be placed with cash on delivery: other methods need the store's own payment page. */
const PAYMENT_METHODS = [
  { id: 'cod', label: 'pay.cash', detail: 'pay.cashHint', icon: 'cash-outline' },
  { id: 'other', label: 'pay.card', detail: 'pay.cardHint', icon: 'card-outline' },
] as const

/** The checkout: first the address, then the payment method. Orders are only stored in this browser. */
export function CheckoutPage() {
  const { catalogue, go, navigation, shopper, theme } = useApp()
  const texts = createDefaultTextLookup(theme) // designs can't change the texts of the checkout
  const { account, cart } = useShopperState()
  const [step, setStep] = useState<CheckoutStep>('address')
  const [address, setAddress] = useState<Address>({
    name: account?.firstName ?? '',
    street: '',
    city: '',
    postcode: '',
    phone: '',
  })
  const [paymentMethod, setPaymentMethod] = useState<string | null>(null)
  const [missingField, setMissingField] = useState<keyof Address | null>(null)
  const lines = catalogue ? getPricedCartLines(cart, catalogue) : []
  if (!catalogue || lines.length === 0) {
    return (
      <EmptyState
        icon="bag-outline"
        title={texts('cart.empty')}
        body={texts('cart.addSomeItems')}
        action={{ label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }}
      />
    )
  }
  const offerDiscount = getOfferSavings(lines, catalogue)
  const { total, count } = getCartTotals(lines, offerDiscount)

  const continueToPayment = () => {
    const emptyField = ADDRESS_FIELDS.find(({ key }) => key !== 'phone' && !address[key].trim())
    setMissingField(emptyField?.key ?? null)
    if (!emptyField) setStep('paying')
  }
  const placeOrder = () => {
    const order = shopper.placeOrder(lines, { address, paidBy: texts('pay.cash'), offerDiscount })
    navigation.start({ page: 'home' }, { page: 'orderDetail', id: order.id })
  }

  return (
    <div className={css.page}>
      <ol className={css.steps}>
        <li>{texts('pay.address')}</li>
        <li data-waiting={step === 'address' || undefined}>{texts('pay.confirm')}</li>
      </ol>
      {step === 'address' ? (
        <form
          className={css.form}
          onSubmit={(event) => {
            event.preventDefault()
            continueToPayment()
          }}
        >
          {ADDRESS_FIELDS.map(({ key, label, ...field }) => (
            <Field
              key={key}
              // Used for the phone number, the only field without an example of its own.
              placeholder={texts('pay.phoneHint')}
              {...field}
              label={texts(label)}
              value={address[key]}
              problem={key === missingField ? texts('pay.missing', { field: texts(label) }) : undefined}
              onChange={(value) => setAddress({ ...address, [key]: value })}
            />
          ))}
          <Button type="submit">{texts('pay.continue')}</Button>
        </form>
      ) : (
        <div className={css.form}>
          <button type="button" className={css.address} onClick={() => setStep('address')}>
            <Icon name="location-outline" size={20} />
            <span>
              {address.name}
              <small>
                {address.street}, {address.postcode} {address.city}
              </small>
            </span>
            {texts('pay.change')}
          </button>
          <fieldset className={css.ways}>
            <legend>{texts('pay.how')}</legend>
            {PAYMENT_METHODS.map(({ id, label, detail, icon }) => (
              <label key={id}>
                <Icon name={icon} size={22} />
                <span>
                  {texts(label)}
                  <small>{texts(detail)}</small>
                </span>
                <input type="radio" name="way" checked={paymentMethod === id} onChange={() => setPaymentMethod(id)} />
              </label>
            ))}
          </fieldset>
          <div className={css.pictures}>
            {lines.map(({ product, variationId }) => (
              <Picture key={`${product.id}-${variationId}`} src={product.images[0]?.src} />
            ))}
          </div>
          <p className={css.total}>
            {texts(count === 1 ? 'search.productCount' : 'search.productCountPlural', { count })}
            <b className="type-price">{catalogue.money(total)}</b>
          </p>
          <Button disabled={paymentMethod !== 'cod'} onClick={placeOrder}>
            {texts('checkout.placeOrder')}
          </Button>
        </div>
      )}
    </div>
  )
}
