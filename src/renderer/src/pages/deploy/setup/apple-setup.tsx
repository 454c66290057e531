import { t } from '../../../i18n/translate'
import type { Known } from '../../../reading'
import type { AppStoreStatus } from '../publish-data'
import { SetupCard } from './setup-card'

interface AppleSetupProps {
  appId: string
  asc: Known<AppStoreStatus>
  /** Reads the App Store status again; settled when the new one is there. */
  onChanged: () => Promise<void>
}

/** What Apple needs before builds can be sent. */
export function AppleSetup(_: AppleSetupProps) {
  return <SetupCard title={t('Store setup')} items={[]} about="" />
}
