import type { UpdateChannel } from '#shared/app-state'

/** Finds, downloads and installs new versions for the updater. */
export interface UpdateClient {
  configure(options: UpdateOptions): void
  /**
   * Reads the feed and reports what it finds. Rejects when the feed can't be read. `isNeeded`: the current version is
   * too old to be used.
   */
  check(options: { isNeeded: boolean }): Promise<void>
  download(): Promise<void>
  /** Discards the version that was found, is downloading or is ready. */
  forget(): void
  /** Quits the application, installs the version that is ready and starts it. */
  quitAndInstall(): void
}

export interface UpdateOptions {
  channel: UpdateChannel
  allowPrerelease: boolean
  autoDownload: boolean
  installOnQuit: boolean
}

export type UpdateReport =
  | { kind: 'available'; version: string; notes: unknown }
  | { kind: 'current' }
  | { kind: 'skipped'; version: string }
  | { kind: 'progress'; percent: number }
  | { kind: 'downloaded'; version: string; notes: unknown }
  | { kind: 'failed'; error: Error }
