export type UpdateChannel = 'latest' | 'beta'

export type UpdaterState =
  | { status: 'idle'; checkedAt: number | null }
  | { status: 'checking' }
  | { status: 'available'; version: string; notes: string | null }
  | { status: 'downloading'; version: string; percent: number }
  | { status: 'ready'; version: string; notes: string | null }
  | { status: 'current'; checkedAt: number }
  /** The newest version failed to start on this computer, so it is not downloaded again. */
  | { status: 'skipped'; version: string }
  | { status: 'error'; message: string }
  | { status: 'unsupported'; reason: string }

export interface UpdaterSnapshot {
  state: UpdaterState
  /** Set if this version is older than the minimum supported version. */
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
  /** The account's email address and plan, joined by " · ". */
  detail: string | null
}

export interface ClaudeUsageLimit {
  type: string
  status: string
  /** From 0 to 1; null if unknown. */
  utilization: number | null
  /** Unix time in seconds. */
  resetsAt: number | null
}

export interface ClaudeUsageSummary {
  limits: ClaudeUsageLimit[]
  today: { date: string; replies: number; inputTokens: number; outputTokens: number }
}
