export type UpdateChannel = 'latest' | 'beta'

export type UpdaterState =
  | { status: 'idle'; checkedAt: number | null }
  | { status: 'checking' }
  | { status: 'available'; version: string; notes: string | null }
  | { status: 'downloading'; version: string; percent: number }
  | { status: 'ready'; version: string; notes: string | null }
  | { status: 'current'; checkedAt: number }
  /** The newest version did not start on this computer, and is not fetched again. */
  | { status: 'skipped'; version: string }
  | { status: 'error'; message: string }
  | { status: 'unsupported'; reason: string }

export interface UpdaterSnapshot {
  state: UpdaterState
  /** Set while this version is older than the least supported one. */
  required: { minVersion: string; current: string } | null
  autoUpdate: boolean
}

export interface AppInfo {
  version: string
  shellVersion: string
  engineVersion: string
  runtimeVersion: string
  platform: string
  arch: string
  packaged: boolean
  channel: UpdateChannel
  telemetry: boolean
  crashReportsAvailable: boolean
  analytics: boolean
  analyticsAsked: boolean
  analyticsAvailable: boolean
  logsPath: string
}

export interface ClaudeStatus {
  installed: boolean
  loggedIn: boolean
  /** The account's e-mail address and plan, joined by " · ". */
  detail: string | null
}

export interface UsageWindow {
  type: string
  status: string
  /** From 0 to 1; null when not known. */
  utilization: number | null
  /** Seconds since 1970. */
  resetsAt: number | null
}

export interface Usage {
  limits: UsageWindow[]
  today: { date: string; replies: number; inputTokens: number; outputTokens: number }
}
