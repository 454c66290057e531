import { join } from 'node:path'
import type { UpdateChannel } from '#shared/app-state'
import { recordOr } from '#shared/records'
import { readJsonFile, writeFileAtomically } from './atomic-file'
import { userDataFolder } from './folders'

/** The merchant's choices that outlive a restart. */
interface Preferences {
  /** Crash reports may be sent. */
  telemetry: boolean
  channel: UpdateChannel
  autoUpdate: boolean
  /** Whether usage statistics may be sent; null until the merchant has answered. */
  analytics: boolean | null
  /** The anonymous id under which usage events are sent. */
  analyticsId: string
}

/** Reads the file each time, so that a change applies at once. Never throws. */
export function getPrefs(): Preferences {
  const stored = recordOr(readJsonFile(prefsPath()))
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

const prefsPath = () => join(userDataFolder(), 'prefs.json')
