import { asText, filledText, type JsonRecord } from '#shared/records'

/** A build from the service, with its status and platform in upper case. */
export interface BuildRecord {
  id: string
  platform: string
  status: string
  /** `production-apk` is an Android file for manual installation, which Google Play doesn't accept. */
  profile: string | null
  /** The three times are in ISO format. */
  startedAt: string | null
  createdAt: string | null
  completedAt: string | null
  errorMessage: string | null
  /** The build's id at Expo; null until Expo has received the project. */
  easBuildId: string | null
  versionName: string
  versionCode: string
  artifactUrl: string | null
}

export function parseBuild(record: JsonRecord): BuildRecord {
  const createdAt = filledText(record.createdAt)
  return {
    id: asText(record.id),
    platform: asText(record.platform).toUpperCase(),
    status: asText(record.status).toUpperCase(),
    profile: filledText(record.profile),
    startedAt: filledText(record.triggeredAt) ?? createdAt,
    createdAt,
    completedAt: filledText(record.completedAt),
    errorMessage: filledText(record.errorMessage),
    easBuildId: filledText(record.easBuildId),
    versionName: asText(record.versionName),
    versionCode: asText(record.versionCode),
    artifactUrl: filledText(record.artifactUrl),
  }
}

/** Formats a build's version and number, such as "v1.4.0 (37)". Missing parts are left out. */
export function versionText({ versionName, versionCode }: Pick<BuildRecord, 'versionName' | 'versionCode'>): string {
  return [versionName && `v${versionName}`, versionCode && `(${versionCode})`].filter(Boolean).join(' ')
}
