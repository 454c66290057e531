import { type JsonRecord, toComparableText } from './records'

const RUNNING_STATUSES: ReadonlySet<string> = new Set(['QUEUED', 'PENDING', 'BUILDING'])

export function isRunningBuildStatus(status: unknown): boolean {
  return RUNNING_STATUSES.has(String(status).toUpperCase())
}

/** Whether an over-the-air update is still being published. */
export const isUpdatePublishing = ({ status }: { status?: unknown }): boolean =>
  ['QUEUED', 'PUBLISHING'].includes(toComparableText(status).toUpperCase())

/** Formats a build's version and number, such as "1.4.0 12". Missing parts are left out. */
export function getBuildVersionLabel({ versionName, versionCode }: JsonRecord): string {
  return [versionName, versionCode].map(toComparableText).filter(Boolean).join(' ')
}
