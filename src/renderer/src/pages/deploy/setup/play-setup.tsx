import { t } from '../../../i18n/translate'
import type { Known } from '../../../reading'
import type { PlayCredentials, PlayJourney } from '../publish-data'
import { SetupCard } from './setup-card'

interface PlaySetupProps {
  appId: string
  play: Known<PlayJourney>
  creds: Known<PlayCredentials>
  /** Reads both again; settled when they are there. It stays the same function. */
  onChanged: () => Promise<void>
}

/** What Google Play needs before builds can be sent. */
export function PlaySetup(_: PlaySetupProps) {
  return <SetupCard title={t('Store setup')} items={[]} about="" />
}
