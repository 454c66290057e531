import type { UpdateChannel } from '#shared/app-state'

/** Finds, downloads and installs new versions for the updater. */
export interface UpdateClient {
  configure(options: UpdateOptions): void
  /**
   * Checks for a new version and reports the result. Rejects if the feed can't be read. Set `isNeeded` if the current
   * version is too old to be used.
   */
  check(options: { isNeeded: boolean }): Promise<void>
  download(): Promise<void>
  /** Quits the application, installs the downloaded version and starts it. */
  quitAndInstall(): void
}

export interface UpdateOptions {
  channel: UpdateChannel
  allowPrerelease: boolean
  autoDownload: boolean
  installOnQuit: boolean
}

export type UpdateEvent =
  | { kind: 'available'; version: string; notes: unknown }
  | { kind: 'current' }
  | { kind: 'skipped'; version: string }
  | { kind: 'progress'; percent: number }
  | { kind: 'downloaded'; version: string; notes: unknown }
  | { kind: 'failed'; error: Error }
