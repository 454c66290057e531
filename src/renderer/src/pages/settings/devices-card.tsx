import type { CSSProperties } from 'react'
import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { DeviceSummary } from '#shared/devices'
import { Button, Card, CardRow, DotSeparatedList, Notice, Pill, Skeleton } from '#window/controls'
import type { QueryState } from '#window/data'
import styles from './devices-card.module.css'

const KIND_LABELS = {
  'ios-simulator': message('iOS simulator'),
  'android-emulator': message('Android emulator'),
  'android-device': message('Android device'),
} satisfies Record<DeviceSummary['kind'], TranslatableMessage>

interface DevicesCardProps {
  style: CSSProperties
  devices: QueryState<DeviceSummary[]>
  onRefresh: () => void
}

/** Lists the simulators, emulators and phones that can run the store's app. */
export function DevicesCard({ style, devices, onRefresh }: DevicesCardProps) {
  return (
    <Card
      style={style}
      title={t('Devices')}
      text={t('Simulators, emulators and phones on this computer that can run your app.')}
    >
      {devices.kind === 'loading' && <Skeleton label={t('Looking…')} />}
      {devices.error !== null && <Notice tone="error">{devices.error}</Notice>}
      {devices.value?.length === 0 && (
        <p>{t('None found. Install Xcode (iOS simulators) or Android Studio (emulators).')}</p>
      )}
      {devices.value?.map(({ id, name, kind, runtime, state }) => (
        <CardRow
          key={id}
          label={<bdi>{name}</bdi>}
          hint={<DotSeparatedList items={[KIND_LABELS[kind] && tr(KIND_LABELS[kind]), runtime]} />}
        >
          <Pill tone={state === 'booted' || state === 'connected' ? 'ok' : 'muted'}>{state}</Pill>
        </CardRow>
      ))}
      <Button icon="refresh" className={styles.refresh} onClick={onRefresh}>
        {t('Refresh')}
      </Button>
    </Card>
  )
}
