import { useState } from 'react'
import { useApp, useShopper } from '../../app-context'
import { appTexts } from '../../look/texts'
import { Button } from '../../parts/button'
import { EmptyState } from '../../parts/empty-state'
import { Field } from '../../parts/field'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { savedByOffers } from '../../shop/offers'
import { type Address, pricedLines, totalsOf } from '../../shop/shopper'
import css from './checkout-page.module.css'

type Step = 'address' | 'paying'

const FIELDS = [
  { key: 'name', label: 'Full name', autoComplete: 'name', placeholder: 'Ada Example' },
  { key: 'street', label: 'Street and number', autoComplete: 'street-address', placeholder: '12 Example Street' },
  { key: 'postcode', label: 'Postcode', autoComplete: 'postal-code', placeholder: '12345' },
  { key: 'city', label: 'City', autoComplete: 'address-level2', placeholder: 'Exampleton' },
  { key: 'phone', label: 'Phone', autoComplete: 'tel', placeholder: 'For the delivery only' },
] as const satisfies readonly { key: keyof Address; [more: string]: string }[]

const WAYS = [
  { id: 'cod', label: 'Cash on delivery', detail: 'Give it to the courier at your door.', icon: 'cash-outline' },
  {
    id: 'other',
    label: 'Card or wallet',
    detail: 'Opens the store’s own page, which a preview has not.',
    icon: 'card-outline',
  },
]

/** Address, then the way to pay, then the order. Nothing leaves this preview. */
export function CheckoutPage() {
  const { catalogue, go, navigation, shopper } = useApp()
  const { account, cart } = useShopper()
  const [step, setStep] = useState<Step>('address')
  const [address, setAddress] = useState<Address>({
    name: account?.firstName ?? '',
    street: '',
    city: '',
    postcode: '',
    phone: '',
  })
  const [way, setWay] = useState<string | null>(null)
  const [problem, setProblem] = useState('')
  const lines = catalogue ? pricedLines(cart, catalogue) : []
  if (!catalogue || lines.length === 0) {
    return (
      <EmptyState
        icon="bag-outline"
        title={appTexts('cart.empty')}
        body={appTexts('cart.addSomeItems')}
        action={{ label: appTexts('common.continueShopping'), act: () => go({ page: 'home' }) }}
      />
    )
  }
  const off = savedByOffers(lines, catalogue)
  const { total, count } = totalsOf(lines, off)

  const next = () => {
    const missing = FIELDS.find(({ key }) => key !== 'phone' && !address[key].trim())
    setProblem(missing ? `${missing.label} is missing.` : '')
    if (!missing) setStep('paying')
  }
  const place = () => {
    const order = shopper.placeOrder(lines, { address, paidBy: 'Cash on delivery', off })
    navigation.start({ page: 'home' }, { page: 'orderDetail', id: order.id })
  }

  return (
    <div className={css.page}>
      <ol className={css.steps}>
        <li data-done={step === 'paying' || undefined}>Address</li>
        <li data-waiting={step === 'address' || undefined}>Confirm</li>
      </ol>
      {step === 'address' ? (
        <form
          className={css.form}
          onSubmit={(event) => {
            event.preventDefault()
            next()
          }}
        >
          {FIELDS.map(({ key, ...field }) => (
            <Field
              key={key}
              {...field}
              value={address[key]}
              onChange={(value) => setAddress({ ...address, [key]: value })}
            />
          ))}
          {problem && (
            <p className={css.problem} role="alert">
              {problem}
            </p>
          )}
          <Button type="submit">Continue</Button>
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
            Change
          </button>
          <fieldset className={css.ways}>
            <legend>How would you like to settle it?</legend>
            {WAYS.map(({ id, label, detail, icon }) => (
              <label key={id}>
                <Icon name={icon} size={22} />
                <span>
                  {label}
                  <small>{detail}</small>
                </span>
                <input type="radio" name="way" checked={way === id} onChange={() => setWay(id)} />
              </label>
            ))}
          </fieldset>
          <div className={css.pictures}>
            {lines.map(({ product, variationId }) => (
              <Picture key={`${product.id}-${variationId}`} src={product.images[0]?.src} />
            ))}
          </div>
          <p className={css.total}>
            {appTexts(count === 1 ? 'search.productCount' : 'search.productCountPlural', { count })}
            <b className="type-price">{catalogue.money(total)}</b>
          </p>
          <Button disabled={way !== 'cod'} onClick={place}>
            {appTexts('checkout.placeOrder')}
          </Button>
        </div>
      )}
    </div>
  )
}
