import { message, t } from '#i18n/translate'
import { filterRecords, numberOr, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { shortenProductName } from '#shared/truncate-text'
import { CardRow, Switch, useConfirm } from '#window/controls'
import { createCachedQuery, fetchFromService, useCachedQuery } from '#window/data'
import styles from './settings.module.css'
import { defineStoreSetting, SettingsCard, useStoreSetting } from './settings-card'

const MAX_PRODUCTS = 8

const notifyMeSetting = defineStoreSetting(async (storeId) => {
  const { enabled } = recordOrEmpty(await fetchFromService(`/push-notifications/${storeId}/notify-me`))
  return { isOn: enabled === true }
})

/** Shoppers waiting for a product. `isSupported` is false if the store's plugin is too old to report them. */
const waitlistQuery = createCachedQuery(async (storeId) => {
  const response = recordOrEmpty(await fetchFromService(`/push-notifications/${storeId}/back-in-stock/subscribers`))
  const totals = recordOrEmpty(response.totals)
  return {
    isSupported: response.supported !== false,
    customerCount: numberOr(totals.waiting, 0),
    productCount: numberOr(totals.products, 0),
    notifiedCount: numberOr(totals.notified, 0),
    products: filterRecords(response.products).map(({ productId, name, waiting }) => ({
      id: String(productId),
      name: shortenProductName(stringOrEmpty(name)),
      waiting: numberOr(waiting, 0),
    })),
  }
})

/** Lets shoppers request a notification for when a sold-out product is back in stock. */
export function NotifyMeCard({ storeId }: { storeId: string }) {
  const card = useStoreSetting(notifyMeSetting, storeId)
  const latestWaitlist = useCachedQuery(waitlistQuery, storeId)
  const waitlist = latestWaitlist.error === null ? latestWaitlist.value : null
  const { confirm, dialog } = useConfirm()

  async function toggle(enabled: boolean) {
    if (!enabled) {
      const question = t('Turn off Notify Me? Requests already collected may be deleted.')
      if (!(await confirm(question, { isDanger: true }))) return
    }
    const isDone = await card.change(
      () => window.tessly.api.put(`/push-notifications/${storeId}/notify-me`, { enabled }),
      {
        isMade: (current) => current.isOn === enabled,
        successMessage: enabled ? message('Notify Me is on.') : message('Notify Me is off.'),
      },
    )
    if (isDone) void waitlistQuery.refresh(storeId)
  }

  return (
    <SettingsCard
      title={t('Notify Me')}
      note={t('Shoppers tap “Notify me” on a sold-out product and get a push when it is back in stock.')}
      card={card}
    >
      {({ isOn }) => (
        <>
          <CardRow label={t('Collect Notify Me requests')}>
            <Switch label={t('Notify Me')} on={isOn} disabled={card.isBusy} onChange={toggle} />
          </CardRow>
          {waitlist?.isSupported === false && (
            <p className={styles.state}>{t('Update the Tessaly plugin on your store to see who is waiting.')}</p>
          )}
          {waitlist?.isSupported && isOn && (
            <>
              <p className={styles.state}>
                {t('{n} customers waiting on {p} products. {m} already told.', {
                  n: waitlist.customerCount,
                  p: waitlist.productCount,
                  m: waitlist.notifiedCount,
                })}
              </p>
              {waitlist.products.length > 0 && (
                <ul className={styles.rows}>
                  {waitlist.products.slice(0, MAX_PRODUCTS).map(({ id, name, waiting }) => (
                    <li key={id}>
                      <span>{name}</span>
                      <span className={styles.count}>{t('{n} waiting', { n: waiting })}</span>
                    </li>
                  ))}
                </ul>
              )}
            </>
          )}
          {dialog}
        </>
      )}
    </SettingsCard>
  )
}
