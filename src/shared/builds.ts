import { asText, type JsonRecord } from './records'

const RUNNING: ReadonlySet<string> = new Set(['QUEUED', 'PENDING', 'BUILDING'])

export function isRunningBuild(status: unknown): boolean {
  return RUNNING.has(String(status).toUpperCase())
}

/** Whether an update of the design is on its way to the customers. */
export const isRunningUpdate = ({ status }: { status?: unknown }): boolean =>
  ['QUEUED', 'PUBLISHING'].includes(asText(status).toUpperCase())

/** Its version and its number, as far as it has them: "1.4.0 12". */
export function buildVersion({ versionName, versionCode }: JsonRecord): string {
  return [versionName, versionCode].map(asText).filter(Boolean).join(' ')
}
