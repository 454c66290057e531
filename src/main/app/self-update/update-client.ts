import type { UpdateChannel } from '#shared/app-state'

/** What the updater needs of the program that finds, fetches and installs new versions. */
export interface UpdateClient {
  configure(options: UpdateOptions): void
  /**
   * Asks the feed; what it finds comes as reports. Fails when the feed can't be asked. `isNeeded`: this version is too old
   * to go on with.
   */
  check(options: { isNeeded: boolean }): Promise<void>
  download(): Promise<void>
  /** Gives up the version that was found, is loading or is ready. */
  forget(): void
  /** Ends the application, installs the version that is ready and starts it. */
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
