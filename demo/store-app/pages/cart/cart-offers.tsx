import { useState } from 'react'
import { type App, useApp } from '../../app-context'
import { type GetAppText, lowerCaseForSentence } from '../../look/texts'
import { Icon } from '../../parts/icon'
import { BottomSheet } from '../../parts/sheet'
import type { OfferProgress } from '../../shop/offers'
import css from './cart-offers.module.css'

const MAX_VISIBLE_OFFERS = 2

/** Returns the discount as text, such as "10% off". */
const formatReward = ({ offer }: OfferProgress, texts: GetAppText) => texts('price.off', { percent: offer.percent })

/** Returns the store-wide discount that is closest to being unlocked; undefined if there is none left. */
export const findNextOffer = (offers: readonly OfferProgress[]) =>
  offers.find(({ isUnlocked, offer }) => !isUnlocked && !offer.category)

/** Shows how much more to buy for the next discount. */
export function NextOfferProgress({ next }: { next: OfferProgress }) {
  const { catalogue, texts } = useApp()
  if (!catalogue) return null
  const { missing, offer, share } = next
  return (
    <section className={css.next}>
      <p>
        <Icon name="gift-outline" size={18} />
        {offer.items
          ? texts('cart.goalAddItems', { count: missing, reward: formatReward(next, texts) })
          : texts('cart.goalAddAmount', { amount: catalogue.money(missing), reward: formatReward(next, texts) })}
      </p>
      <span className={css.way}>
        <i style={{ width: `${Math.max(share * 100, 4)}%` }} />
      </span>
    </section>
  )
}

/**
 * Lists the store's discounts with the cart's progress. The next discount is shown separately, by `NextOfferProgress`.
 */
export function OffersPanel({ offers }: { offers: OfferProgress[] }) {
  const { texts } = useApp()
  const [isOpen, setOpen] = useState(false)
  const next = findNextOffer(offers)
  const others = offers.filter((progress) => progress !== next)
  // If the next discount is the only one, it is listed here: in this case, the design hides `NextOfferProgress`.
  const listedOffers = others.length > 0 ? others : offers
  const unlockedCount = offers.filter(({ isUnlocked }) => isUnlocked).length
  return (
    <section className={css.offers}>
      <h2 className="type-heading">
        {unlockedCount > 0
          ? texts('cart.offersUnlockedCount', { count: unlockedCount })
          : texts('cart.offersAvailableCount', { count: offers.length })}
      </h2>
      {listedOffers.slice(0, MAX_VISIBLE_OFFERS).map((progress) => (
        <OfferRow key={progress.offer.code} progress={progress} />
      ))}
      <button type="button" className={css.all} onClick={() => setOpen(true)}>
        {texts('cart.seeAllOffers')}
        <Icon name="chevron-forward" size={14} />
      </button>
      {isOpen && (
        <BottomSheet title={texts('cart.allOffersTitle')} onClose={() => setOpen(false)}>
          {offers.map((progress) => (
            <OfferRow key={progress.offer.code} progress={progress} hasCode />
          ))}
        </BottomSheet>
      )}
    </section>
  )
}

function OfferRow({ progress, hasCode }: { progress: OfferProgress; hasCode?: boolean }) {
  const app = useApp()
  const { language, texts } = app
  const { category, isUnlocked, offer } = progress
  return (
    <div className={css.offer} data-unlocked={isUnlocked || undefined}>
      <Icon name={isUnlocked ? 'checkmark-circle' : 'pricetag-outline'} size={22} />
      <span>
        <b>
          {formatReward(progress, texts)} {category ?? lowerCaseForSentence(texts('cart.offerStoreWide'), language)}
        </b>
        <small>{isUnlocked ? texts('cart.offerUnlocked') : formatMissingAmount(progress, app)}</small>
      </span>
      {hasCode && <em>{texts('cart.offerCode', { code: offer.code })}</em>}
    </div>
  )
}

const formatMissingAmount = ({ missing, offer }: OfferProgress, { catalogue, texts }: App): string =>
  offer.items
    ? texts('cart.offerAddQty', { count: missing })
    : texts('cart.offerAddSubtotal', { amount: catalogue?.money(missing) ?? '' })
