import { join } from 'node:path'
import type { UpdateChannel } from '#shared/app-state'
import { recordOrEmpty } from '#shared/records'
import { readJsonFile, writeFileAtomically } from './atomic-file'
import { getUserDataFolder } from './folders'

/** Settings that are saved on this computer, in `prefs.json`. */
interface Preferences {
  /** Whether crash reports may be sent. */
  telemetry: boolean
  channel: UpdateChannel
  autoUpdate: boolean
  /** Whether usage statistics may be sent; null until the merchant has decided. */
  analytics: boolean | null
  /** A random id for usage statistics, which are anonymous. */
  analyticsId: string
}

/** Reads the settings from disk each time, so that changes apply at once. Never throws. */
export function getPrefs(): Preferences {
  const stored = recordOrEmpty(readJsonFile(prefsPath()))
  return {
    telemetry: stored.telemetry === true,
    channel: stored.channel === 'beta' ? 'beta' : 'latest',
    autoUpdate: stored.autoUpdate !== false,
    analytics: typeof stored.analytics === 'boolean' ? stored.analytics : null,
    analyticsId: typeof stored.analyticsId === 'string' ? stored.analyticsId : '',
  }
}

export function setPrefs(patch: Partial<Preferences>): Preferences {
  const next = { ...getPrefs(), ...patch }
  writeFileAtomically(prefsPath(), JSON.stringify(next))
  return next
}

const prefsPath = () => join(getUserDataFolder(), 'prefs.json')
