import { asText, type JsonRecord } from './records'

const RUNNING: ReadonlySet<string> = new Set(['QUEUED', 'PENDING', 'BUILDING'])

export function isRunningBuild(status: unknown): boolean {
  return RUNNING.has(String(status).toUpperCase())
}

/** Whether an over-the-air update of the design is still being published. */
export const isRunningUpdate = ({ status }: { status?: unknown }): boolean =>
  ['QUEUED', 'PUBLISHING'].includes(asText(status).toUpperCase())

/** A build's version and number, as far as they are set, such as "1.4.0 12". */
export function buildVersion({ versionName, versionCode }: JsonRecord): string {
  return [versionName, versionCode].map(asText).filter(Boolean).join(' ')
}
