import { t } from '#i18n/translate'
import { type MobilePlatform, PlatformIcon } from '#window/controls'
import { type BuildQuota, countBuildsLeft, type QuotaUsage } from './build-data'
import styles from './quota-meters.module.css'

/** The meter shows a warning if this percentage of the monthly builds is left, or less. */
const LOW_PERCENT = 25

/** Shows how many builds are left on the merchant's Expo plan this month. */
export function QuotaMeters({ quota }: { quota: BuildQuota | null }) {
  if (!quota) return null
  if (quota.connected && !quota.android && !quota.ios) return null
  return (
    <section className={styles.quota} title={t('Builds left on your Expo plan this month')}>
      <h2>{t('Builds this month')}</h2>
      {quota.connected ? (
        <div className={styles.meters}>
          {quota.android && <QuotaMeter platform="ANDROID" name="Android" usage={quota.android} />}
          {quota.ios && <QuotaMeter platform="IOS" name="iPhone" usage={quota.ios} />}
        </div>
      ) : (
        <p>{t('Expo account not connected')}</p>
      )}
    </section>
  )
}

function QuotaMeter({ platform, name, usage }: { platform: MobilePlatform; name: string; usage: QuotaUsage }) {
  const { limit } = usage
  const buildsLeft = countBuildsLeft(usage)
  const percent = limit > 0 ? Math.min(100, (buildsLeft / limit) * 100) : 0
  const state = buildsLeft === 0 ? 'out' : percent <= LOW_PERCENT ? 'low' : undefined
  return (
    <div className={styles.meter} data-state={state}>
      <PlatformIcon platform={platform} size={15} />
      <span>{name}</span>
      <p>
        <strong>{buildsLeft}</strong> {t('of {limit} left', { limit })}
      </p>
      <div
        role="progressbar"
        aria-label={`${name}: ${buildsLeft} / ${limit}`}
        aria-valuemin={0}
        aria-valuemax={limit}
        aria-valuenow={buildsLeft}
      >
        <i style={{ width: `${percent}%` }} />
      </div>
    </div>
  )
}
