import { t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { Card, Notice, Pill, Skeleton } from '#window/controls'
import type { QueryState } from '#window/data'
import { Figure, FigureGrid } from './figure'
import { formatCount } from './formats'
import type { BackInStockWaitlist } from './push-notification-data'
import styles from './shopper-rows.module.css'

const MAX_PRODUCTS = 6

interface BackInStockCardProps {
  waiting: QueryState<BackInStockWaitlist>
  notifyMe: QueryState<boolean>
}

/** Shows how many shoppers are waiting for sold-out products. */
export function BackInStockCard({ waiting, notifyMe }: BackInStockCardProps) {
  const { kind, value, error } = waiting
  return (
    <Card
      title={t('Back in stock')}
      text={t('Shoppers who tapped Notify me on a sold-out product. They get a push the moment it is back.')}
      action={
        notifyMe.value !== null && (
          <Pill tone={notifyMe.value ? 'ok' : 'muted'}>{notifyMe.value ? t('Notify me on') : t('Notify me off')}</Pill>
        )
      }
      guide={<AskAi about="Back-in-stock alerts and how to use them" />}
    >
      <div className={styles.card}>
        {kind === 'loading' && <Skeleton lines={2} label={t('Loading…')} />}
        {kind === 'failed' && <Notice tone="error">{error}</Notice>}
        {value?.supported === false && (
          <p>
            {t("Your store's Tessaly plugin is too old to report who is waiting. Update it in WordPress to see this.")}
          </p>
        )}
        {value?.supported && <Waitlist {...value} />}
      </div>
    </Card>
  )
}

function Waitlist({ totals, products }: BackInStockWaitlist) {
  return (
    <>
      <FigureGrid perRow={2}>
        <Figure label={t('Waiting')} value={formatCount(totals.waiting ?? 0)} />
        <Figure label={t('Alerted')} value={formatCount(totals.notified)} />
        <Figure label={t('Products')} value={formatCount(totals.products)} />
      </FigureGrid>
      {products.length === 0 && <p>{t('Nobody is waiting for a product right now.')}</p>}
      <ul>
        {products.slice(0, MAX_PRODUCTS).map(({ productId, name, waiting, notified }, index) => (
          <li key={productId || index}>
            <div className={styles.words}>
              <p>
                <strong dir="auto">{name || t('Product {id}', { id: productId })}</strong>
              </p>
              <p>{waiting > 0 ? t('Restock it and they are told automatically.') : t('Everyone has been alerted.')}</p>
            </div>
            <div className={styles.facts}>
              <span>{waiting === 1 ? t('1 waiting') : t('{n} waiting', { n: formatCount(waiting) })}</span>
              {notified > 0 && <span>{t('{n} alerted', { n: formatCount(notified) })}</span>}
            </div>
          </li>
        ))}
      </ul>
    </>
  )
}
